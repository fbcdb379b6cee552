/*
 * Drives the panel for one pass at a time. open() binds a controller, SetSeasonPassUi() sets what
 * depends on the pass alone, and show() sets what changes with keys and purchase, keeping its data
 * in seasonPassPanelUIData because the ladder's cells are filled from there. RefreshUI() shows the
 * present but gives way while a reveal runs. The two reveals are routines held in reveal_: each
 * first shows an earlier state, plays its steps and ends by showing the state it found at its
 * start. Opening and closing stop them.
 */
#include "events/season_pass/pass_panel.h"

#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "core/text_sound/sound_manager.h"
#include "events/event_hints.h"
#include "events/season_pass/season_passes.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/widgets/input_switch.h"

std::string progressText(const SeasonPassStateData& place) {
    return outOfText(place.currentSeasonPassProgress, place.nextSeasonPassTarget);
}

static void playOnce(const char* name) {
    if (auto& sound = SoundManager::instance)
        sound->PlayGameplayAudios(name, 1, ApplyMultiFilters::ApplyDuplicateFilter);
}

// ------------------------------------------------------------------ Opening and closing

void SeasonPassUIPanel::open(SeasonPassController& pass) {
    // A reveal reads seasonPassController as it goes on, so it has to stop before the controller
    // changes.
    reveal_.stop();
    if (seasonPassController) seasonPassController->ClosePanel();
    seasonPassController = pass;
    pass.OpenPanel();
    // On a change of tab the popup is open already; only the controllers are closed and opened.
    if (!popup->isPopupOn) popup->OpenPanel();
    SetSeasonPassUi();
    RefreshUI();
    // Comes last because the target is clamped to the scroll range, which depends on the number of
    // cells set by SetSeasonPassUi().
    SnapToCurrentOpenLevel(seasonPassPanelUIData.place);
}

void SeasonPassUIPanel::close() {
    reveal_.stop();
    popup->ClosePanel();
    seasonPassController->ClosePanel();
}

void SeasonPassUIPanel::OnTabButtonClick(SeasonPassController& pass) {
    SeasonPassControllerHandler& passes = *SeasonPassControllerHandler::Instance;
    if (!passes.IsClickable()) return;
    passes.TabSwitching();
    // Rewards still to be claimed in the tab being left come first: they are collected and summed
    // up, and the clicked tab is not opened from here. With a mismatched clock nothing is
    // collected and the tab simply changes.
    if (seasonPassController->HasClaimAvailableOnClose() && !GameUtilities::IsTimeMisMatched())
        seasonPassController->CollectAllRewardsAndShowSummery(true);
    else
        pass.OnSeasonPassButtonClick();
}

void SeasonPassUIPanel::OnSeasonPassHelpButtonClick() {
    const SeasonPassData& pass = seasonPassController->seasonPassData;
    const std::string name = words(pass.seasonPassName), keys = words(pass.look.infoPopPassTargetName);
    showHintSteps(name, {{RewardSpriteController::GetRewardSprite(pass.look.passRewardType),
                          withValues(words("Win levels to collect {0}."), {keys})},
                         {"art/ui/icons/gift", words("Fill the stages and claim their rewards.")},
                         {pass.look.passTokanSprite, withValues(words("The {0} opens all rewards."), {name})},
                         {"art/ui/icons/chest", words("After the last stage, fill the chest with coins.")}})
        .SetTime(seasonPassController->season.start.text(), seasonPassController->season.end.text());
}

// They are banked already; the popup only shows them.
void SeasonPassUIPanel::showSummary(const SeasonPassRewardCollection& banked) {
    const SeasonPassController& pass = *seasonPassController;
    addPassSummary(*popup->MyPanel, banked.pass, banked.rewards,
                   [rewards = banked.rewards, header = pass.headerOf(banked.pass),
                    granted = "SeasonPassProgress_" + std::to_string(pass.seasonPassStateData.totalKeysCollected)] {
                       // Works on captured copies, since this runs only when the player collects
                       // and `banked` may be gone by then. The key count in `granted` is the one
                       // from when the summary was built.
                       RewardSpriteController::instance->GenerateSpecifieRewardsList(
                           RewardBoxType::None, rewards, false, {}, false, header, false, granted);
                   });
}

// ------------------------------------------------------------------ What it shows

