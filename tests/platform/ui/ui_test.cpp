/*
 * Drives the controls through Input as a finger and a keyboard would, then checks their signals,
 * places, sprites and pixels. Nodes go up on the shared screen() or a root or panel of the test's
 * own, steps let the frames pass in which layouts settle and lists run on, and listeners write
 * into locals of the test. Places are counted from the middle with y upwards, so a control's edges
 * lie half its size from its place. Rows of a table that type into one field go on from the text
 * the row before left, so their order matters.
 */
#include "platform/ui/ui.h"

#include <gtest/gtest.h>

#include "platform/text/text.h"
#include "platform/ui/edit_keys.h"
#include "platform/ui/price.h"
#include "steps.h"

using namespace engine;

namespace {

Node& screen() {
    static Node& node = Scenes::root().add("screen");
    if (!node.get<Screen>()) node.attach<Screen>();
    return node;
}

// As a finger does it: a frame passes between any two places.
void drag(std::initializer_list<Vec2> way) {
    // The first place is pressed and then moved to as well, so a way of one place is a tap two
    // frames long. The list must not be empty, since its first entry is read at once.
    Input::press(*way.begin());
    for (Vec2 at : way) {
        step();
        Input::move(at);
    }
    step();
    Input::release();
    step();
}

}  // namespace

TEST(Button, TellsAClickFromADrag) {
    int clicks = 0, sounds = 0;
    auto& button = addButton(screen(), "Play", "green", {}, {248, 80});
    button.clicked.add([&] { ++clicks; });
    Button::soundWanted().add([&](const std::string& sound) { sounds += sound == "tap"; });
    step();
    // The button reaches 124 to each side and 40 up and down. Let go 8 beyond the edge, at 48, the
    // finger still clicks; 20 beyond, at 60, it doesn't. A way may leave and come back, but it has
    // to begin on the button.
    struct {
        const char* what;
        std::vector<Vec2> way;
        int expected;
    } cases[] = {
        {"tapped", {{0, 0}}, 1},
        {"at the rim, from which it sinks away", {{123, 39}}, 1},
        {"the finger moves on it", {{-100, 0}, {100, 0}}, 1},
        {"it slips off a little", {{0, 0}, {0, 48}}, 1},
        {"it leaves", {{0, 0}, {0, 60}}, 0},
        {"it leaves and comes back", {{0, 0}, {0, 60}, {0, 20}}, 1},
        {"it comes from outside", {{0, 60}, {0, 0}}, 0},
    };
    for (auto& it : cases) {
        clicks = sounds = 0;
        Input::press(it.way.front());
        for (Vec2 at : it.way) Input::move(at), step();
        Input::release();
        step();
        EXPECT_EQ(clicks, it.expected) << it.what;
        EXPECT_EQ(sounds, it.expected) << it.what;
    }

    clicks = 0;
    // The finger stays still while the button goes 200 away, so the press still counts.
    Input::press({100, 0});
    button.node().setPosition({0, 200});
    step();
    Input::release();
    EXPECT_EQ(clicks, 1) << "it moves from under the finger";
    button.node().setPosition({});
    step();

    clicks = 0;
    Input::press({});
    step();
    Node& cover = addFrame(screen(), "popup", {}, {400, 400});
    cover.need<Frame>().catchesTouch = true;
    step();
    Input::release();
    EXPECT_EQ(clicks, 0) << "a popup came between";
    cover.destroy();
    step();
    Input::press({});
    // No frame passes between off and on, so the press has to be dropped at the switch itself and
    // not at the next step.
    button.node().setActive(false);
    button.node().setActive(true);
    Input::release();
    EXPECT_EQ(clicks, 0) << "it was off in between";
    button.interactable = false;
    drag({{0, 0}});
    button.click();
    EXPECT_EQ(clicks, 0) << "it takes no clicks now";
}

