// Asks friends to play, through whatever app the player shares with.
#pragma once

struct InviteFriendsNativeShare {
    static void InviteFriendsThroughNativeShare();
};
