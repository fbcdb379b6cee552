/*
 * Puts a typed layer over the save: single values, counters that can't overflow, rewards and
 * timers. A reward goes either to a timer, as minutes, or to a counter; coins, diamonds and
 * boosters pass through ChangeBalance, Count and SETDATA, where listeners hear of the change
 * before it is stored. The component at the end sets up a new player's save, and does so again
 * when the user's data is deleted.
 */
#include "core/save/save_store.h"

#include <charconv>
#include <climits>
#include <cmath>

#include "core/enum_names.h"
#include "core/save/secure_store.h"
#include "core/services/cloud_start.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/services/utilities.h"
#include "core/state/boosters.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/restaurant_numbering.h"
#include "core/state/reward.h"
#include "core/state/sign_in_state.h"
#include "core/time/named_timers.h"
#include "core/time/saved_moment.h"
#include "core/time/stored_countdown.h"
#include "platform/app.h"

// ------------------------------------------------------------------ Values

int MyDB::GetIntData(std::string_view key) { return SPrefs::GetInt(key); }
std::string MyDB::GetStringData(std::string_view key) { return SPrefs::GetString(key); }
float MyDB::GetFloatData(std::string_view key) { return SPrefs::GetFloat(key); }

void MyDB::RaiseBalanceChanceEvent(std::string_view key, int oldValue, int newValue) {
    if (OnGameBalanceChanceEvent.empty()) return;
    // From INT_MIN to INT_MAX the difference is 4,294,967,295, beyond an int; listeners get
    // INT_MAX then.
    const int64_t amount = std::abs(int64_t(newValue) - oldValue);  // from a damaged value it may be any
    OnGameBalanceChanceEvent({oldValue < newValue, int(std::min<int64_t>(amount, INT_MAX)), std::string(key)});
}

static double number(const SavedValue& value) {
    if (auto whole = std::get_if<int>(&value)) return *whole;
    if (auto real = std::get_if<double>(&value)) return *real;
    return std::stod(std::get<std::string>(value));
}
static std::string text(const SavedValue& value) {
    if (auto words = std::get_if<std::string>(&value)) return *words;
    if (auto whole = std::get_if<int>(&value)) return std::to_string(*whole);
    char digits[32];
    // Narrowed to float first, so that to_chars gives the shortest text for it: 0.1 becomes 0.1,
    // whatever the locale.
    return {digits, std::to_chars(digits, digits + sizeof digits, float(std::get<double>(value))).ptr};
}

void MyDB::SETDATA(std::string_view key, const SavedValue& value, GetTypeClass::Type type) {
    if (type == GetTypeClass::StringType) return SPrefs::SetString(key, text(value));
    if (type == GetTypeClass::FloatType) return SPrefs::SetFloat(key, float(number(value)));
    int whole = int(std::lrint(number(value)));  // halves to the even neighbour
    // Must precede SetInt, as the old value is read from the save; a listener that reads the key
    // still gets the old one.
    RaiseBalanceChanceEvent(key, SPrefs::GetInt(key), whole);
    SPrefs::SetInt(key, whole);
}

void MyDB::Count(std::string_view key, int more) {
    SETDATA(key, int(std::clamp<int64_t>(int64_t(GetIntData(key)) + more, INT_MIN, INT_MAX)));
}

// Adds up what is changed while the cloud can't be reached; one of the three conditions is enough.
// The amount counts what was taken, so a gain comes in as a negative number.
void OfflineDeductionForDB::DeductOffline(std::string_view key, int amount) {
    if (!SignInState::IsLoggedIn || isOffline() || !FirebaseCommonInitilizer::IsFirebaseInitialized)
        MyDB::Count(std::string(key) + DBKeys::OfflinePrefix, amount);
}

void MyDB::ChangeBalance(std::string_view key, int change) {
    Count(key, change);
    OfflineDeductionForDB::DeductOffline(key, -change);
}

// ------------------------------------------------------------------ Rewards

// Where a kind of reward is counted. Cards and dishes count only while their event runs, and only on this device.
struct Balance {
    std::string key;
    const char* event = nullptr;
};
static Balance balanceOf(RewardType type) {
    // find also answers for a booster's timed reward, which has no counter, so the kind of match
    // is checked.
    if (auto* booster = BoosterKind::find(type); booster && booster->reward == type) return {booster->storageKey};
    switch (type) {
        case RewardType::Coin: return {DBKeys::GameTotalCoins};
        case RewardType::Diamond: return {DBKeys::GameTotalDiamonds};
        case RewardType::BronzeCard:
        case RewardType::SilverCard:
        case RewardType::GoldCard:
        case RewardType::PinkCard:
            // The number is the distance from BronzeCard in RewardType, so the order of that enum
            // fixes the stored keys; the same holds for the dishes.
            return {DBKeys::ChefDeliveryCard + std::to_string(int(type) - int(RewardType::BronzeCard)),
                    DBKeys::IsCurretlyRunningEventChefDelivery};
        case RewardType::Dish1:
        case RewardType::Dish2:
        case RewardType::Dish3:
        case RewardType::Dish4:
            return {DBKeys::SignatureDishCurrentTask + std::to_string(int(type) - int(RewardType::Dish1)),
                    DBKeys::IsCurretlyRunningSignatureEvent};
        default: return {};
    }
}

static std::optional<TimerKeys> timerOf(RewardType type) {
    if (type == RewardType::InfiniteHeartTime) return TimerKeys::UnlimitedPlayTimeTimer;
    auto* booster = BoosterKind::find(type);
    return booster && booster->timedReward == type ? booster->timer : std::nullopt;
}

int MyDB::GetRewardData(RewardType type) {
    Balance balance = balanceOf(type);
    return balance.key.empty() ? 0 : SPrefs::GetInt(balance.key);
}

