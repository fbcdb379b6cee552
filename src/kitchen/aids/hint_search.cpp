/*
 * Finds what a player should tap next for one dish, one step of a recipe or all orders together.
 * The items of the kitchen are gathered once, at construction, while the states of plates, stoves
 * and machines are read at each question. For a dish the search goes backwards from the finished
 * plate, through toppings and cooking, to raw food. Answers travel as a Tap that counts as false
 * without a target, so one attempt can give way to the next. A CooksPlan kept with the kitchen
 * checks many of these taps and fills in where the recipes say too little.
 */
#include "kitchen/aids/hint_search.h"

#include <algorithm>
#include <set>

#include "kitchen/aids/cooks_plan.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "level/customers/customer.h"
#include "level/customers/order_bubble.h"
#include "level/customers/serving.h"

using enum RecepieStepType;
using Tap = HintSearch::Tap;

// The tags in the order bubble are the dish codes, and holders tagged "Untagged" are passed over.
// A dish awaited twice is listed twice.
std::vector<std::string> dishesAwaitedBy(const CustomerMaster& customer) {
    std::vector<std::string> codes;
    for (Node* dish : customer.FoodItemContainer->GetItemHolders())
        if (dish->tag != "Untagged") codes.push_back(dish->tag);
    return codes;
}

// ------------------------------------------------------------------ Recipes

template <class List, class Test>
static auto* firstOf(const List& list, Test fits) {
    // The result points into the list itself and is good only as long as the list is. indexOf()
    // depends on that.
    auto found = std::ranges::find_if(list, fits);
    return found == list.end() ? nullptr : &*found;
}
static const RecepieStep* stepOf(const FoodRecepiesInfo& recipe, RecepieStepType type) {
    return firstOf(recipe.foodRecepieSteps, [&](auto& step) { return step.recepieStepType == type; });
}
// Compares the whole step through IsEqual(), where the overload above takes the first step of a
// type.
static const RecepieStep* stepOf(const FoodRecepiesInfo& recipe, const RecepieStep& wanted) {
    return firstOf(recipe.foodRecepieSteps, [&](auto& step) { return step.IsEqual(wanted); });
}
// The step must lie in this very recipe, as its index is the distance from the first one: the
// third step gives 2. No step gives -1.
static int indexOf(const FoodRecepiesInfo& recipe, const RecepieStep* step) {
    return step ? int(step - recipe.foodRecepieSteps.data()) : -1;
}

// Without a target the Tap counts as false, though its purpose and step are filled in. Callers can
// therefore pass on the result of a lookup unchecked.
static Tap tapOn(Node* target, Tap::Purpose purpose, int stepIndex = -1) {
    return {
        .calculationResult = target != nullptr, .targetTransform = target, .stepIndex = stepIndex, .purpose = purpose};
}
static Tap asStep(Tap tap, const FoodRecepiesInfo& recipe, RecepieStepType type) {
    tap.stepIndex = indexOf(recipe, stepOf(recipe, type));
    return tap;
}

const FoodRecepiesInfo* HintSearch::recipeOf(const std::string& code) const {
    return firstOf(recipes_.foodRecepiesInfos, [&](auto& recipe) { return recipe.receipeID == code; });
}

// A rule joins the dish as it now lies on the plate with the dish that is wanted, and names the
// topping that leads from one to the other.
const ToppingConditionsInfo* HintSearch::GetToppingBeAdded(const std::string& dish, const std::string& wanted) const {
    return firstOf(recipes_.toppingConditionsInfos, [&](auto& rule) { return rule.DoesConditionExist(dish, wanted); });
}

const ItemTapConditionInfo* HintSearch::conditionOf(const RecepieStep& step) const {
    return firstOf(recipes_.itemTapConditionsInfos, [&](auto& it) { return it.recepieStepForCondition.IsEqual(step); });
}

// The state a plate must be in to take this tool's food. Without a condition that is "Idle".
std::string HintSearch::GetCookingToolAnimationCondition(const std::string& tool) const {
    auto* condition = firstOf(recipes_.itemTapConditionsInfos,
                              [&](auto& it) { return it.recepieStepForCondition.recepieID == tool; });
    return condition ? condition->animationCondition : "Idle";
}

// ------------------------------------------------------------------ The kitchen

