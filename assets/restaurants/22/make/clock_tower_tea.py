"""Clock Tower Tea: a tea room in the clockwork, where the morning shines in through the back of the great dial. Eggs fry on
alarm clocks, fish and chips in brass cogs, crumpets bake in a teapot and pies in a cuckoo clock."""

from art import *
from art.foods.diner import *
from art.foods.rice import egg
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under
from art.ware.pans import *

WALNUT = ("#b87c4c", "#84502c", "#563018")
JASPER = ("#c8e0fa", "#80a8dc", "#4c70ac")
POST_RED = ("#ff8070", "#dc3438", "#981c28")
BATTER = ("#ffe49c", "#f8ac3c", "#d87418", "#642c08")
RAW_FILLET = ("#ffffff", "#ffe8e4", "#ecbcbc", "#a06c6c")
RASHER = ("#f08068", "#c8402c", "#942418", "#58140c")
SYRUP = ("#f0a038", "#b85410", "#84300a", "#541c06")
PASTRY = ("#ffdc90", "#eca040", "#bc681c", "#70380c")

# ---------------------------------------------------------------- The place


def cog_shape(x, y, r, teeth):
    tooth = R(x - r * 1.5 / teeth, y - r - r * 2.2 / teeth, r * 3 / teeth, r / 2, 1)
    return many([E(x, y, r)] + [tooth.turn(i * 360 / teeth, (x, y)) for i in range(teeth)])


def cog(s, x, y, r, teeth, palette, w=0):
    spokes = many([R(x - r * 0.09, y - r, r * 0.18, 2 * r).turn(turn + x) for turn in (0, 60, 120)] + [E(x, y, r * 0.26)])
    wheel = cog_shape(x, y, r, teeth) - (E(x, y, r * 0.72) - spokes)
    s.both(wheel, s.lin(*palette), OUT if w else palette[2], w or 1.4)
    dots(s, [(x, y)], r * 0.11, palette[2])


def dial(s, x, y, r):
    iron = "#6a4c48"
    glow(s, x, y, r * 1.8, "#ffe0a0", 0.7)
    s.both(E(x, y, r + 8), s.down("#a8dcf4", "#fff4d0", "#ffdca0"), "#c89858", 20)
    skyline(s, x - r + 26, x + r - 50, y + 96, "#d8c0c0", 20, 62)
    s.fill(R(x - r, y + 94, 2 * r, 90) & E(x, y, r), "#b8d4e0")
    cloud(s, x - 50, y - 30, 0.5)
    s.fill(E(x, y, r) - E(x, y, r * 0.7), "#fffae4", 0.9)
    for k in (1, 0.92, 0.7):
        s.line(E(x, y, r * k), iron, 3.4)
    for hour in range(12):
        with s.moved(x, y, 1, hour * 30):
            bars = (-7, 0, 7) if hour % 3 == 0 else (0,)
            s.pen("".join(f"M{u} {-r * 0.87:.0f}v{r * 0.12:.0f}" for u in bars), iron, 4.6)
            s.pen(f"M0-16V{-r * 0.7:.0f}", iron, 1.2, 0.3)
    for turn, long in ((52, r * 0.86), (-62, r * 0.56)):
        with s.moved(x, y, 1, turn):
            s.fill(f"M-5 24L-3 {26 - long:.0f}l-8-3L0 {-long:.0f}l11 23l-8 3L5 24z", "#54383c")
    s.both(E(x, y, 12), "#e8b858", "#54383c", 4)


@placed
def mouse(s):
    """With a cup of tea."""
    s.pen("M10-3q22 4 18-16", "#f0b0b0", 2)
    s.fill(E(2, -11, 11, 12) | B((-19, -23, 0), (-4, -32), (5, -24), (-3, -17)), "#d8ccd0")
    s.both(E(4, -33, 6), "#f8b8c0", "#d8ccd0", 2.4)
    dots(s, [(-8, -26), (-19, -23)], 1.5, "#40282c")
    s.fill("M-21-15h12q0 9-6 9t-6-9z", "#fff")


