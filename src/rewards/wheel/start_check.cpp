// Brings the prize wheels onto the map along with the events, once the player has reached their level. Below it there
// is no panel that anything could open.
#include "events/events_generator.h"
#include "rewards/wheel/wheel_panel.h"

namespace {

class SpinnerEventStartCheck : public MyEventsInitializer {
  public:
    SpinnerEventStartCheck() { ResourcePath = "Rewards/SpinWheel"; }
    bool IsEventAvailable() override { return SpinnerEventHandler::IsUnlocked(); }
    void StartThisEvent() override { throw std::logic_error("the wheels are placed only when the map starts"); }
    void InitEventUIButton() override {}
    void onStart() override { EventsGenerator::Instance->AllEvents.push_back(*this); }
};

const TemplateDefinition check{"Rewards/SpinWheelCheck", [](Node& node) { node.attach<SpinnerEventStartCheck>(); }};

}  // namespace
