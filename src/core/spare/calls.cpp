/*
 * Each function here answers one question or makes one change against state that lives elsewhere:
 * the save, the translations, the named timers, the reminders or the device. Nothing is kept
 * between calls, so the result depends on the arguments and on what those services hold at that
 * moment. Dates are compared with GameUtilities::Now rather than a clock of their own. The bracket
 * formatters stack: the overloads for lists and boosters build a body and hand it to the one for
 * plain text, whose closing comma FileterStringForUnWantedSymbols can later take off the end.
 */
#include "core/spare/calls.h"

#include <algorithm>

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/questions.h"
#include "core/state/restaurant_numbering.h"
#include "core/telemetry/levels.h"
#include "core/telemetry/records.h"
#include "core/time/saved_moment.h"
#include "platform/audio/audio.h"
#include "platform/doors/device.h"
#include "platform/doors/notifications.h"
#include "platform/doors/preferences.h"
#include "platform/doors/store.h"
#include "platform/scene/clip.h"

void UpgradeUnlocked(int restaurant, std::string item) {
    // A restaurant without upgrade data is passed over silently, and the item is then dropped.
    if (UpgradeData* data = GameDataSave::instance->GetUpgradeData(restaurant))
        data->AddUpgradeInUnlocked(std::move(item));
}

int GetTotalStars() {
    int stars = 0;
    // Restaurants are numbered from 1, so the loop includes the size itself; TruckNames serves
    // only as the count. A restaurant without a record adds nothing.
    for (int restaurant = 1; restaurant <= int(TrucksLevelMaintain::instance->TruckNames.size()); ++restaurant)
        if (TruckData* data = GameDataSave::instance->GetTruckData(restaurant))
            stars += data->GetTotalSubLevelsCompleted();
    return stars;
}

bool HasLevelCompleteKey(int level, int subLevel) {
    // Only the presence of the key counts. Its value isn't read, so a key stored with 0 also means
    // complete.
    return Preferences::has(FirebaseTestDocFormats::GetLevelSaveStructure(level, subLevel) + "_Complete");
}

void AddRegistryOfWatchAdFailed(WatchAdTypes placement, const std::string& failure) {
    DebugClass::DebugNormalMessage("WatchAd Failed => " + std::string(nameOf(placement)) + " , " + failure);
}

std::vector<std::string> GetKeysWithPrefix(const Translation& texts, std::string_view prefix) {
    std::vector<std::string> keys;
    // The order of the list is kept, and an empty prefix matches every key.
    for (auto& entry : texts.KeyValueList)
        if (entry.Key.starts_with(prefix)) keys.push_back(entry.Key);
    return keys;
}

std::vector<std::string> GetLanguageCodes(LocalizationManager& texts) {
    std::vector<std::string> codes;
    for (const Language& language : texts.GetLanguages()) codes.push_back(language.LanguageCode);
    return codes;
}

void ChangeLanguage(LocalizationManager& texts, const std::string& code) {
    // The code is copied into the deferred call because the caller's string may be gone by then,
    // while the manager is held by reference and must still exist. Asking for the active language
    // schedules nothing.
    if (code != texts.ActiveLanguage()) texts.after(0, [&texts, code] { texts.activate(code); });
}

bool LoadAllPartialTranslations(LocalizationManager& texts) {
    int loaded = 0;
    // Adding up, instead of stopping at the first success, gives every language its attempt. One
    // that loads is enough for true; an empty list of languages gives false.
    for (const std::string& code : GetLanguageCodes(texts)) loaded += texts.LoadPartialTranslation(code);
    return loaded > 0;
}

void FindWordKey(const Translation& texts, const std::string& word) {
    DebugClass::DebugNormalMessage(texts.HasKey(word) ? "FindWord: " + texts.GetLocalizedString(word)
                                                      : " not found word: " + word);
}

std::string GetRewardPostFix(RewardType type) {
    auto& timed = MyDB::instance->onlyTimers;
    return std::ranges::find(timed, type) == timed.end() ? "" : "M";
}

std::optional<Region> GetCultureInfoFromISOCurrencyCode(const std::string& currency) {
    return regionOfCurrency(currency);
}

TimeSpan GetTimer24() {
    const DateTime now = GameUtilities::Now();
    return TimeSpan::minutes(24 * 60 - 60 * now.hour() - now.minute()) + TimeSpan::seconds(60 - now.second());
}

