// What a restaurant looks like wherever it is shown as a card of 270 x 460: in the list of restaurants, with the gift
// that comes when it opens, and when it is done.
#pragma once
#include <string>

#include "core/engine.h"
#include "platform/draw/draw.h"

namespace engine {
class Label;
}

// Its card: each restaurant keeps its colour wherever it is shown.
std::string restaurantCard(int restaurant);

// Its picture, the card in one of its colours, and its name.
struct RestaurantFace {
    Picture &picture, &card;
    Label& name;
};
RestaurantFace addRestaurantFace(Node& card, const std::string& picture, const std::string& colour);
