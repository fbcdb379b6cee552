#include "level/panels/extra_chance_warning.h"

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/state/boosters_used.h"
#include "core/time/event_schedule.h"
#include "level/customers/customer_pool.h"
#include "level/game_controller.h"
#include "platform/text/text.h"
#include "solo_events/booster_rush/streak.h"
#include "solo_events/dish_harvest/harvest.h"
#include "solo_events/food_rush/food_rush.h"

void ExtraChanceEventWarn::ResetPanel() {
    for (auto& offer : objectsToDisable) offer->setActive(true);
    parentObj->setActive(false);
    firstPage = showSecondPage = false;
    for (Loss* loss : {&harvest, &boosterRush, &likeFever, &springSeason, &foodRush}) loss->icon->setActive(false);
}

// What this level has yielded for the events that run.
std::vector<ExtraChanceEventWarn::Loss*> ExtraChanceEventWarn::losses() {
    std::vector<Loss*> lost;
    auto add = [&](Loss& loss, int amount) {
        loss.text->set(amount > 0 ? std::to_string(amount) : "");
        lost.push_back(&loss);
    };
    if (int dishes = HarveshCollectGamplay::DishGameplayCollect;
        dishes > 0 && SPrefs::GetString("DishHarvestActiveStatus") == "Yes") {
        add(harvest, dishes);
        showSecondPage = true;
    }
    if (BoosterRushEventStaticData::CurrentCounter() >= BoosterRushEventStaticData::targetValues.front())
        add(boosterRush, 0);
    if (int likes = GameController::instance->AchievedTargetValueLikes;
        likes > 0 && CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::LikeFeverEvent))
        add(likeFever, likes);
    if (int springs = SpringBoosterCountCollecter::GetScore(); springs > 0) add(springSeason, springs);
    if (int customers = CharacterSpawner::instance->TotaleCustomerServedInGame;
        customers > 0 && FoodRushEventStaticData::isUnderWay())
        add(foodRush, customers);
    return lost;
}

bool ExtraChanceEventWarn::IsAnyEventRunning() {
    if (std::exchange(firstPage, true)) {
        if (!std::exchange(showSecondPage, false)) return false;
        step1Obj->setActive(false);
        step2Obj->setActive(true);
        return true;
    }
    auto lost = losses();
    if (lost.empty()) return false;
    for (Loss* loss : lost) loss->icon->setActive(true);
    for (auto& offer : objectsToDisable) offer->setActive(false);
    parentObj->setActive(true);
    step1Obj->setActive(true);
    step2Obj->setActive(false);
    return true;
}
