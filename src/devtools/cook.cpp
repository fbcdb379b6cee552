#include "devtools/cook.h"

#include <algorithm>
#include <map>
#include <optional>
#include <set>
#include <stdexcept>
#include <vector>

#include "core/state/play_state.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "level/customers/customer.h"
#include "level/customers/order_bubble.h"
#include "level/game_controller.h"
#include "level/panels/extra_chance.h"
#include "level/panels/level_start_panel.h"
#include "level/results/level_complete_panel.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/ui/input.h"
#include "devtools/follow.h"
#include "shell/popups/popup.h"

namespace {

using Names = std::vector<std::string>;

// How a dish is made, as the kitchen's file tells it.
struct Recipe {
    std::string code, station;
    std::string base, raw;  // laid on a plate before, if anything; put on a stove. A machine's dish has only `raw`.
    std::set<std::string> toppings;
};

struct Tap {
    Node* thing;
    int worth;      // of all useful taps the one that gains most comes first
    int times = 1;  // quickly
};

// What a cook sees, who looks up before each tap.
class Cook {
  public:
    Cook() {
        auto file = Resources::json("art/restaurant" +
                                    std::to_string(AlwaysAliveScript::instance->CurrentTruckIndex()) + "/kitchen");
        if (!file) throw std::runtime_error("the restaurant has no kitchen");
        for (const Json& station : file->at("stations"))
            if (station.at("kind") != "fryer units") learn(station, file->at("dishes"));
    }

    std::optional<Tap> next() {
        taken_.clear();
        if (auto tap = rescue()) return tap;
        std::optional<Tap> best;
        for (const Recipe* dish : wanted()) {
            auto tap = towards(*dish);
            if (tap && (!best || tap->worth > best->worth)) best = tap;
        }
        return best ? best : meanwhile();
    }

  private:
    void learn(const Json& station, const Json& dishes) {
        Names slots;
        for (const Json& slot : station.at("slots")) slots.push_back(slot.at("name"));
        for (const Json& dish : dishes) {
            auto taps = dish.at("taps").get<Names>();
            Recipe recipe{dish.at("code"), station.at("name"), "", "", {}};
            auto stove = std::ranges::find_first_of(taps, slots);
            if (station.at("kind") == "machine" && recipe.code == station.at("raw_code").get<std::string>()) {
                recipe.raw = taps.front();
            } else if (station.at("kind") == "manual" && stove != taps.end()) {
                recipe.raw = *(stove - 1);
                if (stove - taps.begin() == 2) recipe.base = taps.front();
                recipe.toppings = {stove + 1, taps.end()};
            } else {
                continue;
            }
            recipes_[recipe.code] = recipe;
        }
    }
    const Recipe* recipe(const std::string& code) const {
        auto found = recipes_.find(code);
        return found == recipes_.end() ? nullptr : &found->second;
    }

    // The dishes that customers wait for, the most urgent first.
    std::vector<const Recipe*> wanted() const {
        auto customers = Scenes::every<CustomerMaster>();
        std::ranges::stable_sort(customers, {}, &CustomerMaster::MyFillAmount);
        std::vector<const Recipe*> dishes;
        for (auto* customer : customers) {
            if (customer->node().tag != "ActiveCustomer") continue;
            for (Node* dish : customer->FoodItemContainer->GetItemHolders())
                if (const Recipe* known = recipe(dish->tag)) dishes.push_back(known);
        }
        return dishes;
    }

    // The next tap that brings this dish about, and whatever it needs is taken from then on.
    std::optional<Tap> towards(const Recipe& dish) {
        Node* station = Scenes::find(dish.station);
        if (!station) return {};
        if (auto* machine = station->get<AutoMachine>()) return fromMachine(dish, *machine);
        auto& stoves = station->need<NonAutoItemScript>();
        if (Animator* plate = furthest(dish, stoves)) return finish(dish, *plate, stoves);
        return fromStove(dish, stoves);
    }

    bool take(const Component& thing) { return taken_.insert(&thing.node()).second; }
    bool isFree(const Component& thing) const { return thing.node().active() && !taken_.contains(&thing.node()); }
    static bool flies(const Animator& plate) { return plate.node().need<MoveToDestinationItem>().Move; }

