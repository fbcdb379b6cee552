/*
 * Keeps the weekly contest between the player's bonus rounds and timed bots as one saved record.
 * At each opening of the board NewSetUp loads it, then either UpdatedMembers brings the scores up
 * to date or ActivateBonuslLevel founds a new contest, and the result is saved. Scores are worked
 * out afresh from start values and the time passed, not added up, so an update can be repeated.
 * Once the week is over, elapsed stands still, HasClaimAvailable can become true, and
 * ResetCurrentWeekData or ClearDataKey removes the record.
 */
#include "team_events/bonus_level/competition.h"

#include <climits>

#include "accounts/runs.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/bonus_rounds.h"
#include "core/state/progress.h"
#include "core/time/event_schedule.h"
#include "platform/json.h"
#include "team_cloud/users/user_manager.h"

using Rounds = BonusLevelStaticVariables;
using Controller = BonusLevelController;
static constexpr const char* levelAtStartKey = "LastUnlockedLevelAtStartEvent";

Controller Controller::instance;

// ------------------------------------------------------------------ The record

static void forFields(auto& user, auto visit) {
    // Reading and writing share this list, so a field added here goes both ways. The names are the
    // save format: a field that isn't found under its name keeps its default.
    visit("UserID", user.UserID);
    visit("DisplayName", user.DisplayName);
    visit("Avtar", user.Avtar);
    visit("Frame", user.Frame);
    visit("StartScore", user.StartScore);
    visit("RoundScore", user.ReachScore);
    visit("IsClaimed", user.IsClaimed);
    visit("LevelTime", user.LevelTime);
}

BonusLevelUsersClass BonusLevelUsersClass::read(const std::string& text) {
    const Json saved = parseJson(text);
    BonusLevelUsersClass record{checkedMoment(saved.at("StartDate")), saved.at("CurrentUserID"), {}};
    for (const Json& entry : saved.at("eventGrpUsers"))
        forFields(record.eventGrpUsers.emplace_back(),
                  [&](const char* name, auto& field) { field = entry.value(name, field); });
    if (record.eventGrpUsers.empty()) throw std::invalid_argument("nobody takes part");
    return record;
}

std::string BonusLevelUsersClass::text() const {
    Json users = Json::array();
    for (const BonusLevelUser& user : eventGrpUsers) {
        Json& entry = users.emplace_back();
        forFields(user, [&](const char* name, auto& field) { entry[name] = field; });
    }
    return jsonText({{"StartDate", StartDate},
                     {"CurrentUserID", CurrentUserID},
                     {"PlayTimeAtStartTime", 0},
                     {"BaseTime", 0},
                     {"eventGrpUsers", users}});
}

bool Controller::load() {
    using enum OnlineEventState;
    // Emptied first, so that a failed read leaves no earlier record behind. The reference is to
    // the member itself, which HasClaimAvailable below reads.
    auto& record = bonusLevelUsersClass = std::nullopt;
    readRecord(DBKeys::BonusLevelDataKey.c_str(), "BonusLevel", false,
               [&](const std::string& text) { record = BonusLevelUsersClass::read(text); });
    if (record && record->CurrentUserID != CurrentUser::loginId()) {
        SPrefs::DeleteKey(DBKeys::BonusLevelDataKey);
        record.reset();
    }
    if (!record) return false;
    // A record from another run is judged by the scores it was saved with; once it is Win or Loss,
    // further loads leave that alone.
    if (isOfThisRun(event, record->StartDate))
        eventState = EventSchedule::IsEventUnlockedAndActive(event) ? Running : NotActivate;
    else if (eventState == NotActivate || eventState == Running)
        eventState = HasClaimAvailable(record->CurrentUserID) ? Win : Loss;
    return true;
}

void Controller::SaveDataKey() {
    // After ClearDataKey there is no record, so nothing is written here and only the update of the
    // player's cloud record remains.
    if (bonusLevelUsersClass) saveRecord(DBKeys::BonusLevelDataKey.c_str(), bonusLevelUsersClass->text());
    if (CurrentUser::IsInitialize()) UserManager::UpdatedUserIfRequire();
}

