// The question before the player leaves the game, and the warning of too little memory.
#pragma once
#include <string>

#include "core/engine.h"

class IN_OUT_Pop;
class OtherPopup;
class PopOpenCloseAnim;

class ExitGameController : public Single<ExitGameController> {
  public:
    static inline Ref<ExitGameController>& instnace = instance;
    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;
    bool IsExitPanelActivate = false;

    void OpenPopup();
    void CloseExitPanel();
    void ExitGameNow();
};

class LowRamPanel;
class LowRamHandler : public First<LowRamHandler> {
  public:
    static inline bool IsActive = false;           // a warning is open
    static inline bool IsLowMemoryCalled = false;  // one was due and could not be shown
    std::string panelPath = "UI/LowRamPanel";
    bool isShowedOnce = false;
    Ref<LowRamPanel> spawnedpanel;

    void OnLowMemoryAction();

    void onWake() override;

  private:
    Subscriptions listening_;
};

class LowRamPanel : public Component {
  public:
    Ref<IN_OUT_Pop> detetor;
    Ref<OtherPopup> otherPopup;

    void OpenPanel();
    void ClosePanel();
};
