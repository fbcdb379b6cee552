#include "platform/json.h"

#include <climits>
#include <cmath>

namespace engine {

// Whoever copies, compares or writes JSON does so level by level, on the stack.
static constexpr int deepest = 20;

bool nestsTooDeep(std::string_view text) {
    int depth = 0;
    bool quoted = false;
    for (size_t i = 0; i < text.size() && depth <= deepest; ++i) {
        const char c = text[i];
        if (c == '"')
            quoted = !quoted;
        else if (quoted)
            i += c == '\\';
        else
            depth += (c == '{' || c == '[') - (c == '}' || c == ']');
    }
    return depth > deepest;
}

// Large numbers are whole: a fraction that no int holds can't be read as one.
static void settleNumbers(Json& value) {
    constexpr double most = 9e18;
    if (value.is_structured()) {
        for (Json& part : value) settleNumbers(part);
    } else if (value.is_number_float() && std::abs(value.get<double>()) >= INT_MAX) {
        if (std::abs(value.get<double>()) > most)
            throw Json::out_of_range::create(406, "a number is too large", nullptr);
        value = value.get<int64_t>();
    }
}

Json parseJson(std::string_view text) {
    if (nestsTooDeep(text)) throw Json::parse_error::create(101, 0, "it is nested too deep", nullptr);
    Json json = Json::parse(text);
    settleNumbers(json);
    return json;
}
Json jsonOrNull(std::string_view text) try { return parseJson(text); } catch (const Json::exception&) {
    return nullptr;
}
std::string jsonText(const Json& json) { return json.dump(); }

}  // namespace engine
