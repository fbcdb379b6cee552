// Builds each restaurant's kitchen in its last level, with every upgrade, and tells what only the game can see: what
// the taps need and the kitchen lacks, and things that a finger can't reach. Part of "tools/assets --check".
#include <iostream>
#include <set>

#include "core/state/event_restaurant.h"
#include "core/state/item_table.h"
#include "core/state/restaurant_numbering.h"
#include "devtools/bare_level.h"
#include "devtools/cook.h"
#include "level/kitchen_spawner.h"
#include "platform/json.h"
#include "platform/log.h"
#include "platform/resources.h"
#include "platform/ui/input.h"

namespace {

constexpr float headerHeight = 68;
using Faults = std::vector<std::string>;

Rect onScreen(const TouchArea& area) {
    const Rect inWorld = area.node().world().around(area.rect());
    const Vec2 low = Screen::fromWorld(inWorld.corner), high = Screen::fromWorld(inWorld.end());
    return {low, high - low};
}

// With its place as the kitchen's file has it.
std::string describe(const Node& thing) {
    const Vec2 at = Screen::fromWorld(thing.worldPosition());
    return "'" + thing.name + "' at [" + std::to_string(std::lround(at.x + designSize.x / 2)) + ", " +
           std::to_string(std::lround(designSize.y / 2 - at.y)) + "]";
}

// Stoves and plates that stations share lie on one place, and a machine may take the taps on its parts.
bool belongTogether(const Node& one, const Node& other) {
    auto holds = [](const Node& above, const Node* below) {
        while (below && below != &above) below = below->parent();
        return below != nullptr;
    };
    return holds(one, &other) || holds(other, &one) || (one.worldPosition() - other.worldPosition()).length() < 1;
}

// Pictures have empty margins, which may overlap. A finger that aims at a thing's middle and strays a little must find
// it.
const Node* inTheWayOf(const TouchArea& area) {
    const Rect rect = onScreen(area);
    for (Vec2 astray : {Vec2{0, 0}, {-1, 0}, {1, 0}, {0, -1}, {0, 1}}) {
        const Node* reached = Input::reached(rect.middle() + astray * Input::slack);
        if (!reached) throw std::runtime_error("no finger reaches " + describe(area.node()));
        if (!belongTogether(*reached, area.node())) return reached;
    }
    return nullptr;
}

std::string fileOf(int restaurant) { return "art/restaurant" + std::to_string(restaurant) + "/kitchen"; }

void findUnreachable(int restaurant, Faults& faults) {
    std::set<std::string> behind;  // their stations stand on them
    for (const Json& thing : Resources::json(fileOf(restaurant))->at("things"))
        if (thing.value("behind", false)) behind.insert(thing.at("name"));
    for (const TouchArea* area : FoodTrucksSpawner::instance->Truck->allBelow<TouchArea>()) {
        if (!area->enabled() || behind.contains(area->node().name)) continue;
        const Rect rect = onScreen(*area);
        const std::string thing = describe(area->node());
        if (std::abs(rect.middle().x) > designSize.x / 2 - Input::slack ||
            rect.middle().y < Input::slack - designSize.y / 2)
            faults.push_back(thing + " lies beyond the screen's edge");
        else if (rect.middle().y + Input::slack > designSize.y / 2 - headerHeight)
            faults.push_back(thing + " lies under the header");
        else if (const Node* other = inTheWayOf(*area))
            faults.push_back(thing + " lies under " + describe(*other));
    }
}

Faults faultsOf(int restaurant) {
    Faults faults;
    setLogHook([&](LogLevel level, std::string_view line) {
        if (level == LogLevel::error) faults.emplace_back(line);
    });
    BareLevel last{.level = TrucksLevelMaintain::instance->CurrentTruckLevelsEnd(restaurant), .upgrades = {}};
    if (restaurant == EventRestaurant::number)
        last.level = EventRestaurant::startingGameLevel + EventRestaurant::levelCount;
    for (const ItemMaster& item : loadItems(restaurant)) last.upgrades[item.ItemID] = int(item.UpgradeCost.size()) - 1;
    enterBareLevel(last);
    auto step = [] { stepInStrides(usualStride); };
    if (const std::string trouble = waitForKitchen(step); !trouble.empty()) faults.push_back(trouble);
    for (const double settled = realTime() + 1; realTime() < settled;) step();  // until the welcome has gone
    if (faults.empty()) guarded("the kitchen", [&] { findUnreachable(restaurant, faults); });
    setLogHook({});
    return faults;
}

}  // namespace

// An argument names a folder of assets that come before the game's own.
int main(int count, char** words) {
    if (count > 1) Resources::addFolder(words[1]);
    openBareGame();
    bool sound = true;
    for (int restaurant = 1; restaurant <= EventRestaurant::number; ++restaurant) {
        if (!Resources::exists(fileOf(restaurant))) continue;
        for (const std::string& fault : faultsOf(restaurant)) {
            std::cout << (restaurant < 10 ? "0" : "") << restaurant << "/kitchen.json: " << fault << '\n';
            sound = false;
        }
    }
    return sound ? 0 : 1;
}
