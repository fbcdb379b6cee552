"""Railway Diner: the dining car of an express, whose own engine is seen through the windows, crossing a viaduct in autumn.
Frankies are toasted on trunks and sausages on coal wagons; soup comes from a water tower, buns from a station house and
chebureki from a little locomotive."""

from art import *
from art.foods.diner import *
from art.foods.greens import *
from art.foods.meat import *
from art.foods.morsels import berry, dollop
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under
from art.scenery.firs import fir_line
from art.ware.pans import *

LIVERY = ("#58b880", "#248054", "#145038")
MAHOGANY = ("#b05840", "#80342c", "#541e20")
LEATHER = ("#e8a060", "#bc6c34", "#84441c")
SIGNAL = ("#ff8068", "#e03830", "#a01c20")
WRAP = ("#ffe4a0", "#f4b85c", "#d08430", "#84501c")
DOUGH = ("#fffdf4", "#f8ecd4", "#e4d0a8", "#a08050")
FRIED_DOUGH = ("#ffdc80", "#f4a434", "#cc6c14", "#78380a")
BORSCHT = ("#f85878", "#c81c48", "#8c1038", "#580820")
SOUR_CREAM = ("#ffffff", "#fffef8", "#e4e4ec", "#88849c")

# ---------------------------------------------------------------- The place


@placed
def express(s):
    for x in (-250, -180, -110):
        s.fill(R(x, -27, 66, 23, 4), "#3c9068")
        s.pen("".join(f"M{x + u} -19h5" for u in range(8, 60, 14)), "#fff0b8", 6)
        dots(s, [(x + 12, -3), (x + 54, -3)], 4, "#484058")
    s.fill(R(-40, -36, 22, 30, 2) | R(-22, -26, 50, 20, 8) | P("M12-24l-3-16h13l-3 16zM26-10l12 10H24z"), "#484058")
    s.fill(R(-35, -31, 11, 10), "#fff0b8")
    dots(s, [(-28, -6), (-10, -6), (8, -6)], 7, "#e04838")
    for i in range(5):
        s.fill(lobes(8 - i * 30, -52 - i * 5, 11 + i * 3, 8 + i * 1.6, 6, 7, i), "#fff", 0.95 - i * 0.13)


@placed
def crags(s):
    """A saw-toothed ridge of pale rock, 460 wide and 130 high, standing on 0 0."""
    peaks = ((-140, -74), (-84, -108), (-22, -130), (52, -98), (104, -112), (164, -62))
    notches = ((-116, -62), (-58, -84), (24, -78), (72, -82), (140, -56), (230, 0))
    ridge = rr([(-230, 0), *(point for pair in zip(peaks, notches) for point in pair)], 1.5)
    s.fill(ridge, s.down("#f8dcc8", "#c4b4cc"))
    shades = [rr([(x, y - 2), (u, v - 2), (u + 26, 0), (x - 6, 0), (x + 8, y * 0.45), (x - 5, y * 0.7)], 0.5) for (x, y), (u, v) in zip(peaks, notches)]
    s.fill(many(shades) & ridge, "#7880b4", 0.6)
    snow_line = [(x, -88 + (10 if i % 2 else -4)) for i, x in enumerate(range(-120, 150, 13))]
    s.fill(rr([(-120, -140), *snow_line, (140, -140)], 0.5) & ridge, "#fff", 0.75)


def view(s):
    sky(s, "#58acec", "#c4e8fc", down_to=250)
    for x, y, k, flip in ((905, 244, 0.8, True), (190, 244, 0.78, True), (610, 244, 1, False), (1130, 244, 0.86, False)):
        crags(s, x, y, k, flip=flip)
    hills(s, (206, 196, 222, 212, 230, 226, 208, 220, 200), "#d8a860", "#b8805c")
    water(s, 240, "#70c0e8", "#3890d0")
    fir_line(s, 0, 430, 262, 40, "#e8a838")
    fir_line(s, 900, 1280, 264, 48, "#e07830", 2)
    arches = many([R(x + 8, 238, 36, 90, 18) for x in range(400, 920, 52)])
    s.fill(R(400, 224, 528, 90) - arches, s.down("#f4dcb8", "#d0a884"))
    s.pen("M400 225H928", "#a88068", 3)
    express(s, 730, 223, 0.95)
    fir_line(s, 0, 440, 300, 50, "#488860", 3)
    fir_line(s, 890, 1280, 300, 46, "#f0c040", 4)
    birds(s, [(1010, 140), (1036, 128), (1060, 144)], "#fff")