// It stays with its kitchen, as it remembers the ways to the dishes.
static CooksPlan& planOf(Node& kitchen) {
    struct Kept : Component {
        explicit Kept(Node& kitchen) : plan(kitchen) {}
        CooksPlan plan;
    };
    auto* kept = kitchen.get<Kept>();
    return (kept ? *kept : kitchen.attach<Kept>(kitchen)).plan;
}

HintSearch::HintSearch(Node& kitchen, const FoodReceipiesCreationData& recipes)
    : kitchen_(kitchen), items_(kitchen.allBelow<Item>()), recipes_(recipes), plan_(planOf(kitchen)) {}

// An empty id finds nothing, even if an item has an empty FoodID. Of several items with the same
// id, the first one gathered is returned.
Node* HintSearch::GetItemWithId(const std::string& id) const {
    auto item = std::ranges::find(items_, id, &Item::FoodID);
    return id.empty() || item == items_.end() ? nullptr : &(*item)->node();
}

std::vector<Node*> HintSearch::GetAllItemWithId(const std::string& id) const {
    std::vector<Node*> things;
    for (Item* item : items_)
        if (item->FoodID == id) things.push_back(&item->node());
    return things;
}

Node* HintSearch::objectOf(const FoodRecepiesInfo& recipe, RecepieStepType type) const {
    const RecepieStep* step = stepOf(recipe, type);
    return step ? GetItemWithId(step->recepieID) : nullptr;
}

static Node* readyStove(const NonAutoItemScript& station) {
    auto* stove = firstOf(station.Fryers, [](auto& stove) { return kitchen::isCooked(*stove); });
    return stove ? &(*stove)->node() : nullptr;
}

// The machine at or above this thing, if a tap would start it.
static Node* machineToStart(const Node* thing) {
    auto* machine = thing ? thing->above<AutoMachine>() : nullptr;
    return machine && machine->CanStartMachine() ? &machine->MachineAnim->node() : nullptr;
}

// ------------------------------------------------------------------ From the plate back to the raw food

Tap HintSearch::nextTap(const FoodRecepiesInfo& recipe) const {
    // A dish that is ready is shown before the plan is asked about anything.
    if (Tap tap = CheckIfOrderIsDirectlyServable(recipe)) return tap;
    auto counts = [&](const Node& thing) { return isMadeWith(thing, recipe); };
    // Chores count only at stations this dish is made with. They get the index of the last step
    // and so rank as almost done: with 5 steps that is index 4, which leaves none to go unless
    // that step is a topping.
    if (auto chore = plan_.chores(counts))
        return tapOn(chore->thing, Tap::tend, int(recipe.foodRecepieSteps.size()) - 1);
    // A tap that fits the recipe may still not bring this dish nearer, and the plan has the last
    // word on that.
    auto helps = [&](const Tap& tap) { return tap && plan_.helps(*tap.targetTransform, recipe.receipeID); };
    if (Tap tap = CheckIfOrderIsServableByAddingTopping(recipe); helps(tap)) return tap;
    if (Tap tap = CheckIfOrderIsBeingMadeByTool(recipe); helps(tap)) return tap;
    if (Tap tap = planned(recipe)) return tap;
    Tap another = AddOrderProcessBeginStep(recipe);
    // The order matters: isMoreWanted() uses the raw food and its station unchecked, and only a
    // Tap that counts as true shows that both exist.
    return helps(another) && isMoreWanted(recipe) ? another : Tap{};
}

// The chores of other stations can wait until this dish is served.
bool HintSearch::isMadeWith(const Node& thing, const FoodRecepiesInfo& recipe) const {
    // Goes by the station, not by the thing itself, so whatever lies at a station that holds one
    // part of the recipe counts.
    const auto* station = thing.above<kitchen::Station>();
    return std::ranges::any_of(recipe.foodRecepieSteps, [&](const RecepieStep& step) {
        Node* part = GetItemWithId(step.recepieID);
        return part && part->above<kitchen::Station>() == station;
    });
}

Tap HintSearch::CheckIfOrderIsDirectlyServable(const FoodRecepiesInfo& recipe) const {
    Node* holder = objectOf(recipe, PICK_PLATE);
    return holder ? asStep(GetPickPlateTapTargetTransform(*holder, recipe), recipe, PICK_PLATE) : Tap{};
}

Tap HintSearch::CheckIfOrderIsServableByAddingTopping(const FoodRecepiesInfo& recipe) const {
    Node* holder = objectOf(recipe, PICK_PLATE);
    return holder && stepOf(recipe, TOPPING) ? GetToppingAddTapTargetTransform(*holder, recipe) : Tap{};
}

