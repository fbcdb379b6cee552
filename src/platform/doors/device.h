// The device as the game sees it: an Android phone that is online and gets its time from the network, unless a script
// says otherwise.
#pragma once
#include <string>
#include <string_view>

#include "platform/scene/routine.h"
#include "platform/signal.h"

namespace engine {

class Device {
  public:
    enum class System { android, iphone };
    static System system();
    static int apiLevel();  // of Android: 34 is Android 14; 0 on an iPhone
    static bool tablet();
    static float dpi();
    static int memory();  // MB
    static Signal<>& memoryRunsOut();
    static int freeStorage();  // MB
    static bool online();
    static bool automaticTime();
    static const std::string& language();    // "en-US"
    static const std::string& appVersion();  // "1.0.0"
    static std::string id();                 // names this device; a copy of its save elsewhere is another's
    static bool installed(std::string_view app);

    static int quality();  // of the graphics; 0 is the lowest
    static void setQuality(int level);
    static void keepScreenOn();

    static void copy(const std::string& text);
    static std::string clipboard();
    static void openAddress(const std::string& address);  // of the web, in the browser

    // A permission by its system name, such as notificationPermission below. Asking shows the system's question, but
    // like the real one no more than twice.
    static bool allowed(std::string_view permission);
    static bool mayAsk(std::string_view permission);  // else only the settings can change it
    static Task<bool> ask(std::string permission);

    // Opens a screen of the system's settings over the game: the game loses the focus and gets it back when the player
    // returns. False where there is no such screen (iPhone).
    enum class Settings { dateAndTime, notifications, storage };
    static bool openSettings(Settings screen);

    // For the program with a window: language and memory are the machine's, and links, clipboard and the screen's rest
    // reach it. Without it a run is the same everywhere.
    static void connectMachine();

    // "offline", "online", "phone", "tablet", "android", "iphone", "time manual", "time automatic", "api 33",
    // "memory 2048", "memory runs out", "storage 50", "language fr-FR", "version 1.1.0", "app NAME" (it is installed).
    static bool steer(std::string_view words);
};

inline constexpr std::string_view notificationPermission = "android.permission.POST_NOTIFICATIONS";

}  // namespace engine
