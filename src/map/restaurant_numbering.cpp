#include "map/restaurant_numbering.h"

#include "platform/json.h"
#include "platform/resources.h"

void TrucksLevelMaintain::onWake() {
    if (instance) return node().destroy();
    instance = this;
    Scenes::keep(node());
}

int TrucksLevelMaintain::GetCurrentTruckByTruckLevel(int level) const {
    level = std::min(level, LastLevel());
    for (int restaurant = 1; restaurant <= TruckLength(); ++restaurant)
        if (level > CurrentTruckStart(restaurant) && level <= CurrentTruckLevelsEnd(restaurant)) return restaurant;
    return 1;
}

static void buildNumbering(Node& node) {
    auto& numbering = node.attach<TrucksLevelMaintain>();
    auto file = Resources::json("restaurants");
    numbering.TruckLevelStart = file->at("TruckLevelStart").get<std::vector<int>>();
    numbering.TruckLevelLimit = file->at("TruckLevelLimit").get<std::vector<int>>();
    numbering.TruckNames = file->at("TruckNames").get<std::vector<std::string>>();
}
static const TemplateDefinition numbering{"Services/Numbering", buildNumbering};
