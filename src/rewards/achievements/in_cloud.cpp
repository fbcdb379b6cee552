// The achievements in the cloud's save, and their copy in the player's record.
#include "accounts/save_merge.h"
#include "accounts/saved_keys.h"
#include "rewards/achievements.h"

using Store = AchievementStaticClass;

// The three texts in the loop are built alike, as record and text, and marked as shown.
static std::vector<SavedKey> savedTexts() {
    std::vector<SavedKey> values;
    for (const char* key : {Store::AchievementDataKey, Store::ProgressDateDictKey, Store::TotalTrucksUpgardedKey})
        values.push_back(SavedKey{key, SavedKey::record, SavedKey::text}.shown());
    // The progress dictionary also carries everyEntry and atStake, so it stands apart from the
    // loop above.
    values.push_back(SavedKey{Store::ProgressDictKey, SavedKey::record, SavedKey::text}
                         .shown()
                         .adding(SavedKey::everyEntry)
                         .atStake());
    // Whether the popup or the hint has been met is saved as a flag under seen, not as part of the
    // record.
    for (const char* shown : {"IsFirstTimeOpenAchievementPopup", "AchievementsHint"})
        values.push_back({shown, SavedKey::seen, SavedKey::flag});
    values.push_back({"AlreadyAchievedStringsKey", SavedKey::seen, SavedKey::text});
    return values;
}
static const SavedKeys saved{savedTexts()};
// Held in a static for the whole run, so that Reload is called whenever tookOver fires.
static const Listening merged = SaveMerge::tookOver.add(Store::Reload);
