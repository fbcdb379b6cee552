// Text values by key, in one SQLite file. What was set in a frame is written together at its end: a kill loses at most
// the last frame. A damaged file, or one whose key is lost, is put aside under another name and a new one begun.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "platform/signal.h"

namespace engine {

class Preferences {
  public:
    // The folder is made if missing; with ":memory:" nothing is kept. Throws when the values can't be kept there: the
    // folder is not writable, or another running game holds them.
    static void open(const std::string& folder);
    static void close();
    static const std::string& folder();
    static std::optional<std::string> get(std::string_view key);
    static bool has(std::string_view key);
    static void set(std::string_view key, std::string_view value);
    static void remove(std::string_view key);
    static void removeAll();    // but for what the device itself remembers, under keys that begin with "device/"
    static int version();       // another one whenever a value has changed
    static bool commit();       // at the end of a frame, or now; false when the disk doesn't take it
    static bool wasPutAside();  // what was found at the opening
    // Raised when a commit fails, as on a full disk, and not again before one has succeeded. Every commit tries anew.
    static inline Signal<> writingFailed;

    static constexpr const char* deviceId = "device/id";  // the key of a name that each device has from the opening on

    // A secret of this device, kept beside the values in files that only the player can read; made with the save.
    static const std::string& deviceKey();  // 32 lower-case letters and digits
};

}  // namespace engine
