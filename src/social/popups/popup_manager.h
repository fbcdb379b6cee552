// Opens and closes the teams' popups, and is the way into them for the rest of the game. It comes into the map with the
// screens that assets/scenes/TeamChat.json lists, from level 11 on.
#pragma once
#include <vector>

#include "social/popups/popup_view.h"
#include "team_cloud/documents/team_record.h"
#include "team_cloud/documents/user_record.h"

class PopupManager : public Component {
  public:
    static inline Ref<PopupManager> THIS;
    SelectPopup currentPopupOpen = SelectPopup::None;
    std::vector<Ref<PopupView>> PopupList;  // all that lie below it, in the order in which they are closed

    // Over what is open, and then at once; or after all the others have closed.
    void WhichPopupOn(SelectPopup selectPopup, bool IsoffOtherPopup);
    void WhichPopupOff(SelectPopup selectPopup);
    PopupView* GetPopup(SelectPopup selectPopup) const;
    bool CheckIsPopupOn(SelectPopup selectPopup) const;

    static TeamPtr GetCurrentTeamDetails();
    static bool IsValidOperation();  // online and signed in; else a toast tells

    void MailBoxPanelOn() { openSignedIn(SelectPopup::InboxPopup); }
    void EditProfileOn() { openSignedIn(SelectPopup::EditProfilePopup); }
    void CommunityPopupClick();
    bool isHubOnItsWay() const { return WaitForLeaderBoardCoroutine.running() || popupCoroutine.running(); }
    Signal<> hubOpening;

    void onWake() override;

  private:
    Routine sequence(SelectPopup target, bool closeOthers);
    Routine loadHub();
    void openSignedIn(SelectPopup selectPopup);
    RoutineHandle popupCoroutine, WaitForLeaderBoardCoroutine;
    Subscriptions wanted_;
};