@placed
def pigeon(s):
    s.fill(B((-26, -8, 0), (-6, -20), (6, -32), (16, -28), (16, -10), (2, 0)), s.down("#88b8b8", "#b8bcd8"))
    s.fill("M-20-10q14-14 26-6q-6 14-26 6z", "#8c90b4")
    s.fill("M16-29l7 3l-7 2z", "#f0b060")
    dots(s, [(11, -28)], 1.5, "#40282c")


def backdrop(s):
    sky(s, "#5c3430", "#985c44")
    bricks = [(x + rank % 2 * 30, y) for rank, y in enumerate(range(60, 340, 24)) for x in range(-20, 1280, 60)]
    s.pen("".join(f"M{x} {y}h60v24" for x, y in bricks), "#482424", 2, 0.3)
    for x, y, r, teeth in ((400, 120, 70, 14), (880, 270, 84, 16), (130, 250, 80, 14), (1200, 130, 76, 14)):
        cog(s, x, y, r, teeth, ("#98683c", "#80522c", "#603820"))
    dial(s, 640, 216, 164)
    for x, y, r, teeth, palette in ((286, 232, 62, 14, BRASS), (382, 282, 38, 9, COPPER), (900, 130, 42, 10, COPPER)):
        cog(s, x, y, r, teeth, hazy(palette, "#985c44", 0.3))
    s.pen("M980 108H1280M1000 108V340M1000 170l56-62", "#502c20", 17)
    s.fill("M1044 250q22-16 24-66q4-40 42-42q38 2 42 42q2 50 24 66z", s.side("#e8c070", "#f8dc98", "#c08840", "#946028"))
    s.fill(E(1110, 251, 67, 10), "#6c4420")
    s.pen("M1110 116v26M1110 248v16", "#a87838", 12)
    s.pen("M1068 190q42 10 84 0M1058 232q52 12 104 0M1110 270q-5 30 0 70", "#a87838", 3)
    s.pen("M196 60V230", "#c89858", 4)
    s.both(E(196, 250, 24), s.rad(*BRASS), BRASS[2], 2)
    pigeon(s, 1040, 100)
    pigeon(s, 900, 226, 0.9, 0, True)
    s.pen("M820 228h180", "#502c20", 6)
    mouse(s, 286, 161, 1.15)


def counter(s):
    s.fill(R(0, 24, 1280, 286), WALNUT[1])
    for i, x in enumerate(range(0, 1280, 64)):
        lean = 34 if i % 2 else -34
        boards = "".join(f"M{x} {y - lean // 2}l64 {lean}v22l-64 {-lean}z" for y in range(62, 290, 44))
        s.fill(boards, WALNUT[0], 0.32 if i % 2 else 0.2)
    s.pen("".join(f"M{x} 44V282" for x in range(0, 1280, 64)), WALNUT[2], 1.2, 0.5)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), "#2c4470")
        s.pen("".join(f"M{x} {top + 7}v{5 if x % 80 else 8}" for x in range(0, 1280, 16)), BRASS[1], 2.4)
    edges(s, BRASS, WALNUT)


def tablecloth(s, cloth, colour):
    s.line(cloth, "#fffaf0", 7)
    gingham(s, cloth, dim(colour, 0.1), light(colour, 0.4), 30, 0.3)


def awning(s):
    for i, x in enumerate(range(20, 1300, 124)):
        cog(s, x, 42, 34 - i % 2 * 6, 9, COPPER if i % 2 else BRASS, 2.2)
    s.both(R(-10, -10, 1300, 52), s.down("#2c4470", "#3c5c94"), OUT, 3)
    s.pen("M0 35H1280", BRASS[1], 2)
    for x in range(82, 1280, 248):
        s.pen(f"M{x} 44v22", OUT, 1.6)
        s.line(E(x + 14, 76, 6), "#fff", 3)
        solid(s, B((x - 14, 67, 0), (x + 14, 67, 0), (x + 9, 85), (x - 9, 85)), JASPER, 2)


