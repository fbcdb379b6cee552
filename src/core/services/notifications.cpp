#include "core/services/notifications.h"

#include <algorithm>

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/state/restaurant_numbering.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/device.h"
#include "platform/doors/notifications.h"
#include "platform/json.h"
#include "platform/resources.h"

void LocalNotificationManager::onWake() {
    if (Instance) return node().destroy();
    Scenes::keep(node());
}

void LocalNotificationManager::onStart() {
    IsDisAllowed = Device::apiLevel() > 32 && !Device::allowed(notificationPermission);
    planIfDue();
}

// A reminder may also be tapped while the game is there.
void LocalNotificationManager::onFocus(bool) { planIfDue(); }

void LocalNotificationManager::planIfDue() {
    if (IsDisAllowed) return;
    CheckForNotificationTapData();
    if (SPrefs::GetInt(DBKeys::isLocalNotificationSet) != 1) CreateAndAssignNotificationForFuture();
    planNewlyReached();
}

// ------------------------------------------------------------------ The one that opened the game

void LocalNotificationManager::CheckForNotificationTapData() {
    if (auto data = Notifications::openedBy()) {
        DebugClass::DebugNormalMessage("Fetched Notification : " + *data);
        if (!Has7ClaimAvailable()) SPrefs::SetString(LastClickNotificationId, *data);  // an open offer stays
        RemoveKey();
    }
    localNotificationID = GetNotificationType(SPrefs::GetString(LastClickNotificationId));
}

LocalNotificationID LocalNotificationManager::GetNotificationType(std::string_view name) {
    return memberNamed<LocalNotificationID>(name).value_or(LocalNotificationID::None);
}

bool LocalNotificationManager::Has7ClaimAvailable() const {
    return SPrefs::GetString(LastClickNotificationId) == nameOf(LocalNotificationID::After_Day7_Special_Offer) &&
           !SPrefs::HasKey(Is7DaysClainNotificationKey);
}
void LocalNotificationManager::SetClaimed7DaysRewards() {
    SPrefs::SetInt(Is7DaysClainNotificationKey, 1);
    DeleteNotification(LocalNotificationID::After_Day7_Special_Offer);
}

bool LocalNotificationManager::OpenNotificationAllowance() {
    bool due = IsDisAllowed && highestLevel() > SPrefs::GetInt(DBKeys::NotificationAllowedLevel, 10) &&
               !Device::allowed(notificationPermission);
    IsAskedOnce = IsAskedOnce || due;
    return due;
}

// ------------------------------------------------------------------ The plan

// The present comes once, and behind the last restaurant there is none to open.
static bool isTrue(const LocalNotificationData& data) {
    const LocalNotificationID promise = data.localNotificationId;
    if (highestLevel() < data.level) return false;
    if (promise == LocalNotificationID::After_Day7_Special_Offer)
        return !SPrefs::HasKey(LocalNotificationManager::Is7DaysClainNotificationKey);
    return promise != LocalNotificationID::After_Day14_New_Truck || !TrucksLevelMaintain::instance ||
           newestRestaurant() < numbering().TruckLength();
}

// The device fires by its own clock, which need not be the game's.
static int64_t onDevice(DateTime moment) {
    return deviceMicroseconds() + (moment - GameUtilities::Now()).ticks / (TimeSpan::perSecond / 1'000'000);
}

void LocalNotificationManager::CreateAndAssignNotificationForFuture() {
    ClearAllRegisteredNotifications();
    if (IsDisAllowed || !IsUSerHaveNotificationOn()) return;
    CreateNotificationChannel();
    DateTime now = GameUtilities::Now();
    for (auto& data : localNotificationDatas) {
        if (isTrue(data)) RegisterNotification({data, now + TimeSpan::days(data.DaysAfterTrigger)});
    }
    MyDB::SETDATA(DBKeys::isLocalNotificationSet, 1);
}

// What the player had yet to unlock when the others were planned.
void LocalNotificationManager::planNewlyReached() {
    constexpr const char* key = "RemindersOfLevel";
    const int known = SPrefs::GetInt(key, highestLevel());
    for (auto& data : localNotificationDatas)
        if (known < data.level && highestLevel() >= data.level)
            AssignNotification(data.localNotificationId, GameUtilities::Now() + TimeSpan::days(data.DaysAfterTrigger),
                               true);
    SPrefs::SetInt(key, highestLevel());
}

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

void LocalNotificationManager::livesAreFullAt(DateTime moment) {
    AssignNotification(LocalNotificationID::After_Day1_Life_Restore, moment, true);
    for (Notification planned : Notifications::scheduled())
        if (planned.id == int(LocalNotificationID::After_Day15_Life_Restore_Repet) && planned.at < onDevice(moment)) {
            planned.at = onDevice(moment);
            Notifications::schedule(planned);
        }
}
void LocalNotificationManager::RemoveKey() { MyDB::SETDATA(DBKeys::isLocalNotificationSet, 0); }

void LocalNotificationManager::RegisterNotification(const RegisterNotificationData& notification) {
    const LocalNotificationData& data = notification.data;
    DebugClass::DebugNormalMessage("Notification created: " + data.notificationTitle + "," +
                                   notification.FireTime.text());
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

void LocalNotificationManager::CreateNotificationChannel() {
    for (auto& channel : allNotificationChannelData)
        Notifications::addChannel({.id = std::string(nameOf(channel.channelID)),
                                   .name = channel.channelName,
                                   .description = channel.channelDescription,
                                   .importance = channel.channelImportance});
}
void LocalNotificationManager::ClearNotificationChannel(NotificationChannelId channel) {
    Notifications::removeChannel(std::string(nameOf(channel)));
}
void LocalNotificationManager::ClearAllRegisteredNotifications() { Notifications::cancelAll(); }
void LocalNotificationManager::DeleteNotification(LocalNotificationID id) { Notifications::cancel(int(id)); }

// ------------------------------------------------------------------ On demand

bool LocalNotificationManager::IsUSerHaveNotificationOn() const { return SPrefs::GetInt(DBKeys::Notification, 1) == 1; }

void LocalNotificationManager::AssignNotification(LocalNotificationID id, DateTime fireAtTime, bool removeOld) {
    if (!IsUSerHaveNotificationOn()) return;
    if (removeOld) DeleteNotification(id);
    auto found = std::ranges::find(localNotificationDatas, id, &LocalNotificationData::localNotificationId);
    if (found != localNotificationDatas.end()) RegisterNotification({*found, fireAtTime});
}

void LocalNotificationManager::AssignNotActiveNotification(std::string title, std::string text,
                                                           NotificationChannelId channel, DateTime fireTime) {
    if (!IsUSerHaveNotificationOn()) return;
    std::string icon(nameOf(IconID::icon_main));
    Notifications::schedule({.channel = std::string(nameOf(channel)),
                             .title = std::move(title),
                             .text = std::move(text),
                             .smallIcon = icon,
                             .largeIcon = icon,
                             .at = onDevice(fireTime)});
}

// ------------------------------------------------------------------ assets/notifications.json

template <class Enum>
static Enum named(const Json& entry, const char* field) {
    std::string name = entry.at(field);
    if (auto member = memberNamed<Enum>(name)) return *member;
    throw std::runtime_error("there is no " + name);
}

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
                                                      entry.at("days"), entry.at("repeats"), entry.value("level", 0)});
    });
}
static const TemplateDefinition notifications{"Services/Notifications", buildNotifications};
