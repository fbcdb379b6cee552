// The content of restaurants that don't ship with the app. Nothing is downloaded yet: those that the build has made are
// simply there.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "kitchen/kitchen_items.h"
#include "platform/resources.h"

struct AssetBundleDownloader {
    static bool IsAvailableInLocal(int restaurant) {
        return Resources::exists("leveldata/restaurant" + std::to_string(restaurant));
    }
    // Answers with the restaurant's kitchen items.
    static Routine LoadFromCacheTruckUpgrades(int restaurant,
                                              std::function<void(const std::vector<ItemMaster>&)> answer) {
        answer(IsAvailableInLocal(restaurant) ? loadItems(restaurant) : std::vector<ItemMaster>{});
        co_return;
    }
    static void ClearCache() {}
};
