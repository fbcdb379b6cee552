/*
 * Works out what an upgrade costs and gives, shows it on an item's tile, and carries out the
 * purchase. The tile keeps a copy of its level, which CheckStatus refreshes from the player's
 * record together with the maxed and locked flags; display and sale both start with that call.
 * UpgradeItem wraps buy for the upgrade screen: it closes the popup, reacts to the outcome and,
 * after a sale, lets the money fly while showUpgrade waits to redraw the tiles.
 */
#include "map/upgrades/upgrade_tile.h"

#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/services/debug_log.h"
#include "core/state/progress.h"
#include "core/telemetry.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "events/running_events.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "platform/scene/clip.h"
#include "platform/text/text.h"
#include "rewards/achievements.h"
#include "rewards/daily_tasks.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/prompts.h"
#include "shell/popups/top_bar.h"
#include "shell/rewards/claim.h"

// ------------------------------------------------------------------ What it costs and gives

UpgradePrice UpgradePrice::of(int cost, int coinsInHand) {
    if (coinsInHand >= cost) return {cost, 0};
    // The division rounds down and the result is at least 1. With 430 coins for a cost of 500, the
    // 70 missing make 3 diamonds; with 490 coins, the 10 missing still make 1.
    return {coinsInHand, std::max(1, (cost - coinsInHand) / 20)};
}

std::string UpgradePrice::text() const {
    std::string coin = "<icon=art/ui/icons/coin> " + std::to_string(coins);
    if (diamonds == 0) return coin;
    std::string diamond = "<icon=art/ui/icons/diamond> " + std::to_string(diamonds);
    // Without coins the diamonds stand alone, so the text never reads "0 + 5".
    return coins == 0 ? diamond : coin + " + " + diamond;
}

std::vector<UpgradeValue> valuesAt(const ItemMaster& item, int level) {
    auto at = [level](const std::vector<int>& values) {
        // Level -1 reads the first entry, and a level past the end reads the last. The list must
        // not be empty, which the callers below check first.
        return values[size_t(std::clamp(level, 0, int(values.size()) - 1))];
    };
    std::vector<UpgradeValue> values;
    // Cooking time is left out for an item that has coins a portion but no servings: it shows its
    // coins alone. Servings, where there are any, take precedence over coins.
    if (!item.CookTime.empty() && (!item.numberOfServing.empty() || item.ItemCost.empty()))
        values.push_back({UpgradeValue::Time, at(item.CookTime)});
    if (!item.numberOfServing.empty())
        values.push_back({UpgradeValue::Space, at(item.numberOfServing)});
    else if (!item.ItemCost.empty())
        values.push_back({UpgradeValue::Coin, at(item.ItemCost)});
    return values;
}

int UpgradeItemHandler::GetUpgradeCost() const {
    const auto& costs = itemMaster.UpgradeCost;
    // Entry 0 is the price of getting from level -1 to 0, so the next step is found at the level
    // plus one. With three costs, level 0 pays entry 1, and level 2, already the last, stays at
    // entry 2 instead of reading past the end.
    return costs.empty() ? 0 : costs[size_t(std::min(currentUpgradeStatus + 1, int(costs.size()) - 1))];
}
UpgradePrice UpgradeItemHandler::price() const {
    return UpgradePrice::of(GetUpgradeCost(), SPrefs::GetInt(DBKeys::GameTotalCoins));
}

// ------------------------------------------------------------------ What it shows

void UpgradeItemHandler::Initialize(const ItemMaster& item, int status, int index) {
    itemMaster = item;
    currentUpgradeStatus = status;
    buttonIndex = index;
    CheckStatus();
    UpgradeData* record = UpgradeController::instance->upgradeData();
    // Needs `locked`, so it comes after CheckStatus, and it has to be known before
    // UpdateInformation, which keeps such a tile looking locked until its animation has run.
    isValidForUnlockAnimation = !locked && record && !record->IsUpgradeUnlocked(item.ItemID);
    UpdateInformation();
}

bool UpgradeItemHandler::IsItemLocked() const { return highestLevel() < itemMaster.MinimumLevelRequiredForUpgrade; }

