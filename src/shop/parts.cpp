#include "shop/parts.h"

#include "core/enum_names.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/rewards/reward_pipeline.h"

void ShopPopup::InitialPanelOpenCall(std::function<void()> closeCallback) {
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
    if (!std::exchange(open_, true)) popup_->OpenPanel();
    return inside;
}

void ShopPopup::close() {
    if (std::exchange(open_, false)) popup_->ClosePanel();
    panelCloseCall();
}

void readShopData(const char* file, const char* section, const std::function<void(const Json&)>& take) {
    Resources::use(std::string("store/") + file, [&](const Json& all) { take(all.at(section)); });
}

std::vector<RewardDataType> readGoods(const Json& amounts) {
    std::vector<RewardDataType> goods;
    for (auto& [name, amount] : amounts.items())
        if (auto type = memberNamed<RewardType>(name)) goods.push_back({*type, amount.get<int>()});
    return goods;
}

void showBanked(const std::vector<RewardDataType>& goods, RewardBoxType box, const std::string& header,
                const std::string& granted, std::function<void()> collected) {
    auto done = [collected = std::move(collected)](bool) {
        if (collected) collected();
    };
    auto& rewards = RewardSpriteController::instance;
    rewards ? rewards->GenerateSpecifieRewardsList(box, goods, false, done, false, header, false, granted) : done(true);
}

namespace {

class EverySecond : public Component {
  public:
    explicit EverySecond(std::function<void()> call) : call_(std::move(call)) {}
    void onEnable() override { run(tick()); }

  private:
    Routine tick() {
        for (;; co_await realSeconds(1)) call_();
    }
    std::function<void()> call_;
};

}  // namespace

void everySecond(Node& node, std::function<void()> call) { node.attach<EverySecond>(std::move(call)); }
