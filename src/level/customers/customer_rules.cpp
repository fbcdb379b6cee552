/*
 * Reads the rules from the "customers" resource on the first call of get() and hands out that same
 * copy from then on.
 */
#include "level/customers/customer_rules.h"

#include "platform/json.h"
#include "platform/resources.h"

JSON_FIELDS(CustomerRules, content_above, likes_from, cross_below, combos)

const CustomerRules& CustomerRules::get() {
    static const CustomerRules rules = [] {
        CustomerRules read;
        engine::Resources::use("customers", [&](const engine::Json& file) { file.get_to(read); });
        return read;
    }();
    return rules;
}
