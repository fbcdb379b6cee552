/*
 * Small free functions that act on a running level, its customers, its results and the events'
 * flags. They keep no state of their own: each changes or reads the objects passed in, the current
 * instances or the saved values. Where a panel or handler may be absent, it is mostly looked up
 * and tested first.
 */
#include "level/spare/calls.h"

#include "core/enum_names.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/time/event_schedule.h"
#include "kitchen/aids/booster_icons.h"
#include "level/customers/combo.h"
#include "level/customers/customer_rules.h"
#include "level/panels/pause_menus.h"
#include "platform/text/text.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/scene_loader.h"
#include "shell/rewards/reward_pipeline.h"
#include "shop/purchases.h"

using Rewards = RewardSpriteController;

// Booster numbers start at 1 and follow the order of this table, so 3 clears InstaCookBooster.
void DeActivateSideBoosterState(GameController& level, int booster) {
    bool* const boosters[] = {&level.NoBurnBooster, &level.TwoXBooster, &level.InstaCookBooster,
                              &level.AutoServeBooster};
    // Keeps the index within the table; other numbers change nothing and leave the icons alone.
    if (booster < 1 || booster > int(std::size(boosters))) return;
    *boosters[booster - 1] = false;
    if (auto& icons = BoosterHandler::Instance) icons->OnBoosterInitialize(false, true);
}

void MagicParticleEffectGenerate(CustomerMaster& customer) {
    // The joy is played only if the customer's fill, read after the like was given, lies above
    // this threshold.
    const float likeTargetFillAmount = CustomerRules::get().likes_from;
    customer.giveLike();
    if (customer.MyFillAmount > likeTargetFillAmount) customer.PlayAllItemServed();
}

// Switches only the figure; the customer's node stays active, unlike in DisableCustomerSkeletons.
void SkeletonEnableDisable(CharacterMovement& customer, bool on) {
    customer.node().need<CustomerMaster>().figure->setEnabled(on);
}

// Marks the customers below the node at the time of the call; one who comes later isn't marked.
static void pausePatience(Node& customers, bool paused) {
    for (auto* customer : customers.allBelow<CustomerMaster>()) customer->IsInTutorial = paused;
}
void OnBurnHintTurotialStart(CharacterSpawner& spawner) { pausePatience(*spawner.CustomersFoundEmptyPos, true); }
void OnBurnHintTurotialOver(CharacterSpawner& spawner) { pausePatience(*spawner.CustomersFoundEmptyPos, false); }

void TempDecreaseComboFromSideStorage(LevelCompleteScript& results) {
    results.after(.5f, [] {
        // Looked up only after the half second, since either may have gone by then.
        auto [side, combos] = std::pair(SideDiamondCoinPanel::instance, ComboHandler::instance);
        // Only the label changes, not the saved total: with 500 coins saved and 40 from combos it
        // shows 460.
        if (side && combos)
            side->CoinsText->set(std::to_string(SPrefs::GetInt(DBKeys::GameTotalCoins) - combos->TotalComboCoins));
    });
}

void HildeCharacterSlote(FoodHintCanvasScript& start) {
    for (const char* name : {"Round1", "Round2"})
        if (Node* part = start.WelcomeScreen->findBelow(name)) part->setActive(false);
}

void BuyBundleSucess(ExtraChanceScript& offer, int quantity) {
    using enum RewardType;
    // Indexed by the offer's selected type, so the order must match that enumeration's values.
    constexpr RewardType chances[] = {ExtraChanceTime, ExtraChanceCustomer, ExtraChanceThreeConstraint};
    Bought bought;
    // Diamonds and chances grow with the quantity, the time of infinite hearts does not: a
    // quantity of 2 gives 200 diamonds, 6 chances and still 30.
    bought.goods = {
        {Diamond, 100 * quantity}, {InfiniteHeartTime, 30}, {chances[int(offer.currentTypeSelected)], 3 * quantity}};
    // Everything is banked before the offer hears of the purchase.
    for (const RewardDataType& item : bought.goods) Rewards::Bank(item.rewardType, item.Amount);
    offer.BuyBundleSucessNew(bought);
}

bool IsQuittingFromPauseMenu() { return QuitConfirmationScript::isQuit; }

void LoadGamePlayScene(GameCompleteManager& end) {
    end.ShowInstAdsIfAvailable();
    // Both scenes are the gameplay scene because the level is left only to be entered again, by
    // way of the empty scene.
    Sceneloader::instance->SetCurrentAndTargetScenes(Sceneloader::GameplayScene, Sceneloader::GameplayScene);
    Sceneloader::instance->LoadGamePlay(Sceneloader::throughEmptyScene);
}

void DisableCustomerSkeletons() {
    for (auto* customer : Scenes::every<CustomerMaster>()) customer->node().setActive(false);
}

bool IsAnyEventActive() { return Rewards::hasContainsCookPassRewards || !EventsInLevel::earned().empty(); }

bool CheckHasContnetOnlineEventReward() {
    return Rewards::hasContainsSpringSerasonRewards || Rewards::hasContainsLikeFeverRewards;
}

// The flag is saved as the enumerator's name; any other text counts as not running.
bool CheckActiveEvents(const char* key) { return SPrefs::GetString(key) == nameOf(ActiveStatus::Yes); }

bool CheckAnySidePanelActive() {
    using Keys = DBKeys;
    // An event counts only if it has a saved record and is also unlocked and active; the first
    // that has both ends the search.
    for (auto [event, record] : {std::pair{Keys::LikeFeverEvent, Keys::LikeDataKey},
                                 {Keys::SpringSeasonEvent, Keys::SpringDataKey},
                                 {Keys::CarRaceEvent, Keys::CarRaceDataKey},
                                 {Keys::LightningClashEvent, Keys::LightningClashDataKey}})
        if (SPrefs::HasKey(record) && EventSchedule::IsEventUnlockedAndActive(event)) return true;
    DebugClass::DebugNormalMessage("CheckAnySidePanelActive: false");
    return false;
}
