"""Samovar House: a table of black lacquer and golden towels, in a log house whose carved windows look out on
birches and sunflowers. Solyanka simmers on whitewashed stoves, and fish fries on top of samovars."""

from art import *
from art.foods.diner import *
from art.foods.fruit import *
from art.foods.greens import *
from art.foods.larder import dice, olive
from art.foods.morsels import dollop
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.ware.pans import *

LOG = ("#f4c880", "#dca058", "#a86c34")
SCARLET = ("#ff7860", "#e03024", "#a01818")
LACQUER = ("#6c545c", "#40303a", "#281c24")
COBALT = ("#88b4f8", "#3464cc", "#203c90")
LIME_WASH = ("#ffffff", "#f8f4ec", "#d4ccc8")
GILT = PAL["gold"]
SOUP = ("#ff9440", "#e8501c", "#b82c14", "#781808")
THIN_SOUP = ("#f8f0d8", "#ecdcb0", "#d4c090", "#988050")
HAM = ("#ffc8bc", "#f49088", "#d06060", "#883034")
RYE = ("#a87048", "#744424", "#502c14", "#301808")
SOUR_CREAM = ("#ffffff", "#fffef8", "#ece4d4", "#a08868")
SEARED_SALMON = ("#ffb070", "#fc7434", "#dc4818", "#70280c")
RAW_SALMON = ("#ffd0d0", "#ffa0a4", "#ec7484", "#a04050")

# ---------------------------------------------------------------- The place


@placed
def sunflower(s):
    s.pen("M0 0q-4 30 0 70", "#58a040", 3.4)
    s.fill(star(0, 0, 19, 11, 12), "#ffcc28")
    dots(s, [(0, 0)], 8, "#84502c")


def window(s, x, half):
    pane = R(x - half, 128, 2 * half, 150)
    gable = rr([(x - half - 30, 122), (x, 82), (x + half + 30, 122)], 3)
    s.fill(pane.grow(16) | gable | many([E(u, 296, 9) for u in range(x - half - 8, x + half + 12, 18)]), "#fffaf0")
    s.fill(gable.grow(-8), "#68a8dc")
    s.fill(star(x, 106, 9, 4, 8), "#fffaf0")
    dots(s, [(x + side * (half + 8), y) for side in (-1, 1) for y in range(136, 280, 16)], 3, "#68a8dc")
    s.fill(pane, s.down("#88d0f8", "#e4f8ff", "#c4e478", "#84c450", at=(0, 0.55, 0.56, 1)))
    for u in range(x - half + 18, x + half, 52):
        s.pen(f"M{u} 244q4-50 0-100", "#fff", 7)
        s.pen("".join(f"M{u - 1 + y % 3} {y}h3" for y in range(172, 240, 13)), "#585860", 2)
        s.fill(lobes(u, 144, 30, 24, 9, 9, u) & pane, "#98d060")
    for i, u in enumerate(range(x - half + 34, x + half - 14, 44)):
        with s.moved(u, 240 + i % 2 * 8, 0.5):
            sunflower(s, 0, -8, 1.1)
    s.pen(f"M{x} 128V278M{x - half} 178h{2 * half}", "#fffaf0", 5)
    for side in (-1, 1):
        shutter = R(x + side * (half + 36) - 18, 128, 36, 150, 3)
        s.fill(shutter, "#58a0d8")
        for y in (164, 240):
            s.fill(star(x + side * (half + 36), y, 13, 7, 4), "#fffaf0")


@placed
def nesting_doll(s, dress):
    s.fill((E(0, -24, 21, 25) | E(0, -54, 15, 16)).soft(3), s.side(lit(dress), dress, dim(dress, 0.15)))
    s.fill(E(0, -20, 13, 16), "#fff4d8")
    s.fill(lobes(0, -20, 8, 8, 4, 6), "#f05860")
    s.fill(E(0, -53, 10), "#ffe4c8")
    s.fill("M-10-55q10-18 20 0q-8-2-10-6q-2 4-10 6z", "#b87030")
    dots(s, [(-4, -53), (4, -53)], 1.3, OUT)
    dots(s, [(-6, -49), (6, -49), (0, -47)], 1.8, "#f88080")