TEST(Button, APriceTakesNoTapMeantForWhatStoodThereBefore) {
    int bought = 0;
    // With "diamond" it ignores taps at first, unlike the plain button above, which clicks after
    // one step. Thirty frames of waiting are enough; the three before the first release are not.
    // Setting the same words again doesn't restart the wait, setting others does.
    auto& button = addButton(screen(), "50", "green", {}, {248, 80}, "diamond");
    button.clicked.add([&] { ++bought; });
    auto tap = [] { drag({{0, 0}}); };
    step();
    tap();
    EXPECT_EQ(bought, 0) << "it has only just come up";
    step(30);
    setButtonWords(button, "50");
    tap();
    EXPECT_EQ(bought, 1);
    setButtonWords(button, "100");
    tap();
    EXPECT_EQ(bought, 1) << "the price has changed under the finger";
    step(30);
    tap();
    EXPECT_EQ(bought, 2);

    // Attached to the button's parent, it restarts the wait though the words stay the same.
    button.node().parent()->attach<SeenFirst>();  // it comes in the midst of other taps
    tap();
    EXPECT_EQ(bought, 2);
    step(30);
    tap();
    EXPECT_EQ(bought, 3);
}

TEST(Button, MadeAnewUnderTheFingerItCountsOnlyIfItSaysTheSame) {
    for (const char* next : {"Start", "Claim"}) {
        Node& panel = Scenes::root().add("panel");
        panel.attach<Screen>();
        std::string tapped;
        auto show = [&](const char* words) -> Button& {
            // The old button goes while the finger holds it. The new one has the same place and
            // size, so the words alone decide whether the release counts.
            panel.destroyChildren();
            Button& button = addButton(panel, words, "green", {}, {200, 80});
            // words is copied because the listener outlives this call.
            button.clicked.add([&tapped, words] { tapped = words; });
            return button;
        };
        show("Start");
        step(2);
        Input::press({});
        Input::lookAgain();
        show(next);
        step(2);
        Input::release();
        EXPECT_EQ(tapped, next == std::string("Start") ? "Start" : "");
        panel.destroy();
        step(2);
    }
}

TEST(Button, AStrayingTapCountsAlsoWithNewsUnderIt) {
    for (const bool isNews : {false, true}) {
        auto& button = addButton(screen(), "Play", "green", {}, {248, 68});
        int taps = 0;
        button.clicked.add([&taps] { ++taps; });
        step(2);
        // The button ends at 124, so the finger goes from just inside it to 6 beyond, within the
        // slack for a straying tap. lookAgain() in between must not take that slack away.
        Input::press({120, 0});
        if (isNews) Input::lookAgain();
        Input::move({130, 0});
        step();
        Input::release();
        EXPECT_EQ(taps, 1) << (isNews ? "with news" : "without news");
        button.node().destroy();
        step(2);
    }
}

TEST(Button, GivesWayAndComesBack) {
    auto& framed = addButton(screen(), "Play", "green", {}, {248, 68});
    Node& star = addPicture(screen(), "art/ui/big/star", {300, 0}, {100, 100}).node();
    star.need<Picture>().catchesTouch = true;
    star.attach<Button>();
    star.setScale(2);
    step();
    Node& face = *framed.node().find("Face");
    Input::press({});
    EXPECT_EQ(framed.node().need<Frame>().sprite, "button_green_pressed");
    EXPECT_EQ(face.position(), (Vec2{0, 0}));
    // The look changes while the finger is down, so the release has to show the new look at rest
    // and not go back to green.
    setButtonLook(framed, "grey");
    Input::release();
    EXPECT_EQ(framed.node().need<Frame>().sprite, "button_grey");
    EXPECT_EQ(face.position(), (Vec2{0, 4}));

    // A button without a frame shrinks instead. The release gives the scale of 2 back, unless
    // somebody set another meanwhile: then that one stays.
    Input::press({300, 0});
    EXPECT_LT(star.scale().x, 2);
    Input::release();
    EXPECT_EQ(star.scale().x, 2);
    Input::press({300, 0});
    star.setScale(1);  // somebody else moves it
    Input::release();
    EXPECT_EQ(star.scale().x, 1);
}

