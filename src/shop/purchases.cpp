#include "shop/purchases.h"

#include "platform/doors/store.h"
#include "platform/json.h"
#include "platform/log.h"
#include "shell/rewards/purchase_animations.h"

static constexpr int mostAtOnce = 1000;  // more is nonsense

// The store's record lies in the receipt as a text in a text in a text.
int IAPCanvasManager::GetPurchaseQuantity(const engine::Purchase& purchase) {
    int quantity = 1;
    guarded("the receipt of " + purchase.product, [&] {
        Json payload = parseJson(parseJson(purchase.receipt).at("Payload").get<std::string>());
        Json record = parseJson(payload.at("json").get<std::string>());
        int64_t said = record.value("quantity", int64_t(1));
        if (said > 0 && said <= mostAtOnce) quantity = int(said);
    });
    return quantity;
}

void OfferPurchaseEffect::Activate(const std::vector<RewardDataType>& bought, std::function<void()> over) {
    auto& cart = CommonPurchaseCardAnimationGenerator::Instance;
    cart ? cart->OnPlayAnimations(bought, std::move(over)) : over();
}
