// What the extra-chance offer sells for real money: chances of the kind that has run out, diamonds and some time of
// unlimited lives. The bundles are the products "brisolo.chances.*" in assets/store/products.json.
#pragma once
#include <string>

#include "core/engine.h"
#include "platform/draw/draw.h"

class BuyButton;
enum class RewardType : int;
namespace engine {
class Label;
}  // namespace engine

struct ExtraChanceBundleData {
    std::string product;  // of the store
    int lifeCount = 0;    // minutes of unlimited lives
    int diamondCount = 0, boosterCount = 0;
};

class ExtraChanceBundleDataHandler : public Component {
  public:
    Ref<Label> infiniteLife, diamond, boosterCount;
    Ref<Picture> chanceIcon;
    Ref<BuyButton> purchaseButton;

    ExtraChanceBundleData GetCurrentBundle() const;  // one of them, by chance
    void SetData(const ExtraChanceBundleData& bundle, RewardType chance);
    static std::string GetTimeText(int minutes);  // "1hr 30min"
};
