/*
 * Runs the lesson steps that are played at the stoves and plates. A step points the overlay at a
 * thing, makes it tappable at the right moment and completes on the tap, on a timer's end or on a
 * served order. What a step changes outside itself, such as a button's state, the held time or the
 * kitchen's lock, is put back in its release. The last step has no fixed thing: it asks the hint
 * search again and again and changes the overlay when the advice changes.
 */
#include "kitchen/lessons/kitchen_steps.h"

#include "core/state/play_state.h"
#include "kitchen/aids/hint_search.h"
#include "kitchen/lessons/overlay.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/tap.h"
#include "level/customers/customer.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "level/kitchen_spawner.h"
#include "platform/ui/input.h"
#include "shell/widgets/pointing_hand.h"

// Needs no tap: the dish is laid and the step completes within this call.
void AutoItemInPlate::StartStep(std::function<void()> done) {
    TutorialStep::StartStep(std::move(done));
    nonAutoItemScript->OnTutorial_AddItemInPlate(animationName, itemCode);
    OnStepComplete();
}

// ------------------------------------------------------------------ One tap

Node* ItemClicked::thing() const { return inputButton ? &inputButton->node() : nullptr; }

// Shared by the plain tap and the timed one. On false the lesson has been given up, and the caller
// must start nothing more.
bool ItemClicked::pointAtThing() {
    if (!inputButton->node().active()) return giveUp(inputButton->node().name), false;
    // Forgets an earlier tap, which would otherwise complete the step at the first touch of the
    // circle.
    inputButton->SetIsItemClicked(false);
    viewData.pointAt(inputButton->node());
    viewData.leadsTo = nextThing;
    lightLatestOrder();
    // A touch on the circle alone isn't enough; the thing itself must have taken the tap.
    actionCircleClick = [this] {
        if (inputButton->GetIsItemClicked()) OnStepComplete();
    };
    showView();
    return true;
}

void ItemClicked::begin() {
    if (!pointAtThing()) return;
    // The thing can be tapped just while the overlay's circle is enabled. The handler holds a
    // reference of its own to the thing and checks it, as the thing may be gone by the time the
    // signal comes.
    listening_.add(TutorialView::onCircleButtonEnable, [thing = inputButton](bool on) {
        if (thing) thing->SetIntrectable(on);
    });
}

void ItemClicked::release() {
    // Stops listening first, so that a late signal from the circle can't switch the thing on again
    // after the next line.
    listening_.clear();
    if (inputButton) inputButton->SetIntrectable(false);
    TutorialStepWithView::release();
}

// ------------------------------------------------------------------ A tap when the food is done

static constexpr float lessonCookTime = 1;  // seconds

static void hurry(CookTimerScript& timer, float seconds) {
    timer.SetNoBurn(true);
    timer.CookTime = seconds;
}

void TimerItemClicked::begin() {
    // Doesn't listen to the circle as ItemClicked::begin does. The thing is switched on by
    // askWhenDone, and an earlier signal would let the player tap raw food.
    if (pointAtThing()) run(askWhenDone());
}

// Ends when the timer has gone or its state is Burn. If there is no timer below the holder it ends
// right after the first frame, so the step goes on to ask for the tap.
static Routine cookWithin(Ref<Node> holder, float seconds) {
    co_await nextFrame();  // a new timer has started by then
    Ref timer = holder->below<CookTimerScript>();
    if (timer) hurry(*timer, seconds);
    while (timer && timer->CookState != CookTimerScript::Burn) co_await nextFrame();
}

Routine TimerItemClicked::waitForFood() {
    return cookWithin(timerHolder ? *timerHolder : inputButton->node(), lessonCookTime);
}

Routine TimerItemClickPMBtn::waitForFood() {
    while (nonAutoFryerControllerHolder->fryerState != stateWantToCkeck) co_await nextFrame();
    // The timer is looked for only after the fryer has reached the wanted state, and gets .2
    // seconds where the plain step gives a whole one.
    co_await cookWithin(nonAutoFryerControllerHolder->TimerHolder.at(0), .2f);
}

