// Builds a restaurant's kitchen from its file, assets/restaurants/NN/kitchen.json (told in assets/readme.txt):
// scenery, stations with their stoves and plates, machines, storages, and the taps of its restaurant. The template
// "TruckSpawner/N" of each restaurant that has told its taps is built this way.
#pragma once
#include "core/engine.h"

namespace kitchen {

// Throws, naming what is missing, when the file lacks something that the restaurant's taps need.
void build(Node& kitchen, int restaurant);

// The order in which things in the world are drawn. Customers stand between backdrop and counter, at 0 to 99; what they
// order hides behind nothing but what flies to them.
inline constexpr int backdropOrder = -100, counterOrder = 100, stationOrder = 200, timerOrder = 210, bubbleOrder = 300,
                     flyingOrder = 800;

}  // namespace kitchen
