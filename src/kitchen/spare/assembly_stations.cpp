/*
 * Leads two stations through their recipes by the states of their animators: what a stove or plate
 * holds is read from the state it plays. fry() starts the first idle stove, lead() moves the first
 * plate in one state on to the next, and both return false if there is none, so that the caller
 * can refuse the tap. Fryers go with TimerHolders, and Plates with MovingObject, by equal index. A
 * dish's code is the name of its moving object, and the pictures are chosen by it.
 */
#include "kitchen/spare/assembly_stations.h"

#include <algorithm>
#include <map>

#include "core/state/progress.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/spare/calls.h"
#include "kitchen/spare/effects.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/station.h"
#include "level/game_controller.h"

// The values are indexes into the kitchen's ObjectPositions: eggs looks up entry 3. An index
// beyond the list throws, so these numbers must change together with that list.
enum Position { eggBread = 2, eggs = 3, tomatoes = 4, buns = 7, chillies = 10, chutney = 11, vadas = 12 };
static Node& thingAt(Position position) { return *GetGameObjectAt(*Food_Container_For_Hint::instance, position); }

static void refuse(Node& tapped) {
    kitchen::invalidTap(&tapped);
    kitchen::play("CommonTap");
}

// ------------------------------------------------------------------ What both do

void AssemblyStation::switchOffUnbought(bool platesWithParents) {
    // Starts at 1, so the first plate and stove stay on. With a TotalServing of 2, index 2 alone
    // is switched off. Plates and stoves are counted apart, by their own holders.
    for (int i = 1; i < 3; ++i) {
        Node& plate = Plates[size_t(i)]->node();
        if (i >= PlatesHolder->need<Item>().TotalServing)
            (platesWithParents ? *plate.parent() : plate).setActive(false);
        if (i >= StovesHolder->need<Item>().TotalServing) Fryers[size_t(i)]->node().setActive(false);
    }
}

void AssemblyStation::SpawnTimer(Node& holder) {
    // A holder has room for one timer, so the old one goes first.
    if (holder.childCount() > 0) holder.child(0).destroy();
    if (auto* timer = CookTimerScript::Spawn(holder, StovesHolder->get<Item>())) Timer = timer->node();
}

bool AssemblyStation::fry(std::string_view state) {
    Animator* fryer = kitchen::firstIn(Fryers, "Idle");
    if (!fryer) return false;
    // The stove's place in Fryers picks its timer holder: if the second stove is the first idle
    // one, its timer goes to TimerHolders[1].
    SpawnTimer(*TimerHolders[size_t(std::ranges::find(Fryers, fryer) - Fryers.begin())]);
    fryer->play(state);
    // Set either way, so that a stove that once ran at 500 returns to normal speed when the
    // booster is off.
    fryer->speed = GameController::instance->InstaCookBooster ? 500 : 1;
    return true;
}

bool AssemblyStation::lead(std::string_view from, std::string_view to, std::string_view code, const char* sound) {
    Animator* plate = kitchen::firstIn(Plates, from);
    if (!plate) return false;
    if (sound) kitchen::play(sound);
    plate->play(to);
    // A base passes no code and leaves the name as it was; a dish gets its new name at once.
    if (!code.empty()) MovingObject[size_t(std::ranges::find(Plates, plate) - Plates.begin())]->name = code;
    return true;
}

void AssemblyStation::EnableMovingObjectImage(Node& dish) const {
    const auto dishes = codes();
    // A name that is no code of this station leaves the pictures alone. Otherwise the order of
    // codes() must match that of the children: for "01" at the egg station, child 0 goes off and
    // child 1 on.
    if (std::ranges::find(dishes, dish.name) == dishes.end()) return;
    for (size_t i = 0; i < dishes.size(); ++i) dish.child(int(i)).setActive(dishes[i] == dish.name);
}

void AssemblyStation::DisableMovingObject(Node& dish) {
    for (int i = 0; i < std::min(3, dish.childCount()); ++i) dish.child(i).setActive(false);
}

void AssemblyStation::RemoveDishItemsToDustbin(Node& dish) const {
    // Brings the picture in line with the name first, so that the dish is thrown as what it is.
    EnableMovingObjectImage(dish);
    kitchen::throwAway(dish);
}

bool AssemblyStation::throwIfBurnt(Node& food) {
    auto* timer = food.parent()->below<CookTimerScript>();
    // The timer is sought below the food's parent, so both must share a stove. Food that is not
    // burnt stays where it is.
    return timer && timer->IsBurned && kitchen::throwAway(food);
}

