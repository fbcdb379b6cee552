/*
 * Lists what can be done in a kitchen and tells whether a deed has its food and a place for it.
 * Routers add the deeds of their tap steps, and machines that start by themselves add theirs
 * without a tapped node. The questions are answered from the places' present states, so the
 * answers change as food cooks and flies.
 */
#include "kitchen/taps/deeds.h"

#include <algorithm>

#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/machines.h"
#include "kitchen/taps/tap_router.h"

bool contains(const Places& places, const Animator& place) {
    return std::ranges::any_of(places, [&](auto& one) { return one.get() == &place; });
}

Animator* Deed::food() const {
    for (auto& place : from) {
        if (kitchen::flies(*place)) continue;
        bool cooks = place->node().below<CookTimerScript>();
        // Food can still be taken while it begins to burn.
        if (cooks ? kitchen::isCooked(*place) && (place->in(holding) || place->in("Burn")) : place->in(holding))
            return place.get();
    }
    return nullptr;
}

bool Deed::waitsForLanding() const {
    auto startsEmpty = [](const kitchen::Way& way) { return way.from.has("Idle"); };
    auto isInTheAir = [](auto& place) { return place->node().active() && kitchen::flies(*place); };
    // True when only the place is lacking: there is no target now, the food is ready or none is
    // needed, a way starts on an empty plate, and a dish is just leaving one of the places.
    return target && !target() && (from.empty() || food()) && std::ranges::any_of(ways, startsEmpty) &&
           std::ranges::any_of(onto, isInTheAir);
}

Deed batchOf(CookingMachine& machine, Node* tapped) {
    // The machine must be idle as well as have an empty plate, or there is no target. The deed
    // holds the machine by reference and must not outlive it.
    return {tapped, machine.Plates, {{"Idle or ItemMakingInPlate", "ItemInPlate", machine.ItemServeCode}}, [&machine] {
                return machine.MachineAnim->in("Idle") ? kitchen::firstIn(machine.Plates, "Idle") : nullptr;
            }};
}

Deeds deedsIn(Node& kitchen) {
    Deeds deeds;
    for (auto* router : kitchen.allBelow<TapRouter>(true)) {
        // A plate that has held a dish goes by its code.
        const std::string& name = router->ThisObjectName.empty() ? router->node().name : router->ThisObjectName;
        // The name must be in the router's taps, as the result of the search is used unchecked.
        for (const TapStep& step : router->taps->find(name)->steps)
            if (step.tell) step.tell(*router, deeds);
    }
    for (auto* machine : kitchen.allBelow<CookingMachine>(true))
        if (machine->isAutoStart) deeds.push_back(batchOf(*machine, nullptr));
    return deeds;
}

Node& servedBy(Node& plate) {
    auto* machine = plate.above<AutoMachine>();
    // Plates of a machine that serves in sequence are all represented by the machine itself; any
    // other plate stands for itself.
    return machine && machine->allowSequentialServing ? machine->node() : plate;
}
