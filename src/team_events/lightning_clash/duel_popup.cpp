/*
 * Joins the duel to the map: registers the event, counts won levels, runs the clock on the button
 * and leads the popup from offer to running duel to result. SetEventState() rebuilds the popup
 * from duel.look() on opening, after a start, when time is up and when the save has changed
 * elsewhere. PlayBtnClick() starts a duel from the offer and otherwise goes on to
 * ClosePlayerAreaPopup(), which claims a win, settles a loss or leads to the next level. While
 * claiming_ is set, neither closing nor news touches the popup.
 */
#include "team_events/lightning_clash/duel_popup.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/wanted.h"
#include "core/text_sound/localised_text.h"
#include "core/time/time_words.h"
#include "events/event_definition.h"
#include "shell/hud/side_panel.h"
#include "shell/notices/connectivity.h"
#include "shell/notices/toast.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/team_module.h"
#include "team_events/contest/board.h"
#include "team_events/lightning_clash/in_level.h"

using enum OnlineEventState;
using Popup = LightningClash_PlayerAreaPopup;

// ------------------------------------------------------------------ The event

static void countWin(const WonLevel&) {
    // The record also outlives a settled loss, so points may still be counted between duels;
    // startDuel() deletes the counter. The results panel comes second because it reads this
    // counter.
    if (SPrefs::HasKey(DBKeys::LightningClashDataKey)) MyDB::Count(DBKeys::LightningClashScore);
    if (auto& results = LightningClash_LevelCompletePanel::instance) results->UpdateScoreAtLevelComplete();
}

static const EventDefinition lightningClash{
    {.name = LightningClashController::event,
     .startCheck = attachCheck<LightningClashStartCheck>,
     .build = [](Node& node) { node.attach<Popup>(); },
     .placedBetweenRuns = true,
     .levelHelper = [](Node& node) { node.attach<LightningClash_LevelCompletePanel>(); },
     .levelWon = countWin,
     .saved = {SavedKey{DBKeys::LightningClashDataKey, SavedKey::record, SavedKey::moment}.ending(SavedKey::account),
               SavedKey{DBKeys::LightningClashScore, SavedKey::balance}.shown().ending(SavedKey::account),
               {LightningClashController::endKey, SavedKey::latest, SavedKey::moment}},
     .lasting = {{LightningClashController::lastStartKey, SavedKey::latest, SavedKey::moment},
                 {"IsOpenOnce_InGamePlayScene", SavedKey::player}},
     .runsByCalendar = false,  // a duel is one
     .awaitsPlayer = [] { return duel.load() && duel.isOn(); }}};

bool LightningClashStartCheck::isOpen() const { return duel.isOn() || eventTimer->IsEventActiveAndUnlocked(); }

void LightningClashStartCheck::InitEventUIButton() {
    refreshBadge();
    // This can take the active flag away but not set it. OnEventFinished() assigns it instead,
    // which keeps it true for a duel that outlasts the event.
    eventTimer->IsEventIsActive &= isOpen();
    showButton(isOpen());
    showClock();
}

void LightningClashStartCheck::showClock() {
    clock_.stop();
    clock_ = run(countDuelDown());
}

// The event's timer leaves the button before the duel writes to the same label, and gets it back
// when the loop ends. Without a running duel the loop is skipped, and the event's time shows at
// once.
Routine LightningClashStartCheck::countDuelDown() {
    const Ref time = eventUIButton->timeText;
    eventTimer->leaveButton();
    for (; duel.isOn() && !duel.IsStartTimerOver(); co_await realSeconds(untilNextSecond(duel.timeLeft())))
        time->set(timeLeftText(duel.timeLeft()));
    eventTimer->showOnButton(*time);
    refreshBadge();
}

void LightningClashStartCheck::openEvent() {
    if (!isOpen())
        toastFinished();
    else if (!InternetConnection::IsInternetOff())
        Popup::instance->OpenPlayerAreaPopup();
    else if (auto& connection = InternetConnection::Instance)
        connection->OpenNoInternetConnectionPanel();
}

void LightningClashStartCheck::OnEventFinished() {
    eventTimer->IsEventIsActive = isOpen();
    if (Popup::instance) Popup::instance->closeOffer();
}

bool LightningClashStartCheck::hasClaim() { return eventTimer->HasClaimAvailable = duel.HasNewsFeedClaim(); }

// ------------------------------------------------------------------ The popup

void Popup::onWake() {
    popup_ = ContestPopup::add(node(), "LightningClashDuel", [this] { ClosePlayerAreaPopup(); });
    elsewhere_.add(changedElsewhere, [this] {
        // Taken before look(), which overwrites both values. The tests run from left to right, so
        // a closed popup or a claim in progress doesn't reach look() at all.
        const auto shown = std::pair(duel.eventState, duel.CurrentScore());
        if (!popup_->isPopupOn || claiming_ || shown == duel.look()) return;
        SetEventState();
        isNews_ = true;
    });
}

