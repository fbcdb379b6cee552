/*
 * Brings customers in for a lesson, outside the level's usual course. Both steps go through
 * bringIn, which spawns the figure, fills its order box and moves the level's customer count on.
 * The single step then waits for its guest to arrive, while the multiple one completes after a
 * fixed time. Customers brought in by the latter stay in Used, so that skipping the lesson can
 * undo their impatience.
 */
#include "kitchen/lessons/customer_steps.h"

#include "level/customers/customer.h"
#include "level/customers/customer_pool.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"

static const Order& orderOfLevel(int index) {
    auto& orders = GameController::instance->MyLevel->orders;
    // The index wraps around: with 3 orders, index 4 gives order 1.
    return orders[size_t(index) % orders.size()];
}

static CustomerMaster* bringIn(int index, const Order& order) {
    constexpr float hurriedPace = 1000;
    GameController& game = *GameController::instance;
    const LevelConfig& level = *game.MyLevel;
    // The spawner wants the total too: a TIME level takes it from its list of orders, others from
    // the constraint's value.
    int all = level.mainConstraint == MainConstraint::TIME ? int(level.orders.size()) : level.constraintValue;
    Node* figure = CharacterSpawner::instance->SpawnCharacter(index, all);
    // No figure means no customer, and the count below stays as it was.
    if (!figure) return nullptr;
    auto& customer = figure->need<CustomerMaster>();
    customer.IsInTutorial = true;
    // A level without a waiting time of its own leaves the customer's default.
    if (level.customerWaitTime > 0) customer.CustomerWaitTime = level.customerWaitTime;
    customer.TotalitemCount = int(order.orderItems.size());
    for (const OrderItem& dish : order.orderItems)
        CustomerFoodServeHandle::instance->SpawnItemInCustomerBox(dish.foodID, dish.reciepeIndex, *figure);
    figure->need<CharacterMovement>().speed = hurriedPace;
    ++game.currentCustomerIndex;
    return &customer;
}

void GenerateSingleCustomer::StartStep(std::function<void()> done) {
    TutorialStep::StartStep(std::move(done));
    // An order set by the lesson goes before orderIndex. If nobody came, waitFor gets an empty
    // reference, skips the wait for the arrival and still completes, so the lesson doesn't hang.
    run(waitFor(bringIn(0, order.orderItems.empty() ? orderOfLevel(orderIndex) : order)));
}

Routine GenerateSingleCustomer::waitFor(Ref<CustomerMaster> customer) {
    while (customer && !customer->node().need<CharacterMovement>().IsActivated) co_await seconds(.1f);
    // The guest before is seen to pay: what comes next darkens the kitchen.
    co_await until([] { return GameController::instance->coinPrefMover <= 0; });
    OnStepComplete();
}

// By themselves, newcomers' customers never do.
static Routine lookWorried(Ref<CustomerMaster> customer) {
    while (!customer->node().need<CharacterMovement>().IsActivated) co_await nextFrame();
    customer->PlayAnimation(CustomerMaster::Sad);
}

void GenerateMultipleCustomer::StartStep(std::function<void()> done) {
    constexpr float littlePatience = .2f;
    TutorialStep::StartStep(std::move(done));
    for (int i = 0; i < customerCount; ++i) {
        CustomerMaster* customer = bringIn(i, orderOfLevel(i));
        // One failed spawn ends the loop; the step completes all the same with those who came.
        if (!customer) break;
        Used.push_back(customer);
        if (!dropFiller) continue;
        customer->setPatience(littlePatience);
        customer->run(lookWorried(customer));
    }
    run(completeSoon());
}

Routine GenerateMultipleCustomer::completeSoon() {
    co_await seconds(.5f);
    OnStepComplete();
}

void GenerateMultipleCustomer::OnSkipBtnClickForBoosterHints() {
    for (auto& customer : Used) {
        // All get their full patience back, but only those still Sad change animation, so one who
        // is doing something else isn't interrupted.
        customer->ResetFillers();
        if (customer->CurrentState == CustomerMaster::Sad) customer->PlayAnimation(CustomerMaster::Idle);
    }
}
