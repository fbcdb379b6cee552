// A station that the player works by hand: `Fryers`, which are stoves of any kind, on which raw food cooks, and plates
// on which it is topped. Its state is what its animators play: a stove or plate is free in "Idle", and a plate's name
// is the code of the dish on it, which serving compares with the orders. A wrong tap changes nothing and sounds empty.
#pragma once
#include <string>
#include <vector>

#include "kitchen/stations/station.h"

class Item;

class NonAutoItemScript : public Single<NonAutoItemScript, kitchen::StoveStation> {
  public:
    std::vector<Ref<Node>> FryerForUnlock, PlatesForUnlock;  // in the order in which they are bought
    Ref<Item> CookingMachineData, CookingPlatesData;         // how many, and how long food cooks
    bool IsNoBurn = false;
    std::string ExtraServeSound;

    // Raw food goes on the first free stove.
    bool ItemOnFryer(Node* invalidTap);
    void SpawnTimer(Node& holder) override;
    // Cooked food goes from the tapped stove to the first plate in that state.
    void ItemOnPlate(Node& stove, std::string_view freePlate);

    // Toppings, on the first plate that can take one; see ways.h. `only` is the dish's code with this topping
    // alone, `final` with all.
    bool AddStartTopings(std::string_view topping, std::string_view only, std::string_view final, Node* tapped);
    bool ThreeToppings(std::string_view topping, std::string_view only, std::string_view withLower,
                       std::string_view withHigher, std::string_view final, Node* tapped);

    bool CanPutOnFryer() const;
    bool CanServeOnPlate(std::string_view state) const;

    // Quick taps: burnt food on a stove, or whatever is on a plate, goes to the dustbin.
    void RemoveToDustbinStoveItems(Node& stove, const std::function<void()>& thrown);
    void RemoveToDestbin(Node& plate);
    void ItemBurn(Animator& food) { food.play("Burn"); }
    void OnTutorial_AddItemInPlate(std::string_view state, std::string_view code);

    void SetOnOffUpgrades();
    void onStart() override { SetOnOffUpgrades(); }
};
