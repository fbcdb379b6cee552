/*
 * Runs an event where wins in a row earn boosters. Starting a level sets a mark, and winning it
 * clears the mark and raises the counter; a mark still set when the controller starts means the
 * level wasn't won, and the counter goes back to nothing. `boosterRush` hands these steps to the
 * event system as callbacks. The panel draws its bar, pointer and crowns from the same counter,
 * while the note at the level's panel shows how many boosters can be applied.
 */
#include "solo_events/booster_rush/booster_rush.h"

#include "core/state/game_events.h"
#include "core/text_sound/number_words.h"
#include "core/text_sound/sound_manager.h"
#include "events/event_definition.h"
#include "map/levels/level_popup.h"
#include "platform/scene/clip.h"
#include "platform/text/text.h"
#include "shell/notices/speaks.h"
#include "shell/popups/popup.h"
#include "solo_events/booster_rush/streak.h"
#include "solo_events/parts/gifts.h"

using Streak = BoosterRushEventStaticData;

static bool counts = false;  // the rush ran when the level began

static void beginLevel() {
    // Settled once at the start, so a level begun before the event opened neither adds to the row
    // nor breaks it, and one that was begun in time still counts if the event ends meanwhile.
    counts = Streak::IsBoosterRushUnlocked();
    if (counts) Streak::SetGameplayStatus(1);
}

static void countWin(const WonLevel&) {
    if (!counts) return;
    // Without this the controller would take the won level for a lost one and reset the counter.
    Streak::SetGameplayStatus(0);
    Streak::IncreaseCounter();
}

static std::optional<Stake> rowAtStake() {
    // Below the first target there is no booster to lose. With a first target of 10, 9 wins put
    // nothing at stake and 10 do.
    if (!counts || Streak::CurrentCounter() < Streak::targetValues.front()) return {};
    return Stake{"lightning"};
}

// A time of 0 stands for a booster that isn't free.
static int freeBooster(RewardType booster) { return Streak::CanApplyBooster(booster) ? Streak::BoostersRunTime : 0; }

static const EventDefinition boosterRush{
    {.name = "BoosterRushEvent",
     .startCheck = attachCheck<BoosterRushEventStartCheck>,
     .build = buildBoosterRush,
     .finishedToast = FinishedToast::daysAreWeeks,
     .capitalToast = true,
     .asksFor = Journey::starsLeft,  // a row of extra shifts would bring free boosters for good
     .levelStarted = beginLevel,
     .atStake = rowAtStake,
     .levelWon = countWin,
     .earned = {"events/booster_rush/icon", Streak::CurrentCounter},
     .freeBooster = freeBooster,
     .lasting = {{Streak::KeyBoosterRushCurrentCounter, SavedKey::balance},
                 {Streak::KeyGameplayStart, SavedKey::player},
                 {Streak::rowAtStake, SavedKey::player}}}};

// Where too few levels are left for a row of wins, the player goes on with the boosters of an old one.
bool BoosterRushEventStartCheck::IsEventAvailable() {
    // With a first target of 10, a player with 4 wins needs at least 6 levels left: 4 + 5 is too
    // few, 4 + 6 is enough. One with 12 wins passes even with none left.
    return EventStartCheck::IsEventAvailable() &&
           Streak::CurrentCounter() + Journey::starsLeft() >= Streak::targetValues.front();
}

void BoosterRushEventStartCheck::openEvent() { BoosterRushEventController::instance->OpenEventPanel(); }

// ------------------------------------------------------------------ The panel

static WeekMonthlyEventTimer& timer() { return *BoosterRushEventStartCheck::instance->eventTimer; }

void BoosterRushEventController::onWake() {
    mainPanel = EventPopup::add(node(), "BoosterRush", [this] { CloseEventPanel(); });
}

void BoosterRushEventController::onStart() {
    // Asks to be opened by itself until the panel has been opened once, which `OpenEventPanel`
    // records.
    if (!timer().IsOpenOnce) AddEventInAutoOpen();
    endBrokenStreak();
}

// A level has begun since the map was last seen, and wasn't won.
void BoosterRushEventController::endBrokenStreak() {
    if (Streak::IsGamplayRunning()) {
        Streak::ResetCounter();
        Streak::SetGameplayStatus(0);
    }
    UpdateProgressBar(false);
}

void BoosterRushEventController::InitialPanelOpenCall(std::function<void()> closeCallback) {
    EventBasePanelInitialzer::InitialPanelOpenCall(std::move(closeCallback));
    OpenEventPanel();
}

void BoosterRushEventController::OpenEventPanel() {
    if (!timer().IsOpenOnce) timer().IsOpenOnceCalled();
    addView();
    OpenPanel();
    timer().showCountdownOn(*timerTxt);
    // Comes after `OpenPanel`, as it does nothing while the panel is closed, and before the
    // animation, whose name ends in the `currentIndex` set here. With targets 10, 25 and 45, 12
    // wins play "Crown_BoosterRush2".
    UpdateProgressBar(false);
    currentAnimation->play("Crown_BoosterRush" + std::to_string(currentIndex));
    if (auto& sound = SoundManager::instance)
        sound->PlayGameplayAudios("BoosterRushFanfare", 1, ApplyMultiFilters::ApplyDuplicateFilter);
}

