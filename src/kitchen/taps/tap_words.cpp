/*
 * Builds the steps of the tap tables. A word returns a TapStep whose `run` acts on the tapped
 * router; where food moves, its `tell` appends Deeds whose lambdas look at the kitchen afresh at
 * each call. Conditions wrap other steps and pass on both halves, so what is told holds only while
 * the condition does. A Put collects its settings in copies, and one function makes the Deed for
 * its run and its tell alike. Run and tell have to agree, since the router decides by the told
 * deeds whether a press acts or waits.
 */
#include "kitchen/taps/tap_words.h"

#include <algorithm>
#include <stdexcept>

#include "kitchen/serving_flight.h"
#include "kitchen/stations/heat_fryer.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/topping_station.h"

namespace tap {

using kitchen::Station, kitchen::StoveStation;

template <class Kind>
static Kind& as(Station& station) {
    // Tables name stations by text, so a wrong kind shows only when the step is told or run.
    if (auto* kind = dynamic_cast<Kind*>(&station)) return *kind;
    throw std::runtime_error("the station '" + station.node().name + "' is not of the kind that a tap takes it for");
}

static Node* firstChild(TapRouter& router) { return router.node().childCount() ? &router.node().child(0) : nullptr; }
static Places itself(TapRouter& router) { return {router.node().need<Animator>()}; }

// ------------------------------------------------------------------ Answers

TapStep sound(std::string clip) {
    return {[clip](TapRouter&) { kitchen::play(clip); }};
}
TapStep invalidTap() {
    return {[](TapRouter& router) { kitchen::invalidTap(&router.node()); }};
}
TapStep clickEffect() {
    return {[](TapRouter& router) { router.PlayItemClickEffect(); }};
}
TapStep noClickEffect() {
    return {[](TapRouter& router) { router.noEffectNow(); }};
}
TapStep clickParent() {
    return {[](TapRouter& router) { router.node().parent()->need<Animator>().play("ClickAnimation"); }};
}

// A thing's looks are on its picture; a stove or plate has them itself, and moves with its place.
static Animator* animatorWith(Node& thing, std::string_view state) {
    // The first animator that knows the state wins: the picture, then the thing itself, then its
    // parent. Nodes that don't exist are skipped.
    for (Node* node : {thing.find("look"), &thing, thing.parent()})
        if (auto* animator = node ? node->get<Animator>() : nullptr; animator && animator->has(state)) return animator;
    return nullptr;
}

TapStep play(std::string state, std::string thing) {
    return {[=](TapRouter& router) {
        if (auto* animator = animatorWith(thing.empty() ? router.node() : router.thing(thing), state))
            animator->play(state);
    }};
}

// ------------------------------------------------------------------ Conditions

static void tellWhile(std::function<bool()> holds, const TapSteps& steps, TapRouter& router, Deeds& deeds) {
    // Deeds from here on belong to these steps. Earlier ones come from other steps and must not
    // get this condition.
    size_t first = deeds.size();
    for (const TapStep& step : steps)
        if (step.tell) step.tell(router, deeds);
    // The span is taken only after all steps have told, because a push_back may move the vector's
    // storage.
    for (Deed& deed : std::span(deeds).subspan(first)) {
        // The old target is copied into the new one, so nested conditions add up, the outer one
        // asked first. A deed without a target stays without one, which isPossible() relies on.
        if (deed.target) deed.target = [holds, target = deed.target] { return holds() ? target() : nullptr; };
        if (deed.isDue) deed.isDue = [holds, isDue = deed.isDue] { return holds() && isDue(); };
    }
}

TapStep when(Condition holds, TapSteps steps, TapSteps otherwise) {
    // The condition is asked once, before any step runs, so steps that change its answer can't
    // bring in the other branch too.
    return {[=](TapRouter& router) { router.perform(holds(router) ? steps : otherwise); },
            [=](TapRouter& router, Deeds& deeds) {
                // Both branches are told, under opposite conditions, so at any moment only one of
                // them can offer a target. The router is held by reference: the deeds must not
                // outlive it.
                tellWhile([holds, &router] { return holds(router); }, steps, router, deeds);
                tellWhile([holds, &router] { return !holds(router); }, otherwise, router, deeds);
            }};
}

TapStep whenIn(std::string state, TapSteps steps, TapSteps otherwise) {
    auto isIn = [state](TapRouter& router) {
        auto* animator = animatorWith(router.node(), state);
        // A thing that doesn't know the state at all counts as not in it and takes `otherwise`.
        return animator && animator->in(state);
    };
    return when(isIn, std::move(steps), std::move(otherwise));
}

TapStep whenIdle(TapSteps steps, TapSteps busy) {
    auto isIdle = [](TapRouter& router) { return router.AutoMachineScript->MachineAnim->in("Idle"); };
    return when(isIdle, std::move(steps), std::move(busy));
}

TapStep whenPlatesEmpty(TapSteps steps, TapSteps waiting) {
    auto isEmpty = [](TapRouter& router) { return !kitchen::firstIn(router.station().Plates, "ItemInPlate"); };
    return when(isEmpty, std::move(steps), std::move(waiting));
}

// ------------------------------------------------------------------ Stoves and machines

using FindStove = Animator* (*)(TapRouter&);

static Animator* freeStove(TapRouter& router) { return as<StoveStation>(router.station()).freeStove(); }

static auto tellFrying(FindStove find, const char* from, const char* to) {
    return [=](TapRouter& router, Deeds& deeds) {
        // No `from` is given, so the food counts as coming from a stall that never runs out, and
        // only the stove decides whether the deed is possible.
        deeds.push_back({router.node(), as<StoveStation>(router.station()).Fryers, {{from, to}}, [find, &router] {
                             return find(router);
                         }});
    };
}

TapStep toFryer() {
    // Which stove is used is up to ItemOnFryer, while the deed tells the one of freeStove(); the
    // two must go by the same rule.
    return {[](TapRouter& router) { router.NonAutoScript->ItemOnFryer(firstChild(router)); },
            tellFrying(freeStove, "Idle", "Frying")};
}

// freeStove serves as the condition: a null pointer counts as false and leads to `refused`.
TapStep toSharedFryer(TapSteps refused) { return when(freeStove, {sound("CommonTap"), toFryer()}, std::move(refused)); }

TapStep fryHere() {
    return {[](TapRouter& router) { router.NonAutoScript->fry(router.node().need<Animator>(), "Frying"); },
            tellFrying([](TapRouter& router) { return router.node().get<Animator>(); }, "Idle", "Frying")};
}

using FryerState = NonAutoFryerController::FryerState;

static TapStep fryerStep(FindStove find, const char* from, const char* to, FryerState state) {
    auto run = [=](TapRouter& router) {
        auto& fryer = as<NonAutoFryerController>(router.station());
        // Set even when no stove is found below. The station needs at least one stove, since
        // front() of an empty list is undefined.
        fryer.TempFryer = fryer.Fryers.front()->node();
        Animator* stove = find(router);
        // Without a fitting stove the tap is silent and fryerState stays as it was.
        if (!stove) return;
        if (Node* plus = stove->node().find("PluesIcone")) plus->setActive(false);
        kitchen::play("CommonTap");
        fryer.fry(*stove, to);
        // The state belongs to the whole station, not to this stove; secondStepToPlate() reads it
        // to decide whether food may leave.
        fryer.fryerState = state;
    };
    return {run, tellFrying(find, from, to)};
}

static Animator* halfDone(TapRouter& router) {
    // Being in "Making1" isn't enough: the food must also have finished cooking in that state.
    for (auto& stove : as<StoveStation>(router.station()).Fryers)
        if (stove->in("Making1") && kitchen::isCooked(*stove)) return stove.get();
    return nullptr;
}

TapStep firstStep() { return fryerStep(freeStove, "Idle", "Making1", FryerState::Making1); }

// A first step keeps the food of all other stoves from its plate, so the second is always worth a tap.
TapStep secondStep() {
    // halfDone is both the condition and the search, so the step acts on a stove that passed it.
    // The chore tells the same tap as due.
    return when(halfDone, {fryerStep(halfDone, "Making1", "Making2", FryerState::FinalMaking), chore(halfDone)});
}

TapStep secondStepToPlate(std::string code, TapSteps otherwise) {
    auto isFinal = [](TapRouter& router) {
        return as<NonAutoFryerController>(router.station()).fryerState == FryerState::FinalMaking;
    };
    auto holdsFood = [](TapRouter& router) { return router.node().below<CookTimerScript>(); };
    // Before the final step nothing can go to a plate. A stove with food then runs `otherwise`,
    // and an empty one answers nothing, just as fromStove() does in the other branch.
    return when(isFinal, {put({{"Idle", "RawItemOnPlate", code}}).fromStove("Making2").otherwise(otherwise)},
                {when(holdsFood, otherwise)});
}

TapStep startMachine() {
    return {[](TapRouter& router) { router.AutoMachineScript->SpawnTimer(); },
            [](TapRouter& router, Deeds& deeds) {
                deeds.push_back(batchOf(as<CookingMachine>(router.station()), &router.node()));
            }};
}

TapStep machineStart(TapSteps before) {
    // Appended after the caller's steps, so a table can change what comes first but not leave out
    // the start. noClickEffect() overrules a table that wants the effect after every tap.
    before.insert(before.end(), {play("MachineMaking"), startMachine(), noClickEffect()});
    return whenIdle(std::move(before), {invalidTap()});
}

// ------------------------------------------------------------------ Putting food on a plate

template <class Value>
Put Put::with(Value Put::* field, Value value) const {
    // The original stays unchanged, so one Put can be the root of several variants.
    Put changed = *this;
    changed.*field = std::move(value);
    return changed;
}

Put Put::onto(std::string station) const { return with(&Put::onto_, std::move(station)); }
Put Put::ontoStoves() const { return with(&Put::ontoStoves_, true); }
Put Put::done(TapSteps steps) const { return with(&Put::done_, std::move(steps)); }
Put Put::refused(TapSteps steps) const { return with(&Put::refused_, std::move(steps)); }
Put Put::lacking(TapSteps steps) const { return with(&Put::lacking_, std::move(steps)); }
Put Put::otherwise(TapSteps steps) const { return refused(steps).lacking(steps); }
Put Put::plateFirst() const { return with(&Put::plateFirst_, true); }

Put Put::sounding(Sound sound) const {
    Ways ways = ways_;
    for (kitchen::Way& way : ways) way.sound = sound;
    return with(&Put::ways_, std::move(ways));
}

Put Put::from(std::function<Places(TapRouter&)> places, std::string state) const {
    return with(&Put::from_, std::move(places)).with(&Put::holding_, std::move(state));
}
Put Put::fromStove(std::string state) const { return from(itself, std::move(state)).with(&Put::fromStove_, true); }
Put Put::fromTapped(std::string state) const { return from(itself, std::move(state)); }
Put Put::fromPlates(std::string state) const {
    // This is the tapped thing's own station, whatever onto() names as the goal.
    return from([](TapRouter& router) { return router.station().Plates; }, std::move(state));
}

Deed Put::deed(TapRouter& router) const {
    Station& station = router.station(onto_);
    Deed deed{router.node(), ontoStoves_ ? as<StoveStation>(station).Fryers : station.Plates, ways_};
    // rawCode stands for a code known only at the station: that of the tapped stove's station for
    // fromStove(), else that of the station the food goes to.
    for (kitchen::Way& way : deed.ways)
        if (way.code == rawCode) way.code = (fromStove_ ? router.station() : station).RawItemCode;
    // The search uses ways_, where rawCode still stands. The filled-in code is only in deed.ways,
    // from which run() takes the way.
    deed.target = [ways = ways_, onto = deed.onto] { return firstTaker(ways, onto); };
    // Without a source `from` stays empty, and isPossible() then asks for no food.
    if (from_) deed.from = from_(router);
    deed.holding = holding_;
    return deed;
}

Animator* Put::target(TapRouter& router) const { return deed(router).target(); }

static void empty(Animator& place) {
    place.play("Idle");
    // The timer has to go with the food, because run() and the quick taps take a timer below a
    // stove as the sign that it holds some.
    if (auto* timer = place.node().below<CookTimerScript>()) timer->node().destroy();
    if (place.node().get<MoveToDestinationItem>()) place.node().name = "Plate";  // or it would be served empty
}

void Put::run(TapRouter& router) const {
    // An empty stove answers nothing, not even with the steps for lacking food.
    if (fromStove_ && !router.node().below<CookTimerScript>()) return;
    const Deed deed = this->deed(router);
    // Both ends are looked up before anything moves, so a tap that fails leaves plate and food as
    // they were.
    Animator *plate = deed.target(), *food = deed.food();
    // Food without a plate is refused; a plate without food is lacking. With neither it is lacking
    // too, unless plateFirst() was asked for, and then the next check refuses it.
    if (from_ && !food && (plate || !plateFirst_)) return router.perform(lacking_);
    Station& station = router.station(onto_);
    // A station's own operation does the search and the move itself, and its result decides in
    // place of `plate`. That is why lead() is left out for it below.
    if (operation_ ? !operation_(station, router.node()) : !plate) return router.perform(refused_);
    if (!operation_) station.lead(*plate, *wayOn(deed.ways, *plate));
    // Only now, after the plate has taken it: a refused tap must not cost the food.
    if (food) empty(*food);
    router.perform(done_);
}

Put::operator TapStep() const {
    // Both lambdas share one constant Put, which lives as long as any copy of the step.
    auto put = std::make_shared<const Put>(*this);
    return {[put](TapRouter& router) { put->run(router); },
            [put](TapRouter& router, Deeds& deeds) { deeds.push_back(put->deed(router)); }};
}

// ------------------------------------------------------------------ The stations' own operations

TapStep toPlate(std::string freePlate) {
    // This Put never runs; it only tells. What moves the food is ItemOnPlate, so a change in one
    // needs the same change in the other.
    return like(put({{freePlate, "RawItemOnPlate", rawCode}}).fromStove(),
                {[freePlate](TapRouter& router) { router.NonAutoScript->ItemOnPlate(router.node(), freePlate); }});
}

template <class Kind>
static Put oneOfTwoOn(const kitchen::Base& base, std::string topping, std::string only, std::string final) {
    auto add = [=](Station& station, Node& tapped) {
        return as<Kind>(station).AddStartTopings(topping, only, final, &tapped);
    };
    // The ways tell what can happen and `add` makes it happen, both from the same three names. The
    // kind of station is checked only when `add` runs.
    return Put(oneOfTwo(topping, only, final, base), add);
}

Put topping(std::string topping, std::string only, std::string final) {
    return oneOfTwoOn<NonAutoItemScript>({}, topping, only, final);
}
Put machineTopping(std::string topping, std::string only, std::string final) {
    // On a machine the topping starts from a plate in "ItemInPlate", which is the base given here.
    return oneOfTwoOn<CookingMachine>({"ItemInPlate"}, topping, only, final);
}

Put threeToppings(std::string topping, std::string only, std::string withLower, std::string withHigher,
                  std::string final) {
    return Put(oneOfThree(topping, only, withLower, withHigher, final), [=](Station& station, Node& tapped) {
        // Stations of this kind are tried first; any other must be a NonAutoItemScript, or as()
        // throws.
        if (auto* plates = dynamic_cast<OnlyToppingScript*>(&station))
            return plates->ThreeToppingsWithRaw(topping, only, withLower, withHigher, final, &tapped);
        return as<NonAutoItemScript>(station).ThreeToppings(topping, only, withLower, withHigher, final, &tapped);
    });
}

Put threeOnEmpty(std::string topping, std::string only, std::string withLower, std::string withHigher,
                 std::string final) {
    // "Idle" as the base makes the told ways start from an empty plate, to match the operation
    // used here.
    return Put(oneOfThree(topping, only, withLower, withHigher, final, {"Idle"}), [=](Station& station, Node& tapped) {
        return as<OnlyToppingScript>(station).ThreeToppings(topping, only, withLower, withHigher, final, &tapped);
    });
}

Put lay(std::string base) { return put({{"Idle", base}}).done({sound("CommonTap")}).refused({invalidTap()}); }
Put stall(Ways ways) { return put(std::move(ways)).refused({invalidTap(), sound("CommonTap")}); }

// ------------------------------------------------------------------ What only one restaurant does

TapStep like(TapStep told, TapStep step) { return {std::move(step.run), std::move(told.tell)}; }

TapStep chore(Condition isDue) {
    return {[](TapRouter&) {},
            [isDue](TapRouter& router, Deeds& deeds) {
                // With no target the deed never counts as possible; it speaks through isDue alone,
                // which an enclosing when() narrows further.
                deeds.push_back({.tapped = router.node(), .isDue = [isDue, &router] { return isDue(router); }});
            }};
}

}  // namespace tap
