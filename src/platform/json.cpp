/*
 * Reads JSON in two tempers. parseJson() throws at nesting that is too deep or a number that is
 * too large; parseSharedJson() puts null in their place and keeps the rest. Both measure the depth
 * in the text before the parser sees it, then settleNumbers() goes through the result, its
 * recursion bounded by that same depth.
 */
#include "platform/json.h"

#include <climits>
#include <cmath>

#include "platform/shared_json.h"

namespace engine {

// Whoever copies, compares or writes JSON does so level by level, on the stack.
static constexpr int deepest = 20;

bool nestsTooDeep(std::string_view text) {
    int depth = 0;
    bool quoted = false;
    // Brackets inside strings don't count, and a backslash skips the next character, so \" doesn't
    // end a string. 20 levels pass, the 21st ends the loop.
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

// With null for all that lies deeper.
static std::string withoutDepths(std::string_view text) {
    std::string kept;
    int depth = 0;
    bool quoted = false;
    for (size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        // Just the first bracket beyond the limit writes "null". Were the limit 1, [[1],2] would
        // become [null,2].
        if (!quoted && (c == '{' || c == '[') && ++depth == deepest + 1) kept += "null";
        if (depth <= deepest) kept += c;
        // After the character was kept or not: the bracket that closes a dropped part still counts
        // as deep and is dropped with it.
        if (!quoted) depth -= c == '}' || c == ']';
        if (quoted && c == '\\' && ++i < text.size() && depth <= deepest) kept += text[i];
        quoted ^= c == '"';
    }
    return kept;
}

// Large numbers are whole: a fraction that no int holds can't be read as one.
static void settleNumbers(Json& value, bool orNull) {
    // Below the largest int64_t, about 9.22e18, so the conversion can't overflow.
    constexpr double most = 9e18;
    if (value.is_structured()) {
        for (Json& part : value) settleNumbers(part, orNull);
    } else if (value.is_number_float() && std::abs(value.get<double>()) >= INT_MAX) {
        const bool fits = std::abs(value.get<double>()) <= most;
        if (!fits && !orNull) throw Json::out_of_range::create(406, "a number is too large", nullptr);
        // The fraction is cut off: 3000000000.5 becomes 3000000000.
        value = fits ? Json(value.get<int64_t>()) : Json();
    }
}

Json parseJson(std::string_view text) {
    if (nestsTooDeep(text)) throw Json::parse_error::create(101, 0, "it is nested too deep", nullptr);
    Json json = Json::parse(text);
    settleNumbers(json, false);
    return json;
}
Json parseSharedJson(std::string_view text) {
    Json json = nestsTooDeep(text) ? Json::parse(withoutDepths(text)) : Json::parse(text);
    settleNumbers(json, true);
    return json;
}
Json jsonOrNull(std::string_view text) try { return parseJson(text); } catch (const Json::exception&) {
    return nullptr;
}
std::string jsonText(const Json& json) { return json.dump(); }

}  // namespace engine