// Gives nothing while IsTimeMisMatched holds; SavePaidReward doesn't ask.
void MyDB::SaveRewardData(RewardType type, int amount) {
    if (!GameUtilities::IsTimeMisMatched()) SavePaidReward(type, amount);
}

void MyDB::SavePaidReward(RewardType type, int amount) {
    // For a timed reward the amount is in minutes. It leaves here, before the counters, as it has
    // no key there.
    if (auto timer = timerOf(type)) return AddInTimer(nameOf(*timer), amount, true);
    Balance balance = balanceOf(type);
    if (balance.key.empty() || (balance.event && !SPrefs::HasKey(balance.event))) return;
    if (balance.event)
        Count(balance.key, amount);
    else
        ChangeBalance(balance.key, amount);
    if (type == RewardType::Diamond)
        DebugClass::DebugMessageWithColor("SaveRewardData: Diamond," + std::to_string(amount), "yellow");
}

// ------------------------------------------------------------------ Stored timers

bool MyDB::IsTimerExpired(std::string_view timer) { return GlobalTimerScript::GetRemainningTime(timer).ticks <= 0; }

// A running timer is extended from its end, an expired one from now: 10 minutes left and 30 more
// make 40. The end never lies further ahead than the longest time allowed, counted from now.
void MyDB::AddInTimer(std::string_view timer, int minutes, bool notify) {
    const DateTime now = GameUtilities::Now(),
                   longest = now + TimeSpan::minutes(EventButtonTimer::maxMinutesAllowedInReward);
    const DateTime end = IsTimerExpired(timer) ? now : savedMoment(timer).value_or(now);
    GlobalTimerScript::write(timer, std::min(end + TimeSpan::minutes(minutes), longest).text());
    if (notify) EventButtonTimer::UpdateTimer(std::string(timer));
}

std::string MyDB::GetInfLifeTime() {
    const TimeSpan left = GlobalTimerScript::GetRemainningTime(nameOf(TimerKeys::UnlimitedPlayTimeTimer));
    // 12.6 minutes give " 13 min" with a leading blank; the text is empty once the timer has run
    // out.
    return left.ticks > 0 ? " " + std::to_string(std::lrint(float(left.inMinutes()))) + " min" : "";
}

// ------------------------------------------------------------------ The component

MyDB::MyDB() : onlyTimers{RewardType::InfiniteHeartTime} {
    // Dereferenced without a test, so a kind in beforeLevel has to have a timed reward.
    for (const BoosterKind& booster : BoosterKind::beforeLevel()) onlyTimers.push_back(*booster.timedReward);
}

void MyDB::onWake() {
    // Leaves the save empty, without a newcomer's goods: IsFreshGameInstalled is gone as well, so
    // a start without this flag runs ResetDatabase.
    if (IsResetDatabase) {
        SPrefs::DeleteAll();
        GameDelegates::onSaveEmptied();
        return App::quit();
    }
    // A second component removes itself before it can listen, or the deletion would be carried out
    // twice.
    if (instance != this) return node().destroy();
    Scenes::keep(node());
    if (!SPrefs::HasKey(DBKeys::IsFreshGameInstalled)) ResetDatabase();
    listening_.add(GameDelegates::deleteUserDataInvoke, ResetDatabase);
}

// Read by both ResetDatabase and newcomersGoods, so the two can't disagree.
static constexpr std::pair<const char*, int> firstGoods[] = {
    {DBKeys::GameTotalCoins, 800},         {DBKeys::GameTotalDiamonds, 50},   {DBKeys::LifeStorage, 5},
    {DBKeys::TwoXBoosterStorage, 0},       {DBKeys::NoBurnBoosterStorage, 0}, {DBKeys::InstaCookBoosterStorage, 0},
    {DBKeys::InstaServeBoosterStorage, 3}, {DBKeys::CandyBoosterStorage, 0},  {DBKeys::MagicBoosterStorage, 3},
    {DBKeys::ChancesOutOfCustomer, 3},     {DBKeys::ChancesOutOfTime, 3},     {DBKeys::ChancesSpecialConstraint, 3}};
int MyDB::newcomersGoods(std::string_view key) {
    const auto found = std::ranges::find(firstGoods, key, [](auto& it) { return std::string_view(it.first); });
    return found == std::end(firstGoods) ? 0 : found->second;
}

void MyDB::ResetDatabase() {
    // Comes before all else, as it would wipe what is written below. Listeners are told while the
    // save is still empty.
    SPrefs::DeleteAll();
    GameDelegates::onSaveEmptied();
    for (auto& [key, amount] : firstGoods) SETDATA(key, amount);
    SETDATA(DBKeys::LastTruckUnlocked, 1);
    SETDATA(DBKeys::LastHighestLevelUnlocked, 1);
    // The type is given, or 1.0 would be stored as an int.
    SETDATA(DBKeys::MusicVolume, 1.0, GetTypeClass::FloatType);
    SETDATA(DBKeys::SoundVolume, 1.0, GetTypeClass::FloatType);
    SETDATA(DBKeys::LastPlayedLevel, 1);
    SETDATA(DBKeys::BoxKeyCounter, 0);
    SETDATA(DBKeys::TotalKeysToCollect, TrucksLevelMaintain::FirstTruckLevelsEnd());
    SETDATA(DBKeys::MoveToDustbinMode, 2);
    SETDATA(DBKeys::IsFreshGameInstalled, 0);
    SETDATA(DBKeys::MultiLagSelect, StaticMethods::GetApplicationCurrentLanguage_ID());
    SETDATA(DBKeys::GameFailedCounterSpecailOffer, 11);
}
