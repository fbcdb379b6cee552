"""Carnival Grill: a Caribbean street on the night of the parade. Beef skewers and aubergines share the painted charcoal
grills and their plates, and jerk chicken comes out of oil drums."""

from art import *
from art.foods.meat import *
from art.kitchen import *
from art.orders import *
from art.scenery import *

NIGHT_AIR = "#7b3f9e"
MAGENTA = ("#ff8cc6", "#ee3a96", "#b01a70")
TURQUOISE = ("#8ff5e4", "#22c4bd", "#0f8a96")
SUNNY = ("#fff29a", "#ffcf2e", "#eb9410")
TANGERINE = ("#ffc070", "#ff8524", "#d6540e")
LIME = ("#d8f77a", "#86d432", "#44982a")
FEATHERS = (MAGENTA, SUNNY, TURQUOISE, TANGERINE, LIME)
AUBERGINE = ("#c27ae8", "#7a2fb0", "#47177a", "#2c0e4c")
CRUMBED = ("#fff0a8", "#ffc648", "#e58e1c", "#92500c")
MAYO = ("#ffffff", "#fffbe8", "#f3dfae", "#a8824a")
JERK = ("#ffbb4a", "#e2701a", "#a03c0c", "#5c240a")
CORN = ("#fff7a8", "#ffd92e", "#f0a30c", "#94580a")
PEPPER_SAUCE = ("#ff7048", "#e81e1e", "#b00d18", "#660812")
BAMBOO = ("#fff3cf", "#f0cf8c", "#c99a52", "#7d5222")

# ---------------------------------------------------------------- The place

PLUME = B((0, 0, 0), (9, -20), (14, -44), (9, -62), (0, -68), (-9, -62), (-14, -44), (-9, -20))


@placed
def feather(s, palette, outlined=True):
    """68 long, growing upwards from 0 0."""
    paint = s.down(*palette[:3])
    s.both(PLUME, paint, OUT, 2.2) if outlined else s.fill(PLUME, paint)
    s.pen("M0-6V-60M0-22l-6-9m6 9l6-9M0-36l-8-10m8 10l8-10M0-49l-6-8m6 8l6-8", lit(palette[0], 0.5), 1.4, 0.75)


def fan(s, x, y, k, spread, count, palettes, outlined=False):
    for i in sorted(range(count), key=lambda i: -abs(i - (count - 1) / 2)):
        palette = palettes[min(i, count - 1 - i) % len(palettes)]
        feather(s, x, y, k, spread * (2 * i / (count - 1) - 1), palette=palette, outlined=outlined)


@placed
def mask(s, w=0):
    """A golden half mask, 84 wide."""
    half = [(0, -9), (16, -16), (43, -23, 0), (37, 2), (22, 15), (9, 11), (0, 5)]
    face = B(*half, *[(-p[0], *p[1:]) for p in half[-2:0:-1]])
    s.both(face, s.lin(*SUNNY), OUT, w) if w else s.fill(face, s.lin(*SUNNY))
    for side in (-1, 1):
        eye = B((side * 8, 1, 0), (side * 18, -7), (side * 31, -7, 0), (side * 21, 5))
        s.both(eye, "#4a1f70", MAGENTA[1], 2.6)
        dots(s, [(side * x, y) for x, y in ((14, -11.5), (23, -14), (32, -16), (31, 4), (24, 10))], 1.5, "#fff")
    s.both(star(0, -12, 9, 5.5, 4), TURQUOISE[1], "#fff", 1.4)


def firework(s, x, y, r, colour, rays=16):
    glow(s, x, y, r * 1.5, colour, 0.45)
    for inner, outer, turn, w in ((0.5, 0.92, 0, 2.4), (0.2, 0.58, 180 / rays, 2)):
        ends = (arc(x, y, r * k, r * k, turn, 360 + turn, rays + 1)[:-1] for k in (inner, outer))
        s.pen("".join("M%sL%s" % (J(*a), J(b[0], b[1] + r * 0.06)) for a, b in zip(*ends)), lit(colour, 0.35), w, 0.9)
    dots(s, arc(x, y + r * 0.09, r * 1.04, r * 1.04, 0, 360, rays + 1)[:-1], 2, "#fff8dc")