TEST(Scroll, TakesADragFromTheButtonsOnIt) {
    int clicks = 0, drags = 0;
    Scroll& scroll = addScroll(screen(), {}, {400, 300});
    scroll.dragBegan.add([&] { ++drags; });
    scroll.content->setSize({400, 900});
    auto& button = addButton(*scroll.content, "Row", "green", {}, {300, 80});
    // Hung 150 below the content's top edge, the button lies in the middle of the 300 high view
    // while nothing is scrolled, right under a finger at {0, 0}.
    button.node().setAnchor({.5f, 1});
    button.node().setPosition({0, -150});
    button.clicked.add([&] { ++clicks; });
    step();

    drag({{0, 0}, {0, 8}});
    EXPECT_EQ(clicks, 1) << "a tap is never quite still";
    drag({{0, 0}, {60, 0}});
    EXPECT_EQ(clicks, 2) << "the list does not move sideways";
    EXPECT_EQ(drags, 0);
    // This way runs along the list and past the slack, so the scroll takes the finger over: the
    // button loses its click and returns to its resting sprite.
    drag({{0, 0}, {0, 30}, {0, 60}, {0, 100}});
    EXPECT_EQ(clicks, 2);
    EXPECT_EQ(drags, 1);
    EXPECT_GT(scroll.scrolled().y, 60);
    EXPECT_EQ(button.node().need<Frame>().sprite, "button_green");

    float left = scroll.scrolled().y;
    step(10);
    EXPECT_GT(scroll.scrolled().y, left) << "it runs on";
    step(600);
    float rests = scroll.scrolled().y;
    step();
    EXPECT_EQ(scroll.scrolled().y, rests);

    scroll.content->setSize({400, 300});  // nothing to scroll any more: it comes back, and its buttons stay buttons
    step(120);
    EXPECT_EQ(scroll.scrolled(), (Vec2{0, 0}));
    drag({{0, 0}, {0, 30}});
    EXPECT_EQ(clicks, 3);
}

TEST(Scroll, EndsSoftlyAndTellsItsShare) {
    Scroll& scroll = addScroll(screen(), {}, {400, 300}, true);
    std::vector<Vec2> shares;
    scroll.moved.add([&](Vec2 share) { shares.push_back(share); });
    scroll.content->setSize({1400, 300});
    step();
    // 1400 in a view of 400 leaves 1000 to scroll, so half is 500. Upwards there is nothing to
    // scroll and the share stays 0; the 7 is cut to 1.
    scroll.setShare({.5f, 1});
    EXPECT_EQ(scroll.scrolled(), (Vec2{500, 0}));
    scroll.setShare({7, 0});
    EXPECT_EQ(shares, (std::vector<Vec2>{{.5f, 0}, {1, 0}}));

    Input::press({100, 0});
    // The list is at its end and the finger pulls 200 further, but it follows only part of the
    // way. The share stays 1, and after the release it comes back to exactly 1000.
    Input::move({-100, 0});
    float beyond = scroll.scrolled().x - 1000;
    EXPECT_GT(beyond, 20);
    EXPECT_LT(beyond, 150);
    EXPECT_EQ(scroll.share().x, 1);
    Input::release();
    step(120);
    EXPECT_EQ(scroll.scrolled().x, 1000);
}

TEST(Scroll, ATapOnARunningListOnlyStopsIt) {
    int clicks = 0;
    Scroll& scroll = addScroll(screen(), {}, {400, 300});
    scroll.content->setSize({400, 9000});
    addButton(*scroll.content, "Long", "green", {}, {400, 9000}).clicked.add([&] { ++clicks; });
    step();
    drag({{0, -100}, {0, -40}, {0, 20}, {0, 80}});
    step(2);
    // The list still runs from the drag. This tap is used up by stopping it, so only the next one
    // clicks the button, which fills the whole content.
    drag({{0, 0}});
    float stopped = scroll.scrolled().y;
    step(10);
    EXPECT_EQ(scroll.scrolled().y, stopped);
    EXPECT_EQ(clicks, 0);
    drag({{0, 0}});
    EXPECT_EQ(clicks, 1);
}

