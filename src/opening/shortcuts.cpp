/*
 * Publishes the shortcuts on the app's icon and carries the player's choice to the level map. The
 * platform's number becomes userSelectedShortcutOpenCommand, at the start or when the app comes
 * back from the background, and waits there for the map. The two turns at the end of the code then
 * use it: the first takes it out of the field, the second puts it back and has it carried out.
 * Apart from this, the rewards shortcut comes and goes as the rewards change.
 */
#include "opening/shortcuts.h"

#include "core/enum_names.h"
#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/state/under_way.h"
#include "core/state/wanted.h"
#include "map/views.h"
#include "platform/doors/shortcuts.h"
#include "rewards/calendar/login_days.h"
#include "rewards/parts/reward_panel.h"
#include "rewards/ways_in.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/rewards/widgets.h"
#include "shop/shop_panel.h"

// ------------------------------------------------------------------ What the icon offers

static void publish(const AndroidShortcutsData& it) {
    // The command travels as its number and comes back as one in
    // CheckForUserGivenShortcutOpenCommand, so the order of the enum is part of what is published.
    Shortcuts::publish({it.shortcutID, it.shortcutDisplayName, it.shortcutInformation, it.shortcutIconName, it.priority,
                        int(it.shortcutOpenCommand)});
}

void AndroidShortcutsManager::AddStaticShortcuts() { std::ranges::for_each(staticAndroidShortcuts, publish); }

// Gives the first match, as a pointer into the list that holds until the list changes. A command
// that is not listed gives null, and adding or removing it then does nothing.
static const AndroidShortcutsData* find(const std::vector<AndroidShortcutsData>& all, ShortcutOpenCommand command) {
    auto found = std::ranges::find(all, command, &AndroidShortcutsData::shortcutOpenCommand);
    return found == all.end() ? nullptr : &*found;
}
void AndroidShortcutsManager::AddDynamicShortcut(ShortcutOpenCommand command) {
    if (auto* shortcut = find(dynamicAndroidShortcuts, command)) publish(*shortcut);
}
void AndroidShortcutsManager::RemoveDynamicShortcut(ShortcutOpenCommand command) {
    if (auto* shortcut = find(dynamicAndroidShortcuts, command)) Shortcuts::remove(shortcut->shortcutID);
}
void AndroidShortcutsManager::CheckForDynamicShortcuts() {
    for (auto& handler : androidDynamicShortcutsHandler) handler->CheckForShortcutAdditionOrRemove();
}

void BaseAndroidDynamicShortcutHandler::AddDynamicShortcut() {
    // The manager must be there already. In the template both sit on the same node.
    AndroidShortcutsManager::Instance->AddDynamicShortcut(myShortcutOpenCommand);
}
void BaseAndroidDynamicShortcutHandler::RemoveDynamicShortcut() {
    AndroidShortcutsManager::Instance->RemoveDynamicShortcut(myShortcutOpenCommand);
}

// Asked of the save: the game begins without a map.
bool CollectRewardsDynamicShortcutHandler::CanCollectThisReward() const {
    return DailyRewardInitilizer::CanCollectRewardToday();
}

void CollectRewardsDynamicShortcutHandler::RegisterShortcutChangeAction() {
    // The callback holds this component, so the subscription must not outlast it: it is made in
    // onEnable and cleared in onDisable.
    listening_.add(rewardsChanged, [this] { CheckForShortcutAdditionOrRemove(); });
}
void CollectRewardsDynamicShortcutHandler::UnRegisterShortcutChangeAction() { listening_.clear(); }

void CollectRewardsDynamicShortcutHandler::CheckForShortcutAdditionOrRemove() {
    // Goes by the present state and not by what changed, so it may publish a shortcut that is
    // already there or remove one that is not.
    CanCollectThisReward() ? AddDynamicShortcut() : RemoveDynamicShortcut();
}

// ------------------------------------------------------------------ What the player chose

void AndroidShortcutsManager::onStart() {
    AddStaticShortcuts();
    CheckForUserGivenShortcutOpenCommand();
    if (isCheckForDynamicShortcutsOnStart) CheckForDynamicShortcuts();
}

// Numbers from outside: one that is no command asks for nothing.
void AndroidShortcutsManager::CheckForUserGivenShortcutOpenCommand() {
    if (PlatformDetector::CurrentPlatform() != GamePlatform::Android) return;
    userSelectedShortcutOpenCommand = ShortcutOpenCommand(std::max(0, Shortcuts::openedBy() % 4));
}

