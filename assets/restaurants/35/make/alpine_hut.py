"""Alpine Hut: a table on a summer pasture, below the horn and the cable car. Bratwurst and schnitzel come from green tiled
stoves, potatoes from an iron one, and the strudel bakes in a little chalet."""

from art import *
from art.foods.fruit import *
from art.foods.larder import *
from art.foods.meat import *
from art.kitchen import *
from art.orders import *
from art.platings import *
from art.scenery import *
from art.scenery.undercloths import under
from art.ware.pans import *

GLAZE = ("#8fdca0", "#35a068", "#1c6844")
ALPINE_RED = ("#ff8272", "#dc3434", "#9c1c28")
LARCH = ("#f8dca8", "#e2b070", "#a8703a")
OLD_WOOD = ("#b9804c", "#8a5630", "#5f381e")
MUSTARD = ("#fff28a", "#f7c81e", "#d0920c", "#80540a")
BREADED = ("#ffcc68", "#e8902c", "#b85c18", "#6c340c")
LINGON = ("#ff7a8c", "#d81c44", "#92102e", "#5c0a1e")

# ---------------------------------------------------------------- The place


def peak(s, ridge, rock, snow_line, foot=330):
    shape = rr([(ridge[0][0], foot), *ridge, (ridge[-1][0], foot)], 2)
    x, y = min(ridge, key=lambda p: p[1])
    s.fill(shape, s.down(rock, mix(rock, "#cfeaf0", 0.6)))
    edge = [(u, snow_line + (14 if i % 2 else -8) + u % 11) for i, u in enumerate(range(ridge[0][0], ridge[-1][0], 19))]
    s.fill(shape & rr([(edge[0][0], 0), *edge, (edge[-1][0], 0)], 1), "#fff")
    s.fill(shape & rr([(x, y), (x + 12, y + 50), (x - 8, y + 84), (x + 40, 330), (x + 400, 330), (x + 400, y)], 1), "#3f5c9c", 0.26)


def firs(s, places, colour):
    s.fill("".join("M%sl11 20h-5l10 17h-6l9 15h-38l9-15h-6l10-17h-5z" % J(x, y - 52) for x, y in places), colour)


@placed
def cow(s):
    s.pen("M-22 0v-18M-12 0v-18M14 0v-18M23 0v-18M27-34q9 6 6 20", "#f4e6d4", 6)
    body = R(-29, -42, 58, 29, 13)
    s.fill(body, "#fffaf0")
    s.fill((W(10, -38, 13, 12, 0.2) | W(-16, -20, 10, 9, 0.2, seed=3)) & body, "#b4683a")
    s.pen("M-42-52l-3-7M-28-52l3-7", "#f0dcae", 3)
    s.fill(E(-35, -42, 11, 12) | E(-48, -48, 6, 3) | E(-22, -48, 6, 3), "#b4683a")
    s.fill(E(-36, -34, 10, 6.5), "#ffc4b8")
    dots(s, [(-40, -45), (-31, -45), (-39, -34), (-33, -34)], 1.4, "#4a2c1c")
    s.fill("M-37-27h7l2 10h-11z", "#f7c63c")


@placed
def chalet(s):
    s.fill(R(-66, -40, 132, 40), "#fff8ea")
    gable = rr([(-66, -40), (-66, -78), (0, -112), (66, -78), (66, -40)], 1)
    s.fill(gable, "#b9804c")
    s.fill(stripes(gable, 8, 1.4, 90), "#8a5630")
    s.pen("M-86-70L0-116L86-70", "#6f4630", 11)
    for x, y in ((-42, -30), (26, -30), (-30, -80), (14, -80)):
        s.fill(R(x - 7, y, 30, 17), "#3f9c68")
        s.fill(R(x, y, 16, 17), "#d8f0fa")
    s.pen("M-72-58h144M-72-42h144" + "".join(f"M{x}-58v16" for x in range(-70, 72, 10)), "#7a4c2c", 3.4)
    dots(s, [(x, -61 + x % 3) for x in range(-68, 70, 7)], 4, "#ee4a54")
    s.fill(R(-10, -28, 20, 28, 3), "#8a5630")


