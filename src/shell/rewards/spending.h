// Diamonds that the player spends in one of the panels with rewards.
#pragma once
#include <functional>

#include "core/engine.h"
#include "shell/rewards/claim.h"

// Takes them from the balance; they fly to `button`. With too few, `makeWay` is called and the player is told so.
// `give` writes into the save what they have bought. What can be had only once has a name, as in a claim.
bool spendDiamonds(int price, const Node& button, const std::function<void()>& makeWay,
                   const ClaimName& name = Claim::eachTime, const std::function<void()>& give = {});
