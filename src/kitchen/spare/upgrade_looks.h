// A thing of the kitchen that looks another at each upgrade level: each look is a node of its own.
#pragma once
#include <vector>

#include "core/engine.h"

class InputButton;
class Item;

class UpgradeItemSprite : public Component {
  public:
    std::vector<Ref<Node>> TotalUpgradeSptite;   // one a level
    std::vector<Ref<InputButton>> inputButtons;  // in them
    Ref<Item> item;
    int UpgradeItemIndex = 0;
    void CheckForUpgradeFunction();
    void onWake() override { CheckForUpgradeFunction(); }
};
