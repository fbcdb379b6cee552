// The suggestion that comes out beside a level's start popup, and the mark on that popup's way to the upgrade screen.
#include "core/text_sound/localised_text.h"
#include "map/levels/level_popup.h"
#include "map/upgrades/upgrade_hints.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_marks.h"

// Expects a NewLevelPanel somewhere below the parent of `node`: the visible parts are built into
// that popup, while the components that steer them sit on `node`. The card hangs beside the
// popup's panel, not inside it, so it can move on its own.
static void buildHints(Node& node) {
    NewLevelPanel& popup = node.parent()->needBelow<NewLevelPanel>();
    Node& popupPanel = *popup.playButton->node().parent();

    auto& suggestion = node.attach<UpgradeLevelPanelShortcut>();
    suggestion.targetPosition = {-418, 0};
    Node& card = addFrame(*popupPanel.parent(), "popup", {}, {232, 380});
    // Behind its siblings and switched off at first, because the panel has to cover the card when
    // it starts to come out.
    card.toBack();
    card.name = "SuggestImage";
    card.setActive(false);
    card.need<Frame>().catchesTouch = true;
    suggestion.panel = card;

    addPicture(card, "art/ui/big/rays", {0, 84}, {170, 170}).color.a = .6f;
    Node& ribbon = addFrame(card, "ribbon_orange", {0, 180}, {300, 78});
    ribbon.setScale(.78f);
    suggestion.panelImage = ribbon.get<Frame>();
    suggestion.itemName = addLabel(ribbon, {}, style::heading(28), {0, 6}, {190, 50});
    suggestion.itemImage = addPicture(card.add("Place", {0, 88}, {136, 90}), {}, {});
    suggestion.upgradeParticles = card.add("Sparks", {0, 84}).attach<Particles>("stars");
    suggestion.upgradeParticles->playOnEnable = false;
    suggestion.values = addUpgradeValues(card, {0, -44});
    // The scale goes to the parent of the first row, so the row's own scale stays as it was built.
    suggestion.values.rows[0].node->parent()->setScale(.72f);
    suggestion.upgradeButton = addButton(card, " ", "blue", {0, -158}, {190, 62});
    suggestion.upgradeButton->node().name = "BuySuggested";
    addAdvice(card.add("Advice", {-84, 126})).attach<UpgradeNotifyAnim>();

    auto& notice = node.attach<ItsTimeToUpgradeNotify>();
    // What is kept is the parent of the badge's node, so switching it off takes the badge along.
    notice.AnimateObject = addBadge(popup.upgradeButton->node(), "!", {32, 30}).node().parent();
    notice.AnimateObject->setActive(false);
}
static const TemplateDefinition hints{"Map/UpgradeHints", buildHints};
