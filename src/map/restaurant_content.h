// The content of restaurants that don't ship with the app. None can be downloaded yet.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"

struct AssetBundleDownloader {
    static bool IsAvailableInLocal(int) { return false; }
    // Answers with the ids of the restaurant's kitchen items.
    static Routine LoadFromCacheTruckUpgrades(int, std::function<void(const std::vector<std::string>&)> answer) {
        answer({});
        co_return;
    }
    static void ClearCache() {}
};
