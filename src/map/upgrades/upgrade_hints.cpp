/*
 * Offers an upgrade beside a level's start popup and moves the marks that call the player to
 * improve the kitchen. ShowPanel slides the offer in; after a purchase UpgradeItem celebrates,
 * folds the panel away, asks UpgradeController for a new recommendation and unfolds with it.
 * inProcessofReset is set during that stretch, so that a ShowPanel which cuts it short can catch
 * up on the recommendation. The two marks work apart from the offer: one is judged afresh whenever
 * the level panel opens, the other moves once it is enabled.
 */
#include "map/upgrades/upgrade_hints.h"

#include "core/save/progress_records.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "core/state/questions.h"
#include "core/text_sound/localised_text.h"
#include "map/levels/level_buttons.h"
#include "map/levels/level_popup.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/prompts.h"

// ------------------------------------------------------------------ The suggestion beside the start popup

// It takes turns with an advertisement, unless the player has ever bought something.
static bool isItsTurn() {
    // Levels 3, 5 and 7 show it and 4 and 6 do not; with a purchase on record, each level from 3
    // on does.
    return highestLevel() >= 3 && (highestLevel() % 2 == 1 || SPrefs::GetInt(DBKeys::NoAds_PurchasedKey) != 0);
}

void UpgradeLevelPanelShortcut::ShowPanel(bool Show) {
    // This also ends a running celebration, which then never reaches ResetPanelItems. The flag
    // tells of that, and the recommendation is renewed here, before the conditions below are read.
    stopRoutines();
    sequence_.stop();
    if (std::exchange(inProcessofReset, false)) UpgradeController::instance->ResetRecommendation();
    panel->setPosition({0, targetPosition.y});
    panel->setActive(Show && isUpgradeAvailable && upgradeItemHandler && isItsTurn());
    // Each call that leaves the panel hidden asks for the banner, ShowPanel(false) included.
    if (!panel->activeSelf()) return GameUtilities::ShowBannerAD(&node());

    // An interrupted fold may have left the panel with no width.
    panel->setScale(1);
    sequence_ = sequence();
    sequence_.wait(.5f).append(tween::move(*panel, targetPosition, .2f).ease(Ease::sineOut)).real().with(*panel);
    ResetUpgradeItem();
}

void UpgradeLevelPanelShortcut::ResetUpgradeItem() {
    // Needs a tile with a step still to come. It shows the thing as it will be: at status 1 the
    // picture is that of level 2, and the values go from 1 to 2.
    const UpgradeItemHandler& tile = *upgradeItemHandler;
    const ItemMaster& item = tile.itemMaster;
    itemName->set(words(item.ItemName));
    showThing(*itemImage, item, tile.currentUpgradeStatus + 1);
    values.show(valuesAt(item, tile.currentUpgradeStatus), valuesAt(item, tile.currentUpgradeStatus + 1));
    upgradeButton->interactable = true;
    sellUpgrade(*upgradeButton, tile, [this](UpgradePrice price) { UpgradeItem(price); }, {});
}

// Any other state keeps the ribbon of the call before, while the outline changes each time.
void UpgradeLevelPanelShortcut::SetPanelDesign(ButtonState level, Color outline) {
    if (level == ButtonState::ExtraShift) panelImage->sprite = "ribbon_purple";
    if (level == ButtonState::Hard) panelImage->sprite = "ribbon_red";
    if (level == ButtonState::Unlocked) panelImage->sprite = "ribbon_orange";
    itemName->style.outline = outline;
}

void UpgradeLevelPanelShortcut::UpgradeItem(UpgradePrice price) {
    if (!upgradeItemHandler) return;
    using enum UpgradeItemHandler::Sale;
    // A second tap must not buy again during the celebration. ResetUpgradeItem frees the button,
    // either at once after a failed sale or with the next thing.
    upgradeButton->interactable = false;
    auto sale = upgradeItemHandler->buy(price);
    if (sale == tooFewDiamonds) {
        if (auto& poor = NotEnoughDiamondsPop::instance) poor->OpenNotEnoughDiamondsPop();
        if (auto& level = NewLevelPanel::instance) level->MakeWay();
    }
    if (sale != done) return ResetUpgradeItem();

    inProcessofReset = true;
    upgradeItemHandler->UpdateInformation();
    run(celebrate());
    auto& side = SideDiamondCoinPanel::instance;
    // The purchase is complete by now; without the side panel only the flying coins and diamonds
    // are missing.
    if (!side) return;
    Vec2 to = itemImage->node().worldPosition();
    if (price.coins > 0) side->CoinDiamondMove({}, to, CoinDiamondMoveEnum::CoinMoveEffect);
    if (price.diamonds > 0) side->CoinDiamondMove({}, to, CoinDiamondMoveEnum::DiamondMoveEffect);
}

Routine UpgradeLevelPanelShortcut::celebrate() {
    // Together the waits keep the bought thing in view for 1.5 seconds before the panel folds.
    co_await realSeconds(.9f);
    upgradeParticles->play();
    tween::punchScale(itemImage->node(), .25f, .5f, 4).real();
    co_await realSeconds(.6f);
    ResetPanelItems();
}

