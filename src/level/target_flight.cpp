#include "level/target_flight.h"

#include "core/state/play_state.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/level_aids.h"
#include "level/game_controller.h"
#include "level/level_start_panel.h"
#include "platform/clip.h"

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

// First a little down, then up in an arc that swings out to `side`.
static Sequence fly(Node& flying, float side, const Node& end, float endScale) {
    Vec2 from = flying.worldPosition();
    float near = side < 0 ? -20 : 20;
    std::vector<Vec2> way{from + Vec2{near, -40}, from + Vec2{side, 70}, end.worldPosition()};
    Sequence flight = sequence();
    flight.append(tween::path(flying, way, 1).ease(Ease::sineOut)).join(tween::scale(flying, endScale, 1)).real();
    return flight;
}

static void pulse(const Ref<Node>& place) { tween::punchScale(*place, -.2f, 1, 5, .2f).real(); }

void LevelTargetMover::DoTargetMovement() {
    fly(*mainTargetObj, -80, *mainTargetEndPos, .5f).done([this] {
        if (!boosterHolder->active()) run(TargetReached());
    });
    fly(*mainConstraintObj, 80, *mainConstraintEndPos, .3f).done([this] { pulse(mainConstraintEndPos); });
    if (!specialConstraintObj->active()) return;
    fly(*specialConstraintObj, -100, *specailConstraintEndPos, .2f).done([this] { pulse(specailConstraintEndPos); });
}

void LevelTargetMover::DoBoostersMove() {
    if (!boosterHolder->active()) return;
    struct Flight {
        Ref<Node>& icon;
        float side, delay;
    };
    Sequence all = sequence();
    for (auto [icon, side, delay] : std::initializer_list<Flight>{
             {NoBurnBooster, -80, .15f}, {TwoXBooster, 80, .2f}, {InstaServe, 80, .3f}, {AutoServe, -100, .4f}}) {
        if (!icon->active()) continue;
        icon->setParent(&node());  // out of its row
        all.insert(0, fly(*icon, side, *boosterEndPos, .3f).done([&icon] { icon->setActive(false); })).delay(delay);
    }
    all.real().with(node()).done([this] {
        if (auto& icons = BoosterHandler::instance) icons->ShowChildObject(true);
        run(TargetReached());
    });
}

Routine LevelTargetMover::TargetReached() {
    pulse(mainTargetEndPos);
    for (auto& line : {mainTargetObj, mainConstraintObj, specialConstraintObj}) line->setActive(false);
    playEffect(&SoundManager::LevelStartSound);
    FoodHintCanvasScript& panel = *FoodHintCanvasScript::instance;
    panel.TargetHint->setEnabled(true);
    panel.TargetHint->play("TargetHintOut");
    tween::fade(*panel.BlockInputObject, 0, .3f).real();
    co_await realSeconds(.7f);
    GameController::instance->EndCall();
    panel.node().destroy();
}
