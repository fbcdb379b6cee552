/*
 * Runs a duel from one saved record, from which both scores and the state are worked out again on
 * demand. load() fetches the record, UpdateScore() brings it up to the clock and the saved point
 * counter, and look() does both in that order. startDuel() writes a new record, and endDuel()
 * settles or removes it. UpdateBotScore() and UpdateCurrentScore() use the record directly, so
 * their callers first make sure that there is one.
 */
#include "team_events/lightning_clash/duel.h"

#include <climits>

#include "accounts/runs.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/time/named_timers.h"
#include "core/time/saved_moment.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "team_cloud/users/user_manager.h"

JSON_FIELDS(LightningClashUser, UserID, DisplayName, Avtar, Frame, StartScore, ReachScore, Rank, LevelTime)
JSON_FIELDS(LightningClashUsersClass, StartDate, End30MinTime, TotalMinutes, IsClaimed, CurrentUser, OpponentUser,
            PlayTimeAtStartTime, BaseTime)

using Duel = LightningClashController;
using enum OnlineEventState;

Duel Duel::instance;

LightningClash_Scriptable LightningClash_Scriptable::read() {
    LightningClash_Scriptable settings;
    if (const Prizes prizes = readPrizes(Duel::event); !prizes.empty()) settings.RewardsList = prizes.front();
    Resources::use(contestAsset(Duel::event, "prizes"), [&](const Json& table) {
        settings.PlayBackTimerTime = table.value("minutes", settings.PlayBackTimerTime);
    });
    return settings;
}

// ------------------------------------------------------------------ The record

bool Duel::load() {
    // Emptied first, so that a read that stores nothing makes load() false instead of leaving the
    // previous duel in memory.
    record.reset();
    readRecord(DBKeys::LightningClashDataKey, "LightningClash", false, [this](const std::string& text) {
        const auto saved = parseJson(text).get<LightningClashUsersClass>();
        checkedMoment(saved.StartDate);
        checkedMoment(saved.End30MinTime);
        if (saved.OpponentUser.LevelTime <= 0) throw std::invalid_argument("the opponent has no pace");
        if (saved.CurrentUser.isPlayer()) record = saved;
    });
    return record.has_value();
}

void Duel::SaveDataKey() const {
    if (record) saveRecord(DBKeys::LightningClashDataKey, jsonText(*record));
}

bool Duel::IsActivateOnceInAWeek() { return isOfThisRun(event, savedTicks(lastStartKey)); }

bool Duel::startDuel() {
    const int price = IsActivateOnceInAWeek() ? fee : 0;
    if (SPrefs::GetInt(DBKeys::GameTotalCoins) < price) return false;
    const DateTime now = GameUtilities::Now();
    // Written after the price has been worked out: from here on IsActivateOnceInAWeek() finds a
    // duel in this run, and the next one costs the fee.
    SPrefs::SetString(lastStartKey, std::to_string(now.ticks));
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, -price);
    Runs::begin(event, now);
    SPrefs::DeleteKey(DBKeys::LightningClashScore);
    UserManager::UpdatedUserIfRequire();

    const int minutes = LightningClash_Scriptable::read().PlayBackTimerTime;
    // A 30 minute duel begun at 12:00:07.4 ends at 12:30:07.0, so it is short by the begun part of
    // a second.
    const TimeSpan begunSecond{now.ticks % TimeSpan::perSecond};  // the countdown ticks with the clock
    const DateTime end = now - begunSecond + TimeSpan::minutes(minutes);
    const int base = GlobalVariable::BotScoreIncreaseBaseTimer(), slower = randomInt(20, 55);
    // PlayTimeAtStartTime is slower + base, say 30 + 10 = 40, and the popup shows it as the
    // player's pace.
    record = {now.ticks, end.ticks, minutes, false, {}, {}, slower + base, base};
    record->CurrentUser.UserID = StaticGameVariables::GuestID;
    BotHandler::GenerateBotData(record->OpponentUser, BotHandler::GetBotTimersNew(1, slower, base).front(), 0, 0);
    SPrefs::SetString(endKey, std::to_string(record->End30MinTime));
    IsSet = true;
    UpdateScore();
    SaveDataKey();
    return true;
}