std::string GetTimerText(std::string_view key) {
    const auto timer = GlobalTimerScript::GetTimer(key);
    if (timer.expired) return "00";
    char text[32];
    // A remainder below zero is held at zero, so no minus sign gets into the text. The running
    // text ends in a space and the expired "00" doesn't, which matters to whoever compares or
    // joins them.
    const TimeSpan left = std::max(timer.left, TimeSpan());
    std::snprintf(text, sizeof text, "%02d:%02d ", left.minutePart(), left.secondPart());
    return text;
}
bool HasStartTime(std::string_view key) { return GlobalTimerScript::writtenAt(key).has_value(); }
DateTime GetStartTime(std::string_view key) { return GlobalTimerScript::writtenAt(key).value_or(GameUtilities::Now()); }
void SetStartTime(std::string_view key) {
    SPrefs::SetString(std::string(key) + GlobalTimerScript::_StartTime, GameUtilities::Now().text());
}

bool CheckIsCurrentDay(int64_t ticks) { return DateTime{ticks}.date() == GameUtilities::Now().date(); }
bool CheckIsCurrentWeek(int64_t ticks) {
    const DateTime today = GameUtilities::Now().date();
    // Day 0 steps back a whole week instead of staying on today. On Wednesday the 10th the span
    // runs from Sunday the 7th to Sunday the 14th, both at midnight and both included; on Sunday
    // the 14th it is still that same span.
    const DateTime sunday = today - TimeSpan::days(today.dayOfWeek() == 0 ? 7 : today.dayOfWeek());
    return sunday <= DateTime{ticks} && DateTime{ticks} <= sunday + TimeSpan::days(7);
}
bool CheckIsCurrentMonth(int64_t ticks) {
    const DateTime moment{ticks}, now = GameUtilities::Now();
    return moment.year() == now.year() && moment.month() == now.month();
}
bool CheckIsActiveDay(int StartDay, int EndDay) {
    const int today = GameUtilities::Now().dayOfWeek();
    // An end of 0 is handled apart because Sunday is the lowest number yet closes the span: 5 to 0
    // accepts 5, 6 and 0, and 0 to 0 accepts every day. Other spans don't wrap, so 6 to 2 matches
    // no day.
    return EndDay == 0 ? today == 0 || today >= StartDay : StartDay <= today && today <= EndDay;
}

void AddInExistingTimer(EventButtonTimer& timer, float seconds, float minutes, float hours, float days) {
    // A running timer is extended from its saved moment, an expired one from now. With one hour
    // added at 13:30, a timer saved for 14:00 moves to 15:00, while one that expired at 13:00 gets
    // 14:30. The call to value() relies on a running timer having a readable saved moment.
    const DateTime base = timer.IsTimerExpired() ? GameUtilities::Now() : savedMoment(nameOf(timer.storageID)).value();
    const TimeSpan more =
        TimeSpan::days(days) + TimeSpan::hours(hours) + TimeSpan::minutes(minutes) + TimeSpan::seconds(seconds);
    timer.SaveInPlayerPrefab((base + more).text());
}

void LogEvent_FirstLevelEntry(AnalyticsEvents& events, int restaurant, int level, int subLevel) {
    // Pads to two digits, so restaurant 3, level 7, sublevel 12 are sent as "T_03", "L_07" and
    // "12".
    auto inTwo = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    events.firebaseManager->OnLogEvent("LS", {"T_" + inTwo(restaurant), "L_" + inTwo(level), inTwo(subLevel)});
}

int ValueBucketList::GetBucketList(int value) const {
    auto found = std::ranges::find_if(valueBucketLists, [&](auto& bucket) { return bucket.IsValueInRange(value); });
    // When no bucket matches, found is the end and the sum is one too many, which the minimum
    // brings back to the last bucket. With 0-9, 10-19 and 20-29, a value of 15 gives 2 and 50
    // gives min(4, 3) = 3. Where ranges overlap the first wins, and an empty list gives 0.
    return int(std::min(found - valueBucketLists.begin() + 1, std::ssize(valueBucketLists)));
}
std::pair<int, int> GetTimeMinMaxIndex(int index, int maxCount) {
    // Integer division drops to the start of the five, and the second number is one past its end:
    // index 7 of 8 gives {5, 8}, index 12 of 20 gives {10, 15}. The index has to be below
    // maxCount, or the first number can exceed the second.
    const int first = index / 5 * 5;
    return {first, std::min(first + 5, maxCount)};
}

