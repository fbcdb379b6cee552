// The one way on which rewards reach the player. A feature hands over a list; it is shown in a popup, or flies to the
// balances, is banked, and the feature hears of it. Hand-outs follow each other in the order in which they were asked
// for. What the player claims, and must get only once, comes here by way of claim.h.
#pragma once
#include <array>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"
#include "shell/rewards/reward_catalogue.h"

class RedChestGifter;

// The rewards of one hand-out. They are banked once and their feature is told once, whatever becomes of what shows
// them.
struct RewardHandOut {
    RewardBoxType rewardBoxType{};
    std::vector<RewardDataType> rewards;  // one of each kind
    bool hasSetInplayerPrefs = false;     // to be banked; else the feature has done so
    std::function<void(bool)> collected{};
    bool IsClaimWithWatchAd = false;  // the player may double them for an advertisement
    std::string RewardHeader{};       // a text key, and the name under which the makers hear of it
    bool IsWelcomeBackReward = false;
    std::string RewardGrantedString{};
    std::vector<Vec2> flyFrom{};  // without a popup: a place for each
    float delay = 0;              // seconds before it is shown

    // With the amounts that their configurations grant, and one record of each kind.
    static std::vector<RewardDataType> asGranted(std::vector<RewardDataType> rewards);
    void flyFromThing(const Node& thing);  // each from where it lies on that, or else side by side

    bool banked = false, flying = false, finished = false;
    bool isAwaited() const;  // the save has them, the player has yet to see them arrive
    void bank();             // from now on they are the player's
    void finish();           // and the feature may go on
};

// Each scene in which rewards are given has one.
class RewardSpriteController : public Single<RewardSpriteController> {
  public:
    // --- Handing out. `collected` hears true once the rewards are banked and have flown to the balances. Who leaves
    // the app or the scene before that has collected: hold the feature by a Ref, it may be about to go.
    void GenerateSpecifieRewardsList(RewardBoxType box, const std::vector<RewardDataType>& rewards,
                                     bool hasSetInplayerPrefs, std::function<void(bool)> collected,
                                     bool IsClaimWithWatchAd, const std::string& RewardHeader,
                                     bool IsWelcomeBackReward = false, const std::string& RewardGrantedString = {});
    // Without a popup: the rewards are banked at once and fly from `start` to the balances.
    void AutoMoveRewardAnimation(Node& start, const std::vector<RewardDataType>& rewards,
                                 bool hasSetValuesInPlayerPrefs, const std::string& RewardHeader,
                                 const std::string& RewardGrantedString, std::function<void()> CompletedAction = {});
    void handOut(RewardHandOut next);
    Ref<RedChestGifter> eventRewardBoxManagerClone;  // the popup that is shown

    // Banks a reward. While the device's clock can't be trusted it is kept as owed, and banked later.
    static void Bank(RewardType type, int amount);
    static void UpdateValues();           // of everything that shows balances
    static int awaited(RewardType type);  // how much of it has yet to land

    // --- What a mini game has collected, one of each kind, until it is banked
    std::vector<RewardDataType> CollectedRewardsList;
    void EventINCGiftCollected(RewardType type, int amount, RewardConfigType config);
    void PPEventResetValues() { CollectedRewardsList.clear(); }

    // --- Random boxes
    std::vector<RewardDataType> RandomRewards;  // the last one
    static constexpr int anySlot = 999;
    const std::vector<RewardDataType>& GetRandomRewardItems(int count, giftType gift, int badFoodSlot = anySlot);

    // --- The catalogue
    static constexpr const char* SilverChestSprite = "art/ui/icons/chest";  // stands for many rewards
    static const std::string& GetRewardSprite(RewardType type) {
        return RewardSpritesData::get().GetSpriteFromRewardType(type);
    }
    static std::string GetRewardName(RewardType type) { return RewardSpritesData::get().GetRewardName(type); }
    static std::string GetRewardDescription(RewardType type) {
        return RewardSpritesData::get().GetRewardDescription(type);
    }
    static bool IsBoosterUnlocked(RewardType type) { return RewardSpritesData::get().IsBoosterUnlocked(type); }
    static int GetBoosterUnlockedAt(RewardType type) { return RewardSpritesData::get().GetBoosterUnlockedAt(type); }

    static constexpr std::array CoinsAndDiamonds{RewardType::Coin, RewardType::Diamond};
    static constexpr std::array Boosters{RewardType::MagicBooster,        RewardType::CandyBooster,
                                         RewardType::InstaServe,          RewardType::InstaCook,
                                         RewardType::ExtraChanceTime,     RewardType::ExtraChanceThreeConstraint,
                                         RewardType::ExtraChanceCustomer, RewardType::NoBurn,
                                         RewardType::AutoServeBooster,    RewardType::TwoXCoin};
    static constexpr std::array InfiniteBoosters{RewardType::InstaCookInfinite, RewardType::NoBurnInfinite,
                                                 RewardType::TwoXCoinInfinite, RewardType::AutoServeInfinite};
    static bool isIn(const auto& group, RewardType type) { return std::ranges::find(group, type) != group.end(); }

    // --- Event items won in a level are tickets: on the map they fly to the buttons of their events
    static inline bool hasContainsSpringSerasonRewards = false, hasContainsLikeFeverRewards = false,
                       hasContainsCookPassRewards = false;
    static inline bool wantToAddKeyInTick = false;  // a key was won
    static inline std::vector<RewardType> TickeAmountTest;
    static void AddTicket(RewardType type);
    void TickMoveTickMoveAnimActivate(std::function<void()> action);
    void TickMove(const std::vector<RewardType>& kinds, std::function<void()> action);
    static RewardType GetSeasonPassRewardType(std::string_view seasonPass);

    void onStart() override;
    void onPause(bool paused) override;
    void onQuit() override { onPause(true); }
    void onDestroy() override { onPause(true); }

  private:
    Routine handOutAll();
    Routine showPopup(std::shared_ptr<RewardHandOut> next);
    Routine flyOut(std::shared_ptr<RewardHandOut> next);
    Routine payOwed();
    Routine fly(Ref<Node> item, RewardType kind, float delay);

    std::deque<std::shared_ptr<RewardHandOut>> handOuts_;  // the first one is shown
    RoutineHandle handingOut_;
};
