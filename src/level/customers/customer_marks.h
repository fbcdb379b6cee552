// Some customers carry what an event collects. As a level begins each such event has one to three of them drawn; they
// show its mark beside their order, and the event hears when one of them has been served in full.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

class CustomerMaster;
class GameController;
namespace engine {
class Label;
}

// The base of such an event's helper in the level.
class CustomerMarkHelper : public Component {
  public:
    std::string markPicture;
    std::vector<int> indexesOnCustomer;  // places in the level's orders
    virtual void markedCustomerServed(CustomerMaster& customer) = 0;

  protected:
    Label& addCounter(const char* name);  // below the pause button, the mark over "0"
};

// Draws for the helpers below its node. A customer drawn twice carries the mark of the first.
class EventsIndexGeneratorOnCustomer : public First<EventsIndexGeneratorOnCustomer> {
  public:
    static std::vector<int> draw(int first, int customers);  // never the last one, unless it is the only one
    static void drawFor(const GameController& level);
    static void EventsSetup(Node& customer, int index);
    static void SetupEventImage(CustomerMaster& customer);
    static void TurnOffEventImage(CustomerMaster& customer);
};