@placed
def great_samovar(s):
    brass = s.side("#f8dc88", "#fff4c0", "#e8b048", "#b87c28")
    s.pen("M-46-112q-30-6-26 18t26 14M46-112q30-6 26 18t-26 14", "#c89038", 6)
    s.fill(B((-30, -140, 0), (30, -140, 0), (54, -108), (44, -58), (14, -32, 0), (14, -20, 0), (40, 0, 0), (-40, 0, 0), (-14, -20, 0), (-14, -32, 0), (-44, -58), (-54, -108)), brass)
    s.pen("M-50-116q50 14 100 0M-44-62q44 14 88 0", "#b87c28", 3.4)
    s.fill(R(-21, -146, 42, 9, 2), "#c89038")
    s.pen("M-36-60h-22q-8 0-8 12M-54-60v-12", "#a86c24", 7)
    s.line(E(-54, -78, 6), "#d84840", 4)
    s.pen("M-66-42v18", "#c86828", 3)
    s.fill(B((-78, -22, 0), (-54, -22, 0), (-59, -2), (-73, -2)), "#f8f8ff")
    s.pen("M14-164q20-8 14 10M-16-156l-14-12", "#f8f8ff", 5)
    s.fill(E(0, -157, 21, 17) | E(0, -176, 4), "#f8f8ff")
    s.fill(lobes(0, -157, 9, 8, 4, 6), "#5880d8")
    for x, y in arc(0, -112, 44, 30, 20, 160, 7):
        s.line(E(x, y, 7), "#c8782c", 5)
    wisps(s, [(-34, -174)])


@placed
def cat(s):
    s.fill(E(0, -13, 32, 15) | E(-27, -16, 14, 12) | P("M-39-22l1-13l9 8zM-26-27l9-8l2 14z"), "#9090a0")
    s.pen("M28-8q12 14 2 32", "#9090a0", 7)
    s.pen("M-4-26v9M7-26v9M17-23v8M-35-16q3 3 5 0M-25-16q3 3 5 0", "#585868", 2.2)


def cottage(s):
    for y in range(0, 345, 32):
        s.fill(R(0, y, 1280, 33), s.down(LOG[0], LOG[1], LOG[2], at=(0, 0.65, 1)))
    flecks(s, scatter(R(0, 80, 1280, 250), 50, 1, 40), 46, LOG[2], 1.4, 0.4, turn=0)
    window(s, 320, 62)
    window(s, 920, 62)
    rug = R(520, 96, 220, 210, 4)
    s.fill(rug, "#34589c")
    s.line(rug.grow(-10), "#d84840", 9)
    s.fill(star(630, 200, 92, 62, 8), "#4874bc")
    dots(s, [(x, y) for x in (530, 730) for y in range(112, 300, 16)], 2.2, "#ffe090")
    s.fill(R(500, 300, 260, 45), "#fffaf0")
    s.fill("".join(f"M{x} 316l8-8l8 8l-8 8z" for x in range(504, 750, 18)), "#e04838")
    great_samovar(s, 630, 302, 1.12)
    for x in (532, 728):
        s.fill(E(x, 300, 20, 4) | B((x - 13, 280, 0), (x + 13, 280, 0), (x + 7, 299), (x - 7, 299)), "#5880d8")
    for y in (182, 280):
        s.pen(f"M1062 {y}H1280", "#84502c", 8)
    for x, k, dress in ((1176, 1.1, "#e84038"), (1132, 0.82, "#4878d8"), (1100, 0.6, "#48a858"), (1076, 0.42, "#f0a828")):
        nesting_doll(s, x, 276, k, dress=dress)
    cat(s, 1124, 178, 1.1)
    with s.moved(470, 210, 0.95, 6):
        s.pen("M0-84V0", "#84502c", 7)
        s.both("M0-24L32 36H-32z", "#f8dc98", "#a86030", 3)
        dots(s, [(0, 12)], 6, "#84502c")


def backdrop(s):
    cottage(s)
    s.fill(R(0, 0, 1280, 345), "#f8e8cc", 0.36)  # the guests stand out


def berry_spray(s, x, y, k, turn):
    with s.moved(x, y, k, turn):
        s.pen("M-60 10Q-30-24 0 0T50-4q6-14-8-14M-30-8q-8-16-22-12", "#e8b038", 2.4, 0.55)
        s.fill("M-8-4q-4-22 16-26q4 18-16 26zM22 10q2 20 24 18q-2-18-24-18z", "#e8b038", 0.5)
        dots(s, [(-34, 10), (-24, 14), (-32, 20), (-22, 4)], 4.6, "#e03024", 0.7)


