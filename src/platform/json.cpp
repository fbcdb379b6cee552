#include "platform/json.h"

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

Json parseJson(std::string_view text) {
    if (nestsTooDeep(text)) throw Json::parse_error::create(101, 0, "it is nested too deep", nullptr);
    return Json::parse(text);
}
Json jsonOrNull(std::string_view text) try { return parseJson(text); } catch (const Json::exception&) {
    return nullptr;
}
std::string jsonText(const Json& json) { return json.dump(); }

}  // namespace engine
