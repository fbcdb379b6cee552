/*
 * Decides which wheel is shown and carries a spin from the tap to the prize. Free and bought spins
 * choose their slot first and meet in Spin(), which hands the claim to pay() and then starts the
 * wheel. `isSpinOn` blocks further spins, changes of wheel and closing until goOnAfterSpin()
 * clears it. A routine looks once a second for bought spins and for a free spin that has come or
 * gone.
 */
#include "rewards/wheel/wheel_panel.h"

#include "core/enum_names.h"
#include "core/services/analytics.h"
#include "core/services/notifications.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/time/time_words.h"
#include "rewards/wheel/turning_wheel.h"
#include "shell/hud/side_panel.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/in_out_popup.h"

// How far players come with the wheels, for the makers.
static constexpr int funnelStep = 33;
enum FunnelSubStep { spunFree = 1, rewarded, left };

// Also while nobody taps: a bought spin may wait from an earlier run, and the free one comes back at midnight, or goes
// when another device has had it.
Routine SpinnerEventHandler::watchForSpins() {
    while (true) {
        co_await realSeconds(untilNextSecond());
        spinWhatIsPaid();
        // `isFreeSpinOffered_` is what the tabs were built with, so they are rebuilt only when
        // that no longer holds.
        if (!IsPanelOpen() || isSpinOn || isFreeSpinOffered_ == IsFreeSpinAvailable()) continue;
        const bool isFirstTab = currentSpinnerType == SpinnerType::Lucky || currentSpinnerType == SpinnerType::Premium;
        // On the first tab the wheel itself may have to change; on the others the player's choice
        // stays and just the tabs are renewed.
        isFirstTab ? ResetSpinner() : showWheel();
    }
}

bool SpinnerEventHandler::IsUnlocked() { return highestLevel() >= SpinWheelUnlockLevel; }

static std::optional<DateTime> nextFreeSpin() {
    if (!SpinnerEventHandler::IsUnlocked()) return {};
    return GameUtilities::Now() + FreeSpin::timeLeft();
}
static const ReminderPromise freeSpin{LocalNotificationID::After_Day2_Free_Spin, nextFreeSpin};

void SpinnerEventHandler::opened() {
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(funnelStep);
    winners->SetUserFromServer();
    ResetSpinner();
}

void SpinnerEventHandler::ClosePanel() {
    // The odds close first, and the panel itself at the next call. `infoPanel` is emptied before
    // the out effect, so a closing window is not taken for an open one.
    if (infoPanel) {
        GameUtilities::HideBannerAD(&node());
        return std::exchange(infoPanel, nullptr)->need<IN_OUT_Pop>().OutEffectAnim();
    }
    if (!isSpinOn) close();
}

void SpinnerEventHandler::closed() {
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(funnelStep, left);
    if (auto& side = SideDiamondCoinPanel::instance) side->ForcedCloseSideStorage();
}

void SpinnerEventHandler::ResetSpinner() {
    ChangeSpinner(IsFreeSpinAvailable() ? SpinnerType::Lucky : SpinnerType::Premium);
}

void SpinnerEventHandler::ChangeSpinner(SpinnerType type) {
    // While a spin is on the type must stay, as the prize's callback reads it later. The exchange
    // comes second for that reason; it also skips redrawing the same wheel.
    if (isSpinOn || std::exchange(currentSpinnerType, type) == type) return;
    // onStart() picks a wheel before the panel is open; then only the type is kept.
    if (IsPanelOpen()) showWheel();
    if (infoPanel) InfoOpen();
}

// ------------------------------------------------------------------ Spins

void SpinnerEventHandler::LuckySpinTheWheel() {
    if (!IsPanelOpen() || isSpinOn || !clockAllows()) return;
    // The spin may have gone since the button was drawn, for instance on another device.
    if (!IsFreeSpinAvailable()) return ResetSpinner();
    // Spin() takes its table from the current type, so the wheel changes first.
    ChangeSpinner(SpinnerType::Lucky);
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(funnelStep, spunFree);
    Spin(SpinWheelData::of(SpinnerType::Lucky).draw(),
         {.name = markedBy(DBKeys::SpinnerTimer), .mark = FreeSpin::markTaken});
}

void SpinnerEventHandler::spinWhatIsPaid() {
    const auto type = PaidSpins::nextWaiting();
    if (!type || isSpinOn || !isShown()) return;
    ChangeSpinner(*type);
    // Asked before the claim is marked, because marking moves the counter on. This spin doesn't
    // ask clockAllows(), unlike the free one.
    const int slot = PaidSpins::isJackpotSure(*type) ? SpinWheelData::JackpotID : SpinWheelData::of(*type).draw();
    // `mark` holds `type` by reference, so it must run before this method returns.
    Spin(slot, {.name = PaidSpins::claimName(*type), .mark = [&] { PaidSpins::markTaken(*type); }, .everyClock = true});
}

void SpinnerEventHandler::Spin(int slot, Claim what) {
    const SpinWheelData& data = SpinWheelData::of(currentSpinnerType);
    what.rewards = {data.rewardData[size_t(slot)].reward};
    what.header = data.rewardsTitle;
    what.granted = "currentSpinnerType_" + std::string(nameOf(data.type)) + "_rewardId_" + std::to_string(slot) + "_" +
                   GameUtilities::GetDataEntryDateString();
    // 6 + 1 = 7 seconds, the length of the wheel's routine, so the prize waits for the wheel to
    // rest.
    what.delay = SpinWheelControllerScript::spinTime + SpinWheelControllerScript::restTime;
    what.shown = [this, slot] {
        FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(funnelStep, rewarded);
        if (slot == SpinWheelData::JackpotID) {
            winners->UserWonJackpot(currentSpinnerType);
            winners->AddUserOnServer();
        }
        run(goOnAfterSpin());
    };
    // Set ahead of pay(), so whatever that sets off already finds the spin on. If it fails the
    // flag is taken back and the wheel stays still.
    isSpinOn = true;
    if (pay(std::move(what)))
        wheel->StartSpinner(slot);
    else
        isSpinOn = false;
}

// The prize counts as shown when the player leaves the app, while the wheel may still turn.
Routine SpinnerEventHandler::goOnAfterSpin() {
    // Should the prize be shown from within pay(), the wheel has not started yet; a frame later it
    // has.
    co_await nextFrame();
    co_await until([this] { return !wheel || !wheel->isSpinnerRunning(); });
    // Cleared before ResetSpinner(), which could change nothing while the spin counts as on. The
    // lucky wheel then gives way to the premium one, its free spin being used up.
    isSpinOn = false;
    if (currentSpinnerType == SpinnerType::Lucky) ResetSpinner();
    rewardsChanged();
}
