/*
 * Runs a race against bots from joining to clearing, with `rules` deciding what differs. load()
 * brings back the stored record or refuses it, and Activate() makes a new one when none loads.
 * Scores follow from the start date and each bot's pace when somebody asks, arrivals are dated
 * after that, and places come from sorting by gain. The updates of scores change the record in
 * memory only, so a caller that wants to keep them has to call SaveDataKey() before the next
 * load().
 */
#include "team_events/bots/bot_race.h"

#include "accounts/runs.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/state/sign_in_state.h"
#include "core/time/event_schedule.h"
#include "core/time/saved_moment.h"
#include "team_cloud/users/user_manager.h"

// ------------------------------------------------------------------ The record

RaceRules::Span BotRace::seats() const {
    const auto [least, most] = rules.seats;
    // A field of varying size is shifted up until its least is no smaller than the number of
    // prizes: seats of 5 to 8 with 7 prizes become 7 to 10. A fixed size stays as it is.
    const int more = least == most ? 0 : std::max(0, int(prizes().size()) - least);
    return {least + more, most + more};
}

// A player who has had a prize here may sign in to an account that raced on another device meanwhile. One race a run is
// paid: the account's is over with the run that this device has settled.
static std::string paidKey(const RaceRules& rules) { return std::string(rules.dataKey) + "Paid"; }
static const SavedKeys paid{[] {
    std::vector<SavedKey> values;
    for (const RaceRules* rules : {&likeFeverRules, &springSeasonRules, &keyLeagueRules, &carRaceRules})
        values.push_back({paidKey(*rules), SavedKey::latest, SavedKey::moment});
    return values;
}()};

// A race counts as settled when a prize was paid less than 14 days after its start and its run
// isn't the one going on. Begun on day 0 and paid on day 5, it is settled; with the payment on day
// 20, or before the start, it isn't.
bool BotRace::isSettled(int64_t start) const {
    constexpr int64_t longestRun = TimeSpan::days(14).ticks;
    const int64_t sincePaid = savedTicks(paidKey(rules)) - start;
    const bool runs = isOfThisRun(rules.event, start) && EventSchedule::IsEventUnlockedAndActive(rules.event);
    return sincePaid > 0 && sincePaid < longestRun && !runs && !IsTestFinished;
}

bool BotRace::load() {
    record.reset();
    RaceRecord saved;
    auto read = [&](const std::string& text) { saved = RaceRecord::read(text, rules); };
    if (!readRecord(rules.dataKey, rules.name, rules.reportsDamage, read)) return false;

    const int count = int(saved.eventGrpUsers.size());
    const auto [least, most] = seats();
    // Too few racers are refused in each race, too many only where the size is fixed. This comes
    // before seat 0 is read below.
    if (count < least || (least == most && count > most) || isSettled(saved.StartDate)) {
        SPrefs::DeleteKey(rules.dataKey);
        return false;
    }
    if (!saved.StartDate || saved.CurrentUserID != StaticGameVariables::GuestID || !saved.eventGrpUsers[0].isPlayer())
        return false;
    record = std::move(saved);
    // Needs the record in place, as GetIsNewRecord() is true without one. The first load after the
    // run's end fixes the final scores and saves the race as over, so later loads skip this.
    if (!record->IsOver && !GetIsNewRecord()) timeIsUp();
    return true;
}

void BotRace::timeIsUp() {
    // Must come before IsOver is set, because UpdateBotScore() does nothing once it is.
    UpdateBotScore();
    noteFinishers();
    record->IsOver = true;
    SaveDataKey();
}

int BotRace::baseTime() const { return GlobalVariable::BotScoreIncreaseBaseTimer(); }

// The 1 makes `most` a possible result: a span of 5 to 7 can give 7.
static int drawFrom(RaceRules::Span span) { return randomInt(span.least, span.most + 1); }

