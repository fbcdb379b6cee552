/*
 * Takes a player from the event's button into a run and out again with the basket. The entry
 * settles whether a run is free or paid, ties the basket to that game and opens the table. After a
 * spoiled dish the run is continued or given up, and on leaving, the win popup pays out the
 * basket. The popups share PlateBasket, which is in the save, and the table's controller. A basket
 * left from an earlier visit is claimed before a new run is offered.
 */
#include "solo_events/pick_plate/plate_popups.h"

#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/under_way.h"
#include "core/telemetry.h"
#include "core/text_sound/sound_manager.h"
#include "core/time/local_time.h"
#include "core/time/saved_moment.h"
#include "events/event_definition.h"
#include "shell/notices/toast.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/spending.h"
#include "shop/ads_provider.h"
#include "solo_events/pick_plate/pick_plate.h"

using Entry = PickPlateEventFreePlayController;
using GameOver = PickPlateEvent_GameOverController;
using Win = PickPlatEvent_WinController;

static PickPlateEvent_PlayAreaController& table() { return *PickPlateEvent_PlayAreaController::instance; }
static PickPlateEventStartCheck& check() { return *PickPlateEventStartCheck::instance; }

// All the controllers sit on one node. The table gets its popup here, because its cross asks
// before leaving; the other four make their own in onWake.
static void buildPickPlate(Node& node) {
    auto& table = node.attach<PickPlateEvent_PlayAreaController>();
    table.popup = EventPopup::add(node, "PlateTable", [&table] { table.ExitButttonClick(); });
    node.attach<Entry>();
    node.attach<GameOver>();
    node.attach<PickPlateEvent_ExitPopupController>();
    node.attach<Win>();
}

static constexpr const char* PickPlateTime = "PickPlateTime";  // when the last free run was taken
// The table may not have been built yet, which counts as not playing. table() has no such check
// and needs the instance.
static bool isAtTable() {
    const auto& table = PickPlateEvent_PlayAreaController::instance;
    return table && table->IsPickPlateRunning;
}
static bool isUntouched() { return SPrefs::GetInt(PlateBasket::untouchedKey) > 0; }

static const EventDefinition pickPlate{
    {.name = "PickPlate",
     .startCheck = attachCheck<PickPlateEventStartCheck>,
     .build = buildPickPlate,
     .placedBetweenRuns = true,
     .finishedToast = FinishedToast::weekMonthOrSilent,
     .saved = {{PlateBasket::gameKey, SavedKey::latest, SavedKey::moment},
               {PlateBasket::untouchedKey, SavedKey::balance},
               {PlateBasket::key, SavedKey::latest, SavedKey::text}},
     .lasting = {{PickPlateTime, SavedKey::latest, SavedKey::moment}},
     .runsByCalendar = false,
     .awaitsPlayer = [] { return isAtTable() || SPrefs::HasKey(PlateBasket::key) || isUntouched(); }}};

// ------------------------------------------------------------------ The button

// One that is only on another device comes with the next map: the player may still fill it there.
static bool isBasketLeft() {
    // During a run the basket is still being filled, so it isn't left over. Otherwise it is read
    // from the save, ready for whoever asked.
    if (isAtTable() || !PlateBasket::isThere()) return false;
    PlateBasket::restore();
    return true;
}

void PickPlateEventStartCheck::InitEventUIButton() {
    PlateBasket::restore();
    if (isBasketLeft()) table().AddEventInAutoOpen();
    refreshBadge();
}

void PickPlateEventStartCheck::openEvent() {
    // The basket comes before the check of the run, so it can still be claimed when the event is
    // over.
    if (isBasketLeft()) return Win::instance->OpenGameWinPopup();
    isRunNow() ? Entry::instance->OpenFreePlayPopup() : toastFinished();
}

bool PickPlateEventStartCheck::hasClaim() {
    return eventTimer->IsEventIsActive && (Entry::IsFreePlay() || isBasketLeft());
}

// ------------------------------------------------------------------ The entry

// Days are those of the place where the player is now.
static DateTime localNow() { return inLocalTime(DateTime::device()); }
static DateTime lastFreeDay() { return inLocalTime({savedTicks(PickPlateTime)}).date(); }

// Begun, but no lid lifted yet, and the table isn't open.
static bool isRunWaiting() { return !isAtTable() && isUntouched(); }

// A waiting run counts as free, even if it was paid for, since it has been settled already.
// Otherwise the dates are compared, not the hours: after a free game at 23:50 the next one is
// there ten minutes later.
bool Entry::IsFreePlay() { return isRunWaiting() || lastFreeDay() < localNow().date(); }
TimeSpan Entry::untilFreePlay() {
    const DateTime now = localNow();
    // The time to the coming midnight; at 21:30 it is two and a half hours.
    return now.date() + TimeSpan::days(1) - now;
}

Entry::Game Entry::nextGame() { return !check().isRunNow() ? Game::none : IsFreePlay() ? Game::free : Game::paid; }

