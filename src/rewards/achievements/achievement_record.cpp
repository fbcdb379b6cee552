/*
 * Turns the achievement table and the stored record into live progress, and writes claims back.
 * load() starts from an untouched record, lays the stored flags over it and then takes the amounts
 * from the counters in AchievementStaticClass. An entry's state follows from how many leading
 * tiers are claimed and whether CurrentProgress reaches the next target. A claim goes through
 * claimTier(), which changes the entry, the counter and the save in that order.
 */
#include "rewards/achievements/achievement_record.h"

#include "core/enum_names.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/reward_lists.h"
#include "core/text_sound/localised_text.h"
#include "platform/json.h"
#include "platform/resources.h"

using Store = AchievementStaticClass;

// ------------------------------------------------------------------ The table

static AchievementData readTable() {
    AchievementData table;
    Resources::use("rewards/achievements", [&](const Json& file) {
        for (const Json& row : file) {
            AchievemtCellData cell{memberNamed<Achievements>(row.at("type").get<std::string>()).value(),
                                   row.at("title"),
                                   row.at("text"),
                                   row.at("picture"),
                                   {}};
            for (const Json& tier : row.at("tiers"))
                cell.achievementTargetDatas.push_back({tier.at(0), readRewards(tier.at(1)).front()});
            table.achievemtCellDatas.push_back(std::move(cell));
        }
    });
    return table;
}

// Read at the first call and unchanged afterwards, so pointers into the table, such as the one the
// toast holds, stay valid.
const AchievementData& AchievementData::get() {
    static const AchievementData table = readTable();
    return table;
}

const AchievemtCellData* AchievementData::find(Achievements type) const {
    auto found = std::ranges::find(achievemtCellDatas, type, &AchievemtCellData::type);
    return found == achievemtCellDatas.end() ? nullptr : &*found;
}

// ------------------------------------------------------------------ One achievement

int AchivementProgressData::trophies() const {
    // {true, true, false} gives 2. When no false is found the result is the size, which is what
    // HasAllClaimed() compares with.
    return int(std::find(Claimed.begin(), Claimed.end(), false) - Claimed.begin());
}

const AchievementTargetData& AchivementProgressData::nextTier() const {
    auto& tiers = data().achievementTargetDatas;
    // With three tiers all claimed, trophies() is 3 and is held to index 2. A row of the table
    // needs at least one tier.
    return tiers[std::min(size_t(trophies()), tiers.size() - 1)];
}

AchivementState AchivementProgressData::state() const {
    // Asked first, because nextTier() goes on giving the last tier after all are claimed, and its
    // target would then decide.
    if (HasAllClaimed()) return AchivementState::Claimed;
    return CurrentProgress >= nextTier().AchievedTargetAmount ? AchivementState::Claim : AchivementState::Go;
}

std::string AchivementProgressData::description() const {
    return withValues(words(data().description), {std::to_string(nextTier().AchievedTargetAmount)});
}

void AchivementProgressData::read() {
    counter = Store::GetAmount(type);
    taken = 0;
    // A reached row keeps its value when the counter has fallen: with target 5, progress 6 and
    // counter 1 it stays at 6 and claimable. A larger counter still gets through.
    if (state() != AchivementState::Claim || counter > CurrentProgress) CurrentProgress = counter;
}

void AchivementProgressData::takeTier() {
    // Read before the flag is set, since nextTier() moves on with it.
    const int target = nextTier().AchievedTargetAmount;
    // The running row is charged only if it covers the target itself. Counter 7 and target 5 leave
    // 2; progress 6 kept from an earlier row with counter 1 takes nothing, and progress then falls
    // back to 1 if the next target is 10.
    if (counter - taken >= target) taken += target;
    CurrentProgress -= target;
    Claimed[size_t(trophies())] = true;
    if (state() != AchivementState::Claim) CurrentProgress = counter - taken;
}

// ------------------------------------------------------------------ The record

static AchievementProgressClass fresh() {
    AchievementProgressClass record{GameUtilities::Now().text(), {}};
    for (auto& cell : AchievementData::get().achievemtCellDatas)
        record.achivementProgressDatas.push_back({cell.type, 0, std::vector<bool>(cell.achievementTargetDatas.size())});
    return record;
}

// What the table has gained since is unclaimed; what it has lost is dropped.
AchievementProgressClass AchievementProgressClass::load() {
    Store::LoadDict();
    AchievementProgressClass record = fresh();
    const bool readable = Store::readStored(Store::AchievementDataKey, [&](const Json& stored) {
        record.StartDate = stored.at("StartDate");
        for (const Json& entry : stored.at("achivementProgressDatas")) {
            const auto type = Achievements(entry.at("type").get<int>());
            // of() and data() dereference what they find, so a type that the table lacks must not
            // get past here.
            if (!AchievementData::get().find(type)) continue;
            auto claimed = entry.at("Claimed").get<std::vector<bool>>();
            // {true, true} becomes {true, true, false} when the table now has three tiers.
            claimed.resize(record.of(type).Claimed.size());
            record.of(type).Claimed = claimed;
            record.of(type).CurrentProgress = entry.value("CurrentProgress", 0);
        }
    });
    if (!readable || record.CheckIsAllClaimed()) {
        // Built again, since the reader may have filled part of the record before it failed.
        record = fresh();
        Store::DeleteAllData();
        record.save();
        Store::ClearKeys();
    }
    record.readCounters();
    return record;
}

void AchievementProgressClass::save() const {
    Json entries = Json::array();
    for (auto& entry : achivementProgressDatas)
        entries.push_back(
            {{"type", int(entry.type)}, {"CurrentProgress", entry.CurrentProgress}, {"Claimed", entry.Claimed}});
    SPrefs::SetString(Store::AchievementDataKey,
                      jsonText({{"StartDate", StartDate}, {"achivementProgressDatas", entries}}));
    Store::SaveProgress();
}

void AchievementProgressClass::readCounters() {
    std::ranges::for_each(achivementProgressDatas, &AchivementProgressData::read);
}

void AchievementProgressClass::claimTier(Achievements type) {
    of(type).takeTier();
    Store::TakeOff(type, of(type).taken);
    // Sets `taken` back to 0, so that the next claim doesn't take the same amount off again.
    of(type).read();
    save();
}

bool AchievementProgressClass::CheckIsAllClaimed() const {
    // all_of is true for an empty list, which would count as everything claimed and reset the
    // record on load.
    return !achivementProgressDatas.empty() &&
           std::ranges::all_of(achivementProgressDatas, &AchivementProgressData::HasAllClaimed);
}

AchivementProgressData& AchievementProgressClass::of(Achievements type) {
    return *std::ranges::find(achivementProgressDatas, type, &AchivementProgressData::type);
}

std::vector<Achievements> AchievementProgressClass::sorted() const {
    auto rank = [](const AchivementProgressData& entry) {
        // Ranks below the rest, whose trophies are 0 or more.
        if (entry.HasAllClaimed()) return std::tuple(false, -1, -1.f);
        const float share = float(entry.CurrentProgress) / float(entry.nextTier().AchievedTargetAmount);
        return std::tuple(entry.state() == AchivementState::Claim, entry.trophies(), std::min(share, 1.f));
    };
    // A copy is sorted, because save() writes the entries in the order they have here. Equal ranks
    // keep that order.
    auto entries = achivementProgressDatas;
    std::ranges::stable_sort(entries, std::greater(), rank);
    std::vector<Achievements> order;
    for (auto& entry : entries) order.push_back(entry.type);
    return order;
}
