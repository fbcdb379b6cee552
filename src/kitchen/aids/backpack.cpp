/*
 * Fills the backpack's list and opens its two popups. The first opening makes one cell for each
 * unlocked booster, and a tap on a cell hands its type to the single info popup, which looks up
 * name, description and picture by that type.
 */
#include "kitchen/aids/backpack.h"

#include "core/save/save_store.h"
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/rewards/reward_pipeline.h"

using Catalogue = RewardSpriteController;

// Also serves as the refresh: called again with the cell's own type and price, it reads the
// quantity anew.
void BoosterBackPackCell::SetInfo(RewardType type, int purchaseAmount) {
    boosterType = type;
    price = purchaseAmount;
    HeaderText->set(words(Catalogue::GetRewardName(type)));
    QuanntityText->set(std::to_string(MyDB::GetRewardData(type)));
    BoosterSprite->set(Catalogue::GetRewardSprite(type));
}

void BoosterBackPackCell::OnClick() { BoosterInfoPopupController::instance->OpenPopup(boosterType); }

void BoosterBackPackPopupController::SetBoosters() {
    if (std::exchange(isGenerated, true)) return;
    Node& list = *scrollView->content;
    for (const BoosterInfoClass& booster : boosterInfos)
        if (Catalogue::IsBoosterUnlocked(booster.rewardType))
            addBackpackCell(list).SetInfo(booster.rewardType, booster.purchaseAmount);
    // Eight cells fill two rows and stay still; a ninth begins a third row and turns scrolling on.
    scrollView->vertical = list.childCount() > withoutScrolling;
}

void BoosterBackPackPopupController::OpenPopup() {
    SetBoosters();
    panel->OpenPanel();
    if (!scrollView->vertical) return;
    tween::value(1, 0, .3f, [this](float share) { scrollView->setShare({0, share}); })
        .ease(Ease::linear)
        .real()
        .with(node());
}

void BoosterBackPackPopupController::ClosePopup() { panel->ClosePanel(); }

void BoosterInfoPopupController::OpenPopup(RewardType type) {
    boosterType = type;
    setPanelTitle(*panel, words(Catalogue::GetRewardName(type)));
    InfoText->set(words(Catalogue::GetRewardDescription(type)));
    BoosterImg->set(Catalogue::GetRewardSprite(type));
    popup->OpenPanel();
    // Shown and hidden under the same node, so every way of closing has to go through ClosePopup.
    GameUtilities::ShowBannerAD(&node());
}

void BoosterInfoPopupController::ClosePopup() {
    popup->ClosePanel();
    GameUtilities::HideBannerAD(&node());
}
