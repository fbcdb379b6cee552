// The weekly hunt for something that levels yield. Not there yet.
#pragma once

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
    static void CollectHunt(ChestHuntType, int) {}
};
