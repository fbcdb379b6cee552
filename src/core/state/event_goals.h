// What events ask the player to do. The numbers are saved and sent.
#pragma once

enum class EventGoalTarget {
    LevelWin,
    LevelWinNoLose,
    LevelWinFirstTry,
    LevelWinStars,
    LevelWin3Star,
    CoinCollect,
    ComboCoinCollect,
    DiamondCollect,
    DishServed,
    LikeCollect,
    CustomerServed,
    TipsCollect,
    KitchenUpgrade,
    KeyCollect,
    TwoXCombo,
    AnyBoosterUse,
    Candy_BoosterUse,
    InstaServe_BoosterUse,
    BurnProof_BoosterUse,
    DoubleCoin_BoosterUse,
    MagicDish_BoosterUse,
    InstaCook_BoosterUse,
    AutoServe_BoosterUse,
    SendHeartRequest,
    ThreeXCombo,
    FourXCombo,
    FiveXCombo
};
