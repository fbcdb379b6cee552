// The screen a returning player comes to, with its big Play button and the panels behind the smaller ones.
#pragma once
#include <string>

#include "core/engine.h"

namespace engine {
class Label;
}

class mainScene : public First<mainScene> {
  public:
    Ref<Label> StartText;
    Ref<Node> startButton, signinButton;

    void InitialAnimation();
    void PlayButtonClicked();
    void SetMultiLanguageText();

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
class MainScenePanelGenerate : public First<MainScenePanelGenerate> {
  public:
    Ref<Node> TargetCanvas;
    std::string SettingsPrefab, RateUsPrefab, MultiPrefab, DiscordPrefab;  // paths of templates
    Ref<Node> SettingsClone, RateUsClone, MultiClone, DiscordClone;

    void onStart() override;

  private:
    Routine makePanels();
};
