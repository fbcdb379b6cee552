/*
 * Keeps the record of a board, that is its caps, the chests opened on three paths and the paths
 * bought, and derives from it what may be opened. reach() is the centre: waitingChests lists the
 * chests from a path's counter up to it, and collect then moves the counter there. A bought path
 * is first a ticket, which goes into the record when a chest is filled, when one is collected, or
 * at the purchase while a board runs. The functions read the saved record afresh and write it back
 * whole, so a copy held across another function's save is out of date.
 */
#include "solo_events/chef_fortune/fortune.h"

#include <numeric>

#include "accounts/runs.h"
#include "core/save/save_keys.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/time/named_timers.h"
#include "core/time/saved_moment.h"
#include "level/customers/customer.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/rewards/claim.h"
#include "shop/purchases.h"
#include "solo_events/parts/path_ticket.h"

using enum SidePanels;

JSON_FIELDS(ChefFortuneData, StartDate, CapCounter, ChestMainCounter, ChestBoosterCounter, ChestSpoonCounter, GemBuy,
            BoosterBuy)

static constexpr std::array counters{&ChefFortuneData::ChestMainCounter, &ChefFortuneData::ChestBoosterCounter,
                                     &ChefFortuneData::ChestSpoonCounter};

// ------------------------------------------------------------------ The record

static std::optional<ChefFortuneData> readRecord() {
    try {
        const auto record = parseJson(SPrefs::GetString(DBKeys::ChefFortuneData)).get<ChefFortuneData>();
        // A counter outside 0 to 7 makes the whole record count as damaged. With -1, waitingChests
        // would reach before the first chest.
        auto isInRange = [&](auto counter) { return record.*counter >= 0 && record.*counter <= record.chestCount; };
        if (record.CapCounter >= 0 && std::ranges::all_of(counters, isInRange)) return record;
    } catch (const Json::exception&) {
        // There is none, or as good as none.
    }
    return {};
}

ChefFortuneData ChefFortuneData::saved() { return readRecord().value_or(ChefFortuneData()); }
void ChefFortuneData::save() const { SPrefs::SetString(DBKeys::ChefFortuneData, jsonText(*this)); }

bool ChefFortuneData::isBoardOver() {
    const auto end = savedMoment(boardEndKey);
    // Compares dates without the time, so a board that ends on the 10th lasts through that day and
    // is over on the 11th. While the clock is in doubt, a board with an end date isn't ended. A
    // missing date counts as over.
    return !end || (end->date() < GameUtilities::Now().date() && !GameUtilities::IsTimeMisMatched());
}

// Meant for Booster and Gem: anything but Gem is taken for Booster here. The callers that go
// through all paths ask isOfBoard first, which settles the main path. A record without the flag
// reads as not bought.
static PathTicket ticket(SidePanels path) {
    return {"ChefFortune", path, DBKeys::ChefFortuneData,
            [path](const Json& text) {
                const Json record = SavedKey::recordOf(text);
                return record.is_object() && record.value(path == Gem ? "GemBuy" : "BoosterBuy", Json()) == true;
            },
            [path](bool has) {
                ChefFortuneData record = ChefFortuneData::saved();
                record.SetBuyData(path, has);
                record.save();
            }};
}

std::string ChefFortuneData::formerTicket(SidePanels path) { return "ChefFortuneOwed_" + pathName(path); }

static bool isRunOver() { return GlobalTimerScript::GetTimer(DBKeys::StartDateForChefFortuneEvent).expired; }

static const PastRuns pastBoards{"ChefFortune"};

// A filled chest takes the tickets.
static void takeTickets() {
    if (ChefFortuneData::isBoardOver() || !ChefFortuneData::saved().hasEnoughCaps()) return;
    for (SidePanels path : {Booster, Gem})
        if (!ChefFortuneData::saved().isOfBoard(path)) ticket(path).take();
}

