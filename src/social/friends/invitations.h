// The ways to bring other players in: into the team from the hub, and into the game from the friends' panel.
#pragma once
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"

// A leader's choice between the world's chat and their playmates. Other members go straight to the playmates.
class TeammateInvitePopUp : public Component {
  public:
    static Node& add(Node& panel, Vec2 at);  // returns the button that shows it

    void OnShowPopUp();
    void OnHidePopUp();
    void OnButtonClick_FriendsInvite();
    void OnButtonClick_GlobalInvite();
    void SetRequestTimerUI();
    void onDisable() override { popUpTargetUIObject->setActive(false); }

  private:
    Ref<Node> popUpTargetUIObject, card;
    Ref<Button> globalButton;
    Tween moving_;
};

class FacebookInvitePanel : public Single<FacebookInvitePanel, PopOpenCloseAnim> {
  public:
    static void OnInfoButton_Click(const Node& button);
};

// Pays once for each opening, whether or not the invitation is sent: the share sheet doesn't tell.
class InvitePopupController : public Single<InvitePopupController, PopOpenCloseAnim> {
  public:
    static inline Ref<InvitePopupController>& instnace = instance;
    static constexpr int diamonds = 10;
    Ref<Button> InviteBtn;

    void OpenPopup();
    void ClosePopup();
    void OnInviteFriendsClick();
};
