// Screens made of nothing but ready parts, to be looked at.
#include <gtest/gtest.h>

#include "platform/ui.h"
#include "steps.h"

using namespace engine;

namespace {

// The drawing target is opened before the screen's node is added. The node hangs under
// Scenes::root(), where the test clears it again with destroyChildren() after the picture is
// saved.
Node& addScreen() {
    Drawing::openOffscreen({2272, 1280});
    Node& node = Scenes::root().add("screen");
    node.attach<Screen>();
    addPicture(node, "../../../shared/look/art/ui/screens/parts/backdrop", {}, designSize);
    addFrame(node, "vignette", {}, designSize);
    return node;
}

void settings() {
    Node& panel = addPanel(addScreen(), "Settings", "blue", {560, 470}, [] {});
    auto toggle = [&](const char* words, float x, const char* icon, const char* colour) {
        addButton(panel, {}, colour, {x, 139}, {84, 84}, icon);
        addLabel(panel, words, style::body(), {x, 83}, {160, 30});
    };
    toggle("Music", -165, "music", "green");
    toggle("Sound", 0, "sound", "green");
    toggle("Notices", 165, "bell_off", "grey");

    // The card is 496 wide, so its left edge lies at -248. The icon covers -228 to -188 and the
    // slider -172 to 220, which leaves 16 between them. Change one of these figures and the others
    // have to follow.
    Node& card = addFrame(panel, "card_white", {0, 23}, {496, 72});
    addIcon(card, "sound", {-208, 2}, 40);
    addSlider(card, .62f, {24, 0}, 392);

    Node& buttons = panel.add("Buttons", {0, -97}, {496, 140});
    // Two cells of 240 and a gap of 16 fill the width of 496, and two rows of 64 with a gap of 12
    // fill the height of 140. The buttons therefore come two by two and pass an empty position.
    auto& layout = buttons.attach<Layout>(Layout::grid, 16);
    layout.cell = {240, 64};
    layout.gap.y = 12;
    addButton(buttons, "English", "blue", {}, {240, 64}, "language");
    addButton(buttons, "Help", "blue", {}, {240, 64}, "question");
    addButton(buttons, "Account", "orange", {}, {240, 64}, "friends");
    addButton(buttons, "Write to us", "orange", {}, {240, 64}, "mail");
    addLabel(panel, "Version 1.0   Player 204 118", style::caption(18), {0, -199}, {496, 26});
}

void levelStart() {
    Node& panel = addPanel(addScreen(), "Level 12 - 3", "orange", {600, 464}, [] {});
    addPicture(panel, "art/ui/big/star", {-74, 140}, {72, 72});
    addPicture(panel, "art/ui/big/star_empty", {74, 140}, {72, 72});
    // The middle star reaches to 44 on each side, its neighbours begin at 38. They overlap by 6,
    // so the order in which the three are added matters.
    addPicture(panel, "art/ui/big/star", {0, 148}, {88, 88});

    // The style comes by value, because its alignment is changed here. Caption and words share one
    // centre and width, and so both start at the same left edge, 12 beside the icon.
    auto goal = [&](float x, const char* icon, const char* caption, const char* words, TextStyle type) {
        Node& card = addFrame(panel, "card_cream", {x, 52}, {260, 80});
        addIcon(card, icon, {-86, 2}, 56);
        TextStyle small = style::caption();
        small.align = type.align = Align::left;
        addLabel(card, caption, small, {37, 17}, {166, 28});
        addLabel(card, words, type, {37, -9}, {166, 34});
    };
    goal(-138, "coin", "Target", "450", style::heading(28, Color::hex(0xffd23e)));
    goal(138, "no_burn", "Watch out", "Burn no food", style::body(24));
    addLabel(panel, "Take something along?", style::body(), {0, -9}, {500, 30});

    Node& slots = panel.add("Slots", {0, -82}, {536, 112});
    // Four cards of 122 and three gaps of 16 make up the 536 of the row.
    slots.attach<Layout>(Layout::row, 16);
    // Returns the card, so that each caller can hang its own badge, button or lock on it. The
    // booster's picture is the first thing added to it.
    auto slot = [&](const char* booster, const char* frame = "card_white") -> Node& {
        Node& card = addFrame(slots, frame, {}, {122, 112});
        addPicture(card, std::string("art/ui/boosters/") + booster, {-4, 3}, {76, 76});
        return card;
    };
    addBadge(slot("no_burn"), "3", {52, -47});
    addBadge(slot("insta_cook"), "1", {52, -47});
    addButton(slot("double_coins"), {}, "green", {52, -48}, {40, 40}, "plus");
    Node& locked = slot("extra_time", "card_locked");
    // Child 0 is the booster's picture only because slot() adds it before anything else. The lock
    // and the words come later and keep their full colour.
    locked.child(0).need<Picture>().color.a = .3f;
    addIcon(locked, "lock", {0, 10}, 48);
    addLabel(locked, "Level 15", style::body(18), {0, -33}, {110, 24});
    addButton(panel, "Play", "green", {0, -198}, {248, 80});
}

void parts() {
    Node& top = addScreen();
    const char* colours[] = {"green", "orange", "red", "blue", "purple", "grey"};
    for (int i = 0; i < 6; ++i) {
        float x = -500 + 130.f * i;
        addButton(top, "Serve", colours[i], {x, 280}, {122, 64});
        Button& pressed = addButton(top, "Serve", colours[i], {x, 210}, {122, 64});
        // The press goes straight to the button and no release follows, so the picture shows the
        // pressed look below the one at rest.
        pressed.onPress({});
        addButton(top, {}, colours[i], {x - 30, 148}, {56, 56}, "music");
        addButton(top, {}, colours[i], {x + 30, 148}, {40, 40}, "plus").onPress({});
        addButton(top, "Small", colours[i], {x, 100}, {100, 40});
    }
    // Long words on buttons of limited width, to see how the text is made to fit.
    addButton(top, "Donaudampfschifffahrt", "green", {380, 280}, {248, 80});
    addButton(top, "Film ansehen und doppelt verdienen", "purple", {380, 195}, {260, 80}, "film");

    addCounter(top, "coins", {-470, 50}, [] {}).set("12,450");
    addCounter(top, "diamonds", {-290, 50}, [] {}).set("85");
    addCounter(top, "hearts", {-110, 50}, [] {}).set("5");
    addCounter(top, "count", {60, 50}, {}, "customer").set("12");
    addCounter(top, "count", {200, 50}, {}, "clock").set("1:45");
    Label& target = addCounter(top, "target", {410, 50}, {}, "coin");
    target.set("285 / 450");
    // The fill is found through the label's parent, and its amount is given by hand: 285 / 450 is
    // about .63.
    target.node().parent()->find("Fill")->need<Picture>().setFillAmount(.63f);

    // Both ends, a sliver and a half, as the ends of a bar are where its shape goes wrong first.
    const float shares[] = {0, .05f, .5f, 1};
    const char* fills[] = {"green", "gold", "blue", "pink"};
    for (int i = 0; i < 4; ++i) {
        addBar(top, fills[i], {-500 + 120.f * i, 0}, 108).setFillAmount(shares[i]);
        addSlider(top, shares[i], {-485 + 160.f * i, -40}, 120);
    }
    addSwitch(top, true, {180, -20});
    addSwitch(top, false, {280, -20});
    addBadge(top, "3", {340, -20});
    addBadge(top, "12", {390, -20});
    addBadge(top, "New", {450, -20}, "green");
    addBadge(top, "Best value", {380, -60}, "purple");

    auto type = [&](const char* words, float y, bool writing) {
        TextField& field = addTextField(top, "Your name", {-440, y}, {220, 52});
        field.set(words);
        if (!writing) return;
        // A step passes before the tap, so that it meets a field that has already been through
        // one, and another after it, so that the tap is dealt with before the picture is saved.
        step();
        Input::press({-440, y});
        Input::release();
        step();
    };
    type("", -90, false);
    // An accent in UTF-8 and something that looks like markup. The space also ends the hex escape:
    // a letter from a to f right behind it would be read as part of it.
    type("Zo\xc3\xab <b>", -150, false);
    type("A name that is far too long", -210, true);

    Tabs& tabs = addTabs(top, {{"coins", "Coins"}, {"diamonds", "Diamonds"}, {"gift", "Offers"}}, {20, -210}, {640, 160});
    tabs.choose(1);
    RecycledList& list = tabs.card->add("List", {-14, -4}, {570, 140}).attach<RecycledList>();
    list.cellSize = {570, 56};
    list.gap = 6;
    // This gets no index, so it builds only what all rows share. Whatever differs from row to row
    // belongs in fillCell, which finds the label by its node's name.
    list.buildCell = [](Node& cell) {
        addFrame(cell, "card_white", {}, {570, 56});
        addLabel(cell, {}, style::body(), {}, {500, 40});
    };
    list.fillCell = [](Node& cell, int index) { cell.find("Label")->need<Label>().set("Row " + std::to_string(index)); };
    // Size, gap and both functions are set before this call. Row 50 of 100 is then shown, so that
    // the picture has rows beyond both ends.
    list.reload(100);
    list.show(50);
    addScrollBar(list.scroll());
}

}  // namespace

TEST(Pictures, Interface) {
    std::pair<const char*, void (*)()> screens[] = {{"settings", settings}, {"level_start", levelStart}, {"parts", parts}};
    for (auto& [name, build] : screens) {
        build();
        // The pictures are compared with nothing: the test fails only when one cannot be saved,
        // and even then the remaining screens are still drawn.
        step(2);
        EXPECT_TRUE(Drawing::save(std::string("/tmp/ui/") + name + ".png"));
        // Without this the next screen would be added beside the old one under the same root.
        Scenes::root().destroyChildren();
        step();
    }
}
