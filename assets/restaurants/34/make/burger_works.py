"""Burger Works: the canteen of a factory in which burgers ride on belts between cogs, pipes and tanks of sauce. Buns
come from a furnace, tikkis fry on cogwheels, sausages on a belt, pizza in a boiler, and lemonade is distilled."""

from dataclasses import replace

from art import *
from art.foods.fruit import citrus_slice
from art.foods.greens import cabbage
from art.foods.meat import *
from art.foods.trimmings import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under

SAFETY = ("#fff08a", "#ffc82e", "#dc8f0c")
ORANGE = PAL["orange"]
COBALT = ("#7fb8f7", "#3a78d4", "#214a98")
SOOT = "#3a3848"
BUN = ("#ffdc94", "#f0a444", "#c8701f", "#7d420e")
DOUGH = ("#fffdf2", "#fbeac2", "#e0c088", "#9c7440")
TIKKI = ("#c8783c", "#8c4420", "#5f2a12", "#3c180a")
TIKKI_RAW = ("#fff4c0", "#ecd488", "#c8a858", "#84682c")
LEAF = ("#d4f78a", "#7ccc3c", "#469c28", "#28601a")
LEMONADE = ("#fffbc0", "#ffe85c", "#f5c024", "#a87c0c")

# ---------------------------------------------------------------- The place


def cog(x, y, r, teeth=10, flat=1):
    wheel = E(0, 0, r * 0.82) | many([R(-r * 0.15, -r, r * 0.3, r, r * 0.04).turn(i * 360 / teeth, (0, 0)) for i in range(teeth)])
    return wheel.size(1, flat, (0, 0)).move(x, y)


def pipe(s, path, colour, width=16):
    s.pen(path, dim(colour, 0.15), width)
    s.pen(path, colour, width * 0.62)
    s.pen(path, "#fff", width * 0.14, 0.45)


@placed
def far_burger(s, layers=4):
    """As far as it has got on the belt."""
    s.fill(R(-22, -10, 44, 10, 5), "#eab060")
    if layers > 1:
        s.fill(R(-24, -18, 48, 9, 4.5), "#8c5434")
    if layers > 2:
        s.fill(R(-21, -26, 42, 6, 3), "#e8584c")
        s.pen("M-24-19q4 5 8 0t8 0t8 0t8 0t8 0t8 0", "#7cc850", 4)
    if layers > 3:
        s.fill(B((-23, -25, 0), (-16, -40), (0, -44), (16, -40), (23, -25, 0)), s.down("#fbd088", "#e8a04c"))
        dots(s, [(-9, -35), (0, -38), (9, -34)], 1.3, "#fffaf0")


@placed
def tank(s, colour):
    """A sauce bottle as high as a house."""
    s.fill(rr([(-4, -214), (4, -214), (14, -170), (-14, -170)], 2) | R(-26, -174, 52, 20, 4), "#f4f0e8")
    s.fill(R(-46, -156, 92, 170, 28), s.side(lit(colour), colour, dim(colour, 0.15)))
    dots(s, [(x, y) for x in range(-36, 40, 12) for y in (-124, -34)], 1.8, dim(colour))
    s.both(E(0, -80, 22), "#fffaf0", dim(colour), 4)
    s.pen("M0-80l10-11", SOOT, 3)
    s.pen("M52 10v-150M66 10v-150" + "".join(f"M52 {y}h14" for y in range(-130, 10, 14)), "#5c7c94", 2.4)


