// The first seconds of the game: the loading screen fills its bar while the services wake one after another, then leads
// a returning player to the main screen, a new one straight into the first level, and one who came through a shortcut
// on the app's icon to the level map.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "shell/launch/loading_bar.h"

namespace engine {
class Label;
}

class ObjectsLoaderMainScene : public Single<ObjectsLoaderMainScene, LoadingBar> {
  public:
    Ref<Node> mainParent;  // the whole loading screen
    Ref<Node> logoImg, progressImg;
    Ref<Label> versionText;
    Ref<Node> MainScreenParent;
    std::vector<Ref<Node>> gameObjects;  // appear with the main screen

    static bool IsFirstLevel();
    bool CheckShortCutPopup();
    Routine DelaySomeForPlay();
    void RemoveParent();
    void ScreenOutAnimation();
    void SeDefaultSytemMultiLanguageIfFirstTime();

    // Each makes what its name says unless it is there already.
    void LoadSoundManager();
    void GenerateButtons();
    void GenerateSideCanvas();
    void GenerateAnalyticsManager();

    void onStart() override;
    void onQuit() override { stopRoutines(); }

  private:
    Routine launch();
    Routine waitForFirstLevel();
    void showMainScreen();
    Routine giveWay();
};

// What the launch and the Play button have in common.
void playFirstLevel();     // for a brand-new player: it costs a life, if there is one
void loadAdvertisement();  // so that it is ready when the player wants to watch it

// Switches on the game's services, once in the life of the program. They outlive the scenes.
class MainSceneObjects : public First<MainSceneObjects> {
  public:
    static inline bool areObjectsInstantiated = false;
    std::vector<Ref<Node>> mainSceneObjectsToEnable;  // in this order

    Routine MainSceneObjectesEnableCoroutine();
};

// Makes the handler of the team's cloud data and the localisation where a scene lacks them.
class APIGenerator : public Component {
  public:
    static inline Ref<APIGenerator> THIS;
    // Paths of templates.
    std::string APIHandlerPrefab, MultiLanguagePrefab;
    bool isDeleteCurrentUserData = false;  // developers

    void GenerateMultiLanguage();
    void GenerateObjects();
    void GenerateAPIHandler();

    void onWake() override { THIS = this; }
    void onStart() override;
};