void UpgradeLevelPanelShortcut::fold(bool out, std::function<void()> then) {
    // The slide of ShowPanel uses the same sequence, so a fold ends it where it is.
    sequence_.stop();
    sequence_ = sequence();
    sequence_.append(tween::scale(*panel, {out ? 1.f : 0, 1}, .15f).ease(Ease::sineOut)).real().with(*panel);
    sequence_.done(std::move(then));
}

// The next thing takes its place, unless a lesson is about to say what comes next.
void UpgradeLevelPanelShortcut::ResetPanelItems() {
    fold(false, [this] {
        // In this case the panel stays folded and the flag stays set, until ShowPanelTutorial or
        // the next ShowPanel clears it.
        if (Questions::isLessonDue()) return;
        inProcessofReset = false;
        ResetAfterTutorialCompleted();
        if (isUpgradeAvailable) fold(true);
    });
}

void UpgradeLevelPanelShortcut::ResetAfterTutorialCompleted() {
    // The recommendation may change both the tile and isUpgradeAvailable, so it has to come before
    // they are used.
    UpgradeController::instance->ResetRecommendation();
    if (isUpgradeAvailable) ResetUpgradeItem();
}

// A lesson gets the panel at its place at once, without regard to whose turn it is.
void UpgradeLevelPanelShortcut::ShowPanelTutorial() {
    panel->setActive(true);
    panel->setPosition(targetPosition);
    upgradeButton->interactable = true;
    inProcessofReset = false;
    fold(true);
}

// ------------------------------------------------------------------ The mark on the way to the upgrade screen

void ItsTimeToUpgradeNotify::onWake() {
    listening_.add(GameDelegates::onLevelPanelOpen, [this] { CheckForUpgradeNotity(); });
}

void ItsTimeToUpgradeNotify::CheckForUpgradeNotity() {
    // Both the entrance and the endless pulse carry this id. Left running, they would scale the
    // mark against the new ones.
    tween::stopAll(this);
    AnimateObject->setActive(false);
    if (highestLevel() > 5 && canImproveSomething()) AnimateJumpIfUpgradeAvailable();
}

// Diamonds count as 20 coins each. The last thing, and the last step of each, never call for the player, nor do steps
// that are bought.
bool ItsTimeToUpgradeNotify::canImproveSomething() const {
    auto& upgrades = UpgradeController::instance;
    const UpgradeData* record = upgrades ? upgrades->upgradeData() : nullptr;
    // The empty list must be turned away here, because the search below ends one before its end.
    if (!record || upgrades->itemMastersList.empty()) return false;
    // With 300 coins and 10 diamonds the balance is 500.
    int balance = SPrefs::GetInt(DBKeys::GameTotalCoins) + 20 * SPrefs::GetInt(DBKeys::GameTotalDiamonds);
    auto& items = upgrades->itemMastersList;
    return std::any_of(items.begin(), items.end() - 1, [&](const ItemMaster& item) {
        auto& costs = item.UpgradeCost;
        const int next = record->GetUpgradeStatus(item.ItemID) + 1;
        // With four costs only steps 1 and 2 can count. A status of -1 gives step 0, which does
        // not. The level must be passed, not just reached: a minimum of 6 counts from 7 on.
        return next > 0 && next < int(costs.size()) - 1 && costs[size_t(next)] <= balance &&
               item.MinimumLevelRequiredForUpgrade < highestLevel();
    });
}

void ItsTimeToUpgradeNotify::AnimateJumpIfUpgradeAvailable() {
    Node& mark = *AnimateObject;
    // It has no size before it is switched on, so it stays unseen during the wait of .7 seconds.
    mark.setScale(0);
    mark.setActive(true);
    auto pulse = [this, &mark] { tween::scale(mark, 1.15f, .5f).loop(-1, true).real().id(this); };
    sequence()
        .wait(.7f)
        .append(tween::scale(mark, 1.5f, .4f))
        .append(tween::scale(mark, 1.2f, .2f))
        .real()
        .id(this)
        .with(mark)
        .done(pulse);
}

// ------------------------------------------------------------------ The mark on the suggestion

void UpgradeNotifyAnim::onEnable() {
    // The mark stays unseen until the first swelling, a second later.
    node().setScale(0);
    run(pulse());
    node().setPosition({0, -5});
    bounce_ = tween::moveY(node(), 5, .5f).ease(Ease::linear).loop(-1, true).real();
}

Routine UpgradeNotifyAnim::pulse() {
    do {
        co_await realSeconds(1);
        // Once that node is gone the pulse ends, but the bouncing goes on.
        if (!Scenes::find("SuggestImage")) break;
        Sequence swelling = sequence();
        swelling.append(tween::scale(node(), 1.2f, .4f)).append(tween::scale(node(), 1, .4f)).real().with(node());
        // The swelling lasts .8 seconds and the next starts after 1.4, so they never overlap. Away
        // from iOS the loop runs once, and the mark then keeps its plain size.
        co_await realSeconds(.4f);
    } while (PlatformDetector::CurrentPlatform() == GamePlatform::iOS);
}
