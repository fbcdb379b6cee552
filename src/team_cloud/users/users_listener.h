// Fills AllUsers: once a run with the best players of the world and of the player's country, and from then on with
// whoever writes their record, who thereby counts as online. It is also how the player hears of being accepted or
// kicked.
#pragma once
#include "team_cloud/documents/team_record.h"
#include "team_cloud/module/team_world.h"

struct AllUsersListener {
    static constexpr int processUsersPerFrame = 20;
    static inline Signal<const TeamPtr&> onUpdateCurrentTeam, onRemoveCurrentTeam;
    static inline Signal<> onLBPopupActiveCallback;  // a social screen has opened or closed

    // False offline and outside the map; true when both top lists are there.
    static void WaitUserListenig(float delaySeconds, Done done);
    // For a change that the listener doesn't tell: one that was stamped before it began, by whoever's clock, or a
    // record that was deleted.
    static Task<> readAgain(std::string id);
    static Task<bool> readMembers(std::string teamId);  // also those of whom it was known that they are in none
    static void ResetListener();
};