def counter(s):
    s.fill(R(0, 24, 1280, 286), s.down("#7c5862", "#9c7880"))
    for i, (x, y) in enumerate(scatter(R(0, 84, 1280, 164), 18, 2, 100)):
        berry_spray(s, x, y, 0.95, i * 67)
    for left, right in ((16, 500), (530, 1022)):
        towel = mat(left, right, 122, 276)
        s.both(towel, s.down("#e8bc64", "#f8dc98"), SCARLET[1], 4)
        s.line(towel.grow(-7), SCARLET[1], 1.4, 0.7)
        for x in (left + 92, right + 52):
            s.fill("".join(f"M{x} {y}l7 9l-7 9l-7-9z" for y in range(136, 260, 22)), SCARLET[1], 0.85)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), SCARLET[2])
        s.pen(f"M0 {top + 10}q10-10 20 0" + "t20 0" * 63, GILT[1], 2)
        dots(s, [(x + 10, top + (14 if x % 40 == 0 else 6)) for x in range(0, 1280, 20)], 2.2, GILT[0])
    edges(s, SCARLET, GILT)


def awning(s):
    s.both(many([R(-10, -10, 1300, 66)] + [E(x, 54, 20, 16) for x in range(0, 1300, 40)]), s.down("#f0e4d0", "#fffaf0"), OUT, 2.4)
    s.fill("".join(f"M{x - 14} 30l14-14l14 14l-14 14z" for x in range(0, 1300, 40)), SCARLET[1])
    s.pen("".join(f"M{x - 4} 26l8 8m0-8l-8 8" for x in range(0, 1300, 40)), "#fffaf0", 2.2)
    s.pen("M0 10H1280M0 50H1280", SCARLET[1], 2.4)
    dots(s, [(x, 60) for x in range(0, 1300, 40)], 3, SCARLET[1])
    for x in range(140, 1280, 200):
        s.pen(f"M{x} 62v16", OUT, 1.6)
        solid(s, E(x, 84, 13) - E(x, 84, 5), BAKED, 1.8)


def card(s):
    card_view(s, cottage, 470, 16, 0.72)
    card_stall(s, LACQUER, LOG, SCARLET, lambda shape: berry_spray(s, 118, 194, 0.8, 0))
    strand(s, [(22, 76), (115, 26, 0), (208, 76)], (*COBALT, OUT), 16, 2.6)
    dots(s, [(115 + i * 15, 27 + abs(i) * 8) for i in range(-6, 7)], 3, "#fff")
    with s.moved(115, 140, 1.1):
        for paint in (soup_bowl, *stacked(SOLYANKA, BREAD, CREAM)):
            paint(s)


def blue_flower(s, x, y, k=1):
    with s.moved(x, y, k):
        s.fill(lobes(0, 0, 7, 7, 3.6, 6) | E(-12, 3, 6, 2.6, -24) | E(12, 3, 6, 2.6, 24), COBALT[1])
        dots(s, [(0, 0)], 2.2, "#fff")


# ---------------------------------------------------------------- Solyanka

HEARTH = P("M-17 38V28Q-17 16 0 16T17 28V38z")


def white_stove(s):
    s.ground(3, 42, 54, 6)
    solid(s, R(26, -52, 20, 44, 2) | R(23, -54, 26, 8, 2), LIME_WASH, 2.4)
    solid(s, rr([(-44, -20), (44, -20), (52, 4), (52, 41), (-52, 41), (-52, 4)], 6), LIME_WASH, 2.8)
    s.pen("M-50 8H50", COBALT[1], 3)
    for x in (-34, 34):
        blue_flower(s, x, 25, 0.75)
    s.both(HEARTH, "#301c1c", OUT, 2)


def hearth_fire(s):
    s.fill(HEARTH, "#c83818")
    flames(s, [(-8, 37), (8, 37), (0, 38)], 17)


def iron_pot(s):
    solid(s, B((-34, -28, 0), (34, -28, 0), (41, -14), (26, 4), (-26, 4), (-41, -14)), PAL["iron"], 2.6)
    s.both(E(0, -29, 37, 14), PAL["iron"][0], OUT, 2.4)
    s.fill(E(0, -29, 32, 10.5), "#30303c")


def stove_shut(s):
    iron_pot(s)
    wooden_lid(s, 0, -27, 0.86)
    lock(s, 0, -8, 0.8)


def soup(s, y, rx, ry, raw=False):
    pool = E(0, y, rx, ry)
    s.both(pool, s.rad(*(THIN_SOUP if raw else SOUP)[:3]), SOUP[3], 1)
    for u, v in ((-0.6, -0.1), (0.15, -0.5), (0.55, 0.2), (-0.15, 0.4)):
        dice(s, u * rx, y + v * ry, 0.75, u * 60, palette=HAM)
    if not raw:
        for u, v in ((-0.28, -0.45), (0.2, 0.35), (0.62, -0.35)):
            olive(s, u * rx, y + v * ry, 0.55)
        flecks(s, scatter(pool.grow(-2), 9, 1, 6), 3, "#58b838", 1.7)


