/*
 * Shows the icons of the boosters in force and runs the countdown of those that a booster rush
 * gave away. OnBoosterInitialize needs the level's inForce flags to be set: from them it makes
 * icons visible, and the pop-in and the rush countdown start only on visible ones. A countdown
 * ends in DeActivateBooster, which takes back the player's choice, the level's flag and the icon
 * together, unless paid time is still running.
 */
#include "kitchen/aids/booster_icons.h"

#include "core/state/boosters.h"
#include "core/state/under_way.h"
#include "core/telemetry.h"
#include "core/time/stored_countdown.h"
#include "events/event_definition.h"
#include "level/level_boosters.h"
#include "map/levels/booster_buttons.h"
#include "platform/text/text.h"

using enum SelectBoosterKey;

// ------------------------------------------------------------------ One icon

void BoosterModule::SetChildStatus(bool active, float delay) {
    // Hiding is not done here: with `active` false nothing happens, and ShowChildObject switches
    // the inner part off itself.
    if (active && node().activeSelf()) run(pop(delay));
}

Routine BoosterModule::pop(float delay) {
    node().toFront();
    co_await realSeconds(delay);
    GetChild().setActive(true);
    tween::punchScale(GetChild(), -.2f, 1, 5, .2f).real();
    // Off and on again, so that the sparkle is enabled afresh even if an earlier pop left it
    // active.
    OnParticle->setActive(false);
    OnParticle->setActive(true);
}

Routine BoosterModule::countDown(int left) {
    timerObject->setActive(true);
    for (; left > 0; --left) {
        // Paid time writes its clock to the same label, so the countdown goes on silently while
        // that runs.
        if (!paidTime->runTimer) timerText->set(std::to_string(left));
        // Asked once a second: a lesson that begins within a second holds the countdown only from
        // the next one.
        co_await until([] { return !UnderWay::lesson; });
        co_await seconds(1);
    }
    timerObject->setActive(paidTime->runTimer);
    BoosterHandler::Instance->DeActivateBooster(BoosterKey);
}

void BoosterModule::showPaidTime() {
    if (paidTime->IsTimerExpired()) return;
    timerObject->setActive(true);
    paidTime->RunTimer();
}

// ------------------------------------------------------------------ The row

void BoosterHandler::OnBoosterInitialize(bool showInnerParts, bool handleBoosterRush) {
    const GameController& level = *GameController::instance;
    for (size_t i = 0; i < icons.size(); ++i) {
        icons[i]->node().setActive(level.*levelBoosters[i].inForce);
        icons[i]->showPaidTime();
    }
    ShowChildObject(showInnerParts);
    // The double booster has no rush time. A time of 0 starts no countdown, so the booster then
    // stays in force.
    for (SelectBoosterKey booster : {AutoServeBoosterStorage, NoBurnBoosterStorage, InstaCookBoosterStorage})
        if (handleBoosterRush && icon(booster).node().activeSelf())
            if (int time = EventsInLevel::freeBooster(BoosterKind::of(booster).reward))
                icon(booster).InitializeForBoosterRush(time);
    guarded("OnBoosterInitialize Error", [&] {
        TestDocEntryLevelDoc::AddEntryForPreGameBoosters(level.NoBurnBooster, level.TwoXBooster, level.InstaCookBooster,
                                                         level.AutoServeBooster);
    });
}

void BoosterHandler::ShowChildObject(bool show) {
    float delay = .1f;
    // The delay grows for each hidden inner part, even if its icon is not shown and SetChildStatus
    // drops the call. With only the no-burn booster in force the steps are .2, .3 and .4, so it
    // pops after .4 seconds.
    for (auto booster : {AutoServeBoosterStorage, TwoXBoosterStorage, NoBurnBoosterStorage, InstaCookBoosterStorage}) {
        Node& inner = icon(booster).GetChild();
        if (!show)
            inner.setActive(false);
        else if (!inner.activeSelf())
            icon(booster).SetChildStatus(true, delay += .1f);
    }
}

Node* BoosterHandler::GetPosition(SelectBoosterKey booster) const {
    return size_t(booster) < icons.size() ? &icon(booster).node() : nullptr;
}

void BoosterHandler::DeActivateBooster(SelectBoosterKey key) {
    // The double booster is never switched off here, and a key without an icon is ignored.
    if (key == TwoXBoosterStorage || !GetPosition(key)) return;
    if (EventButtonTimer& paid = *icon(key).paidTime; !paid.IsTimerNull()) {
        paid.RunTimer();  // reads its end, which a purchase in this level may have moved
        if (paid.IsActivated()) return;
    }
    const LevelBooster& booster = levelBoosters[size_t(key)];
    (*AlwaysAliveScript::instance).*booster.chosen = false;
    (*GameController::instance).*booster.inForce = false;
    icon(key).node().setActive(false);
    if (auto& pause = PauseScript::instance) ((*pause).*booster.button)->ChangeBoosterSettings();
}
