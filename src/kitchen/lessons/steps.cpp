/*
 * Runs the lesson steps that wait for a tap, force a click on the pause button or just leave a
 * hint. StartStep stores the callback that marks a step as running, then begin() prepares the step
 * and shows the overlay, at once or from a routine. A tap or a click in the circle leads to
 * OnStepComplete, which hides the overlay, hands control back to the lesson and emits the step's
 * own signal last.
 */
#include "kitchen/lessons/steps.h"

#include "kitchen/lessons/overlay.h"
#include "level/customers/customer.h"
#include "level/customers/order_bubble.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "level/panels/pause_menus.h"
#include "platform/ui/input.h"

void TutorialStepWithView::StartStep(std::function<void()> done) {
    TutorialStep::StartStep(std::move(done));
    begin();
}

void TutorialStepWithView::showView() { TutorialView::shared()->ShowView(viewData, actionCircleClick); }

void TutorialStepWithView::OnStepComplete() {
    // An empty onComplete means the step has already ended or was left. Without this test a second
    // call would hide the overlay of the step that follows.
    if (!onComplete) return;
    TutorialView::shared()->HideView();
    TutorialStep::OnStepComplete();
    onStepComplete();
}

// Those who came before may have left again.
void TutorialStepWithView::lightLatestOrder() {
    auto& serving = CustomerFoodServeHandle::instance;
    if (!viewData.showSecondaryCircle || !serving || serving->ActiveCustomers.empty()) return;
    auto& waiting = serving->ActiveCustomers;
    // The index counts from one and may exceed the list: index 3 with 2 waiting gives min(3, 2) -
    // 1 = 1, the last one. Index 0 gives -1 and lights nobody.
    int latest = std::min(GameController::instance->currentCustomerIndex, int(waiting.size())) - 1;
    if (latest < 0) return;
    viewData.transformSecondaryCircleTarget =
        waiting[size_t(latest)]->need<CustomerMaster>().FoodItemContainer->paper->node();
}

// ------------------------------------------------------------------ A tap anywhere

// A whole one: the finger that ended the step before may still be down.
static Routine nextTap() {
    co_await nextFrame();
    do co_await nextFrame();
    while (!Input::pressedNow());
    while (Input::down()) co_await nextFrame();
}

void WaitForTapStep::begin() {
    // A booster that isn't in force, say, can't be shown.
    if (auto& shown = viewData.transformCircleTarget; shown && !shown->active())
        return TutorialManager::instance->leaveOutRunning();
    showView();
    run(waitForTap());
}

Routine WaitForTapStep::waitForTap() {
    // The view must be shown before this, because the invitation's state is read here and put back
    // after the wait.
    if (waitForInput > 0) {  // nobody is asked to tap before taps count
        const Ref invitation = TutorialView::shared()->goTapToContinue;
        const bool shown = invitation->activeSelf();
        invitation->setActive(false);
        co_await realSeconds(waitForInput);
        invitation->setActive(shown);
    }
    co_await nextTap();
    co_await nextFrame();
    OnStepComplete();
}

void WaitForTapStepCustomer::begin() {
    lightLatestOrder();
    WaitForTapStep::begin();
}

void WaitForTapStepEnableObject::begin() {
    // Switched on before the base begins, since that drops the lesson if the circle's target is
    // inactive, and the target may be this very object.
    objectToEnable->setActive(true);
    WaitForTapStep::begin();
}

void WaitForTapStepEnableObject::release() {
    if (objectToEnable) objectToEnable->setActive(false);
    WaitForTapStep::release();
}

Routine WaitForTapStepWithInitialWait::beginLater() {
    co_await realSeconds(initialWaitTime);
    WaitForTapStep::begin();
}

// ------------------------------------------------------------------ The pause, and hints that force nothing

void PauseBtnClickStep::begin() {
    lightLatestOrder();
    // Set before showView(), which hands the action to the overlay.
    actionCircleClick = [this] {
        if (auto& pause = PauseScript::instance) pause->ForcedPauseGamePlay();
        OnStepComplete();
    };
    showView();
}

void NonCumpulsoryClick::StartStep(std::function<void()> done) {
    TutorialStep::StartStep(std::move(done));
    // The hint is queued first: completing the step may end the last lesson, which plays the
    // queued hints within the same call.
    TutorialManager::instance->AddNonCumpulsoryHint(viewData);
    OnStepComplete();
}

void NonCumpulsoryClickWithEvent::begin() {
    event();
    run(showLater());
}

Routine NonCumpulsoryClickWithEvent::showLater() {
    co_await realSeconds(waitAtStart);
    if (auto& level = GameController::instance) level->SetGameplayIntractable(true);
    actionCircleClick = [this] { AfterComplete(); };
    showView();
    // A click in the circle and a tap elsewhere both end here; whichever comes second finds
    // onComplete empty and does nothing.
    co_await nextTap();
    AfterComplete();
}