def simmering(s, raw):
    soup(s, -29, 32, 10.5, raw)


def soup_bowl(s):
    def hollow():
        s.fill(E(0, -4, 41, 13), s.down("#c4d4ec", "#fff"))

    bowl(s, 0, -2, 0.95, palette=("#fff", "#f0f4fc", "#b8c8e8"), pattern=lambda wall: blue_flower(s, 0, 21, 1.1), half=46, inside=hollow)


def plated_soup(s):
    soup_bowl(s)
    soup(s, -6, 39, 12.5)


@placed
def rye_slice(s):
    shape = B((-15, 14, 0), (-18, -6), (0, -17), (18, -6), (15, 14, 0)).soft(2)
    solid(s, shape, RYE, 1.7, gloss=0)
    s.fill(shape.grow(-3), s.lin("#d0a070", "#a87448"))
    flecks(s, scatter(shape.grow(-5), 8, 1, 5), 2, RYE[2], 1.4)


def plated_bread(s):
    rye_slice(s, 38, 2, 0.95, 18)
    rye_slice(s, 28, 14, 0.95, 4)


def plated_cream(s):
    dollop(s, -6, -13, 1.2, palette=SOUR_CREAM)
    sprig(s, -4, -22, 0.7, -50)


def ham_board(s):
    board(s, 0, 14, half=52)
    solid(s, tube([(-30, -4), (4, -12), (26, -8)], 24), HAM, 1.8, lambda: s.pen("M-18-18l3 22M0-22v21M16-21l-2 22", "#fff0d8", 1.6))
    for x, y in ((-28, 16), (-12, 20), (-18, 9)):
        dice(s, x, y, 1, x, palette=HAM)
    cucumber(s, 18, 12, 0.6, -12)
    for x, y in ((12, 24), (26, 23)):
        olive(s, x, y, 0.8)


def bread_basket(s):
    basket(s, inside=lambda: [rye_slice(s, x, y, 1.15, x * 0.7) for x, y in ((0, -20), (-19, -10), (19, -9), (0, -4))])


def crock(s):
    bowl(s, inside=lambda: (filling(s, SOUR_CREAM), dollop(s, -4, -11, 1.5, palette=SOUR_CREAM)), palette=CLAY, band=SCARLET[2], belly=1.04)


def resting_spoon(s):
    spoon(s, 18, -10, 36, -36, GILT)


def lifted_spoon(s):
    spoon(s, 6, -40, 40, -50, GILT)
    dollop(s, 0, -44, 0.75, palette=SOUR_CREAM)


# ---------------------------------------------------------------- Fish


def samovar(s):
    s.ground(3, 45, 32, 5)
    for side in (-1, 1):
        strand(s, [(side * 34, 4), (side * 50, 4), (side * 48, 18), (side * 30, 20)], (*BRASS, OUT), 3.6, 1.8)
    solid(s, B((-10, 30, 0), (10, 30, 0), (27, 45, 0), (-27, 45, 0)).soft(2), BRASS, 2.4, gloss=0)
    belly = B((-28, -16, 0), (28, -16, 0), (39, 6), (22, 30), (0, 36), (-22, 30), (-39, 6))
    solid(s, belly, BRASS, 2.8, lambda: s.pen("M-22 4q0 18 10 28M22 4q0 18-10 28", BRASS[2], 1.6))
    strand(s, [(0, 16), (0, 28), (-6, 31)], (*COPPER, OUT), 4, 1.5)
    solid(s, E(0, 15, 7, 4), SCARLET, 1.5, gloss=0)


def samovar_fire(s):
    flames(s, [(-45, -12), (-35, -3), (35, -3), (45, -12)], 22)


def fish_pan(s):
    frying_pan(s, 0, -25, palette=COBALT, rx=45, ry=19)


@placed
def salmon_steak(s, raw=False):
    top = B((-30, -8), (-10, -17), (18, -17), (35, -11, 0), (8, -3, 0), (35, 8, 0), (14, 13), (-12, 11), (-29, 3)).soft(1.5)

    def flakes():
        s.pen("".join(f"M{x} -12q-9 9 0 19" for x in (-16, -6, 4)), "#fff0e0", 2, 0.95)
        if not raw:
            s.fill(stripes(top.grow(-2), 12, 3.4, 50), SEARED_SALMON[3], 0.75)

    slab(s, top, 5, RAW_SALMON if raw else SEARED_SALMON, STEEL if raw else RYE, 1.7, flakes)


