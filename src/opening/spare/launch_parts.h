// A node that outlives the scenes, a mini game's shortcut on the icon, what else a launch could make, and the main
// screen be told. The launch keeps its nodes by itself and makes what it needs; there are no mini games.
#pragma once
#include "core/engine.h"
#include "opening/main_screen.h"
#include "opening/shortcuts.h"

// Its node outlives the scenes.
class DDOL : public Component {
  public:
    void onStart() override { Scenes::keep(node()); }
};

class MinigameDynamicShortcutHandler : public BaseAndroidDynamicShortcutHandler {
  public:
    void CheckForShortcutAdditionOrRemove() override {}
};

// Each makes what its name says unless it is there already.
void LoadSceneManager();
void LoadDatabase();
void GenerateAPIGenerator();
void GenerateCommonPanelHandler();
void GenerateMultiLanguageGenerator();
void GenerateFacebookLogInScript();
void GenerateFaceBookLoginScript(const std::string& prefab);  // a template's path
void GenerateSaveUserDataScript(const std::string& prefab);

void CheckMultiLangPanel();  // a first start takes the system's language
void OpenLogOutPanel();      // these two only sound like it
void CloseLogOutPanel();
void TurnOnEveryClone(MainScenePanelGenerate& panels);
