// The lightning clash: half an hour against one bot, a point for each won level. The first duel of a run is free. Its
// state is worked out when a screen asks, so a level that is won after the bell, but before the result is seen, counts.
#pragma once
#include <optional>

#include "core/time/date_time.h"
#include "team_events/bots/bots.h"
#include "team_events/contest/contest.h"

struct LightningClashUser : IBotData {
    int Rank = 0;
};

struct LightningClashUsersClass {
    int64_t StartDate = 0;
    int64_t End30MinTime = 0;  // 0 once its result has been dealt with
    int TotalMinutes = 0;
    bool IsClaimed = false;
    LightningClashUser CurrentUser, OpponentUser;
    int PlayTimeAtStartTime = 0, BaseTime = 0;
};

// events/lightning_clash/prizes.json
struct LightningClash_Scriptable {
    std::vector<RewardDataType> RewardsList;
    int PlayBackTimerTime = 30;  // minutes
    static LightningClash_Scriptable read();
};

class LightningClashController {
  public:
    static LightningClashController instance;
    static constexpr const char *event = "LightningClashEvent", *endKey = "_30MinTimer",
                                *lastStartKey = "IsActivateOnceInAWeek";
    static constexpr int fee = 500, mostBotPoints = 80;

    std::optional<LightningClashUsersClass> record;
    OnlineEventState eventState = OnlineEventState::NotActivate;
    bool IsSet = false;  // its popup has shown a duel since the game began: only then do the levels show it

    bool load();         // false: there is none
    bool isOn() const {  // also past the end of the event, until its result has been dealt with
        return record && record->End30MinTime != 0;
    }
    void SaveDataKey() const;
    static bool IsActivateOnceInAWeek();  // the free duel of this run has been had
    bool startDuel();                     // false when the fee can't be paid
    void endDuel();                       // the result has been dealt with

    void UpdateScore();                       // both sides, and the state
    std::pair<OnlineEventState, int> look();  // with the player's score, as the save has them now
    int CurrentScore() const { return record ? record->CurrentUser.gain() : 0; }
    int OppponentScore() const { return record ? record->OpponentUser.gain() : 0; }
    static float ropeAt(int player, int bot);  // .3 to .7, the more the better for the player

    TimeSpan timeLeft() const;
    bool IsStartTimerOver() const;
    bool IsWin() const;  // a tie is lost
    bool HasClaimAvailable() const { return IsWin() && !record->IsClaimed; }
    bool HasNewsFeedClaim();

  private:
    void UpdateBotScore();
    void UpdateCurrentScore();
};
inline LightningClashController& duel = LightningClashController::instance;
inline const std::string duelArt = "events/lightning_clash/";
