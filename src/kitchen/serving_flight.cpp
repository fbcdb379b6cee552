/*
 * Flies a dish from its plate to the place in an order that wants it, and sets the plate back when
 * it lands. A tap, a plate's machine or the booster's routine ends up in FindAndServePlateItem2(),
 * which looks for a target by the node's name; takeOff() starts the flight, land() delivers and
 * resets. The node's name is the state that counts: a dish's name while the plate is full,
 * emptyName_ afterwards. Move is set for the whole flight and keeps a second flight or a throw
 * from starting.
 */
#include "kitchen/serving_flight.h"

#include "core/state/questions.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/kitchen_builder.h"
#include "kitchen/lessons/tutorial.h"
#include "kitchen/stations/heat_fryer.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/station.h"
#include "kitchen/stations/topping_station.h"
#include "level/customers/customer.h"
#include "level/customers/customer_pool.h"
#include "level/customers/order_bubble.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "level/panels/level_start_panel.h"
#include "level/results/level_end.h"
#include "platform/ui/input.h"

// The name at this moment is kept as that of the empty plate, so it must run before anything names
// the node after a dish. sequentialServe is settled before the booster's routine starts, because
// that routine reads it.
void MoveToDestinationItem::onStart() {
    emptyName_ = node().name;
    trail_ = node().add("Trail").attach<Particles>("trail", Clock::game);
    trail_->stop();
    auto* machine = node().above<AutoMachine>();
    sequentialServe = machine && machine->allowSequentialServing;
    if (auto* area = node().get<TouchArea>(); area && sequentialServe) area->setEnabled(false);
    StartAutoServeBooster();
}

void MoveToDestinationItem::onPress(Vec2) {
    if (!FoodHintCanvasScript::IsInputBlockerON() && !timeHeld() && isInteractable) FindAndServePlateItem(true);
}

// ------------------------------------------------------------------ Who wants it?

void MoveToDestinationItem::FindAndServePlateItem(bool animate) {
    // The search itself sits in the middle of this condition: if it starts a flight, the method
    // ends here. The refusal below is reached when no flight began and the caller wanted an
    // answer.
    if (Move || sequentialServe || FindAndServePlateItem2(animate) || !animate) return;
    playEffect(&SoundManager::CommonTap);
    kitchen::invalidTap(&node());
    if (NoTargetFoundAnimator) NoTargetFoundAnimator->play("ClickAnimation");
}

bool MoveToDestinationItem::FindAndServePlateItem2(bool animate) {
    auto& serving = CustomerFoodServeHandle::instance;
    // In flight the search must not run: it would overwrite Target, which land() still needs.
    if (Move || !serving) return false;
    // Assigned also when nobody wants the dish; Target is then empty, as CanServe() requires.
    Target = serving->FindItemWhoNeedsIT(node().name);
    if (Target) takeOff(animate);
    return bool(Target);
}

// ------------------------------------------------------------------ The flight

// In the air it takes no taps: they are meant for what it flies over.
void MoveToDestinationItem::setMoving(bool moving) {
    Move = moving;
    // After the flight a plate whose machine decides stays closed to taps, as onStart() left it.
    if (auto* area = node().get<TouchArea>()) area->setEnabled(!moving && !sequentialServe);
}

void MoveToDestinationItem::takeOff(bool animate) {
    if (animate) {
        playEffect(&SoundManager::CommonTap);
        if (DefaultPalte) {
            DefaultPalte->setActive(true);
            DefaultPalte->need<Animator>().play("ClickAnimation");
        }
    }
    playServingSounds();
    ItemClickedOnce();
    setMoving(true);
    // Kept apart from the node, because land() gives the node its empty name before deliver()
    // reports the dish. While it is filled, IsServing() is true.
    servedItemName = node().name;
    node().setOrder(kitchen::flyingOrder);
    if (GameController::instance->AutoServeBooster) trail_->play();

    // It slows down as it lands, and shrinks to the size of the dishes in an order.
    tween::jump(node(), Target->worldPosition(), 75, 1, .5f).ease(Ease::quadOut).done([this] { land(); });
    // The two steps take .12 and .38 seconds, together the .5 of the jump, so the dish reaches its
    // smallest size as it lands.
    sequence().append(tween::scale(node(), 1.1f, .12f)).append(tween::scale(node(), .65f, .38f)).with(node());
}

// The plate may stand below any of three kinds of station; those not found above it are passed
// over.
void MoveToDestinationItem::playServingSounds() const {
    playEffect(&SoundManager::food_serve_tap);
    auto play = [](auto* station) {
        if (station) kitchen::play(station->ExtraServeSound);
    };
    play(node().above<NonAutoItemScript>());
    play(node().above<AutoMachine>());
    play(node().above<Multiple_Auto>());
}

