"""Starlight Drive-In: the snack bar of an open-air cinema, where finned cars watch a film about a flying saucer. Meatloaf
sizzles on car bonnets, chicken on whitewall tyres, aubergine in saucers, and buns bake in jukeboxes."""

from art import *
from art.foods.larder import aubergine, aubergine_slice
from art.foods.meat import *
from art.foods.trimmings import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *

CHERRY = ("#ff8a8a", "#e8304a", "#a01830")
MINT = ("#c8fbe8", "#62dcbc", "#2a9c8c")
VIOLET = ("#c8a8f8", "#8a5cdc", "#553399")
CUSTARD = ("#fff6c0", "#ffdc6a", "#e0a428")
TYRE = ("#74708c", "#46425c", "#2a2638")
LOAF = ("#d99a68", "#a86038", "#7a3c20", "#4a2010")
LOAF_RAW = ("#ffc0b8", "#f08888", "#cc5860", "#8c3038")
BUN = ("#ffe0a0", "#eda850", "#c0702a", "#7a4012")
DOUGH = ("#fffdf2", "#fbeac2", "#e0c088", "#9c7440")
MANGO_CHUTNEY = ("#ff9a5c", "#e8481c", "#b02a10", "#701808")

# ---------------------------------------------------------------- The place


@placed
def parked_car(s, colour):
    """From behind, with two who watch."""
    s.fill(R(-46, -12, 16, 16, 4) | R(30, -12, 16, 16, 4), "#14122c")
    s.both(rr([(-32, -62), (32, -62), (40, -36), (-40, -36)], 6), "#8fa8e0", "#d0d8f4", 2)
    s.fill(E(-11, -52, 8, 9) | E(8, -50, 8, 9, -20) | E(-12, -36, 14, 9) | E(11, -36, 13, 8), "#241c48")
    s.fill(B((-58, -54, 0), (-42, -36, 0), (0, -39), (42, -36, 0), (58, -54, 0), (56, -10, 0), (-56, -10, 0)).soft(2), s.down(colour, mix(colour, "#241c58", 0.55)))
    s.fill(R(-60, -15, 120, 8, 4), "#c4c8e8")
    s.fill(R(-11, -28, 22, 9, 2), "#fff0b8")
    for x in (-49, 49):
        glow(s, x, -30, 16, "#ff4a5c", 0.7)
        s.fill(E(x, -30, 4.4, 7), "#ff8a8a")


def film(s):
    s.fill(R(480, 92, 320, 150), s.down("#4fc8d8", "#d8fbe8"))
    s.fill("M480 242v-26q60-26 130-6t190-14v46z", "#58b888")
    s.fill("M622 136h36l34 100h-104z", s.down("#fffbb0", "#fffbb0", op=(0.95, 0.4)))
    s.fill(E(640, 116, 20, 16), "#f0ffff")
    s.fill(E(640, 113, 7, 8), "#7cd44a")
    dots(s, [(637, 112), (643, 112)], 1.6, "#241c48")
    s.fill(E(640, 128, 54, 12), s.down("#b8a0f0", "#6c4cb8"))
    dots(s, [(x, 129) for x in range(604, 680, 18)], 3, "#fff08a")
    with s.moved(640, 186, 1, -16):  # the cow takes it calmly
        s.pen("M-12 6l-3 13M-5 8v12M8 8v12M13 6l4 12M-18-4l-8-6", "#fff", 3.6)
        s.fill(R(-19, -10, 38, 21, 9) | E(22, -10, 9, 8), "#fff")
        s.fill(E(-8, -3, 6, 5) | E(7, 4, 5, 4) | E(16, -17, 4, 2.4) | E(23, -12, 1.4), "#3c3458")
        s.fill(E(28, -7, 4.6, 4), "#ffa8b8")
    s.fill("M728 214v-22l18-14l18 14v22z", "#e0605c")


