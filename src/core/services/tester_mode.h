// Is this a tester's device? Testers get the debug log, the log viewer and test content, and send no reports. The right
// comes with the build (TESTER_BUILD), never from anything a player could put on the device.
#pragma once
#include <string_view>

#include "core/engine.h"

struct CheckQOR_STORE {
#ifdef TESTER_BUILD
    static bool Check_QOR_Store_Android() { return true; }
#else
    static bool Check_QOR_Store_Android() { return false; }
#endif
    static bool Check_QOR_Store_iOS() { return false; }
    static inline bool IsPassCodeVerified = false;  // in the testers' panel, in this run
    static bool IsTester() { return Check_QOR_Store_Android() || Check_QOR_Store_iOS(); }
};

enum class GamePlatform { Android, iOS, Windows };
struct PlatformDetector {
    static GamePlatform CurrentPlatform();
};

struct IpadDetector {
    static bool IsCurrentDeviceIpad() { return false; }
};
struct IOSCanOpenURL {
    static bool CheckUrl(std::string_view) { return false; }
};

// Keeps the log viewer on testers' devices only.
class ReporterController : public Component {
  public:
    Ref<Node> Reporter;
    static bool CheckIsTester() { return CheckQOR_STORE::IsTester(); }
    void onStart() override;
};