def card(s):
    card_view(s, backdrop, 480, 20, 0.72)
    card_stall(s, JASPER, WALNUT, BRASS)
    cog(s, 115, 195, 13, 8, BRASS, 1.6)
    solid(s, B((20, 72, 0), (80, 48), (115, 8, 0), (150, 48), (210, 72, 0)), ("#6888c0", "#3c5c94", "#2c4470"), 2.6)
    clock_face(s, 115, 54, 19)
    with s.moved(115, 150, 1.2):
        for paint in (breakfast_plate, *stacked(EGG, TOASTED, BACON)):
            paint(s)


def clock_face(s, x, y, r):
    s.both(E(x, y, r), s.lin(*BRASS), OUT, 2)
    s.both(E(x, y, r * 0.8), "#fffaf0", OUT, 1)
    dots(s, arc(x, y, r * 0.62, r * 0.62, 0, 270, 4), 1.1, OUT)
    s.pen("M%sL%sL%s" % (J(x - r * 0.35, y - r * 0.2), J(x, y), J(x + r * 0.35, y - r * 0.45)), OUT, 1.8)


# ---------------------------------------------------------------- Eggs on toast


def alarm_clock(s):
    s.ground(3, 43, 40, 6)
    s.pen("M-24 32l-8 10M24 32l8 10", OUT, 6)
    for side in (-1, 1):
        solid(s, E(side * 41, 6, 13, 9, side * 62), BRASS, 2.4)
    solid(s, E(0, 10, 39, 31), POST_RED, 2.8)
    clock_face(s, -1, 22, 17)
    egg(s, 27, 33, 0.8, 20)


def ring_of_fire(s):
    flames(s, [(-45, -10), (-36, -2), (36, -2), (45, -10)], 22)


def egg_pan(s):
    frying_pan(s, 0, -24, palette=COPPER, handle=WALNUT, rx=45, ry=19)


def frying_egg(s, raw):
    sunny_egg(s, 0, -23, 1.1, raw=raw)


def plated_egg(s):
    sunny_egg(s, -2, -10, 1.05)


def plated_toast(s):
    top = rr([(-34, -24), (28, -28), (41, 5), (-38, 10)], 7)
    slab(s, top, 8, PASTRY, BAKED, 1.8, lambda: s.fill(top.grow(-4), s.lin(*TOAST["toasted"])), 0)


@placed
def rasher(s):
    wave = [(-24, 0), (-12, -3), (0, 2), (12, -3), (24, 1)]
    solid(s, tube(wave, 11), RASHER, 1.4, lambda: s.pen(wave, "#ffd8b8", 2.6), 0)


def plated_bacon(s):
    rasher(s, 24, -10, 0.95, -58)
    rasher(s, 18, 4, 1, -20)


def plated_tomato(s):
    tomato_slice(s, 27, -7, 16, 0.85)
    tomato_slice(s, 14, 4, 16, 0.85)
    herb_leaf(s, 26, -16, 0.8, -60)


def bacon_tray(s):
    tray(s, inside=lambda: [rasher(s, y / 3, y, 1.35, -4) for y in (-13, -1, 11)], palette=PAL["white"])


def tomato_bowl(s):
    heap = ((0, -23), (-20, -10), (20, -10), (0, -5))
    bowl(s, inside=lambda: [vine_tomato(s, x, y, 1, x) for x, y in heap], palette=PAL["white"], band=JASPER[2])


@placed
def bread_slice(s, palette=PASTRY):
    shape = R(-16, -10, 32, 28, 3) | E(-8, -12, 11, 9) | E(8, -12, 11, 9)
    solid(s, shape, BAKED, 1.8, gloss=0)
    s.fill(shape.grow(-3), s.rad(*palette[1::-1], a=(0.5, 0.5, 0.6)))


