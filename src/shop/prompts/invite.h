// Tells friends of the game, through whatever app the player shares with.
#pragma once

struct InviteFriendsNativeShare {
    static void InviteFriendsThroughNativeShare();
    static void InviteFriendsThroughFBMessenger();  // straight there, where that app is installed
    static void ShareStreakScoreWithFriendsThroughNativeShare();
};
