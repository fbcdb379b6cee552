"""Wok Junction: a street stall at a crossroads in the noon heat, between tuk-tuks, a golden stupa and the sky train.
Each of four foods has a lane of its own colour, with two woks, its basket and the dish in which it waits."""

from dataclasses import replace

from art import *
from art.foods.greens import *
from art.foods.meat import RED_MEAT
from art.foods.morsels import berry
from art.foods.trimmings import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import lane, under
from art.ware.pans import *

LIME = ("#c4f07a", "#62bc46", "#2f8440")
CHILLI = PAL["red"]
TAXI = ("#fff08a", "#ffcc2e", "#e0920c")
GILDED = ("#fbe9b0", "#f0d084", "#dcb464")
ORCHID = PAL["purple"]
PINK_CAB = ("#ffb0d4", "#f55a9f", "#bc2a70")
SKY_BLUE = PAL["blue"]
GLAZED = ("#f2966a", "#b44424", "#802414", "#46120a")
EGG_NOODLE = ("#fff3a8", "#ffd04a", "#e8a020", "#9c6210")
PALE_NOODLE = ("#ffffff", "#fff6dc", "#ecd8a8", "#a8885a")
RAW_GREENS = ("#f4ffe0", "#cdeeb0", "#9ccc88", "#54844c")
CRISP_POTATO = ("#ffd884", "#f0922c", "#c4601a", "#7d3a0e")
CHURRO = ("#ffd88a", "#eba040", "#bc6a1e", "#7a400e")
MANGO = ("#ffe87a", "#ffb62e", "#f0861a", "#a8540c")

# ---------------------------------------------------------------- The place


@placed
def tuk_tuk(s, colour):
    s.ground(0, 2, 56, 5)
    s.pen("M-44-30v-34M-4-30v-34M38-30l-8-34", "#e8eef4", 3.4)
    s.fill(E(-24, -48, 7) | R(-33, -42, 18, 16, 5) | E(12, -48, 7) | R(4, -42, 16, 18, 5), "#7a5a6c")
    s.fill(B((-52, -62, 0), (-42, -74), (24, -74), (38, -62, 0)), "#3f4464")
    s.fill("M-50-36h44v18h28l6-22h14q12 10 10 30h-100z", s.down(*colour[:2]))
    s.pen("M-48-26h40", "#fff", 3)
    dots(s, [(-28, -8), (40, -8)], 11, "#3f4058")
    dots(s, [(-28, -8), (40, -8), (49, -29)], 4.6, "#fff6d0")


@placed
def stupa(s):
    gold = s.side("#fff0a0", "#f7c43c", "#d9962c")
    for i in range(4):
        s.fill(R(-74 + i * 9, -13 - i * 12, 148 - i * 18, 14, 3), ("#fffaf0", gold)[i > 0])
    s.fill(B((-44, -48, 0), (-33, -64), (-26, -92), (0, -104), (26, -92), (33, -64), (44, -48, 0)), gold)
    spire = rr([(-13, -100), (0, -178), (13, -100)], 1) | R(-17, -110, 34, 9, 2)
    s.fill(spire, gold)
    s.fill(stripes(spire, 7, 1.4, 90), "#b87a20", 0.6)


def shophouse(s, x, wall, shutter, high):
    s.fill(R(x, 282 - high, 92, high), s.side(lit(wall, 0.2), wall))
    s.fill(R(x - 3, 278 - high, 98, 8, 2), "#fffaf0")
    s.fill(many([R(x + u, y, 20, 28, 7) for u in (14, 56) for y in range(296 - high, 214, 40)]), shutter)
    s.pen("".join(f"M{x + u + 10} {y}v28M{x + u - 3} {y + 29}h26" for u in (14, 56) for y in range(296 - high, 214, 40)), "#fffaf0", 2)
    s.fill(R(x + 8, 246, 76, 36), "#8a6878")
    canopy = rr([(x + 4, 232), (x + 88, 232), (x + 94, 250), (x - 2, 250)], 1)
    s.fill(canopy, "#fffaf0")
    s.fill(stripes(canopy, 18, 9), shutter)
    dots(s, [(x + u, 272) for u in range(20, 80, 10)], 5.4, "#ffb62e")


