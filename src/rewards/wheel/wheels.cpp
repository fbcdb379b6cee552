/*
 * Holds the rules of the wheels: their table, the draw with its odds, the daily free spin and the
 * count of bought ones. The table is read once from the resources, and draw() and odds() both work
 * from it. The free spin is kept by a timer and a saved day together. Bought spins wait in one
 * balance per wheel, and a second counter leads to the sure jackpot. Neither kind is used up by
 * the draw: that takes markTaken(), which the panel passes along with the claim.
 */
#include "rewards/wheel/wheels.h"

#include <map>

#include "accounts/runs.h"
#include "accounts/save_merge.h"
#include "accounts/saved_keys.h"
#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/reward_lists.h"
#include "core/time/named_timers.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "rewards/parts/reward_day.h"
#include "shop/purchases.h"

static const std::string cycle = "FreeSpin";
static const SavedKeys saved{[] {
    using enum SavedKey::Kind;
    std::vector<SavedKey> values =
        SavedKey::inCycle(cycle, {{DBKeys::SpinnerTimer, latest, SavedKey::end}, {DBKeys::SpinnerTimerLastClaimDate}});
    // The names must be spelled as nameOf() gives them, since waitingKey() builds its key that
    // way. A new wheel has to be added here too.
    for (std::string wheel : {"Lucky", "Premium", "Diamond", "Booster"})
        for (const char* count : {"SpinnerPendingCount", "SpinnerPurchasedCount"})  // which leads to a sure jackpot
            values.push_back({count + wheel, balance});
    return values;
}()};

// ------------------------------------------------------------------ The table

static std::map<SpinnerType, SpinWheelData> readWheels() {
    std::map<SpinnerType, SpinWheelData> wheels;
    Resources::use("rewards/wheels", [&](const Json& file) {
        for (auto& [name, row] : file.items()) {
            // A missing text or picture throws, while a missing product is allowed and makes the
            // wheel a free one.
            SpinWheelData wheel{memberNamed<SpinnerType>(name).value(),
                                {},
                                row.at("title"),
                                row.at("rewards_title"),
                                row.at("odds_title"),
                                row.at("colour"),
                                row.at("picture"),
                                row.at("first_picture"),
                                row.value("product", "")};
            for (size_t slot = 0; slot < wheel.rewardData.size(); ++slot) {
                const Json& entry = row.at("slots").at(slot);
                // An entry is a percentage followed by its rewards, of which the first is used.
                // The percentage is held within 0 to 100.
                wheel.rewardData[slot] = {readRewards(entry.at(1)).front(), std::clamp(entry.at(0).get<int>(), 0, 100)};
            }
            wheels[wheel.type] = std::move(wheel);
        }
    });
    return wheels;
}

const SpinWheelData& SpinWheelData::of(SpinnerType type) {
    // Read at the first call and kept, so references handed out stay valid.
    static const auto wheels = readWheels();
    // A wheel missing from the file is replaced by the lucky one, whose `type` then says Lucky.
    // The file must have that one, or at() throws.
    return wheels.at(wheels.contains(type) ? type : SpinnerType::Lucky);
}

// ------------------------------------------------------------------ The draw

// It ends: even a slot of 0 percent passes one trial in a hundred.
int SpinWheelData::draw() const {
    // Slots are tried from the last to the first, each with its own trial, until one passes; then
    // the round starts over. A slot's real chance therefore depends on those tried before it.
    while (true)
        for (int slot = slots - 1; slot >= 0; --slot) {
            // Numbers run from 0 to 99 and an equal one passes: a slot of 20 passes on 0 to 20, 21
            // times in 100. From 99 up it passes each time.
            if (rewardData[size_t(slot)].probability < randomInt(0, 100)) continue;
            // The jackpot needs a coin's toss on top, and only on the premium wheel. Elsewhere it
            // comes solely from the sure spins.
            if (slot != JackpotID || (type == SpinnerType::Premium && randomFloat(0, 1) < .5f)) return slot;
        }
}

double SpinWheelData::chanceOfTrial(int slot) const {
    // The same rule as in draw(), as a share; a change to one needs the other.
    const double passes = std::min(rewardData[size_t(slot)].probability + 1, 100) / 100.;
    return slot != JackpotID ? passes : type == SpinnerType::Premium ? passes / 2 : 0;
}

