// The things of a restaurant's kitchen: from which level on they are there, what each upgrade costs, and what it
// brings.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

// A thing that can be upgraded. The lists have an entry for each upgrade level, or none where it has no such value.
struct ItemMaster {
    std::string ItemID;
    std::string ItemName;                        // a text key
    std::vector<std::string> ItemUpgradeSprite;  // its look: pictures laid on one point
    std::vector<float> Body;  // where the thing itself is in them: lower left corner from the middle, width, height
    int MinimumLevelRequiredForUpgrade = 0;  // from this level on it is there
    std::vector<int> ItemCost;               // coins it earns
    std::vector<int> UpgradeCost;            // the next level's price is entry level + 1
    std::vector<int> CookTime, BurnTime;     // seconds
    std::vector<int> numberOfServing;        // how many stoves, plates, glasses
    int Row = 0, Column = 0;                 // on the upgrade screen, from 1
    std::string RosetteAt;  // food without ware of its own: the station on which a rosette tells how good it is
};
bool hasItems(int restaurant);  // their table is on the device
// A restaurant's items; two restaurants may use the same id. Throws when its table is missing or damaged.
std::vector<ItemMaster> loadItems(int restaurant);

// The same pictures at an upgrade level. "upgraded.json" beside them tells which of them look better then; the others,
// like food, stay as they are.
std::vector<std::string> lookAt(int level, std::vector<std::string> look);
// The picture of a food's rosette, "" before the first upgrade.
std::string rosetteFor(int level);
