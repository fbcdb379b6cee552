/*
 * Keeps the VIP pass as one JSON record in the save and works out from it, at each question, which
 * kind runs, when it ends and whether today's rewards are due. A purchase, a collected day and a
 * corrected date all go through save, which also brings the IsVIP flag into line and tells the
 * listeners. The flag is more than a copy: bought() relies on it when the clock is in doubt.
 * CheckForVIPOfferTimeOver has to be called from outside now and then, or the flag stays on after
 * the pass has ended.
 */
#include "shop/offers/vip_pass.h"

#include "accounts/runs.h"
#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/state/reward_lists.h"
#include "core/time/saved_moment.h"
#include "core/time/server_clock.h"
#include "platform/json.h"
#include "shop/parts.h"
#include "shop/purchases.h"
#include "team_cloud/users/user_manager.h"

JSON_FIELDS(VIPOfferData, offerType, product, Name, picture, unlockAtLevel, offerLastDays, autoOpenPopUpInMinutes)

namespace {
struct VIPOfferPlayerData {
    std::string OfferType, VIPOfferPurchaseDay, lastDailyRewardCollectedDayTime;
};
JSON_FIELDS(VIPOfferPlayerData, OfferType, VIPOfferPurchaseDay, lastDailyRewardCollectedDayTime)
}  // namespace

// An empty one for what can't be read.
static VIPOfferPlayerData read(const std::string& text) {
    if (text.empty()) return {};
    try {
        auto pass = parseJson(text).get<VIPOfferPlayerData>();
        // Both dates are parsed here only so that a malformed one fails inside the try. endOf and
        // CanCollectTodayReward parse them again without a guard.
        for (const std::string& time : {pass.VIPOfferPurchaseDay, pass.lastDailyRewardCollectedDayTime})
            if (!time.empty()) DateTime::parse(time);
        return pass;
    } catch (const std::exception&) { return {}; }
}
static VIPOfferPlayerData record() { return read(SPrefs::GetString(DBKeys::vipOfferPlayerDataKeyNew)); }

// The order matters: IsVIPOfferPurchased works from the saved record, so that is written first,
// and the listeners come last, when record and flag agree.
static void save(const VIPOfferPlayerData& pass) {
    MyDB::SETDATA(DBKeys::vipOfferPlayerDataKeyNew, jsonText(pass), GetTypeClass::StringType);
    SPrefs::SetBool(DBKeys::IsVIP, VIPOfferManager::IsVIPOfferPurchased());
    UserManager::UpdatedUserIfRequire();
    VIPOfferManager::RaiseOnVIPOfferEventStateChanged();
}

const std::vector<VIPOfferData>& VIPOfferManager::VIPOfferDataList() {
    // Read once, at the first call, and kept until the program ends. kindOf hands out pointers
    // into this list and the popups hold references to its elements, so it must not change
    // afterwards.
    static const auto kinds = [] {
        std::vector<VIPOfferData> read;
        readShopData("offers", "vip", [&](const Json& list) {
            for (const Json& kind : list)
                read.emplace_back(kind.get<VIPOfferData>()).dailyRewards = readRewards(kind.at("dailyRewards"));
        });
        return read;
    }();
    return kinds;
}

// Null without a purchase day, and also when the saved type is no longer in the list.
static const VIPOfferData* kindOf(const VIPOfferPlayerData& pass) {
    auto& kinds = VIPOfferManager::VIPOfferDataList();
    auto kind = std::ranges::find(kinds, pass.OfferType, &VIPOfferData::offerType);
    return pass.VIPOfferPurchaseDay.empty() || kind == kinds.end() ? nullptr : &*kind;
}
// Counts from the midnight before the purchase: a one-day pass bought on 3 March at 18:00 ends on
// 4 March at 0:00, a seven-day one on 10 March at 0:00.
static DateTime endOf(const VIPOfferPlayerData& pass) {
    const VIPOfferData* kind = kindOf(pass);
    return kind ? DateTime::parse(pass.VIPOfferPurchaseDay).date() + TimeSpan::days(kind->offerLastDays) : DateTime{};
}
static const SavedKeys savedPass{{SavedKey{DBKeys::vipOfferPlayerDataKeyNew, SavedKey::record, SavedKey::text}
                                      .lastingTo([](const std::string& text) { return endOf(read(text)).ticks; })
                                      .shown(SavedKey::Shown::ifFilled)}};

// Each day pays once, also those before one that a date that was ahead has shown.
static const std::string cycle = "VipDay";
static constexpr const char* collectedKey = "VipDayCollected";
static const SavedKeys savedDay{SavedKey::inCycle(cycle, {{collectedKey, SavedKey::latest, SavedKey::moment}})};

