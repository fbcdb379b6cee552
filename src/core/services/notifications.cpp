/*
 * Plans the listed reminders as device notifications and keeps their times in step with what they
 * promise. Start and regained focus first read a tapped reminder, which lowers the planned flag,
 * and then plan anew if the flag is down. Planning cancels everything, schedules each entry and
 * lets keepTrue correct the times; losing focus or quitting corrects them again.
 */
#include "core/services/notifications.h"

#include <algorithm>
#include <limits>
#include <map>

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/device.h"
#include "platform/doors/notifications.h"
#include "platform/json.h"
#include "platform/resources.h"

// Only the one held as Instance stays; another takes its whole node with it.
void LocalNotificationManager::onWake() {
    if (Instance != this) return node().destroy();
    Scenes::keep(node());
}

void LocalNotificationManager::onStart() { planIfDue(); }

// Android asks for this permission from API level 33 on; below that there is nothing to allow.
bool LocalNotificationManager::IsDisAllowed() {
    return Device::apiLevel() > 32 && !Device::allowed(notificationPermission);
}

// A reminder may also be tapped while the game is there.
void LocalNotificationManager::onFocus(bool focused) { focused ? planIfDue() : keepTrue(); }

// The tap must be read before the flag: it lowers the flag, so the new plan is made in the same
// call. Without the permission neither happens.
void LocalNotificationManager::planIfDue() {
    if (IsDisAllowed()) return;
    CheckForNotificationTapData();
    if (SPrefs::GetInt(DBKeys::isLocalNotificationSet) != 1) CreateAndAssignNotificationForFuture();
}

// ------------------------------------------------------------------ The one that opened the game

void LocalNotificationManager::CheckForNotificationTapData() {
    if (auto data = Notifications::openedBy()) {
        DebugClass::DebugNormalMessage("Fetched Notification : " + *data);
        if (!Has7ClaimAvailable()) SPrefs::SetString(LastClickNotificationId, *data);  // an open offer stays
        RemoveKey();
    }
    // Read from the store and not from the tap, so without a new tap this is still the last one
    // kept.
    localNotificationID = GetNotificationType(SPrefs::GetString(LastClickNotificationId));
}

LocalNotificationID LocalNotificationManager::GetNotificationType(std::string_view name) {
    return memberNamed<LocalNotificationID>(name).value_or(LocalNotificationID::None);
}

bool LocalNotificationManager::Has7ClaimAvailable() const {
    return SPrefs::GetString(LastClickNotificationId) == nameOf(LocalNotificationID::After_Day7_Special_Offer) &&
           !SPrefs::HasKey(Is7DaysClainNotificationKey);
}
// With the key set, presentWaits promises nothing, so a later plan that registers this offer again
// has it put off to never.
void LocalNotificationManager::SetClaimed7DaysRewards() {
    SPrefs::SetInt(Is7DaysClainNotificationKey, 1);
    DeleteNotification(LocalNotificationID::After_Day7_Special_Offer);
}

// Without a stored level the limit is 10, so the question is due from level 11 on. Once due,
// IsAskedOnce stays set for the run.
bool LocalNotificationManager::OpenNotificationAllowance() {
    bool due = IsDisAllowed() && highestLevel() > SPrefs::GetInt(DBKeys::NotificationAllowedLevel, 10);
    IsAskedOnce = IsAskedOnce || due;
    return due;
}

// ------------------------------------------------------------------ The plan

// The device fires by its own clock, which need not be the game's.
static int64_t onDevice(DateTime moment) {
    // Only the distance is taken from the game's clock: a moment two hours after the game's now
    // becomes two hours after the device's now, even if the device is a day off. The division
    // turns ticks into microseconds.
    return deviceMicroseconds() + (moment - GameUtilities::Now()).ticks / (TimeSpan::perSecond / 1'000'000);
}

// The setting must be written first, since planning reads it. Switching off then only cancels.
void LocalNotificationManager::SwitchOn(bool on) {
    SPrefs::SetInt(DBKeys::Notification, on ? 1 : 0);
    if (Instance) Instance->CreateAndAssignNotificationForFuture();
}

void LocalNotificationManager::CreateAndAssignNotificationForFuture() {
    // Cancelling comes before the check, so that switching off also removes what was planned. The
    // flag is raised last, when the plan stands.
    ClearAllRegisteredNotifications();
    if (IsDisAllowed() || !IsUSerHaveNotificationOn()) return;
    CreateNotificationChannel();
    DateTime now = GameUtilities::Now();
    for (auto& data : localNotificationDatas) RegisterNotification({data, now + TimeSpan::days(data.DaysAfterTrigger)});
    keepTrue();
    MyDB::SETDATA(DBKeys::isLocalNotificationSet, 1);
}

// ------------------------------------------------------------------ What they promise

static auto& promises() {
    // Built at first use, because static objects register promises and their order of construction
    // across files isn't fixed.
    static std::map<LocalNotificationID, ReminderPromise::TrueFrom> all;
    return all;
}
ReminderPromise::ReminderPromise(LocalNotificationID reminder, TrueFrom trueFrom) {
    promises()[reminder] = std::move(trueFrom);
}

static constexpr int64_t oneDay = 86'400'000'000, never = std::numeric_limits<int64_t>::max();

