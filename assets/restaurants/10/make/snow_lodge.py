"""Snow Lodge: a log counter with a knitted runner, under icicles and the northern lights. Lamb roasts on iron domes,
prawns on stone hearths, and a tiled oven bakes snow cakes."""

from art import *
from art.foods.greens import *
from art.foods.morsels import *
from art.foods.seafood import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under
from art.scenery.firs import *

LOG = ("#c98f5c", "#96602f", "#5f381a")
WOOL = ("#f2706a", "#cf3238", "#8f1a28")
GRANITE = ("#a6adca", "#646f9a", "#3e4668")
SNOW = ("#ffffff", "#f0f7ff", "#b4cdf0", "#5a78b0")
FROST = ("#c9f0fb", "#6cbce6", "#3478b8")
LAMB = ("#f7b868", "#cf702c", "#8f3c16", "#54200a")
RAW_LAMB = ("#ffa8a4", "#ec5a66", "#b8304a", "#7d1c2c")
PRAWN = ("#ffd0a0", "#ff8440", "#e04a1c", "#8f2a0c")
RAW_PRAWN = ("#f4f4fa", "#c4cad9", "#8f9ab4", "#525c78")

# ---------------------------------------------------------------- The place


@placed
def cabin(s):
    glow(s, 0, -30, 130, "#ffc860", 0.45, 80)
    s.fill(R(30, -128, 18, 44), "#6a6480")
    s.pen("M39-134q-12-12 2-22t0-24", "#c9d4f0", 7, 0.4)
    wall = rr([(-66, 0), (-66, -62), (0, -112), (66, -62), (66, 0)], 1)
    s.fill(wall, "#9c6040")
    s.fill(stripes(wall, 11, 2, 90), "#5f3828")
    for x, y in ((-48, -50), (22, -50), (-13, -88)):
        s.both(R(x, y, 26, 24, 3), "#ffdc78", "#5f3828", 2)
        s.pen(f"M{x + 13} {y}v24M{x} {y + 12}h26", "#5f3828", 2)
    s.fill(R(-12, -42, 24, 42, 4), "#c43a3c")
    s.pen("M-80-54L0-116L80-54", "#f4f9ff", 17)


@placed
def snowman(s):
    for y, r in ((-20, 26), (-55, 19), (-82, 15)):
        s.fill(E(0, y, r), s.rad("#fff", "#eaf3ff", "#a8c0ec"))
    s.pen("M-17-58l-22-14m8 5l-1-10M17-58l22-12", "#5f3828", 2.6)
    s.pen("M-13-70q13 6 26 0m-6 3l5 18", WOOL[1], 6)
    s.fill("M-14-90q14-26 28 0zM-1-83l-17 3l17 3z", "#f0703c")
    dots(s, [(-5, -85), (5, -85), (0, -54), (0, -44), (0, -24)], 1.9, "#2c2848")


@placed
def reindeer(s):
    s.pen("M-20-24l-3 24M-12-24l2 24M14-24l-2 24M21-26l4 26", "#7d5a50", 4.4)
    s.fill(many([E(0, -34, 28, 14), tube([(-18, -38), (-27, -58)], 13), E(-33, -61, 13, 7.5, -15)]), "#a47c64")
    s.fill(E(-24, -42, 7, 11) | E(27, -40, 5, 6), "#f4ecf0")
    s.pen("M-27-68q0-16 14-24m-12 14l-9-9m14 2l-3-12m6 9l10 0", "#ecd9c0", 2.6)
    dots(s, [(-34, -63), (-45, -58)], 1.8, "#2c2030")


@placed
def ice_peak(s):
    ridge = rr([(-190, 0), (-104, -84), (-80, -70), (-44, -122), (-30, -116), (0, -164), (34, -108), (52, -118), (104, -52), (122, -60), (190, 0)], 1)
    s.fill(ridge, s.down("#f0f8ff", "#a4c4ec", "#5878b8"))
    s.fill(ridge & rr([(0, -170), (-10, -118), (12, -92), (-8, -58), (26, 0), (200, 0), (200, -170)], 0.1), "#34549c", 0.5)
    s.fill("M-104-84l-6 36l20 30l-2-34l12-18zM-44-122l-8 42l14 34l-2-40l10-30z", "#34549c", 0.35)


NIGHT = "#0c1c4c", "#143c78", "#2478a0", "#7cc8d0"


