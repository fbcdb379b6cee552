// What the garden's popups look like.
#include "core/text_sound/localised_text.h"
#include "events/event_look.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/rewards/widgets.h"
#include "solo_events/build_up/popups.h"

static const std::string art = "events/build_up/";

// Shared frame of the popups that open as a panel. `close` must be the popup's own handler, since
// that is where the camera hold is released; closing the panel alone would leave the camera held.
static Node& addPopup(Node& node, Ref<PopOpenCloseAnim>& panel, const std::string& title, Vec2 size,
                      std::function<void()> close) {
    panel = node.attach<PopOpenCloseAnim>();
    panel->IsAutoClose = false;
    return buildPopupPanel(*panel, title, "purple", size, std::move(close));
}

// Pieces stand on their foot, and fit into `size` above it.
static Picture& addPiece(Node& parent, Vec2 foot, Vec2 size) {
    Picture& piece = addPicture(parent, {}, foot, size);
    // With the pivot in the middle of the lower edge, `foot` is where the piece touches the
    // ground, whatever the height of its picture.
    piece.node().setPivot({.5f, 0});
    piece.keepShape = true;
    return piece;
}

static void addUpgrade(Node& node) {
    auto& popup = node.attach<BuildupEventUpgradePopup>();
    Node& panel =
        addPopup(node, popup.panel, words("BuildUpArea"), {520, 480}, [&popup] { popup.OnBackButtonClicked(); });
    // The piece is a child of the stage, so its foot is measured from there. At 232 high it
    // reaches from -118 to 114.
    popup.image = addPiece(addPicture(panel, art + "stage", {0, 50}).node(), {0, -118}, {400, 232});
    popup.headerText = addLabel(panel, {}, style::body(28), {0, -118}, {440, 44});
    // The blank only holds the place: OpenPanel writes the cost here for each piece.
    Button& build = addAction(
        panel, "BuildPiece", " ", "green", {0, -206}, {260, 80}, [&popup](Button&) { popup.OnUpgradeButtonClicked(); },
        "moon");
    // These paths follow the nodes that addAction builds, and must change along with them.
    popup.buttonText = build.node().at("Face/Words").get<Label>();
    popup.moonIcon = build.node().at("Face/Icon");
}

static void addTooFewMoons(Node& node) {
    auto& popup = node.attach<BuildupEventInSufficientMoon>();
    // The panel's way out and the Play button share one handler, so leaving this popup either way
    // leads to the next level.
    Node& panel = addPopup(node, popup.panel, words("Not enough moons"), {520, 440}, [&popup] { popup.ClosePanel(); });
    Node& stage = addPicture(panel, art + "stage", {0, 56}, {352, 210}).node();
    addRays(stage, {}, 200);
    breathe(addIcon(stage, "moon", {}, 130).node());
    addLabel(panel, words("Every garden level you win brings a moon."), style::body(24), {0, -96}, {440, 72});
    addAction(panel, "EarnMoons", words("Play"), "green", {0, -186}, {240, 80},
              [&popup](Button&) { popup.ClosePanel(); });
}

// ------------------------------------------------------------------ Choosing a look

static constexpr float choicesY = 66;

// Marks the look being tried, not the one kept. Index 0 is look 1, so a status of 2 marks the
// middle card. It reads showing_ unchecked and may be called only while a piece is on show.
void BuildupEventSelectionPopup::markChosen() {
    for (size_t i = 0; i < choices.size(); ++i) {
        const bool chosen = int(i) + 1 == showing_->currentStatus;
        choices[i].border->sprite = chosen ? "card_green" : "card_cream";
        choices[i].button->at("Chosen").setActive(chosen);
    }
}

// At the screen's foot, unless it would hide the piece there.
void BuildupEventSelectionPopup::slideIn() {
    // A piece at y 600 sends the row to the top edge; one at 520 or less leaves it at the foot.
    const bool above = showing_->task.at.y > 520;
    popup->setAnchor({.5f, above ? 1.f : 0});
    // The row hangs 142 below the top edge, so cards resting at 66 have their middles 76 below it.
    popup->setPosition({0, above ? -2 * choicesY - 10 : 0});
    float wait = 0;
    for (Choice& choice : choices) {
        // A quick reopening would otherwise leave the earlier slide running against this one.
        tween::stopAll(*choice.button);
        // Both starts lie off the screen: 332 less 142 is 190 above the top edge, and -200 is
        // below the foot. Only y is set, so each card keeps its column.
        choice.button->setPosition({choice.button->position().x, above ? 332.f : -200});
        tween::moveY(*choice.button, choicesY, .5f).ease(Ease::backOut).delay(wait);
        wait += .02f;
    }
    for (auto& button : uiButtons) {
        tween::stopAll(*button);
        button->setScale(0);
        // The cards start at 0, .02 and .04, and the last lands at .54. By now `wait` is .06, so
        // the buttons grow from .56, once the cards are in place.
        tween::scale(*button, 1, .2f).delay(.5f + wait);
    }
}