TEST(Layout, PlacesItsChildren) {
    // Gap and padding are 5. The row in the middle is 20 + 5 + 40 + 5 + 20 = 90 wide and begins at
    // -45, which puts the middles at -35, 0 and 35. In the last grid two cells of 80 fit into the
    // 190 inside the padding and a third doesn't, so the third child begins a new line; the
    // middles there are those of the cells.
    struct {
        const char* what;
        Layout::Kind kind;
        Vec2 align, cell;
        std::vector<Vec2> expected;  // the middles of children of 20 x 10, 40 x 30 and 20 x 10
    } cases[] = {
        {"a row in the middle", Layout::row, {.5f, .5f}, {}, {{-35, 0}, {0, 0}, {35, 0}}},
        {"a row at the upper left", Layout::row, {0, 1}, {}, {{-85, 40}, {-50, 30}, {-15, 40}}},
        {"a column at the lower right", Layout::column, {1, 0}, {}, {{85, 10}, {75, -15}, {85, -40}}},
        {"a grid by its largest child", Layout::grid, {0, 1}, {}, {{-85, 40}, {-30, 30}, {5, 40}}},
        {"a grid of wide cells", Layout::grid, {0, 1}, {80, 20}, {{-55, 35}, {30, 35}, {-55, 10}}},
    };
    for (auto& it : cases) {
        Node& node = screen().add("layout", {}, {200, 100});
        Layout& layout = node.attach<Layout>(it.kind, 5, 5);
        layout.align = it.align;
        layout.cell = it.cell;
        Node& first = node.add("first", {}, {20, 10});
        Node& second = node.add("second", {7, 7}, {40, 30});
        // Neither position, pivot nor anchor of this child may shift the result, so middles are
        // compared and not positions. The inactive node after it takes neither place nor gap.
        second.setPivot({0, 0});
        second.setAnchor({1, 0});
        node.add("off", {}, {50, 50}).setActive(false);
        Node& third = node.add("third", {}, {20, 10});
        step(2);
        std::vector<Vec2> middles;
        for (Node* child : {&first, &second, &third}) middles.push_back(child->toWorld(child->rect().middle()));
        EXPECT_EQ(middles, it.expected) << it.what;
        node.destroy();
    }
}

TEST(Layout, SettlesFromTheInsideOut) {
    Node& outer = screen().add("outer", {}, {500, 500});
    Layout& row = outer.attach<Layout>(Layout::row, 10);
    row.fit = true;
    Node& inner = outer.add("inner");
    inner.attach<Layout>(Layout::column, 10).fit = true;
    Node& next = outer.add("next", {}, {30, 30});
    inner.add("a", {}, {100, 20});
    Node& last = inner.add("b", {}, {60, 20});
    // Works without a step. The inner column comes first, 100 wide and 20 + 10 + 20 = 50 high; the
    // row is then 100 + 10 + 30 = 140 wide and begins at -70, so next reaches from 40 to 70 with
    // its middle at 55.
    row.settle();
    EXPECT_EQ(inner.size(), (Vec2{100, 50}));
    EXPECT_EQ(outer.size(), (Vec2{140, 50}));
    EXPECT_EQ(next.worldPosition().x, 55);

    step(2);
    last.setSize({200, 20});  // and by themselves before the next picture, also when the inner one is the younger
    step();
    EXPECT_EQ(outer.size(), (Vec2{240, 50}));
    EXPECT_EQ(next.worldPosition().x, 105);
}

TEST(Layout, MakesTheContentOfAScroll) {
    Scroll& scroll = addScroll(screen(), {}, {400, 300});
    scroll.content->attach<Layout>(Layout::column, 10, 5).fit = true;
    for (int i = 0; i < 10; ++i) scroll.content->add("row", {}, {100, 50});
    step(2);
    // Ten rows of 50, nine gaps of 10 and a padding of 5 at both ends make 600. Across, the
    // content keeps the view's 400 instead of shrinking to its rows. The first row's middle is 5 +
    // 25 below the top at 150.
    EXPECT_EQ(scroll.content->size(), (Vec2{400, 600}));
    EXPECT_EQ(scroll.content->child(0).worldPosition(), (Vec2{0, 120}));
}

