// A companion that walks off with its customer, and the shines that a clip of the results could switch. No customer has
// the one, no clip calls the other.
#pragma once
#include <vector>

#include "core/engine.h"

// On a companion below a customer's node, with moves of its own: it walks off with the customer.
class CharacterAnimationHandle : public Component {
  public:
    void onFrame() override;
};

// For a clip of that panel.
class CoinDiamondShineLevelPanel : public First<CoinDiamondShineLevelPanel> {
  public:
    std::vector<Ref<Node>> DiamondsShines;  // three
    std::vector<Ref<Node>> AllShines;
    void TurnOnDiamondsShine(int No);  // from 1: that one and those after it
    void TurnOffAllShines();           // except the last one
};
