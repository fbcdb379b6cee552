/*
 * Turns a restaurant's kitchen file into a tree of nodes that can be played, and refuses one that
 * doesn't fit together. build() reads the file and lets a Builder add scenery, stations, loose
 * things and dishes; then the restaurant's own furnishing runs, and check() walks through all that
 * taps can do. Stations are built in the file's order, and those that share slots or plates look
 * up their host among the ones already there. What is locked starts switched off under a cover,
 * which decides at the start of the level whether it is still needed. Failures are thrown with the
 * file's path in front.
 */
#include "kitchen/kitchen_builder.h"

#include <filesystem>
#include <map>
#include <set>
#include <stdexcept>

#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "kitchen/dustbin.h"
#include "kitchen/keepsakes.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/scenery.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/cooking_look.h"
#include "kitchen/stations/heat_fryer.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/topping_station.h"
#include "kitchen/taps/tap_router.h"
#include "level/game_controller.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/ui/input.h"
#include "shell/notices/toast.h"

namespace kitchen {

// The file counts y downwards, the nodes count it upwards: [100, 50] becomes {100, -50}.
static Vec2 offset(const Json& at) { return {at.at(0).get<float>(), -at.at(1).get<float>()}; }
// Places in the file start at the upper left corner, nodes at the middle. Were the design 1000 by
// 600, [100, 50] would land at {-400, 250}.
static Vec2 placeOf(const Json& at) { return offset(at) + designSize * Vec2{-.5f, .5f}; }

static Animator& addMoves(Node& node, const char* file) {
    return node.attach<Animator>(ClipSet::load(std::string("art/kitchen/moves/") + file), "Idle");
}
static Node& addLook(Node& parent, std::string name, Look look, Vec2 at = {}) {
    Node& node = parent.add(std::move(name), at);
    node.attach<Picture>(std::move(look));
    return node;
}
// A finger reaches as far as the first picture goes, unless the file tells. An upgraded one may be larger; it reaches
// no further.
static Vec2 reachOf(const Json& told, const Look& plain) {
    if (told.contains("reach")) return {told["reach"].at(0).get<float>(), told["reach"].at(1).get<float>()};
    if (plain.empty()) throw std::runtime_error("what has no picture needs a reach: " + jsonText(told));
    return Drawing::naturalSize(plain.front());
}
// May be called again for the same node: the size is then replaced, but no second touch area is
// added. addPlate() needs this, as addTaps() may follow its own call.
static void makeTouchable(Node& node, Vec2 reach) {
    node.setSize(reach);
    if (!node.get<TouchArea>()) node.attach<TouchArea>();
}

// Lies over a thing until it is bought, and tells so: once a level, as a toast lies on the food for a moment.
class LockedCover : public Component {
  public:
    explicit LockedCover(Node& thing) : thing_(thing) {}
    // Looked at just once, so the thing must have been switched on by then if it is bought. lock()
    // has switched it off before.
    void onStart() override { node().setActive(!thing_->active()); }
    void onPress(Vec2) override {
        constexpr int sellsUpgradesFrom = 3;
        if (timeScale() == 0) return;
        invalidTap(&node());
        if (auto* place = node().parent()->get<Animator>()) place->play("ClickAnimation");
        // All covers share toldIn_. The first tap in a level finds another level's controller
        // there, or none, and puts in the current one; later taps, on whichever cover, find the
        // current one and stay silent. It is noted even if the player is below level 3 and gets no
        // toast.
        const bool isNews = std::exchange(toldIn_, GameController::instance) != GameController::instance;
        if (isNews && highestLevel() >= sellsUpgradesFrom && !AlwaysAliveScript::instance->IsBuildEvent)
            showToast("Upgrade your kitchen to cook faster and earn more.");
    }
    int startOrder() const override { return 1; }  // after all that switch on what is bought