std::array<double, SpinWheelData::slots> SpinWheelData::odds() const {
    std::array<double, slots> shares{};
    // The part of a round that reaches the next slot. With two trials of .21 and .5 the shares are
    // .21 and .79 * .5 = .395, and .395 stays undecided.
    double undecided = 1;
    for (int slot = slots - 1; slot >= 0; --slot) {
        shares[size_t(slot)] = undecided * chanceOfTrial(slot);
        undecided -= shares[size_t(slot)];
    }
    // In that example both are divided by .605, giving about .347 and .653, which add up to 1.
    for (double& share : shares) share /= 1 - undecided;  // what a round leaves undecided goes the same way again
    return shares;
}

// ------------------------------------------------------------------ The free spin

// The saved day has no year; the timer that was set with it knows whether it is this one's.
bool FreeSpin::CheckLastClaimDateIsCurrentDate() {
    // Day 45 of last year was written some 365 days ago, beyond the 300, so it doesn't count as
    // today. If no time of writing is known, the day counts as this year's and the spin stays
    // taken.
    return SPrefs::GetInt(DBKeys::SpinnerTimerLastClaimDate) == rewardDay().dayOfYear() &&
           GlobalTimerScript::writtenAt(DBKeys::SpinnerTimer).value_or(GameUtilities::Now()) >
               GameUtilities::Now() - TimeSpan::days(300);
}

bool FreeSpin::IsFreeSpinAvailable() {
    Runs::goOn(cycle);
    // Timer and day must both agree, so either one alone still holds the spin back.
    return !GameUtilities::IsTimeMisMatched() && GlobalTimerScript::GetTimer(DBKeys::SpinnerTimer).expired &&
           !CheckLastClaimDateIsCurrentDate();
}

TimeSpan FreeSpin::timeLeft() {
    // The longer of the two waits, to match IsFreeSpinAvailable(); nothing when neither holds.
    return std::max(GlobalTimerScript::GetRemainningTime(DBKeys::SpinnerTimer),
                    CheckLastClaimDateIsCurrentDate() ? untilNextRewardDay() : TimeSpan());
}

void FreeSpin::markTaken() {
    // Runs to the next reward day, not for 24 hours, so a late spin doesn't push back tomorrow's.
    GlobalTimerScript::SetTimer(DBKeys::SpinnerTimer, rewardDay() + TimeSpan::days(1));
    SPrefs::SetInt(DBKeys::SpinnerTimerLastClaimDate, rewardDay().dayOfYear());
    SPrefs::SetInt(FirstTimeFreeSpin, 1);
}

// ------------------------------------------------------------------ Bought spins

static std::string waitingKey(SpinnerType wheel) { return "SpinnerPendingCount" + std::string(nameOf(wheel)); }
static std::string counterKey(SpinnerType wheel) { return DBKeys::SpinnerPurchasedCount + std::string(nameOf(wheel)); }

void PaidSpins::add(SpinnerType wheel, int spins) { MyDB::ChangeBalance(waitingKey(wheel), spins); }

static void grantSpins(Bought& bought) {
    // The product tells the wheel, so the table's products must differ or one purchase would fill
    // two wheels.
    for (SpinnerType wheel : PaidSpins::wheels)
        if (SpinWheelData::of(wheel).product == bought.product) PaidSpins::add(wheel, bought.quantity);
}
static const GrantDefinition spins{"brisolo.spin.", grantSpins};

std::optional<SpinnerType> PaidSpins::nextWaiting() {
    // All spins waiting on one wheel go before those of the next in the list.
    for (SpinnerType wheel : wheels)
        if (SPrefs::GetInt(waitingKey(wheel)) > 0) return wheel;
    return {};
}

int PaidSpins::GetCounterForPurchaseSpin(SpinnerType wheel) { return SPrefs::GetInt(counterKey(wheel)); }
bool PaidSpins::isJackpotSure(SpinnerType wheel) {
    // The spin about to be made is counted in. With a limit of 5, a counter of 4 makes it sure.
    return GetCounterForPurchaseSpin(wheel) + 1 >= give100ChanceOfJackPot;
}

ClaimName PaidSpins::claimName(SpinnerType wheel) { return SaveMerge::claimName(waitingKey(wheel)); }

void PaidSpins::markTaken(SpinnerType wheel) {
    add(wheel, -1);
    // The counter follows spins, not wins: a jackpot drawn by luck doesn't reset it. With a limit
    // of 5 it goes 0, 1, 2, 3, 4 and back to 0.
    SPrefs::SetInt(counterKey(wheel), isJackpotSure(wheel) ? 0 : GetCounterForPurchaseSpin(wheel) + 1);
}
