"""Sunrise Omelets: a breakfast counter of turquoise and woven stripes, at the rim of a canyon at dawn. Sausages and
omelettes meet on one plate, catfish fries on adobe stoves, and beets go into the blender."""

from art import *
from art.foods.greens import *
from art.foods.meat import *
from art.foods.morsels import *
from art.foods.rice import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under
from art.ware.pans import *

TURQUOISE = ("#9cf0e4", "#2cbcb4", "#14808c")
ADOBE = ("#ffd0a0", "#eca068", "#b8643c")
SUNNY = ("#fff3a0", "#ffd23e", "#eea018", "#a8600c")
BEET = ("#ff7cb4", "#d42c7c", "#8f1454", "#5c0c38")
CACTUS = ("#8fc47c", "#4c9464", "#2c6454")
GREEN_PEPPER = ("#b4ec6c", "#4cb43c", "#247c2c", "#16521c")
WEAVE = ("#d43c3c", "#ff9c3c", "#fff0d0", "#2cbcb4", "#3c3064")

# ---------------------------------------------------------------- The place


@placed
def butte(s, rock, half=70, high=130):
    outline = [(-half - 70, 0), (-half - 8, -high * 0.36), (-half, -high * 0.9), (-half + 12, -high), (half * 0.3, -high),
               (half * 0.36, -high * 0.8), (half * 0.5, -high * 0.8), (half * 0.56, -high * 0.95), (half - 4, -high * 0.93),
               (half + 6, -high * 0.36), (half + 70, 0)]
    shape = rr(outline, 3)
    s.fill(shape, s.down(*rock))
    s.fill(stripes(shape, 21, 5, 88), "#ffe0b0", 0.2)
    s.fill(shape - shape.move(-18, 0), "#6a2c54", 0.25)


@placed
def saguaro(s):
    limbs = "M0 0V-124M0-46h-16q-14 0-14-16v-28M0-66h16q13 0 13-16v-22"
    for colour, wide in ((CACTUS[2], 21), (CACTUS[1], 15), (CACTUS[0], 2)):
        s.pen(limbs, colour, wide)
    s.fill(star(2, -135, 9, 5, 6) | star(-31, -100, 7, 4, 6), "#ff7ca8")


@placed
def rooster(s):
    for i, colour in enumerate(("#1c6c74", "#2c9484", "#3c3064")):
        s.pen(f"M14-24q{8 + i * 4} {-30 + i * 9} {24 - i} {-8 + i * 7}", colour, 6)
    s.pen("M-3-10V0M5-10V0", "#e89b0c", 2.4)
    s.fill(lobes(-15, -53, 8, 6, 3, 6) | E(-20, -37, 3, 5), "#e8303c")
    s.fill(many([E(1, -21, 18, 13), tube([(-8, -24), (-14, -44)], 14)]), s.down("#ffc860", "#c4582c"))
    s.fill("M-20-47l-10-3l8 6l-7 3l10 0z", "#ffe060")
    s.fill(E(4, -20, 11, 7, 15), "#8f3424")
    dots(s, [(-16, -46)], 1.4, "#2c1c1c")


def rock_arch(s):
    """Between x 500 and 800; it stands at y 296."""
    span = B((500, 296, 0), (528, 220), (570, 164), (660, 148), (738, 176), (760, 240), (800, 296, 0))
    stone_arch = span - B((566, 300, 0), (572, 226), (610, 184), (676, 182), (712, 226), (722, 300, 0))
    s.fill(stone_arch, s.down("#e8784c", "#bc4c44"))
    s.fill(stripes(stone_arch, 19, 4, 84), "#ffd8a0", 0.3)


