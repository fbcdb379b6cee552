"""Orchard Grill: a picnic table under apple trees on a bright morning. Steaks from kettle grills, chickens from brick
ovens with fries from the fryer beside them, and juice from the apple press."""

from art import *
from art.foods.fruit import *
from art.foods.meat import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.ware.machines import *

MEADOW_AIR = "#eaf6d8"
BARN_RED = ("#ff8a70", "#e2463c", "#a8262a")
ENAMEL = ("#8fdcf0", "#3aa6d6", "#1f6fa8")
OAK = ("#f0c088", "#c98748", "#8f5526")
JUICE = ("#fff08a", "#ffc93a", "#ee9416")
BARBECUE = ("#ff6a40", "#d0221c", "#8f1214", "#4f0a0c")
RELISH = ("#e6f7b0", "#b0dc62", "#74ac38", "#3f7020")

# ---------------------------------------------------------------- The place


@placed
def barn(s):
    wall, white = hazy(BARN_RED, MEADOW_AIR, 0.18), "#fffaf0"
    gable = [(-78, 0), (-78, -78), (-52, -122), (0, -146), (52, -122), (78, -78), (78, 0)]
    s.fill(R(72, -128, 44, 128), s.side("#f4f0e4", "#c9cfcb"))
    s.fill(E(94, -128, 23, 22) & R(60, -160, 70, 34), "#8fb2c4")
    s.fill(rr(gable, 1), s.side(*wall))
    s.fill(stripes(rr(gable, 1), 12, 1.4), wall[2], 0.45)
    s.pen("M-86-70L-54-124L0-149L54-124L86-70", "#7d6f78", 11)
    s.pen("M-80-72L-51-120L0-143L51-120L80-72", white, 4)
    s.both(R(-32, -60, 64, 60), wall[2], white, 4.5)
    s.pen("M0-60V0M-32-60L0 0L32-60M-32 0L0-60L32 0", white, 3)
    s.both(E(0, -98, 14), "#ffe9a8", white, 4)
    s.pen("M0-112v28M-14-98h28", white, 2.4)


def backdrop(s):
    sky(s, "#58b8f0", "#9adcf7", "#f4fbe0", down_to=270)
    sun(s, 420, 128, 25, rays=12)
    for i, (x, y, k) in enumerate(((590, 160, 0.85), (850, 138, 0.7), (300, 186, 0.55), (1040, 180, 0.6))):
        cloud(s, x, y, k, seed=i)
    birds(s, [(700, 122), (730, 112)], "#5f8fb5", 0.8)
    hills(s, (214, 196, 222, 200, 186, 214, 204), "#a9d6c4", "#d6eed0")
    field = hills(s, (226, 246, 226, 216, 240, 232, 216), "#d2e68a", "#a9d672")
    s.fill(stripes(field, 34, 13, 68), "#f0f0a0", 0.4)
    far = hazy(LEAVES, MEADOW_AIR, 0.35)
    far_trees(s, [(x, 238 + 10 * math.sin(x / 120)) for x in range(330, 1000, 44)], 10, far, "#f58a76")
    lawn = hills(s, (268, 262, 274, 266, 258, 266, 272), "#a8dc68", "#7cc456")
    far_trees(s, [(x, 280 + x % 3 * 3) for x in range(372, 960, 92)], 22, hazy(LEAVES, MEADOW_AIR, 0.18), "#f2655a")
    barn(s, 1092, 284, 1.05)
    meadow(s, lawn & R(0, 284, 1280, 44), "#5fae48", ("#fffaf0", "#ffe266"), 60)
    tree(s, 176, 316, 1.08, fruit="#f0483c", seed=2)
    tree(s, 1270, 318, 0.95, fruit="#f0483c", seed=5)
    tree(s, -10, 310, 0.8, fruit="#f0483c", seed=7)
    s.pen("M232 318L206 214M252 318L226 214" + "".join(f"M{229 - i * 4.5} {306 - i * 18}h20" for i in range(5)), "#f0d3a0", 4)
    fence(s, 0, 1280, 336, "#fffdf5", 40)
    for i, x in enumerate((96, 330, 990, 1200)):
        bush(s, x, 334, 0.75, blossom=("#fff4f4", "#ffb8cc")[i % 2], seed=i + 1)


