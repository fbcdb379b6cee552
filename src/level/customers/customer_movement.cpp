// How a customer walks in, takes a free spot at the counter, and leaves.
#include <algorithm>

#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "kitchen/aids/constraint_highlight.h"
#include "level/customers/customer.h"
#include "level/customers/customer_pool.h"
#include "level/customers/order_bubble.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "level/results/level_end.h"
#include "platform/draw/draw.h"
#include "platform/scene/clip.h"

static constexpr float outside = 1000;  // x where customers come in and leave, beyond every screen's edge

// The table is for levels 1 to 5: on level 3 a customer walks at 200, and from level 6 on at 243.
// onEnable calls this for each visit, because leaving has set the speed to 300.
void CharacterMovement::CustomerSpeerController() {
    static constexpr float beginners[] = {150, 170, 200, 215, 230};
    const int level = highestLevel();
    speed = level >= 1 && level <= 5 ? beginners[level - 1] : 243;
}

static CustomerMaster& master(const Component& figure) { return figure.node().need<CustomerMaster>(); }
// Those who walk are a little further back than those who wait: smaller, and in their shade.
static constexpr float walkersSize = .92f;
static void shade(Node& figure, Color color) {
    for (auto* part : figure.allBelow<Picture>(true)) part->color = color;
}
// Mirrors only the puppet, not the customer's node, so the order bubble isn't turned round with
// it.
static void walk(const Component& figure, bool left) {
    Node& body = master(figure).figure->node();
    body.setScale({left ? -walkersSize : walkersSize, walkersSize});
    shade(body, Color::hex(0xd8ccd4));
}

// ------------------------------------------------------------------ Coming in

void CharacterMovement::onEnable() {
    CustomerSpeerController();
    // Either side is equally likely. The sign of entry_ also gives the direction for the whole
    // visit, since the customer leaves at -entry_.
    entry_ = randomFloat(0, 1) > .5f ? -outside : outside;
    walk(*this, entry_ > 0);
    node().setPosition({entry_, 0});
    node().tag = "Untagged";
    comingIn_ = run(comeIn());
}

// Without this, a figure that went home once would ignore MoveToDestinationSpot on its next visit.
void CharacterMovement::onDisable() { IsActivated = IsGoingHome = false; }

Routine CharacterMovement::comeIn() {
    co_await seconds(.2f);
    while (!takeSpot()) co_await seconds(1.6f);
    // The height is set while the figure is still outside, so the walk itself is level.
    node().setPosition({entry_, Emptyspot->position().y});
    co_await walkTo(Emptyspot->position().x);
    arrive();
}

// Only the head of the queue looks for one.
bool CharacterMovement::takeSpot() {
    auto& spawner = CharacterSpawner::instance;
    // Taking a spot moves the figure out of the queue, which makes the next one the head.
    if (node().parent() == spawner->CustomerParentKeeper.get() && node().siblingIndex() > 0) return false;
    auto& spots = GameController::instance->CustomerRandomPositions;
    auto free = std::ranges::find_if(spots, [](auto& spot) { return spot->tag == "EmptySpot"; });
    if (free == spots.end()) return false;
    Emptyspot = *free;
    // The tag is what reserves the spot. Nothing waits between finding and tagging it, so two
    // customers can't take the same one.
    Emptyspot->tag = "Untagged";
    node().setParent(spawner->CustomersFoundEmptyPos.get());
    return true;
}

Routine CharacterMovement::walkTo(float x) {
    // Ends only when x is met exactly, so it relies on moveTowards stopping at the target instead
    // of passing it. The speed is read in each frame, so a change counts in mid-walk.
    while (node().position().x != x) {
        node().setPosition(moveTowards(node().position(), {x, node().position().y}, speed * gameDelta()));
        co_await nextFrame();
    }
}

void CharacterMovement::arrive() {
    // A customer sent home during its walk in can still reach the spot before leave stops that
    // walk; it must not become active then.
    if (IsGoingHome) return;
    if (isLast) GameController::instance->OpenClosedRestaurant();
    node().tag = "ActiveCustomer";
    CustomerFoodServeHandle::instance->ActiveCustomers.push_back(node());
    CustomerMaster& customer = master(*this);
    customer.figure->node().setScale(walkersSize);
    shade(customer.figure->node(), {});
    tween::scale(customer.figure->node(), 1, .15f);
    customer.PlayAnimation(CustomerMaster::Idle);
    // openSoon gives up if this is off when the order has come.
    customer.IsRunUpdate = true;
    customer.OpenFoodItems();
    IsActivated = true;
}

// ------------------------------------------------------------------ Leaving

void CharacterMovement::MoveToDestinationSpot() {
    // Further calls do nothing, so a customer can't be counted down or sent to the pool twice in
    // one visit.
    if (std::exchange(IsGoingHome, true)) return;
    if (!Emptyspot) return CustomerPoolController::instance->DisableOneCharacter(node());  // it is still outside
    node().tag = "Untagged";  // a dish or a candy would come too late
    speed = 300;
    run(leave());
}

Routine CharacterMovement::leave() {
    const Ref customer = master(*this);
    co_await seconds(.5f);
    customer->FoodItemContainer->close();
    customer->IsRunUpdate = false;
    co_await seconds(.2f);
    // It may still be walking in; two routines would then pull the figure opposite ways.
    comingIn_.stop();
    giveUpSpot();
    customer->DestroyOldItemHolder();
    countDown();
    if (!customer->IsCustomerSatisfied) checkLostCustomer();

    // Moves the order from 49 to 97 down to 0 to 48: 89 becomes 40. Those who leave pass behind
    // all who wait and keep their order among themselves.
    node().setOrder(customer_order::leaving + (node().order() - customer_order::waiting));
    walk(*this, entry_ > 0);
    const bool isCross = !customer->IsCustomerSatisfied && !customer->isContent();
    customer->PlayAnimation(isCross ? CustomerMaster::Walk2 : CustomerMaster::Walk);
    co_await walkTo(-entry_);
    CustomerPoolController::instance->DisableOneCharacter(node());
}

// The spot is free again from here on, and the head of the queue finds it at its next try, at most
// about 1.6 seconds later. The customer also leaves the list that arrive put it on.
void CharacterMovement::giveUpSpot() {
    if (Emptyspot) Emptyspot->tag = "EmptySpot";
    Emptyspot = nullptr;
    std::erase(CustomerFoodServeHandle::instance->ActiveCustomers, &node());
}

// Where the number of customers is limited, one less is to come.
void CharacterMovement::countDown() {
    GameController& level = *GameController::instance;
    int left = level.mainconstraintvalue;
    if (level.isTimed() || left <= 0) return;
    // The value still includes the one who is leaving, so at 2 just one is left to come.
    if (left == 2) level.ShowMainConstrainPopUp(words("Last One"));
    level.SetMainConstraint(left - 1);
    // The last coins are still flying.
    if (left == 1)
        GameCompleteManager::instance->after(1.5f, [] { GameCompleteManager::instance->CheckGameCustomer(); });
}

void CharacterMovement::checkLostCustomer() {
    ++GameController::instance->totalCustomerLost;
    if (GameController::instance->hasRule(SpecialConstraint::NO_CUSTOMER_LEFT))
        ConstraintMover::instance->StartMoving(*master(*this).figure->node().find("head"));
}
