// The lives that others have given the player, a row each until it is collected. It also keeps the counts on the map's
// button and in the lives' panel.
#pragma once
#include <map>

#include "platform/ui/ui.h"
#include "social/popups/popup_view.h"
#include "team_cloud/lives/lives_requests.h"

class ProfilePictureController;

struct GivenLife {
    int64_t msgTime = 0;  // Unix seconds; two gifts of one second are one
    std::string UserId, userName;
    HeartHelpSourceChat heartHelpSourceChat{};
    bool collecting = false;
};

class LivesData : public Component {
  public:
    void build();
    void SetMailNew(const GivenLife& life);

  private:
    int64_t msgTime = 0;
    Ref<ProfilePictureController> giver;
    Ref<Label> userNameText, DateTimeText;
    Ref<Button> AcceptBtn;
};

class LifeSendGetManager : public PopupView {
  public:
    static inline Ref<LifeSendGetManager> THIS;
    std::vector<GivenLife> LivesDocDictionary;  // as they came
    Ref<RecycledList> scrollView;
    Ref<Label> TotalMailText;
    Ref<Node> EmptyMailText;

    void UpdateLives();
    void AddLivesInDictionary(GivenLife life);
    static Task<> AccecptClick(int64_t time);
    void Show() override;
    void onWake() override;

  private:
    GivenLife* find(int64_t time);
    void UpdateLivesCountText();
    std::string owner_;
    Subscriptions changes_;
};