def neon(s, shape, colour):
    s.line(shape, colour, 11, 0.25)
    s.line(shape, colour, 4)
    s.line(shape, "#fff", 1.3)


def backdrop(s):
    sky(s, "#14103c", "#2c2070", "#6c3c9c", "#d868a0", down_to=270)
    dots(s, scatter(R(0, 60, 1280, 150), 80, 3, 26), 1.3, "#fff", 0.85)
    s.fill(many([star(x, y, 8, 2, 4) for x, y in ((400, 112), (880, 128), (960, 96), (340, 170), (1190, 110))]), "#fff6c8")
    s.pen("M850 92l56 14", "#fff", 1.6, 0.6)
    hills(s, [236, 220, 244, 250, 248, 240, 216, 234], "#34246c", "#281c58")
    s.fill(R(0, 256, 1280, 150), s.down("#3c3078", "#1c1844"))
    glow(s, 640, 200, 330, "#8ff0e8", 0.4, 160)
    s.pen("M510 240v30M770 240v30M510 268l40-26M770 268l-40-26", "#1c1840", 7)
    s.fill(R(472, 84, 336, 166, 6), "#e8e4f8")
    film(s)
    s.pen("M236 300V190M1060 300V200", "#1c1840", 8)
    s.fill(star(236, 150, 62, 32).soft(3), "#2c1c5c")
    neon(s, star(236, 150, 52, 26).soft(2), "#ffdc4a")
    neon(s, star(236, 150, 24, 12).soft(1), "#ff5ca8")
    s.fill(R(1016, 98, 88, 112, 20), "#2c1c5c")
    neon(s, rr([(1036, 144), (1084, 144), (1074, 198), (1046, 198)], 4), "#5cf0d8")
    neon(s, lobes(1060, 134, 16, 5, 9, 6) & R(1020, 100, 80, 41), "#ff5ca8")
    neon(s, tube([(1068, 124), (1078, 106), (1090, 106)], 1), "#ffdc4a")
    colours = ("#62dcbc", "#ff8ab0", "#ffdc6a", "#7fb4f7", "#f0605c")
    for i, x in enumerate((330, 430, 560, 720, 850, 950, 1150)):
        parked_car(s, x, 284, 0.58, colour=mix(colours[i % 5], "#3c3078", 0.3))
    for i, x in enumerate((150, 380, 640, 900, 1110)):
        parked_car(s, x, 334, 1, colour=colours[(i + 2) % 5])


def counter(s):
    s.fill(R(0, 24, 1280, 286), s.down("#2c2458", "#453a84"))
    for left, right, colour in ((2, 308, "#ff6a8c"), (316, 522, "#b890ff"), (530, 836, "#5cf0d8"), (844, 1134, "#6cb8ff")):
        panel = R(left + 72, 54, right - left, 220, 16)
        s.fill(panel, s.down(mix(colour, "#ffffff", 0.5), mix(colour, "#ffffff", 0.74)))
        s.fill(many([star(x, y, 7, 1.8, 4) for x, y in scatter(panel.grow(-12), 14, left, 44)]), "#fff", 0.7)
        neon(s, panel, colour)
    for y in (24, 292):
        s.fill(R(0, y, 1280, 20), "#1c1830")
        s.fill("".join(f"M{x} {y + 6}h10v8h-10z" for x in range(0, 1280, 20)), "#fff0c8")
    edges(s, STEEL)


def marquee(s, left, right, top):
    s.both(R(left, top, right - left, 46), s.down(*CHERRY[::-1]), OUT, 2.4)
    s.both(R(left - 3, top + 44, right - left + 6, 22, 8), s.down(*CUSTARD), OUT, 2.4)
    bulbs = [(x, top + 55) for x in range(left + 14, right, 26)]
    dots(s, bulbs, 7.4, "#d9701c")
    dots(s, bulbs, 5.6, "#fffef0")


def awning(s):
    marquee(s, 0, 1280, -2)