def backdrop(s):
    sky(s, "#7fd0e8", "#c4eee4", "#fff6cc", down_to=260)
    skyline(s, 380, 920, 282, "#a8d4dc", 70, 170, "#e8fbff", seed=31)
    s.fill(R(0, 150, 1280, 13) | many([R(x, 160, 16, 125) for x in (470, 800)]), "#c4c8d0")
    for x in (716, 794, 872):
        s.fill(R(x, 122, 75, 28, 8), "#fffdf8")
        s.fill(R(x, 141, 75, 4), "#f55a9f")
        s.pen(f"M{x + 12} 132h10m10 0h10m10 0h10", "#4f8cb8", 8)
    stupa(s, 640, 274, 1.04)
    far_trees(s, [(540, 256), (744, 258), (512, 266), (772, 268)], 22, ("#8fd47a", "#5cb468", "#3f9460"), "#ff7f5c")
    for x, wall, shutter, high in ((40, "#f7b8a0", "#4fa89c", 190), (134, "#ffe08a", "#d9604f", 150), (228, "#9fdcc8", "#e8883c", 184), (322, "#f7b0cc", "#5f8cc8", 142),
                                   (900, "#c8b4ec", "#e8a030", 112), (994, "#ffc890", "#4f9c6c", 186), (1088, "#a8d8f0", "#d9608c", 150), (1182, "#f7e0a0", "#8c68bc", 190)):
        shophouse(s, x, wall, shutter, high)
    s.fill(R(0, 280, 1280, 120), s.down("#b4b0bc", "#7c7c94"))
    s.pen("M0 282H1280", "#fffaf0", 5)
    s.fill("".join(f"M{640 + i * 30 - 9} 290h18l{i * 11 + 4} 44h-26z" for i in range(-3, 4)), "#fffaf0", 0.85)
    s.pen("".join(f"M0 {y}Q220 {y + 50} 446 {y + 8}" for y in (96, 104, 116)) + "M446 104Q860 150 1280 92", "#5f5870", 1.4, 0.7)
    s.pen("M446 96V300", "#6c6880", 6)
    s.fill(R(432, 150, 28, 66, 9), "#4a4860")
    for y, colour in ((164, "#ff6a5c"), (183, "#ffd23e"), (202, "#6ce07a")):
        s.fill(E(446, y, 7.4), colour)
    with s.moved(520, 111):  # a monkey crosses in its own way
        s.pen("M-6 0l2 16M8 0l-3 16M-3 32q-16 12-18-2q0-7 6-5", "#96603f", 3)
        s.fill(E(0, 27, 7, 10) | E(1, 14, 7), "#96603f")
        s.fill(E(1, 15, 4.4, 4), "#ffdcb8")
    tuk_tuk(s, 290, 324, 1.1, colour=SKY_BLUE)
    tuk_tuk(s, 830, 312, 0.85, flip=True, colour=TAXI)
    tuk_tuk(s, 1120, 328, 1.15, flip=True, colour=PINK_CAB)


def counter(s):
    s.fill(R(0, 24, 1280, 286), "#8488a0")
    tiles(s, ("#a6aabe", "#989cb2", "#84889e"), seed=31)
    s.both(R(76, 48, 638, 230, 12), s.down("#f0ece4", "#fffaf0"), "#8488a0", 3)  # woks and bowls belong together
    for y in (24, 292):
        s.fill(R(0, y, 1280, 20), TAXI[1])
        s.fill("".join(f"M{x} {y + x // 10 % 2 * 10}h10v10h-10z" for x in range(0, 1280, 10)), TAXI[2] if y < 100 else "#3f4058")
    edges(s, STEEL)


def enamel(s, board, colour):
    s.both(board, mix(colour[0], "#ffffff", 0.8), colour[0], 3)


def tin_roof(s, left, right, top):
    for x in range(left + 20, right, 80):
        garland = [(x, top + y) for y in (60, 69, 78)]
        dots(s, garland, 7, OUT)
        dots(s, garland, 5.4, "#ffa81e")
        s.both(E(x, top + 88, 3.4, 6), PINK_CAB[1], OUT, 1.4)
    for x in range(left, right, 20):
        s.both(f"M{x} {top}v54q10 10 20 0v-54z", s.side(LIME[2], LIME[0], LIME[1]), OUT, 1.6)


