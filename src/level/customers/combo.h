// Serving quickly one dish after another pays extra coins: the third, fourth and fifth dish of a chain, each within
// three seconds of the one before.
#pragma once
#include <array>

#include "core/engine.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

class ComboHandler : public First<ComboHandler> {
  public:
    static constexpr float ComboSpeed = 3;  // seconds for the next dish

    int boostCount = 0;          // dishes in the running chain, 5 at most
    float progressValue = 0;     // seconds left
    bool isForTutorial = false;  // time doesn't run out
    int TotalComboCoins = 0;
    int MaxComboReach = 0;  // the prize paid last: 3, 4 or 5
    int total3XComboCreated = 0, total4XComboCreated = 0, total5XComboCreated = 0;
    Ref<Node> comboParent;  // the panel
    Ref<Picture> ProgressFiller;
    Ref<Label> ComboCountText;

    void StartBooster(Node& dish);  // a dish is on its way to this place of an order
    // Pays for a chain of so many dishes, 3 to 5, and shows it over that place.
    void GiveComboPrize(int dishes, Node* dish);

    void onFrame() override;

  private:
    int payPrize(int dishes);
    Ref<Node> lastDish_;
    bool prizePaid_ = true;  // for this count
};