void SeasonPassUIPanel::SetSeasonPassUi() {
    const SeasonPassData& pass = seasonPassController->seasonPassData;
    seasonPassBG->color = pass.look.passBGColor;
    seasonPassTokan->set(RewardSpriteController::GetRewardSprite(pass.look.passRewardType));
    ticket->set(pass.look.passTokanSprite);
    currentPassPremiumName->set(words(pass.seasonPassName));
    freeRowName->set(pass.hasFreeRow() ? words("Free for all") : words("With the pass too"));
    for (auto& [controller, button] : tabs) {
        const bool current = controller == seasonPassController;
        button->node().setActive(controller->IsSeasonPassActive());
        button->interactable = !current;
        setButtonLook(*button, current ? controller->seasonPassData.look.colour : "grey");
    }
    // The track runs from the middle of the initial cell to the middle of the last stage's. With
    // 10 stages it is 1440 long, and the chest stands 12 widths in, at 1728.
    const float length = stageWidth * float(pass.stageCount());
    track->node().parent()->setSize({length, 28});
    track->node().setSize({length, 28});
    seasonPassCoinChestUI->node().setPosition({length + 2 * stageWidth, 0});
    // Must be set before the reload, because filling a cell reads it.
    seasonPassPanelUIData = SeasonPassPanelUIData::of(*seasonPassController);
    // Three more than the stages: the initial one, and two cells of room with the chest in their
    // middle.
    rewardsScrollView->reload(pass.stageCount() + 3);
}

void SeasonPassUIPanel::RefreshUI() {
    // There is no controller before the first open(), while the tabs' signals can already call
    // this.
    if (seasonPassController && !reveal_.running()) show(SeasonPassPanelUIData::of(*seasonPassController));
}

void SeasonPassUIPanel::show(const SeasonPassPanelUIData& data) {
    // Stored before the list is refreshed below, or the cells would be filled with the old state.
    seasonPassPanelUIData = data;
    showHeader(data.place);
    activatePassParentObject->setActive(seasonPassController->CanPurchaseSeasonPass());
    activeMark->setActive(data.isSeasonPassPurchased);
    seasonPassLeaderButton->setActive(seasonPassController == SeasonPassControllerHandler::GetDefaultController());
    track->setFillAmount(trackShare(data.place));
    rewardsScrollView->refresh();
    seasonPassCoinChestUI->RefreshUI(*seasonPassController, data.place);
}

void SeasonPassUIPanel::showHeader(const SeasonPassStateData& place) {
    currentPassProgressText->set(progressText(place));
    seasonPassProgressFill->setFillAmount(place.share());
    // The next stage's medal and the chest take turns at the end of the bar, and the medal of the
    // reached stage goes when the chest comes.
    seasonPassIndexParent->setActive(!place.chestIsActive);
    seasonPassIndexText->set(std::to_string(place.currentSeasonPassRewardIndex));
    nextStage->setActive(!place.chestIsActive);
    nextStageText->set(std::to_string(place.nextSeasonPassRewardIndex()));
    seasonPassCoinsChestParent->setActive(place.chestIsActive);
    seasonPassCoinsChestText->set(std::to_string(place.nextCoinsRewardTarget));
}

float SeasonPassUIPanel::trackShare(const SeasonPassStateData& place) const {
    if (place.chestIsActive) return 1;
    // With 3 of 10 stages full and 2 of 5 keys in the next, this is 3.4 / 10 = 0.34. A pass
    // without stages has its chest active at once, so the division does not meet 0.
    return (float(place.currentSeasonPassRewardIndex) + place.share()) /
           float(seasonPassController->seasonPassData.stageCount());
}

// The last stage reached comes near the start of the view, with the one before it still to be seen.
void SeasonPassUIPanel::SnapToCurrentOpenLevel(const SeasonPassStateData& place, float seconds) {
    Scroll& scroll = rewardsScrollView->scroll();
    // With 6 stages full this is 5 * 144 = 720, the left edge of the cell of stage 5. With none
    // full the -144 is raised to 0.
    const float to = std::clamp(stageWidth * float(place.currentSeasonPassRewardIndex - 1), 0.f, scroll.range().x);
    auto moveTo = [&scroll](float x) { scroll.setScrolled({x, 0}); };
    if (seconds > 0) {
        tween::value(scroll.scrolled().x, to, seconds, moveTo).ease(Ease::sineInOut).with(scroll.node()).real();
    } else {
        moveTo(to);
        rewardsScrollView->refresh();
    }
}

