/*
 * Runs machines that cook a batch by themselves and put it on their free plates. A start sets the
 * machine's animator to "MachineMaking" and hangs a clock on it; when the batch is ready, the
 * plates are filled and the animator returns to "Idle", which allows the next start. A single
 * machine does this for its own plates, while one of a group passes the news to the group, which
 * fills the shared plates and resets its machines. A tap on a machine or group then serves from
 * the plates in their order.
 */
#include "kitchen/stations/machines.h"

#include <algorithm>
#include <span>

#include "core/services/debug_log.h"
#include "kitchen/dustbin.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/station.h"
#include "level/game_controller.h"
#include "level/panels/level_start_panel.h"
#include "platform/ui/input.h"
#include "shell/launch/scene_loader.h"

static bool levelStarted() { return FoodHintCanvasScript::isGameStarted; }
// A scene without a loader counts as shown.
static bool sceneShown() {
    auto& loader = Sceneloader::instance;
    return !loader || !(loader->isSceneLoading || loader->IsLoadingShown());
}
static void click(const Ref<Animator>& animator) {
    if (animator) animator->play("ClickAnimation");
}
static int servings(const Ref<Node>& machine) { return machine ? machine->need<Item>().TotalServing : 0; }

using Servings = std::span<const Ref<MoveToDestinationItem>>;

static bool serveFirst(Servings plates) {
    // The search stops at the first plate that serves, so one call serves at most one dish.
    // Missing and switched-off plates are passed over.
    return std::ranges::any_of(plates,
                               [](auto& plate) { return plate && plate->node().active() && plate->IsReadyToServe(); });
}
static void showMiss(Servings plates, Node& machine) {
    for (auto& plate : plates) {
        // Plates are switched on in order, so the first one that is missing or off ends the row.
        if (!plate || !plate->node().active()) break;
        if (!plate->Move && plate->isInteractable) click(plate->NoTargetFoundAnimator);
    }
    kitchen::invalidTap(&machine);
}

// ------------------------------------------------------------------ What all machines do

void CookingMachine::SpawnTimer() {
    // Guards against a second batch, both from quick taps and from the repeated calls of
    // Multiple_Auto::startWithLevel().
    if (MachineAnim->in("MachineMaking")) return;
    if (!isAutoStart) kitchen::play("CommonTap");
    bool fast = GameController::instance && GameController::instance->InstaCookBooster;
    if (auto* timer = CookTimerScript::Spawn(*TimerHolder, Machine->get<Item>())) {
        timer->ItemReadyScript = this;
        // With the booster a batch takes half a second, and the motion runs five times as fast to
        // go with it.
        if (fast) timer->CookTime = .5f;
        Timer = timer->node();
        timer->sizzle({MachineMakingSound});
    }
    // Virtual, so that an AutoMachine can let the dishes on its plates grow at the same speed.
    PlayMachineMaking(fast ? 5 : 1);
}

void CookingMachine::PlayMachineMaking(float speed) {
    MachineAnim->play("MachineMaking");
    MachineAnim->speed = speed;
}

bool CookingMachine::AddStartTopings(std::string_view topping, std::string_view only, std::string_view final,
                                     Node* tapped) {
    return addOrRefuse(kitchen::oneOfTwo(topping, only, final, {"ItemInPlate"}), tapped);
}

// ------------------------------------------------------------------ One machine with its own plates

void AutoMachine::onStart() {
    // The routine waits before it does anything, so the plates are switched on and collected
    // before the first batch.
    run(startWithLevel());
    CheckAvaialbePlates();
    prepareServing();
}

void AutoMachine::prepareServing() {
    auto* area = node().get<TouchArea>();
    // Serving by a tap on the machine needs both a touch area and the list of plates. Without this
    // option the area is switched off and the list is not filled here, so MouseDownCall() finds
    // nothing to serve.
    if (allowSequentialServing) {
        if (!area) DebugClass::DebugNormalMessage("Please Attach Collider in " + node().name);
        for (auto& plate : PlatesForUnlock) moveToDestinationItems.push_back(plate->below<MoveToDestinationItem>(true));
    } else if (area) {
        DebugClass::DebugNormalMessage("Remove Collider from " + node().name);
    }
    if (area) area->setEnabled(allowSequentialServing);
}

Routine AutoMachine::startWithLevel() {
    // After a first pause it looks ten times a second whether the level has begun and the loading
    // screen is gone.
    co_await seconds(.2f);
    while (!levelStarted() || !sceneShown()) co_await seconds(.1f);
    if (MachineType == AutoMachineType::AutoServeMachine) SpawnTimer();
}

void AutoMachine::CheckAvaialbePlates() { kitchen::switchOn(PlatesForUnlock, servings(Machine)); }
bool AutoMachine::CanStartMachine() const { return !isAutoStart && !MachineAnim->in("MachineMaking"); }

void AutoMachine::PlayMachineMaking(float speed) {
    CookingMachine::PlayMachineMaking(speed);
    if (IsPlateAnimation) MakingInPlataAnimation(speed);
}

