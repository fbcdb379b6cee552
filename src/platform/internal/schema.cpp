/*
 * Walks a value and its schema side by side, depth first, and stops at the first fault. ownFault()
 * judges a value by itself, then faultOf() goes into its entries and puts "/name" before what
 * comes back, so the place grows from the inside out. A rule that ownFault() doesn't know is
 * passed over.
 */
#include "platform/internal/schema.h"

#include "platform/json.h"

namespace engine {

static bool isOfType(const Json& value, const std::string& type) {
    // type_name() says "number" for whole numbers and fractions alike, so "integer" needs a test
    // of its own.
    return type == "integer" ? value.is_number_integer() : type == value.type_name();
}

static std::string ownFault(const Json& value, const Json& schema) {
    for (auto& [rule, limit] : schema.items()) {
        if (rule == "type" && !isOfType(value, limit))
            return "expected " + limit.get<std::string>() + ", found " + value.type_name();
        if (rule == "minimum" && value.is_number() && value.get<double>() < limit.get<double>())
            return "expected at least " + jsonText(limit);
        if (rule == "maximum" && value.is_number() && value.get<double>() > limit.get<double>())
            return "expected at most " + jsonText(limit);
        if ((rule == "minItems" || rule == "minProperties") && value.size() < limit.get<size_t>())
            return "expected at least " + jsonText(limit) + " entries";
        if (rule == "maxItems" && value.size() > limit.get<size_t>())
            return "expected at most " + jsonText(limit) + " entries";
        if (rule == "required")
            for (const Json& name : limit)
                if (!value.contains(name.get<std::string>())) return "lacks " + jsonText(name);
    }
    return "";
}

// Null for what isn't an object, too, as find() then gives end(). The result points into `object`.
static const Json* member(const Json& object, const std::string& name) {
    auto found = object.find(name);
    return found == object.end() ? nullptr : &*found;
}

// A field named in `properties` goes by that schema alone; `additionalProperties` is for the rest.
// With null the entry isn't checked.
static const Json* schemaOfEntry(const Json& schema, const Json& container, const std::string& name) {
    if (container.is_array()) return member(schema, "items");
    const Json* known = member(schema, "properties");
    const Json* own = known ? member(*known, name) : nullptr;
    return own ? own : member(schema, "additionalProperties");
}

std::string faultOf(const Json& value, const Json& schema, const Json& definitions) {
    // The definition takes the place of the whole schema: rules beside "$ref" don't count.
    if (const Json* name = member(schema, "$ref"))
        return faultOf(value, definitions.at(name->get<std::string>()), definitions);
    if (std::string fault = ownFault(value, schema); !fault.empty()) return ": " + fault;
    if (!value.is_structured()) return "";
    // For an array items() gives the index as the name: "0", "1".
    for (auto& [name, entry] : value.items())
        if (const Json* own = schemaOfEntry(schema, value, name))
            if (std::string fault = faultOf(entry, *own, definitions); !fault.empty()) return "/" + name + fault;
    return "";
}

}  // namespace engine