def backdrop(s):
    sky(s, "#4ca8cc", "#a8dcd4", "#ffe8a0", "#ffa860", down_to=276)
    sun(s, 640, 246, 46, "#fffbd8", "#ffd860", rays=16)
    for x, half, high in ((400, 44, 74), (860, 56, 84), (980, 14, 104)):
        butte(s, x, 280, rock=("#dc94a0", "#f0ac90"), half=half, high=high)
    s.fill(R(0, 274, 1280, 70), s.down("#ffc484", "#e8884c"))
    rock_arch(s)
    butte(s, 110, 304, rock=("#e06c44", "#c04c3c"), half=96, high=178)
    butte(s, 1190, 304, rock=("#e06c44", "#c04c3c"), half=84, high=164)
    for i, x in enumerate(range(826, 960, 27)):
        s.fill(R(x, 270, 24, 12, 2), ("#3c3064", "#d43c3c", "#2c9494")[min(i, i % 2 + 1)])
    s.fill(R(828, 261, 5, 10), "#3c3064")
    steam_puffs(s, [(834, 252), (850, 243), (872, 238)], 8)
    for x, y, k in ((236, 330, 1.15), (430, 306, 0.42), (1000, 312, 0.55), (1230, 334, 1)):
        saguaro(s, x, y, k)
    meadow(s, R(0, 300, 1280, 30), "#9c7c3c", ("#fff0a0",), 36)
    s.pen("M1030 294H1190M1030 314H1190M1046 282v50M1110 282v50M1174 282v50", "#84503c", 8)
    rooster(s, 1110, 280, 1.2)
    birds(s, [(340, 140), (372, 126), (900, 132)], "#8f4c54", 1.2)


def woven(s, y, high):
    s.fill(R(0, y, 1280, high), WEAVE[0])
    for colour, r in ((WEAVE[2], 0.5), (WEAVE[4], 0.34), (WEAVE[1], 0.17)):
        d = high * r
        s.fill("".join(f"M{x - 2 * d:.0f} {y + high / 2}l{2 * d:.0f}-{d:.0f} {2 * d:.0f} {d:.0f}-{2 * d:.0f} {d:.0f}z"
                       for x in range(0, 1300, int(high * 2.2))), colour)


def counter(s):
    s.fill(R(0, 44, 1280, 240), s.down("#48b8b4", "#84dcd0"))
    s.pen("".join("M%sq12-10 22 2" % J(*p) for p in scatter(R(0, 50, 1280, 226), 70, 2, 40)), "#e0fff8", 2.4, 0.35)
    woven(s, 24, 20)
    woven(s, 292, 20)
    edges(s, ADOBE)


def woven_cloth(s, cloth):
    s.both(cloth, "#fff0d0", "#c48c54", 2)
    for i, colour in enumerate(WEAVE[:2] + WEAVE[3:]):
        s.fill(R(0, 190 + i * 6, 1280, 4) & cloth, colour, 0.55)


def awning(s):
    for x in range(70, 1280, 190):
        for i in range(7):
            piece(s, stroke_shape([(x, 54 + i * 3.6), (x + (9, -9, 2)[i % 3], 62 + i * 3.6), (x + (12, -12, 0)[i % 3], 72 + i * 3.6)],
                                  8, 8, 1.5), CHILLI_SAUCE, 1.2)
    s.pen("".join(f"M{x} 56v11" for x in range(3, 1280, 7)), WEAVE[2], 3)
    s.fill(R(0, 0, 1280, 58), WEAVE[4])
    woven(s, 6, 34)
    for i, colour in enumerate((WEAVE[3], WEAVE[2], WEAVE[1])):
        s.fill(R(0, 42 + i * 5, 1280, 5), colour)
    s.pen("M0 58H1280", OUT, 2.6)


def card(s):
    card_view(s, backdrop, 484, 10, 0.7)
    card_stall(s, TURQUOISE, WOOD, ADOBE)
    valance(s, WEAVE[:4], 24, 206, 46, 68, 26, 11)
    with s.moved(92, 152, 0.95):
        for paint in (breakfast_plate, *stacked(LINKS, FOLDED, PEPPERS)):
            paint(s)
    with s.moved(166, 138):
        smoothie(s)


