/*
 * Loads the restaurant table into the numbering service and converts between levels counted across
 * the game and places within a restaurant. The lists run in parallel, with restaurant 1 at index
 * 0. Lookups by level search the ranges between start and limit, while a new save can read the
 * first limit straight from the table.
 */
#include "core/state/restaurant_numbering.h"

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/progress.h"
#include "platform/json.h"
#include "platform/resources.h"

// A table that can't be used throws, since no level could be placed without it.
static void readTable(const std::function<void(const Json&)>& take) {
    if (!Resources::use("restaurants", take)) throw std::runtime_error("there are no restaurants");
}

// With 5 restaurants here, a saved 7 is lowered to 5. The check for a filled table keeps 0 from
// being written.
void TrucksLevelMaintain::onWake() {
    // A game with more restaurants may have written more than there are here.
    if (newestRestaurant() >= TruckLength() && TruckLength() > 0)
        SPrefs::SetInt(DBKeys::LastTruckUnlocked, TruckLength());
    // Only the object in instance outlives the scene; another one removes its node.
    if (instance != this) return node().destroy();
    Scenes::keep(node());
}

int TrucksLevelMaintain::GetCurrentTruckByTruckLevel(int level) const {
    level = std::min(level, LastLevel());
    // The start is exclusive and the limit inclusive: with limits 40 and 80, level 40 is in
    // restaurant 1 and 41 in restaurant 2. Levels past the end count as the last one, and levels
    // of 0 or below fall through to 1.
    for (int restaurant = 1; restaurant <= TruckLength(); ++restaurant)
        if (level > CurrentTruckStart(restaurant) && level <= CurrentTruckLevelsEnd(restaurant)) return restaurant;
    return 1;
}

int TrucksLevelMaintain::GetCalculatedLevelUnder40(int level) const {
    int restaurant = GetCurrentTruckByTruckLevel(level), place = level - CurrentTruckStart(restaurant);
    DebugClass::DebugNormalMessage("GetCalculatedLevelUnder40: Level: " + std::to_string(level) +
                                   " => (Truck,FilteredLevel): (" + std::to_string(restaurant) + "," +
                                   std::to_string(place) + ")");
    return place;
}

const std::string& TrucksLevelMaintain::GetTruckTabSprite(int restaurant) const {
    return restaurant >= 1 && restaurant <= TruckLength() ? TruckTabSprites.at(size_t(restaurant - 1))
                                                          : TruckTabSprites.back();
}

void TrucksLevelMaintain::DeleteAllMissMatchedPref() const {
    for (int restaurant = 1; restaurant <= int(TruckNames.size()); ++restaurant)
        SPrefs::DeleteKey(std::to_string(restaurant) + DBKeys::TruckUnlockMissMatchedSuffix);
}

int TrucksLevelMaintain::FirstTruckLevelsEnd() {
    int level = 0;
    // Needs no instance, only the table itself.
    readTable([&](const Json& table) { table.at("TruckLevelLimit").at(0).get_to(level); });
    return level;
}

static void buildNumbering(Node& node) {
    auto& numbering = node.attach<TrucksLevelMaintain>();
    readTable([&](const Json& table) {
        table.at("TruckLevelStart").get_to(numbering.TruckLevelStart);
        table.at("TruckLevelLimit").get_to(numbering.TruckLevelLimit);
        table.at("TruckNames").get_to(numbering.TruckNames);
        table.at("TruckTabSprites").get_to(numbering.TruckTabSprites);
    });
}
static const TemplateDefinition services{"Services/Numbering", buildNumbering};