void ChefFortuneData::payLastBoards() {
    // A mark from an older game becomes one ticket for the same path. Its key is deleted along
    // with that, so the next call finds nothing to convert.
    for (SidePanels path : {Booster, Gem})
        if (const std::string key = formerTicket(path); SPrefs::HasKey(key))
            countOnce(
                markedBy(key), [&] { SPrefs::DeleteKey(key); },
                [path] { MyDB::Count(PathTicket::key("ChefFortune", path)); });
    // value() throws when the chests can't be read; IsEventAvailable checks that before it calls
    // this function.
    pastBoards.each([chests = readFortuneChests().value()] {
        ChefFortuneData last = saved();
        // Nothing was opened or filled on that board, so a path bought for it goes back to being a
        // ticket for another one.
        if (last.reach() == 0) {
            for (SidePanels path : {Booster, Gem})
                if (last.isOfBoard(path)) ticket(path).giveBack();
            return;
        }
        Claim owed{.name = Claim::eachTime};
        for (SidePanels path : allPaths) {
            if (!last.isOfBoard(path)) continue;
            // The chests have to be listed before collect moves the counter they are counted from.
            // With main at 2, booster at 1 and 45 caps, main gets its third chest and the caps
            // drop to 0; the lead is then 3, so booster still gets its second and third.
            std::ranges::copy(waitingChests(chests, last, path), std::back_inserter(owed.with));
            last.collect(path);
        }
        owed.mark = [&] { last.save(); };
        payLeftovers(owed);
    });
    // After the old boards are settled, a chest already filled on the current one can take the
    // tickets, including those just given back.
    takeTickets();
}

// An older game sends the record and its run to another device, but not the board's date: that record is kept.
bool ChefFortuneData::beginBoardIfDue(int days) {
    ChefFortuneData fresh = saved();
    if (isBoardOver()) {
        // With 3 days on the 10th the end is the 13th, a day that isBoardOver still counts as part
        // of the board.
        SPrefs::SetString(boardEndKey, (GameUtilities::Now() + TimeSpan::days(days)).text());
    } else if (readRecord()) {
        return false;
    } else {
        fresh.StartDate = GameUtilities::Now().text();
    }
    fresh.save();
    return true;
}

// ------------------------------------------------------------------ The chests

int ChefFortuneData::GetChestCount(SidePanels path) const { return this->*counters.at(size_t(path)); }
int ChefFortuneData::lead() const { return std::max({ChestMainCounter, ChestBoosterCounter, ChestSpoonCounter}); }

// Chests count from 0, so the third needs 45 caps. Once all seven are open the lead is 7, which
// has no entry; the sum of 525 stands in, so that capsNeeded() has an answer there too.
int ChefFortuneData::GetCapNeededAsPerChestCounter(int chest) {
    constexpr std::array<int, chestCount> caps{15, 30, 45, 75, 90, 120, 150};
    return chest >= 0 && chest < chestCount ? caps[size_t(chest)] : std::reduce(caps.begin(), caps.end());
}

bool ChefFortuneData::isOfBoard(SidePanels path) const {
    return path == MainPanel || (path == Gem ? GemBuy : BoosterBuy);
}
bool ChefFortuneData::owns(SidePanels path) const { return isOfBoard(path) || ticket(path).isThere(); }

bool ChefFortuneData::IsAllRewardCollected() const {
    return std::ranges::all_of(allPaths, [this](SidePanels path) { return isComplete(path); });
}

// The leading chest adds one when its caps are complete: a lead of 2 gives 3 with 45 caps and 2
// with 44. A path behind the lead can catch up without caps, and the minimum keeps a lead of 7 at
// 7.
int ChefFortuneData::reach() const { return std::min(chestCount, lead() + hasEnoughCaps()); }
bool ChefFortuneData::CanCollect(SidePanels path) const { return GetChestCount(path) < reach(); }
bool ChefFortuneData::hasChestWaiting(SidePanels path) const {
    return (isOfBoard(path) || ticket(path).pays()) && CanCollect(path);
}
bool ChefFortuneData::hasChestWaiting() const {
    return std::ranges::any_of(allPaths, [this](SidePanels path) { return hasChestWaiting(path); });
}