def northern_lights(s, fine=16):
    for colour, heights in (("#c080ff", (150, 110, 150, 170, 120, 140, 110)), ("#50ffb0", (130, 180, 205, 150, 190, 150, 175))):
        hem = [(i * 220 - 20, y) for i, y in enumerate(heights)]
        line = curvepts(hem, False, n=fine)
        light, wide = s.down(colour, colour, colour, op=(0, 0.6, 0), at=(0, 0.85, 1)), 220 // fine + 4
        for i, (x, y) in enumerate(line):
            s.fill("M%sh%dv%dh-%dz" % (J(x, y - 84 - i * 7 % 22), wide, 90 + i * 7 % 22, wide), light)


@placed
def igloo(s):
    dome = E(0, 0, 46, 42) & R(-80, -56, 160, 56)
    glow(s, 0, -12, 80, "#ffd070", 0.6)
    s.fill(dome, s.lin("#fff", "#bcd4f7"))
    s.pen("M-37-24h74M-44-12h88M-22-35h44M-10-35v11m22-11v11m-38 0v12m52-12v12", "#94b0e0", 1.4)
    s.fill("M-13 0v-10q13-18 26 0v10z", "#ffb43c")


def backdrop(s):
    sky(s, *NIGHT)
    dots(s, scatter(R(0, 60, 1280, 160), 70, 2, 26), 1.3, "#fff", 0.8)
    northern_lights(s)
    for x, k, flip in ((620, 0.55, True), (170, 0.95, False), (430, 0.75, True), (850, 0.85, False), (1130, 1.05, True)):
        ice_peak(s, x, 290, k, flip=flip)
    fir_line(s, 0, 1290, 288, 40, "#24487c")
    hills(s, (270, 284, 280, 288, 276, 268), "#eaf4ff", "#a4c0ec")
    s.fill(E(650, 312, 190, 16), s.side("#8fe0e8", "#c9fbe6", "#7cb8e8"))
    igloo(s, 640, 296)
    reindeer(s, 800, 306, 0.8)
    reindeer(s, 470, 304, 0.55, flip=True)
    cabin(s, 1120, 316)
    for x, y, k in ((70, 326, 1.3), (170, 318, 0.95), (1240, 330, 1.25), (1006, 312, 0.65)):
        fir(s, x, y, k, needles=("#2c7c78", "#184c60"), snow="#eaf4ff")
    snowman(s, 256, 326)
    dots(s, scatter(R(0, 90, 1280, 230), 60, 7, 40), 2.4, "#fff", 0.75)


def counter(s):
    planks(s, ("#ecc898", "#d4a470", "#94602f"), seed=6)
    s.fill(R(0, 24, 1280, 20) | R(0, 292, 1280, 20), WOOL[1])
    for y in (34, 302):
        s.pen("".join(f"M{x - 6} {y}h12m-10-5l8 10m0-10l-8 10m18-5h.1" for x in range(10, 1280, 28)), "#fff6ec", 2)
    edges(s, SNOW, LOG)


def knitted_runner(s, runner):
    left, right = (round(edge) - 72 for edge in runner.box[::2])
    s.both(runner, s.down("#bcd4f0", "#e0ecfc"), WOOL[1], 4)
    zigzag = "l9 7l9-7" * 19
    s.pen(f"M{left + 85} 196{zigzag}M{left + 85} 260{zigzag}", WOOL[1], 2.4, 0.55)


def awning(s):
    for y in (0, 22):
        s.both(R(-20, y - 2, 1320, 24, 10), s.down(*LOG), OUT, 2.6)
    chance = random.Random(3)
    icicles = "".join("M%d 52l6 %dl6-%dz" % (x, n, n) for x in range(4, 1280, 21) for n in [chance.choice((14, 20, 30, 44))])
    s.both(icicles, s.down("#fff", "#a8e4fb"), "#5a9cd0", 1.4)
    drift = many([E(x, 50 + x % 3 * 2, 34, 11) for x in range(0, 1320, 47)]).soft(3)
    s.both(drift, s.down(*SNOW[:3]), SNOW[3], 2.2)


def card(s):
    card_view(s, backdrop, 480, 4, 0.7)
    card_stall(s, WOOL, LOG, SNOW)
    solid(s, rr([(16, 78), (115, 30), (214, 78)], 5), LOG, 2.8)
    strand(s, [(18, 74), (115, 28, 0), (212, 74)], SNOW, 13, 2)
    with s.moved(86, 152, 0.9):
        for paint in (lamb_plate, *stacked(CHOPS, AVOCADO)):
            paint(s)
    with s.moved(162, 148):
        cake(s)
        cake_berry(s)


