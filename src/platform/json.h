// JSON with the order of its fields kept. Costs compile time: include it in source files, json_fwd.h in headers.
#pragma once
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

#include "platform/json_fwd.h"

namespace engine {

// Instead of Json::parse() and dump(), which take seconds to compile in every file that uses them, and which a deeply
// nested text brings down. All that the game reads comes through here.
Json parseJson(std::string_view text);   // throws Json::exception
Json jsonOrNull(std::string_view text);  // null for what isn't JSON
bool nestsTooDeep(std::string_view text);
std::string jsonText(const Json& json);

}  // namespace engine

// Reads and writes a record by its public fields, in this order; a missing field keeps its default.
#define JSON_FIELDS(Type, ...)                                                                           \
    [[maybe_unused]] inline void to_json(engine::Json& nlohmann_json_j, const Type& nlohmann_json_t) {   \
        NLOHMANN_JSON_EXPAND(NLOHMANN_JSON_PASTE(NLOHMANN_JSON_TO, __VA_ARGS__))                         \
    }                                                                                                    \
    [[maybe_unused]] inline void from_json(const engine::Json& nlohmann_json_j, Type& nlohmann_json_t) { \
        const Type nlohmann_json_default_obj{};                                                          \
        NLOHMANN_JSON_EXPAND(NLOHMANN_JSON_PASTE(NLOHMANN_JSON_FROM_WITH_DEFAULT, __VA_ARGS__))          \
    }
