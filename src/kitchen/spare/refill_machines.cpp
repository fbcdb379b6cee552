/*
 * Runs two machines that refill their empty vessels together. A batch starts with the level, a
 * timer stands for its cooking, the refill turns empty vessels full, and emptying one starts the
 * next timer. Whether a vessel is full is read from its animator's state, and a child of the timer
 * holder means that a batch is under way. With the instant booster the first batch skips the timer
 * and refills directly.
 */
#include "kitchen/spare/refill_machines.h"

#include <algorithm>

#include "core/services/debug_log.h"
#include "core/state/progress.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/station.h"
#include "level/game_controller.h"
#include "level/panels/level_start_panel.h"

static constexpr const char *emptyGlass = "GlassEmpty", *fullGlass = "GlassWithFaluda";
static constexpr const char *emptyBowl = "HalvaEmptyDish", *fullBowl = "HalvaDishanim";

static bool cooksAtOnce() { return GameController::instance->InstaCookBooster; }
static bool allIn(kitchen::Plates containers, const char* state) {
    return std::ranges::all_of(containers, [&](auto& it) { return it->in(state); });
}

static Node* spawnTimer(Node& holder, const Node& machine) {
    auto* timer = CookTimerScript::Spawn(holder, machine.get<Item>());
    return timer ? &timer->node() : nullptr;
}

// The first batch, once.
static Routine startWithLevel(std::function<void()> batch) {
    // Waits at least one second and then looks once a second, so the batch can begin up to a
    // second after the game does.
    do co_await seconds(1);
    while (!FoodHintCanvasScript::isGameStarted);
    batch();
}

// ------------------------------------------------------------------ Faluda

void faludaScript::onStart() {
    run(startWithLevel([this] { SpawnTimer(); }));
    // At least one glass stays in use. With a TotalServing of 2 the loop starts at index 2 and
    // switches off just the third glass; with 0 it starts at 1 and leaves the first.
    for (int i = std::max(1, FaludaMachine->need<Item>().TotalServing); i < 3; ++i)
        Glasses[size_t(i)]->node().setActive(false);
}

void faludaScript::SpawnTimer() {
    if (cooksAtOnce()) {
        DebugClass::DebugNormalMessage("Refill Juice glass");
        return RefillGlasses();
    }
    kitchen::play("MumbaiMixerMaking");
    Timer = spawnTimer(*TimerHolder, *FaludaMachine);
}

void faludaScript::RefillGlasses() {
    if (!allIn(Glasses, fullGlass)) PlayFaludaMachineMaking(1);
    for (auto& glass : Glasses)
        if (glass->in(emptyGlass)) glass->play(fullGlass);
    PlayFaludaMachineIdle();
}

void faludaScript::PlayFaludaMachineIdle() {
    kitchen::stop("MumbaiMixerMaking");
    FaludaMachineAnimation->play("MachineIdle");
    FaludaMixParticle->setActive(false);
    FallParticle->setActive(false);
    // Under the booster RefillGlasses calls this straight after the making, which would end the
    // pouring before it is seen.
    if (!cooksAtOnce()) FaludaInGlass->setActive(false);
}

void faludaScript::PlayFaludaMachineMaking(float speed) {
    FaludaInGlass->setActive(false);  // so that it begins anew
    FaludaMachineAnimation->play("FaludaMachineMaking");
    FaludaMachineAnimation->speed = speed;
    for (auto& effect : {FaludaMixParticle, FaludaInGlass, FallParticle}) effect->setActive(true);
    // The booster's refill has no timer whose end could stop the machine, so a delay does it.
    if (cooksAtOnce()) after(1.2f, [this] { PlayFaludaMachineIdle(); });
}

void faludaScript::onPress(Vec2) {
    // The first full glass with something to serve gets the tap, whatever it answers. HalvaScript
    // goes on to the next bowl when one refuses.
    for (auto& glass : Glasses)
        if (auto* serving = glass->node().below<MoveToDestinationItem>(); serving && glass->in(fullGlass))
            return void(serving->IsReadyToServe());
    for (auto& glass : Glasses)
        if (glass->node().active()) glass->node().parent()->need<Animator>().play("ClickAnimation");
    kitchen::invalidTap(&node());
}

// The refill asks the glass, which is seen to be empty a frame later.
Routine faludaScript::MakeEmptyGlass(Ref<Animator> glass) {
    co_await nextFrame();
    glass->play(emptyGlass);
    co_await nextFrame();
    // A glass out of use needs no batch, and one already under way will fill this glass too.
    if (!glass->node().active() || TimerHolder->childCount() > 0) co_return;
    PlayFaludaMachineMaking(1);
    SpawnTimer();
}

// ------------------------------------------------------------------ Halva

void HalvaScript::onWake() { TruckStartTime = gameTime(); }

void HalvaScript::onStart() {
    const Item& item = node().need<Item>();
    bool unlocked = highestLevel() >= item.MinimumLevelToUnlock;
    // A locked machine is scaled to nothing, and the return below keeps its first batch from
    // starting.
    node().setScale(unlocked ? 1 : 0);
    if (!unlocked) return;
    for (int i = std::max(1, item.TotalServing); i < 3; ++i) Bawls[size_t(i)]->node().parent()->setActive(false);
    run(startWithLevel([this] { cooksAtOnce() ? RefillBowls() : SpawnTimer(); }));
}

void HalvaScript::SpawnTimer() {
    // The batch under way fills all empty bowls, so a second timer isn't needed.
    if (Timer) return;
    // No boiling is heard for a batch that starts in the first two seconds after waking.
    if (gameTime() - TruckStartTime > 2) kitchen::play("MumbaiHalwaBoil1");
    Timer = spawnTimer(*TimerHolder, node());
}

void HalvaScript::RefillBowls() {
    if (allIn(Bawls, fullBowl)) return;
    kitchen::play("MumbaiHalwaBoil1");
    for (auto& bowl : Bawls) {
        // A bowl in any state but the empty one is left alone, so its clip isn't cut off.
        if (!bowl->in(emptyBowl)) continue;
        bowl->play(fullBowl);
        kitchen::play("Pick3");
        kitchen::stop("MumbaiHalwaBoil1");
    }
}

void HalvaScript::onPress(Vec2) {
    for (size_t i = 0; i < Bawls.size(); ++i)
        if (Bawls[i]->in(fullBowl) && HalvaDishMoveParents[i]->need<MoveToDestinationItem>().IsReadyToServe()) return;
    kitchen::invalidTap(&node());
}

void HalvaScript::PlayHalvaDishIdle(Animator& bowl) { bowl.play(emptyBowl); }
void HalvaScript::PlayHalvaSpawn(Animator& bowl) {
    bowl.after(.1f, [&bowl] { bowl.play(fullBowl); });
}

Routine HalvaScript::MakeEmptyBawl(Ref<Animator> bowl) {
    co_await nextFrame();
    PlayHalvaDishIdle(*bowl);
    SpawnTimer();
}

Routine HalvaScript::GenerateDynamicBawlToMove() {
    co_await nextFrame();
    // Unlike MakeEmptyBawl this changes no bowl: it starts a batch only if one isn't full and no
    // timer hangs in the holder.
    if (!allIn(Bawls, fullBowl) && TimerHolder->childCount() == 0) SpawnTimer();
}