@placed
def town_house(s, colour, high, wide=104):
    """With a tin roof, lit shutters and a fretwork balcony."""
    wall, trim = mix(colour, "#a85ad8", 0.36), "#e9c4ea"
    half = wide // 2
    s.fill(R(-half, -high, wide, high), s.down(dim(wall, 0.12), wall, mix(wall, "#ffb070", 0.45)))
    s.fill(f"M{-half - 7} {-high}l20-24h{wide - 26}l20 24z", "#54307f")
    s.pen(f"M{-half - 4} {1 - high}" + "q5 8 10 0" * (wide // 10 + 1), trim, 2, 0.7)
    windows = "".join(f"M{x - 8} {y}v-20a8 8 0 0 1 16 0v20z" for x in (-30, 0, 30) for y in (46 - high, 100 - high))
    s.pen(windows, dim(wall, 0.3), 6)
    s.fill(windows, "#ffdf8e")
    rail = f"M{-half} {40 - high}h{wide}M{-half} {55 - high}h{wide}"
    s.pen(rail + "".join(f"M{x} {40 - high}v15" for x in range(-half, half + 1, 8)), trim, 1.8, 0.8)


@placed
def palm(s, colour):
    s.fill(stroke_shape([(0, 0), (8, -70), (2, -150)], 13, 9, 7), colour)
    for x, y in ((-62, -122), (-58, -166), (-22, -194), (30, -192), (64, -162), (62, -118)):
        s.fill(stroke_shape([(2, -150), (x * 0.55, min(y, -150) - 12), (x, y)], 3, 15, 0.5), colour)


def crowd(s, y, colour, seed):
    """Heads, and arms in the air."""
    chance = random.Random(seed)
    heads = [(x + chance.uniform(-8, 8), y + chance.uniform(-6, 6)) for x in range(0, 1290, 33)]
    arms = "".join("M%sq%s" % (J(x + side * 9, v + 18), J(side * 10, -10, side * 9, -32))
                   for x, v in heads for side in (-1, 1) if chance.random() < 0.3)
    s.pen(arms, colour, 5)
    dots(s, heads, 8.5, colour)
    dots(s, [(x, v + 26) for x, v in heads], 19, colour)


def confetti(s, area, count, length, w, op):
    for i, palette in enumerate(FEATHERS):
        flecks(s, scatter(area, count, i + 3, 30), length, palette[0], w, op, seed=i)


def backdrop(s):
    sky(s, "#1c1a66", "#3c2a92", "#a03fa8", "#ff8f78")
    dots(s, scatter(R(0, 0, 1280, 190), 60, 4, 30), 1.2, "#fff", 0.7)
    for x, y, r, colour in ((455, 138, 44, "#ff6ab8"), (655, 122, 34, "#ffd23e"), (850, 142, 48, "#4fe8e0"),
                            (560, 186, 20, "#b0f060"), (752, 190, 22, "#ff9a4a"), (290, 112, 26, "#4fe8e0")):
        firework(s, x, y, r, colour, 16 if r > 25 else 10)
    hills(s, (250, 216, 240, 256, 232, 214, 246), "#7a3a9e", "#c85aa0")
    for i, x in enumerate((392, 484, 576, 704, 796, 888)):
        town_house(s, x, 330, 0.8, colour=(TURQUOISE, MAGENTA, TANGERINE)[i % 3][1], high=(128, 112, 104, 104, 118, 130)[i])
    town_house(s, 50, 330, 1.08, colour=MAGENTA[1], high=110)
    for x, colour, high in ((160, TURQUOISE, 190), (278, TANGERINE, 150), (1000, MAGENTA, 150), (1236, TANGERINE, 180)):
        town_house(s, x, 330, 1.08, colour=colour[1], high=high)
    palm(s, 350, 330, 0.95, colour="#241c62")
    palm(s, 940, 330, 0.85, flip=True, colour="#241c62")
    for x0, x1, y0, y1 in ((100, 480, 176, 214), (480, 800, 214, 212), (800, 1180, 212, 170)):
        string_lights(s, sagging(x0, y0, x1, y1, 22, 11), "#ffd76a", "#3a2470")
    for x, k, ranks in ((1126, 1, FEATHERS), (196, 0.72, FEATHERS[2:] + FEATHERS[:2])):
        y = 330 - 78 * k
        glow(s, x, y - 20 * k, 170 * k, "#ffd080", 0.55)
        for size, palette in zip((2, 1.5, 1), ranks):
            fan(s, x, y, size * k, 96, 11, [hazy(palette, NIGHT_AIR, 0.15)])
        s.fill(R(x - 96 * k, y + 26 * k, 192 * k, 60, 12), s.down(*hazy(MAGENTA, NIGHT_AIR, 0.3)))
        dots(s, [(x + u * k, y + 36 * k) for u in range(-84, 85, 14)], 3 * k, "#ffe9a0")
        mask(s, x, y, 1.25 * k)
    crowd(s, 304, "#7a3496", 1)
    crowd(s, 320, "#50257c", 2)
    confetti(s, R(0, 80, 1280, 220), 14, 4, 3, 0.8)


def bunting_band(s, y, high):
    s.fill(R(0, y, 1280, high), "#4a2488")
    for i, palette in enumerate(FEATHERS):
        s.fill("".join(f"M{x} {y}h32l-16 {high - 2}z" for x in range(i * 32, 1280, 160)), palette[1])
    dots(s, [(x, y + high - 6) for x in range(0, 1281, 32)], 2.2, "#fff")


def counter(s):
    s.fill(R(0, BACK, WIDE, 240), s.down("#9d8ae6", "#b9a6f2", "#a48ee8"))
    rows = (20, 44, 74, 108, 146, 188, 234, 286, 310)
    lozenges = ""
    for top, middle, bottom in zip(rows[0::2], rows[1::2], rows[2::2]):
        for x in range(-192, 1500, 128):
            corners = ((x, top), (x + 64, middle), (x, bottom), (x - 64, middle))
            lozenges += "M" + "L".join(J(towards_back(u, v), v) for u, v in corners) + "z"
    s.fill(lozenges, "#d6c6ff", 0.4)
    s.pen(lozenges, "#ffe9a8", 1.4, 0.45)
    confetti(s, R(0, 56, 1280, 220), 12, 4, 3.4, 0.8)
    bunting_band(s, 23, 21)
    bunting_band(s, 293, 18)
    edges(s, TURQUOISE)


def plumed_band(s, left, right, y, k=1):
    """Feathers that hang from a sequined hem at y."""
    step = 40 * k
    count = int((right - left) / step)
    for rank, size in ((0, 0.86), (1, 0.7)):
        for i in range(rank, count + 1, 2):
            feather(s, left + i * step, y - 12 * k, size * k * 1.08, 180 + (i % 3 - 1) * 7, palette=FEATHERS[i % 5])
    hem = R(left - 8, y - 60 * k, right - left + 16, 66 * k, 6 * k)
    solid(s, hem, MAGENTA, 2.8, gloss=0, paint=s.down(MAGENTA[2], MAGENTA[1], MAGENTA[0]))
    for v in (-40, -28, -16):
        dots(s, [(left + (i + v % 8 / 8) * step / 2, y + v * k) for i in range(2 * count)], 3.4 * k, "#ffc0e4", 0.45)
    s.both(R(left - 10, y - 5 * k, right - left + 20, 13 * k, 6 * k), s.down(*SUNNY), OUT, 2.4)
    dots(s, [(left + i * step, y + 1.5 * k) for i in range(count + 1)], 4.6 * k, OUT)
    dots(s, [(left + i * step, y + 1.5 * k) for i in range(count + 1)], 3.2 * k, TURQUOISE[0])


def awning(s):
    plumed_band(s, 0, 1280, 44)


def card(s):
    s.fill(R(0, 0, 230, 230), s.down("#1c1a66", "#3c2a92", "#a03fa8", "#ff8f78"))
    for x, y, r, colour in ((30, 34, 24, "#ff6ab8"), (202, 30, 22, "#4fe8e0")):
        firework(s, x, y, r, colour, 12)
    for x, palette in ((14, TURQUOISE), (115, MAGENTA), (216, TANGERINE)):
        town_house(s, x, 214, 0.7, colour=palette[1], high=130)
    s.fill(R(0, 206, 230, 24), s.down("#8a4aa8", "#50257c"))
    harlequin = lambda front: s.fill((stripes(front, 26, 9, 40) | stripes(front, 26, 9, -40)), SUNNY[1], 0.85)
    card_stall(s, MAGENTA, SUNNY, TURQUOISE, harlequin)
    fan(s, 115, 66, 0.86, 72, 7, FEATHERS, True)
    solid(s, R(26, 62, 178, 18, 8), TURQUOISE, 2.8)
    dots(s, [(x, 71) for x in range(38, 200, 14)], 2.8, "#fff6c0")
    mask(s, 115, 68, 0.9, w=2.4)
    with s.moved(115, 148, 0.98):
        platter(s)
        for paint in stacked(BEEF_BESIDE, AUBERGINE_BESIDE, RINGS, MAYONNAISE):
            paint(s)


# ---------------------------------------------------------------- Skewers and aubergines


@placed
def skewer(s, raw=False):
    """Four cubes of beef on a stick, 92 long."""
    strand(s, [(-46, 0), (44, 0)], BAMBOO, 3.4, 1.3)
    for i, x in enumerate((26, 10, -6, -22)):
        cube = R(x - 9, -10.5, 18.5, 21, 5.5).turn((9, -7, 6, -10)[i])

        def marks():
            if raw:
                return s.pen([(x - 3, -7), (x + 1, -1), (x - 1, 6)], "#ffe9e0", 1.7)
            s.fill(stripes(cube.grow(-2.2), 8, 2.8, 55).soft(0.6), SEARED[3], 0.8)

        solid(s, cube, RED_MEAT if raw else ("#f0a25a", "#bc5c28", "#853416", SEARED[3]), 2, marks, 0.7)


AUBERGINE_SHAPE = B((-30, -6), (-16, -10), (2, -16), (22, -17), (35, -3), (26, 13), (4, 14), (-16, 7), (-30, 4))


def calyx(s):
    strand(s, [(-30, -1), (-38, -3), (-42, -8)], HERB, 4.6, 1.5)
    cap = rr([(-34, -8), (-18, -13), (-24, -4), (-14, 0), (-24, 3), (-19, 12), (-34, 7)], 1.2)
    piece(s, cap, HERB, 1.7)


@placed
def aubergine(s):
    solid(s, AUBERGINE_SHAPE, AUBERGINE, 2.2, gloss=0)
    s.fill(stroke_shape([(-10, -7), (8, -11.5), (24, -11)], 1, 4.4, 2), "#fff", 0.7)
    calyx(s)


@placed
def aubergine_half(s, raw=False):
    """Its cut side up, in a broad rim of skin."""
    solid(s, extrude(AUBERGINE_SHAPE, 8), AUBERGINE, 2.3, gloss=0, paint=s.down(AUBERGINE[0], "#9440cc", AUBERGINE[2]) if raw else s.down("#94528c", "#6c2a64", "#38102e"))
    flesh = AUBERGINE_SHAPE.grow(-4.8)
    s.both(flesh, s.lin(*(("#fffff0", "#f4f8d4", "#d4e0a0") if raw else ("#ffd070", "#e8983c", "#b8601c"))), AUBERGINE[3], 1)
    if raw:
        flecks(s, arc(12, -1, 13, 6, 0, 330, 10), 1.2, "#b8a060", 1.6, turn=0)
    else:
        s.fill(stripes(flesh.grow(-1), 11, 4, 35).soft(0.8), "#5c2408", 0.9)
        flecks(s, scatter(flesh.grow(-2), 5, 5, 8), 2, "#4f9a2c", 2)
    s.fill(stroke_shape([(-6, 13), (8, 17), (22, 16.5)], 0.6, 2.2, 0.6), "#fff", 0.6)
    calyx(s)


@placed
def onion_ring(s):
    hoop = extrude(W(0, 0, 14.5, 11, 0.04, 11, 3), 3) - E(0, 0.6, 7.2, 4.2)
    crumbs = lambda: dots(s, arc(0, 1.6, 11, 8.6, 10, 330, 9), 0.8, CRUMBED[3], 0.55)
    solid(s, hoop, CRUMBED, 1.8, crumbs, 0.7)


@placed
def dollop(s):
    """Smoothed with a spoon, and with chives."""
    solid(s, W(0, -1, 16.5, 9.5, 0.04, 9, 2), MAYO, 1.6, gloss=0)
    s.pen([(-10, 0), (-3, -5), (8, -4), (7, 1), (-1, 0)], MAYO[2], 1.8)
    flecks(s, [(-5, -4), (3, -6), (2, 2), (10, -1), (-8, 3)], 2.2, HERB[1], 1.9, seed=3)


GRILL_BED = rr([(-49, -36), (49, -36), (57, 5), (-57, 5)], 7)


def grill(s):
    feet(s, 46, 42)
    whole = rr([(-55, -42), (55, -42), (65, 11), (59, 40), (-59, 40), (-65, 11)], 7)
    s.fill(whole, s.lin("#fff", *STEEL[1:]))
    front = whole & R(-70, 11, 140, 40)

    def painted():
        for i, x in enumerate(range(-66, 66, 22)):
            s.fill(rr([(x, 11), (x + 22, 11), (x + 11, 30)], 1) & front, (SUNNY, TURQUOISE)[i % 2][1])
        dots(s, [(x, 32) for x in range(-44, 45, 22)], 2.6, "#fff")

    solid(s, front, MAGENTA, 2, painted, 0.4)
    s.line(whole, OUT, 3)
    coals(s, GRILL_BED, False)


def grill_fire(s):
    coals(s, GRILL_BED, True)
    flames(s, [(-49, -8), (-40, -27), (41, -27), (50, -7)], 22)


def grilling_beef(s, raw):
    skewer(s, 2, -28, 0.98, -6, raw=raw)
    skewer(s, -1, -8, 1.04, -6, raw=raw)


def grilling_aubergine(s, raw):
    aubergine_half(s, 3, -21, 1.18, -4, raw=raw)


def platter(s):
    dinner_plate(s, rim=TURQUOISE[1], pattern="#fff29a", half=63)


def beef_alone(s):
    skewer(s, 2, -20, 1, -14)
    skewer(s, 1, -2, 1.04, -10)


def beef_beside(s):
    skewer(s, -1, -33, 0.98, -10)


def beef_ordered(s):
    """In a mixed grill's order the two lean side by side, so that the toppings in front hide neither."""
    with s.moved(-21, 0, 0.8, -62, tall=1.45):
        skewer(s)


def aubergine_alone(s):
    aubergine_half(s, 3, -15, 1.2, -10)


def aubergine_beside(s):
    aubergine_half(s, 4, -5, 0.98, -4)


def aubergine_ordered(s):
    aubergine_half(s, 17, 0, 0.98, -62)


def plated_rings(s):
    onion_ring(s, -31, 1, 1.2, -20)
    onion_ring(s, -16, 11, 1.25, 8)


def plated_mayonnaise(s):
    solid(s, B((10, 1, 0), (50, 1, 0), (46, 16), (30, 22), (14, 16)), PAL["blue"], 2, gloss=0)
    s.both(E(30, 1, 20, 10.5), PAL["blue"][0], OUT, 2)
    dollop(s, 30, 0, 1.04)


def skewer_tray(s):
    def skewers():
        for y in (-11, 6):
            skewer(s, 0, y, 0.92, -6, raw=True)

    tray(s, k=1.1, inside=skewers, ice=True)


def aubergine_crate(s):
    def heap():
        for x, y, turn in ((-12, -21, 14), (15, -17, 168), (-17, -3, 8), (18, -1, 176)):
            aubergine(s, x, y, 0.72, min(turn, 180 - turn) * (1 if turn < 90 else -1), turn > 90)

    crate(s, k=1.1, inside=heap, palette=LIME, badge=lambda s, x, y: aubergine(s, x + 1, y, 0.27, 35))


def ring_basket(s):
    def heap():
        s.both(star(0, -10, 44, 31, 7).size(1, 0.5).soft(1.5), "#fffaf0", OUT, 1.8)
        for x, y, turn in ((-10, -26, -25), (12, -25, 20), (-23, -12, -15), (23, -11, 20), (0, -14, 0), (-11, -1, 5), (13, 0, -8)):
            onion_ring(s, x, y, 1, turn)

    basket(s, k=1.1, inside=heap)


def mayonnaise_bowl(s):
    def cream():
        filling(s, MAYO, 35)
        spoon(s, 18, -8, 36, -32, TANGERINE)
        dollop(s, -2, -7, 1.8)

    bowl(s, k=1.1, inside=cream, palette=PAL["blue"], band=SUNNY[1], half=40)
    garlic = B((0, -16, 0), (4, -8), (12, 0), (9, 10), (0, 11), (-9, 10), (-12, 0), (-4, -8)).move(38, 28)
    solid(s, garlic, ("#ffffff", "#fbf0f4", "#dcc4d8"), 2, lambda: s.pen("M37 20q-7 10-3 18M39 20q7 10 3 18", "#c0a0bc", 1.2))


# ---------------------------------------------------------------- Jerk chicken

DRUM_BED = rr([(-43, -22), (43, -22), (47, 8), (-47, 8)], 5)


def drum_hoops(s, shape):
    for x in (-33, 29):
        s.both(R(x, -70, 5, 140) & shape, s.side(*SUNNY), dim(TANGERINE[2]), 1)


def drum_body(s):
    s.ground(3, 45, 52, 6)
    for x in (-36, 36):
        strand(s, [(x * 0.85, 28), (x * 1.12, 44)], IRON, 5, 1.8)
    belly = B((-54, -6, 0), (54, -6, 0), (55, 18), (48, 36, 0), (-48, 36, 0), (-55, 18)).soft(4)

    def painted():
        drum_hoops(s, belly)
        s.both(star(0, 24, 9, 4.2), SUNNY[0], dim(TANGERINE[2]), 1)

    solid(s, belly, TANGERINE, 2.8, painted, 0)


def drum(s):
    """An oil drum on its side, cut open."""
    lid = rr([(-48, -56), (48, -56), (51, -24), (-51, -24)], 10)
    s.both(R(-13, -62, 26, 9, 4), s.down(*WOOD), OUT, 2.2)
    solid(s, lid, TANGERINE, 2.8, gloss=0)
    s.both(lid.grow(-5), s.down("#2f2222", "#6e5650"), OUT, 1.2)
    drum_body(s)
    s.both(DRUM_BED.grow(5.5), s.lin(*STEEL), OUT, 2.6)
    coals(s, DRUM_BED, False)


def drum_fire(s):
    glow(s, 0, -30, 42, "#ff9a3a", 0.8, 20)
    coals(s, DRUM_BED, True)
    flames(s, [(-36, -14), (-20, -20), (22, -20), (37, -13)], 24)


def drum_shut(s):
    drum_body(s)
    lid = B((-55, 10, 0), (-54, -16), (-45, -36, 0), (45, -36, 0), (54, -16), (55, 10, 0)).soft(5)
    solid(s, lid, TANGERINE, 2.8, lambda: drum_hoops(s, lid))
    lock(s, 0, 0, 1.1)


@placed
def chicken_leg(s, raw=False):
    """A whole leg, thigh and drumstick, scored for the spices."""
    solid(s, many([tube([(22, -12), (35, -23)], 7), E(34.5, -28, 4.8), E(40, -22, 4.8)]).soft(0.6), BONE, 1.9, gloss=0)
    meat = B((-35, 0), (-28, -16), (-10, -21), (4, -16), (20, -20, 0), (29, -11, 0), (24, 4), (10, 14), (-10, 16), (-28, 13)).soft(2)

    def spiced():
        for x, y in ((-21, -3), (-9, -2), (3, -1)):
            cut = stroke_shape([(x + 4, y - 10), (x, y), (x - 1, y + 10)], 0.8, 4.4, 0.8)
            s.both(cut, "#f7b0a4" if raw else "#ffe0a0", "#d9887c" if raw else JERK[3], 1.2)
        if not raw:
            flecks(s, scatter(meat.grow(-3), 11, 3, 6), 1.2, JERK[3], 1.9, 0.7)
            flecks(s, scatter(meat.grow(-4), 4, 8, 9), 2, "#5cb238", 1.9)

    solid(s, meat, POULTRY if raw else JERK, 2.3, spiced, 0.75)


def smoking_chicken(s, raw):
    chicken_leg(s, -2, -9, 1.02, 6, raw=raw)


@placed
def cob(s, husk=False):
    """Corn, 60 long."""
    body = stroke_shape([(-21, 0), (0, 0), (23, 0)], 19, 20, 13)

    def kernels():
        s.fill(stripes(body, 5.6, 1) | stripes(body, 5.2, 1, 90), CORN[2], 0.9, 0.3)
        if not husk:
            flecks(s, [(-12, 2.6), (-1, -2.6), (10, 2.6)], 2, "#a8500f", 3.4, 0.6, turn=0)

    strand(s, [(-28, 0), (-37, 0)], LIME, 5, 1.6)
    solid(s, body, CORN, 2, kernels, 0.7)
    for turn in (-24, 26) if husk else ():
        herb_leaf(s, -32, 0, 1.9, turn, palette=(*LIME, HERB[3]), wide=3.6)


@placed
def bonnet(s, palette=PEPPER_SAUCE):
    """A Scotch bonnet pepper."""
    piece(s, lobes(0, 0, 12, 10, 6, 5).soft(1), palette, 1.7)
    s.pen("M-4-4q-3 5-1 10M4-4q3 5 1 10", palette[2], 1.2)
    s.pen("M-8-3l2-3", "#fff", 1.8, 0.8)
    strand(s, [(0, -7), (1, -12), (5, -15)], HERB, 2.8, 1.1)


def chicken_plate(s):
    dinner_plate(s, rim=SUNNY[1], pattern=MAGENTA[1], half=58)


def plated_chicken(s):
    chicken_leg(s, 0, -10, 1.14)


def plated_corn(s):
    cob(s, 14, 9, 1.08, -14)


def plated_pepper_sauce(s):
    glaze(s, W(-14, -25, 23, 9, 0.1, 9, 4, -6), [(-29, -19, 11), (-15, -18, 15), (-1, -21, 8)], PEPPER_SAUCE)
    bonnet(s, -36, 5, 1.05, -20)


def chicken_tub(s):
    def legs():
        filling(s, ("#c9793a", "#96481c", "#6b2c10", "#4a1c0c"), 36)
        chicken_leg(s, -8, -19, 0.72, -12, True, raw=True)
        chicken_leg(s, 6, -8, 0.82, -4, raw=True)

    tub(s, k=1.1, inside=legs, palette=TURQUOISE, hoop=BRASS, badge=lambda s, x, y: drumstick(s, x - 1, y + 1, 0.32, -30))


def corn_sack(s):
    def cobs():
        for x, y, turn in ((-19, -14, -116), (19, -14, -64), (0, -19, -90)):
            cob(s, x, y + 3, 0.84, turn, husk=True)

    sack(s, k=1.1, inside=cobs, badge=lambda s, x, y: cob(s, x + 1, y - 1, 0.3, -40))


def pepper_sauce(s):
    s.ground(6, 36, 48, 7)
    bottle(s, -8, 2, 1.02, palette=PEPPER_SAUCE, cap=LIME, badge=lambda s, x, y: flames(s, [(x, y + 6)], 15))
    bonnet(s, 27, 14, 1.25, 14, palette=(*TANGERINE, "#8a3408"))
    bonnet(s, -33, 27, 1.2, -16)
    bonnet(s, 20, 29, 1.3, -6)


# ---------------------------------------------------------------- The kitchen

BEEF = Part("beef_skewers", ["MeatMachine", "MeatFry"], beef_alone)
BEEF_BESIDE = Part(BEEF.item, BEEF.taps, beef_beside, ordered=beef_ordered)
GRILLED_AUBERGINE = Part("aubergine", ["Brinjal", "BrinjalFry1"], aubergine_alone)
AUBERGINE_BESIDE = Part(GRILLED_AUBERGINE.item, GRILLED_AUBERGINE.taps, aubergine_beside, ordered=aubergine_ordered)
RINGS = Side("onion_rings", ["OnionStall"], plated_rings, 1)
MAYONNAISE = Side("garlic_mayonnaise", ["MayonesseStall"], plated_mayonnaise, 2)
CHICKEN = Part("jerk_chicken", ["ChickenStall", "Chicken"], plated_chicken)
SAUCE = Topping("pepper_sauce", ["ChilliSauceStall"], plated_pepper_sauce, 1)
SWEETCORN = Side("sweetcorn", ["CornStall"], plated_corn, 2, layer("raised_cob", cob, rot=-42))
BOTH = (BEEF_BESIDE, AUBERGINE_BESIDE)


def mixed_grill(code, name, *toppings):
    return dish(code, name, *BOTH, *toppings, tall=1, layout=UPRIGHT)


PLATTERS = {
    "RawItemOnPlate": (GRILLED_AUBERGINE,),
    "ToppingOne": (GRILLED_AUBERGINE, RINGS),
    "ToppingTwo": (GRILLED_AUBERGINE, MAYONNAISE),
    "ToppingOneAddThree or ToppingTwoAddThree": (GRILLED_AUBERGINE, RINGS, MAYONNAISE),
    "MeatOnPlate": (BEEF,),
    "ToppingOneAddOne": (BEEF, RINGS),
    "ToppingTwoAddOne": (BEEF, MAYONNAISE),
    "ToppingOneAddFour or ToppingTwoAddFour": (BEEF, RINGS, MAYONNAISE),
    "BrinjalOnMeatPlate or MeatOnBrinjalPlate": BOTH,
    "ToppingOneAddTwo or BrinjalOnOnionANdMeatPlate or MeatOnOnionANdBrinjalPlate": (*BOTH, RINGS),
    "ToppingTwoAddTwo or BrinjalOnMAyoAndMeatPlate or MeatOnMAyoAndBrinjalPlate": (*BOTH, MAYONNAISE),
    "ToppingOneFinal or ToppingTwoFinal or BrinjalWithAllToppings or MeatWithAllToppings": (*BOTH, RINGS, MAYONNAISE),
}

GRILLS, DRUMS, PLATE_Y, STALL_Y = row(130, 150, 394), row(650, 122, 398, 4), 490, 568
STALLS = [("skewers", BEEF, skewer_tray, 80), ("aubergines", GRILLED_AUBERGINE, aubergine_crate, 214),
          ("skewers", RINGS, ring_basket, 348), ("skewers", MAYONNAISE, mayonnaise_bowl, 478),
          ("chicken", CHICKEN, chicken_tub, 696), ("chicken", SWEETCORN, corn_sack, 833), ("chicken", SAUCE, pepper_sauce, 970)]
GRILL_SOUNDS = dict(cook=["GujaratDabeliFry1"], plate=["Pick2"], topping1=["ExtraItemAdd"], topping2=["CreamAdd"])
grill_cover = layer("locked_grill", stove_cover, 0, 0, 1.18, colour=MAGENTA[1])
on_the_same_grill = cooking(grill, grill_fire, grilling_aubergine, embers=(4, -20))

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=21,
    name="Carnival Grill",
    stations=[
        dict(
            name="skewers", kind="manual", raw_code="18", item="charcoal_grill", plate_item="platter", sounds=GRILL_SOUNDS,
            slots=slots("MeatFry", GRILLS, cover=[]),
            slot_looks=cooking(grill, grill_fire, grilling_beef, embers=(2, -18)),
            plates=plates(row(130, 150, PLATE_Y), reach=[128, 72]),
            plate_looks={"Idle": [platter]} | {state: [platter, *stacked(*parts)] for state, parts in PLATTERS.items()},
        ),
        dict(
            name="aubergines", kind="manual", raw_code="11", item="charcoal_grill", sounds=GRILL_SOUNDS,
            shares_slots="skewers", plates_of="skewers",
            slots=slots("BrinjalFry1", GRILLS),
            slot_looks={state: look[1:] for state, look in on_the_same_grill.items()},
            reach=[132, 100],
        ),
        dict(
            name="chicken", kind="manual", raw_code="0", item="jerk_drum", plate_item="chicken_plate",
            sounds=dict(cook=["MumbaiEggFry1"], plate=["Pick4"], topping1=["CreamAdd"], topping2=["ExtraItemAdd"]),
            slots=slots("Chicken", DRUMS, cover=[]),
            slot_looks=cooking(drum, drum_fire, smoking_chicken, embers=(-6, -10)),
            reach=[114, 96],
            plates=plates(row(696, 137, PLATE_Y), reach=[120, 72]),
            plate_looks=two_toppings([chicken_plate], CHICKEN, SAUCE, SWEETCORN),
        ),
    ],
    things=[
        *(stall(station, part, look, [x, STALL_Y]) | dict(reach=[112, 84]) for station, part, look, x in STALLS),
        dict(name="GrillUnlockTwoSprite", station="skewers", look=[grill_cover], at=GRILLS[1]),
        dict(name="GrillUnlockThreeSprite", station="skewers", look=[grill_cover], at=GRILLS[2]),
        dict(name="OvenTwoUnlockedSprite", station="chicken", look=[drum_shut], at=DRUMS[2]),
        dict(name="OvenThreeUnlockedSprite", station="chicken", look=[drum_shut], at=DRUMS[3]),
        dustbin(),
    ],
    locked=dict(slot=[grill_cover], plate=[layer("locked_plate", plate_cover, 0, 0, 1.15, colour=TURQUOISE[1])]),
    dishes=[
        dish("18", "Beef Skewers", BEEF),
        dish("0", "Jerk Chicken", CHICKEN),
        dish("15", "Skewers with Onion Rings", BEEF, RINGS),
        dish("11", "Grilled Aubergine", GRILLED_AUBERGINE),
        dish("01", "Jerk Chicken with Corn", CHICKEN, SWEETCORN),
        dish("12", "Aubergine with Onion Rings", GRILLED_AUBERGINE, RINGS),
        mixed_grill("14", "Mixed Grill"),
        dish("16", "Garlic Skewers", BEEF, MAYONNAISE),
        dish("13", "Garlic Aubergine", GRILLED_AUBERGINE, MAYONNAISE),
        dish("02", "Fiery Jerk Chicken", CHICKEN, SAUCE),
        dish("17", "Parade Skewers", BEEF, RINGS, MAYONNAISE),
        dish("1", "Parade Aubergine", GRILLED_AUBERGINE, RINGS, MAYONNAISE),
        dish("03", "Fiery Chicken with Corn", CHICKEN, SAUCE, SWEETCORN),
        mixed_grill("110", "Mixed Grill with Onion Rings", RINGS),
        mixed_grill("111", "Garlic Mixed Grill", MAYONNAISE),
        mixed_grill("19", "Carnival King's Platter", RINGS, MAYONNAISE),
    ],
)
