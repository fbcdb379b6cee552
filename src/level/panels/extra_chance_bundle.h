// What the extra-chance offer sells for real money: chances of the kind that has run out, diamonds and some time of
// unlimited lives. Which bundles there are stands in assets/store/chance_bundles.json.
#pragma once
#include <string>

#include "core/engine.h"
#include "platform/draw/draw.h"

namespace engine {
class Label;
class StoreButton;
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
    Ref<StoreButton> purchaseButton;

    ExtraChanceBundleData GetCurrentBundle() const;  // one of them, by chance
    void SetData(const ExtraChanceBundleData& bundle);
    static std::string GetTimeText(int minutes);  // "1hr 30min"
};
