// The team quest on the map: its button, the invitation, and the board with the team's chests over two tabs, the quests
// and the members. It comes by itself once a run, when a level has moved the held quest, and to tell of the end.
#pragma once
#include "shell/rewards/widgets.h"
#include "team_events/team_quest/quest_event.h"
#include "team_events/teams/team_gate.h"

class ContestPopup;

class TeamQuestMainPopUp : public Single<TeamQuestMainPopUp, TeamContestPanel> {
  public:
    explicit TeamQuestMainPopUp(TeamQuestEvent& event);

    void placed() override;
    void OpenPopup() override;
    void showEnd() override;
    bool HasNewsFeedClaim() override { return event_.IsAnyRewardCollectionPending(); }
    bool hasEnded() override { return event_.hasEnded(); }
    std::string GetEventCode() const override { return "TeamQuest"; }
    bool IsAnyClaimAvailable() const;  // of a chest; false until the team has been loaded
    void onWake() override;

  private:
    // --- Behaviour
    bool CanShowInfo() const;
    void entered() override;
    void ShowInfo();
    void ShowPanel();
    void OnCloseButtonClicked();
    void HidePanel();
    void closePopups() override;
    void OnClaimRewardBox(size_t index);
    void ShowChestRewardDataOfIndex(size_t index, Node& chest);
    void OnButtonClick_ShowQuest(const TeamSingleQuestData& quest);
    void claimQuest(const TeamSingleQuestData& quest);
    void OnButtonClick_SelectTask(const TeamSingleQuestData& quest);
    void OnButtonClick_LeaveTask(const TeamSingleQuestData& quest);
    void questChanged();
    void followTeam();

    // --- Look (main_popup_view.cpp, quest_views.cpp)
    void OnCurrentQuestDataUpdate();  // on the map's button
    void showHeldQuest(bool shown);   // beside a level's start panel
    void addBoard(Node& panel);
    void SetUI(int starsBefore);  // the bar moves on from there
    void EnableTasksScrollView();
    void EnableTeamMembersScrollView();
    Node& openTab(int tab);
    struct QuestCard {
        Ref<Node> node, star, coins;
        ProgressBar bar;
    };
    QuestCard& cardOf(const TeamSingleQuestData& quest);
    void fillCard(const TeamSingleQuestData& quest, std::optional<int> progress = {});  // as it was at that progress
    void OnEachSingleQuestUIRefresh();
    void showQuest(const TeamSingleQuestData& quest);
    void addTestView(Node& panel);

    // --- Motion (animations.cpp)
    void playPendingProgress();
    Routine OnPlayProgressAnimation(TeamQuestProgressAnimationData data);
    void OnPlayStarCollectAnimation(Vec2 from, int starsBefore);

    TeamQuestEvent& event_;
    Ref<ContestPopup> board_, invitation_, questPopup_;
    Ref<Node> trail_, page_, barStar_, onButton_, heldQuest_;
    Ref<Scroll> quests_, members_;  // while their tab is open
    std::vector<Ref<Button>> tabs_;
    std::vector<QuestCard> cards_;
    Subscriptions listening_;
};

// A quest's one or two goals: their pictures with the amounts, or with one amount if both are the same.
Node& addGoals(Node& parent, const TeamSingleQuestData& quest, Vec2 at, float size);
inline constexpr int questsInLine = 3;