Tap HintSearch::CheckIfOrderIsBeingMadeByTool(const FoodRecepiesInfo& recipe) const {
    Node* tool = objectOf(recipe, COOKING_TOOL);
    if (!tool) return {};
    // The tool was found through this step, so the step exists and can be dereferenced.
    return asStep(GetCookingToolTapTargetTransform(*tool, *stepOf(recipe, COOKING_TOOL)), recipe, COOKING_TOOL);
}

Tap HintSearch::AddOrderProcessBeginStep(const FoodRecepiesInfo& recipe) const {
    Node* ingredient = objectOf(recipe, INGREDIENT);
    return ingredient ? asStep(GetIngredientTapTargetTransform(*ingredient), recipe, INGREDIENT) : Tap{};
}

// Answers for this step alone, without asking the plan whether it helps a waiting dish. A topping
// is the exception in that the whole recipe is searched for a plate that lacks one. Types not
// named here give no tap.
Tap HintSearch::tapFor(const RecepieStep& step, const FoodRecepiesInfo& recipe) const {
    Node* thing = GetItemWithId(step.recepieID);
    if (!thing) return {};
    switch (step.recepieStepType) {
        case INGREDIENT: return GetIngredientTapTargetTransform(*thing);
        case COOKING_TOOL: return GetCookingToolTapTargetTransform(*thing, step);
        case PICK_PLATE: return GetPickPlateTapTargetTransform(*thing, recipe);
        case TOPPING: return CheckIfOrderIsServableByAddingTopping(recipe);
        default: return {};
    }
}

// ------------------------------------------------------------------ Plates

// What holds no plates of its own is a part of a machine, which does.
static std::vector<MoveToDestinationItem*> platesOf(Node& holder) {
    auto plates = holder.allBelow<MoveToDestinationItem>();
    auto* machine = holder.above<AutoMachine>();
    if (!plates.empty() || !machine) return plates;
    // Of the machine's places for plates, the first active one is searched; with none active the
    // list stays empty.
    auto* first = firstOf(machine->PlatesForUnlock, [](auto& plate) { return plate->active(); });
    return first ? (*first)->allBelow<MoveToDestinationItem>() : plates;
}

Tap HintSearch::GetPickPlateTapTargetTransform(Node& holder, const FoodRecepiesInfo& recipe) const {
    // Where plates serve themselves, a tap on one would be a needless hint.
    if (platesServeThemselves) return {};
    // The node of a plate bears the code of the dish on it, which is why its name is compared with
    // the wanted dish.
    for (auto* plate : platesOf(holder))
        if (plate->CanServe() && plate->node().name == recipe.receipeID) return tapOn(&plate->node(), Tap::serve);
    return {};
}

Tap HintSearch::GetToppingAddTapTargetTransform(Node& holder, const FoodRecepiesInfo& recipe) const {
    // The first plate whose topping can be had now wins. A plate that is moving, has no fitting
    // rule or has to wait for its topping gives way to the next.
    for (auto* plate : holder.allBelow<MoveToDestinationItem>()) {
        auto* rule = plate->Move ? nullptr : GetToppingBeAdded(plate->node().name, recipe.receipeID);
        if (!rule) continue;
        const std::string& topping = rule->toppingId;
        // The same topping in a TOPPING_TOOL step means that it has to be made before it can be
        // added.
        bool isMade = stepOf(recipe, RecepieStep{topping, TOPPING_TOOL});
        if (Tap tap = isMade ? madeTopping(topping, recipe) : readyTopping(topping, plate->node(), recipe)) return tap;
    }
    return {};
}

