/*
 * Gathers what the level earned for the events, adds one item for each kind of season-pass reward,
 * and shows the strip only if that list holds something.
 */
#include "level/results/event_strip.h"

#include <set>

#include "core/state/play_state.h"
#include "shell/rewards/reward_pipeline.h"

using RewardSprites = RewardSpriteController;

static std::vector<EarnedItem> earnedItems() {
    std::vector<EarnedItem> items = EventsInLevel::earned();
    if (RewardSprites::hasContainsCookPassRewards) {
        // A set, so passes that share a reward type give one item between them.
        std::set<RewardType> keys;
        for (auto& pass : StaticGameVariables::IsSeasonPassOnGoing)
            keys.insert(RewardSprites::GetSeasonPassRewardType(pass));
        for (RewardType key : keys) items.push_back({RewardSprites::GetRewardSprite(key), 1});
    }
    return items;
}

void EventRewards::InitAllEvents() {
    if (auto items = earnedItems(); !items.empty()) show(items);
}