# ---------------------------------------------------------------- Sausages and omelettes

GRIDDLE = rr([(-40, -30), (40, -30), (49, 6), (-49, 6)], 8)


def griddle(s):
    s.ground(3, 39, 50, 6)
    for side in (-1, 1):
        strand(s, [(side * 36, 18), (side * 44, 28), (side * 40, 38), (side * 47, 38)], IRON, 5, 1.8)
    solid(s, R(-44, 4, 88, 28, 8), PAL["red"], 2.6)
    s.both(star(0, 22, 9, 4), SUNNY[1], OUT, 1.2)
    slab(s, GRIDDLE, 7, PAL["iron"], w=2.8, inner=lambda: s.fill(stripes(GRIDDLE.grow(-5), 9, 3), "#2c3040", 0.7))


def griddle_fire(s):
    glow(s, 0, -12, 46, "#ff8a2c", 0.7, 20)
    flames(s, [(x, 28) for x in (-32, -20, 20, 32)], 14)


def grilling_links(s, raw):
    for x, y in ((-2, -21), (1, -7)):
        sausage(s, x, y, 0.8, -3, raw=raw)


def griddle_lid(s):
    solid(s, B((-48, 8, 0), (-40, -24), (0, -38), (40, -24), (48, 8, 0)).soft(3), COPPER, 2.8)
    lock(s, 0, -12, 0.85)


def sun_hob(s):
    s.ground(3, 38, 48, 7)
    solid(s, hull(E(0, 0, 46, 15), E(0, 26, 46, 14)), SUNNY[:3], 2.8)
    s.both(E(0, 0, 46, 15), s.lin(*STEEL), OUT, 2.2)
    s.fill(star(0, 27, 13, 8, 10), "#f58220")
    knob(s, 0, 27, 30, 6)


def hob_fire(s):
    flames(s, arc(0, 2, 38, 11, 15, 165, 9), 15, GAS)


def omelette_pan(s):
    frying_pan(s, 0, -20, palette=TURQUOISE, rx=47)


@placed
def folded_egg(s):
    """Soft and plump, tapering to both ends, with cheese melting over it."""
    solid(s, W(0, 5, 40, 11, 0.09, 11, 4), ("#fff8b8", "#ffe468", "#f8c430", SUNNY[3]), 2, gloss=0)
    fold = B((-42, 1, 0), (-26, -14), (-2, -20), (24, -15), (42, -1, 0), (24, 7), (0, 10), (-24, 8)).soft(3)
    solid(s, fold, SUNNY, 2.2, lambda: s.pen("M-33 1Q-4 9 32-1", SUNNY[2], 1.6), 0.9)
    glaze(s, W(2, -13, 19, 6.5, 0.12), [(-9, -9, 7), (4, -8, 10), (15, -10, 5)], ("#ffffff", "#fff8dc", "#f8e0a0", "#c08828"))
    flecks(s, [(-8, -14), (0, -16), (3, -11), (11, -14)], 3.4, GREEN_PEPPER[2], 2.4)


def frying_omelette(s, raw):
    omelette(s, 0, -22, raw=True) if raw else folded_egg(s, 0, -20, 0.95)


def breakfast_plate(s):
    dinner_plate(s, rim=TURQUOISE[1], pattern="#fff", half=62)


def plated_links(s):
    sausage(s, -31, -6, 0.66, 52)
    sausage(s, -15, -1, 0.7, 52)


def diced(s, places, k=1):
    for i, (x, y) in enumerate(places):
        piece(s, R(x - 6 * k, y - 5 * k, 12 * k, 10 * k, 3).turn(i * 37), (GREEN_PEPPER, RED_PEPPER)[i % 2], 1.3)


def plated_peppers(s):
    diced(s, [(20, 1), (32, 4), (9, 8), (21, 11), (33, 13)], 1.25)


