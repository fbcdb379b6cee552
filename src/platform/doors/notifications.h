// Reminders that the device shows at their time, while the game is closed or asleep. One whose time comes while the
// player is in the game waits until they leave, and can be planned anew by then. On a desktop the last one that came
// shows when the player is back.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct NotificationChannel {
    std::string id, name, description;
    int importance = 3;  // 1 low, 3 usual, 4 high
};

struct Notification {
    int id = -1;  // takes the place of an earlier one with the same id; -1: gets one of its own
    std::string channel{}, title{}, text{}, smallIcon{}, largeIcon{};
    std::string data{};  // what the game finds when this one opens it
    int64_t at = 0;      // as deviceMicroseconds(); a time that is past means as soon as the player has left
    int64_t every = 0;   // microseconds until it comes again; 0: once
};

class Notifications {
  public:
    static void addChannel(const NotificationChannel& channel);  // without its channel a notification doesn't show
    static void removeChannel(const std::string& id);
    static int schedule(Notification notification);  // its id
    static void cancel(int id);
    static void cancelAll();
    static std::vector<Notification> scheduled();

    // The data of the notification by which the player opened the game; told once.
    static std::optional<std::string> openedBy();

    // "tap DATA": the player taps a notification with that data.
    static bool steer(std::string_view words);
};

}  // namespace engine
