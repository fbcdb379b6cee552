// The garden that the build-up event restores. Each of its pieces lies in ruins until moons are spent on it, and has
// three looks from then on. The same pieces stand behind the counter of the event's kitchen.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "solo_events/build_up/progress.h"

class MapCamera;
namespace engine {
class Picture;
}

// A piece as the bundle describes it. Places count from the garden's upper left corner.
struct BuildEventTaskScriptable {
    static constexpr int looks = 3;
    std::string key;             // in the save, and of its pictures
    std::string taskDefination;  // a text key
    int taskCost = 0;
    Vec2 at, thumb, brush;          // its foot, its button, and where that goes when it is built
    bool hasDustyAnimation = true;  // else what stands there at first stays below the looks

    std::string picture(int look) const;                  // 0 is what stands there at first
    static std::vector<BuildEventTaskScriptable> load();  // throws without the bundle
};

class BuildEventAreaModel : public Component {
  public:
    BuildEventTaskScriptable task;
    Ref<Picture> base, built;
    Ref<Node> fireflies;
    int currentStatus = 0;  // the look that is shown; 0 while it isn't built
    int keptStatus = 0;     // the look that was chosen, also after the event has wiped its save

    std::string DataKey() const { return BuildupEventStaticVariables::keyOf(task.key); }
    int GetStatus() const;  // as saved
    void SaveStatus(int look);

    void ChangeModel(int look);  // at once, and without saving
    void UndoAnimation() { ChangeModel(keptStatus); }
    Routine PlayModelAnimation(int look);
    Routine RemoveDustyArea();  // ends with the first look

    void onWake() override { ChangeModel(keptStatus = GetStatus()); }
};

// The button on a piece: its price, or a brush for another look.
class BuildEventThumbScript : public Component {
  public:
    Ref<BuildEventAreaModel> model;
    Ref<Node> needToUpgradeBox, upgradedBox;
    Ref<Node> affordable;  // a glow
    Vec2 onRuin, onPiece;

    void UpdateButtonStatus();
    void OnButtonClicked();
    void onEnable() override { UpdateButtonStatus(); }
};

class BuildupEventBuildAreaController : public Single<BuildupEventBuildAreaController> {
  public:
    static constexpr Vec2 gardenSize{2560, 640};
    Ref<MapCamera> mapCamera;
    Ref<Node> buildArea, canvasButtons;
    std::vector<Ref<BuildEventAreaModel>> buildAreaModels;  // in the order in which they are meant to be built
    std::vector<Ref<BuildEventThumbScript>> thumbScripts;

    static void build(Node& node);               // throws without the bundle
    static void SpawnInGameplay(Node& kitchen);  // the pieces only, at half their size

    int GetTotalMoonUsed() const;
    Node& GetThumbTransform(const BuildEventAreaModel& piece) const;
    Node* nextThumb() const;  // of the first piece that isn't built
    void ShowThumbs(bool shown) { canvasButtons->setActive(shown); }

    void onEnable() override { fitToScreen(); }
    void onLateFrame() override;

  private:
    void fitToScreen();
    Vec2 fitted_;
};
