"""Moonlight Garden: a counter of midnight tiles at the edge of the garden that the build-up event restores. Crescent rolls
come from moon ovens, star pancakes from brass pans, and lavender milk from the urn."""

from art import *
from art.foods.morsels import blueberry, strewn
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under
from art.ware.machines import *
from art.ware.pans import *
from night import INDIGO, LILAC, MOONLIGHT, crescent, heavens, land, twinkles

GOLDEN_CRUST = ("#ffe596", "#f5ab3c", "#c96a1c", "#7a3a0e")
PALE_DOUGH = ("#fffef6", "#fdf0d2", "#e8cfa0", "#a8845a")
PANCAKE = ("#ffe9a0", "#f9bd4c", "#dd8a26", "#84440e")
CHOCOLATE = ("#9c6038", "#62301a", "#3f1c0e", "#2a1208")
WHIPPED = ("#ffffff", "#fffaf0", "#ecd9bc", "#9c7c54")
LAVENDER_MILK = ("#f4e4ff", "#cfa4f7", "#a070e0", "#603c9c")

# ---------------------------------------------------------------- The place


def backdrop(s):
    s.fill(R(0, 0, 1280, 640), "#171a52")
    with s.moved(0, 20, 0.5):
        s.bold = 1
        heavens(s)
        land(s)


def counter(s):
    tiles(s, ("#6a68c4", "#5654b0", "#37357f"), seed=3)
    twinkles(s, scatter(R(0, 60, 1280, 210), 34, 2, 70), 5, "#c8c4ff", 0.55)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), "#26235f")
        twinkles(s, [(x, top + 10) for x in range(40, 1280, 80)], 5, MOONLIGHT[1])
    for x in range(0, 1281, 80):
        s.fill(crescent(x, 34, 6.5), MOONLIGHT[1])
    edges(s, LILAC, BRASS)


def moonlit_cloth(s, cloth):
    s.both(cloth, s.down("#d9c8f4", "#bfa8e6"), "#8f74c8", 2)
    s.line(cloth.grow(-7), "#fff6d0", 2, 0.7)


def awning(s):
    for i, x in enumerate(range(64, 1280, 128)):
        y = 72 + i % 2 * 10
        s.pen(f"M{x} 40V{y}", BRASS[1], 1.8)
        solid(s, crescent(x, y, 12) if i % 2 else star(x, y, 12, 6).soft(1), MOONLIGHT, 2)
    for x in range(0, 1280, 128):
        swag = B((x, -4, 0), (x + 128, -4, 0), (x + 128, 30, 0), (x + 64, 54), (x, 30, 0))
        s.fill(swag, s.down(INDIGO[2], INDIGO[1]))
        s.pen(f"M{x + 6} 8q58 34 116 0M{x + 4} 20q60 38 120 0", INDIGO[0], 2, 0.45)
        s.fill((swag - swag.move(0, -6)), MOONLIGHT[1])
        s.line(swag, OUT, 2.6)
    for x in range(0, 1281, 128):
        s.both(E(x, 30, 6), s.lin(*BRASS), OUT, 2.2)


# ---------------------------------------------------------------- Crescent rolls


@placed
def roll(s, raw=False):
    folds = ((-31, 9, 6, 10, 20), (31, 9, 6, 10, -20), (-24, 0, 9, 13, -38), (24, 0, 9, 13, 38),
             (-13, -5, 11, 16, -20), (13, -5, 11, 16, 20), (0, -7, 11, 18, 0))
    for fold in folds:
        solid(s, E(*fold), PALE_DOUGH if raw else GOLDEN_CRUST, 1.7, gloss=0.35 if raw else 0.7)
    if not raw:
        flecks(s, [(-2, -14), (3, -3), (-15, -6), (15, -10), (25, 1)], 4, "#b85a14", 1.2, 0.6, turn=80)


def oven(s):
    range_box(s, palette=INDIGO)
    s.fill(E(0, -8, 40, 15), "#37304b")


def oven_glow(s):
    flames(s, arc(0, -4, 44, 12, 15, 165, 9), 15)


def baking_stone(s):
    slab(s, E(0, -21, 48, 19), 6, ("#8f84a8", "#655a84", "#463c62"), w=2.6, gloss=0.25)
    s.line(E(0, -21, 41, 14.5), "#b4a8d0", 1.4, 0.6)


