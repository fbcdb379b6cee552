// The rules of the dice board: a ring of 24 cells, the spoons that a roll costs, and where a roll leads. The dice are
// not fair: a table draws the kind of cell to land on, and the move is chosen to reach one.
#pragma once
#include <optional>
#include <vector>

#include "core/state/reward_lists.h"

// What a cell holds. The numbers are saved.
enum class DiceReward {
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
    InfiniteHeart,
    noBurnTimer,
    instaCookTimer,
    autoServeTimer,
    Key = 22,
    GiftBox
};

struct RewardObjectStruct {
    int amount = 0;
    DiceReward rewardType{};
    bool isClaimed = false;

    RewardDataType asReward() const;  // not of a gift
    bool operator==(const RewardObjectStruct&) const = default;
};

enum class DiceEventProbType {
    BlankSpace,
    CoinPlace,
    InfBoosterPlace,
    NormalBoosterPlace,
    GemPlace,
    MystryBoxPlace,
    KeyPlace
};

struct DiceEventRewardData {
    DiceEventProbType ProbType{};
    int probability = 0;                  // percent, when its turn comes
    std::vector<DiceReward> rewardTypes;  // what counts for the two kinds of boosters
};

struct DiceEventRewardProbablity {
    std::vector<DiceEventRewardData> rewardProbablityList;
    int MaxBlankSpaceCtr = 3;  // misses in a row, after which a reward is found
    int resetAfter = 1;        // 1: two neighbours are the two of a pair; 0: each is drawn by itself

    static std::optional<DiceEventRewardProbablity> load();
    int GetProfobablityIndex() const;
    const DiceEventRewardData* GetProbReward(DiceEventProbType kind) const;
};

class DiceBoard {
  public:
    static constexpr int cellCount = 24, keysNeeded = 4, spoonsARoll = 10, spoonsARun = 30;
    static constexpr const char *DiceEventBoardData = "DiceEventBoardData",
                                *DiceEventPlayerPosition = "DiceEventPlayerPosition",
                                *DiceEventBoardLastSetDate = "DiceEventBoardLastSetDate",
                                *spoonsBought = "DiceSpoonsBought";  // of those in the save
    static constexpr const char* emptied = "DiceBoardsEmptied";      // this month, by the grand chest

    DiceEventRewardProbablity probablityData;
    std::vector<RewardObjectStruct> rewardHolder;
    int playerCurrentIndex = 0;

    static int spoons();
    static void setSpoons(int spoons);
    static void addBoughtSpoons(int spoons);
    static void EventInitialized();  // for a new run, which leaves the player all that was bought

    void load();      // or lays out a new one
    bool hasMoved();  // another device has rolled; the board is now as that has left it
    void layOut();
    int keyCount() const;
    bool isChestDue() const { return keyCount() >= keysNeeded; }

    int drawMove();
    int moveFor(DiceEventProbType kind);
    RewardObjectStruct advance(int move);  // saves, and returns the cell as it was found

    static Rewards drawGift();
    static Rewards drawGrandChest();

  private:
    bool fits(const RewardObjectStruct& cell, DiceEventProbType kind) const;
    void read();
    void save() const;
    int blankSpacectr = 0;
};
