/*
 * Shows a reward card that promises 250 coins, taps its button and collects what brokenPromise
 * says in each frame. The cases differ in the button's words and in what the tap really banks. Too
 * little or nothing is reported, more is fine, and a button that says "Continue" owes nothing.
 */
#include "devtools/promises.h"

#include "core/save/save_store.h"
#include "devtools/finger.h"
#include "platform/doors/preferences.h"
#include "platform/ui/ui.h"
#include "shell/rewards/widgets.h"
#include "steps.h"

TEST(Promises, AreKept) {
    Preferences::open(":memory:");
    Drawing::openOffscreen({1136, 640});
    struct {
        const char* button;
        int shown, banked;
        const char* expected;
    } cases[] = {
        {"Claim", 250, 250, ""},
        {"Claim", 250, 200, "#Gift \"Claim\" brings 200 coin, and promised 250"},
        {"Claim", 250, 300, ""},  // a chest may open, too
        {"Claim", 250, 0, "#Gift \"Claim\" brings nothing, and nothing says why"},
        {"Continue", 250, 0, ""},
    };
    for (auto& it : cases) {
        Node& screen = Scenes::root().add("screen");
        screen.attach<Screen>();
        Node& panel = addFrame(screen, "card_cream", {}, {600, 400});
        panel.name = "Panel";
        Node& card = panel.add("Card");
        addReward(card, {RewardType::Coin, it.shown}, {0, 60}, 80);
        addAction(card, "Gift", it.button, "green", {0, -100}, {200, 70}, [&it](Button&) {
            if (it.banked) MyDB::SavePaidReward(RewardType::Coin, it.banked);
        });
        std::string said;
        auto watch = [&said] {
            step();
            // Appended rather than assigned, so a complaint that is repeated in a later frame
            // fails the comparison as well.
            said += brokenPromise();
        };
        watch();
        finger::tap({0, -100}, watch);
        for (int frames = 0; frames < 400; ++frames) watch();
        EXPECT_EQ(said, it.expected) << it.button << " " << it.banked;
        // The next case needs a scene without this card, and the step lets the removal take
        // effect.
        screen.destroy();
        step();
    }
}
