// How the four races against bots differ. All of them live the one life of bot_race.h and are entered, shown and paid
// by race_panel.h; race_rules.cpp is the table.
#pragma once

struct RaceRules {
    struct Span {
        int least = 0, most = 0;
    };

    // --- Names
    const char* event;  // its row in the calendar
    const char* code;   // for analytics
    const char* name;   // in the log and in crash reports
    const char *dataKey, *scoreKey;
    const char *startField = "StartScore", *scoreField;  // in the saved record
    bool savesPhoto = true;

    // --- The field
    Span seats{5, 5};  // a field of many sizes grows with the number of paid places
    enum class PlayerName { login, loginOrYou, you } playerName = PlayerName::login;
    int goal = 0;  // a race to this score, where finishing first counts; 0: the most when time is up

    // --- The bots
    Span slowerBy;          // seconds a step, than the player takes for a level
    int restAfter = 28800;  // seconds from the start
    Span pointsAStep{1, 1};
    int updatesOnBoard = 1;        // each draws the points anew, and the best draw stays
    const char* capKey = nullptr;  // bots score at most what is saved here, even if that takes points away
    bool waitForBoard = false;     // they stand still until the board of a new race has been closed
    enum class Start { atOnce, afterOneLook, afterSideCard } start = Start::afterOneLook;

    // --- Places
    bool placeWithoutGain = false;

    // --- The record's end
    bool reportsDamage = false;
    bool clearsToZero = false;   // the player's count, rather than deleting it
    bool clearsInCloud = false;  // at once
    int testerGoesBackDays = 0;  // "finish" moves the start
    int testerAdds = 0;

    // --- Joining and claiming
    bool gift = false;  // unlimited lives for joining
    bool reportsGiftOfInvitation = false;
    bool paysOffline = false;  // when its board is closed
    bool prizeInChest = true;
    const char* rewardHeader;
    const char* granted;  // {0} the level, {1} its sub-level, {2} the place from 0, {3} from 1, {4} the date
};

extern const RaceRules likeFeverRules, springSeasonRules, keyLeagueRules, carRaceRules;