TEST(RecycledList, MakesOnlyWhatIsSeen) {
    Node& node = screen().add("list", {}, {400, 300});
    auto& list = node.attach<RecycledList>();
    int built = 0, filled = 0;
    list.cellSize = {400, 50};
    list.gap = 10;
    list.buildCell = [&](Node&) { ++built; };
    list.fillCell = [&](Node& cell, int index) {
        cell.name = std::to_string(index);
        ++filled;
    };
    auto shown = [&] {
        std::vector<std::string> names;
        for (Node* cell : list.scroll().content->children())
            if (cell->active()) names.push_back(cell->name);
        // Sorted as text, "10" would come before "9", and the first and last name would not be the
        // ends of the range.
        std::ranges::sort(names, {}, [](auto& name) { return std::stoi(name); });
        return names.empty() ? "" : names.front() + ".." + names.back() + " of " + std::to_string(names.size());
    };

    list.reload(0);
    EXPECT_EQ(shown(), "");
    list.reload(1);
    EXPECT_EQ(shown(), "0..0 of 1");
    EXPECT_EQ(list.cell(0)->worldPosition(), (Vec2{0, 125}));
    // A cell and its gap take 60, so the fifth cell ends at 290 and the sixth would begin at 300,
    // just where the view ends.
    list.reload(10000);
    EXPECT_EQ(shown(), "0..4 of 5");
    EXPECT_EQ(list.cell(5), nullptr);

    list.show(5000);
    EXPECT_EQ(shown(), "4998..5002 of 5");
    EXPECT_EQ(list.cell(5000)->worldPosition(), (Vec2{0, 0}));
    // 30 further, one more cell comes in at the lower end while the first is still partly in view,
    // so a sixth is built.
    list.scroll().setScrolled(list.scroll().scrolled() + Vec2{0, 30});
    step(2);
    EXPECT_EQ(shown(), "4998..5003 of 6");
    EXPECT_EQ(built, 6);

    // An entry that stays in view keeps its node across a reload, and cells are not filled again
    // with each frame.
    Node* stays = list.cell(5000);
    filled = 0;
    step(5);
    EXPECT_EQ(filled, 0);
    list.refresh();
    EXPECT_EQ(filled, 6);
    list.reload(9999);
    EXPECT_EQ(list.cell(5000), stays);
    // Three entries take 170 in a view of 300, so nothing is left to scroll.
    list.reload(3);  // its place is gone: the end is shown
    EXPECT_EQ(shown(), "0..2 of 3");
    EXPECT_EQ(list.scroll().scrolled().y, 0);
    EXPECT_EQ(built, 6);
}

TEST(RecycledList, NothingChangesUnderAFingerOrAQuestion) {
    auto& list = screen().add("list", {}, {400, 300}).attach<RecycledList>();
    std::string members = "Ann,Eve";
    list.cellSize = {400, 50};
    list.buildCell = [](Node& cell) { addButton(cell, "Row", "blue", {}, {400, 50}); };
    // Each cell is named with the whole text, so its name tells which state of members it was last
    // filled from.
    list.fillCell = [&](Node& cell, int) { cell.name = members; };
    auto come = [&](const char* now) {
        members = now;
        list.reload(int(std::ranges::count(members, ',')) + 1);
        step();
        return list.cell(0)->name;
    };
    EXPECT_EQ(come("Ann"), "Ann");
    Input::press({0, 125});
    // The reload waits while the finger holds a row; after the release a step catches up.
    EXPECT_EQ(come("Eve,Ann"), "Ann");
    Input::release();
    step();
    EXPECT_EQ(list.cell(1)->name, "Eve,Ann");

    Node& question = list.cell(0)->add("Remove?");
    // The list leaves its cells alone as long as the question is active. Switching it off lets the
    // waiting reload through, which also takes away the second row.
    list.keepUnder(question);
    EXPECT_EQ(come("Tim"), "Eve,Ann");
    question.setActive(false);
    step();
    EXPECT_EQ(list.cell(0)->name, "Tim");
    EXPECT_EQ(list.cell(1), nullptr);
}

TEST(RecycledList, RowsMayDifferAndLieAcross) {
    Node& node = screen().add("list", {}, {300, 100});
    auto& list = node.attach<RecycledList>();
    list.vertical = false;
    list.cellSize = {0, 100};
    list.cellLength = [](int index) { return 100.f * float(index + 1); };
    list.buildCell = [](Node&) {};
    list.fillCell = [](Node&, int) {};
    // The lengths are 100, 200, 300 and 400. Cell 1 reaches from 100 to 300, so its middle is 50
    // right of the view's; cell 2 begins at 300, just outside.
    list.reload(4);
    EXPECT_EQ(list.cell(1)->size(), (Vec2{200, 100}));
    EXPECT_EQ(list.cell(1)->worldPosition(), (Vec2{50, 0}));
    EXPECT_EQ(list.cell(2), nullptr);
    list.show(3);
    // Cell 3 reaches from 600 to 1000; its middle, 800, less half the view, 150, is 650. Cell 2
    // ends before that.
    EXPECT_EQ(list.scroll().scrolled().x, 650);
    EXPECT_EQ(list.cell(2), nullptr);
    EXPECT_NE(list.cell(3), nullptr);
}