// ------------------------------------------------------------------ Egg toast

void eggfryScript::onStart() {
    // A locked station is shrunk to nothing instead of switched off. The unlocking level itself
    // already counts as unlocked.
    bool unlocked = highestLevel() >= PlatesHolder->need<Item>().MinimumLevelToUnlock;
    node().setScale(unlocked ? 1 : 0);
    switchOffUnbought(true);
}

void eggfryScript::Add_Egg_In_Fryer() {
    kitchen::play("CommonTap");
    if (!fry("eggdrop")) return refuse(thingAt(eggs));
    after(.6f, [] { kitchen::play("MumbaiEggFry1"); });
}

void eggfryScript::AddBread_In_Dish() {
    kitchen::play("CommonTap");
    if (!lead("Idle", "AddBread_In_Plate")) kitchen::invalidTap(&thingAt(eggBread));
}

// The kitchen's clip takes the timer away when the egg is done.
void eggfryScript::Add_EggOmlet_In_Bread(Node& egg) {
    TempFryer = egg.parent();
    if (TempFryer->below<CookTimerScript>()) return refuse(egg);
    // The stove becomes idle once a plate has taken the egg. Without a plate of bread the egg
    // stays and can be tapped again.
    if (lead("AddBread_In_Plate", "AddEggMasala_In_Plate", "0", "Pick1")) TempFryer->above<Animator>()->play("Idle");
}

void eggfryScript::AddTomato_In_OmletToast() {
    if (!lead("AddEggMasala_In_Plate", "AddTomatosInEgg", "01", "ExtraItemAdd")) refuse(thingAt(tomatoes).child(0));
}

void eggfryScript::RemoveOmletToDustbin(Node& omelette) {
    if (!throwIfBurnt(omelette)) return;
    if (auto* smoke = omelette.below<BurnedSmoke>()) smoke->node().setActive(false);
}

// ------------------------------------------------------------------ Vada pav

void VadapavScript::onStart() { switchOffUnbought(false); }

void VadapavScript::AddVada_In_Fryer() {
    fry("VadaFry") ? kitchen::play("PunjabBhaturaFry1") : kitchen::invalidTap(&thingAt(vadas));
}

void VadapavScript::AddBread_In_Dish() {
    if (!lead("Idle", "VadaAnimInDish")) kitchen::invalidTap(&thingAt(buns));
}

void VadapavScript::Add_Vada_In_Vadapav(Node& vada) {
    // Done is the stretch between cooked and burnt: the timer has moved on to Burn, but IsBurned
    // is not yet set.
    auto isDone = [](const CookTimerScript* timer) {
        return timer && timer->CookState == CookTimerScript::Burn && !timer->IsBurned;
    };
    TempFryer = vada.parent();
    auto* timer = TempFryer->below<CookTimerScript>();
    // The timer must be asked first, since lead() already changes the plate: a raw vada would
    // otherwise fill a bun.
    if (isDone(timer) && lead("VadaAnimInDish", "AddVada_In_Pav", "1", "Pick2")) {
        TempFryer->need<Animator>().play("Idle");
        timer->node().destroy();
    } else if (isDone(node().below<CookTimerScript>())) {
        kitchen::invalidTap(&vada);
    }
}

void VadapavScript::AddChatni_In_Vada() {
    if (!lead("AddVada_In_Pav", "Chatni_In_Vada", "11", "CreamAdd")) refuse(thingAt(chutney).child(0));
}

void VadapavScript::AddChilli_In_Vada() {
    if (!lead("Chatni_In_Vada", "Mirchi_In_Vada", "12", "ExtraItemAdd")) refuse(thingAt(chillies));
}

// ------------------------------------------------------------------ A plate's name

Routine ServeFixInMumbaiTruck::watch() {
    static const std::map<std::string, const char*> egg{{"AddEggMasala_In_Plate", "0"}, {"AddTomatosInEgg", "01"}},
        vada{{"AddVada_In_Pav", "1"}, {"Chatni_In_Vada", "11"}, {"Mirchi_In_Vada", "12"}};
    auto& codes = IsVadapav ? vada : egg;
    co_await seconds(1);
    for (;;) {
        // States without a code, such as "Idle", leave the last name standing. "Chatni_In_Vada"
        // gives "11", the same code that lead() writes, so the two tables have to agree.
        if (auto code = codes.find(MyAnimator->state()); code != codes.end()) TargetObjectToRename->name = code->second;
        co_await seconds(.4f);
    }
}
