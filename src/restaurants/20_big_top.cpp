// The counter at the circus ring: hot dogs, whose bun is laid first, and pastries. Ribs and vegetables take turns on
// the same grills and on the same places for plates; a tap reaches whichever of them is there.
#include "kitchen/taps/tap_words.h"

class Truk20ClickAnimation : public TapRouter {};

using namespace tap;

static TapStep ItemOnFry() { return toSharedFryer({invalidTap()}); }
static TapStep BunOnPlate() { return lay("BunOnPlate"); }
static TapStep ItemPlate() {
    return put({{"Idle", "RawItemOnPlate", rawCode, Sound::plate}})
        .fromStove()
        .otherwise({clickParent(), invalidTap()});
}

static const TapTable table{.rows =
                                {
                                    {{"PestryMachine"}, {machineStart()}},
                                    {{"MeatMachine", "Veggies"}, {ItemOnFry(), sound("CommonTap")}},
                                    {{"SausageMachine"}, {toFryer(), sound("CommonTap")}},
                                    {{"Meat1", "Veggies1"}, {ItemPlate()}},
                                    {{"Hotdog"}, {toPlate("BunOnPlate")}},
                                    {{"BunMachine"}, {BunOnPlate()}},
                                    {{"FrenchStall"}, {topping("ToppingOne", "02", "03")}},
                                    {{"SauceStall"}, {topping("ToppingTwo", "01", "03")}},
                                    {{"GrillUnlockTwoSprite", "GrillUnlockThreeSprite"}, {}},
                                },
                            .effectAfterEveryTap = true};

static const auto restaurant20 = RestaurantTaps::of<Truk20ClickAnimation>(20, table);
