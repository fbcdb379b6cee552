// Reminders that the device shows at their time, whether the game runs or not. On a desktop they show while it runs.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct NotificationChannel {
    std::string id, name, description;
    int importance = 3;  // 0 none, 1 low, 3 usual, 4 high
};

struct Notification {
    int id = 0;  // a new one takes the place of an earlier one with the same id
    std::string channel, title, text, smallIcon, largeIcon;
    std::string data;      // what the game finds when this one opens it
    int64_t at = 0;        // as deviceMicroseconds()
    int64_t every = 0;     // microseconds until it comes again; 0: once
};

class Notifications {
  public:
    static void addChannel(NotificationChannel channel);
    static void removeChannel(std::string_view id);  // with its notifications
    static void schedule(Notification notification);  // a past time means now
    static void cancel(int id);
    static void cancelAll();
    static const std::vector<Notification>& scheduled();
    static int freeId();

    // The data of the notification that the player tapped to open the game. Told once.
    static std::optional<std::string> openedBy();

    // "tap DATA": the player taps that notification.
    static bool steer(std::string_view words);
};

}  // namespace engine