def link_board(s):
    board(s, 0, 16, deep=16)
    for x, y in ((0, -10), (-3, 2), (2, 14)):
        sausage(s, x, y, 0.85, -4, raw=True)


def egg_beater(s):
    def beaten():
        filling(s, SUNNY)
        for wide in (4, 10):
            s.line(E(12, -14, wide, 15, 30), STEEL[2], 1.8)
        spoon(s, 19, -27, 28, -41, PAL["red"])

    bowl(s, -6, 0, inside=beaten, palette=TURQUOISE, band="#fff0d0")
    egg(s, 34, 20, 0.95, 15)


def pepper_basket(s):
    def peppers():
        for x, y, palette in ((-19, -14, GREEN_PEPPER), (19, -14, GREEN_PEPPER), (0, -9, RED_PEPPER)):
            pepper(s, x, y, 1, x, palette=palette)

    basket(s, inside=peppers)


# ---------------------------------------------------------------- Catfish

STOVE_MOUTH = B((-15, 37, 0), (-12, 24), (0, 19), (12, 24), (15, 37, 0))


def adobe_stove(s):
    s.ground(3, 38, 50, 7)
    body = B((-38, -12), (38, -12), (48, 14), (46, 37, 0), (0, 41), (-46, 37, 0), (-48, 14))
    steps = "M-44 28h7v-6h7v6h7M23 28h7v-6h7v6h7"
    solid(s, body, ADOBE, 2.8, lambda: s.pen(steps, TURQUOISE[2], 3))
    s.both(STOVE_MOUTH, "#2b1a18", OUT, 2)


def adobe_fire(s):
    flames(s, [(-7, 35), (7, 35), (0, 36)], 18)


def skillet(s):
    frying_pan(s, 0, -18, handle=IRON, rx=49)


@placed
def catfish(s, raw=False):
    palette = ("#c9d4dc", "#84949c", "#54606c", FOOD_OUT) if raw else ("#ffd890", "#e8983c", "#a85818", FOOD_OUT)
    solid(s, rr([(20, 0), (42, -19), (37, 0), (42, 17)], 2) | rr([(-14, -14), (0, -30), (10, -12)], 2), palette, 1.8, gloss=0)
    body = B((-40, 1), (-31, -16), (-6, -19), (30, -5), (30, 5), (-4, 17), (-31, 15))
    crumbs = lambda: dots(s, scatter(body.grow(-3) & R(-18, -20, 60, 40), 16, 2, 5), 1.2, palette[2] if raw else "#fff0c0")
    solid(s, body, palette, 2.2, crumbs)
    s.pen("M-20-11q6 11 0 22M-40 4q6 3 11 1", palette[2], 1.6)
    dots(s, [(-30, -4)], 2.2, OUT)
    s.pen("M-37 1q-7 2-6 14M-31 6q-4 7 1 14", OUT, 1.6)


def frying_catfish(s, raw):
    catfish(s, 0, -19, 0.88, raw=raw)


def catfish_plate(s):
    dinner_plate(s, rim="#e0683c", pattern="#fff0d0", half=55)


def plated_chutney(s):
    glaze(s, W(2, -22, 19, 9, rot=-8), [(-9, -16, 9), (3, -15, 11), (14, -19, 8)], CHILLI_SAUCE)


def plated_eggs(s):
    strewn(s, half_egg, [(29, -1), (13, 9)], 1.3)


def catfish_pail(s):
    tub(s, inside=lambda: (catfish(s, 0, -18, 0.8, 14, raw=True), catfish(s, 0, -7, 0.85, -5, True, raw=True)), palette=STEEL)


def chutney_mortar(s):
    bowl(s, inside=lambda: (filling(s, CHILLI_SAUCE), chilli(s, -12, -16, 36, -20)), palette=IRON, band=WEAVE[0])


