/*
 * Works out what is left to win by setting the save's records against the restaurant numbering.
 * The searches for a missing star run from the newest restaurant and level backwards, and goesOnIn
 * relies on the count of keys to tell whether the journey is over.
 */
#include "core/state/journey.h"

#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/state/progress.h"

static constexpr int starsALevel = 3;

LevelKind kindOfLevel() {
    const AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    // The order decides when several flags are set: the garden goes before a bonus round, and that
    // before an extra shift.
    if (play.IsBuildEvent) return LevelKind::garden;
    if (StaticGameVariables::BonusLevelOn) return LevelKind::bonusRound;
    return play.IsExtraShiftLevel ? LevelKind::extraShift : LevelKind::journey;
}

// After the last restaurant the save names one more.
static int newestOpen() { return std::min(newestRestaurant(), numbering().TruckLength()); }

static TruckData* recordOf(int restaurant) {
    return GameDataSave::instance ? GameDataSave::instance->GetTruckData(restaurant) : nullptr;
}

// One key for each level: with 200 levels and 180 keys counted, 20 are left.
int Journey::keysLeft() { return std::max(0, numbering().LastLevel() - SPrefs::GetInt(DBKeys::BoxKeyCounter)); }

int Journey::starsLeft() {
    int left = starsALevel * numbering().LastLevel();
    for (int restaurant = 1; restaurant <= newestOpen(); ++restaurant)
        if (const TruckData* record = recordOf(restaurant)) left -= record->GetTotalSubLevelsCompleted();
    return std::max(0, left);
}

Journey::Stage Journey::missingStar(int restaurant) {
    TruckData* record = recordOf(restaurant);
    if (!record) return {};
    // CurrentTruckStart is the level before the restaurant's first, so the loop stops above it;
    // levels that aren't open yet are left out at the upper end.
    for (int level = std::min(highestLevel(), numbering().CurrentTruckLevelsEnd(restaurant));
         level > numbering().CurrentTruckStart(restaurant); --level)
        if (const int won = record->GetLevelStatus(level); won < starsALevel) return {restaurant, level, won + 1};
    return {};
}

Journey::Stage Journey::missingStar() {
    for (int restaurant = newestOpen(); restaurant > 0; --restaurant)
        if (const Stage stage = missingStar(restaurant)) return stage;
    return {};
}

bool Journey::goesOnIn(LevelKind kind) {
    if (kind == LevelKind::journey) return true;
    return (kind == LevelKind::extraShift || kind == LevelKind::bonusRound) && keysLeft() == 0;
}