// The game has grown since the last competition: the rounds count from the first again.
static void resetRoundsIfGameGrew() {
    // When the stored level is 300 and the highest is now 320, the round counter is dropped and
    // 320 noted. BonusLevelEndOnRound becomes -1, which no positive score equals, so
    // hasPlayedRound then asks for just one round.
    if (!SPrefs::HasKey(levelAtStartKey) || SPrefs::GetInt(levelAtStartKey) == highestLevel()) return;
    SPrefs::DeleteKey(Rounds::currentLevelKey);
    MyDB::SETDATA(DBKeys::BonusLevelEndOnRound, -1);
    SPrefs::SetInt(levelAtStartKey, highestLevel());
}

void Controller::ClearDataKey() {
    resetRoundsIfGameGrew();
    SPrefs::DeleteKey(DBKeys::BonusLevelDataKey);
    bonusLevelUsersClass.reset();
    IsNewRecord = true;
    hasClaimRewardAvailable = IsTestFinished = false;
    Runs::goOn(event);
}

void Controller::ResetCurrentWeekData() {
    // Has to come before ClearDataKey, which sets this to -1 if the game has grown; the other way
    // round, that reset would be overwritten.
    MyDB::SETDATA(DBKeys::BonusLevelEndOnRound, Rounds::GetCurrentScore());
    ClearDataKey();
    SaveDataKey();
}

void Controller::_Cheat_ClearDataKey() {
    SPrefs::DeleteKey(Rounds::currentLevelKey);
    MyDB::SETDATA(DBKeys::BonusLevelEndOnRound, -1);
    ClearDataKey();
    SaveDataKey();
}

// ------------------------------------------------------------------ Joining

bool Controller::hasPlayedRound() {
    // After a contest settled at 12, a score of 12 gives false and 13 gives true.
    const int score = Rounds::GetCurrentScore();
    return score > 0 && score != SPrefs::GetInt(DBKeys::BonusLevelEndOnRound);
}

std::vector<int> Controller::GetBotTimers(int TotalTimers) {
    constexpr int shortestLevel = 60;
    const int usual = GlobalVariable::BotScoreIncreaseBaseTimer();
    // A base of 45 is raised to 60, one of 90 stays.
    return BotHandler::GetBotTimersNew(TotalTimers, randomInt(30, 60), std::max(usual, shortestLevel));
}

void Controller::NewSetUp(const LBUserDetail& player) {
    load() ? UpdatedMembers() : ActivateBonuslLevel(player);
    if (const int place = GetRank(player.ID); place >= 0) YourRank = place + 1;
    SaveDataKey();
    IsNewRecord = SetBonusLevelQuote();
    hasClaimRewardAvailable = HasClaimAvailable(player.ID);
}

// The round that let the player in counts.
void Controller::ActivateBonuslLevel(const LBUserDetail& player) {
    resetRoundsIfGameGrew();
    auto& users = bonusLevelUsersClass.emplace(GameUtilities::Now().ticks, player.ID).eventGrpUsers;
    // With 13 rounds won at joining, StartScore is 12 and ReachScore 1; at 15 rounds
    // UpdatedMembers makes it 3.
    users.push_back({{.UserID = player.ID,
                      .DisplayName = player.DisplayName,
                      .Avtar = player.AvtarPic,
                      .Frame = player.AvtarFrame,
                      .StartScore = Rounds::GetCurrentScore() - 1,
                      .ReachScore = 1}});
    const std::vector<int> paces = GetBotTimers(seats);
    // Seat 0 is the player, so the bots begin with the second pace.
    for (size_t seat = 1; seat < paces.size(); ++seat)
        BotHandler::GenerateBotData(users.emplace_back(), paces[seat], 0, 1);
    BotHandler::tellApart(users);
    eventState = OnlineEventState::Running;
    SPrefs::SetInt(levelAtStartKey, highestLevel());
}

// ------------------------------------------------------------------ Scores and places

static DateTime endOf(const BonusLevelUsersClass& record) {
    return EventSchedule::endOfRun(Controller::event, DateTime{record.StartDate});
}

// Takes 64 bits so that the callers' sums can't overflow before they are clamped. A counter that
// was reset below StartScore, say 3 - 12 = -9, gives 1.
static int bounded(int64_t score) { return int(std::clamp<int64_t>(score, 1, INT_MAX)); }