def egg_bowl(s):
    bowl(s, inside=lambda: strewn(s, half_egg, HEAP, 1.15), palette=ADOBE, band=TURQUOISE[2])


def leaf_bowl_stall(s):
    bowl(s, inside=lambda: strewn(s, leaf_fan, [(-14, -16), (14, -16), (0, -6)]), palette=ADOBE, band=TURQUOISE[2])


# ---------------------------------------------------------------- Smoothies

JUG = B((-50, -84, 0), (50, -84, 0), (45, -30), (34, 10, 0), (-34, 10, 0), (-45, -30)).soft(4)


@placed
def beet(s):
    for turn in (-125, -90, -55):
        herb_leaf(s, 0, -11, 1.1, turn)
    solid(s, B((0, -14), (14, -6), (11, 9), (1, 22, 0), (-11, 9), (-14, -6)), BEET, 1.8)


def blender(s):
    board(s, 0, 104, palette=ADOBE, half=95, deep=14)
    strand(s, [(46, -68), (70, -62), (66, -22), (40, -12)], TURQUOISE, 9, 2.4)
    s.fill(JUG, s.side("#ffffff", "#dcf4fa", "#a8d0e3"))
    s.fill(JUG.grow(-4) & R(-60, -22, 120, 40), s.down(*BEET[:3]))
    strewn(s, beet, [(-20, -30), (20, -32), (0, -14)], 1.1)
    s.fill(stroke_shape([(-40, -72), (-36, -36), (-28, -4)], 6, 5, 2), "#fff", 0.75)
    s.line(JUG, OUT, 3)
    solid(s, many([R(-55, -94, 110, 14, 6), R(-13, -104, 26, 14, 5)]), PAL["red"], 2.8)
    for x in (-70, 0, 70):
        solid(s, R(x - 6, 50, 12, 16, 3), STEEL, 2)
    base = B((-40, 6, 0), (40, 6, 0), (68, 22), (86, 56, 0), (-86, 56, 0), (-68, 22)).soft(4)
    solid(s, base, TURQUOISE, 3, lambda: s.pen("M-78 46H78", "#fff", 3, 0.7))
    knob(s, 0, 27, 40, 12)
    dots(s, [(-34, 29), (34, 29)], 5, SUNNY[1])


def blending(s):
    s.fill(JUG.grow(-4) & R(-60, -72, 120, 90), s.down(*BEET[:3]))
    s.pen("M-34-58q34 16 68-2M-28-38q28 14 56-2M-20-18q20 10 40-2", "#ffc4e0", 3.4)
    s.pen("M-70 68v26M0 68v26M70 68v26", BEET[1], 5)


def smoothie(s):
    tumbler(s, drink=BEET, garnish=lambda: (strand(s, [(5, -18), (10, -38, 0), (19, -41)], SUNNY, 3.4), herb_leaf(s, -4, -20, 0.9, -140)))


# ---------------------------------------------------------------- The kitchen

LINKS = Part("breakfast_sausages", ["SausaceMachine", "FishFry1"], plated_links, 1)
FOLDED = Part("omelette", ["Machine", "OmletFry1"], layer("plated_omelette", folded_egg, 12, -14, 0.98, 14))
PEPPERS = Side("peppers", ["VeggiesStall"], plated_peppers, 2)
CATFISH = Part("catfish", ["FishStorage", "Fish1"], layer("plated_catfish", catfish, 0, -11, 1, -12))
CHUTNEY = Topping("hot_chutney", ["Hot-Chutney"], plated_chutney, 1)
EGGS = Side("boiled_eggs", ["EggStall"], plated_eggs, 3)
SALAD = Side("salad_leaves", ["LeafStall"], layer("plated_leaves", leaf_fan, -20, 7, 0.95), 2)
SMOOTHIE = Part("beet_smoothie", ["BeatMachineHolder"], smoothie)