def card(s):
    s.fill(R(0, 0, 230, 30), "#14103c")
    card_view(s, backdrop, 456, -30, 0.625)
    s.fill(R(0, 204, 230, 26), "#2a2460")
    card_stall(s, MINT, STEEL, STEEL, lambda body: s.fill(many([star(x, 195, 13, 6) for x in (70, 115, 160)]), "#fffdf0"))
    with s.moved(26, 36, 0.56):
        marquee(s, 0, 318, 0)
    for x, looks in ((74, [loaf_plate, *stacked(MEATLOAF, MAYO)]), (158, [chicken_basket, *stacked(CHICKEN, FRIES)])):
        with s.moved(x, 156, 0.74):
            for paint in looks:
                paint(s)


# ---------------------------------------------------------------- Meatloaf

BONNET = rr([(-38, -32), (38, -32), (45, 0), (-45, 0)], 7)


@placed
def loaf_slice(s, raw=False):
    face = B((-22, 12, 0), (-23, -6), (-12, -17), (12, -17), (23, -6), (22, 12, 0)).soft(3)

    def crumb():
        flecks(s, scatter(face.grow(-4), 9, 1, 6), 2, "#fff0d8" if raw else "#f5c890", 1.8)
        flecks(s, scatter(face.grow(-5), 5, 4, 8), 2, "#5c9c34", 1.8)
        if not raw:
            s.fill(face - face.move(0, 6), KETCHUP[1])

    slab(s, face, 6, LOAF_RAW if raw else LOAF, w=1.8, inner=crumb)


def car_griddle(s):
    feet(s, 36, 37, TYRE)
    solid(s, rr([(-44, -37), (44, -37), (54, 4), (53, 32), (-53, 32), (-54, 4)], 10), CHERRY, 2.8)
    s.both(BONNET, s.down("#46404c", "#6d6470"), STEEL[1], 2.4)
    grille = R(-24, 9, 48, 15, 7)
    s.both(grille, STEEL[0], OUT, 1.6)
    s.fill(stripes(grille.grow(-2), 6, 2.6), TYRE[2])
    for x in (-39, 39):
        s.both(E(x, 15, 8), s.lin(*STEEL), OUT, 1.8)
    solid(s, R(-55, 26, 110, 9, 4.5), STEEL, 2)


def headlights(s):
    s.fill(BONNET.grow(-2), s.rad("#ff9a3a", "#a83c24", "#4a3038", a=(0.5, 0.5, 0.6)))
    dots(s, [(-39, 15), (39, 15)], 12, "#fff08a", 0.45)
    dots(s, [(-39, 15), (39, 15)], 7, "#fffbd0")


def frying_loaf(s, raw):
    loaf_slice(s, -15, -22, 0.85, -6, raw=raw)
    loaf_slice(s, 15, -17, 0.85, 6, raw=raw)


def loaf_plate(s):
    dinner_plate(s, rim=CHERRY[1], pattern="#fff")


def plated_loaf(s):
    loaf_slice(s, 12, -20, 1, 8)
    loaf_slice(s, -6, -12, 1, -6)


def plated_aubergine(s):
    for x, y in ((-30, -4), (-19, 7)):
        aubergine_slice(s, x, y, 1.05)


def plated_mayo(s):
    drizzle(s, -12, 22, -18, 7, CREAM, 3, 3.6)
    dollop(s, 26, 6, 1.15)


def meat_tin(s):
    tray(s, inside=lambda: [loaf_slice(s, x, -4 + x / -6, 0.9, -8, raw=True) for x in (20, 2, -16)], palette=STEEL)


def mayo_jar(s):
    s.ground(3, 33, 30, 6)
    dollop(s, 0, -22, 1.35)
    solid(s, R(-27, -14, 54, 48, 13), CREAM[:3], 2.8, lambda: s.fill(R(-27, 0, 54, 22), PAL["blue"][1]))
    solid(s, R(-24, -20, 48, 9, 4), STEEL, 2.2)
    label(s, 0, 11, lambda s, x, y: dollop(s, x, y + 3, 0.55), 12)


