/*
 * Turns a topping into the list of steps it can make, and finds the plate that can make one. The
 * rules are tables of rows: topping, states it may land on, state it leads to and which code the
 * dish gets. waysOf picks the topping's rows, puts the step from the bare base in front and adds
 * the base's kind to all state names. The plate search then compares these names with what each
 * plate's animator shows.
 */
#include "kitchen/stations/ways.h"

#include <algorithm>

#include "kitchen/stations/station.h"

namespace kitchen {

States::States(std::string_view names) {
    constexpr std::string_view between = " or ";
    // Cuts off one name at each separator: "A or B or C" gives A, then B, and the rest, C, is
    // added after the loop. A single name never enters the loop.
    for (size_t at; (at = names.find(between)) != names.npos; names.remove_prefix(at + between.size()))
        emplace_back(names.substr(0, at));
    emplace_back(names);
}

bool States::has(std::string_view state) const { return std::ranges::find(*this, state) != end(); }

Sound soundOf(std::string_view topping) {
    return topping == "ToppingOne" ? Sound::topping1 : topping == "ToppingTwo" ? Sound::topping2 : Sound::topping3;
}

const Way* wayOn(const Ways& ways, const Animator& plate) {
    auto way =
        std::ranges::find_if(ways, [&](const Way& way) { return way.from.has(plate.state()) && plate.has(way.to); });
    return way == ways.end() ? nullptr : &*way;
}

Animator* firstTaker(const Ways& ways, Plates plates) {
    auto taker = std::ranges::find_if(plates, [&](const Ref<Animator>& plate) {
        // Empty references are skipped, and the plates' order decides between several that would
        // do.
        return plate && !flies(*plate) && wayOn(ways, *plate) && !isTakenByOther(*plate);
    });
    return taker == plates.end() ? nullptr : taker->get();
}

// ------------------------------------------------------------------ The rules of toppings

namespace {
// After the first: what a topping makes of a plate, and which of the rule's further codes that gets.
struct Later {
    std::string_view topping, from, to;
    // An index into the codes that are handed to waysOf, so their order there must match.
    int code;
};
}  // namespace

static Ways waysOf(std::string_view topping, std::string_view only, std::span<const Later> laters,
                   std::initializer_list<std::string_view> codes, const Base& base) {
    // Every topping can be the first one: this way leads from the base to the state named after
    // the topping, with the code `only`.
    Ways ways{{base.state, std::string(topping), std::string(only), soundOf(topping)}};
    for (const Later& later : laters)
        if (later.topping == topping)
            ways.push_back(
                {later.from, std::string(later.to), std::string(codes.begin()[later.code]), soundOf(topping)});
    // The kind goes on the end of both sides, base state included. With the kind "B", "ToppingOne"
    // becomes "ToppingOneB".
    for (Way& way : ways) {
        for (std::string& state : way.from) state += base.kind;
        way.to += base.kind;
    }
    return ways;
}

Ways oneOfTwo(std::string_view topping, std::string_view only, std::string_view final, const Base& base) {
    // The state tells which topping came last, while the code is the same in both orders.
    static constexpr Later laters[] = {{"ToppingOne", "ToppingTwo", "ToppingOneFinal", 0},
                                       {"ToppingTwo", "ToppingOne", "ToppingTwoFinal", 0}};
    return waysOf(topping, only, laters, {final}, base);
}

// Same order as the codes in the calls of waysOf below.
enum Code { lower, higher, all };

Ways oneOfThree(std::string_view topping, std::string_view only, std::string_view withLower,
                std::string_view withHigher, std::string_view final, const Base& base) {
    // Here AddOne and AddTwo mean the lower and higher of the other two toppings, not their
    // numbers. Topping one on "ToppingTwo" gives "ToppingOneAddOne" with the code `withLower`;
    // topping three then leads to "ToppingFinalThree" with `final`.
    static constexpr Later laters[] = {
        {"ToppingOne", "ToppingTwo", "ToppingOneAddOne", lower},
        {"ToppingOne", "ToppingThree", "ToppingOneAddTwo", higher},
        {"ToppingOne", "ToppingTwoAddTwo or ToppingThreeAddTwo", "ToppingFinalOne", all},
        {"ToppingTwo", "ToppingOne", "ToppingTwoAddOne", lower},
        {"ToppingTwo", "ToppingThree", "ToppingTwoAddTwo", higher},
        {"ToppingTwo", "ToppingOneAddTwo or ToppingThreeAddOne", "ToppingFinalTwo", all},
        {"ToppingThree", "ToppingOne", "ToppingThreeAddOne", lower},
        {"ToppingThree", "ToppingTwo", "ToppingThreeAddTwo", higher},
        {"ToppingThree", "ToopingOneAddOne or ToppingTwoAddOne or ToppingOneAddOne", "ToppingFinalThree", all},
    };
    return waysOf(topping, only, laters, {withLower, withHigher, final}, base);
}

Ways twoOfThree(std::string_view topping, std::string_view only, std::string_view withLower,
                std::string_view withHigher) {
    // Unlike in oneOfThree, the ending is the number of the earlier topping. No row starts from a
    // plate with two toppings, so a third is refused.
    static constexpr Later laters[] = {
        {"ToppingOne", "ToppingTwo", "ToppingOneAddTwo", lower},
        {"ToppingOne", "ToppingThree", "ToppingOneAddThree", higher},
        {"ToppingTwo", "ToppingOne", "ToppingTwoAddOne", lower},
        {"ToppingTwo", "ToppingThree", "ToppingTwoAddThree", higher},
        {"ToppingThree", "ToppingOne", "ToppingThreeAddOne", lower},
        {"ToppingThree", "ToppingTwo", "ToppingThreeAddTwo", higher},
    };
    return waysOf(topping, only, laters, {withLower, withHigher}, {});
}

}  // namespace kitchen
