// What the rest of the game knows of the dish harvest: a level counts its dishes for it, and the map tells of it once,
// when it unlocks.
#pragma once
#include "core/engine.h"

#include "shell/popups/panel_turn.h"

// Only the first counts for this event.
enum class MyHarvestType {
    DishHarvest,
    CookingHarvestDish,
    CookingHarvestCoin,
    CookingHarvestCustomer,
    CookingHarvest3XCombo,
    CookingHarvest4XCombo,
    CookingHarvest5XCombo
};

struct HarveshCollectGamplay {
    static inline int DishGameplayCollect = 0;
    static inline bool IsLevelCompleted_DH = false;  // they have been banked
    static inline bool IsDishInitDone = false, IsDishHarvestRunning = false;

    static void CollectForHarvestEvent(MyHarvestType type, int amount = 1);
    static void StoreCollectedDataInDB();  // the level is won
    static void DishResetDataVariables();
    static int PlayCollectAnimationInLevelscene();  // returns how many dishes fly to the event's button
};

class EventPopup;

class HarvestUnlockNotification : public Single<HarvestUnlockNotification>, public IBasePanelOpenConditionInterface {
  public:
    int unlockLevel = 0;

    bool CanShowPanel() const;
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    void ClosePanel();
    void onWake() override;

  private:
    void show();
    Ref<EventPopup> popup_;
    PanelCloseCall closeAction;
};