GRIDDLES, PANS, STOVES = row(250, 108, 400), row(580, 108, 402, 2), row(816, 122, 400)
BREAKFASTS = {
    "RawItemOnPlate": [LINKS], "ToppingOne": [LINKS, FOLDED], "ToppingTwo": [LINKS, PEPPERS],
    "ToppingOneFinal or ToppingTwoFinal": [LINKS, FOLDED, PEPPERS],
}
FISH_DISHES = {
    "RawItemOnPlate": [CATFISH], "ToppingOne": [CATFISH, CHUTNEY], "ToppingTwo": [CATFISH, CHUTNEY, SALAD],
    "ToppingThree": [CATFISH, CHUTNEY, EGGS], "ToppiongThreeFinal or ToppingTwoFinal": [CATFISH, CHUTNEY, EGGS, SALAD],
}

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=13,
    name="Sunrise Omelets",
    stations=[
        stoves("sausages", "0", "ranch_griddle", "FishFry1", GRIDDLES,
               cooking(griddle, griddle_fire, grilling_links), "SkilletSpit", covered=True, reach=[132, 88])
        | served_on("breakfast_plate", row(290, 150, 490), looks_of(breakfast_plate, BREAKFASTS), reach=(126, 70)),
        stoves("omelettes", "01", "omelette_pan", "OmletFry1", PANS,
               cooking(sun_hob, hob_fire, frying_omelette, pan=omelette_pan, embers=(0, -22)), "WhiskAndPour", plates_of="sausages", reach=[102, 88]),
        stoves("catfish", "2", "adobe_stove", "Fish1", STOVES,
               cooking(adobe_stove, adobe_fire, frying_catfish, pan=skillet, embers=(0, -20)), "GujaratDabeliFry1", reach=[104, 88])
        | served_on("catfish_plate", row(816, 122, 480), looks_of(catfish_plate, FISH_DISHES), reach=(104, 60)),
        batches("smoothies", "1", "beet_blender", "BeatMachineHolder", [99, 462], blender, blending, "BeetBlender", [-58, -88],
                reach=[156, 130], plates=plates(row(29, 70, 556), (58, 62)),
                plate_looks=dict(Idle=[layer("glass", tumbler)], ItemInPlate=[smoothie],
                                 ItemMakingInPlate=[layer("glass_half", tumbler, drink=BEET, full=0.45)])),
    ],
    things=[
        under("sausages", woven_cloth, 200, 694, 132, 276),
        under("catfish", woven_cloth, 702, 1132, 132, 276),
        *stalls("sausages", row(290, 150, 566, 2), (LINKS, link_board), (PEPPERS, pepper_basket)),
        *stalls("omelettes", [[590, 566]], (FOLDED, egg_beater)),
        *stalls("catfish", row(748, 84, 566, 4), *zip((CATFISH, CHUTNEY, EGGS, SALAD),
                                         sized([catfish_pail, chutney_mortar, egg_bowl, leaf_bowl_stall], 0.9)), reach=(82, 74)),
        *slot_covers("Grill", "sausages", griddle_lid, GRIDDLES),
        dustbin(),
    ],
    locked=cloths(WEAVE[0], 0.95),
    dishes=[
        dish("0", "Breakfast Sausages", LINKS),
        dish("1", "Beet Smoothie", SMOOTHIE, tall=1),
        dish("01", "Sunrise Omelette", LINKS, FOLDED),
        dish("2", "Fried Catfish", CATFISH),
        dish("21", "Catfish with Hot Chutney", CATFISH, CHUTNEY),
        dish("02", "Ranch Omelette", LINKS, FOLDED, PEPPERS),
        dish("22", "Hot Catfish with Eggs", CATFISH, CHUTNEY, EGGS),
        dish("23", "Hot Catfish with Salad", CATFISH, CHUTNEY, SALAD),
        dish("24", "Canyon Catfish", CATFISH, CHUTNEY, EGGS, SALAD),
    ],
)