# ---------------------------------------------------------------- Lamb


@placed
def chop(s, raw=False):
    solid(s, many([tube([(4, -2), (22, -12), (32, -22)], 6), E(34, -22, 4), E(31, -25, 4)]), PAL["white"], 1.8, gloss=0)
    eye = B((-22, 0), (-15, -13), (0, -14), (15, -11), (12, 0), (0, 10), (-14, 11))
    marks = lambda: s.fill(stripes(eye.grow(-2), 9, 1.4 if raw else 3, 35), "#ffe6e0" if raw else LAMB[3], 0.7)
    slab(s, eye, 5, RAW_LAMB if raw else LAMB, ("#fff0d8", "#f0c48a", "#c98a4c"), 2, marks)


def dome_grill(s):
    feet(s, 32, 38)
    solid(s, hull(E(0, 8, 44, 14), E(0, 26, 38, 12)), WOOL, 2.8)
    dots(s, arc(0, 18, 40, 13, 35, 145, 6), 3, "#3a1414")
    slab(s, E(0, -2, 54, 21), 4, IRON, w=2.8, gloss=0.2)
    dome = B((-43, -2), (-30, -25), (0, -35), (30, -25), (43, -2), (24, 11), (-24, 11))
    ribs = "".join("M%sQ%s" % (J(x * 0.15, -30), J(x * 0.9, -26, x, y)) for x, y in arc(0, -4, 38, 12, 5, 175, 9))
    solid(s, dome, PAL["iron"], 2, lambda: s.pen(ribs, "#2c3040", 2.4), 0.4)


def dome_fire(s):
    dots(s, arc(0, 18, 40, 13, 35, 145, 6), 3, "#ffd23e")
    flames(s, [(-47, 2), (-38, 10), (38, 10), (47, 2)], 20)


def grilling_lamb(s, raw):
    chop(s, -14, -19, 0.9, -12, raw=raw)
    chop(s, 10, -8, 0.95, 0, raw=raw)


def tea_cosy(s):
    cosy = B((-52, 14, 0), (-44, -22), (0, -42), (44, -22), (52, 14, 0), (0, 24))
    solid(s, cosy, FROST, 2.8, lambda: s.pen("M-48 4" + "l8 7l8-7" * 6, "#fff", 3))
    solid(s, lobes(0, -43, 10, 9, 4, 7), SNOW, 2)
    lock(s, 0, -14, 0.85)


def lamb_plate(s):
    dinner_plate(s, rim=FROST[1], pattern="#fff", half=55)


def plated_lamb(s):
    chop(s, -13, -15, 1.05, -22)
    chop(s, 8, -10, 1.1, -8)
    sprig(s, -16, -14, 0.8, -20)


def plated_salmon(s):
    salmon_slice(s, -27, 1, 0.95, 14)
    salmon_slice(s, -17, 9, 0.95, 8)


def lamb_block(s):
    s.ground(3, 32, 48, 7)
    slab(s, W(0, 8, 47, 19, 0.03), 9, ("#ffe6b8", "#f0c488", "#d9a060"), LOG, 2.8, lambda: s.line(E(0, 8, 36, 13), LOG[0], 1.2))
    for x, y in ((-18, -6), (8, -8), (-4, 6)):
        chop(s, x, y, 0.95, -8, raw=True)


def salmon_on_ice(s):
    tray(s, inside=lambda: strewn(s, salmon_slice, [(-19, -8), (17, -8), (-18, 7), (18, 7)]), palette=FROST, ice=True)


def avocado_basket(s):
    basket(s, inside=lambda: strewn(s, avocado, [(-21, -14), (21, -15), (0, -14)], 1.1))


# ---------------------------------------------------------------- Prawns


@placed
def prawn(s, raw=False):
    palette = RAW_PRAWN if raw else PRAWN
    tail = B((6, 9, 0), (17, 3), (20, 9), (15, 11, 0), (18, 17), (12, 17))
    piece(s, tail, palette if raw else CHILLI_SAUCE, 1.4)
    body = stroke_shape([(8, -9), (-4, -12), (-13, -2), (-7, 9), (7, 10)], 14, 13, 6)
    solid(s, body, palette, 1.7, lambda: s.pen("M0-17l1 10M-11-14l6 8M-18-3l10 1M-12 11l5-7M-2 14l1-7", "#fff0e0", 1.7, 0.85))


