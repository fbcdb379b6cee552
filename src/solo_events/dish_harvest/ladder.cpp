/*
 * Keeps the harvest's state in the save and works out from it what each path has reached and may
 * collect. Dishes count toward the free path's active cell; SetDataToNextCell uses them up as that
 * path steps on, and the bought paths follow without dishes of their own. beginIfDue starts a week
 * when the stored end differs from the calendar's, and then settles older weeks. For past weeks
 * owedUntil lists the rewards and collectUntil moves the paths past them, so both must pick the
 * same cells.
 */
#include "solo_events/dish_harvest/ladder.h"

#include "accounts/runs.h"
#include "accounts/save_merge.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/time/local_time.h"
#include "core/time/saved_moment.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/rewards/claim.h"
#include "shop/purchases.h"
#include "solo_events/parts/path_ticket.h"

using enum SidePanels;

static const char* activeCellKey(SidePanels path) {
    // The order follows the values of SidePanels, so a new path needs its key at the matching
    // place.
    return std::array{DBKeys::HarvestActiveCellID, DBKeys::BoosterHarvestActiveCellID, DBKeys::SpoonHarvestActiveCellID}
        .at(size_t(path));
}

static const char* purchaseKey(SidePanels path) {
    // Every path but Gem gets Booster's key, so nothing may be written through this for the free
    // path.
    return path == Gem ? DBKeys::SpoonDishHarvestPurchaseDate : DBKeys::BoosterDishHarvestPurchaseDate;
}

// The week that the values in the save are of.
static DateTime weeksEnd() { return savedMoment(DBKeys::lastHarvestEndDate).value_or(HarvestWeek::end()); }

static bool isOfWeek(SidePanels path) {
    // The date kept is the end of the week the path was taken for, not the day it was bought. Once
    // a new end is stored the two differ, and the path lapses without anything being deleted.
    const auto date = savedMoment(purchaseKey(path));
    return path == MainPanel || (date && date->date() == weeksEnd().date());
}

static PathTicket ticket(SidePanels path) {
    return {"DishHarvest", path, purchaseKey(path), [](const Json& date) { return !date.is_null(); },
            [path](bool has) {
                has ? SPrefs::SetString(purchaseKey(path), weeksEnd().text()) : SPrefs::DeleteKey(purchaseKey(path));
            }};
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
    // Rows read before a failure are thrown away too, so a ladder is either whole or empty.
    return read ? ladder : HarvestLadder();
}

// With ten cells, id 12 gives cell 10. An empty ladder has no last cell and at() throws, so
// callers compare with size() first.
const HarvestData& HarvestLadder::cell(int id) const { return MyHarvestData.at(size_t(std::min(id, size()) - 1)); }

int HarvestLadder::progress() { return std::max(0, SPrefs::GetInt(DBKeys::HarvestCurrentProgress)); }
void HarvestLadder::setProgress(int dishes) { MyDB::SETDATA(DBKeys::HarvestCurrentProgress, dishes); }
int HarvestLadder::activeCell(SidePanels path) { return std::max(1, SPrefs::GetInt(activeCellKey(path))); }

bool HarvestLadder::IsTargetAchieved(SidePanels path) const {
    // The bound comes first, since cell() would give a finished path the last cell again.
    return activeCell(path) <= size() && progress() >= cell(activeCell(path)).RewardCellTarget;
}

bool HarvestLadder::IsDishHarvestTargetAchived() const {
    return activeCell(MainPanel) == size() || IsTargetAchieved(MainPanel);
}

int HarvestLadder::lastCellReached(int from, int dishes) const {
    // With targets 10, 20 and 30 before a last cell, 35 dishes from cell 1 leave 25, then 5, which
    // is short of 30, so the result is 2. Too few for the first step gives from - 1, and 60 dishes
    // give the last cell as well.
    for (int id = from; id < size(); ++id) {
        if (dishes < cell(id).RewardCellTarget) return id - 1;
        dishes -= cell(id).RewardCellTarget;
    }
    return size();
}

