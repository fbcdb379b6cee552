// The one list of boosters: where each is counted, how its free time is kept, and its picture. The numberings that
// saves and tables use for them are columns here. Name, description and unlock level are content:
// assets/reward_catalogue.json.
#pragma once
#include <optional>
#include <span>
#include <string>

#include "core/save/save_keys.h"
#include "core/state/reward.h"

struct BoosterKind {
    enum class Use { beforeLevel, inLevel, extraChance };

    RewardType reward;
    Use use;
    const char* id;  // names its picture and its buttons
    const char* storageKey;

    // Those that are chosen before a level can also be free for some minutes.
    std::optional<SelectBoosterKey> choice{};
    std::optional<RewardType> timedReward{};
    std::optional<TimerKeys> timer{};

    std::string picture() const { return std::string("art/ui/boosters/") + id; }

    static std::span<const BoosterKind> all();
    static std::span<const BoosterKind> beforeLevel() { return all().first(4); }  // in the order of their buttons
    static const BoosterKind* find(RewardType reward);                            // also by its timed reward; or none
    static const BoosterKind& of(RewardType reward);                              // throws for what is no booster
    static const BoosterKind& of(SelectBoosterKey choice) { return beforeLevel()[size_t(choice)]; }
};
