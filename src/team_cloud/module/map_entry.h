// The ways from the map into the social screens: the team's badge, the lives that were sent, the leaderboard and the
// player's profile. From level 11 on it also brings those screens into the scene.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "team_cloud/documents/team_record.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

class TeamChatGenerator : public Single<TeamChatGenerator> {
  public:
    static constexpr const char* ResourcePath = "TeamChat/TeamChat";
    static constexpr int UnlockedLevelNumber = 11;
    Signal<> GenerateCallback;  // the screens are there
    Ref<Picture> TeamsBadgeOnLevelScene;
    Ref<Node> MailIndicator;
    std::vector<Ref<Label>> InboxLivesCountTextAr;

    void SetTeamIconOnLevelScene();
    void SetInboxLivesCount(int count);
    void ButtonState(bool unlocked);

    void LeaderBoardCommonClick();  // the hub of the teams
    void NewLeaderBoardClick();     // the leaderboard
    void MailBoxPanelOn();
    void EditProfileOn();

    void onStart() override;
    void onDestroy() override;

  private:
    Routine GenerateTeamChatInScene();
    void showCount(const std::string& text, bool marked);
    Subscriptions changes_;
};

// One more in their row on the map.
Node& addSocialButton(const char* name, std::string picture, std::string titleKey, std::function<void()> open);

// A tap on a team's badge in a list shows a button for a moment, which leads to the team's page.
struct ViewTeamButtonController {
    static void ViewTeamClick(const TeamPtr& team, Node& parent);
};
Node& addViewTeamButton(Node& parent, std::function<void()> open);
