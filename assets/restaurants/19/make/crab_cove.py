"""Crab Cove: a kitchen on the wet rock of a sea cave, which looks out on a green bay full of limestone towers. Crabs cook
in giant clams, satay on a little boat, rice in a bamboo steamer, and meatballs in a diver's helmet."""

from art import *
from art.foods.diner import *
from art.foods.fruit import *
from art.foods.greens import *
from art.foods.meat import *
from art.foods.rice import *
from art.foods.seafood import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import lane, under
from art.scenery.tropics import *
from art.ware.pans import *

ROCK = ("#5c8894", "#3a6274", "#24425a")
JADE = ("#b8f0c0", "#4cb880", "#22805c")
PEARL = ("#fffaf6", "#ffdce0", "#e0a0bc")
BAMBOO = ("#fff0b0", "#e4c468", "#a88434")
BOAT = ("#d88850", "#a8502c", "#6e2c18")
LIVE_CRAB = ("#a8d0e8", "#5884b8", "#34548c", "#1c2c54")
SATAY = ("#ffdc80", "#f09c34", "#b85c18", "#58240c")
MIST = "#e0f8e8"

# ---------------------------------------------------------------- The place


def karst(s, x, y, wide, high, haze, seed):
    rock, green = hazy(("#c8c8a8", "#8ca094", "#587c80"), MIST, haze), hazy(("#9cd860", "#48a058", "#2a7850"), MIST, haze)
    T = flat(x, y, wide, high / wide)
    tower = B(T(-0.7, 0, 0), T(-0.66, -0.1), T(-0.95, -0.4), T(-0.7, -0.85), T(0, -1), T(0.75, -0.8), T(0.9, -0.35), T(0.62, -0.1), T(0.7, 0, 0))
    s.fill(E(x, y + 4, wide * 0.8, 7), rock[2], 0.35)
    s.fill(tower, s.side(*rock))
    flecks(s, scatter(tower.grow(-7), 9, seed, 12), high / 6, rock[2], 2, 0.5, turn=88)
    for i, (u, v, k) in enumerate(((0, -0.9, 0.85), (-0.6, -0.58, 0.42), (0.62, -0.42, 0.34))):
        s.fill(lobes(*T(u, v), wide * k, wide * k * 0.55, wide * k * 0.28, 8, seed + i), s.lin(*green))


@placed
def junk(s):
    for x, k in ((-26, 0.7), (30, 0.6), (0, 1)):
        with s.moved(x, -12, k):
            s.fill("M-12 0L-16-56L10-80Q32-44 26 0z", s.side("#f7885c", "#d8483c"))
            s.pen("M-13-14L27-18M-14-28L26-38M-15-42L20-58M0 4V-82", "#8c3430", 1.6)
    s.fill("M-52-20Q-30-8 26-11L32-20H52Q46 2 30 4H-30Q-46-2-52-20z", "#7a4c3c")


@placed
def stilt_hut(s):
    s.pen("M-36 2v-28M-12 4v-28M12 4v-28M36 2v-28M-50-24H70M62 2v-26", "#8c6c50", 4)
    s.fill(R(-34, -60, 68, 35), "#e8c888")
    s.fill(R(-22, -52, 14, 14) | R(6, -52, 16, 27), "#6c5444")
    s.fill("M-50-56L-26-88H26L50-56z", s.down("#d8a060", "#a87444"))


@placed
def crystal(s):
    glow(s, 0, -24, 40, "#80fff0", 0.5)
    s.fill("M-8 0l-2-36l10-14l10 14l-2 36z", s.side("#d8fffa", "#58d8e0"))


