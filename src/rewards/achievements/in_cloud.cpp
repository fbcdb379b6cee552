// The achievements in the cloud's save, and their copy in the player's record.
#include "accounts/save_merge.h"
#include "rewards/achievements.h"
#include "team_cloud/documents/account_values.h"

using Store = AchievementStaticClass;

static std::vector<AccountValue> savedTexts() {
    std::vector<AccountValue> values;
    for (const char* key : {Store::AchievementDataKey, Store::ProgressDateDictKey, Store::TotalTrucksUpgardedKey})
        values.push_back(AccountValue::record(key).merging(SavedKey::record));
    values.push_back(
        AccountValue::record(Store::ProgressDictKey).merging(SavedKey::record).adding(SavedKey::everyEntry));
    for (const char* shown : {"IsFirstTimeOpenAchievementPopup", "AchievementsHint"})
        values.push_back(AccountValue::own(shown, SavedKey::flag, SavedKey::seen));
    values.push_back(AccountValue::own("AlreadyAchievedStringsKey", SavedKey::text, SavedKey::seen));
    return values;
}
static const AccountValues saved{savedTexts()};
static const Listening merged = SaveMerge::tookOver.add(Store::Reload);
