// The day's runs open while nobody holds any of their values: in the first scene, and in the empty one before each map.
// What is on the map was chosen then: when another device has played, it is made anew, once nobody has touched this one
// for a while. After a night nobody has: so the new map is there before the first finger, or a moment after what lay
// over it was closed.
#include "accounts/runs.h"
#include "core/state/under_way.h"
#include "core/time/server_clock.h"
#include "platform/ui/input.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/event_panel.h"
#include "shell/popups/open_popups.h"

namespace {
using Clock = ServerTimeCheckController;
class PresentRuns : public Component {
  public:
    void onWake() override {
        Runs::goOn();
        listening_.add(Scenes::loaded(), [this](const std::string& scene) {
            isOld_ = isYesterdays_ = false;
            if (scene == "MainScene" || (scene == "supportScene" && leadsToMap())) Runs::goOn();
        });
        listening_.add(changedElsewhere, [this] {
            isOld_ = true;
            leftAlone_ = realTime();  // the player may be busy there
        });
        listening_.add(Clock::wakes, [this](Clock::Absence absence) {
            leftAlone_ = longAgo;
            if (absence == Clock::nap) return;
            isOld_ = isYesterdays_ = true;
            absence == Clock::wrongDate ? renewMap() : onFrame();  // under a wrong date panels may have opened
        });
    }

    // While the player is busy on another device, each map that nobody touches here stays twice as long. What a tap in
    // a panel leads to may open within a moment: both count the game's frames, which are late on a busy machine.
    void onFrame() override {
        constexpr double aMoment = .5, aWhile = 10;  // seconds
        const auto& popups = OpenPopupContainer::instance;
        const auto& event = EventBasePanelInitialzer::newest;  // between its invitation and its board nothing is shown
        const bool isTouched = Input::down() || std::exchange(finger_, Input::at()) != finger_;
        if (isTouched || !Input::typed().empty() || UnderWay::film || UnderWay::lesson ||
            (popups && popups->IsActiveAnyPopup()) || (event && event->isPanelOpen)) {
            leftAlone_ = realTime();
            madeAlone_ = 0;
        }
        const double rest = isYesterdays_ ? aMoment : aWhile * (1 << std::min(madeAlone_, 10));
        if (isOld_ && realTime() > leftAlone_ + rest) renewMap();
    }

  private:
    static constexpr double longAgo = -1e9;
    static bool leadsToMap() { return Sceneloader::instance->CurrentScene == Sceneloader::LevelScene; }
    void renewMap() {
        isOld_ = false;
        if (Scenes::current() != "LevelScene" || !leadsToMap()) return;  // or the player leaves it anyway
        ++madeAlone_;
        Sceneloader::instance->renewMap();
    }

    bool isOld_ = false, isYesterdays_ = false;
    double leftAlone_ = 0;  // when somebody last touched it, or a panel lay over it
    int madeAlone_ = 0;
    Vec2 finger_;
    Subscriptions listening_;
};
}  // namespace
static const TemplateDefinition service{"Services/Runs", [](Node& node) { node.attach<PresentRuns>(); }};