def prawn_skewer(s, y, raw=False, k=1):
    strand(s, [(-46 * k, y + 6), (46 * k, y - 6)], CANE, 2.6)
    for i in (-1, 0, 1):
        prawn(s, i * 25 * k + 2, y - i * 3, 0.9 * k, -10, raw=raw)


HEARTH = E(0, -10, 42, 17)


def hearth(s):
    s.ground(3, 36, 52, 8)
    s.fill(hull(E(0, -10, 50, 23), E(0, 20, 48, 18)), GRANITE[2])
    ring = arc(0, -12, 46, 19, 195, 345, 6), arc(0, 17, 43, 14, 10, 170, 6), arc(0, -6, 47, 19, 0, 180, 7)
    for i, (x, y) in enumerate(p for stones in ring for p in stones):
        piece(s, W(x, y, 11, 6 if i < 6 else 9, 0.12, 7, i), GRANITE, 1.7)
    s.both(HEARTH.grow(3), s.lin(*IRON), OUT, 2.4)
    coals(s, HEARTH.grow(-1), False)


def hearth_fire(s):
    coals(s, E(0, -11, 36, 13), True)
    flames(s, [(-28, -14), (-14, -20), (14, -20), (28, -14)], 20)


def grilling_prawns(s, raw):
    prawn_skewer(s, -15, raw)


def prawn_plate(s):
    dinner_plate(s, rim="#2c7c78", pattern="#ffe9a8", half=55)


def plated_prawns(s):
    with s.moved(0, -15, 1, -14):
        strand(s, [(-42, 3), (42, -3)], CANE, 2.6)
        for x in (-22, 2, 26):
            prawn(s, x, -x / 12, 1.15, -10)


def plated_vegetables(s):
    broccoli(s, 28, -1, 1.1, 15)
    broccoli(s, 12, 7, 1.05, -15)
    carrot_flower(s, 30, 11, 0.8)


def prawn_pail(s):
    tub(s, inside=lambda: strewn(s, prawn, HEAP[:5], 0.9, raw=True), palette=FROST)


def chilli_pot(s):
    bowl(s, inside=lambda: (filling(s, CHILLI_SAUCE), spoon(s, 12, -5, 32, -32)), palette=PAL["white"], band=WOOL[1])


def vegetable_crate(s):
    def inside():
        strewn(s, broccoli, [(-24, -12), (0, -16), (24, -12)], 1.15)
        strewn(s, carrot_flower, [(-13, -1), (13, -1)])

    crate(s, inside=inside, palette=CANE, badge=lambda s, x, y: broccoli(s, x, y, 0.5))


# ---------------------------------------------------------------- Snow cakes

OVEN_DOOR = B((-50, 40, 0), (-50, -2), (-30, -22), (30, -22), (50, -2), (50, 40, 0))


def tiled_oven(s):
    feet(s, 74, 58, BRASS)
    solid(s, R(44, -76, 22, 34, 3), COPPER, 2.6)
    body = R(-92, -40, 184, 96, 10)

    def tiling():
        s.fill(stripes(body, 30, 1.6, 0, 15) | stripes(body, 30, 1.6, 90, 15), FROST[1], 0.7)
        for x in (-75, 75):
            for y in (-22, 8, 38):
                s.fill(star(x, y, 10, 3.6, 6), FROST[2])

    solid(s, body, SNOW[:3], 3, tiling)
    solid(s, R(-100, -52, 200, 17, 7), FROST, 2.8)
    solid(s, OVEN_DOOR.grow(7), BRASS, 2.6)
    s.both(OVEN_DOOR, s.down("#2c2030", "#54404c"), OUT, 2)
    s.pen("M-46 30h92", STEEL[2], 3)
    s.fill("M-24-20h14l-26 56h-12v-6z", "#fff", 0.14)
    gauge(s, 0, -44, 12)


def oven_baking(s):
    s.fill(OVEN_DOOR.grow(-1), s.rad("#ffe27a", "#f7902a", "#a8381a", a=(0.5, 0.9, 0.9)))
    for x in (-30, 0, 30):
        solid(s, R(x - 12, 10, 24, 19, 7), GOLDEN, 1.6)
    steam_puffs(s, [(58, -84), (74, -96)], 10)


def saucer(s):
    dinner_plate(s, 0, 8, rim=WOOL[1], half=38)


