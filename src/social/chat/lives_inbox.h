// The lives that others have given the player, a row each until it is collected. It also keeps the counts on the map's
// button and in the lives' panel.
#pragma once
#include <map>

#include "platform/ui/ui.h"
#include "social/popups/popup_view.h"
#include "team_cloud/lives/lives_requests.h"

class ProfilePictureController;

struct GivenLife {
    int64_t msgTime = 0;  // Unix seconds
    std::string UserId, userName;
    HeartHelpSourceChat heartHelpSourceChat{};
    bool operator==(const GivenLife&) const = default;
};

class LivesData : public Component {
  public:
    void build();
    void SetMailNew(const GivenLife& life);
    void showTime();
    void DestroyMsg();

  private:
    GivenLife life_;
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
    static Task<> AccecptClick(GivenLife life);
    void Show() override;
    void onWake() override;

  private:
    void showLives();
    void UpdateLivesCountText(int count);
    bool collecting_ = false;
    Subscriptions changes_;
};
