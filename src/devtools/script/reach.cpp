/*
 * Builds the save of a player who is already some way into the game. The two words at the end only
 * queue functions in player.saves, so the save is left as it is until those run. reachLevel looks
 * up the open restaurants, the last of them being the newest, and writes progress, keys, stars and
 * kitchens for them. finishGame has it do so for the last level and then overwrites what differs
 * once that level is won, too.
 */
#include "devtools/script/reach.h"

#include "core/save/level_keys.h"
#include "core/save/progress_records.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/time/calendar.h"
#include "devtools/script/player.h"
#include "level/panels/level_start_panel.h"
#include "map/downloads/content_updates.h"
#include "map/downloads/restaurant_content.h"
#include "map/restaurants/new_restaurant_gift.h"
#include "platform/json.h"
#include "platform/resources.h"

namespace {

// `number` counts from 1 and `last` is included: with before 10 and last 20 its levels are 11 to
// 20.
struct Restaurant {
    int number, before, last;  // its levels are those after `before`
};

// A start of 10 opens its restaurant from level 11 on, not at 10. The loop ends at the first start
// that is too high, so the table has to be in ascending order.
std::vector<Restaurant> restaurantsUpTo(int level) {
    std::vector<Restaurant> open;
    Resources::use("restaurants", [&](const Json& table) {
        const Json &starts = table.at("TruckLevelStart"), &limits = table.at("TruckLevelLimit");
        for (size_t i = 0; i < starts.size() && starts[i] < level; ++i)
            open.push_back({int(i + 1), starts[i], limits[i]});
    });
    if (open.empty() || level > open.back().last) throw script::Failure("there is no such level");
    return open;
}

// With before 10, last 20 and reached 13, levels 11 and 12 get 3 stars and 13 to 20 get 0. A
// reached of last + 1 wins the whole restaurant.
void winLevels(const Restaurant& restaurant, int reached) {
    Json stars = Json::object();
    for (int level = restaurant.before + 1; level <= restaurant.last; ++level)
        stars[std::to_string(level)] = level < reached ? 3 : 0;
    SPrefs::SetString(GameDataSave::LevelKey + std::to_string(restaurant.number),
                      jsonText(Json{{"levelsInfo", stars}}));
}

void equipKitchen(const Restaurant& restaurant, int reached, bool upgraded) {
    if (!hasItems(restaurant.number)) return;
    Json steps = Json::object(), seen = Json::array();
    for (const ItemMaster& item : loadItems(restaurant.number)) {
        bool owned = upgraded && item.MinimumLevelRequiredForUpgrade <= reached;
        // An owned item stands at its last step, 3 for four costs. The size is made an int before
        // the subtraction, since an unsigned 0 - 1 would wrap around.
        steps[item.ItemID] = owned ? std::max(0, int(item.UpgradeCost.size()) - 1) : 0;
        if (item.MinimumLevelRequiredForUpgrade < reached) seen.push_back(item.ItemID);
    }
    SPrefs::SetString(GameDataSave::UpgradeKey + std::to_string(restaurant.number),
                      jsonText(Json{{"upgradesInfo", steps}, {"unlockedUpgrades", seen}}));
}

// The box counts a key for every level won so far, but the active keys are only the newest
// restaurant's, numbered from its own start: before 10 and reached 13 collect 1 and 2.
void collectKeys(const Restaurant& newest, int reached) {
    SPrefs::SetInt(DBKeys::BoxKeyCounter, reached - 1);
    SPrefs::SetInt(DBKeys::TotalKeysToCollect, newest.last);
    KeysOfActiveTruck::ResetKeysDB();
    for (int level = newest.before + 1; level < reached; ++level)
        KeysOfActiveTruck::CollectActiveKey(newest.number, level - newest.before);
}

}  // namespace

// What shows itself once has done so on the way.
static void markGreetings(int level) {
    const CalendarRow* harvest = inCalendar("DishHarvest");
    if (harvest && level > harvest->UnlockedAt) SPrefs::SetInt(DBKeys::HarvestUnlockPanelShowen, 1);
}

void reachLevel(int level, bool upgraded) {
    markGreetings(level);
    const std::vector<Restaurant> open = restaurantsUpTo(level);
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, level);
    SPrefs::SetInt(DBKeys::LastHighestLevelCompleted, level - 1);
    SPrefs::SetInt(DBKeys::LastPlayedLevel, std::max(1, level - 1));
    SPrefs::SetInt(DBKeys::LastTruckUnlocked, open.back().number);
    SPrefs::SetInt(NewTruckGiftSpawner::LastUnlockedTruckCollectReward, open.back().number);
    collectKeys(open.back(), level);
    for (const Restaurant& restaurant : open) {
        Bundles::takeFromBuild(AssetBundleDownloader::NameOf(restaurant.number));
        TruckUpdateCheck::StoreVersion(restaurant.number);
        winLevels(restaurant, level);
        equipKitchen(restaurant, level, upgraded);
        if (level > restaurant.before + 1) FoodHintCanvasScript::MarkWelcomed(restaurant.number);
    }
}

int journeysEnd() { return Resources::json("restaurants")->at("TruckLevelLimit").back(); }

// restaurantsUpTo refuses last + 1, so the last level is first reached and then won by writing
// stars and keys again. With a last level of 100 the box counter goes from 99 to 100.
static void finishGame(bool upgraded) {
    const int last = journeysEnd();
    const Restaurant newest = restaurantsUpTo(last).back();
    reachLevel(last, upgraded);
    winLevels(newest, last + 1);
    collectKeys(newest, last + 1);
    SPrefs::SetInt(DBKeys::LastHighestLevelCompleted, last);
    SPrefs::SetInt(DBKeys::AllTruckCompleted, 1);
}

static void reach(script::Player& player, const script::Line& line) {
    if (line.words.size() > 2 && line.word(2) != "upgraded")
        throw script::Failure("after the level only 'upgraded' may stand");
    const bool upgraded = line.words.size() > 2;
    if (line.word(1) == "end") return player.saves.push_back([upgraded] { finishGame(upgraded); });
    player.saves.push_back([level = int(line.amount(1)), upgraded] { reachLevel(level, upgraded); });
}
static const script::Word word{"reach", reach, script::Word::anyTime};

static void without(script::Player& player, const script::Line& line) {
    // `saves` run in order, so this belongs after 'reach', which takes the bundles of the open
    // restaurants from the build.
    player.saves.push_back(
        [restaurant = int(line.amount(1))] { Bundles::drop(AssetBundleDownloader::NameOf(restaurant)); });
}
static const script::Word withoutWord{"without", without, script::Word::anyTime};
