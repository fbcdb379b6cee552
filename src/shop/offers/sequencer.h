// Chooses the offers and free rewards that open by themselves on the map. It walks the steps of
// assets/store/offers.json, and for each takes the first candidate that has something to show. Between two such passes
// there is one free reward at most. It also counts the days on which the game was opened.
//
// A feature stands as a candidate from its own file:
//     static const AutoOpenCandidate tasks{AutoOpenOfferType::DAILY_TASK, [](OfferOccasion) {
//         return panel && panel->hasRewardToClaim() ? panel.get() : nullptr;
//     }};
// An event without a type gives its name instead.
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "core/engine.h"

class IBasePanelOpenConditionInterface;

enum class AutoOpenOfferType {
    NONE,
    STARTER_PACK,
    VIP_OFFER,
    MONTHLY_OFFER,
    SPIN_WHEEL,
    COOK_PASS,
    DISH_HARVEST,
    CHEF_FORTUNE,
    ENDLESS_TREASURE,
    DAILY_REWARD,
    GIFT_OF_DAY,
    FREE_COINS,
    DAILY_TASK,
    FREE_CANDY,
    SHOP_SCREEN_WATCH_AD_REWARD,
    PLAYTIME_REWARD,
    UPDATE_VERSION,
    WELCOME_BACK_REWARD,
    WEEKLY_CHALLENGE,
    SIGNATURE_DISH,
    COOKING_HARVEST,
    TEAM_QUEST
};

// Why a candidate is asked. Who is asked in which step, and in what order, stands in assets/store/offers.json; whom it
// doesn't name is asked in both, after the others.
enum class OfferOccasion {
    PURCHASE,
    FREE_REWARD,
    betweenPasses,  // the wheel, the daily reward, free coins, tasks and candy
    levelLost       // the wheel, the chef's fortune or the season pass, by lot
};

struct AutoOpenCandidate {
    // Answers with the component that is to join the queue, or none.
    using Test = std::function<IBasePanelOpenConditionInterface*(OfferOccasion)>;
    AutoOpenCandidate(AutoOpenOfferType type, Test test);
    AutoOpenCandidate(std::string event, Test test);
};

class AutoOpenOfferController : public First<AutoOpenOfferController> {
  public:
    static int GetTotalGameOpenedDayCount();

    void CheckForAutoOpenOffersAdd();
    void CheckForAddGameOpenDay();
    void ClearData();

    void onWake() override;
    void onStart() override { CheckForAddGameOpenDay(); }

  private:
    std::optional<double> lastOpenTime;  // real time of the last pass that found something
    Subscriptions listening_;
};
