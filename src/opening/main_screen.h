// The screen a returning player comes to, with its big Play button, and the shell's small parts: the question before
// leaving, the warning of too little memory, the map's background and its list of level buttons.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

class ICommonPopUp;
class IN_OUT_Pop;
class MyLevelButtonNew;
class OtherPopup;
class PopOpenCloseAnim;
namespace engine {
class Label;
}

class mainScene : public Component {
  public:
    static inline Ref<mainScene> instance;
    static inline bool IsFreshInstalled = false;  // a brand-new player went straight into the first level
    Ref<Label> StartText;
    Ref<Node> startButton, signinButton;

    void InitialAnimation();
    void PlayButtonClicked();
    void SetMultiLanguageText();
    void CheckMultiLangPanel();
    void OpenLogOutPanel();
    void CloseLogOutPanel();

    void onWake() override;

  private:
    Routine play();
    RoutineHandle playing_;
};

class MainSceneButtonGlowAndAnim : public Component {
  public:
    Ref<Node> AnimateObject, AnimateGlowObject, AnimateShineObject;  // each may be missing
    void StartAnimation();
    void AnimateButtonNow();
    void AnimateGlowNow();
    void DoShineMove();
};

// Makes the panels behind the main screen's buttons. Each shows itself when it is called for.
class MainScenePanelGenerate : public Component {
  public:
    static inline Ref<MainScenePanelGenerate> instance;
    Ref<Node> TargetCanvas;
    std::string SettingsPrefab, RateUsPrefab, MultiPrefab, DiscordPrefab;  // paths of templates
    Ref<Node> SettingsClone, RateUsClone, MultiClone, DiscordClone;

    void TurnOnEveryClone();

    void onStart() override;

  private:
    Routine makePanels();
};

class ExitGameController : public Component {
  public:
    static inline Ref<ExitGameController> instnace;
    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;
    bool IsExitPanelActivate = false;
    bool IsPanelActive() const { return IsExitPanelActivate; }

    void OpenPopup();
    void CloseExitPanel();
    void ExitGameNow();

    void onWake() override { instnace = this; }
};

class LowRamPanel;
class LowRamHandler : public Component {
  public:
    static inline Ref<LowRamHandler> instance;
    static inline bool IsActive = false;           // a warning is open
    static inline bool IsLowMemoryCalled = false;  // one was due and could not be shown
    std::string panelPath = "UI/LowRamPanel";
    bool isShowedOnce = false;
    Ref<LowRamPanel> spawnedpanel;

    void OnLowMemoryAction();

    void onWake() override;
    void onDestroy() override;

  private:
    Listening memory_ = 0;
};

class LowRamPanel : public Component {
  public:
    Ref<IN_OUT_Pop> detetor;
    Ref<OtherPopup> otherPopup;
    bool isRunnig = false;

    void OpenPanel();
    void ClosePanel();
    Routine WaitForPause();
};

// The picture behind the level map.
class LS_BackgroundScript : public Component {
  public:
    static inline Ref<LS_BackgroundScript> instance;
    Ref<Picture> backGroundRenderer;
    std::vector<std::string> bgSprites;  // one a restaurant

    void UpdateBackGround(int restaurant);
    void UpdateBackGround(const std::string& sprite);
    void EnableBG(bool shown);

    void onWake() override { instance = this; }
};

class AllLevelButtonsContainer : public Component {
  public:
    static inline Ref<AllLevelButtonsContainer> instance;
    std::vector<Ref<MyLevelButtonNew>> AllLevelButton;

    void onWake() override;
};
