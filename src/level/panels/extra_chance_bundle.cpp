/*
 * Picks one of the store's chance bundles at random, shows its contents and hands it to the buy
 * button. The products list their chance under a single type, and the grant turns it into the kind
 * that had run out.
 */
#include "level/panels/extra_chance_bundle.h"

#include "core/enum_names.h"
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "shop/purchases.h"

static constexpr const char* bundles = "brisolo.chances.";
static constexpr RewardType listedChance = RewardType::ExtraChanceTime;

// The order's note tells which kind of chance had run out.
static const GrantDefinition chances{bundles, [](Bought& bought) {
                                         // With the note "ExtraChanceCustomer" a listed
                                         // ExtraChanceTime is granted as ExtraChanceCustomer. A
                                         // note that names no reward type leaves the listed one.
                                         for (RewardDataType& item : bought.goods)
                                             if (item.rewardType == listedChance)
                                                 item.rewardType =
                                                     memberNamed<RewardType>(bought.note).value_or(listedChance);
                                     }};

ExtraChanceBundleData ExtraChanceBundleDataHandler::GetCurrentBundle() const {
    ExtraChanceBundleData bundle{GameUtilities::GetRandomElement(productsLike(bundles))};
    for (const RewardDataType& item : goodsOf(bundle.product)) {
        if (item.rewardType == RewardType::InfiniteHeartTime) bundle.lifeCount = item.Amount;
        if (item.rewardType == RewardType::Diamond) bundle.diamondCount = item.Amount;
        if (item.rewardType == listedChance) bundle.boosterCount = item.Amount;
    }
    return bundle;
}

// 90 gives "1hr 30min", 120 gives "2hr" and 0 an empty text.
std::string ExtraChanceBundleDataHandler::GetTimeText(int minutes) {
    std::string hours = minutes >= 60 ? withNumbers(words("{0}hr"), {minutes / 60}) : "";
    return hours + (minutes % 60 > 0 ? " " + withNumbers(words("{0}min"), {minutes % 60}) : "");
}

void ExtraChanceBundleDataHandler::SetData(const ExtraChanceBundleData& bundle, RewardType chance) {
    infiniteLife->set(GetTimeText(bundle.lifeCount));
    diamond->set(std::to_string(bundle.diamondCount));
    boosterCount->set(std::to_string(bundle.boosterCount));
    // The kind's name travels with the product as the note that the grant reads back.
    purchaseButton->sell(bundle.product, std::string(nameOf(chance)));
    node().setActive(!bundle.product.empty());
}
