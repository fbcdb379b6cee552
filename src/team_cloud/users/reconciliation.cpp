#include "team_cloud/users/reconciliation.h"

#include <variant>

#include "accounts/save_merge.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/time/event_schedule.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "rewards/achievements.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/users/user_manager.h"

using Platform = StaticGameVariables::SignInPlatform;

namespace {

using User = LBUserDetail;

// When a value of the save that differs goes into the record.
enum class Copy { never, always, ifGreater, ifSaved, ifFilled, onlyOnce, ifSocial, ifReadableElseDropped, unlessHeld };
// When the record's value goes into the save.
enum class Restore { never, always, ifGreater, ifFilled, ifNotEmpty, ifMissingHere };

struct Rule {
    std::variant<std::string User::*, bool User::*, int User::*, int64_t User::*> field;  // 64 bits are saved as text
    const char* key;
    Copy copy;
    Restore restore = Restore::never;
};

// clang-format off
#define SAME(name) &User::name, #name
#define PASS(fieldEnding, keyEnding) \
    {&User::seasonPassCollectedRewardsIDs##fieldEnding, "seasonPassCollectedRewardsIDs" keyEnding, Copy::ifSaved, Restore::ifFilled}, \
    {&User::seasonPassActiveID##fieldEnding,            "seasonPassActiveID" keyEnding,            Copy::ifSaved, Restore::ifFilled}, \
    {&User::seasonPassPurchaseIDs##fieldEnding,         "seasonPassPurchaseIDs" keyEnding,         Copy::ifSaved, Restore::ifFilled}, \
    {&User::SeasonPassStartTime##fieldEnding,           "seasonPassStartTime" keyEnding,           Copy::ifSaved, Restore::ifFilled}, \
    {&User::SeasonPassCompleteTime##fieldEnding,        "seasonPassCompleteTime" keyEnding,        Copy::ifSaved, Restore::ifFilled}, \
    {&User::seasonPassCollectedKeyCount##fieldEnding,   "seasonPassCollectedKeyCount" keyEnding,   Copy::ifSaved, Restore::ifGreater}

const Rule rules[] = {
    {&User::ReachLevel, "LastHighestLevelUnlocked",    Copy::ifGreater},
    {&User::ReachTruck, "LastTruckUnlocked",           Copy::ifGreater},
    {&User::AvtarPic, "AvtarKey",                      Copy::ifSaved},
    {&User::AvtarFrame, "FrameKey",                    Copy::ifSaved},
    {SAME(CardFound),                                  Copy::always,   Restore::ifGreater},
    {SAME(SetCompleted),                               Copy::always,   Restore::ifGreater},
    {SAME(ZodiacSigns),                                Copy::always,   Restore::always},
    {&User::Slogan, "SloganKey",                       Copy::always,   Restore::ifMissingHere},
    {SAME(Country),                                    Copy::ifFilled},
    {SAME(IsVIP),                                      Copy::ifSaved,  Restore::always},
    {&User::FBUserID, "Facebook",                      Copy::ifSocial},
    {&User::FBProfilePicUrl, "ProfilePicURL",          Copy::ifSaved},
    {SAME(GoogleProfileUrl),                           Copy::ifSaved},
    {SAME(IsSelectFBPhoto),                            Copy::always},
    {SAME(Gender),                                     Copy::ifSaved},
    {SAME(BonusLevelScore),                            Copy::always,   Restore::ifGreater},
    {SAME(BonusLevelEndOnRound),                       Copy::always,   Restore::always},
    {&User::SinceLoginDate, "LoggedInDate",            Copy::onlyOnce},
    {SAME(vipOfferPlayerDataKeyNew),                   Copy::ifFilled, Restore::ifFilled},
    {SAME(TeamTournamentScore),                        Copy::unlessHeld, Restore::ifGreater},
    {SAME(TeamTournamentScore_Date),                   Copy::ifReadableElseDropped},
    {&User::TeamTreasureScore, "TeamTrmScore",         Copy::unlessHeld, Restore::ifGreater},
    {SAME(TeamTreasureScore_Date),                     Copy::ifReadableElseDropped},
    {SAME(KeyLeagueScore),                             Copy::always,   Restore::ifGreater},
    {SAME(SpringScore),                                Copy::always,   Restore::ifGreater},
    {SAME(LikeScore),                                  Copy::always,   Restore::ifGreater},
    {SAME(CarRaceScore),                               Copy::always,   Restore::ifGreater},
    {SAME(LightningClashScore),                        Copy::always,   Restore::ifGreater},
    {&User::GlobalLifetime, "AskHeart_TimerGlobalChat",    Copy::ifSaved},
    {&User::TeamLifeTime, "AskHeart_Timer",                Copy::ifSaved},
    {&User::PlaymateLifetime, "AskHeart_TimerPrivateChat", Copy::ifSaved},
    {SAME(lastHarvestEndDate),                         Copy::ifSaved,  Restore::ifFilled},
    {SAME(BoosterDishHarvestPurchaseDate),             Copy::ifSaved,  Restore::ifFilled},
    {SAME(SpoonDishHarvestPurchaseDate),               Copy::ifSaved,  Restore::ifFilled},
    {SAME(HarvestCurrentProgress),                     Copy::always,   Restore::ifGreater},
    {SAME(HarvestActiveCellID),                        Copy::always,   Restore::ifGreater},
    {SAME(BoosterHarvestActiveCellID),                 Copy::always,   Restore::ifGreater},
    {SAME(SpoonHarvestActiveCellID),                   Copy::always,   Restore::ifGreater},
    {SAME(ChefFortuneData),                            Copy::ifSaved,  Restore::ifFilled},
    {SAME(cookingHarvestSaveData),                     Copy::ifSaved,  Restore::ifFilled},
    {SAME(BonusLevelDataKey),                          Copy::always,   Restore::always},
    {&User::WeeklyContestPrefsDataString, "WeeklyContestDataKey", Copy::always, Restore::ifFilled},
    {SAME(StartDateForChefFortuneEvent),               Copy::always,   Restore::ifNotEmpty},
    {SAME(IsCurretlyRunningChefFortuneEvent),          Copy::always,   Restore::ifNotEmpty},
    {SAME(seasonPasseslevelPlayCount),                 Copy::always,   Restore::ifGreater},
    {SAME(CurrentChangableSeasonPassIndex),            Copy::always,   Restore::ifGreater},
    PASS(, "TZSP"),
    PASS(GemPass, "GMSP"),
    PASS(HalloweenPass, "NSPSP"),
    {SAME(totalSaleOfferCollectedRewardCount),         Copy::always,   Restore::ifGreater},
    {SAME(totalSpoonTreasureCollectedRewardCount),     Copy::always,   Restore::ifGreater},
    {SAME(totalBoosterTreasureCollectedRewardCount),   Copy::always,   Restore::ifGreater},
    {SAME(ChefEndlessTreasureEventTimerKey),           Copy::ifSaved,  Restore::ifNotEmpty},
    {SAME(ChefEndlessTreasureEventStatus),             Copy::ifSaved,  Restore::ifNotEmpty},
    {SAME(FoodRushData),                               Copy::never,    Restore::ifFilled},
};

const std::pair<std::string User::*, const char*> achievementTexts[] = {
    {SAME(AchievementDataKey)}, {SAME(ProgressDictKey)}, {SAME(ProgressDateDictKey)}, {SAME(TotalTrucksUpgardedKey)}};
#undef PASS
#undef SAME
// clang-format on

// ------------------------------------------------------------------ From the save into the record

template <class Value>
bool take(Value& field, const Value& saved) {
    return std::exchange(field, saved) != saved;
}
bool copyInto(std::string& field, const Rule& rule) { return take(field, SPrefs::GetString(rule.key)); }
bool copyInto(bool& field, const Rule& rule) { return take(field, SPrefs::GetBool(rule.key)); }
bool copyInto(int& field, const Rule& rule) {
    const int saved = SPrefs::GetInt(rule.key);
    return take(field, rule.copy == Copy::ifGreater ? std::max(field, saved) : saved);
}
bool copyInto(int64_t& field, const Rule& rule) {
    auto saved = wholeNumber(SPrefs::GetString(rule.key));
    if (!saved && rule.copy == Copy::ifReadableElseDropped) SPrefs::DeleteKey(rule.key);
    return saved && (rule.copy != Copy::onlyOnce || field == 0) && take(field, *saved);
}

std::string heldKey(const char* key) { return std::string(key) + "_Held"; }

bool applies(const Rule& rule) {
    switch (rule.copy) {
        case Copy::never: return false;
        case Copy::always:
        case Copy::ifGreater: return true;
        case Copy::ifFilled: return !isBlank(SPrefs::GetString(rule.key));
        case Copy::ifSocial: return StaticGameVariables::CheckIsLoggedInId(Platform::Facebook);
        case Copy::unlessHeld: return !SPrefs::HasKey(heldKey(rule.key));
        default: return SPrefs::HasKey(rule.key);
    }
}

bool copyName(User& user) {
    const bool nameless = isBlank(user.DisplayName) || isBlank(SPrefs::GetString(DBKeys::Login_UserName));
    if (nameless) SPrefs::SetString(DBKeys::Login_UserName, madeUpUserName());
    return take(user.DisplayName, SPrefs::GetString(DBKeys::Login_UserName));
}

// Older games stored these texts with a backslash before every quotation mark.
std::string unescaped(const std::string& text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) plain += text[i] == '\\' && i + 1 < text.size() ? text[++i] : text[i];
    return plain;
}

// A device takes the cloud's achievements once; from then on its own go there. At the first level it keeps none, so
// it would lose what it took and later send nothing in its place.
bool copyAchievements(User& user) {
    if (!AchievementStaticClass::IsUnlocked()) return false;
    constexpr const char* marker = "FirstTimeSavedAchievementData_OnServer";
    const bool inCloud = !user.AchievementDataKey.empty();
    if (!inCloud && !SPrefs::HasKey("AchievementDataKey")) return false;
    const bool restores = inCloud && !SPrefs::HasKey(marker);
    bool changed = false;
    for (auto [field, key] : achievementTexts) {
        if (restores)
            SPrefs::SetString(key, unescaped(user.*field));
        else if (!inCloud || SPrefs::HasKey(key))
            changed |= take(user.*field, unescaped(SPrefs::GetString(key)));
    }
    SPrefs::SetInt(marker, 1);
    if (restores) AchievementStaticClass::Reload();
    return changed;
}

// ------------------------------------------------------------------ From the record into the save

void restore(const std::string& text, const Rule& rule) {
    if (rule.restore == Restore::ifNotEmpty ? text.empty() : rule.restore != Restore::always && isBlank(text)) return;
    if (rule.restore != Restore::ifMissingHere || isBlank(SPrefs::GetString(rule.key)))
        SPrefs::SetString(rule.key, text);
}
void restore(bool flag, const Rule& rule) { SPrefs::SetBool(rule.key, flag); }
void restore(int number, const Rule& rule) {
    if (rule.restore == Restore::always) return SPrefs::SetInt(rule.key, number);
    CurrentUserDataManager::SetGreaterIntKey(number, rule.key);
}
void restore(int64_t number, const Rule& rule) { restore(std::to_string(number), rule); }

// The record as this device last read it at a sign-in, with all that it has written since.
constexpr const char* settledKey = "SettledUserRecord";

std::optional<Json> settledFields(const std::string& id) try {
    Json fields = parseJson(SPrefs::GetString(settledKey, "{}"));
    return fields.value("ID", "") == id ? std::optional(fields) : std::nullopt;
} catch (const Json::exception&) { return {}; }

}  // namespace

void CurrentUserDataManager::noteSettled(const LBUserDetail& user) {
    Json fields = user.ToDictionary();
    fields["FoodRushData"] = user.FoodRushData;
    SPrefs::SetString(settledKey, jsonText(fields));
}

void CurrentUserDataManager::noteWritten(const std::string& id, const Json& fields) {
    std::optional<Json> settled = settledFields(id);
    if (!settled) return;
    settled->update(fields);
    SPrefs::SetString(settledKey, jsonText(*settled));
}

bool CurrentUserDataManager::IsUpdateRequireWithLocalDB() {
    User& user = CurrentUser::User();
    bool changed = take(user.IsAllLevelCompleted, StaticGameVariables::IsAllLevelCompleted());
    for (const Rule& rule : rules)
        if (applies(rule)) changed |= std::visit([&](auto field) { return copyInto(user.*field, rule); }, rule.field);
    changed |= copyName(user);
    return copyAchievements(user) || changed;
}

void CurrentUserDataManager::SetCurrentUserIntegerKeysOnLocal() {
    const User& user = CurrentUser::User();
    if (!isBlank(user.DisplayName)) SPrefs::SetString(DBKeys::Login_UserName, user.DisplayName);  // settled at sign-in
    const std::optional<Json> fields = settledFields(user.ID);
    const UserPtr settled = fields ? User::from({user.ID, std::make_shared<Json>(*fields)}) : nullptr;
    for (const Rule& rule : rules) {
        auto restoreIfNews = [&](auto field) {
            if (SaveMerge::settles(rule.key)) return;
            if (!settled || *settled.*field != user.*field) restore(user.*field, rule);
        };
        if (rule.restore != Restore::never) std::visit(restoreIfNews, rule.field);
    }
    noteSettled(user);
}

void CurrentUserDataManager::SetGreaterIntKey(int cloudValue, const std::string& key) {
    if (cloudValue > SPrefs::GetInt(key)) SPrefs::SetInt(key, cloudValue);
}

void CurrentUserDataManager::holdScore(const char* key, bool held) {
    held ? SPrefs::SetBool(heldKey(key), true) : SPrefs::DeleteKey(heldKey(key));
}

static void takeIfFilled(std::string& field, const char* key) {
    if (std::string saved = SPrefs::GetString(key); !isBlank(saved)) field = saved;
}

void CurrentUserDataManager::GetLocalUpdatedUser(LBUserDetail& user, int level, const std::string& loginName) {
    user.ReachLevel = std::max(user.ReachLevel, level);  // the save may not have caught up yet
    user.ReachTruck = std::max(user.ReachTruck, SPrefs::GetInt(DBKeys::LastTruckUnlocked));
    user.AvtarPic = SPrefs::GetInt(DBKeys::AvtarKey, user.AvtarPic);
    user.AvtarFrame = SPrefs::GetInt(DBKeys::FrameKey, user.AvtarFrame);

    const auto letters = std::ranges::count_if(loginName, [](char byte) { return (byte & 0xC0) != 0x80; });
    if (isBlank(user.DisplayName))
        user.DisplayName = isBlank(loginName) ? madeUpUserName() : loginName;
    else if (!isBlank(loginName) && letters >= 4 && !loginName.starts_with("User"))
        user.DisplayName = loginName;

    if (!isBlank(user.FBUserID) && StaticGameVariables::CheckIsLoggedInId(Platform::Google)) {
        SPrefs::SetString("Facebook", user.FBUserID);
        if (!isBlank(user.FBDisplayName)) SPrefs::SetString(DBKeys::FBDisplayName, user.FBDisplayName);
    } else {
        takeIfFilled(user.FBProfilePicUrl, DBKeys::FBProfilePicURL);
    }
    takeIfFilled(user.GoogleProfileUrl, DBKeys::GoogleProfileUrl);
    user.IsSelectFBPhoto = StaticGameVariables::CheckIsLoggedInId(Platform::Facebook);
}

void CurrentUserDataManager::DeleteCurrentUsersEventData() {
    for (const std::string& event : {DBKeys::CarRaceEvent, DBKeys::TeamTournamentEvent, DBKeys::TeamTreasureEvent,
                                     DBKeys::KeyLeagueEvent, DBKeys::SpringSeasonEvent, DBKeys::LikeFeverEvent})
        EventSchedule::DeleteEventKeys(event, true, true);
    for (const char* key :
         {"TeamTournamentDataKey", "TeamTreasureDataKey", "LikeDataKey", "SpringDataKey", "CarRaceDataKey",
          "KeyLeagueDataKey", "LightningClashDataKey", "WeeklyContestDataKey", "SpringScore", "LikeScore",
          "TeamTrmScore", "TeamTournamentScore", "KeyLeagueScore", "LightningClashScore"})
        SPrefs::DeleteKey(key);
    for (const char* key : {DBKeys::TeamTreasureScore, DBKeys::TeamTournamentScore}) holdScore(key, false);
}

void CurrentUserDataManager::DeleteCurrentUsersLoginCredentials() {
    for (const char* key : {DBKeys::Login_UserID, DBKeys::Login_UserName, "Google", "Facebook", "Apple"})
        SPrefs::DeleteKey(key);
}
