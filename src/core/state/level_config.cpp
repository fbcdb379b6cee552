/*
 * Reads a level out of its restaurant's JSON file and checks it before anyone can play it. The
 * helpers throw at the first bad field, and load turns that into a log entry and a null pointer,
 * so callers have to test the result.
 */
#include "core/state/level_config.h"

#include <stdexcept>

#include "core/engine.h"
#include "core/state/event_restaurant.h"
#include "core/state/restaurant_numbering.h"
#include "platform/json.h"
#include "platform/resources.h"

std::string OrderItem::code() const {
    // Food 12 gives 12 with recipe 0, and 123 with recipe 3.
    return std::to_string(foodID) + (reciepeIndex == 0 ? "" : std::to_string(reciepeIndex));
}

static void require(bool holds, const char* what) {
    if (!holds) throw std::runtime_error(what);
}

template <class Member>
static void read(const Json& file, const char* field, Member last, Member& member) {
    int number = file.at(field).get<int>();
    // Checked before the cast, since a number outside the enum would later index past tables such
    // as those of lookOf. The field's name serves as the error text.
    require(number >= 0 && number <= int(last), field);
    member = Member(number);
}

// A dish is [foodID, reciepeIndex].
static Order readOrder(const Json& file) {
    Order order;
    for (const Json& dish : file) order.orderItems.push_back({dish.at(0).get<int>(), dish.at(1).get<int>()});
    require(!order.orderItems.empty() && order.orderItems.size() <= 3, "an order has one to three dishes");
    return order;
}

static LevelConfig readLevel(const Json& file) {
    LevelConfig level;
    // The third argument must be the last value of its enum; when one is added behind it, levels
    // that use it are refused until this is changed.
    read(file, "levelTarget", LevelTarget::LIKES, level.levelTarget);
    read(file, "mainConstraint", MainConstraint::TIME, level.mainConstraint);
    read(file, "specialConstraint", SpecialConstraint::NO_CUSTOMER_LEFT, level.specialConstraint);
    file.at("targetValue").get_to(level.targetValue);
    file.at("constraintValue").get_to(level.constraintValue);
    file.at("firstCustomerSpawnTime").get_to(level.firstCustomerSpawnTime);
    file.at("initialCustomerSpawns").get_to(level.initialCustomerSpawns);
    file.at("customerWaitTime").get_to(level.customerWaitTime);
    file.at("nextCustomerTime").get_to(level.nextCustomerTime);
    // The one field that may be absent, in which case the default stays; the others are read with
    // at(), which throws.
    level.gemsReward = file.value("gemsReward", level.gemsReward);
    for (const Json& order : file.at("orders")) level.orders.push_back(readOrder(order));
    require(level.targetValue > 0, "it has no target");
    require(level.constraintValue > 0, "it has neither customers nor time");
    require(!level.orders.empty(), "it has no orders");
    return level;
}

std::shared_ptr<const LevelConfig> LevelConfig::load(int level, int subLevel) {
    std::string name = "MyLevel-" + std::to_string(level) + "-" + std::to_string(subLevel);
    int restaurant =
        TrucksLevelMaintain::instance ? TrucksLevelMaintain::instance->GetCurrentTruckByTruckLevel(level) : 1;
    // Levels 9001 to 9040 lie outside the journey's numbering, so the event's restaurant replaces
    // whatever was found above.
    if (EventRestaurant::hasLevel(level)) restaurant = EventRestaurant::number;
    // Parsed, a restaurant's levels take more than a megabyte: only the last one's are kept.
    static std::string last;
    const std::string file = "leveldata/restaurant" + std::to_string(restaurant);
    // The exchange stores the new name and hands back the old one, so the previous restaurant is
    // dropped before the next is parsed. Further levels of the same restaurant skip this.
    if (file != last) Resources::forget(std::exchange(last, file));
    auto levels = Resources::json(file);
    if (!levels) return nullptr;
    try {
        // The level is built as an object of its own, so it doesn't depend on the parsed file
        // staying loaded. A name that isn't in the file throws here as well and ends in the log.
        return std::make_shared<const LevelConfig>(readLevel(levels->at(name)));
    } catch (const std::exception& failure) {
        logError(name + " can't be played: " + failure.what());
        return nullptr;
    }
}