def backdrop(s):
    sky(s, "#88dcd8", "#c8f4e0", "#fffbd8", down_to=240)
    sun(s, 560, 140, 22, rays=10)
    water(s, 236, "#a8ecd0", "#38c8a8", "#109490")
    for i, (x, wide, high) in enumerate(((330, 40, 80), (480, 30, 56), (620, 44, 62), (720, 28, 84), (900, 46, 72), (1020, 34, 96))):
        karst(s, x, 240, wide, high, 0.62, i)
    for i, (x, y, wide, high) in enumerate(((400, 262, 44, 140), (820, 258, 50, 132), (1075, 270, 52, 150))):
        karst(s, x, y, wide, high, 0.15, i + 7)
    junk(s, 640, 280, 1.05)
    junk(s, 940, 256, 0.42, flip=True)
    stilt_hut(s, 276, 290, 0.95)
    birds(s, [(690, 130), (720, 118), (940, 140)], "#fff")
    for grow, colour in ((0, "#4c8488"), (30, ROCK[1]), (74, ROCK[2])):
        mouth = B((196, 350), (206, 262), (176, 200), (226, 116), (400, 70), (880, 70), (1090, 104), (1146, 190), (1118, 262), (1130, 350), (640, 400))
        s.fill(R(0, 0, 1280, 345) - mouth.grow(grow), colour)
    for place in ((1160, 326, 1, -12), (1190, 326, 1.5, 6), (1134, 330, 0.7, -30), (176, 330, 0.9, 14)):
        crystal(s, *place)
    for x, long in ((236, 80), (262, 50), (1052, 56), (1084, 84), (1110, 60)):
        s.pen(f"M{x} 80q8 {long / 2} 0 {long}", "#2a7850", 2)
        flecks(s, [(x + 3 + y % 3 * 2, 80 + y) for y in range(8, long + 4, 8)], 7, "#5cb860", 5, seed=x)
    s.fill(W(1030, 330, 70, 24, seed=2), ROCK[1])
    crab(s, 1026, 298, 0.7)


@placed
def scallop(s, palette=PEARL, w=1.6):
    shape = many([E(x, y, 5.5) for x, y in arc(0, 2, 13, 12, 190, 350, 6)] + [rr([(-16, 0), (0, -10), (16, 0), (4, 11), (7, 15), (-7, 15), (-4, 11)], 0.5)])
    s.both(shape, s.down(*palette), OUT, w)
    s.pen("".join("M0 11L" + J(*p) for p in arc(0, 2, 14, 14, 205, 335, 5)), palette[2], 1.1)


def counter(s):
    s.fill(R(0, 24, 1280, 286), "#6c9ca0")
    chance = random.Random(4)
    for rank, y in enumerate((70, 132, 198, 262)):
        for x in range(rank % 2 * 70 - 40, 1340, 140):
            s.fill(W(x, y, 76, 35, 0.09, 7, x + rank).soft(4), mix("#98c0c0", "#b4d4cc", chance.random()))
    s.pen("".join("M%sq12-5 26-2" % J(*p) for p in scatter(R(0, 56, 1280, 210), 36, 2, 60)), "#f0fffc", 2, 0.5)
    for top in (24, 292):
        wave_band(s, top, 20, "#147c7c", "#a0f0dc")
    edges(s, BAMBOO)
    s.pen("".join(f"M{x} 3v20M{x + 40} 283v10" for x in range(40, 1280, 116)), BAMBOO[2], 3.4)


def woven(s, cloth, colour, border):
    s.both(cloth, colour, border, 3)
    s.fill(stripes(cloth, 22, 4, 90), border, 0.22)


def awning(s):
    chance = random.Random(3)
    for i, x in enumerate(range(110, 1280, 152)):
        s.pen(f"M{x} 30v40", OUT, 2)
        if i % 2:
            scallop(s, x, 80, 0.9, 180)
        else:
            glow(s, x, 76, 23, "#fff0a0", 0.9)
            solid(s, E(x, 76, 13), ("#fffbe0", "#ffd860", "#f09830"), 2, lambda: s.fill(stripes(E(x, 76, 13), 9, 1.2, 45) | stripes(E(x, 76, 13), 9, 1.2, -45), OUT, 0.6))
    for palette, low in ((ROCK[1:], 44), (ROCK[:2], 24)):
        teeth = [rr([(x - 24, low - 6), (x + 24, low - 6), (x + chance.uniform(-5, 5), low + chance.uniform(14, 48))], 2) for x in range(low, 1300, 38)]
        s.both(many([R(-10, -10, 1300, low + 10), *teeth]).soft(3), s.down(*palette[::-1]), "#1c3044", 2.4)