# ---------------------------------------------------------------- Aubergine

SAUCER_PAN = E(0, -14, 35, 14)


def saucer_fryer(s):
    s.ground(3, 39, 40, 6)
    for x in (-28, 0, 28):
        strand(s, [(x * 0.6, 14), (x * 1.2, 38)], STEEL, 3.6, 1.8)
    solid(s, E(0, 12, 30, 16), STEEL, 2.4, gloss=0)
    solid(s, E(0, -4, 54, 24), STEEL, 2.8)
    dots(s, arc(0, -6, 46, 19, 10, 170, 7), 3.2, VIOLET[1])
    s.both(SAUCER_PAN.grow(3), s.lin(*STEEL), OUT, 2)
    s.fill(SAUCER_PAN, s.lin("#ffe27a", "#e8981c", "#b8640c"))


def saucer_lights(s):
    dots(s, arc(0, -6, 46, 19, 10, 170, 7), 3.6, "#6ce02a")
    bubbles(s, SAUCER_PAN, 10)


def frying_aubergine(s, raw):
    for x, y in ((-14, -19), (14, -16)):
        aubergine_slice(s, x, y, 1.15, raw=raw)


def hubcap(s):
    dinner_plate(s, rim=VIOLET[1], palette=STEEL, half=31)


def waiting_aubergine(s):
    for x, y in ((-8, -8), (8, -2)):
        aubergine_slice(s, x, y)


def aubergine_crate(s):
    crate(s, inside=lambda: [aubergine(s, x, y, 1.05, turn) for x, y, turn in ((-14, -16, -20), (16, -14, -30), (0, -4, -6))], palette=CUSTARD)


# ---------------------------------------------------------------- Chicken

TYRE_BED = E(0, -13, 35, 13.5)


def tyre_grill(s):
    s.ground(3, 39, 48, 7)
    for y, wall in ((8, TYRE), (-12, TYRE)):
        tread = hull(E(0, y, 51, 21), E(0, y + 12, 51, 21))
        solid(s, tread, wall, 2.6, lambda: s.fill(stripes(tread - E(0, y, 51, 23), 9, 2.4, 14), TYRE[2]), 0)
    s.both(E(0, -12, 51, 22), s.lin(*TYRE[:2]), OUT, 1.6)
    s.fill(E(0, -13, 45, 19), "#fffdf5")
    s.fill(E(0, -13, 39, 16), MINT[1])
    coals(s, TYRE_BED, False)


def tyre_fire(s):
    coals(s, TYRE_BED, True)
    flames(s, [(-30, -12), (30, -12)], 20)


def grilling_chicken(s, raw):
    drumstick(s, 0, -27, 1, -10, raw=raw)
    drumstick(s, 2, -13, 1, -4, raw=raw)


def chicken_basket(s):
    rim = E(0, -2, 51, 21)
    s.ground(3, 20, 46, 7)
    s.both(hull(rim, E(0, 10, 42, 15)), s.side(*MINT), OUT, 2.6)
    s.both(rim, MINT[0], OUT, 1.6)
    gingham(s, rim.grow(-4), MINT[2], step=13)


def plated_chicken(s):
    drumstick(s, -4, -19, 1.05, -28)
    drumstick(s, 2, -5, 1.05, -14)


def plated_chutney(s):
    dip_cup(s, 26, 4, 1.2, sauce=MANGO_CHUTNEY, cup=PAL["blue"], specks="#ffe08a")


def plated_fries(s):
    carton(s, -27, -4, 0.62, -12, inside=lambda: fries(s, 0, 4, 1.1))


def chicken_cooler(s):
    tray(s, inside=lambda: [drumstick(s, x, y, 1, -12, raw=True) for x, y in ((-4, -8), (4, 9))], palette=MINT, ice=True)


