/*
 * Runs a fryer whose heat the player steers, and the clock over its food. The two buttons just set
 * a direction; the frame update then moves the heat, and the heat decides whether a batch starts,
 * burns or goes out. The clock reports back when its time is up, and the fryer fills its plates or
 * asks for the next step. Both sides read the progress from what the animators play, from the one
 * `fryerState` and from whether a clock hangs below the station, so clocks and animator states
 * have to change together.
 */
#include "kitchen/stations/heat_fryer.h"

#include <algorithm>

#include "kitchen/dustbin.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/stations/machines.h"
#include "level/game_controller.h"
#include "platform/draw/draw.h"
#include "shell/popups/open_popups.h"

// Without a popup container there is no lesson. During one, clocks get no item times and do not
// count down.
static bool isLesson() {
    return OpenPopupContainer::instance && OpenPopupContainer::instance->CheckTutorialIsRunning();
}

void NonAutoFryerController::onStart() { UnlockItem(); }

void NonAutoFryerController::UnlockItem() {
    // A status below zero counts as zero, and one is added: -1 and 0 both give one stove, 2 gives
    // three.
    auto bought = [](const Item& item) { return std::max(item.currentStatus, 0) + 1; };
    kitchen::switchOn(FryerUnlocked, bought(*FryerItemData));
    for (auto& row : PlateForUnlock) kitchen::switchOn(row.Plates, bought(*PlateItemData));
}

// ------------------------------------------------------------------ Stoves

bool NonAutoFryerController::ItemOnFryer(std::string_view state, Node* invalidTap) {
    // With no free plate the food is refused without the sound of a wrong tap.
    if (!CheckPlateAveblity()) return false;
    for (size_t i = 0; i < Fryers.size(); ++i) {
        Animator& stove = *Fryers[i];
        if (!stove.node().active()) continue;
        // heatUp() and coolDown() call this in every frame of the cooking range, so this check is
        // what keeps a running batch from being started again.
        if (node().below<ProcessTimerController>()) return false;  // one batch at a time, done or not
        SpawnTimer(*TimerHolder[i]);
        if (!stove.in("Idle") && !stove.in("Making1") && !stove.in("Making2")) continue;
        // Sets all active stoves going, though only the first one that fits gets the clock and
        // becomes `TempFryer`.
        ChangeFryerAnimatorState(state);
        stove.speed = 1;
        fryerState = FryerState::Making1;
        TempFryer = stove.node();
        return true;
    }
    kitchen::invalidTap(invalidTap);
    return false;
}

void NonAutoFryerController::SpawnTimer(Node& holder) {
    holder.destroyChildren();
    const Item* times = isLesson() ? nullptr : FryerItemData.get();
    if (auto* timer = CookTimerScript::Spawn(holder, times, ProcessTimerController::Path)) Timer = timer->node();
}

void NonAutoFryerController::SpawnRedTimer() {
    if (GameController::instance->NoBurnBooster) return;
    // Food that is past its first two steps does not burn from the heat.
    if (fryerState != FryerState::Making1 && fryerState != FryerState::Making2) return;
    for (size_t i = 0; i < Fryers.size(); ++i) {
        // Called in every frame while the bar is too hot. Once the stoves play "Burn" they no
        // longer pass this test, so the red clock is not made anew each time.
        if (!Fryers[i]->in("Making1") && !Fryers[i]->in("Making2")) continue;
        SpawnTimer(*TimerHolder[i]);
        auto& timer = Timer->need<CookTimerScript>();
        timer.RedFillerObject->setActive(true);
        // ProcessTimerController::onStart() reads this state to hide the green filler, so it must
        // be set before the clock starts.
        timer.CookState = CookTimerScript::Burn;
        ChangeFryerAnimatorState("Burn");
    }
}

void NonAutoFryerController::DestroyTimer() {
    for (auto& holder : TimerHolder)
        if (holder->active()) holder->destroyChildren();
}

void NonAutoFryerController::ChangeFryerAnimatorState(std::string_view state) {
    for (auto& stove : Fryers) {
        if (!stove->node().active()) continue;
        // The heat asks for its state in every frame; only a change is heard, and a stove that goes out is quiet.
        if (!stove->in(state) && state != "Idle") sizzle();
        stove->play(state);
    }
}

void NonAutoFryerController::ItemBurn(Animator& stove) {
    // With automatic plating the stoves share one batch and burn together; otherwise just the
    // given one does.
    IsAutoPlattingOn ? ChangeFryerAnimatorState("Burn") : stove.play("Burn");
}

void NonAutoFryerController::RemoveToDustbinStoveItems(Node& stove) {
    auto* timer = stove.below<ProcessTimerController>();
    // Food that is not burnt yet stays on the stove, and listeners hear of it only after the throw
    // has been accepted.
    if (!timer || !timer->IsBurned || !kitchen::throwAway(stove)) return;
    stove.need<Animator>().setEnabled(false);  // until the food has landed
    FryerFunction();
}

void NonAutoFryerController::ResatFryer() {
    DestroyTimer();
    fryerState = FryerState::Idle;
    IsProcessBarInscress = IsProcessBarDecress = false;
    // Taking away exactly the present heat brings it to zero and redraws the bar as well.
    addHeat(-CurruntParocess);
}

// ------------------------------------------------------------------ Plates

bool NonAutoFryerController::CheckPlateAveblity() const { return kitchen::firstIn(Plates, "Idle"); }

// One batch fills every free plate, with a sound for each. The clock is removed only if a plate
// was free; otherwise it stays, and with it the batch.
void NonAutoFryerController::ItemInPlate() {
    for (auto& plate : Plates) {
        if (!plate->in("Idle")) continue;
        plate->play("ItemInPlate");
        PlaySound(MainItemInPlateSound);
        DestroyTimer();
    }
}

