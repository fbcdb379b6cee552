#include "shell/rewards/reward_card.h"

#include "core/time/time_words.h"
#include "platform/ui/ui.h"
#include "shell/rewards/reward_catalogue.h"

using namespace engine;

void RewardCard::show(const RewardDataType& reward) {
    const bool timed = reward.IsInifiniteType() || reward.rewardType == RewardType::InfiniteHeartTime;
    picture->set(RewardSpritesData::get().GetSpriteFromRewardType(reward.rewardType));
    endless->visible = reward.IsInifiniteType();
    amount->set(timed ? minutesText(reward.Amount) : std::to_string(reward.Amount));
}

RewardCard addRewardCard(Node& parent, const RewardDataType& reward, Vec2 at) {
    Node& card = addFrame(parent, "card_white", at, {152, 136});
    Picture& picture = addPicture(card, {}, {0, 14}, {80, 80});
    picture.keepShape = true;
    Picture& endless = addPicture(picture.node(), "art/ui/boosters/over_endless", {}, {80, 80});
    Label& amount = addLabel(card, {}, style::amount(28), {0, -42}, {140, 36});
    RewardCard it{card, picture, endless, amount};
    it.show(reward);
    return it;
}
