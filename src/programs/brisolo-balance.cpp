// Plays levels for tools/balance, one for each line that it reads: a cook works through the real level, without a
// picture, and a line of JSON tells how it went. An argument names a folder of assets that come before the game's own;
// the levels are read anew for each play.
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
#include "platform/ui/input.h"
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
    int stride = 6;                       // frames that are played as one, which makes a play that much quicker
};
JSON_FIELDS(Play, level, subLevel, seed, secondsPerTap, upgrades, boosters, toTheEnd, stride)

struct Outcome {
    bool won = false, brokeRule = false;
    int amount = 0;  // of what the target counts
    int coins = 0;   // for the player's purse
    float seconds = 0;
    int served = 0, lost = 0;  // customers
    std::string trouble;
};
JSON_FIELDS(Outcome, won, brokeRule, amount, coins, seconds, served, lost, trouble)

// Up to the next multiple of `stride` frames at once, so that waits of whole tenths of a second stay exact. While the
// finger is down every frame counts.
void step(int stride) {
    const int frames = Input::down() ? 1 : stride - frameCount() % stride;
    setTimeScale(0);
    for (int skipped = 1; skipped < frames; ++skipped) advanceClocks();
    setTimeScale(float(frames));
    App::step();
}

void until(const std::function<bool()>& holds) {
    for (int frame = 0; !holds(); ++frame) {
        if (frame > 60 * 60) throw std::runtime_error("the game doesn't go on");
        step(Play().stride);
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
    auto leaving = Scenes::load("supportScene");
    until([&] { return leaving->done; });
    seedRandom(play.seed);
    for (const char* key : {DBKeys::LastHighestLevelUnlocked, DBKeys::LastHighestLevelCompleted})
        MyDB::SETDATA(key, play.level);
    AlwaysAliveScript& state = *AlwaysAliveScript::instance;
    int restaurant = TrucksLevelMaintain::instance->GetCurrentTruckByTruckLevel(play.level);
    Resources::forget("leveldata/restaurant" + std::to_string(restaurant));
    MyDB::SETDATA(DBKeys::LastTruckUnlocked, restaurant);
    GameDataSave::instance->GameUpgradesData[restaurant].upgradesInfo = {play.upgrades.begin(), play.upgrades.end()};
    state.SetCurrentTruckIndex(restaurant);
    state.SetCurrentLevelInfo(play.level, false, play.subLevel, play.boosters, play.boosters, play.boosters, false,
                              false, false);
    auto loading = Scenes::load("Gameplay");
    until([&] { return loading->done && GameController::instance; });
}

int lostCustomers = 0;  // in this play

Outcome played(const Play& play) {
    enter(play);
    GameController& level = *GameController::instance;
    if (play.toTheEnd) level.TargetValue = 1e6f;
    lostCustomers = 0;
    Outcome outcome;
    const float waitForStride = frameSeconds * float(play.stride - 1) / 2;  // of a tap, on average
    outcome.trouble = cook(play.secondsPerTap - waitForStride, [&] {
        step(play.stride);
        bool tooLate = level.MainConstraintTime->active() && level.mainconstraintvalue == 0;
        if (!tooLate) outcome.amount = level.GetCurrentAchievedValue();
    });
    auto& chance = *ExtraChanceScript::instance;
    bool lost = chance.extraChanceBigPanel.popup->isPopupOn || chance.extraChanceSmallPanel.popup->isPopupOn;
    outcome.brokeRule = lost && chance.currentTypeSelected == ExtraChanceScript::ExtraChanceType::Constraint;
    outcome.won = level.IsTargetReached() && !lost;
    outcome.coins = level.AchievedTargetValueF();
    outcome.seconds = level.gameTime;
    outcome.lost = lostCustomers;
    outcome.served = level.totalCustomerServed;
    return outcome;
}

}  // namespace

int main(int count, char** words) {
    if (count > 1) Resources::addFolder(words[1]);
    openGame();
    GameDelegates::onCustomerLeave.add([](CustomerMaster&) { ++lostCustomers; });
    for (std::string line; std::getline(std::cin, line);) {
        Outcome outcome;
        try {
            outcome = played(parseJson(line).get<Play>());
        } catch (const std::exception& failure) { outcome.trouble = failure.what(); }
        std::cout << Json(outcome) << std::endl;
    }
}