void NonAutoFryerController::RemoveToDestbin(Node& plate) {
    if (!plate.need<Animator>().in("Idle")) kitchen::throwDishAway(plate);
}

// ------------------------------------------------------------------ The heat

void NonAutoFryerController::PluseButton() {
    IsProcessBarInscress = true;
    IsProcessBarDecress = false;
}

void NonAutoFryerController::MinuesButton() {
    IsProcessBarInscress = false;
    IsProcessBarDecress = true;
    // The stoves change their look at the tap itself, before the heat has begun to fall.
    ChangeFryerAnimatorState("Making2");
}

void NonAutoFryerController::onLateFrame() {
    // While time stands still the heat would not move, but the steps below could still start a
    // batch or fill plates.
    if (gameDelta() == 0) return;
    if (IsProcessBarInscress) heatUp();
    if (IsProcessBarDecress) coolDown();
}

void NonAutoFryerController::addHeat(float seconds) {
    // The clamp lets the bar reach exactly 0 and 1, which heatUp() and coolDown() wait for to
    // stop.
    CurruntParocess = std::clamp(CurruntParocess + seconds, 0.f, ProcessTime);
    if (FryerProcessBar) FryerProcessBar->setFillAmount(heat());
}

void NonAutoFryerController::heatUp() {
    addHeat(gameDelta());
    // With 16 seconds for a full bar, food cooks from 3.2 to 12.8 seconds of heat, both ends
    // included. From there to 12.96 nothing new happens, and then it burns.
    if (heat() >= warm && heat() <= hot) {
        ItemOnFryer("Making1", nullptr);
        ChangeFryerAnimatorState("Making1");
        _FryercoolDown(false, true);
    }
    if (heat() >= tooHot) SpawnRedTimer();
    if (heat() >= 1) IsProcessBarInscress = false;
}

void NonAutoFryerController::coolDown() {
    auto* timer = TempFryer ? TempFryer->below<ProcessTimerController>() : nullptr;
    // A red clock goes as soon as the heat falls, since ItemOnFryer() takes no new batch while a
    // clock is there.
    if (timer && timer->RedFillerObject->activeSelf()) DestroyTimer();
    addHeat(-gameDelta());
    if (heat() >= warm && heat() <= hot) {
        // With the booster the plates fill straight away, without a clock.
        if (GameController::instance->InstaCookBooster)
            ItemInPlate();
        else
            ItemOnFryer("Making2", nullptr);
    }
    // At exactly `warm` the step above runs too, but this one comes last, so the batch is lost and
    // the stoves go out.
    if (heat() <= warm) {
        DestroyTimer();
        _FryercoolDown(true, false);
        ChangeFryerAnimatorState("Idle");
    }
    if (heat() <= 0) IsProcessBarDecress = false;
}

// ------------------------------------------------------------------ Its timer

void ProcessTimerController::onStart() {
    // Read before the base class starts, so that nothing done there can change the answer.
    bool burning = CookState == Burn;  // made for food that the heat has spoilt
    CookTimerScript::onStart();
    if (burning) GreenFillerObject->setActive(false);
    // A clock for instant cooking is shrunk to nothing, except on this kind of fryer.
    if (isInstaCook && !node().above<NonAutoFryerController>()) node().setScale(0);
}

void ProcessTimerController::cooked() {
    if (!IsBurnConstraint) kitchen::play("FoodReadyBell");
    if (auto* machine = node().above<CookingMachine>()) {
        machine->ItemIsReady();
        NonBurningItem = true;
    }
    auto* fryer = node().above<NonAutoFryerController>();
    if (!fryer) return;
    if (fryer->IsAutoPlattingOn) {
        // At a heat of .8 or less the food is marked as not burning; above that the mark is left
        // as it was.
        if (fryer->heat() <= fryer->hot) NonBurningItem = true;
        fryer->ItemInPlate();
    }
    if (fryer->CheckmakingStapes) handOver(*fryer);
}

// Unlike cooked(), this goes through handOver() even for a fryer without steps or automatic
// plating, so its dish lands on the plates at once.
bool ProcessTimerController::cookedAtOnce() {
    if (auto* machine = node().above<AutoMachine>()) {
        machine->ItemIsReady();
        NonBurningItem = true;
    }
    if (auto* fryer = node().above<NonAutoFryerController>()) handOver(*fryer);
    return false;
}

void ProcessTimerController::handOver(NonAutoFryerController& fryer) {
    using enum NonAutoFryerController::FryerState;
    // Without steps, or with automatic plating, the food is done and goes to the plates.
    if (!fryer.CheckmakingStapes || fryer.IsAutoPlattingOn) return fryer.ItemInPlate();
    // Food in its last step may burn and waits on the stove. Before that it is kept from burning,
    // the fryer returns to Making1, and the stove's signal asks for the next step.
    NonBurningItem = fryer.fryerState != FinalMaking;
    if (!NonBurningItem) return;
    fryer.fryerState = Making1;
    // The clock has a member of the same name, so `::` is needed to reach the component type.
    if (auto* stove = node().above<::ItemReadyScript>()) stove->ItemReady();
}

void ProcessTimerController::countDown() {
    if (isLesson()) return;
    CookTimerScript::countDown();
    if (kitchen::isCoveredUp()) RedFillerObject->setActive(false);
}

// Without smoke.
void ProcessTimerController::warn() {
    auto* fryer = node().above<NonAutoFryerController>();
    // The node that carries the Dustbin_Mover must also carry the stove's Animator, as both are
    // used unchecked.
    if (fryer && isAboutToBurn()) fryer->ItemBurn(node().above<Dustbin_Mover>()->node().need<Animator>());
}
