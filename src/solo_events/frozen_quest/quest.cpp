/*
 * Keeps the record of one cycle, saves it and works out the quest's state from it. An offer
 * becomes a match, wins in a row move the match on, and a result is declared and later closed by
 * payment or by having been seen. Methods change the record first and save it, then
 * UpdateEventState evaluates it and tells the listeners. The map and a level each have a quest
 * object of their own, which meet only in the save, so a record is read again before it is relied
 * on in a level.
 */
#include "solo_events/frozen_quest/quest.h"

#include "accounts/runs.h"
#include "accounts/save_merge.h"
#include "accounts/saved_keys.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/time/named_timers.h"
#include "core/time/play_time.h"
#include "core/time/saved_moment.h"
#include "events/parts/records.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/rewards/claim.h"

using enum FrozenQuestEventState;
// The pair playersToAdd and the curves are missing from this list because load() reads them by
// hand.
JSON_FIELDS(FrozenQuestData, totalLevelStreakToCompleteForWin, totalNumberOfPlayersThatCanJoin, totalRewardCoins,
            minimumPlayTimeRequiredInMinutes, eventTotalRunTimeInMinutes, eventBreakInMinutes)
JSON_FIELDS(FrozenQuestPlayerPrefs, frozenQuestStartTime, frozenQuestEventMatchStartTime, currentLevelStreak,
            eventResultDeclareTime, randomSeed, eventResult, isEventFinished, eventFinishTime, currentGameplayStreak)

static constexpr const char* shownStepKey = "FrozenQuestSeenCount";
static const SavedKeys saved{{{shownStepKey, SavedKey::player}}};
static int64_t now() { return DateTime::device().ticks; }
static int winsInARow() { return SPrefs::GetInt(DBKeys::StreakCount); }

// Both the check on reading and the testers' shift go through this list, so a new moment in the
// record has to be added here too.
static auto momentsOf(FrozenQuestPlayerPrefs& record) {
    return std::array{&record.frozenQuestStartTime, &record.frozenQuestEventMatchStartTime,
                      &record.eventResultDeclareTime, &record.eventFinishTime};
}

// ------------------------------------------------------------------ The field

std::optional<FrozenQuestData> FrozenQuestData::load() {
    FrozenQuestData data;
    auto pair = [](const Json& two) { return Vec2{two.at(0), two.at(1)}; };
    const bool read = Resources::use("events/frozen_quest/quest", [&](const Json& file) {
        file.get_to(data);
        data.playersToAdd = pair(file.at("playersToAdd"));
        for (const Json& points : file.at("levelPlayersLeftCurves"))
            std::ranges::transform(points, std::back_inserter(data.levelPlayersLeftCurves.emplace_back().points), pair);
    });
    // Without the file there is no data, and IsEventUnlocked then keeps the quest shut.
    return read ? std::optional(data) : std::nullopt;
}

// The match has a source of chance of its own, which gives the same numbers on every device.
int FrozenQuestData::GetTotalPlayersLeft(int randomSeed, int streak) const {
    // The first draw picks the curve, then one draw is skipped for each step, and the next gives
    // the jitter. Each step thus has its own number, whichever steps were asked for before. At
    // step 3 of 7 the curve is read at about 0.43; if it gives 0.5, a field of 100 with a jitter
    // of 3 leaves 53.
    const int total = totalLevelStreakToCompleteForWin, field = totalNumberOfPlayersThatCanJoin;
    std::mt19937 chance{uint32_t(randomSeed)};
    const Curve& curve = levelPlayersLeftCurves[chance() % levelPlayersLeftCurves.size()];
    chance.discard(size_t(streak));
    // The draw is scaled by hand because the C++ standard fixes the output of mt19937 but not that
    // of its distributions, which may differ between libraries.
    const int jitter = int(lerp(playersToAdd.x, playersToAdd.y, float(chance()) / float(chance.max())));
    const float way = total == 0 ? 0 : std::clamp(float(streak) / float(total), 0.f, 1.f);
    // At least one player is left, which winners() needs, as the grand prize is divided by it.
    return std::clamp(jitter + int(curve.at(way) * float(field)), 1, field);
}

int FrozenQuestEvent::GetTotalPlayersLeft(int streakValue) const {
    // Until a match is accepted the seed is 0, so a number asked for earlier needn't agree with
    // the match's own.
    return frozenQuestData->GetTotalPlayersLeft(frozenQuestPlayerPrefs ? frozenQuestPlayerPrefs->randomSeed : 0,
                                                streakValue);
}

// ------------------------------------------------------------------ The record

