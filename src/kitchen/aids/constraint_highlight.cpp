/*
 * Holds the game when a special rule is broken, puts a spotlight on the offender, lets the rule's
 * badge fly there and back, and then offers an extra chance. StartMoving decides whether anything
 * is shown, and show runs the steps in real time, since game time is held meanwhile. The hold is
 * released before a timed level is given the chance to settle, and IsAnyChancePanelActive keeps a
 * second show from starting during that wait.
 */
#include "kitchen/aids/constraint_highlight.h"

#include "core/state/event_restaurant.h"
#include "core/state/game_events.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/lessons/overlay.h"
#include "level/game_controller.h"
#include "level/panels/extra_chance.h"
#include "level/results/level_end.h"
#include "platform/ui/ui.h"
#include "shell/scene_parts.h"

static constexpr const char* brokenRule = "a broken rule";
static constexpr int lowClocks = 5;  // the restaurant whose clocks hang over the food

static void scaleMasks(float scale) {
    for (Node* mask : Scenes::tagged("CookMask")) mask->setScale(scale);
}

void ConstraintMover::StartMoving(Node& offender) {
    // Another broken rule may be shown, or the level has come to its end in the same moment.
    if (timeHeld() || IsAnyChancePanelActive || GameCompleteManager::instance->IsGameCompleted) return;
    if (GameController::instance->IsDecided()) return;
    GameDelegates::RaiseOnLevelExtraCustomerPopUpOpen();
    run(show(Screen::fromWorld(offender.worldPosition())));
}

// A stove, a plate or a whole customer.
static Vec2 sizeOfOffender() {
    // The level's rule decides, not the offender itself: any rule other than these two gets the
    // size of a customer.
    const GameController& level = *GameController::instance;
    if (level.hasRule(SpecialConstraint::NO_BURN)) return {220, 220};
    return level.hasRule(SpecialConstraint::NO_DUSTBIN) ? Vec2{180, 180} : Vec2{240, 290};
}

static Node& addSpotlight(Node& screen, Vec2 at, Vec2 spot) {
    Node& light = screen.add("Spotlight");
    light.attach<Group>();
    Curtain& darkness = light.attach<Curtain>(true);
    darkness.catchesTouch = false;
    darkness.open({Rect::around(at, spot)});
    return light;
}

Routine ConstraintMover::show(Vec2 at) {
    holdTime(brokenRule);
    playEffect(&SoundManager::food_burn_sparkle_down);
    const Vec2 size = sizeOfOffender();
    const Ref light = addSpotlight(node(), at, size);
    if (kitchenInPlay() == lowClocks) scaleMasks(0);
    const Ref level = GameController::instance;
    const Ref badge = level->SpecialConstraint;
    // Must be read before the badge moves, as the flight back ends here.
    Vec2 home = badge->worldPosition();
    badge->setOrder(screen_order::scene + 60);

    // Not awaited: growing and flying take the same half second side by side.
    tween::scale(*badge, 2, .5f).real();
    // Half the height up is the upper edge of the light: 145 above the middle for a customer, 90
    // for a plate.
    co_await tween::moveWorld(*badge, at + Vec2{0, size.y / 2}, .5f).ease(Ease::sineInOut).real();
    const Ref cross = addIcon(*badge, "failed", {16, -14}, 34).node();
    tween::punchScale(*cross, .5f, .4f, 3).real();
    co_await realSeconds(1);
    // The cross hangs on the badge and would fly home with it.
    cross->destroy();

    playEffect(&SoundManager::food_burn_sparkle_up);
    tween::scale(*badge, 1, .4f).real();
    co_await tween::moveWorld(*badge, home, .4f).ease(Ease::sineInOut).real();
    badge->clearOrder();
    scaleMasks(1);
    // Not awaited either, so the callback keeps its own reference to the light, which may outlast
    // this routine.
    tween::fade(*light, 0, .3f).real().done([light] { light->destroy(); });  // the offer darkens the screen meanwhile
    releaseTime(brokenRule);
    if (level->isTimed()) {  // it may have been won by what was served before
        IsAnyChancePanelActive = true;
        level->SetOnInputBlocker();
        co_await until([level] { return level->IsSettled(); });
        IsAnyChancePanelActive = false;
    }
    // A level that was won or lost during the wait gets no offer.
    if (level->IsDecided()) co_return;  // and the level's end tells so
    ExtraChanceScript::instance->OpenExtraChancePanel(ExtraChanceScript::ExtraChanceType::Constraint);
}
