#include "solo_events/dish_harvest/ladder.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/time/local_time.h"
#include "core/time/saved_moment.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_pipeline.h"
#include "shop/purchases.h"

using enum SidePanels;

static const char* activeCellKey(SidePanels path) {
    return std::array{DBKeys::HarvestActiveCellID, DBKeys::BoosterHarvestActiveCellID, DBKeys::SpoonHarvestActiveCellID}
        .at(size_t(path));
}

static const char* purchaseKey(SidePanels path) {
    return path == Gem ? DBKeys::SpoonDishHarvestPurchaseDate : DBKeys::BoosterDishHarvestPurchaseDate;
}

static bool isOnDayOf(const std::string& text, DateTime day) {
    const auto date = momentIn(text);
    return date && date->date() == day.date();
}

// ------------------------------------------------------------------ The ladder

HarvestLadder HarvestLadder::load() {
    HarvestLadder ladder;
    const bool read = Resources::use("events/dish_harvest/ladder", [&](const Json& rows) {
        for (const Json& row : rows) {
            HarvestData& cell = ladder.MyHarvestData.emplace_back();
            cell.RewardCellTarget = row.at("dishes");
            for (SidePanels path : allPaths) cell.rewards[size_t(path)] = readRewards(row.at(pathName(path)));
        }
    });
    return read ? ladder : HarvestLadder();
}

const HarvestData& HarvestLadder::cell(int id) const { return MyHarvestData.at(size_t(std::min(id, size()) - 1)); }

int HarvestLadder::progress() { return std::max(0, SPrefs::GetInt(DBKeys::HarvestCurrentProgress)); }
void HarvestLadder::setProgress(int dishes) { MyDB::SETDATA(DBKeys::HarvestCurrentProgress, dishes); }
int HarvestLadder::activeCell(SidePanels path) { return std::max(1, SPrefs::GetInt(activeCellKey(path))); }

bool HarvestLadder::IsTargetAchieved(SidePanels path) const {
    return activeCell(path) <= size() && progress() >= cell(activeCell(path)).RewardCellTarget;
}

bool HarvestLadder::IsDishHarvestTargetAchived() const {
    return activeCell(MainPanel) == size() || IsTargetAchieved(MainPanel);
}

int HarvestLadder::lastCellReached(int from, int dishes) const {
    for (int id = from; id < size(); ++id) {
        if (dishes < cell(id).RewardCellTarget) return id - 1;
        dishes -= cell(id).RewardCellTarget;
    }
    return size();
}

std::optional<SidePanels> HarvestLadder::laggingPath() const {
    for (SidePanels path : {Booster, Gem})
        if (HarvestWeek::owns(path) && activeCell(path) < std::min(activeCell(MainPanel), size() + 1)) return path;
    return {};
}

// Of two that are due, the free path goes on while it is shown, and else waits for those that lag.
std::optional<SidePanels> HarvestLadder::nextToCollect(SidePanels shown) const {
    if (!IsDishHarvestTargetAchived()) return laggingPath();
    return shown == MainPanel ? MainPanel : laggingPath().value_or(MainPanel);
}

void HarvestLadder::SetDataToNextCell(SidePanels path) const {
    const int collected = activeCell(path);
    MyDB::SETDATA(activeCellKey(path), collected + 1);
    if (path != MainPanel) return;
    setProgress(collected + 1 == size() ? cell(size()).RewardCellTarget
                                        : std::max(0, progress() - cell(collected).RewardCellTarget));
}

// ------------------------------------------------------------------ The week that was

namespace {

struct SaveHarvestProgressDataClass {
    std::string ActiveHarvesType, lastHarvestEndDate;
    int HarvestCurrentProgress = 0, HarvestActiveCellID = 0, BoosterHarvestActiveCellID = 0,
        SpoonHarvestActiveCellID = 0;
    std::string DishHarvestActiveStatus, BoosterDishHarvestPurchaseDate, SpoonDishHarvestPurchaseDate;
};
JSON_FIELDS(SaveHarvestProgressDataClass, ActiveHarvesType, lastHarvestEndDate, HarvestCurrentProgress,
            HarvestActiveCellID, BoosterHarvestActiveCellID, SpoonHarvestActiveCellID, DishHarvestActiveStatus,
            BoosterDishHarvestPurchaseDate, SpoonDishHarvestPurchaseDate)

}  // namespace

static void SaveProgress() {
    const SaveHarvestProgressDataClass week{SPrefs::GetString(DBKeys::ActiveHarvesType),
                                            SPrefs::GetString(DBKeys::lastHarvestEndDate),
                                            HarvestLadder::progress(),
                                            HarvestLadder::activeCell(MainPanel),
                                            HarvestLadder::activeCell(Booster),
                                            HarvestLadder::activeCell(Gem),
                                            SPrefs::GetString(DBKeys::DishHarvestActiveStatus),
                                            SPrefs::GetString(purchaseKey(Booster)),
                                            SPrefs::GetString(purchaseKey(Gem))};
    DebugClass::DebugNormalMessage("SaveProgress Dish Harvest: " + week.lastHarvestEndDate);
    SPrefs::SetString(HarvestWeek::lastWeekKey, jsonText(week));
}

