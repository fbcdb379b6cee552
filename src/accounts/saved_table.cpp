// The rows of the saved values that no single feature owns, or that belong to a storey below this one.
#include "accounts/ledger.h"
#include "accounts/save_merge.h"
#include "core/enum_names.h"
#include "core/save/save_keys.h"
#include "core/time/named_timers.h"

// general() makes a row of kind `device` from each of these, so all() leaves them out and
// SavedKey::ofDevice() lists them.
static constexpr const char* ofDevice[] = {
    // How it sounds, speaks and helps, and where it is
    DBKeys::MusicVolume, DBKeys::SoundVolume, DBKeys::Notification, DBKeys::Hint, DBKeys::MultiLagSelect, "Language",
    "FirstMulti", DBKeys::NotificationAllowedLevel, "isLocalNotificationSet", DBKeys::TwoLetterISORegionName,
    DBKeys::IsTier1Country, DBKeys::AdToggle,
    // What this game has seen to, and in whose name
    "ClockStatus", "lastUpdateVersion", "ReDownloadKey", "BuilupEventUpdateVersion", DBKeys::IsNewFormat,
    DBKeys::UserUniqueIDForDataSave, DBKeys::EmailEntrysForDBDocument, "SavesPutAside",
    // The store may bring them again
    "BankedOrders"};

// These become rows of kind `player`, which all() leaves out too. A name that ends in "_" can
// stand for a numbered family: hasRow("TruckLevels_3") cuts the digits off and finds
// "TruckLevels_".
static constexpr const char* ofPlayer[] = {
    // Who is signed in, what the cloud was told, and how the player stands among those it knows
    "Google", "Apple", "AppleUserId", "Login_UserID", "GuestName", "FBDisplayName", "CurrentUser_TeamID", "TeamIconKey",
    "InboxLivesKey", "SeenTeamRemoval", Ledger::key, Ledger::knownKey, SaveMerge::leftKey, "PendingDataDeletion",
    "CloudPayments", "OwedRewards", "WonUsers_Percentage", "AskTeamMate_TimerGlobalChat",
    // The restaurants' records, which have documents and a merge of their own
    "TruckLevels_", "TruckUpgrades_", "TruckUnlockMissMatchedSuffix",
    // What the makers are told
    "UpdateVersionString", "TC_", "TC_Upgrade_", "AdsOfflineSavedData", "AllAdsOfflineSavedData",
    "AdsOfflineLastSavedLevel", "TestDocEventsDataKey", "All_EventDataKey", "Step_", "Sub_Step_",
    "currentUpgradeCoinKey", "currentUpgradeGemKey", "AdWordEvent", "TotalCoinSpentOnUpgrade",
    "TotalGemsSpentOnUpgrade", "TotalPlayedLevel", "StarCount",
    // The time that is played on this device
    "MinPlayTimeKey", "MaxPlayTimeKey", "LastPlayTimeKey",
    // Clocks, offers and advertisements. Whether lives are unlimited follows from their countdown.
    DBKeys::UnlimitedPlayTime, "GameFailedCounterSpecailOffer", "FullScreenAdsCounter", "LastClickNotificationId",
    // What has opened by itself, and what is new on this day
    "LastAutoOpenDay", "LastAutoOpenDay_Candy", "LastAutoOpenDay_DailyReward", "LastAutoOpenDay_DailyTask",
    "LastAutoOpenDay_Spinner", "ComeBackTutorialShownAtTime",
    // How the game began here
    "FirstCheck", "MoveToDustbinMode", "IsFreshGameInstalled",
    // Of spare parts, and of older games
    "IsRatusDone", "LastOpenStarterPack", "KnownInCloud", "LatestClaims", "Runs"};