def counter(s):
    planks(s, ("#f7e6c4", "#e9cb9a", "#b98d58"))
    for cloth, colour in ((mat(204, 552), "#7cc46a"), (mat(562, 1084) - R(1112, 170, 80, 120), "#6ab8e0")):
        cloth = cloth.soft(8)
        s.fill(cloth.move(2, 3), OUT, 0.15)
        gingham(s, cloth, colour, "#fbfbea", op=0.26)
        s.line(cloth.grow(-3), "#fff", 2, 0.8)
    gingham(s, R(0, 24, 1280, 20), "#e8433f", step=20, op=0.6)
    gingham(s, R(0, 292, 1280, 20), "#e8433f", step=20, op=0.6)
    edges(s, OAK)


def bough(s, left, right, y, seed, k=1):
    """Leaves and apples along the pergola's beam."""
    chance = random.Random(seed)
    step = 62 * k
    places = [(left + i * step, y + chance.uniform(-5, 6) * k) for i in range(int((right - left) / step) + 1)]
    crown = many([lobes(x, v, 44 * k, 27 * k, 12 * k, 8, i + seed) for i, (x, v) in enumerate(places)])
    s.both(crown, "#3f9440", "#24581f", 2.6)
    s.fill(crown & crown.move(-4 * k, -8 * k), s.down("#5fb548", "#8fd456"))
    for i, (x, v) in enumerate(places):
        for dx, dy, turn in ((-22, -6, 120), (4, 2, 50)):
            herb_leaf(s, x + dx * k, v + dy * k, 1.1 * k, turn + chance.uniform(-25, 25), palette=(*LEAVES, "#3a8034"))
    for i, (x, v) in enumerate(places):
        if i % 3 != 1:
            apple(s, x + 24 * k, v + 24 * k, 0.8 * k, chance.uniform(-14, 14), leaf=False)


def awning(s):
    s.fill(R(0, 0, 1280, 44), "#3f9440")
    bough(s, 0, 1290, 50, 3)
    for x in range(28, 1280, 122):
        solid(s, R(x, -6, 22, 40, 4), PAL["white"], 2.6, gloss=0)
    s.both(R(-10, -6, 1300, 24), s.down(*PAL["white"]), OUT, 2.8)


def card(s):
    card_view(s, backdrop, 930, 30)
    s.fill(R(0, 200, 230, 30), s.down("#8fd05c", "#62b04a"))
    card_stall(s, BARN_RED, PAL["white"], OAK, lambda front: gingham(s, front, "#e8433f", step=20, op=0.6))
    bough(s, 48, 190, 66, 4, 0.7)
    dinner_plate(s, 92, 154, 0.9, rim=ENAMEL[1])
    with s.moved(92, 154, 0.9):
        for paint in stacked(CHICKEN, FRIES):
            paint(s)
    with s.moved(162, 142, 0.85):
        juice(s)


# ---------------------------------------------------------------- Steaks


def grill(s):
    kettle_grill(s, palette=BARN_RED)


def grill_fire(s):
    coals(s, KETTLE_BED, True)
    flames(s, [(-38, -12), (-28, -21), (30, -21), (39, -11)], 20)


def grilling_steak(s, raw):
    steak(s, 0, -14, 0.92, raw=raw)


def plated_steak(s):
    steak(s, 1, -9, 1.02)
    sprig(s, 6, -21, 0.75, -14)


def plated_bread(s):
    garlic_bread(s, -27, -11, 0.95, -32)
    garlic_bread(s, -19, 2, 0.95, -14)


def plated_relish(s):
    heap = lobes(22, 4, 19, 11, 5, 9)
    solid(s, heap, RELISH, 1.6)
    for x, y, turn in ((12, -3, -25), (24, -5, 0), (34, 1, 25), (21, 6, 5)):
        cucumber_slice(s, x, y, 0.98, turn)


def steak_board(s):
    board(s, 0, 12, palette=OAK, half=50)
    steak(s, 0, 5, 0.95, raw=True)
    steak(s, 2, -12, 0.92, -6, raw=True)
    sprig(s, 34, 22, 0.8, -30)


def bread_basket(s):
    def loaves():
        baguette(s, 8, -17, 0.9, -24)
        garlic_bread(s, -17, -8, 0.95, -28)
        garlic_bread(s, 14, -2, 0.95, 10)

    basket(s, inside=loaves)


def relish_bowl(s):
    def slices():
        solid(s, lobes(0, -8, 36, 16, 7, 12), RELISH, 1.4)
        cucumber(s, 12, -23, 0.9, -28)
        for x, y, turn in ((-13, -19, -15), (-24, -8, -25), (23, -7, 25), (5, -12, 8), (-8, -2, -5), (11, 0, 10)):
            cucumber_slice(s, x, y, 1, turn)

    bowl(s, inside=slices, band="#4fb548")


# ---------------------------------------------------------------- Chicken and fries


def oven(s):
    brick_oven(s)


