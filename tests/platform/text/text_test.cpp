/*
 * Lays out and draws text and checks the letters that come out: how many stand in a line, at what
 * size, in which order and face. Much of it needs only `layOut` or `measureText`; the last test
 * paints a `Label` into a `Watcher`, which notes just the texture and its place. The tests of
 * direction and of faces set the text language anew for each case. Spaces count as letters inside
 * a line but not at its end.
 */
#include "platform/text/text.h"

#include <gtest/gtest.h>

#include <map>

#include "platform/draw/internal/painter.h"
#include "platform/text/internal/fonts.h"
#include "platform/text/internal/text_layout.h"
#include "platform/text/internal/text_tags.h"

using namespace engine;

namespace {

const TextStyle plainStyle{.size = 20};

// Letters in each line, from the top.
std::vector<int> lines(const TextLayout& layout) {
    // y grows upwards, so the greatest comes first. Rounding gathers the letters of one line under
    // one key, and a line without letters doesn't show up at all.
    std::map<float, int, std::greater<>> letters;
    for (auto& letter : layout.letters) ++letters[std::round(letter.at.y)];
    std::vector<int> counts;
    for (auto [y, count] : letters) counts.push_back(count);
    return counts;
}

// Remembers what is drawn, and where.
struct Watcher : Painter {
    const Texture* drawn = nullptr;
    Rect where;
    void texture(const Texture& texture, Rect rect, Color, Part) override { drawn = &texture, where = rect; }
    void plain(Rect, Color) override {}
    void pie(const Texture&, Rect, float, Color) override {}
    const Texture* picture(std::string_view, Vec2) override { return nullptr; }
};

}  // namespace

TEST(Text, Tags) {
    // Empty `words` mean that the text comes out as it went in, as it does where tags are unknown
    // or out of range. Size and colour are those of the last letter: with A at 150%, B at 40 and
    // one closing tag, C is back at 150% of 20, which is 30.
    struct {
        std::string text, words;
        float lastSize = 20;
        Color lastColor = TextStyle{}.color;
    } cases[] = {
        {"<color=#825C5B>Go", "Go", 20, Color::hex(0x825c5b)},
        {"<color=#825C5B80>Go", "Go", 20, Color::hex(0x825c5b, 128 / 255.f)},
        {"<color=green>Go</color>!", "Go!"},
        {"<size=150%>A<size=40>B</size>C", "ABC", 30},
        {"<icon=art/ui/icons/coin> 5", " 5"},
        {"a</color></size>b", "ab"},
        {"I <3 you, <b>chef</b> <color=mud> <color=#12> <size=x> <size=-5> <size=9999> <", ""},
        {literally("<size=40>me</size><"), "<size=40>me</size><"},
        {"bad \xc3( \xf0\x9f", "bad \uFFFD( \uFFFD"},
        {"a\r\nb\tc\x01", "a\nb c"},
        {"", ""},
    };
    for (auto& c : cases) {
        EXPECT_EQ(Label(c.text).plain(), c.words.empty() ? c.text : c.words);
        TaggedText read = readTags(c.text, plainStyle);
        // Without letters `lookOf` is empty and has no last entry.
        if (read.letters.empty()) continue;
        auto& last = read.looks[read.lookOf.back()];
        EXPECT_EQ(last.size, c.lastSize) << c.text;
        EXPECT_EQ(last.color, c.lastColor) << c.text;
    }
}

TEST(Text, WrapsWhereItsLanguageDoes) {
    // A word goes down whole (7, 5) unless it is wider than the room by itself (8, 4). The Chinese
    // full stop finds no room after three signs and takes the third along (2, 2); the small
    // syllable likewise keeps the one before it, which leaves the first alone (1, 2, 1).
    struct {
        std::string text, widest;  // the room is as wide as these words
        std::vector<int> letters;
    } cases[] = {
        {"one two three", "one two th", {7, 5}}, {"one two  ", "one two", {7}},    {"one\n\ntwo", "one two", {3, 3}},
        {"unbelievable", "unbeliev", {8, 4}},    {"ไปโรงเรียน", "โรงเรียน", {2, 8}},  // two words
        {"你好吗。", "你好吗", {2, 2}},                                             // no line begins with a full stop
        {"はちょう", "はち", {1, 2, 1}},                                            // nor with a small syllable
        {"다시 오신것", "다시 오신", {2, 3}},                                       // words stay whole
    };
    for (auto& c : cases) {
        // Half a unit more than the words need, so rounding can't push the last letter out. A
        // height of 0 sets no limit.
        float room = measureText(c.widest, plainStyle).x + .5f;
        EXPECT_EQ(lines(layOut(c.text, plainStyle, {room, 0})), c.letters) << c.text;
    }
    // The empty line has no letters to count, so the height has to prove it.
    EXPECT_GT(measureText("one\n\ntwo", plainStyle).y, 2.9f * measureText("one", plainStyle).y);
}

