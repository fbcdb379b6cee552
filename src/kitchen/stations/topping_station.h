// Plates without stoves: dishes put together from toppings only, or on what another part of the kitchen has laid there.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/scene/clip.h"

class Item;
namespace kitchen {
struct ThreeToppings;
}

class OnlyToppingScript : public Component {
  public:
    std::vector<Ref<Animator>> Plates;
    std::vector<Ref<Node>> PlatesForUnLock;
    Ref<Item> ToppingPlateData;  // how many plates; none: the kitchen's file tells
    std::string RawItemCode;
    std::vector<std::string> Topping1Sound, Topping2Sound, Topping3Sound;

    // On empty plates, or on plates that hold the dish's base; the arguments are those of NonAutoItemScript.
    bool ThreeToppings(std::string_view topping, std::string_view only, std::string_view withLower,
                       std::string_view withHigher, std::string_view final, Node* tapped);
    bool ThreeToppingsWithRaw(std::string_view topping, std::string_view only, std::string_view withLower,
                              std::string_view withHigher, std::string_view final, Node* tapped);
    void RemoveToDustbin(Node& plate);
    void PlaySound(const std::vector<std::string>& clips);

    void OnOffPlatesData();
    void onStart() override { OnOffPlatesData(); }
    int startOrder() const override { return -1; }

  private:
    bool add(const kitchen::ThreeToppings& rule, std::string_view base, std::span<const std::string_view> thirdOn,
             Node* tapped);
};
