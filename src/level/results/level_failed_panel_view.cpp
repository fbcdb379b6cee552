#include "core/state/play_state.h"
#include "core/text_sound/localised_text.h"
#include "level/panels/target_bar.h"
#include "level/results/level_failed_panel.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"

static Node& addAim(Node& row, std::string caption, Ref<Picture>& icon, Ref<Label>& text, const TextStyle& type) {
    Node& card = addFrame(row, "card_cream", {}, {260, 92});
    icon = addIcon(card, "coin", {-88, 2}, 60);
    addLabel(card, std::move(caption), style::left(style::caption(20)), {36, 24}, {170, 28});
    text = addLabel(card, {}, style::left(type), {36, -11}, {170, 50});
    return card;
}

void buildLevelFailed(Node& node) {
    auto& script = node.attach<LevelFailedScript>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    script.popOpenCloseAnim = popup;
    Node& panel =
        buildPopupPanel(popup, words("Level Failed"), "red", {600, 330}, [&script] { script.QuitGamePlay(); });
    script.levelTxt = addLabel(panel, {}, style::body(24), {0, 96}, {500, 36});

    Node& aims = panel.add("Aims", {0, 16}, {536, 92});
    aims.attach<Layout>(Layout::row, 16);
    script.Missing = addAim(aims, words("Missing"), script.LevelTargetImage, script.LevelTargetText, style::amount(34));
    script.WithConstaint =
        addAim(aims, words("Watch out"), script.LevelConstraintImage, script.LevelConstraintText, style::body(20));
    script.brokenRule = addIcon(script.LevelConstraintImage->node(), "failed", {18, -16}, 36).node();
    script.brokenRule->setActive(false);

    addTargetBar(panel, {0, -60}, false);
    script.soClose = addBadge(panel, words("So close!"), {196, -40}, "green").node().parent();
    script.soClose->setRotation(6);

    const bool hasUpgrades = !AlwaysAliveScript::instance->IsBuildEvent;  // an event gives them with its levels
    const bool isOnMap = hasUpgrades && !StaticGameVariables::BonusLevelOn;
    Node& buttons = panel.add("Buttons", {0, -131}, {536, 80});
    buttons.attach<Layout>(Layout::row, 16);
    auto add = [&](const char* text, const char* colour, const char* icon, Vec2 size,
                   void (LevelFailedScript::*act)()) {
        Button& button = addButton(buttons, words(text), colour, {}, size, icon);
        button.clicked.add([&script, act] { (script.*act)(); });
        return Ref(button.node());
    };
    if (hasUpgrades)
        script.upgradeButton = add("Upgrade", "orange", "pan", {214, 64}, &LevelFailedScript::QutiToUpgrade);
    if (isOnMap)
        add("Try again", "green", "", {300, 84}, &LevelFailedScript::tryAgain);
    else
        add("Map", "green", "map", {300, 84}, &LevelFailedScript::QuitGamePlay);
}