def toaster(s):
    """A pillar box."""
    s.ground(3, 64, 42, 8)
    bread_slice(s, 0, -54, 1.05, palette=CRUMB)
    solid(s, R(-38, 46, 76, 20, 6), PAL["iron"], 2.6)
    solid(s, R(-32, -34, 64, 84, 4), POST_RED, 2.8)
    solid(s, B((-39, -28, 0), (-32, -44), (0, -50), (32, -44), (39, -28, 0), (0, -22)).soft(2), POST_RED, 2.8)
    s.both(R(-21, -13, 42, 10, 4), "#38181c", BRASS[1], 2)
    label(s, 0, 22, lambda s, x, y: bread_slice(s, x, y, 0.6), 18)
    solid(s, R(31, -4, 13, 8, 3), BRASS, 2)


def toasting(s):
    glow(s, 0, -8, 34, "#ffc040", 0.9, 16)
    s.fill(R(-18, -11, 36, 6, 3), "#ffe070")
    wisps(s, [(-28, -48), (28, -48)])


def toast_rack(s):
    s.ground(2, 20, 27, 6)
    solid(s, R(-27, 10, 54, 13, 4), STEEL, 2)
    for x in (-14, 0, 14):
        strand(s, [(x - 6, 14), (x - 5, -6), (x + 5, -6), (x + 6, 14)], (*STEEL, OUT), 2.2, 1)


def waiting_toast(s):
    bread_slice(s, 0, -3, 1.1, -6)


# ---------------------------------------------------------------- Fish and chips

OIL_POOL = E(0, -14, 41, 17)


def cog_fryer(s, palette, badge):
    s.ground(3, 38, 50, 8)
    wall = hull(E(0, -12, 43, 17), E(0, 25, 40, 15))
    solid(s, wall, palette, 2.8, gloss=0.3)
    slab(s, cog_shape(0, -14, 46, 14).size(1, 0.46), 6, BRASS, w=2.2)
    s.both(OIL_POOL, s.down("#54280c", "#944c14"), OUT, 1.8)
    s.fill(stripes(OIL_POOL, 8, 1.2, 55) | stripes(OIL_POOL, 8, 1.2, -55), STEEL[1], 0.5, 0.4)
    label(s, 0, 22, badge, 19)


def fish_fryer(s):
    cog_fryer(s, ("#6888c0", "#3c5c94", "#2c4470"), lambda s, x, y: fillet(s, x, y, 0.42))


CHIP_VAT = rr([(-39, -28), (39, -28), (43, 0), (-43, 0)], 5)


def chip_fryer(s):
    """A square vat with a basket, so that nobody takes it for the fish's."""
    s.ground(3, 40, 52, 7)
    solid(s, R(-50, -6, 100, 46, 6), PAL["green"], 2.8, gloss=0.3)
    slab(s, CHIP_VAT.grow(6), 5, STEEL, w=2.2)
    s.both(CHIP_VAT, s.down("#54280c", "#944c14"), OUT, 1.8)
    s.fill(stripes(CHIP_VAT, 8, 1.2, 55) | stripes(CHIP_VAT, 8, 1.2, -55), STEEL[1], 0.5, 0.4)
    strand(s, [(0, 2), (0, 12, 0), (0, 18)], (*STEEL, OUT), 5, 2)
    label(s, 0, 24, lambda s, x, y: chips(s, x, y + 4, 0.62), 17)


def hot_vat(s):
    s.fill(CHIP_VAT.grow(-1), s.down("#6c2c0c", "#a8500f"))
    bubbles(s, CHIP_VAT, 12, "#e8a040", "#6c2c0c")


def fryer_lid(s):
    solid(s, E(0, -17, 41, 18), COPPER, 2.4)
    lock(s, 0, -20, 0.85)


def hot_oil(s):
    s.fill(OIL_POOL.grow(-1), s.down("#6c2c0c", "#a8500f"))
    bubbles(s, OIL_POOL, 12, "#e8a040", "#6c2c0c")


