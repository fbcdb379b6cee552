#include "core/state/item_table.h"

#include <stdexcept>

#include "platform/json.h"
#include "platform/resources.h"

JSON_FIELDS(ItemMaster, ItemID, ItemName, ItemUpgradeSprite, MinimumLevelRequiredForUpgrade, ItemCost, UpgradeCost,
            CookTime, BurnTime, numberOfServing, Row, Column)

std::vector<ItemMaster> loadItems(int restaurant) {
    const std::string table = "ScriptableItemsData/Truck" + std::to_string(restaurant);
    std::vector<ItemMaster> items;
    if (!Resources::use(table, [&](const Json& file) { file.get_to(items); }))
        throw std::runtime_error("the item table '" + table + "' is missing or damaged");
    return items;
}
