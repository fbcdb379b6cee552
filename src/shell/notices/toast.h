// The short message that pops up over every other screen and goes by itself, or with the screen that it spoke of. One
// that comes while another is fresh is dropped.
#pragma once
#include <optional>
#include <string>

#include "core/engine.h"

class PopOpenCloseAnim;
class ToastMessage;
namespace engine {
class Label;
}

class ToastMessageController : public Component {
  public:
    static inline Ref<ToastMessageController> THIS;
    Ref<ToastMessage> toastMessage;
    Ref<Node> PopTargetCanvas;
    Ref<PopOpenCloseAnim> popOpenCloseAnim;  // only tells the panel, its group and where it is parked

    void ShowToastMessage(const std::string& message, bool wantToApplyMultiLanguage);
    void ToastOpen();
    void ToastClose();
    void ParentToCanvas(Node& panel);
    void RemoveParent(Node& panel);

    void onWake() override { THIS = this; }

  private:
    Sequence moving_;
    bool closing_ = false;
};

// A text of the game in the player's language. Nothing where there are no toasts.
inline void showToast(const std::string& textKey) {
    if (auto& toasts = ToastMessageController::THIS) toasts->ShowToastMessage(textKey, true);
}

// Words that are in the player's language already.
inline void showToastAsItIs(const std::string& text) {
    if (auto& toasts = ToastMessageController::THIS) toasts->ShowToastMessage(text, false);
}

// On the panel: its words, and how long it stays.
class ToastMessage : public Component {
  public:
    Ref<Label> message;
    Ref<ToastMessageController> Parent;
    Vec2 spaceOffsetPos{88, 28};  // around the words: one line fits below a popup's button
    float hasDelay = .5f;         // seconds it stays, and takes no other message
    bool wantHide = true;

    bool IsActive() const { return HideCoroutine.running(); }
    void SetMessage(const std::string& value, bool wantToApplyMultiLanguage);
    void SizeFitter();
    void Hide(bool force);

    void onEnable() override;
    void onFrame() override;

  private:
    Routine stayBusy();
    Routine watchTaps();
    bool hasBeenLeft();
    float delayTimer = 0;
    bool isHide = false;
    std::optional<const Node*> tappedOver_;  // the popup in front at the last tap since the message came
    RoutineHandle HideCoroutine, ClickHideCoroutine;
};
