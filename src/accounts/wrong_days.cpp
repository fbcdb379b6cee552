#include "accounts/wrong_days.h"

#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/time/server_clock.h"
#include "platform/json.h"

static constexpr const char *lastDayKey = "LastSeenDay", *asideKey = "DaysPutAside", *purchasesKey = "BankedOrders";

static Json valuesOfDays() {
    Json values = Json::object();
    for (const SavedKey& it : SavedKey::rows())
        if (it.isOfDays() && SPrefs::HasKey(it.key)) values[it.key] = it.saved();
    return values;
}

// Until `next`, the day that came then, the values put aside are the right ones: that day was wrong. So they are from
// the day on which they were put aside, if the one that came then lay before it.
static bool belongsTo(int day, const Json& aside, int lastDay) {
    const int put = aside.value("day", 0), next = aside.value("next", 0);
    const bool wasBack = next < put && lastDay <= next + 1;
    return put > 0 && put <= day && (day < next || wasBack) &&
           aside.value("purchases", "") == SPrefs::GetString(purchasesKey);
}

static void mend(bool isStart) {
    const int day = int(GameUtilities::Now().ticks / TimeSpan::days(1).ticks), last = SPrefs::GetInt(lastDayKey);
    if (day == last) return;
    const Json aside = jsonOrNull(SPrefs::GetString(asideKey));
    const bool isBack = aside.is_object() && belongsTo(day, aside, last);
    if (isBack && !isStart && !GameUtilities::IsTimeMisMatched()) return;  // the next start mends it
    SPrefs::SetInt(lastDayKey, day);
    if (isBack && !isStart) return SPrefs::DeleteKey(asideKey);  // the cloud has told the date in time
    if (last == 0 || (!isBack && std::abs(day - last) <= 1)) return;
    const Json present = valuesOfDays();
    SPrefs::SetString(
        asideKey,
        jsonText({{"day", last}, {"next", day}, {"purchases", SPrefs::GetString(purchasesKey)}, {"values", present}}));
    if (!isBack) return;
    const Json before = aside.value("values", Json::object());
    for (const SavedKey& it : SavedKey::rows())
        if (it.isOfDays()) it.save(before.value(it.key, Json()));
}

void mendDays() {
    guarded("the days' values", [] { mend(true); });
}

// Days pass while the game rests, too.
static const Listening returns = ServerTimeCheckController::timeIsKnown.add([] { mend(false); });
