/*
 * Shows the saved coins and diamonds, slides the bar in and out and brings up the key hint.
 * UpdatePanel reads both numbers from the save, at the start and whenever SideDiamondCoinPanel
 * signals a change.
 */
#include "shell/popups/top_bar.h"

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/state/wanted.h"
#include "platform/text/text.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/info_popups.h"

void TopPanelObjects::onStart() {
    UpdatePanel();
    if (auto& side = SideDiamondCoinPanel::instance)
        balances_ = side->UpdateCoinDiamondBalance.add([this] { UpdatePanel(); });
}
void TopPanelObjects::onDestroy() {
    // The listener holds `this`, so it must not outlive the bar.
    if (auto& side = SideDiamondCoinPanel::instance) side->UpdateCoinDiamondBalance.remove(balances_);
}

void TopPanelObjects::UpdatePanel() {
    CoinText->set(std::to_string(SPrefs::GetInt(DBKeys::GameTotalCoins)));
    DiamondText->set(std::to_string(SPrefs::GetInt(DBKeys::GameTotalDiamonds)));
}

void TopPanelObjects::slide(float to, float time) {
    // A slide still under way would otherwise pull against the new one when a popup closes soon
    // after opening.
    tween::stopAll(*mainTransform);
    tween::moveY(*mainTransform, to, time);
}
void TopPanelObjects::PlayInAnimation() { slide(yInitPoss, inSpeed); }
void TopPanelObjects::PlayOutAnimation() { slide(yMoveToPoss, outSpeed); }

void TopPanelObjects::OpenPurchasePanel(int tab) { Wanted::shop(tab); }

void TopPanelObjects::LoadKeyHint_i_ButtonPress() {
    if (!PopTargetCanvas) PopTargetCanvas = Scenes::find("PopTargetCanvas");
    if (!PopTargetCanvas) return;
    // Copied only if no hint is there, so repeated taps reuse the same one.
    if (!TempHintContainer) TempHintContainer = copyTemplate(m_keyHintPrefab, PopTargetCanvas.get());
    if (!TempHintContainer) return;
    auto& hint = TempHintContainer->need<HintInfo>();
    hint.ShowHint(true);
    hint.IsKeyHint = true;
}
