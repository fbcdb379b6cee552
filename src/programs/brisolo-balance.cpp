// Plays levels for the balance report, one for each line that it reads: a cook works through the real level, without a
// picture, and a line of JSON tells how it went. Every play is a process of its own, so that it goes the same way
// whatever was played before, and sees the levels as they stand by then. An argument names a folder of assets that
// come before the game's own.
#include <sys/wait.h>
#include <unistd.h>

#include <iostream>

#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/restaurant_numbering.h"
#include "devtools/cook.h"
#include "level/game_controller.h"
#include "level/panels/extra_chance.h"
#include "platform/app.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/scene/clock.h"
#include "shell/popups/popup.h"

using namespace engine;

namespace {

struct Play {
    int level = 0, subLevel = 0;
    uint32_t seed = 0;
    float secondsPerTap = 0;
    std::map<std::string, int> upgrades;  // steps of the kitchen's items
    bool boosters = false;                // for more coins, quick stoves and no burnt food
    bool toTheEnd = false;                // plays on when the target is reached
};
JSON_FIELDS(Play, level, subLevel, seed, secondsPerTap, upgrades, boosters, toTheEnd)

struct Outcome {
    bool won = false, brokeRule = false;
    int amount = 0;  // of what the target counts
    int coins = 0;   // for the player's purse
    float seconds = 0;
    float left = 0;   // share of the time or the customers that was left when the target was reached
    float happy = 0;  // share of the customers who were served soon enough to tip
    float lost = 0;   // share of them who left unserved
    std::string trouble;
};
JSON_FIELDS(Outcome, won, brokeRule, amount, coins, seconds, left, happy, lost, trouble)

void until(const std::function<bool()>& holds) {
    for (int frame = 0; !holds(); ++frame) {
        if (frame > 60 * 60) throw std::runtime_error("the game doesn't go on");
        App::step();
    }
}

void openGame() {
    Preferences::open(":memory:");
    for (const char* service :
         {"FirstScreenObjects/Database", "Services/PlayState", "Services/Numbering", "Services/Progress"})
        copyTemplate(service, &Scenes::lasting());
    until([] { return GameDataSave::instance->IsAllDataLoaded; });
}

void enter(const Play& play) {
    seedRandom(play.seed);
    for (const char* key : {DBKeys::LastHighestLevelUnlocked, DBKeys::LastHighestLevelCompleted})
        MyDB::SETDATA(key, play.level);
    AlwaysAliveScript& state = *AlwaysAliveScript::instance;
    int restaurant = TrucksLevelMaintain::instance->GetCurrentTruckByTruckLevel(play.level);
    MyDB::SETDATA(DBKeys::LastTruckUnlocked, restaurant);
    GameDataSave::instance->GameUpgradesData[restaurant].upgradesInfo = {play.upgrades.begin(), play.upgrades.end()};
    state.SetCurrentTruckIndex(restaurant);
    state.SetCurrentLevelInfo(play.level, false, play.subLevel, play.boosters, play.boosters, play.boosters, false,
                              false, false);
    auto loading = Scenes::load("Gameplay");
    until([&] { return loading->done && GameController::instance; });
}

// What the first level of a process has to read and set up is there for all plays. Only the levels are read anew each
// time: they may have changed.
void warmUp() {
    Play first;
    first.level = first.subLevel = 1;
    enter(first);
    auto leaving = Scenes::load("supportScene");
    until([&] { return leaving->done; });
    Resources::forget("leveldata/restaurant1");
}

float shareLeft(const GameController& level) {
    return float(level.mainconstraintvalue) / float(level.MyLevel->constraintValue);
}

Outcome played(const Play& play) {
    enter(play);
    GameController& level = *GameController::instance;
    if (play.toTheEnd) level.TargetValue = 1e6f;
    int lostCustomers = 0;
    GameDelegates::onCustomerLeave.add([&](CustomerMaster&) { ++lostCustomers; });
    Outcome outcome;
    outcome.trouble = cook(play.secondsPerTap, [&] {
        App::step();
        if (outcome.left == 0 && level.IsTargetReached()) outcome.left = shareLeft(level);
        bool tooLate = level.MainConstraintTime->active() && level.mainconstraintvalue == 0;
        if (!tooLate) outcome.amount = level.GetCurrentAchievedValue();
    });
    auto& chance = *ExtraChanceScript::instance;
    bool lost = chance.extraChanceBigPanel.popup->isPopupOn || chance.extraChanceSmallPanel.popup->isPopupOn;
    outcome.brokeRule = lost && chance.currentTypeSelected == ExtraChanceScript::ExtraChanceType::Constraint;
    outcome.won = level.IsTargetReached() && !lost;
    outcome.coins = level.AchievedTargetValueF();
    outcome.seconds = level.gameTime;
    float customers = float(std::max(1, level.totalCustomerServed + lostCustomers));
    outcome.happy = float(level.earnedTips) / customers;
    outcome.lost = float(lostCustomers) / customers;
    return outcome;
}

}  // namespace

int main(int count, char** words) {
    if (count > 1) Resources::addFolder(words[1]);
    openGame();
    warmUp();
    for (std::string line; std::getline(std::cin, line);) {
        if (pid_t child = fork(); child != 0) {
            int status = 0;
            waitpid(child, &status, 0);
            if (status != 0) std::cout << Json(Outcome{.trouble = "the game crashed"}) << std::endl;
            continue;
        }
        Outcome outcome;
        try {
            outcome = played(parseJson(line).get<Play>());
        } catch (const std::exception& failure) { outcome.trouble = failure.what(); }
        std::cout << Json(outcome) << std::endl;
        _exit(0);
    }
}