Routine TimerItemClicked::askWhenDone() {
    const Ref hand = TutorialView::shared()->goHand->node();
    // The view is already shown by now, hand included, so the hand has to be hidden here and
    // brought back after the wait.
    hand->setActive(false);
    co_await waitForFood();
    co_await realSeconds(.5f);
    // A lesson that wants no hand doesn't get one now either.
    hand->setActive(viewData.showHand);
    inputButton->SetIntrectable(true);
}

// ------------------------------------------------------------------ Into the dustbin

void ItemClickedTwice::SetInputButton(InputButton* button) { inputButton = button; }

void ItemClickedTwice::begin() {
    viewData.pointAt(inputButton->node());
    viewData.dustbinTutorial = true;
    inputButton->SetIntrectable(true);
    // The action lies on the button and not on the step, so it checks that the step is still
    // there. release takes it away again.
    inputButton->SetMultipleClickAction([self = Ref(this)] {
        if (self) self->OnStepComplete();
    });
    showView();
    run(holdLevel());
    // Two ways lead to the end: the quick taps, or the timer below the thing disappearing.
    if (auto* timer = inputButton->node().below<CookTimerScript>()) run(completeWithout(timer));
}

static constexpr const char* lessonHolds = "a lesson";

// Nobody can serve meanwhile. Time only goes on for the taps, which don't count while it stands still.
Routine ItemClickedTwice::holdLevel() {
    // Time stands still until a press lands on the thing. Then it runs for as long as the full
    // number of taps may take, TouchCount times NextTouchTime, and stops again. Too slow a player
    // therefore just gets another try, with the food as it was.
    while (true) {
        holdTime(lessonHolds);
        co_await until([this] { return Input::pressedNow() && reachOnScreen(*thing()).contains(Input::cameAt()); });
        releaseTime(lessonHolds);
        co_await realSeconds(float(MoveToDustbinTouchMode::TouchCount) * MoveToDustbinTouchMode::NextTouchTime);
    }
}

// Some stoves get rid of burnt food in a way of their own.
Routine ItemClickedTwice::completeWithout(Ref<CookTimerScript> timer) {
    while (timer) co_await nextFrame();
    OnStepComplete();
}

void ItemClickedTwice::release() {
    // The step can end in either half of holdLevel's loop, so the hold is lifted here in any case.
    // Left in place, it would keep the level standing still after the lesson.
    releaseTime(lessonHolds);
    if (inputButton) inputButton->SetMultipleClickAction({});
    TutorialStepWithView::release();
}

// ------------------------------------------------------------------ A whole dish, in any kitchen

// By the first one who still waits for something: those of an earlier lesson may be about to leave.
static std::vector<std::string> dishesOrdered() {
    // Customers who have got everything give an empty list and are passed over. If nobody waits,
    // the result is empty and CookTheOrder completes at once.
    for (auto& customer : CustomerFoodServeHandle::instance->ActiveCustomers)
        if (auto dishes = dishesAwaitedBy(customer->need<CustomerMaster>()); !dishes.empty()) return dishes;
    return {};
}

CookTheOrder::Advice CookTheOrder::advise(const std::string& dish) const {
    // Indexed by the purpose of a tap, so the words must stand in the same order as the purposes
    // in HintSearch.
    constexpr const char* byPurpose[] = {"begin", "plate", "add", "serve", "tend", "throw away"};
    auto recipes = FoodReceipiesCreationData::load(std::max(1, AlwaysAliveScript::instance->CurrentTruckIndex()));
    if (!recipes) return {{}, "wait"};
    HintSearch kitchen(FoodTrucksSpawner::instance->node(), *recipes);
    const FoodRecepiesInfo* recipe = kitchen.recipeOf(dish);
    auto tap = recipe ? kitchen.nextTap(*recipe) : HintSearch::Tap{};
    if (tap) {
        auto* place = tap.targetTransform->get<Animator>();
        // Adding to a place where the dish already lies ready is, to the player, putting it on a
        // plate, so the advice changes from "add" to "plate".
        const bool liesReady = tap.purpose == tap.add && place && place->in("ItemInPlate");
        return {tap.targetTransform, byPurpose[liesReady ? tap.plate : tap.purpose]};
    }
    // Nothing can be done for this dish. Perhaps food in the way must be thrown out, so all orders
    // are looked at, but any other tap found for them is ignored: it would lead away from the dish
    // being taught.
    auto waste = kitchen.forAllOrders();
    return waste && waste.purpose == waste.throwAway ? Advice{waste.targetTransform, "throw away"} : Advice{{}, "wait"};
}

