/*
 * Keeps the first table as the shared instance, and finds the restaurant of a level, with 1 for a
 * level that no range holds.
 */
#include "map/restaurant_numbering.h"

void TrucksLevelMaintain::onWake() {
    if (instance) return node().destroy();
    instance = this;
    Scenes::keep(node());
}

int TrucksLevelMaintain::GetCurrentTruckByTruckLevel(int level) const {
    level = std::min(level, LastLevel());
    for (int restaurant = 1; restaurant <= TruckLength(); ++restaurant)
        if (level > CurrentTruckStart(restaurant) && level <= CurrentTruckLevelsEnd(restaurant)) return restaurant;
    return 1;
}
