/*
 * Enters levels from code by stepping the frames itself. openBareGame has to come first: it opens
 * the save in memory, creates the services and waits for their data. enterBareLevel then leaves
 * the scene before, resets the database, writes the state for the wanted level and loads it. Both
 * wait through stepUntil, which steps in strides until a condition holds.
 */
#include "devtools/bare_level.h"

#include <stdexcept>

#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/state/boosters.h"
#include "core/state/event_restaurant.h"
#include "core/state/restaurant_numbering.h"
#include "kitchen/lessons/lesson_files.h"
#include "level/game_controller.h"
#include "platform/app.h"
#include "platform/doors/preferences.h"
#include "platform/resources.h"
#include "platform/ui/input.h"
#include "shell/rewards/reward_pipeline.h"

// Up to the next multiple of `stride` frames at once, so that waits of whole tenths of a second stay exact. Every frame
// counts while the finger is down, and while panels, which move by real time, hold the game.
void stepInStrides(int stride) {
    // At frame 20 with a stride of 6 this gives 6 - 2 = 4 frames, up to 24; at 24 itself it gives
    // a full 6.
    const int frames = Input::down() || timeHeld() ? 1 : stride - frameCount() % stride;
    setTimeScale(0);
    // Starts at 1 because App::step below is the last of the frames: for 4 frames the clocks
    // advance 3 times at scale 0, then one step runs at scale 4.
    for (int skipped = 1; skipped < frames; ++skipped) advanceClocks();
    setTimeScale(float(frames));
    App::step();
}

static void stepUntil(const std::function<bool()>& holds) {
    for (int frame = 0; !holds(); ++frame) {
        // Counts strides, not frames; more than 3600 without the condition end the wait with an
        // exception.
        if (frame > 60 * 60) throw std::runtime_error("the game doesn't go on");
        stepInStrides(usualStride);
    }
}

void openBareGame() {
    Preferences::open(":memory:");
    for (const char* service :
         {"FirstScreenObjects/Database", "Services/PlayState", "Services/Numbering", "Services/Progress"})
        copyTemplate(service, &Scenes::lasting());
    // The condition is tested before the first step, so GameDataSave::instance has to exist once
    // the templates are copied.
    stepUntil([] { return GameDataSave::instance->IsAllDataLoaded; });
}

void enterBareLevel(const BareLevel& wanted) {
    auto leaving = Scenes::load("supportScene");
    stepUntil([&] { return leaving->done; });
    MyDB::ResetDatabase();  // no row of wins reaches from one level into the next
    lessons::markAllPlayed();
    for (const char* key : {DBKeys::LastHighestLevelUnlocked, DBKeys::LastHighestLevelCompleted})
        MyDB::SETDATA(key, wanted.level);
    AlwaysAliveScript& state = *AlwaysAliveScript::instance;
    int restaurant = TrucksLevelMaintain::instance->GetCurrentTruckByTruckLevel(wanted.level);
    MyDB::SETDATA(DBKeys::LastTruckUnlocked, restaurant);
    // Replaces the whole set of upgrades, so no step from a level entered before is left in this
    // restaurant.
    GameDataSave::instance->GameUpgradesData[restaurant].upgradesInfo = {wanted.upgrades.begin(),
                                                                         wanted.upgrades.end()};
    state.SetCurrentTruckIndex(restaurant);
    auto chosen = [&](SelectBoosterKey booster) {
        return wanted.boosters.contains(int(booster)) &&
               RewardSpriteController::IsBoosterUnlocked(BoosterKind::of(booster).reward);
    };
    state.SetCurrentLevelInfo({.level = wanted.level,
                               .subLevel = wanted.subLevel,
                               .noBurn = chosen(SelectBoosterKey::NoBurnBoosterStorage),
                               .twoX = chosen(SelectBoosterKey::TwoXBoosterStorage),
                               .instaCook = chosen(SelectBoosterKey::InstaCookBoosterStorage),
                               .autoServe = chosen(SelectBoosterKey::AutoServeBoosterStorage),
                               .buildEvent = EventRestaurant::hasLevel(wanted.level)});
    Resources::forget("leveldata/restaurant" + std::to_string(kitchenInPlay()));
    auto loading = Scenes::load("Gameplay");
    // GameController::instance is awaited too, so that the caller finds it there on return.
    stepUntil([&] { return loading->done && GameController::instance; });
}