def awning(s):
    tin_roof(s, 0, 1280, -2)


def card(s):
    card_view(s, backdrop, 480, 60, 0.72)
    s.fill(R(0, 196, 230, 34), "#8c8aa0")
    card_stall(s, TAXI, STEEL, STEEL, lambda body: s.fill("".join(f"M{x} {184 + x // 10 % 2 * 10}h10v10h-10z" for x in range(35, 190, 10)), "#3f4058"))
    with s.moved(25, 46, 0.5):
        tin_roof(s, 0, 360, 0)
    with s.moved(96, 142, 0.8):
        for paint in (wok_bowl, *stacked(VEGGIES, MEAT, NOODLES, POTATO)):
            paint(s)
    with s.moved(166, 140, 0.7):
        lucky_cat(s)


# ---------------------------------------------------------------- The four lanes


@placed
def veggies(s, raw=False):
    """Pale while raw; deep green under sesame when done."""
    if raw:
        for x, y, turn in ((-11, -6, -16), (10, -8, 14), (0, 2, 0)):
            with s.moved(x, y, 0.85, turn):
                piece(s, rr([(-4, 15), (-8, -1), (8, -1), (5, 15)], 1.5), RAW_GREENS)
                solid(s, lobes(0, -5, 15, 11, 5.4, 8), RAW_GREENS, 1.6, lambda: dots(s, scatter(E(0, -5, 12, 8), 8, 2, 4.4), 1.2, RAW_GREENS[2]))
        return
    snow_pea(s, -6, 4, 1.1, 14)
    broccoli(s, -10, -6, 0.95, -16)
    broccoli(s, 9, -9, 0.9, 14)
    snow_pea(s, 9, 5, 0.95, -14)
    pepper_strip(s, -8, 6, 0.8, 16)
    flecks(s, scatter(E(0, -5, 17, 9), 7, 1, 5), 2, "#fffbe0", 1.6)


@placed
def beef(s, raw=False):
    palette = RED_MEAT if raw else GLAZED
    for x, y, turn in ((-4, -12, -18), (7, -6, 24), (-8, -1, 10), (4, 6, -10)):
        with s.moved(x, y, rot=turn):
            strip = B((-16, -4, 0), (-4, -6), (7, -4), (16, -6, 0), (15, 4, 0), (4, 6), (-6, 4), (-15, 6, 0)).soft(1.4)
            solid(s, strip, palette, 1.5, lambda: s.pen("M-8-3l2 6M0-3l2 6M8-3l1 6", "#ffe0dc" if raw else palette[3], 1.1, 0.6))
    if not raw:
        flecks(s, scatter(E(0, -4, 17, 10), 9, 1, 5), 1.6, "#fff3d0", 1.4)


@placed
def noodle_nest(s, raw=False):
    palette = PALE_NOODLE if raw else EGG_NOODLE
    s.both(W(0, -3, 21, 14), palette[2], palette[3], 1.4)
    for tangle in (
        [(-19, -2), (-14, -14), (-2, -12), (6, -18), (17, -9), (21, 2)],
        [(-22, 4), (-14, -7), (-4, -17), (8, -11), (14, -2), (23, 7)],
        [(-10, 9), (-15, 0), (-5, -8), (5, -4), (1, 3), (-6, 0)],
        [(18, -5), (10, -8), (7, 2), (14, 8), (21, 11)],
        [(-24, 9), (-17, 5), (-8, 11), (1, 7), (9, 12), (17, 3)],
    ):
        strand(s, tangle, palette, 3.2, 0.9)
    if not raw:
        onion_rings(s, area=E(0, -9, 10, 5), count=2)


@placed
def potato_cubes(s, raw=False):
    dice(s, [(-6, -12), (8, -11), (-14, 0), (14, 1), (0, 2)], POTATO_FLESH if raw else CRISP_POTATO, 7)


def burner(s, palette):
    s.ground(3, 40, 42, 7)
    drum = hull(E(0, 2, 40, 13), E(0, 30, 37, 12))
    solid(s, drum, palette, 3, lambda: s.fill(wrap(drum, arc(0, 20, 44, 13, 5, 175), 5), "#fffaf0"))
    s.both(E(0, 29, 8), s.lin(*STEEL), OUT, 2.2)