TEST(TextField, EditsWholeLetters) {
    auto& field = addTextField(screen(), "Name", {}, {300, 52});
    addButton(screen(), "Other", "blue", {0, 200}, {200, 64});
    std::string changes, submitted;
    field.changed.add([&](const std::string& text) { changes += text + "|"; });
    field.submitted.add([&](const std::string& text) { submitted = text; });
    step();
    // No field has been tapped yet, so this text is lost; the tap after it begins the writing.
    Input::type("nobody listens");
    drag({{0, 0}});
    struct {
        const char *typed, *expected;
    } cases[] = {
        {"Zo\xc3\xab", "Zo\xc3\xab"},  // ë
        {"\b", "Zo"},
        {"\xe3\x81\x82\xf0\xa0\xae\xb7", "Zo\xe3\x81\x82\xf0\xa0\xae\xb7"},  // a kana and a rare character
        {"\b\b", "Zo"},
        {"\b\b\b\b", ""},
        {"\t\x1b<b>", "<b>"},
        {"\b\b\bSechs Zeichen", "Sechs "},
        {"\xc3\xab", "Sechs "},
        {"\b\xc3\xab", "Sechs\xc3\xab"},
    };
    // The limit counts letters, not bytes: six fill the field and a seventh is dropped, while the
    // last row puts a letter of two bytes into the place it freed. A backspace takes a whole
    // letter too, and does nothing on an empty text.
    field.limit = 6;
    for (auto& it : cases) {
        Input::type(it.typed);
        EXPECT_EQ(field.text(), it.expected);
    }
    Node& caret = *field.node().find("Inside/Caret");
    Input::type("\b");
    float before = caret.position().x;
    // A space at the end has to move the caret although it shows nothing.
    Input::type(" ");
    EXPECT_GT(caret.position().x, before);
    changes.clear();
    Input::type("\b");
    // The line break submits and ends the writing, so the rest of the same string changes nothing.
    Input::type("!\nafter the end");
    EXPECT_EQ(changes, "Sechs|Sechs!|");
    EXPECT_EQ(submitted, "Sechs!");
    EXPECT_FALSE(field.writing());

    drag({{0, 0}});
    EXPECT_TRUE(field.writing());
    drag({{0, 200}});
    EXPECT_FALSE(field.writing());
}

TEST(TextField, WritesWhereTheCursorStands) {
    using namespace edit_key;
    auto& field = addTextField(screen(), "Name", {}, {300, 52});
    auto& other = addTextField(screen(), "Slogan", {0, 100}, {300, 52});
    step();
    field.focus();
    // Keys travel within the typed text. In the first row three steps left from the end of "Hllo"
    // put the cursor behind the H. Typing replaces what is marked, so markAll lets a row start
    // afresh. Backspace takes an accent alone and leaves its letter, whereas erase takes both. In
    // the Hebrew row right leads back to before the last letter, which erase then removes.
    struct {
        std::string typed, expected;
    } cases[] = {
        {std::string("Hllo") + left + left + left + "e", "Hello"},
        {std::string() + home + "<" + end + "!", "<Hello!"},
        {std::string() + home + erase + markRight + markRight + "J", "Jllo!"},
        {std::string() + markEnd + cut, "J"},
        {std::string() + markAll + "\b" + "a\u0301b" + left + "\b", "ab"},  // a mark first, then its letter
        {std::string() + markAll + "xa\u0301b" + home + right + erase, "xb"},
        {std::string() + markAll + "\u05e9\u05dc\u05d5" + right + erase, "\u05e9\u05dc"},  // from right to left
        {std::string() + markAll + "a\U0001F354b\U0001F469\u200D\U0001F373", "ab"},        // no font has emoji
        {std::string() + markAll + "a\xe3\x81 \x9f" + "b", "ab"},                          // pieces of letters
        {std::string() + markAll + "ab" + markAll + copy + end + "-", "ab-"},
    };
    for (auto& it : cases) {
        Input::type(it.typed);
        EXPECT_EQ(field.text(), it.expected);
    }
    // Brings the "ab" copied in the last row, no longer what was cut further up.
    Input::paste();
    EXPECT_EQ(field.text(), "ab-ab");

    Input::type({next});
    EXPECT_FALSE(field.writing());
    Input::type("!");
    EXPECT_EQ(other.text(), "!");
    Input::type({previous});
    EXPECT_TRUE(field.writing());
}

