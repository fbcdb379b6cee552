/*
 * Keeps the ring of cells in the save and decides where a roll leads. load takes the saved board
 * or has layOut make a new one. For a roll, drawMove draws a kind of cell from the odds and
 * moveFor turns it into a distance; advance then moves the player, marks the cell and saves.
 * probablityData has to be filled before load, since layOut reads it too. The spoon balances live
 * in the save alone and belong to no DiceBoard object.
 */
#include "solo_events/dice_board/board.h"

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/crash_reports.h"
#include "core/services/debug_log.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/time/saved_moment.h"
#include "platform/json.h"
#include "platform/resources.h"

using enum DiceReward;
using enum DiceEventProbType;

JSON_FIELDS(RewardObjectStruct, amount, rewardType, isClaimed)

RewardDataType RewardObjectStruct::asReward() const {
    // The timers and the key are matched by name. Whatever falls to the default is cast, so its
    // number must be the same in both enums; a new content with a different number needs a case of
    // its own.
    switch (rewardType) {
        case InfiniteHeart: return {RewardType::InfiniteHeartTime, amount};
        case noBurnTimer: return {RewardType::NoBurnInfinite, amount};
        case instaCookTimer: return {RewardType::InstaCookInfinite, amount};
        case autoServeTimer: return {RewardType::AutoServeInfinite, amount};
        case Key: return {RewardType::Key, amount};
        default: return {RewardType(int(rewardType)), amount};
    }
}

// ------------------------------------------------------------------ The odds

std::optional<DiceEventRewardProbablity> DiceEventRewardProbablity::load() {
    DiceEventRewardProbablity table;
    const bool read = Resources::use("events/dice_board/odds", [&](const Json& file) {
        table.MaxBlankSpaceCtr = file.at("missesInARow");
        table.resetAfter = file.at("inPairs").get<bool>();
        for (const Json& row : file.at("landings")) {
            // A name that matches no enum member fails at value() instead of being skipped.
            DiceEventRewardData entry{
                memberNamed<DiceEventProbType>(row.at("on").get<std::string>()).value(), row.at("percent"), {}};
            for (const Json& name : row.value("cells", Json::array()))
                entry.rewardTypes.push_back(memberNamed<DiceReward>(name.get<std::string>()).value());
            table.rewardProbablityList.push_back(entry);
        }
    });
    return read ? std::optional(table) : std::nullopt;
}

// Goes round the rows and gives each its own draw until one succeeds, so a percentage is no share
// of the whole and the order of the rows counts. Of two rows with 50 each, the first comes up
// about two times in three. An empty list throws at at().
int DiceEventRewardProbablity::GetProfobablityIndex() const {
    for (size_t i = 0;; i = (i + 1) % rewardProbablityList.size())
        if (randomInt(0, 100) <= rewardProbablityList.at(i).probability) return int(i);
}

// The pointer leads into the list and holds only until the list changes. It is null for a kind
// without a row.
const DiceEventRewardData* DiceEventRewardProbablity::GetProbReward(DiceEventProbType kind) const {
    auto found = std::ranges::find(rewardProbablityList, kind, &DiceEventRewardData::ProbType);
    return found == rewardProbablityList.end() ? nullptr : &*found;
}

// ------------------------------------------------------------------ The save

int DiceBoard::spoons() { return SPrefs::GetInt(DBKeys::DiceSpoonCount); }
void DiceBoard::setSpoons(int spoons) { MyDB::SETDATA(DBKeys::DiceSpoonCount, spoons); }

// Those that come with a run are spent first.
static int bought() { return std::min(SPrefs::GetInt(DiceBoard::spoonsBought), DiceBoard::spoons()); }

// Spending lowers only the total, so the bought count is first brought down to it. With 50 noted
// as bought but 20 left in all, it becomes 20, and a pack of 100 then makes both balances 120.
void DiceBoard::addBoughtSpoons(int spoons) {
    MyDB::SETDATA(spoonsBought, bought());
    for (const char* key : {spoonsBought, DBKeys::DiceSpoonCount}) MyDB::ChangeBalance(key, spoons);
}

// Tops up the spoons that were not bought to spoonsARun and leaves the bought ones on top. With 45
// spoons, 20 of them bought, the other 25 become 30 and the total 50. With 70, the other 50 are
// already more than 30 and nothing is lost.
void DiceBoard::EventInitialized() {
    const int paidFor = bought();
    MyDB::SETDATA(spoonsBought, paidFor);
    setSpoons(std::max(spoons() - paidFor, spoonsARun) + paidFor);
}

// In this run.
static bool isLaidOut() { return savedMoment(DiceBoard::DiceEventBoardLastSetDate).has_value(); }

