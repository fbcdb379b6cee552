"""Winter Palace: a table of frosted marble on the frozen river, before a mint-green palace on a pale winter noon. Khachapuri
bake under onion domes, blini on little sleighs, and the cakes' cream is whipped in a jewelled egg."""

from art import *
from art.foods.diner import *
from art.foods.fruit import *
from art.foods.morsels import dollop, leaf_fan, round_leaf
from art.foods.rice import egg
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import lane, under
from art.scenery.firs import fir
from art.ware.pans import *

MINT = ("#c0f4dc", "#68ccb0", "#389488")
PLUM = ("#b890e0", "#7848b4", "#4c2880")
GILT = PAL["gold"]
RUBY = ("#ff8898", "#dc2850", "#941438")
BREAD = ("#ffdc90", "#f0a440", "#c4681c", "#74380c")
DOUGH = ("#fffdf4", "#f8ecd0", "#e4cc9c", "#a07c48")
BLIN = ("#fff0b8", "#fcd078", "#e8a040", "#94561c")
ORANGE = ("#ffd070", "#ff9820", "#f07010", "#a04408")
WHIPPED = ("#ffffff", "#fffdf8", "#c8d4f4", "#54508c")
GREEN_APPLE = ("#e4fc8c", "#8cd434", "#489c24", "#245414")
SPONGES = (("#b87448", "#844420", "#5c2c14", "#381808"), ("#ff9cc0", "#f8508c", "#d02868", "#781840"), ("#ffe870", "#fcc030", "#dc9018", "#784010"))

# ---------------------------------------------------------------- The place


def onion(x, y, r):
    T = at(x, y, r)
    return B(T(-0.7, 0, 0), T(-1, -0.6), T(-0.55, -1.25), T(0, -2, 0), T(0.55, -1.25), T(1, -0.6), T(0.7, 0, 0))


def palace_wing(s, left, right, top, ground=262):
    s.fill(R(left, top, right - left, ground - top), s.down("#84d4c0", "#a8e4d4"))
    bays = range(left + 17, right - 8, 32)
    floors = range(top + 18, ground - 24, 40)
    s.pen("".join(f"M{x - 16} {top}V{ground}" for x in (*bays, bays[-1] + 32)), "#fff", 5)
    s.both("".join(f"M{x - 6} {y + 22}v-15a6 6 0 0 1 12 0v15z" for x in bays for y in floors), "#ffeab0", "#fff", 2.4)
    dots(s, [(x, y - 5) for x in bays for y in floors], 2.6, "#f0c048")
    s.pen(f"M{left - 3} {top}H{right + 3}", "#fff", 8)
    s.pen("".join(f"M{x - 16} {top - 5}v-8" for x in bays), "#e8c060", 3.4)


@placed
def skater(s, coat):
    s.pen("M0-22L-2-2M0-24L-22-18", "#5c5488", 4.4)
    s.pen("M-8 1H6M-26-22l-1 9", "#8890b8", 1.8)
    s.fill("M6-48L-13-24Q0-16 12-22L14-44z", coat)
    s.pen("M-10-46L10-43L27-48", coat, 4)
    s.pen("M-13-23Q0-16 12-21", "#fff", 3.4)
    dots(s, [(13, -53)], 5.4, "#ffd8b8")
    s.pen("M9-59l8 1", "#fff", 6.4)


@placed
def horse_and_sleigh(s):
    s.pen("M-52-30l-18 12l-8-6M-46-28l-4 28M-10-30l14 14l14 6M-16-28l-2 28", "#a87860", 6)
    s.fill(E(-30, -38, 30, 14) | stroke_shape([(-50, -40), (-62, -66)], 20, 15, 12) | stroke_shape([(-60, -68), (-79, -56)], 13, 11, 8), "#b88868")
    s.pen("M-58-76q12 8 14 26M-2-44q14-4 18 12", "#fff0dc", 5)
    s.pen("M-58-36q-6-50 8-50t8 50M-46-38L36-26", "#e04860", 3)
    dots(s, [(-50, -80)], 3.4, "#ffd23e")
    s.fill(E(72, -42, 12, 14), "#7858b8")
    dots(s, [(70, -60)], 7, "#ffd8b8")
    s.pen("M65-68h10", "#fff", 8)
    s.both("M32-38q14 16 40 8q10-4 14-22q14-2 10 12q-2 30-20 30H48q-14-2-16-28z", "#e04860", "#f0c048", 2.4)
    s.pen("M22-14q-4 14 14 14h64M50-10v10M80-10v10", "#f0c048", 3)


