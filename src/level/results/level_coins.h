// On the panel after a won level: shows how many coins the double-coins booster has added, and adds them to the
// level's.
#pragma once
#include "core/engine.h"
#include "platform/text/text.h"

class TwoXCoinAddAnimation : public Component {
  public:
    Ref<Label> twoXCoinCount;   // "+44", beside the booster's picture on this node
    Ref<Label> coinAmountText;  // the level's coins

    Routine PlayExtraCoinCollectAnimation();
};
TwoXCoinAddAnimation& addDoubleCoins(Node& panel, Vec2 at, Label& coinAmount);
