/*
 * Cooks, serves and tops dosa and idli and fills coconut glasses, one handler for each press. The
 * animators hold the state: a handler looks for the first stove or plate in a named state and
 * plays the clip that leads to the next one. startCooking, serve and add carry the shared steps,
 * and the handlers supply the clip names, codes and sounds. A dish's code is written as the name
 * of the node that lies at its plate's position.
 */
#include "restaurants/spare/south_india.h"

#include <algorithm>

#include "kitchen/kitchen_items.h"
#include "kitchen/stations/station.h"
#include "level/game_controller.h"

using Three = SouthIndiaMain::Three;
using Dishes = std::array<Ref<Node>, 3>;

// The grandparent of each group carries its item.
void SouthIndiaMain::onStart() {
    // One item speaks for a whole group: only the first thing's grandparent is asked, so all three
    // must hang under the same one.
    for (const Three* group : {&coconutWater, &dosaPan, &dosaPlate, &idliSteamer, &idliPlate}) {
        std::array<Ref<Node>, 3> things;
        std::ranges::transform(*group, things.begin(), [](auto& animator) { return Ref(animator->node()); });
        kitchen::switchOn(things, things[0]->parent()->parent()->need<Item>().TotalServing);
    }
}

static void refuse(Animator& tapped) {
    kitchen::invalidTap(&tapped.node());
    kitchen::play("CommonTap");
}

// ------------------------------------------------------------------ Cooking

static void startCooking(Animator& batter, const char* stir, const Three& stoves, const char* cooking,
                         const char* sound) {
    // The batter moves before a stove is sought, so a refused press shows the stir too.
    batter.play(stir);
    Animator* stove = kitchen::firstIn(stoves, "Idle");
    if (!stove) return refuse(batter);
    stove->play(cooking);
    kitchen::play(sound);
    kitchen::play("CommonTap");
}

static Animator* serve(Animator& stove, const char* cooked, const Three& plates, const char* onPlate,
                       const Dishes& dishes, const char* code) {
    // The stove's place answers every press, even while the food is still raw.
    if (auto* place = stove.node().parent()->get<Animator>()) place->play("ClickAnimation");
    if (!stove.in(cooked) && !stove.in("GoingToBurn")) return nullptr;
    Animator* plate = kitchen::firstIn(plates, "Idle");
    // With no free plate the stove has not been touched yet, so the food stays on it and can be
    // served later.
    if (!plate) return refuse(stove), nullptr;
    plate->play(onPlate);
    stove.play("Idle");
    // Plates and dishes run in parallel: the second plate is at index 1, so dishes[1] takes the
    // code.
    dishes[std::ranges::find(plates, plate) - plates.begin()]->name = code;
    return plate;
}

void SouthIndiaMain::CoconutStorage() {
    coconutStorage->play("CoconutStorage");
    CoconutTimer->setActive(true);
    bool fast = GameController::instance && GameController::instance->InstaCookBooster, started = false;
    for (auto& glass : coconutWater) {
        // One press fills every idle glass; it is refused only when none was idle.
        if (!glass->in("Idle")) continue;
        glass->play("MakingCoconut");
        // The speed is set both ways, or a glass once filled with the booster would keep its 150.
        glass->speed = fast ? 150 : 1;
        started = true;
    }
    started ? kitchen::play("CommonTap") : refuse(*coconutStorage);
}

void SouthIndiaMain::DosaKhira() { startCooking(*dosaKhira, "DosaKhira", dosaPan, "CookingDosa", "GujaratDabeliFry1"); }
void SouthIndiaMain::IdliKhira() {
    startCooking(*idliKhira, "IdliKhira", idliSteamer, "StartIdliSteamer", "MumbaiHalwaBoil1");
}
void SouthIndiaMain::DosaPan(Animator& pan) {
    if (!serve(pan, "CookedDosa", dosaPlate, "DosaOnPlate", dosa, "0")) return;
    kitchen::stop("GujaratDabeliFry1");
    kitchen::play("Pick2");
}
void SouthIndiaMain::IdliSteamer(Animator& steamer) {
    if (serve(steamer, "CookedIdli", idliPlate, "IdliOnPlate", idli, "1")) kitchen::play("Pick4");
}

// ------------------------------------------------------------------ Toppings

namespace {
struct Way {
    const char *from, *to, *code;
};
}  // namespace

// A plate with the other topping goes before a plain one, wherever it stands.
static void add(Animator& topping, const char* taken, const Three& plates, const Dishes& dishes, const Way& second,
                const Way& first, const char* sound) {
    topping.play(taken);
    for (const Way& way : {second, first}) {
        // With plates at "DosaOnPlate" and "SamberAfterDosa", chutney goes on the second and makes
        // it "02", though the first stands earlier.
        Animator* plate = kitchen::firstIn(plates, way.from);
        if (!plate) continue;
        plate->play(way.to);
        dishes[std::ranges::find(plates, plate) - plates.begin()]->name = way.code;
        return kitchen::play(sound);
    }
    // Reached when no plate is in either state, for instance when each has this topping already.
    refuse(topping);
}

void SouthIndiaMain::CoconutChutni() {
    // Both orders end in "02", but in different states; chutney alone is "01" and samber alone
    // "03".
    add(*coconutChatni, "CoconutChutni", dosaPlate, dosa, {"SamberAfterDosa", "ChutniAfterSamber", "02"},
        {"DosaOnPlate", "ChutniAfterDosa", "01"}, "ExtraItemAdd");
}
void SouthIndiaMain::Samber() {
    add(*samber, "Samber", dosaPlate, dosa, {"ChutniAfterDosa", "SamberAfterChutni", "02"},
        {"DosaOnPlate", "SamberAfterDosa", "03"}, "ExtraItemAdd");
}
void SouthIndiaMain::IdliCream() {
    // The idli follow the same pattern: cream alone is "11", chutney alone "13", both "12".
    add(*idliCream, "IdliCream", idliPlate, idli, {"ChutniAfterIdli", "CreamAfterChutni", "12"},
        {"IdliOnPlate", "CreamAfterIdli", "11"}, "CreamAdd");
}
void SouthIndiaMain::GreenChutni() {
    add(*greenChutni, "GreenChutni", idliPlate, idli, {"CreamAfterIdli", "ChutniAfterCream", "12"},
        {"IdliOnPlate", "ChutniAfterIdli", "13"}, "CreamAdd");
}