def snowflake(s, x, y, r, colour, w, op=None):
    arms = ""
    for turn in range(0, 360, 60):
        T = at(x, y, r, turn)
        arms += "M%sL%sM%sL%sL%s" % (J(x, y), J(*T(0, -1)), J(*T(-0.25, -0.8)), J(*T(0, -0.55)), J(*T(0.25, -0.8)))
    s.pen(arms, colour, w, op)


def backdrop(s):
    sky(s, "#98b4ec", "#d4d4f8", "#ffe8e8", down_to=264)
    sun(s, 460, 122, 18)
    for x, top, r in ((1080, 170, 22), (1040, 196, 14), (1120, 196, 14)):
        s.fill(R(x - r * 0.7, top, r * 1.4, 264 - top), "#f4e4f0")
        s.fill(onion(x, top, r), "#c8a8e0" if r < 20 else "#f4d488")
    palace_wing(s, 280, 1018, 176)
    for left, right, top in ((280, 378, 160), (920, 1018, 160), (560, 722, 138)):
        palace_wing(s, left, right, top)
    for x, y, r in ((329, 150, 17), (969, 150, 17), (641, 118, 22)):
        s.fill(onion(x, y, r), s.side("#fff0a0", "#f4c448", "#d89c30"))
    s.both("M566 138L641 110L716 138z", "#84d4c0", "#fff", 6)
    s.fill(star(641, 127, 8, 4, 8), "#f0c048")
    s.both("M623 262v-26a18 18 0 0 1 36 0v26z", "#8c70b8", "#f0c048", 3)
    s.fill(R(0, 262, 1280, 90), s.down("#c0dcf4", "#e4f4ff"))
    s.fill(R(280, 266, 738, 34), s.down("#84d4c0", "#84d4c0", op=(0.45, 0)))
    s.pen("M0 263H1280", "#fff", 9)
    s.pen("M380 312q60-30 130-8t110-6M700 316q80 10 120-10t90 4", "#fff", 2)
    for x, k in ((130, 1.1), (222, 0.72), (1220, 1.15)):
        fir(s, x, 290, k, needles=("#88b8c0", "#5c90a8"), snow="#fff")
    skater(s, 470, 308, coat="#e85878")
    skater(s, 790, 304, 0.9, 0, True, coat="#5878d8")
    skater(s, 270, 314, 0.75, coat="#f0a030")
    horse_and_sleigh(s, 1080, 320)
    dots(s, scatter(R(0, 70, 1280, 240), 80, 2, 34), 2.2, "#fff", 0.9)


def counter(s):
    tiles(s, ("#d4c4f0", "#c0ace4", "#ece4fc"), 150, (44, 150, 282))
    for x, y in scatter(R(0, 70, 1280, 190), 16, 3, 110):
        snowflake(s, x, y, 20, "#fff", 2, 0.35)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), PLUM[2])
        s.fill("".join(f"M{x} {top + 10}l8-6l8 6l-8 6z" for x in range(0, 1280, 40)), GILT[1])
        dots(s, [(x + 28, top + 10) for x in range(0, 1280, 40)], 3.4, "#fff")
    edges(s, ("#ffffff", "#eef4ff", "#b8c8ec"), GILT)


def awning(s):
    for i, x in enumerate(range(50, 1280, 98)):
        s.pen(f"M{x} 50v18", GILT[2], 1.6)
        if i % 2:
            solid(s, rr([(x, 64), (x + 8, 82), (x, 97), (x - 8, 82)], 1), (*PAL["gem"], "#3878a8"), 1.6)
        else:
            snowflake(s, x, 81, 13, "#6878c0", 4.6)
            snowflake(s, x, 81, 13, "#fff", 2.2)
    s.fill(R(0, 0, 1280, 44), s.down(*PLUM[:0:-1]))
    s.both(many([E(x, 47, 17, 13) for x in range(0, 1300, 24)]), s.down("#fff", "#e8e4f8"), OUT, 2.2)
    s.fill("".join(f"M{x} 41l3.4 11h-6.8z" for x in range(24, 1280, 48)), "#40305c")


