// The player as a participant among others, signed in or not, and how a participant's name is written.
#pragma once
#include <string>

struct LBUserDetail;

LBUserDetail localPlayer();                       // the profile in the save, under the id "Guest"
bool isSignedInAndLoaded();                       // CurrentUser::User() is the player, with team and pass
bool isPlayersId(const std::string& userId);      // "Guest", or that of the signed-in player
std::string shownName(const LBUserDetail& user);  // for a label; "You" for the player without a name