@placed
def table_lamp(s):
    glow(s, 0, -52, 60, "#ffd890", 0.7)
    s.pen("M0-40V-2M-13 0h26", "#e8b858", 5)
    s.fill("M-12-70h24l14 32h-52z", s.down("#ffc8b0", "#f88878"))
    s.pen("".join(f"M{x} -37v5" for x in range(-24, 25, 6)), "#ffe0a0", 2)


def backdrop(s):
    view(s)
    panes = [R(x, 104, wide, 182, 26) for x, wide in ((-110, 220), (170, 230), (460, 360), (880, 230), (1170, 220))]
    s.fill(R(0, 0, 1280, 345) - many(panes), s.down(*MAHOGANY[::-1]))
    for pane in panes:
        left, top, right, bottom = pane.box
        s.line(pane, "#e8b858", 5)
        for x, flip in ((left - 6, False), (right + 6, True)):
            with s.moved(x, 96, 1, 0, flip):
                s.fill("M0 0H54Q46 70 12 112Q24 150 22 196H0z", s.side("#287858", "#48a078", "#287858"))
                s.pen("M16 4Q16 60 6 108M34 4Q30 60 9 108", "#185840", 2, 0.6)
                s.pen("M0 114l14-3", "#f0c860", 6)
    s.pen("M0 304H1280", "#e8b858", 2)
    for x in (140, 430, 850, 1140):
        s.fill(f"M{x} 130l9 22l-9 22l-9-22z", "#e8b858", 0.8)
        table_lamp(s, x, 326, 0.95)


def counter(s):
    s.fill(R(0, 24, 1280, 286), s.down("#f4ead8", "#fffaf0"))
    cloth = R(0, 44, 1280, 240)
    s.fill(stripes(cloth, 64, 22), LIVERY[0], 0.13)
    s.fill(stripes(cloth, 64, 22, 90), LIVERY[0], 0.13)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), "#8c8484")
        s.pen("".join(f"M{x} {top + 3}v15" for x in range(8, 1280, 20)), "#5c3824", 7)
        s.pen(f"M0 {top + 6}H1280M0 {top + 15}H1280", "#e8f0f8", 2.4)
    edges(s, LIVERY)


def table_napkin(s, napkin, colour):
    s.both(napkin, colour, dim(colour, 0.15), 2)
    s.fill(stripes(napkin.grow(-5), 34, 2, 55) | stripes(napkin.grow(-5), 34, 2, -55), "#fff", 0.4)
    s.line(napkin.grow(-5), "#fff", 1.4, 0.8)


def suitcase(s, x, y, wide, high, palette):
    case = R(x, y - high, wide, high, 6)
    solid(s, case, palette, 2.4, lambda: s.pen(f"M{x + 16} {y - high}v{high}M{x + wide - 16} {y - high}v{high}", OUT, 5, 0.5), 0.3)
    s.both(E(x + wide * 0.42, y - high * 0.45, 10, 7, x % 50 - 25), "#fff4dc", SIGNAL[1], 1.6)


def awning(s):
    """The luggage rack."""
    s.fill(R(0, 0, 1280, 70), s.down("#e8d4b0", "#c8a878"))
    colours = (LEATHER, PAL["blue"], SIGNAL, CANE, LIVERY, PAL["purple"])
    for i, x in enumerate(range(10, 1280, 126)):
        suitcase(s, x, 68, 92 + i % 3 * 10, 42 + i * 7 % 18, colours[i % 6])
    s.pen("".join(f"M{x} 58v16" for x in range(0, 1280, 42)), BRASS[2], 3)
    for y, thick in ((58, 2.6), (73, 7)):
        strand(s, [(0, y), (1280, y)], (*BRASS, OUT), thick, 1.6)


