/*
 * Opens and closes the shop's popups, reads sections of the store's data and shows rewards already
 * granted. A popup's shell is made at the first opening and kept, while its contents are replaced
 * at each one. Closing always ends in panelCloseCall, so a queue that gave the turn can go on.
 */
#include "shop/parts.h"

#include "platform/json.h"
#include "platform/resources.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/rewards/reward_pipeline.h"

void ShopPopup::InitialPanelOpenCall(std::function<void()> closeCallback) {
    // Stored before opening, so that a close during openByItself already reaches the right
    // callback.
    panelCloseCall = std::move(closeCallback);
    openByItself();
    if (!open_) panelCloseCall();
}

Node& ShopPopup::open(const std::string& title, const std::string& colour, Vec2 size) {
    if (!popup_) {
        popup_ = node().attach<PopOpenCloseAnim>();
        popup_->IsAutoClose = false;
        buildPopup(*popup_, [this] { ClosePopup(); });
    }
    for (Node* old : popup_->MyPanel->children()) old->setActive(false);
    popup_->MyPanel->destroyChildren();
    Node& inside = addPanel(*popup_->MyPanel, title, colour, size, popup_->BackCloseEvent);
    // Opening an open popup replaces its contents without playing the opening again.
    if (!std::exchange(open_, true)) popup_->OpenPanel();
    return inside;
}

void ShopPopup::close() {
    if (std::exchange(open_, false)) {
        popup_->ClosePanel();
        // The contents stay for a second while the panel closes. If the popup has been opened
        // again by then, they are new ones and must be kept.
        tween::wait(1).real().with(node()).done([this] {
            if (!open_ && !popup_->MyPanel->activeSelf()) popup_->MyPanel->destroyChildren();
        });
    }
    panelCloseCall();
}

void readShopData(const char* file, const char* section, const std::function<void(const Json&)>& take) {
    Resources::use(std::string("store/") + file, [&](const Json& all) { take(all.at(section)); });
}

void showBanked(const std::vector<RewardDataType>& goods, RewardBoxType box, const std::string& header,
                const std::string& granted, std::function<void()> collected) {
    auto done = [collected = std::move(collected)](bool) {
        if (collected) collected();
    };
    auto& rewards = RewardSpriteController::instance;
    // Without the rewards popup the callback runs at once, so the caller isn't left waiting.
    rewards ? rewards->GenerateSpecifieRewardsList(box, goods, false, done, false, header, false, granted) : done(true);
}