  private:
    Ref<Node> thing_;
    static inline Ref<GameController> toldIn_;
};

// Used for a single build: it only refers to the kitchen and the file, so both must outlive it.
// What it leaves behind for later may not point back to it.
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
        // The order counts: a station that borrows or shares finds its host only if that one is
        // already built.
        for (const Json& station : file_.at("stations")) addStation(stations, station);
        addThings(stations, "", false);
        addKeepsakes(top_, stations, folder_);
        top_.attach<InputManager>();
        auto& anchor = top_.attach<Food_Container_For_Hint>();
        anchor.FoodItemScriptable = dishes();
        // Looked up by name below the top, so this comes after the stations and things that may
        // bear these names.
        for (const std::string& name : file_.value("positions", std::vector<std::string>{}))
            anchor.ObjectPositions.push_back(top_.findBelow(name));
    }

  private:
    // The path is tidied, so that "../shared/pan" in folder "art/restaurant2/" becomes
    // "art/shared/pan". One picture then has one spelling, which itemOfPlate() relies on when it
    // compares looks.
    Look look(const Json& sprites) const {
        Look look;
        for (const Json& sprite : sprites)
            look.push_back(std::filesystem::path(folder_ + sprite.get<std::string>()).lexically_normal().string());
        return look;
    }
    // An item that belongs to no node is made just to read the player's level from it, since looks
    // are chosen before the real item is attached.
    static int levelOf(const std::string& item) {
        Item owned(item);
        owned.InitializePriceAndUpgrades();
        return owned.currentStatus;
    }
    // What belongs to an item looks as good as the player has made it.
    Look look(const Json& sprites, const std::string& item) const { return lookAt(levelOf(item), look(sprites)); }
    // One key can name several states, which then all get the same look. A state named by two keys
    // keeps the look that is read last.
    Looks looks(const Json& byState, const std::string& item) const {
        Looks looks;
        for (auto& [states, sprites] : byState.items())
            for (const std::string& state : States(states)) looks[state] = look(sprites, item);
        return looks;
    }
    // A kitchen can also be built without a running level; then nothing is for sale. The empty
    // list is static because a reference to it is returned.
    static const std::vector<ItemMaster>& itemsForSale() {
        static const std::vector<ItemMaster> none;
        return GameController::instance ? GameController::instance->ItemsData : none;
    }
    // What lies below a station's plates is all that is seen of them where they have no look of their own.
    std::string itemOfStation(const Json& thing) const {
        for (const Json& station : file_.at("stations")) {
            if (station.at("name") != thing.value("station", "")) continue;
            // For example, a thing behind the plates of a station whose "Idle" plate look is []
            // follows the "plate_item"; with any picture in that look it follows the station's
            // "item".
            const bool holdsPlates = thing.value("behind", false) && station.contains("plate_item") &&
                                     station.at("plate_looks").at("Idle").empty();
            return station.at(holdsPlates ? "plate_item" : "item");
        }
        return {};
    }
    // A machine's plates and glasses go by the food with which the upgrade screen shows them.
    std::string itemOfPlate(const Json& station, const Json& ownLooks) const {
        // The plate's own full look counts before the station's. If an item for sale is shown with
        // just these pictures, its level decides; otherwise it is the "plate_item", and failing
        // that the station's "item". An empty look is never compared, or it would match any item
        // without pictures.
        const Json full = ownLooks.value("ItemInPlate", station.at("plate_looks").value("ItemInPlate", Json::array()));
        for (const ItemMaster& item : itemsForSale())
            if (!full.empty() && item.ItemUpgradeSprite == look(full)) return item.ItemID;
        return station.value("plate_item", station.at("item").get<std::string>());
    }

    // Gives way to a tap, whatever stands there.
    Node& addPlace(Node& parent, const Json& at) const {
        // The thing, its cover and the empty plate are put into this node, so it can move them
        // together while each keeps its own animator and position.
        Node& place = parent.add("place", placeOf(at));
        addMoves(place, "place");
        return place;
    }
    // The cover becomes a neighbour of the thing, not its child, since the thing is switched off
    // and would hide it too. With an empty list of pictures the cover can't be seen or touched,
    // which is how stations that share a place avoid a second one.
    void lock(Node& thing, const Json& cover) const {
        Node& lying = addLook(*thing.parent(), "cover", look(cover));
        lying.attach<LockedCover>(thing);
        if (!cover.empty()) makeTouchable(lying, Drawing::naturalSize(look(cover).front()));
        thing.setActive(false);
    }
    // Only what the restaurant's taps know can be tapped.
    void addTaps(Node& thing, Animator& effect, Vec2 reach) const {
        // The node's name decides, so a renamed thing in the file loses its taps unless the tap
        // table is changed as well.
        if (!tapsOf(restaurant_).find(thing.name)) return;
        attachRouter(thing, restaurant_).CommanClickAnimator = effect;
        makeTouchable(thing, reach);
    }

    void addStation(Node& parent, const Json& station) const;
    void fillManual(Node& node, const Json& station) const;
    void fillMachine(Node& node, const Json& station) const;
    void fillPlates(Node& node, const Json& station) const;
    void fillFryer(Node& node, const Json& station) const;
    template <class Kind>
    Kind& earlier(const Json& name) const;
    std::vector<Ref<Node>> addStoves(Node& parent, StoveStation& script, const Json& station) const;
    std::vector<Ref<Node>> addPlates(Node& parent, Station& script, const Json& station) const;
    void addParts(Node& parent, const Json& whole) const;
    void addRosettes(Node& stove, const Json& station, Vec2 reach) const;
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
// Sounds are optional: without an entry the list is empty, and sound() below gives an empty name.
static Clips sounds(const Json& station, const char* when) {
    return station.value("sounds", Json::object()).value(when, Clips{});
}
static std::string sound(const Json& station, const char* when) {
    Clips clips = sounds(station, when);
    return clips.empty() ? "" : clips.front();
}

