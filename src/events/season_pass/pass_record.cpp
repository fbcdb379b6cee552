/*
 * Keeps the record of each pass in the save: the season it is in, the seasons bought, the rewards
 * collected and, under a key of its own, the number of keys. Seasons come from the calendar, and a
 * season's id carries its end, so the season can be found again from the saved text. A record is
 * loaded, changed and written back with SaveData(), which also works out again whether the present
 * season is bought. The static objects register the saved keys, the limit of lives and the
 * purchase of passes with the rest of the game.
 */
#include "events/season_pass/pass_record.h"

#include <climits>

#include "accounts/saved_keys.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/questions.h"
#include "core/time/calendar.h"
#include "core/time/saved_moment.h"
#include "platform/json.h"
#include "shop/purchases.h"

JSON_FIELDS(SeasonPassPlayerData, currentActiveSeasonPassID, purchasedSeasonPassIDs, collectedRewardsIDs,
            isSeasonPassPurchased)

// ------------------------------------------------------------------ Seasons

static Season seasonInMonthOf(DateTime day) {
    const CalendarRow* row = inCalendar("SeasonPass");
    // Without a row in the calendar the season fills the whole month.
    const DayRange days = row ? row->runIn(day) : DayRange{1, daysInMonth(day.year(), day.month())};
    const DateTime month = DateTime::of(day.year(), day.month(), 1);
    // The days count from 1 and the last one belongs to the season, while `end` is the midnight
    // after it. Days 1 to 30 of April end at the start of 1 May.
    return {month + TimeSpan::days(days.x - 1), month + TimeSpan::days(days.y)};
}

Season Season::latestBy(DateTime moment) {
    const Season season = seasonInMonthOf(moment);
    // Taking away the day of the month leads to the last day of the month before: 5 May less 5
    // days is 30 April. That season may be over already, which isOver() tells.
    return season.start <= moment ? season : seasonInMonthOf(moment - TimeSpan::days(moment.day()));
}

std::optional<Season> Season::of(std::string_view seasonId) {
    const size_t open = seasonId.find('#'), close = seasonId.rfind('#');
    // Equal when the id has a single '#' and also when it has none, as both searches then give
    // npos.
    if (open == close) return {};
    try {
        const DateTime end = DateTime::parse(seasonId.substr(open + 1, close - open - 1));
        // The end may be the first moment of the next month, so a day is taken off to look in the
        // right one. Only the start comes from the calendar; the end stays as the id has it.
        return Season{seasonInMonthOf(end - TimeSpan::days(1)).start, end};
    } catch (const std::invalid_argument&) { return {}; }
}

bool Season::isOver() const { return GameUtilities::Now() >= end; }

std::optional<Season> SeasonPassPlayerData::presentSeason() const {
    // A clock that cannot be relied on must not move the player to another season, so the saved
    // one holds. There is none if its id cannot be read.
    if (GameUtilities::IsTimeMisMatched()) return Season::of(currentActiveSeasonPassID);
    return Season::latestBy(GameUtilities::Now());
}

// ------------------------------------------------------------------ The record

static constexpr char separator = '$';

static std::vector<std::string> readList(const std::string& key) {
    const std::string text = SPrefs::GetString(key);
    std::vector<std::string> entries;
    for (auto entry : std::views::split(text, separator)) entries.emplace_back(entry.begin(), entry.end());
    return entries;
}

static void saveList(const std::string& key, const std::vector<std::string>& entries) {
    std::string text;
    for (const std::string& entry : entries) text += entry + separator;
    // A separator left at the end would come back from readList() as an extra empty entry.
    if (!text.empty()) text.pop_back();
    SPrefs::SetString(key, text);
}

static bool holds(const std::vector<std::string>& list, const std::string& id) {
    return std::ranges::find(list, id) != list.end();
}

