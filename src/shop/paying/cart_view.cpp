// The look of the shop's cart: the goods in rows above it, and their places inside.
#include "platform/ui/ui.h"
#include "shell/popups/notice_view.h"
#include "shell/rewards/reward_card.h"
#include "shell/scene_parts.h"
#include "shop/paying/cart.h"

// The place of one of `count` things that stand in rows, each row around the middle.
static Vec2 inRows(size_t index, size_t count, size_t perRow, Vec2 step) {
    const size_t row = index / perRow, inThisRow = std::min(perRow, count - row * perRow);
    return {(float(index % perRow) - float(inThisRow - 1) / 2) * step.x, float(row) * step.y};
}

Vec2 OfferPurchaseEffect::slot(size_t index) const {
    return Vec2{26, 108} + inRows(index, purchasedObjects.size(), 4, {94, 92});
}

void OfferPurchaseEffect::build(const std::vector<RewardDataType>& goods) {
    node().attach<Screen>(screen_order::balances - 10);
    node().attach<Group>();
    addDimmer(node(), 2);  // the shop behind is full of the same goods
    for (size_t i = 0; i < goods.size(); ++i) {
        const Vec2 at = Vec2{0, goods.size() > 6 ? 230.f : 170.f} + inRows(i, goods.size(), 6, {124, -116});
        RewardCard card = addRewardCard(node(), goods[i], at);
        card.node->need<Frame>().visible = false;
        card.amount->style = style::heading(28, style::gold);
        card.node->setScale(0);
        tween::scale(*card.node, 1, .3f).ease(Ease::backOut).delay(.06f * float(i)).real();
        purchasedObjects.push_back({goods[i], card.node});
    }
    cart_ = addPicture(node(), "art/shop/cart", {-outside, -160}).node();
}