// The sparkle stays switched off here and is handed to the unlocker, which is told the item it
// belongs to.
static void unlockWith(Node& node, const std::string& item, Vec2 middle = {}) {
    Node& sparkle = node.add("sparkle", middle);
    sparkle.attach<Particles>("new_thing");
    sparkle.setActive(false);
    node.attach<UnlockerScript>(item).FirstTimeUnlockParticle = sparkle;
}

// Picks the filling method by "kind", then sets what all kinds have in common. Each of these
// methods must attach a Station, which is needed afterwards.
void Builder::addStation(Node& parent, const Json& station) const {
    static const std::map<std::string, void (Builder::*)(Node&, const Json&) const> kinds{
        {"manual", &Builder::fillManual},
        {"machine", &Builder::fillMachine},
        {"plates", &Builder::fillPlates},
        {"fryer", &Builder::fillFryer}};
    auto fill = kinds.find(station.at("kind"));
    if (fill == kinds.end()) throw std::runtime_error("no station is of the kind " + jsonText(station.at("kind")));
    Node& node = parent.add(station.at("name"));
    // Things behind the station are added before its stoves and plates, the others after them, so
    // that the order in the tree matches what lies over what.
    addThings(node, node.name, true);
    (this->*fill->second)(node, station);
    addThings(node, node.name, false);

    // Searched for only now, because the bar may be a part of a thing that was added last. It
    // works with the kind "fryer" alone, whose controller is needed here.
    if (station.contains("heat_bar")) {
        Node* bar = node.findBelow(station["heat_bar"].get<std::string>());
        if (!bar) throw std::runtime_error("there is no heat bar " + jsonText(station["heat_bar"]));
        node.need<NonAutoFryerController>().FryerProcessBar = bar->need<Picture>();
    }
    auto& script = node.need<Station>();
    script.RawItemCode = station.value("raw_code", "");
    script.MainItemInPlateSound = sounds(station, "plate");
    script.Topping1Sound = sounds(station, "topping1");
    script.Topping2Sound = sounds(station, "topping2");
    script.Topping3Sound = sounds(station, "topping3");
    // The sparkle goes to the first slot, or to the first plate if the station has no slots.
    const Json& first = station.at(station.contains("slots") ? "slots" : "plates").at(0);
    unlockWith(node, station.at("item"), placeOf(first.at("at")));
}

