// The car race: every won level moves the player's car on, and the first three to reach the fifteenth win a trophy.
// It doesn't wait for the end of the run: the prize is there on arrival, and with a full podium the next race can
// begin.
#pragma once
#include "team_events/bots/race_panel.h"

class CarRaceController : public BotRace {
  public:
    static constexpr const char* LastWinClaimDate = "LastWinClaimDate_CarRace";
    static constexpr const char *beganKey = "CarRaceBegan", *lastEndKey = "CarRaceEnded";
    static constexpr int podium = 3;
    CarRaceController() : BotRace(carRaceRules) {}

    std::vector<Racer> GetSortedParticipantDatas() const override;
    // Finishers in the order of their arrival; behind them, those who are equally far share a place.
    int GetRank(const std::string& userId) const override;
    int GetFinishedUsersCount() const;
    bool isOver() const override { return BotRace::isOver() || GetFinishedUsersCount() >= podium; }
    ClaimName prizeName() const override;
    void OnClaimed() override;
    static bool IsWinToday();

  private:
    int baseTime() const override;  // who has won today meets bots as fast as their own best level
    bool isPlaceFinal() const override { return player().gain() >= rules.goal; }
    void beginning() override;
    void ending() override;
};

// The track, and the trophy that opens at a tap.
class CarRace_PlayAreaPopup : public RacePanel {
  public:
    using RacePanel::RacePanel;
    void showHint() override;
    void onWake() override;

  private:
    void addBoard(Node& panel, const std::vector<Racer>& before) override;
    void addLane(Node& track, size_t seat, int progressBefore);
    void addClaim(Node& panel);
    void showPrizeOf(int place, Node& track);
    void openTrophy();
    void closeTrophy();
    void paid() override;

    Ref<ContestPopup> trophy_;
};