// A clock that can't be trusted takes no pass away, and the record stays: the date may have been wrong, or another
// device has a new pass by now.
const VIPOfferData* VIPOfferManager::bought() {
    // Only a mismatched clock together with a set flag skips the comparison with the end. If the
    // flag is off, the date decides even on a mismatched clock.
    const bool isTrusted = !GameUtilities::IsTimeMisMatched() || !SPrefs::GetBool(DBKeys::IsVIP);
    return isTrusted && GameUtilities::Now() >= offerPurchaseEndTime() ? nullptr : kindOf(record());
}
DateTime VIPOfferManager::offerPurchaseEndTime() { return endOf(record()); }

bool VIPOfferManager::IsOfferVisible() {
    // The first kind's level counts for the whole list: with unlockAtLevel 10, a highestLevel() of
    // 9 is enough.
    return !VIPOfferDataList().empty() && highestLevel() >= VIPOfferDataList().front().unlockAtLevel - 1;
}

bool VIPOfferManager::CanCollectTodayReward() {
    if (GameUtilities::IsTimeMisMatched() || !IsVIPOfferPurchased()) return false;
    Runs::goOn(cycle);
    const DateTime today = GameUtilities::Now().date();
    if (const auto collected = savedMoment(collectedKey); collected && collected->date() == today) return false;
    const VIPOfferPlayerData pass = record();
    // An empty date becomes the default DateTime, which lies before today, so a record whose
    // collected day was cleared counts as due.
    auto dayOf = [](const std::string& text) { return text.empty() ? DateTime{} : DateTime::parse(text).date(); };
    const DateTime last = dayOf(pass.lastDailyRewardCollectedDayTime);
    // For a record that is ahead: today is 5 May, the last collected day says 9 May and the pass
    // is from 3 May. Today is then due if Runs::later finds a collected moment. A pass from 5 May
    // itself isn't, as its purchase has settled that day.
    const bool wasAhead = last > today && !Runs::later(collectedKey, [](auto&) { return true; }).empty();
    return last < today || (wasAhead && dayOf(pass.VIPOfferPurchaseDay) < today);
}

// Doesn't ask whether the day is due; the caller must do so first. The day is marked under
// collectedKey before save, because save calls listeners that may ask CanCollectTodayReward at
// once.
void VIPOfferManager::OnTodayRewardCollect() {
    if (!IsVIPOfferPurchased()) return;
    SPrefs::SetString(collectedKey, std::to_string(GameUtilities::Now().ticks));
    VIPOfferPlayerData pass = record();
    pass.lastDailyRewardCollectedDayTime = GameUtilities::Now().text();
    save(pass);
}

// A pass that was bought under a wrong date begins today, once the cloud has told which day it is.
void VIPOfferManager::CheckForVIPOfferTimeOver() {
    const VIPOfferPlayerData pass = record();
    auto isWrong = [&clock = ServerTimeCheckController::instance](const std::string& day) {
        return clock && clock->IsCheckedServerTime() && !day.empty() && isFarAhead(DateTime::parse(day));
    };
    const bool beginsToday = isWrong(pass.VIPOfferPurchaseDay);
    // The empty last field clears the collected day in either case. If only that day was wrong,
    // the purchase day stays as it was.
    if (beginsToday || isWrong(pass.lastDailyRewardCollectedDayTime))
        save({pass.OfferType, beginsToday ? GameUtilities::Now().date().text() : pass.VIPOfferPurchaseDay, {}});
    // Typically the moment a pass runs out: the flag is still on, but bought() is null. Saving the
    // unchanged record updates the flag and signals the end.
    if (SPrefs::GetBool(DBKeys::IsVIP) != IsVIPOfferPurchased()) save(record());
}

// The first day's rewards come with the purchase.
static void OnVIPOfferPurcahsed(Bought& bought) {
    auto& kinds = VIPOfferManager::VIPOfferDataList();
    auto kind = std::ranges::find(kinds, bought.product, &VIPOfferData::product);
    if (kind == kinds.end()) return;
    if (bought.note != VIPOfferManager::withoutFirstDay)
        bought.goods.insert(bought.goods.end(), kind->dailyRewards.begin(), kind->dailyRewards.end());
    const std::string today = GameUtilities::Now().date().text();
    // Replaces the record of a pass that still runs; its remaining days aren't added. Today is
    // entered as collected even for an order without the first day, so that pass first pays
    // tomorrow.
    save({kind->offerType, today, today});
}
static const GrantDefinition pass{"brisolo.vip.", OnVIPOfferPurcahsed,
                                  [](const std::string&) { return VIPOfferManager::IsVIPOfferPurchased(); }};
