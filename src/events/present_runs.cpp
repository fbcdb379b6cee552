// The day's runs open with the first scene, where nobody holds any of their values. What is on the map was chosen for
// the day on which it opened: after a night it is made anew, by way of that scene.
#include "accounts/runs.h"
#include "core/state/under_way.h"
#include "core/time/server_clock.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/open_popups.h"

namespace {
struct PresentRuns : Component {
    void onWake() override {
        Runs::goOn();
        scenes_.add(Scenes::loaded(), [this](const std::string& scene) {
            waking_.stop();
            if (scene == "MainScene") Runs::goOn();
        });
        scenes_.add(ServerTimeCheckController::wakes, [this](int days) {
            if (days != 0) waking_ = run(makeMapAnew(days));
        });
    }

  private:
    // What lies open follows a day that passes by itself, but not a date that was wrong.
    Routine makeMapAnew(int days) {
        co_await until([days, free = realTime()]() mutable {
            const auto& popups = OpenPopupContainer::instance;
            if (UnderWay::film || UnderWay::lesson || (popups && popups->IsActiveAnyPopup())) free = realTime();
            return days < 0 || realTime() > free + .5;
        });
        if (Sceneloader::instance && Scenes::current() == "LevelScene") Sceneloader::instance->makeMapAnew(true);
    }
    Subscriptions scenes_;
    RoutineHandle waking_;
};
}  // namespace
static const TemplateDefinition service{"Services/Runs", [](Node& node) { node.attach<PresentRuns>(); }};
