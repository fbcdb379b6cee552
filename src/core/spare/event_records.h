// A score, a goal, a group of levels and five claims for any event. The events keep records of their own.
#pragma once
#include "core/time/event_schedule.h"

struct EventRecords {
    using Key = EventSchedule::Key;
    static constexpr int TeamTreausre_MaxScore = 3000;

    static int64_t Get_LastupdateTime(Key key);
    static void AddScore(Key key, int added);
    static void SetScore(Key key, int score);
    static int GetScore(Key key);
    static int GetGoal(Key key);
    static void SetGoal(Key key, int goal);
    static int GetLvlGrp(Key key);
    static void SetLvlGrp(Key key, int group);
    static int GetStartLvl(Key key);
    static void SetStartLvl(Key key, int level);
    static bool CheckEligible(Key key);
    static void SetEligible(Key key, int mark);

    static int GetClaimedValue(Key key, int slot);
    static void SetClaimedValue(Key key, int slot, int state);
    static int64_t GetClaimDate(Key key, int slot, int state);
    static bool HasClaimDate(Key key, int slot, int state) { return GetClaimDate(key, slot, state) != 0; }
    static bool CheckAlreadyClaimedRewards(Key key, int slot);  // reached state 2 in this run
};
