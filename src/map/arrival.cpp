// What the player finds on coming to the map: behind the loading screen the view that the visit begins with, and before
// any panel opens, the level that has just become playable.
#include "core/state/play_state.h"
#include "core/state/questions.h"
#include "core/text_sound/localised_text.h"
#include "map/levels/level_buttons.h"
#include "map/next_job.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "map/upgrades/upgrade_hints.h"
#include "map/views.h"
#include "shell/launch/patience.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/info_popups.h"
#include "shop/offers/no_ads.h"

static constexpr float fairTime = 15;  // seconds after which the player gets another way

static Routine showFrame() {
    auto& views = LevelsAndTruckViewController::instance;
    if (!views) co_return;
    views->ScreenSwitched(views->IsStartingViewLevelSelection);
    if (auto& queue = UiPanelOpener::Instance) queue->opensBehindCurtain = !views->IsStartingViewLevelSelection;
}

// A win leads here when there are coins for something: best for what is recommended.
static Routine sayWhy() {
    co_await until([] { return !Sceneloader::instance->IsLoadingShown(); });
    co_await realSeconds(.6f);
    const Ref<UpgradeController> upgrades = UpgradeController::instance;
    co_await until([=] { return upgrades->_CanExitUpgradePanel(); });  // what is new has come out of the dark
    std::vector<Ref<UpgradeItemHandler>> tiles = upgrades->upgradeItemHandlerList;
    if (auto& suggestion = UpgradeLevelPanelShortcut::instance)
        tiles.insert(tiles.begin(), suggestion->upgradeItemHandler);
    const auto paid = std::ranges::find_if(tiles, [](auto& tile) { return tile && tile->coinsPay(); });
    auto& common = CommonPanelHandler::instance;
    if (paid != tiles.end() && common)
        common->MessageRewardInfoPopup->OnShowPopUpInformation(words("Your coins pay for it. Tap to buy!"),
                                                               (*paid)->node(), InfoPopUpLayoutType::HORIZONTAL);
}

static Routine openUpgrades(Ref<UpgradeController> upgrades) {
    upgrades->ChangeToUpgradeScene();
    auto ready = patiently("the upgrades", fairTime, [upgrades] { return !upgrades->isInitializationRunning; });
    co_await until(ready);
    upgrades->OnUpgradeSceneLoadComplete();
    upgrades->run(sayWhy());
}

// An event may have opened its own view before.
static Routine openView() {
    if (StaticGameVariables::BuildEventOn) co_return;
    bool& upgrade = StaticGameVariables::ForceOpenUpgrade;
    if (Questions::isLessonDue() || NoAdsPopupController::HasAutoOpen()) upgrade = false;
    if (upgrade && UpgradeController::instance) {
        co_await openUpgrades(UpgradeController::instance);
        co_return;
    }
    auto shown = patiently("the map's view", fairTime, [] {
        auto& views = LevelsAndTruckViewController::instance;
        return views && (views->TempLevelSelection || views->TempTruckSelection || views->TempBonusLevelSelection);
    });
    co_await until(shown);
}

static Routine showNewLevel() {
    auto& levels = LevelsInitializer::instance;
    if (!levels || !levels->IsNewEffectAvailable()) co_return;
    MyLevelButtonNew& button = *levels->FirstTimeUnlockedButton;
    RoutineHandle effect = button.run(button.SetFirstTimeUnlocked(.7f));
    auto shown = patiently("the new level's effect", 10, [effect] { return !effect.running(); });
    co_await until(shown);
}

static bool tryAgain() {
    const int level = std::exchange(FindLatestLevel::levelToTryAgain, 0);
    if (level > 0) FindLatestLevel::instance->AutoOpenLevelPanel(level);
    return level > 0;
}

static const InTurn frame{Sceneloader::mapOpens, 10, showFrame}, view{Sceneloader::mapOpens, 30, openView},
    newLevel{UiPanelOpener::effects, 10, showNewLevel}, again{UiPanelOpener::insteadOfPanels, 20, tryAgain};