def chutney_bowl(s):
    bowl(s, inside=lambda: (filling(s, MANGO_CHUTNEY), dots(s, scatter(E(0, -4, 28, 8), 10, 1, 6), 1.6, "#ffe08a"), spoon(s, 12, -6, 28, -32, STEEL)), palette=PAL["blue"], band="#fffaf0")


def fries_cartons(s):
    s.ground(3, 33, 42, 6)
    for x, y in ((18, 2), (-16, 7)):
        carton(s, x, y, 1, x / 4, inside=lambda: fries(s, 0, 4, 1.1))


# ---------------------------------------------------------------- Cinnamon buns

JUKEBOX_WINDOW = B((-31, 18, 0), (-31, -12), (-20, -28), (0, -33), (20, -28), (31, -12), (31, 18, 0))


@placed
def cinnamon_bun(s, raw=False):
    palette = DOUGH if raw else BUN
    slab(s, W(0, -8, 25, 15, 0.03), 11, palette, w=2)
    whirl = [(x * (0.1 + i * 0.052), -8 + y * (0.1 + i * 0.052)) for i, (x, y) in enumerate(arc(0, 0, 23, 13.5, 0, 810, 17))]
    s.pen(whirl, "#b8804a" if raw else "#7a3412", 2.8)
    if not raw:
        solid(s, B((4, -21), (18, -17), (25, -8), (23, 4), (18, 0), (14, 11), (9, 2), (11, -8)), CREAM, 1.1)


def jukebox(s):
    s.ground(3, 41, 52, 6)
    solid(s, (JUKEBOX_WINDOW.grow(18) & R(-60, -60, 120, 80)) | R(-49, 10, 98, 31, 4), PAL["caramel"], 2.8)
    s.line(JUKEBOX_WINDOW.grow(9) & R(-60, -60, 120, 82), CHERRY[2], 7)
    s.both(JUKEBOX_WINDOW, s.down("#241412", "#4f2c20"), STEEL[1], 2.6)
    solid(s, R(-51, 20, 102, 10, 4), STEEL, 2)
    for x, colour in zip(range(-30, 31, 15), (CHERRY, CUSTARD, MINT, VIOLET, CHERRY)):
        s.both(R(x - 5, 32, 10, 6, 2), colour[1], OUT, 1.2)


def jukebox_lights(s):
    s.line(JUKEBOX_WINDOW.grow(9) & R(-60, -60, 120, 76), "#ff8ac8", 5)
    s.fill(JUKEBOX_WINDOW.grow(-1.4), s.rad("#ffd060", "#f0701f", "#8c2412", a=(0.5, 0.9, 0.9)))


def baking_bun(s, raw):
    cinnamon_bun(s, 0, 0, 1, raw=raw)


def record_plate(s):
    s.ground(2, 12, 36, 10)
    slab(s, E(0, 2, 39, 17), 3, TYRE, w=2.2)
    for r in (32, 25):
        s.line(E(0, 2, r, r * 0.43), "#b8b4d0", 0.9, 0.7)
    s.fill(E(0, 2, 15, 6.4), CUSTARD[1])
    s.fill(E(0, 2, 2, 1), OUT)


def plated_bun(s):
    cinnamon_bun(s, 0, -5, 1.1)


def dough_board(s):
    board(s, 0, 14)
    for x, y in ((0, -2), (-22, 14), (22, 14)):
        cinnamon_bun(s, x, y, 0.78, raw=True)


# ---------------------------------------------------------------- The kitchen

MEATLOAF = Part("meatloaf", ["MeatStorage", "MeatFry1"], plated_loaf)
AUBERGINES = Side("aubergine", ["BringleStorage", "BringleFry1", "Plate1"], plated_aubergine, 2)
MAYO = Side("mayonnaise", ["MayoStall"], plated_mayo, 1, layer("mayo_swirl", dollop))
CHICKEN = Part("drumsticks", ["ChickenStorage", "ChickenGrillOne"], plated_chicken)
CHUTNEY = Side("hot_chutney", ["ChutneyStall"], plated_chutney, 1)
FRIES = Side("fries", ["FriesStall"], plated_fries, 1)
CINNAMON_BUN = Part("cinnamon_bun", ["BunStorage", "BunMaking"], plated_bun)

