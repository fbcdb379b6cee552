#include "team_events/contest/contest.h"

#include "core/save/secure_store.h"
#include "core/services/crash_reports.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/state/reward_lists.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "core/time/server_clock.h"
#include "events/calendar.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/notices/toast.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/user_manager.h"
#include "team_events/bots/bots.h"

// ------------------------------------------------------------------ Assets

std::string contestAsset(const std::string& event, const std::string& file) {
    const std::vector<CalendarRow> rows = readCalendar();
    const auto row = std::ranges::find(rows, event, &CalendarRow::EventName);
    return row == rows.end() ? file : row->path(file);
}

Prizes readPrizes(const std::string& event) {
    Prizes prizes;
    const bool read = Resources::use(contestAsset(event, "prizes"), [&](const Json& table) {
        for (const Json& place : table.at("places")) prizes.push_back(readRewards(place));
    });
    return read ? prizes : Prizes();
}

Rewards readSinglePrizes(const std::string& event) {
    Rewards prizes;
    for (const Rewards& place : readPrizes(event)) prizes.push_back(place.at(0));
    return prizes;
}

// ------------------------------------------------------------------ Records

bool readRecord(const char* key, const std::string& name, bool report,
                const std::function<void(const std::string&)>& read) {
    if (!SPrefs::HasKey(key)) return false;
    const std::string text = SPrefs::GetString(key);
    try {
        read(text);
        return true;
    } catch (const std::exception& failure) {
        DebugClass::DebugErrorMessage(name + " HasDataKey Error: " + failure.what());
        if (report) {
            using Reports = CrashlyticsInitializer;
            Reports::ReportCaughtException(failure);
            Reports::ReportCustomKeyException(Reports::CustomKey::Unidentified, name + "_HasDayKey_" + text);
        }
        SPrefs::DeleteKey(key);
        return false;
    }
}

void saveRecord(const char* key, const std::string& text) {
    if (text != SPrefs::GetString(key)) SPrefs::SetString(key, text);
}

int64_t checkedMoment(int64_t ticks) {
    if (ticks < 0 || ticks > DateTime::of(9999, 1, 1).ticks) throw std::invalid_argument("a moment is out of range");
    return ticks;
}

int64_t savedTicks(const char* key) {
    int64_t ticks = 0;
    readRecord(key, key, false, [&](const std::string& text) { ticks = checkedMoment(std::stoll(text)); });
    return ticks;
}

bool isOfThisRun(const std::string& event, int64_t ticks) {
    return ServerTimeCheckController::instance->CheckEvent_LastupdateTime(event, ticks);
}

// ------------------------------------------------------------------ People

LBUserDetail localPlayer() {
    LBUserDetail user;
    user.ID = StaticGameVariables::GuestID;
    user.DisplayName = GameUtilities::GetPlayerLoginName(SPrefs::GetString(DBKeys::Login_UserName));
    user.AvtarPic = SPrefs::GetInt(DBKeys::AvtarKey);
    user.AvtarFrame = SPrefs::GetInt(DBKeys::FrameKey);
    user.IsSelectFBPhoto = SPrefs::GetBool(DBKeys::IsSelectFBPhoto);
    user.FBProfilePicUrl = SPrefs::GetString(DBKeys::FBProfilePicURL);
    user.GoogleProfileUrl = SPrefs::GetString(DBKeys::GoogleProfileUrl);
    return user;
}

LBUserDetail asUser(const IBotData& participant) {
    LBUserDetail user = participant.isPlayer() ? localPlayer() : LBUserDetail();
    user.ID = participant.UserID;
    user.DisplayName = participant.DisplayName;
    user.AvtarPic = participant.Avtar;
    user.AvtarFrame = participant.Frame;
    return user;
}

bool isSignedInAndLoaded() {
    return SignInState::IsLoggedIn && CurrentUser::IsCurrentUserLoaded() && !CurrentUser::loginId().empty();
}

bool isPlayersId(const std::string& userId) {
    return userId == StaticGameVariables::GuestID ||
           (SignInState::IsLoggedIn && !isBlank(userId) && userId == CurrentUser::loginId());
}

std::string plainName(const LBUserDetail& user) {
    const std::string& name = user.DisplayName;
    const bool unnamed = isBlank(name) || name == "You" || name == GameUtilities::GetPlayerLoginName({});
    return unnamed && isPlayersId(user.ID) ? words("You") : name;
}

std::string shownName(const LBUserDetail& user) { return playersWords(plainName(user)); }

bool isContestTester() { return FirebaseTeamChatAdmin::CheckIsTester(); }

bool mayClaimOnline() {
    if (isOffline()) showToast("Please Check Your Internet Connection");
    return !isOffline();
}