def card(s):
    card_view(s, backdrop, 480, 20, 0.72)
    card_stall(s, PLUM, PAL["white"], GILT, lambda shape: [snowflake(s, x, 195, 12, "#fff", 2) for x in (70, 115, 160)])
    for x, r, palette in ((52, 19, RUBY), (178, 19, MINT), (115, 29, GILT)):
        solid(s, onion(x, 64, r), palette, 2.6)
    solid(s, R(22, 60, 186, 14, 7), PAL["white"], 2.6)
    with s.moved(115, 154, 1):
        for paint in (cake_plate, *stacked(*TIERS, CREAMS[2], APPLES)):
            paint(s)


# ---------------------------------------------------------------- Khachapuri

OVEN_DOOR = P("M-40 36V14Q-40-4 0-4Q40-4 40 14V36z")


def dome_oven(s):
    s.ground(3, 43, 52, 6)
    dome = onion(0, -8, 27).size(1.45, 0.82, (0, -8))
    twists = many([tube([(x, -6), (x * 1.3 + 8, -24), (0, -52)], 6) for x in (-30, -12, 6, 24)])
    solid(s, dome, GILT, 2.6, lambda: s.fill(twists & dome, RUBY[1]))
    solid(s, R(-50, -12, 100, 54, 7), MINT, 2.8)
    s.both(OVEN_DOOR, "#3c2434", "#fff", 3)
    solid(s, R(-53, 35, 106, 8, 3), PAL["white"], 2.2, gloss=0)


def oven_glow(s):
    s.fill(OVEN_DOOR.grow(-2) - R(-50, 34, 100, 9), s.down("#a82818", "#f06820"))
    flames(s, [(-31, 30), (-14, 18), (14, 18), (31, 30)], 18)


def oven_shut(s):
    s.both(OVEN_DOOR, s.lin(*GILT), OUT, 2)
    lock(s, 0, 15, 0.85)


@placed
def cheese_boat(s, raw=False):
    crust = DOUGH if raw else BREAD
    boat = B((-36, -9, 0), (-22, -19), (0, -24), (22, -20), (36, -11, 0), (36, -1, 0), (24, 11), (0, 17), (-24, 12), (-36, 1, 0))
    solid(s, (boat | E(-38, -4, 7, 6.5) | E(38, -6, 7, 6.5)).soft(2), crust, 2, lambda: s.pen("M-36-9q4 5 0 10M35-11q-4 5 0 10", crust[2], 1.6))
    cheese = B((-29, -4, 0), (-14, -14), (0, -17), (14, -15), (29, -6, 0), (15, 4), (0, 7), (-15, 5))
    s.both(cheese, s.down("#f4f0e4", "#fff") if raw else s.down("#ffcc38", "#fff09c"), crust[2], 1.6)
    if not raw:
        for i, (x, y) in enumerate(scatter(cheese.grow(-3), 7, 1, 9)):
            s.fill(W(x, y, 3.6, 2, 0.2, 6, i), "#dc8020", 0.75)


def baking_boat(s, raw):
    cheese_boat(s, 0, 21, 0.84, raw=raw)


def plated_boat(s):
    cheese_boat(s, 0, -6, 1, -8)


def plated_yolk(s):
    s.both(W(0, -11, 22, 12, 0.08, rot=-8), "#fff", "#c08c48", 1.2)
    solid(s, E(0, -14, 12, 10), ("#ffd040", "#ff9810", "#e86c08", "#a84808"), 1.4, gloss=0.9)


def plated_tomato(s):
    for x, y in ((28, -1), (12, 8)):
        tomato_slice(s, x, y, 17, 0.85)


def plated_spinach(s):
    leaf_fan(s, -20, 4, 1.1, -20)


def court_bowl(s, inside, palette=MINT):
    bowl(s, inside=inside, palette=palette, band=GILT[2])


def dough_board(s):
    board(s, 0, 14)
    for y in (-6, 10):
        cheese_boat(s, 0, y, 0.9, raw=True)


def egg_bowl(s):
    court_bowl(s, lambda: ([egg(s, x, y, 1.2, x) for x, y in ((-12, -22), (12, -22), (-23, -9), (23, -9))], plated_yolk(s)))


def tomato_bowl(s):
    court_bowl(s, lambda: [vine_tomato(s, x, y, 1, x) for x, y in ((0, -23), (-20, -10), (20, -10), (0, -5))])


def spinach_bowl(s):
    court_bowl(s, lambda: [leaf_fan(s, x, y, 1.05, x) for x, y in ((0, -16), (-16, -5), (16, -5))])


# ---------------------------------------------------------------- Blini