def backdrop(s):
    s.fill(R(0, 0, 1280, 400), s.down("#5c94b4", "#a8d0dc"))
    for x in (330, 560, 790):
        window = R(x, 84, 160, 130, 12)
        s.fill(window, s.down("#d8f4ff", "#fff6d8"))
        s.fill(R(x + 24, 150, 14, 64) | R(x + 60, 180, 90, 34) | R(x + 110, 136, 12, 60), "#c4dce4")
        s.fill(stripes(window, 40, 3) | stripes(window, 43, 3, 90), "#6c9cb8")
    for x, y, r, colour in ((300, 130, 50, "#e8a84c"), (362, 178, 32, "#d87850"), (972, 124, 46, "#d87850"), (918, 172, 30, "#e8c058")):
        s.fill(cog(x, y, r) - many([E(*at, r * 0.15) for at in arc(x, y, r * 0.47, r * 0.47, 0, 288, 5)]), colour, None, 0.5)
        s.fill(E(x, y, r * 0.14), "#4c6c88")
    tank(s, 200, 300, colour="#e8584c")
    tank(s, 1100, 300, colour="#f5c43c")
    pipe(s, "M200 92V84H500q20 0 20 20V176", "#e8584c", 14)
    pipe(s, "M1100 92V84H780q-20 0-20 20V160", "#f5c43c", 14)
    s.fill("M510 176h20l-6 16h-8zM750 160h20l-6 16h-8z", "#f4f0e8")
    s.fill(E(520, 204, 4, 7), "#e8584c")
    s.fill(E(760, 188, 4, 7), "#f5c43c")
    s.pen("M640 20v84l-34 26l34 26", "#e87c2c", 13)  # an arm brings the lid
    dots(s, [(640, 104), (606, 130), (640, 156)], 9, "#4c5c78")
    dots(s, [(640, 104), (606, 130), (640, 156)], 3.4, "#dce8f0")
    s.fill(B((610, 200, 0), (619, 180), (640, 174), (661, 180), (670, 200, 0)), s.down("#fbd088", "#e8a04c"))
    dots(s, [(629, 187), (641, 182), (652, 188)], 1.6, "#fffaf0")
    s.pen("M640 160q-38 4-34 32M640 160q38 4 34 32", "#4c5c78", 5)
    s.fill(R(0, 296, 1280, 110), s.down("#7c98ac", "#5c7890"))
    s.pen("".join(f"M{x} 270v40" for x in range(310, 1000, 110)), "#4c6480", 9)
    s.fill(R(262, 256, 756, 22, 11), "#44506c")
    dots(s, [(x, 267) for x in range(274, 1012, 26)], 7, "#b8c8d8")
    for x, layers in ((320, 1), (420, 2), (520, 2), (640, 3), (760, 4), (850, 4), (986, 4)):
        far_burger(s, x, 256, 1.3, layers=layers)
    with s.moved(910, 304):  # the foreman tastes one
        s.pen("M-8 0v-16M8 0v-16M-16-36l-14 8M16-36l14-14", "#4c5c78", 5)
        s.fill(R(-17, -44, 34, 30, 8) | R(-14, -68, 28, 22, 8), "#e8f0f8")
        dots(s, [(-6, -57), (6, -57), (0, -30)], 3.2, "#3a78d4")
        s.fill("M-19-65h38v-4h-4q-15-22-30 0h-4z", SAFETY[1])
        far_burger(s, 33, -50, 0.42)


def hazard(s, y, high):
    s.fill(R(0, y, 1280, high), mix(SAFETY[1], "#d0dce6", 0.35))
    s.fill("".join(f"M{x} {y + high}l{high} {-high}h20l{-high} {high}z" for x in range(-40, 1280, 40)), "#74788c")


def counter(s):
    s.fill(R(0, 24, 1280, 286), s.down("#a8b8c8", "#d0dce6"))
    s.pen("".join(f"M{x + y % 52 // 26 * 20} {y}l9 {5 - y % 52 // 26 * 10}" for y in range(52, 280, 26) for x in range(0, 1280, 40)), "#8497aa", 3, 0.45)
    hazard(s, 24, 20)
    hazard(s, 292, 20)
    edges(s, COBALT)


def steel_sheet(s, sheet, colour):
    """All are of one steel; a line of paint tells whose it is."""
    s.both(sheet, "#e9eef2", "#9fb0c0", 2)
    left, top, right, _ = sheet.box
    s.fill(sheet & R(left, top, right - left, 8), mix(colour[1], "#e9eef2", 0.25))


