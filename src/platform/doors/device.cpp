/*
 * Plays the phone or tablet that the game runs on. Questions about it are answered from one shared
 * `State`, whose values `steer`, the settings screens and a few setters change. After
 * `connectMachine` the clipboard, the screen saver and web addresses go to the real system through
 * SDL as well. Permissions are kept in Preferences, and what a system would ask the player is put
 * to a `StandIn`, on whose reply the coroutines wait.
 */
#include "platform/doors/device.h"

#include <SDL.h>

#include <algorithm>
#include <filesystem>
#include <memory>
#include <set>

#include "platform/app.h"
#include "platform/doors/preferences.h"
#include "platform/doors/stand_in.h"
#include "platform/draw/draw.h"
#include "platform/log.h"

namespace engine {

namespace {

struct State {
    Device::System system = Device::System::android;
    int api = 34, memory = 4096, quality = 2;
    int storage = -1;  // -1: what the disk really has
    bool tablet = false, online = true, automaticTime = true, machine = false;
    std::string language = "en-US", version = APP_VERSION, clipboard;
    std::set<std::string, std::less<>> apps;
    StandIn questions;
} device;

// The device remembers these beyond the game's own values.
std::string permissionKey(std::string_view permission) { return "device/permission/" + std::string(permission); }
// Three texts are stored: "allowed", "refused", after which the game may ask once more, and
// "refused for good". No text means never asked.
void remember(std::string_view permission, std::string_view answer) {
    Preferences::set(permissionKey(permission), answer);
}

}  // namespace

Device::System Device::system() { return device.system; }
int Device::apiLevel() { return device.system == System::android ? device.api : 0; }
bool Device::tablet() { return device.tablet; }
float Device::dpi() {
    // A height of 1060 gives 400 on a phone and about 180 on a tablet.
    const float inches = device.tablet ? 5.9f : 2.65f;  // the usual heights
    return Drawing::shape().height / inches;
}
int Device::memory() { return device.memory; }
Signal<>& Device::memoryRunsOut() {
    // Made at the first use, and the same one for every caller.
    static Signal<> signal;
    return signal;
}
bool Device::online() { return device.online; }
bool Device::automaticTime() { return device.automaticTime; }
const std::string& Device::language() { return device.language; }
const std::string& Device::appVersion() { return device.version; }
bool Device::installed(std::string_view app) { return device.apps.contains(app); }
int Device::quality() { return device.quality; }
void Device::setQuality(int level) { device.quality = std::max(0, level); }

int Device::freeStorage() {
    // A steered amount wins over the disk.
    if (device.storage >= 0) return device.storage;
    std::error_code problem;
    auto space = std::filesystem::space(Preferences::folder(), problem);
    // If the game's folder can't be measured, the current one is tried; if that fails too, the
    // answer is 0.
    if (problem) space = std::filesystem::space(".", problem);
    // In MB of a million bytes, capped so that it fits an int: 5,368,709,120 bytes give 5368.
    return problem ? 0 : int(std::min<uintmax_t>(space.available / 1'000'000, 1'000'000'000));
}

std::string Device::id() { return Preferences::get(Preferences::deviceId).value_or(""); }

void Device::keepScreenOn() {
    if (device.machine) SDL_DisableScreenSaver();
}

void Device::copy(const std::string& text) {
    device.clipboard = text;
    if (device.machine) SDL_SetClipboardText(text.c_str());
}

std::string Device::clipboard() {
    // Text copied in other programs counts only once the machine is connected. SDL hands out a
    // copy that must be given back with SDL_free.
    if (!device.machine) return device.clipboard;
    std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void Device::openAddress(const std::string& address) {
    bool web = address.starts_with("https://") || address.starts_with("http://") || address.starts_with("mailto:");
    if (!web) return logWarning("not an address of the web: '" + address + "'");
    logInfo("opens " + address);
    if (device.machine && SDL_OpenURL(address.c_str()) != 0) logWarning(address + ": " + SDL_GetError());
}

bool Device::allowed(std::string_view permission) {
    auto answer = Preferences::get(permissionKey(permission));
    // Before Android 13 the game may send notifications without asking.
    if (!answer) return permission == notificationPermission && apiLevel() < 33;
    return *answer == "allowed";
}

bool Device::mayAsk(std::string_view permission) {
    // No answer yet also differs from "refused for good", so the first question may be asked.
    return !allowed(permission) && Preferences::get(permissionKey(permission)) != "refused for good";
}

Task<bool> Device::ask(std::string permission) {
    // Read before the question, as it tells a second refusal from a first: "refused" then becomes
    // "refused for good", after which `mayAsk` is false.
    auto before = Preferences::get(permissionKey(permission));
    if (!mayAsk(permission)) co_return allowed(permission);
    bool notifications = permission == notificationPermission;
    SystemQuestion question{deviceWords("Permission"),
                            notifications ? deviceWords("Allow this game to send you notifications?")
                                          : deviceWords("Allow this game to use {0}?", permission),
                            {deviceWords("Allow"), deviceWords("Don't allow")}};
    StandIn::Reply reply = co_await device.questions.ask(question);
    if (reply.outcome == ServiceOutcome::success)
        remember(permission, "allowed");
    else
        remember(permission, before ? "refused for good" : "refused");
    co_return allowed(permission);
}

static Task<> showSettings(Device::Settings screen) {
    using Settings = Device::Settings;
    SystemQuestion question;
    if (screen == Settings::dateAndTime)
        question = {
            deviceWords("Date and time"),
            device.automaticTime ? deviceWords("The time is set automatically.")
                                 : deviceWords("The time is set manually."),
            {device.automaticTime ? deviceWords("Set manually") : deviceWords("Automatic"), deviceWords("Back")}};
    if (screen == Settings::notifications)
        question = {deviceWords("Notifications"),
                    deviceWords("This game may send you notifications:"),
                    {Device::allowed(notificationPermission) ? deviceWords("Don't allow") : deviceWords("Allow"),
                     deviceWords("Back")}};
    if (screen == Settings::storage) {
        question = {deviceWords("Storage"),
                    deviceWords("{0} MB are free.", std::to_string(Device::freeStorage())),
                    {deviceWords("Back")}};
        // Offered only when the amount is steered; for the real disk there is just the way back.
        if (device.storage >= 0) question.choices.insert(question.choices.begin(), deviceWords("Free up 1000 MB"));
    }

    StandIn::Reply reply = co_await device.questions.ask(question);
    // Any other outcome leaves the device as it was.
    if (reply.outcome != ServiceOutcome::success) co_return;
    if (screen == Settings::dateAndTime) device.automaticTime = !device.automaticTime;
    // Switched off here, the permission counts as refused for good: the game can't ask for it
    // again, but this screen can switch it back on.
    if (screen == Settings::notifications)
        remember(notificationPermission, Device::allowed(notificationPermission) ? "refused for good" : "allowed");
    if (screen == Settings::storage) device.storage += 1000;
}

bool Device::openSettings(Settings screen) {
    if (device.system == System::iphone) return false;
    // The player comes back once the change is made.
    App::focus(false, "settings");
    // Runs when the coroutine ends, whatever was chosen, so the loss of focus above is always made
    // good.
    showSettings(screen).then([] { App::focus(true, "settings"); });
    return true;
}

void Device::connectMachine() {
    device.machine = true;
    device.memory = SDL_GetSystemRAM();
    // One SDL_free releases the whole list, which ends with an entry without a language; an empty
    // list leaves the language as it is. "de" with the country "AT" becomes "de-AT", and without a
    // country it stays "de".
    std::unique_ptr<SDL_Locale, void (*)(void*)> locales(SDL_GetPreferredLocales(), SDL_free);
    if (!locales || !locales->language) return;
    device.language = locales->language;
    if (locales->country) device.language += std::string("-") + locales->country;
}

// Whole hours ahead of Greenwich; the system counts them the other way.
static bool moveToZone(std::string_view hours) {
    int ahead = 0;
    if (!readNumber(hours, ahead)) return false;
    // "zone 2" sets "UTC-2", two hours ahead; "zone -5" sets "UTC5". The C library takes it up
    // with `tzset`.
    setenv("TZ", ("UTC" + std::to_string(-ahead)).c_str(), true);
    tzset();
    return true;
}

bool Device::steer(std::string_view words) {
    auto [what, value] = firstWord(words);
    if (what == "api") return readNumber(value, device.api);
    // "memory runs out" has to get past this line to reach the signal further down.
    if (what == "memory" && value != "runs out") return readNumber(value, device.memory);
    if (what == "storage") return readNumber(value, device.storage);
    if (what == "zone") return moveToZone(value);

    // Words that fit none of these go to `questions`, whose own `steer` gives the result.
    if (words == "online" || words == "offline")
        device.online = words == "online";
    else if (words == "phone" || words == "tablet")
        device.tablet = words == "tablet";
    else if (words == "android" || words == "iphone")
        device.system = words == "android" ? System::android : System::iphone;
    else if (words == "memory runs out")
        memoryRunsOut()();
    else if (words == "time automatic" || words == "time manual")
        device.automaticTime = value == "automatic";
    else if (what == "language")
        device.language = value;
    else if (what == "version")
        device.version = value;
    else if (what == "app")
        device.apps.emplace(value);
    else
        return device.questions.steer(words);
    return true;
}

}  // namespace engine
