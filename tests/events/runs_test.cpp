// What a day, a week or a month takes back has to be known by its run: another device would bring the old value again.
#include "../rewards/rewards_fixture.h"
#include "accounts/saved_keys.h"

TEST_F(RewardsMap, WhatTheCalendarTakesBackBelongsToARun) {
    std::vector<std::string> lasting;
    for (const SavedKey& it : SavedKey::all())
        if (it.cycle.empty() && it.toldBy.empty() && it.type == SavedKey::number && it.kind != SavedKey::seen)
            lasting.push_back(it.key);
    std::erase(lasting, DBKeys::seasonPasseslevelPlayCount);  // become keys of the new season
    std::erase(lasting, DBKeys::UnlimitedPlayTime);           // follows from its countdown
    open({{DBKeys::LastHighestLevelUnlocked, 300}});
    for (const std::string& key : lasting) SPrefs::SetInt(key, std::max(2, SPrefs::GetInt(key)));
    for (int days : {1, 7, 31}) {
        passDays(days);
        open();
        for (const std::string& key : lasting) EXPECT_GE(SPrefs::GetInt(key), 1) << key << " after " << days;
    }
}
