// What each kind of reward looks like and is called, and from which level on a booster can be used. The entries stand
// in assets/reward_catalogue.json.
#pragma once
#include <string>
#include <vector>

#include "core/state/reward.h"

// How a random box draws the amount of a reward, and who asks for the box.
enum class giftType {
    ChefDeliverCard,
    SignatureDish,
    BoosterReward,
    CoinsAndDiamond,
    Badfood,
    Dice,
    Grocery,
    Other,
    All,
    FlowerEvent,
    PickPlate,
    SpringSeason,
    LikeFever,
    CookPass
};

struct GivenRewardNew {
    RewardType rewardType{};
    giftType GiftType = giftType::Other;
    std::string RewardImage;        // a picture
    std::string Name, Description;  // text keys, may be blank
    int UnlockedAtLevel = 0;
};

struct RewardSpritesData {
    std::vector<GivenRewardNew> RewardSprites;

    static const RewardSpritesData& get();  // the game's

    static RewardType GetBoosterSpriteType(RewardType type);            // whose picture it shows
    const std::string& GetSpriteFromRewardType(RewardType type) const;  // "" when there is none
    std::string GetRewardName(RewardType type) const;                   // a text key, as is the next
    std::string GetRewardDescription(RewardType type) const;
    bool IsBoosterUnlocked(RewardType type) const;
    int GetBoosterUnlockedAt(RewardType type) const;

  private:
    const GivenRewardNew* find(RewardType type) const;
    std::string words(RewardType type, std::string GivenRewardNew::* text) const;
};
