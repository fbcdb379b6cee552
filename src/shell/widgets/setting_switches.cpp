#include "shell/widgets/setting_switches.h"

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/notifications.h"
#include "core/state/under_way.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/ui/ui.h"

static bool isMusicOn() { return SPrefs::GetFloat(DBKeys::MusicVolume) != 0; }
static bool isSoundOn() { return SPrefs::GetFloat(DBKeys::SoundVolume) != 0; }
static bool areNotificationsOn() { return SPrefs::GetInt(DBKeys::Notification, 1) == 1; }
static bool areHintsOn() { return SPrefs::GetInt(DBKeys::Hint) == 0; }

void SettingSwitches::ChangeMusic() {
    if (auto& sound = SoundManager::instance) sound->ChangeMusic(isMusicOn() ? 0 : 1);
    show();
}
void SettingSwitches::ChangeSound() {
    if (auto& sound = SoundManager::instance) sound->ChangeSound(isSoundOn() ? 0 : 1);
    show();
}
void SettingSwitches::ChangeNotification() {
    LocalNotificationManager::SwitchOn(!areNotificationsOn());
    show();
}
void SettingSwitches::ChangeHint() {
    SPrefs::SetInt(DBKeys::Hint, areHintsOn() ? 1 : 0);
    show();
}

// Any volume but 0 counts as on, and becomes 1.
void SettingSwitches::SetButtonValues() {
    if (auto& sound = SoundManager::instance) {
        sound->SoundVolume = isSoundOn() ? 1 : 0;
        if (isSoundOn()) sound->ChangeSound(1);
        sound->MusicVolume = isMusicOn() ? 1 : 0;
        if (isMusicOn() && !UnderWay::film) sound->ChangeMusic(1);
    }
    show();
}

static void show(Button& button, bool on, const char* onIcon, const char* offIcon) {
    setButtonLook(button, on ? "green" : "grey", on ? onIcon : offIcon);
}
void SettingSwitches::show() {
    ::show(*Music, isMusicOn(), "music", "music_off");
    ::show(*Sound, isSoundOn(), "sound", "sound_off");
    ::show(*Notification, areNotificationsOn(), "bell", "bell_off");
    ::show(*Hint, areHintsOn(), "info", "info_off");
}

static Button& addSwitchButton(Node& row, const char* caption, void (SettingSwitches::*change)()) {
    Node& column = row.add("Switch", {}, {110, 124});
    addLabel(column, words(caption), style::body(24), {0, -48}, {130, 32});
    Button& button = addButton(column, {}, "green", {0, 14}, {84, 84}, "info");
    button.node().name = caption;
    button.clicked.add([&row, change] { (row.need<SettingSwitches>().*change)(); });
    return button;
}

SettingSwitches& addSettingSwitches(Node& parent, Vec2 at) {
    Node& row = parent.add("Switches", at, {556, 124});
    row.attach<Layout>(Layout::row, 28);
    auto& switches = row.attach<SettingSwitches>();
    switches.Music = addSwitchButton(row, "Music", &SettingSwitches::ChangeMusic);
    switches.Sound = addSwitchButton(row, "Sound", &SettingSwitches::ChangeSound);
    switches.Notification = addSwitchButton(row, "Notices", &SettingSwitches::ChangeNotification);
    switches.Hint = addSwitchButton(row, "Hints", &SettingSwitches::ChangeHint);
    return switches;
}