// One that a machine or a stove must make first.
Tap HintSearch::madeTopping(const std::string& topping, const FoodRecepiesInfo& recipe) const {
    // The caller has seen a TOPPING_TOOL step in this recipe, so there is one to dereference.
    const RecepieStep& making = *stepOf(recipe, TOPPING_TOOL);
    const int index = indexOf(recipe, &making);
    Node* tool = GetItemWithId(making.recepieID);
    if (auto* machine = tool ? tool->get<AutoMachine>() : nullptr) {
        // A finished piece is added before the machine is started again. If there is neither a
        // piece nor an idle machine, the search goes on to a stove and then to the raw topping.
        auto* made = firstOf(machine->Plates, [](auto& plate) { return plate->in("ItemInPlate"); });
        if (made)
            return tapOn(&(*made)->node(), Tap::add, indexOf(recipe, stepOf(recipe, RecepieStep{topping, TOPPING})));
        if (Node* idle = machineToStart(tool)) return tapOn(idle, Tap::begin, index);
    }
    auto* station = tool ? tool->above<NonAutoItemScript>() : nullptr;
    if (station && station->CanServeOnPlate(GetCookingToolAnimationCondition(making.recepieID)))
        if (Node* stove = readyStove(*station)) return tapOn(stove, Tap::plate, index);
    // With no stove free there is nothing to begin, and the hand stays away.
    if (station && !station->CanPutOnFryer()) return {};
    return tapOn(objectOf(recipe, TOPPING_INGREDIENT), Tap::begin, index);
}

// One that stands on the counter. It may wait for something from a machine to be on the plate.
Tap HintSearch::readyTopping(const std::string& topping, const Node& plate, const FoodRecepiesInfo& recipe) const {
    auto* step = firstOf(recipe.foodRecepieSteps, [&](auto& step) { return step.recepieID == topping; });
    auto* condition = step ? conditionOf(*step) : nullptr;
    // The plate has to wait if the condition names a cooking tool and the plate hasn't yet reached
    // the state it asks for. The hand then goes to that machine if it can be started, or else to
    // the topping itself.
    bool waits = condition && condition->showTarget.recepieStepType == COOKING_TOOL &&
                 !plate.need<Animator>().in(condition->animationCondition);
    Node* machine = waits ? machineToStart(GetItemWithId(condition->showTarget.recepieID)) : nullptr;
    return tapOn(machine ? machine : GetItemWithId(topping), Tap::add, indexOf(recipe, step));
}

// ------------------------------------------------------------------ Stoves and machines

Tap HintSearch::GetCookingToolTapTargetTransform(Node& tool, const RecepieStep& step) const {
    // A machine that can start goes first. Otherwise there must be cooked food on a stove, as a
    // step that is still cooking offers nothing to tap.
    if (Node* machine = machineToStart(&tool)) return tapOn(machine, Tap::begin);
    auto* station = tool.above<NonAutoItemScript>();
    Node* stove = station ? readyStove(*station) : nullptr;
    if (!stove) return {};
    auto* condition = conditionOf(step);
    if (station->CanServeOnPlate(condition ? condition->animationCondition : "Idle")) return tapOn(stove, Tap::plate);
    // The food is cooked, but no plate is in the state it needs, so the hand points at what brings
    // a plate there. The mark tells ShowGameplayHintFor() that the step itself is still to come.
    Tap prepare = tapOn(conditionTarget(step), Tap::add);
    prepare.isTapOnCondition = bool(prepare);
    return prepare;
}

Node* HintSearch::conditionTarget(const RecepieStep& step) const {
    Node* tool = GetItemWithId(step.recepieID);
    if (Node* machine = machineToStart(tool)) return machine;
    auto* station = tool ? tool->above<NonAutoItemScript>() : nullptr;
    auto* condition = conditionOf(step);
    // Preparing has a point only while cooked food waits on a stove and there is a plate in "Idle"
    // to begin with.
    if (!station || !condition || !readyStove(*station) || !station->CanServeOnPlate("Idle")) return nullptr;
    Node* wanted = GetItemWithId(condition->showTarget.recepieID);
    auto* maker = wanted ? wanted->above<NonAutoItemScript>() : nullptr;
    // Something from another station may need cooking first, so its way is followed. What belongs
    // to this station, or to none, is tapped directly.
    return maker && maker != station ? nextTowards(*wanted, *maker) : wanted;
}

// Food that another station cooks is taken from its tray, or else from its stove. While it cooks there is only waiting.
Node* HintSearch::nextTowards(Node& raw, const NonAutoItemScript& maker) {
    if (auto* tray = kitchen::firstIn(maker.Plates, "ItemInPlate")) return &tray->node();
    if (Node* stove = readyStove(maker)) return stove;
    return std::ranges::all_of(maker.Fryers, [](auto& stove) { return stove->in("Idle"); }) ? &raw : nullptr;
}

