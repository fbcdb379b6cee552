#include "events/season_pass/purchase_panel.h"

#include "shell/popups/popup.h"

void SeasonPassPurchaseUIPanel::open(SeasonPassController& pass) {
    pass.node().destroyChildren();  // the last one, which has stayed for a payment that may have been on its way
    Node& node = pass.node().build("SeasonPassPurchasePanel", [&](Node& node) { build(node, pass); });
    node.need<SeasonPassPurchaseUIPanel>().popup->OpenPanel();
}

// The season may end, or a payment from earlier come through, while it is open.
void SeasonPassPurchaseUIPanel::onWake() {
    changes_ = seasonPassController->onSeasonPassStateChanged.add([this] {
        if (!seasonPassController->CanPurchaseSeasonPass())
            after(.1f, [this] { OnSeasonPassPurchasePanelCloseButtonClick(); });
    });
}

void SeasonPassPurchaseUIPanel::onDestroy() {
    if (seasonPassController) seasonPassController->onSeasonPassStateChanged.remove(changes_);
}

void SeasonPassPurchaseUIPanel::close() {
    if (!std::exchange(closed_, true)) popup->ClosePanel();
}

void SeasonPassPurchaseUIPanel::OnSeasonPassPurchasePanelCloseButtonClick() {
    if (closed_) return;
    close();
    seasonPassController->OnSeasonPassButtonClick();
}

void SeasonPassPurchaseUIPanel::OnSeasonPassPurchaseSuccessfull(const Bought& bought) {
    close();
    seasonPassController->showPurchase(bought);
}
