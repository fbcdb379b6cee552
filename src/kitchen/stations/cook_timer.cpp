/*
 * Takes food from cooking to ready to burnt by draining two pies in game time. onStart places the
 * parts and reads the boosters; from then on onLateFrame calls cook until the green pie is empty,
 * and burn after that. A machine's timer is destroyed at its end, while food on a stove passes
 * through countDown, warn and burnt unless a booster or its station prevents it. Derived timers
 * can replace single steps through the virtual methods.
 */
#include "kitchen/stations/cook_timer.h"

#include <algorithm>

#include "core/state/play_state.h"
#include "kitchen/aids/constraint_highlight.h"
#include "kitchen/dustbin.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/lessons/one_off_hints.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/station.h"
#include "kitchen/tap.h"
#include "level/game_controller.h"
#include "platform/draw/draw.h"
#include "platform/scene/clip.h"
#include "rewards/achievements.h"
#include "shell/popups/open_popups.h"

// Takes a pointer to the member, so one test serves every booster; without a game controller each
// counts as off.
static bool boosterOn(bool GameController::* booster) {
    return GameController::instance && (*GameController::instance).*booster;
}

static void show(const Ref<Node>& thing, bool shown) {
    if (thing) thing->setActive(shown);
}

CookTimerScript* CookTimerScript::Spawn(Node& holder, const Item* times, const char* kind) {
    Node* node = copyTemplate(kind, &holder);
    if (!node) return nullptr;
    auto& timer = node->need<CookTimerScript>();
    // Without an item the timer keeps its defaults of 5 seconds to cook and 10 to burn.
    if (times) timer.CookTime = float(times->CookTime), timer.BurnTime = float(times->BurnTime);
    return &timer;
}

// The clock hangs beside the food, from which the smoke rises; the bell rings on its other side. On the stove's front
// both are small.
void CookTimerScript::placeParts() {
    // Negating the holder's position gives the way back to the food. With the holder at (40, -30),
    // food is (-40, 30), which counts as the front, so the scale is .75. The smoke is then set at
    // (-40, 50) / .75, about (-53, 67), because the node's scale shrinks it back to the wanted
    // place.
    const Vec2 food = -node().parent()->position();
    const bool onFront = food.y > 0;
    const float scale = onFront ? .75f : 1;
    node().setScale(scale);
    if (BurnEffectAnim) BurnEffectAnim->setPosition((food + Vec2{0, 20}) / scale);
    if (Bell) Bell->setPosition(onFront ? Vec2{-26, 8} : Vec2{2 * food.x, 0});
}

void CookTimerScript::onStart() {
    placeParts();
    IsAutoMachineItem = node().above<CookingMachine>();
    if (auto* station = node().above<NonAutoItemScript>()) NonBurningItem = station->IsNoBurn;
    loadMissingParts();
    UpdateItemData();
}

void CookTimerScript::loadMissingParts() {
    if (!InstaCookTimerObject) InstaCookTimerObject = copyTemplate(InstaCookPath, &node());
    if (!NoBurnObject) NoBurnObject = copyTemplate(NoBurnPath, &node());
    if (InstaCookTimerObject) InstaCookGreenFiller = InstaCookTimerObject->at("Filler").get<Picture>();
    show(InstaCookTimerObject, false);
    show(NoBurnObject, false);
}

void CookTimerScript::UpdateItemData() {
    currentTruckIndex = AlwaysAliveScript::instance ? AlwaysAliveScript::instance->CurrentTruckIndex() : 1;
    // Both start from the same booster, but burn can set isNoBurn later, while IsBurnConstraint
    // keeps what was true at the start.
    isNoBurn = IsBurnConstraint = boosterOn(&GameController::NoBurnBooster);
    isInstaCook = boosterOn(&GameController::InstaCookBooster);
    if (isInstaCook)
        cookAtOnce();
    else
        show(GreenFillerObject, true);
    // onLateFrame does nothing before this, so no pie drains until the parts and boosters are
    // known.
    CanIStart = true;
}

void CookTimerScript::sizzle(std::vector<std::string> sounds) {
    // The old sounds are stopped before the new ones are kept and played; an empty list therefore
    // just ends the sizzling, as onDestroy uses it.
    for (auto& clip : std::exchange(sizzling_, std::move(sounds))) kitchen::stop(clip);
    kitchen::play(sizzling_);
}

void CookTimerScript::cookAtOnce() {
    // Fry is skipped, so cook doesn't run under this booster, and burn reports the food through
    // cookedAtOnce instead.
    CookState = Burn;
    sizzle({});
    show(GreenFillerObject, false);
    show(RedFillerObject, !isNoBurn && !IsAutoMachineItem);
    kitchen::play("FoodReadyBell");
    if (!InstaCookTimerObject) return;
    show(InstaCookTimerObject, true);
    tween::fill(InstaCookGreenFiller->node(), 0, .2f).ease(Ease::linear).real().done([this] {
        show(InstaCookTimerObject, false);
        RedFiller->setFillAmount(1);
        showNoBurnBadge();
    });
}

void CookTimerScript::showNoBurnBadge() {
    auto& popups = OpenPopupContainer::instance;
    show(NoBurnObject, isNoBurn && !IsAutoMachineItem && !(popups && popups->CheckTutorialIsRunning()));
}