K = 0.88
Y = STOVE_Y + 6
GRIDDLES, GRILLS = row(57, 98, Y), row(585, 98, Y)


def named(names, places, **more):
    return [dict(name=name, at=place, **more) for name, place in zip(names, places)]


write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=33,
    name="Starlight Drive-In",
    stations=[
        stoves("meatloaf", "0", "bonnet_griddle", "", GRIDDLES, cooking(car_griddle, headlights, frying_loaf), "EngineSizzle", K)
        | dict(slots=named(("MeatFry1", "MeatFry2", "MeatFry3"), GRIDDLES))
        | served_on("meatloaf_plate", row(57, 98, 492), two_toppings([loaf_plate], MEATLOAF, AUBERGINES, MAYO), K),
        stoves("aubergine", "aubergine", "flying_saucer", "BringleFry1", row(369, 100, Y, 2), cooking(saucer_fryer, saucer_lights, frying_aubergine), "SaucerHum", K, holds=True)
        | dict(plate_item="hubcap", plates=named(("Plate1", "Plate2", "Plate3"), row(349, 70, 492), reach=(68, 62)))
        | dict(plate_looks=dict(Idle=[hubcap], ItemInPlate=[hubcap, waiting_aubergine]), plate_cover=[]),
        stoves("chicken", "2", "whitewall_grill", "", GRILLS, cooking(tyre_grill, tyre_fire, grilling_chicken), "MumbaiEggFry1", K)
        | dict(slots=named(("ChickenGrillOne", "ChickenGrillTwo", "ChickenGrillThree"), GRILLS))
        | served_on("chicken_basket", row(585, 98, 492), two_toppings([chicken_basket], CHICKEN, CHUTNEY, FRIES), K),
        stoves("buns", "1", "jukebox_oven", "BunMaking", row(926, 112, Y, 2), cooking(jukebox, jukebox_lights, baking_bun, embers=(0, -6)), "JukeboxCoin", K)
        | dict(plate_item="record_plate", plates=plates(row(898, 86, 482), (80, 56)), plate_cover=[])
        | dict(plate_looks=dict(Idle=[record_plate], ItemInPlate=[record_plate, plated_bun])),
    ],
    things=[
        stalls("meatloaf", [[94, 564]], (MEATLOAF, meat_tin), k=K)[0] | dict(looks={"Idle or PlateClick": sized([meat_tin], K)}, moves="tin_moves"),
        *stalls("meatloaf", [[218, 566]], (MAYO, mayo_jar), k=K),
        *stalls("aubergine", [[419, 564]], (AUBERGINES, aubergine_crate), k=K),
        *stalls("chicken", row(585, 98, 564), (CHICKEN, chicken_cooler), (CHUTNEY, chutney_bowl), (FRIES, fries_cartons), k=K),
        *stalls("buns", [[944, 560]], (CINNAMON_BUN, dough_board), k=K),
        dustbin(),
    ],
    locked=cloths(CHERRY[1], K),
    dishes=[
        dish("0", "Meatloaf", MEATLOAF),
        dish("1", "Cinnamon Bun", CINNAMON_BUN),
        dish("02", "Meatloaf with Mayonnaise", MEATLOAF, MAYO),
        dish("2", "Drumsticks", CHICKEN),
        dish("22", "Chicken and Fries", CHICKEN, FRIES),
        dish("01", "Meatloaf from Outer Space", MEATLOAF, AUBERGINES),
        dish("21", "Hot Rod Chicken", CHICKEN, CHUTNEY),
        dish("03", "Double Feature", MEATLOAF, AUBERGINES, MAYO),
        dish("23", "Blockbuster Basket", CHICKEN, CHUTNEY, FRIES),
    ],
)
