// The day's runs open with each map, and before it with the first scene, where nobody holds any of their values. What
// is on the map was chosen when it opened: after a night, or when another device has played, it is made anew, by way of
// that scene, once nobody is in the middle of something.
#include "accounts/runs.h"
#include "core/state/under_way.h"
#include "core/time/server_clock.h"
#include "platform/ui/input.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/open_popups.h"

namespace {
using Clock = ServerTimeCheckController;
struct PresentRuns : Component {
    void onWake() override {
        Runs::goOn();
        listening_.add(Scenes::loaded(), [this](const std::string& scene) {
            news_ = none;
            if (scene == "MainScene") Runs::goOn();
        });
        listening_.add(changedElsewhere, [this] {
            news_ = std::max(news_, otherDevice);
            rest_ = 0;  // the player may be busy there
        });
        listening_.add(Clock::wakes, [this](Clock::Absence absence) {
            if (absence != Clock::nap) news_ = newDay;
            if (absence == Clock::wrongDate) makeMapAnew();  // under which panels may have opened
        });
    }

    // Two idle devices don't go on answering each other: each map that nobody touches stays twice as long.
    void onFrame() override {
        const auto& popups = OpenPopupContainer::instance;
        const bool isTouched = Input::down() || std::exchange(finger_, Input::at()) != finger_;
        if (isTouched || !Input::typed().empty() || UnderWay::film || UnderWay::lesson ||
            (popups && popups->IsActiveAnyPopup()))
            rest_ = madeAlone_ = 0;
        rest_ += frameSeconds;
        if (news_ != none && rest_ > (news_ == newDay ? .5 : 10 << std::min(madeAlone_, 10))) makeMapAnew();
    }

  private:
    void makeMapAnew() {
        const bool greets = std::exchange(news_, none) != newDay;  // else nobody has come
        if (Scenes::current() != "LevelScene") return;
        ++madeAlone_;
        Sceneloader::instance->makeMapAnew(greets);
    }

    enum News { none, otherDevice, newDay } news_ = none;
    double rest_ = 0;  // seconds
    int madeAlone_ = 0;
    Vec2 finger_;
    Subscriptions listening_;
};
}  // namespace
static const TemplateDefinition services[] = {{"Services/Runs", [](Node& node) { node.attach<PresentRuns>(); }},
                                              {"Map/Runs", [](Node&) { Runs::goOn(); }}};
