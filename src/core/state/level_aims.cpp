/*
 * Maps each aim of a level to its icon and text key through small tables, one for each enum. The
 * enum's number is the index and isn't checked here, so the rows must keep the enum's order and a
 * new value needs a row.
 */
#include "core/state/level_aims.h"

#include "core/text_sound/localised_text.h"

const AimLook& lookOf(LevelTarget target) {
    static constexpr AimLook looks[] = {
        {"art/ui/icons/coin", "Coins"}, {"art/ui/icons/cloche", "Dishes"}, {"art/ui/icons/thumb", "Likes"}};
    return looks[int(target)];
}

const AimLook& lookOf(MainConstraint limit) {
    static constexpr AimLook looks[] = {{"art/ui/icons/customer", "Customers"}, {"art/ui/icons/clock", "Time"}};
    return looks[int(limit)];
}

const AimLook& lookOf(SpecialConstraint rule) {
    // The empty first row holds the place of NO_CONSTRAINT; its pointers are null and must not be
    // shown.
    static constexpr AimLook looks[] = {{},
                                        {"art/ui/icons/no_burn", "Do not Burn Food!"},
                                        {"art/ui/icons/no_dustbin", "Do not Throw Item in Dustbin!"},
                                        {"art/ui/icons/no_lost_customer", "Do not Lose customers!"}};
    return looks[int(rule)];
}

std::string limitText(const LevelConfig& level) {
    // A limit of 90 fills the translated pattern as 90s, while customers are a bare number.
    if (level.mainConstraint == MainConstraint::TIME) return withNumbers(words("{0}s"), {level.constraintValue});
    return std::to_string(level.constraintValue);
}
