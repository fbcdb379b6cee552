// The harvest events. Not there yet.
#pragma once
#include "core/engine.h"
#include "shell/popups/auto_open_queue.h"

enum class MyHarvestType {
    DishHarvest,
    CookingHarvestDish,
    CookingHarvestCoin,
    CookingHarvestCustomer,
    CookingHarvest3XCombo,
    CookingHarvest4XCombo,
    CookingHarvest5XCombo
};

// What the running level yields for them.
struct HarveshCollectGamplay {
    static inline int DishGameplayCollect = 0;
    static void CollectForHarvestEvent(MyHarvestType, int) {}
    static void StoreCollectedDataInDB() {}
    static void DishResetDataVariables() {}
    static void CookingResetDataVariables() {}
};

class HarvestUnlockNotification : public Component, public IBasePanelOpenConditionInterface {
  public:
    static inline Ref<HarvestUnlockNotification> instance;
    virtual bool CanShowPanel() const = 0;
};
