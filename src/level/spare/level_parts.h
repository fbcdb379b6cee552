// A companion that walks off with its customer, and what clips of the results could switch and tell. No customer has
// the one, no clip calls the others.
#pragma once
#include <vector>

#include "core/engine.h"
#include "platform/scene/clip.h"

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

// On a key that a clip "KeyIn" brings in.
class KeyAnimScript : public Component {
  public:
    explicit KeyAnimScript(Animator& keys) : animator(keys) {}
    Ref<Animator> animator;
    Signal<> KeyAnimationCompeleted;
    void KeyInAnimationComplete();
    void onEnable() override { animator->setEnabled(false); }
    void onDisable() override { animator->setEnabled(false); }
};

struct CustomerPositions : Single<CustomerPositions> {
    std::vector<Ref<Node>> customerPos;
};
