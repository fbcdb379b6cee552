#include "team_cloud/users/reconciliation.h"

#include "accounts/save_merge.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/supplement.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "platform/doors/cloud.h"  // IWYU pragma: keep
#include "platform/json.h"
#include "team_cloud/documents/account_values.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/users/user_manager.h"

using Platform = StaticGameVariables::SignInPlatform;

namespace {

using User = LBUserDetail;
using Copy = AccountValue::Copy;
using Restore = AccountValue::Restore;
using enum AccountValue::EndsWith;
using enum SavedKey::Type;
using enum SavedKey::Kind;
using Value = AccountValue;

// A field of 64 bits is saved as text.
const AccountValues profile{{
    {"LastHighestLevelUnlocked", number, Copy::ifGreater, Restore::never, nothing, "ReachLevel"},
    {"LastTruckUnlocked", number, Copy::ifGreater, Restore::never, nothing, "ReachTruck"},
    Value{"AvtarKey", number, Copy::ifSaved, Restore::never, nothing, "AvtarPic"}.merging(latest),
    Value{"FrameKey", number, Copy::ifSaved, Restore::never, nothing, "AvtarFrame"}.merging(latest),
    Value::counter("CardFound").merging(most),
    Value::counter("SetCompleted").merging(most),
    Value{"ZodiacSigns", number, Copy::always, Restore::always}.merging(latest),
    Value{"SloganKey", text, Copy::always, Restore::ifMissingHere, nothing, "Slogan"}.merging(latest),
    {"Country", text, Copy::ifFilled},
    Value{"IsVIP", flag, Copy::ifSaved, Restore::always}.merging(latest),
    {"Facebook", text, Copy::ifSocial, Restore::never, nothing, "FBUserID"},
    {"ProfilePicURL", text, Copy::ifSaved, Restore::never, nothing, "FBProfilePicUrl"},
    {"GoogleProfileUrl", text, Copy::ifSaved},
    {"IsSelectFBPhoto", flag, Copy::always},
    Value{"Gender", text, Copy::ifSaved}.merging(latest),
    Value::own("Login_UserName", text, latest),
    {"LoggedInDate", text, Copy::onlyOnce, Restore::never, nothing, "SinceLoginDate"},
    Value{"AskHeart_TimerGlobalChat", text, Copy::ifSaved, Restore::never, nothing, "GlobalLifeTime"}.merging(latest),
    Value{"AskHeart_Timer", text, Copy::ifSaved, Restore::never, nothing, "TeamLifeTime"}.merging(latest),
    Value{"AskHeart_TimerPrivateChat", text, Copy::ifSaved, Restore::never, nothing, "PlaymateLifeTime"}.merging(
        latest),
}};

// Older games still read and write them.
const AccountValues formerFeatures{{
    Value::record(DBKeys::cookingHarvestSaveData).merging(latest),
    Value{DBKeys::WeeklyContestDataKey, text, Copy::always, Restore::ifFilled, team, "WeeklyContestPrefsDataString"}
        .merging(latest),
}};

auto& ownRules() {
    static std::vector<std::function<bool(User&)>> all;
    return all;
}

// ------------------------------------------------------------------ From the save into the record

template <class Value>
bool take(Value& field, const Value& saved) {
    return std::exchange(field, saved) != saved;
}
bool copyInto(std::string& field, const AccountValue& rule) { return take(field, SPrefs::GetString(rule.key)); }
bool copyInto(bool& field, const AccountValue& rule) { return take(field, SPrefs::GetBool(rule.key)); }
bool copyInto(int& field, const AccountValue& rule) {
    const int saved = SPrefs::GetInt(rule.key);
    return take(field, rule.copy == Copy::ifGreater ? std::max(field, saved) : saved);
}
bool copyInto(int64_t& field, const AccountValue& rule) {
    auto saved = wholeNumber(SPrefs::GetString(rule.key));
    if (!saved && rule.copy == Copy::ifReadableElseDropped) SPrefs::DeleteKey(rule.key);
    return saved && (rule.copy != Copy::onlyOnce || field == 0) && take(field, *saved);
}

bool applies(const AccountValue& rule) {
    switch (rule.copy) {
        case Copy::never: return false;
        case Copy::always:
        case Copy::ifGreater: return true;
        case Copy::ifFilled: return !isBlank(SPrefs::GetString(rule.key));
        case Copy::ifSocial: return StaticGameVariables::CheckIsLoggedInId(Platform::Facebook);
        case Copy::unlessHeld: return !SPrefs::HasKey(CurrentUserDataManager::heldKey(rule.key));
        default: return SPrefs::HasKey(rule.key);
    }
}

bool copyName(User& user) {
    const bool nameless = isBlank(user.DisplayName) || isBlank(SPrefs::GetString(DBKeys::Login_UserName));
    if (nameless) SPrefs::SetString(DBKeys::Login_UserName, madeUpUserName());
    return take(user.DisplayName, SPrefs::GetString(DBKeys::Login_UserName));
}

// ------------------------------------------------------------------ From the record into the save

void restore(const std::string& text, const AccountValue& rule) {
    if (rule.restore == Restore::ifNotEmpty ? text.empty() : rule.restore != Restore::always && isBlank(text)) return;
    if (rule.restore != Restore::ifMissingHere || isBlank(SPrefs::GetString(rule.key)))
        SPrefs::SetString(rule.key, text);
}
void restore(bool flag, const AccountValue& rule) { SPrefs::SetBool(rule.key, flag); }
void restore(int number, const AccountValue& rule) {
    if (rule.restore == Restore::always) return SPrefs::SetInt(rule.key, number);
    CurrentUserDataManager::SetGreaterIntKey(number, rule.key);
}
void restore(int64_t number, const AccountValue& rule) { restore(std::to_string(number), rule); }

// The record as this device last read it at a sign-in, with all that it has written since.
constexpr const char* settledKey = "SettledUserRecord";

std::optional<Json> settledFields(const std::string& id) try {
    Json fields = parseJson(SPrefs::GetString(settledKey, "{}"));
    return fields.value("ID", "") == id ? std::optional(fields) : std::nullopt;
} catch (const Json::exception&) { return {}; }

}  // namespace