@placed
def fillet(s, raw=False):
    body = B((-38, 2), (-26, -12), (0, -14), (24, -5, 0), (39, -14, 0), (36, 0), (40, 12, 0), (24, 6, 0), (0, 13), (-26, 12)).soft(1.5)

    def skin():
        if raw:
            s.pen("".join(f"M{x} -8l-5 8l5 8" for x in range(-22, 18, 9)), RAW_FILLET[2], 1.4)
        else:
            flecks(s, scatter(body.grow(-3), 16, 1, 5), 3, BATTER[2], 1.8, 0.7)
            flecks(s, scatter(body.grow(-3), 10, 2, 6), 2, "#fff8d0", 1.8)

    solid(s, body, RAW_FILLET if raw else BATTER, 1.8, skin)


def frying_fish(s, raw):
    fillet(s, 0, -18, 0.85, -4, raw=raw)


def frying_chips(s, raw):
    if raw:
        for x, y, turn in ((-16, -21, -14), (15, -21, 16), (0, -15, -4), (-17, -9, 12), (17, -9, -12)):
            solid(s, R(x - 14, y - 3.5, 28, 7, 1.8).turn(turn), POTATO_FLESH, 1.3, gloss=0)
    else:
        chips(s, 0, -16, 1.3, thick=8)


def newspaper(s):
    s.ground(3, 8, 52, 19)
    slab(s, rr([(-42, -20), (46, -17), (52, 19), (-52, 17)], 2), 3, ("#fffdf6", "#f4eee0", "#d8d0c0"), w=2.4, gloss=0)
    s.pen("M-34-13H8", "#706c78", 4)
    s.pen("".join(f"M{x - y // 4} {y}h22" for x in (-38, -10, 18) for y in (-4, 1, 6, 11)), "#a8a4ac", 1.6)


def plated_fish(s):
    fillet(s, -4, 2, 1.05, -6)


def plated_chips(s):
    chips(s, 10, -17, 1.3, thick=8)


def fillet_tray(s):
    tray(s, inside=lambda: [fillet(s, y / 3, y, 0.9, -5, raw=True) for y in (-9, 7)], palette=JASPER, ice=True)


# ---------------------------------------------------------------- Crumpets and pies


@placed
def crumpet(s):
    top = W(0, 0, 19, 13, 0.02)
    slab(s, top, 7, PASTRY, ("#fff6d8", "#f8e0a8", "#e0b870"), 1.7, gloss=0)
    for i, (x, y) in enumerate(scatter(top.grow(-3), 15, 1, 5)):
        s.fill(E(x, y, 1.5 + i % 2 * 0.6, 1.3 + i % 2 * 0.4), PASTRY[3], 0.8)


def crumpets(s):
    """One leans on the other, so that both show their holes."""
    crumpet(s, -9, -14, 1, -28)
    crumpet(s, 6, 0)
    slab(s, rr([(0, -8), (11, -9), (14, -2), (2, -1)], 1.4), 3.4, ("#fffcc8", "#ffec70", "#f0c838", "#a87818"), w=1.1)


def maple_syrup(s):
    glaze(s, W(5, -2, 17, 9), [(-5, 3, 10), (6, 5, 13), (16, 2, 10)], SYRUP)
    maple_leaf(s, 13, -17, 0.85, 14)


@placed
def maple_leaf(s):
    half = [(0, -17), (4, -9), (7, -11), (6, -2), (13, -7), (13, -3), (17, -2), (9, 6), (10, 9), (1, 8), (1, 15)]
    solid(s, rr(half + [(-x, y) for x, y in half[:0:-1]], 0.4), (*POST_RED, "#601018"), 1.2, gloss=0)


def syrup_jug(s):
    s.ground(3, 35, 28, 6)
    s.line(E(17, -16, 9), OUT, 6.6)
    s.line(E(17, -16, 9), SYRUP[0], 3)
    solid(s, R(-7, -40, 14, 12, 3), CANE, 2)
    solid(s, (R(-27, -10, 54, 45, 14) | R(-9, -31, 18, 30)).soft(3), (*SYRUP[:3], OUT), 2.6)
    label(s, 0, 13, lambda s, x, y: maple_leaf(s, x, y, 0.75), 17)


