// What every feature gives: a kind of reward and how much of it. The numbers are saved and sent.
#pragma once
#include <string>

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

struct RewardDataType {
    RewardType rewardType{};
    int Amount = 0;  // minutes for timed rewards
    RewardConfigType remoteConfigType{};
    std::string GetAmountString() const { return std::to_string(Amount); }
};