def baking_roll(s, raw):
    roll(s, 0, -25, 0.82 if raw else 0.95, raw=raw)


def plated_roll(s):
    roll(s, 0, -11, 1.08)


def plated_chocolate(s):
    drizzle(s, -25, 23, -16, 11, CHOCOLATE, 4, 4.4)


def plated_strawberries(s):
    for x, y, turn in ((-11, 6, 25), (10, 7, -20)):
        strawberry(s, x, y, 11.5, turn, 1.6)


def dough_board(s):
    board(s, 0, 12, half=52, deep=21)
    dots(s, scatter(E(0, 12, 44, 16), 24, 1, 5), 1.4, "#fff", 0.8)
    roll(s, 10, -8, 0.75, 6, raw=True)
    roll(s, -9, 11, 0.82, -4, raw=True)


def chocolate_pot(s):
    def melted():
        filling(s, CHOCOLATE)
        s.pen("M-20-5q10-8 24-3t-4 8q-10 0-8-3", CHOCOLATE[0], 2.2)
        spoon(s, 10, -6, 32, -34)
        for x, y, turn in ((-22, -17, -20), (-9, -20, -6)):
            solid(s, R(x - 7, y - 9, 14, 20, 2).turn(turn), CHOCOLATE, 1.6, gloss=0.3)

    bowl(s, inside=melted, palette=COPPER, band=BRASS[1])


def strawberry_basket(s):
    def berries():
        for x, y, turn in ((-10, -23, 20), (12, -22, -25), (-24, -10, 30), (24, -10, -30), (0, -9, 5)):
            strawberry(s, x, y, 13, turn, 1.6)

    basket(s, inside=berries)


# ---------------------------------------------------------------- Star pancakes


@placed
def pancake(s, raw=False):
    top = star(0, 0, 41, 24).soft(6).size(1, 0.56)

    def browned():
        s.fill(top.grow(-4.5), "#e08a28", 0.5)

    def bubbling():
        dots(s, scatter(top.grow(-5), 8, 1, 7), 1.5, PALE_DOUGH[2])

    slab(s, top, 3 if raw else 6, PALE_DOUGH if raw else PANCAKE, PALE_DOUGH if raw else CRUMB, 1.8, bubbling if raw else browned)


def hob(s):
    range_box(s, palette=LILAC)
    s.fill(E(0, -5, 38, 13), "#37404b")


def hob_fire(s):
    flames(s, arc(0, -2, 40, 12, 15, 165, 9), 15, GAS)


def pan(s):
    frying_pan(s, 0, -24, palette=IRON, handle=BRASS, rx=50, ry=21)


def frying_pancake(s, raw):
    pancake(s, 0, -26, 0.82, raw=raw)


def plated_pancakes(s):
    pancake(s, 0, -6, 1)
    pancake(s, 0, -14, 0.94, -3)


def plated_cream(s):
    swirl(s, 0, -19, 15, 1.7, line=WHIPPED[3])


def plated_blueberries(s):
    strewn(s, blueberry, [(27, -8), (-28, -5), (-20, 3), (20, 2), (31, 1), (-8, 7), (8, 8)], 1)


def batter_bowl(s):
    def batter():
        filling(s, PALE_DOUGH)
        spoon(s, 8, -6, 30, -36, STEEL)

    bowl(s, inside=batter, palette=INDIGO, band=MOONLIGHT[1])
    solid(s, star(0, 20, 11, 5.5).soft(1), PANCAKE, 1.5)


def cream_bowl(s):
    bowl(s, inside=lambda: (filling(s, WHIPPED), swirl(s, 0, -6, 24, 1.8, line=WHIPPED[3])), palette=PAL["heart"], band="#fff")


def blueberry_crate(s):
    def berries():
        strewn(s, blueberry, [(x + i % 2 * 6, y) for i, y in enumerate((-24, -16, -8)) for x in range(-30, 30, 11)], 1.15)

    crate(s, inside=berries, badge=lambda s, x, y: blueberry(s, x, y, 1.1))


# ---------------------------------------------------------------- Lavender milk


def urn(s):
    def floating():
        solid(s, crescent(-4, -44, 24), MOONLIGHT, 1.8)
        twinkles(s, [(34, -56), (-44, -24), (44, -22)], 7, "#fff")

    dispenser(s, palette=INDIGO, drink=LAVENDER_MILK, inside=floating,
              badge=lambda s, x, y: solid(s, star(x, y, 10, 5).soft(1), MOONLIGHT, 1.4))