def oven_door(s):
    solid(s, OVEN_MOUTH & R(-50, -50, 100, 79), PAL["iron"], 2.4)
    dots(s, arc(0, 6, 34, 35, 160, 380, 11), 1.7, "#c4d0dc")
    lock(s, 0, 1, 1.05)


def roasting_chicken(s, raw):
    s.both(hull(E(0, 21, 39, 7), E(0, 25, 34, 6)), s.side(*STEEL), OUT, 2)
    whole_chicken(s, -2, 8, 0.92, raw=raw)


def plated_chicken(s):
    for x, y, turn in ((-14, 8, 165), (-6, 11, 120), (10, 11, 50)):
        herb_leaf(s, x, y - 3, 1, turn * 0.4 + (105 if turn > 90 else 0))
    whole_chicken(s, 6, -5, 1)


def plated_sauce(s):
    cap = (CHICKEN_BREAST.grow(1) & W(0, -24, 34, 17, 0.08, 9, 2)).move(6, -5)
    glaze(s, cap, [(-17, -16, 9), (-4, -14, 12), (9, -17, 5)], BARBECUE)


def plated_fries(s):
    carton(s, -30, -2, 0.76, -14, inside=lambda: fries(s, 0, 4, 1.1, count=7, spread=22))


def chicken_tray(s):
    def birds_on_ice():
        for x, turn in ((-26, 170), (24, 10)):
            herb_leaf(s, x * 0.6, 10, 1.1, turn)
        whole_chicken(s, -1, -1, 0.98, raw=True)

    tray(s, inside=birds_on_ice, ice=True)


def sauce_pot(s):
    def sauce_and_brush():
        filling(s, BARBECUE, 33)
        spoon(s, 12, -12, 32, -34, OAK)
        solid(s, B((3, -17), (16, -11), (13, -1), (-6, -3)), BARBECUE, 1.6)

    bowl(s, inside=sauce_and_brush, palette=CHINA, half=38, belly=1.05)
    glaze(s, tube(arc(0, -5, 35, 12.5, 60, 140), 6), [(-19, 7, 11), (-3, 9, 17), (11, 8, 7)], BARBECUE)


def fryer(s):
    deep_fryer(s, palette=ENAMEL, badge=lambda s, x, y: fries(s, x, y + 11, 0.58, count=5))


def fryer_working(s):
    for x, turn in ((-12, -72), (12, 70), (-4, 8)):
        fries(s, x, -8, 0.95 if abs(turn) > 20 else 0.7, turn, count=5, spread=22, seed=x)
    bubbles(s, FRYER_OIL, 18)


def carton_empty(s):
    s.ground(2, 27, 22, 5)
    carton(s)


def carton_of_fries(s):
    carton(s, inside=lambda: fries(s, 0, 4, 1, spread=20))


# ---------------------------------------------------------------- The apple press

SPOUTS = (-70, 0, 70)


def press(s):
    s.ground(3, 124, 98, 9)
    for x in (-76, 62):
        solid(s, R(x, -92, 14, 196, 4), OAK, 2.8)
    solid(s, R(-66, 20, 132, 76), ("#8f5526", "#a8693a", "#c98748"), 0, gloss=0)
    s.fill(stripes(R(-62, 20, 124, 76), 21, 1.6), OUT, 0.35)
    board(s, 0, 104, palette=OAK, half=96, deep=15, thick=9)
    solid(s, R(-6, -100, 12, 60), STEEL, 2.4, lambda: s.fill(stripes(R(-6, -100, 12, 60), 6, 2, 70), STEEL[2]), 0)
    solid(s, R(-84, -94, 168, 18, 6), OAK, 2.8)
    dots(s, [(-69, -85), (69, -85)], 2.6, OUT, 0.7)
    solid(s, R(-7, -112, 14, 19, 3), STEEL, 2.4)
    solid(s, tube([(-40, -105), (40, -111)], 7), STEEL, 2.4)
    for x, y in ((-42, -105), (42, -111)):
        solid(s, E(x, y, 8), BARN_RED, 2.4)

    def apples():
        for i, (x, y) in enumerate(((-11, -25), (12, -26), (-26, -13), (27, -13), (0, -14), (-14, -3), (14, -3))):
            apple(s, x, y, 0.8, i * 37 % 50 - 25, palette=GREEN_APPLE if i in (1, 5) else RED_APPLE, leaf=i in (0, 3))

    tub(s, 0, -31, 1.3, inside=apples, palette=OAK, hoop=PAL["iron"], badge=lambda s, x, y: apple_half(s, x, y, 0.52))
    spouts(s, SPOUTS, 30)
    solid(s, R(-86, 17, 172, 19, 8), BARN_RED, 2.8)
    dots(s, [(x, 26.5) for x in SPOUTS], 3.4, "#ffe27a")


