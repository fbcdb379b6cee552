// Reminders that the device shows while the game is closed: what there is to come back for. They are planned once, and
// anew whenever the player has come back through one. assets/notifications.json lists them. Each promises something,
// and is put off while that isn't so.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "core/time/date_time.h"

// The name comes back when the player taps the notification.
enum class LocalNotificationID {
    After_Day1_Life_Restore,
    After_Day1_Free_Reward_Available,
    After_Day2_Free_Spin,
    After_Day2_New_Event,
    After_Day7_Special_Offer,
    After_Day14_New_Truck,
    After_Day32_Daily_rewards,
    After_Day30_Life_Request,
    After_Day15_Life_Restore_Repet,
    After_Day1_WelcomeBack,
    None
};
enum class IconID {  // pictures within the app, by name
    icon_main,
    icon_liferestore,
    icon_reward,
    icon_spin,
    icon_event,
    icon_offer,
    icon_newtruck,
    icon_liferequest
};
enum class NotificationChannelId { Default };

struct LocalNotificationData {
    NotificationChannelId channelID{};
    LocalNotificationID localNotificationId = LocalNotificationID::None;
    std::string notificationTitle, notificationText;  // text keys
    IconID smallIcon{}, largeIcon{};
    int DaysAfterTrigger = 0;
    bool isRepetable = false;  // comes again after as many days
};
struct NotificationChannelData {
    NotificationChannelId channelID{};
    std::string channelName, channelDescription;
    int channelImportance = 3;  // see engine::NotificationChannel
};
struct RegisterNotificationData {
    LocalNotificationData data;
    DateTime FireTime;
};

// What a reminder promises, as its feature knows it. It is asked when the game is left:
//     static const ReminderPromise spin{LocalNotificationID::After_Day2_Free_Spin, [] { return ... }};
struct ReminderPromise {
    // From when on it is so if the player stays away. None: not before they have done something for it.
    using TrueFrom = std::function<std::optional<DateTime>()>;
    ReminderPromise(LocalNotificationID reminder, TrueFrom trueFrom);
};

class LocalNotificationManager : public First<LocalNotificationManager> {
  public:
    static constexpr const char* LastClickNotificationId = "LastClickNotificationId";
    static constexpr const char* Is7DaysClainNotificationKey = "Is7DaysClainNotificationKey";
    static bool IsDisAllowed();              // the player must allow notifications and hasn't
    static inline bool IsAskedOnce = false;  // was asked in this run
    std::vector<NotificationChannelData> allNotificationChannelData;
    std::vector<LocalNotificationData> localNotificationDatas;
    LocalNotificationID localNotificationID = LocalNotificationID::None;  // the one that opened the game

    bool OpenNotificationAllowance();  // it is time to ask the player for the permission
    bool Has7ClaimAvailable() const;   // who came back through the seven-day offer gets it once
    void SetClaimed7DaysRewards();

    static void SwitchOn(bool on);  // the game's own switch, which the settings show
    void CreateAndAssignNotificationForFuture();
    void speakAnew();  // after a change of language
    void CheckForNotificationTapData();
    static LocalNotificationID GetNotificationType(std::string_view name);
    void RegisterNotification(const RegisterNotificationData& notification);
    void CreateNotificationChannel();
    void ClearAllRegisteredNotifications();
    void DeleteNotification(LocalNotificationID id);
    void RemoveKey();  // the next start plans anew

    // For features, while the player has notifications switched on.
    bool IsUSerHaveNotificationOn() const;
    void AssignNotification(LocalNotificationID id, DateTime fireAtTime, bool removeOld);

    void onWake() override;
    void onStart() override;
    void onFocus(bool focused) override;
    void onQuit() override { keepTrue(); }

  private:
    void planIfDue();
    void keepTrue();
};