def backdrop(s):
    sky(s, "#2a86e0", "#6cbcf4", "#d8f2fa", down_to=270)
    for x, y, k in ((330, 140, 0.8), (900, 128, 0.7), (1130, 170, 1)):
        cloud(s, x, y, k, seed=x)
    peak(s, [(-20, 220), (110, 130), (170, 164), (250, 112), (350, 196), (410, 172), (520, 260)], "#8ea4d0", 166)
    peak(s, [(740, 260), (850, 168), (900, 186), (990, 122), (1080, 190), (1170, 146), (1300, 220)], "#8ea4d0", 174)
    peak(s, [(420, 280), (540, 204), (596, 132), (640, 84), (664, 94), (684, 160), (740, 204), (860, 280)], "#7488bc", 168)
    hills(s, (226, 240, 268, 274, 262, 232, 214), "#6cb874", "#a4d88c")
    firs(s, [(x, 266 + x % 17) for x in (*range(70, 330, 23), *range(850, 1010, 21))], "#3c8c68")
    s.fill(E(630, 288, 190, 17), s.down("#58d0dc", "#a8f0ec"))
    s.pen("M560 283h50m30 7h70m-190 1h40", "#fff", 2, 0.7)
    s.pen("M60 214L760 60", "#54648c", 2)
    for x, y in ((232, 176), (470, 124)):
        s.pen(f"M{x} {y}v14", "#54648c", 3)
        s.fill(R(x - 17, y + 12, 34, 28, 7), "#e8484a")
        s.fill(R(x - 13, y + 17, 11, 10, 2) | R(x + 2, y + 17, 11, 10, 2), "#e0f6ff")
    near = hills(s, (280, 292, 306, 310, 302, 286, 272), "#a8e060", "#62b844")
    chalet(s, 1112, 304, 1.05)
    meadow(s, near & R(0, 304, 1280, 28), "#4c9c38", ("#fff", "#ffe04a", "#5c7cf0"), 90)
    cow(s, 216, 324, 1, flip=True)
    cow(s, 742, 318, 0.66)
    cow(s, 470, 314, 0.5, flip=True)


@placed
def heart(s, colour):
    s.fill("M0 7C-14-2-6-11 0-4C6-11 14-2 0 7z", colour)


@placed
def edelweiss(s):
    s.fill(star(0, 0, 9, 3.6, 8).soft(0.8), "#fff")
    dots(s, [(0, 0)], 2.4, "#ffd23e")


def counter(s):
    planks(s, LARCH, seed=7)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), ALPINE_RED[1])
        for x in range(16, 1280, 56):
            heart(s, x, top + 11, 0.9, colour="#fff4dc")
            edelweiss(s, x + 28, top + 10, 0.85)
    edges(s, OLD_WOOD)


def felt_mat(s, felt):
    s.both(felt, s.down("#b0d08c", "#cce4a8"), "#7ca458", 2)
    s.add(f'<path d="{felt.grow(-6).path()}" fill="none" stroke="#fff8e0" stroke-width="2" stroke-dasharray="7 6"/>')


@placed
def cowbell(s):
    s.both(R(-4, -22, 8, 26), ALPINE_RED[1], OUT, 2)
    s.both(E(0, 31, 4), IRON[1], OUT, 2)
    solid(s, B((-8, 2, 0), (8, 2, 0), (15, 14), (12, 29, 0), (-12, 29, 0), (-15, 14)).soft(2), BRASS, 2.4)


def eaves(s, left, right, top, bottom):
    for x in range(left, right, 26):
        s.both(f"M{x} {top}V{bottom}l13 12l13-12V{top}z", s.down(OLD_WOOD[1], OLD_WOOD[0]), OUT, 2.2)
        heart(s, x + 13, bottom - 4, 0.6, colour=OUT)


def awning(s):
    for x in range(250, 1280, 260):
        cowbell(s, x, 62, 0.95, x % 3 * 5 - 5)
    eaves(s, 0, 1280, -4, 50)
    for x in range(120, 1280, 260):
        piece(s, lobes(x, 62, 44, 15, 9, 11, x), HERB, 2)
        for u, v in ((-28, 62), (-10, 68), (8, 58), (27, 66)):
            piece(s, lobes(x + u, v, 9, 9, 4.5, 5, u), LINGON, 1.4)


def card(s):
    card_view(s, backdrop, 480, 30, 0.7)
    s.fill(R(0, 200, 230, 30), "#7cc84c")
    card_stall(s, ALPINE_RED, OLD_WOOD, LARCH, lambda front: [edelweiss(s, x, 195, 1.3) for x in (70, 115, 160)])
    eaves(s, 24, 206, 46, 66)
    with s.moved(88, 153, 0.95):
        for paint in (pewter_plate, *stacked(SCHNITZEL, BERRIES, FRIES)):
            paint(s)
    strudel(s, 168, 150, 0.9)


