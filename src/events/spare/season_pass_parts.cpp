/*
 * Shows season pass rewards in several ways, finds a pass by its name, and writes a panel's
 * figures into the log. The claimer keeps a stock of reward objects and hands out one whose node
 * is inactive. Its animation switches the node on and, at the end, off again, which puts the
 * object back into the stock without another call.
 */
#include "events/spare/season_pass_parts.h"

#include "core/services/debug_log.h"
#include "core/text_sound/localised_text.h"
#include "platform/json.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"
#include "shell/rewards/reward_catalogue.h"
#include "shell/rewards/widgets.h"

Sequence SeasonPassRewardClaimObject::OnPlayRewardClaimAnimation(const RewardDataType& reward, Vec2 at) {
    node().destroyChildren();
    addReward(node(), reward, {}, 64);
    node().setWorldPosition(at);
    node().setScale(0);
    node().setActive(true);
    node().need<Group>().alpha = 0;
    // Taken after the node has been placed at the claim, or it would rise towards a point above
    // its last one.
    const Vec2 above = node().position() + Vec2{0, hightChangeForAnimation};
    Sequence rising = sequence();
    // Moving and fading in share hightChangeTime, while the size goes to 1.2 in the first .2
    // seconds and back to 1 in the next .2.
    rising.append(tween::move(node(), above, hightChangeTime))
        .join(tween::fade(node(), 1, hightChangeTime))
        .insert(0, tween::scale(node(), 1.2f, .2f))
        .insert(.2f, tween::scale(node(), 1, .2f))
        .with(node())
        .done([this] { node().setActive(false); });
    return rising;
}

// Only fills up to the default count, so being enabled again adds nothing.
void SeasonPassRewardsClaimer::onEnable() {
    while (int(generatedRewardClaimObjects.size()) < defaultGenerationCount) generate();
}
SeasonPassRewardClaimObject& SeasonPassRewardsClaimer::generate() {
    Node& made = node().add("Reward");
    made.attach<Group>();
    made.setActive(false);
    return *generatedRewardClaimObjects.emplace_back(made.attach<SeasonPassRewardClaimObject>());
}
// The object stays free until its animation is started, so two calls before that give the same
// one. If all are rising, the stock grows by one.
SeasonPassRewardClaimObject& SeasonPassRewardsClaimer::GetUnUsedSeasonPassRewardClaimObject() {
    for (auto& made : generatedRewardClaimObjects)
        if (!made->node().activeSelf()) return *made;
    return generate();
}

void SeasonPassCollectionCellRewardView::SetUI(const RewardDataType& reward) {
    const bool isTime = reward.rewardType == RewardType::InfiniteHeartTime;
    seasonPassRewardImage->set(RewardSpritesData::get().GetSpriteFromRewardType(reward.rewardType));
    // With the default formats an amount of 30 reads "30 Min" for infinite hearts and "30" for the
    // rest.
    seasonPassRewardText->set(
        withValues(isTime ? infinateRewardStringFormat : commonRewardStringFormat, {std::to_string(reward._Amount())}));
    node().setActive(true);
}

void RecyclableScroller_SeasonPassRewards::onStart() {
    auto& list = node().need<RecycledList>();
    list.buildCell = SeasonPassRewardCellUI::build;
    // The panel's data is made anew for each cell that is filled, so the cell shows the pass as it
    // is at that moment.
    list.fillCell = [this](Node& cell, int stage) {
        cell.need<SeasonPassRewardCellUI>().SetUI(*seasonPassController, stage,
                                                  SeasonPassPanelUIData::of(*seasonPassController));
    };
    list.reload(seasonPassController->seasonPassData.stageCount());
}

int SeasonPassInfoPopUp::GetPlusSignCount(int rewards) const {
    // Rounded up. Each row has one sign fewer than rewards: if 4 fit in a row, 7 rewards make 2
    // rows and 5 signs.
    const int rows = (rewards + maxItemCountInRow - 1) / maxItemCountInRow;
    return rewards - rows;
}

// An empty name takes the first pass there is. If there are none, that throws as well.
SeasonPassController& GetSeasonPassController(const SeasonPassControllerHandler& all, const std::string& name) {
    for (auto& pass : all.GetAllController())
        if (name.empty() || pass->seasonPassData.seasonPassName == name) return *pass;
    throw std::runtime_error("EVENT NOT Found : " + name);
}

void PrintData(const SeasonPassPanelUIData& data) {
    const SeasonPassStateData& place = data.place;
    DebugClass::DebugNormalMessage(jsonText({{"seasonPassProgress", place.currentSeasonPassProgress},
                                             {"nextSeasonPassProgressTarget", place.nextSeasonPassTarget},
                                             {"currentSeasonPassRewardIndex", place.currentSeasonPassRewardIndex},
                                             {"nextSeasonPassRewardIndex", place.nextSeasonPassRewardIndex()},
                                             {"isSeasonPassPurchased", data.isSeasonPassPurchased},
                                             {"isSeasonPassCoinsChestActive", place.chestIsActive},
                                             {"nextCoinChestRewardTarget", place.nextCoinsRewardTarget}}));
}

void OnTestAnimation(SeasonPassUIPanel& panel) {
    SeasonPassRewardCollection eight;
    // The types are taken by number, 0 to 7, so the order of RewardType decides what is shown.
    for (int type = 0; type < 8; ++type) eight.AddRewards({{RewardType(type), 100}});
    panel.showSummary(eight);
}
