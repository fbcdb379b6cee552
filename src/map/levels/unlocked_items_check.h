// Before a level of a downloaded restaurant: does any of its levels order a dish whose kitchen item, as the cache has
// it, unlocks only later? Then it has to be fetched again. The answer is remembered for each restaurant.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/item_table.h"

class CheckUnlockDataMissMatch : public First<CheckUnlockDataMissMatch> {
  public:
    bool wantToByPassCheck = false;  // for testers

    // `upgradeDatas` stand in when the restaurant's own items can't be loaded.
    void IsUnlockedItemMissMatched(int restaurant, std::vector<ItemMaster> upgradeDatas,
                                   std::function<void()> onMissMatched, std::function<void()> onCorrect);

    using IdHolder = std::multimap<std::string, std::string>;  // from a dish's code to the items it needs
    static IdHolder idHolder(int restaurant);
    static bool OrdersTooEarly(int restaurant, const IdHolder& ids, const std::vector<ItemMaster>& items);

    void onWake() override;

  private:
    Routine check(int restaurant, std::vector<ItemMaster> items);
    std::function<void()> onMissMatched_, onCorrect_;  // of the latest call
    RoutineHandle checking_;
};
