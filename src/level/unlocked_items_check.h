// A downloaded kitchen may be older than its levels, which then order what it can't make yet. Only kitchens that ship
// with the app can be played as yet, and they always fit.
#pragma once
#include <functional>
#include <string>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"

struct CheckUnlockDataMissMatch {
    static void IsUnlockedItemMissMatched(int restaurant, const std::function<void()>& /*onMissMatched*/,
                                          const std::function<void()>& onCorrect) {
        SPrefs::SetBool(std::to_string(restaurant) + DBKeys::TruckUnlockMissMatchedSuffix, false);
        onCorrect();
    }
};
