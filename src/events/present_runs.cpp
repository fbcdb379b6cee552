// The map opens the runs of the day, and follows a day that passes.
#include "accounts/cloud_save.h"
#include "accounts/runs.h"
#include "core/services/utilities.h"
#include "core/time/server_clock.h"
#include "shell/popups/open_popups.h"

static DateTime lastDay;
namespace {
struct PresentRuns : Component {
    void onWake() override {
        lastDay = GameUtilities::Now().date();
        Runs::goOn();
    }
};
}  // namespace
static const TemplateDefinition service{"Services/Runs", [](Node& node) { node.attach<PresentRuns>(); }};

// What is on the map was chosen for the day on which it opened. A panel that lies open follows a day that passes by
// itself, but not a clock that was ahead.
static const Listening returns = ServerTimeCheckController::timeIsKnown.add([] {
    const DateTime today = GameUtilities::Now().date();
    const auto& popups = OpenPopupContainer::instance;
    if (today < lastDay || (today > lastDay && popups && !popups->IsActiveAnyPopup()))
        LoginServerReadWriteController::restartIfOnMap();
});
