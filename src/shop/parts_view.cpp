// The look of the parts that the shop's panels and offers share.
#include "core/text_sound/localised_text.h"
#include "map/map_frame.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"
#include "shell/rewards/reward_card.h"
#include "shell/rewards/reward_catalogue.h"
#include "shop/parts.h"

Node& addGood(Node& parent, const RewardDataType& good, Vec2 at, float size) {
    Node& node = parent.add("Good", at);
    addPicture(node, RewardSpritesData::get().GetSpriteFromRewardType(good.rewardType), {0, 4}, {size, size})
        .keepShape = true;
    addLabel(node, std::to_string(good.Amount), style::heading(size * .38f), {0, size * -.36f}, {size + 12, size * .5f})
        .style.wrap = false;
    return node;
}

void addGoodCards(Node& parent, const std::vector<RewardDataType>& goods, Vec2 at, int columns, float scale) {
    const int count = int(goods.size()), rows = (count + columns - 1) / columns;
    const Vec2 step = Vec2{164, 148} * scale;
    for (int i = 0; i < count; ++i) {
        const int row = i / columns, inRow = std::min(columns, count - row * columns);
        const Vec2 place{(float(i % columns) - float(inRow - 1) / 2) * step.x,
                         (float(rows - 1) / 2 - float(row)) * step.y};
        addRewardCard(parent, goods[size_t(i)], at + place).node->setScale(scale);
    }
}

Node& addShowpiece(Node& parent, const std::string& picture, Vec2 at, float size) {
    Node& node = parent.add("Showpiece", at);
    Picture& rays = addPicture(node, "art/ui/big/rays", {}, Vec2{size, size} * 1.45f);
    rays.node().attach<Animator>(ClipSet::load("art/ui/moves/rays"), "Turn", Clock::real);
    Picture& piece = addPicture(node, picture, {0, -3}, {size, size});
    piece.keepShape = true;
    tween::moveY(piece.node(), 5, 1.3f).ease(Ease::sineInOut).loop(-1, true).real();
    return node;
}

Label& addTimePill(Node& parent, Vec2 at, float width) {
    Node& pill = addFrame(parent, "pill", at, {width, 40});
    addIcon(pill, "clock", {14 - width / 2, 0}, 44);
    return addLabel(pill, {}, style::heading(22), {14, 1}, {width - 52, 32});
}

// At the top of the left menu.
static Node& offersColumn() {
    Node& menu = *MainUIHolder::instance->LeftSideMenu;
    if (Node* column = menu.find("Offers")) return *column;
    Node& column = menu.add("Offers", {}, {88, 80});
    column.toBack();
    column.attach<Layout>(Layout::column, 4).fit = true;
    return column;
}

MapButton addMapButton(std::string name, const std::string& picture, std::string caption,
                       std::function<void()> tapped) {
    Node& button = offersColumn().add(std::move(name), {}, {88, 80});
    addPicture(button, picture, {0, 12}, {66, 66}).keepShape = true;
    Node& sign = addFrame(button, "pill", {0, -24}, {86, 26});
    Label& label = addLabel(sign, std::move(caption), style::heading(16), {0, 1}, {74, 24});
    label.style.wrap = false;
    button.attach<TouchArea>();
    button.attach<Button>().clicked.add(std::move(tapped));
    return {button, label};
}
