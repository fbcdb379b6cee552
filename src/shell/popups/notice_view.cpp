/*
 * Puts together notices and the pieces they are made of: a dimmer that catches touches, a waiting
 * card and a hidden popup. addHiddenPopup attaches the IN_OUT_Pop, and addNotice, given that node
 * as its parent, builds the panel and hands its icon and buttons to that component.
 */
#include "shell/popups/notice_view.h"

#include "platform/ui/ui.h"
#include "shell/widgets/in_out_popup.h"

Node& addDimmer(Node& parent, int shades) {
    Picture& dimmer = addPicture(parent, "art/ui/frames/vignette", {});
    dimmer.catchesTouch = true;
    dimmer.node().name = "Dimmer";
    dimmer.node().stretch();
    dimmer.node().attach<Shade>(shades);
    return dimmer.node();
}

Node& addWaitingCard(Node& parent, const std::string& icon, std::string text) {
    addDimmer(parent);
    Node& card = addFrame(parent, "card_cream", {}, {320, 200});
    addLabel(card, std::move(text), style::body(26), {0, -58}, {280, 40});
    return addIcon(card, icon, {0, 26}, 96).node();
}

IN_OUT_Pop& addHiddenPopup(Node& parent, std::string name, std::function<void()> close) {
    Node& node = parent.add(std::move(name));
    node.stretch();
    node.setActive(false);
    auto& popup = node.attach<IN_OUT_Pop>();
    if (close) closeOnBack(node, std::move(close));
    addDimmer(node);
    return popup;
}

Node& addNotice(Node& parent, const Notice& notice) {
    Vec2 size{notice.choices.size() > 1 ? 600.f : 500.f, 340};
    Node& panel = addPanel(parent, notice.title, notice.colour, size, notice.close);
    Node& card = addFrame(panel, "card_white", {0, 6}, {size.x - 64, 176});
    IN_OUT_Pop::Nodes icon{addIcon(card, notice.icon, {-size.x / 2 + 96, 2}, 88).node()}, buttons;
    addLabel(card, notice.text, style::body(24), {52, 2}, {size.x - 220, 150}).node().name = "Text";
    // The row is centred on 0 with gaps of 12: two choices start at -(260 + 12) * 1 / 2 = -136 and
    // the second stands at 136, while a single one, 280 wide, stands at 0.
    float width = notice.choices.size() > 1 ? 260 : 280, x = -(width + 12) * (notice.choices.size() - 1) / 2;
    for (const Notice::Choice& choice : notice.choices) {
        Button& button = addButton(panel, choice.words, choice.colour, {x, -size.y / 2 + 34}, {width, 80});
        button.clicked.add(choice.chosen);
        buttons.push_back(button.node());
        x += width + 12;
    }
    // The IN_OUT_Pop has to be on the parent by now; without one the notice is built just the
    // same, but nothing is handed over.
    if (auto* popup = parent.get<IN_OUT_Pop>()) popup->AffectableObject = icon, popup->ButtonObjects = buttons;
    return panel;
}