// Raw food goes on a stove, what is done on a plate.
static Node* placeAfter(const Node& thing, std::string_view kind) {
    const auto* station = thing.above<NonAutoItemScript>();
    if (!station || (kind != "begin" && kind != "plate")) return nullptr;
    // The first place in use is shown, whether or not something lies on it.
    for (auto& place : kind == "begin" ? station->Fryers : station->Plates)
        if (place->node().active()) return &place->node();
    return nullptr;
}

// The first tap begins the dish, whatever it adds; later ones add to it, whatever they begin.
const std::string& CookTheOrder::wordsFor(const Advice& advice) {
    if (advice.thing)
        if (auto own = says.find(advice.kind + " " + advice.thing->name); own != says.end()) return own->second;
    const bool isStep = advice.kind == "begin" || advice.kind == "add" || advice.kind == "tend";
    // If the first tap is an "add", the text is says["begin"]; if the second is a "begin", it is
    // says["add"]. "plate" and "serve" neither use up the first time nor are changed by it. A key
    // without a text gives an empty one.
    if (isStep && !std::exchange(hasBegun_, true)) return says["begin"];
    return says[advice.kind == "begin" ? "add" : advice.kind];
}

// While the food cooks, nothing is dark and nothing can be tapped.
void CookTheOrder::show(const Advice& advice) {
    viewData.msgTerm = wordsFor(advice);
    // All four follow the thing: with one to tap, the kitchen is darkened around it; without one,
    // just the message stays.
    viewData.showBlackBG = viewData.showCircle = viewData.showCircleRing = viewData.showHand = bool(advice.thing);
    viewData.showSecondaryCircle = true;
    viewData.dustbinTutorial = advice.kind == "throw away";
    if (advice.thing) viewData.pointAt(*advice.thing);
    viewData.leadsTo = advice.thing ? placeAfter(*advice.thing, advice.kind) : nullptr;
    lightLatestOrder();
    showView();
}

// The overlay leaves only the right thing within reach. A kitchen in which nothing comes of waiting is handed over.
Routine CookTheOrder::lead() {
    constexpr float betweenLooks = .1f, longestWait = 20;  // seconds
    // Undone in release, so also when the lesson is broken off.
    GameController::instance->SetGameplayIntractable(true);
    Advice shown;
    float waited = 0;
    // The order is noted once. As soon as a dish is served the list differs and the loop ends, and
    // so does the step.
    const std::vector<std::string> order = dishesOrdered();
    while (!order.empty() && dishesOrdered() == order && waited < longestWait) {
        // Done at each look and not once before the loop, since timers may turn up while the dish
        // is being made. They get 2 seconds and don't burn.
        for (auto* timer : FoodTrucksSpawner::instance->node().allBelow<CookTimerScript>())
            if (timer->CanIStart && !timer->IsAutoMachineItem) hurry(*timer, 2 * lessonCookTime);
        Advice advice = advise(order.front());
        // The overlay is built anew only on a change. The first advice always counts as one, as
        // its kind is never empty.
        if (advice != shown) show(shown = advice);
        // Counts waiting without a break: a single look that finds a tap sets it back to 0. At .1
        // seconds a look, some 200 looks in a row with nothing to tap end the step.
        waited = advice.thing ? 0 : waited + betweenLooks;
        co_await seconds(betweenLooks);
    }
    OnStepComplete();
}

void CookTheOrder::release() {
    // The level may already be gone when the lesson is released.
    if (auto& level = GameController::instance) level->SetGameplayIntractable(false);
    TutorialStepWithView::release();
}