def cake(s):
    side = hull(E(0, -14, 25, 10), E(0, 8, 25, 10))
    solid(s, side, PAL["gold"], 2, lambda: s.fill(wrap(side, arc(0, 1, 27, 10), 4.4), "#f2567c"))
    glaze(s, E(0, -15, 26, 11), [(-18, -8, 5), (-5, -5, 6), (9, -5, 4), (20, -9, 6)], SNOW)
    s.pen("M-7-16h14m-11-4l8 8m0-8l-8 8", FROST[1], 1.8)


def cake_berry(s):
    berry(s, -9, -24, 1.05, -20)
    berry(s, 9, -23, 1.15, 16)


def berry_bowl(s):
    bowl(s, inside=lambda: strewn(s, berry, HEAP), palette=FROST, band="#fff")


# ---------------------------------------------------------------- The kitchen

CHOPS = Part("lamb", ["BBQStorage", "Mutton1"], plated_lamb)
SMOKED_SALMON = Side("smoked_salmon", ["FishStall"], plated_salmon, 1)
AVOCADO = Side("avocado", ["AvacadoStall"], layer("plated_avocado", avocado, 25, 2, 1.05, 40), 2)
PRAWNS = Part("prawns", ["ShrimpMachine", "ShrimpFry1"], plated_prawns)
CHILLI = Side("chilli_dip", ["SauceStall"], layer("plated_dip", dip, -21, 8, 1.1), 1)
VEGETABLES = Side("winter_vegetables", ["VeggiesStall"], plated_vegetables, 2)
CAKE = Part("snow_cake", ["PestriMachine"], cake)
BERRIES = Part("strawberries", ["StowBerryStall"], cake_berry, 1)

DOMES, HEARTHS = row(68, 120, 400), row(448, 120, 402)

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=10,
    name="Snow Lodge",
    stations=[
        stoves("lamb", "0", "dome_grill", "Mutton1", DOMES,
               cooking(dome_grill, dome_fire, grilling_lamb), "LambSear", covered=True)
        | served_on("lamb_plate", row(68, 120, 490), two_toppings([lamb_plate], CHOPS, SMOKED_SALMON, AVOCADO)),
        stoves("prawns", "2", "stone_hearth", "ShrimpFry1", HEARTHS,
               cooking(hearth, hearth_fire, grilling_prawns), "HearthCrackle")
        | served_on("prawn_plate", row(448, 120, 490), two_toppings([prawn_plate], PRAWNS, CHILLI, VEGETABLES)),
        batches("cakes", "3", "tiled_oven", "PestriMachine", [916, 400], tiled_oven, oven_baking, "SnowCakeOven", [-88, -52],
                reach=[190, 110], plates=plates(row(828, 88, 490), (82, 66)),
                plate_looks=looks_of(saucer, {"ItemInPlate": [CAKE], "TopingOne": [CAKE, BERRIES]})),
    ],
    things=[
        under("lamb", knitted_runner, 4, 372, 128),
        under("prawns", knitted_runner, 384, 752, 128),
        *stalls("lamb", row(68, 120, 566), (CHOPS, lamb_block), (SMOKED_SALMON, salmon_on_ice), (AVOCADO, avocado_basket)),
        *stalls("prawns", row(448, 120, 566), (PRAWNS, prawn_pail), (CHILLI, chilli_pot), (VEGETABLES, vegetable_crate)),
        *stalls("cakes", [[916, 566]], (BERRIES, berry_bowl)),
        *slot_covers("Grill", "lamb", tea_cosy, DOMES),
        dustbin(),
    ],
    locked=cloths(FROST[2]),
    dishes=[
        dish("0", "Lamb Chops", CHOPS),
        dish("3", "Snow Cake", CAKE, tall=1),
        dish("02", "Lamb with Avocado", CHOPS, AVOCADO),
        dish("2", "Prawn Skewer", PRAWNS),
        dish("21", "Prawns with Chilli Dip", PRAWNS, CHILLI),
        dish("31", "Strawberry Snow Cake", CAKE, BERRIES, tall=1),
        dish("01", "Lamb and Smoked Salmon", CHOPS, SMOKED_SALMON),
        dish("22", "Prawns with Winter Vegetables", PRAWNS, VEGETABLES),
        dish("03", "Lodge Platter", CHOPS, SMOKED_SALMON, AVOCADO),
        dish("23", "Northern Lights Skewer", PRAWNS, CHILLI, VEGETABLES),
    ],
)
