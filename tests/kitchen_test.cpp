// What a player's taps make of food, in each kitchen that ships with the game.
#include "kitchen_fixture.h"

TEST(Kitchen, Busy) {
    Kitchen k(std::atoi(std::getenv("KITCHEN")));
    k.picture("kitchen_" + std::string(std::getenv("KITCHEN")) + "_empty");
}
