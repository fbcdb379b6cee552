// On the panel after a won level: shows how many coins the double-coins booster has added, and adds them to the
// level's. Also the shine of the coins and diamonds there.
#pragma once
#include <vector>

#include "core/engine.h"
#include "platform/text/text.h"

class TwoXCoinAddAnimation : public Component {
  public:
    Ref<Label> twoXCoinCount;   // "+44", beside the booster's picture on this node
    Ref<Label> coinAmountText;  // the level's coins

    Routine PlayExtraCoinCollectAnimation();
};
TwoXCoinAddAnimation& addDoubleCoins(Node& panel, Vec2 at, Label& coinAmount);

// For a clip of that panel.
class CoinDiamondShineLevelPanel : public Component {
  public:
    static inline Ref<CoinDiamondShineLevelPanel> instance;
    std::vector<Ref<Node>> DiamondsShines;  // three
    std::vector<Ref<Node>> AllShines;
    void TurnOnDiamondsShine(int No);  // from 1: that one and those after it
    void TurnOffAllShines();           // except the last one
    void onWake() override {
        if (!instance) instance = this;
    }
};
