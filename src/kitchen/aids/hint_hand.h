// When the player hasn't touched the screen for a while in a level, a hand shows the best next tap: the one that helps
// the least patient customer, and of those the one with the fewest steps to go. Where nothing may burn, it shows what a
// cook would do who has all orders in mind. A player who comes back after a day is walked through one recipe.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "kitchen/aids/hint_search.h"

class PointingHand;

struct CustomerOrderProgressData {
    Ref<CustomerMaster> myCustomer;
    std::vector<std::string> myOrders;  // codes of the dishes still to come
};

struct CustomerServableHintInfo {
    CustomerOrderProgressData customerOrderProgressData;
    const FoodRecepiesInfo* targetRecepie = nullptr;
    int stepIndex = -1;
    float priority = 0;  // higher is more urgent
    Ref<Node> hintTransform;
};

class GameplayHintIndicator : public Single<GameplayHintIndicator> {
  public:
    static constexpr const char* ComeBackTutorialShownKey = "ComeBackTutorialShownAtTime";

    Ref<PointingHand> hintHandObject;
    float showAfterTapTime = 6;                                       // seconds without a touch
    Curve customerFillPriorityForMoreThanOneSteps{{{0, 0}, {1, 1}}};  // by the patience that is used up
    float comeBackTutorialShowAfterHours = 24;
    int showComeBackTutorialForDays = 2;  // on which the game was opened

    std::vector<CustomerOrderProgressData> customerOrderProgressDatas;  // the least patient first
    std::vector<CustomerServableHintInfo> servableHints;                // the best first
    std::optional<CustomerServableHintInfo> hintTarget;
    float lastCalculatedHintTime = 0;  // seconds since the last touch
    bool isPointerUpLocked = false;    // the next press leaves the hand where it is
    bool isWaitingForTap = false;

    void OnGameStart();
    void OnPointerUp();  // puts the hand away, as a press does
    void ResetHintController();
    bool ShowGameplayHintFor(const RecepieStep& step, const FoodRecepiesInfo& recipe);
    std::optional<HintSearch> search();  // none in a restaurant without recipes
    void ShowHintHandObjectAt(Node& target, bool throwAway = false);
    void showHowToThrowAway();  // on something burnt, or a dish that nobody waits for
    bool CanShowGameplayHint() const;
    bool IsComebackTutorialOn() const { return comeback_.running(); }
    static bool IsAutoServeBoosterOn();
    static bool HintCompareFunction(const CustomerServableHintInfo& a, const CustomerServableHintInfo& b);

    void onWake() override;
    void onEnable() override;
    void onDisable() override;
    void onFrame() override;

  private:
    Routine waitForIdleness();
    void StartCalculationForHint();
    void CalculateCurrentCustomerOrders();
    void CalculateCustomersProgress(const HintSearch& kitchen);
    void SetGameplayHintData();
    void showTapForAllOrders(const HintSearch& kitchen);
    void DeactiveHandHintObject();
    void customerLeaves(const CustomerMaster& customer);
    bool isComebackDue() const;
    Routine StartComebackTutorial();

    std::shared_ptr<const FoodReceipiesCreationData> selectedFoodRecepieCreationData;
    RoutineHandle idle_, comeback_;
    Subscriptions listening_;
};
