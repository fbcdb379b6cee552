/*
 * Carries the start panel's lines and booster icons to the header and then lets the level begin.
 * StartAnimation launches the lines and the boosters together, and whichever flight is responsible
 * for the end runs TargetReached: the boosters' if their holder is shown, otherwise the main
 * target's. The holder's state, set in onStart, decides this, so onStart has to come first.
 */
#include "level/target_flight.h"

#include "core/state/play_state.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/level_aids.h"
#include "level/game_controller.h"
#include "level/level_start_panel.h"

void LevelTargetMover::onStart() {
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    // The holder is more than decoration: both movements below read it to settle which of them
    // finishes the panel.
    boosterHolder->setActive(play.AnyBoosterIsActivated());
    NoBurnBooster->setActive(play.ThisNoBurn);
    TwoXBooster->setActive(play.ThisTwoX);
    InstaServe->setActive(play.ThisInstaCook);
    AutoServe->setActive(play.ThisAutoServeBooster);
}

void LevelTargetMover::StartAnimation() {
    playEffect(&SoundManager::COIN_ADD_SPARKLE);
    DoTargetMovement();
    DoBoostersMove();
}

// The negative strength makes the place shrink by a fifth first, as if hit.
void LevelTargetMover::DoPunchScale(Node& place) { tween::punchScale(place, -.2f, 1, 5, .2f).real(); }

// First a little down, then up in an arc that swings out to `side`. The card it lay on goes meanwhile.
Sequence LevelTargetMover::OnStartMovement(Node& flying, float side, const Node& end, float endScale) {
    flying.setParent(&node());
    Vec2 from = flying.worldPosition();
    // The first point leans to the same side as the arc: with side -80 the way leads 20 left and
    // 40 down, then 80 left and 70 up of the start, then to the end.
    float near = side < 0 ? -20 : 20;
    std::vector<Vec2> way{from + Vec2{near, -40}, from + Vec2{side, 70}, end.worldPosition()};
    Sequence flight = sequence();
    flight.append(tween::path(flying, way, 1).ease(Ease::sineOut)).join(tween::scale(flying, endScale, 1)).real();
    return flight;
}

void LevelTargetMover::DoTargetMovement() {
    const bool withBoosters = boosterHolder->activeSelf();
    auto fly = [this](const Ref<Node>& line, float side, const Ref<Node>& end, float endScale) {
        // The references are captured by copy because the callback runs long after this function
        // has returned.
        return OnStartMovement(*line, side, *end, endScale).done([line, end] {
            line->setActive(false);
            DoPunchScale(*end);
        });
    };
    fly(mainConstraintObj, 80, mainConstraintEndPos, .3f);
    if (specialConstraintObj->activeSelf()) fly(specialConstraintObj, -100, specailConstraintEndPos, .2f);
    // The main target's flight closes the panel only without boosters; otherwise TargetReached
    // would run twice.
    fly(mainTargetObj, -80, mainTargetEndPos, .5f).stopped([this, withBoosters] {
        if (!withBoosters) run(TargetReached());
    });
}

void LevelTargetMover::DoBoostersMove() {
    if (!boosterHolder->activeSelf()) return;
    struct Flight {
        Ref<Node>& icon;
        float side, delay;
    };
    Sequence all = sequence();
    // Icon, sideways swing and delay of each booster; those not chosen are skipped below.
    for (auto [icon, side, delay] : std::initializer_list<Flight>{
             {NoBurnBooster, -80, .15f}, {TwoXBooster, 80, .2f}, {InstaServe, 80, .3f}, {AutoServe, -100, .4f}}) {
        if (!icon->activeSelf()) continue;
        // Inserted at the sequence's start, so the flights overlap instead of queueing.
        all.insert(0,
                   OnStartMovement(*icon, side, *boosterEndPos, .3f).done([icon = icon] { icon->setActive(false); }));
        all.delay(delay);
    }
    all.real().with(node()).done([this] {
        // The header's own icons appear once the flying ones have landed.
        if (auto& icons = BoosterHandler::instance) icons->ShowChildObject(true);
        run(TargetReached());
    });
}

Routine LevelTargetMover::TargetReached() {
    playEffect(&SoundManager::LevelStartSound);
    co_await realSeconds(.7f);
    // The level is told before the node goes, since this routine runs on that node.
    GameController::instance->EndCall();
    node().destroy();
}
