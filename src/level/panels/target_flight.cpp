/*
 * Sends the lines and booster icons of the start panel along curved paths to the header and ends
 * with TargetReached, which starts the level and removes the panel. StartAnimation sets two groups
 * of flights going at once, the lines and the boosters. Just one of them leads to TargetReached:
 * the boosters if their row is shown, otherwise the main target. The end places in the header must
 * be set before that.
 */
#include "level/panels/target_flight.h"

#include "core/state/play_state.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/aids/booster_icons.h"
#include "level/game_controller.h"

// Leaves only the icons of chosen boosters active. The flights later go by these active states and
// don't ask the play state again.
void LevelTargetMover::onStart() {
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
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

void LevelTargetMover::DoPunchScale(Node& place) { tween::punchScale(place, -.2f, 1, 5, .2f).real(); }

// How far a flight swings to the side, first a little down, then up.
static constexpr Vec2 left{-20, -80}, right{20, 80}, farLeft{-40, -100};

// The card it lay on goes meanwhile.
Sequence LevelTargetMover::OnStartMovement(Node& flying, Vec2 swing, const Node& end, float endScale) {
    // Moved out of the card to the screen, so that it stays visible when the card goes.
    flying.setParent(&node());
    Vec2 from = flying.worldPosition();
    // Both parts of the swing are sideways offsets, not a point. With {-20, -80} the way leads
    // from the start to 20 left and 40 down, then 80 left and 70 up, then to the end.
    std::vector<Vec2> way{from + Vec2{swing.x, -40}, from + Vec2{swing.y, 70}, end.worldPosition()};
    Sequence flight = sequence();
    flight.append(tween::path(flying, way, 1).ease(Ease::sineOut)).join(tween::scale(flying, endScale, 1));
    // Begins at .65 and lasts .35, so the node is gone just as the flight of one second arrives.
    flight.insert(.65f, tween::fade(flying, 0, .35f).ease(Ease::quadIn)).real();
    return flight;
}

void LevelTargetMover::DoTargetMovement() {
    const bool withBoosters = boosterHolder->activeSelf();
    auto fly = [this](const Ref<Node>& line, Vec2 swing, const Ref<Node>& end, float endScale) {
        // The references are copied into the callback, since it runs long after this function has
        // returned.
        return OnStartMovement(*line, swing, *end, endScale).done([line, end] {
            line->setActive(false);
            DoPunchScale(*end);
        });
    };
    fly(mainConstraintObj, right, mainConstraintEndPos, .3f);
    // A level without a special constraint has this line switched off, and there is nothing to
    // fly.
    if (specialConstraintObj->activeSelf()) fly(specialConstraintObj, farLeft, specailConstraintEndPos, .2f);
    fly(mainTargetObj, left, mainTargetEndPos, .5f).stopped([this, withBoosters] {
        // With boosters on their way DoBoostersMove makes this call. Doing it here as well would
        // start the level twice.
        if (!withBoosters) run(TargetReached());
    });
}

void LevelTargetMover::DoBoostersMove() {
    if (!boosterHolder->activeSelf()) return;
    struct Flight {
        Ref<Node>& icon;
        Vec2 swing;
        float delay;
    };
    Sequence all = sequence();
    for (auto [icon, swing, delay] : std::initializer_list<Flight>{{NoBurnBooster, left, .15f},
                                                                   {TwoXBooster, right, .2f},
                                                                   {InstaServe, right, .3f},
                                                                   {AutoServe, farLeft, .4f}}) {
        // The row may hold just one or two chosen boosters, and the others have no flight.
        if (!icon->activeSelf()) continue;
        all.insert(0,
                   OnStartMovement(*icon, swing, *boosterEndPos, .3f).done([icon = icon] { icon->setActive(false); }));
        all.delay(delay);
    }
    // Runs on the real clock, and only when the whole sequence is over does the level start.
    all.real().with(node()).done([this] { run(TargetReached()); });
}

Routine LevelTargetMover::TargetReached() {
    if (auto& icons = BoosterHandler::Instance) icons->ShowChildObject(true);
    playEffect(&SoundManager::LevelStartSound);
    // Leaves a moment for the start sound before the level begins, in real time because game time
    // is still held.
    co_await realSeconds(.7f);
    GameController::instance->EndCall();
    // Comes last, as it destroys the node that carries this component and the whole panel with it.
    node().destroy();
}
