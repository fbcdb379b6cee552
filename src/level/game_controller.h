// The running level. Not there yet.
#pragma once
#include "core/engine.h"
#include "core/save/progress_records.h"
#include "kitchen/kitchen_items.h"

class GameController : public Component {
  public:
    static inline Ref<GameController> instance;
    bool NoBurnBooster = false, InstaCookBooster = false, AutoServeBooster = false;
    UpgradeData* upgradeData = nullptr;
    std::vector<ItemMaster> ItemsData;
    Ref<Node> SpecialConstraintNoBurn;
    void onWake() override { instance = this; }
};
