#include "kitchen/kitchen_builder.h"

#include <filesystem>
#include <map>
#include <set>
#include <stdexcept>

#include "kitchen/dustbin.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/scenery.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/cooking_look.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/ui/input.h"
#include "restaurants/tap_router.h"

namespace kitchen {

static Vec2 offset(const Json& at) { return {at.at(0).get<float>(), -at.at(1).get<float>()}; }
static Vec2 placeOf(const Json& at) { return offset(at) + designSize * Vec2{-.5f, .5f}; }

static Animator& addMoves(Node& node, const char* file) {
    return node.attach<Animator>(ClipSet::load(std::string("art/kitchen/moves/") + file), "Idle");
}
static Node& addLook(Node& parent, std::string name, Look look, Vec2 at = {}) {
    Node& node = parent.add(std::move(name), at);
    node.attach<Picture>(std::move(look));
    return node;
}
// A finger reaches as far as the picture goes.
static void makeTouchable(Node& node, const std::string& sprite) {
    node.setSize(Drawing::naturalSize(sprite));
    node.attach<TouchArea>();
}

// Lies over a thing until it is bought.
class LockedCover : public Component {
  public:
    explicit LockedCover(Node& thing) : thing_(thing) {}
    void onStart() override { node().setActive(!thing_->active()); }
    int startOrder() const override { return 1; }  // after all that switch on what is bought

  private:
    Ref<Node> thing_;
};

class Builder {
  public:
    Builder(Node& top, const Json& file, int restaurant)
        : top_(top),
          file_(file),
          restaurant_(restaurant),
          folder_("art/restaurant" + std::to_string(restaurant) + "/") {}

    void build() {
        addScenery(top_, folder_);
        Node& stations = top_.add("Stations");
        stations.setOrder(stationOrder);
        for (const Json& station : file_.at("stations")) addStation(stations, station);
        addThings(stations, "", false);
        top_.attach<InputManager>();
        auto& anchor = top_.attach<Food_Container_For_Hint>();
        anchor.FoodItemScriptable = dishes();
        for (const std::string& name : file_.value("positions", std::vector<std::string>{}))
            anchor.ObjectPositions.push_back(top_.findBelow(name));
    }

  private:
    Look look(const Json& sprites) const {
        Look look;
        for (const Json& sprite : sprites)
            look.push_back(std::filesystem::path(folder_ + sprite.get<std::string>()).lexically_normal().string());
        return look;
    }
    Looks looks(const Json& byState) const {
        Looks looks;
        for (auto& [state, sprites] : byState.items()) looks[state] = look(sprites);
        return looks;
    }

    // Gives way to a tap, whatever stands there.
    Node& addPlace(Node& parent, const Json& at) const {
        Node& place = parent.add("place", placeOf(at));
        addMoves(place, "place");
        return place;
    }
    void lock(Node& thing, const Json& cover) const {
        addLook(*thing.parent(), "cover", look(cover)).attach<LockedCover>(thing);
        thing.setActive(false);
    }
    // Only what the restaurant's taps know can be tapped.
    void addTaps(Node& thing, Animator& effect, const std::string& sprite) const {
        if (!tapsOf(restaurant_).find(thing.name)) return;
        attachRouter(thing, restaurant_).CommanClickAnimator = effect;
        makeTouchable(thing, sprite);
    }

    void addStation(Node& parent, const Json& station) const;
    void fillManual(Node& node, const Json& station) const;
    void fillMachine(Node& node, const Json& station) const;
    Node& addSlot(Node& parent, const Json& station, const Json& slot) const;
    Node& addPlate(Node& parent, const Json& station, const Json& plate) const;
    void addThings(Node& parent, const std::string& station, bool behind) const;
    void addThing(Node& parent, const Json& thing) const;
    CustomerFoodItem dishes() const;