// What the panel would have paid, had it been opened in the week's last minute.
std::vector<Claim> HarvestWeek::owedFromLastWeek() {
    if (!SPrefs::HasKey(lastWeekKey) || GameUtilities::IsTimeMisMatched()) return {};
    SaveHarvestProgressDataClass week;
    guarded("last week's harvest", [&] { week = parseJson(SPrefs::GetString(lastWeekKey)); });
    const auto end = momentIn(week.lastHarvestEndDate);
    if (!end) forgetLastWeek();
    const auto paid = savedMoment(paidWeekKey);  // on another device, which had a record of its own
    if (!end || end->date() >= GameUtilities::Now().date() || (paid && *paid >= *end)) return {};

    const bool owned[] = {true, isOnDayOf(week.BoosterDishHarvestPurchaseDate, *end),
                          isOnDayOf(week.SpoonDishHarvestPurchaseDate, *end)};
    const HarvestLadder ladder = HarvestLadder::load();
    const int active[] = {week.HarvestActiveCellID, week.BoosterHarvestActiveCellID, week.SpoonHarvestActiveCellID};
    const int reached = ladder.lastCellReached(std::max(1, week.HarvestActiveCellID), week.HarvestCurrentProgress);
    std::vector<Claim> owed;
    for (SidePanels path : allPaths)
        for (int id = std::max(1, active[size_t(path)]); owned[size_t(path)] && id <= reached; ++id)
            owed.push_back({.name = claimName(*end, path, id), .rewards = ladder.cell(id).rewards[size_t(path)]});
    return owed;
}

std::string HarvestWeek::claimName(DateTime end, SidePanels path, int cell) {
    return "harvest " + end.text() + " " + pathName(path) + std::to_string(cell);
}

void HarvestWeek::forgetLastWeek() {
    const Json week = jsonOrNull(SPrefs::GetString(lastWeekKey));
    if (week.is_object()) SPrefs::SetString(paidWeekKey, week.value("lastHarvestEndDate", ""));
    SPrefs::DeleteKey(lastWeekKey);
}

// ------------------------------------------------------------------ This week

static DateTime localNow() { return inLocalTime(GameUtilities::Now()); }

// The week that has begun goes on where Monday is still to come, and on a clock that has been set back.
DateTime HarvestWeek::end() {
    const DateTime now = localNow();
    const DateTime nextMonday = now.date() + TimeSpan::days(7 - (now.dayOfWeek() + 6) % 7);
    const DateTime begun = savedMoment(DBKeys::lastHarvestEndDate).value_or(nextMonday);
    return std::max(begun, nextMonday);
}

TimeSpan HarvestWeek::timeLeft() { return end() - localNow(); }

// A path that was bought too late to reach any cell is the new week's.
static void keepUnusedPaths(DateTime lastEnd) {
    const HarvestLadder ladder = HarvestLadder::load();
    if (ladder.lastCellReached(HarvestLadder::activeCell(MainPanel), HarvestLadder::progress()) > 0) return;
    for (SidePanels path : {Booster, Gem})
        if (isOnDayOf(SPrefs::GetString(purchaseKey(path)), lastEnd))
            SPrefs::SetString(purchaseKey(path), HarvestWeek::end().text());
}

void HarvestWeek::beginIfDue() {
    const auto saved = savedMoment(DBKeys::lastHarvestEndDate);
    SPrefs::SetString(DBKeys::ActiveHarvesType, "DishHarvest");
    if (GameUtilities::IsTimeMisMatched() || saved == end()) return;
    if (saved) {                                    // with a damaged one the harvest goes on
        const auto unclaimed = owedFromLastWeek();  // of the week before, if the player never came for it
        if (!unclaimed.empty()) payLeftovers({.name = Claim::eachTime, .with = unclaimed, .mark = forgetLastWeek});
        SaveProgress();
        keepUnusedPaths(*saved);
        HarvestLadder::setProgress(0);
        for (SidePanels path : allPaths) MyDB::SETDATA(activeCellKey(path), 1);
    }
    SPrefs::SetString(DBKeys::lastHarvestEndDate, end().text());
}

bool HarvestWeek::isRunning() { return SPrefs::GetString(DBKeys::DishHarvestActiveStatus) == "Yes"; }
void HarvestWeek::setRunning(bool running) {
    SPrefs::SetString(DBKeys::DishHarvestActiveStatus, running ? "Yes" : "No");
}

bool HarvestWeek::owns(SidePanels path) {
    return path == MainPanel || isOnDayOf(SPrefs::GetString(purchaseKey(path)), end());
}

static constexpr const char* products = "brisolo.harvest.";
std::string HarvestWeek::product(SidePanels path) { return products + pathName(path); }

static SidePanels pathOf(const std::string& product) { return product == HarvestWeek::product(Gem) ? Gem : Booster; }
static const GrantDefinition paths{
    products, [](Bought& bought) { SPrefs::SetString(purchaseKey(pathOf(bought.product)), HarvestWeek::end().text()); },
    [](const std::string& product) { return HarvestWeek::owns(pathOf(product)); }};
