/*
 * Measures what a named claim changes in the save by comparing amounts before and after it, and
 * keeps the sums as JSON text under one key. One listener takes the picture before, the other adds
 * the difference to the claim's record; neither does so for a guest. When two saves meet, merged()
 * joins their records and drops what the listed devices have all heard of, while paidTwice() works
 * out what both sides have added since the state they last shared.
 */
#include "accounts/claims.h"

#include <ranges>

#include "accounts/runs.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "platform/doors/device.h"
#include "platform/json.h"
#include "shell/rewards/claim.h"

using Amounts = LatestClaims::Amounts;
using ByName = LatestClaims::ByName;

// Takes a JSON string whose text is JSON in turn, as merged() returns it.
ByName LatestClaims::in(const Json& text) {
    try {
        return parseJson(text.get<std::string>()).get<ByName>();
    } catch (const Json::exception&) { return {}; }  // a damaged one counts as none
}

// ------------------------------------------------------------------ On this device

static Amounts amounts(DateTime now) {
    Amounts all;
    for (auto& [name, value] : Runs::here()) {
        const SavedKey& row = Runs::rowOf(name);
        // An end that has passed counts as now, so that time added to a timer that ran out isn't
        // measured from its old end.
        if (row.kind == SavedKey::time)
            all[name] = std::max(row.momentIn(value), now.ticks);
        else
            all.merge(row.sums(name, value));
    }
    return all;
}

static bool isGuest() { return isBlank(SPrefs::GetString(DBKeys::Login_UserID)); }
static DateTime began;
static Amounts unclaimed;
static const Listening begins = claiming.add([] {
    if (!isGuest()) unclaimed = amounts(began = GameUtilities::Now());
});
static const Listening ends = claimed.add([](const std::string& name) {
    if (name == Claim::eachTime || isGuest()) return;
    ByName claims = LatestClaims::in(SPrefs::GetString(LatestClaims::key));
    // Taken with the moment the claim began, like the first picture: a timer that had run out then
    // has the same number in both unless the claim moved it.
    for (auto& [place, number] : amounts(began))
        if (number != unclaimed[place]) claims[name][place] += number - unclaimed[place];
    if (!claims.contains(name)) return;
    claims[name][LatestClaims::when] = GameUtilities::Now().ticks;
    SPrefs::SetString(LatestClaims::key, jsonText(claims));
});

// ------------------------------------------------------------------ On several

// What two devices have both had: of different amounts the lesser.
static int64_t common(int64_t here, int64_t cloud) {
    // 250 and 100 give 100, -250 and -100 give -100, and 250 and -100 give 0.
    return here > 0 ? std::clamp<int64_t>(cloud, 0, here) : std::clamp<int64_t>(cloud, here, 0);
}

// A device that has been away for long is waited for no longer, nor with more than so many.
Json LatestClaims::merged(const Json& here, const Json& cloud) {
    constexpr size_t most = 1000;  // a month of play
    ByName all = in(cloud);
    // Adds only what the cloud's record lacks: 300 here and 250 there make 300, not 550. For the
    // times under "at" and "heard" the same sum leaves the later one.
    for (auto& [name, amounts] : in(here))
        for (auto& [place, amount] : amounts) all[name][place] += amount - common(all[name][place], amount);

    const DateTime today = GameUtilities::Now().date(), longAgo = today - TimeSpan::days(200);
    Amounts devices = std::move(all[heard]);
    // This entry also keeps the list from being empty, which the minimum below needs.
    devices[Device::id()] = today.ticks;
    std::erase_if(devices, [longAgo](auto& it) { return it.second < longAgo.ticks; });
    const int64_t byAll = std::ranges::min(std::views::values(devices));
    while (!all.empty()) {
        const auto oldest = std::ranges::min_element(all, {}, [](auto& it) { return it.second[when]; });
        // With devices last heard on days 10 and 12, claims from before day 10 go. So does the
        // emptied "heard" entry, whose time reads as 0; it is put back after the loop.
        if (oldest->second[when] >= byAll && all.size() <= most) break;
        all.erase(oldest);
    }
    all[heard] = std::move(devices);
    return jsonText(all);
}

static ByName since(const SavedValues& known, const SavedValues& values) {
    auto claims = [](const SavedValues& of) { return LatestClaims::in(valueIn(of, LatestClaims::key)); };
    ByName before = claims(known), all = claims(values);
    all.erase(LatestClaims::heard);
    std::erase_if(all, [&](const auto& it) { return it.second == before[it.first]; });
    for (auto& [name, amounts] : all) {
        for (auto& [place, amount] : amounts) amount -= before[name][place];
        // Taken out only after the comparison above, where a new time alone makes a claim count as
        // changed.
        amounts.erase(LatestClaims::when);
    }
    return all;
}

// Each of the others' claims can be the same as one here. Where a gift was drawn anew, and has nothing in common with
// theirs, theirs stays.
Amounts LatestClaims::paidTwice(const SavedValues& known, const SavedValues& here, const SavedValues& cloud) {
    Amounts sums;
    ByName theirs = since(known, cloud);
    for (auto& [name, amounts] : since(known, here)) {
        const auto same = std::ranges::find_if(theirs, [&](auto& it) { return isSameClaim(name, it.first); });
        if (same == theirs.end()) continue;
        Amounts& other = same->second;
        // If 5 of one thing here meet 100 of another there, all 5 are counted; 250 and 100 of the
        // same thing count 100.
        const bool isOther = !other.empty() && std::ranges::none_of(amounts, [&](auto& it) {
            return common(it.second, other[it.first]) != 0;
        });
        for (auto& [place, amount] : amounts) sums[place] += isOther ? amount : common(amount, other[place]);
        // One of theirs answers for one claim here, so a second can't be matched with it.
        theirs.erase(same);
    }
    return sums;
}
