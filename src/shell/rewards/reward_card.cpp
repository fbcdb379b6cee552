/*
 * Builds reward cards, works out how to fit a number of them into a given room, and animates their
 * arrival. rowsOfCards yields a scale and positions relative to the middle of the room;
 * addRewardCards applies them at once, while bringCards moves existing cards to them. Cards and
 * places are matched by index, so the layout must be made for at least as many cards as there are.
 */
#include "shell/rewards/reward_card.h"

#include "platform/ui/ui.h"
#include "shell/rewards/reward_catalogue.h"
#include "shell/rewards/widgets.h"

using namespace engine;

static constexpr Vec2 cardSize{152, 136};
static constexpr float gap = 14;

void RewardCard::show(const RewardDataType& reward) {
    picture->set(RewardSpritesData::get().GetSpriteFromRewardType(reward.rewardType));
    endless->visible = reward.IsInifiniteType();
    amount->set(amountText(reward.rewardType, reward.Amount));
}

RewardCard addRewardCard(Node& parent, const RewardDataType& reward, Vec2 at) {
    Node& card = addFrame(parent, "card_white", at, cardSize);
    Picture& picture = addPicture(card, {}, {0, 16}, {88, 88});
    picture.keepShape = true;
    Picture& endless = addPicture(picture.node(), "art/ui/boosters/over_endless", {}, {88, 88});
    // The endless mark and the amount are children of the picture, so they move and scale with it.
    RewardCard it{card, picture, endless, addAmount(picture.node(), {})};
    it.show(reward);
    return it;
}

// Tries each number of rows and keeps the largest scale. Eight cards in 1000 x 340 reach .76 in
// one row, 1.19 in two and .78 in three, so two rows win. No cards give scale 0 and no places.
CardRows rowsOfCards(size_t count, Vec2 room) {
    constexpr float largest = 1.6f;
    const Vec2 step = cardSize + Vec2{gap, gap};
    CardRows best;
    for (size_t rows = 1; rows <= count; ++rows) {
        const size_t perRow = (count + rows - 1) / rows;
        // The row count is worked out again from perRow, as rounding up can need fewer rows: five
        // cards tried in four rows go two to a row and fill three. The gap is taken off since none
        // follows the last card.
        const float scale = std::min({largest, room.x / (float(perRow) * step.x - gap),
                                      room.y / (float((count + perRow - 1) / perRow) * step.y - gap)});
        // On a tie the layout with fewer rows stays.
        if (scale <= best.scale) continue;
        best = {scale, {}};
        for (size_t i = 0; i < count; ++i) {
            // A short last row is centred by its own length: of five cards in rows of three, the
            // last two lie at -83 and 83 before scaling.
            const size_t row = i / perRow, inRow = std::min(perRow, count - row * perRow);
            best.places.push_back(Vec2{(float(i % perRow) - float(inRow - 1) / 2) * step.x,
                                       (float((count - 1) / perRow) / 2 - float(row)) * step.y} *
                                  scale);
        }
    }
    return best;
}

std::vector<RewardCard> addRewardCards(Node& parent, const std::vector<RewardDataType>& rewards, Vec2 at, Vec2 room) {
    const CardRows rows = rowsOfCards(rewards.size(), room);
    std::vector<RewardCard> cards;
    for (size_t i = 0; i < rewards.size(); ++i) {
        cards.push_back(addRewardCard(parent, rewards[i], at + rows.places[i]));
        cards.back().node->setScale(rows.scale);
    }
    return cards;
}

float bringCards(const std::vector<RewardCard>& cards, const CardRows& rows, Node* box) {
    constexpr float apart = .06f;
    for (size_t i = 0; i < cards.size(); ++i) {
        Node& card = *cards[i].node;
        const float delay = apart * float(i);
        card.setActive(true);
        card.setScale(box ? .2f : 0);
        // Positions are local to the card's parent, so the point above the box is converted by way
        // of world space.
        card.setPosition(box ? card.parent()->toLocal(box->toWorld({0, 120})) : rows.places[i]);
        if (box) tween::jump(card, card.parent()->toWorld(rows.places[i]), 90, 1, .5f).delay(delay).real();
        tween::scale(card, rows.scale, .4f).ease(Ease::backOut).delay(delay).real();
    }
    if (box) tween::fade(*box, 0, .4f).delay(.2f).real();
    // The last card's delay plus its longest movement: four cards from a box take .5 + .18 = .68
    // seconds.
    return (box ? .5f : .4f) + apart * float(cards.size() - 1);
}
