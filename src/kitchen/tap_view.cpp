// The choice of how many quick taps throw food away, and its button on the pause panel.
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "kitchen/tap.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"

// Builds one card of the choice, with the hand drawn over the ring and the count beside it. The
// card starts white with its tick in place; UpdateMode later colours it and shows or hides the
// tick.
static Node& addChoice(Node& panel, int taps, float x, std::function<void()> choose) {
    Node& card = addFrame(panel, "card_white", {x, -10}, {216, 208});
    addPicture(card, "art/kitchen/tap_ring", {-6, 42}, {88, 88});
    addPicture(card, "art/kitchen/hand", {18, 14}, {74, 86});
    addLabel(card, timesText(taps), style::onPaper(36), {66, 62}, {60, 44});
    addLabel(card, quickTapsText(taps), style::body(24), {0, -62}, {190, 34});
    // addDustbinTouchMode finds the tick by this name.
    addIcon(card, "done", {88, -84}, 48).node().name = "tick";
    card.attach<Button>().clicked.add(std::move(choose));
    return card;
}

Node& addDustbinTouchMode(Node& pausePanel, Vec2 at, Node& home) {
    // The "2" is only a first text, which UpdateMode replaces with the loaded count.
    Button& button = addButton(pausePanel, "2", "blue", at, {124, 70}, "dustbin");
    Node& node = button.node();
    node.name = "TapsToThrowAway";
    auto& mode = node.attach<MoveToDustbinTouchMode>();
    mode.pausePanelCounter = button;
    mode.pausePanelWords = addLabel(node, {}, style::body(24), {0, -62}, {130, 32});
    // This and the cards' actions hold a reference to the mode, which sits on the button's node,
    // so that node must live as long as they can be clicked.
    button.clicked.add([&mode] { mode.OpenPanel(); });

    auto& popup = home.add("Throwing away").attach<PopOpenCloseAnim>();
    mode.panel = popup;
    Node& panel = buildPopupPanel(popup, words("Throw Food Away"), "blue", {560, 330});
    Node& two = addChoice(panel, 2, -122, [&mode] { mode.OnDoubleTouch_ButtonClicked(); });
    Node& three = addChoice(panel, 3, 122, [&mode] { mode.OnTripleTouch_ButtonClicked(); });
    // UpdateMode uses these four without checking them, so they must be set before the mode starts
    // or a card is clicked.
    mode.doubleTouchBackImg = two.get<Frame>();
    mode.tripleTouchBackImg = three.get<Frame>();
    mode.doubleTouchRightTickObj = two.find("tick");
    mode.tripleTouchRightTickObj = three.find("tick");
    return node;
}
