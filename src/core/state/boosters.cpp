/*
 * Keeps the table of boosters and looks rows up by reward. Callers get pointers or references into
 * the static table, which stay valid as long as the program runs and must not be freed.
 */
#include "core/state/boosters.h"

#include <algorithm>
#include <stdexcept>

using enum RewardType;
using enum BoosterKind::Use;
using Choice = SelectBoosterKey;

// The first four rows must be those chosen before a level, in the order of SelectBoosterKey:
// beforeLevel() cuts off just these, and of() takes the key's number as an index into them. The
// other rows leave the last three columns empty.
static constexpr BoosterKind boosters[] = {
    {NoBurn, beforeLevel, "no_burn", DBKeys::NoBurnBoosterStorage, Choice::NoBurnBoosterStorage, NoBurnInfinite,
     TimerKeys::NoburnTimer},
    {TwoXCoin, beforeLevel, "double_coins", DBKeys::TwoXBoosterStorage, Choice::TwoXBoosterStorage, TwoXCoinInfinite,
     TimerKeys::TwoXCoinTimer},
    {InstaCook, beforeLevel, "insta_cook", DBKeys::InstaCookBoosterStorage, Choice::InstaCookBoosterStorage,
     InstaCookInfinite, TimerKeys::InstaCookTimer},
    {AutoServeBooster, beforeLevel, "auto_serve", DBKeys::AutoServeBoosterStorage, Choice::AutoServeBoosterStorage,
     AutoServeInfinite, TimerKeys::AutoServeTimer},
    {MagicBooster, inLevel, "magic_dish", DBKeys::MagicBoosterStorage},
    {InstaServe, inLevel, "insta_serve", DBKeys::InstaServeBoosterStorage},
    {CandyBooster, inLevel, "candy", DBKeys::CandyBoosterStorage},
    {ExtraChanceCustomer, extraChance, "extra_customers", DBKeys::ChancesOutOfCustomer},
    {ExtraChanceTime, extraChance, "extra_time", DBKeys::ChancesOutOfTime},
    {ExtraChanceThreeConstraint, extraChance, "extra_pass", DBKeys::ChancesSpecialConstraint},
};

std::span<const BoosterKind> BoosterKind::all() { return boosters; }

const BoosterKind* BoosterKind::find(RewardType reward) {
    auto found =
        std::ranges::find_if(boosters, [reward](auto& it) { return it.reward == reward || it.timedReward == reward; });
    return found == std::end(boosters) ? nullptr : found;
}

const BoosterKind& BoosterKind::of(RewardType reward) {
    // For callers that know they hold a booster; where it may be another reward, find() and its
    // null are the way to ask.
    if (const BoosterKind* found = find(reward)) return *found;
    throw std::invalid_argument("reward " + std::to_string(int(reward)) + " is no booster");
}
