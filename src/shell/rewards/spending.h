// Diamonds that the player spends in one of the panels with rewards.
#pragma once
#include <functional>

#include "core/engine.h"

// Takes them from the balance; they fly to `button`. With too few, `makeWay` is called and the player is told so.
bool spendDiamonds(int price, const Node& button, const std::function<void()>& makeWay);