# ---------------------------------------------------------------- Stoves


def glazed_tiles(s, left, top, count, size):
    for x in range(left, left + count * size, size):
        s.both(R(x + 1, top, size - 2, size - 2, 3), s.lin(*GLAZE), GLAZE[2], 1)
        s.fill(E(x + size / 2, top + size / 2 - 1, size * 0.26), s.lin(GLAZE[2], GLAZE[0]))


def tiled_stove(s):
    feet(s, 36, 38, OLD_WOOD)
    solid(s, R(-47, 2, 94, 34, 6), GLAZE, 2.8, lambda: glazed_tiles(s, -44, 13, 4, 22), 0)
    slab(s, rr([(-42, -30), (42, -30), (51, 5), (-51, 5)], 7), 6, CHINA, w=2.8)


def iron_grate(s, lit_up=False):
    coals(s, rr([(-37, -26), (37, -26), (44, 1), (-44, 1)], 5), lit_up)


def wurst_stove(s):
    tiled_stove(s)
    iron_grate(s)


def wurst_fire(s):
    iron_grate(s, True)
    flames(s, [(-37, -8), (-30, -20), (32, -20), (38, -8)], 17)


def pan_fire(s):
    flames(s, arc(0, -8, 40, 11, 15, 165, 9), 14)


def bratwurst(s, raw):
    """Rolled up like a snail, on its skewer."""
    palette = SAUSAGE_RAW if raw else SAUSAGE
    coil = [((3 + i * 1.62) * math.cos(i * 0.75), -13 + (3 + i * 1.62) * 0.56 * math.sin(i * 0.75)) for i in range(19)]
    strand(s, [(-40, -4), (40, -24)], CANE, 2.6)
    solid(s, E(0, -10, 31, 18), (palette[2],) * 3 + (palette[3],), 1.6, gloss=0)
    strand(s, coil, palette, 8.4, 1.3)
    if not raw:
        s.fill(stripes(tube(coil, 7), 13, 2.4, 30), "#6a2408", 0.6)


def schnitzel(s, raw, y=-20):
    top = W(0, y, 36, 16, 0.12, 11, 5)

    def crumbs():
        dots(s, scatter(top.grow(-2), 26, 2, 4), 1.3, "#fff3c0" if raw else "#b8601a", 0.8)
        dots(s, scatter(top.grow(-2), 20, 7, 5), 1.1, "#fff6c8")

    slab(s, top, 5, ("#fff4e0", "#f7d8b4", "#e6ac90", "#9c6444") if raw else BREADED, w=2, inner=crumbs)


def plated_schnitzel(s):
    schnitzel(s, False, -11)
    citrus_slice(s, -4, -19, 0.85)
    herb_leaf(s, 2, -19, 0.6, -20)


def pewter_plate(s):
    dinner_plate(s, rim=ALPINE_RED[1], pattern="#fff", half=51)


@placed
def berry(s):
    piece(s, E(0, 0, 4.8), LINGON, 1)


def plated_berries(s):
    solid(s, W(-23, 7, 18, 9, 0.1), LINGON, 1.4)
    for x, y in ((-24, -3), (-31, 3), (-17, 1), (-24, 6), (-14, 8), (-32, 9)):
        berry(s, x, y)


def potato_oven(s):
    feet(s, 34, 42)
    solid(s, R(18, -62, 16, 34, 2), PAL["iron"], 2.6)
    solid(s, B((-40, -32, 0), (40, -32, 0), (48, 4), (42, 40, 0), (-42, 40, 0), (-48, 4)).soft(4), PAL["iron"], 3)
    solid(s, R(-47, -38, 94, 11, 5), BRASS, 2.4)
    s.both(R(-32, -17, 64, 44, 13), "#2b1a18", BRASS[1], 4)
    label(s, -16, -48, lambda s, x, y: roast_potato(s, x, y + 1, 0.8), 12)


def potatoes_roasting(s):
    s.fill(R(-29, -14, 58, 38, 11), s.rad("#ffd84a", "#e8501c", a=(0.5, 0.8, 0.8)))
    roast_potatoes(s, 0, 9, 1.1)


def skillet(s):
    frying_pan(s, 0, 0, 0.66, handle=ALPINE_RED)


