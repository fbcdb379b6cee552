// The base of the game's popups. A popup's panel is parked out of sight; opening moves it onto the popup canvas, claims
// one of the scene's dimming backgrounds and lets the panel jump in. It opens and closes through the stack that shows
// one popup at a time, unless IsAutoClose is off.
//
// In a template:
//     auto& popup = node.attach<PopOpenCloseAnim>();
//     Node& inside = buildPopupPanel(popup, "Settings", "blue", {560, 470});
//     addButton(inside, ...);
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

namespace engine {
class Animator;
}

// What the stack knows of a popup.
class ICommonPopUp : public Component {
  public:
    virtual void OpenPanelInAnimation() = 0;
    virtual void ClosePanelOutAnimation() = 0;
    virtual void RegisterOpenAction(std::function<void()> action) = 0;  // called at each opening
};

class PopupOpenCloseManager : public ICommonPopUp {
  public:
    // Taken from the scene's open-popup list when they are none. A popup that outlives its scene sets both.
    Ref<Node> TargetCanvas, UnsusedParentTransform;
    Ref<Node> MyPanel;

    void ParentToCanvas(Node& panel);
    void RemoveParent(Node& panel);
};

class PopOpenCloseAnim : public PopupOpenCloseManager {
  public:
    enum SoundType { BigPop, SmallPop };

    Ref<Group> MyCanvasGroup;           // on the panel
    std::vector<Ref<Graphic>> BlackBG;  // dimming backgrounds to choose from; a free one catches no touches
    Ref<Graphic> BlackBGUsed;
    std::vector<Ref<Node>> PanelObjectsForAnimation;  // pop in one after another
    Ease CustomEase = Ease::linear;
    std::vector<Ref<Node>> SpineObjects;  // there only while the popup is
    bool byPassAnimaiton = false;
    float BGEndAplhaValuew = .75f;
    bool playOnOffSound = true;
    SoundType PopOpenCloseSound = BigPop;
    bool isPopupOn = false;  // from the start of the opening to the start of the closing
    float offsetTest = .9f;  // of the panel's durations
    bool IsAutoClose = true;
    bool isOpenClose = false;  // an animation runs
    std::function<void()> actionToCallToOpen;
    bool callOnceForSpineNullObject = false;
    bool m_setBoundsToZero = false;
    bool IsExitPopup = false;  // lies below all others for the back key
    std::function<void()> BackCloseEvent;

    void OpenPanel();
    void ClosePanel();
    void OpenPanelInAnimation() override;
    void ClosePanelOutAnimation() override;
    void RegisterOpenAction(std::function<void()> action) override { actionToCallToOpen = std::move(action); }

    void onDestroy() override;
    void onQuit() override { stopRoutines(); }

  private:
    void settled();
    void popInObjects();
    void takeBackground();
    void releaseBackground();
    void playSound(bool opens) const;
    void scaleSpineObjects(float scale);
    Graphic* GetBlackBGImageForPopIn();

    bool wanted_ = false;  // to be open, as asked last
};

// A popup with an animation of its own tells the back key about itself.
class OtherPopup : public Component {
  public:
    std::function<void()> BackCloseEvent;
    bool showsTopBar = false;  // the bar comes back to it when a popup over it has closed
    void AddThisPopup();
    void RemoveThisPopup();
};

// Gives the popup an empty panel, closed as yet. The back key calls `close`, by default the popup's own ClosePanel.
Node& buildPopup(PopOpenCloseAnim& popup, std::function<void()> close = {});
// The same with a body, a ribbon and a red cross, which calls `close` too. Returns the inside, to be filled.
Node& buildPopupPanel(PopOpenCloseAnim& popup, std::string title, std::string ribbonColour, Vec2 size,
                      std::function<void()> close = {});
