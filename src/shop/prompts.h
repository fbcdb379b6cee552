// Panels of the shop that open by themselves or are called for by other features. Not there yet.
#pragma once
#include "core/engine.h"
#include "shell/popups/auto_open_queue.h"

// Abstract, so there is nothing to create until a subclass exists. Nothing in this header fills
// the instance either, so a caller has to test it before use.
class UpdateCheckFirst : public Component, public IBasePanelOpenConditionInterface {
  public:
    static inline Ref<UpdateCheckFirst> instance;
    // The answer comes through the callback and not as a return value, because a routine may take
    // several frames to reach it.
    virtual Routine CheckForGameUpdate(std::function<void(bool)> answer) = 0;
};

class NoAdsPopupController : public Component, public IBasePanelOpenConditionInterface {
  public:
    static inline Ref<NoAdsPopupController> instance;
    static inline bool IsAutoOpenActive = false;
    // Constant, whatever IsAutoOpenActive says: a caller that asks here goes on as if no such
    // popup were waiting.
    static bool HasAutoOpen() { return false; }
};

class AutoOpenOfferController : public Component {
  public:
    static inline Ref<AutoOpenOfferController> Instance;
    virtual void CheckForAutoOpenOffersAdd() = 0;
};

class RateUsScript : public Component, public IBasePanelOpenConditionInterface {
  public:
    static inline Ref<RateUsScript> instance;
    // Belongs to the class and not to an instance, so it can be set while no panel exists.
    static inline bool IsLevelComplete = false;  // a level was won: the prompt may be due
    virtual bool CheckRateUsPopupOn() const = 0;
    virtual void OpenRateusPanel() = 0;
};

class StarterPackScript : public Component {
  public:
    static inline Ref<StarterPackScript> instance;
    virtual void SpawnStarterPack() = 0;
};
// Neither bought nor to be shown: code that asks CanShow first skips the pack, and InitializeShow
// can be called at any time without effect.
struct StarterPackStaticVariables {
    static bool IsPurchased() { return false; }
    static bool CanShow() { return false; }
    static void InitializeShow() {}
};

class MoreAppsSidePanel : public Component {
  public:
    static inline Ref<MoreAppsSidePanel> instance;
    bool isPanelOn = false;
    virtual void OpenMoreAppsPanel() = 0;
    virtual void CloseMoreAppsPanel() = 0;
};

enum class Panel { Package, Booster, DailyReward, JustForU };
class PurchasePanelController : public Component {
  public:
    static inline Ref<PurchasePanelController> instance;
    virtual void OpenPanel(Panel tab) = 0;
    virtual bool IsOpen() const = 0;
    virtual void UpdateBoostersCount() = 0;  // on its booster tab
};
