// The running level. It loads what the level asks for, brings the customers in, counts what the player earns towards
// the target, runs the clock, and shows all that in the header.
//
// Which target and which limits a level has can be read from its header: exactly one of Coin, Dishes and Likes is
// active, one of MainConstraintCustomer and MainConstraintTime, and at most one of the special constraints.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "kitchen/kitchen_items.h"
#include "level/level_config.h"
#include "platform/draw.h"

struct UpgradeData;
enum class RewardType : int;
namespace engine {
class Button;
class Label;
}  // namespace engine

class GameController : public Component {
  public:
    static inline Ref<GameController> instance;

    // --- The level's data
    std::shared_ptr<const LevelConfig> MyLevel;  // none when it can't be played
    std::vector<ItemMaster> ItemsData;           // the kitchen's items with their prices
    UpgradeData* upgradeData = nullptr;          // how far the player has improved them
    bool ItemsLoaded = false;                    // the two above are settled; the kitchen waits for it

    // --- The header
    Ref<Node> Coin, Dishes, Likes;
    Ref<Label> ProgressText;
    Ref<Picture> LevelProgress;
    Ref<Particles> progressSpark, progressShiner;  // at the bar's end, and along it
    Ref<Node> MainConstraintCustomer, MainConstraintTime;
    Ref<Label> MainConstraintCustomerText, MainConstraintTimeText;
    Ref<Node> SpecialConstraint;  // holds the three below
    Ref<Node> SpecialConstraintNoBurn, SpecialConstraintNoDusbin, SpecialConstraintNoCustomerLeft;
    Ref<Label> MainConstrainPopUpTxt;
    Ref<Node> LowTimerRedBlink;
    Ref<Node> ClosedTruck;       // the sign for the last customer
    Ref<Node> BlockInputObject;  // keeps the finger off kitchen and header, not off popups
    Ref<Node> TipCoinTarget;     // where coins fly to

    struct BoosterButton {
        Ref<Button> button;
        Ref<Node> unlocked, locked;  // its two looks
        Ref<Label> count, unlockText;
    };
    BoosterButton CandyBooster, MagicBooster, InstaServeBooster;

    // --- Where customers stand, from left to right, and in this level's order: they take the first free one. A free
    // spot carries the tag "EmptySpot".
    std::vector<Ref<Node>> CustomerPositions, CustomerRandomPositions;

    // --- What has happened so far
    float TargetValue = 0;
    int AchievedTargetValue = 0, AchievedTargetValueDish = 0, AchievedTargetValueLikes = 0;
    int mainconstraintvalue = 0;  // customers or seconds left
    int extraCoinEarnedByTwoXBooster = 0, earnedTips = 0;
    int totalCustomerServed = 0, totalDishServed = 0;
    int coinPrefMover = 0, likePrefMover = 0, dishPrefMover = 0;  // in flight to the header
    float gameTime = 0;                                           // seconds of play
    static inline float TestGameTime = 0;                         // the same, for testers
    bool isGameStarted = false;
    bool CanCustomerLeave = false;  // without patience a customer stays

    // --- The boosters chosen before the level
    bool NoBurnBooster = false, InstaCookBooster = false, TwoXBooster = false, AutoServeBooster = false;

    int currentCustomerIndex = 0;      // the first one to be handed out; lessons bring in some themselves
    int FoodID = 0, ReciepeIndex = 0;  // the dish that was last ordered
    std::function<void()> OnTutorialSkipTask;
    Signal<const std::string&> onLevelTextUpdate;  // "Level : 12 - 1"

    // --- The flow of a level
    void LoadLevel(int level);
    Routine InitializeItemPriceAndUpgades();
    void CheckForBoosters();  // the loading screen has gone
    void TurnOnBoostersIfSelected();
    void StartGame(float);  // the player may play
    Routine LoadCustomers();
    void SetHeader();
    void OnTutorialSkip();
    void EndCall();
    static std::string GetFoodItemCode(const OrderItem& item) { return item.code(); }

    void SetGameplayIntractable(bool interactable);
    void SetOnInputBlocker();
    void SetOffInputBlocker();
    Routine SetOffInputBlocker(float seconds);  // real time

    // --- What the player earns
    void AddCoinsToPocket(int coins);
    void AddDishesToPocket(int dishes);
    void AddLikesToPocket(int likes);
    void AddTip(int coins) { earnedTips += coins; }
    void CustomerServed() { ++totalCustomerServed; }
    void DishServed() { ++totalDishServed; }
    int GetCustomerServerd() const { return totalCustomerServed; }
    int GetDishServerd() const { return totalDishServed; }
    int GetTotalDishAchieved() const { return AchievedTargetValueDish; }
    int GetTotalLikeAchieved() const { return AchievedTargetValueLikes; }
    int GetDiamondsValue() const { return MyLevel->gemsReward; }

    int GetCurrentAchievedValue() const;    // towards the target
    int AchievedTargetValueF() const;       // coins for the level
    int GetTotalCoinsWithoutTwoX() const;   // without what the double-coin booster added
    int GetExtraCoinsEarnedByTwoX() const;  // what it added
    int GetTotalCoinsAchievedAsPerTarget() const;

    // --- What limits the attempt
    Routine MainConstraintTimeCount();                     // the clock, second by second
    void ShowMainConstrainPopUp(const std::string& text);  // once a level
    void HideMainConstrainPopUp();
    void OpenClosedRestaurant();

    void SetGameplayBoosters();  // the buttons' counts and locks

    void onWake() override;
    void onFrame() override;
    void onDestroy() override;
    void onQuit() override { stopRoutines(); }

  private:
    enum Target { coins, dishes, likes };
    Target target() const;
    void showTarget();
    void showLimits();
    void showProgress();
    void shuffleSpots();
    bool freeSpot() const;
    Routine fillProgress();
    void giveOrder(Node& customer, const Order& order);
    void showBooster(BoosterButton& booster, RewardType type, const char* countKey, bool plusWhenEmpty);
    bool IsProgressRunning = false, isMainConstarinPopUpAnimStarted = false;
};