ShortcutOpenCommand AndroidShortcutsManager::UseShortcutOpenCommand(bool clear) {
    // Copied before the field is cleared, so the caller gets the command either way. With clear
    // false this is only a look.
    ShortcutOpenCommand command = userSelectedShortcutOpenCommand;
    DebugClass::DebugNormalMessage("UseShortcutOpenCommandCalled " + std::string(nameOf(command)) +
                                   (clear ? ",True" : ",False"));
    if (clear) userSelectedShortcutOpenCommand = ShortcutOpenCommand::NONE;
    return command;
}

void AndroidShortcutsManager::CheckForUserShortcutInputCommandWhileAppInBackground(bool clear) {
    // OnCheckForNotifications passes false, which leaves the command in the field for the map to
    // find after it has loaded again.
    if (UseShortcutOpenCommand(clear) == ShortcutOpenCommand::NONE) return;
    auto& loader = Sceneloader::instance;
    // Away from the map the command is dropped. On an idle map the scene is loaded anew, so that
    // its opening turns run again and meet the command.
    if (!loader || loader->CurrentScene != Sceneloader::LevelScene)
        UseShortcutOpenCommand(true);
    else if (!loader->isSceneLoading)  // else the map that is coming uses it
        loader->LoadLevelScene(Sceneloader::throughEmptyScene);
}

void AndroidShortcutsManager::OnCheckForNotifications() {
    CheckForUserGivenShortcutOpenCommand();
    CheckForUserShortcutInputCommandWhileAppInBackground(false);
}

void AndroidShortcutsManager::onPause(bool paused) {
    if (paused) return;
    // Only here is the command kept: the map is open and no film is running.
    if (Scenes::current() == "LevelScene" && !UnderWay::film) return OnCheckForNotifications();
    // Read first and dropped afterwards, so that it is the newly given command that goes.
    CheckForUserGivenShortcutOpenCommand();
    UseShortcutOpenCommand(true);  // it would open something much later
}

void AndroidShortcutsManager::CheckForUserShortcutCommand(const std::function<void()>& otherwise, bool clear) {
    // The value of clear does not alter the outcome here, because a command that is found is
    // cleared below in any case.
    ShortcutOpenCommand command = UseShortcutOpenCommand(clear);
    if (command == ShortcutOpenCommand::NONE) {
        if (otherwise) otherwise();
        return;
    }
    userSelectedShortcutOpenCommand = ShortcutOpenCommand::NONE;  // first: one that fails must not come again
    auto& views = LevelsAndTruckViewController::instance;
    if (views && views->truckSelectionIsAutoOpenQueue) views->OpenAvailableTruckLevelSelection();
    auto& shop = PurchasePanelController::instance;
    // A panel or shop that is not there is passed over, and its command is then gone.
    if (command == ShortcutOpenCommand::COLLECT_REWARDS)
        if (auto* calendar = WayIn::calendar.panel()) calendar->OpenPanel();
    if (command == ShortcutOpenCommand::PLAY_LEVEL) Wanted::nextLevel();
    if (command == ShortcutOpenCommand::DAILY_OFFER && shop) shop->OpenPanel(Panel::JustForU);
}

// A command is for one visit to the map. What comes before it, as a lesson does, would let it open something much
// later.
static ShortcutOpenCommand forThisVisit{};
// Say the player chose PLAY_LEVEL. This turn moves it into forThisVisit and leaves NONE in the
// field; turn 20 puts it back and asks for the next level. If turn 20 is not reached, the next
// visit overwrites forThisVisit here, and the old choice is forgotten. The answer is false because
// nothing has been opened.
static const InTurn visit{UiPanelOpener::insteadOfPanels, 1, [] {
                              auto& shortcuts = AndroidShortcutsManager::Instance;
                              if (shortcuts) forThisVisit = shortcuts->UseShortcutOpenCommand(true);
                              return false;
                          }};
static const InTurn command{UiPanelOpener::insteadOfPanels, 20, [] {
                                auto& shortcuts = AndroidShortcutsManager::Instance;
                                bool given = bool(shortcuts);
                                // Replaces whatever the field holds by now with the command taken
                                // at the start of the visit.
                                if (given) shortcuts->userSelectedShortcutOpenCommand = forThisVisit;
                                // The callback runs during this call and only when there is no
                                // command, so given stays true exactly when one was carried out.
                                if (given) shortcuts->CheckForUserShortcutCommand([&given] { given = false; }, false);
                                return given;
                            }};
