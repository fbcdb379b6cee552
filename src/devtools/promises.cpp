#include "devtools/promises.h"

#include <map>

#include "core/save/save_store.h"
#include "devtools/harm/belongings.h"
#include "devtools/life/controls.h"
#include "devtools/marked_texts.h"
#include "devtools/seen_words.h"
#include "platform/json.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "platform/ui/ui.h"
#include "shell/notices/toast.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/reward_pipeline.h"
#include "shop/purchases.h"

using life::Control;

namespace {

// ------------------------------------------------------------------ What a screen promises

// Coins, diamonds and boosters, by what their pictures show: "packs/diamonds_4" and "icons/diamond" are the same.
std::string goodsOn(const std::string& picture) {
    const std::string name = picture.substr(picture.rfind('/') + 1);
    for (const char* many : {"coin", "diamond"})
        if (name.starts_with(many)) return many;
    return name;
}

using Purse = std::map<std::string, int>;

Purse purse() {
    Purse all;
    auto add = [&all](RewardType type) {
        all[goodsOn(RewardSpriteController::GetRewardSprite(type))] = MyDB::GetRewardData(type);
    };
    std::ranges::for_each(RewardSpriteController::CoinsAndDiamonds, add);
    std::ranges::for_each(RewardSpriteController::Boosters, add);
    return all;
}

// "250", "x3" or "15K"; neither minutes nor "3/5" nor "2X coins".
std::optional<int> amountIn(const std::string& text) {
    const size_t digit = text.find_first_of("0123456789");
    if (digit == text.npos || text.find_first_of(":/X") != text.npos || text.find("min") != text.npos) return {};
    return std::atoi(text.c_str() + digit) * (text.ends_with('K') ? 1000 : 1);
}

// It lies below its picture, or follows it.
std::optional<int> amountOf(const Node& picture) {
    auto first = [](auto&& nodes) -> std::optional<int> {
        for (const Node* node : nodes)
            if (auto* label = node->get<Label>(); label && node->active())
                return amountIn(withoutMarks(label->plain()));
        return {};
    };
    if (const auto own = first(picture.children())) return own;
    const auto& beside = picture.parent()->children();
    return first(std::ranges::subrange(std::ranges::find(beside, &picture), beside.end()));
}

bool isBelow(const Node* node, const Node& top) {
    while (node && node != &top) node = node->parent();
    return node;
}

using Amounts = std::multimap<std::string, int>;

// All that this part of the screen shows, but for the prices on buttons.
Amounts amountsOn(const Node& part) {
    static const Purse known = purse();
    Amounts found;
    for (const Drawing::Shown& it : Drawing::shown()) {
        auto* picture = dynamic_cast<Picture*>(it.graphic);
        if (!picture || !it.seen() || it.alpha < .5f || !isBelow(it.node, part) || it.node->parent()->name == "Face")
            continue;
        const std::string goods = goodsOn(picture->sprite());
        if (!known.contains(goods)) continue;
        if (const auto amount = amountOf(*it.node)) found.emplace(goods, *amount);
    }
    return found;
}

const Node& panelOf(const Node& button) {
    const Node* panel = &button;
    while (panel->parent() && panel->name != "Panel") panel = panel->parent();
    return *panel;
}

// On the button's own card: the least part of the panel around it that shows any, and has no other button.
Amounts amountsBeside(const Node& button) {
    for (const Node* card = &button; card && card->allBelow<Button>().size() <= 1; card = card->parent())
        if (Amounts found = amountsOn(*card); !found.empty()) return found;
    return {};
}

bool promisesGoods(const Control& it) {
    if (it.price >= Control::coins) return amountIn(it.words).has_value();  // else a tab with a coin on it
    return it.price == Control::free && (it.words == "Claim" || it.words == "Collect" || it.words == "Free");
}

// ------------------------------------------------------------------ What becomes of it

// Lives from the moment in which the finger comes down on the button.
class Promise {
  public:
    explicit Promise(Control control) : control_(std::move(control)), button_(control_.node->need<Button>()) {
        listening_ = button_->clicked.add([this] { tapped_ = realTime(); });
        subscriptions_.add(purchaseBanked(),
                           [this](const Bought& it) { hasPaid_ |= control_.name.ends_with(it.product); });
    }
    ~Promise() {
        if (button_) button_->clicked.remove(listening_);
    }
    Promise(const Promise&) = delete;

    bool wasTapped() const { return tapped_ > 0; }
    bool isDue() const { return wasTapped() && realTime() > tapped_ + patience; }

