/*
 * Holds what sets the car race apart from the common life of a race against bots: places that go
 * by arrival at the goal, faster bots after a win on the same day, a trophy for the claim, and the
 * event's entry. Several races can follow each other in one run, linked by saved moments: ending
 * notes when a race ended, and beginning starts the next from there. OnClaimed notes the day of a
 * win, which baseTime reads through IsWinToday.
 */
#include "team_events/car_race/car_race.h"

#include "accounts/runs.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/time/event_schedule.h"
#include "core/time/play_time.h"
#include "core/time/saved_moment.h"
#include "events/event_definition.h"
#include "team_events/contest/board.h"

// ------------------------------------------------------------------ Places

std::vector<Racer> CarRaceController::GetSortedParticipantDatas() const {
    std::vector<Racer> order(racers().begin(), racers().end());
    // The second stable sort decides and the first breaks ties: by gain, the most first, and among
    // equals by the earlier arrival.
    std::ranges::stable_sort(order, {}, &Racer::FinishedDate);
    std::ranges::stable_sort(order, std::greater(), &Racer::gain);
    return order;
}

// Counts places from 0 and gives -1 for an unknown id. Racers at the goal each have a place of
// their own, while others with equal gain share one and the next follows without a gap: with
// nobody at the goal, gains 9, 9, 7 give 0, 0, 1.
int CarRaceController::GetRank(const std::string& userId) const {
    std::vector<Racer> order = GetSortedParticipantDatas();
    auto hasFinished = [this](const Racer& racer) { return racer.gain() >= rules.goal; };
    // The order is by gain, so those at the goal form its front part. They are sorted anew by
    // arrival alone: with a goal of 15, an earlier 15 beats a later 16.
    std::ranges::stable_sort(order.begin(), std::ranges::find_if_not(order, hasFinished), {}, &Racer::FinishedDate);
    int place = -1;
    for (size_t i = 0; i < order.size(); ++i) {
        if (i == 0 || hasFinished(order[i]) || order[i].gain() != order[i - 1].gain()) ++place;
        if (order[i].UserID == userId) return place;
    }
    return -1;
}

int CarRaceController::GetFinishedUsersCount() const {
    return int(std::ranges::count_if(racers(), [](const Racer& racer) { return racer.FinishedDate != 0; }));
}

// ------------------------------------------------------------------ A win makes the day's next race harder

bool CarRaceController::IsWinToday() {
    DateTime won;
    // Compares calendar days, not hours: a win at 23:50 no longer counts at 00:10.
    return readRecord(LastWinClaimDate, "LastWinClaimDate", false, [&](auto& text) { won = DateTime::parse(text); }) &&
           won.date() == GameUtilities::Now().date();
}

int CarRaceController::baseTime() const {
    const int best = GameTimeRecord::GetUserMinLevelPlayedTime();
    // With no best time yet, 0, even a winner gets the usual pace.
    return IsWinToday() && best != 0 ? best : BotRace::baseTime();
}

ClaimName CarRaceController::prizeName() const {
    // The start date gives each race a claim name of its own. There must be a record.
    return forThreeWeeks("car race prize " + std::to_string(record->StartDate));
}

void CarRaceController::OnClaimed() {
    if (record) SPrefs::SetString(LastWinClaimDate, GameUtilities::Now().text());
    BotRace::OnClaimed();
}

// Each race has begun when the last one ended: who joins it on another device, too, joins the same.
void CarRaceController::beginning() {
    // The first race of a run begins with the run, as an end from before it is earlier. If the run
    // began on the 1st and a race ended on the 10th, the next begins on the 10th.
    const DateTime began =
        std::max(EventSchedule::beginOfRun(rules.event), savedMoment(lastEndKey).value_or(DateTime{}));
    Runs::begin(rules.event, began);
    SPrefs::SetString(beganKey, std::to_string(began.ticks));
}

void CarRaceController::ending() {
    // Without a record no race has ended, so the last end stays as it was.
    if (record) SPrefs::SetString(lastEndKey, std::to_string(GameUtilities::Now().ticks));
    // The harder pace outlasts a race only if its prize was claimed; any other end lifts it, even
    // on the same day.
    if (!record || !player().IsClaimed) SPrefs::DeleteKey(LastWinClaimDate);
}

// ------------------------------------------------------------------ The trophy

void CarRace_PlayAreaPopup::onWake() {
    RacePanel::onWake();
    trophy_ = ContestPopup::add(node(), "CarRaceTrophy", [this] { closeTrophy(); });
}

// Once it has been tapped, it stays until the prize has been shown.
void CarRace_PlayAreaPopup::closeTrophy() {
    // After the claim this does nothing; paid closes the trophy itself.
    if (race.HasClaimAvailable()) trophy_->close();
}

void CarRace_PlayAreaPopup::paid() {
    CallAnalyticLogEvent_OnRewardClaim("ChestBox_Rank_" + std::to_string(race.player().Rank));
    trophy_->close();
    closeBoard();
}

// ------------------------------------------------------------------ The event

static CarRaceController race;

// RacePanel keeps only a reference to the look, so it has to live as long as the program.
static constexpr RaceLook look{.invitation = "Beat 15 levels before others to win amazing rewards!",
                               .ended = "The Car Race is over. See you next time!",
                               .scoreIcon = "car",
                               .opensWith = "CarRaceOpen",
                               .risesWith = "CarRaceDrive"};

// Each level won counts as one point. The day of the win and the last end are listed as lasting,
// apart from the race's own keys, because the next race reads them.
static const EventDefinition carRace{
    {.name = carRaceRules.event,
     .startCheck = attachCheck<RaceStartCheck>,
     .build = [](Node& node) { node.attach<CarRace_PlayAreaPopup>(race, look); },
     .placedBetweenRuns = true,
     .finishedToast = FinishedToast::daysAreWeeks,
     .besideLevelPanel = true,
     .levelWon = [](const WonLevel&) { race.count(1); },
     .earned = {"events/car_race/icon", [] { return SPrefs::GetInt(DBKeys::CarRaceScore); }},
     .saved = {{CarRaceController::beganKey, SavedKey::latest, SavedKey::moment},
               SavedKey{DBKeys::CarRaceDataKey, SavedKey::record, SavedKey::moment}.ending(SavedKey::account),
               SavedKey{DBKeys::CarRaceScore, SavedKey::balance}.shown()},
     .lasting = {{CarRaceController::LastWinClaimDate, SavedKey::latest, SavedKey::moment},
                 {CarRaceController::lastEndKey, SavedKey::latest, SavedKey::moment}},
     .runsByCalendar = false,  // there may be several in a month
     .awaitsPlayer = [] { return race.load(); },
     .runEndsWith = SavedKey::account}};
