// What the team world tells the social screens, and the little that it asks them. The screens listen and fill these in
// while they are there; without them the world goes on all the same.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "team_cloud/documents/team_record.h"
#include "team_cloud/documents/user_record.h"

class ProfilePictureController;

struct TeamScreens {
    // --- The map's buttons. While nobody listens to one, it says that it is still locked.
    static inline Signal<> hubWanted, mailBoxWanted, leaderboardWanted, profileEditorWanted;
    static inline Signal<const TeamPtr&> teamPageWanted;  // by a view-team button

    // --- Other screens
    static inline Signal<> passRankingWanted;
    // By a tap on this picture, which may have callbacks for the screen that it is on.
    static inline Signal<const ProfilePictureController&, const UserPtr&> profileWanted;

    // --- The hub
    static inline Ref<Component> hub;  // once its view is ready: the team's chat is followed only while there is one
    static inline Signal<> onlineUsersChanged;
    // The player has left or changed teams: the hub opens anew, on the chat of the new team or on founding one.
    static inline Signal<bool> teamChanged;  // whether there is a new one
    static inline Signal<bool> teamGone;     // seen from its chat; false when the player is leaving by choice

    // --- The hub's chat
    static inline Signal<> chatCleared;      // its cells go
    static inline Signal<> chatLoading;      // for a second
    static inline Signal<> chatPanelWanted;  // opened, with the typing bar closed
    static inline Signal<> chatTabWanted;

    // --- Answers
    static inline std::function<bool(const std::string& user)> isPlaymate;  // or in a request, either way
};

struct LeaderBoardTeamDelegates {
    static inline Signal<const TeamPtr&> onAddTeam, onUpdateTeam, onRemoveTeam;
};
struct LeaderBoardUserDelegates {
    static inline Signal<const UserPtr&> onAddUser, onUpdateUser;  // only for the player's own record
};
