/*
 * Turns the restaurant in play into a kitchen node while the loading screen is up. SpawnTruck
 * checks the level, waits for prices and upgrades, then copies a local kitchen or loads a
 * downloaded one. Whatever throws on the way ends in GiveUp. The outcome is one of two flags,
 * PrefabGenerated or Failed, and kitchenComes waits for either when a level opens. It throws when
 * there is no kitchen, so that the opening does not go on without one.
 */
#include "level/kitchen_spawner.h"

#include <stdexcept>

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/state/event_restaurant.h"
#include "events/event_definition.h"
#include "kitchen/kitchen_items.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "level/results/level_end.h"
#include "map/downloads/restaurant_content.h"
#include "shell/launch/patience.h"
#include "shell/launch/scene_loader.h"

void FoodTrucksSpawner::onWake() { run(SpawnTruck()); }

Routine FoodTrucksSpawner::SpawnTruck() {
    co_await realSeconds(.1f);
    try {
        if (!GameController::instance->MyLevel) throw std::runtime_error("its description is missing or damaged");
        co_await GameController::instance->InitializeItemPriceAndUpgades();
        const int restaurant = kitchenInPlay();
        if (!isRestaurantOnDevice(restaurant)) throw std::runtime_error("its kitchen has not been downloaded");
        if (restaurant <= DBKeys::TrucksAvailableInLocal)
            Truck = copyTemplate("TruckSpawner/" + std::to_string(restaurant), &node());
        else
            co_await AssetBundleDownloader::LoadFromCacheTruck(restaurant, node(), [this](Node* it) { Truck = it; });
        if (!Truck) throw std::runtime_error("its kitchen can't be built");
        if (restaurant == EventRestaurant::number) EventDefinition::find(EventRestaurant::event)->ownScenery(*Truck);
        GeneratedTruckSetup();
    } catch (const std::exception& failure) { GiveUp(failure.what()); }
}

void FoodTrucksSpawner::GeneratedTruckSetup() {
    // PrefabGenerated is set only once serving knows the kitchen's food, as whoever waits for the
    // flag may go on at once.
    CustomerFoodServeHandle::instance->customerFoodItem = Truck->need<Food_Container_For_Hint>().FoodItemScriptable;
    PrefabGenerated = true;
    GameController::instance->CountAsBegun();
}

void FoodTrucksSpawner::GiveUp(const std::string& reason) {
    auto play = AlwaysAliveScript::instance->GetCurrentLevel();
    logError("level " + std::to_string(play.level) + "-" + std::to_string(play.subLevel) +
             " can't be played: " + reason);
    Failed = true;
    returnLife();
    // The list is emptied as it is read, so a booster is given back once even if this is called
    // again.
    for (SelectBoosterKey booster : std::exchange(AlwaysAliveScript::instance->boostersPaidFor, {}))
        MyDB::ChangeBalance(nameOf(booster), 1);
}

static Routine kitchenComes() {
    auto& spawner = FoodTrucksSpawner::instance;
    auto decided = [] { return spawner && (spawner->PrefabGenerated || spawner->Failed); };
    auto kitchen = patiently("the kitchen", 15, decided);
    co_await until(kitchen);
    // The wait can end with nothing decided. Then the failure is recorded here, so that life and
    // boosters are returned before the exception.
    if (spawner && !decided()) guarded("giving up", [] { spawner->GiveUp("its kitchen didn't come"); });
    if (!spawner || !spawner->PrefabGenerated) throw std::runtime_error("there is no kitchen");
}
static const InTurn kitchenTurn{Sceneloader::levelOpens, 10, kitchenComes};