void Entry::FreeButtonClick() {
    if (!check().isRunNow()) return check().toastFinished();
    // Asked again on the tap, because the offer may have changed since the button was drawn.
    if (!popup->IsOpen() || !IsFreePlay() || !clockAllows()) return;
    const DateTime day = localNow().date();
    auto take = [day] {
        SPrefs::SetString(PickPlateTime, std::to_string(DateTime::device().ticks));
        PlateBasket::belongTo(day);
    };
    // The day is part of the name, so a second try on the same day meets the same claim.
    const ClaimName free = forThreeWeeks("free plates of " + day.text());
    // A waiting run goes straight to the table: it neither uses up today's free game nor ties the
    // basket to another one.
    isRunWaiting() ? beginRun() : countOnce(free, take, [this] { beginRun(); });
    check().refreshBadge();
}

void Entry::PurchaseButtonClick(const Node& button) {
    const int price = PickPlateRules::get().PurchaseDiamond;
    if (!check().isRunNow()) return check().toastFinished();
    // Without the diamonds nothing has changed yet; the basket is tied to the new game only after
    // payment.
    if (!popup->IsOpen() || !spendDiamonds(price, button, [this] { leave(); })) return;
    PlateBasket::belongTo(GameUtilities::Now());
    beginRun();
}

void Entry::beginRun() {
    // Set before the table opens, so that a game closed before the first lid finds its run
    // waiting.
    SPrefs::SetInt(PlateBasket::untouchedKey, 1);
    popup->close();
    // The price of going on belongs to one run, and starts anew with the next.
    GameOver::instance->OverCounter = 0;
    GameOver::instance->isAlreadyWatched = false;
    table().OpenPlayAreaPopup();
}

// ------------------------------------------------------------------ A spoiled dish

int GameOver::DiamondCount() const {
    // With the default rules 20, then 35, then 50.
    return PickPlateRules::get().DiamondCount + OverCounter * PickPlateRules::get().IncrementDiamonds;
}

void GameOver::GiveUpButtonClick() {
    popup->close();
    table().ClosePlayAreaPopup();
    // Without this the lost basket could be offered for claiming at the next visit.
    PlateBasket::empty();
}

void GameOver::PlayonDiamondButton(const Node& button) {
    if (popup->IsOpen() && spendDiamonds(DiamondCount(), button, [] {})) playOn();
}

void GameOver::PlayOnWatchAdButton() {
    watchAd(*this, WatchAdTypes::PickYouPlateEventContinue, [this] {
        // The advertisement may end after the popup has closed, or report twice; only the first
        // success goes on.
        if (!popup->IsOpen() || std::exchange(isAlreadyWatched, true)) return;
        // Saved at once, because playOn may have to wait until the player is looking again.
        PlateBasket::keep();
        whenSeen(*this, [this] { playOn(); });
        TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::PickYouPlateEventContinue,
                                                       "PickPlateEvent_PlayAgin");
    });
}

// A continue by advertisement counts too, so it also raises the next price in diamonds.
void GameOver::playOn() {
    ++OverCounter;
    popup->close();
    table().playOn();
}

// ------------------------------------------------------------------ Leaving with the basket

void PickPlateEvent_ExitPopupController::ExitAndClaimClick() {
    popup->close();
    table().ClosePlayAreaPopup();
    Win::instance->OpenGameWinPopup();
}

void Win::OpenGameWinPopup() {
    // Another device may have claimed the basket, and a player can leave the table with an empty
    // one.
    if (!PlateBasket::isThere()) {
        closeAll();
        return showToast("No Reward to Claim!");
    }
    playEffect(&SoundManager::daily_reward_collect_spk);
    addView(table().LevelIncCounter == PickPlateRules::levels);
}

// Under a wrong clock the basket waits for a later visit.
void Win::ClaimRewardClick() {
    // Read again, so that the claim pays what the save holds now. The cross and the back key come
    // here as well, through leave.
    PlateBasket::restore();
    if (PlateBasket::rewards().empty()) return;
    // Hidden before the claim starts, so that a second tap finds no button.
    ClaimButton->node().setActive(false);
    const std::string reached = "Rewards_LevelIncCounter_" + std::to_string(table().LevelIncCounter);
    // The basket is emptied by the claim itself, through mark, and due asks whether it is still
    // there. If the claim is refused, the popups close without a payment.
    if (!claim(*this, {.name = markedBy(PlateBasket::key),
                       .rewards = PlateBasket::rewards(),
                       .header = "PickPlate",
                       .granted = reached,
                       .due = PlateBasket::isThere,
                       .mark = PlateBasket::empty,
                       .flyFrom = shownRewards_,
                       .shown = [this] { closeAll(); }}))
        return closeAll();
    table().CallAnalyticLogEvent_OnRewardClaim(reached);
    shownRewards_->setActive(false);  // they are in the air
}

void Win::closeAll() {
    popup->close();
    table().ClosePlayAreaPopup();
    table().panelCloseCall();
    // Last, because the badge depends on whether a basket is left.
    check().refreshBadge();
}
