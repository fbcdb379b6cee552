// A restaurant's card, 270 x 460, as it hangs in the list of restaurants.
#pragma once

#include "platform/draw/draw.h"

class MyTruckButton;

MyTruckButton& buildRestaurantCard(engine::Node& card);
// A locked one has no button: its figures take the room.
void placeFigures(MyTruckButton& card, bool locked);
