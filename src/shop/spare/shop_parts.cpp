#include "shop/spare/shop_parts.h"

#include <algorithm>

#include "core/services/utilities.h"
#include "shop/shop_panel.h"

void ShowBannerAdOnOpen::onEnable() { GameUtilities::ShowBannerAD(&node()); }
void ShowBannerAdOnOpen::onDisable() { GameUtilities::HideBannerAD(&node()); }

int SetRequireCandyPurchase::shown(int giveReward) {
    return std::min(giveReward, PurchasePanelController::GetAvailableCandyForPurchase());
}
