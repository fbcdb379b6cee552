/*
 * Builds the level's customers once and lets them take turns, so that a few figures serve any
 * number of orders. CharLimitSet makes and shuffles them; SpawnCharacter takes the first from the
 * pool, puts it in the queue and shows it, which starts its walk in. When it has left,
 * DisableOneCharacter hides it and puts it at the end of the pool. At the bottom the scene node is
 * set up with the queue and the counter as separate parents.
 */
#include "level/customers/customer_pool.h"

#include <algorithm>

#include "core/state/event_restaurant.h"
#include "level/customers/customer.h"
#include "level/customers/order_bubble.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "platform/draw/draw.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/scene/clip.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/guest.h"

// ------------------------------------------------------------------ Who comes

static size_t peopleIn(int level, size_t all) {
    struct Range {
        int last;
        size_t people;
    };
    // The first row whose `last` isn't below the level counts, so the rows must rise: level 12
    // gets 7 people, level 10 everybody. Past 75 everybody comes too.
    const Range ranges[] = {{9, 6}, {10, all}, {15, 7}, {20, 8}, {30, all}, {45, 9}, {60, 10}, {75, 11}};
    auto range = std::ranges::find_if(ranges, [level](const Range& range) { return level <= range.last; });
    return range == std::end(ranges) ? all : range->people;
}

// What belongs to the place, on the neck, in one of three colours.
static void hangOnNeck(Node& puppet, size_t index) {
    std::vector<std::string> wear;
    Resources::use("restaurants", [&](const Json& file) { file.at("GuestsWear").get_to(wear); });
    // Kitchens count from 1, the list from 0. A kitchen 0 would wrap to a huge number, which the
    // size check below turns away.
    const size_t restaurant = size_t(kitchenInPlay()) - 1;
    if (restaurant >= wear.size() || wear[restaurant].empty()) return;
    Node& head = puppet.at("head");
    Node& worn = puppet.add("wear", {}, {120, 80});
    worn.setPivot({.5f, .75f});
    // Takes the head's place among the parts, so the head comes right after it.
    worn.setSiblingIndex(head.siblingIndex());
    worn.attach<Picture>("art/customers/wear/" + wear[restaurant] + std::to_string(index % 3 + 1));
    // Hung on the same part and point as the head, so it follows the neck's movements.
    const auto& neck = head.need<Joint>();
    worn.attach<Joint>(neck.on.get(), neck.at);
}

static void buildCustomer(Node& figure, size_t index) {
    // Has to come first: onEnable of CustomerMaster uses the bubble, the puppet and the mood mark,
    // which are only made below.
    figure.setActive(false);
    auto& master = figure.attach<CustomerMaster>();
    figure.attach<CharacterMovement>();
    master.FoodItemContainer = Adjust_Character_Items::build(figure);
    Node& puppet = figure.add("Figure");
    master.figure = buildPuppet(puppet, "art/customers/" + dressedFor(kitchenInPlay(), figure.name),
                                ClipSet::load("art/customers/moves"));
    hangOnNeck(puppet, index);
    // Keeps the face free of things that look for a free place, such as an event's counter.
    figure.add("Face", {0, 168}, {124, 170}).attach<KeptClear>();
    master.moodMark = figure.add("Mood").attach<Picture>("art/customers/order/heart");
}

void CustomerPoolController::onWake() { CharLimitSet(); }

void CustomerPoolController::CharLimitSet() {
    const std::vector<std::string> guests = guestsOf(kitchenInPlay());
    for (size_t i = 0; i < peopleIn(AlwaysAliveScript::instance->ThiscurrentLevel(), guests.size()); ++i)
        CurrentPool.push_back(node().build(guests[i], [i](Node& figure) { buildCustomer(figure, i); }));
    std::ranges::shuffle(CurrentPool, randomSource());
}

Node* CustomerPoolController::EnableOneCharacter() {
    // One always stays behind, so lastGuest has somebody to name: of 6 figures at most 5 are out
    // at once.
    if (CurrentPool.size() < 2) return nullptr;
    Node* next = CurrentPool.front().get();
    CurrentPool.erase(CurrentPool.begin());
    return next;
}

// Hiding it runs onDisable, which clears its event mark and its state of leaving. At the end of
// the list it waits until all the others at home have had their turn.
void CustomerPoolController::DisableOneCharacter(Node& figure) {
    figure.setActive(false);
    figure.setParent(&node());
    CurrentPool.push_back(figure);
}

// ------------------------------------------------------------------ Who comes next

Node* CharacterSpawner::SpawnCharacter(int index, int count) {
    Node* figure = CustomerPoolController::instance->EnableOneCharacter();
    if (!figure) return nullptr;
    figure->setParent(CustomerParentKeeper.get());
    // Index 0 gets 97, index 48 gets 49, and index 49 starts again at 97. So the order stays above
    // the range of those who leave.
    figure->setOrder(customer_order::waiting + 48 - index % 49);  // later ones stand behind
    // Runs onEnable, which empties the order, so dishes and lesson flags can only be set after
    // this call.
    figure->setActive(true);
    if (IsFakeCustomers) --TotalFakeCustomers;

    GameController& level = *GameController::instance;
    auto& movement = figure->need<CharacterMovement>();
    movement.isLast = index == count - 1;
    // While there is time, the next round of orders follows.
    if (movement.isLast && level.isTimed()) level.run(level.LoadCustomers());
    return figure;
}

void CharacterSpawner::OnTutorialComplete() {
    for (auto* customer : CustomersFoundEmptyPos->allBelow<CustomerMaster>()) {
        // Those whose lesson a served dish has already ended are passed over and keep their
        // patience.
        if (!std::exchange(customer->IsInTutorial, false)) continue;
        // With 0 onFrame would take the patience as used up as soon as the lesson ends.
        if (customer->CustomerWaitTime == 0) customer->CustomerWaitTime = 24;
        // A bar at exactly .2 stays there; any other is filled up.
        if (customer->MyFillAmount != .2f) customer->ResetFillers();
    }
}

// ------------------------------------------------------------------ Their place in the scene

static const TemplateDefinition customers{"Level/Customers", [](Node& node) {
                                              auto& spawner = node.attach<CharacterSpawner>();
                                              node.attach<CustomerPoolController>();
                                              node.attach<CustomerFoodServeHandle>();
                                              // The order of the children here is the order of
                                              // waiting: takeSpot lets only the first one look for
                                              // a spot.
                                              spawner.CustomerParentKeeper = node.add("Queue");
                                              spawner.CustomersFoundEmptyPos = node.add("At the counter");
                                          }};