void BoosterRushEventController::CloseEventPanel() {
    mainPanel->close();
    ClosePanel();
}

void BoosterRushEventController::OpenInfoPanel() {
    addProgressTo(BoosterRushEventStartCheck::instance->showHint());
    UpdateProgressBar(false);
}

// ------------------------------------------------------------------ The bar

void BoosterRushEventController::UpdateProgressBar(bool animate) {
    if (!isPanelOpen) return;
    const int wins = Streak::CurrentCounter(), last = Streak::targetValues.back();
    // The second bar may be absent. It fills evenly up to the last target, so 9 wins of 45 fill a
    // fifth, while the main bar's share is worked out from all the targets.
    if (progressBarInfo) {
        progresssTextInfo->set(outOfText(wins, last));
        progressBarInfo->setFillAmount(float(wins) / float(last));
    }
    const float share = shareOfWay(wins, Streak::targetValues);
    if (animate)
        tween::fill(progressBar->node(), share, .2f).real();
    else
        progressBar->setFillAmount(share);
    // Has to run before the loop, which reads the `currentIndex` it sets.
    UpdatePointerStatus();
    for (size_t i = 0; i < prizes.size(); ++i) {
        const bool earned = wins >= Streak::targetValues[i];
        // An earned crown has its colour, and so does the one being worked for. With targets 10,
        // 25 and 45, 12 wins colour the first and second, tick the first and leave the third grey.
        prizes[i].crown->grey = !earned && int(i) + 1 != currentIndex;
        prizes[i].rays->setActive(earned);
        prizes[i].tick->setActive(earned);
    }
}

void BoosterRushEventController::UpdatePointerStatus() {
    constexpr float pointerAt[] = {-235.5f, 0, 255}, textAt[] = {-200, 0, 200};
    const int wins = Streak::CurrentCounter();
    // A target just reached keeps the pointer: with targets 10 and 25, 10 wins still show 10 out
    // of 10, and the 11th moves on to 25. Beyond the last target it stays at the third place,
    // within the arrays above.
    const size_t next = wins <= Streak::targetValues[0] ? 0 : wins <= Streak::targetValues[1] ? 1 : 2;
    currentIndex = int(next) + 1;
    pointer->setPosition({pointerAt[next], pointer->position().y});
    progressText->node().setPosition({textAt[next], progressText->node().position().y});
    progressText->set(outOfText(wins, Streak::targetValues[next]));
}

void BoosterRushEventController::OnTestButton_Clicked() {
    Streak::IncreaseCounter();
    UpdateProgressBar(true);
}

void BoosterRushEventController::ClearDataKeyTest() {
    Streak::ResetCounter();
    Streak::SetGameplayStatus(0);
    UpdateProgressBar(false);
}

void BoosterRushEventController::ResetEvent() {
    // Pretends that a level was left unfinished, so that `endBrokenStreak` resets the counter,
    // clears the mark and redraws the bar.
    Streak::SetGameplayStatus(1);
    endBrokenStreak();
}

// ------------------------------------------------------------------ Below the level's start panel

void BoosterRushEventLevelPanelNotifier::onWake() {
    listening_.add(GameDelegates::onLevelPanelOpen, [this] { OpenPanel(); });
    listening_.add(GameDelegates::onLevelPanelClose, [this] { ClosePanel(); });
}

void BoosterRushEventLevelPanelNotifier::OpenPanel() {
    const auto earned = std::ranges::count_if(Streak::boosters, Streak::CanApplyBooster);
    // Returning before `isPanelOpen` is set means that the later `ClosePanel` has nothing to undo.
    if (earned == 0) return;
    isPanelOpen = true;
    // Stops the end of an earlier closing; when the panel reopens within that half second, it
    // would otherwise hide the note just shown.
    leaving_.stop();
    // The picture goes by the number of boosters, so two of them show
    // "events/booster_rush/crown2".
    crown->set("events/booster_rush/crown" + std::to_string(earned));
    main->setParent(NewLevelPanel::instance->PopAnimInstance->MyPanel.get(), false);
    animator->node().setActive(true);
    animator->play("Booster_In", 0);
    leaving_ = run(letOthersSpeak());
}

// Below the panel another note may wait.
Routine BoosterRushEventLevelPanelNotifier::letOthersSpeak() {
    // The note holds the rank of a notice until `seenFor` is done, then drops to `read` to make
    // way for another.
    const Ref notice = animator->node().need<Speaks>();
    notice->rank = Speaks::notice;
    co_await Speaks::seenFor(notice, 4);
    notice->rank = Speaks::read;
}

void BoosterRushEventLevelPanelNotifier::ClosePanel() {
    // Passes once per opening, so a level panel that closes without the note having been shown, or
    // closes twice, changes nothing.
    if (!std::exchange(isPanelOpen, false)) return;
    animator->play("Booster_Out");
    // Gives "Booster_Out" half a second before the note returns to its own parent and is hidden.
    // Kept in `leaving_`, where `OpenPanel` can stop it.
    leaving_ = after(.5f, [this] {
        main->setParent(nativeParent.get(), false);
        animator->node().setActive(false);
    });
}
