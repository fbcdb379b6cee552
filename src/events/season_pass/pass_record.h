// What the save holds of a pass: which season it belongs to, the keys, what has been claimed, and in which seasons the
// pass was bought. It needs no scene: a purchase is written here even if it arrives while the game starts.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "events/season_pass/pass_data.h"

// The days of the passes' row in the calendar. All passes begin and end together.
struct Season {
    DateTime start, end;  // midnights; the day of `end` no longer belongs to it

    static Season latestBy(DateTime moment);                     // the last one that has begun by then
    static std::optional<Season> of(std::string_view seasonId);  // none for what is no season's id
    std::string idFor(const SeasonPassData& pass) const { return pass.seasonPassID + "#" + end.text() + "#"; }
    bool isOver() const;
};

struct SeasonPassPlayerData {
    std::string currentActiveSeasonPassID;  // the season's id
    std::vector<std::string> purchasedSeasonPassIDs, collectedRewardsIDs;
    bool isSeasonPassPurchased = false;  // in that season

    static SeasonPassPlayerData load(const SeasonPassData& pass);
    void SaveData(const SeasonPassData& pass);
    bool hasCollected(const std::string& id) const;
    void beginSeason(const SeasonPassData& pass, Season season);  // without keys and claims; purchases stay

    // After a purchase the buyer's team has yet to get its gift.
    static bool owesTeamGift(const std::string& passId);
    static void forgetTeamGift(const std::string& passId);

    static int keys(const SeasonPassData& pass);
    static void addKeys(const SeasonPassData& pass, int keys);
    static void countWin();  // for all passes; after a season's last midnight it waits for the next season

    // The season that the player is in: by a clock that can't be trusted the saved one, if there is any.
    std::optional<Season> presentSeason() const;
};