// A competition that is over doesn't count it.
void Controller::roundWon() {
    if (!load()) return;
    if (GameUtilities::Now() < endOf(*bonusLevelUsersClass)) return MyDB::Count(wonKey);
    // Raising StartScore cancels the late round out: 15 - 12 = 3 becomes 16 - 13 = 3. Within the
    // week the record needs no change, as UpdatedMembers takes the rounds from the save.
    for (BonusLevelUser& user : bonusLevelUsersClass->eventGrpUsers)
        if (user.UserID == bonusLevelUsersClass->CurrentUserID) ++user.StartScore;
    saveRecord(DBKeys::BonusLevelDataKey.c_str(), bonusLevelUsersClass->text());
}

// The player's rounds are taken from the save, which is ahead of their document after a win.
void Controller::UpdatedMembers() {
    for (BonusLevelUser& user : bonusLevelUsersClass->eventGrpUsers)
        if (user.UserID == bonusLevelUsersClass->CurrentUserID)
            user.ReachScore = bounded(int64_t(Rounds::GetCurrentScore()) - user.StartScore);
    UpdateBotScore();
}

// In seconds. stepsOnBoard and UpdateBotScore have to use the same value, or the board's redraws
// would no longer go with the changes in the scores.
static constexpr int botsPlayFor = 8 * 3600;

double Controller::elapsed() const {
    const DateTime began{bonusLevelUsersClass->StartDate};
    // Stops at the end of the record's own week, so the bots' scores are the same however late the
    // claim comes.
    return (std::min(GameUtilities::Now(), endOf(*bonusLevelUsersClass)) - began).inSeconds();
}

int Controller::stepsOnBoard() const {
    return bonusLevelUsersClass ? BotHandler::stepsOnBoard(bonusLevelUsersClass->eventGrpUsers, elapsed(), botsPlayFor)
                                : 0;
}

// Each has a few rounds of its own on top, always the same: what the board shows is what the claim finds.
void Controller::UpdateBotScore() {
    constexpr int mostOnTop = 4;
    for (BonusLevelUser& user : bonusLevelUsersClass->eventGrpUsers) {
        if (!user.isBot() || user.UserID == bonusLevelUsersClass->CurrentUserID) continue;
        const int rounds = BotHandler::GetBotScore(elapsed(), user.LevelTime, botsPlayFor);
        // A LevelTime of 95 gives 95 % 4 = 3 on top, so 5 rounds from a start of 0 make 0 + 5 + 1
        // + 3 = 9. Before a bot's first round nothing is added on top.
        const int onTop = rounds >= 1 ? user.LevelTime % mostOnTop : 0;
        user.ReachScore = bounded(int64_t(user.StartScore) + rounds + 1 + onTop);
    }
}

std::vector<BonusLevelUser> Controller::GetSortedParticipantDatas() const {
    if (!bonusLevelUsersClass) return {};
    auto users = bonusLevelUsersClass->eventGrpUsers;
    // Sorts a copy, since the record keeps the player first. Being stable, the sort puts the
    // player ahead of bots with the same score.
    std::ranges::stable_sort(users, std::greater(), &BonusLevelUser::RoundScore);
    return users;
}

int Controller::GetRank(const std::string& userId) const {
    const auto users = GetSortedParticipantDatas();
    const auto found = std::ranges::find(users, userId, &BonusLevelUser::UserID);
    return found == users.end() ? -1 : int(found - users.begin());
}

bool Controller::SetBonusLevelQuote() const {
    // Also true without a record, so whoever asks for a finished week has to load first.
    return !bonusLevelUsersClass || (isOfThisRun(event, bonusLevelUsersClass->StartDate) && !IsTestFinished);
}

bool Controller::HasClaimAvailable(const std::string& userId) const {
    const int place = GetRank(userId);
    // The tests on place come before the indexing, which -1 would break. With three prizes, places
    // 0 to 2 can claim.
    return !SetBonusLevelQuote() && place >= 0 && place < std::ssize(prizes()) &&
           GetSortedParticipantDatas()[size_t(place)].RoundScore() >= 1;
}

// By the scores of now, which the board will show too; nothing is saved.
bool Controller::HasNewsFeedClaim() {
    if (!load()) return false;
    UpdatedMembers();
    return HasClaimAvailable(CurrentUser::loginId());
}
