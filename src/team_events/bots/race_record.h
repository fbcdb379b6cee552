// A race as it is saved: when it began, and who takes part. The races name some fields apart, and leave some out.
#pragma once
#include <cstdint>

#include "team_events/bots/bots.h"
#include "team_events/bots/race_rules.h"

struct Racer : IBotData {
    int Rank = 0;  // from 1; 0 is none
    bool IsClaimed = false;
    int64_t FinishedDate = 0;  // of the arrival at the goal
    bool IsSelectedFBPhoto = false;
    std::string FBProfileLink, GoogleProfileLink;
};

struct RaceRecord {
    int64_t StartDate = 0;
    std::string CurrentUserID;
    int PlayTimeAtStartTime = 0, BaseTime = 0;  // seconds: the middle pace, and the player's level
    std::vector<Racer> eventGrpUsers;           // the player is the first
    bool IsOver = false;                        // the bots have their last scores

    static RaceRecord read(const std::string& text, const RaceRules& rules);  // throws when it is damaged
    std::string text(const RaceRules& rules) const;
};