def card(s):
    card_view(s, view, 510, 40, 0.72)
    card_stall(s, LIVERY, BRASS, MAHOGANY, lambda shape: s.pen("M42 186H188", BRASS[1], 3))
    for x in (62, 94, 136, 168):
        wheel(s, x, 210, 13)
    solid(s, B((20, 74, 0), (40, 52), (115, 46), (190, 52), (210, 74, 0)).soft(3), LIVERY, 2.6)
    suitcase(s, 78, 48, 74, 28, LEATHER)
    with s.moved(115, 150, 1.2):
        for paint in (frankie_plate, *stacked(FRANKIE, CABBAGE, FRIES)):
            paint(s)


def wheel(s, x, y, r):
    s.both(E(x, y, r), SIGNAL[1], OUT, 2.4)
    s.fill(star(x, y, r * 0.8, r * 0.2, 8), SIGNAL[2])
    s.both(E(x, y, r * 0.26), BRASS[1], OUT, 1.2)


# ---------------------------------------------------------------- Frankies


def trunk(s):
    s.ground(3, 40, 54, 6)
    suitcase(s, -52, 39, 104, 42, LEATHER)
    strand(s, [(8, 16), (10, 25), (24, 25), (26, 16)], (*BRASS, OUT), 3, 1.4)
    slab(s, rr([(-43, -36), (43, -36), (52, 0), (-52, 0)], 6), 5, SEASONED, BRASS, 2.6, gloss=0.2)


def trunk_heat(s):
    glow(s, 0, -17, 48, "#ff7a2a", 0.85, 19)


@placed
def frankie(s, raw=False):
    """Its filling spills from the open end; toasted, it gets a paper to hold it by."""
    palette, roll = DOUGH if raw else WRAP, B((-35, -9), (0, -15), (24, -18, 0), (24, 15, 0), (0, 14), (-35, 11))

    def folds():
        s.pen("M-14-13Q2 2 22 11", palette[2], 1.6)
        if not raw:
            s.pen("M-6-10l-5 18M4-12l-5 21M14-12l-5 21", "#94480f", 3.2, 0.8)

    solid(s, roll, palette, 2, folds)
    if not raw:
        paper = roll.grow(1) & rr([(-50, -30), (-18, -30), (-12, 30), (-50, 30)], 0.1)
        solid(s, paper, PAL["white"], 1.8, lambda: s.fill(stripes(paper, 9, 4.4, -6), SIGNAL[1]), 0)
    s.both(E(24, -1.5, 10, 16.5), palette[0], palette[3], 1.6)
    piece(s, lobes(27, -2, 11, 15, 4.4, 9), HERB, 1.2)
    for x, y in ((27, -9), (31, -1), (26, 6)):
        piece(s, W(x, y, 6.4, 5.6, 0.15, 6, y), POULTRY if raw else ROAST, 1.1)


def toasting_frankie(s, raw):
    frankie(s, 0, -20, 0.98, raw=raw)


def plated_frankie(s):
    frankie(s, 0, -10, 1.08, -16)


def plated_cabbage(s):
    shreds(s, 22, 6, 0.95, palette=RED_CABBAGE)


def plated_fries(s):
    fries(s, -6, -12, 1, -8, count=8, spread=34)


def plated_cream(s):
    dollop(s, -22, 4, 1.15, palette=SOUR_CREAM, specks=HERB[1])


def frankie_board(s):
    board(s, 0, 14, palette=MAHOGANY)
    for y in (-8, 10):
        frankie(s, 0, y, 0.95, -4, raw=True)


def livery_bowl(s, inside):
    bowl(s, inside=inside, palette=LIVERY, band=BRASS[2])


def cabbage_bowl(s):
    livery_bowl(s, lambda: (cabbage(s, 10, -17, 0.9, palette=RED_CABBAGE), shreds(s, -8, -6, 1.2, palette=RED_CABBAGE)))


def fries_bowl(s):
    livery_bowl(s, lambda: [fries(s, x, 6, 1.05, x, count=6, spread=22, seed=x) for x in (-15, 15, 0)])


def cream_bowl(s):
    livery_bowl(s, lambda: (filling(s, SOUR_CREAM), dollop(s, 0, -12, 1.6, palette=SOUR_CREAM, specks=HERB[1])))


# ---------------------------------------------------------------- Sausages and soup

WAGON_BED = rr([(-39, -32), (39, -32), (46, -4), (-46, -4)], 4)