// Whether the save is missing, empty or unreadable, the way leads to layOut, so there is a full
// board afterwards.
void DiceBoard::load() {
    rewardHolder.clear();
    try {
        if (isLaidOut()) read();
    } catch (const std::exception&) {
        // The exception may come after the cells have been parsed, so they are dropped here;
        // otherwise a rejected board would be kept.
        rewardHolder.clear();
        CrashlyticsInitializer::ReportCustomKeyException(CrashlyticsInitializer::CustomKey::Unidentified,
                                                         "DiceEvent_LoadBoard");
    }
    // layOut never places this content, so a board that has it, claimed or not, is replaced as a
    // whole.
    if (std::ranges::count(rewardHolder, InfiniteHeart, &RewardObjectStruct::rewardType)) {
        DebugClass::DebugNormalMessage("---------diceEvent has heart life(reset board)----------");
        rewardHolder.clear();
    }
    if (rewardHolder.empty()) layOut();
}

static int amountOf(DiceReward content);

void DiceBoard::read() {
    const std::string text = SPrefs::GetString(DiceEventBoardData);
    // Returning with no cells is not an error: load then lays out a new board without a report.
    if (text.empty() || text == "null") return;
    parseJson(text).get_to(rewardHolder);
    playerCurrentIndex = SPrefs::GetInt(DiceEventPlayerPosition);
    // A number that has no name in the enum counts as unknown. The position is tested as well,
    // because it is later used as an index without a check.
    auto isKnown = [](auto& cell) { return cell.amount >= 0 && !nameOf(cell.rewardType).empty(); };
    if (rewardHolder.size() != cellCount || !std::ranges::all_of(rewardHolder, isKnown) || playerCurrentIndex < 0 ||
        playerCurrentIndex >= cellCount)
        throw std::invalid_argument("it is no board");
    for (RewardObjectStruct& cell : rewardHolder)  // two that older games laid out may have become one
        if (cell.rewardType != Coin) cell.amount = amountOf(cell.rewardType);
}

// The copy must be taken first, as load overwrites both values. The object holds the saved state
// afterwards whatever the answer, and a newly laid out board also counts as moved.
bool DiceBoard::hasMoved() {
    const auto before = std::pair(rewardHolder, playerCurrentIndex);
    load();
    return before != std::pair(rewardHolder, playerCurrentIndex);
}

void DiceBoard::save() const {
    MyDB::SETDATA(DiceEventBoardData, jsonText(rewardHolder), GetTypeClass::StringType);
    MyDB::SETDATA(DiceEventPlayerPosition, playerCurrentIndex);
}

// ------------------------------------------------------------------ A new board

static constexpr int boosterMinutes = 3;

static int amountOf(DiceReward content) {
    switch (content) {
        case Coin: return randomInt(50, 200);
        case Diamond: return 2;
        case InfiniteHeart: return 30;
        case noBurnTimer:
        case instaCookTimer:
        case autoServeTimer: return boosterMinutes;
        // What a gift holds is drawn by drawGift when the player lands on it.
        case GiftBox: return 0;
        default: return 1;
    }
}

// Four times a key, two boosters, a gift, and two sums of money. All devices lay out the same board, so that what is
// taken from it on one is gone on the others.
void DiceBoard::layOut() {
    const DateTime now = GameUtilities::Now();
    // Must be worked out before the cells are cleared, because isChestDue counts their keys. A
    // finished board moves the number on by one; a board that load has thrown away does not, so
    // the same number is laid out again.
    const int board = isLaidOut() ? SPrefs::GetInt(emptied) + isChestDue() : 0;
    // The month is multiplied by 1000 to leave room for the board's number, so that boards of
    // neighbouring months do not share a seed.
    std::mt19937 chance{uint32_t((now.year() * 12 + now.month()) * 1000 + board)};
    // The seeded generator stands in for the common one until the swap further down. A draw added,
    // removed or moved in between changes the board that a seed gives, and devices with different
    // code would no longer agree.
    std::swap(chance, randomSource());
    using Pair = std::vector<DiceReward>;
    auto boosters = [] {
        // The elements of a braced list are evaluated from left to right, so these two draws keep
        // their order.
        return Pair{*drawOne<DiceReward>({InstaServe, CandyBooster}),
                    *drawOne<DiceReward>({noBurnTimer, instaCookTimer, autoServeTimer})};
    };
    auto money = [] { return Pair{Coin, Diamond}; };
    auto put = [this](DiceReward content) { rewardHolder.push_back({amountOf(content), content, false}); };
    auto putTwo = [&](Pair (*drawPair)()) {
        Pair pair = drawPair();
        MyListSupplement::Shuffle(pair);
        put(pair[0]);
        put(probablityData.resetAfter ? pair[1] : *drawOne(drawPair()));
    };
    rewardHolder.clear();
    // A side has six cells, which puts the keys at 0, 6, 12 and 18 and the gifts at 3, 9, 15 and
    // 21. Four sides make the 24 cells that read insists on.
    for (int side = 0; side < keysNeeded; ++side) {
        put(Key);
        putTwo(boosters);
        put(GiftBox);
        putTwo(money);
    }
    std::swap(chance, randomSource());
    playerCurrentIndex = 0;
    // From here on isLaidOut is true, so this must stay behind the working out of the board's
    // number.
    SPrefs::SetString(DiceEventBoardLastSetDate, now.text());
    MyDB::SETDATA(emptied, board);
    save();
}

