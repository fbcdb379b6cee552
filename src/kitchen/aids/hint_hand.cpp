/*
 * Moves a pointing hand over the kitchen while a level runs. OnGameStart() starts a routine that
 * counts the time without a press and, for a returning player, another that walks through a
 * recipe; the count stands still while the second runs, so they don't compete for the hand. When
 * the count is full, the waiting orders are gathered, HintSearch gives a tap for each dish, and
 * the most urgent gets the hand. Where that gives nothing, or nothing may burn, a plan for all
 * orders decides. Putting the hand away starts the count again.
 */
#include "kitchen/aids/hint_hand.h"

#include <algorithm>

#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/event_restaurant.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "kitchen/lessons/tutorial.h"
#include "kitchen/tap.h"
#include "level/customers/customer.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "level/kitchen_spawner.h"
#include "platform/ui/input.h"
#include "shell/popups/open_popups.h"
#include "shell/scene_parts.h"
#include "shell/widgets/pointing_hand.h"
#include "shop/offers/sequencer.h"

static constexpr float newcomersIdleTime = 1.5f;  // seconds, in the first restaurant

void GameplayHintIndicator::onWake() {
    if (newestRestaurant() <= 1) showAfterTapTime = newcomersIdleTime;
}

void GameplayHintIndicator::onEnable() {
    auto putAway = [this] { OnPointerUp(); };
    listening_.add(GameDelegates::onLevelPause, putAway);
    listening_.add(GameDelegates::onLevelExtraCustomerPopUpOpen, putAway);
    listening_.add(TutorialManager::onTutorialStart, putAway);
    listening_.add(GameDelegates::onCustomerLeave, [this](CustomerMaster& customer) { customerLeaves(customer); });
    listening_.add(GameDelegates::onLevelEnd, [this] { ResetHintController(); });
}

// onEnable() subscribes anew, so entries left here would make the handlers run twice after the
// next enabling.
void GameplayHintIndicator::onDisable() { listening_.clear(); }

void GameplayHintIndicator::OnGameStart() {
    ResetHintController();
    // This comes before the idle routine, whose count asks whether the walk-through is running.
    if (isComebackDue()) comeback_ = run(StartComebackTutorial());
    idle_ = run(waitForIdleness());
}

void GameplayHintIndicator::ResetHintController() {
    // The routines stop before the lists are cleared, or they could fill them and show the hand
    // again.
    idle_.stop();
    comeback_.stop();
    isWaitingForTap = false;
    lastCalculatedHintTime = 0;
    servableHints.clear();
    customerOrderProgressDatas.clear();
    hintTarget.reset();
    DeactiveHandHintObject();
}

// ------------------------------------------------------------------ The hand comes and goes

void GameplayHintIndicator::onFrame() {
    // The lock lasts for one press: that press clears it and leaves the hand, and the next one
    // puts the hand away. In frames without a press the lock isn't touched.
    if (Input::pressedNow() && !std::exchange(isPointerUpLocked, false)) OnPointerUp();
}

void GameplayHintIndicator::OnPointerUp() {
    // This holds for pauses, popups and tutorials too, as they come through here like a press.
    if (isPointerUpLocked) return;
    isWaitingForTap = false;
    lastCalculatedHintTime = 0;
    DeactiveHandHintObject();
}

void GameplayHintIndicator::customerLeaves(const CustomerMaster& customer) {
    if (!hintHandObject->node().active() || servableHints.empty()) return;
    // The first hint is the chosen one, so the leaving of a customer further down the list doesn't
    // disturb the hand.
    if (servableHints.front().customerOrderProgressData.myCustomer == &customer) OnPointerUp();
}

// It doesn't follow a plate that flies off.
void GameplayHintIndicator::ShowHintHandObjectAt(Node& target, bool throwAway) {
    hintHandObject->node().setWorldPosition(reachOnScreen(target).middle());
    hintHandObject->node().setActive(true);
    throwAway ? hintHandObject->play(PointingHand::throwingAway, MoveToDustbinTouchMode::TouchCount)
              : hintHandObject->play(PointingHand::tapping);
}
void GameplayHintIndicator::DeactiveHandHintObject() { hintHandObject->node().setActive(false); }

// A hand that is already out counts as a reason against, so a hint on the screen isn't replaced. A
// missing popup container counts as no popup, and a stored Hint other than 0 turns the hints off.
bool GameplayHintIndicator::CanShowGameplayHint() const {
    auto& popups = OpenPopupContainer::instance;
    bool busy = popups && (popups->IsActiveAnyPopup() || popups->CheckTutorialIsRunning());
    return !hintHandObject->node().active() && !busy && Input::enabled() && SPrefs::GetInt(DBKeys::Hint) == 0;
}

bool GameplayHintIndicator::IsAutoServeBoosterOn() { return GameController::instance->AutoServeBooster; }

