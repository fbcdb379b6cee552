// The four prize wheels of assets/rewards/wheels.json: how a slot is drawn, what its true odds are, and which spins the
// player has coming. The lucky wheel turns once a day for nothing; spins of the others are bought.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "core/state/reward.h"
#include "core/time/date_time.h"
#include "shell/rewards/claim.h"

enum class SpinnerType { None, Lucky, Premium, Diamond, Booster };

struct SpinWheelRewardData {
    RewardDataType reward;
    int probability = 0;  // percent, of passing its own trial: not its share of the spins
};

struct SpinWheelData {
    static constexpr int slots = 10, JackpotID = 6;
    SpinnerType type{};
    std::array<SpinWheelRewardData, slots> rewardData;
    std::string title, rewardsTitle, oddsTitle;  // text keys
    std::string colour, spinWheelSprite, jackpotSprite;
    std::string product;  // none for the lucky one

    static const SpinWheelData& of(SpinnerType type);
    // The slots are tried from the last to the first, again and again, until one passes.
    int draw() const;
    std::array<double, slots> odds() const;  // of that draw; they add up to 1

  private:
    double chanceOfTrial(int slot) const;
};

struct FreeSpin {
    static constexpr const char* FirstTimeFreeSpin = "FirstTimeFreeSpin";
    static bool IsFreeSpinAvailable();
    static bool CheckLastClaimDateIsCurrentDate();
    static TimeSpan timeLeft();
    static void markTaken();
};

// A bought spin waits in the save until it has been drawn and banked.
struct PaidSpins {
    static constexpr std::array wheels{SpinnerType::Premium, SpinnerType::Diamond, SpinnerType::Booster};
    static constexpr int give100ChanceOfJackPot = 5;  // every so many spins of a wheel win its jackpot

    static void add(SpinnerType wheel, int spins);
    static std::optional<SpinnerType> nextWaiting();
    static int GetCounterForPurchaseSpin(SpinnerType wheel);  // spins since its last sure jackpot
    static bool isJackpotSure(SpinnerType wheel);             // at its next spin
    static ClaimName claimName(SpinnerType wheel);
    static void markTaken(SpinnerType wheel);
};
