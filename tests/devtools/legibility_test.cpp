/*
 * Tests the check that names words too faint or too small on the drawn screen. Each case shows one
 * label on a plain ground, draws a frame, compares the verdict and then asks again with a curtain
 * in front.
 */
#include "devtools/legibility.h"

#include "core/engine.h"
#include "platform/ui/ui.h"
#include "steps.h"

TEST(Legibility, NamesWordsThatAPhoneWouldNotShowWell) {
    Drawing::openOffscreen({1136, 640});
    // Large letters may contrast less: the plain heading fails on paper at 26 but passes at 60.
    struct {
        const char* what;
        uint32_t ground;
        TextStyle style;
        const char* expected;
    } cases[] = {
        {"dark on paper", 0xfff4dc, style::body(20), ""},
        {"pale on paper", 0xfff4dc, style::body(20, Color::hex(0xc08a5a)), "\"Hello\" is too faint"},
        {"the same, large", 0xfff4dc, style::body(30, Color::hex(0xa06a3a)), ""},
        {"white with a dark rim on a button", 0x4fb548, style::heading(26), ""},
        {"on paper", 0xfff4dc, style::heading(26), "\"Hello\" is too faint"},
        {"gold on paper", 0xfff4dc, style::heading(26, style::gold), "\"Hello\" is too faint"},
        {"very large", 0xfff4dc, style::heading(60), ""},
        {"a number on paper", 0xfff4dc, style::amount(22), ""},
        {"and in the dark", 0x3a1a0a, style::amount(22), "\"Hello\" is too faint"},
        {"tiny", 0xfff4dc, style::body(12), "\"Hello\" is too small"},
    };
    for (auto& it : cases) {
        Node& screen = Scenes::root().add("screen");
        screen.attach<Screen>();
        screen.attach<Plain>(Color::hex(it.ground));
        addLabel(screen, "Hello", it.style, {}, {400, 100});
        step();
        EXPECT_EQ(illegibleWords(), it.expected) << it.what;
        // The curtain is larger than the screen and half transparent. Words behind it can still be
        // seen but are no longer reported.
        screen.add("curtain", {}, {2000, 1000}).attach<Plain>(Color{0, 0, 0, .5f});
        step();
        EXPECT_EQ(illegibleWords(), "") << it.what << ", behind a curtain";
        // Has to go before the next case, whose verdict would otherwise include this label.
        screen.destroy();
        step();
    }
}
