/*
 * Counts a won level in the save: the tournament's point needs a key and a saved team, the
 * treasure's needs its event running.
 */
#include "team_events/contest/team_scores.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/time/event_schedule.h"
#include "team_cloud/users/user_manager.h"

void countWinForTeam(bool hasKey) {
    if (hasKey && SPrefs::HasKey(CurrentUser::teamKey)) MyDB::Count(DBKeys::TeamTournamentScore);
    if (EventSchedule::IsEventUnlockedAndActive(DBKeys::TeamTreasureEvent)) MyDB::Count(DBKeys::TeamTreasureScore);
}
