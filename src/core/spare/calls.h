// What could be asked of the save, the texts, the clocks and the device, and told them. Nobody does.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/save/progress_records.h"
#include "core/services/analytics.h"
#include "core/services/notifications.h"
#include "core/state/play_state.h"
#include "core/state/reward.h"
#include "core/telemetry/ads.h"
#include "core/text_sound/localisation.h"
#include "core/text_sound/localised_text.h"
#include "core/time/named_timers.h"
#include "core/time/stored_countdown.h"
#include "platform/doors/region.h"

namespace engine {
class Animator;
class AudioSource;
}  // namespace engine

// --- The save
inline int GetTotalUpgradeCount(const UpgradeData& data) { return int(data.upgradesInfo.size()); }
void UpgradeUnlocked(int restaurant, std::string item);  // in memory: write it with SaveUnlockedItems
int GetTotalStars();
bool HasLevelCompleteKey(int level, int subLevel);
void AddRegistryOfWatchAdFailed(WatchAdTypes placement, const std::string& failure);  // only for the log

// --- Texts
std::vector<std::string> GetKeysWithPrefix(const Translation& texts, std::string_view prefix);
std::vector<std::string> GetLanguageCodes(LocalizationManager& texts);
bool LoadAllPartialTranslations(LocalizationManager& texts);
inline void ClearAllEvents(MultiLanguage_TextSet& text) { text.OnTextRefreshed.clear(); }
std::string GetRewardPostFix(RewardType type);  // "M" for what is counted in minutes
std::optional<Region> GetCultureInfoFromISOCurrencyCode(const std::string& currency);

// --- Clocks
TimeSpan GetTimer24();  // until midnight; the seconds run from 60 to 1
void AddInExistingTimer(EventButtonTimer& timer, float seconds, float minutes, float hours, float days);

// --- Rewards, and the play
inline bool IsRemoteAcces(const RewardDataType& reward) { return reward.remoteConfigType != RewardConfigType::Default; }
inline int GetDiamondsValue(const AlwaysAliveScript& play) { return play.SubLevel == 3 ? 2 : 1; }

// --- What the makers hear, or would
void LogEvent_FirstLevelEntry(AnalyticsEvents& events, int restaurant, int level, int subLevel);
inline void LogEvent_WatchAd(AnalyticsEvents&, int, int, int, int /*achieved*/) {}
inline void LogEvent_UpgradeCoinsGemsTruckComplete(AnalyticsEvents&, int /*restaurant*/) {}
inline void LogEvent_TruckCompleteBuckets(AnalyticsEvents&, int /*restaurant*/) {}
inline void LogEvent_GameplayTime(AnalyticsEvents&, int /*minutes*/) {}
inline void LogEvent_UserWatchAd(AnalyticsEvents&, int /*count*/) {}
void FetchComplete(bool completed);  // the remote configuration, which nobody fetches

// --- The device
void ClearNotificationChannel(NotificationChannelId channel);
void CheckForInstaCook(engine::AudioSource& source);  // sounds faster while that booster cooks
std::string ColorToHex(engine::Color color);          // "FF8000"
bool IsLowerEndDevice();
bool IsIAPInitialized();
float EaseInQuart(float start, float end, float value);
float GetClipTime(const Animator& animator, std::string_view clip);  // seconds