void Popup::OpenPlayerAreaPopup() {
    if (popup_->isPopupOn) return;
    if (duel.load()) duel.IsSet = true;
    // Worked out from the scores as they were saved, before SetEventState() updates them, so that
    // the rope can move from its old place to the new one.
    rope_ = duel.ropeAt(duel.CurrentScore(), duel.OppponentScore());
    SetEventState();
    auto& balances = SideDiamondCoinPanel::instance;
    // Asked after SetEventState(), which has just set eventState. The balances open for an offer
    // that costs coins, not for a free one.
    if (balances && duel.eventState == NotActivate && duel.IsActivateOnceInAWeek()) balances->ForcedOpenSidePanel();
    LightningClashStartCheck::instance->eventTimer->IsOpenOnceCalled();
}

void Popup::SetEventState() {
    duel.look();
    duel.SaveDataKey();
    // A search still running writes to the portrait and name that addView() is about to replace,
    // so it has to stop first.
    search_.stop();
    Node& panel = popup_->open(*LightningClashStartCheck::instance, duelSize);
    addView(panel);
    if (duel.eventState == Running)
        keepTrue(panel, [] { return duel.IsStartTimerOver(); }, [this] { SetEventState(); });
    playSound(duel.eventState == Win ? "DuelWon" : duel.eventState == Loss ? "DuelLost" : "DuelThunder");
}

// Shows 12 random faces for a tenth of a second each, 1.2 seconds in all, then the opponent that
// startDuel() had already made. It needs the nodes of a running duel's view, so SetEventState()
// must come before it.
Routine Popup::OpponentProfileChanger() {
    constexpr int faces = 12;
    const auto& module = TeamModuleScriptable::get();
    searchingOpponent->setActive(true);
    OpponentName->setActive(false);
    playSound("DuelSearch");
    for (int face = 0; face < faces; ++face) {
        OpponentProfilePic->show(randomInt(1, module.AvtarSpritePicList.size()),
                                 randomInt(0, module.AvtarFrameList.size()));
        co_await realSeconds(.1f);
    }
    searchingOpponent->setActive(false);
    OpponentName->setActive(true);
    const IBotData& found = duel.record->OpponentUser;
    OpponentProfilePic->show(found.Avtar, found.Frame, found.UserID);
    burst(OpponentProfilePic->node(), "stars");
}

void Popup::PlayBtnClick() {
    // A press of the button is the tap that a result from another device waits for, so
    // ClosePlayerAreaPopup() may now act on it.
    isNews_ = false;
    if (duel.eventState != NotActivate) return ClosePlayerAreaPopup();
    if (!EventSchedule::IsEventActive(duel.event)) return LightningClashStartCheck::instance->toastFinished();
    // Read before startDuel(), which stores the new start; read afterwards, a free duel would look
    // paid and send coins flying.
    const bool costs = duel.IsActivateOnceInAWeek();
    if (!duel.startDuel()) return showToast("You don't have enough coins!");
    if (auto& balances = SideDiamondCoinPanel::instance; balances && costs) {
        balances->UpdateBothCoinsAndDiamondsPanel();
        balances->CoinDiamondMove({}, PlayBtn->worldPosition(), CoinDiamondMoveEnum::CoinMoveEffect);
    }
    rope_ = duel.ropeAt(0, 0);
    SetEventState();
    search_ = run(OpponentProfileChanger());
}

void Popup::ClosePlayerAreaPopup() {
    if (!popup_->isPopupOn || claiming_) return;
    if (isNews_) return close();  // a result that has come from another device waits for a tap of its own
    if (duel.eventState == Win) return claimPrize();
    if (duel.eventState == Loss) duel.endDuel();
    close();
    // endDuel() has set a lost duel to NotActivate by now, so only a duel still running leads on
    // to a level.
    if (duel.eventState == Running) Wanted::nextLevel();
}

void Popup::closeOffer() {
    if (!popup_->isPopupOn || claiming_ || duel.eventState != NotActivate) return;
    close();
    LightningClashStartCheck::instance->toastFinished();
}

void Popup::claimPrize() {
    // due reads the save afresh instead of relying on the state on screen. mark settles the duel,
    // after which HasNewsFeedClaim() is false, so the same win isn't due a second time.
    claiming_ = claim(*this, {.name = markedBy(DBKeys::LightningClashDataKey),
                              .rewards = LightningClash_Scriptable::read().RewardsList,
                              .header = "LightningClash Event Rewards!",
                              .granted = "Score_" + std::to_string(duel.CurrentScore()),
                              .due = [] { return duel.HasNewsFeedClaim(); },
                              .mark = [] { duel.endDuel(); },
                              .shown = [this] { close(); }});
    if (!claiming_) close();  // under a wrong clock the prize waits
}

void Popup::close() {
    claiming_ = isNews_ = false;
    search_.stop();
    popup_->close();
    if (auto& balances = SideDiamondCoinPanel::instance) balances->CloseSideStorage();
    RewardSpriteController::UpdateValues();
    LightningClashStartCheck::instance->refreshBadge();
    // The countdown that ran before a start or a settled result may have ended or show the wrong
    // time, so it begins anew.
    LightningClashStartCheck::instance->showClock();
}