@placed
def strudel(s, raw=False):
    roll = B((-26, 6, 0), (-25, -9), (-12, -19), (18, -22), (28, -12), (27, 2, 0), (0, 8)).soft(2)
    solid(s, roll, CREAM if raw else GOLDEN, 2, lambda: s.pen("M2-19l5 12M11-20l5 12M20-19l4 10", "#a85414", 2.2))
    s.both(E(-14, -4, 13, 12), "#ffe6a8", GOLDEN[3], 1.8)
    s.pen([(-14 + i * 0.8 * math.cos(i), -4 + i * 0.75 * math.sin(i)) for i in range(1, 13)], "#b4561c", 2.8)
    if not raw:
        dots(s, scatter(E(8, -17, 16, 4), 16, 2, 2.5), 1.2, "#fff")
        apple_half(s, 22, 5, 0.5, 20)


def chalet_oven(s):
    s.ground(3, 62, 108, 9)
    solid(s, R(46, -72, 22, 40, 2), CLAY, 2.6)
    wall = rr([(-96, 60), (-96, -22), (0, -62), (96, -22), (96, 60)], 4)
    solid(s, wall, PAL["white"], 3, lambda: glazed_tiles(s, -92, 36, 8, 23), 0)
    strand(s, [(-108, -18), (0, -64, 0), (108, -18)], OLD_WOOD, 13, 2.8)
    s.both(B((-72, 30, 0), (-68, -4), (0, -20), (68, -4), (72, 30, 0)), s.down("#241412", "#5a3222"), OUT, 3)
    apple(s, 0, -37, 0.62)


def strudel_baking(s):
    glow(s, 0, 14, 70, "#ff9a2c", 1, 26)
    for x in (-32, 32):
        strudel(s, x, 20, 0.9, raw=True)


def strudel_plate(s):
    dinner_plate(s, rim=GLAZE[1], half=38)


# ---------------------------------------------------------------- Stalls


def wurst_board(s):
    board(s, 0, 14, palette=OLD_WOOD)
    for x, y in ((-7, 22), (5, 9)):
        with s.moved(x, y, 0.9):
            bratwurst(s, True)


def cutlet_tray(s):
    tray(s, inside=lambda: [schnitzel(s, True, y) for y in (2, -8)], palette=COPPER)


def aubergine_crate(s):
    crate(s, inside=lambda: heaped(s, aubergine, 0.8), palette=LARCH, badge=lambda s, x, y: aubergine_slice(s, x, y - 1, 0.65))


def mustard_crock(s):
    def mustard():
        filling(s, MUSTARD, 32)
        spoon(s, 8, -6, 26, -34)

    bowl(s, inside=mustard, palette=PAL["grey"], band="#3f62b4", half=37, belly=1.08)


def berry_pail(s):
    tub(s, inside=lambda: mounded(s, berry, 6), palette=LARCH, hoop=ALPINE_RED, half=39)


def fries_basket(s):
    basket(s, inside=lambda: [fries(s, x, 6, 0.95, seed=x) for x in (-14, 14)])


# ---------------------------------------------------------------- The kitchen

WURST = Part("bratwurst", ["SausageStorage", "SausageFryerHolder"], layer("plated_wurst", bratwurst, False))
AUBERGINES = Side("aubergine", ["BringleStall"], layer("plated_aubergine", aubergine_slices, -26, 5, 0.9), 1)
DIP = Side("mustard", ["DipStall"], layer("plated_mustard", dip, 2, 10, 0.95, palette=MUSTARD, cup=PAL["blue"]), 3, above=True)
POTATOES = Side("roast_potatoes", ["PotatoOvenHolder", "PotatoPlateHolder1"], layer("plated_potatoes", roast_potatoes, 28, 2), 2)
SCHNITZEL = Part("schnitzel", ["shnitzelHolder", "ShnitzelFry"], plated_schnitzel)
BERRIES = Side("lingonberries", ["ChutanyStall"], plated_berries, 1)
FRIES = Side("fries", ["FriesStall"], layer("plated_fries", fries, 15, 14, 0.85, 42), 2)
STRUDEL = Part("apple_strudel", ["PastryOven"], layer("plated_strudel", strudel))

