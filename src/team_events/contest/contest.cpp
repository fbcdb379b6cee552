/*
 * Small helpers that contests share: a participant turned into user details, and the questions
 * whether someone is a tester, whether a run goes on and whether a claim can be made now.
 */
#include "team_events/contest/contest.h"

#include "core/services/network.h"
#include "core/services/utilities.h"
#include "core/time/event_schedule.h"
#include "core/time/saved_moment.h"
#include "shell/notices/toast.h"
#include "team_cloud/documents/user_record.h"
#include "team_cloud/teams/team_manager.h"
#include "team_events/bots/bots.h"

LBUserDetail asUser(const IBotData& participant) {
    // A bot starts from empty details, so it has no team; the player keeps everything that isn't
    // overwritten below.
    LBUserDetail user = participant.isPlayer() ? localPlayer() : LBUserDetail();
    user.ID = participant.UserID;
    user.DisplayName = participant.DisplayName;
    user.AvtarPic = participant.Avtar;
    user.AvtarFrame = participant.Frame;
    return user;
}

bool isContestTester() { return FirebaseTeamChatAdmin::CheckIsTester(); }

bool isRunOn(const char* event, int64_t began, bool endedByTester) {
    if (endedByTester && isContestTester()) return false;
    const DateTime beginning{began};  // it goes on when a clock that was set back is right again
    // A beginning that lies ahead, but not far ahead, counts as running without asking the
    // schedule.
    if (beginning > GameUtilities::Now() && !isFarAhead(beginning)) return true;
    return isOfThisRun(event, began) && EventSchedule::IsEventUnlockedAndActive(event);
}

bool mayClaimOnline() {
    if (isOffline()) showToast("Please Check Your Internet Connection");
    return !isOffline();
}
