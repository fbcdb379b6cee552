/*
 * Counts seconds of play in count, a routine that wakes once per real second and adds one while
 * isClick is set. onFrame sets that flag on a tap and clears it once IdleTimer has run out, so a
 * long idle spell isn't counted. The minutes reached go to the save through
 * StaticPlayTimeRewardsData.
 */
#include "core/time/play_time.h"

#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/state/game_events.h"
#include "core/time/play_time_rewards.h"
#include "core/time/server_clock.h"
#include "platform/ui/input.h"

int GameTimeRecord::GetUserMinLevelPlayedTime() { return SPrefs::GetInt(MinPlayTimeKey); }
int GameTimeRecord::GetUserMaxLevelPlayedTime() { return SPrefs::GetInt(MaxPlayTimeKey); }
void GameTimeRecord::SetUserMinLevelPlayedTime(int seconds) {
    int stored = GetUserMinLevelPlayedTime();
    // A stored 0 means no record yet, so the first time is taken whatever it is: 40 is stored,
    // then 55 leaves it and 30 replaces it.
    if (stored == 0 || seconds < stored) SPrefs::SetInt(MinPlayTimeKey, seconds);
    MinPlayTimeValue = GetUserMinLevelPlayedTime();
}
void GameTimeRecord::SetUserMaxLevelPlayedTime(int seconds) {
    int stored = GetUserMaxLevelPlayedTime();
    if (stored == 0 || seconds > stored) SPrefs::SetInt(MaxPlayTimeKey, seconds);
    MaxPlayTimeValue = GetUserMaxLevelPlayedTime();
}

void GameTimeRecord::ResetGame() {
    TimeSinceStart = LastSessionTime = StaticPlayTimeRewardsData::playTimeUnlockTime = 0;
    StaticPlayTimeRewardsData::IsInitialized = false;
}

void GameTimeRecord::onWake() {
    if (Instance != this) return node().destroy();
    Scenes::keep(node());
    listening_.add(GameDelegates::deleteUserDataInvoke, ResetGame);
    listening_.add(ServerTimeCheckController::wakes, [](auto absence) {
        if (absence != ServerTimeCheckController::nap) ResetGame();
    });
    MinPlayTimeValue = GetUserMinLevelPlayedTime();
    MaxPlayTimeValue = GetUserMaxLevelPlayedTime();
}
void GameTimeRecord::onStart() { run(count()); }
void GameTimeRecord::onQuit() {
    stopRoutines();
    if (AnalyticsEvents::Instance) AnalyticsEvents::Instance->LogEvent_User_Played_Min(TimeInMin());
}

void GameTimeRecord::wakeUp() {
    isClick = true;
    IdleTimer = IdleMaxTimeDuration;
}

Routine GameTimeRecord::count() {
    co_await realSeconds(3);
    // Read before the loop starts to write the same entry.
    LastSessionTime = StaticPlayTimeRewardsData::GetLastPlayTimeInMin();
    wakeUp();
    while (true) {
        co_await realSeconds(1);
        if (!isClick) continue;
        ++TimeSinceStart;
        // With 400 seconds counted and the clock begun at 100, this gives 300 / 60 = 5 minutes; a
        // value not above the stored one changes nothing.
        StaticPlayTimeRewardsData::SetLastPlayTime((TimeSinceStart - StaticPlayTimeRewardsData::playTimeUnlockTime) /
                                                   60);
    }
}

void GameTimeRecord::onFrame() {
    if (Input::down()) return wakeUp();
    IdleTimer -= gameDelta();
    if (IdleTimer <= 0) isClick = false;
}
