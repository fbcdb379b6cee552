// The day's runs open while nobody holds any of their values: in the first scene, and in the empty one before each map.
// What is on the map was chosen then: after a night, or when another device has played, it is made anew, once nobody
// has touched the device for a while. After a night nobody has: so the new map is there before the first finger.
#include "accounts/runs.h"
#include "core/state/under_way.h"
#include "core/time/server_clock.h"
#include "platform/ui/input.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/open_popups.h"

namespace {
using Clock = ServerTimeCheckController;
class PresentRuns : public Component {
  public:
    void onWake() override {
        Runs::goOn();
        listening_.add(Scenes::loaded(), [this](const std::string& scene) {
            isOld_ = false;
            if (scene == "MainScene" || (scene == "supportScene" && leadsToMap())) Runs::goOn();
        });
        listening_.add(changedElsewhere, [this] {
            isOld_ = true;
            leftAlone_ = passedMicroseconds();  // the player may be busy there
        });
        listening_.add(Clock::wakes, [this](Clock::Absence absence) {
            if (absence == Clock::nap) return;
            isOld_ = true;
            absence == Clock::wrongDate ? renewMap() : onFrame();  // under a wrong date panels may have opened
        });
    }

    // While the player is busy on another device, each map that nobody touches here stays twice as long.
    void onFrame() override {
        constexpr int64_t aWhile = 10'000'000;
        const auto& popups = OpenPopupContainer::instance;
        const bool isTouched = Input::down() || std::exchange(finger_, Input::at()) != finger_;
        if (isTouched || !Input::typed().empty() || UnderWay::film || UnderWay::lesson ||
            (popups && popups->IsActiveAnyPopup())) {
            leftAlone_ = passedMicroseconds();
            madeAlone_ = 0;
        }
        if (isOld_ && passedMicroseconds() > leftAlone_ + (aWhile << std::min(madeAlone_, 10))) renewMap();
    }

  private:
    static bool leadsToMap() { return Sceneloader::instance->CurrentScene == Sceneloader::LevelScene; }
    void renewMap() {
        isOld_ = false;
        if (Scenes::current() != "LevelScene" || !leadsToMap()) return;  // or the player leaves it anyway
        ++madeAlone_;
        Sceneloader::instance->renewMap();
    }

    bool isOld_ = false;
    int64_t leftAlone_ = passedMicroseconds();
    int madeAlone_ = 0;
    Vec2 finger_;
    Subscriptions listening_;
};
}  // namespace
static const TemplateDefinition service{"Services/Runs", [](Node& node) { node.attach<PresentRuns>(); }};