OwnReconciliation::OwnReconciliation(std::function<bool(LBUserDetail&)> copy) { ownRules().push_back(std::move(copy)); }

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
    for (const AccountValue& rule : AccountValue::all())
        if (applies(rule))
            changed |= std::visit([&](auto* field) { return copyInto(*field, rule); }, user.field(rule.fieldName()));
    changed |= copyName(user);
    for (const auto& copy : ownRules()) changed |= copy(user);
    return changed;
}

void CurrentUserDataManager::SetCurrentUserIntegerKeysOnLocal() {
    User& user = CurrentUser::User();
    if (!isBlank(user.DisplayName)) SPrefs::SetString(DBKeys::Login_UserName, user.DisplayName);  // settled at sign-in
    const std::optional<Json> fields = settledFields(user.ID);
    const UserPtr settled = fields ? User::from({user.ID, std::make_shared<Json>(*fields)}) : nullptr;
    for (const AccountValue& rule : AccountValue::all()) {
        if (rule.restore == Restore::never || SaveMerge::settles(rule.key)) continue;
        auto restoreIfNews = [&](auto* field) {
            if (!settled || *std::get<decltype(field)>(settled->field(rule.fieldName())) != *field)
                restore(*field, rule);
        };
        std::visit(restoreIfNews, user.field(rule.fieldName()));
    }
    noteSettled(user);
}

void CurrentUserDataManager::SetGreaterIntKey(int cloudValue, const std::string& key) {
    if (cloudValue > SPrefs::GetInt(key)) SPrefs::SetInt(key, cloudValue);
}

std::string CurrentUserDataManager::heldKey(const std::string& score) { return score + "_Held"; }
void CurrentUserDataManager::holdScore(const char* key, bool held) {
    held ? SPrefs::SetBool(heldKey(key), true) : SPrefs::DeleteKey(heldKey(key));
}

static void takeIfFilled(std::string& field, const char* key) {
    if (std::string saved = SPrefs::GetString(key); !isBlank(saved)) field = saved;
}

void CurrentUserDataManager::GetLocalUpdatedUser(LBUserDetail& user, int level, const std::string& loginName) {
    user.ReachLevel = std::max(user.ReachLevel, level);  // the save may not have caught up yet
    user.ReachTruck = std::max(user.ReachTruck, newestRestaurant());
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

static void endRunsOf(AccountValue::EndsWith end) {
    AccountValue::deleteThoseOf(end);
    for (const AccountValue& value : AccountValue::all())
        if (value.copy == Copy::unlessHeld) CurrentUserDataManager::holdScore(value.key.c_str(), false);
}
void CurrentUserDataManager::endTeamContests() { endRunsOf(team); }
void CurrentUserDataManager::DeleteCurrentUsersEventData() { endRunsOf(account); }

void CurrentUserDataManager::DeleteCurrentUsersLoginCredentials() {
    for (const char* key : {DBKeys::Login_UserID, DBKeys::Login_UserName, "Google", "Facebook", "Apple"})
        SPrefs::DeleteKey(key);
}
