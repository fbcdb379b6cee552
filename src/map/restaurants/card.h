// A restaurant's card, 270 x 460, as it hangs in the list of restaurants.
#pragma once

#include "platform/draw/draw.h"

namespace engine {
class Label;
}
class MyTruckButton;

// Its picture, the card in one of its colours, and its name.
struct RestaurantFace {
    engine::Picture& picture;
    engine::Label& name;
};
RestaurantFace addRestaurantFace(engine::Node& card, const std::string& picture, const std::string& colour);

MyTruckButton& buildRestaurantCard(engine::Node& card);
// A locked one has no button: its figures take the room.
void placeFigures(MyTruckButton& card, bool locked);