// One is put off by whole days: nobody is reminded at midnight. So is one whose time came while the player was here.
void LocalNotificationManager::keepTrue() {
    for (Notification planned : Notifications::scheduled()) {
        const LocalNotificationID id{planned.id};
        auto data = std::ranges::find(localNotificationDatas, id, &LocalNotificationData::localNotificationId);
        // A reminder without an entry or a promise keeps its time.
        if (data == localNotificationDatas.end() || !promises().contains(id)) continue;
        int64_t at = never;
        if (const auto trueFrom = promises()[id]()) {
            // One put off to never starts over from now; otherwise it would stay there, as no
            // promise lies later.
            at = planned.at == never ? deviceMicroseconds() + data->DaysAfterTrigger * oneDay : planned.at;
            // Rounds the gap up to whole days and leaves a time that is already late enough.
            // Planned for today 18:00 but true only from tomorrow 09:00, the gap of 15 hours
            // becomes one day, and it fires tomorrow at 18:00.
            at += std::max<int64_t>(0, onDevice(*trueFrom) - at + oneDay - 1) / oneDay * oneDay;
        }
        if (at == planned.at) continue;
        planned.at = at;
        Notifications::schedule(planned);
    }
}

static std::optional<DateTime> presentWaits() {  // it comes once
    if (SPrefs::HasKey(LocalNotificationManager::Is7DaysClainNotificationKey)) return {};
    return GameUtilities::Now();
}
// If the welcome is planned for today 15:00 and the player leaves at 14:00, it is true from
// tomorrow 10:00 and moves to tomorrow 15:00.
static DateTime missed() { return GameUtilities::Now() + TimeSpan::hours(20); }  // who has been here is not, that day
static const ReminderPromise own[] = {{LocalNotificationID::After_Day7_Special_Offer, presentWaits},
                                      {LocalNotificationID::After_Day1_WelcomeBack, missed}};

// The words are fixed when a reminder is scheduled, so each is scheduled again with new ones at
// its old time.
void LocalNotificationManager::speakAnew() {
    for (Notification planned : Notifications::scheduled()) {
        auto data = std::ranges::find(localNotificationDatas, LocalNotificationID(planned.id),
                                      &LocalNotificationData::localNotificationId);
        if (data == localNotificationDatas.end()) continue;
        planned.title = words(data->notificationTitle);
        planned.text = words(data->notificationText);
        Notifications::schedule(planned);
    }
}

void LocalNotificationManager::RemoveKey() { MyDB::SETDATA(DBKeys::isLocalNotificationSet, 0); }

void LocalNotificationManager::RegisterNotification(const RegisterNotificationData& notification) {
    const LocalNotificationData& data = notification.data;
    DebugClass::DebugNormalMessage("Notification created: " + data.notificationTitle + "," +
                                   notification.FireTime.text());
    // The id's name travels as data and comes back with a tap, where GetNotificationType reads it.
    // The repetition needs 64 bits: 15 days are 1,296,000,000,000 microseconds. Zero stands for a
    // single showing.
    Notifications::schedule({.id = int(data.localNotificationId),
                             .channel = std::string(nameOf(data.channelID)),
                             .title = words(data.notificationTitle),
                             .text = words(data.notificationText),
                             .smallIcon = std::string(nameOf(data.smallIcon)),
                             .largeIcon = std::string(nameOf(data.largeIcon)),
                             .data = std::string(nameOf(data.localNotificationId)),
                             .at = onDevice(notification.FireTime),
                             .every = data.isRepetable ? data.DaysAfterTrigger * int64_t(86'400'000'000) : 0});
}

// Reminders name their channel by the same id, and newer Android shows none whose channel is
// missing, so this must come before registering.
void LocalNotificationManager::CreateNotificationChannel() {
    for (auto& channel : allNotificationChannelData)
        Notifications::addChannel({.id = std::string(nameOf(channel.channelID)),
                                   .name = channel.channelName,
                                   .description = channel.channelDescription,
                                   .importance = channel.channelImportance});
}
void LocalNotificationManager::ClearAllRegisteredNotifications() { Notifications::cancelAll(); }
void LocalNotificationManager::DeleteNotification(LocalNotificationID id) { Notifications::cancel(int(id)); }

// ------------------------------------------------------------------ On demand

bool LocalNotificationManager::IsUSerHaveNotificationOn() const { return SPrefs::GetInt(DBKeys::Notification, 1) == 1; }

// With removeOld the old reminder goes even if the id has no entry and nothing replaces it. If it
// has a promise, its time is corrected when the game is next left.
void LocalNotificationManager::AssignNotification(LocalNotificationID id, DateTime fireAtTime, bool removeOld) {
    if (!IsUSerHaveNotificationOn()) return;
    if (removeOld) DeleteNotification(id);
    auto found = std::ranges::find(localNotificationDatas, id, &LocalNotificationData::localNotificationId);
    if (found != localNotificationDatas.end()) RegisterNotification({*found, fireAtTime});
}

// ------------------------------------------------------------------ assets/notifications.json

template <class Enum>
static Enum named(const Json& entry, const char* field) {
    // A missing field or an unknown name throws, so no reminder is planned under a wrong id.
    std::string name = entry.at(field);
    if (auto member = memberNamed<Enum>(name)) return *member;
    throw std::runtime_error("there is no " + name);
}

// The values are filled in by position and must follow the order of the structs' fields. The file
// chooses only the large icon; channel and small icon are the same for all reminders.
static void buildNotifications(Node& node) {
    auto& manager = node.attach<LocalNotificationManager>();
    Resources::use("notifications", [&](const Json& file) {
        for (const Json& entry : file.at("channels"))
            manager.allNotificationChannelData.push_back({named<NotificationChannelId>(entry, "id"), entry.at("name"),
                                                          entry.at("description"), entry.at("importance")});
        for (const Json& entry : file.at("notifications"))
            manager.localNotificationDatas.push_back({NotificationChannelId::Default,
                                                      named<LocalNotificationID>(entry, "id"), entry.at("title"),
                                                      entry.at("text"), IconID::icon_main, named<IconID>(entry, "icon"),
                                                      entry.at("days"), entry.at("repeats")});
    });
}
static const TemplateDefinition notifications{"Services/Notifications", buildNotifications};