def teapot_oven(s):
    s.ground(3, 42, 54, 8)
    strand(s, [(42, -16), (66, -20), (68, 8), (44, 22)], (*JASPER, OUT), 7, 2.4)
    solid(s, stroke_shape([(-40, 18), (-60, 2), (-70, -24)], 24, 14, 10), JASPER, 2.6)
    solid(s, E(0, -46, 7), BRASS, 2)
    solid(s, E(0, -32, 28, 11), JASPER, 2.6)
    solid(s, E(0, 5, 52, 38), JASPER, 2.8, lambda: dots(s, arc(0, -24, 42, 12, 20, 160, 11), 2.2, "#fff"))
    s.both(R(-31, -5, 62, 38, 14), s.lin(*BRASS), OUT, 2)
    s.both(R(-26, -1, 52, 30, 11), "#402420", OUT, 1.4)
    with s.moved(0, 16, 0.45):
        crumpets(s)


def baking_crumpets(s):
    s.fill(R(-26, -1, 52, 30, 11), s.rad("#ffe890", "#f07828"))
    with s.moved(0, 15, 0.65):
        crumpets(s)
    wisps(s, [(-72, -32)], op=0.9)


def pie(s):
    wall = rr([(-23, -8), (23, -8), (18, 13), (-18, 13)], 4)
    solid(s, wall, STEEL, 1.6, lambda: s.fill(stripes(wall, 6, 1.4), STEEL[2]), 0)
    solid(s, lobes(0, -8, 26, 11, 4.6, 14), PASTRY, 1.6, gloss=0)
    lid = E(0, -12, 19, 11)
    solid(s, lid, ("#e85868", "#a81838", "#701028"), 1.2, gloss=0)
    s.both(stripes(lid, 11, 4.4, 40) | stripes(lid, 11, 4.4, -40), PASTRY[0], PASTRY[2], 0.9)


CUCKOO_DOOR = R(-30, 2, 60, 34, 8)


def cuckoo_oven(s):
    s.ground(3, 44, 58, 7)
    solid(s, rr([(0, -52), (50, -14), (50, 44), (-50, 44), (-50, -14)], 3), WOOD, 2.8)
    strand(s, [(-62, -8), (0, -56, 0), (62, -8)], (*PAL["green"], OUT), 10, 2.4)
    clock_face(s, 0, -20, 17)
    s.both(CUCKOO_DOOR.grow(4), s.lin(*BRASS), OUT, 2)
    s.both(CUCKOO_DOOR, "#402420", OUT, 1.4)
    for x in (-42, 42):
        solid(s, E(x, 22, 4.4, 11), WALNUT, 1.4)
    with s.moved(0, 24, 0.5):
        pie(s)


def baking_pie(s):
    s.fill(CUCKOO_DOOR, s.rad("#ffe890", "#f07828"))
    with s.moved(0, 23, 0.75):
        pie(s)
    s.pen("M-8-38l-8-8l-4 6l-8-10l-4 5l-6-8", BRASS[2], 2.4)
    s.both("M-54-60l-9 3l9 3z", POST_RED[0], OUT, 1.2)
    solid(s, E(-42, -52, 11, 8) | E(-49, -58, 7), (*YOLK[:3], OUT), 1.6)
    dots(s, [(-50, -59)], 1.4, OUT)


def saucer(s):
    dinner_plate(s, 0, 9, 0.55, rim=JASPER[1])


# ---------------------------------------------------------------- The kitchen

EGG = Part("eggs", ["EggFryers1", "EggFryers1"], plated_egg)
TOASTED = Part("toast", ["ToastFryer", "Toast"], plated_toast, -1)
BACON = Side("bacon", ["BaconStall"], plated_bacon, 1, above=True)
TOMATO = Side("tomato", ["TometoStall"], plated_tomato, 1)
COD = Part("cod", ["FishMachine", "FishFry1"], plated_fish)
CHIPS = Part("chips", ["PotatoFry1", "PotatoFry1"], plated_chips, -1)
CRUMPETS = Part("crumpets", ["BreadMachine"], crumpets)
MAPLE = Part("maple_syrup", ["MapleStall"], maple_syrup, 1)
PIE = Part("cherry_pie", ["PieMachine"], pie)

