/*
 * Wears out frying oil portion by portion. Each counted portion restarts a routine that moves the
 * bar up to the used share, and the routine that finds the bar full starts the oil change. That
 * change burns the oil for two seconds, sets the count back to zero and pours again; the pouring
 * clip's event then marks the oil as fresh.
 */
#include "kitchen/stations/oil_fryer.h"

void OilFreyerTimeController::onStart() {
    OilFryerAnimator->bind("OilAdded", [this] { OilAdded(); });
    StartFryerAnime();
}

void OilFreyerTimeController::StartFryerAnime() {
    // Oil is poured only at a count of zero, so changeOil must reset the count before it calls
    // this.
    if (CurruntFryCount != 0) return;
    ProccessBar->setFillAmount(0);
    OilFryerAnimator->play("OilFryerAddFreshOil");
    freyrstate = FreyrState::FreshOilAdding;
}

void OilFreyerTimeController::IncressFyerCount() {
    if (CurruntFryCount > TotalFyreCount) return;
    tween::stopAll(*TimerHolder);
    TimerHolder->setActive(true);
    TimerHolder->setScale(1);
    ++CurruntFryCount;
    // The earlier run is stopped first, or two routines would move the bar at once. The new one
    // goes on from wherever the bar stands.
    filling_.stop();
    filling_ = run(fillBar());
}

Routine OilFreyerTimeController::fillBar() {
    constexpr float step = .005f;
    const float used = FillVal();
    // With 10 portions the second one moves the bar from .1 to .2, about 20 steps of .005.
    for (float fill = ProccessBar->fillAmount(); fill <= used; fill += step) {
        ProccessBar->setFillAmount(fill);
        co_await seconds(step);
    }
    ProccessBar->setFillAmount(used);
    // The state check keeps a second change from starting while the oil already burns.
    if (CurruntFryCount >= TotalFyreCount && freyrstate != FreyrState::OilBurn) run(changeOil());
}

Routine OilFreyerTimeController::changeOil() {
    TimerHolder->setActive(false);
    tween::scale(*TimerHolder, 0, .4f).ease(Ease::linear);
    OilFryerAnimator->play("OilFryerAddBurn");
    freyrstate = FreyrState::OilBurn;
    co_await seconds(2);
    filling_.stop();  // of a portion that was counted meanwhile
    CurruntFryCount = 0;
    StartFryerAnime();
}
