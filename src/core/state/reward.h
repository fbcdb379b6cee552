// What every feature gives: a kind of reward and how much of it. The numbers are saved and sent.
#pragma once
#include <string>
#include <vector>

enum class RewardType : int {
    Coin,
    Diamond,
    MagicBooster,
    InstaServe,
    CandyBooster,
    InstaCook,
    NoBurn,
    TwoXCoin,
    ExtraChanceCustomer,
    ExtraChanceTime,
    ExtraChanceThreeConstraint,
    BronzeCard,
    SilverCard,
    GoldCard,
    PinkCard,
    Dish1,
    Dish2,
    Dish3,
    Dish4,
    BadFood,
    InfiniteHeartTime,
    GrossaryFood1,
    GrossaryFood2,
    GrossaryFood3,
    GrossaryFood4,
    GrossaryFood5,
    Spoon,
    Flower,
    AutoServeBooster,
    DishHarvestTarget,
    Key,
    CookingHarvestTarget,
    _3xComboTarget,
    _4xComboTarget,
    _5xComboTarget,
    CustomerTarget,
    Spring,
    Like,
    CollectionCards,
    WildCards,
    WildCardTokens,
    CookPassStar,
    SpoonPass,
    HalloweenPass,
    EmptySpot = 50,
    NoBurnInfinite,
    InstaCookInfinite,
    TwoXCoinInfinite,
    AutoServeInfinite,
    NormalHeart
};

// Whether the amount is the record's own or comes from remote configuration.
enum class RewardConfigType : int { Default, RemoteConfigType1, RemoteConfigType2, RemoteConfigType3 };

// The amount of every timed booster where a feature doesn't go by the record's own.
struct GetInifiniteTypeValue {
    static int GetNewInfiniteValue(int /*amount*/) { return 3; }
};

struct RewardDataType {
    RewardType rewardType{};
    int Amount = 0;  // minutes for timed rewards
    RewardConfigType remoteConfigType{};

    // Unlimited use of a booster for some minutes.
    static bool IsInifiniteType(RewardType type) {
        return type >= RewardType::NoBurnInfinite && type <= RewardType::AutoServeInfinite;
    }
    bool IsInifiniteType() const { return IsInifiniteType(rewardType); }
    int _Amount() const { return IsInifiniteType() ? GetInifiniteTypeValue::GetNewInfiniteValue(Amount) : Amount; }
    int granted() const;                  // the amount by its configuration, which is for timed boosters only
    std::string GetAmountString() const;  // "250", "30 min"
    bool operator==(const RewardDataType&) const = default;
};

// A reward that came with a message in the inbox.
struct InboxRewardDataType {
    RewardType SelectRewardType{};
    int Amount = 0;
};

// What a hand-out comes in: the red chest, a delivery box, or nothing.
enum class RewardBoxType { Common, ChefDelivery_Box1, ChefDelivery_Red, ChefDelivery_Yellow, ChefDelivery_Blue, None };