def card(s):
    card_view(s, backdrop, 540, 8, 0.7)
    card_stall(s, JADE, BAMBOO, BAMBOO)
    scallop(s, 115, 195, 1)
    for x in range(44, 200, 36):
        split_leaf(s, x, 42, 0.68, (115 - x) / 4, palette=(*JADE, OUT), w=2.4)
    with s.moved(115, 150, 1.15):
        for paint in (crab_plate, *stacked(CRAB, LEMONS, GREENS)):
            paint(s)


# ---------------------------------------------------------------- Crabs


def clam(s):
    s.ground(3, 39, 46, 7)
    solid(s, W(0, 26, 44, 16, seed=3), PAL["iron"], 2.6)
    s.both(E(0, 32, 17, 7), "#2b1a18", OUT, 1.6)
    back = many([E(x, y, 13) for x, y in arc(0, -12, 36, 24, 185, 355, 6)] + [E(0, -12, 40, 24)])
    solid(s, back, PEARL, 2.6, lambda: s.pen("".join("M0-4L" + J(*p) for p in arc(0, -12, 42, 31, 202, 338, 5)), PEARL[2], 1.6))
    front = B((-50, -4, 0), (50, -4, 0), (36, 17), (0, 25), (-36, 17))
    solid(s, front, ("#ffe0e8", "#f0a0c0", "#b8649c"), 2.6, lambda: s.pen("".join(f"M{x} 6L{x * 0.7} {23 - abs(x) / 5}" for x in range(-36, 37, 12)), "#a8548c", 1.6))
    s.both(E(0, -5, 50, 16), PEARL[0], OUT, 2.4)
    s.fill(E(0, -4, 44, 12), s.down("#68c8d0", "#c0f4ec"))


def clam_fire(s):
    flames(s, [(-9, 37), (9, 37), (0, 38)], 15)
    bubbles(s, E(0, -4, 44, 12), 12, "#fff", "#58b0c0")


def clam_shut(s):
    lid = many([E(x, y, 13) for x, y in arc(0, -12, 38, 25, 185, 355, 6)] + [E(0, -8, 51, 21)])
    solid(s, lid, PEARL, 2.6, lambda: s.pen("".join("M0 8L" + J(*p) for p in arc(0, -12, 42, 31, 202, 338, 5)), PEARL[2], 1.6))
    lock(s, 0, -12, 0.9)


@placed
def mud_crab(s, raw=False):
    palette = LIVE_CRAB if raw else SHELL
    for side in (-1, 1):
        for i in range(3):
            strand(s, [(side * 16, i * 3), (side * (31 - i * 2), i * 5 - 3, 0), (side * (37 - i * 5), i * 4 + 6)], palette, 3.4)
        strand(s, [(side * 16, -5), (side * 28, -13)], palette, 5)
        claw = E(side * 25, -21, 10, 12, side * -25) - rr([(side * 23, -20), (side * 11, -32), (side * 23, -38)], 0.3)
        solid(s, claw, palette, 1.5)
    body = B((-24, -2, 0), (-14, -13), (0, -15), (14, -13), (24, -2, 0), (13, 10), (0, 12), (-13, 10))
    solid(s, body, palette, 1.7, lambda: dots(s, [(-9, 0), (0, 3), (9, 0), (4, -6), (13, -5)], 1.4, palette[0]), 0.8)
    dots(s, [(-5, -15), (5, -15)], 2.2, palette[3])


def boiling_crab(s, raw):
    mud_crab(s, 0, -10, 0.95, raw=raw)


def crab_plate(s):
    dinner_plate(s, rim="#f0a0c0", palette=("#fff", "#fff4f4", "#ecd0d8"), pattern="#fff")


def plated_crab(s):
    mud_crab(s, 0, -8, 1.05)


def plated_lemon(s):
    citrus_slice(s, -30, 3, 1)
    citrus_slice(s, -17, 8, 1.05)


@placed
def pak_choi(s):
    for turn in (-28, 24, -2):
        with s.moved(rot=turn):
            solid(s, W(0, -19, 9, 12, 0.1, seed=turn), BROCCOLI, 1.3, gloss=0)
            solid(s, stroke_shape([(0, 5), (0, -6), (0, -22)], 8, 5, 1), WHITE_CABBAGE, 1, gloss=0)


