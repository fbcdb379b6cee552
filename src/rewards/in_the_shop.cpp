// The rewards' places in the shop: their cards on its tabs, their turns among its offers that open by themselves, and
// the wheel on its hanging sign. They announce themselves.
#include "rewards/calendar/calendar_panel.h"
#include "rewards/candy/candy_store.h"
#include "rewards/free/free_rewards_panel.h"
#include "rewards/gifts/gift_of_the_day.h"
#include "rewards/gifts/welcome_back.h"
#include "rewards/tasks/task_panel.h"
#include "rewards/ways_in.h"
#include "rewards/wheel/wheel_panel.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/auto_open_queue.h"
#include "shop/offers/rope_button.h"
#include "shop/offers/sequencer.h"
#include "shop/shop_panel.h"

// ------------------------------------------------------------------ Cards

// The shop also opens in a level, where these panels aren't.
static void addCardOnMap(Node& row, const WayIn& way) {
    if (way.panel()) addWayCard(row, way, [](RewardPanel& panel) { panel.OpenPanel(); });
}

// Two of the three stand on the DailyReward tab. The gift of the day is added without asking for a
// panel in the scene, while the other two go through addCardOnMap and stay away if theirs is
// missing.
static const ShopCardDefinition cards[] = {
    {Panel::Booster, [](Node& row) { addCardOnMap(row, WayIn::candy); }},
    {Panel::DailyReward, [](Node& row) { addGiftOfTheDay(row, {}, {176, 314}); }},
    {Panel::DailyReward, [](Node& row) { addCardOnMap(row, WayIn::calendar); }}};

// The first function must hold before the second runs, because the second follows the instance
// without a check of its own.
static const RopeOffer wheelSign{LevelPanelButtonType::SPINNER, [] { return bool(SpinnerEventHandler::instance); },
                                 [] { SpinnerEventHandler::instance->OpenSpinnerPanel(); }};

// ------------------------------------------------------------------ Opening by themselves

template <class Kind>
static Kind* onceADay(const Ref<Kind>& panel, bool waits) {
    // Null means nothing to offer. Asking uses nothing up: the day is noted by
    // RewardPanel::InitialPanelOpenCall when the turn comes. A panel without an autoOpenKey
    // matches no day, so only `waits` holds it back.
    return panel && waits && !panel->IsMatchLastAutoOpenDay() ? panel.get() : nullptr;
}

// After a lost level the wheel is offered even without a free spin and even if it has opened by
// itself today.
static RewardPanel* wheel(OfferOccasion occasion) {
    auto& panel = SpinnerEventHandler::instance;
    return occasion == OfferOccasion::levelLost ? panel.get() : onceADay(panel, FreeSpin::IsFreeSpinAvailable());
}
static RewardPanel* calendar(OfferOccasion) {
    using Calendar = DailyRewardHandler;
    // While needsNetwork() holds the calendar gives no panel, and as no day is noted by that, it
    // can still be offered later the same day.
    return onceADay(Calendar::instance, Calendar::CanCollectRewardToday() && !Calendar::needsNetwork());
}
static RewardPanel* freeCoins(OfferOccasion) {
    return onceADay(FreeRewardPanelHandler::instance, FreeRewardPanelHandler::FreeCoinNewsFeedClaim());
}
static RewardPanel* tasks(OfferOccasion) {
    return onceADay(DailyTaskMaster::instance, DailyTaskMaster::IsAnyRewardClaimable());
}
static RewardPanel* candy(OfferOccasion) {
    return onceADay(CandyStore::instance, CandyStore::IsUnlocked() && CandyStore::IsCandyClaimAvailable());
}
// The question comes before the look at the instance, so it has its effect on the timer even where
// the panel isn't in the scene. There is no onceADay here: mayOpen() limits this panel by its own
// flag and timer.
static RewardPanel* welcomeBack(OfferOccasion) {
    return WelcomeBackController::CheckWelcomePanelAppearance() ? WelcomeBackController::instance.get() : nullptr;
}

// No offer: it shows itself when it has opened.
static const InTurn newStore{UiPanelOpener::wishes, 35, [](UiPanelOpener& queue) {
                                 // Nothing here marks the store as seen, so the wish returns at
                                 // each run of this function until IsFirstTimeUnlocked() turns
                                 // false.
                                 if (CandyStore::instance && CandyStore::IsFirstTimeUnlocked())
                                     queue.InsertInQueue(CandyStore::instance.get());
                             }};
static const InTurn backAfterSignIn{UiPanelOpener::greetings, 10, [](UiPanelOpener& queue) {
                                        using enum UiPanelOpener::Urgency;
                                        const auto& loader = Sceneloader::instance;
                                        // With no loader, or a renewed one, welcomeBack isn't
                                        // asked at all and so can't set the timer from here. The
                                        // empty braces are an occasion, which it ignores.
                                        if (loader && !loader->isRenewed())
                                            queue.InsertInQueue(welcomeBack({}), cannotWait);
                                    }};

// Of these six functions only `wheel` reads the occasion; the others answer the same whatever it
// is.
static const AutoOpenCandidate candidates[] = {
    {AutoOpenOfferType::SPIN_WHEEL, wheel},     {AutoOpenOfferType::DAILY_REWARD, calendar},
    {AutoOpenOfferType::FREE_COINS, freeCoins}, {AutoOpenOfferType::DAILY_TASK, tasks},
    {AutoOpenOfferType::FREE_CANDY, candy},     {AutoOpenOfferType::WELCOME_BACK_REWARD, welcomeBack}};
