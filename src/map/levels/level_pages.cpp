/*
 * Lays the pages of level buttons side by side and moves between them. Arrows, the wheel and a
 * long enough drag all end in turnTo, and currentIndex changes only when the slide is done; until
 * then isMoving turns other input away. LevelsInitializer supplies the containers and the
 * restaurant, and a container without children counts as no page. At either end the way leads to
 * the next restaurant, its download or the bonus rounds.
 */
#include "map/levels/level_pages.h"

#include <cstdlib>

#include "core/services/debug_log.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "map/downloads/all_downloads.h"
#include "map/downloads/restaurant_downloads.h"
#include "map/levels/current_level_panel.h"
#include "map/levels/level_configs.h"
#include "map/next_job.h"
#include "map/views.h"
#include "platform/draw/draw.h"
#include "platform/ui/ui.h"

static constexpr int levelsOnPage = 10;

// ------------------------------------------------------------------ Pages

// Each page lies a whole screen beside the one before it.
static Vec2 placeBeside(int pagesAway) { return {float(pagesAway) * Screen::visible().x, 0}; }

bool LevelNextPreviousController::holdsLevels(int page) const {
    return page >= 0 && page < int(containers.size()) && containers[size_t(page)]->childCount() > 0;
}

void LevelNextPreviousController::slide(int way) {
    DebugClass::DebugNormalMessage((way < 0 ? "LeftClick : " : "RightClick : ") + std::to_string(isMoving) + " " +
                                   std::to_string(currentIndex));
    turnTo(currentIndex + way);
}

// From where a finger may have drawn the page.
void LevelNextPreviousController::turnTo(int page) {
    if (isMoving || page == currentIndex || !holdsLevels(page)) return;
    // Ends a page that is still springing back after a drag, which would otherwise keep placing
    // the pages during the turn.
    tween::stopAll(this);
    isMoving = true;
    const int way = page > currentIndex ? 1 : -1;
    Node &from = *containers[size_t(currentIndex)], &to = *containers[size_t(page)];
    // Starts from where the old page is now: if a finger has drawn it 100 to the left, the new one
    // joins 100 short of a full screen away.
    to.setPosition(from.position() + placeBeside(way));
    sequence()
        .append(tween::move(from, placeBeside(-way), .5f).ease(Ease::cubicInOut))
        .join(tween::move(to, {}, .5f).ease(Ease::cubicInOut))
        .real()
        .with(node())
        .id(this)
        .done([this, page] {
            currentIndex = page;
            placePages(0);
        })
        .stopped([this] {
            isMoving = false;
            CheckButtonsCondition();
        });
}

int LevelNextPreviousController::pageOf(int restaurant, int level) {
    // With a start of 40, levels 41 to 50 are on page 0 and 51 is on page 1.
    const int place = std::abs(level - numbering().CurrentTruckStart(restaurant));
    return std::max(0, place - 1) / levelsOnPage;
}

void LevelNextPreviousController::JumpToLevel(int restaurant, int level) {
    ResetContainerPosition(pageOf(restaurant, level));
    if (auto& panels = AutoOpenLevelPanel::instance) panels->SetCurrentLevelText(level);
}

void LevelNextPreviousController::placePages(float dragged) {
    // All pages move together, so the neighbours are already in place when a drag uncovers them.
    for (int i = 0; i < int(containers.size()); ++i)
        containers[size_t(i)]->setPosition(placeBeside(i - currentIndex) + Vec2{dragged, 0});
}

void LevelNextPreviousController::ResetContainerPosition(int page) {
    // Has to come first, or a running slide would go on moving the pages placed below.
    tween::stopAll(this);
    currentIndex = page >= 0 && page < int(containers.size()) ? page : 0;
    placePages(0);
    CheckButtonsCondition();
}

void LevelNextPreviousController::CheckButtonsCondition() {
    bool first = currentIndex == 0, last = !holdsLevels(currentIndex + 1);
    leftButton->setActive(!first);
    previousTruckBtn->setActive(first && currentTruck != 1);
    rightButton->setActive(!last);
    bool finished = TruckLevelConfigs::instance && TruckLevelConfigs::instance->IsAllLevelCompleted;
    // After the last restaurant this arrow leads to the bonus rounds, so it shows only once
    // everything is finished.
    nextTruckBtn->setActive(last && (!IsLastTruck() || finished));

    const int start = numbering().CurrentTruckStart(currentTruck),
              end = numbering().CurrentTruckLevelsEnd(currentTruck);
    // Number of the last level before this page. With a start of 40 and an end of 55, page 1 has
    // 50 here and reads 51-55.
    const int before = start + currentIndex * levelsOnPage;
    levelsText->set(withNumbers(words("Level {0}-{1}"), {before + 1, std::min(before + levelsOnPage, end)}));
    const int newest = highestLevel();
    const bool playable = newest > before + levelsOnPage;
    setButtonLook(rightButton->need<Button>(), playable ? "brown" : "grey");
    auto mark = [newest](Label& number, bool leadsThere) {
        number.set(std::to_string(newest));
        // Switches the parent, so that whatever surrounds the number disappears with it.
        number.node().parent()->setActive(leadsThere);
    };
    // Only a newest level in this restaurant is marked. With a start of 40 and page 1 shown, 41 to
    // 50 mark the left arrow and 61 up to the end the right one.
    mark(*newestOnLeft, newest > start && newest <= before);
    mark(*newestOnRight, newest > before + levelsOnPage && newest <= end);
}