TEST(Text, LeavesNoWordAloneInTheMiddle) {
    const std::string text = "Collect keys and get amazing rewards!";
    const float room = measureText("Collect keys and get amazing", plainStyle).x + .5f;
    EXPECT_EQ(lines(layOut(text, style::left(plainStyle), {room, 0})), (std::vector{28, 8}));
    const std::vector<int> centred = lines(layOut(text, plainStyle, {room, 0}));
    EXPECT_EQ(centred.size(), 2u);
    // `amazing rewards!` has 7 + 1 + 8 = 16 letters, so at least one more word must have moved
    // down, without making a third line.
    EXPECT_GE(centred.back(), 16);
}

TEST(Text, ShrinksToFit) {
    // Sizes run from 40 down to 20 and not below, even where the text is then still too high, as
    // in the longest case. The width is kept in each.
    TextStyle style{.size = 40, .smallest = 20};
    struct {
        std::string text;
        Vec2 room;
        float low, high;
    } cases[] = {
        {"Play", {200, 60}, 40, 40},
        {"Play", {200, 40}, 40, 40},  // what is blank around the letters needs no room
        {"Play", {200, 30}, 25, 35},
        {"Extraordinarily", {200, 60}, 25, 35},  // rather than being cut
        {"Welcome back to the kitchen", {200, 90}, 25, 39},
        {"Welcome back to the kitchen of the greatest chef of all times", {200, 30}, 20, 20},
        {"Play", {200, 0}, 40, 40},
    };
    for (auto& c : cases) {
        TextLayout layout = layOut(c.text, style, c.room);
        float size = layout.letters.front().size;
        EXPECT_GE(size, c.low) << c.text;
        EXPECT_LE(size, c.high) << c.text;
        EXPECT_LE(layout.size.x, c.room.x) << c.text;
    }
}

TEST(Text, LeavesOutWhatCanBeSpared) {
    // With its space `6d 23h` has 6 letters. In the narrow room the spare part goes, leaving 2,
    // before anything shrinks towards 10.
    auto letters = [](Vec2 room) {
        return layOut("6d<spare> 23h</spare>", {.size = 20, .smallest = 10}, room).letters.size();
    };
    EXPECT_EQ(letters({200, 30}), 6);
    EXPECT_EQ(letters({35, 30}), 2) << "it would have to shrink";
}

TEST(Text, HasAPlainZero) {  // "30" would read "38"
    const Typeface& face = Fonts::main(Font::body);
    const auto zero = layOut("0", {.font = Font::body, .size = 20}, {}).letters.at(0).glyph;
    const LetterShape& shape = Fonts::shape(face, zero, 200, 0, false);
    // The pixel in the very middle; a stroke or a dot inside the zero would cover it.
    EXPECT_EQ(shape.coverage[size_t(shape.height / 2 * shape.width + shape.width / 2)], 0);
}

TEST(Text, RunsFromRightToLeft) {
    // The words are coloured red, green and blue; `order` has them from left to right.
    struct {
        std::string language, text, order;
    } cases[] = {
        {"en", "<color=#ff0000>one <color=#00ff00>two <color=#0000ff>three", "rgb"},
        {"en", "<color=#ff0000>مرحبا <color=#00ff00>12 <color=#0000ff>Anna", "bgr"},
        {"en", "<color=#ff0000>Anna <color=#00ff00>مرحبا <color=#0000ff>شيف", "rbg"},
        {"ar", "<color=#ff0000>Anna <color=#00ff00>مرحبا <color=#0000ff>شيف", "bgr"},
        {"ar", "<color=#ff0000>one <color=#00ff00>two", "rg"},
    };
    // In English the first word sets the direction: after `Anna` the two Arabic words only swap
    // among themselves, rbg. In Arabic the same text runs wholly from the right, bgr, while text
    // without Arabic letters stays as it is.
    for (auto& c : cases) {
        setTextLanguage(c.language);
        // Sorted by x, so walking through it goes from left to right in whatever order the letters
        // were laid out.
        std::map<float, char> places;
        for (auto& letter : layOut(c.text, plainStyle, {}).letters)
            places[letter.at.x] = letter.color.r > 0 ? 'r' : letter.color.g > 0 ? 'g' : 'b';
        std::string order;
        for (auto [x, color] : places)
            if (!order.ends_with(color)) order += color;
        EXPECT_EQ(order, c.order) << c.text;
    }
}