void AutoMachine::MakingInPlataAnimation(float speed) {
    for (auto& plate : Plates) {
        if (!plate->in("Idle")) continue;
        plate->play("ItemMakingInPlate");
        plate->speed = speed;
        // One call for each plate that starts to grow: three free plates give three calls, and
        // each serves at most one dish.
        after(.5f, [this] { AutoServerBooster(); });
    }
}

// Without the booster a machine leaves serving to the player.
void AutoMachine::AutoServerBooster() {
    // Nobody tapped here, so a miss is not shown.
    if (GameController::instance && GameController::instance->AutoServeBooster) MouseDownCall(false);
}

void AutoMachine::ItemIsReady() {
    DebugClass::DebugNormalMessage("Called item ready for auto machines...");
    SpawnItemInPlates();
    PlayMachineIdle();
}

void AutoMachine::SpawnItemInPlates() {
    bool lastOnly = MachineType == AutoMachineType::TapToFirst;
    // Of three plates, TapToFirst takes the third alone; the other types take all three. The test
    // for an empty list matters because a span must not be asked for more elements than it has.
    for (auto& plate : std::span(Plates).last(lastOnly && !Plates.empty() ? 1 : Plates.size())) {
        // Kept before the plate changes its state, as the sound below depends on it.
        bool free = plate->in("Idle");
        if (!free && (lastOnly || !plate->in("ItemMakingInPlate"))) continue;
        kitchen::become(*plate, "ItemInPlate", ItemServeCode);
        // A plate whose dish was growing may still run at the booster's speed of 5.
        plate->speed = 1;
        // A dish that was seen growing arrives without a sound or a bounce.
        if (!free) continue;
        kitchen::play(ItemInPlateSound);
        click(lastOnly ? plate->node().parent()->get<Animator>() : ParentAnim);
    }
}

void AutoMachine::PlayMachineIdle() { MachineAnim->play("Idle"); }

bool AutoMachine::MouseDownCall(bool animateMiss) {
    // Nothing is served while the game stands still. The result is true only if a dish went out.
    if (timeScale() == 0 || moveToDestinationItems.empty()) return false;
    if (serveFirst(moveToDestinationItems)) return true;
    if (animateMiss) showMiss(moveToDestinationItems, node());
    return false;
}

void AutoMachine::RemoveToDestbin(Node& plate) {
    auto& animator = plate.need<Animator>();
    // An empty plate and a plain finished dish stay where they are; a dish in another state, such
    // as one with toppings, can be thrown away.
    if (animator.in("ItemInPlate") || animator.in("Idle")) return;
    // The mover is attached on first use, before the throw.
    if (!plate.get<Dustbin_Mover>()) plate.attach<Dustbin_Mover>();
    kitchen::throwDishAway(plate);
}

// ------------------------------------------------------------------ A group that shares its plates

void Multiple_Auto::onStart() { run(startWithLevel()); }

Routine Multiple_Auto::startWithLevel() {
    // The first try comes after one second, whether or not the level has begun, and is repeated
    // every second until it has. SpawnTimer() ignores the tries that fall within a batch.
    do {
        co_await seconds(1);
        if (MachineType == AutoMachineType::AutoServeMachine) SpawnTimer();
    } while (!levelStarted());
}

static void fill(kitchen::Plates plates, std::string_view code, const CookingMachine& machine) {
    for (auto& plate : plates) {
        if (!plate->in("Idle")) continue;
        kitchen::become(*plate, "ItemInPlate", code);
        kitchen::play(machine.ItemInPlateSound);
        click(machine.ParentAnim);
    }
}

void Multiple_Auto::SpawnItemInPlates() { fill(Plates, ItemServeCode, *this); }

void Multiple_Auto::ItemIsReady() {
    // The machine does not go back to "Idle" itself; the group does that once the plates are
    // filled.
    if (Group) Group->SpawnItemInPlates2();
}

void Multi_Auto::onStart() { kitchen::switchOn(TotalUnlocks, servings(MachineData)); }

void Multi_Auto::SpawnItemInPlates2() {
    // The code of the dish is the group's own, but sound and bounce come from a machine found
    // below it, so the group needs at least one.
    fill(Plates, ItemServeCode, node().needBelow<Multiple_Auto>());
    // One finished batch ends the making on all active machines of the group, not just on the one
    // that reported it.
    for (auto& machine : TotalUnlocks)
        if (auto* one = machine->get<Multiple_Auto>(); one && machine->active() && !one->MachineAnim->in("Idle"))
            one->MachineAnim->play("Idle");
}

void Multi_Auto::onPress(Vec2) {
    std::vector<Ref<MoveToDestinationItem>> servings;
    // A plate without this component leaves an empty entry, which serveFirst() skips and at which
    // showMiss() stops.
    for (auto& plate : Plates) servings.push_back(plate->node().get<MoveToDestinationItem>());
    if (!serveFirst(servings)) showMiss(servings, node());
}
