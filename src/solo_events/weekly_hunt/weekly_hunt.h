// The weekly hunt: each day of the week has something else to hunt in levels, and three gifts for it. Levels report all
// of it here, and what today's hunt is after counts. hunt_panel.h sets the day up and shows it.
#pragma once

// From Monday on.
enum class ChestHuntType {
    CoinHunt,
    DishHunt,
    LikeHunt,
    MagicHunt,
    InstaCookHunt,
    CustomerServeHunt,
    LevelCompleteHunt
};

struct MyHuntCollectInGameplay {
    static void CollectHunt(ChestHuntType chestHuntType, int HuntValue);
};