void MoveToDestinationItem::land() {
    node().name = emptyName_;
    if (Target) guarded("delivery", [this] { deliver(); });  // else the customer has gone meanwhile
    servedItemName.clear();
    // Must come before the position and scale are reset: a tween still running would write over
    // them.
    tween::stopAll(node());
    node().setPosition({});
    node().setScale(1);
    node().clearOrder();
    setMoving(false);
    trail_->stop();
    if (auto* animator = node().get<Animator>()) animator->play("Idle");
    if (DefaultPalte) DefaultPalte->setActive(false);
    after(.1f, [this] { restartMachine(); });  // it sees by then that the plate is empty
}

void MoveToDestinationItem::deliver() {
    auto* customer = Target->above<CustomerMaster>();
    // If the target no longer belongs to a customer, nothing is reported, and land() still empties
    // the plate.
    if (!customer) return;
    customer->OnOrderServed(servedItemName);
    customer->CheckIsCustomerSatisfied(*Target);
    Adjust_Character_Items::popDish(*Target);
    // A satisfied customer walks off and the order is left as it is. Otherwise the rest of the
    // order is laid out anew, and the served place goes 1.1 seconds later.
    if (customer->IsCustomerSatisfied) {
        customer->node().need<CharacterMovement>().MoveToDestinationSpot();
        customer->IsRunUpdate = false;
        return;
    }
    customer->ResetFillers();
    customer->FoodItemContainer->ResetMyPositionAndScale();
    Target->destroyAfter(1.1f);
}

void MoveToDestinationItem::restartMachine() const {
    auto restart = [](auto* machine) {
        if (machine && machine->isAutoStart) machine->SpawnTimer();
    };
    restart(node().above<AutoMachine>());
    restart(node().above<Multiple_Auto>());
}

// ------------------------------------------------------------------ The booster that serves by itself

void MoveToDestinationItem::StartAutoServeBooster() {
    // Looks at the booster once: if it is switched on later, this has to be called again.
    if (GameController::instance->AutoServeBooster) run(serveByItself());
}

static bool isLesson() { return TutorialManager::instance && TutorialManager::instance->tutorialRunning; }

// Two tries a round: the first passes over plates whose machine decides, the second takes them
// too. With a pause of 1 a round lasts .2 + 1 = 1.2 seconds, with InstaCookBooster .1 + .5 = .6. A
// lesson ends the loop for good, it does not suspend it.
Routine MoveToDestinationItem::serveByItself() {
    auto& level = GameController::instance;
    auto over = [] { return GameCompleteManager::instance && GameCompleteManager::instance->IsGameCompleted; };
    while (level->AutoServeBooster && !over() && !isLesson()) {
        float pause = level->InstaCookBooster ? .5f : 1;
        FindAndServePlateItem(false);
        co_await seconds(pause / 5);
        FindAndServePlateItem2(false);
        co_await seconds(pause);
    }
}

// ------------------------------------------------------------------ Into the dustbin

void MoveToDestinationItem::onRelease(Vec2) {
    // While time is held, taps_ is not asked at all, so such a release does not count towards a
    // throw.
    if (!timeHeld() && taps_.complete()) throwAway();
}

void MoveToDestinationItem::throwAway() {
    if (Move || !isInteractable) return;
    if (auto* station = node().above<NonAutoItemScript>()) station->RemoveToDestbin(node());
    if (auto* station = node().above<OnlyToppingScript>()) station->RemoveToDustbin(node());
    // A wrong topping would block its plate for the level; the heat grill's portions are no dishes.
    if (auto* fryer = node().above<NonAutoFryerController>(); fryer && !fryer->IsAutoPlattingOn)
        fryer->RemoveToDestbin(node());
    auto* machine = node().above<AutoMachine>();
    if (machine && machine->IsDusbinMove && !sequentialServe) machine->RemoveToDestbin(node());
    // Move was false at the top, so if it is set now, one of the stations has really sent the dish
    // off.
    if (Move) MultipleClicked();
}

// A glass that its machine serves takes no taps of its own.
static const Answering glasses{Questions::tappedFor, [](const Node& thing) -> const Node* {
                                   auto* plate = thing.get<MoveToDestinationItem>();
                                   if (!plate || !plate->sequentialServe) return nullptr;
                                   // onStart() sets sequentialServe for plates with an AutoMachine
                                   // above them, and this dereference rests on that.
                                   return &thing.above<AutoMachine>()->node();
                               }};
