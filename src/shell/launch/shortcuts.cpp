/*
 * Hands each entry of the static shortcut list to the device, one call per entry.
 */
#include "shell/launch/shortcuts.h"

#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "map/lives.h"
#include "map/views.h"
#include "platform/device.h"
#include "rewards/short_on_diamonds.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/auto_open_queue.h"
#include "shop/ads_provider.h"
#include "shop/prompts.h"

// ------------------------------------------------------------------ What the icon offers

static void publish(const AndroidShortcutsData& it) {
    // The command is passed as its integer value, so renumbering that enum changes what the device
    // is given.
    Device::addShortcut({it.shortcutID, it.shortcutDisplayName, it.shortcutInformation, it.shortcutIconName,
                         it.priority, int(it.shortcutOpenCommand)});
}

void AndroidShortcutsManager::AddStaticShortcuts() { std::ranges::for_each(staticAndroidShortcuts, publish); }
