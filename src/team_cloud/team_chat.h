// The way from other screens into the teams' screens. There are none yet.
#pragma once
#include "core/engine.h"

class TeamChatGenerator : public Component {
  public:
    static inline Ref<TeamChatGenerator> instance;
    virtual void LeaderBoardCommonClick() = 0;  // the leaderboard of all players
    virtual void EditProfileOn() = 0;           // where the player's own profile is edited
};