// Only what is already below "Stations" is found, so the host must come first in the file and be
// of the kind asked for.
template <class Kind>
Kind& Builder::earlier(const Json& name) const {
    Node* node = top_.find("Stations/" + name.get<std::string>());
    if (!node) throw std::runtime_error("no station " + jsonText(name) + " stands before the one that shares with it");
    return node->need<Kind>();
}

// The later ones stand on the places of the first, which has them to begin with.
static void share(Plates first, Plates later) {
    // Place i of one station belongs to place i of the other, so the numbers must be equal.
    if (first.size() != later.size()) throw std::runtime_error("stations that share places have not as many of them");
    for (size_t i = 0; i < first.size(); ++i) {
        Node& host = first[i]->node();
        if (!host.get<SharedPlace>()) host.attach<SharedPlace>();
        // A copy, because the loop below adds to the host's own list as well. Say B and then C
        // share with A: after B, A knows B and B knows A. For C the list is B, A; both get C
        // added, and C gets B and A. So everyone at a place knows all the others, but not itself.
        std::vector<Ref<Animator>> all = host.need<SharedPlace>().others;
        all.push_back(first[i]);
        for (auto& other : all) other->node().need<SharedPlace>().others.push_back(later[i]);
        later[i]->node().attach<SharedPlace>().others = all;
        claim(*first[i]);
    }
}

// The returned nodes, the station's Fryers and its TimerHolder run in step: the same index means
// the same stove. The timer is found by the name that addSlot() gives it.
std::vector<Ref<Node>> Builder::addStoves(Node& parent, StoveStation& script, const Json& station) const {
    const bool guest = station.contains("shares_slots");
    std::vector<Ref<Node>> stoves;
    for (const Json& slot : station.at("slots")) {
        Node& stove = addSlot(parent, station, slot);
        stoves.push_back(stove);
        script.Fryers.push_back(stove.get<Animator>());
        script.TimerHolder.push_back(stove.find("timer"));
        auto& mover = stove.attach<Dustbin_Mover>();
        mover.isTrowingOnlyItem = true;
        mover.DustbinObject = stove.need<CookingLook>().food;
        mover.Clock = stove.find("timer");
        // A guest stands where its host already has a cover, so its own stays empty. Otherwise a
        // slot's own cover goes before the common one, which the file must have in either case.
        lock(stove, guest ? Json::array() : slot.value("cover", file_.at("locked").at("slot")));
    }
    // Only after the loop, since share() compares the full lists.
    if (guest) share(earlier<StoveStation>(station["shares_slots"]).Fryers, script.Fryers);
    script.FryerSound = sounds(station, "cook");
    return stoves;
}

// Returns those that are its own.
std::vector<Ref<Node>> Builder::addPlates(Node& parent, Station& script, const Json& station) const {
    std::vector<Ref<Node>> own;
    // With "plates_of" the very same plates are used by both stations, and the empty result keeps
    // them from being unlocked a second time. With "shares_plate_places" the station has plates of
    // its own, which merely stand on the same places.
    if (station.contains("plates_of")) {
        script.Plates = earlier<Station>(station["plates_of"]).Plates;
        return own;
    }
    for (const Json& plate : station.at("plates")) {
        own.push_back(addPlate(parent, station, plate));
        script.Plates.push_back(own.back()->get<Animator>());
    }
    if (station.contains("shares_plate_places"))
        share(earlier<Station>(station["shares_plate_places"]).Plates, script.Plates);
    return own;
}

