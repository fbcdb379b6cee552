// Who was here once under a wrong date finds what belongs to days as it was: the run of daily rewards, the events and
// their progress, what has been claimed. When the day changes, its values are put aside, and the game goes on from the
// latest day that isn't after the new one, which is mostly the last. Where not all days can be true, the longer row is.
#include "accounts/cloud_save.h"
#include "accounts/save_merge.h"
#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "core/time/server_clock.h"
#include "platform/json.h"

static constexpr const char *lastDayKey = "LastSeenDay", *sureDayKey = "LastSureDay", *asideKey = "DaysPutAside",
                            *purchasesKey = "BankedOrders";

namespace {
struct PastDay {
    int day = 0, row = 0;  // of sure days up to this one
    std::string purchases;
    Json values;
};
JSON_FIELDS(PastDay, day, row, purchases, values)
}  // namespace

// The end of the longest row before `day`; of equals the one that was played last.
static const PastDay* lastBefore(int day, const std::vector<PastDay>& past) {
    const PastDay* found = nullptr;
    for (const PastDay& it : past)
        if (it.day < day && (!found || it.row >= found->row)) found = &it;
    return found;
}

// Tells whether the save has other values now.
static bool goOn(int last, int day) {
    constexpr size_t most = 5;
    const Json aside = jsonOrNull(SPrefs::GetString(asideKey));
    SPrefs::DeleteKey(asideKey);  // a damaged one is no hurdle for the next
    std::vector<PastDay> past;
    if (aside.is_array()) past = aside.get<std::vector<PastDay>>();
    const PastDay* before = lastBefore(last, past);
    const int row = (before ? before->row : 0) + (SPrefs::GetInt(sureDayKey) == last);
    PastDay& present = past.emplace_back(last, row, SPrefs::GetString(purchasesKey), Json::object());
    for (const SavedKey& it : SavedKey::rows())
        if (it.isOfDays() && SPrefs::HasKey(it.key)) present.values[it.key] = it.saved();
    if (past.size() > most) past.erase(past.begin());
    SPrefs::SetString(asideKey, jsonText(past));
    const PastDay* found = lastBefore(day + 1, past);
    if (!found || found == &past.back() || found->purchases != past.back().purchases) return false;
    for (const SavedKey& it : SavedKey::rows())
        if (it.isOfDays()) it.save(found->values.value(it.key, Json()));
    return true;
}

static void followDay() {
    const bool isAndroid = PlatformDetector::CurrentPlatform() == GamePlatform::Android;
    if (isAndroid && GameUtilities::IsTimeMisMatched()) return;  // set by hand: until it is right no day changes
    const auto& clock = ServerTimeCheckController::instance;
    const int day = int(GameUtilities::Now().ticks / TimeSpan::days(1).ticks), last = SPrefs::GetInt(lastDayKey);
    const bool isOther = last > 0 && day != last && goOn(last, day);
    SPrefs::SetInt(lastDayKey, day);
    if (isAndroid || (clock && clock->IsTimerActive)) SPrefs::SetInt(sureDayKey, day);
    if (!isOther) return;
    SaveMerge::tookOver();
    LoginServerReadWriteController::restartIfOnMap();
}

namespace {
struct Days : Component {
    void onStart() override { followDay(); }  // before anybody has read the values
};
}  // namespace
static const TemplateDefinition service{"Services/Days", [](Node& node) { node.attach<Days>(); }};

// Days pass while the game rests, too, and the cloud may know a better one.
static const Listening returns =
    ServerTimeCheckController::timeIsKnown.add([] { guarded("the days' values", followDay); });
