// Founding, joining and leaving a team, and what its leaders do with its members. Each changes the team, the player and
// the chat together or not at all, judged by the documents as they are then; a server accepts it in no other form. The
// caches are up to date when the answer comes. The team world must be loaded.
#pragma once
#include <string>

#include "accounts/cloud_payments.h"
#include "team_cloud/documents/chat_message.h"
#include "team_cloud/documents/team_record.h"
#include "team_cloud/module/team_world.h"

struct TeamMembership {
    enum class Outcome {
        done,
        failed,  // no answer, refused, or not the player's to do
        gone,    // the team or the request
        full,
        elsewhere,  // the player is in another team by now
    };
    static bool isFull(int members);  // at 30; a team that has more already, at 50

    // The team's id, name, description, type, level and badge.
    static Task<Outcome> found(TeamDetail team, PaymentMark mark = {});
    static Task<Outcome> join(std::string teamId);  // a public one, for a player without a team

    static Task<Outcome> accept(MessageTypesClass request);  // by the leader
    static Task<Outcome> kick(std::string userId);           // by the leader or the co-leader
    static Task<Outcome> setCoLeader(std::string userId);    // by the leader; "" for none

    // With their place in the team. Who deletes their data needn't be signed in any more.
    static Task<bool> deletePlayer(std::string userId);
};

struct LeaveCurrentTeam {
    // The last member takes the team with them; a leader hands over to the co-leader, else to the most advanced member.
    // It shows the overlay, drops the player's progress in the teams' contests, and tells TeamScreens::teamChanged.
    static Task<TeamMembership::Outcome> LeaveTeam_JoinNewIfProvided(std::string CurrentTeamId, TeamPtr newTeam);
};
