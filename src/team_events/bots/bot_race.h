// The life of a race against bots: the player joins, everybody scores, the run ends, a prize may be claimed, and the
// record is cleared for the next one. Nothing watches the clock: bots move, and the end is noticed, when a screen
// looks, and then they stand where they stood when the time was up. A race lasts as long as the game runs; what differs
// between the races is in race_rules.h.
#pragma once
#include <optional>
#include <span>

#include "shell/rewards/claim.h"
#include "team_events/bots/race_record.h"
#include "team_events/contest/contest.h"

class BotRace {
  public:
    explicit BotRace(const RaceRules& rules) : rules(rules) {}
    virtual ~BotRace() = default;

    const RaceRules& rules;
    std::optional<RaceRecord> record;  // a loaded one is whole, and the player's. Without it nothing here does anything
    bool isEventInitialActivate = false, IsRunning = false;  // either holds the bots of a new race still
    bool IsOpenOnce = false;                                 // the player has been invited to this race
    bool IsTestFinished = false;
    int shownOnCard = 0;  // the player's score beside the last level

    // --- The record
    bool load();      // false: there is none. A damaged one is deleted; another player's is left to be written over
    void Activate();  // joins, unless there is one
    void SaveDataKey() const;
    void ClearDataKey();

    // --- Scores
    bool isOn();             // the player takes part, and has something to win yet
    void count(int points);  // of a win, saved with it
    void UpdateBotScore();   // neither this nor the next saves
    void UpdateUsers();      // the bots if they may move, the player, and everybody's Rank
    int stepsOnBoard() const;
    void boardClosed() { IsRunning = false; }
    void sideCardClosed() { isEventInitialActivate = false; }

    // --- Places
    std::span<const Racer> racers() const;
    const Racer& player() const { return record->eventGrpUsers.front(); }
    int progress(const Racer& racer) const;                        // its gain, up to the goal
    virtual std::vector<Racer> GetSortedParticipantDatas() const;  // the player stays ahead of equals
    virtual int GetRank(const std::string& userId) const;          // from 0; -1 is none
    int playersRank() const { return record ? GetRank(player().UserID) : -1; }

    // --- The end
    const Prizes& prizes() const;
    bool GetIsNewRecord() const;  // the loaded race is the one that runs; also true without one
    virtual bool isOver() const { return !GetIsNewRecord(); }  // closing its board clears it
    bool HasClaimAvailable() const;
    bool HasNewsFeedClaim();              // by the saved bots and the player's count of this moment
    virtual ClaimName prizeName() const;  // its claim's
    virtual void OnClaimed();

  protected:
    virtual int baseTime() const;
    virtual bool isPlaceFinal() const { return !GetIsNewRecord(); }
    virtual void beginning() {}  // before there is a record
    virtual void ending() {}     // before it goes

  private:
    RaceRules::Span seats() const;
    double elapsed() const;  // seconds
    bool isSettled(int64_t start) const;
    void timeIsUp();
    void updatePlayer();
    void noteFinishers(bool byWin = false);
    mutable Prizes prizes_;
};
