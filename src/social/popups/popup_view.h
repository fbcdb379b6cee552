// The base of the teams' popups, which open through PopupManager and, unlike the game's others, may lie on top of each
// other. In a template that assets/scenes/TeamChat.json lists:
//     auto& popup = node.attach<LeaveTeamPopup>();
//     Node& inside = buildTeamPopup(popup, SelectPopup::LeaveTeamPopup, words("Leave the team?"), "red", {560, 360});
#pragma once
#include <string>

#include "core/engine.h"

class PopOpenCloseAnim;

enum class SelectPopup {
    ChangeTeamPopup,
    EditProfilePopup,
    InfoPopup,
    ChooseStickerPopup,
    AboutJoinTeamPopup,
    AboutLeaveTeamPopup,
    TeamBadgePopup,
    LeaveTeamPopup,
    AboutUserPopup,
    InboxPopup,
    LeaderBoardCommonPopup,  // no popup: it marks the rows of the leaderboards
    ClearChatPopup,
    CommunityPopup,
    None,
    FindTeamPopup
};

class PopupView : public Component {
  public:
    enum class SelectPopupAnimation {
        None,
        Scale,
        Fade,
        MoveTopToBottom,
        MoveBottomToTop,
        MoveLeftToRight,
        MoveRightToLeft
    };

    SelectPopup kind = SelectPopup::None;
    Ref<Node> Popup;  // the panel
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    bool IsInitilized = false, IsClosing = false;
    bool isPopupOn = false;  // from Show until Hide

    // --- Without the animation above, it moves by itself.
    SelectPopupAnimation popupAnim = SelectPopupAnimation::Scale;
    float animationduration = .4f, PopupUpScale = .7f;
    Ref<Node> Background;  // may have a Group to fade and a Button
    bool hasFadeAnim = true;
    bool IsBack = true;  // the background's button is dead while the popup moves

    virtual void Initilized();
    virtual void Show();
    virtual void Hide();
    virtual void CloseClick();
    virtual void UpdatePopup() {}
    virtual void SaveData() {}
    static Vec2 comesFrom(SelectPopupAnimation slide);  // and leaves on the opposite side

    void onStart() override;

  private:
    void ShowPopup();
    void HidePopup();
    void takeOpenPose();
    Tween fadeBackground(float to);
    void restBackButton();
    Tween effect;
};

// Gives the popup its kind and an empty panel, which is returned; the back key closes it through the manager.
Node& buildTeamPopup(PopupView& popup, SelectPopup kind);
// The same with a body, a ribbon and a red cross. Returns the inside, to be filled.
Node& buildTeamPopup(PopupView& popup, SelectPopup kind, std::string title, std::string ribbonColour, Vec2 size);
