/*
 * Loads a restaurant's items from its table and picks the pictures that go with an upgrade level.
 * The pictures are chosen from a list that lies in the same folder as each of them, so a look may
 * mix folders.
 */
#include "core/state/item_table.h"

#include <algorithm>
#include <stdexcept>

#include "platform/json.h"
#include "platform/resources.h"

JSON_FIELDS(ItemMaster, ItemID, ItemName, ItemUpgradeSprite, Body, MinimumLevelRequiredForUpgrade, ItemCost,
            UpgradeCost, CookTime, BurnTime, numberOfServing, Row, Column, RosetteAt)

static std::string tableOf(int restaurant) { return "ScriptableItemsData/Truck" + std::to_string(restaurant); }
bool hasItems(int restaurant) { return Resources::exists(tableOf(restaurant)); }

std::vector<ItemMaster> loadItems(int restaurant) {
    const std::string table = tableOf(restaurant);
    std::vector<ItemMaster> items;
    if (!Resources::use(table, [&](const Json& file) { file.get_to(items); }))
        throw std::runtime_error("the item table '" + table + "' is missing or damaged");
    return items;
}

std::vector<std::string> lookAt(int level, std::vector<std::string> look) {
    if (level < 1) return look;
    for (std::string& picture : look) {
        // Without a slash rfind gives npos, and adding 1 wraps to 0: the whole string is then the
        // name and the folder is empty.
        const size_t name = picture.rfind('/') + 1;
        const std::string folder = picture.substr(0, name), list = folder + "upgraded";
        const auto known = Resources::exists(list) ? Resources::json(list) : nullptr;
        if (!known || !known->contains(picture.substr(name))) continue;
        const Json& byLevel = known->at(picture.substr(name));
        // Level 1 takes the first entry, and levels beyond the list keep its last: level 3 with
        // two entries takes the second. A listed picture needs at least one entry.
        picture = folder + byLevel.at(std::min(size_t(level), byLevel.size()) - 1).get<std::string>();
    }
    return look;
}

std::string rosetteFor(int level) {
    // Silver stands for the first upgrade alone; from level 2 on it is gold.
    return level < 1 ? "" : level == 1 ? "art/kitchen/rosette_silver" : "art/kitchen/rosette_gold";
}
