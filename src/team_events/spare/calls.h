// What could be asked of the team events, and told them; another way to draw the paces of bots; and looks and tests
// that a board could have. Nobody asks, no race takes the paces, and no board has the others.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "team_events/bonus_level/competition.h"
#include "team_events/bots/bots.h"
#include "team_events/bots/race_panel.h"
#include "team_events/lightning_clash/duel.h"
#include "team_events/team_quest/main_popup.h"
#include "team_events/teams/member_contest.h"

template <class Contest>
bool HasDataKey(Contest& contest) {
    return contest.load();
}

// --- Races
OnlineEventState eventState(const BotRace& race);
inline std::vector<int> GetBotTimers(int TotalTimers, int minRange, int maxRange) {
    return BotHandler::GetBotTimersNew(TotalTimers, randomInt(minRange, maxRange), 0);
}
struct CarRaceTimers {
    static std::vector<int> GetBotTimers(int TotalTimers, int Range, int baseTime) {
        return BotHandler::GetBotTimersNew(TotalTimers, Range, baseTime);
    }
    static std::vector<int> GetBotTimers(int TotalTimers) { return ::GetBotTimers(TotalTimers, 30, 60); }
};
// --- Where somebody stands in a record, from 0; -1 for a stranger, and where there is none
int placeIn(const BotRace& race, const std::string& userId);
inline int GetIndexOfLikeFeverUser(const BotRace& fever, const std::string& id) { return placeIn(fever, id); }
inline int GetIndexOfSpringSeasonUser(const BotRace& season, const std::string& id) { return placeIn(season, id); }
inline int GetIndexOfKeyLeagueUser(const BotRace& league, const std::string& id) { return placeIn(league, id); }
inline int GetIndexOfCarRaceUser(const BotRace& race, const std::string& id) { return placeIn(race, id); }
int GetIndexOfBonusLevelUser(const BonusLevelController& competition, const std::string& id);
int GetIndexOfTeamtreasureUser(const MemberContest& contest, const std::string& id);  // also of the tournament
int GetIndexOfTeamtreasureTeam(const MemberContest& tournament, const std::string& id);
inline bool IsMemberExist(const BonusLevelController& competition, const std::string& id) {
    return GetIndexOfBonusLevelUser(competition, id) >= 0;
}
inline bool IsMemberExist(const MemberContest& contest, const std::string& id) {
    return GetIndexOfTeamtreasureUser(contest, id) >= 0;
}
int GetTotalMembersCount(const MemberContest& contest);  // -1 without a record

// --- When a record began, as clocks read it here
DateTime bonuslLevelStartdate(const BonusLevelController& competition);
std::string BonusLevelStartDateString(const BonusLevelController& competition);
DateTime teamtreasureStartdate(const MemberContest& contest);
std::string TeamTreasureStartDateString(const MemberContest& contest);

// --- Points for testers
void TestAdd5Score(RacePanel& likeFever);
void ClaimTestActive(RacePanel& springSeason);  // ten, for who has none

void GenerateCloneAtGamePlay(RacePanel& race);  // its card, in the present scene

// --- The duel, and the bonus level
void OnClaimed(LightningClashController& duel);
void OnClaimed(BonusLevelController& competition);
void ResetBonusLevel();
std::vector<std::string> GetBonusLevelMemberUsers();  // who could take part beside the player

// --- The team treasure: what a chest holds, and how far it is
class TeamTreasure_InfoPopupScript : public Component {
  public:
    Ref<Label> DescriptionText;
    Ref<Node> TotalRewards;  // holds them
    void SetData(int collectedStars, int totalStars, int boxNumber, const Rewards& rewards);
};

// --- The team quest, for testers
void AddFakeData(TeamQuestEvent& quest, const std::vector<UserPtr>& fakeLBUserDetails);
struct TeamQuestAnimationTester {
    TeamQuestEvent& quest;
    TeamQuestMainPopUp& board;
    size_t Tst_TargetUI = 0;  // the quest's place
    int Tst_prevVal = 0, Tst_AddVal = 0, Tst_targetVal = 0;
    bool Tst_isTaskCompleted = false;

    void Tst_PlayProgressAnimation() { play(Tst_AddVal, Tst_isTaskCompleted); }
    void Test_ProgressAnimation() { play(Tst_AddVal, false); }
    void Test_TaskCompleteAnimation() { play(0, true); }
    void Tst_PlayStartAnimation() { play(Tst_AddVal, true); }  // with the star
    void Tst_ScrollAnimation() { play(0, false); }

  private:
    void play(int added, bool isCompleted);
};