def plated_greens(s):
    pak_choi(s, 14, 10, 1, 68)


def crab_pot(s):
    basket(s, inside=lambda: (mud_crab(s, 8, -17, 0.8, 14, raw=True), mud_crab(s, -6, -5, 0.9, -8, raw=True)), palette=BAMBOO)


def lemon_bowl(s):
    def lemons():
        for x, y, turn in ((0, -22, -15), (-19, -10, 20), (20, -11, -25)):
            lemon(s, x, y, 1, turn)
        citrus_slice(s, 0, -5, 1.1)

    bowl(s, inside=lemons, palette=PEARL, band="#d870a0")


def greens_bowl(s):
    bowl(s, inside=lambda: [pak_choi(s, x * 0.6, 0, 1.2, x * 1.3) for x in (-24, 24, 0)], palette=PEARL, band="#d870a0")


# ---------------------------------------------------------------- Satay

BOAT_BED = rr([(-56, -24), (56, -24), (62, 0), (-62, 0)], 6)


@placed
def skewer(s, raw=False):
    strand(s, [(-34, 0), (30, 0)], (*BAMBOO, OUT), 2.2, 1)
    for x in (21, 9, -3, -15):
        solid(s, W(x, 0, 8, 7, 0.14, 6, x), POULTRY if raw else SATAY, 1.3, gloss=0.6)
    if not raw:
        s.pen("".join(f"M{x} -3l-2 6" for x in (23, 11, -1, -13)), SATAY[3], 1.8, 0.75)


def satay_boat(s):
    feet(s, 44, 32)
    hull_ = B((-86, -38, 0), (-64, -26), (0, -30), (64, -26), (84, -30, 0), (70, 12), (44, 30, 0), (-44, 30, 0), (-72, 8)).soft(2)
    solid(s, hull_, BOAT, 2.8, lambda: (s.fill(tube([(-84, -8), (-50, 11), (50, 11), (84, -6)], 8) & hull_, JADE[1]), s.pen("M-54 22H54", BOAT[2], 1.4)), 0.3)
    coals(s, BOAT_BED, False)
    for i, colour in enumerate(("#ffd23e", "#ff6a8c", "#fffaf0")):
        strand(s, [(-82 + i * 2, -26 + i * 6), (-68, -22 + i * 6)], tones(colour), 4)
    s.both(E(-46, 13, 8, 5), "#fff", OUT, 1.4)
    dots(s, [(-47, 13)], 2.8, OUT)


def satay_grilling(s):
    coals(s, BOAT_BED, True)
    flames(s, [(-54, -6), (-18, -20), (18, -20), (54, -6)], 22)
    for x in (-34, 0, 34):
        skewer(s, x, -16, 0.8, -58, raw=True)


def leaf_tray(s):
    s.ground(2, 10, 27, 8)
    leaf = B((-29, 4, 0), (-12, -9), (14, -9), (29, 0, 0), (14, 14), (-12, 15))
    solid(s, leaf.size(1.1, 1.2), HERB[:3], 2.2, lambda: s.pen("M-26 4L26 1M-12 3l8-8M-12 3l9 9M4 2l8-7M4 2l8 8", HERB[0], 1.4), 0)


def satay_saucer(s):
    dinner_plate(s, 0, 3, 0.62, rim=BOAT[1])


def waiting_satay(s):
    for y in (-7, 2):
        skewer(s, 1, y, 0.84, -18)


def satay_plate(s):
    s.ground(3, 10, 52, 19)
    top = rr([(-44, -19), (44, -19), (52, 18), (-52, 18)], 9)
    slab(s, top, 5, BAMBOO, w=2.6, inner=lambda: s.fill(stripes(top, 7, 1.2, 50) | stripes(top, 7, 1.2, -50), BAMBOO[2], 0.4))


def plated_satay(s):
    for x, y in ((2, -15), (3, -1)):
        skewer(s, x, y, 1.2, -12)


def plated_rice(s):
    rice_heap(s, -21, -10, rx=23, high=33)
    sesame(s, [(-24, -36), (-18, -34), (-22, -31)])


def plated_leaves(s):
    for turn in (-100, -62, -24):
        herb_leaf(s, 18, -21, 1.3, turn, wide=7)


