// For the shop's own views: a page that is a row of cards, and the cards that give something for an advertisement.
#pragma once
#include "core/engine.h"

namespace engine {
class Scroll;
}

Scroll& addCardRow(Node& page);  // its content lays the cards out
void addAdGifts(Node& row);
