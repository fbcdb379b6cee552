// Plays levels for tools/balance, one for each line that it reads: a cook works through the real level, without a
// picture, and a line of JSON tells how it went. An argument names a folder of assets that come before the game's own;
// the levels are read anew for each play.
#include <iostream>

#include "devtools/bare_level.h"
#include "devtools/cook.h"
#include "devtools/follow.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "level/panels/extra_chance.h"
#include "level/results/level_end.h"
#include "platform/json.h"
#include "platform/resources.h"

using namespace engine;

namespace {

struct Play : BareLevel {
    uint32_t seed = 0;
    float secondsPerTap = 0;
    bool toTheEnd = false;  // plays on when the target is reached
    bool film = false;      // watches the one that is offered when the level is about to be lost
    int stride = usualStride;
};
JSON_FIELDS(Play, level, subLevel, seed, secondsPerTap, upgrades, boosters, toTheEnd, film, stride)

struct Outcome {
    bool won = false, brokeRule = false;
    int amount = 0;  // of what the target counts
    int coins = 0;   // for the player's purse
    float seconds = 0;
    int served = 0, lost = 0;  // customers
    float waiting = 0;         // at once, on average
    std::string trouble;
};
JSON_FIELDS(Outcome, won, brokeRule, amount, coins, seconds, served, lost, waiting, trouble)

Outcome played(const Play& play) {
    seedRandom(play.seed);
    enterBareLevel(play);
    GameController& level = *GameController::instance;
    if (play.toTheEnd) level.TargetValue = 2e4f;  // more than any level brings
    Outcome outcome;
    float waited = 0;
    const float waitForStride = frameSeconds * float(play.stride - 1) / 2;  // of a tap, on average
    const auto step = [&] {
        const float before = level.gameTime;
        stepInStrides(play.stride);
        waited += float(CustomerFoodServeHandle::instance->ActiveCustomers.size()) * (level.gameTime - before);
        bool tooLate = level.isTimed() && level.mainconstraintvalue == 0;
        if (!tooLate) outcome.amount = level.GetCurrentAchievedValue();
    };
    auto& chance = *ExtraChanceScript::instance;
    const auto toTheDecision = [&] {
        outcome.trouble = cook(play.secondsPerTap - waitForStride, step);
        while (outcome.trouble.empty() && !GameCompleteManager::instance->IsGameCompleted && !chance.isOpen()) step();
        outcome.won = !chance.isOpen();
    };
    toTheDecision();
    if (play.film && !outcome.won) {
        chance.GiveAdWatchReward();
        while (isLevelOver()) step();
        toTheDecision();
    }
    outcome.brokeRule = !outcome.won && chance.currentTypeSelected == ExtraChanceScript::ExtraChanceType::Constraint;
    outcome.coins = level.AchievedTargetValueF();
    outcome.seconds = level.gameTime;
    outcome.waiting = waited / std::max(level.gameTime, 1.f);
    outcome.lost = level.totalCustomerLost;
    outcome.served = level.totalCustomerServed;
    return outcome;
}

}  // namespace

int main(int count, char** words) {
    if (count > 1) Resources::addFolder(words[1]);
    openBareGame();
    for (std::string line; std::getline(std::cin, line);) {
        Outcome outcome;
        try {
            outcome = played(parseJson(line).get<Play>());
        } catch (const std::exception& failure) { outcome.trouble = failure.what(); }
        std::cout << Json(outcome) << std::endl;
    }
}