void BotRace::Activate() {
    if (load()) return;
    beginning();
    // The old count has to go before updatePlayer() reads it, or the new race would begin with the
    // last one's points.
    SPrefs::DeleteKey(rules.scoreKey);
    if (SignInState::IsLoggedIn) UserManager::UpdatedUserIfRequire();

    const int base = baseTime(), count = drawFrom(seats()), slower = drawFrom(rules.slowerBy);
    const std::vector<int> paces = BotHandler::GetBotTimersNew(count, slower, base);
    record = {GameUtilities::Now().ticks, StaticGameVariables::GuestID, slower + base, base,
              std::vector<Racer>(size_t(count))};
    auto& field = record->eventGrpUsers;
    field[0].UserID = StaticGameVariables::GuestID;
    for (size_t seat = 1; seat < field.size(); ++seat) BotHandler::GenerateBotData(field[seat], paces[seat], 0, 0);
    updatePlayer();
    // Comes after updatePlayer(), so that a bot which shares the player's name or face is the one
    // that changes.
    BotHandler::tellApart(field);

    shownOnCard = 0;
    IsRunning = rules.waitForBoard;
    isEventInitialActivate = rules.start != RaceRules::Start::atOnce;
    SaveDataKey();
}

void BotRace::SaveDataKey() const {
    if (record) saveRecord(rules.dataKey, record->text(rules));
}

void BotRace::ClearDataKey() {
    ending();
    // Has to precede the reset, since player() reads the record. isSettled() compares this moment
    // with a race's start.
    if (record && player().IsClaimed) SPrefs::SetString(paidKey(rules), std::to_string(GameUtilities::Now().ticks));
    record.reset();
    SPrefs::DeleteKey(rules.dataKey);
    rules.clearsToZero ? SPrefs::SetInt(rules.scoreKey, 0) : SPrefs::DeleteKey(rules.scoreKey);
    Runs::goOn(rules.event);
    if (IsTestFinished) SPrefs::DeleteKey(rules.dataKey);  // a tester has moved the race out of its run
    IsOpenOnce = IsTestFinished = false;
    if (rules.clearsInCloud && SignInState::IsLoggedIn) UserManager::UpdatedUserIfRequire();
}

// ------------------------------------------------------------------ Scores

bool BotRace::isOn() { return load() && !isOver() && !(rules.goal && player().gain() >= rules.goal); }

void BotRace::count(int points) {
    if (points <= 0 || !isOn()) return;
    MyDB::Count(rules.scoreKey, points);
    updatePlayer();
    noteFinishers(true);
    SaveDataKey();
}

double BotRace::elapsed() const {
    const DateTime began{record->StartDate};
    // Time stands still at the end of the run: a race begun 6 days before it yields 518,400 s,
    // however late it is asked.
    return (std::min(GameUtilities::Now(), EventSchedule::endOfRun(rules.event, began)) - began).inSeconds();
}

int BotRace::stepsOnBoard() const {
    return record ? BotHandler::stepsOnBoard(racers(), elapsed(), rules.restAfter, rules.goal ? rules.goal : INT_MAX)
                  : 0;
}

void BotRace::UpdateBotScore() {
    if (!record || record->IsOver) return;
    for (Racer& bot : record->eventGrpUsers) {
        if (bot.isPlayer() || bot.LevelTime <= 0) continue;
        // One draw multiplies all steps: 3,600 s at a pace of 120 s are 30 steps, and a draw of 2
        // makes them 60 points, if restAfter is longer than that. The next look may draw less, so
        // without a capKey the score is kept from falling; with one it follows the draw, up to the
        // saved cap.
        int points = BotHandler::GetBotScore(elapsed(), bot.LevelTime, rules.restAfter) * drawFrom(rules.pointsAStep);
        if (rules.goal) points = std::clamp(points, 0, rules.goal);
        const int score = bot.StartScore + points;
        bot.ReachScore = rules.capKey ? std::min(score, SPrefs::GetInt(rules.capKey)) : std::max(score, bot.ReachScore);
    }
}