def sleigh(s):
    s.ground(3, 42, 48, 5)
    strand(s, [(-44, 24), (-52, 30), (-42, 40), (0, 40), (48, 40)], (*GILT, OUT), 4, 1.8)
    s.pen("M-22 28v10M24 28v10", OUT, 4)
    body = B((-48, -12, 0), (0, -6), (48, -16, 0), (45, 12), (30, 30), (-28, 30), (-42, 14)).soft(2)
    solid(s, body, RUBY, 2.8, lambda: s.pen("M-30 14q6 12 16 6M30 14q-6 12-16 6", GILT[0], 2.2))
    snowflake(s, 0, 19, 8, "#fff", 1.5)


def sleigh_fire(s):
    flames(s, [(-46, -10), (-36, 0), (36, 0), (46, -10)], 22)


def blini_pan(s):
    frying_pan(s, 0, -20, palette=STEEL, handle=PLUM, rx=45, ry=19)


def blin(s, x, y, rx, raw=False):
    top = W(x, y, rx, rx * 0.42, 0.04, 11, y)
    slab(s, top, 3, DOUGH if raw else BLIN, w=1.4, gloss=0.3, inner=None if raw else lambda: flecks(s, scatter(top.grow(-3), 12, 1, 6), 3, "#d88830", 2.6, 0.7, turn=0))


def frying_blin(s, raw):
    blin(s, 0, -21, 33, raw)


def plated_blini(s):
    for y in (0, -6, -12, -18):
        blin(s, y % 4 - 1, y, 33)
    slab(s, rr([(-7, -27), (6, -28), (9, -21), (-6, -20)], 1.4), 4, ("#fffcc8", "#ffec70", "#f0c838", "#a87818"), w=1.1)


def plated_blueberries(s):
    blueberries(s, [(-14, -30), (-22, -22), (-7, -22), (-16, -15), (-33, 4), (-23, 9)], 6.4)


@placed
def orange_slice(s):
    s.both(E(0, 0, 15, 13), ORANGE[2], ORANGE[3], 1.4)
    s.both(E(0, 0, 11.6, 9.8), s.rad(ORANGE[1], "#ff7c08"), "#fff0d0", 1.6)
    s.pen("".join("M0 0L" + J(*p) for p in arc(0, 0, 11, 9.4, 0, 315, 8)), "#ffe0a8", 1)


def plated_orange(s):
    orange_slice(s, 17, -27)
    orange_slice(s, 28, 2)


def batter_bowl(s):
    court_bowl(s, lambda: (filling(s, DOUGH), spoon(s, 6, -6, 28, -36, GILT)), RUBY)


def blueberry_bowl(s):
    court_bowl(s, lambda: blueberries(s, scatter(E(0, -11, 29, 15), 26, 1, 7), 6.6), RUBY)


def orange_bowl(s):
    def oranges():
        for x, y in ((0, -23), (-20, -11), (20, -11)):
            solid(s, E(x, y, 15), ORANGE, 1.6)
        orange_slice(s, 0, -5, 1.1)

    court_bowl(s, oranges, RUBY)


# ---------------------------------------------------------------- Cakes


def tier_top(tier):
    """Each is narrower than the one below, and of another dough, so that they can be counted at a glance."""
    return E(0, -17 - tier * 18, 33 - tier * 7, 10 - tier * 1.8)


def sponge(s, tier):
    top, palette = tier_top(tier), SPONGES[tier]
    left, up, right, down = top.box
    slab(s, top, 18, palette, palette, 2)
    middle, deep = (up + down) / 2, (down - up) / 2
    hem = arc(0, middle + 2, right - 4, deep, 18, 162, 7 - tier)
    icing = many([top, *(E(x, y + 1 + i % 2 * 2.4, 4.4, 5) for i, (x, y) in enumerate(hem))]).soft(1.2)
    solid(s, icing, (light(palette[0]), palette[0], palette[1], palette[2]), 1.1, gloss=0.9)
    dots(s, arc(0, middle + 14, right - 2, deep, 22, 158, 8 - tier), 1.7, "#fff0d0")


def cream(s, tier):
    """On top and at the foot, leaving the sides bare: the tiers must still be counted."""
    left, up, right, down = tier_top(tier).box
    dollop(s, 0, (up + down) / 2 - 4, 1.1 - tier * 0.12, palette=WHIPPED)
    dollop(s, -28, 5, 0.95, palette=WHIPPED)


def plated_apple(s):
    apple(s, 27, 0, 1.2, 10, palette=GREEN_APPLE)