SeasonPassRewardCellUI* SeasonPassUIPanel::cell(int stage) const {
    // The cells past the last stage are only room for the chest and count as none. Callers must
    // expect null.
    Node* node = stage <= seasonPassController->seasonPassData.stageCount() ? rewardsScrollView->cell(stage) : nullptr;
    return node ? node->get<SeasonPassRewardCellUI>() : nullptr;
}

// ------------------------------------------------------------------ A stage has been reached

void SeasonPassUIPanel::OnPlayKeyClaimAnimation() { reveal_ = run(revealStage()); }

Routine SeasonPassUIPanel::revealStage() {
    // Holds the input for as long as the routine lives, including its waits.
    InputPause pause;
    const auto now = SeasonPassPanelUIData::of(*seasonPassController);
    auto before = now;
    // The state one key ago, so this expects that the latest key has just filled a stage. With
    // stages of 3 and 5 and 8 keys, it goes from 4 of 5 to the active chest.
    before.place = {seasonPassController->seasonPassData, now.place.totalKeysCollected - 1};
    show(before);
    SnapToCurrentOpenLevel(before.place);
    co_await fillHeader();
    // Beyond the last stage a key fills only a step of the chest, so the ladder has nothing to
    // move.
    if (before.place.chestIsActive) co_return show(now);

    const int reached = now.place.currentSeasonPassRewardIndex;
    if (auto* previous = cell(reached - 1)) previous->OnPlayTargetOutAnimation();
    // Not awaited: the scrolling and the filling of the track share the same second.
    SnapToCurrentOpenLevel(now.place, 1);
    co_await tween::fill(track->node(), trackShare(now.place), 1).real();
    // The reached cell has to get its new state before its animation is played on it.
    show(now);
    playEffect(&SoundManager::UI_OJECT_ADD_SPARKLE);
    if (auto* current = cell(reached)) current->OnPlayTargetInAnimation();
    if (now.place.chestIsActive) seasonPassCoinChestUI->OnPlayChestActiveAnimation();
    co_await realSeconds(.5f);
}

Routine SeasonPassUIPanel::fillHeader() {
    // A full stage such as 5 of 5 cannot be had from a key count, because its last key already
    // moves the place on to 0 of the next. So the state before is raised by one by hand.
    SeasonPassStateData full = seasonPassPanelUIData.place;
    ++full.currentSeasonPassProgress;
    co_await realSeconds(.5f);
    // Runs beside the two waits of .5 and .8 seconds, which together last as long as the fill.
    tween::fill(seasonPassProgressFill->node(), 1, 1.3f).real();
    co_await realSeconds(.5f);
    currentPassProgressText->set(progressText(full));
    co_await realSeconds(.8f);
    for (Node* cheering :
         {&currentPassProgressText->node(), &*seasonPassIndexParent, &*nextStage, &*seasonPassCoinsChestParent})
        tween::scale(*cheering, 1.5f, .3f).loop(2, true).real();
    // One leg of the scaling, so the numbers change while they are at their largest.
    co_await realSeconds(.3f);
    // Takes the controller's present state, since seasonPassPanelUIData still holds the earlier
    // one until the ladder has caught up.
    showHeader(seasonPassController->seasonPassStateData);
    nextTargetParticles->play();
    playOnce("SeasonPassStage");
    co_await realSeconds(.5f);
}

// ------------------------------------------------------------------ The pass has been bought

void SeasonPassUIPanel::OnPlayPassClaimAnimations() { reveal_ = run(revealPurchase()); }

Routine SeasonPassUIPanel::revealPurchase() {
    InputPause pause;
    const auto now = SeasonPassPanelUIData::of(*seasonPassController);
    auto forCells = [this](const std::function<void(SeasonPassRewardCellUI&, int)>& call) {
        // Counts the cells in view and not the stages, so the delays start from the first visible
        // cell however far the ladder is scrolled.
        int place = 0;
        for (int stage = 0; stage <= seasonPassController->seasonPassData.stageCount(); ++stage)
            if (auto* shown = cell(stage)) call(*shown, place++);
    };
    // The present place, but as if the pass were not bought, so that the locks are there to be
    // taken away.
    show({now.place, false});
    co_await realSeconds(1);
    playOnce("SeasonPassUnlock");
    forCells([](auto& shown, int) { shown.OnPlayLockObjectOutAnimation(); });
    co_await realSeconds(1);
    show(now);
    // The cells cheer one after another: the first after .2 seconds, the third after .6.
    forCells([](auto& shown, int place) { shown.cheer(.2f * float(place + 1)); });
    co_await realSeconds(.7f);
}