// Caps beyond the need aren't kept.
void ChefFortuneData::collect(SidePanels path) {
    // Worked out before the caps and the counter change, since reach() depends on both. With a
    // lead of 2 and 50 caps, the counter becomes 3 and the caps 0. At the last chest the caps stay
    // as they are.
    const int opened = reach();
    if (hasEnoughCaps() && opened < chestCount) CapCounter = 0;
    this->*counters.at(size_t(path)) = opened;
    if (isOfBoard(path)) return;
    // Taking the ticket works on the saved record, not on this copy. The flag is set here as well,
    // or the caller's save would write the path back as not bought.
    ticket(path).take();
    SetBuyData(path);
}

std::optional<FortuneChests> readFortuneChests() {
    FortuneChests chests;
    const bool read = Resources::use("events/chef_fortune/chests", [&](const Json& file) {
        for (SidePanels path : allPaths)
            for (size_t i = 0; i < ChefFortuneData::chestCount; ++i)
                chests[size_t(path)][i] = readRewards(file.at(pathName(path)).at(i));
    });
    return read ? std::optional(chests) : std::nullopt;
}

std::vector<Claim> waitingChests(const FortuneChests& chests, const ChefFortuneData& record, SidePanels path) {
    std::vector<Claim> waiting;
    // With a counter of 1 and a reach of 3, the chests at 1 and 2 are waiting. Path and index go
    // into the name, which keeps the claims of one run apart.
    for (int chest = record.GetChestCount(path); chest < record.reach(); ++chest)
        waiting.push_back({.name = ofThisRun(DBKeys::ChefFortuneData, pathName(path) + std::to_string(chest)),
                           .rewards = chests[size_t(path)][size_t(chest)]});
    return waiting;
}

// ------------------------------------------------------------------ Buying a path

static constexpr const char* products = "brisolo.fortune.";
std::string fortuneProduct(SidePanels path) { return products + pathName(path); }

void ChefFortuneData::SetBuyData(SidePanels path, bool isBought) {
    if (path != MainPanel) (path == Gem ? GemBuy : BoosterBuy) = isBought;
}

static SidePanels pathOf(const std::string& product) { return product == fortuneProduct(Gem) ? Gem : Booster; }

static const GrantDefinition paths{
    products, [](Bought& bought) { ticket(pathOf(bought.product)).add(); },
    [](const std::string& product) { return ChefFortuneData::saved().owns(pathOf(product)); }};
// pathOf answers Booster for any product that isn't the gem path, so the name is compared once
// more to leave out purchases of other kinds.
static const Listening taking = purchaseBanked().add([](const Bought& bought) {
    const SidePanels path = pathOf(bought.product);
    if (bought.product == fortuneProduct(path) && !ChefFortuneData::isBoardOver()) ticket(path).take();
});

// ------------------------------------------------------------------ In a level

// Only the map turns the flag off, and only while the event is on it. After the last chest there is no use for caps.
void ChefFortuneEventHelper::addTo(Node& level) {
    if (SPrefs::GetString(DBKeys::IsCurretlyRunningChefFortuneEvent) != "Yes" || isRunOver() ||
        ChefFortuneData::saved().reach() == ChefFortuneData::chestCount)
        return;
    auto& helper = level.attach<ChefFortuneEventHelper>();
    helper.markPicture = capPicture;
    helper.ChefFortuneCounterText = helper.addCounter("ChefFortunePanel");
}

void ChefFortuneEventHelper::markedCustomerServed(CustomerMaster& customer) {
    ++CapCounter;
    showCapFrom(customer.node());
}

// The record is read now and not at the start of the level, so that changes made to it in between
// are kept. It must be saved before takeTickets, which reads it again to see whether a chest is
// full.
void ChefFortuneEventHelper::GameCompleted() const {
    ChefFortuneData record = ChefFortuneData::saved();
    record.CapCounter += CapCounter;
    record.save();
    takeTickets();
}