def sponge_stand(s):
    dinner_plate(s, 0, 20, 0.98, rim=GILT[1])
    for tier, x, y in ((0, -2, 10), (1, -22, 38), (2, 24, 54)):
        with s.moved(x, y, 0.85):
            sponge(s, tier)


def apple_bowl(s):
    court_bowl(s, lambda: [apple(s, x, y, 1.05, x, palette=GREEN_APPLE) for x, y in ((0, -23), (-20, -10), (20, -10), (0, -3))], PLUM)


def jewelled_egg(s):
    s.ground(3, 66, 44, 7)
    for side in (-1, 1):
        strand(s, [(side * 18, 40), (side * 34, 50), (side * 28, 60), (side * 38, 65)], (*GILT, OUT), 5, 2)
    strand(s, [(42, 2), (58, 2, 0), (58, -20)], (*GILT, OUT), 4, 2)
    solid(s, E(58, -24, 6), RUBY, 2)
    shell = B((0, -62), (32, -38), (46, 8), (32, 42), (0, 53), (-32, 42), (-46, 8), (-32, -38))
    solid(s, shell, PAL["blue"], 3, lambda: s.fill(stripes(shell, 20, 2.2, 35) | stripes(shell, 20, 2.2, -35), GILT[0]))
    solid(s, rr([(-10, -58), (-13, -73), (-5, -67), (0, -77), (5, -67), (13, -73), (10, -58)], 1), GILT, 2)
    s.both(E(0, 4, 31), s.lin(*GILT), OUT, 2)
    dots(s, arc(0, 4, 27, 27, 0, 330, 12), 2.2, "#fff")
    s.both(E(0, 4, 23), s.down(*PLUM[:0:-1]), OUT, 1.4)
    swirl(s, 0, 16, 15, 1.4)


def whipping(s):
    s.both(E(0, 4, 23), "#fffdf8", OUT, 1.4)
    s.pen("M0 4q6-6 8 2t-10 10t-13-14t17-14t16 16", "#c8b8e4", 2.6)
    for x, y in ((-46, -40), (44, -48), (-54, 30)):
        s.both(star(x, y, 9, 3, 4), "#fff", GILT[2], 1.2)


def cream_cup(s):
    s.ground(2, 22, 20, 4)
    solid(s, E(0, 20, 14, 4) | R(-3, 8, 6, 12), GILT, 1.8, gloss=0)
    solid(s, B((-23, -2, 0), (23, -2, 0), (14, 11), (-14, 11)), PAL["blue"], 2)
    s.both(E(0, -2, 23, 6), PAL["blue"][2], OUT, 1.8)


def waiting_cream(s):
    swirl(s, 0, 0, 19, 1.6)


# ---------------------------------------------------------------- The kitchen

BOAT = Part("khachapuri", ["KachaPuriStorage", "KachapuriOven"], plated_boat)
EGG = Topping("egg", ["EggStall"], plated_yolk, 2)
TOMATO = Part("tomato", ["TomatoStall"], plated_tomato, 1)
SPINACH = Part("spinach", ["SpinachStall"], plated_spinach, 1)
BLINI = Part("blini", ["BliniStorage", "BliniFry1"], plated_blini)
BLUEBERRIES = Part("blueberries", ["BlueStall"], plated_blueberries, 2)
ORANGES = Topping("orange", ["OrangeStall"], plated_orange, 1)
TIERS = [Part("sponge", ["CakeStall"], layer(f"tier_{tier + 1}", sponge, tier)) for tier in range(3)]
ORDERED_CREAM = layer("ordered_cream", dollop, palette=WHIPPED)
CREAMS = [Side("cream", ["BatterStorageHolder"] * 2, layer(f"cream_on_tier_{tier + 1}", cream, tier), 1, ORDERED_CREAM) for tier in range(3)]
APPLES = Side("apple", ["Apple"], plated_apple, 2)

# By the number of tiers: plain, with cream, with apple, with both.
CAKE_STATES = (
    ("OneBreadOnPlate", "CreamOnSingleBreadPlate", "appleOnSingleBread", "AppleAndCreamOnSingleBread"),
    ("TwoBreadOnPlate", "CreamOnDoubleBreadPlate", "AppleOnDoubleBread", "AppleAndCreamOnDoubleBread"),
    ("ThreeBreadOnPlate", "CreamOnTripleBreadPlate", "AppleOnTripleBread", "AppleOnCreamAndTripleBread"),
)


