// The content of restaurants that don't ship with the app. None can be downloaded yet.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "kitchen/kitchen_items.h"

struct AssetBundleDownloader {
    static bool IsAvailableInLocal(int) { return false; }
    // Answers with the restaurant's kitchen items.
    static Routine LoadFromCacheTruckUpgrades(int, std::function<void(const std::vector<ItemMaster>&)> answer) {
        answer({});
        co_return;
    }
    static void ClearCache() {}
};