void UpgradeItemHandler::CheckStatus() {
    if (UpgradeData* record = UpgradeController::instance->upgradeData())  // another device may have improved it
        currentUpgradeStatus = record->GetUpgradeStatus(GetItemId());
    // With three costs the last level is 2. An item without costs counts as maxed even at level
    // -1.
    maxUpgrade = currentUpgradeStatus >= int(itemMaster.UpgradeCost.size()) - 1;
    locked = IsItemLocked();
}

void UpgradeItemHandler::UpdateInformation() {
    CheckStatus();
    // An item that waits for its unlock animation is already open but still drawn dark, so that
    // the animation has something to reveal.
    bool hidden = locked || isValidForUnlockAnimation;
    lockedBox->setActive(hidden);
    itemImage->color = hidden ? Color::hex(0x3c3036) : Color{};
    card->sprite = maxUpgrade && !locked ? "field_gold" : "field";
    showOnBoard();
    int steps = int(itemMaster.UpgradeCost.size());
    for (int i = 0; i < int(stars.size()); ++i) {
        stars[size_t(i)]->node().setActive(!locked && i < steps);
        stars[size_t(i)]->set(i <= currentUpgradeStatus ? "art/ui/big/star" : "art/ui/big/star_empty");
    }
    nameLabel->set(words(itemMaster.ItemName));
    showPrice();
}

void UpgradeItemHandler::showPrice() {
    tag->node().setActive(locked || !maxUpgrade);
    // Green means that coins alone cover the next step.
    tag->sprite = coinsPay() && !isValidForUnlockAnimation ? "badge_green" : "pill";
    tagLabel->set(locked ? withNumbers(words("Level {0}"), {itemMaster.MinimumLevelRequiredForUpgrade})
                         : UpgradePrice{GetUpgradeCost(), 0}.text());
}

void UpgradeItemHandler::UpgradeButtonClicked() { UpgradeController::instance->OpenUpgradePanel(buttonIndex); }

// ------------------------------------------------------------------ It becomes available

void UpgradeItemHandler::ShowItemUnlockAnimationEffect() {
    // Dropped before the routine starts, since the UpdateInformation at its end would otherwise
    // darken the tile again.
    isValidForUnlockAnimation = false;
    playEffect(&SoundManager::ITEM_UPGRADE);
    unlocking_ = run(unlock());
}

Routine UpgradeItemHandler::unlock() {
    animator->play("UpgradeUnlock");
    co_await realSeconds(.8f);
    // The picture gets its colours back halfway through; the box, stars and tag follow 0.8 seconds
    // later.
    itemImage->color = {};
    co_await realSeconds(.8f);
    UpdateInformation();
}

// ------------------------------------------------------------------ It is improved

