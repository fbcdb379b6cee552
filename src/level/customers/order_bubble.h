// The bubble beside a customer: the dishes that are still to come, and how long the customer will wait for them.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

// A dish is a child that carries its price (TotalCoinsForFood) and, as its tag, its item code. Once something is on its
// way to it, it is "Untagged".
class Adjust_Character_Items : public Component {
  public:
    Ref<Picture> paper;
    Ref<Picture> BlinkerImg;  // reddens it
    Ref<Node> dishes;         // holds them, topmost first
    Ref<Picture> patience;
    Ref<Node> like;           // shown as long as the customer would give one
    Ref<Node> CandyImage;     // climbs along the patience while a candy refills it
    Ref<Picture> eventImage;  // what the customer carries for an event

    Node& addDish(const std::string& code);
    std::vector<Node*> GetItemHolders() const;  // the dishes, also those that are being delivered
    void DestroyOldItemHolder();
    void ResetMyPositionAndScale();  // closes the gap, once the dish just delivered has gone
    void open();
    void close();

    static void popDish(Node& dish);  // it has been delivered
    static Adjust_Character_Items& build(Node& customer);

  private:
    bool wide_ = false;
    void arrange();
};
