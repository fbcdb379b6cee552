// The achievements in the cloud's save, and their copy in the player's record.
#include <array>

#include "accounts/save_merge.h"
#include "core/save/secure_store.h"
#include "rewards/achievements.h"
#include "team_cloud/documents/account_values.h"
#include "team_cloud/users/reconciliation.h"

static constexpr std::array texts{"AchievementDataKey", "ProgressDictKey", "ProgressDateDictKey",
                                  "TotalTrucksUpgardedKey"};

static std::vector<AccountValue> savedTexts() {
    std::vector<AccountValue> values;
    for (const char* key : texts) values.push_back({.key = key, .type = SavedKey::text, .kind = SavedKey::record});
    values[1].sum = SavedKey::everyEntry;
    for (const char* shown : {"IsFirstTimeOpenAchievementPopup", "AchievementsHint"})
        values.push_back(AccountValue::own(shown, SavedKey::flag, SavedKey::seen));
    values.push_back(AccountValue::own("AlreadyAchievedStringsKey", SavedKey::text, SavedKey::seen));
    return values;
}
static const AccountValues saved{savedTexts()};
static const Listening merged = SaveMerge::tookOver.add(AchievementStaticClass::Reload);

// Older games stored these texts with a backslash before every quotation mark.
static std::string unescaped(const std::string& text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) plain += text[i] == '\\' && i + 1 < text.size() ? text[++i] : text[i];
    return plain;
}

// A device takes the cloud's achievements once; from then on its own go there. At the first level it keeps none, so
// it would lose what it took and later send nothing in its place.
static bool copyAchievements(LBUserDetail& user) {
    if (!AchievementStaticClass::IsUnlocked()) return false;
    constexpr const char* marker = "FirstTimeSavedAchievementData_OnServer";
    const bool inCloud = !user.AchievementDataKey.empty();
    if (!inCloud && !SPrefs::HasKey("AchievementDataKey")) return false;
    const bool restores = inCloud && !SPrefs::HasKey(marker) && !SaveMerge::settles("ProgressDictKey");
    bool changed = false;
    for (const char* key : texts) {
        std::string& field = *std::get<std::string*>(user.field(key));
        if (restores)
            SPrefs::SetString(key, unescaped(field));
        else if (!inCloud || SPrefs::HasKey(key)) {
            const std::string own = unescaped(SPrefs::GetString(key));
            changed |= std::exchange(field, own) != own;
        }
    }
    SPrefs::SetInt(marker, 1);
    if (restores) AchievementStaticClass::Reload();
    return changed;
}
static const OwnReconciliation achievements{copyAchievements};
