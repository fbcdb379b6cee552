// What all contests need besides their screens, whose parts are in board.h and standings.h.
#pragma once
#include "events/parts/prizes.h"
#include "events/parts/records.h"
#include "team_cloud/people/local_player.h"

struct IBotData;

enum class OnlineEventState { NotActivate, Running, Win, Loss };

LBUserDetail asUser(const IBotData& participant);  // for the picture and the name
bool isContestTester();                            // gets the buttons that add points and end a contest
// Whether the run that began then goes on, and no tester has ended it.
bool isRunOn(const char* event, int64_t began, bool endedByTester);
// False, with a toast, while offline.
bool mayClaimOnline();