    Node& top_;
    const Json& file_;
    int restaurant_;
    std::string folder_;
};

// ------------------------------------------------------------------ Stations

using Clips = std::vector<std::string>;
static Clips sounds(const Json& station, const char* when) {
    return station.value("sounds", Json::object()).value(when, Clips{});
}
static std::string sound(const Json& station, const char* when) {
    Clips clips = sounds(station, when);
    return clips.empty() ? "" : clips.front();
}

static void unlockWith(Node& node, const std::string& item, Vec2 middle = {}) {
    Node& sparkle = node.add("sparkle", middle);
    sparkle.attach<Particles>("new_thing");
    sparkle.setActive(false);
    node.attach<UnlockerScript>(item).FirstTimeUnlockParticle = sparkle;
}

void Builder::addStation(Node& parent, const Json& station) const {
    Node& node = parent.add(station.at("name"));
    addThings(node, node.name, true);
    if (station.at("kind") == "manual")
        fillManual(node, station);
    else if (station.at("kind") == "machine")
        fillMachine(node, station);
    else
        throw std::runtime_error("no station is of the kind " + jsonText(station.at("kind")));
    addThings(node, node.name, false);
    unlockWith(node, station.at("item"), placeOf(station.at("slots").at(0).at("at")));
}

void Builder::fillManual(Node& node, const Json& station) const {
    auto& script = node.attach<NonAutoItemScript>();
    // A finger on a stove's front shall not reach the plate before it, whose picture leaves room for a high dish.
    Node &plates = node.add("plates"), &slots = node.add("slots");
    script.CookingMachineData = slots.attach<Item>(station.at("item"));
    script.CookingPlatesData = plates.attach<Item>(station.at("plate_item"));
    for (const Json& slot : station.at("slots")) {
        Node& stove = addSlot(slots, station, slot);
        script.Fryers.push_back(stove.get<Animator>());
        script.FryerForUnlock.push_back(stove);
        script.TimerHolder.push_back(stove.find("timer"));
        auto& mover = stove.attach<Dustbin_Mover>();
        mover.isTrowingOnlyItem = true;
        mover.DustbinObject = stove.need<CookingLook>().food;
        mover.Clock = stove.find("timer");
        lock(stove, slot.value("cover", file_.at("locked").at("slot")));
    }
    for (const Json& plate : station.at("plates")) {
        Node& dish = addPlate(plates, station, plate);
        script.Plates.push_back(dish.get<Animator>());
        script.PlatesForUnlock.push_back(dish);
    }
    script.RawItemCode = station.at("raw_code");
    script.FryerSound = sounds(station, "cook");
    script.MainItemInPlateSound = sounds(station, "plate");
    script.Topping1Sound = sounds(station, "topping1");
    script.Topping2Sound = sounds(station, "topping2");
    script.Topping3Sound = sounds(station, "topping3");
    script.ExtraServeSound = sound(station, "serve");
}

void Builder::fillMachine(Node& node, const Json& station) const {
    auto& machine = node.attach<AutoMachine>();
    node.attach<Item>(station.at("item"));
    machine.Machine = node;
    Node& working = addSlot(node, station, station.at("slots").at(0));
    machine.MachineAnim = working.get<Animator>();
    machine.ParentAnim = working.parent()->get<Animator>();
    machine.TimerHolder = working.find("timer");
    for (const Json& plate : station.at("plates")) {
        Node& dish = addPlate(node, station, plate);
        machine.Plates.push_back(dish.get<Animator>());
        machine.PlatesForUnlock.push_back(dish);
    }
    machine.ItemServeCode = station.at("raw_code");
    machine.IsPlateAnimation = station.at("plate_looks").contains("ItemMakingInPlate");
    machine.isAutoStart = station.value("starts_itself", false);
    if (machine.isAutoStart) machine.MachineType = AutoMachine::AutoMachineType::AutoServeMachine;
    machine.MachineMakingSound = sound(station, "making");
    machine.ItemInPlateSound = sound(station, "plate");
    machine.ExtraServeSound = sound(station, "serve");
    if (!station.value("serves_in_turn", false)) return;
    machine.allowSequentialServing = true;
    node.attach<TouchArea>(Drawing::naturalSize(look(station.at("slot_looks").at("Idle")).at(0)),
                           working.parent()->position());
}

Node& Builder::addSlot(Node& parent, const Json& station, const Json& slot) const {
    Node& place = addPlace(parent, slot.at("at"));
    Node& stove = place.add(slot.at("name"));
    Looks all = looks(station.at("slot_looks"));
    Node& timer = stove.add("timer", offset(station.at("timer")));
    timer.setOrder(timerOrder);
    timer.tag = "CookMask";  // it may hide what cooks
    CookingLook::build(stove, all).TimerHolder = timer;
    addTaps(stove, place.need<Animator>(), all.at("Idle").at(0));
    return stove;
}

Node& Builder::addPlate(Node& parent, const Json& station, const Json& plate) const {
    Node& place = addPlace(parent, plate.at("at"));
    Looks all = looks(station.at("plate_looks"));
    Node& empty = addLook(place, "empty", all.at("Idle"));
    addMoves(empty, "place");
    empty.setActive(false);
    Node& dish = place.add("Plate");
    addLook(dish, "dish", {});
    dish.attach<Animator>(movesWithLooks("plate", "dish", all), "Idle");
    dish.attach<Dustbin_Mover>();
    auto& serving = dish.attach<MoveToDestinationItem>();
    serving.DefaultPalte = empty;
    serving.NoTargetFoundAnimator = place.get<Animator>();
    makeTouchable(dish, all.at("Idle").at(0));
    lock(dish, station.value("plate_cover", file_.at("locked").at("plate")));
    return dish;
}

// ------------------------------------------------------------------ Things and dishes

void Builder::addThings(Node& parent, const std::string& station, bool behind) const {
    for (const Json& thing : file_.at("things"))
        if (thing.value("station", "") == station && thing.value("behind", false) == behind) addThing(parent, thing);
}

void Builder::addThing(Node& parent, const Json& thing) const {
    Node& place = addPlace(parent, thing.at("at"));
    Node& node = place.add(thing.at("name"));
    Node& picture = addLook(node, "look", look(thing.at("look")));
    if (thing.contains("looks"))
        picture.attach<Animator>(movesWithLooks("thing", ".", looks(thing["looks"])), thing["looks"].begin().key());
    for (const Json& part : thing.value("inside", Json::array()))
        addLook(picture, part.at("name"), look(part.at("look")), offset(part.at("at")));
    if (thing.contains("cover")) lock(picture, thing["cover"]);
    if (node.name == "Dustbin") picture.tag = node.name;
    addTaps(node, addMoves(node, "place"), look(thing.at("look")).at(0));
    if (!thing.contains("item")) return;
    node.attach<Item>(thing["item"]);
    unlockWith(node, thing["item"]);
}

CustomerFoodItem Builder::dishes() const {
    CustomerFoodItem dishes;
    for (const Json& dish : file_.at("dishes")) {
        auto items = dish.at("items").get<std::vector<std::string>>();
        dishes.allFoodItems.push_back(
            {dish.at("code"), [picture = folder_ + dish.at("picture").get<std::string>(), items](Node& node) {
                 node.attach<Picture>(picture);
                 for (auto& item : items) node.attach<Item>(item);
             }});
    }
    return dishes;
}

// ------------------------------------------------------------------ What the taps need

// The states that the taps put each station's plates into.
static std::map<NonAutoItemScript*, std::set<std::string>> statesNeeded(Node& top, const TapTable& taps) {
    std::map<NonAutoItemScript*, std::set<std::string>> needed;
    for (const TapRow& row : taps.rows)
        for (const std::string& thing : row.things) {
            Node* node = top.findBelow(thing);
            if (!node) throw std::runtime_error("there is no '" + thing + "', which is to be tapped");
            auto* station = node->above<NonAutoItemScript>();
            for (const TapStep& step : row.steps) {
                if (!station && !step.plateStates.empty())
                    throw std::runtime_error("'" + thing + "' belongs to no station with plates");
                needed[station].insert(step.plateStates.begin(), step.plateStates.end());
            }
        }
    return needed;
}

static void check(Node& top, const TapTable& taps) {
    for (auto& [station, states] : statesNeeded(top, taps)) {
        if (!station) continue;
        if (states.contains("ToppingOne") && states.contains("ToppingTwo"))
            states.insert({"ToppingOneFinal", "ToppingTwoFinal"});
        for (const std::string& state : states)
            if (!station->Plates.at(0)->has(state))
                throw std::runtime_error("the plates of '" + station->node().name + "' have no look for '" + state +
                                         "'");
    }
}

void build(Node& kitchen, int restaurant) {
    std::string path = "art/restaurant" + std::to_string(restaurant) + "/kitchen";
    auto file = Resources::json(path);
    if (!file) throw std::runtime_error("'" + path + "' is missing or damaged");
    try {
        Builder(kitchen, *file, restaurant).build();
        check(kitchen, tapsOf(restaurant));
    } catch (const std::exception& failure) { throw std::runtime_error(path + ": " + failure.what()); }
}

}  // namespace kitchen