std::optional<SidePanels> HarvestLadder::laggingPath() const {
    // A bought path may collect the cells that the free path has left behind. With ten cells and
    // the free path at 11, a path at 10 still lags and one at 11 does not. Booster goes before
    // Gem.
    for (SidePanels path : {Booster, Gem})
        if ((isOfWeek(path) || ticket(path).pays()) && activeCell(path) < std::min(activeCell(MainPanel), size() + 1))
            return path;
    return {};
}

// Of two that are due, the free path goes on while it is shown, and else waits for those that lag.
std::optional<SidePanels> HarvestLadder::nextToCollect(SidePanels shown) const {
    if (!IsDishHarvestTargetAchived()) return laggingPath();
    return shown == MainPanel ? MainPanel : laggingPath().value_or(MainPanel);
}

void HarvestLadder::SetDataToNextCell(SidePanels path) const {
    const int collected = activeCell(path);
    // A path still held as a ticket is taken for the week before its cell moves.
    if (!isOfWeek(path)) ticket(path).take();
    MyDB::SETDATA(activeCellKey(path), collected + 1);
    if (path != MainPanel) return;
    // Dishes beyond the target carry over: 45 at a target of 40 leave 5. On arrival at the last
    // cell the progress is set to its target, so its bar shows full.
    setProgress(collected + 1 == size() ? cell(size()).RewardCellTarget
                                        : std::max(0, progress() - cell(collected).RewardCellTarget));
}

// ------------------------------------------------------------------ The week that was

static const PastRuns pastWeeks{"DishHarvest"};

static int reachedCell(const HarvestLadder& ladder) {
    return ladder.lastCellReached(HarvestLadder::activeCell(MainPanel), HarvestLadder::progress());
}

// What the panel would have paid, had it been opened in the week's last minute.
static std::vector<Claim> owedUntil(DateTime end) {
    // collectUntil decides by the same tests: the week's end, isOfWeek and reachedCell. A change
    // made in just one of them would pay a cell twice or pass over it unpaid.
    std::vector<Claim> owed;
    pastWeeks.each([&owed, end, ladder = HarvestLadder::load()] {
        if (weeksEnd() > end) return;
        for (SidePanels path : allPaths)
            for (int id = HarvestLadder::activeCell(path); isOfWeek(path) && id <= reachedCell(ladder); ++id)
                owed.push_back(
                    {.name = HarvestWeek::claimName(path, id), .rewards = ladder.cell(id).rewards[size_t(path)]});
    });
    return owed;
}
std::vector<Claim> HarvestWeek::owedFromLastWeek() { return owedUntil(end()); }

static void collectUntil(DateTime end) {
    pastWeeks.each([end, ladder = HarvestLadder::load()] {
        // Taken once, as stepping the free path changes the cell and the dishes it is worked out
        // from. Active cells start at 1, so 0 collects nothing.
        const int reached = weeksEnd() > end ? 0 : reachedCell(ladder);
        for (SidePanels path : {Booster, Gem, MainPanel})
            while (isOfWeek(path) && HarvestLadder::activeCell(path) <= reached) ladder.SetDataToNextCell(path);
    });
}
void HarvestWeek::collectLastWeek() { collectUntil(end()); }

ClaimName HarvestWeek::claimName(SidePanels path, int cell) {
    return ofThisRun(activeCellKey(path), " " + std::to_string(cell));
}

// The week before the last is paid without a show, if the player never came for it.
void HarvestWeek::payLastWeeks() {
    // If this week ends on day 28, last week ended on day 21 and the limit is day 14, so last week
    // is left out here.
    const DateTime beforeLast = end() - TimeSpan::days(14);
    const std::vector<Claim> unclaimed = owedUntil(beforeLast);
    if (!unclaimed.empty())
        payLeftovers({.name = Claim::eachTime, .with = unclaimed, .mark = [=] { collectUntil(beforeLast); }});
    // A path bought for a week in which not even the first cell was reached has earned nothing, so
    // its ticket goes back.
    pastWeeks.each([ladder = HarvestLadder::load()] {
        for (SidePanels path : {Booster, Gem})
            if (isOfWeek(path) && reachedCell(ladder) == 0) ticket(path).giveBack();
    });
}

