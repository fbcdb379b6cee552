/*
 * Builds the service that holds the icon's shortcuts: two that are published at every start, and
 * one for rewards that its handler adds or removes.
 */
#include "opening/shortcuts.h"

static void buildShortcuts(Node& node) {
    auto& manager = node.attach<AndroidShortcutsManager>();
    using enum ShortcutOpenCommand;
    manager.staticAndroidShortcuts = {
        {"daily_offer", "Today's offer", DAILY_OFFER, "See today's special offer", "icon_offer", 0},
        {"play_level", "Play", PLAY_LEVEL, "Play the next level", "icon_main", 1},
    };
    manager.dynamicAndroidShortcuts = {
        {"collect_rewards", "Rewards", COLLECT_REWARDS, "Collect your rewards", "icon_reward", 2}};
    auto& rewards = node.attach<CollectRewardsDynamicShortcutHandler>();
    // The key by which the manager finds the entry in dynamicAndroidShortcuts, so the two must
    // name the same command.
    rewards.myShortcutOpenCommand = COLLECT_REWARDS;
    manager.androidDynamicShortcutsHandler = {&rewards};
    manager.isCheckForDynamicShortcutsOnStart = true;
}
static const TemplateDefinition shortcuts{"Services/Shortcuts", buildShortcuts};
