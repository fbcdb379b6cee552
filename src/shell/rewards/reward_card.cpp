#include "shell/rewards/reward_card.h"

#include "platform/ui/ui.h"
#include "shell/rewards/reward_catalogue.h"
#include "shell/rewards/widgets.h"

using namespace engine;

void RewardCard::show(const RewardDataType& reward) {
    picture->set(RewardSpritesData::get().GetSpriteFromRewardType(reward.rewardType));
    endless->visible = reward.IsInifiniteType();
    amount->set(amountText(reward.rewardType, reward.Amount));
}

RewardCard addRewardCard(Node& parent, const RewardDataType& reward, Vec2 at) {
    Node& card = addFrame(parent, "card_white", at, {152, 136});
    Picture& picture = addPicture(card, {}, {0, 14}, {80, 80});
    picture.keepShape = true;
    Picture& endless = addPicture(picture.node(), "art/ui/boosters/over_endless", {}, {80, 80});
    RewardCard it{card, picture, endless, addAmount(picture.node(), {})};
    it.show(reward);
    return it;
}