void Builder::fillManual(Node& node, const Json& station) const {
    auto& script = node.attach<NonAutoItemScript>();
    // A finger on a stove's front shall not reach the plate before it, whose picture leaves room for a high dish.
    Node &plates = node.add("plates"), &slots = node.add("slots");
    // Stoves and plates are upgraded separately, so each group's node carries its own item.
    // Borrowed plates have theirs at the station they come from.
    script.CookingMachineData = slots.attach<Item>(station.at("item"));
    if (!station.contains("plates_of")) script.CookingPlatesData = plates.attach<Item>(station.at("plate_item"));
    script.FryerForUnlock = addStoves(slots, script, station);
    script.PlatesForUnlock = addPlates(plates, script, station);
    script.IsNoBurn = station.value("never_burns", false);
    script.ExtraServeSound = sound(station, "serve");
}

void Builder::fillPlates(Node& node, const Json& station) const {
    auto& script = node.attach<OnlyToppingScript>();
    Node& plates = node.add("plates");
    // Without stoves the station's "item" is that of the plates, where other kinds have a
    // "plate_item".
    script.ToppingPlateData = plates.attach<Item>(station.at("item"));
    script.PlatesForUnLock = addPlates(plates, script, station);
}

void Builder::fillFryer(Node& node, const Json& station) const {
    auto& script = node.attach<NonAutoFryerController>();
    Node &plates = node.add("plates"), &slots = node.add("slots");
    script.FryerItemData = slots.attach<Item>(station.at("item"));
    script.PlateItemData = plates.attach<Item>(station.at("plate_item"));
    script.FryerUnlocked = addStoves(slots, script, station);
    auto own = addPlates(plates, script, station);
    // Neighbouring plates of the same name form one group to be unlocked. Names A, A, B give two
    // groups, the first with two plates; A, B, A give three, since only the plate before is
    // compared. Plates without names count as equal.
    for (size_t i = 0; i < own.size(); ++i) {
        const Json& plate = station.at("plates").at(i);
        if (i == 0 || plate.value("name", "") != station["plates"][i - 1].value("name", ""))
            script.PlateForUnlock.emplace_back();
        script.PlateForUnlock.back().Plates.push_back(own[i]);
    }
    // The heat bar decides between two ways of working. With it the food is plated by itself and
    // the fryer is reset through FryerFunction; without it the stoves get the plus sign below.
    script.IsAutoPlattingOn = station.contains("heat_bar");
    script.CheckmakingStapes = !script.IsAutoPlattingOn;
    if (script.IsAutoPlattingOn) {
        script.FryerFunction.add([&script] { script.ResatFryer(); });
        return;
    }
    // The plus sign is shown just in the state "Making1" and hidden in others. Stoves without such
    // a part are left alone. The handle to the stove is copied into the callback, which outlasts
    // this loop.
    for (auto& stove : script.Fryers)
        stove->node().attach<ItemReadyScript>()._ItemReadyScript.add([stove] {
            if (Node* plus = stove->node().find("PluesIcone")) plus->setActive(stove->in("Making1"));
        });
}

