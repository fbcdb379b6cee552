// The popups on the screen in the order in which they opened. The back key closes the newest; without one it pauses the
// level or asks whether to leave. While a popup is open the top bar and the side buttons are away. Each scene that
// shows popups has one of these, with the canvas they open on.
#pragma once
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

class PopOpenCloseAnim;
class OtherPopup;

// Another device of the player has changed more than the purse: what is open shows it.
inline Signal<> changedElsewhere;

// What the back key does on it, if anything.
std::function<void()> backCloseEvent(const Node& popup);

class OpenPopupContainer : public Single<OpenPopupContainer> {
  public:
    static inline Signal<bool> buttonsShown;  // what can be tapped beside the popups comes or goes
    bool IsOpenAnyOtherPopup = false;  // something outside the list lies over the screen: the back key does nothing
    bool IsBackClick = false;          // the back key was pressed less than half a second ago
    std::vector<Ref<Node>> QueList;    // oldest first
    Ref<Node> PopTargetCanvas, UnusedParent, SideButtonCanvas;
    Ref<PopOpenCloseAnim> currentPopup;
    Ref<OtherPopup> currentOtherPopup;
    std::vector<Ref<Graphic>> BlackBgList;

    Node* GetCurrentToppopUp() const { return QueList.empty() ? nullptr : QueList.front().get(); }  // the oldest
    int GetOpenPopupCount() const { return int(QueList.size()); }
    bool IsActiveAnyPopup() const { return IsOpenAnyOtherPopup || !QueList.empty(); }
    void SetIsActiveAnyPopup(bool active) { IsOpenAnyOtherPopup = active; }
    bool isCovered(const Node* thing) const;  // a popup has opened over it

    void AddPopup(PopOpenCloseAnim& popup, bool isExitPopup);
    void AddPopup(OtherPopup& popup);
    void RemovePopup(PopOpenCloseAnim& popup);
    void RemovePopup(OtherPopup& popup);
    void OffCanvasPanel();
    void OnCanvasPanel(bool forced = false);
    void ClosePopup();  // the back key
    void CheckNull();
    void UpdateQuestList();
    void ResetBlackBG();
    bool CheckTutorialIsRunning() const;

    void onWake() override;

  private:
    bool add(Node& popup, bool first);  // false: it is there already
    void backPressed();
    void closeNewest();
    void lastOneClosed();
    bool isBusy() const;
    Routine releaseBackKey();

    Subscriptions listening_;
    RoutineHandle releasing_;
};