// The first table in tables(), so its rows come before those of the features. A row's place in
// here matters as well: it decides whether `always` is set.
static std::vector<SavedKey> general() {
    using enum SavedKey::Kind;
    using enum SavedKey::Type;
    using enum SavedKey::Shown;
    std::vector<SavedKey> table = {
        // Progress
        SavedKey{DBKeys::LastTruckUnlocked, most}.shown(ifGreater, "ReachTruck"),
        {DBKeys::TotalKeysToCollect, most},
        {DBKeys::BoxKeyCounter, most},
        {DBKeys::LastPlayedLevel},
        {DBKeys::LastHighestLevelPlayed, most},
        SavedKey{DBKeys::LastHighestLevelUnlocked, most}.shown(ifGreater, "ReachLevel"),
        {DBKeys::LastHighestLevelCompleted, most},
        {DBKeys::KeysOfLevels, record, text, DBKeys::LastTruckUnlocked},
        {DBKeys::Achievement, most},
        {DBKeys::GameLevelFailCount, most},
        {DBKeys::TimeGapForIntersitalAd, most},

        // Goods
        {DBKeys::LifeStorage, balance},
        {DBKeys::GameTotalCoins, balance},
        {DBKeys::GameTotalDiamonds, balance},
        {DBKeys::NoBurnBoosterStorage, balance},
        {DBKeys::TwoXBoosterStorage, balance},
        {DBKeys::InstaCookBoosterStorage, balance},
        {DBKeys::InstaServeBoosterStorage, balance},
        {DBKeys::CandyBoosterStorage, balance},
        {DBKeys::MagicBoosterStorage, balance},
        {DBKeys::ChancesOutOfTime, balance},
        {DBKeys::ChancesOutOfCustomer, balance},
        {DBKeys::ChancesSpecialConstraint, balance},

        // Bought for good. The jar's size has other names today (rewards/candy).
        {DBKeys::CandyStorageLastPosValue, most},
        {DBKeys::CandyStorageLastAchivedPos, most},
        {DBKeys::CandyLastUpgradeCost, most},
        {DBKeys::PurchaseCounter, most},
        {DBKeys::NoAds_PurchasedKey, most},

        // A day's gifts
        {DBKeys::FirstTimeFreeSpin},
        {DBKeys::DailyRewardStreak, most},
    };
    // Only the rows above get `always`. Whatever is appended after this loop keeps false, so a new
    // row belongs in the first list only if older games want it even while it is absent.
    for (SavedKey& it : table) it.always = true;

    const std::vector<SavedKey> sentOnceSaved = {
        {"LifeTimer", latest, moment},
        SavedKey::startOf("LifeTimer"),
        {DBKeys::AutoServeBoosterStorage, balance},
        {DBKeys::DailyFirst6DaySaved, most},

        // Once for each account
        {DBKeys::IsCollectGoogleReward, most, flag},
        {DBKeys::IsCollectFBReward, most, flag},
        {DBKeys::IsInviteOnce, most},
        {"GetNotificationRewardKey", most},
        {"Is7DaysClainNotificationKey", most},

        // Shown or asked once
        {DBKeys::FirstTimeUnlockedLevel, seen},
        {"FirstTimeShowAdCongratePanel", seen},

        {DBKeys::AllLevelCompleted},
        {DBKeys::AllTruckCompleted},
        SavedKey{DBKeys::StreakCount, balance}.atStake(),
        {SaveMerge::recordKey, seen, flag},
        SavedKey{DBKeys::StreakEnded, latest, moment}.atStake(),
        {DBKeys::MaxStreakCount, most},
        SavedKey{DBKeys::Country, device, text}.shown(ifFilled),
    };
    std::ranges::copy(sentOnceSaved, std::back_inserter(table));
    // Each countdown gets two rows: its end, to which both devices may add, and the moment it was
    // written, by which united() can tell that a clock was ahead.
    for (TimerKeys timer : {TimerKeys::UnlimitedPlayTimeTimer, TimerKeys::NoburnTimer, TimerKeys::InstaCookTimer,
                            TimerKeys::TwoXCoinTimer, TimerKeys::AutoServeTimer}) {
        // The name that nameOf gives is the key in the save. If it changed, a countdown saved
        // under the old name would no longer find its row.
        const std::string name(nameOf(timer));
        table.push_back({name, time, moment});
        table.push_back(SavedKey::startOf(name));
    }
    for (const char* booster : {DBKeys::NoBurnBoosterStorage, DBKeys::TwoXBoosterStorage,
                                DBKeys::InstaCookBoosterStorage, DBKeys::AutoServeBoosterStorage})
        table.push_back({std::string(booster) + "_IsUnlocked", seen});  // its lock was seen to fall off
    for (const char* key : ofDevice) table.push_back({key, device});
    for (const char* key : ofPlayer) table.push_back({key, player});
    return table;
}

// ------------------------------------------------------------------ All rows

static auto& tables() {
    // A static within a function, because SavedKeys objects in other files add to it while the
    // program starts, in no fixed order between files. Whoever comes first creates the list, with
    // general() already at its head.
    static std::vector<std::function<std::vector<SavedKey>()>> all{general};
    return all;
}
SavedKeys::SavedKeys(const std::vector<SavedKey>& rows) {
    // The closure holds its own copy of the rows, as the list that was passed in may be gone by
    // the time rows() asks for it.
    tables().push_back([rows] { return rows; });
}
// Only the function is kept here. It runs at the first call of rows(), when the assets it reads
// can be there.
SavedKeys::SavedKeys(std::function<std::vector<SavedKey>()> inAssets) { tables().push_back(std::move(inAssets)); }

