// The weekly competition of those who have finished the game: the player's bonus rounds against those of nine bots. It
// begins when its board is first opened in a week, and ends when the board is closed after that week.
#pragma once
#include <optional>

#include "team_events/bots/bots.h"
#include "team_events/contest/contest.h"

// Its ReachScore is saved as "RoundScore": the rounds won in this competition.
struct BonusLevelUser : IBotData {
    bool IsClaimed = false;
    bool isBot() const { return LevelTime > 0; }
    int RoundScore() const { return std::max(0, ReachScore); }
};

struct BonusLevelUsersClass {
    int64_t StartDate = 0;
    std::string CurrentUserID;
    std::vector<BonusLevelUser> eventGrpUsers;  // the player is the first

    static BonusLevelUsersClass read(const std::string& text);  // throws when it is damaged
    std::string text() const;
};

class BonusLevelController {
  public:
    static constexpr const char* event = "BonusLevelEvent";
    static constexpr int seats = 10;
    static constexpr const char* wonKey = "BonusRoundsWon";  // in the present week
    static BonusLevelController instance;

    std::optional<BonusLevelUsersClass> bonusLevelUsersClass;
    OnlineEventState eventState = OnlineEventState::NotActivate;
    bool IsNewRecord = true;  // its week isn't over
    bool hasClaimRewardAvailable = false;
    int YourRank = -1;  // from 1
    bool IsTestFinished = false;

    // A round has been won, and one since the last competition was settled.
    static bool hasPlayedRound();
    static std::vector<int> GetBotTimers(int TotalTimers);

    bool load();                                // false: the player takes no part
    void roundWon();                            // it is in the save
    void NewSetUp(const LBUserDetail& player);  // at each opening of the board: joins, or brings the scores up to date
    void SaveDataKey();
    void UpdatedMembers();
    void ClearDataKey();
    void ResetCurrentWeekData();  // by the button that claims or goes on
    void _Cheat_ClearDataKey();

    std::vector<BonusLevelUser> GetSortedParticipantDatas() const;
    int GetRank(const std::string& userId) const;  // from 0; -1 for nobody
    bool SetBonusLevelQuote() const;               // false once the record's week is over
    int stepsOnBoard() const;
    bool HasClaimAvailable(const std::string& userId) const;
    bool HasNewsFeedClaim();
    static Prizes prizes() { return readPrizes(event); }

  private:
    void ActivateBonuslLevel(const LBUserDetail& player);
    void UpdateBotScore();
    double elapsed() const;  // seconds
};
inline BonusLevelController& contest = BonusLevelController::instance;
