/*
 * Builds the panel of a lost level and hands its parts to LevelFailedScript, which fills and shows
 * them later. The goal with its target bar and the card of a broken rule lie over each other, and
 * showAims picks one. Which buttons exist is settled here, once, by the kind of level.
 */
#include "core/state/play_state.h"
#include "core/text_sound/localised_text.h"
#include "level/panels/target_bar.h"
#include "level/results/level_failed_panel.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"

// Hands icon and text back through the two references. The coin and the empty text only hold the
// place until showAims sets them.
static Node& addAim(Node& row, std::string caption, Ref<Picture>& icon, Ref<Label>& text, const TextStyle& type) {
    Node& card = addFrame(row, "card_cream", {}, {260, 92});
    icon = addIcon(card, "coin", {-88, 2}, 60);
    addLabel(card, std::move(caption), style::left(style::caption(20)), {36, 24}, {170, 28});
    text = addLabel(card, {}, style::left(type), {36, -11}, {170, 50});
    return card;
}

static LevelFailedScript::Rule addBrokenRule(Node& panel) {
    Node& card = addFrame(panel, "card_cream", {0, -8}, {536, 140});
    card.name = "Broken rule";
    Picture& icon = addIcon(card, "failed", {-194, 2}, 100);
    // Hangs on the big icon, towards its lower right corner. showAims changes the big picture
    // only, so this mark stays on top of the rule's own icon.
    addIcon(icon.node(), "failed", {32, -28}, 52);
    return {card, icon, addLabel(card, {}, style::left(style::amount(30)), {64, 0}, {368, 100})};
}

void buildLevelFailed(Node& node) {
    auto& script = node.attach<LevelFailedScript>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    script.popOpenCloseAnim = popup;
    Node& panel =
        buildPopupPanel(popup, words("Level Failed"), "red", {600, 330}, [&script] { script.QuitGamePlay(); });
    script.levelTxt = addLabel(panel, {}, style::body(24), {0, 96}, {500, 36});

    Node& missed = panel.add("Missed");
    script.missed = missed;
    // The width fits two cards and the gap: 260 + 16 + 260 = 536.
    Node& aims = missed.add("Aims", {0, 16}, {536, 92});
    aims.attach<Layout>(Layout::row, 16);
    addAim(aims, words("Missing"), script.LevelTargetImage, script.LevelTargetText, style::amount(34));
    auto& rule = script.WithConstaint;
    rule.card = addAim(aims, words("Watch out"), rule.icon, rule.text, style::body(20));
    addTargetBar(missed, {0, -60}, false);
    // The parent is kept, not the node itself, so that hiding, scaling and turning take in the
    // badge as a whole.
    script.soClose = addBadge(missed, words("So close!"), {196, -40}, "green").node().parent();
    script.soClose->setRotation(6);
    // Added to the panel and not to missed, or it would be hidden together with the goal that it
    // replaces.
    script.brokenRule = addBrokenRule(panel);

    const bool hasUpgrades = !AlwaysAliveScript::instance->IsBuildEvent;  // an event gives them with its levels
    // A usual level gets Upgrade and Try again, a bonus round Upgrade and Map, and a build event
    // only Map, with upgradeButton left empty.
    const bool isOnMap = hasUpgrades && !StaticGameVariables::BonusLevelOn;
    Node& buttons = panel.add("Buttons", {0, -131}, {536, 80});
    buttons.attach<Layout>(Layout::row, 16);
    auto add = [&](const char* text, const char* colour, const char* icon, Vec2 size,
                   void (LevelFailedScript::*act)()) {
        Button& button = addButton(buttons, words(text), colour, {}, size, icon);
        // act is copied, since it is a parameter of this lambda and gone by the time of the click.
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
