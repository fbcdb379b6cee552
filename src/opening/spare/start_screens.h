// Simpler ways to start than the launch: for a splash scene, or a scene in which something is tried out. The game
// has neither.
#pragma once
#include <string>
#include <vector>

#include "opening/launch.h"

// A bar that goes by the clock rather than by what is done.
class TimedLoadingBar : public LoadingBar {
  public:
    Routine LoaderData(float time, float start, float target);  // fills it in about three times that time
};

class LoadMainScene : public Component {
  public:
    std::string sceneName = "MainScene";
    void LoadMainSceneNow() { Scenes::load(sceneName); }
    void onStart() override {
        after(.5f, [this] { LoadMainSceneNow(); });
    }
};

// Makes the services behind such a bar, whether or not they are there already, and then the main screen.
class FakeLoaderMainScene : public TimedLoadingBar {
  public:
    Ref<Label> versionText;
    void onStart() override;

  private:
    Routine load();
    Routine fillAndShow();
};

class AllGeneratorMainScene : public Component {
  public:
    std::string FakeLoader;  // a template's path
    Ref<Label> versionText;
    void GenerateLoadFakeLoading() { copyTemplate(FakeLoader, &node()); }
    void onStart() override;
};

// Makes a row of objects, a fifth of a second apart.
class generateStar : public Single<generateStar, TimedLoadingBar> {
  public:
    Ref<Node> ParentTransform;              // of the first one
    std::vector<std::string> DelayObjects;  // paths of templates
    std::vector<Ref<Node>> ALLClones;

    Routine WaitToInit();
    Routine StartLoading();
};