def wok_flames(s):
    flames(s, [(-38, 6), (38, 6), (-26, 16), (26, 16)], 22)


def iron_wok(s):
    wok(s, 0, -18, 0.86)


def steel_dish(s):
    s.ground(2, 17, 30, 5)
    s.both(hull(E(0, 0, 35, 15), E(0, 11, 24, 10)), s.side(*STEEL), OUT, 2.2)
    s.both(E(0, 0, 35, 15), STEEL[0], OUT, 1.6)
    s.fill(E(0, 0.6, 30, 11.4), s.down(*STEEL[::-1]))


def wok_bowl(s):
    bowl(s, 0, 4, 1, palette=("#ffffff", "#f2f6fb", "#b8c8e0"), band="#2f62c0", half=60, belly=0.8, inside=lambda: s.fill(E(0, -4, 55, 18), s.down("#c8d0e0", "#ffffff")))


def lucky_cat(s):
    """Nods when a bowl gets its food. Nobody taps it, so it has no outline."""
    s.ground(2, 33, 24, 4)
    s.fill(tube([(16, 6), (26, -6), (26, -22)], 12), GILDED[2])
    head = (E(-2, -14, 21, 17) | rr([(-21, -18), (-19, -37), (-5, -28)], 2) | rr([(17, -18), (15, -37), (1, -28)], 2)).soft(1)
    for shape in (E(0, 14, 22, 20), head):
        solid(s, shape, GILDED, 0, gloss=0.35)
    s.pen("M-15-16q4-5 8 0M3-16q4-5 8 0M-7-8q2.5 4 5 0q2.5 4 5 0", "#a87c3c", 1.8)
    s.pen("M-15 1q13 8 27 0", "#e89484", 4)
    s.fill(E(-1, 18, 8, 10), "#e89484")


def veggie_basket(s):
    basket(s, inside=lambda: (pepper(s, 22, -20, 0.9), veggies(s, -3, -10, 1.4, raw=True)), palette=LIME)


def beef_basket(s):
    basket(s, inside=lambda: beef(s, 0, -9, 1.5, raw=True), palette=CHILLI)


def noodle_basket(s):
    basket(s, inside=lambda: noodle_nest(s, 0, -8, 1.5, raw=True), palette=TAXI)


def potato_basket(s):
    basket(s, inside=lambda: (potato(s, -16, -17, 1.05, -16), potato_cubes(s, 5, -6, 1.3, raw=True)), palette=ORCHID)


# ---------------------------------------------------------------- Churros


@placed
def churro(s, raw=False):
    palette = PALE_NOODLE if raw else CHURRO
    solid(s, R(-36, -7, 72, 14, 5), palette, 2, lambda: s.pen("M-33-2.4h66M-33 2.6h66", palette[2], 1.8))
    dots(s, scatter(R(-30, -5, 60, 9), 8, 1, 6), 0.9, "#fff")


def oil_vat(s):
    def front():
        s.fill("".join(f"M{x} {17 + x // 7 % 2 * 7}h7v7h-7z" for x in range(-42, 42, 7)), "#fffaf0")

    range_box(s, palette=PINK_CAB, front=front)
    s.both(BOX_BED, s.lin("#ffe27a", "#e8981c", "#b8640c"), OUT, 1.8)
    s.pen("M-32-24h30", "#fff", 2.4, 0.6)


def vat_boiling(s):
    bubbles(s, BOX_BED, 18)


def vat_lid(s):
    slab(s, BOX_BED.grow(3).move(0, -4), 5, STEEL, w=2.8)
    lock(s, 0, -18, 0.9)


def frying_churros(s, raw):
    for y in (-22, -7):
        churro(s, 0, y, 0.95, -5, raw=raw)


def churro_plate(s):
    dinner_plate(s, rim=PINK_CAB[1], pattern="#fff")


def plated_churros(s):
    for x, y in ((-5, -20), (0, -10), (5, 0)):
        churro(s, x, y, 1.05, -16)


def plated_chocolate(s):
    drizzle(s, 2, 30, -18, 10, COCOA, 2, 4.4)
    dip_cup(s, 28, 6, 1.25, sauce=COCOA)


def sweets(s, places):
    for i, (x, y) in enumerate(places):
        piece(s, E(x, y, 7.4, 6.4), (SKY_BLUE, CHILLI, LIME, ORCHID, TAXI)[i % 5], 1.6)