// ------------------------------------------------------------------ The best next tap

Routine GameplayHintIndicator::waitForIdleness() {
    for (;;) {
        // With a limit of 6, the search starts in the first frame that brings the sum above 6. If
        // it shows nothing, the sum stays there and the search is repeated after a second. If the
        // hand comes out, the routine waits until it is gone, and a press has by then set the sum
        // to 0.
        while (lastCalculatedHintTime <= showAfterTapTime) {
            if (!IsComebackTutorialOn()) lastCalculatedHintTime += gameDelta();
            co_await nextFrame();
        }
        StartCalculationForHint();
        if (hintHandObject->node().active())
            co_await until([this] { return !hintHandObject->node().active(); });
        else
            co_await seconds(1);
    }
}

std::optional<HintSearch> GameplayHintIndicator::search() {
    selectedFoodRecepieCreationData = FoodReceipiesCreationData::load(kitchenInPlay());
    if (!selectedFoodRecepieCreationData) return {};
    // Built anew for each question, because a search gathers the kitchen's items once, in its
    // constructor.
    HintSearch kitchen(FoodTrucksSpawner::instance->node(), *selectedFoodRecepieCreationData);
    kitchen.platesServeThemselves = IsAutoServeBoosterOn();
    return kitchen;
}

void GameplayHintIndicator::StartCalculationForHint() {
    if (!CanShowGameplayHint()) return;
    // Old results go before the search, so nothing stale is left if there are no recipes. The
    // three calculations below must keep their order, as each reads what the one before has
    // filled.
    hintTarget.reset();
    customerOrderProgressDatas.clear();
    servableHints.clear();
    auto kitchen = search();
    if (!kitchen) return;
    CalculateCurrentCustomerOrders();
    CalculateCustomersProgress(*kitchen);
    SetGameplayHintData();
    // A kitchen in which no order can go on would be a trap for a player who has forgotten the dustbin. And where
    // nothing may burn, the step that one customer needs could let another's food burn, which loses the level.
    if (!hintTarget || GameController::instance->hasRule(SpecialConstraint::NO_BURN))
        return showTapForAllOrders(*kitchen);
    DebugClass::DebugNormalMessage("Hint for " + hintTarget->targetRecepie->receipeID + ", step " +
                                   std::to_string(hintTarget->stepIndex) + ": " + hintTarget->hintTransform->name);
    ShowHintHandObjectAt(*hintTarget->hintTransform);
}

// The share of patience that is left; SetGameplayHintData() turns it into the share used up.
static float patienceOf(const CustomerOrderProgressData& waiting) { return waiting.myCustomer->MyFillAmount; }

void GameplayHintIndicator::CalculateCurrentCustomerOrders() {
    for (auto& figure : CustomerFoodServeHandle::instance->ActiveCustomers)
        if (auto* customer = figure && figure->tag == "ActiveCustomer" ? figure->get<CustomerMaster>() : nullptr)
            customerOrderProgressDatas.push_back({customer, dishesAwaitedBy(*customer)});
    // Customers with equal patience keep their order in ActiveCustomers.
    std::ranges::stable_sort(customerOrderProgressDatas, {}, patienceOf);
}

void GameplayHintIndicator::CalculateCustomersProgress(const HintSearch& kitchen) {
    for (const CustomerOrderProgressData& waiting : customerOrderProgressDatas) {
        auto& codes = waiting.myOrders;
        // A dish ordered twice by one customer gets one hint: of the codes A, B, A the last is
        // skipped, because the search before it finds the first. Codes without a recipe are
        // skipped too.
        for (auto code = codes.begin(); code != codes.end(); ++code) {
            const FoodRecepiesInfo* recipe = kitchen.recipeOf(*code);
            if (!recipe || std::find(codes.begin(), code, *code) != code) continue;
            if (auto tap = kitchen.nextTap(*recipe))
                servableHints.push_back({waiting, recipe, tap.stepIndex, 0, tap.targetTransform});
        }
    }
}

// A topping counts as still to be done, any other step as done.
static int stepsToGo(const CustomerServableHintInfo& hint) {
    auto& steps = hint.targetRecepie->foodRecepieSteps;
    bool tops = hint.stepIndex >= 0 && steps[size_t(hint.stepIndex)].recepieStepType == RecepieStepType::TOPPING;
    // Of 5 steps, a tap at index 2 leaves 5 - 2 - 1 = 2 to go, or 3 if it is a topping. An unknown
    // step, -1, leaves all 5.
    return int(steps.size()) - hint.stepIndex - (tops ? 0 : 1);
}

bool GameplayHintIndicator::HintCompareFunction(const CustomerServableHintInfo& a, const CustomerServableHintInfo& b) {
    // The number of steps decides only between equal priorities, such as those of two dishes for
    // the same customer.
    return a.priority != b.priority ? a.priority > b.priority : stepsToGo(a) < stepsToGo(b);
}