std::string GetBracketFormatsFor(std::string_view caption, std::string_view value) {
    return "{" + std::string(caption) + std::string(value) + "},";
}
std::string GetBracketFormatsFor(std::string_view caption, const std::vector<std::pair<int, std::string>>& values) {
    std::string body;
    // The comma goes before each entry but the first, so {1, "a"} and {2, "b"} become
    // "(1-a),(2-b)" with nothing left over at the end.
    for (auto& [number, text] : values) body += (body.empty() ? "(" : ",(") + std::to_string(number) + "-" + text + ")";
    return GetBracketFormatsFor(caption, body);
}
std::string GetBracketFormatsFor(std::string_view caption, const collecting::Boosters& it) {
    std::string body;
    // Boosters with a count of zero are written too, so the text has the same entries in the same
    // order each time.
    for (auto [name, count] : {std::pair{"NoBurn-", it.NoBurn},
                               {"TwoX-", it.TwoX},
                               {"InstaCook-", it.InstaCook},
                               {"AutoServe-", it.AutoServe},
                               {"CandyServe-", it.Candy},
                               {"MagicServe-", it.Magic},
                               {"InstaServe-", it.InstaServe},
                               {"C_Time-", it.Time},
                               {"C_Customer-", it.Customer},
                               {"C_ExtraChance-", it.ExtraChance}})
        body += (body.empty() ? "(" : ",(") + std::string(name) + std::to_string(count) + ")";
    return GetBracketFormatsFor(caption, body);
}
std::string FileterStringForUnWantedSymbols(std::string text) {
    // The search restarts after each removal, so ",,}" loses both commas, one per round.
    for (size_t at; (at = text.find(",}")) != std::string::npos;) text.erase(at, 1);
    // Cuts the commas at the end: "{a}," becomes "{a}". For a text of commas only, the search
    // returns npos, adding 1 wraps it to 0, and the whole text is erased.
    return text.erase(text.find_last_not_of(',') + 1);
}

void FetchComplete(bool completed) {
    DebugClass::DebugNormalMessage(std::string("FetchComplete==> ") + (completed ? "True" : "False"));
    if (!completed) DebugClass::DebugErrorMessage("Retrieval hasn't finished.");
}

void AssignNotActiveNotification(LocalNotificationManager& reminders, std::string title, std::string text,
                                 NotificationChannelId channel, DateTime fireTime) {
    const LocalNotificationData told{channel, LocalNotificationID::None, std::move(title), std::move(text)};
    // With notifications turned off by the player, the reminder is dropped rather than kept for
    // later.
    if (reminders.IsUSerHaveNotificationOn()) reminders.RegisterNotification({told, fireTime});
}

void ClearNotificationChannel(NotificationChannelId channel) {
    Notifications::removeChannel(std::string(nameOf(channel)));
}

void CheckForInstaCook(AudioSource& source) {
    // While time is held, or without the booster, the pitch is left as it was rather than set to
    // 1.
    if (Questions::cooksAtOnce() && !timeHeld()) source.setPitch(2);
}

std::string ColorToHex(Color color) {
    // Six digits and the closing zero. The clamp below keeps each share within 0 to 255 and so
    // within two digits; a larger one would push the later digits out of the buffer. A share of
    // 0.5 is 127.5, rounded to 128 and written as 80. Alpha is left out.
    char text[7];
    auto byte = [](float share) { return unsigned(std::lround(std::clamp(share, 0.f, 1.f) * 255)); };
    std::snprintf(text, sizeof text, "%02X%02X%02X", byte(color.r), byte(color.g), byte(color.b));
    return text;
}

// A reading of 0 or less doesn't count as a low-end device. The limit itself lies outside: 2048 is
// low, 2049 isn't.
bool IsLowerEndDevice() { return Device::memory() > 0 && Device::memory() < 2049; }
bool IsIAPInitialized() { return Store::ready(); }
// The fourth power keeps the start slow: halfway, 0.5 becomes 0.0625, so a run from 0 to 100 has
// only reached 6.25.
float EaseInQuart(float start, float end, float value) { return lerp(start, end, value * value * value * value); }
float GetClipTime(const Animator& animator, std::string_view clip) { return animator.length(clip); }