def girder(s, left, right, top):
    s.both(R(left, top, right - left, 56), ORANGE[2], OUT, 2.4)
    zigzag = f"M{left} {top + 52}" + "l32-44l32 44" * ((right - left) // 64)
    s.pen(zigzag, OUT, 11)
    s.pen(zigzag, ORANGE[0], 7)
    s.both(R(left - 3, top + 48, right - left + 6, 14, 3), s.down(*ORANGE), OUT, 2.4)
    dots(s, [(x, top + 55) for x in range(left + 8, right, 16)], 2, ORANGE[2])


def awning(s):
    girder(s, 0, 1280, -2)


def card(s):
    card_view(s, backdrop, 480, 40, 0.72)
    card_stall(s, SAFETY, COBALT, COBALT, lambda body: s.fill(stripes(body, 30, 15, 40), SOOT))
    with s.moved(24, 40, 0.57):
        girder(s, 0, 320, 0)
    for x, looks in ((84, [burger_plate, *stacked(BUNS, PATTY, TOMATO, CABBAGE), LIDS[2]]), (160, [beaker, *stacked(DRINK, LIME, STRAW)])):
        with s.moved(x, 152 if x < 100 else 140, 0.9):
            for paint in looks:
                paint(s)


# ---------------------------------------------------------------- Burgers

FURNACE_MOUTH = R(-38, -20, 76, 46, 12)
COG_PAN = E(0, -14, 37, 15)


@placed
def bun_top(s, raw=False):
    solid(s, B((-29, 2, 0), (-23, -14), (0, -21), (23, -14), (29, 2, 0), (0, 8)).soft(2.5), DOUGH if raw else BUN, 2)
    if not raw:
        flecks(s, scatter(E(2, -9, 19, 8), 9, 1, 6), 2, "#fffaf0", 1.8)


@placed
def whole_bun(s, raw=False):
    slab(s, E(0, 4, 27, 9), 6, DOUGH if raw else BUN, w=2)
    bun_top(s, raw=raw)


@placed
def tikki(s, raw=False):
    top = W(0, 0, 30, 11, 0.04, 12)

    def crumbs():
        dots(s, scatter(top.grow(-3), 12, 1, 5), 1.1, "#fff8d8" if raw else "#e8a058")
        dots(s, scatter(top.grow(-3), 5, 3, 9), 1.7, "#6cb838")

    slab(s, top, 8, TIKKI_RAW if raw else TIKKI, w=2, inner=crumbs)


def furnace(s):
    feet(s, 38, 38)
    solid(s, R(18, -56, 18, 26, 2), STEEL, 2.4)
    solid(s, R(-52, -36, 104, 74, 14), ORANGE, 2.8)
    dots(s, [(x, y) for x in range(-39, 40, 13) for y in (-29, 32)], 1.8, OUT, 0.6)
    s.both(FURNACE_MOUTH, s.down("#241412", "#4f2c20"), STEEL[1], 3)


def furnace_fire(s):
    s.fill(FURNACE_MOUTH.grow(-1.5), s.rad("#ffd060", "#f0701f", "#8c2412", a=(0.5, 0.9, 0.9)))


def baking_bun(s, raw):
    whole_bun(s, 0, 6, 0.95, raw=raw)


def bun_tray(size):
    """With a mould for each bun of a batch."""

    def paint(s):
        board(s, 0, 4, palette=STEEL, half=32 + 5 * size, deep=19, thick=5)
        for x, y in BUN_PLACES[size - 1]:
            s.both(E(x, y + 7, 16, 7), STEEL[2], dim(STEEL[2]), 1)

    return layer(f"bun_tray_{size}", paint)


BUN_PLACES = ([(0, -2)], [(-19, -2), (19, -2)], [(0, -11), (-21, 4), (21, 4)])


def buns_waiting(s, count):
    for x, y in BUN_PLACES[count - 1]:
        whole_bun(s, x, y, 0.68)


def cog_fryer(s):
    s.ground(3, 39, 42, 6)
    solid(s, hull(E(0, 6, 30, 10), E(0, 30, 38, 11)), COBALT, 2.8)
    gauge(s, 0, 28, 8)
    slab(s, cog(0, -13, 54, 12, 0.46), 9, SAFETY, w=2.6)
    s.both(COG_PAN, s.rad("#6d6470", "#342c38"), OUT, 1.8)


def cog_heat(s):
    s.fill(COG_PAN.grow(-1), s.rad("#ffb43a", "#c8501f", "#5a2c28", a=(0.5, 0.5, 0.6)))
    bubbles(s, COG_PAN, 10)


def frying_tikki(s, raw):
    tikki(s, 0, -21, raw=raw)


def burger_plate(s):
    dinner_plate(s, rim=ORANGE[1], pattern="#fff")


def plated_bun(s):
    slab(s, E(0, -2, 29, 11), 8, ("#fffbe8", "#ffecb8", "#f5cc80", BUN[3]), BUN, 2)


def plated_tikki(s):
    tikki(s, 0, -11)


LIDS = [layer(f"plated_lid_{toppings}", bun_top, 2, y, 1, 5) for toppings, y in enumerate((-18, -25, -31))]


def plated_cabbage(s):
    solid(s, lobes(0, -10, 33, 7, 6, 13), LEAF, 1.6, lambda: s.pen("M-28-6l7-3M-12-1l4-6M4 0l-1-6M22-3l-5-5", LEAF[0], 1.6))


def plated_tomato(s):
    for x in (-18, 17, 0):
        tomato_slice(s, x, -20 - abs(x) / 9, 15, 0.55)


def dough_tub(s):
    tray(s, inside=lambda: [bun_top(s, x, y, 0.72, raw=True) for x, y in ((0, -6), (-20, 11), (20, 11))], palette=ORANGE)


def tikki_stack(s):
    board(s, 0, 16, palette=STEEL)
    for x, y in ((0, 10), (3, -1), (-2, -12)):
        tikki(s, x, y, 1.15, raw=True)


def parts_bin(s, inside):
    crate(s, inside=inside, palette=COBALT, half=43)


def tomato_bin(s):
    parts_bin(s, lambda: [tomato_slice(s, x, y, 19, 0.9) for x, y in ((0, -20), (-20, -8), (20, -8))])


def cabbage_bin(s):
    parts_bin(s, lambda: [cabbage(s, x, -12, 1, x, palette=LEAF) for x in (17, -16)])


# ---------------------------------------------------------------- Sausages

BELT = rr([(-40, -32), (40, -32), (48, 4), (-48, 4)], 4)


def belt_grill(s):
    feet(s, 34, 37)
    s.both(BELT.grow(3), s.lin(*STEEL), OUT, 2.6)
    coals(s, BELT, False)
    solid(s, R(-54, 6, 108, 26, 13), COBALT, 2.8)
    for x in (-39, -13, 13, 39):
        s.both(cog(x, 19, 10, 7), STEEL[0], OUT, 1.2, 0.3)
        s.fill(E(x, 19, 2.4), OUT)


def belt_fire(s):
    coals(s, BELT, True)


def grilling_sausages(s, raw):
    for y in (-24, -9):
        sausage(s, 0, y, 1, raw=raw)


def mess_tin(s):
    dinner_plate(s, rim=COBALT[1], palette=STEEL)


def plated_sausages(s):
    for x, y in ((0, -16), (4, -2)):
        sausage(s, x, y, 1.05, -8)


def plated_chutney(s):
    dip_cup(s, 25, 5, 1.3, sauce=GREEN_SAUCE, cup=PAL["green"], specks="#1f5418")


def plated_fries(s):
    fries(s, -22, 12, 1, -18)


def sausage_reel(s):
    board(s, 0, 16, palette=STEEL)
    for y in (-10, 4, 18):
        sausage(s, 0, y, 1.05, raw=True)


def oil_can(s):
    s.ground(3, 33, 32, 6)
    strand(s, [(-24, 0), (-40, 2), (-38, 22), (-26, 24)], STEEL, 4, 2)
    solid(s, stroke_shape([(14, 8), (30, -12), (40, -30)], 14, 8, 5), STEEL, 2.2)
    piece(s, B((42, -26, 0), (47, -14), (42, -10), (37, -14)), GREEN_SAUCE)
    solid(s, B((-18, -16, 0), (18, -16, 0), (28, 30, 0), (0, 35), (-28, 30, 0)).soft(3), GREEN_SAUCE[:3], 2.8)
    s.both(E(0, -16, 18, 6), s.lin(*STEEL), OUT, 2.2)
    label(s, 0, 12, lambda s, x, y: dip_cup(s, x, y - 1, 0.6, sauce=GREEN_SAUCE, cup=PAL["green"]), 13)


def fries_bin(s):
    parts_bin(s, lambda: [fries(s, x, 12, 1.15, x / 2) for x in (-16, 16)])


# ---------------------------------------------------------------- Pizza

BOILER_MOUTH = R(-62, -14, 100, 42, 18)


@placed
def pizza(s):
    slab(s, E(0, -4, 31, 19), 4, BUN, w=1.8)
    s.fill(E(0, -4.5, 26.5, 15.5), KETCHUP[1])
    s.fill(W(0, -4.5, 24, 13.5, 0.08, 11), s.rad("#fffbd0", "#ffd860"))
    s.pen("M-24-4h48M-12-17l24 25M12-17l-24 25", "#d9902c", 1, 0.7)
    for x, y in arc(0, -4.5, 16, 9, 30, 330, 6):
        piece(s, E(x, y, 4.6, 3.4), KETCHUP, 0.9)


def pizza_mint(s):
    for turn in (-165, -105, -45, 15):
        herb_leaf(s, 0, -6, 1.05, turn, wide=6.5)


def boiler(s):
    feet(s, 56, 44)
    pipe(s, "M-46-34v-16h-24", COPPER[1], 13)
    solid(s, R(36, -56, 14, 24, 4), BRASS, 2.2)
    drum = R(-86, -38, 172, 80, 34)
    solid(s, drum, PAL["red"], 3, lambda: s.fill(R(44, -40, 7, 84) & drum, BRASS[1]))
    dots(s, [(x, -29) for x in range(-56, 40, 13)], 1.8, OUT, 0.6)
    s.both(BOILER_MOUTH, s.down("#241412", "#4f2c20"), BRASS[1], 4)
    gauge(s, 67, 2, 12)


def boiler_baking(s):
    s.fill(BOILER_MOUTH.grow(-2), s.rad("#ffd060", "#f0701f", "#8c2412", a=(0.5, 0.9, 0.9)))
    pizza(s, -12, 11, 0.9)
    s.fill(lobes(52, -62, 11, 3, 6, 6), "#fff", 0.9)


def pizza_tin(s):
    dinner_plate(s, 0, 3, rim=PAL["red"][1], palette=STEEL, half=33)


def mint_pot(s):
    tub(s, inside=lambda: [herb_leaf(s, x, -6, 1.35, turn, wide=6.5) for x in (-14, 14, 0) for turn in (-140, -40, -90)], palette=STEEL, hoop=PAL["red"], half=36)


# ---------------------------------------------------------------- Lemonade

STILL_TAPS = (-70, 0, 70)


def still(s):
    s.ground(3, 42, 88, 7)
    pipe(s, "M-30-44q40-22 56 2t22 0t22 0V14", COPPER[1], 8)
    flask = (E(-36, -10, 38, 32) | R(-47, -52, 22, 24, 3)).soft(3)
    s.fill(flask, s.lin("#ffffff", "#c4e8f4"))
    s.fill(flask.grow(-3) & R(-80, -24, 90, 60), s.lin(*LEMONADE[:3]))
    citrus_slice(s, -44, -6, 0.9)
    citrus_slice(s, -20, -10, 0.7)
    s.pen("M-66-10q2-16 14-22", "#fff", 3.4, 0.9)
    s.line(flask, OUT, 2.8)
    solid(s, R(-50, -57, 28, 10, 3), COPPER, 2.2)
    gauge(s, 34, 0, 13)
    for x in STILL_TAPS:
        solid(s, R(x - 6, 32, 12, 15, 3), BRASS, 2)
    solid(s, R(-88, 12, 176, 25, 9), PAL["green"], 3)
    dots(s, [(x, 25) for x in range(-76, 80, 19)], 2, OUT, 0.5)


def still_bubbling(s):
    bubbles(s, E(-36, -22, 26, 12), 9, "#fff", LEMONADE[2])
    for x in STILL_TAPS:
        strand(s, [(x, 49), (x, 62)], LEMONADE, 4, 0.8)


def beaker(s):
    tumbler(s)


def lemonade(s):
    tumbler(s, drink=LEMONADE)


def drink_lemon(s):
    citrus_slice(s, -15, -20, 0.95, palette=LEAF)


def drink_straw(s):
    strand(s, [(3, -17), (8, -36), (22, -41)], PAL["red"], 5, 1.4)
    dots(s, [(5, -23), (7, -32), (15, -40)], 1.9, "#fff")


def lime_bin(s):
    parts_bin(s, lambda: [citrus_slice(s, x, y, 1.35, palette=LEAF) for x, y in ((0, -20), (-20, -7), (20, -7))])


def straw_can(s):
    def straws():
        for x in (-16, -5, 6, 17):
            with s.moved(x, 18, 1.3, x - 6):
                drink_straw(s)

    tub(s, inside=straws, palette=STEEL, hoop=PAL["green"], half=32)


# ---------------------------------------------------------------- The kitchen

BUNS = Part("burger_bun", ["BurgerStorage", "BurgerOvenHolder", "PlateHolder 1"], plated_bun)
PATTY = Part("tikki", ["BurgerTikkiStorage", "TikkiFryerHolder"], plated_tikki, 1)
CABBAGE = Part("cabbage", ["CabbageStall"], plated_cabbage, 2)
TOMATO = Part("tomato", ["VeggiesStall"], plated_tomato, 3)
SAUSAGES = Part("sausages", ["SausageHolder", "SausageFry1"], plated_sausages)
CHUTNEY = Side("mint_chutney", ["ChutanyStall"], plated_chutney, 1)
FRIES = Side("fries", ["FriesStall"], plated_fries, 1)
PIZZA = Part("pizza", ["PizzaOven"], layer("plated_pizza", pizza))
MINT = Part("mint_leaves", ["MintStall"], pizza_mint, 1)
DRINK = Part("lemonade", ["LemonadeStill"], lemonade)
LIME = Topping("lime", ["LemonStall"], drink_lemon, 2)
STRAW = Topping("straw", ["StrawStall"], drink_straw, 1)

K = 0.82
Y = STOVE_Y + 6
ON_TIKKI = {"TikkiItemOnPlate": [], "ToppingOne": [TOMATO], "ToppingTwo": [CABBAGE], "ToppingOneFinal or ToppingTwoFinal": [TOMATO, CABBAGE]}
BURGERS = {"Idle": [burger_plate], "RawItemOnPlate": [burger_plate, plated_bun]}
BURGERS |= {state: [burger_plate, *stacked(BUNS, PATTY, *parts), LIDS[len(parts)]] for state, parts in ON_TIKKI.items()}
IN_BEAKER = {"ItemInPlate": [], "ToppingOne": [LIME], "ToppingTwo": [STRAW], "ToppingOneFinal or ToppingTwoFinal": [LIME, STRAW]}
TRAY_AT = [54, 490]
TRAYS = {size: [bun_tray(size)] for size in (1, 2, 3)}
ON_TRAY = {"Idle": []} | {f"BunPlate{count - 1}": [layer(f"buns_waiting_{count}", buns_waiting, count)] for count in (1, 2, 3)}


def burger(code, name, *toppings):
    """Its lid lies on whatever is uppermost. What it hides is seen at the burger's foot."""
    beside = {"cabbage": layer("leaf", cabbage, 25, 3, 0.62, palette=LEAF), "tomato": layer("slice", tomato_slice, -25, 2, 14, 0.9)}
    layers = *stacked(BUNS, PATTY, *toppings), LIDS[len(toppings)], *(beside[part.item] for part in toppings)
    lidded = replace(BUNS, layer=lambda s: [paint(s) for paint in layers], depth=9)
    return dish(code, name, lidded, PATTY, *toppings, tall=1)


write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=34,
    name="Burger Works",
    stations=[
        stoves("buns", "buns", "bun_furnace", "BurgerOvenHolder", [[54, Y]], cooking(furnace, furnace_fire, baking_bun, embers=(0, 0)), "FurnaceWhistle", K, holds=True)
        | dict(plate_item="bun_furnace", plate_cover=[], plate_looks={"Idle": TRAYS[1], "ItemInPlate": TRAYS[1]})
        | dict(plates=[dict(name=f"PlateHolder {size}", at=TRAY_AT, reach=[92, 64], looks={"Idle or ItemInPlate": look}) for size, look in TRAYS.items()]),
        stoves("burger", "1", "cogwheel_fryer", "TikkiFryerHolder", row(152, 92, Y), cooking(cog_fryer, cog_heat, frying_tikki), "CogSizzle", K, accepts="RawItemOnPlate")
        | served_on("burger_plate", row(152, 92, 496), BURGERS, K),
        stoves("sausage", "0", "belt_grill", "SausageFry1", row(438, 90, Y), cooking(belt_grill, belt_fire, grilling_sausages), "GujaratDabeliFry1", K)
        | served_on("mess_tin", row(438, 90, 496), two_toppings([mess_tin], SAUSAGES, CHUTNEY, FRIES), K),
        batches("pizza", "2", "pizza_boiler", "PizzaOven", [776, 402], boiler, boiler_baking, "FurnaceWhistle", [82, -40])
        | portions(row(706, 70, 494), pizza_tin, PIZZA.layer, pizza_mint, (67, 64)),
        batches("lemonade", "3", "lemonade_still", "LemonadeStill", [1000, 398], still, still_bubbling, "StillBubbles", [96, -34], starts_itself=True, sounds=dict(topping1=["ExtraItemAdd"], topping2=["Pick4"]))
        | dict(plates=plates(row(930, 70, 486), (68, 64)), plate_looks=looks_of(beaker, {state: [DRINK, *parts] for state, parts in IN_BEAKER.items()})),
    ],
    things=[
        under("buns", steel_sheet, -20, 386, 124, 276, colour=ORANGE),
        under("sausage", steel_sheet, 392, 664, 124, 276, colour=COBALT),
        under("pizza", steel_sheet, 670, 882, 124, 276, colour=PAL["red"]),
        under("lemonade", steel_sheet, 888, 1160, 124, 276, colour=PAL["green"]),
        dict(name="BunPlate", station="buns", look=[], looks=ON_TRAY, at=TRAY_AT, reach=[92, 64]),
        *stalls("buns", [[54, 566]], (BUNS, dough_tub), k=K),
        *stalls("burger", row(152, 92, 568), (PATTY, tikki_stack), (CABBAGE, cabbage_bin), (TOMATO, tomato_bin), k=K),
        *stalls("sausage", row(438, 90, 568), (SAUSAGES, sausage_reel), (CHUTNEY, oil_can), (FRIES, fries_bin), k=K),
        *stalls("pizza", [[776, 570]], (MINT, mint_pot), k=K),
        *stalls("lemonade", row(926, 76, 572), (LIME, lime_bin), (STRAW, straw_can), k=0.76),
        dustbin(),
    ],
    locked=cloths(COBALT[1], K),
    dishes=[
        burger("1", "Tikki Burger"),
        dish("3", "Lemonade", DRINK, tall=1),
        burger("11", "Cabbage Burger", CABBAGE),
        dish("33", "Lemonade with a Straw", DRINK, STRAW, tall=1),
        dish("0", "Sausages", SAUSAGES),
        burger("12", "Tomato Burger", TOMATO),
        dish("01", "Sausages and Fries", SAUSAGES, FRIES),
        dish("2", "Boiler Pizza", PIZZA),
        dish("31", "Lemonade with Lime", DRINK, LIME, tall=1),
        dish("03", "Well Oiled Sausages", SAUSAGES, CHUTNEY),
        burger("13", "The Works", CABBAGE, TOMATO),
        dish("21", "Mint Pizza", PIZZA, MINT),
        dish("32", "Foreman's Lemonade", DRINK, LIME, STRAW, tall=1),
        dish("02", "Night Shift Plate", SAUSAGES, CHUTNEY, FRIES),
    ],
)