void GameplayHintIndicator::SetGameplayHintData() {
    // A customer with .25 of the patience left is looked up at .75 on the curve, one with .6 left
    // at .4. As the default curve rises from 0 to 1, the first goes ahead.
    for (auto& hint : servableHints)
        hint.priority = customerFillPriorityForMoreThanOneSteps.at(1 - patienceOf(hint.customerOrderProgressData));
    std::ranges::stable_sort(servableHints, HintCompareFunction);
    if (!servableHints.empty()) hintTarget = servableHints.front();
}

void GameplayHintIndicator::showTapForAllOrders(const HintSearch& kitchen) {
    // With nobody waiting, the plan isn't asked and the hand stays away.
    auto tap = customerOrderProgressDatas.empty() ? HintSearch::Tap{} : kitchen.forAllOrders();
    if (tap) ShowHintHandObjectAt(*tap.targetTransform, tap.purpose == tap.throwAway);
}

void GameplayHintIndicator::showHowToThrowAway() {
    auto kitchen = CanShowGameplayHint() ? search() : std::nullopt;
    if (Node* waste = kitchen ? kitchen->waste() : nullptr) ShowHintHandObjectAt(*waste, true);
}

// ------------------------------------------------------------------ One step of a recipe

bool GameplayHintIndicator::ShowGameplayHintFor(const RecepieStep& step, const FoodRecepiesInfo& recipe) {
    auto kitchen = search();
    auto tap = kitchen ? kitchen->tapFor(step, recipe) : HintSearch::Tap{};
    if (!tap) return false;
    ShowHintHandObjectAt(*tap.targetTransform);
    // A tap that only prepares the step returns false, so the caller tries the step again. The
    // lock keeps the hand in place through the press that follows.
    if (tap.isTapOnCondition) isPointerUpLocked = true;
    return !tap.isTapOnCondition;
}

// ------------------------------------------------------------------ A player who comes back

static void noteComeback() {
    SPrefs::SetString(GameplayHintIndicator::ComeBackTutorialShownKey, DateTime::device().text());
}

// With no readable time noted, the present one is written down and the answer is no, so the hours
// count from then. With the defaults, 25 hours later is late enough, but not once the game has
// been opened on a third day.
bool GameplayHintIndicator::isComebackDue() const {
    DateTime last;
    const std::string noted = SPrefs::GetString(ComeBackTutorialShownKey);
    if (noted.empty() || !guarded("the last comeback", [&] { last = DateTime::parse(noted); }))
        return noteComeback(), false;
    return DateTime::device() - last >= TimeSpan::hours(comeBackTutorialShowAfterHours) &&
           AutoOpenOfferController::GetTotalGameOpenedDayCount() <= showComeBackTutorialForDays;
}

static bool isWalkedThrough(RecepieStepType type) {
    using enum RecepieStepType;
    return type == INGREDIENT || type == COOKING_TOOL || type == TOPPING;
}

// A step that doesn't come about, as when the player has served the dish plain, is given up: all other hints wait.
Routine GameplayHintIndicator::StartComebackTutorial() {
    constexpr float longestWait = 15;  // seconds; no food cooks so long
    auto kitchen = search();
    // A share of its own, since each search() replaces the member while this routine still goes
    // through the steps between its waits.
    auto recipes = selectedFoodRecepieCreationData;
    if (!kitchen || recipes->showRecepieStepsTutorial.empty()) co_return;
    auto& dishes = recipes->showRecepieStepsTutorial;
    const FoodRecepiesInfo* recipe = kitchen->recipeOf(dishes[size_t(randomInt(0, int(dishes.size())))]);
    // Noted even if the recipe isn't found, so the next attempt has to wait out the hours as well.
    noteComeback();
    if (!recipe) co_return;
    for (const RecepieStep& step : recipe->foodRecepieSteps) {
        // Searched afresh, as the kitchen may have changed during the waits. A step whose thing
        // isn't there is left out.
        if (!isWalkedThrough(step.recepieStepType) || !search()->GetItemWithId(step.recepieID)) continue;
        co_await until([this] { return CanShowGameplayHint(); });
        // Until this time the step is tried every half second, since food may still be cooking or
        // a preparing tap may have to come first.
        double end = gameTime() + longestWait;
        while (!(isWaitingForTap = ShowGameplayHintFor(step, *recipe)) && gameTime() < end) co_await seconds(.5f);
        // OnPointerUp() clears the flag. After a step that was given up it is false already, and
        // the next step follows at once.
        co_await until([this] { return !isWaitingForTap; });
    }
}

static const TemplateDefinition hintHand{"Level/HintHand", [](Node& node) {
                                             node.attach<Screen>(screen_order::scene + 50);
                                             node.attach<GameplayHintIndicator>().hintHandObject =
                                                 PointingHand::add(node);
                                         }};