// Put together once, at the first call. A table that is added later is not seen, so neither this
// nor find(), all() or ofDevice() may be called while the program is still starting. Afterwards
// the list doesn't change, which keeps the pointers from find() valid.
const std::vector<SavedKey>& SavedKey::rows() {
    static const std::vector<SavedKey> all = [] {
        std::vector<SavedKey> rows;
        for (const auto& table : tables()) std::ranges::move(table(), std::back_inserter(rows));
        return rows;
    }();
    return all;
}

// These are copies of the rows, so the same value has another address here than in find(). Compare
// by key and not by pointer.
const std::vector<SavedKey>& SavedKey::all() {
    static const std::vector<SavedKey> kept = [] {
        std::vector<SavedKey> rows = SavedKey::rows();
        std::erase_if(rows, [](const SavedKey& it) { return it.kind == device || it.kind == player; });
        return rows;
    }();
    return kept;
}

// Finds exact names only and gives null if there is no row; hasRow() is the one that looks past
// suffixes and numbers.
const SavedKey* SavedKey::find(std::string_view key) {
    static const auto byKey = [] {
        std::map<std::string_view, const SavedKey*> found;
        // The map's keys are views into the strings of rows(), which stay as long as the program.
        // If two rows have the same key, the first is found, while all() and ofDevice() go through
        // both; a key therefore belongs in one table only.
        for (const SavedKey& it : rows()) found.try_emplace(it.key, &it);
        return found;
    }();
    const auto found = byKey.find(key);
    return found == byKey.end() ? nullptr : found->second;
}

// The suffix is what united() looks for when it discounts a moment from a clock that was ahead, so
// such rows should be made here and not by hand.
SavedKey SavedKey::startOf(const std::string& countdown) {
    return {countdown + GlobalTimerScript::_StartTime, latest, moment};
}
// Stamps the cycle on its own copy of the rows, and keeps their order, since the first one tells
// the run.
std::vector<SavedKey> SavedKey::inCycle(const std::string& cycle, std::vector<SavedKey> values, bool isOwnGame) {
    for (SavedKey& it : values) {
        it.cycle = cycle;
        it.isOwnGame = isOwnGame;
    }
    return values;
}

std::vector<std::string> SavedKey::ofDevice() {
    std::vector<std::string> keys;
    for (const SavedKey& it : rows())
        if (it.kind == device) keys.push_back(it.key);
    return keys;
}

// What the save notes beside a value goes with it.
bool SavedKey::hasRow(std::string key) {
    static constexpr const char* digits = "0123456789";
    // The full name is tried before anything is cut, because some rows, such as those from
    // startOf(), end in one of these suffixes themselves.
    if (find(key)) return true;
    // Each suffix is cut at most once and in this order: "LifeTimer_Damaged_Run" comes down to
    // "LifeTimer", but "LifeTimer_Run_Damaged" only to "LifeTimer_Run". OfflinePrefix is looked
    // for at the end as well, whatever its name says.
    for (const std::string_view beside :
         {DBKeys::OfflinePrefix, GlobalTimerScript::_StartTime, SavedKey::ofRun, "_Damaged"})
        if (key.ends_with(beside)) key.resize(key.size() - beside.size());
    if (find(key)) return true;
    // Digits in front go first, then everything from the next digit on: "TruckUpgrades_3_2"
    // becomes "TruckUpgrades_".
    key.erase(0, key.find_first_not_of(digits));
    // Without a digit the search gives npos, which erase() would answer with an exception; min()
    // makes it the end of the text, where nothing is cut.
    key.erase(std::min(key.size(), key.find_first_of(digits)));
    return find(key);
}

// This and the methods below work on a temporary row and hand it on, so that they can be chained
// within a table. Several entries are separated by spaces, as withoutSums() splits them there.
SavedKey SavedKey::adding(std::string entry) && {
    sum = std::move(entry);
    return std::move(*this);
}
SavedKey SavedKey::ending(EndsWith with) && {
    endsWith = with;
    return std::move(*this);
}
SavedKey SavedKey::atStake() && {
    isStake = true;
    return std::move(*this);
}
// A plain function pointer, so a lambda given here can't capture anything. Once it is set,
// united() compares these ends and no longer the beginnings.
SavedKey SavedKey::lastingTo(int64_t (*end)(const std::string& record)) && {
    endOf = end;
    return std::move(*this);
}
// The text has to include the space before the number, since marks() reads the number right where
// this text ends.
SavedKey SavedKey::marking(std::string named) && {
    claims = std::move(named);
    return std::move(*this);
}
// Reads the row's type, which must therefore be set already: a number is shown always, any other
// type once it is saved.
SavedKey SavedKey::shown(std::string as) && {
    return std::move(*this).shown(type == number ? Shown::always : Shown::ifSaved, std::move(as));
}
SavedKey SavedKey::shown(Shown when, std::string as) && {
    inRecord = when;
    field = as.empty() ? key : std::move(as);
    return std::move(*this);
}
