// Some customers carry what an event collects. No event runs yet.
#pragma once

class CustomerMaster;
namespace engine {
class Node;
}

struct EventsIndexGeneratorOnCustomer {
    static void EventsSetup(engine::Node& /*customer*/, int /*index*/) {}
    static void SetupEventImage(CustomerMaster&) {}
    static void TurnOffEventImage(CustomerMaster&) {}
};