def plated_ketchup(s):
    bowl(s, 25, 9, 0.42, inside=lambda: filling(s, KETCHUP), palette=KETCHUP[:3], shadow=False)


def steamer(s):
    feet(s, 36, 32)
    for y in (8, -12):
        wall = hull(E(0, y, 54, 13), E(0, y + 14, 54, 13))
        solid(s, wall, BAMBOO, 2.6, lambda: s.pen(arc(0, y + 8, 54, 13, 5, 175), BAMBOO[2], 1.6), 0.3)
    lid = B((-55, -13, 0), (-30, -28), (0, -42, 0), (30, -28), (55, -13, 0), (0, 0)).soft(2)
    solid(s, lid, BAMBOO, 2.6, lambda: s.pen("".join("M0-40L" + J(*p) for p in arc(0, -14, 52, 12, 10, 170, 8)), BAMBOO[2], 1.2))
    solid(s, E(0, -42, 7, 5), JADE, 2)
    label(s, 0, 19, lambda s, x, y: rice_heap(s, x, y + 6, 0.48), 14)


def steaming(s):
    wisps(s, [(-44, -20), (-24, -30), (26, -30), (46, -20)], op=0.9)
    flames(s, [(-46, 36), (-28, 40), (28, 40), (46, 36)], 15)


def waiting_rice(s):
    rice_heap(s, 0, 6, 0.86)


def leaf_basket(s):
    basket(s, inside=lambda: [herb_leaf(s, x, y, 1.55, turn, wide=7) for x, y in ((0, -8), (0, 6)) for turn in (-165, -15, -128, -52, -90)], palette=BAMBOO)


def ketchup_jar(s):
    bottle(s, 20, 0, 0.9, palette=KETCHUP, badge=lambda s, x, y: vine_tomato(s, x, y + 1, 0.5))
    bowl(s, -16, 14, 0.66, inside=lambda: filling(s, KETCHUP), palette=KETCHUP[:3])


# ---------------------------------------------------------------- Meatballs


def meatballs(s, places, r=9):
    for x, y in places:
        ball = W(x, y, r, r, 0.06, 8, x)
        solid(s, ball, SEARED, 1.4, lambda: flecks(s, scatter(ball.grow(-2), 4, x, 3), 1.6, "#fff0c0", 1.3))


def helmet(s):
    s.ground(3, 66, 82, 9)
    strand(s, [(52, -20), (86, -14), (90, 30), (70, 50)], (*JADE, OUT), 8, 2.2)
    solid(s, B((-48, 26, 0), (48, 26, 0), (76, 56, 0), (0, 70), (-76, 56, 0)).soft(4), BRASS, 3)
    dots(s, arc(0, 48, 66, 14, 20, 160, 7), 3, BRASS[2])
    for x in (-68, 50):
        solid(s, R(x, -30, 18, 38, 6), BRASS, 2.6)
    solid(s, R(-12, -76, 24, 16, 4), BRASS, 2.6)
    solid(s, E(0, -10, 60, 56), COPPER, 3)
    solid(s, E(0, -8, 42), BRASS, 2.6)
    dots(s, arc(0, -8, 37, 37, 0, 315, 8), 2.4, OUT, 0.7)
    s.both(E(0, -8, 32), s.down("#28485c", "#3c7484"), OUT, 2.2)
    s.fill(E(0, -8, 31) & R(-40, -4, 80, 40), s.down(*FRIED[:3]))
    s.pen(arc(0, -8, 25, 25, 200, 255, 4), "#fff", 3.4, 0.7)


def helmet_frying(s):
    glow(s, 0, -8, 33, "#ffd860", 0.9)
    meatballs(s, [(-15, -2), (14, -5), (0, 9), (-1, -17)])
    bubbles(s, E(0, -8, 30), 12)
    wisps(s, [(-20, -62), (22, -62)])


def shell_dish(s):
    s.ground(2, 22, 28, 6)
    scallop(s, 0, 2, 1.65, w=2)


def meatball_heap(s):
    s.pen("M2-14l7-19", OUT, 2.2)
    s.both("M9-33l13 6l-16 4z", JADE[1], OUT, 1.3)
    meatballs(s, [(0, -11), (-11, 3), (11, 3)], 11.5)


