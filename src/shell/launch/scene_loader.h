// Leads the player from scene to scene behind the loading screen. A load with the code 7 passes through an empty scene,
// so that the scene that is left is gone before the next one comes; any other code loads directly.
//
// What the loading screen hides is done by the features: each has its turn when the scene is there.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <utility>

#include "core/engine.h"
#include "core/state/turns.h"
#include "platform/draw/draw.h"
#include "shell/launch/loading_bar.h"

class LoadingScreenTipsManager;
enum class TypesForTip;
namespace engine {
class Label;
}

class Sceneloader : public First<Sceneloader, LoadingBar> {
  public:
    enum AllScenes : int { MainScene, LevelScene, GameplayScene, UpgradeScene, MinigameScene };
    static constexpr int throughEmptyScene = 7, directly = 0;

    static inline Turns<Routine()> mapOpens;    // one that fails makes way for the next
    static inline Turns<Routine()> levelOpens;  // one that throws leads back to the map; it has told the log why

    Ref<Node> LoadingCanvas;      // active while a load is to be seen
    Ref<Group> curtain;           // its picture, which closes before the old scene goes and opens softly on the new one
    bool isSceneLoading = false;  // a load of the map, a level or a mini game runs
    Ref<Label> TipText;
    int ProgressVal = 0;  // percent, of the fake filler
    Ref<LoadingScreenTipsManager> tipsManager;
    AllScenes CurrentScene = MainScene, PreviouseScene = MainScene;
    std::pair<bool, int> autoDownloadTruck;  // a restaurant is being downloaded, and which
    std::shared_ptr<SceneLoad> gamelevel;

    void SetCurrentAndTargetScenes(AllScenes current, AllScenes target);
    void LoadFirstScene();
    // The same for what changes the map as a whole: who was on it comes back to it, and to the panel that was open if
    // that has answered `mapGoes` by setting `openAgain`.
    void makeMapAnew();
    void renewMap();  // the same for what has changed on it, without leaving it
    bool isRenewed() const { return PreviouseScene == LevelScene; }
    static inline Signal<> mapGoes;
    static inline std::function<void()> openAgain;
    bool isComingBack = false;
    void LoadLevelScene(int code);
    void LoadGamePlay(int code);
    void LoadMinigame(int code);

    // Makes a change within the scene behind the loading screen. Without `load` that is only shown.
    void FakeLoadingScreen(Routine load, std::function<void()> completed);
    void FakeLoadingScreen(std::function<void()> load, std::function<void()> completed);
    void StartLoading(float time);

    void SetTip(const std::string& text);
    void OnclickTip();
    bool AreEventsLoading() const;
    void CallAnalyticLogEvent(std::string_view screen);
    bool IsLoadingShown() const { return LoadingCanvas && LoadingCanvas->active(); }

    void onWake() override;
    void onStart() override;
    void onFrame() override;

  private:
    void showTip(TypesForTip type);
    void throughEmpty(void (Sceneloader::*load)(int));
    Routine passEmptyScene(void (Sceneloader::*load)(int));
    Routine showScene(std::string_view name);
    bool beginLoad();
    void endLoad();
    Routine loadMap();
    Routine loadLevel();
    Routine loadMinigame();
    Routine loadFirst();
    void backToMap();
    Routine fillFake(float time);
    Routine finishFake(Routine load, std::function<void()> completed);
    void hideSidePanel();

    RoutineHandle passing_, loading_, faking_;
    bool leaving_ = false;  // the curtain closes for a load that is about to begin
    std::string notice_;    // for the player, once the map is there
};
