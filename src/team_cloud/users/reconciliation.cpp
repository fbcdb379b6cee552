#include "team_cloud/users/reconciliation.h"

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
using enum AccountValue::EndsWith;
using enum SavedKey::Type;
using enum SavedKey::Kind;
using Value = AccountValue;

// A field of 64 bits is saved as text.
const AccountValues profile{{
    {"LastHighestLevelUnlocked", number, Copy::ifGreater, nothing, "ReachLevel"},
    {"LastTruckUnlocked", number, Copy::ifGreater, nothing, "ReachTruck"},
    Value{"AvtarKey", number, Copy::ifSaved, nothing, "AvtarPic"}.merging(latest),
    Value{"FrameKey", number, Copy::ifSaved, nothing, "AvtarFrame"}.merging(latest),
    Value::counter("CardFound").merging(most),
    Value::counter("SetCompleted").merging(most),
    Value{"ZodiacSigns", number, Copy::always}.merging(latest),
    Value{"SloganKey", text, Copy::always, nothing, "Slogan"}.merging(latest),
    {"Country", text, Copy::ifFilled},
    Value{"IsVIP", flag, Copy::ifSaved}.merging(latest),
    {"Facebook", text, Copy::ifSocial, nothing, "FBUserID"},
    {"ProfilePicURL", text, Copy::ifSaved, nothing, "FBProfilePicUrl"},
    {"GoogleProfileUrl", text, Copy::ifSaved},
    {"IsSelectFBPhoto", flag, Copy::always},
    Value{"Gender", text, Copy::ifSaved}.merging(latest),
    Value::own("Login_UserName", text, latest),
    {"LoggedInDate", text, Copy::onlyOnce, nothing, "SinceLoginDate"},
    Value{"AskHeart_TimerGlobalChat", text, Copy::ifSaved, nothing, "GlobalLifeTime"}.merging(latest),
    Value{"AskHeart_Timer", text, Copy::ifSaved, nothing, "TeamLifeTime"}.merging(latest),
    Value{"AskHeart_TimerPrivateChat", text, Copy::ifSaved, nothing, "PlaymateLifeTime"}.merging(latest),
}};

// Older games still read and write them.
const AccountValues formerFeatures{{
    Value::record(DBKeys::cookingHarvestSaveData).merging(latest),
    Value{DBKeys::WeeklyContestDataKey, text, Copy::always, team, "WeeklyContestPrefsDataString"}.merging(latest),
}};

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

}  // namespace

bool CurrentUserDataManager::IsUpdateRequireWithLocalDB() {
    User& user = CurrentUser::User();
    bool changed = take(user.IsAllLevelCompleted, StaticGameVariables::IsAllLevelCompleted());
    for (const AccountValue& rule : AccountValue::all())
        if (applies(rule))
            changed |= std::visit([&](auto* field) { return copyInto(*field, rule); }, user.field(rule.fieldName()));
    changed |= copyName(user);
    return changed;
}

static Json saved(int number) { return number; }
static Json saved(bool flag) { return flag; }
static Json saved(int64_t ticks) { return std::to_string(ticks); }
static Json saved(const std::string& text) {
    if (!text.starts_with(R"({\")")) return text;
    std::string plain;  // the oldest games put a backslash before every quotation mark
    for (size_t i = 0; i < text.size(); ++i) plain += text[i] == '\\' && i + 1 < text.size() ? text[++i] : text[i];
    return plain;
}

Json CurrentUserDataManager::savedIn(User& record) {
    Json values = Json::object();
    for (const AccountValue& it : AccountValue::all()) {
        auto add = [&]<class Value>(const Value* field) {
            if (*field != Value()) values[it.key] = saved(*field);
        };
        if (it.kind && it.isInRecord()) std::visit(add, record.field(it.fieldName()));
    }
    values.erase(DBKeys::AvtarKey);  // a player without one is shown with the first
    return values;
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