K = 0.88
FISH_FRYERS = row(446, 94, STOVE_Y - 2)
breakfast_plate = layer("breakfast_plate", dinner_plate, rim=POST_RED[1], pattern="#fff")
breakfasts = {"RawItemOnPlate": [EGG], "ToppingOne": [EGG, TOASTED], "ToppingTwo": [EGG, TOASTED, BACON], "ToppingThree": [EGG, TOASTED, TOMATO]}
suppers = {"RawItemOnPlate": [COD], "ToppingTwo": [CHIPS], "ToppingOne or ToppingTwoFinal": [COD, CHIPS]}

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=22,
    name="Clock Tower Tea",
    stations=[
        stoves("eggs", "2", "egg_pan", "EggFryers1", row(56, 98, STOVE_Y), cooking(alarm_clock, ring_of_fire, frying_egg, egg_pan, embers=(0, -23)), "EggAtEight", K)
        | served_on("breakfast_plate", row(56, 98, PLATE_Y - 2), looks_of(breakfast_plate, breakfasts), K),
        batches("toast", "5", "toaster", "ToastFryer", [348, 440], toaster, toasting, "PillarBoxToast", [30, -66], holds=True)
        | portions(row(218, 70, STALL_Y), toast_rack, waiting_toast, name="Toast"),
        stoves("fish", "0", "fish_fryer", "FishFry1", FISH_FRYERS, cooking(fish_fryer, hot_oil, frying_fish), "CogFry", K, covered=True)
        | served_on("newspaper", row(446, 94, PLATE_Y - 12), looks_of(newspaper, suppers), K),
        stoves("chips", "0", "chip_fryer", "PotatoFry1", row(446, 94, STALL_Y - 4), cooking(chip_fryer, hot_vat, frying_chips), "CogFry", K, plates_of="fish"),
        batches("crumpets", "3", "teapot_oven", "BreadMachine", [862, 402], teapot_oven, baking_crumpets, "TeapotBake", [52, -44])
        | portions(row(796, 61, 488), saucer, crumpets, maple_syrup, (62, 62)),
        batches("pies", "1", "cuckoo_oven", "PieMachine", [1044, 396], cuckoo_oven, baking_pie, "CuckooBake", [52, -40])
        | portions(row(983, 61, 472), layer("pie_saucer", dinner_plate, 0, 9, 0.55, rim=POST_RED[1]), pie, reach=(62, 54)),
    ],
    things=[
        under("eggs", tablecloth, 4, 392, 60, 270, colour="#a8c4e8"),
        under("fish", tablecloth, 402, 760, 60, 270, colour="#a4dcd0"),
        under("crumpets", tablecloth, 768, 948, 60, 270, colour="#f8e4b4"),
        under("pies", tablecloth, 956, 1134, 60, 178, colour="#f8c4c8"),
        *stalls("eggs", row(52, 90, STALL_Y, 2), (BACON, bacon_tray), (TOMATO, tomato_bowl), k=0.86),
        *stalls("fish", [[720, 412]], (COD, fillet_tray), k=0.82),
        stall("crumpets", MAPLE, syrup_jug, [858, STALL_Y], (70, 76)),
        *slot_covers("Grill", "fish", fryer_lid, FISH_FRYERS, K),
        dustbin(),
    ],
    locked=cloths(JASPER[2], K),
    dishes=[
        dish("2", "Fried Egg", EGG),
        dish("3", "Crumpets", CRUMPETS, tall=1.1),
        dish("21", "Egg on Toast", EGG, TOASTED),
        dish("31", "Maple Crumpets", CRUMPETS, MAPLE, tall=1),
        dish("0", "Fish and Chips", COD, CHIPS),
        dish("22", "Bacon and Egg on Toast", EGG, TOASTED, BACON),
        dish("1", "Cherry Pie", PIE, tall=1.1),
        dish("23", "Egg and Tomato on Toast", EGG, TOASTED, TOMATO),
    ],
)