void CookTimerScript::onLateFrame() {
    if (!CanIStart || node().doomed()) return;  // in the frame in which its food is taken it burns no more
    if (CookState == Fry) cook();
    if (CookState == Burn) burn();
}

// Seconds of game time as a share of the whole.
static void drain(Picture& filler, float whole) {
    // With 5 seconds to cook, a frame of .02 seconds takes .004 off the pie. The lower limit keeps
    // a time of zero from becoming the divisor.
    filler.setFillAmount(filler.fillAmount() - gameDelta() / std::max(whole, frameSeconds));
}

void CookTimerScript::cook() {
    // The change to Burn comes in the frame after the pie has run empty, and onLateFrame calls
    // burn in that same frame.
    if (GreenFiller->fillAmount() > 0) return drain(*GreenFiller, CookTime);
    CookState = Burn;
    sizzle({});
    cooked();
    if (!IsBurnConstraint) return node().need<Animator>().play("GreenOut");
    kitchen::play("FoodReadyBell");
    show(GreenFillerObject, false);
    show(RedFillerObject, false);
}

void CookTimerScript::cooked() {
    if (auto* machine = node().above<CookingMachine>()) machine->ItemIsReady();
}

bool CookTimerScript::cookedAtOnce() {
    cooked();
    return IsAutoMachineItem;
}

void CookTimerScript::burn() {
    auto* machine = node().above<CookingMachine>();
    // The base version answers false for food on a stove, which then goes on to the checks below.
    if (isInstaCook && cookedAtOnce()) {
        CanIStart = false;
        return node().destroy();
    }
    if (isNoBurn) {
        if (machine) return node().destroy();
        // Refilled in each frame, so isAboutToBurn stays false for as long as the booster protects
        // the food.
        RedFiller->setFillAmount(1);
        show(RedFillerObject, false);
        show(BurnEffectAnim, false);
        return showNoBurnBadge();
    }
    if (NonBurningItem) {
        show(GreenFillerObject, false);
        return show(RedFillerObject, false);
    }
    // The booster can come on while the food is already waiting; from the next frame the branch
    // above takes over.
    if (boosterOn(&GameController::NoBurnBooster)) {
        isNoBurn = true;
        return;
    }
    if (RedFiller->fillAmount() > 0) return countDown();
    show(BurnEffectAnim, false);
    if (machine) return node().destroy();
    // The timer of burnt food on a stove isn't destroyed here, so this flag keeps the burning from
    // happening again in each frame.
    if (!IsBurned) burnt();
}

void CookTimerScript::countDown() {
    show(RedFillerObject, !IsAutoMachineItem);
    if (!IsRedPopPlayed) {
        IsRedPopPlayed = true;
        kitchen::play("FoodReadyBell");
        if (!IsAutoMachineItem) RedFillerObject->need<Animator>().play("DishATTopPanel");
    }
    // Comparing before and after the drain lets the sound play in the one frame that crosses the
    // limit. With 10 seconds to burn that is after about 7, or after about 5 for donuts.
    const bool wasFine = !isAboutToBurn();
    drain(*RedFiller, BurnTime);
    if (wasFine && isAboutToBurn() && !IsAutoMachineItem) kitchen::play("FoodSmokes");
    warn();
}

// Donuts turn early, and without smoke.
static constexpr int donuts = 5;

bool CookTimerScript::isAboutToBurn() const {
    return RedFiller->fillAmount() < (currentTruckIndex == donuts ? .5f : .3f);
}

void CookTimerScript::warn() {
    // The flag lets the smoke and the station's ItemBurn start once, though countDown calls this
    // in each frame.
    if (isBurnAnimStarted || !isAboutToBurn()) return;
    isBurnAnimStarted = true;
    show(BurnEffectAnim, currentTruckIndex != donuts && !IsAutoMachineItem);
    auto* station = node().above<NonAutoItemScript>();
    if (auto* food = node().above<Dustbin_Mover>(); food && station) station->ItemBurn(food->node().need<Animator>());
}

void CookTimerScript::loseStreak() {
    AchievementStaticClass::IsFoodBurn = true;
    AchievementStaticClass::SetAmount(Achievements::WinLevelsInRowWithoutburningAnything, 0, true);
}

void CookTimerScript::burnt() {
    IsBurned = true;
    kitchen::play("FoodBurn");
    // Hidden by its scale and not destroyed, so that CookingLook can still read IsBurned from it.
    node().setScale(0);
    loseStreak();

    auto* game = GameController::instance.get();
    auto* stove = node().parent()->above<Animator>();
    // The broken rule goes before the hint: with the rule and a stove the hint isn't tried, even
    // if there is no ConstraintMover.
    bool forbidden = game && game->hasRule(SpecialConstraint::NO_BURN);
    if (forbidden && stove) {
        if (ConstraintMover::instance) ConstraintMover::instance->StartMoving(stove->node());
    } else if (FoodBurnTutorial::IsFoodBurnHintAvailable()) {
        FoodBurnTutorial::instance->StartFoodBurnTutorial(node().above<InputButton>());
    }
}