// A damaged id begins no new season. When its own began is saved, too.
static std::string savedSeasonId(const SeasonPassData& pass) {
    const std::string key = DBKeys::seasonPassActiveID + pass.seasonPassID, id = SPrefs::GetString(key);
    // An id that can be read stays, even if its season is over. One that was never saved stays
    // empty, and with a mismatched clock nothing is repaired.
    if (Season::of(id) || !SPrefs::HasKey(key) || GameUtilities::IsTimeMisMatched()) return id;
    const auto start = savedMoment(DBKeys::seasonPassStartTime + pass.seasonPassID);
    // The season is found again from its saved start, or from the present when that is lost, too.
    SPrefs::SetString(key, Season::latestBy(start.value_or(GameUtilities::Now())).idFor(pass));
    return SPrefs::GetString(key);
}

SeasonPassPlayerData SeasonPassPlayerData::load(const SeasonPassData& pass) {
    SeasonPassPlayerData record{savedSeasonId(pass), readList(DBKeys::seasonPassPurchaseIDs + pass.seasonPassID),
                                readList(DBKeys::seasonPassCollectedRewardsIDs + pass.seasonPassID)};
    // Derived from the list and not read from the save, so the two cannot disagree.
    record.isSeasonPassPurchased = holds(record.purchasedSeasonPassIDs, record.currentActiveSeasonPassID);
    return record;
}

void SeasonPassPlayerData::SaveData(const SeasonPassData& pass) {
    isSeasonPassPurchased = holds(purchasedSeasonPassIDs, currentActiveSeasonPassID);
    SPrefs::SetString(DBKeys::seasonPassActiveID + pass.seasonPassID, currentActiveSeasonPassID);
    saveList(DBKeys::seasonPassPurchaseIDs + pass.seasonPassID, purchasedSeasonPassIDs);
    saveList(DBKeys::seasonPassCollectedRewardsIDs + pass.seasonPassID, collectedRewardsIDs);
    // The whole record once more, under one key for all passes: it holds the pass saved last.
    // load() reads the separate entries above.
    SPrefs::SetString(DBKeys::SeasonPassDataKey, jsonText(*this));
}

static std::string keyCountKey(const SeasonPassData& pass) {
    return DBKeys::seasonPassCollectedKeyCount + pass.seasonPassID;
}

bool SeasonPassPlayerData::hasCollected(const std::string& id) const { return holds(collectedRewardsIDs, id); }

void SeasonPassPlayerData::beginSeason(const SeasonPassData& pass, Season season) {
    currentActiveSeasonPassID = season.idFor(pass);
    // The purchases are kept, because each names its season and so does not count for the new one.
    collectedRewardsIDs.clear();
    MyDB::SETDATA(keyCountKey(pass), 0);
    SaveData(pass);
}

int SeasonPassPlayerData::keys(const SeasonPassData& pass) {
    constexpr int most = 1'000'000;  // nobody wins so many; what the chest holds for them can still be counted
    return std::clamp(SPrefs::GetInt(keyCountKey(pass)), 0, most);
}

void SeasonPassPlayerData::countWin() {
    constexpr const char* passes[] = {DBKeys::CookPass, DBKeys::HalloweenPass, DBKeys::GemPass};
    const auto season = Season::of(SPrefs::GetString(DBKeys::seasonPassActiveID + DBKeys::CookPass));
    // Between seasons a win adds no key and is counted apart. If the id cannot be read, the win
    // counts as in a running season.
    if (season && season->isOver()) return MyDB::Count(DBKeys::seasonPasseslevelPlayCount);
    int keys = 0;  // all have the same number; when one is damaged, the others know it
    for (const char* pass : passes) keys = std::max(keys, SPrefs::GetInt(DBKeys::seasonPassCollectedKeyCount + pass));
    // All get the highest count plus one: 4, 4 and 0 become 5 each. The limit keeps the sum from
    // overflowing, so a count at INT_MAX stays there.
    for (const char* pass : passes)
        MyDB::SETDATA(DBKeys::seasonPassCollectedKeyCount + pass, std::min(keys, INT_MAX - 1) + 1);
}

void SeasonPassPlayerData::addKeys(const SeasonPassData& pass, int keys) { MyDB::Count(keyCountKey(pass), keys); }

// ------------------------------------------------------------------ A purchase