WURST_X, SCHNITZEL_X, STEP = 64, 522, 108

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=35,
    name="Alpine Hut",
    stations=[
        dict(
            name="sausage", kind="manual", raw_code="0", item="tiled_grill", plate_item="bratwurst_plate",
            sounds=dict(cook=["GujaratDabeliFry1"], plate=["Pick2"], topping1=["ExtraItemAdd"], topping2=["CreamAdd"], topping3=["Pick3"]),
            slots=slots("SausageFryerHolder", row(WURST_X, STEP, 402)),
            slot_looks=cooking(wurst_stove, wurst_fire, bratwurst),
            plates=plates(row(WURST_X, STEP, 488), reach=(102, 70)),
            plate_looks=pair_of_three([layer("wurst_plate", dinner_plate, rim=GLAZE[1], half=51)], WURST, AUBERGINES, DIP, POTATOES),
        ),
        dict(
            name="potatoes", kind="machine", raw_code="potatoes", item="potato_oven", holds=True, plate_cover=[],
            sounds=dict(making=["HutOven"], plate=["Pick1"]),
            slots=slots("PotatoOvenHolder", [[396, 410]]), reach=[96, 90], timer=[36, -40],
            slot_looks=dict(Idle=[potato_oven], MachineMaking=[potato_oven, potatoes_roasting]),
            plates=plates([[394, y] for y in (486, 529, 572)], reach=(88, 42), name="PotatoPlateHolder1"),
            plate_looks=dict(Idle=[skillet], ItemInPlate=[skillet, layer("held_potatoes", roast_potatoes, 0, -2, 1.05)]),
        ),
        dict(
            name="schnitzel", kind="manual", raw_code="1", item="schnitzel_pan", plate_item="schnitzel_plate",
            sounds=dict(cook=["SchnitzelFry"], plate=["Pick4"], topping1=["CreamAdd"], topping2=["ExtraItemAdd"]),
            slots=slots("ShnitzelFry", row(SCHNITZEL_X, STEP, 402)),
            slot_looks=cooking(tiled_stove, pan_fire, schnitzel, layer("pan", frying_pan, 0, -19, handle=ALPINE_RED, rx=46), embers=(0, -20)),
            plates=plates(row(SCHNITZEL_X, STEP, 488), reach=(102, 70)),
            plate_looks=two_toppings([pewter_plate], SCHNITZEL, BERRIES, FRIES),
        ),
        dict(
            name="strudel", kind="machine", raw_code="2", item="strudel_oven",
            sounds=dict(making=["HutOven"], plate=["Cowbell"]),
            slots=slots("PastryOven", [[926, 430]]), timer=[-78, -52],
            slot_looks=dict(Idle=[chalet_oven], MachineMaking=[chalet_oven, strudel_baking]),
            plates=plates(row(844, 80, 552), reach=(78, 70)),
            plate_looks=dict(Idle=[strudel_plate], ItemInPlate=[strudel_plate, STRUDEL.layer]),
            plate_cover=[layer("locked_saucer", plate_cover, 0, 0, 0.8, colour=ALPINE_RED[1])],
        ),
    ],
    things=[
        under("sausage", felt_mat, 6, 452),
        under("schnitzel", felt_mat, 464, 794),
        stall("sausage", WURST, wurst_board, [WURST_X, 564]),
        stall("sausage", AUBERGINES, aubergine_crate, [WURST_X + STEP, 564]),
        stall("sausage", DIP, mustard_crock, [WURST_X + 2 * STEP, 564]),
        stall("schnitzel", SCHNITZEL, cutlet_tray, [SCHNITZEL_X, 564]),
        stall("schnitzel", BERRIES, berry_pail, [SCHNITZEL_X + STEP, 564]),
        stall("schnitzel", FRIES, fries_basket, [SCHNITZEL_X + 2 * STEP, 564]),
        dustbin(),
    ],
    locked=dict(slot=[layer("locked_stove", stove_cover, 0, 0, 0.92, colour=ALPINE_RED[1])],
                plate=[layer("locked_plate", plate_cover, colour=ALPINE_RED[1])]),
    dishes=menu(
        ("0", "Bratwurst Snail", WURST),
        ("2", "Apple Strudel", STRUDEL),
        ("02", "Bratwurst with Mustard", WURST, DIP),
        ("1", "Schnitzel", SCHNITZEL),
        ("12", "Schnitzel with Fries", SCHNITZEL, FRIES),
        ("01", "Bratwurst with Potatoes", WURST, POTATOES),
        ("11", "Schnitzel with Lingonberries", SCHNITZEL, BERRIES),
        ("04", "Herdsman's Plate", WURST, DIP, POTATOES),
        ("03", "Bratwurst with Aubergine", WURST, AUBERGINES),
        ("13", "Summit Schnitzel", SCHNITZEL, BERRIES, FRIES),
        ("05", "South Slope Plate", WURST, AUBERGINES, DIP),
        ("06", "Hiker's Plate", WURST, AUBERGINES, POTATOES),
    ),
)