def frying_salmon(s, raw):
    salmon_steak(s, 0, -26, 0.98, raw=raw)


def plated_salmon(s):
    salmon_steak(s, 0, -9, 1.1, -4)


def plated_asparagus(s):
    asparagus(s, -8, 8, 1, 8)


def plated_lemon(s):
    citrus_slice(s, 30, -6, 1.05)
    citrus_slice(s, 16, -21, 1)


def salmon_tray(s):
    tray(s, inside=lambda: [salmon_steak(s, x, y, 0.85, raw=True) for x, y in ((9, -10), (-7, 5))], palette=COBALT, ice=True)


def china_bowl(s, inside):
    bowl(s, inside=inside, palette=LIME_WASH, pattern=lambda wall: blue_flower(s, 0, 21))


def asparagus_bowl(s):
    china_bowl(s, lambda: [asparagus(s, x, -14, 0.9, x * 1.6 - 88) for x in (-17, 17, 0)])


def lemon_bowl(s):
    china_bowl(s, lambda: [lemon(s, x, y, 1, x) for x, y in ((0, -22), (-19, -10), (20, -11))] + [citrus_slice(s, 0, -5, 1.1)])


# ---------------------------------------------------------------- The kitchen

SOLYANKA = Part("solyanka", ["SolyankaMachine", "SolyankaFry1"], plated_soup)
BREAD = Side("rye_bread", ["BreadStal"], plated_bread, 2)
CREAM = Part("sour_cream", ["CreamStall"], plated_cream, 1)
FISH = Part("salmon", ["FishStorage", "FishFry1"], plated_salmon)
SPEARS = Side("asparagus", ["AsparagusStall"], plated_asparagus, 1, layer("raised_asparagus", asparagus, rot=-35))
LEMONS = Side("lemon", ["LemonStall"], plated_lemon, 2)

K = 1.08
STOVES = row(108, 150, STOVE_Y)
fish_plate = layer("fish_plate", dinner_plate, rim=COBALT[1], pattern="#fff", half=56)
spoon_looks = dict(Idle=[crock, resting_spoon], CreamStallClick=[crock, lifted_spoon])

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=24,
    name="Samovar House",
    stations=[
        stoves("solyanka", "2", "white_stove", "SolyankaFry1", STOVES, cooking(white_stove, hearth_fire, simmering, iron_pot, embers=(0, -29)), "SolyankaSimmer", K, covered=True)
        | served_on("soup_bowl", row(108, 150, PLATE_Y - 4), two_toppings([soup_bowl], SOLYANKA, BREAD, CREAM)),
        stoves("fish", "0", "samovar_pan", "FishFry1", row(626, 150, STOVE_Y), cooking(samovar, samovar_fire, frying_salmon, fish_pan, embers=(0, -26)), "SamovarSizzle", K)
        | served_on("fish_plate", row(626, 150, PLATE_Y + 4), two_toppings([fish_plate], FISH, SPEARS, LEMONS), K),
    ],
    things=[
        *stalls("solyanka", row(108, 150, STALL_Y + 4, 2), (SOLYANKA, ham_board), (BREAD, bread_basket)),
        stall("solyanka", CREAM, crock, [408, STALL_Y + 4]) | dict(look=spoon_looks["Idle"], looks=spoon_looks, moves="cream_moves"),
        *stalls("fish", row(626, 150, STALL_Y + 4), (FISH, salmon_tray), (SPEARS, asparagus_bowl), (LEMONS, lemon_bowl)),
        *slot_covers("Oven", "solyanka", stove_shut, STOVES, K),
        dustbin(),
    ],
    locked=cloths(SCARLET[1], K),
    dishes=[
        dish("2", "Solyanka", SOLYANKA, tall=1.1),
        dish("0", "Salmon Steak", FISH),
        dish("22", "Solyanka with Sour Cream", SOLYANKA, CREAM, tall=1.1),
        dish("02", "Salmon with Lemon", FISH, LEMONS),
        dish("21", "Solyanka with Rye Bread", SOLYANKA, BREAD, tall=1.1),
        dish("01", "Salmon with Asparagus", FISH, SPEARS),
        dish("23", "Grandmother's Solyanka", SOLYANKA, BREAD, CREAM, tall=1.1),
        dish("03", "Merchant's Salmon", FISH, SPEARS, LEMONS),
    ],
)
