// What could be asked of a level and its results, and told them. Nobody does.
#pragma once
#include <functional>
#include <string>

#include "level/customers/customer.h"
#include "level/customers/customer_pool.h"
#include "level/game_controller.h"
#include "level/panels/extra_chance.h"
#include "level/panels/level_start_panel.h"
#include "level/results/event_strip.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"

void DeActivateSideBoosterState(GameController& level,
                                int booster);  // 1 no burning, 2 double coins, 3 instant, 4 serving
inline std::string GetFoodItemCode(const OrderItem& item) { return item.code(); }
inline int GetCustomerServerd(const GameController& level) { return level.totalCustomerServed; }
inline int TotaleCustomerServedInGame(const GameController& level) { return level.totalCustomerServed; }
inline int GetDishServerd(const GameController& level) { return level.totalDishServed; }
inline int GetTotalDishAchieved(const GameController& level) { return level.AchievedTargetValueDish; }
inline int GetTotalLikeAchieved(const GameController& level) { return level.AchievedTargetValueLikes; }

// --- Customers
inline void GreenCheckMarkMAgic(CustomerMaster& customer, Node& dish) { customer.receive(dish); }
inline void MagicBoosterGreenCheck(CustomerMaster& customer, Node& dish) { customer.receive(dish); }
void MagicParticleEffectGenerate(CustomerMaster& customer);  // its like, and its joy
void SkeletonEnableDisable(CharacterMovement& customer, bool on);
inline void AddToTempUse(Node& thing) { thing.setParent(nullptr); }
void OnBurnHintTurotialStart(CharacterSpawner& spawner);  // the patience of those at the counter stands still
void OnBurnHintTurotialOver(CharacterSpawner& spawner);

// What a skipped lesson leaves to do, once.
struct TutorialSkip {
    std::function<void()> OnTutorialSkipTask;
    void OnTutorialSkip() {
        if (auto task = std::exchange(OnTutorialSkipTask, {})) task();
    }
};

inline bool IsKeyLevel(const LevelCompleteScript& results) { return results.KeyLevel; }
bool IsQuittingFromPauseMenu();
void TempDecreaseComboFromSideStorage(LevelCompleteScript& results);  // soon the purse shows no combos
void HildeCharacterSlote(FoodHintCanvasScript& start);                // parts of the figure in the welcome
void BuyBundleSucess(ExtraChanceScript& offer, int quantity);         // of a bundle that is always the same
void LoadGamePlayScene(GameCompleteManager& end);                     // straight into the level again
void DisableCustomerSkeletons();                                      // the customers are gone at once

// --- The strip of what events have earned
bool IsAnyEventActive();                  // it will have something to show
bool CheckHasContnetOnlineEventReward();  // springs or likes
bool CheckActiveEvents(const char* key);  // that flag of an event says that it runs
bool CheckAnySidePanelActive();           // a competition shows its standings in this level
inline void ChangePosOfGameCompleteObj(EventRewards& strip, float y) {
    strip.node().setPosition({strip.node().position().x, y});
}