int DiceBoard::keyCount() const {
    return int(
        std::ranges::count_if(rewardHolder, [](auto& cell) { return cell.rewardType == Key && cell.isClaimed; }));
}

// ------------------------------------------------------------------ A roll

bool DiceBoard::fits(const RewardObjectStruct& cell, DiceEventProbType kind) const {
    // A claimed cell fits BlankSpace and nothing else, so below this line the cell still has its
    // reward.
    if (kind == BlankSpace || cell.isClaimed) return kind == BlankSpace && cell.isClaimed;
    switch (kind) {
        case CoinPlace: return cell.rewardType == Coin;
        case GemPlace: return cell.rewardType == Diamond;
        case MystryBoxPlace: return cell.rewardType == GiftBox;
        case KeyPlace: return cell.rewardType == Key;
        default: break;
    }
    // Only the two kinds of boosters come this far. Without a row in the table nothing fits them.
    const DiceEventRewardData* entry = probablityData.GetProbReward(kind);
    return entry && std::ranges::count(entry->rewardTypes, cell.rewardType);
}

// Call this once a roll: moveFor also counts the misses.
int DiceBoard::drawMove() {
    return moveFor(probablityData.rewardProbablityList[size_t(probablityData.GetProfobablityIndex())].ProbType);
}

// Of the cells within reach the one with the lowest number is taken, not the nearest.
int DiceBoard::moveFor(DiceEventProbType kind) {
    constexpr int nearest = 3, farthest = 11, shortestBlind = 5, longestBlind = 12;
    auto moveTo = [this](auto&& isWanted) {
        for (int cell = 0; cell < cellCount; ++cell) {
            // Adding cellCount keeps the distance positive across the start. From cell 20, cell 4
            // is 8 away and cell 23 is 3 away; if both are wanted, cell 4 is found first.
            const int move = (cell - playerCurrentIndex + cellCount) % cellCount;
            if (move >= nearest && move <= farthest && isWanted(rewardHolder[size_t(cell)])) return move;
        }
        // Real moves start at 3, so 0 can stand for nothing found.
        return 0;
    };
    const int fitting = moveTo([&](auto& cell) { return fits(cell, kind); });
    // A drawn BlankSpace counts as a miss even when a claimed cell is found for it.
    blankSpacectr = fitting && kind != BlankSpace ? 0 : blankSpacectr + 1;
    if (fitting) return fitting;

    const auto taken = std::ranges::count(rewardHolder, true, &RewardObjectStruct::isClaimed);
    const int anyReward = moveTo([](auto& cell) { return !cell.isClaimed; });
    // With a limit of 3, help comes from the fourth miss in a row on, and only if at least four
    // cells have been claimed. It takes the first unclaimed cell in reach, whatever it holds.
    if (anyReward && taken > probablityData.MaxBlankSpaceCtr && blankSpacectr > probablityData.MaxBlankSpaceCtr) {
        blankSpacectr = 0;
        DebugClass::DebugNormalMessage("MaxBlankSpaceCounter counter arrived ====> " +
                                       std::to_string(anyReward - nearest));
        return anyReward;
    }
    // This move may still end on a reward. The count of misses goes by the kind that was drawn, so
    // it is not reset for that.
    return randomInt(shortestBlind, longestBlind + 1);
}

RewardObjectStruct DiceBoard::advance(int move) {
    playerCurrentIndex = (playerCurrentIndex + move) % cellCount;
    // A copy from before the marking, so its isClaimed tells the caller whether the reward is
    // still to be paid.
    const RewardObjectStruct found = rewardHolder[size_t(playerCurrentIndex)];
    rewardHolder[size_t(playerCurrentIndex)].isClaimed = true;
    save();
    return found;
}

Rewards DiceBoard::drawGift() {
    using R = RewardType;
    const Rewards boosters{{R::CandyBooster, 1},
                           {R::MagicBooster, 1},
                           {R::InstaServe, 1},
                           {R::NoBurnInfinite, boosterMinutes},
                           {R::InstaCookInfinite, boosterMinutes},
                           {R::AutoServeInfinite, boosterMinutes}};
    // A gift has diamonds, coins and exactly one of the six boosters.
    return {{R::Diamond, 2}, {R::Coin, randomInt(50, 101)}, *drawOne(boosters)};
}

// The coins differ from call to call, so a caller that wants to pay what it has shown must keep
// the result.
Rewards DiceBoard::drawGrandChest() {
    using R = RewardType;
    return {{R::Diamond, 5},    {R::Coin, randomInt(100, 201)},
            {R::TwoXCoin, 1},   {R::MagicBooster, 1},
            {R::InstaServe, 1}, {R::NoBurn, 1},
            {R::InstaCook, 1},  {R::AutoServeBooster, 1}};
}