def urn_pouring(s):
    streams(s, (-64, 0, 64), 48, 74, LAVENDER_MILK)


def glass_empty(s):
    tumbler(s)


def lavender_milk(s):
    tumbler(s, drink=LAVENDER_MILK)
    swirl(s, 0, -20, 13, 1.6, line=WHIPPED[3])
    solid(s, star(15, -27, 9, 4.6, rot=14).soft(0.8), MOONLIGHT, 1.5)


# ---------------------------------------------------------------- The kitchen

ROLL = Part("crescent_roll", ["DoughBoard", "MoonOven"], plated_roll)
CHOCOLATE_SAUCE = Part("chocolate", ["ChocolatePot"], plated_chocolate, 1)
STRAWBERRIES = Part("strawberries", ["StrawberryBasket"], plated_strawberries, 2)
PANCAKES = Part("star_pancakes", ["BatterBowl", "StarPan"], plated_pancakes)
CREAM_SWIRL = Part("whipped_cream", ["CreamBowl"], plated_cream, 1)
BLUEBERRIES = Part("blueberries", ["BlueberryCrate"], plated_blueberries, 2)
MILK = Part("lavender_milk", ["MilkUrn"], lavender_milk)

write_kitchen(
    [backdrop, counter, awning],
    restaurant=99,
    name="Moonlight Garden",
    stations=[
        stoves("roll", "0", "moon_oven", "MoonOven", row(72, 122, 400),
               cooking(oven, oven_glow, baking_roll, pan=baking_stone, embers=(0, -28)), "GujaratDabeliFry1",
               reach=None, sounds=dict(topping1=["CreamAdd"], topping2=["ExtraItemAdd"]))
        | served_on("roll_plate", row(72, 122, PLATE_Y),
                    two_toppings([layer("roll_plate", dinner_plate, rim=INDIGO[1], pattern="#ffe98a", half=56)],
                                 ROLL, CHOCOLATE_SAUCE, STRAWBERRIES)),
        stoves("pancake", "1", "star_pan", "StarPan", row(462, 122, 400),
               cooking(hob, hob_fire, frying_pancake, pan=pan, embers=(0, -24)), "MumbaiEggFry1", reach=None,
               sounds=dict(plate=["Pick4"], topping1=["CreamAdd"], topping2=["ExtraItemAdd"]))
        | served_on("pancake_plate", row(462, 122, PLATE_Y),
                    two_toppings([layer("pancake_plate", dinner_plate, rim="#3fb8b0", half=56)], PANCAKES, CREAM_SWIRL, BLUEBERRIES)),
        batches("milk", "2", "milk_urn", "MilkUrn", [910, 474], urn, urn_pouring, "CoconutPouring", [-84, -104],
                plates=plates(row(846, 64, 556), (62, 76)), plate_looks=dict(Idle=[glass_empty], ItemInPlate=[lavender_milk])),
    ],
    things=[
        under("roll", moonlit_cloth, 8, 380),
        under("pancake", moonlit_cloth, 398, 770),
        *stalls("roll", row(72, 122, 566), (ROLL, dough_board), (CHOCOLATE_SAUCE, chocolate_pot), (STRAWBERRIES, strawberry_basket)),
        *stalls("pancake", row(462, 122, 566), (PANCAKES, batter_bowl), (CREAM_SWIRL, cream_bowl), (BLUEBERRIES, blueberry_crate)),
        dustbin(),
    ],
    locked=cloths(INDIGO[1], napkins=LILAC[2]),
    dishes=[
        dish("0", "Crescent Roll", ROLL),
        dish("2", "Lavender Milk", MILK, tall=1),
        dish("01", "Chocolate Crescent", ROLL, CHOCOLATE_SAUCE),
        dish("1", "Star Pancakes", PANCAKES),
        dish("12", "Pancakes with Blueberries", PANCAKES, BLUEBERRIES),
        dish("02", "Strawberry Crescent", ROLL, STRAWBERRIES),
        dish("11", "Pancakes with Cream", PANCAKES, CREAM_SWIRL),
        dish("03", "Midnight Crescent", ROLL, CHOCOLATE_SAUCE, STRAWBERRIES),
        dish("13", "Milky Way Pancakes", PANCAKES, CREAM_SWIRL, BLUEBERRIES),
    ],
)
