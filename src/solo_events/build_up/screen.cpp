/*
 * Keeps the frame around the garden in step with the saved progress and leads through the building
 * of a piece. AreaUpgraded pays and saves, buildPiece then flies the moon, hides the tabs and
 * opens the selection popup, and ShowUIObjects(true) sets off the stored AreaUpgradeAction, which
 * brings the hat to the bar and looks for a gift. The figures on show are read from Progress and
 * from the garden, so a display can be repeated without harm to the saved state.
 */
#include "solo_events/build_up/screen.h"

#include "core/state/event_restaurant.h"
#include "core/state/game_events.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "map/levels/level_popup.h"
#include "map/map_camera.h"
#include "platform/text/text.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup.h"
#include "shell/rewards/claim.h"
#include "shell/widgets/sliding_panels.h"
#include "solo_events/build_up/area.h"
#include "solo_events/build_up/popups.h"
#include "solo_events/parts/gifts.h"

using Progress = BuildupEventStaticVariables;

// The event counts its levels from its own start: with a startingGameLevel of 1000, current level
// 3 is game level 1003.
static int nextLevel() { return EventRestaurant::startingGameLevel + Progress::GetCurrentLevel(); }
static BuildupEventBuildAreaController& garden() { return *BuildupEventBuildAreaController::Instance; }

void BuildupEventUI::onWake() {
    listening_.add(GameDelegates::onLevelPanelOpen, [this] { forLevelPanel_.take(); });
    listening_.add(GameDelegates::onLevelPanelClose, [this] { forLevelPanel_.release(); });
    listening_.add(changedElsewhere, [this] { followOtherDevices(); });
}

// One that has finished the garden leaves it here as it is seen.
void BuildupEventUI::followOtherDevices() {
    if (!Progress::isRunning()) return;
    // Compares the saved status with the look last put on the piece, so that a model changes just
    // where the two differ. keptStatus is updated in the same step, or the next call would change
    // it again.
    for (auto& piece : garden().buildAreaModels)
        if (const int look = piece->GetStatus(); look != piece->keptStatus)
            piece->ChangeModel(piece->keptStatus = look);
    for (auto& thumb : garden().thumbScripts) thumb->UpdateButtonStatus();
    BuildupEventUpgradePopup::instance->leaveIfPaid();
    showMoonsAndLevel();
    showGifts(Progress::UserLastCollectdGift());
    UpdateAreaProgress(garden().GetTotalMoonUsed());
    NewLevelPanel& level = *NewLevelPanel::instance;
    // An open panel may still offer a level that has been won on another device, such as 1003 when
    // 1004 is next. It is then opened anew on the right level, or closed if none is left.
    if (level.PopAnimInstance->isPopupOn && level.playButton->interactable && level.LevelID != nextLevel())
        Progress::hasLevelLeft() ? OnPlayButtonClicked() : level.ClosePanel();
}

void BuildupEventUI::onStart() {
    // Has to come before the moons are shown, because the label takes its number from the total
    // that may be corrected here.
    Progress::restoreLostMoons(garden().GetTotalMoonUsed());
    showMoonsAndLevel();
    // The moon just won is already in the total but hasn't been seen to arrive. A total of 5 reads
    // 4 until showMoonsAndLevel runs again at the end of collectMoon.
    if (Progress::MoonCollectedOnLevelComplete) moonText->set(std::to_string(Progress::GetTotalMoons() - 1));
    showGifts(Progress::UserLastCollectdGift());
    UpdateAreaProgress(garden().GetTotalMoonUsed());
}

void BuildupEventUI::showMoonsAndLevel() {
    moonText->set(std::to_string(Progress::GetTotalMoons()));
    playButton->setActive(Progress::hasLevelLeft());
    levelButtonText->set(levelText(Progress::GetCurrentLevel()));
}

void BuildupEventUI::UpdateAreaProgress(int moonsSpent) {
    scoreText->set(std::to_string(moonsSpent));
    tween::fill(sideProgress->node(), BuildupGifts::barShare(moonsSpent), .4f);
}

// ShowUIObjects moves the tabs together, so the first one answers for the rest.
bool BuildupEventUI::isBusy() const {
    return BuildupEventController::Instance->cameraMotionCounter > 0 || tabTBLRs.front()->isHidden;
}

void BuildupEventUI::ShowUIObjects(bool shown) {
    for (auto& tab : tabTBLRs) {
        tween::stopAll(tab->node());  // one that still slides would not turn back
        shown ? tab->ShowTab() : tab->HideTab();
    }
    garden().ShowThumbs(shown);
    // The action is taken out of the member before it is called, so it runs once, and a later
    // return of the tabs doesn't send a second hat.
    if (shown && AreaUpgradeAction) std::exchange(AreaUpgradeAction, {})();
}

// ------------------------------------------------------------------ Buttons