    // --- Machines
    std::optional<Tap> fromMachine(const Recipe& dish, AutoMachine& machine) {
        for (auto& plate : machine.Plates) {
            if (!isFree(*plate) || flies(*plate) || !plate->in("ItemInPlate")) continue;
            take(*plate);
            return Tap{machine.allowSequentialServing ? &machine.node() : &plate->node(), 5};
        }
        if (machine.isAutoStart || !machine.MachineAnim->in("Idle") || !take(*machine.MachineAnim)) return {};
        return Tap{Scenes::find(dish.raw), 3};
    }

    // --- Plates
    // What becomes of a dish with one more topping; none when it can't take it.
    const Recipe* with(const Recipe& dish, const std::string& topping) const {
        auto toppings = dish.toppings;
        if (!toppings.insert(topping).second) return nullptr;
        auto found = std::ranges::find_if(
            recipes_, [&](auto& known) { return known.second.raw == dish.raw && known.second.toppings == toppings; });
        return found == recipes_.end() ? nullptr : &found->second;
    }

    // The plate that holds the dish, or most of it.
    Animator* furthest(const Recipe& dish, const NonAutoItemScript& station) const {
        Animator* best = nullptr;
        size_t most = 0;
        for (auto& plate : station.Plates) {
            const Recipe* held = isFree(*plate) && !flies(*plate) ? recipe(plate->node().name) : nullptr;
            if (!held || held->raw != dish.raw || !std::ranges::includes(dish.toppings, held->toppings)) continue;
            if (!best || held->toppings.size() > most) best = plate.get(), most = held->toppings.size();
        }
        return best;
    }

    std::optional<Tap> finish(const Recipe& dish, Animator& plate, const NonAutoItemScript& station) {
        take(plate);
        const Recipe& held = *recipe(plate.node().name);
        if (held.toppings == dish.toppings) return Tap{&plate.node(), 5};
        for (const std::string& topping : dish.toppings)
            if (with(held, topping) && goesTo(plate, topping, station)) return Tap{Scenes::find(topping), 2};
        return {};
    }

    // A topping lands on the first plate that can take it.
    bool goesTo(const Animator& plate, const std::string& topping, const NonAutoItemScript& station) const {
        auto first = std::ranges::find_if(station.Plates, [&](auto& other) {
            const Recipe* held = other->node().active() && !flies(*other) ? recipe(other->node().name) : nullptr;
            return held && with(*held, topping);
        });
        return first != station.Plates.end() && (*first)->node().name == plate.node().name;
    }

    // --- Stoves
    enum Stove { idle, cooking, ready, burnt };
    static Stove stateOf(const Animator& stove) {
        auto* timer = stove.node().below<CookTimerScript>();
        if (!timer) return stove.in("Idle") ? idle : cooking;
        if (timer->IsBurned) return burnt;
        return timer->CookState == CookTimerScript::Burn ? ready : cooking;
    }
    Animator* stove(const NonAutoItemScript& station, Stove state) const {
        auto found = std::ranges::find_if(station.Fryers, [&](auto& s) { return isFree(*s) && stateOf(*s) == state; });
        return found == station.Fryers.end() ? nullptr : found->get();
    }
    Animator* plateIn(const NonAutoItemScript& station, bool empty) const {
        auto found = std::ranges::find_if(station.Plates, [&](auto& plate) {
            return isFree(*plate) && !flies(*plate) && !recipe(plate->node().name) && plate->in("Idle") == empty;
        });
        return found == station.Plates.end() ? nullptr : found->get();
    }

    // Cooked food needs an empty plate, or one with the dish's base.
    std::optional<Tap> fromStove(const Recipe& dish, const NonAutoItemScript& station) {
        Animator* food = stove(station, ready);
        bool cooked = food;
        if (!food) food = stove(station, cooking);
        if (!food) {
            food = stove(station, idle);
            if (!food || isCrowded(station)) return {};
            take(*food);
            return Tap{Scenes::find(dish.raw), 3};
        }
        take(*food);
        if (Animator* plate = plateIn(station, dish.base.empty())) {
            take(*plate);
            if (cooked) return Tap{&food->node(), 4};
        } else if (Animator* empty = dish.base.empty() ? nullptr : plateIn(station, true)) {
            take(*empty);
            return Tap{Scenes::find(dish.base), cooked ? 4 : 1};
        }
        return {};
    }