// ------------------------------------------------------------------ This week

static DateTime localNow() { return inLocalTime(GameUtilities::Now()); }

DateTime HarvestWeek::end() {
    // Monday counts as 0 days into the week and Sunday as 6, so a Monday is 7 days from the end
    // and a Sunday 1.
    const DateTime now = localNow(), nextMonday = now.date() + TimeSpan::days(7 - (now.dayOfWeek() + 6) % 7);
    if (!GameUtilities::IsTimeMisMatched()) return nextMonday;
    // While the clock is reported as mismatched, a saved end that is later holds, so the week is
    // not cut short.
    return std::max(nextMonday, savedMoment(DBKeys::lastHarvestEndDate).value_or(nextMonday));
}

TimeSpan HarvestWeek::timeLeft() { return end() - localNow(); }

static void takeTickets() {
    for (SidePanels path : {Booster, Gem})
        if (!isOfWeek(path)) ticket(path).take();
}

// What older games kept of the week before is named as that week's values are.
static void takeOverFormerlyOwed() {
    const Json week = jsonOrNull(SPrefs::GetString(HarvestWeek::formerlyOwedKey));
    // Deleted whatever the text turns out to be, so one that does not parse is dropped rather than
    // tried again.
    SPrefs::DeleteKey(HarvestWeek::formerlyOwedKey);
    if (week.is_object()) SaveMerge::add(Runs::named(week));
}

void HarvestWeek::beginIfDue() {
    SPrefs::SetString(DBKeys::ActiveHarvesType, "DishHarvest");
    if (GameUtilities::IsTimeMisMatched()) return;
    if (SPrefs::HasKey(formerlyOwedKey)) takeOverFormerlyOwed();
    Runs::goOn(pastWeeks.cycle);
    // Also true when no end is saved yet. The new end is stored first because weeksEnd reads it.
    // Progress and cells are then written back as they read, so a missing cell is stored as 1.
    if (savedMoment(DBKeys::lastHarvestEndDate) != end()) {
        SPrefs::SetString(DBKeys::lastHarvestEndDate, end().text());
        HarvestLadder::setProgress(HarvestLadder::progress());
        for (SidePanels path : allPaths) MyDB::SETDATA(activeCellKey(path), HarvestLadder::activeCell(path));
        payLastWeeks();
    }
    // Tickets still in stock are used only once the free path has a cell to collect.
    if (HarvestLadder::load().IsTargetAchieved(MainPanel)) takeTickets();
}

bool HarvestWeek::isRunning() { return SPrefs::GetString(DBKeys::DishHarvestActiveStatus) == "Yes"; }
void HarvestWeek::setRunning(bool running) {
    SPrefs::SetString(DBKeys::DishHarvestActiveStatus, running ? "Yes" : "No");
}

// A ticket still waiting counts too, so the panel does not offer the path for sale again.
bool HarvestWeek::owns(SidePanels path) { return isOfWeek(path) || ticket(path).isThere(); }

static constexpr const char* products = "brisolo.harvest.";
std::string HarvestWeek::product(SidePanels path) { return products + pathName(path); }

static SidePanels pathOf(const std::string& product) { return product == HarvestWeek::product(Gem) ? Gem : Booster; }
static const GrantDefinition paths{products, [](Bought& bought) { ticket(pathOf(bought.product)).add(); },
                                   [](const std::string& product) { return HarvestWeek::owns(pathOf(product)); }};
static const Listening taking = purchaseBanked().add([](const Bought& bought) {
    const SidePanels path = pathOf(bought.product);
    // pathOf answers Booster for any product it does not know, hence the comparison back. The path
    // is taken at once only if the save is already of this week; otherwise the ticket would be
    // dated with the old week's end.
    if (bought.product == HarvestWeek::product(path) && weeksEnd() == HarvestWeek::end()) ticket(path).take();
});