static std::string owedTeamGiftKey(const std::string& passId) { return "seasonPassTeamGiftOwed" + passId; }
// Listed by hand, while grantPass() writes such a key for whichever pass is bought: a new pass
// needs its entry here.
static const SavedKeys owed{{{owedTeamGiftKey(DBKeys::CookPass), SavedKey::player},
                             {owedTeamGiftKey(DBKeys::GemPass), SavedKey::player},
                             {owedTeamGiftKey(DBKeys::HalloweenPass), SavedKey::player}}};

// The presence of the key is what counts and not its value, which is why forgetting deletes it.
bool SeasonPassPlayerData::owesTeamGift(const std::string& passId) { return SPrefs::HasKey(owedTeamGiftKey(passId)); }
void SeasonPassPlayerData::forgetTeamGift(const std::string& passId) { SPrefs::DeleteKey(owedTeamGiftKey(passId)); }

// A payment that comes through after its season has ended counts for the one that has begun.
static void grantPass(const SeasonPassData& pass, Bought& bought) {
    auto record = SeasonPassPlayerData::load(pass);
    // Without a present season, when the clock is mismatched and the saved id is damaged, the
    // clock's season is taken after all, so that the payment is not left without one.
    const std::string season = record.presentSeason().value_or(Season::latestBy(GameUtilities::Now())).idFor(pass);
    // A season is listed once, even if its purchase is granted again.
    if (!holds(record.purchasedSeasonPassIDs, season)) record.purchasedSeasonPassIDs.push_back(season);
    record.collectedRewardsIDs.push_back(season + "0PURCHASED");  // the first bought reward is among the goods
    record.SaveData(pass);
    SPrefs::SetBool(owedTeamGiftKey(pass.seasonPassID), true);
    // Only fills the storage up: a player who has more lives keeps them, and a pass with 0 adds
    // none.
    if (SPrefs::GetInt(DBKeys::LifeStorage) < pass.passPurchaseMaxLifeCount)
        MyDB::SETDATA(DBKeys::LifeStorage, pass.passPurchaseMaxLifeCount);
    // Handed to the caller through `bought`; the rewards are not paid out here.
    std::ranges::copy(pass.purchaseGoods(), std::back_inserter(bought.goods));
}

// Wherever the player is: a level gives its life back, too.
static int mostLives() {
    constexpr int usualLives = 5;
    // The files are read at the first question and kept, while the record below is loaded each
    // time, so a purchase or the end of a season counts at once.
    static const auto passes = SeasonPassDataContainerSO::load();
    if (!passes) return usualLives;
    const SeasonPassData& pass = passes->defaultPass;  // the others hold no more
    const auto record = SeasonPassPlayerData::load(pass);
    const auto season = Season::of(record.currentActiveSeasonPassID);
    const bool holds = record.isSeasonPassPurchased && season && !season->isOver();
    // A pass can raise the limit but not lower it: 8 gives 8, and 0 or 3 leaves 5.
    return holds ? std::max(usualLives, pass.passPurchaseMaxLifeCount) : usualLives;
}
static const Answering lives{Questions::mostLives, mostLives};

static std::vector<SeasonPassData> soldAs(const std::string& product) {
    auto passes = SeasonPassDataContainerSO::load().value();
    passes.named.push_back(passes.defaultPass);
    // Of the series only the running pass can be bought, so the product of another one finds
    // nothing here. The list is a fresh copy from load() and may be changed freely.
    passes.named.push_back(passes.GetCurrentSeasonPassData());
    std::erase_if(passes.named, [&](const SeasonPassData& pass) { return pass.product() != product; });
    return passes.named;
}

static void grant(Bought& bought) {
    for (const SeasonPassData& pass : soldAs(bought.product)) grantPass(pass, bought);
}

static bool holdsPass(const std::string& product) {
    return std::ranges::any_of(soldAs(product), [](const SeasonPassData& pass) {
        const auto record = SeasonPassPlayerData::load(pass);
        // Only the present season counts, so a pass bought last season can be bought again.
        const auto season = record.presentSeason();
        return season && holds(record.purchasedSeasonPassIDs, season->idFor(pass));
    });
}
// Each product begins with this prefix and ends with the id of its pass, so one definition serves
// them all.
static const GrantDefinition purchase{std::string(SeasonPassDataContainerSO::products), grant, holdsPass};