def press_working(s):
    streams(s, SPOUTS, 52, 96, (*JUICE, "#d98a14"))
    for x, y in ((-58, -58), (56, -62), (-48, -68), (64, -50)):
        piece(s, B((x, y - 6, 0), (x + 3.4, y + 1), (x, y + 4), (x - 3.4, y + 1)), (*JUICE, "#b56a06"), 1.1)


def juice(s):
    strand(s, [(-3, -18), (-8, -34), (-18, -37)], (*PAL["green"], OUT), 3.4, 1.4)
    tumbler(s, drink=JUICE)
    apple(s, 16, -21, 0.72, 18)


# ---------------------------------------------------------------- The kitchen

STEAK = Part("steak", ["MeatStorage", "MeatFryerAnim"], plated_steak)
BREAD = Side("garlic_bread", ["MeatBreadStorage"], plated_bread, 1)
CUCUMBER = Side("cucumber_relish", ["CucumberChutni"], plated_relish, 1)
CHICKEN = Part("chicken", ["ChiceknStorage", "ChickenFryer"], plated_chicken)
FRIES = Side("fries", ["FrenchFriesOven", "FrenchFries"], plated_fries, 2)
SAUCE = Topping("barbecue_sauce", ["ChickenSos"], plated_sauce, 1)
APPLE_JUICE = Part("apple_juice", ["PestriMachine"], juice)

GRILLS, OVENS = row(264, 114, 396), row(621, 114, 400)

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=6,
    name="Orchard Grill",
    stations=[
        stoves("steak", "0", "kettle_grill", "MeatFryerAnim", GRILLS,
               cooking(grill, grill_fire, grilling_steak), "SteakSizzle", reach=None)
        | served_on("steak_plate", row(264, 114, 490),
                    two_toppings([layer("steak_plate", dinner_plate, rim="#e8564a", pattern="#fff")], STEAK, BREAD, CUCUMBER)),
        stoves("chicken", "1", "brick_oven", "ChickenFryer", OVENS,
               cooking(oven, oven_fire, roasting_chicken, embers=(-4, 0)), "OvenRoast", covered=True,
               reach=None, sounds=dict(plate=["Pick4"]))
        | served_on("chicken_plate", row(621, 114, 490),
                    two_toppings([layer("chicken_plate", dinner_plate, rim=ENAMEL[1], pattern="#fff")], CHICKEN, FRIES, SAUCE)),
        batches("fries", "3", "fryer", "FrenchFriesOven", [1000, 424], fryer, fryer_working, "PunjabBhaturaFry1", [66, -58], holds=True)
        | portions(row(866, 70, 566), carton_empty, carton_of_fries, reach=(66, 76), name="FrenchFries"),
        batches("juice", "2", "apple_press", "PestriMachine", [102, 472], press, press_working, "ApplePress", [68, -108],
                sounds=dict(plate=["Pick3"]), plates=plates(row(32, 70, 556), (60, 76)),
                plate_looks=dict(Idle=[layer("glass", tumbler)], ItemInPlate=[juice],
                                 ItemMakingInPlate=[layer("glass_half", tumbler, drink=JUICE, full=0.45)])),
    ],
    things=[
        *stalls("steak", row(264, 114, STALL_Y), (STEAK, steak_board), (BREAD, bread_basket), (CUCUMBER, relish_bowl)),
        *stalls("chicken", row(629, 122, STALL_Y, 2), (CHICKEN, chicken_tray), (SAUCE, sauce_pot)),
        *slot_covers("Oven", "chicken", oven_door, OVENS),
        dustbin(),
    ],
    locked=cloths("#e8433f", napkins="#e8a04a"),
    dishes=[
        dish("0", "Grilled Steak", STEAK),
        dish("2", "Fresh Apple Juice", APPLE_JUICE, tall=1),
        dish("01", "Steak with Garlic Bread", STEAK, BREAD),
        dish("1", "Roast Chicken", CHICKEN),
        dish("12", "Barbecue Chicken", CHICKEN, SAUCE),
        dish("02", "Steak with Cucumber Relish", STEAK, CUCUMBER),
        dish("11", "Chicken and Fries", CHICKEN, FRIES),
        dish("03", "Farmer's Steak", STEAK, BREAD, CUCUMBER),
        dish("13", "Barbecue Chicken and Fries", CHICKEN, FRIES, SAUCE),
    ],
)