void Builder::fillMachine(Node& node, const Json& station) const {
    auto& machine = node.attach<AutoMachine>();
    node.attach<Item>(station.at("item"));
    machine.Machine = node;
    // A machine works in one slot, the first; further ones in the file are not read.
    Node& working = addSlot(node, station, station.at("slots").at(0));
    machine.MachineAnim = working.get<Animator>();
    machine.ParentAnim = working.parent()->get<Animator>();
    machine.TimerHolder = working.find("timer");
    machine.PlatesForUnlock = addPlates(node, machine, station);
    machine.IsDusbinMove = true;  // what has the wrong topping
    machine.ItemServeCode = station.at("raw_code");
    // Here the state needs a key of its own: a key that names it together with others isn't found.
    // The same goes for "Idle" where a reach is taken from it.
    machine.IsPlateAnimation = station.at("plate_looks").contains("ItemMakingInPlate");
    machine.isAutoStart = station.value("starts_itself", false);
    if (machine.isAutoStart) machine.MachineType = AutoMachine::AutoMachineType::AutoServeMachine;
    machine.MachineMakingSound = sound(station, "making");
    machine.ItemInPlateSound = sound(station, "plate");
    machine.ExtraServeSound = sound(station, "serve");
    if (!station.value("serves_in_turn", false)) return;
    machine.allowSequentialServing = true;
    // The station's node itself becomes touchable, in the size of the machine's plain picture. As
    // the node doesn't stand where the machine does, the area is shifted to the machine's place.
    node.attach<TouchArea>(Drawing::naturalSize(look(station.at("slot_looks").at("Idle")).at(0)),
                           working.parent()->position());
}

Node& Builder::addSlot(Node& parent, const Json& station, const Json& slot) const {
    Node& place = addPlace(parent, slot.at("at"));
    Node& stove = place.add(slot.at("name"));
    Looks all = looks(station.at("slot_looks"), station.at("item"));
    const Vec2 reach = reachOf(station, look(station.at("slot_looks").at("Idle")));
    // Measured from the stove's middle: with a reach 100 high the lower edge is at -50 and the
    // timer at -34.
    const Vec2 onFront{0, 16 - reach.y / 2};  // as high as a small clock's radius
    Node& timer = stove.add("timer", station.contains("timer") ? offset(station["timer"]) : onFront);
    timer.setOrder(timerOrder);
    timer.tag = "CookMask";  // it may hide what cooks
    // Needs the timer's node, so that is added first.
    CookingLook::build(stove, all).TimerHolder = timer;
    addParts(stove, station);
    addRosettes(stove, station, reach);
    addTaps(stove, place.need<Animator>(), reach);
    return stove;
}

Node& Builder::addPlate(Node& parent, const Json& station, const Json& plate) const {
    Node& place = addPlace(parent, plate.at("at"));
    const Json ownLooks = plate.value("looks", Json::object());
    const std::string item = itemOfPlate(station, ownLooks);
    Looks all = looks(station.at("plate_looks"), item);
    // State by state: a plate that tells only its own "ItemInPlate" keeps the station's looks for
    // the rest.
    for (auto& [state, own] : looks(ownLooks, item)) all[state] = own;
    // Taken from the look of the empty plate. If that has no picture, as where a thing below
    // stands for it, the plate must tell its "reach" or the build fails.
    const Vec2 reach =
        reachOf(plate, look(ownLooks.value("Idle", station["plate_looks"].value("Idle", Json::array()))));
    Node& empty = addLook(place, "empty", all.at("Idle"));
    addMoves(empty, "place");
    empty.setActive(false);
    Node& dish = place.add(plate.value("name", "Plate"));
    addLook(dish, "dish", {});
    // The states change the picture of the child "dish", so its name must be the same in both
    // lines.
    dish.attach<Animator>(movesWithLooks("plate", "dish", all), "Idle");
    // A plate that only holds food can be neither served nor thrown away. It gets a touch area
    // just if addTaps() knows its name.
    if (!station.value("holds", false)) {
        dish.attach<Dustbin_Mover>();
        auto& serving = dish.attach<MoveToDestinationItem>();
        serving.DefaultPalte = empty;
        serving.NoTargetFoundAnimator = place.get<Animator>();
        makeTouchable(dish, reach);
    }
    addTaps(dish, place.need<Animator>(), reach);
    bool guest = station.contains("shares_plate_places");
    lock(dish, guest ? Json::array() : station.value("plate_cover", file_.at("locked").at("plate")));
    return dish;
}

// ------------------------------------------------------------------ Things and dishes

