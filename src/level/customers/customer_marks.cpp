/*
 * Picks which customers of a level carry an event's mark and takes the mark from the draw to the
 * order bubble. drawFor gives each helper its places in the orders, EventsSetup ties a customer at
 * such a place to the helper, and SetupEventImage shows the picture once the bubble opens. The
 * customer's eventMark is the link between these steps; TurnOffEventImage cuts it when the figure
 * is hidden.
 */
#include "level/customers/customer_marks.h"

#include "level/customers/customer.h"
#include "level/customers/order_bubble.h"
#include "level/game_controller.h"
#include "platform/ui/ui.h"
#include "shell/scene_parts.h"
#include "shell/widgets/free_place.h"

static constexpr int marksAtMost = 3, drawsAtMost = 20;

Label& CustomerMarkHelper::addCounter(const char* name) {
    Node& screen = node().add("Collected");
    screen.attach<Screen>(screen_order::scene + 1, true);
    Node& counter = screen.add(name, {}, {56, 76});
    counter.attach<FadesBehind>(1);
    counter.attach<KeptClear>();
    addPicture(counter, markPicture, {0, 12}, {52, 52});
    Label& count = addLabel(addFrame(counter, "pill", {0, -24}, {56, 30}), "0", style::heading(20), {0, 1}, {48, 26});
    counter.attach<Floating>().place = [&counter] {
        const Rect screen = Screen::safeArea();
        // The counter's middle: half its width of 56 is 28, so 10 units stay free at the right
        // edge. From there freePlace looks for room.
        const Vec2 belowPause = screen.end() - Vec2{38, 112};
        counter.setWorldPosition(
            freePlace(Rect::around(belowPause, counter.size()), screen, markedClear(counter)).middle());
    };
    // Places it at once, so that it has its spot from the start.
    counter.need<Floating>().place();
    return count;
}

std::vector<int> EventsIndexGeneratorOnCustomer::draw(int first, int customers) {
    const size_t marks = size_t(randomInt(1, marksAtMost + 1));
    std::vector<int> drawn;
    // The tries are limited because there may be too few different places: with 2 customers only
    // `first` can be drawn, and a wish for 3 marks would never be met.
    for (int i = 0; i < drawsAtMost && drawn.size() < marks; ++i) {
        const int index = first + randomInt(0, std::max(1, customers - 1));
        if (std::ranges::find(drawn, index) == drawn.end()) drawn.push_back(index);
    }
    return drawn;
}

// Among those whom the goal needs: whoever wins has met them. Against the clock a win ends the level at once, and
// combos and half-served orders spare a quick player the last ones.
void EventsIndexGeneratorOnCustomer::drawFor(const GameController& level) {
    if (!instance) return;
    for (auto* helper : instance->node().allBelow<CustomerMarkHelper>()) {
        const int needed = level.CustomersForTheRest();
        // If 7 customers are needed on a timed level, the draw is among 4, and as it leaves out
        // the last, among the next 3.
        helper->indexesOnCustomer = draw(level.currentCustomerIndex, level.isTimed() ? (needed + 1) / 2 : needed);
    }
}

void EventsIndexGeneratorOnCustomer::EventsSetup(Node& customer, int index) {
    if (!instance) return;
    for (auto* helper : instance->node().allBelow<CustomerMarkHelper>()) {
        // The first helper that has this place wins, since a customer holds one mark only.
        if (std::ranges::find(helper->indexesOnCustomer, index) == helper->indexesOnCustomer.end()) continue;
        customer.need<CustomerMaster>().eventMark = helper;
        return;
    }
}

void EventsIndexGeneratorOnCustomer::SetupEventImage(CustomerMaster& customer) {
    if (!customer.eventMark) return;
    Picture& mark = *customer.FoodItemContainer->eventImage;
    mark.set(customer.eventMark->markPicture);
    mark.node().setActive(true);
}

void EventsIndexGeneratorOnCustomer::TurnOffEventImage(CustomerMaster& customer) {
    customer.eventMark = nullptr;
    if (auto& bubble = customer.FoodItemContainer; bubble && bubble->eventImage)
        bubble->eventImage->node().setActive(false);
}
