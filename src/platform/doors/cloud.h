// Documents of a hosted database: records of named fields, found by collection and document name. The stand-in keeps
// them in memory, answers late as a network does, and not at all while the device is offline.
#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "platform/json_fwd.h"
#include "platform/scene/routine.h"

namespace engine {

class Cloud {
  public:
    static Task<bool> set(std::string collection, std::string document, const Json& fields);  // replaces all of it
    static Task<std::shared_ptr<const Json>> get(std::string collection,
                                                 std::string document);  // none: missing, failed
    // A field with this value is stored as the database's own time, in microseconds since 1970.
    static Json serverTime();

    static inline int64_t clockAhead = 0;  // microseconds: the database's clock against the device's, for tests
};

}  // namespace engine