def plated_sweets(s):
    sweets(s, [(-24, -22), (-11, -20), (-34, -6), (-20, -7), (-30, 7), (-14, 6)])


def piping_bag(s):
    board(s, 0, 16)
    churro(s, 2, 22, 0.95, raw=True)
    solid(s, rr([(-42, 10), (-30, -4), (-22, 8)], 1.5), STEEL, 2)
    bag = B((-31, -3, 0), (4, -30), (28, -26), (42, -32, 0), (42, -12, 0), (30, -12), (14, 6), (-23, 8, 0))
    solid(s, bag, PAL["white"], 2.6, lambda: s.fill(stripes(bag, 16, 6, -20), PINK_CAB[0]))


def chocolate_pot(s):
    bowl(s, inside=lambda: (filling(s, COCOA), spoon(s, 10, -6, 28, -32)), palette=COPPER, belly=1.04)


def sweet_bowl(s):
    bowl(s, inside=lambda: sweets(s, scatter(E(0, -10, 31, 16), 22, 2, 9)), band=PINK_CAB[1])


# ---------------------------------------------------------------- Mango ice


def ice_tuk_tuk(s):
    s.ground(3, 44, 80, 7)
    s.pen("M-66 0v-34M14 0v-34M58-2l-10-32", OUT, 7)
    s.pen("M-66 0v-34M14 0v-34M58-2l-10-32", STEEL[0], 3.4)
    solid(s, R(-54, -22, 56, 30, 6), STEEL, 2.4)
    solid(s, B((-78, -30, 0), (-62, -48), (40, -48), (60, -30, 0)).soft(2), MANGO[:3], 2.8)
    solid(s, P("M-76-4H14V14H36L44-8H64Q82 6 78 32H-74z").soft(3), SKY_BLUE, 2.8, lambda: s.pen("M-72 8h82", "#fff", 4))
    for x in (-42, 56):
        s.both(E(x, 31, 14), "#3f4058", OUT, 2.4)
        s.both(E(x, 31, 6), STEEL[0], OUT, 1.4)
    s.both(E(72, 4, 5, 7), "#fff6c8", OUT, 1.8)


def ice_churning(s):
    solid(s, lobes(-26, -21, 20, 5, 7, 8), MANGO, 1.8)
    glow(s, 76, 4, 18, "#fff08a", 0.9)


def ice_cup(s):
    s.ground(2, 22, 18, 4)
    solid(s, B((-25, -2, 0), (25, -2, 0), (18, 15), (0, 22), (-18, 15)), SKY_BLUE, 2.2)
    s.both(E(0, -2, 25, 8), "#eefaff", OUT, 1.8)


def mango_ice(s):
    for x, y in ((0, -20), (-11, -8), (11, -8)):
        solid(s, E(x, y, 12, 11) | lobes(x, y + 7, 9, 1, 3.4, 7), MANGO, 1.6)


def ice_berry(s):
    berry(s, -17, -14, 1, -22)


def ice_cream_cap(s):
    dollop(s, 7, -25, 1.05, 10)


def berry_bowl(s):
    bowl(s, inside=lambda: [berry(s, x, y, 1.35, x) for x, y in ((0, -25), (-19, -11), (19, -11))], band=CHILLI[1])


def cream_bowl(s):
    bowl(s, inside=lambda: dollop(s, 0, -8, 2.1), palette=SKY_BLUE)


# ---------------------------------------------------------------- The kitchen

VEGGIES = Part("vegetables", ["veggiesStorage", "veggiesFry1", "VeggiesTopping"], layer("bowl_veggies", veggies, -20, -17, 1.1))
MEAT = Part("beef", ["MeatStorage", "MeatGriller1", "MeatTopping"], layer("bowl_beef", beef, 21, -18, 1.05), 1)
NOODLES = Part("noodles", ["NoodlesStorage", "NoodlesFry1", "NoodlesTopping"], layer("bowl_noodles", noodle_nest, -22, 0, 1.1), 2)
POTATO = Part("potatoes", ["PotatoStorage", "PotatoFry1", "PotatoTopping"], layer("bowl_potatoes", potato_cubes, 23, 1, 1.05), 3)
CHURROS = Part("churros", ["ChurrosStall", "ChurosFry1"], plated_churros)
CHOCOLATE = Part("chocolate", ["ChocolateStall"], plated_chocolate, 1)
SWEETS = Topping("sugar_gems", ["GemsStall"], plated_sweets, 2)
ICE = Part("mango_ice", ["IceChurn"], mango_ice)
BERRY = Part("strawberries", ["Strawberry"], ice_berry, 2)
WHIPPED = Part("whipped_cream", ["Creme"], ice_cream_cap, 1)

