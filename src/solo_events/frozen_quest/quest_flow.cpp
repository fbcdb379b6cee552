/*
 * Registers the quest with the events and leads the player through it on the map. Each change of
 * state reaches showState, which renews the inbox card, button, badge and any open offer, and
 * keeps the countdown going. A press on the button goes to the controller, which picks the panel:
 * from the offer through matchmaking to the board, and after a win to the result and the payment.
 * The start check and the controller find each other through their instances, so both must exist
 * before the button is set up. While the routine in show_ runs, the matchmaking and result panels
 * don't react to being closed.
 */
#include "solo_events/frozen_quest/quest_flow.h"

#include "core/state/event_info.h"
#include "core/state/game_events.h"
#include "core/text_sound/localised_text.h"
#include "core/time/time_words.h"
#include "events/event_definition.h"
#include "shell/notices/toast.h"
#include "shell/rewards/claim.h"
#include "solo_events/frozen_quest/board.h"

using enum FrozenQuestEventState;

static EventStartCheck& attachQuest(Node& node) {
    auto& check = node.attach<FrozenQuestEventStartCheck>();
    // The check's own methods use the quest without testing for it, so it is set here, before
    // onStart.
    check.quest = node.attach<FrozenQuestEvent>();
    return check;
}

static std::optional<Stake> questAtStake() {
    // An empty answer means there is nothing to ask before the player leaves the level.
    if (!FrozenQuestEvent::isAtStake()) return {};
    return Stake{.picture = "events/frozen_quest/icon",
                 .question = words("Give up, and you're out of the Frozen Quest. Give up anyway?")};
}

// In a level, atStake and levelWon work through the quest that levelHelper adds, and do nothing
// without it. awaitsPlayer reads the save instead and needs no quest.
static const EventDefinition frozenQuest{
    {.name = FrozenQuestEvent::key,
     .startCheck = attachQuest,
     .build = [](Node& node) { node.attach<FrozenQuestController>(); },
     .countsIn = {LevelKind::journey, LevelKind::extraShift, LevelKind::garden, LevelKind::bonusRound},
     .levelHelper = FrozenQuestEvent::addTo,
     .atStake = questAtStake,
     .levelWon = [](const WonLevel&) { FrozenQuestEvent::levelWon(); },
     .saved = {SavedKey{FrozenQuestEvent::key, SavedKey::record, SavedKey::moment}.adding(
         "currentLevelStreak currentGameplayStreak")},
     .runsByCalendar = false,
     .awaitsPlayer = FrozenQuestEvent::isUndecidedOrWon}};

static FrozenQuestEventStartCheck& check() { return *FrozenQuestEventStartCheck::instance; }

// ------------------------------------------------------------------ Button and news

void FrozenQuestEventStartCheck::onStart() {
    // Must come first, as it reads the record and may begin a cycle, which decides whether there
    // is something to show.
    quest->InitializeBasicEvent();
    IsEventIsActive = canShowEvent();
}

void FrozenQuestEventStartCheck::InitEventUIButton() {
    quest->stateChanged.add([this] { showState(); });
    // The changes made in onStart came before this listener was added, so the first state is shown
    // by hand.
    showState();
    FrozenQuestController& controller = *FrozenQuestController::Instance;
    if (controller.CheckForAnimationPlay()) controller.board->AddEventInAutoOpen();
}

void FrozenQuestEventStartCheck::CheckEventIsActive() {
    eventTimer->IsEventIsActive = canShowEvent();
    showButton(canShowEvent());
}

// Its card in the inbox, which goes when there is nothing to play or to collect.
void FrozenQuestEventStartCheck::SetStatus() {
    // The card starts out as done, which fits a missing record, a loss and a finished cycle; the
    // other cases replace that status below.
    EventInfoP card{.eventName = FrozenQuestEvent::key,
                    .status = EventStatus::completedAndCollected,
                    .eventIconSprite = look.icon,
                    .eventInviteMessage = "Is available!Lets Find Other Player!",
                    .eventCollectMessage = "You Can Collect reward!",
                    .eventAction = [timer = eventTimer] { timer->UnlockedBtnClick(); },
                    .rewardDataIfCanCollect = {}};
    if (quest->frozenQuestEventState == READY_TO_START_EVENT) card.status = EventStatus::available;
    if (quest->hasPrizeWaiting()) card.status = EventStatus::canCollect;
    if (quest->frozenQuestEventState == EVENT_ONGOING) {
        card.status = EventStatus::active;
        card.eventInviteMessage = "Lets Complete it before time runs out!";
    }
    GameDelegates::Raise_OnEventDataUpdate(card);
}

void FrozenQuestEventStartCheck::showState() {
    SetStatus();
    // This can bring the button out but not take it away at the end of the quest. That is left to
    // OnMainLevelPanelVisited and collect, so the player can still press it and see the result.
    if (canShowEvent()) CheckEventIsActive();
    refreshBadge();
    FrozenQuestController::Instance->stateChanged();
    // One routine is enough, because it asks for the time left on every turn and so follows a
    // change from offer to match. A new one is needed only after it has ended.
    if (!countdown_.running()) countdown_ = run(countDown());
}

