// A reward as players see it before it is theirs: its picture and how much of it, on a white card of 152 x 136.
#pragma once
#include "core/state/reward.h"
#include "platform/draw/draw.h"

namespace engine {
class Label;
}

struct RewardCard {
    engine::Ref<engine::Node> node;
    engine::Ref<engine::Picture> picture, endless;
    engine::Ref<engine::Label> amount;

    void show(const RewardDataType& reward);
};
RewardCard addRewardCard(engine::Node& parent, const RewardDataType& reward, engine::Vec2 at = {});