    // A word may be gone in a moment; and all that a tap brings comes in one frame, what comes later has other reasons.
    void look() {
        isAnswered_ = isAnswered_ || isAnswered();
        if (after_ == before_) after_ = purse();
    }

    // Coins or diamonds are gone, and all else on the map is as it was.
    bool wasInVain() const {
        Json now = harm::savedBelongings(), then = saved_;
        bool isPaid = false;
        for (const char* key : {DBKeys::GameTotalCoins, DBKeys::GameTotalDiamonds}) {
            isPaid |= std::atoi(now.value(key, "").c_str()) < std::atoi(then.value(key, "").c_str());
            now.erase(key);
            then.erase(key);
        }
        return isPaid && now == then && scene_ == "LevelScene" && scene_ == Scenes::current();
    }

    std::string trouble() const {
        constexpr double shortest = 1;  // second; who taps again before that hasn't waited for anything
        if (!wasTapped() || realTime() < tapped_ + shortest) return "";
        if (harm::savedBelongings() == saved_ && (hasPaid_ || !isAnswered_))
            return control_.told() +
                   (hasPaid_ ? " was paid for, and brought nothing" : " brings nothing, and nothing says why");
        if (control_.price == Control::money && !hasPaid_) return "";  // what came was bought before, of a slow store
        if (wasInVain()) return control_.told() + " takes its price, and brings nothing";
        auto came = [this](const std::string& goods) { return after_.at(goods) - before_.at(goods); };
        if (std::ranges::none_of(after_, [&](auto& it) { return came(it.first) > 0; }))
            return "";  // a chest, a service
        for (const auto& [goods, owned] : after_)
            if (const int promised = sumOf(goods);
                promised > 0 && came(goods) < promised && !isOnPanel(goods, came(goods)))
                return control_.told() + " brings " + std::to_string(came(goods)) + " " + goods + ", and promised " +
                       std::to_string(promised);
        return "";
    }

  private:
    static constexpr double patience = 5;  // seconds

    // By a toast, another scene, a hand-out, or other words on a panel.
    bool isAnswered() const {
        auto& toasts = ToastMessageController::THIS;
        auto& popups = OpenPopupContainer::instance;
        auto& rewards = RewardSpriteController::instance;
        return scene_ != Scenes::current() || (toasts && toasts->toastMessage && toasts->toastMessage->IsActive()) ||
               (rewards && rewards->eventRewardBoxManagerClone) ||
               (popups && popups->IsActiveAnyPopup() && seen_ != seenBesides({}));
    }

    int sumOf(const std::string& goods) const {
        int sum = 0;
        for (auto [it, end] = beside_.equal_range(goods); it != end; ++it) sum += it->second;
        return sum;
    }
    // What is bought may bring what other cards show.
    bool isOnPanel(const std::string& goods, int amount) const {
        return std::ranges::count(onPanel_, Amounts::value_type(goods, amount)) > 0;
    }

    const Control control_;
    const Amounts beside_ = amountsBeside(*control_.node), onPanel_ = amountsOn(panelOf(*control_.node));
    const Purse before_ = purse();
    Purse after_ = before_;
    const Json saved_ = harm::savedBelongings();
    const std::set<std::string> seen_ = seenBesides({});
    const std::string scene_ = Scenes::current();
    const Ref<Button> button_;
    Listening listening_ = 0;
    Subscriptions subscriptions_;
    double tapped_ = 0;
    bool hasPaid_ = false, isAnswered_ = isAnswered();  // by what it has said just before
};

std::optional<Promise> promise;

std::optional<Control> underFinger() {
    Node* target = Input::target();
    if (auto* button = target ? target->get<Button>() : nullptr; !button || !button->interactable) return {};
    const auto inReach = life::controlsInReach();
    const auto it = std::ranges::find(inReach, target, [](const Control& it) { return it.node.get(); });
    return it == inReach.end() || it->grey || !promisesGoods(*it) ? std::nullopt : std::optional(*it);
}

}  // namespace

bool awaitsPromise() { return promise && promise->wasTapped(); }

std::string brokenPromise() {
    static bool wasDown = false;
    const bool comesDown = !std::exchange(wasDown, Input::down()) && wasDown;
    std::string trouble;
    if (awaitsPromise()) promise->look();
    if (promise && (comesDown || promise->isDue())) {
        trouble = promise->trouble();
        promise.reset();
    }
    if (comesDown)
        if (const auto control = underFinger()) promise.emplace(*control);
    return trouble;
}