def coal_wagon(s):
    s.ground(3, 42, 50, 5)
    s.pen("M-58 22H58", OUT, 5)
    body = rr([(-44, -37), (44, -37), (52, 0), (44, 30), (-44, 30), (-52, 0)], 4)
    solid(s, body, PAL["blue"], 2.8, lambda: s.pen("M-50 2H50M-16 3v26M16 3v26", PAL["blue"][2], 2), 0)
    coals(s, WAGON_BED, False)
    sausage(s, 0, 15, 0.36)
    for x in (-29, 29):
        wheel(s, x, 30, 12)


def wagon_fire(s):
    coals(s, WAGON_BED, True)
    flames(s, [(-40, -8), (-30, -26), (30, -26), (40, -8)], 20)


def grilling_sausage(s, raw):
    sausage(s, 0, -19, 0.95, raw=raw)


def plated_sausage(s):
    sausage(s, -4, -12, 0.95, -6)
    sausage(s, -4, 1, 1, -6)


@placed
def soup_cup(s, full=False):
    strand(s, [(19, -4), (29, -3), (27, 9), (16, 11)], (*BRASS, OUT), 3, 1.4)
    cup = B((-22, -9, 0), (22, -9, 0), (17, 12), (0, 18), (-17, 12))
    solid(s, cup, PAL["white"], 2, lambda: s.fill(wrap(cup, arc(0, 0, 24, 8), 5), LIVERY[1]), 0)
    s.both(E(0, -9, 22, 10), "#fff", OUT, 1.8)
    s.fill(E(0, -9, 19, 7.6), s.rad(*BORSCHT[:3]) if full else "#e0d4c0")
    if full:
        s.pen("M-6-9q4-4 9-1t-4 3", "#fff", 2.2)
        dots(s, [(-11, -10), (11, -8), (7, -13)], 1.3, HERB[0])


def plated_soup(s):
    soup_cup(s, 20, -20, 1.1, full=True)


def water_tower(s):
    s.ground(3, 78, 40, 6)
    s.pen("M-24 10L-31 76M24 10L31 76M-25 24L29 66M25 24L-29 66", OUT, 8)
    s.pen("M-25 24L29 66M25 24L-29 66M-24 10L-31 76M24 10L31 76", LEATHER[1], 4)
    strand(s, [(-30, 6), (-44, 12), (-45, 32)], (*BRASS, OUT), 7, 2)
    tank = hull(E(0, -44, 36, 8), E(0, 12, 36, 10))
    solid(s, tank, COPPER, 2.8, lambda: s.pen("M-36-34q36 14 72 0M-36 8q36 14 72 0", COPPER[2], 2.6))
    solid(s, B((-42, -42, 0), (0, -72, 0), (42, -42, 0), (0, -34)).soft(2), LIVERY, 2.6)
    label(s, 0, -9, lambda s, x, y: soup_cup(s, x - 1, y, 0.55, full=True), 18)


def pouring_soup(s):
    strand(s, [(-45, 37), (-45, 62)], BORSCHT, 5)
    flames(s, [(-12, 40), (12, 40), (0, 42)], 20)
    wisps(s, [(-26, -56), (26, -56)], "#c8c0c8")


# ---------------------------------------------------------------- Buns and chebureki

STATION_DOOR = P("M-32 40V18Q-32 0 0 0T32 18V40z")


def curd_bun(s):
    solid(s, W(0, 0, 25, 16, 0.03), FRIED_DOUGH, 1.8, lambda: s.pen("".join("M0-4L" + J(*p) for p in arc(0, 0, 23, 14, 10, 170, 6)), FRIED_DOUGH[2], 1.2))
    s.both(E(0, -5, 15, 8), s.rad("#fff", "#fff4c8"), FRIED_DOUGH[2], 1.4)


def bun_berries(s):
    berry(s, 3, -15, 0.95, 14)
    blueberries(s, [(-11, -9), (-2, -3), (12, -5)], 5.4)


def berry_bowl(s):
    livery_bowl(s, lambda: ([berry(s, x, y, 1.15, x) for x, y in ((0, -23), (-20, -12), (20, -12))], blueberries(s, [(-6, -11), (7, -10), (-14, -1), (0, -1), (14, -1)], 6.6)))