void BuildupEventUI::OnPlayButtonClicked() {
    if (!Progress::hasLevelLeft()) return;
    NewLevelPanel::instance->InitAndOpenPanel({NewLevelPanel::BuildupEvent, ButtonState::Unlocked, nextLevel(), 1, 0});
}

// Gifts are numbered from 1 and their pictures from 0. With two gifts collected, a tap on gift 2
// does nothing and a tap on gift 3 shows its contents.
void BuildupEventUI::ShowRewardInfo(int gift) {
    if (Progress::isRunning() && gift > Progress::UserLastCollectdGift())
        showGiftContents(BuildupGifts::GetRewardDatas(gift), giftImages[size_t(gift - 1)]->node());
}

void BuildupEventUI::TestButtonClicked() {
    if (!Progress::hasLevelLeft()) return;
    Progress::countWin();
    // No moon flies for this win, so onStart must not hold one back from the label.
    Progress::MoonCollectedOnLevelComplete = false;
    showMoonsAndLevel();
    for (auto& thumb : garden().thumbScripts) thumb->UpdateButtonStatus();
}

// ------------------------------------------------------------------ Moons come and go

void BuildupEventUI::MoonCollectEffect(std::function<void()> then) { run(collectMoon(std::move(then))); }

Routine BuildupEventUI::collectMoon(std::function<void()> then) {
    CameraHold hold;
    hold.take();
    co_await MoveAnimation("moon", node().worldPosition(), moonIcon, 1);
    hold.release();
    showMoonsAndLevel();
    then();
}

// The price leaves the total before anything moves: 7 moons less a cost of 3 are saved as 4,
// however the animation ends. The hat's flight is only stored here, since its target is on a tab
// that buildPiece is about to hide.
void BuildupEventUI::AreaUpgraded(BuildEventAreaModel& piece, Node& price, std::function<void()> paid) {
    Progress::SetTotalMoons(Progress::GetTotalMoons() - piece.task.taskCost);
    piece.SaveStatus(1);
    showMoonsAndLevel();
    AreaUpgradeAction = [this, thumb = Ref(garden().GetThumbTransform(piece))] { run(collectHat(thumb)); };
    run(buildPiece(piece, price, std::move(paid)));
}

// The parameters are held by value because the routine goes on after AreaUpgraded has returned; a
// plain reference could outlive what it refers to.
Routine BuildupEventUI::buildPiece(Ref<BuildEventAreaModel> piece, Ref<Node> price, std::function<void()> paid) {
    CameraHold hold;
    hold.take();
    co_await MoveAnimation("moon", moonIcon->worldPosition(), price, 0);
    paid();
    ShowUIObjects(false);
    garden().mapCamera->FocusCameraToButton(piece->node(), {}, .5f);
    // As long as the camera's move, so that the dust is cleared when the piece is in view.
    co_await seconds(.5f);
    co_await piece->RemoveDustyArea();
    BuildupEventSelectionPopup::instance->OpenPopup(*piece);
}

Routine BuildupEventUI::collectHat(Ref<Node> thumb) {
    CameraHold hold;
    hold.take();
    co_await MoveAnimation("chef_hat", thumb->worldPosition(), hatIcon, 1);
    UpdateAreaProgress(garden().GetTotalMoonUsed());
    // Lets the bar finish its fill of .4 seconds before a gift comes up over it.
    co_await seconds(.4f);
    hold.release();
    CheckForAvailableGifts();
    if (Node* next = garden().nextThumb()) garden().mapCamera->FocusCameraToButton(*next, {}, .8f);
}

// ------------------------------------------------------------------ Gifts

void BuildupEventUI::CheckForAvailableGifts() {
    const int gift = BuildupGifts::reachedWith(garden().GetTotalMoonUsed());
    // An equal number means that the gift reached has been collected already, which is the usual
    // case after a piece that crosses no target.
    if (gift <= Progress::UserLastCollectdGift()) return;
    const bool isLast = gift == BuildupGifts::last;
    auto rewards = BuildupGifts::GetRewardDatas(gift);
    if (rewards.empty()) return;  // their table is damaged: it stays due
    // `due` and `mark` refer to locals of this function, while `shown` copies what it needs
    // because it may run after the return. Marking raises the last collected gift, which in turn
    // makes `due` false for the same gift.
    claim(*this, {.name = markedBy(Progress::totalGiftCollected, gift),
                  .rewards = std::move(rewards),
                  .header = "BuildUp Event Rewards!",
                  .granted = "BuildUpEventGiftIndex_" + std::to_string(gift),
                  .due = [&] { return Progress::isRunning() && gift > Progress::UserLastCollectdGift(); },
                  .mark =
                      [&] {
                          Progress::SetLastGiftCollectedScore(gift);
                          if (isLast) BuildupEventController::Instance->EventFinished();
                      },
                  .shown =
                      [this, gift, isLast] {
                          showGifts(gift);
                          if (isLast) celebrate();
                      }});
}