void BotRace::updatePlayer() {
    using enum RaceRules::PlayerName;
    Racer& player = record->eventGrpUsers.front();
    const LBUserDetail user = localPlayer();
    const bool unnamed = SPrefs::GetString(DBKeys::Login_UserName).empty();
    player.DisplayName =
        rules.playerName == you || (rules.playerName == loginOrYou && unnamed) ? "You" : user.DisplayName;
    player.Avtar = user.AvtarPic;
    player.Frame = user.AvtarFrame;
    player.IsSelectedFBPhoto = user.IsSelectFBPhoto;
    player.FBProfileLink = user.FBProfilePicUrl;
    player.GoogleProfileLink = user.GoogleProfileUrl;
    player.ReachScore = SPrefs::GetInt(rules.scoreKey);
    // If the saved count has dropped below the start, the start follows it: a start of 30 with a
    // count of 10 becomes 10, so the next points are a gain at once.
    player.StartScore = std::min(player.StartScore, player.ReachScore);
}

// A bot arrives when its pace says so, however late somebody looks, and the player with a win. One that this device
// hasn't seen, another's, comes right after those who had arrived by the last look.
void BotRace::noteFinishers(bool byWin) {
    if (!rules.goal) return;
    int64_t lastSeen = record->StartDate;
    for (const Racer& racer : record->eventGrpUsers) lastSeen = std::max(lastSeen, racer.FinishedDate);
    for (Racer& racer : record->eventGrpUsers) {
        if (racer.gain() < rules.goal || racer.FinishedDate) continue;
        // A pace of 90 s and a goal of 40 give 3,600 s after the start. A date once set is left
        // alone by the check above.
        const int64_t byPace = record->StartDate + TimeSpan::seconds(double(racer.LevelTime) * rules.goal).ticks;
        racer.FinishedDate = !racer.isPlayer() ? byPace : byWin ? GameUtilities::Now().ticks : lastSeen + 1;
    }
}

void BotRace::UpdateUsers() {
    if (!record) return;
    // Under afterOneLook the first call leaves the bots where they are and the line below lifts
    // that hold, so the second call moves them, unless IsRunning still holds them.
    if (!isEventInitialActivate && !IsRunning) UpdateBotScore();
    if (rules.start == RaceRules::Start::afterOneLook) isEventInitialActivate = false;
    updatePlayer();
    noteFinishers();
    for (Racer& racer : record->eventGrpUsers) racer.Rank = GetRank(racer.UserID) + 1;
}

// ------------------------------------------------------------------ Places

std::span<const Racer> BotRace::racers() const { return record ? record->eventGrpUsers : std::span<const Racer>(); }

int BotRace::progress(const Racer& racer) const {
    return rules.goal ? std::min(racer.gain(), rules.goal) : racer.gain();
}

std::vector<Racer> BotRace::GetSortedParticipantDatas() const {
    std::vector<Racer> order(racers().begin(), racers().end());
    std::ranges::stable_sort(order, std::greater(), &Racer::gain);
    return order;
}

int BotRace::GetRank(const std::string& userId) const {
    const std::vector<Racer> order = GetSortedParticipantDatas();
    const auto found = std::ranges::find(order, userId, &Racer::UserID);
    return found != order.end() && (found->gain() > 0 || rules.placeWithoutGain) ? int(found - order.begin()) : -1;
}

// ------------------------------------------------------------------ The end

const Prizes& BotRace::prizes() const {
    if (prizes_.empty()) prizes_ = readPrizes(rules.event);
    return prizes_;
}

bool BotRace::GetIsNewRecord() const { return !record || isRunOn(rules.event, record->StartDate, IsTestFinished); }

bool BotRace::HasClaimAvailable() const {
    // A place of -1 would pass the comparison with the number of prizes; with this class's
    // GetRank(), a gain of at least 1 rules it out.
    return record && player().gain() >= 1 && !player().IsClaimed && playersRank() < int(prizes().size()) &&
           isPlaceFinal();
}

bool BotRace::HasNewsFeedClaim() {
    // Reads the stored race anew, so changes to the record that weren't saved are lost.
    if (!load()) return false;
    if (rules.goal) UpdateBotScore();  // somebody may have been there before
    updatePlayer();
    noteFinishers();
    return HasClaimAvailable();
}

ClaimName BotRace::prizeName() const { return markedBy(rules.dataKey); }

void BotRace::OnClaimed() {
    if (!record) return;
    record->eventGrpUsers.front().IsClaimed = true;
    SaveDataKey();
}
