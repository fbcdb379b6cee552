// The lessons that are given on the map. They come before any panel that would open by itself.
#include "kitchen/lessons/lesson_files.h"
#include "kitchen/lessons/tutorial.h"
#include "map/views.h"
#include "shell/popups/auto_open_queue.h"

class MapLessons : public Component {
  public:
    void onStart() override {
        if (auto& manager = TutorialManager::instance) manager->Init(lessons::forMap(node(), "map"));
    }
};
static const TemplateDefinition onMap{"Lessons/OnMap", [](Node& node) { node.attach<MapLessons>(); }};

// Not while the map starts with the list of restaurants, which is one of those panels.
static bool startLesson() {
    auto& manager = TutorialManager::instance;
    auto& views = LevelsAndTruckViewController::instance;
    if (manager)  // the player may have gone ahead meanwhile
        std::erase_if(manager->currentTutorial,
                      [](auto& lesson) { return !lesson || !(lesson->isRunning() || lesson->CanStartTutorial()); });
    if (!manager || !manager->IsTutorialAvailable() || (views && views->truckSelectionIsAutoOpenQueue)) return false;
    manager->StartTutorial([] {});
    return true;
}
static const InTurn lesson{UiPanelOpener::insteadOfPanels, 10, startLesson};