TEST(TextField, TheFingerPlacesTheCursor) {
    auto& field = addTextField(screen(), "", {}, {300, 52});
    field.set("middle");
    step();
    // The field begins at -150, so this tap falls before the first letter. The next drag runs over
    // the whole word and marks it, and the typing replaces it.
    drag({{-148, 0}});
    Input::type("<");
    EXPECT_EQ(field.text(), "<middle");
    drag({{-148, 0}, {100, 0}, {148, 0}});
    Input::type("all of it");
    EXPECT_EQ(field.text(), "all of it");

    // Sixty letters are too wide for a field of 300, so the text has to shift to keep the caret in
    // view, and to shift back at home.
    Input::type(std::string(60, 'm'));  // what is written stays in view
    const Node &caret = field.node().at("Inside/Caret"), &inside = field.node().at("Inside");
    EXPECT_TRUE(inside.rect().contains(caret.position()));
    Input::type({edit_key::home});
    EXPECT_TRUE(inside.rect().contains(caret.position()));
}

TEST(Controls, FollowTheFinger) {
    Switch& sound = addSwitch(screen(), true, {});
    Slider& volume = addSlider(screen(), .25f, {0, 100}, 400);
    Tabs& tabs =
        addTabs(screen(), {{"coin", "Coins"}, {"diamond", "Diamonds"}, {"gift", "Offers"}}, {0, -150}, {800, 100});
    std::string told;
    sound.changed.add([&](bool on) { told += on ? "on " : "off "; });
    volume.changed.add([&](float value) { told += std::to_string(int(std::round(value * 100))) + " "; });
    tabs.chosen.add([&](int index) { told += "tab" + std::to_string(index) + " "; });
    step();

    drag({{0, 0}});
    EXPECT_FALSE(sound.on());
    // The slider reaches from -200 to 200. At -100 it has the .25 it began with and tells nothing;
    // 0 gives 50, and 500 is cut to 100, though the finger has left the slider.
    drag({{-100, 100}, {0, 100}, {500, 300}});
    drag({tabs.card->parent()->find("Offers")->worldPosition()});
    drag({tabs.card->parent()->find("Offers")->worldPosition()});
    EXPECT_EQ(told, "off 50 100 tab2 ");
    // Values set by code are not told to the listeners, and the -3 is cut to 0.
    sound.set(true);
    volume.set(-3);
    tabs.choose(1);
    EXPECT_EQ(told, "off 50 100 tab2 ");
    EXPECT_EQ(volume.value(), 0);
    EXPECT_EQ(tabs.current(), 1);
}

// Beside its dark middle lie the icon and the plus.
TEST(Counter, KeepsMillionsOnItsPlate) {
    Drawing::openOffscreen({1136, 640});
    // Leaves the labels out, so the pixels show the plate behind the words.
    const auto ground = [](const Graphic& graphic) { return !dynamic_cast<const Label*>(&graphic); };
    for (const char* kind : {"coins", "diamonds", "keys", "count"}) {
        Label& label = addCounter(Scenes::root(), kind, {});
        label.set(kind == std::string("keys") ? "1759/1760" : "99999999");
        Drawing::waitForPictures();
        Drawing::draw();
        const std::vector<uint32_t> pixels = Drawing::pixels(ground);
        const Vec2 middle = label.node().worldPosition();
        const float half = label.textSize().x / 2;
        // Looks behind both ends and the middle of the text: if it grew too wide, an end would
        // leave the dark part.
        for (float x : {-half, 0.f, half}) {
            // The picture is 1136 x 640 with its rows from the top, so the middle is row 320 and
            // column 568, and y, which grows upwards, is subtracted.
            const uint32_t pixel = pixels[size_t(320 - middle.y) * 1136 + size_t(568 + middle.x + x)];
            EXPECT_LT(pixel >> 8 & 255, 110u) << kind << " at " << x;
        }
        label.node().parent()->destroy();
        step();
    }
}