def station_house(s):
    s.ground(3, 44, 66, 6)
    solid(s, R(30, -50, 15, 30, 2), CLAY, 2.2)
    wall = R(-58, -14, 116, 57, 3)
    solid(s, wall, PAL["gold"], 2.8, lambda: s.fill(stripes(wall, 10, 1.2, 90), PAL["gold"][2], 0.6))
    solid(s, rr([(-52, -38), (52, -38), (68, -10), (-68, -10)], 3), SIGNAL, 2.8)
    solid(s, rr([(0, -56), (27, -30), (27, -8), (-27, -8), (-27, -30)], 2), PAL["white"], 2.4, gloss=0)
    with s.moved(0, -24, 0.72):
        curd_bun(s)
    s.both(STATION_DOOR, "#402424", OUT, 2.4)
    for x in (-51, 39):
        s.both(R(x, 6, 12, 20, 4), PAL["blue"][0], OUT, 1.6)


def baking_buns(s):
    s.fill(STATION_DOOR.grow(-1), s.rad("#ffe890", "#e85c20"))
    with s.moved(0, 25, 0.8):
        curd_bun(s)
    wisps(s, [(38, -52)])


def cheburek(s):
    with s.moved(0, 7, 1, -10):
        solid(s, many([E(x, y, 4.6) for x, y in arc(0, 2, 24, 24, 182, 358, 11)] + [E(0, 2, 24) & R(-30, -30, 60, 35)]), FRIED_DOUGH, 1.6, gloss=0)
        belly = B((-20, 4, 0), (-14, -11), (0, -17), (14, -11), (20, 4, 0), (0, 8))
        solid(s, belly, (WRAP[0], *FRIED_DOUGH[:2], FRIED_DOUGH[2]), 1.2, lambda: dots(s, scatter(belly.grow(-3), 8, 1, 6), 1.9, FRIED_DOUGH[2], 0.7))


def locomotive(s):
    s.ground(3, 46, 74, 6)
    solid(s, rr([(-50, -10), (-57, -46), (-29, -46), (-36, -10)], 2), PAL["iron"], 2.6)
    solid(s, E(-8, -20, 11, 13), BRASS, 2.2)
    solid(s, rr([(-58, 20), (-78, 42), (-50, 42)], 2), SIGNAL, 2.4)
    solid(s, R(-66, -18, 92, 46, 18), LIVERY, 2.8, lambda: s.pen("M-44-17v44M-20-17v44M2-17v44", BRASS[1], 3))
    solid(s, R(14, -40, 56, 68, 4), LIVERY, 2.8)
    solid(s, R(8, -48, 68, 11, 5), SIGNAL, 2.6)
    s.both(R(20, -31, 44, 34, 6), "#fff4dc", OUT, 2)
    with s.moved(42, -14, 0.68):
        cheburek(s)
    s.both(E(-67, 2, 5, 8), "#fff08a", OUT, 1.8)
    for x, y, r in ((-36, 34, 12), (-6, 34, 12), (40, 27, 19)):
        wheel(s, x, y, r)
    strand(s, [(-36, 35), (40, 31)], (*STEEL, OUT), 3, 1.4)


def under_steam(s):
    glow(s, -68, 2, 20, "#fff080", 0.95)
    for x, y, r in ((-40, -54, 11), (-20, -62, 13), (4, -64, 10)):
        s.both(lobes(x, y, r, r * 0.8, r * 0.45, 6), "#fff", "#b8b8c8", 1.6)


def saucer(s):
    dinner_plate(s, 0, 9, 0.57, rim=LIVERY[1])


# ---------------------------------------------------------------- The kitchen

FRANKIE = Part("frankie", ["FrankiStorage", "FrankiFryer"], plated_frankie)
CABBAGE = Side("red_cabbage", ["CabbageStall"], plated_cabbage, 1)
FRIES = Side("fries", ["FriesStall"], plated_fries, -1, above=True)
CREAM = Side("herb_cream", ["Cream"], plated_cream, 2)
SAUSAGES = Part("sausages", ["SausageFryers1", "SausageFryers1"], plated_sausage)
SOUP = Side("borscht", ["SoupMaker", "SoupPlate"], plated_soup, 1)
BUN = Part("curd_bun", ["BunStall"], curd_bun)
BERRIES = Part("berries", ["BerriesStall"], bun_berries, 1)
CHEBUREK = Part("cheburek", ["CheburekiStall"], cheburek)