// It isn't registered: between a level's start and its win the row of wins looks broken.
void FrozenQuestEvent::addTo(Node& level) {
    Node& node = level.add("Frozen quest");
    // The node is switched off before the quest is attached, so that onWake, which does the
    // registering, doesn't run.
    node.setActive(false);
    inLevel_ = node.attach<FrozenQuestEvent>();
}

void FrozenQuestEvent::levelWon() {
    // Goes through the saved row of wins, so the win must have been added there before this call.
    if (inLevel_) inLevel_->InitializeBasicEvent();
}

bool FrozenQuestEvent::isAtStake() {
    if (!inLevel_ || !inLevel_->frozenQuestData) return false;
    // The map's quest may have changed the save since this one last read it.
    inLevel_->readRecord();
    inLevel_->UpdateEventState();
    // With no wins counted the row can't become shorter, so leaving the level would cost nothing.
    return inLevel_->frozenQuestEventState == EVENT_ONGOING &&
           inLevel_->frozenQuestPlayerPrefs->currentGameplayStreak > 0;
}

bool FrozenQuestEvent::isUndecidedOrWon() {
    // Reads the save directly and needs no quest object. Text that is no JSON object gives an
    // empty record, whose match hasn't begun, and so the answer is no.
    const Json text = jsonOrNull(SPrefs::GetString(key));
    const auto record = text.is_object() ? text.get<FrozenQuestPlayerPrefs>() : FrozenQuestPlayerPrefs();
    return record.frozenQuestEventMatchStartTime != 0 && !record.isEventFinished &&
           (record.eventResultDeclareTime == 0 || record.eventResult);
}

void FrozenQuestEvent::onWake() {
    if (auto& registry = EventsStarterController::instance) {
        registry->AllMyEventsGameObject.push_back(this);
        registry->AllMyOnlineEventsGameObject.push_back(this);
    }
    listening_.add(SaveMerge::tookOver, [this] {
        readRecord();
        UpdateEventState();
    });
    listening_.add(GameDelegates::onTruckFinished, [this] {
        // Starts the next cycle straight away, without asking for the break or the play time.
        if (frozenQuestEventState == EVENT_FINISHED) OnFirstInitialize();
    });
}

void FrozenQuestEvent::InitializeBasicEvent() {
    if (!frozenQuestData) return;
    // The order matters: a new cycle depends on the record just read, and the wins are counted
    // only if the state, worked out from that record, is an ongoing match.
    readRecord();
    OnCheckForNewEventInitialize();
    UpdateEventState();
    CheckForCurrentLevelStreak();
}

void FrozenQuestEvent::readRecord() {
    // Cleared first, so that an empty save or a record refused below leaves no cycle instead of
    // the old one.
    frozenQuestPlayerPrefs.reset();
    if (SPrefs::GetString(key).empty()) return;
    ::readRecord(key, key, false, [this](const std::string& text) {
        auto record = parseJson(text).get<FrozenQuestPlayerPrefs>();
        for (int64_t* moment : momentsOf(record)) checkedMoment(*moment);
        if (record.frozenQuestStartTime == 0 || record.currentGameplayStreak < 0)
            throw std::invalid_argument("the record is of no cycle");
        // A loss dated in the future is taken back, and evaluate then judges the match again by
        // its time. A win stays.
        if (!record.eventResult && GlobalTimerScript::isAhead({record.eventResultDeclareTime})) {  // by a wrong date
            record.eventResultDeclareTime = record.eventFinishTime = 0;
            record.isEventFinished = false;
        }
        // The quest's data may have become shorter than the record: 7 steps cleared in a quest of
        // 5 count as 5.
        record.currentLevelStreak =
            std::clamp(record.currentLevelStreak, 0, frozenQuestData->totalLevelStreakToCompleteForWin);
        frozenQuestPlayerPrefs = record;
    });
}

void FrozenQuestEvent::SaveData() const { saveRecord(key, jsonText(*frozenQuestPlayerPrefs)); }

// ------------------------------------------------------------------ Time

bool FrozenQuestEvent::isWithin(int64_t since, int minutes) const {
    // The end itself is outside: a window of 1440 minutes is over exactly a day after since.
    return since != 0 && now() < since + TimeSpan::minutes(minutes).ticks;
}

bool FrozenQuestEvent::IsEventUnlocked() const {
    return frozenQuestData && EventSchedule::IsEventUnlockedAndActive(key);
}

