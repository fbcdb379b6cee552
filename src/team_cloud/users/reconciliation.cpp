/*
 * Carries values between the save and the player's record in both directions. Tables of saved rows
 * tie keys to record fields; IsUpdateRequireWithLocalDB walks the rows, applies decides which of
 * them count, and copyInto writes the field, while savedIn turns a record back into save values.
 * Names take a path of their own, because one that the player chose must outlast one that was
 * lent. The last part ends contests: events register their runs, and endAllOf later clears these,
 * the rows that end with them and the holds on scores.
 */
#include "team_cloud/users/reconciliation.h"

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/time/event_schedule.h"
#include "platform/doors/cloud.h"  // IWYU pragma: keep
#include "platform/json.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/users/user_manager.h"

using Platform = StaticGameVariables::SignInPlatform;

namespace {

using User = LBUserDetail;
using Shown = SavedKey::Shown;
using enum SavedKey::Type;
using enum SavedKey::Kind;

// A field of 64 bits is saved as text.
const SavedKeys profile{{
    SavedKey{"AvtarKey", latest, number, CurrentUserDataManager::faceKey}.shown(Shown::ifSaved, "AvtarPic"),
    SavedKey{"FrameKey"}.shown(Shown::ifSaved, "AvtarFrame"),
    SavedKey{"CardFound", most}.shown(),
    SavedKey{"SetCompleted", most}.shown(),
    SavedKey{"ZodiacSigns"}.shown(),
    SavedKey{"SloganKey", latest, text}.shown(Shown::always, "Slogan"),
    SavedKey{"IsVIP", most, flag}.shown(),
    SavedKey{"Facebook", player, text}.shown(Shown::ifSocial, "FBUserID"),
    SavedKey{"ProfilePicURL", player, text}.shown("FBProfilePicUrl"),
    SavedKey{"GoogleProfileUrl", player, text}.shown(),
    SavedKey{"IsSelectFBPhoto", player, flag}.shown(Shown::always),
    SavedKey{"Gender", latest, text}.shown(),
    {"Login_UserName", latest, text, CurrentUserDataManager::chosenKey},
    {CurrentUserDataManager::lentKey, latest, text, CurrentUserDataManager::chosenKey},
    {CurrentUserDataManager::chosenKey, most, flag},
    {CurrentUserDataManager::faceKey, latest, flag},
    SavedKey{"LoggedInDate", player, text}.shown(Shown::onlyOnce, "SinceLoginDate"),
    SavedKey{"AskHeart_TimerGlobalChat", latest, moment}.shown("GlobalLifeTime"),
    SavedKey{"AskHeart_Timer", latest, moment}.shown("TeamLifeTime"),
    SavedKey{"AskHeart_TimerPrivateChat", latest, moment}.shown("PlaymateLifeTime"),
}};

// Older games still read and write them.
const SavedKeys formerFeatures{{
    SavedKey{DBKeys::cookingHarvestSaveData, latest, moment}.shown(),
    SavedKey{DBKeys::WeeklyContestDataKey, latest, moment}
        .shown(Shown::always, "WeeklyContestPrefsDataString")
        .ending(SavedKey::team),
}};

// ------------------------------------------------------------------ From the save into the record

template <class Value>
bool take(Value& field, const Value& saved) {
    return std::exchange(field, saved) != saved;
}
bool copyInto(std::string& field, const SavedKey& row) { return take(field, SPrefs::GetString(row.key)); }
bool copyInto(bool& field, const SavedKey& row) { return take(field, SPrefs::GetBool(row.key)); }
bool copyInto(int& field, const SavedKey& row) {
    // Under ifGreater a save that lags behind can't lower the record: with 40 in the field and 35
    // saved, 40 stays and nothing counts as changed.
    const int saved = SPrefs::GetInt(row.key);
    return take(field, row.inRecord == Shown::ifGreater ? std::max(field, saved) : saved);
}
bool copyInto(int64_t& field, const SavedKey& row) {
    // Text that isn't a whole number leaves the field as it was. Under ifReadable its key goes
    // too, so applies skips the row next time; under onlyOnce a field other than 0 is kept.
    auto saved = wholeNumber(SPrefs::GetString(row.key));
    if (!saved && row.inRecord == Shown::ifReadable) SPrefs::DeleteKey(row.key);
    return saved && (row.inRecord != Shown::onlyOnce || field == 0) && take(field, *saved);
}

bool applies(const SavedKey& row) {
    switch (row.inRecord) {
        case Shown::never: return false;
        case Shown::always:
        case Shown::ifGreater: return true;
        case Shown::ifFilled: return !isBlank(SPrefs::GetString(row.key));
        case Shown::ifSocial: return StaticGameVariables::CheckIsLoggedInId(Platform::Facebook);
        case Shown::unlessHeld: return !SPrefs::HasKey(CurrentUserDataManager::heldKey(row.key));
        // The remaining kinds, such as ifSaved, need the key to exist. Otherwise the default of a
        // missing key would replace what the record has.
        default: return SPrefs::HasKey(row.key);
    }
}

bool copyName(User& user) {
    // A blank name on either side asks for a made-up one, but lendName leaves a chosen name in the
    // save alone. The record therefore takes what the save holds afterwards, not the name made up
    // here.
    const bool nameless = isBlank(user.DisplayName) || isBlank(SPrefs::GetString(DBKeys::Login_UserName));
    if (nameless) CurrentUserDataManager::lendName(madeUpUserName());
    return take(user.DisplayName, SPrefs::GetString(DBKeys::Login_UserName));
}

}  // namespace