UpgradeItemHandler::Sale UpgradeItemHandler::buy(UpgradePrice offered) {
    CheckStatus();
    if (maxUpgrade || locked) DebugClass::DebugNormalMessage("Item is MAX or LOCKED");
    // The offer was made when the button was filled, and the coins may have changed since. An
    // offer of 430 coins and 3 diamonds for a cost of 500 is refused once the player holds 450,
    // because the price is then 450 and 2.
    if (maxUpgrade || locked || offered != price()) return Sale::refused;
    // Read before anything is paid: the record of the sale below wants the balances from before
    // it.
    int coins = SPrefs::GetInt(DBKeys::GameTotalCoins), diamonds = SPrefs::GetInt(DBKeys::GameTotalDiamonds);
    if (diamonds < offered.diamonds) return Sale::tooFewDiamonds;

    auto improve = [this] { UpgradeController::instance->OnItemUpgrade(itemMaster.ItemID); };
    // Restaurant, item and the level being bought make up the name, so the next step of the same
    // item gets a different one.
    const std::string name = "upgrade " + std::to_string(currentRestaurant()) + " " + itemMaster.ItemID + " " +
                             std::to_string(currentUpgradeStatus + 1);
    countOnce(forThreeWeeks(name), improve, [this, offered] {
        MyDB::ChangeBalance(DBKeys::GameTotalDiamonds, -offered.diamonds);
        MyDB::ChangeBalance(DBKeys::GameTotalCoins, -offered.coins);
        if (offered.coins > 0) countForDailyTask(DBKeys::DailyTaskKeyKitchenUpgrade, offered.coins);
        if (offered.coins > 0) MyDB::Count(DBKeys::TotalCoinSpentOnUpgrade, offered.coins);
        if (offered.diamonds > 0) MyDB::Count(DBKeys::TotalGemsSpentOnUpgrade, offered.diamonds);
        AchievementStaticClass::AddAmount(Achievements::SpendCoinsForUpgrade, offered.coins, true);
        AchievementStaticClass::AddAmount(Achievements::SpendDiamonds, offered.diamonds, true);
        EventsStarterController::RaiseOnGameEventTargetRaise(EventGoalTarget::KitchenUpgrade, 1);
        // Brings the tile's level up to the record, since the reports further down pass on
        // currentUpgradeStatus.
        CheckStatus();
    });
    UpgradeController::instance->CheckIsFullUpgraded();
    playEffect(&SoundManager::ITEM_UPGRADE);
    if (auto& bar = TopPanelObjects::instance) bar->UpdatePanel();

    int restaurant = currentRestaurant();
    if (auto& analytics = AnalyticsEvents::Instance)
        analytics->LogEvent_UpgradeItem(restaurant, itemMaster.ItemID, currentUpgradeStatus);
    TestDocEntryUpgradeDoc::AddEntryForNewUpgrade(restaurant);
    TestDocEntryUpgradeDoc::AddEntryForTo_UP_Items(AlwaysAliveScript::instance->GetCurrentLevel().level,
                                                   currentUpgradeStatus, itemMaster.ItemID, offered.diamonds,
                                                   offered.coins, diamonds, coins);
    TestDocEntryUpgradeDoc::SaveData(restaurant);
    return Sale::done;
}

void UpgradeItemHandler::UpgradeItem(UpgradePrice offered) {
    // Closed before the sale, so a refusal can open it again with the price of now.
    UpgradeController::instance->CloseUpgradePanel();
    Sale sale = buy(offered);
    if (sale == Sale::tooFewDiamonds && NotEnoughDiamondsPop::instance)
        NotEnoughDiamondsPop::instance->OpenNotEnoughDiamondsPop();
    if (sale == Sale::refused) UpgradeController::instance->OpenUpgradePanel(buttonIndex);  // as things are by now
    if (sale != Sale::done) return;
    // Started before the check for the panels below, so the tile is redrawn even when there is
    // nowhere for the money to fly from.
    run(showUpgrade());

    auto& side = SideDiamondCoinPanel::instance;
    auto& bar = TopPanelObjects::instance;
    if (!side || !bar) return;
    side->UpdateBothCoinsAndDiamondsPanel();
    Vec2 here = node().worldPosition();
    auto fly = [&](const Ref<Node>& from, CoinDiamondMoveEnum kind) {
        side->CoinDiamondMove(from->worldPosition(), here, kind, {}, false);
    };
    if (offered.coins > 0) fly(bar->CoinsTab, CoinDiamondMoveEnum::CoinMoveEffect);
    if (offered.diamonds > 0) fly(bar->DiamondTab, CoinDiamondMoveEnum::DiamondMoveEffect);
}

// Once the money has landed. The new star lands last.
Routine UpgradeItemHandler::showUpgrade() {
    co_await realSeconds(1.15f);
    animator->play("UpgradeItem");
    co_await realSeconds(.4f);
    upgradeParticles->play();
    // All tiles, not just this one: the coins spent may have turned other price tags from green to
    // plain.
    for (auto& tile : UpgradeController::instance->upgradeItemHandlerList) tile->UpdateInformation();
    // A level without a star, such as -1 or 3, skips the landing instead of reading outside the
    // array.
    if (currentUpgradeStatus >= 0 && currentUpgradeStatus < int(stars.size())) {
        Node& star = stars[size_t(currentUpgradeStatus)]->node();
        star.setScale(3);
        tween::scale(star, 1, .35f).ease(Ease::bounceOut);
    }
    UpgradeController::instance->ResetRecommendation();
}