K = 0.72
LANES = [(VEGGIES, veggies, LIME, veggie_basket), (MEAT, beef, CHILLI, beef_basket), (NOODLES, noodle_nest, TAXI, noodle_basket), (POTATO, potato_cubes, ORCHID, potato_basket)]
VATS = row(692, 79, STOVE_Y + 6)
IN_BOWL = {
    "ToppingOne": [VEGGIES],
    "ToppingTwo": [MEAT],
    "ToppingThree": [NOODLES],
    "ToppingFour": [POTATO],
    "ToppingOneAddOne or ToppingTwoAddOne": [VEGGIES, MEAT],
    "ToppingOneAddTwo or ToppingThreeAddOne": [VEGGIES, NOODLES],
    "ToppingOneAddThree or ToppingFourAddOne": [VEGGIES, POTATO],
    "ToppingTwoAddTwo or ToppingThreeAddTwo": [MEAT, NOODLES],
    "ToppingTwoAddThree or ToppingFourAddTwo": [MEAT, POTATO],
    "ToppingThreeAddThree or ToppingFourAddThree": [NOODLES, POTATO],
    "ToppingOneAddFour or ToppingTwoAddFour or ToppingThreeAddFour": [VEGGIES, MEAT, NOODLES],
    "ToppingOneAddFive or ToppingTwoAddFive or ToppingFourAddFive": [VEGGIES, MEAT, POTATO],
    "ToppingOneAddSix or ToppingThreeAddSix or ToppingFourAddSix": [VEGGIES, NOODLES, POTATO],
    "ToppingTwoAddSix or ToppingThreeAddFive or ToppingFourAddFour": [MEAT, NOODLES, POTATO],
    "ToppingOneFinal or ToppingTwoFinal or ToppingThreeFinal or ToppingFourFinal": [VEGGIES, MEAT, NOODLES, POTATO],
}
ON_ICE = {"ItemInPlate": [], "ToppingOne": [BERRY], "ToppingTwo": [WHIPPED], "ToppingOneFinal or ToppingTwoFinal": [BERRY, WHIPPED]}


def two_woks(number, part, food, colour, _basket):
    """The dish comes with the woks."""
    name, x = part.item, 42 + 160 * number

    def frying(s, raw):
        food(s, 0, -20, 1.35, raw=raw)

    frying.__name__ = f"frying_{name}"
    looks = cooking(layer(f"{name}_burner", burner, colour), wok_flames, frying, iron_wok)
    waiting = dict(Idle=[steel_dish], RawItemOnPlate=[steel_dish, layer(f"waiting_{name}", food, 0, -4, 1.1)])
    woks = stoves(name, name, f"{name}_wok", part.taps[1], row(x, 78, STOVE_Y + 6, 2), looks, "WokFlare", K, holds=True)
    return woks | dict(plate_item=woks["item"], plates=plates([[x + 78, 480]], (76, 62), name=part.taps[2]), plate_looks=waiting)


def stir_fry(code, name, *parts):
    """In an order each food has a field of its own, at the corner where the bowl has it. Neighbours lie askew: so they are larger."""
    corners = [divmod([part for part, *_ in LANES].index(part), 2) for part in parts]
    if len(parts) == 2 and corners[0][0] == corners[1][0]:
        corners = [(0, 0), (1, 1)]
    aside, wide, high = (17, 33, 25) if len(parts) > 2 else (9, 42, 29)
    fields = [((2 * across - 1) * aside, (2 * down - 1) * 13, wide, high) for down, across in corners]

    def filling_it(part, x, y, wide, high):
        food = next(food for other, food, *_ in LANES if other is part)
        left, top, right, bottom = extent(food)
        k = min(wide / (right - left), high / (bottom - top))
        return layer(part.item, food, x - (left + right) / 2 * k, y - (top + bottom) / 2 * k, k)

    return dish(code, name, *(replace(part, layer=filling_it(part, *field)) for part, field in zip(parts, fields)), tall=1, many=3)