def cake_parts(tiers, topping):
    return TIERS[:tiers] + [CREAMS[tiers - 1]] * (topping % 2) + [APPLES] * (topping // 2)


def cake(name, tiers, topping=0):
    return dish(f"{tiers + 2}{topping or ''}", name, *cake_parts(tiers, topping), tall=1, layout=UPRIGHT)


OVENS = row(60, 108, STOVE_Y - 4)
boat_plate = layer("boat_plate", dinner_plate, rim=MINT[1], pattern=GILT[0])
blini_plate = layer("blini_plate", dinner_plate, rim=RUBY[1], pattern=GILT[0])
cake_plate = layer("cake_plate", dinner_plate, rim=PLUM[1], pattern=GILT[0])
boats = {"RawItemOnPlate": [BOAT], "ToppingOne": [BOAT, EGG], "ToppingTwo": [BOAT, EGG, TOMATO], "ToppingThree": [BOAT, EGG, SPINACH]}
cakes = {state: cake_parts(i + 1, topping) for i, states in enumerate(CAKE_STATES) for topping, state in enumerate(states)}

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=23,
    name="Winter Palace",
    stations=[
        stoves("khachapuri", "0", "dome_oven", "KachapuriOven", OVENS, cooking(dome_oven, oven_glow, baking_boat, embers=(0, 20)), "DomeOven", 0.96, covered=True)
        | served_on("boat_plate", row(60, 108, PLATE_Y), looks_of(boat_plate, boats), 0.96),
        stoves("blini", "2", "blini_pan", "BliniFry1", row(412, 102, STOVE_Y), cooking(sleigh, sleigh_fire, frying_blin, blini_pan, embers=(0, -21)), "BliniPour", 0.92)
        | served_on("blini_plate", row(412, 102, PLATE_Y + 2), two_toppings([blini_plate], BLINI, ORANGES, BLUEBERRIES), 0.92),
        bare_plates("cakes", "cake_plate", row(738, 104, PLATE_Y + 10), looks_of(cake_plate, cakes), 0.94),
        batches("cream", "6", "cream_whip", "BatterStorageHolder", [1062, 424], jewelled_egg, whipping, "EggWhip", [-44, -62], holds=True)
        | portions(row(772, 70, 392), cream_cup, waiting_cream, reach=(62, 56), name="BatterStorageHolder"),
    ],
    things=[
        under("cream", lane, 730, 956, 50, 90, colour=PLUM[1], tip=9),
        *stalls("khachapuri", row(46, 84, STALL_Y + 2, 4), (BOAT, dough_board), (EGG, egg_bowl), (TOMATO, tomato_bowl), (SPINACH, spinach_bowl), k=0.84),
        *stalls("blini", row(412, 102, STALL_Y + 2), (BLINI, batter_bowl), (BLUEBERRIES, blueberry_bowl), (ORANGES, orange_bowl), k=0.92),
        *stalls("cakes", row(784, 124, STALL_Y + 2, 2), (TIERS[0], sponge_stand), (APPLES, apple_bowl), k=0.92),
        *slot_covers("Oven", "khachapuri", oven_shut, OVENS, 0.96),
        dustbin(),
    ],
    locked=cloths(PLUM[1], 0.92),
    dishes=[
        dish("0", "Khachapuri", BOAT, tall=1.35),
        cake("Chocolate Cake", 1),
        dish("01", "Khachapuri with Egg", BOAT, EGG, tall=1.35),
        dish("2", "Blini", BLINI),
        cake("Two-Tier Cake", 2),
        dish("21", "Blueberry Blini", BLINI, BLUEBERRIES),
        cake("Apple Chocolate Cake", 1, 2),
        cake("Snowy Chocolate Cake", 1, 1),
        dish("02", "Khachapuri with Tomato", BOAT, EGG, TOMATO, tall=1.35),
        dish("22", "Orange Blini", BLINI, ORANGES),
        cake("Three-Tier Cake", 3),
        cake("Two-Tier Apple Cake", 2, 2),
        dish("03", "Khachapuri with Spinach", BOAT, EGG, SPINACH, tall=1.35),
        cake("Snowy Two-Tier Cake", 2, 1),
        dish("23", "Skater's Blini", BLINI, BLUEBERRIES, ORANGES),
        cake("Page's Cake", 1, 3),
        cake("Three-Tier Apple Cake", 3, 2),
        cake("Snowy Three-Tier Cake", 3, 1),
        cake("Duchess's Cake", 2, 3),
        cake("Empress's Cake", 3, 3),
    ],
)