static void addSelection(Node& node) {
    node.stretch();
    auto& popup = node.attach<BuildupEventSelectionPopup>();
    popup.otherPopup = node.attach<OtherPopup>();
    // Going back counts as cancelling, so the tried look is undone.
    popup.otherPopup->BackCloseEvent = [&popup] { popup.CancelButtonClicked(); };
    Node& row = node.add("Looks");
    row.setAnchor({.5f, 0});
    // OpenPopup and close() switch the row alone; the node with the components stays as it is.
    row.setActive(false);
    popup.popup = row;
    for (int look = 1; look <= BuildEventTaskScriptable::looks; ++look) {
        // Looks 1 to 3 stand at -136, 0 and 136.
        Node& card = addFrame(row, "card_cream", {136 * float(look - 2), choicesY}, {128, 116});
        card.name = "Look" + std::to_string(look);
        makeTappable(card, [&popup, look] { popup.ChangeAnimation(look); });
        Node& night = addPicture(card, art + "stage", {0, 3}, {108, 92}).node();
        // markChosen finds the tick by this name.
        addIcon(card, "done", {50, 46}, 36).node().name = "Chosen";
        popup.choices[size_t(look - 1)] = {card, addPiece(night, {0, -44}, {104, 88}), card.need<Frame>()};
    }
    // Returns the place around the button, which is what slideIn scales from 0 to 1.
    auto add = [&](const char* name, const char* colour, const char* icon, float x, std::function<void()> act) {
        Node& place = row.add("Place", {x, choicesY});
        Button& button = addButton(place, {}, colour, {}, {80, 80}, icon);
        button.node().name = name;
        button.clicked.add(std::move(act));
        return Ref(place);
    };
    // The outer cards end at 200 and these buttons begin at 220, which leaves a gap of 20 on
    // either side.
    popup.uiButtons = {add("KeepLook", "green", "tick", 260, [&popup] { popup.OkButtonClicked(); }),
                       add("CancelLook", "red", "cross", -260, [&popup] { popup.CancelButtonClicked(); })};
}

// ------------------------------------------------------------------ The hint

static void addCapHint(Node& node) {
    auto& popup = node.attach<BuildupEventCapHintPopup>();
    Node& panel = addPopup(node, popup.panel, words("BuildUpArea"), {780, 460}, [&popup] { popup.ClosePanel(); });
    const HintStep steps[] = {
        {"art/ui/icons/moon", words("Every garden level you win brings a moon.")},
        {art + "icon", words("Spend moons to rebuild the garden, in the look you like.")},
        {"art/ui/icons/chef_hat", words("Each moon you spend earns a hat. Ten hats open a gift!")}};
    Node& row = panel.add("Steps");
    float x = -240;
    for (const HintStep& step : steps) {
        addIcon(addPicture(row, art + "stage", {x, 76}, {200, 170}).node(), step.picture, {}, 110);
        addLabel(row, step.text, style::body(22), {x, -76}, {212, 112});
        // Arrows follow the steps at -240 and 0, landing midway at -120 and 120; the last step has
        // none.
        if (x <= 0) addIcon(row, "arrow_right", {x + 120, 76}, 40);
        x += 240;
    }
    addAction(panel, "GardenHintOk", words("Continue"), "green", {0, -196}, {248, 80},
              [&popup](Button&) { popup.ClosePanel(); });
    for (size_t side = 0; side < popup.lights.size(); ++side) {
        Node& light = panel.add("Light", {side ? 430.f : -430, 0});
        // The picture hangs 230 above its node, so the node rests at 0. OpenPanel and ClosePanel
        // move the node's y and leave its side alone.
        addPicture(light, art + "light", {0, 230});
        popup.lights[side] = light;
    }
}

void addBuildUpPopups(Node& screen) {
    addUpgrade(screen.add("Upgrade"));
    addTooFewMoons(screen.add("Too few moons"));
    addSelection(screen.add("Selection"));
    addCapHint(screen.add("Hint"));
}