bool FrozenQuestEvent::IsEventUnlockedAndActive() const {
    const auto& record = frozenQuestPlayerPrefs;
    if (!IsEventUnlocked() || !record || record->eventFinishTime != 0) return false;
    const int minutes = frozenQuestData->eventTotalRunTimeInMinutes;
    // The two windows overlap. A match accepted 1400 minutes into the offer goes on until minute
    // 2840, although the offer's own window closed at 1440.
    return isWithin(record->frozenQuestStartTime, minutes) || isWithin(record->frozenQuestEventMatchStartTime, minutes);
}

bool FrozenQuestEvent::IsInHaltTimer() const {
    return frozenQuestPlayerPrefs &&
           isWithin(frozenQuestPlayerPrefs->eventFinishTime, frozenQuestData->eventBreakInMinutes);
}

TimeSpan FrozenQuestEvent::timeLeft() const {
    // These states must return early, since in NONE there is no record to read.
    if (frozenQuestEventState == NONE || frozenQuestEventState == EVENT_FINISHED) return {};
    const int64_t since = frozenQuestEventState == EVENT_ONGOING
                              ? frozenQuestPlayerPrefs->frozenQuestEventMatchStartTime
                              : frozenQuestPlayerPrefs->frozenQuestStartTime;
    // Goes below zero once the window has passed, so compare it with an empty TimeSpan and not for
    // equality.
    return TimeSpan{since - now()} + TimeSpan::minutes(frozenQuestData->eventTotalRunTimeInMinutes);
}

// ------------------------------------------------------------------ A cycle

void FrozenQuestEvent::OnCheckForNewEventInitialize() {
    // A new cycle replaces the whole record, so one that still runs or has an unpaid prize must
    // hold it back.
    if (!IsEventUnlocked() || IsEventUnlockedAndActive() || IsInHaltTimer() || hasPrizeWaiting()) return;
    if (GameTimeRecord::TimeSinceStart >= 60 * frozenQuestData->minimumPlayTimeRequiredInMinutes) OnFirstInitialize();
}

void FrozenQuestEvent::OnFirstInitialize() {
    frozenQuestPlayerPrefs = {.frozenQuestStartTime = now()};
    Runs::begin(key, DateTime::device());
    // Needs the new record in place, so that step 0 is noted as seen. With a 7 left from the last
    // cycle, the board would take the new steps as already shown.
    markShown();
    SaveData();
    UpdateEventState();
}

bool FrozenQuestEvent::CanCreateNewMatchmaking() const {
    return frozenQuestPlayerPrefs && frozenQuestPlayerPrefs->frozenQuestEventMatchStartTime == 0;
}

void FrozenQuestEvent::OnCheckForNewMatchMakingData() {
    // The state may be older than the clock, so the time is asked for again.
    if (frozenQuestEventState != READY_TO_START_EVENT || !CanCollectProgress()) return;
    frozenQuestPlayerPrefs->frozenQuestEventMatchStartTime = now();
    // Wins from before the match don't count: whoever accepts with 12 in a row starts at step 0,
    // and the 13th is the first step.
    frozenQuestPlayerPrefs->currentGameplayStreak = winsInARow();
    frozenQuestPlayerPrefs->randomSeed = GameUtilities::GetRandomSeed();
    SaveData();
    UpdateEventState();
}

// Without a saved count the current step counts as seen, so nothing plays.
bool FrozenQuestEvent::canPlayLevelProgressAnimation() const { return step() > SPrefs::GetInt(shownStepKey, step()); }
void FrozenQuestEvent::markShown() const { SPrefs::SetInt(shownStepKey, step()); }

// A loss shows only as a row of wins that is shorter than it was. One from before the match may just have come from
// another device.
void FrozenQuestEvent::CheckForCurrentLevelStreak() {
    if (frozenQuestEventState != EVENT_ONGOING) return;
    // With 4 wins taken into account and 6 in the save, the match moves on by 2 steps.
    const int more = winsInARow() - frozenQuestPlayerPrefs->currentGameplayStreak;
    const int64_t ended = savedTicks(DBKeys::StreakEnded);
    if (more < 0 && (!ended || ended >= frozenQuestPlayerPrefs->frozenQuestEventMatchStartTime))
        return OnLevelQuitOrLose();
    // Stored before AddWins, which saves the record; otherwise the same wins would be counted
    // again next time. A shorter row from before the match just becomes the new starting point.
    frozenQuestPlayerPrefs->currentGameplayStreak = winsInARow();
    more > 0 ? AddWins(more) : SaveData();
}

