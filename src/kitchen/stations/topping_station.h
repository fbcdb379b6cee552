// Plates without stoves: dishes put together from toppings only, or on what another part of the kitchen has laid there.
#pragma once
#include <string>
#include <vector>

#include "kitchen/stations/station.h"

class Item;

class OnlyToppingScript : public kitchen::Station {
  public:
    std::vector<Ref<Node>> PlatesForUnLock;
    Ref<Item> ToppingPlateData;  // how many plates; none: the kitchen's file tells

    // On empty plates, or on plates that hold the dish's base; the arguments are those of NonAutoItemScript.
    bool ThreeToppings(std::string_view topping, std::string_view only, std::string_view withLower,
                       std::string_view withHigher, std::string_view final, Node* tapped);
    bool ThreeToppingsWithRaw(std::string_view topping, std::string_view only, std::string_view withLower,
                              std::string_view withHigher, std::string_view final, Node* tapped);
    void RemoveToDustbin(Node& plate);

    void OnOffPlatesData();
    void onStart() override { OnOffPlatesData(); }
};
