// What players win or are offered: pictures on white cards, as large as there is room for, with the amounts below. They
// are the first thing one sees of it.
#pragma once
#include <vector>

#include "core/state/reward.h"
#include "platform/draw/draw.h"

namespace engine {
class Label;
}

// 152 x 136.
struct RewardCard {
    engine::Ref<engine::Node> node;
    engine::Ref<engine::Picture> picture, endless;
    engine::Ref<engine::Label> amount;

    void show(const RewardDataType& reward);
};
RewardCard addRewardCard(engine::Node& parent, const RewardDataType& reward, engine::Vec2 at = {});

// Where so many cards lie around the middle of `room`, and how large: in as many rows as let them be largest.
struct CardRows {
    float scale = 0;
    std::vector<engine::Vec2> places;
};
CardRows rowsOfCards(size_t count, engine::Vec2 room);
std::vector<RewardCard> addRewardCards(engine::Node& parent, const std::vector<RewardDataType>& rewards,
                                       engine::Vec2 at, engine::Vec2 room);
// One after the other; from an opened box they jump to their places, and it leaves them its own. Returns the seconds
// until the last one has arrived.
float bringCards(const std::vector<RewardCard>& cards, const CardRows& rows, engine::Node* box = nullptr);