void FrozenQuestEvent::AddWins(int wins) {
    if (frozenQuestEventState != EVENT_ONGOING) return;
    const int total = frozenQuestData->totalLevelStreakToCompleteForWin;
    // The step from before the wins has to be noted, or the missing count would default to the new
    // step and the board would skip the animation.
    if (!SPrefs::HasKey(shownStepKey)) markShown();
    // Wins beyond the goal are dropped: 3 more at step 6 of 7 make 7.
    frozenQuestPlayerPrefs->currentLevelStreak = std::clamp(step() + wins, 0, total);
    step() == total ? declare(true) : SaveData();
    UpdateEventState();
}

void FrozenQuestEvent::OnLevelQuitOrLose() {
    if (frozenQuestEventState == EVENT_ONGOING) declare(false);
    UpdateEventState();
}

// Leaves the state alone, because evaluate calls this in the middle of an update. Other callers
// follow it with UpdateEventState.
void FrozenQuestEvent::declare(bool won) {
    frozenQuestPlayerPrefs->eventResultDeclareTime = now();
    frozenQuestPlayerPrefs->eventResult = won;
    SaveData();
}

// Who has lost may have won on another device, whose prize still waits: a loss is over without that mark.
static bool isOver(const FrozenQuestPlayerPrefs& record) {
    return record.isEventFinished || (record.eventFinishTime != 0 && !record.eventResult);
}

void FrozenQuestEvent::OnEventFinished() {
    FrozenQuestPlayerPrefs& record = *frozenQuestPlayerPrefs;
    // Keeps the first finish time, so that a second call doesn't start the break anew.
    if (isOver(record)) return;
    // A paid win and an offer nobody accepted get the mark; a loss gets only its finish time.
    record.isEventFinished = record.eventResult || record.eventResultDeclareTime == 0;
    record.eventFinishTime = now();
    SaveData();
}

void FrozenQuestEvent::OnCheckForEventFinished() {
    // A win stays open here, as only collectPrize closes it.
    if (frozenQuestEventState == EVENT_RESULT_DECLARED && !hasPrizeWaiting()) OnEventFinished();
    UpdateEventState();
    OnCheckForNewEventInitialize();
}

// Listeners are told even if the state is the same as before, and they find the new one already
// set. One that calls this again would recurse.
void FrozenQuestEvent::UpdateEventState() {
    frozenQuestEventState = evaluate();
    stateChanged();
}

// Not a mere query: when the time has run out it changes and saves the record. A declared result
// is looked at before the time, so a win outlasts its window.
FrozenQuestEventState FrozenQuestEvent::evaluate() {
    if (!frozenQuestPlayerPrefs) return NONE;
    if (isOver(*frozenQuestPlayerPrefs)) return EVENT_FINISHED;
    if (frozenQuestPlayerPrefs->eventResultDeclareTime != 0) return EVENT_RESULT_DECLARED;
    const bool matched = !CanCreateNewMatchmaking();
    if (CanCollectProgress()) return matched ? EVENT_ONGOING : READY_TO_START_EVENT;
    matched ? declare(false) : OnEventFinished();  // the time has run out
    return matched ? EVENT_RESULT_DECLARED : EVENT_FINISHED;
}

// ------------------------------------------------------------------ The prize

bool FrozenQuestEvent::hasPrizeWaiting() const {
    const auto& record = frozenQuestPlayerPrefs;
    return record && record->eventResultDeclareTime != 0 && record->eventResult && !record->isEventFinished;
}

bool FrozenQuestEvent::collectPrize(std::function<void()> shown) {
    const AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    // The claim gets the check and the mark as functions, which work on the record at the time
    // they are called. With 10,000 coins and 3 winners each gets 3333, and the remainder is
    // dropped.
    const bool paid = claim(*this, {.name = markedBy(key),
                                    .rewards = {GetEventReward()},
                                    .header = "Deve Raroz Rewards!",
                                    .granted = "frozenQuest_" + std::to_string(play.ThiscurrentLevel()) + "_" +
                                               std::to_string(play.SubLevel),
                                    .due = [this] { return hasPrizeWaiting(); },
                                    .mark = [this] { OnEventFinished(); },
                                    .shown = std::move(shown)});
    // The mark saves the record but doesn't touch the state, so that follows here.
    UpdateEventState();
    return paid;
}

// ------------------------------------------------------------------ For testers

void FrozenQuestEvent::AddEventMinutes(int minutes) {
    if (!frozenQuestPlayerPrefs) return;
    for (int64_t* moment : momentsOf(*frozenQuestPlayerPrefs))
        if (*moment != 0) *moment += TimeSpan::minutes(minutes).ticks;
    SaveData();
    UpdateEventState();
}

void FrozenQuestEvent::ClearData() {
    SPrefs::SetString(key, "");
    // With the record gone there is no break to wait for, so a new cycle can begin at once if the
    // game has run long enough.
    InitializeBasicEvent();
}
