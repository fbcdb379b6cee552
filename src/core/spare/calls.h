// What could be asked of the save, the texts, the clocks and the device, and told them. Nobody does.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/save/progress_records.h"
#include "core/telemetry/ads.h"
#include "core/text_sound/localisation.h"
#include "core/text_sound/localised_text.h"
#include "core/time/named_timers.h"
#include "core/time/stored_countdown.h"
#include "platform/doors/region.h"

enum class RewardType : int;
namespace engine {
class Animator;
}

// --- The save
inline int GetTotalUpgradeCount(const UpgradeData& data) { return int(data.upgradesInfo.size()); }
void UpgradeUnlocked(int restaurant, std::string item);  // in memory: write it with SaveUnlockedItems
int GetTotalStars();
bool HasLevelCompleteKey(int level, int subLevel);
void AddRegistryOfWatchAdFailed(WatchAdTypes placement, const std::string& failure);  // only for the log

// --- Texts
std::vector<std::string> GetKeysWithPrefix(const Translation& texts, std::string_view prefix);
bool LoadAllPartialTranslations(LocalizationManager& texts);
inline void ClearAllEvents(MultiLanguage_TextSet& text) { text.OnTextRefreshed.clear(); }
std::string GetRewardPostFix(RewardType type);  // "M" for what is counted in minutes
std::optional<Region> GetCultureInfoFromISOCurrencyCode(const std::string& currency);

// --- Clocks
TimeSpan GetTimer24();  // until midnight; the seconds run from 60 to 1
void AddInExistingTimer(EventButtonTimer& timer, float seconds, float minutes, float hours, float days);

// --- The device
bool IsLowerEndDevice();
bool IsIAPInitialized();
float EaseInQuart(float start, float end, float value);
float GetClipTime(const Animator& animator, std::string_view clip);  // seconds
