/*
 * Flies food into the bin and tidies up where it lay. MoveToDustbinCall() hands its mover to the
 * one ThrowInDustbin, where MoveToDust() raises Move and land() lowers it again; calls in between
 * are dropped. What flies isn't destroyed: the same node goes back to its place for the next food.
 */
#include "kitchen/dustbin.h"

#include "core/text_sound/sound_manager.h"
#include "kitchen/aids/constraint_highlight.h"
#include "kitchen/aids/hint_hand.h"
#include "kitchen/kitchen_builder.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/station.h"
#include "level/game_controller.h"
#include "platform/scene/clip.h"
#include "rewards/achievements.h"

Node& Dustbin_Mover::flying() const {
    if (DustbinObject) return *DustbinObject;
    return isTrowingOnlyItem ? node().child(0) : node();
}

// A call while something else is in the air changes nothing, so the food that stays also keeps its
// timer.
void Dustbin_Mover::MoveToDustbinCall() {
    auto& bin = ThrowInDustbin::instance;
    if (!bin || bin->Move) return;
    bin->MoveToDust(*this);
    if (Clock) Clock->destroyChildren();
}

void TappedBin::onPress(Vec2) {
    if (timeScale() == 0) return;
    kitchen::play("CommonTap");
    node().parent()->need<Animator>().play("ClickAnimation");
}
void TappedBin::onRelease(Vec2) {
    if (GameController::instance->hasRule(SpecialConstraint::NO_DUSTBIN)) return;
    if (auto& hint = GameplayHintIndicator::Instance; hint && timeScale() != 0) hint->showHowToThrowAway();
}

void ThrowInDustbin::MoveToDust(Dustbin_Mover& thrown) {
    auto bins = Scenes::tagged("Dustbin");
    if (bins.empty()) return;
    Node &bin = *bins.front(), &item = thrown.flying();
    if (auto* lid = bin.get<Animator>(); lid && lid->has("DusbinCapAnim")) lid->play("DusbinCapAnim");
    Move = true;
    thrown_ = thrown.node();
    if (auto* plate = thrown.node().get<MoveToDestinationItem>()) plate->setMoving(true);
    Vec2 home = item.position();
    item.setOrder(kitchen::flyingOrder);
    // Place, turn and size are all put back at the end, or the next food here would appear at the
    // bin, askew and at half size.
    tween::jump(item, bin.worldPosition(), 160, 1, .33f).done([this, &thrown, &item, home] {
        item.setPosition(home);
        item.clearOrder();
        land(thrown);
    });
    tween::rotate(item, 200, .33f).stopped([&item] { item.setRotation(0); });
    tween::scale(item, .5f, .33f).stopped([&item] { item.setScale(1); });
}

void ThrowInDustbin::land(Dustbin_Mover& thrown) {
    Move = false;
    if (auto* plate = thrown.node().get<MoveToDestinationItem>()) plate->setMoving(false);
    playEffect(&SoundManager::DustbinThrow);
    auto& level = GameController::instance;
    if (level->hasRule(SpecialConstraint::NO_DUSTBIN)) ConstraintMover::instance->StartMoving(thrown.node());
    if (auto* animator = thrown.node().get<Animator>()) {
        animator->setEnabled(true);
        animator->play("Idle");
    }
    AchievementStaticClass::IsUseDustbin = true;
    // One throw breaks the row, so its count goes back to 0.
    AchievementStaticClass::SetAmount(Achievements::WinLevelsInRowWithoutputtingDishInDustbin, 0, true);
    // A stove is done here and keeps its name. Only an emptied plate can set a self-starting
    // machine to work again.
    if (thrown.isTrowingOnlyItem) return;
    thrown.node().name = "Gameobject";  // no dish any more
    auto* machine = thrown.node().above<AutoMachine>();
    if (machine && machine->isAutoStart && machine->IsDusbinMove) machine->SpawnTimer();
}
