// What all contests need besides their screens: the state they are in, their prizes, a record that is dropped when it
// is damaged, and the player as a participant. The screens' parts are in board.h and standings.h.
#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "core/state/reward.h"

struct IBotData;
struct LBUserDetail;

enum class OnlineEventState { NotActivate, Running, Win, Loss };

// --- Assets: events/FOLDER/prizes.json is {"places": [{"Coin": 500, "NoBurn": 1}, ...]}, from the first place on
using Prizes = std::vector<std::vector<RewardDataType>>;
Prizes readPrizes(const std::string& event);                                  // none when the file is damaged
std::vector<RewardDataType> readSinglePrizes(const std::string& event);       // where each place wins one reward
std::string contestAsset(const std::string& event, const std::string& file);  // "events/like_fever/scene"

// --- Records
// Hands the saved text to `read`. False when there is none, or when that throws: then it is deleted and logged under
// the contest's name, and with `report` the makers hear of it.
bool readRecord(const char* key, const std::string& name, bool report,
                const std::function<void(const std::string&)>& read);
void saveRecord(const char* key, const std::string& text);  // if it differs
int64_t checkedMoment(int64_t ticks);                       // throws for what is no date
int64_t savedTicks(const char* key);                        // a moment saved as text; 0 for none
bool isOfThisRun(const std::string& event, int64_t ticks);  // its month or week, also on the days when it isn't live

// --- People
LBUserDetail localPlayer();                        // the profile in the save, under the id "Guest"
LBUserDetail asUser(const IBotData& participant);  // for the picture and the name
bool isSignedInAndLoaded();                        // CurrentUser::User() is the player, with team and pass
bool isPlayersId(const std::string& userId);       // "Guest", or that of the signed-in player
std::string plainName(const LBUserDetail& user);   // "You" for the player without a name
std::string shownName(const LBUserDetail& user);   // the same, safe for a label

bool isContestTester();  // gets the buttons that add points and end a contest
// False, with a toast, while offline.
bool mayClaimOnline();
