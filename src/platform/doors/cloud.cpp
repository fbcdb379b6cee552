#include "platform/doors/cloud.h"

#include <map>

#include "platform/doors/device.h"
#include "platform/json.h"
#include "platform/scene/clock.h"

namespace engine {

static std::map<std::string, std::shared_ptr<const Json>>& documents() {
    static std::map<std::string, std::shared_ptr<const Json>> all;
    return all;
}
static constexpr int roundTrip = 80;  // milliseconds

Json Cloud::serverTime() { return {{"$serverTime", true}}; }

static Task<bool> write(std::string path, std::shared_ptr<Json> fields) {
    co_await delay(roundTrip);
    if (!Device::online()) co_return false;
    for (Json& field : *fields)
        if (field == Cloud::serverTime()) field = deviceMicroseconds() + Cloud::clockAhead;
    documents()[path] = fields;
    co_return true;
}
Task<bool> Cloud::set(std::string collection, std::string document, const Json& fields) {
    return write(collection + "/" + document, std::make_shared<Json>(fields));
}

Task<std::shared_ptr<const Json>> Cloud::get(std::string collection, std::string document) {
    co_await delay(roundTrip);
    auto found = documents().find(collection + "/" + document);
    co_return Device::online() && found != documents().end() ? found->second : nullptr;
}

}  // namespace engine
