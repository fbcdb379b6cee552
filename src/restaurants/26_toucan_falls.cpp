// The deck above the waterfalls: river fish with green sauce and tomato, feijoada with greens, and two things that are
// baked in batches: quindim, and cheese bread with guava sauce.
#include "kitchen/taps/tap_words.h"

class Truck26ClickAnimation : public TapRouter {};

using namespace tap;

static const TapTable table{.rows =
                                {
                                    {{"FishStall", "FeliJoada"}, {toFryer(), sound("CommonTap")}},
                                    {{"Fish", "FelijuadaFryer"}, {toPlate()}},
                                    {{"SouceStall"}, {topping("ToppingOne", "02", "03")}},
                                    {{"TometoStall"}, {topping("ToppingTwo", "01", "03")}},
                                    {{"Couve"}, {topping("ToppingOne", "21", "")}},
                                    {{"RedSauceStall"}, {machineTopping("ToppingOne", "41", "")}},
                                    {{"QuinDimMaker"}, {machineStart()}},
                                    {{"PaodeQuijo"}, {machineStart({clickEffect(), sound("CommonTap")})}},
                                    {{"GrillUnlockTwoSprite", "GrillUnlockThreeSprite"}, {}},
                                },
                            .effectAfterEveryTap = true};

static const auto restaurant26 = RestaurantTaps::of<Truck26ClickAnimation>(26, table);