# ---------------------------------------------------------------- The kitchen

CRAB = Part("crab", ["CrabStorage", "CrabFry1"], plated_crab)
LEMONS = Side("lemon", ["LemonStall"], plated_lemon, 1)
GREENS = Side("pak_choi", ["GreenStall"], plated_greens, 1)
SKEWERS = Part("satay", ["MeatStick", "MeatTopping"], plated_satay)
STEAMED_RICE = Side("rice", ["Rice", "RiceTopping"], plated_rice, -1)
MINT = Side("mint_leaves", ["LeafStall"], plated_leaves, -1, above=True)
SAUCE = Side("ketchup", ["KetchUp"], plated_ketchup, 1)
MEATBALLS = Part("meatballs", ["MeatBallFryer"], meatball_heap)

CLAMS = row(62, 110, STOVE_Y + 2)

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=19,
    name="Crab Cove",
    stations=[
        stoves("crabs", "1", "clam_pot", "CrabFry1", CLAMS, cooking(clam, clam_fire, boiling_crab), "GujaratDrinkBoil", covered=True)
        | served_on("crab_plate", row(62, 110, PLATE_Y + 2), two_toppings([crab_plate], CRAB, LEMONS, GREENS)),
        batches("skewers", "4", "satay_grill", "MeatStick", [444, 402], satay_boat, satay_grilling, "SatayFan", [66, -40], holds=True)
        | portions(row(386, 64, 486), satay_saucer, waiting_satay, reach=(68, 58), name="MeatTopping"),
        batches("rice", "5", "rice_steamer", "Rice", [654, 402], steamer, steaming, "BambooSteam", [52, -36], holds=True)
        | portions(row(588, 66, 486), leaf_tray, waiting_rice, reach=(68, 58), name="RiceTopping"),
        bare_plates("satay", "satay_plate", row(408, 114, 566), three_toppings(satay_plate, SKEWERS, STEAMED_RICE, MINT, SAUCE), raw_code="0"),
        batches("meatballs", "2", "meatball_fryer", "MeatBallFryer", [986, 428], helmet, helmet_frying, "PunjabBhaturaFry1", [62, -58])
        | portions(row(890, 64, 562), shell_dish, meatball_heap, reach=(70, 72)),
    ],
    things=[
        under("crabs", woven, 2, 340, 122, 278, colour="#f8e4dc", border=PEARL[1]),
        under("skewers", lane, 348, 552, 54, 180, colour=BAMBOO[1], tip=12),
        under("rice", lane, 558, 752, 54, 180, colour=JADE[1], tip=12),
        *stalls("crabs", row(62, 110, STALL_Y + 2), (CRAB, crab_pot), (LEMONS, lemon_bowl), (GREENS, greens_bowl)),
        *stalls("satay", [[796, 484], [760, 564]], (MINT, leaf_basket), (SAUCE, ketchup_jar)),
        *slot_covers("Oven", "crabs", clam_shut, CLAMS),
        dustbin(),
    ],
    locked=cloths("#d870a0"),
    dishes=[
        dish("1", "Boiled Crab", CRAB),
        dish("2", "Crispy Meatballs", MEATBALLS, tall=1),
        dish("11", "Crab with Lemon", CRAB, LEMONS),
        dish("0", "Chicken Satay", SKEWERS) | dict(station="satay"),
        dish("01", "Satay with Mint", SKEWERS, MINT),
        dish("12", "Crab with Pak Choi", CRAB, GREENS),
        dish("06", "Satay with Ketchup", SKEWERS, SAUCE),
        dish("05", "Satay and Rice", SKEWERS, STEAMED_RICE),
        dish("13", "Cove Crab", CRAB, LEMONS, GREENS),
        dish("02", "Hawker's Satay", SKEWERS, MINT, SAUCE),
        dish("04", "Mint Satay and Rice", SKEWERS, STEAMED_RICE, MINT),
        dish("07", "Red Satay and Rice", SKEWERS, STEAMED_RICE, SAUCE),
        dish("03", "Boatman's Feast", SKEWERS, STEAMED_RICE, MINT, SAUCE),
    ],
)
