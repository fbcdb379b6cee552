// What all purchases in the store share.
#pragma once
#include <functional>
#include <vector>

struct RewardDataType;
namespace engine {
struct Purchase;
}

struct IAPCanvasManager {
    static int GetPurchaseQuantity(const engine::Purchase& purchase);  // as its receipt says, else 1
};

// Shows what was bought. Its flight to the balances is still to come.
struct OfferPurchaseEffect {
    static void Activate(const std::vector<RewardDataType>& bought, std::function<void()> over);
};
