// Diamonds that the player spends in one of the panels with rewards.
#pragma once
#include <functional>

#include "core/engine.h"
#include "shell/rewards/claim.h"

// Takes them from the balance; they fly to `button`. With too few, `makeWay` is called and the player is told so. What
// can be had only once has a name, as in a claim, and is marked as had by `mark`.
bool spendDiamonds(int price, const Node& button, const std::function<void()>& makeWay,
                   const ClaimName& name = Claim::eachTime, const std::function<void()>& mark = {});