// Stations that share their stoves must all have one free.
Tap HintSearch::GetIngredientTapTargetTransform(Node& ingredient) const {
    auto* station = ingredient.above<NonAutoItemScript>();
    Item* stoves = station ? station->CookingMachineData.get() : nullptr;
    if (!stoves) return {};
    // Things with the FoodID of this station's stoves lead to the stations that share them. One of
    // these without a free stove is enough to begin nothing.
    for (Node* thing : GetAllItemWithId(stoves->FoodID))
        if (auto* sharing = thing->above<NonAutoItemScript>(); sharing && !sharing->CanPutOnFryer()) return {};
    return tapOn(&ingredient, Tap::begin);
}

// Food that no order waits for would burn.
bool HintSearch::isMoreWanted(const FoodRecepiesInfo& recipe) const {
    // Compares the dishes still awaited that start from the same raw food with the food already
    // under way. With 3 lacking, 2 portions on stoves and 1 on a plate, 3 > 3 fails and nothing
    // new is begun; with the plate empty, 3 > 2 allows one more.
    Node* raw = objectOf(recipe, INGREDIENT);
    int lacking = 0;
    for (auto& figure : CustomerFoodServeHandle::instance->ActiveCustomers)
        for (const std::string& code : dishesAwaitedBy(figure->need<CustomerMaster>()))
            if (auto* other = recipeOf(code); other && objectOf(*other, INGREDIENT) == raw) ++lacking;
    // Food that flies off has left its place and no longer counts as stock.
    auto holdsFood = [](auto& place) {
        return place->node().active() && !place->in("Idle") && !kitchen::flies(*place);
    };
    const NonAutoItemScript& station = *raw->above<NonAutoItemScript>();
    return lacking >
           std::ranges::count_if(station.Fryers, holdsFood) + std::ranges::count_if(station.Plates, holdsFood);
}

// ------------------------------------------------------------------ What the recipes don't tell

static Tap tapOf(const CooksPlan::Choice& choice) {
    // Indexed by the worth the plan gives a choice, from 0 for throwing away to 4 for serving. A
    // change in the plan's order must be made here as well.
    constexpr Tap::Purpose byWorth[] = {Tap::throwAway, Tap::add, Tap::begin, Tap::plate, Tap::serve};
    return choice ? tapOn(choice->thing, byWorth[choice->worth]) : Tap{};
}

// What is thrown away for one dish may be wanted for another.
Tap HintSearch::planned(const FoodRecepiesInfo& recipe) const {
    Tap tap = tapOf(plan_.towards(recipe.receipeID));
    if (!tap || tap.purpose == Tap::throwAway || (tap.purpose == Tap::serve && platesServeThemselves)) return {};
    if (tap.purpose == Tap::serve) return asStep(tap, recipe, PICK_PLATE);
    if (tap.purpose == Tap::plate) return asStep(tap, recipe, COOKING_TOOL);
    // The plan doesn't say which step this is, so it counts as the first. With 5 steps that leaves
    // 4 to go, and a dish nearer its end goes ahead at equal priority.
    tap.stepIndex = 0;
    return tap;
}

Tap HintSearch::forAllOrders() const {
    Tap tap = tapOf(plan_.next(false));
    // The plan may want a place cleared of food that is still good. The hand shows throwing away
    // only for what the plan itself calls waste.
    const bool isGood = tap && tap.purpose == Tap::throwAway && !plan_.isWaste(*tap.targetTransform);
    return isGood || (tap.purpose == Tap::serve && platesServeThemselves) ? Tap{} : tap;
}

// Something burnt is returned as soon as it is found. A dish nobody waits for is only remembered,
// the last one found replacing those before, and is returned if nothing is burnt.
Node* HintSearch::waste() const {
    std::set<std::string> wanted;
    for (auto& figure : CustomerFoodServeHandle::instance->ActiveCustomers)
        for (const std::string& code : dishesAwaitedBy(figure->need<CustomerMaster>())) wanted.insert(code);
    Node* dish = nullptr;
    for (auto* thing : kitchen_.allBelow<InputButton>()) {
        auto* timer = thing->node().below<CookTimerScript>();
        if (timer && timer->IsBurned) return &thing->node();
        auto* place = thing->node().get<Animator>();
        // Empty plates, plain items, items in the making and plates that fly off are no finished
        // dishes, so their names aren't compared with the orders.
        const bool isDish = thing->node().get<MoveToDestinationItem>() && place && !place->in("Idle") &&
                            !place->in("ItemInPlate") && !place->in("ItemMakingInPlate") && !kitchen::flies(*place);
        if (isDish && !wanted.contains(thing->node().name)) dish = &thing->node();
    }
    return dish;
}
