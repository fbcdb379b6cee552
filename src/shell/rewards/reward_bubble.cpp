/*
 * Opens the shared information bubble beside an icon, unless it is already open or there is no
 * panel handler.
 */
#include "shell/rewards/reward_bubble.h"

#include "shell/popups/info_popups.h"

void RewardPopController::ViewRewardsInfo(std::vector<RewardDataType> rewards, const Node& icon,
                                          CommonRewardPop::SetAnchor side) {
    auto& common = CommonPanelHandler::instance;
    if (!common || common->MessageRewardInfoPopup->isIn) return;
    // The list came by value, so the caller's amounts stay as they were.
    for (auto& reward : rewards) reward.Amount = reward._Amount();
    // Above or below the icon the rewards lie in a row, beside it in a column.
    const bool above = side == CommonRewardPop::Top || side == CommonRewardPop::Bottom;
    common->MessageRewardInfoPopup->OnShowPopUpInformation(
        rewards, icon, above ? InfoPopUpLayoutType::HORIZONTAL : InfoPopUpLayoutType::VERTICAL);
}