    // Cooked food that finds no plate would burn: the plates must be served before more is cooked.
    static bool isCrowded(const NonAutoItemScript& station) {
        auto isEmpty = [](auto& plate) { return plate->node().active() && plate->in("Idle"); };
        return std::ranges::none_of(station.Plates, isEmpty) &&
               std::ranges::any_of(station.Fryers, [](auto& stove) { return stateOf(*stove) == ready; });
    }

    // Food that begins to burn comes first.
    std::optional<Tap> rescue() {
        for (auto* station : Scenes::every<NonAutoItemScript>()) {
            const Recipe* plain = recipe(station->RawItemCode);
            if (!plain || std::ranges::none_of(station->Fryers, isBurning)) continue;
            if (auto tap = fromStove(*plain, *station)) return tap;
            taken_.clear();
        }
        return {};
    }
    static bool isBurning(const Ref<Animator>& stove) {
        auto* timer = stove->node().below<CookTimerScript>();
        return timer && timer->isBurnAnimStarted && !timer->IsBurned;
    }

    // --- When no order can be advanced: tidy up, and cook one dish ahead
    std::optional<Tap> meanwhile() {
        for (auto* station : Scenes::every<NonAutoItemScript>()) {
            if (auto tap = tidyUp(*station)) return tap;
            const Recipe* plain = recipe(station->RawItemCode);
            if (!plain) continue;
            bool enough = furthest(*plain, *station) || !plateIn(*station, true);
            if (enough && !stove(*station, ready) && !stove(*station, cooking)) continue;
            if (auto tap = fromStove(*plain, *station)) return tap;
        }
        return {};
    }
    // Burnt food, and leftovers that keep cooked food from its plate.
    std::optional<Tap> tidyUp(const NonAutoItemScript& station) const {
        if (GameController::instance->SpecialConstraintNoDusbin->active()) return {};
        if (Animator* food = stove(station, burnt)) return throwAway(food->node());
        // Also food that an order waits for.
        bool cooked =
            std::ranges::any_of(station.Fryers, [](auto& s) { return s->node().active() && stateOf(*s) == ready; });
        if (!cooked || plateIn(station, true) || plateIn(station, false)) return {};
        for (auto& plate : station.Plates)
            if (isFree(*plate) && !flies(*plate)) return throwAway(plate->node());
        return {};
    }
    static Tap throwAway(Node& thing) { return {&thing, 0, MoveToDustbinTouchMode::TouchCount}; }

    std::map<std::string, Recipe> recipes_;
    std::set<const Node*> taken_;  // by orders that are looked at earlier
};

bool ended() {
    auto& chance = ExtraChanceScript::instance;
    bool offered =
        chance && (chance->extraChanceBigPanel.popup->isPopupOn || chance->extraChanceSmallPanel.popup->isPopupOn);
    return LevelCompleteScript::instance->IsLevelEnd || offered;
}

Vec2 placeOf(const Node& thing) {
    auto* area = thing.get<TouchArea>();
    return Screen::fromWorld(thing.toWorld(area ? area->rect().middle() : thing.rect().middle()));
}

void touch(Vec2 at, const std::function<void()>& step) {
    Input::press(at);
    step();
    step();
    Input::release();
    step();
}

}  // namespace

std::string cook(float secondsPerTap, const std::function<void()>& step) {
    if (!GameController::instance) return "no level is running";
    const double start = realTime(), longest = 20 * 60;
    auto waitUntil = [&](double time) {
        while (realTime() < time) step();
    };
    while (!FoodHintCanvasScript::isGameStarted) {
        if (realTime() > start + 30) return "the level doesn't begin";
        auto& panel = FoodHintCanvasScript::instance;
        if (panel && panel->TapDetectObject->active()) touch({}, step);  // the welcome has been read
        step();
    }
    Cook cook;
    while (!ended()) {
        if (realTime() > start + longest) return "the level doesn't end";
        if (goAlongWithLesson(step)) continue;
        double next = realTime() + secondsPerTap * randomFloat(.5f, 1.5f);  // a hand isn't a clock
        if (auto tap = cook.next(); tap && tap->thing)
            for (int i = 0; i < tap->times; ++i) touch(placeOf(*tap->thing), step);
        waitUntil(next);
    }
    return "";
}
