// Is this a tester's device? Testers get the debug log, the log viewer and test content, and send no reports. The right
// comes with the build (TESTER_BUILD), never from anything a player could put on the device.
#pragma once
#include <functional>

#include "core/engine.h"

struct CheckQOR_STORE {
    static inline bool hasTesterTools = false;  // set by devtools/tester, which a player's game doesn't hold
    static bool Check_QOR_Store_Android() { return hasTesterTools; }
    static bool Check_QOR_Store_iOS() { return false; }
    static inline bool IsPassCodeVerified = false;  // in the testers' panel, in this run
    static bool IsTester() { return Check_QOR_Store_Android() || Check_QOR_Store_iOS(); }
};

// Asked when a level is about to be loaded. True: a tester has had it counted as won instead.
inline std::function<bool()> testerCompletesLevel;

enum class GamePlatform { Android, iOS, Windows };
struct PlatformDetector {
    static GamePlatform CurrentPlatform();
};
