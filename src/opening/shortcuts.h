// The shortcuts that a long press on the app's icon offers: today's offer, the next level, rewards to collect. Each
// starts the app with a command, which is carried out once the level map has loaded.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"

enum class ShortcutOpenCommand { NONE, DAILY_OFFER, PLAY_LEVEL, COLLECT_REWARDS };

struct AndroidShortcutsData {
    std::string shortcutID, shortcutDisplayName;
    ShortcutOpenCommand shortcutOpenCommand{};
    std::string shortcutInformation, shortcutIconName;
    int priority = 0;
};

// Adds or removes a shortcut while the app runs.
class BaseAndroidDynamicShortcutHandler : public Component {
  public:
    ShortcutOpenCommand myShortcutOpenCommand{};
    virtual void RegisterShortcutChangeAction() {}
    virtual void UnRegisterShortcutChangeAction() {}
    virtual void CheckForShortcutAdditionOrRemove() = 0;
    virtual void AddDynamicShortcut();
    virtual void RemoveDynamicShortcut();

    void onEnable() override { RegisterShortcutChangeAction(); }
    void onDisable() override { UnRegisterShortcutChangeAction(); }
};

class CollectRewardsDynamicShortcutHandler : public BaseAndroidDynamicShortcutHandler {
  public:
    bool CanCollectThisReward() const;
    void CheckForShortcutAdditionOrRemove() override;
    void RegisterShortcutChangeAction() override;
    void UnRegisterShortcutChangeAction() override;

  private:
    Subscriptions listening_;
};

class AndroidShortcutsManager : public First<AndroidShortcutsManager> {
  public:
    static constexpr const char* Shortcut_Open_Command = "Shortcut_Open_Command";
    std::vector<AndroidShortcutsData> staticAndroidShortcuts, dynamicAndroidShortcuts;
    bool isCheckForDynamicShortcutsOnStart = false;
    std::vector<Ref<BaseAndroidDynamicShortcutHandler>> androidDynamicShortcutsHandler;
    ShortcutOpenCommand userSelectedShortcutOpenCommand{};  // to be carried out

    void AddStaticShortcuts();
    void CheckForDynamicShortcuts();
    void AddDynamicShortcut(ShortcutOpenCommand command);
    void RemoveDynamicShortcut(ShortcutOpenCommand command);

    void CheckForUserGivenShortcutOpenCommand();
    ShortcutOpenCommand UseShortcutOpenCommand(bool clear);
    void CheckForUserShortcutInputCommandWhileAppInBackground(bool clear);
    void OnCheckForNotifications();
    // Carries out the command; without one it runs `otherwise`.
    void CheckForUserShortcutCommand(const std::function<void()>& otherwise, bool clear);

    void onStart() override;
    void onPause(bool paused) override;
};