TEST(ReadingDirection, MirrorsPlacesButNoPictureOrWord) {
    Drawing::openOffscreen({1136, 640});
    struct {
        const char *what, *language;
        bool fixed;
        float way;  // 1 from the left to the right
    } cases[] = {
        {"English", "en", false, 1},
        {"Arabic", "ar", false, -1},
        {"Arabic, on a picture with a direction of its own", "ar", true, 1},
    };
    for (auto& it : cases) {
        setTextLanguage(it.language);
        Node& week = screen().add("week");
        week.attach<ReadingDirection>(it.fixed);
        Label& second = addLabel(week, "2", style::left(style::body()), {100, 0}, {80, 40});
        // .3 of 200 is 60, so the filled part reaches from -100 to -40, or from 100 to 40 when
        // mirrored. The pixels at 75 to either side tell at which end it begins.
        addBar(week, "gold", {0, 100}, 200).setFillAmount(.3f);
        int taps = 0;
        addButton(week, "Open", "green", {100, -100}, {100, 60}).clicked.add([&] { ++taps; });
        step();
        for (auto& shown : Drawing::shown()) {
            // A negative value here would mean a flipped picture or word; only places may change
            // sides.
            EXPECT_GT(shown.place.a, 0) << it.what;
            if (shown.graphic == &second) EXPECT_EQ((shown.place * Vec2{}).x, 100 * it.way) << it.what;
        }
        const std::vector<uint32_t> pixels = Drawing::pixels();
        auto redAt = [&](float x) { return pixels[size_t(320 - 100) * 1136 + size_t(568 + x)] & 255; };
        EXPECT_GT(redAt(-75 * it.way), 200) << it.what << ": its bar begins here";
        EXPECT_LT(redAt(75 * it.way), 150) << it.what << ": and isn't full";
        drag({{100 * it.way, -100}});
        EXPECT_EQ(taps, 1) << it.what;
        week.destroy();
        step();
    }
}

TEST(ReadingDirection, IsThatOfThePanelButNotOfASceneOnIt) {
    Node& panel = addPanel(screen(), "Race", "blue", {600, 400}, {});
    Node& star = addIcon(panel, "star", {-200, 0}, 40).node();
    Node& scene = addBackdrop(panel, "art/ui/big/rays", {100, 0}, {200, 100});
    Node& car = addIcon(scene, "car", {50, 0}, 40).node();
    for (auto [language, way] : {std::pair{"ar", -1.f}, {"en", 1}, {"ar", -1}}) {  // chosen while it is open
        setTextLanguage(language);
        step();
        Drawing::shown();  // settles it
        EXPECT_EQ(star.worldPosition().x, -200 * way) << language;
        // The scene changes sides as a whole, from 100 to -100, but within it the car stays 50 to
        // the right.
        EXPECT_EQ(car.worldPosition().x, 100 * way + 50) << language << ": on its spot of the picture";
    }
    // The last language was Arabic, so the star stands at 200 and has to keep that place outside
    // the panel, without any mirroring left in it.
    star.setParent(&screen());
    EXPECT_EQ(star.worldPosition().x, 200);
    EXPECT_GT(star.world().a, 0) << "it flies off, and isn't turned";
    EXPECT_EQ(star.rotation(), 0);
}

TEST(TextField, BeginsWhereOneReads) {
    setTextLanguage("ar");
    auto& field = addTextField(screen(), "", {}, {300, 52});
    field.set("Ann");
    step();
    // A line read from the right ends on the left, so a tap left of the words puts the cursor
    // behind "Ann" and not before it.
    drag({{-100, 0}});  // beside the words
    Input::typed()("ie");
    EXPECT_EQ(field.text(), "Annie");
    step();
    EXPECT_GT(field.node().at("Inside/Caret").worldPosition().x, 100);
}
