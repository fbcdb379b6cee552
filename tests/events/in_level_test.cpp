// What a level tells an event that has only registered itself.
#include <fstream>

#include "events/event_definition.h"
#include "level/customers/customer.h"
#include "level/customers/customer_marks.h"
#include "level/customers/order_bubble.h"
#include "level/level_fixture.h"
#include "platform/resources.h"
#include "temporary_folder.h"

namespace {

// The least an event needs to mark customers: a picture, and a method that hears when a marked one
// has been served.
struct Flowers : CustomerMarkHelper {
    Flowers() { markPicture = "art/ui/icons/flower"; }
    void markedCustomerServed(CustomerMaster&) override { heard += "served "; }
};

}  // namespace

using EventInLevel = RunningLevel;

TEST_F(EventInLevel, ItHearsOfTheStartAndOfItsCustomers) {
    TemporaryFolder assets;
    std::filesystem::create_directory(assets.path + "/events");
    std::ofstream(assets.path + "/events/calendar.json")
        << R"([{"name": "Broken", "folder": "a", "level": 1, "signIn": false, "schedule": "None"},
               {"name": "Locked", "folder": "b", "level": 40, "signIn": false, "schedule": "None"},
               {"name": "Fair", "folder": "c", "level": 1, "signIn": false, "schedule": "None"}])";
    Resources::addFolder(assets.path);
    // Stands first in the calendar and throws, and Fair must still hear of the start. Locked asks
    // for level 40, so entering level 12 must not reach it.
    EventDefinition({.name = "Broken", .levelStarted = [] { throw std::runtime_error("broken"); }});
    EventDefinition({.name = "Locked", .levelStarted = [] { heard += "locked "; }});
    EventDefinition({.name = "Fair",
                     .levelHelper = [](Node& node) { node.attach<Flowers>(); },
                     .levelStarted = [] { heard += "started "; }});

    enter(12, 1);
    auto& drawn = Scenes::first<Flowers>()->indexesOnCustomer;
    EXPECT_FALSE(drawn.empty());
    // A reference to the helper's own list, so this replaces the random draw with a known customer
    // before the mark is handed out.
    drawn = {1};
    Ref<CustomerMaster> carrier;
    // Waits until a customer shows the event's picture in the order bubble, and keeps that one.
    ASSERT_TRUE(until([&] {
        for (auto* customer : Scenes::every<CustomerMaster>())
            if (customer->FoodItemContainer->eventImage->node().active()) carrier = customer;
        return bool(carrier);
    }));
    wait(1);
    picture("customer_mark");
    // Hands over each dish of the order, since the mark counts once the customer is served.
    for (Node* dish : carrier->FoodItemContainer->GetItemHolders()) carrier->receive(*dish);
    carrier->node().setActive(false);
    EXPECT_FALSE(carrier->eventMark);
    // Compares the whole text, so a second "served" or a "locked" would fail too.
    EXPECT_EQ(heard, "started served ");
}
