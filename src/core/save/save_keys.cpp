/*
 * Answers whether a restaurant beyond the shipped ones has been downloaded anew on the one app
 * version that asks for it, and gives two values worked out from saved play.
 */
#include "core/save/save_keys.h"

#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/progress.h"
#include "core/time/play_time.h"
#include "platform/doors/device.h"

// Restaurants beyond the shipped ones need a new download on this version only.
static bool mustBeDownloadedAnew(int restaurant) {
    return restaurant > DBKeys::TrucksAvailableInLocal && Device::appVersion() == DBKeys::ForceFullyTruckUpdateVersion;
}
static std::string downloadMark(int restaurant) {
    // Restaurant 6 gives ForceFullyTruck_6_2.1.4.
    return DBKeys::ForceFullyTruck_ + std::to_string(restaurant) + "_" + DBKeys::ForceFullyTruckUpdateVersion;
}

bool DBKeys::IsAutoNextLevelComplete() { return highestLevel() <= levelToAutoNext; }

bool DBKeys::IsNewTruck_Bundle_Download_OnCurrentVersion(int restaurant) {
    // True where no new download is asked for, so callers needn't know the rule.
    if (!mustBeDownloadedAnew(restaurant)) return true;
    DebugClass::DebugNormalMessage("CheckTruck: " + std::to_string(restaurant));
    return SPrefs::HasKey(downloadMark(restaurant));
}
void DBKeys::SetNewTruck_Bundle_Download_OnCurrentVersion(int restaurant) {
    if (mustBeDownloadedAnew(restaurant)) SPrefs::SetBool(downloadMark(restaurant), true);
}

int GlobalVariable::BotScoreIncreaseBaseTimer() {
    // The middle of the two times: 40 and 80 give 60.
    return (GameTimeRecord::GetUserMinLevelPlayedTime() + GameTimeRecord::GetUserMaxLevelPlayedTime()) / 2;
}
