/*
 * Turns order items into dishes with a price, and finds the place that a finished dish goes to.
 * Dishes are built from the restaurant's food, either in a customer's bubble or as hidden samples
 * that are destroyed once their prices or picture sizes are read. Matching goes by tag: a dish
 * carries its item code until somebody claims it.
 */
#include "level/customers/serving.h"

#include <stdexcept>

#include "core/text_sound/sound_manager.h"
#include "level/customers/combo.h"
#include "level/customers/customer.h"
#include "level/customers/order_bubble.h"
#include "level/game_controller.h"

// Returns what it costs.
static int fill(Node& dish, const FoodItem& food) {
    food.FoodPrefab(dish);
    int coins = 0;
    for (Item* item : dish.allBelow<Item>(true)) {
        item->InitializePriceAndUpgrades();  // it isn't shown yet, so nothing in it has woken
        coins += item->Coins;
    }
    return coins;
}

int CustomerFoodServeHandle::priceOf(const Order& order) {
    Node& sample = node().add("Sample");
    sample.setActive(false);
    int coins = 0;
    // An item that the restaurant doesn't make adds nothing here, whereas SpawnItemInCustomerBox()
    // throws for it.
    for (const OrderItem& ordered : order.orderItems)
        if (const FoodItem* food = customerFoodItem.find(ordered.code())) coins += fill(sample.add("dish"), *food);
    sample.destroy();
    return coins;
}

bool CustomerFoodServeHandle::hasLargeOrders() {
    // The answer is kept after the first call, since finding it means building the dishes of all
    // the level's orders.
    if (hasLargeOrders_) return *hasLargeOrders_;
    Node& sample = node().add("Sample");
    sample.setActive(false);
    for (const Order& order : GameController::instance->MyLevel->orders)
        for (const OrderItem& ordered : order.orderItems)
            if (const FoodItem* food = customerFoodItem.find(ordered.code())) food->FoodPrefab(sample.add("dish"));
    hasLargeOrders_ = std::ranges::any_of(sample.allBelow<Picture>(true), [](Picture* dish) {
        return Drawing::naturalSize(dish->sprite()).x > 80;  // of four ingredients
    });
    sample.destroy();
    return *hasLargeOrders_;
}

void CustomerFoodServeHandle::SpawnItemInCustomerBox(int foodID, int recipeIndex, Node& customer) {
    OrderItem ordered{foodID, recipeIndex};
    const FoodItem* food = customerFoodItem.find(ordered.code());
    // This comes before anything is added, so a failing item leaves the customer's order as it
    // was.
    if (!food) throw std::runtime_error("nobody can order '" + ordered.code() + "' here");
    auto& master = customer.need<CustomerMaster>();
    Node& dish = master.FoodItemContainer->addDish(ordered.code());
    dish.need<TotalCoinsForFood>().TotalCoins = fill(dish, *food);
    master.AddToMyOrder(ordered);
}

Node* CustomerFoodServeHandle::FindItemWhoNeedsIT(std::string_view code) {
    if (GameController::instance->mainconstraintvalue <= 0 || !TagsController::HasTag(code)) return nullptr;
    Node* wanted = nullptr;
    float least = 0;
    for (Node* dish : Scenes::tagged(code)) {
        auto* customer = dish->above<CustomerMaster>();
        if (!customer || customer->node().tag != "ActiveCustomer") continue;
        // On a tie the dish found first keeps its claim.
        if (wanted && customer->MyFillAmount >= least) continue;
        wanted = dish;
        least = customer->MyFillAmount;
    }
    if (!wanted) return nullptr;
    // Without its code the dish isn't found by the next search, so two finished dishes can't be
    // sent to the same place.
    wanted->tag = "Untagged";
    ComboHandler::instance->StartBooster(*wanted);
    return wanted;
}

void CustomerFoodServeHandle::InvalidClickPreafabSpawn(Node*) { playEffect(&SoundManager::common_empty_tap); }