void Builder::addThings(Node& parent, const std::string& station, bool behind) const {
    // Each thing is added by exactly one call: its "station" and "behind" must both match, and
    // things without a station come last, from build().
    for (const Json& thing : file_.at("things"))
        if (thing.value("station", "") == station && thing.value("behind", false) == behind) addThing(parent, thing);
}

void Builder::addParts(Node& parent, const Json& whole) const {
    static const std::map<std::string, Picture::Fill> fills{
        {"right", Picture::Fill::right}, {"up", Picture::Fill::up}, {"pie", Picture::Fill::pie}};
    for (const Json& part : whole.value("inside", Json::array())) {
        // Measured from the parent's middle, not from the corner of the kitchen.
        Node& node = addLook(parent, part.at("name"), look(part.at("look")), offset(part.at("at")));
        node.setActive(!part.value("hidden", false));
        if (!part.contains("fills")) continue;
        node.need<Picture>().fill = fills.at(part["fills"]);
        // Starts empty; whatever shows the progress raises it later.
        node.need<Picture>().setFillAmount(0);
    }
}

// Side by side on the stove's lower edge, from the right. When all that it cooks is at its best, the restaurant's
// ornament takes their place.
void Builder::addRosettes(Node& stove, const Json& station, Vec2 reach) const {
    Look prizes;
    for (const ItemMaster& food : itemsForSale())
        if (station.at("name") == food.RosetteAt) prizes.push_back(rosetteFor(levelOf(food.ItemID)));
    // Compared are the rosettes themselves: if all are the one for level 2, a single ornament
    // replaces them. Without any food here there is no ornament either.
    if (!prizes.empty() && std::ranges::count(prizes, rosetteFor(2)) == std::ssize(prizes))
        prizes = {folder_ + "ornament"};
    // For a reach of 100 by 80 the first is at {36, -26} and the next at {8, -26}. Food without a
    // rosette still takes its step of 28, so its spot stays bare.
    Vec2 at{reach.x / 2 - 14, 14 - reach.y / 2};
    for (const std::string& prize : prizes) {
        if (!prize.empty()) addLook(stove, "rosette", {prize}, at);
        at.x -= 28;
    }
}

void Builder::addThing(Node& parent, const Json& thing) const {
    Node& place = addPlace(parent, thing.at("at"));
    Node& node = place.add(thing.at("name"));
    // A thing without an item of its own looks as upgraded as its station, but isn't unlocked by
    // itself: that needs its own "item", as the end of this method shows.
    const std::string item = thing.value("item", ""), upgraded = item.empty() ? itemOfStation(thing) : item;
    Node& picture = addLook(node, "look", look(thing.at("look"), upgraded));
    if (thing.contains("looks")) {
        Looks all = looks(thing["looks"], upgraded);
        std::string moves = thing.contains("moves") ? folder_ + thing["moves"].get<std::string>() : "thing";
        // The dot means that the looks change the picture on this very node. Where no state is
        // called "Idle", the first key is the one to start with.
        picture.attach<Animator>(movesWithLooks(moves, ".", all),
                                 all.contains("Idle") ? "Idle" : thing["looks"].begin().key());
    }
    addParts(picture, thing);
    if (thing.contains("cover")) lock(picture, thing["cover"]);
    if (node.name == "Dustbin") {
        // The tag goes on the picture and not on the node around it, because ThrowInDustbin looks
        // for the lid's animator on the tagged node.
        picture.tag = node.name;
        makeTouchable(node, {80, 84});  // without its open lid, which would keep a finger from the plates behind
        node.attach<TappedBin>();
    }
    // The node gets moves of its own besides those of its place. A cover on the picture is a child
    // of this node and plays its click here.
    addTaps(node, addMoves(node, "place"), reachOf(thing, look(thing.at("look"))));
    if (item.empty()) return;
    node.attach<Item>(item);
    unlockWith(node, item);
}

