// The line that names the latest winner of a wheel's jackpot: the player, or whoever the cloud knows as the latest of
// all wheels. Without either it is a name from assets/rewards/jackpot_names.json; that has none, and the line stays
// away. The records last as long as the map.
#pragma once
#include <array>
#include <string>

#include "core/engine.h"
#include "rewards/wheel/wheels.h"

struct JackpotWinnerData {
    std::string winnerName;
    int avatarID = 0, frameID = 0;
    int timeTillWon = 0;  // minutes: before the game's start for others, after it when the player has won
    bool isUser = false;
    std::string userID{};  // none for a made-up one

    int minutesAgo() const;
};

class SpinnerJacpotUserHandler : public Component {
  public:
    SpinnerJacpotUserHandler();
    const JackpotWinnerData& winnerOf(SpinnerType wheel) const;  // the lucky wheel shows the premium one's
    void UserWonJackpot(SpinnerType wheel);
    static void AddUserOnServer();  // if the player is signed in
    void SetUserFromServer();       // in place of all but the player's own records
    void addLine(Node& parent, Vec2 at, SpinnerType wheel) const;

  private:
    std::array<JackpotWinnerData, PaidSpins::wheels.size()> winners_;
};