void Duel::endDuel() {
    if (eventState == Win && !isOfThisRun(event, record->StartDate)) {
        SPrefs::DeleteKey(endKey);
        SPrefs::DeleteKey(DBKeys::LightningClashDataKey);
        record.reset();
    } else if (record) {
        // The record stays in the save, but with an end of 0 isOn() is false, and so are
        // IsStartTimerOver() and IsWin().
        record->End30MinTime = 0;
        SaveDataKey();
    }
    eventState = NotActivate;
}

// ------------------------------------------------------------------ Scores

void Duel::UpdateBotScore() {
    const DateTime until = std::min(GameUtilities::Now(), DateTime{record->End30MinTime});
    LightningClashUser& bot = record->OpponentUser;
    const int steps =
        BotHandler::GetBotScore((until - DateTime{record->StartDate}).inSeconds(), bot.LevelTime, INT_MAX);
    // 95 steps still give 80 points. The lower bound matters once endDuel() has set the end to 0:
    // the time since the start is then negative, and the score must not fall below StartScore.
    bot.ReachScore = bot.StartScore + std::clamp(steps, 0, mostBotPoints);
}

void Duel::UpdateCurrentScore() {
    const LBUserDetail user = localPlayer();
    LightningClashUser& player = record->CurrentUser;
    player.DisplayName = user.DisplayName == GameUtilities::GetPlayerLoginName({}) ? "You" : user.DisplayName;
    player.Avtar = user.AvtarPic;
    player.Frame = user.AvtarFrame;
    player.ReachScore = SPrefs::GetInt(DBKeys::LightningClashScore);
    // When the saved counter has fallen below the start, say 1 against 3, the start moves down to
    // 1, so later wins count at once.
    if (player.ReachScore >= player.StartScore) return;
    player.StartScore = player.ReachScore;
    SaveDataKey();
}

void Duel::UpdateScore() {
    if (record) {
        UpdateBotScore();
        UpdateCurrentScore();
    }
    // The order matters: a won duel also has its time over, so Win is asked before Loss, and
    // isOn() stays true after the bell, so Running comes after both. Without a record the state is
    // NotActivate.
    eventState = IsWin() ? Win : IsStartTimerOver() ? Loss : isOn() ? Running : NotActivate;
}

std::pair<OnlineEventState, int> Duel::look() {
    load();
    UpdateScore();
    return {eventState, CurrentScore()};
}

float Duel::ropeAt(int player, int bot) {
    // No points on either side give .5, 2 against 3 give .4, and 3 against 1 would give .75 but is
    // held at .7.
    const float all = float(player) + float(bot);
    return all < 1 ? .5f : std::clamp(float(player) / all, .3f, .7f);
}

// ------------------------------------------------------------------ The result

// The record's own end serves when the other has been lost, or the duel would never be over.
TimeSpan Duel::timeLeft() const {
    const int64_t end = savedTicks(endKey);
    return DateTime{end ? end : record->End30MinTime} - GameUtilities::Now();
}

// Also when the clock has been set back.
bool Duel::IsStartTimerOver() const {
    if (!isOn()) return false;
    const double left = timeLeft().inMinutes();
    // More time left than the duel lasts means a changed clock. With a tolerance of 5 minutes,
    // say, 36 left of 30 count as over.
    return left <= 0 || left >= record->TotalMinutes + GlobalTimerScript::betweenDevices.inMinutes();
}

bool Duel::IsWin() const { return IsStartTimerOver() && CurrentScore() > OppponentScore(); }

// Brings the scores up to date but leaves eventState alone, so a badge can ask without changing
// the state the popup works with.
bool Duel::HasNewsFeedClaim() {
    if (!load()) return false;
    UpdateBotScore();
    UpdateCurrentScore();
    return HasClaimAvailable();
}