// Each dish comes with a function that dresses a node as that dish. Picture and items are copied
// into it, since it is called when the Builder is gone.
CustomerFoodItem Builder::dishes() const {
    CustomerFoodItem dishes;
    for (const Json& dish : file_.at("dishes")) {
        auto items = dish.at("items").get<std::vector<std::string>>();
        dishes.allFoodItems.push_back({dish.at("code"),
                                       [picture = folder_ + dish.at("picture").get<std::string>(), items](Node& node) {
                                           node.attach<Picture>(picture);
                                           for (auto& item : items) node.attach<Item>(item);
                                       },
                                       items});
    }
    return dishes;
}

// ------------------------------------------------------------------ What the taps need

// Every state that taps can bring a plate or stove into has a look. Returns the codes that can be served from it.
static std::set<std::string> follow(const Animator& place, const Deeds& deeds, std::set<std::string>& faults) {
    // A place begins as "Idle", and whatever can be reached from there is gathered step by step.
    std::set<std::string> states{"Idle"}, codes;
    // Goes over the deeds until a round finds no new state. If the first round raises the number
    // from 1 to 3, the second starts because 1 < 3; if it adds nothing, 3 < 3 ends the loop. Thus
    // the order of the deeds doesn't matter.
    for (size_t known = 0; std::exchange(known, states.size()) < states.size();)
        for (const Deed& deed : deeds) {
            if (!contains(deed.onto, place)) continue;
            for (const Way& way : deed.ways) {
                if (std::ranges::none_of(way.from, [&](auto& state) { return states.contains(state); })) continue;
                // A missing look is noted and the state followed all the same, so that one run
                // tells all faults. Being a set, it keeps a fault once, however many rounds meet
                // it.
                if (!place.has(way.to))
                    faults.insert("'" + place.node().name + "' of '" + place.node().above<Station>()->node().name +
                                  "' has no look for '" + way.to + "'");
                states.insert(way.to);
                // Only what can be served counts; a code that comes about on a stove or a holding
                // plate makes no dish.
                if (place.node().get<MoveToDestinationItem>()) codes.insert(way.code);
            }
        }
    return codes;
}

// Gathers all faults before it throws, so the file can be put right in one go: things to be tapped
// that don't exist, states without looks, dishes that no taps lead to.
static void check(Node& top, const TapTable& taps) {
    std::set<std::string> faults;
    for (const TapRow& row : taps.rows)
        for (const std::string& thing : row.things)
            if (!top.findBelow(thing)) faults.insert("there is no '" + thing + "', which is to be tapped");
    const Deeds deeds = deedsIn(top);
    std::set<const Animator*> places;
    // The first place of a deed stands for the others, which aren't followed themselves unless
    // another deed begins with them.
    for (const Deed& deed : deeds)
        if (!deed.onto.empty()) places.insert(deed.onto.front().get());
    std::set<std::string> codes;
    for (const Animator* place : places) codes.merge(follow(*place, deeds, faults));
    for (const FoodItem& dish : top.need<Food_Container_For_Hint>().FoodItemScriptable.allFoodItems)
        if (!codes.contains(dish.ItemCode)) faults.insert("no taps make the dish '" + dish.ItemCode + "'");
    std::string all;
    for (const std::string& fault : faults) all += (all.empty() ? "" : "; ") + fault;
    if (!all.empty()) throw std::runtime_error(all);
}

void build(Node& kitchen, int restaurant) {
    std::string path = "art/restaurant" + std::to_string(restaurant) + "/kitchen";
    auto file = Resources::json(path);
    if (!file) throw std::runtime_error("'" + path + "' is missing or damaged");
    try {
        Builder(kitchen, *file, restaurant).build();
        // Furnishing is optional and comes before the check, since the tap table may name things
        // that are only added by it.
        if (auto& furnish = tapsOf(restaurant).furnish) furnish(kitchen);
        check(kitchen, tapsOf(restaurant));
    } catch (const std::exception& failure) { throw std::runtime_error(path + ": " + failure.what()); }
}

}  // namespace kitchen
