// Shows what was bought: the goods appear, a cart drives in, they jump into it and fly from there to the balances. They
// are in the save already. It follows real time, so it runs in a paused level too.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"

class OfferPurchaseEffect : public Component {
  public:
    // Without goods there is only a word of thanks.
    static void Activate(const std::vector<RewardDataType>& goods, std::function<void()> over = {});

  private:
    struct Item {
        RewardDataType reward;
        Ref<Node> node;
    };
    void build(const std::vector<RewardDataType>& goods);
    Vec2 slot(size_t index) const;  // in the cart
    Routine play(std::function<void()> over);
    Routine PlayCollectAnimation();

    static constexpr float outside = 900;  // where the cart waits
    Ref<Node> cart_;
    std::vector<Item> purchasedObjects;
};
