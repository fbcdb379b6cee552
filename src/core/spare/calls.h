// What could be asked of the save, the texts, the clocks and the device, and told them. Nobody does.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/save/progress_records.h"
#include "core/services/analytics.h"
#include "core/services/notifications.h"
#include "core/services/web_cache.h"
#include "core/state/play_state.h"
#include "core/state/reward.h"
#include "core/telemetry/ads.h"
#include "core/text_sound/localisation.h"
#include "core/text_sound/localised_text.h"
#include "core/time/named_timers.h"
#include "core/time/stored_countdown.h"
#include "platform/doors/region.h"

namespace collecting {
struct Boosters;
}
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
void ChangeLanguage(LocalizationManager& texts, const std::string& code);  // from the next frame on
bool LoadAllPartialTranslations(LocalizationManager& texts);
inline void RemoveOnTextRefreshed(MultiLanguage_TextSet& text, Listening call) { text.OnTextRefreshed.remove(call); }
inline void ClearAllEvents(MultiLanguage_TextSet& text) { text.OnTextRefreshed.clear(); }
void FindWordKey(const Translation& texts, const std::string& word);  // tells the log what it means
inline void LanguageChanged(MultiLanguage_TextSet& text) { text.RefreshLabel(); }
std::string GetRewardPostFix(RewardType type);  // "M" for what is counted in minutes
std::optional<Region> GetCultureInfoFromISOCurrencyCode(const std::string& currency);

// --- Clocks
TimeSpan GetTimer24();                           // until midnight; the seconds run from 60 to 1
std::string GetTimerText(std::string_view key);  // "02:30 ", the minutes and seconds; "00" when it is over
bool HasStartTime(std::string_view key);         // of a named timer
DateTime GetStartTime(std::string_view key);     // now, when it has none
void SetStartTime(std::string_view key);
void AddInExistingTimer(EventButtonTimer& timer, float seconds, float minutes, float hours, float days);

// Of a moment in ticks; 0 is none.
bool CheckIsCurrentDay(int64_t ticks);
bool CheckIsCurrentWeek(int64_t ticks);  // since Sunday. On a Sunday still the past week
bool CheckIsCurrentMonth(int64_t ticks);
bool CheckIsActiveDay(int StartDay, int EndDay);  // today is one of these days of the week; 0 is Sunday, which ends it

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
struct ValueBucket {
    int lowerRange = 0, upperRange = 0;
    bool IsValueInRange(int value) const { return lowerRange <= value && value <= upperRange; }
};
struct ValueBucketList {
    std::vector<ValueBucket> valueBucketLists;
    int GetBucketList(int value) const;  // counted from 1; the last one for what lies in none
};
std::pair<int, int> GetTimeMinMaxIndex(int index, int maxCount);  // the five that it is one of
// "{TotalCoin-12},", for a restaurant's record as a text.
std::string GetBracketFormatsFor(std::string_view caption, std::string_view value);
std::string GetBracketFormatsFor(std::string_view caption, const std::vector<std::pair<int, std::string>>& values);
std::string GetBracketFormatsFor(std::string_view caption, const collecting::Boosters& boosters);
std::string FileterStringForUnWantedSymbols(std::string text);  // without the commas that separate nothing
void FetchComplete(bool completed);                             // the remote configuration, which nobody fetches

// --- The device
class GameNotification : public First<GameNotification> {};
inline void ClearImageCache(const DownloadImageCacher& pictures) { pictures.clear(); }
inline void ClearTextCache(const DownloadTextCacher& texts) { texts.clear(); }
// At that time, without a place among the reminders.
void AssignNotActiveNotification(LocalNotificationManager& reminders, std::string title, std::string text,
                                 NotificationChannelId channel, DateTime fireTime);
void ClearNotificationChannel(NotificationChannelId channel);
void CheckForInstaCook(engine::AudioSource& source);  // sounds faster while that booster cooks
std::string ColorToHex(engine::Color color);          // "FF8000"
bool IsLowerEndDevice();
bool IsIAPInitialized();
float EaseInQuart(float start, float end, float value);
float GetClipTime(const Animator& animator, std::string_view clip);  // seconds
