/*
 * Puts the parts of the interface side by side on one screen, in several colours, sizes and
 * states, to be looked at together. The parts are placed by hand at fixed positions, so a new one
 * needs a free spot. The frames stepped on the way matter: they let a text field take a press, and
 * the last one brings the finished screen up to date.
 */
#include "devtools/interface_parts.h"

#include "platform/app.h"
#include "platform/ui/input.h"
#include "platform/ui/ui.h"

using namespace engine;

void showInterfaceParts() {
    Node& top = Scenes::root().add("screen");
    top.attach<Screen>();
    top.attach<Plain>(Color::hex(0x8fc7b0));
    const char* colours[] = {"green", "orange", "red", "blue", "purple", "grey"};
    for (int i = 0; i < 6; ++i) {
        // Six columns from -500 to 150, which leaves the right side to the two long captions at
        // 380.
        float x = -500 + 130.f * i;
        addButton(top, "Serve", colours[i], {x, 280}, {122, 64});
        Button& pressed = addButton(top, "Serve", colours[i], {x, 210}, {122, 64});
        pressed.onPress({});
        addButton(top, {}, colours[i], {x - 30, 148}, {56, 56}, "music");
        addButton(top, {}, colours[i], {x + 30, 148}, {40, 40}, "plus").onPress({});
        addButton(top, "Small", colours[i], {x, 100}, {100, 40});
    }
    addButton(top, "Donaudampfschifffahrt", "green", {380, 280}, {248, 80});
    addButton(top, "Film ansehen und doppelt verdienen", "purple", {380, 195}, {260, 80}, "film");

    addCounter(top, "coins", {-470, 50}, [] {}).set("12,450");
    addCounter(top, "diamonds", {-290, 50}, [] {}).set("85");
    addCounter(top, "hearts", {-110, 50}, [] {}).set("5");
    addCounter(top, "count", {60, 50}, {}, "customer").set("12");
    addCounter(top, "count", {200, 50}, {}, "clock").set("1:45");
    Label& target = addCounter(top, "target", {410, 50}, {}, "coin");
    target.set("285 / 450");
    // Set by hand to match the text: 285 / 450 is about .63.
    target.node().parent()->at("Fill").need<Picture>().setFillAmount(.63f);

    // Both ends, a sliver that hardly has room for its rounded shape, and the middle.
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
        // The field was added just now, so a frame passes before the press, which must hit the
        // very place where it stands; the second frame lets the press take effect.
        App::step();
        Input::press({-440, y});
        Input::release();
        App::step();
    };
    type("", -90, false);
    // A letter of two bytes in UTF-8, and a name that looks like markup.
    type("Zo\xc3\xab <b>", -150, false);
    type("A name that is far too long", -210, true);

    Tabs& tabs =
        addTabs(top, {{"coins", "Coins"}, {"diamonds", "Diamonds"}, {"gift", "Offers"}}, {20, -210}, {640, 160});
    tabs.choose(1);
    RecycledList& list = tabs.card->add("List", {-14, -4}, {570, 140}).attach<RecycledList>();
    list.cellSize = {570, 56};
    list.gap = 6;
    // Cells are built once and filled again for other rows, so what depends on the row belongs in
    // `fillCell`. Both must be set before `reload` asks for them.
    list.buildCell = [](Node& cell) {
        addFrame(cell, "card_white", {}, {570, 56});
        addLabel(cell, {}, style::body(), {}, {500, 40});
    };
    list.fillCell = [](Node& cell, int index) { cell.at("Label").need<Label>().set("Row " + std::to_string(index)); };
    list.reload(100);
    // From the middle of the hundred, so that there are rows above and below; a row takes 56 + 6 =
    // 62 of the 140 in height.
    list.show(50);
    addScrollBar(list.scroll());
    App::step();
}
