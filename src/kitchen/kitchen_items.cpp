/*
 * Gives kitchen things their values from the level's item table and settles which of them show at
 * the player's level. Item and UnlockerScript both look up their FoodID in GameController's
 * ItemsData, so that table must be filled before they wake or start. The dish codes sit in one
 * kept list, and the kitchen's anchor passes its tutorials to the queue.
 */
#include "kitchen/kitchen_items.h"

#include <algorithm>

#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/play_state.h"
#include "kitchen/lessons/lesson_files.h"
#include "kitchen/lessons/tutorial.h"
#include "level/game_controller.h"
#include "level/panels/level_start_panel.h"
#include "platform/json.h"
#include "platform/resources.h"

// Without the tables or a matching item, the prices and times keep the values they had.
void Item::InitializePriceAndUpgrades() {
    auto& game = GameController::instance;
    if (!game || !game->upgradeData || game->ItemsData.empty()) return;
    currentStatus = game->upgradeData->GetUpgradeStatus(FoodID);
    auto item = std::ranges::find(game->ItemsData, FoodID, &ItemMaster::ItemID);
    if (item == game->ItemsData.end()) return;
    // An empty list leaves the field alone. Otherwise the level is clamped to the list: of {5, 8,
    // 12}, level -1 takes 5 and level 4 takes 12.
    auto take = [this](const std::vector<int>& values, int& field) {
        if (!values.empty()) field = values[std::clamp(currentStatus, 0, int(values.size()) - 1)];
    };
    take(item->ItemCost, Coins);
    take(item->numberOfServing, TotalServing);
    take(item->CookTime, CookTime);
    take(item->BurnTime, BurnTime);
    MinimumLevelToUnlock = item->MinimumLevelRequiredForUpgrade;
}

// The pointer leads into allFoodItems, so it holds only as long as that vector isn't changed.
const FoodItem* CustomerFoodItem::find(std::string_view code) const {
    auto found = std::ranges::find(allFoodItems, code, &FoodItem::ItemCode);
    return found == allFoodItems.end() ? nullptr : &*found;
}

// ------------------------------------------------------------------ Codes

void TagsController::onWake() {
    // A second instance stops here and neither stays nor loads.
    if (instance != this) return;
    Scenes::keep(node());
    Resources::use("dish_tags", [this](const Json& codes) { codes.get_to(TagList); });
}

static const TemplateDefinition dishTags{"Kitchen/DishTags", [](Node& node) { node.attach<TagsController>(); }};

// False for every code until the list has been loaded.
bool TagsController::HasTag(std::string_view tag) {
    return instance && std::ranges::find(instance->TagList, tag) != instance->TagList.end();
}

// ------------------------------------------------------------------ Things of later levels

bool UnlockerScript::CheckIsUnlocked(int required) {
    // With 5 required, level 5 is enough, and so is level 4 once SubLevel is 2 or more.
    auto& play = *AlwaysAliveScript::instance;
    return play.ThiscurrentLevel() >= required || (play.ThiscurrentLevel() + 1 == required && play.SubLevel > 1);
}

void UnlockerScript::StartFunction() {
    // Scale 0 hides the thing while its item is looked up; with no such item it stays that way.
    node().setScale(0);
    for (const ItemMaster& item : GameController::instance->ItemsData) {
        if (item.ItemID != FoodID) continue;
        if (!CheckIsUnlocked(item.MinimumLevelRequiredForUpgrade)) return node().setActive(false);
        node().setScale(1);
        // The node's name is part of the key, so differently named things of one item each get
        // their own sparkle.
        std::string key = FoodID + node().name;
        if (!SPrefs::GetString(key).empty()) return;
        MyDB::SETDATA(key, "itemUnlocked" + FoodID, GetTypeClass::StringType);
        run(FirstTime());
    }
}

Routine UnlockerScript::FirstTime() {
    // Looks once a second, so the sparkle comes at least a second after the start.
    do co_await realSeconds(1);
    while (!FoodHintCanvasScript::isGameStarted);
    if (FirstTimeUnlockParticle) FirstTimeUnlockParticle->setActive(true);
}

// ------------------------------------------------------------------ The kitchen's anchor

void Food_Container_For_Hint::onStart() {
    tutorials = lessons::forKitchen(node());
    if (auto& queue = TutorialManager::instance) queue->Init(tutorials);
}
