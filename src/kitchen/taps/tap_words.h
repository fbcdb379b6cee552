// The words of the restaurants' tap tables. Each is a step that a tap runs; those that move food also tell what they
// bring about (deeds.h), so that a kitchen is checked, and can be played by `cook`, without a line more.
//
// Stations and things are named as in the kitchen's file; without a name a word means those of the tapped thing.
#pragma once
#include "kitchen/taps/tap_router.h"

namespace tap {

using kitchen::oneOfThree, kitchen::oneOfTwo, kitchen::twoOfThree;
using kitchen::rawCode, kitchen::sameName;
using kitchen::Sound, kitchen::Ways;

// --- Answers
TapStep sound(std::string clip);
TapStep invalidTap();
TapStep clickEffect();
TapStep noClickEffect();
TapStep clickParent();  // the place on which it stands gives way
// On the tapped thing or another: one of its looks, or a motion such as "ClickAnimation". Without it nothing happens.
TapStep play(std::string state, std::string thing = "");

// --- Conditions
using Condition = std::function<bool(TapRouter&)>;
TapStep when(Condition holds, TapSteps steps, TapSteps otherwise = {});
TapStep whenIn(std::string state, TapSteps steps, TapSteps otherwise = {});  // the tapped stove, plate or thing
TapStep whenIdle(TapSteps steps, TapSteps busy = {});                        // its machine
TapStep whenPlatesEmpty(TapSteps steps, TapSteps waiting);                   // nothing waits on its machine's plates

// --- Stoves and machines
TapStep toFryer();                        // raw food on the first free stove; the tap is invalid without one
TapStep toSharedFryer(TapSteps refused);  // where stations share their stoves; sounds like a tap when it finds one
TapStep fryHere();                        // on the tapped stove
TapStep firstStep();                      // of a fryer whose food is made in two
TapStep secondStep();
TapStep startMachine();
// The usual start: if the machine is idle `before`, then its start and no click effect; else the tap is invalid.
TapStep machineStart(TapSteps before = {sound("CommonTap")});

// --- Plates
// Food goes on the first plate that one of its ways leads on from. It comes from the tapped stall and a miss is silent,
// unless more is said:
//     put({{"RawItemOnPlate", "ToppingOne", "21"}}).onto("eggs").fromPlates().refused({invalidTap()})
class Put {
  public:
    using Operation = std::function<bool(kitchen::Station&, Node& tapped)>;
    explicit Put(Ways ways, Operation operation = {}) : ways_(std::move(ways)), operation_(std::move(operation)) {}

    Put onto(std::string station) const;
    Put ontoStoves() const;           // and not on plates: a pot that is filled step by step
    Put sounding(Sound sound) const;  // for all its ways

    // Where the food comes from, which is empty afterwards.
    Put fromStove(std::string state = "Frying") const;        // the tapped one, when its food is done
    Put fromTapped(std::string state = "ItemInPlate") const;  // a plate that holds a portion
    Put fromPlates(std::string state = "ItemInPlate") const;  // the first of its own station that holds one
    Put from(std::function<Places(TapRouter&)> places, std::string state) const;

    Put done(TapSteps steps) const;
    Put refused(TapSteps steps) const;    // no plate takes it
    Put lacking(TapSteps steps) const;    // the food isn't there, or not done; an empty stove answers nothing
    Put otherwise(TapSteps steps) const;  // for both
    Put plateFirst() const;               // with neither plate nor food it is refused, rather than lacking

    Animator* target(TapRouter& router) const;  // the plate that would take it now
    operator TapStep() const;

  private:
    template <class Value>
    Put with(Value Put::* field, Value value) const;
    Deed deed(TapRouter& router) const;
    void run(TapRouter& router) const;

    Ways ways_;
    Operation operation_;  // a station's own, in place of the search; it gives its own answers
    std::string onto_, holding_;
    std::function<Places(TapRouter&)> from_;
    bool ontoStoves_ = false, fromStove_ = false, plateFirst_ = false;
    TapSteps done_, refused_, lacking_;
};
inline Put put(Ways ways) { return Put(std::move(ways)); }

// The stations' own operations, each with its sounds and its answer to a miss. `onto` and `from...` go with all of
// them.
TapStep toPlate(std::string freePlate = "Idle");  // from the tapped stove to the first plate in that state
// One of two, on the plates of a manual station; on a machine's.
Put topping(std::string topping, std::string only, std::string final);
Put machineTopping(std::string topping, std::string only, std::string final);
// One of three (ways.h), on what a manual station has cooked or what was laid on the plates of one without stoves; on
// the empty plates of such a one.
Put threeToppings(std::string topping, std::string only, std::string withLower, std::string withHigher,
                  std::string final);
Put threeOnEmpty(std::string topping, std::string only, std::string withLower, std::string withHigher,
                 std::string final);

// What many restaurants do alike.
Put lay(std::string base);  // a bun or leaf on the first empty plate, which is no dish yet and keeps its name
Put stall(Ways ways);       // a miss is invalid, and sounds like a tap
TapStep secondStepToPlate(std::string code, TapSteps otherwise);  // from a fryer whose food is made in two steps

// --- What only one restaurant does
template <class Router, class... Taken, class... Given>
TapStep own(void (Router::*step)(Taken...), Given... given) {
    return {[=](TapRouter& router) { (static_cast<Router&>(router).*step)(given...); }};
}
// Runs `step`, and tells that it brings about what `told` would.
TapStep like(TapStep told, TapStep step);
// Does nothing, but tells that the thing should be tapped whenever this holds: a heat button, the bell for a refill.
TapStep chore(Condition isDue);

}  // namespace tap