// What the game calls a player with an empty name counts as no name, so it isn't mistaken for a
// choice.
static bool isNone(const std::string& name) { return isBlank(name) || name == GameUtilities::GetPlayerLoginName({}); }

void CurrentUserDataManager::choose(const std::string& name, int face) {
    SPrefs::SetString(DBKeys::Login_UserName, name);
    SPrefs::SetBool(chosenKey, true);
    SPrefs::SetInt(DBKeys::AvtarKey, face);
    SPrefs::SetBool(faceKey, face > 0);
}
void CurrentUserDataManager::lendName(const std::string& name) {
    // Must come first: an older save may hold the player's own name without the mark, and the
    // check below would then let it be overwritten.
    noteChosen();
    if (SPrefs::GetBool(chosenKey) && !isNone(SPrefs::GetString(DBKeys::Login_UserName))) return;
    SPrefs::SetString(DBKeys::Login_UserName, name);
    // Stored twice so that noteChosen can tell it from a choice: "Ann" under both keys stays lent,
    // while "Ben" beside a lent "Ann" is marked as chosen.
    SPrefs::SetString(lentKey, name);
    SPrefs::DeleteKey(chosenKey);
}
void CurrentUserDataManager::noteChosen() {
    const std::string name = SPrefs::GetString(DBKeys::Login_UserName);
    if (!isNone(name) && name != SPrefs::GetString(lentKey)) SPrefs::SetBool(chosenKey, true);
    if (SPrefs::GetInt(DBKeys::AvtarKey) > 0) SPrefs::SetBool(faceKey, true);
}

bool CurrentUserDataManager::IsUpdateRequireWithLocalDB() {
    User& user = CurrentUser::User();
    bool changed = take(user.IsAllLevelCompleted, StaticGameVariables::IsAllLevelCompleted());
    // The |= evaluates its right side even when something has already changed; with || the first
    // difference would keep the remaining rows from being copied.
    for (const SavedKey& row : SavedKey::rows())
        if (applies(row))
            changed |= std::visit([&](auto* field) { return copyInto(*field, row); }, user.field(row.field));
    changed |= copyName(user);
    return changed;
}

static Json saved(int number) { return number; }
static Json saved(bool flag) { return flag; }
static Json saved(int64_t ticks) { return std::to_string(ticks); }
static Json saved(const std::string& text) {
    if (!text.starts_with(R"({\")")) return text;
    std::string plain;  // the oldest games put a backslash before every quotation mark
    // Drops each backslash and keeps the character after it, so {\"a\":1} becomes {"a":1}. A lone
    // backslash at the very end stays.
    for (size_t i = 0; i < text.size(); ++i) plain += text[i] == '\\' && i + 1 < text.size() ? text[++i] : text[i];
    return plain;
}

Json CurrentUserDataManager::savedIn(User& record) {
    Json values = Json::object();
    for (const SavedKey& it : SavedKey::all()) {
        // A field at its default, such as 0, false or empty text, is left out, so it reaches the
        // merge as absent rather than as a value.
        auto add = [&]<class Value>(const Value* field) {
            if (*field != Value()) values[it.key] = saved(*field);
        };
        const bool isInAnySave = it.always;
        if (!it.field.empty() && !isInAnySave) std::visit(add, record.field(it.field));
    }
    values.erase(DBKeys::AvtarKey);  // a player without one is shown with the first
    return values;
}

std::string CurrentUserDataManager::heldKey(const std::string& score) { return score + "_Held"; }
void CurrentUserDataManager::holdScore(const char* key, bool held) {
    // The key is deleted instead of set to false because applies tests whether it exists; a stored
    // false would still hold the score.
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

    // A chosen name is newer than the record's; a lent one isn't, since older games kept the player's own only there.
    if (isNone(user.DisplayName) || (SPrefs::GetBool(chosenKey) && !isNone(loginName)))
        user.DisplayName = isBlank(loginName) ? madeUpUserName() : loginName;

    takeIfFilled(user.FBProfilePicUrl, DBKeys::FBProfilePicURL);
    takeIfFilled(user.GoogleProfileUrl, DBKeys::GoogleProfileUrl);
    user.IsSelectFBPhoto = StaticGameVariables::CheckIsLoggedInId(Platform::Facebook);
}

static auto& runs() {
    // A local static is made at first use, so endRunWith works while static objects of other files
    // are still being constructed, in whatever order.
    static std::vector<std::pair<SavedKey::EndsWith, std::string>> all;
    return all;
}
void CurrentUserDataManager::endRunWith(SavedKey::EndsWith end, const std::string& event) {
    runs().emplace_back(end, event);
}

static void endAllOf(SavedKey::EndsWith end) {
    // An end also takes in the kinds that rank above it in EndsWith, so the order of that enum's
    // values decides what goes.
    auto isOver = [end](SavedKey::EndsWith its) { return its != SavedKey::nothing && its >= end; };
    for (const auto& [its, event] : runs())
        if (isOver(its)) EventSchedule::DeleteEventKeys(event, true, true);
    for (const SavedKey& row : SavedKey::rows()) {
        if (isOver(row.endsWith)) SPrefs::DeleteKey(row.key);
        // Holds are lifted at either kind of end, whatever the row's endsWith, so that the record
        // follows the save's count again.
        if (row.inRecord == Shown::unlessHeld) CurrentUserDataManager::holdScore(row.key.c_str(), false);
    }
}
void CurrentUserDataManager::endTeamContests() { endAllOf(SavedKey::team); }
void CurrentUserDataManager::DeleteCurrentUsersEventData() { endAllOf(SavedKey::account); }