write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=31,
    name="Wok Junction",
    stations=[
        *(two_woks(number, *told) for number, told in enumerate(LANES)),
        bare_plates("bowls", "wok_bowl", row(96, 160, 560), looks_of(wok_bowl, IN_BOWL), 1.14),
        stoves("churros", "2", "churro_fryer", "ChurosFry1", VATS, cooking(oil_vat, vat_boiling, frying_churros), "PunjabBhaturaFry1", K, True)
        | served_on("churro_plate", row(692, 79, PLATE_Y), two_toppings([churro_plate], CHURROS, CHOCOLATE, SWEETS), K),
        batches("ice", "1", "ice_tuk_tuk", "IceChurn", [1016, 400], ice_tuk_tuk, ice_churning, "TukTukChurn", [84, -36], starts_itself=True, sounds=dict(topping1=["ExtraItemAdd"], topping2=["CreamAdd"]))
        | dict(plates=plates(row(944, 74, 484), (66, 56)), plate_looks=looks_of(ice_cup, {state: [ICE, *parts] for state, parts in ON_ICE.items()})),
    ],
    things=[
        *(under(part.item, lane, 4 + 160 * number, 160 + 160 * number, 50, 182, colour=colour[1]) for number, (part, _, colour, _) in enumerate(LANES)),
        under("churros", enamel, 648, 892, colour=PINK_CAB),
        under("ice", enamel, 898, 1150, colour=SKY_BLUE),
        *(stalls(part.item, [[42 + 160 * number, 478]], (part, look), k=K)[0] for number, (part, _, _, look) in enumerate(LANES)),
        dict(name="LuckyCat", look=[lucky_cat], at=[584, 566]),
        *stalls("churros", row(692, 79, 568), (CHURROS, piping_bag), (CHOCOLATE, chocolate_pot), (SWEETS, sweet_bowl), k=K),
        *stalls("ice", row(938, 74, 570), (BERRY, berry_bowl), (WHIPPED, cream_bowl), k=K),
        *slot_covers("Oven", "churros", vat_lid, VATS, K),
        dustbin(),
    ],
    locked=cloths(SKY_BLUE[2], K),
    dishes=[
        stir_fry("02", "Fried Noodles", NOODLES),
        dish("1", "Mango Ice", ICE, tall=1),
        stir_fry("0", "Sesame Beef", MEAT),
        stir_fry("09", "Beef Noodles", MEAT, NOODLES),
        dish("12", "Mango Ice with Strawberry", ICE, BERRY, tall=1),
        stir_fry("01", "Wok Greens", VEGGIES),
        stir_fry("08", "Vegetable Noodles", VEGGIES, NOODLES),
        dish("2", "Churros", CHURROS, tall=1.2),
        stir_fry("04", "Beef and Broccoli", VEGGIES, MEAT),
        dish("21", "Chocolate Churros", CHURROS, CHOCOLATE, tall=1.2),
        dish("11", "Mango Ice with Cream", ICE, WHIPPED, tall=1),
        stir_fry("03", "Crisp Potatoes", POTATO),
        stir_fry("07", "Beef and Potatoes", MEAT, POTATO),
        dish("22", "Confetti Churros", CHURROS, SWEETS, tall=1.2),
        stir_fry("05", "Greens and Potatoes", VEGGIES, POTATO),
        dish("13", "Tuk-Tuk Sundae", ICE, BERRY, WHIPPED, tall=1),
        stir_fry("06", "Noodles and Potatoes", NOODLES, POTATO),
        stir_fry("012", "Driver's Bowl", VEGGIES, MEAT, NOODLES),
        dish("23", "Festival Churros", CHURROS, CHOCOLATE, SWEETS, tall=1.2),
        stir_fry("013", "Green Light Bowl", VEGGIES, NOODLES, POTATO),
        stir_fry("010", "Crossroads Bowl", VEGGIES, MEAT, POTATO),
        stir_fry("011", "Red Light Bowl", MEAT, NOODLES, POTATO),
        stir_fry("014", "Rush Hour Bowl", VEGGIES, MEAT, NOODLES, POTATO),
    ],
)