K = 0.86
frankie_plate = layer("frankie_plate", dinner_plate, rim=MAHOGANY[0], pattern=BRASS[0])
sausage_plate = layer("sausage_plate", dinner_plate, rim=PAL["blue"][1], pattern="#fff")
frankies = {
    "RawItemOnPlate": [FRANKIE],
    "ToppingOne": [FRANKIE, CABBAGE],
    "ToppingTwo": [FRANKIE, CABBAGE, FRIES],
    "ToppingThree": [FRANKIE, CABBAGE, CREAM],
    "ToppingTwoFinal or ToppingThreeFinal": [FRANKIE, CABBAGE, FRIES, CREAM],
}

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=25,
    name="Railway Diner",
    stations=[
        stoves("frankies", "0", "trunk_griddle", "FrankiFryer", row(62, 108, STOVE_Y), cooking(trunk, trunk_heat, toasting_frankie, embers=(0, -20)), "TrunkToast", 0.96)
        | served_on("frankie_plate", row(62, 108, PLATE_Y), looks_of(frankie_plate, frankies), 0.96),
        stoves("sausages", "1", "coal_wagon", "SausageFryers1", row(394, 96, STOVE_Y), cooking(coal_wagon, wagon_fire, grilling_sausage, embers=(0, -19)), "WagonGrill", K)
        | served_on("sausage_plate", row(394, 96, PLATE_Y), looks_of(sausage_plate, {"RawItemOnPlate": [SAUSAGES], "ToppingOne": [SAUSAGES, SOUP]}), K),
        batches("soup", "4", "soup_tower", "SoupMaker", [671, 512], water_tower, pouring_soup, "TowerPour", [0, -92], holds=True)
        | dict(plates=plates(row(430, 76, STALL_Y), (70, 64), name="SoupPlate"))
        | dict(plate_looks=dict(Idle=[layer("empty_cup", soup_cup, 0, 0, 1.1)], ItemInPlate=[layer("cup_of_soup", soup_cup, 0, 0, 1.1, full=True)])),
        batches("buns", "2", "station_oven", "BunStall", [824, 398], station_house, baking_buns, "StationBake", [-56, -42])
        | portions(row(754, 70, 484), layer("bun_saucer", dinner_plate, 0, 9, 0.57, rim=SIGNAL[1]), curd_bun, bun_berries, (66, 60)),
        batches("chebureki", "3", "locomotive_fryer", "CheburekiStall", [1034, 394], locomotive, under_steam, "LocomotiveFry", [62, -48])
        | portions(row(964, 70, 472), saucer, cheburek, reach=(64, 54)),
    ],
    things=[
        under("frankies", table_napkin, 2, 340, 54, 276, colour="#dcd4ec"),
        under("sausages", table_napkin, 346, 716, 54, 276, colour="#b4d8f0"),
        under("buns", table_napkin, 722, 926, 54, 276, colour="#f8c8b8"),
        under("chebureki", table_napkin, 932, 1136, 54, 180, colour="#b0dcbc"),
        *stalls("frankies", row(46, 84, STALL_Y + 2, 4), (FRANKIE, frankie_board), (CABBAGE, cabbage_bowl), (FRIES, fries_bowl), (CREAM, cream_bowl), k=0.84),
        *stalls("buns", [[824, STALL_Y + 2]], (BERRIES, berry_bowl), k=0.92),
        dustbin(),
    ],
    locked=cloths(LIVERY[1], K),
    dishes=[
        dish("0", "Chicken Frankie", FRANKIE),
        dish("2", "Curd Bun", BUN),
        dish("01", "Frankie with Cabbage", FRANKIE, CABBAGE),
        dish("1", "Grilled Sausages", SAUSAGES),
        dish("21", "Berry Bun", BUN, BERRIES, tall=1.1),
        dish("02", "Frankie and Fries", FRANKIE, CABBAGE, FRIES),
        dish("3", "Cheburek", CHEBUREK, tall=1.1),
        dish("11", "Sausages and Borscht", SAUSAGES, SOUP),
        dish("03", "Frankie with Herb Cream", FRANKIE, CABBAGE, CREAM),
        dish("04", "First Class Frankie", FRANKIE, CABBAGE, FRIES, CREAM),
    ],
)