Routine FrozenQuestEventStartCheck::countDown() {
    while (quest->timeLeft() > TimeSpan()) {
        eventTimer->SetTimerText(quest->timeLeft());
        co_await realSeconds(untilNextSecond(quest->timeLeft()));
        // This is where a time that runs out while the map is open becomes a loss or the end of
        // the offer. The listeners call showState meanwhile, but as this routine still runs, no
        // second one starts.
        if (quest->timeLeft() <= TimeSpan()) quest->UpdateEventState();
    }
    eventTimer->SetTimerText(words("Finished"));
}

// A button that is still there after the time has run out leads to the loss, or to the word that the quest is over.
void FrozenQuestEventStartCheck::openEvent() {
    if (canShowEvent() || eventTimer->IsEventIsActive) return FrozenQuestController::Instance->OnButtonClick_Play();
    // The placeholder {0} in both texts is filled with the quest's translated name below.
    const std::string text = quest->frozenQuestEventState == EVENT_FINISHED
                                 ? words("{0} has been finished ! Please wait for new Event to Start !")
                                 : words("Please Wait for {0} Event to Start !");
    showToastAsItIs(withValues(text, {words(FrozenQuestEvent::key)}));
}

// ------------------------------------------------------------------ From panel to panel

void FrozenQuestController::onWake() {
    board = node().add("Board").attach<FrozenQuestMainPopupUI>();
    infoPopup = EventPopup::add(node(), "QuestOffer", [this] { closeInfo(); });
    matchmakingPanel = EventPopup::add(node(), "QuestMatchmaking", [this] { continueToBoard(); });
    resultPanel = EventPopup::add(node(), "QuestResult", [this] { collect(); });
}

bool FrozenQuestController::CheckForAnimationPlay() const {
    const FrozenQuestEventState state = quest().frozenQuestEventState;
    // True for an offer, a declared result or a step that the board hasn't shown yet;
    // InitEventUIButton then lets the board open by itself.
    return state == READY_TO_START_EVENT || state == EVENT_RESULT_DECLARED || quest().canPlayLevelProgressAnimation();
}

void FrozenQuestController::OnButtonClick_Play() {
    const FrozenQuestEventState state = quest().frozenQuestEventState;
    if (state == NONE || !clockAllows()) return turn();
    if (state == EVENT_ONGOING || state == EVENT_RESULT_DECLARED) return board->ShowPanel();
    // What remains is an offer, which can be accepted, or a finished cycle, which can only be
    // looked at.
    showInfo(state == READY_TO_START_EVENT);
}

// The quest on offer may have been accepted on another device.
void FrozenQuestController::stateChanged() {
    if (!infoPopup->IsOpen()) return;
    const FrozenQuestEventState state = quest().frozenQuestEventState;
    // The offer may have run out while its panel was open, so the panel is filled again for the
    // new state.
    if (state != EVENT_ONGOING) return showInfo(state == READY_TO_START_EVENT);
    infoPopup->close();
    board->ShowPanel();
}

void FrozenQuestController::closeInfo() {
    infoPopup->close();
    turn();
}

void FrozenQuestController::OnCheckForNewMatchmaking() {
    infoPopup->close();
    // Has to be asked before the next line, which sets the match's start and so changes the
    // answer. A match that already exists skips the matchmaking and goes to the board.
    const bool unmatched = quest().CanCreateNewMatchmaking();
    quest().OnCheckForNewMatchMakingData();
    if (unmatched)
        show_ = run(playMatchmaking());
    else
        board->ShowPanel();
}

void FrozenQuestController::continueToBoard() {
    // Taps during the show are ignored, and a second tap finds the panel closed, so the board
    // isn't opened twice.
    if (show_.running() || !matchmakingPanel->IsOpen()) return;
    matchmakingPanel->close();
    board->ShowPanel();
    // Comes after ShowPanel, since the tutorial's backdrop hangs on the board's panel.
    board->PlayTutorial();
}

void FrozenQuestController::OnMainLevelPanelVisited() {
    // Closes a loss that has been seen, so that the button and the choice below go by the new
    // state. A win stays open and leads to the result.
    quest().OnCheckForEventFinished();
    check().CheckEventIsActive();
    if (quest().hasPrizeWaiting())
        show_ = run(playResult());
    else
        turn();
}

// Under a wrong clock the prize stays where it is.
void FrozenQuestController::collect() {
    if (show_.running() || !resultPanel->IsOpen()) return;
    resultPanel->close();
    // The claim is handed turn() to call once the reward has been shown; if nothing was paid, the
    // turn is passed on here.
    if (!quest().collectPrize([this] { turn(); })) turn();
    // With the prize paid the cycle is over, and showState alone wouldn't hide the button.
    check().CheckEventIsActive();
}