TEST(Text, IsSetInOneFontThroughoutALanguage) {
    struct {
        std::string language;
        Font font;
        std::string plainLetters, ownLetters;
    } cases[] = {{"vi", Font::body, "Nhanh tay", "Chào mừng đến"},
                 {"ja", Font::heading, "ショップ", "設定を開く"},
                 {"ru", Font::heading, "VIP", "Удвоить"}};
    for (auto& c : cases) {
        setTextLanguage(c.language);
        auto faceOf = [&](const std::string& text) { return layOut(text, {.font = c.font}, {}).letters.at(0).face; };
        // Only first letters are compared. In Vietnamese these are N and C, both plain Latin, and
        // still they don't have the face of the digits.
        EXPECT_EQ(faceOf(c.plainLetters), faceOf(c.ownLetters));
        EXPECT_NE(faceOf(c.plainLetters), faceOf("450"));
    }
}

TEST(Text, EveryLanguageHasItsLetters) {
    const char* samples[] = {"Où est l'œuf?",   "Chào mừng đến bếp", "Zażółć gęślą jaźń", "İyi iş çıkardın",
                             "Уровень пройден", "Το επίπεδο",        "المستوى مكتمل",     "سطح ۱۲ کامل شد",
                             "छोले भटूरे",         "স্তর সম্পূর্ণ",         "ਪੱਧਰ ਪੂਰਾ",           "நிலை முடிந்தது",
                             "స్థాయి పూర్తయింది",     "ด่านผ่านแล้ว",         "第12关完成了！",    "レベルクリア！設定",
                             "레벨 완료"};
    Drawing::openOffscreen({1136, 700});
    Node& page = Scenes::root();
    page.add("page", {}, {1136, 700}).attach<Plain>(Color::hex(0xfff4dc));
    float y = 330;
    for (Font font : {Font::heading, Font::body}) {
        TextStyle style = font == Font::heading ? style::heading(26) : style::body(22);
        // U+10FFFF isn't a character, so this yields the sign for a missing letter; a sample
        // letter with the same face and glyph has none of its own.
        auto unknown = layOut("\U0010ffff", style, {}).letters.at(0);
        // Both columns begin at the top. 17 lines of 38 end at 330 - 646 = -316; an 18th would lie
        // at -354, beyond the page's edge at -350.
        y = 330;
        for (const char* sample : samples) {
            for (auto& letter : layOut(sample, style, {}).letters)
                EXPECT_FALSE(letter.face == unknown.face && letter.glyph == unknown.glyph) << sample;
            page.add("line", {font == Font::heading ? -280.f : 280.f, y -= 38}, {540, 38}).attach<Label>(sample, style);
        }
    }
    EXPECT_TRUE(Drawing::save(testing::TempDir() + "languages.png"));
}

// A "Y" without a stem is read as a "V".
TEST(Text, HeadingsHaveAYWithAStem) {
    for (const char* word : {"Y", "\u00dd", "\u0178"}) {
        const TextLayout::Letter letter = layOut(word, style::heading(26), {}).letters.at(0);
        const LetterShape& shape = Fonts::shape(*letter.face, letter.glyph, 200, 0, false);
        const auto row = shape.coverage.begin() + shape.width * (shape.height - 40);
        // Counts the pixels that are more than half covered in one row near the foot, where a
        // single stem fills less than 45% of the width.
        EXPECT_LT(std::count_if(row, row + shape.width, [](int covered) { return covered > 127; }), .45 * shape.width);
    }
}

TEST(Text, IsDrawnOnceUntilItChanges) {
    Node& node = Scenes::root().add("amount", {}, {200, 40});
    Label& label = node.attach<Label>("450", style::heading(20));
    Watcher painter;
    auto paint = [&](float pixelsPerUnit, bool still) {
        painter.pixelsPerUnit = pixelsPerUnit;
        painter.still = still;
        label.paint(painter);
        return painter.drawn;
    };
    const Texture* first = paint(2, true);
    ASSERT_TRUE(first);
    EXPECT_NEAR(painter.where.middle().x, 0, .5f);
    EXPECT_NEAR(painter.where.middle().y, 0, 1);
    // Two pixels to a unit, so one pixel of the texture falls on one of the screen.
    EXPECT_FLOAT_EQ(painter.where.size.x * 2, first->width);
    label.set("450");
    EXPECT_EQ(paint(2, true), first);
    EXPECT_EQ(paint(2.2f, false), first);  // a button that grows under the finger
    EXPECT_EQ(paint(.1f, false), first);   // a panel that closes
    // Read now, since the next call draws a new picture and `first` may no longer be valid. While
    // not `still` the old one was merely stretched; at rest it is drawn at the new scale.
    int width = first->width;
    EXPECT_GT(paint(2.2f, true)->width, width);
    label.set("1,450");
    EXPECT_GT(paint(2, true)->width, width * 1.2f);
    label.set("");
    // The watcher keeps what it saw last, so it must be cleared to show that an empty text paints
    // nothing.
    painter.drawn = nullptr;
    EXPECT_FALSE(paint(2, true));
}
