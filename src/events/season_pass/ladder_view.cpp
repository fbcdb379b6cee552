/*
 * Builds the nodes of a stage cell and of the chest, connects their taps, and fills in the
 * pictures and amounts of a reward. The build methods lay out what stays the same and leave
 * pictures and texts empty where they depend on the stage. showReward fills those in and can run
 * again on the same row for another stage. The tap handlers hold references to the component and
 * its row, so these must stay in place as long as the buttons can be tapped.
 */
#include "events/season_pass/ladder.h"

#include "core/text_sound/localised_text.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"

// More coins and diamonds make a larger heap.
static std::string pictureOf(const RewardDataType& reward) {
    // The picture's number is one more than the count of steps reached, so it runs from 1 to 5.
    // For coins, 199 gives coins_1, 400 reaches two steps and gives coins_3, and 1500 gives
    // coins_5.
    auto heap = [&](const char* of, std::array<int, 4> steps) {
        return of + std::to_string(1 + std::ranges::count_if(steps, [&](int step) { return reward.Amount >= step; }));
    };
    if (reward.rewardType == RewardType::Coin) return heap("art/ui/packs/coins_", {200, 400, 800, 1500});
    if (reward.rewardType == RewardType::Diamond) return heap("art/ui/packs/diamonds_", {5, 15, 30, 60});
    return RewardSpriteController::GetRewardSprite(reward.rewardType);
}

void SeasonPassUICellRewardInfo::showReward(const SeasonPassRewardData& data) {
    using enum SeasonPassRewardType;
    // The kind decides the layout: two small pictures for DOUBLE, one larger for SINGLE, and a box
    // without an amount for GIFTBOX. The first reward is read in each case, even for a box, so the
    // list must not be empty, and DOUBLE needs two.
    const SeasonPassRewardType kind = data.seasonPassRewardType();
    for (size_t i = 0; i < items.size(); ++i) {
        auto& [image, text] = items[i];
        const bool shown = i == 0 || kind == DOUBLE;
        image->visible = shown;
        text->visible = shown && kind != GIFTBOX;
        if (!shown) continue;
        // Two pictures stand at x -28 and 28. Being 54 wide, they keep a gap of 2 between them; a
        // lone one stands at 0.
        const float x = kind == DOUBLE ? 56 * (float(i) - .5f) : 0, size = kind == DOUBLE   ? 54
                                                                           : kind == SINGLE ? 72
                                                                                            : 98;
        const bool gold = seasonPassRewardStateType == SeasonPassState::PURCHASED;
        image->set(kind == GIFTBOX ? passArt + (gold ? "gift_gold" : "gift_blue") : pictureOf(data.reward[i]));
        // A box sits lower than the other pictures, as no amount is shown under it.
        image->node().setPosition({x, kind == GIFTBOX ? 8.f : 21.f});
        image->node().setSize({size, size});
        text->set(amountText(data.reward[i].rewardType, data.reward[i]._Amount()));
        text->node().setPosition({x, -23});
        // For two rewards each amount is as narrow as its picture, so that the texts don't run
        // into each other.
        text->node().setSize({kind == DOUBLE ? 54.f : 112.f, 30});
    }
}

static void addRow(SeasonPassRewardCellUI& cell, SeasonPassUICellRewardInfo& row, SeasonPassState state, float y) {
    Node& card = addFrame(*cell.content, "card_white", {0, y}, {128, 132});
    row.seasonPassRewardStateType = state;
    row.card = card.need<Frame>();
    row.card->catchesTouch = true;
    // The row is part of the cell's own array, so the reference holds as long as the cell does.
    card.attach<Button>().clicked.add([&cell, &row] { cell.OnInfoButtonClick(row); });
    TextStyle amount = style::amount(24);
    amount.wrap = false;
    for (auto& item : row.items) {
        // Pictures and texts start empty, and the sizes are only a start: showReward sets them for
        // each reward.
        item = {addPicture(card, {}, {}, {72, 72}), addLabel(card, {}, amount, {}, {112, 30})};
        item.rewardImage->keepShape = true;
    }
    row.lockObject = addIcon(card, "lock", {55, 59}, 34).node();
    row.tickObject = addIcon(card, "done", {0, -58}, 42).node();
    // Words and colour are those of an open row; showRow changes them to a purple Buy when the row
    // is locked.
    row.rewardClaimButton = addButton(card, words("Claim"), "green", {0, -60}, {116, 44});
    row.rewardClaimButton->clicked.add([&cell, &row] { cell.OnClaimButtonClick(row); });
    row.burstParticles = card.add("Burst").attach<Particles>("stars");
    // Otherwise the stars would fly whenever a cell is switched on, and not just for a claim or a
    // cheer.
    row.burstParticles->playOnEnable = false;
}

void SeasonPassRewardCellUI::build(Node& node) {
    auto& cell = node.attach<SeasonPassRewardCellUI>();
    cell.content = node.add("Stage");
    cell.glowImage = addPicture(*cell.content, passArt + "glow", {});
    // Each row keeps its state for good, and only the stage changes. The handlers and showRow read
    // the state to tell the bought row from the free one.
    addRow(cell, cell.rows[0], SeasonPassState::PURCHASED, 118);
    addRow(cell, cell.rows[1], SeasonPassState::NORMAL, -108);
    cell.medal = addPicture(*cell.content, passArt + "stage_ahead", {}, {60, 60});
    cell.rewardCellIndexText = addLabel(cell.medal->node(), {}, style::heading(24), {0, 2}, {42, 34});
}

SeasonPassCoinChestUI& SeasonPassCoinChestUI::build(Node& ladder) {
    Node& node = ladder.add("CoinChest");
    node.setAnchor({0, .5f});
    auto& it = node.attach<SeasonPassCoinChestUI>();
    it.rays = addPicture(node, "art/ui/big/rays", {0, 20}, {330, 330}).node();
    // The rays turn by the real clock, as the tweens of the ladder do.
    it.rays->attach<Animator>(ClipSet::load("art/ui/moves/rays"), "Turn", Clock::real);
    addLabel(node, words("Coin chest"), style::heading(30), {0, 156}, {260, 40});
    it.chest = addPicture(node, "art/ui/big/chest", {0, 26}, {210, 210});
    it.chest->node().name = "Chest";
    it.chest->catchesTouch = true;
    it.chest->node().attach<Button>().clicked.add([&it] { it.OnShowInfoPopUp(); });
    Node& pill = addFrame(node, "pill", {0, -96}, {150, 42});
    addIcon(pill, "coin", {-62, 1}, 46);
    it.coins = addLabel(pill, {}, style::heading(24), {14, 1}, {96, 32});
    it.lockParent = addIcon(node, "lock", {84, 96}, 52).node();
    // The tick and the claim button share nearly the same spot, -154 and -156. RefreshUI shows the
    // button for rewards that are ready and the tick once they are claimed, so they don't meet.
    it.claimedParent = addIcon(node, "done", {0, -154}, 52).node();
    Button& claim = addButton(node, words("Claim"), "green", {0, -156}, {170, 60});
    claim.node().name = "ClaimChest";
    claim.clicked.add([&it] { it.OnButtonClick_ClaimChest(); });
    it.claimButtonParent = claim.node();
    it.burst = node.add("Burst", {0, 26}).attach<Particles>("treasure");
    it.burst->playOnEnable = false;
    // The chest has no pass yet, so RefreshUI must run before it can be tapped.
    return it;
}
