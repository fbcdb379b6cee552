#include "map/levels/level_pages.h"

#include <cstdlib>

#include "core/services/debug_log.h"
#include "core/state/progress.h"
#include "map/downloads/all_downloads.h"
#include "map/downloads/restaurant_downloads.h"
#include "map/levels/current_level_panel.h"
#include "map/levels/level_configs.h"
#include "map/next_job.h"
#include "map/views.h"

static constexpr int levelsOnPage = 10;

void LevelNextPreviousController::onWake() {
    if (!instance) instance = this;
}

// ------------------------------------------------------------------ Pages

// A page beside the shown one lies a whole screen away.
static Vec2 placeBeside(int pagesAway) { return {float(std::clamp(pagesAway, -1, 1)) * Screen::visible().x, 0}; }

bool LevelNextPreviousController::holdsLevels(int page) const {
    return page >= 0 && page < int(containers.size()) && containers[size_t(page)]->childCount() > 0;
}

void LevelNextPreviousController::slide(int way) {
    int next = currentIndex + way;
    DebugClass::DebugNormalMessage((way < 0 ? "LeftClick : " : "RightClick : ") + std::to_string(isMoving) + " " +
                                   std::to_string(currentIndex));
    if (isMoving || !holdsLevels(next)) return;
    isMoving = true;
    Node &from = *containers[size_t(currentIndex)], &to = *containers[size_t(next)];
    to.setPosition(placeBeside(way));
    sequence()
        .append(tween::move(from, placeBeside(-way), .5f).ease(Ease::cubicInOut))
        .join(tween::move(to, {}, .5f).ease(Ease::cubicInOut))
        .real()
        .with(node())
        .id(this)
        .done([this, next] { currentIndex = next; })
        .stopped([this] {
            isMoving = false;
            CheckButtonsCondition();
        });
}

void LevelNextPreviousController::JumpToLevel(int restaurant, int level) {
    int place = std::abs(level - numbering().CurrentTruckStart(restaurant));
    ResetContainerPosition(place == 0 ? 0 : (place - 1) / levelsOnPage);
    if (auto& panels = AutoOpenLevelPanel::instance) panels->SetCurrentLevelText(level);
}

void LevelNextPreviousController::ResetContainerPosition(int page) {
    tween::stopAll(this);
    currentIndex = page >= 0 && page < int(containers.size()) ? page : 0;
    for (int i = 0; i < int(containers.size()); ++i) containers[size_t(i)]->setPosition(placeBeside(i - currentIndex));
    CheckButtonsCondition();
}

void LevelNextPreviousController::CheckButtonsCondition() {
    bool first = currentIndex == 0, last = !holdsLevels(currentIndex + 1);
    leftButton->setActive(!first);
    previousTruckBtn->setActive(first && currentTruck != 1);
    rightButton->setActive(!last);
    bool finished = TruckLevelConfigs::instance && TruckLevelConfigs::instance->IsAllLevelCompleted;
    nextTruckBtn->setActive(last && (!IsLastTruck() || finished));
}

// ------------------------------------------------------------------ The restaurants beside this one

bool LevelNextPreviousController::IsTruckAvailable(int restaurant) const {
    return restaurant > 0 && newestRestaurant() >= restaurant &&
           DBKeys::IsNewTruck_Bundle_Download_OnCurrentVersion(restaurant);
}
bool LevelNextPreviousController::IsLastTruck() const { return currentTruck >= int(numbering().TruckNames.size()); }

void LevelNextPreviousController::PrevTruckClicked() {
    if (!isMoving && IsTruckAvailable(currentTruck - 1)) OpenTruck(currentTruck - 1);
}

void LevelNextPreviousController::NextTruckClicked() {
    if (isMoving) return;
    if (IsLastTruck()) return LevelsAndTruckViewController::instance->StartLoadingBonusLevel();
    IsTruckAvailable(currentTruck + 1) ? OpenTruck(currentTruck + 1) : OpenNewTruckWindow();
}

// The player has come as far as this restaurant, and its kitchen isn't here.
static bool wantsDownload(int restaurant) {
    return !isRestaurantOnDevice(restaurant) && numbering().GetCurrentTruckByTruckLevel(highestLevel()) >= restaurant;
}

void LevelNextPreviousController::OpenTruck(int restaurant) {
    DebugClass::DebugNormalMessage("OpenTruck: " + std::to_string(restaurant));
    if (wantsDownload(restaurant)) return OpenDownload(restaurant);
    if (auto& levels = TruckLevelConfigs::instance) levels->LoadTruckLevelData(restaurant);
    AlwaysAliveScript::instance->ChanceCurrentTruckIndex(restaurant);
    LevelsAndTruckViewController::instance->StartLoadingLevelSelection();
}

void LevelNextPreviousController::OpenNewTruckWindow() {
    DebugClass::DebugNormalMessage("OpenNewTruckWindow: " + std::to_string(currentTruck));
    if (wantsDownload(currentTruck + 1))
        OpenDownload(currentTruck + 1);
    else if (auto& jobs = FindLatestLevel::instance)
        jobs->OpenNoJobPanel();
}

void LevelNextPreviousController::OpenDownload(int restaurant) {
    if (!AllTruckDownloaderPop::instance)
        TruckDownloader::DownloadTruck(restaurant, [] { instance->OpenTruckCanvas(); });
}

void LevelNextPreviousController::OpenTruckCanvas() {
    DebugClass::DebugNormalMessage("OpenTruckCanvas");
    LevelsAndTruckViewController::instance->StartLoadingTruckSelection();
}
