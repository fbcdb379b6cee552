#include "level/panels/extra_chance_bundle.h"

#include "platform/doors/store.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/ui/ui.h"

JSON_FIELDS(ExtraChanceBundleData, product, lifeCount, diamondCount, boosterCount)

ExtraChanceBundleData ExtraChanceBundleDataHandler::GetCurrentBundle() const {
    ExtraChanceBundleData bundle;
    Resources::use("store/chance_bundles", [&](const Json& bundles) {
        if (!bundles.empty()) bundles.at(size_t(randomInt(0, int(bundles.size())))).get_to(bundle);
    });
    return bundle;
}

std::string ExtraChanceBundleDataHandler::GetTimeText(int minutes) {
    std::string hours = minutes >= 60 ? std::to_string(minutes / 60) + "hr" : "";
    return hours + (minutes % 60 > 0 ? " " + std::to_string(minutes % 60) + "min" : "");
}

void ExtraChanceBundleDataHandler::SetData(const ExtraChanceBundleData& bundle) {
    infiniteLife->set(GetTimeText(bundle.lifeCount));
    diamond->set(std::to_string(bundle.diamondCount));
    boosterCount->set(std::to_string(bundle.boosterCount));
    purchaseButton->product = bundle.product;
    const Product* product = Store::product(bundle.product);
    node().setActive(product);  // nothing is sold without a price
    if (product) setButtonWords(purchaseButton->node().need<Button>(), product->price);
}