// ------------------------------------------------------------------ Turned by a finger or the wheel

// The level buttons lie below this, and their screen may be smaller than the device's.
float LevelNextPreviousController::onGrid(Vec2 at) const { return containers[0]->parent()->toLocal(at).x; }

bool LevelNextPreviousController::wantsFinger(Vec2 way) const {
    return !isMoving && !containers.empty() && std::abs(way.x) > Input::slack;
}

void LevelNextPreviousController::onPress(Vec2 at) {
    // A press during a turn leaves no grip, so the drag that follows is ignored even after the
    // turn has ended.
    grip_.reset();
    if (isMoving || containers.empty()) return;
    tween::stopAll(this);
    grip_ = onGrid(at);
}

// Where there is no further page, the shown one gives way only a little.
void LevelNextPreviousController::onDrag(Vec2 at) {
    if (isMoving || !grip_) return;
    dragged_ = onGrid(at) - *grip_;
    // A finger that moves 200 towards a missing page draws the shown one only 40.
    if (!holdsLevels(currentIndex + (dragged_ < 0 ? 1 : -1))) dragged_ *= .2f;
    placePages(dragged_);
}

void LevelNextPreviousController::onRelease(Vec2) {
    constexpr float turnsFrom = 70;
    // Cleared at once, so a later press without a drag isn't taken for one.
    const float dragged = std::exchange(dragged_, 0);
    if (isMoving || dragged == 0) return;
    const int next = currentIndex + (dragged < 0 ? 1 : -1);
    if (std::abs(dragged) >= turnsFrom && holdsLevels(next)) return turnTo(next);
    // Carries the same id as the turns, by which a new press or a jump can stop it.
    tween::value(dragged, 0, .2f, [this](float left) { placePages(left); }).real().with(node()).id(this);
}

bool LevelNextPreviousController::takeWheel(float notches) {
    // Parts of a notch add up: three of .4 make 1.2 and turn one page, and the rest is dropped.
    // Turns of the wheel during a slide don't count, so pages don't run on afterwards.
    turnedByWheel_ = isMoving ? 0 : turnedByWheel_ + notches;
    if (std::abs(turnedByWheel_) >= 1) slide(std::exchange(turnedByWheel_, 0) > 0 ? 1 : -1);
    return true;
}

// ------------------------------------------------------------------ The restaurants beside this one

bool LevelNextPreviousController::IsTruckAvailable(int restaurant) const {
    return restaurant > 0 && newestRestaurant() >= restaurant;
}
bool LevelNextPreviousController::IsLastTruck() const { return currentTruck >= int(numbering().TruckNames.size()); }

void LevelNextPreviousController::PrevTruckClicked() {
    if (!isMoving && IsTruckAvailable(currentTruck - 1)) OpenTruck(currentTruck - 1);
}

void LevelNextPreviousController::NextTruckClicked() {
    if (isMoving) return;
    if (IsLastTruck()) return LevelsAndTruckViewController::instance->StartLoadingBonusLevel();
    // An unavailable restaurant may still have been reached, with only its kitchen missing;
    // OpenNewTruckWindow tells the two cases apart.
    IsTruckAvailable(currentTruck + 1) ? OpenTruck(currentTruck + 1) : OpenNewTruckWindow();
}

// The player has come as far as this restaurant, and its kitchen isn't here.
static bool wantsDownload(int restaurant) {
    return !isRestaurantOnDevice(restaurant) && numbering().GetCurrentTruckByTruckLevel(highestLevel()) >= restaurant;
}

void LevelNextPreviousController::OpenTruck(int restaurant) {
    DebugClass::DebugNormalMessage("OpenTruck: " + std::to_string(restaurant));
    // Leaves before anything is switched, so the current restaurant stays chosen while the kitchen
    // is missing.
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
    // Nothing new is started while a downloader popup exists.
    if (!AllTruckDownloaderPop::instance)
        TruckDownloader::DownloadTruck(restaurant, [] { instance->OpenTruckCanvas(); });
}

void LevelNextPreviousController::OpenTruckCanvas() {
    DebugClass::DebugNormalMessage("OpenTruckCanvas");
    LevelsAndTruckViewController::instance->StartLoadingTruckSelection();
}
