"""Blueberry Hill: a farm stand above the berry fields, with balloons rising in the early morning. A big grill whose heat
the player holds, three small pans for burgers, and a griddle for pancakes."""

from art import *
from art.foods.meat import *
from art.kitchen import *
from art.orders import *
from art.scenery import *

DAWN_AIR = "#ffe4d6"
BERRY = ("#9fb4ff", "#4f62d6", "#2f3596", "#1e1f5e")
BLUE_PAINT = ("#a9c4ff", "#6388e6", "#3c56b0")
BUTTERMILK = ("#fffbe8", "#ffeebc", "#e8c784")
PINE = ("#f7d9a4", "#dba668", "#a8703a")
ROSE = ("#ffb8b0", "#f5766e", "#c8464e")
BUSHES = ("#a4d88a", "#5fae72", "#3a8266")
CABBAGE = ("#f0a8f0", "#b848c0", "#7d2490", "#4f1260")
TOMATO = ("#ff9a78", "#f03c2c", "#bc1c1c", "#701010")
MINT = ("#c8f278", "#6cc832", "#389424", "#1f5814")
CHEESE = ("#ffffff", "#fff6d8", "#f2d492", "#7d4e1c")
JAM = ("#ff7a88", "#e81f44", "#a80f30", "#660a20")
PANCAKE = ("#ffd98a", "#f0a444", "#d07a24", "#7d4210")
BATTER = ("#fffef4", "#fff3cc", "#f0d89c", "#b08c4c")

# ---------------------------------------------------------------- The place


@placed
def blueberry(s):
    piece(s, E(0, 0, 7.4, 6.8), BERRY, 1.4)
    s.fill(star(1, -1.6, 3, 1.5), BERRY[3], 0.85)
    dots(s, [(-3.6, -2.6)], 1.2, "#fff", 0.8)


@placed
def balloon(s, one, two):
    """100 high, its basket at 0 0."""
    envelope = B((-8, -18, 0), (-27, -44), (-35, -72), (-22, -96), (0, -102), (22, -96), (35, -72), (27, -44), (8, -18, 0))
    s.pen("M-7-19l3 12M7-19l-3 12", "#a8826e", 1.2)
    s.fill(R(-6, -8, 12, 10, 2.5), "#c08a5c")
    for width, colour in ((1, one), (0.66, two), (0.26, one)):
        s.fill(envelope.size(width, 1), colour)
    s.fill(envelope - envelope.move(-9, -3), "#7a4a9a", 0.18)
    s.fill(shine(envelope, 4, (4, 4)), "#fff", 0.4)


@placed
def windmill(s):
    tower = rr([(-22, -112), (22, -112), (36, 2), (-36, 2)], 2)
    s.fill(tower, s.side("#fffdf5", "#f7e6dc", "#cdbcd6"))
    s.fill(E(0, -110, 28, 30) & R(-30, -142, 60, 34), s.side(*hazy(BLUE_PAINT, DAWN_AIR, 0.15)))
    s.fill("M-10 2v-22a10 10 0 0 1 20 0V2zM-6-52v-10a6 6 0 0 1 12 0v10z", "#7a8fd8")
    for turn in (24, 114, 204, 294):
        with s.moved(0, -114, rot=turn):
            s.fill(R(2, -84, 21, 66), "#fffaf0", 0.9)
            s.pen("M0 0V-86M23-84v66M12-84v66" + "".join(f"M0 {y}h23" for y in range(-84, -17, 11)), "#b08670", 1.8)
    dots(s, [(0, -114)], 5.5, "#8f6654")


def berry_rows(s):
    """They follow the slope, one below the other."""
    leaves = hazy(BUSHES, DAWN_AIR, 0.18)
    for y, r in ((258, 4), (271, 7), (291, 11), (322, 17)):
        hedge = [(x, y + 6 * math.cos((x - 640) / 260) + x % 3 * r * 0.1) for x in range(0, 1300, int(r * 1.5) + 3)]
        dots(s, hedge, r, leaves[2])
        dots(s, [(x - r * 0.1, v - r * 0.24) for x, v in hedge], r * 0.76, mix(leaves[0], leaves[1], min(1, r / 16)))
        if r > 9:
            bunches = [(x + r * 0.3, v + (i % 3 - 1) * r * 0.3) for i, (x, v) in enumerate(hedge[::2])]
            dots(s, [(x + u * r, v + w * r) for x, v in bunches for u, w in ((-0.16, 0), (0.16, 0), (0, 0.26))], r * 0.17, "#5a66d0")


def backdrop(s):
    sky(s, "#8fa8f0", "#c9c4f7", "#ffd0cf", "#fff0c0", down_to=250)
    sun(s, 640, 212, 30, "#fffdf0", "#ffe9a0", rays=14)
    for i, (x, y, k) in enumerate(((470, 150, 0.8), (830, 176, 0.7), (1010, 124, 0.6), (130, 150, 0.7))):
        cloud(s, x, y, k, top="#fff6f0", under="#f5c8d8", seed=i + 2)
    hills(s, (186, 206, 196, 226, 210, 190, 204), "#b0a8e4", "#f0d0dc")
    hills(s, (226, 214, 236, 240, 228, 232, 212), "#98aee0", "#dcdcd8")
    for x, y, k, one, two in ((222, 222, 1.2, "#f5827a", "#fff3dc"), (560, 168, 0.5, "#ffcf5a", "#f5967a"),
                              (752, 146, 0.42, "#7ad0c4", "#fff3dc"), (930, 196, 0.72, "#7f92ea", "#ffe9a8"),
                              (372, 196, 0.34, "#c08ae0", "#fff3dc")):
        balloon(s, x, y, k, one=one, two=two)
    hills(s, (236, 250, 254, 252, 254, 240, 222), "#cfe498", "#9ccf7c")
    house(s, 1030, 252, 0.5, wall="#fff3e4", roof="#7a8fd8", window="#ffd98a", boards=True)
    windmill(s, 1136, 256, 0.88)
    far_trees(s, [(968, 252), (1212, 242), (96, 250), (126, 254)], 15, hazy(BUSHES, DAWN_AIR, 0.25))
    berry_rows(s)
    for i, x in enumerate((60, 176, 1110, 1226)):
        bush(s, x, 336, 1.25, leaves=BUSHES, seed=i + 1)
        bunches = scatter(E(x, 312, 48, 18), 6, i, 20)
        berries = [(u + du, v + dv) for u, v in bunches for du, dv in ((-4, 0), (4, -1), (0, 6))]
        dots(s, berries, 4.4, BERRY[1])
        dots(s, [(u - 1.2, v - 1.4) for u, v in berries], 1.4, BERRY[0])
    birds(s, [(676, 128), (700, 118)], "#8a7ab8", 0.7)


def berry_band(s, y, high):
    s.fill(R(0, y, 1280, high), BUTTERMILK[0])
    middle, places = y + high / 2, range(20, 1280, 64)
    s.pen("".join(f"M{x + 12} {middle}q10-8 20 0t20 0" for x in range(-44, 1280, 64)), BUSHES[1], 2)
    dots(s, [(x + u, middle + v) for x in places for u, v in ((-4.5, 2), (4.5, 2), (0, -3))], 4, BERRY[1])


def counter(s):
    planks(s, ("#dbe8fb", "#b4cdf2", "#7f9cd0"), seed=4)
    for left, right in ((312, 618), (886, 1200)):
        cloth = mat(left, right)
        s.fill(cloth.move(2, 3), OUT, 0.13)
        s.fill(cloth, s.down("#fffaf0", "#fdeed2"))
        s.line(cloth.grow(-7), BLUE_PAINT[1], 3, 0.55)
        s.line(cloth.grow(-12), BLUE_PAINT[1], 1.2, 0.55)
    berry_band(s, 24, 20)
    berry_band(s, 293, 18)
    edges(s, PINE)


def shingles(s, left, right, top, rows, wide=48, high=22):
    for rank in reversed(range(rows)):
        y, start = top + rank * high, left - rank % 2 * wide // 2
        for tone in range(3):
            places = range(start + tone * wide, right, 3 * wide)
            path = "".join(f"M{x} {y - 8}v{high}c0 {wide * 0.42:g} {wide} {wide * 0.42:g} {wide} 0v{-high}z" for x in places)
            colour = mix(BLUE_PAINT[1], BLUE_PAINT[0], (tone + rank) % 3 * 0.22)
            s.both(path, s.down(BLUE_PAINT[2], colour, lit(colour, 0.25)), OUT, 2.2)


@placed
def berry_sprig(s):
    for turn in (160, 20):
        herb_leaf(s, 0, -4, 1.15, turn, palette=(*BUSHES, HERB[3]))
    for x, y in ((-6, 0), (7, 0), (0, 10)):
        blueberry(s, x, y)


def awning(s):
    lace = many([R(-10, 40, 1300, 26)] + [E(x, 66, 17, 14) for x in range(0, 1290, 32)])
    s.both(lace, s.down("#e4d4c8", "#fffdf5", "#fffdf5"), OUT, 2.4)
    dots(s, [(x, 71) for x in range(0, 1290, 32)], 3, BLUE_PAINT[1])
    shingles(s, 0, 1300, 2, 2)
    for x in range(64, 1280, 192):
        berry_sprig(s, x, 74, 1.1)


def card(s):
    card_view(s, backdrop, 130, 30, 0.75)
    s.fill(R(0, 204, 230, 26), s.down("#9ccf7c", "#62aa62"))
    card_stall(s, BLUE_PAINT, PAL["white"], PINE)
    with s.moved(115, 0, 0.6):
        for x in range(-144, 145, 32):
            s.both(E(x, 140, 17, 14), "#fffdf5", OUT, 2.2)
        shingles(s, -144, 144, 104, 1)
        shingles(s, -120, 120, 82, 1)
    solid(s, R(38, 38, 154, 10, 5), PAL["white"], 2.4)
    berry_sprig(s, 115, 190, 1.3)
    with s.moved(115, 152, 1.25):
        for paint in (pancake_plate, plated_pancakes, plated_blueberries):
            paint(s)


# ---------------------------------------------------------------- The grill


@placed
def chop(s, raw=False):
    """A lamb chop, its bone to the right."""
    solid(s, stroke_shape([(8, -3), (24, -8), (37, -17)], 8, 6, 7.5), BONE, 1.8, gloss=0)
    top = B((-31, -3), (-23, -15), (-5, -16), (10, -10), (21, -10, 0), (21, -3, 0), (6, 6), (-8, 11), (-24, 8)).soft(1.5)

    def face():
        s.fill(top - top.move(1, 3.4), "#fff1e0" if raw else "#ffd592")
        if not raw:
            s.fill(stripes(top.grow(-3.6), 10, 3.4, 40).soft(0.8), SEARED[3], 0.8)

    slab(s, top, 6, RED_MEAT if raw else SEARED, w=2.1, inner=face)


@placed
def paneer(s, raw=False):
    """Three thick squares, leaning on each other."""
    for x, y, turn in ((18, -5, 8), (0, -3, -4), (-18, -1, 5)):
        top = rr([(x - 9, y - 12), (x + 15, y - 12), (x + 10, y + 6), (x - 14, y + 6)], 3).turn(turn)
        seared = lambda: raw or s.fill(stripes(top.grow(-2), 7.5, 2.8, 70).soft(0.6), "#d9781c", 0.9)
        slab(s, top, 7, CHEESE, CHEESE[1:3] + ("#dcb062",), 1.9, seared)


GRILL_BED = rr([(-82, -43), (82, -43), (91, 3), (-91, 3)], 7)


def grill(s):
    feet(s, 76, 54)
    whole = rr([(-89, -50), (89, -50), (100, 10), (96, 52), (-96, 52), (-100, 10)], 8)
    s.fill(whole, s.lin("#fff", *STEEL[1:]))
    solid(s, whole & R(-110, 10, 220, 50), BLUE_PAINT, 2)
    s.line(whole, OUT, 3)
    coals(s, GRILL_BED, False)


def grill_fire(s):
    coals(s, GRILL_BED, True)
    flames(s, [(-82, -10), (-72, -34), (-28, -38), (30, -38), (73, -34), (83, -9)], 22)


def mixed_grill(s, raw):
    chop(s, -54, -18, 0.82, -14, raw=raw)
    paneer(s, 1, -20, 0.76, raw=raw)
    sausage(s, 57, -19, 0.68, -24, raw=raw)


def grill_blaze(s):
    flames(s, [(x, -26 - x % 3 * 4) for x in range(-77, 80, 22)], 40)


HEAT = R(-80, -6.5, 160, 13, 6.4)


def heat_scale(s):
    """Cold, just right and too hot, with the window for the bar."""
    s.both(HEAT.grow(8), s.down(*BUTTERMILK), OUT, 2.2)
    for left, wide, colour in ((-90, 42, PAL["blue"]), (-48, 96, PAL["green"]), (48, 42, PAL["red"])):
        s.fill(HEAT.grow(6) & R(left, -20, wide, 40), s.down(*colour[:2]))
    s.both(HEAT.grow(0.6), "#3a2a34", OUT, 1.2)
    s.pen("M-48-12v24M48-12v24", OUT, 1.6)


def heat(s):
    s.fill(HEAT, s.side("#9fe4ff", "#fff29a", "#ffc23e", "#ff7a2e", "#ff3a2e", at=(0, 0.22, 0.55, 0.8, 0.9)))
    s.pen("M-74-3H74", "#fff", 2, 0.55)


heat.size = (160, 14)


@placed
def heat_button(s, palette, sign):
    s.ground(2, 22, 23, 6)
    s.both(hull(E(0, 0, 24, 23), E(0, 5, 24, 22)), dim(palette[2]), OUT, 2.8)
    solid(s, E(0, -1, 23, 22), palette, 1.6)
    s.pen(sign, dim(palette[2], 0.4), 10)
    s.pen(sign, "#fff", 6.4)


def snowflake(s):
    solid(s, E(0, 0, 21), PAL["gem"], 2.4)
    for turn in range(0, 360, 60):
        with s.moved(rot=turn):
            s.pen("M0 0v-15M-4.4-12.5l4.4 4l4.4-4", "#fff", 2.6)


def warming_tray(s, portion):
    """With a picture in its glaze of what belongs on it."""
    with s.moved(0, 0, 0.72):
        portion(s)
    s.recolour(lambda colour: mix("#8fa4dc", "#fff", sum(rgb(colour)) / 765))
    picture, s.o[:] = s.o[1:], s.o[:1]
    top = rr([(-39, -53), (39, -53), (45, 47), (-45, 47)], 10)
    s.fill(top.move(3, 11), OUT, 0.18)
    slab(s, top, 7, ("#ffffff", "#fdf8ee", "#ddd4cc"), w=2.6)
    s.line(top.grow(-3), BLUE_PAINT[2], 2.6)
    s.fill(top.grow(-7), s.lin("#d9d4d8", "#f7f2ec", "#fff"))
    s.o += picture


@placed
def slaw(s):
    """Shredded red cabbage."""
    solid(s, lobes(0, 0, 19, 12, 5, 9), CABBAGE, 1.6, gloss=0)
    for i, (x, y) in enumerate(((-3, -9), (7, -5), (-9, -3), (1, -1), (9, 3), (-6, 5), (2, 7))):
        lean = (-4, 4, 2)[i % 3]
        strand(s, [(x - 8, y + lean), (x, y - 2.6), (x + 8, y - lean)], ("#fff0ff", "#dc78e0", *CABBAGE[2:]), 2.8, 0.8)


@placed
def whole_tomato(s):
    piece(s, W(0, 0, 14, 12, 0.03, 8), TOMATO, 1.9)
    s.both(star(0, -8, 7.5, 2.6).size(1, 0.62), HERB[1], HERB[3], 1.1)
    s.pen("M-10-1q0-4 3-6", "#fff", 2, 0.8)


def platter(s):
    dinner_plate(s, rim=BLUE_PAINT[1], pattern="#fff", half=47)


def plated_sausage(s):
    with s.moved(0, -12, 0.94, -6, tall=1.25):
        sausage(s)


def plated_slaw(s):
    slaw(s, -21, 4, 1.02, -6)


def plated_tomato(s):
    for x, y, turn in ((-17, -27, -20), (1, -30, 0)):
        tomato_slice(s, x, y, 14, 0.9, turn)


def plated_mint(s):
    pool = W(22, 7, 19, 11, 0.1, 9, 4)
    solid(s, pool, MINT, 1.6, lambda: flecks(s, scatter(pool.grow(-3), 7, 2, 5), 1.4, MINT[3], 1.4, 0.6), 0.85)
    for turn in (-125, -30):
        herb_leaf(s, 23, 5, 0.85, turn, palette=(*BUSHES[:2], *HERB[2:]), wide=7)


def cabbage_bowl(s):
    def heap():
        head = W(12, -20, 19, 18, 0.04)
        veins = lambda: s.pen("M14-4q-12-14-2-32M13-14q8-4 12-13M8-18q-7-1-11-7", "#f7d0fa", 1.7)
        solid(s, head, CABBAGE, 2, veins)
        for x, y in ((-16, -10), (14, -3), (-8, -1)):
            slaw(s, x, y, 0.95)

    bowl(s, inside=heap, band=BLUE_PAINT[1], half=41)


def tomato_crate(s):
    def heap():
        for x, y in ((-12, -21), (13, -22), (-25, -7), (26, -7), (0, -8)):
            whole_tomato(s, x, y, 1, x)

    crate(s, inside=heap, palette=PINE, half=42, badge=lambda s, x, y: tomato_slice(s, x, y, 8.5, 0.95))


def mint_pot(s):
    def sauce_and_leaves():
        filling(s, MINT, 32)
        spoon(s, 12, -8, 30, -33, PINE)
        for turn in (-150, -95, -35):
            herb_leaf(s, -6, -8, 1.15, turn, wide=7)

    bowl(s, inside=sauce_and_leaves, palette=BLUE_PAINT, band="#fffaf0", half=37, belly=1.06)


# ---------------------------------------------------------------- Burgers


@placed
def bun_bottom(s, toasted=True):
    face = ("#fff0c0", "#fbd27e", "#e09c3c", BAKED[3]) if toasted else BATTER
    slab(s, E(0, 0, 25, 10.5), 8, face, BAKED if toasted else BATTER[1:], 2)


@placed
def bun_top(s):
    dome = B((-27, 2), (-21, -13), (0, -20), (21, -13), (27, 2), (0, 8))
    seeds = lambda: flecks(s, scatter(dome.grow(-4).move(0, -2), 9, 4, 7), 2.2, "#fff8e0", 2)
    solid(s, dome, BAKED, 2.2, seeds)


@placed
def patty(s, raw=False):
    top = W(0, 0, 27, 11, 0.05, 13, 3)
    grain = lambda: flecks(s, scatter(top.grow(-3), 12, 2, 5), 2.4, "#ffd0c8" if raw else SEARED[3], 1.5, 0.7)
    slab(s, top, 7, RED_MEAT if raw else ("#b8693a", "#8a4220", "#642a12", "#3e170a"), w=2, inner=grain, gloss=0.35)


@placed
def burger(s):
    bun_bottom(s, 0, 4)
    solid(s, W(0, 2, 31, 11, 0.13, 19, 2), HERB, 1.6, gloss=0)
    patty(s, 0, -7)
    piece(s, rr([(-27, -9), (0, -18), (27, -9), (4, 7)], 2), FRIED, 1.5)
    bun_top(s, 0, -16)


def burger_pan(s):
    feet(s, 26, 34)
    solid(s, rr([(-35, -2), (35, -2), (39, 32), (-39, 32)], 7), ROSE, 2.6)
    knob(s, 0, 22, 20, 6.5)
    strand(s, [(-28, -20), (-36, -38)], (*PINE, OUT), 7, 2)
    s.both(hull(E(0, -12, 40, 19), E(0, -3, 35, 16)), s.side(*IRON), OUT, 2.6)
    s.both(E(0, -12, 40, 19), s.lin("#b39f97", "#6f5d59"), OUT, 1.4)
    s.fill(E(0, -11, 35.5, 15.5), s.lin("#2f2222", "#66524e"))


def pan_fire(s):
    flames(s, [(-31, 14), (-20, 18), (20, 18), (31, 14)], 13, ("#ffffff", "#8fdcff", "#3a9cf0", "#1a5cb0"))


def pan_patty(s):
    bun_bottom(s, 0, -13)
    patty(s, 0, -22, 0.95, raw=True)


def pan_burger(s, raw):
    burger(s, 0, -16, 0.92)


def wants_patty(s):
    bubble = (R(-26, -16, 52, 32, 14) | rr([(-7, 12), (7, 12), (0, 24)], 1)).soft(1)
    s.both(bubble, "#fffdf5", OUT, 2.2)
    patty(s, 8, -2, 0.52, raw=True)
    s.pen("M-20 0h10m-5-5v10", PAL["green"][2], 4)


def burger_paper(s):
    paper = rr([(-33, -14), (33, -14), (40, 17), (-40, 17)], 5)
    s.fill(paper.move(2, 7), OUT, 0.18)
    slab(s, paper, 4, PAL["white"], ROSE, 2.4, lambda: gingham(s, paper, ROSE[1], step=14), 0)


def bun_basket(s):
    def buns():
        for x, y, turn in ((0, -19, 0), (-16, -3, -12), (17, -2, 12)):
            bun_top(s, x, y, 0.8, turn)

    basket(s, inside=buns)


def patty_board(s):
    board(s, 0, 13, palette=PINE, half=46)
    for x, y in ((0, 8), (2, -3), (-1, -14)):
        patty(s, x, y, 1.15, raw=True)


# ---------------------------------------------------------------- Pancakes

CAKES = (-54, 0, 54)


def griddle(s):
    feet(s, 70, 38)
    whole = rr([(-84, -42), (84, -42), (95, 8), (91, 36), (-91, 36), (-95, 8)], 9)
    s.fill(whole, s.lin("#fff", *BUTTERMILK[1:]))
    solid(s, whole & R(-110, 8, 220, 40), ("#ffe98a", "#ffc93e", "#e0940f"), 2)
    s.line(whole, OUT, 3)
    s.both(rr([(-78, -36), (78, -36), (87, 2), (-87, 2)], 7), s.lin("#8a7672", "#544341", "#3a2b2b"), OUT, 1.8)
    for x in CAKES:
        s.line(E(x, -17, 24, 13), "#b39f97", 1.6, 0.6)
    for x in (-62, 62):
        knob(s, x, 22, x / 2, 8)
    label(s, 0, 22, lambda s, x, y: plated_pancakes_small(s, x, y), 12)


def plated_pancakes_small(s, x, y):
    with s.moved(x, y + 3, 0.34):
        plated_pancakes(s)


def griddle_batter(s):
    for x in CAKES:
        cake = W(x, -19, 23, 12, 0.03, 9, x)
        slab(s, cake, 3, BATTER, PANCAKE, 1.8)
        bubbles(s, cake.grow(-3), 5, "#f7e0a8", "#c9a05c", x)


def pancake_plate(s):
    dinner_plate(s, rim="#ffd23e", half=38)


def plated_pancakes(s):
    for i, y in enumerate((-1, -9, -17)):
        slab(s, W((0, 1.5, -1)[i], y, 27 - i, 11.5, 0.025, 10, i), 6, PANCAKE, ("#fff6d0", "#ffe4a0", "#eebc68"), 1.8)
    slab(s, rr([(-6, -24), (7, -24), (6, -17), (-8, -17)], 1.5), 3, ("#fffbd0", "#fff08a", "#f7d44a", "#b8861c"), w=1.3)


def plated_jam(s):
    glaze(s, W(-1, -18, 21, 9, 0.07, 9, 3), [(-15, -12, 12), (0, -9, 8), (13, -12, 15)], JAM)
    strawberry(s, 0, -27, 9, 12, 1.6)


def plated_blueberries(s):
    for x, y in ((-2, -33), (-10, -25), (9, -26), (-16, -18), (0, -21), (14, -18), (-25, 7), (24, 8)):
        blueberry(s, x, y, 0.98, x * 5)


def jam_jar(s):
    s.ground(3, 33, 33, 6)
    spoon(s, 6, -16, 19, -39, PINE)
    jar = B((-19, -17, 0), (19, -17, 0), (28, -4), (28, 26), (0, 34), (-28, 26), (-28, -4), k=0.42)
    solid(s, jar, JAM[:3], 2.8, lambda: dots(s, scatter(jar.grow(-5), 12, 2, 8), 1, "#ffd9a0"), 0.75)
    solid(s, R(-24, -25, 48, 12, 5), PAL["white"], 2.4, lambda: gingham(s, R(-23, -24, 46, 10, 4), JAM[1], step=10), 0)
    label(s, 0, 11, lambda s, x, y: strawberry(s, x, y + 1, 8, 10, 1.3), 14)


def berry_pail(s):
    def heap():
        herb_leaf(s, 8, -24, 1.1, -40, palette=(*BUSHES, HERB[3]))
        for y, count in ((-27, 2), (-19, 4), (-10, 5), (-1, 4)):
            for i in range(count):
                blueberry(s, (i - (count - 1) / 2) * 13.4, y + i % 2 * 1.5, 1.05, i * 50)

    tub(s, inside=heap, palette=PINE, hoop=BLUE_PAINT, half=37)


# ---------------------------------------------------------------- The kitchen

CHOP = Part("lamb_chop", ["PlusButton", "MeatPlate"], layer("plated_chop", chop, 0, -10, 1.1, -4))
PANEER = Part("paneer", ["PlusButton", "PaneerPlate"], layer("plated_paneer", paneer, 0, -10, 1.08))
BANGER = Part("sausage", ["PlusButton", "SausagePlate"], plated_sausage)
SLAW = Side("red_cabbage", ["CabbageStorage"], plated_slaw, 1)
TOMATOES = Side("tomato", ["TomatoStorage"], plated_tomato, -1)
MINT_SAUCE = Side("mint_sauce", ["GreenChutny"], plated_mint, 2)
BUN = Part("bun", ["BunStorage"], layer("plated_burger", burger, 0, -3))
PATTY = Part("patty", ["MeatStorage", "BunPan1"], lambda s: None)
PANCAKES = Part("pancakes", ["SweetPan"], plated_pancakes)
STRAWBERRY_JAM = Part("strawberry_jam", ["JamStorage"], plated_jam, 1)
BLUEBERRIES = Part("blueberries", ["Bluebery Storage"], plated_blueberries, 2)

TOPPED = {
    "RawItemOnPlate#": (),
    "ToppingOne#": (SLAW,),
    "ToppingTwo#": (TOMATOES,),
    "ToppingThree#": (MINT_SAUCE,),
    "ToppingOneAddOne# or ToppingTwoAddOne#": (SLAW, TOMATOES),
    "ToppingOneAddTwo# or ToppingThreeAddOne#": (SLAW, MINT_SAUCE),
    "ToppingTwoAddTwo# or ToppingThreeAddTwo#": (TOMATOES, MINT_SAUCE),
    "ToppingFinalOne# or ToppingFinalTwo# or ToppingFinalThree#": (SLAW, TOMATOES, MINT_SAUCE),
}
PLATTERS = {states.replace("#", str(kind)): [platter, *stacked(base, *toppings)]
            for kind, base in enumerate((CHOP, PANEER, BANGER), 1) for states, toppings in TOPPED.items()}

TRAYS = {"MeatPlate": (58, layer("warm_chop", chop, -2, 2, 0.95)), "PaneerPlate": (158, layer("warm_paneer", paneer, 0, 0, 0.98)),
         "SausagePlate": (258, layer("warm_sausage", sausage, 0, 1, 0.86))}
grilling, frying = cooking(grill, grill_fire, mixed_grill, embers=(0, -20)), cooking(burger_pan, pan_fire, pan_burger, embers=(0, -30))
pancake_looks = two_toppings([pancake_plate], PANCAKES, STRAWBERRY_JAM, BLUEBERRIES)
pancake_looks["ItemInPlate"] = pancake_looks.pop("RawItemOnPlate")

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=39,
    name="Blueberry Hill",
    stations=[
        dict(
            name="grill", kind="fryer", item="grill", plate_item="warming_trays", holds=True, heat_bar="Heat", plate_cover=[],
            sounds=dict(cook=["GujaratDabeliFry1"], plate=["Pick1"]),
            slots=slots("Griller", [[158, 406]]),
            slot_looks={"Idle": [grill], "Making1 or Making2": grilling["Frying"],
                        "Ready": [grill, grill_fire, grill_blaze, grilling["Ready"][2]], "Burn": grilling["Burn"]},
            timer=[84, -52],
            plates=[dict(name=name, at=[x, y], reach=[92, 34], looks=dict(ItemInPlate=[portion]))
                    for name, (x, portion) in TRAYS.items() for y in (514, 544, 574)],
            plate_looks=dict(Idle=[]),
        ),
        dict(
            name="platters", kind="plates", item="platter",
            sounds=dict(topping1=["ExtraItemAdd"], topping2=["ExtraItemAdd"], topping3=["CreamAdd"]),
            plates=plates(row(368, 97, 456), reach=[96, 80]),
            plate_looks={"Idle": [platter]} | PLATTERS,
        ),
        dict(
            name="burgers", kind="fryer", item="burger_pan", plate_item="burger_paper",
            sounds=dict(cook=["MumbaiEggFry1"]),
            slots=[dict(name=f"BunPan{i}", at=place) for i, place in enumerate(row(662, 86, 412), 1)],
            slot_looks={"Idle": [burger_pan],
                        "Making1": [burger_pan, pan_fire, layer("pan_bun", bun_bottom, 0, -15, toasted=False)],
                        "Making1Ready": [burger_pan, pan_fire, layer("pan_bun_toasted", bun_bottom, 0, -15)],
                        "Making2": [burger_pan, pan_fire, pan_patty], "Ready": frying["Ready"], "Burn": frying["Burn"]},
            inside=[dict(name="PluesIcone", look=[wants_patty], at=[0, -54], hidden=True)],
            plates=plates(row(662, 86, 492), reach=[84, 70]),
            plate_looks=dict(Idle=[burger_paper], RawItemOnPlate=[burger_paper, BUN.layer]),
            plate_cover=[layer("locked_paper", plate_cover, 0, 0, 0.88, colour=ROSE[1])],
        ),
        dict(
            name="pancakes", kind="machine", raw_code="4", item="pancake_griddle",
            sounds=dict(making=["GujaratJalebi"], plate=["Pick3"], topping1=["CreamAdd"], topping2=["ExtraItemAdd"]),
            slots=slots("SweetPan", [[1012, 404]]),
            slot_looks=dict(Idle=[griddle], MachineMaking=[griddle, griddle_batter]),
            timer=[80, -44],
            plates=plates(row(934, 79, 484), reach=[78, 70]),
            plate_looks=pancake_looks,
            plate_cover=[layer("locked_saucer", plate_cover, 0, 0, 0.84, colour=BLUE_PAINT[1])],
        ),
    ],
    things=[
        *(dict(name=name, station="grill", behind=True, look=[layer(f"tray_{portion.__name__}", warming_tray, portion)], at=[x, 546])
          for name, (x, portion) in TRAYS.items()),
        dict(name="HeatScale", station="grill", look=[heat_scale], at=[158, 437],
             inside=[dict(name="Heat", look=[heat], at=[0, 0], fills="right"), dict(name="CoolIcone", look=[snowflake], at=[0, -52])]),
        dict(name="MinueButton", station="grill", at=[31, 434], reach=[62, 76],
             look=[layer("minus", heat_button, palette=PAL["blue"], sign="M-10-1h20")]),
        dict(name="PlusButton", station="grill", at=[286, 434], reach=[62, 76],
             look=[layer("plus", heat_button, palette=PAL["red"], sign="M-10-1h20M0-11v20")]),
        stall("platters", SLAW, cabbage_bowl, [368, 556]),
        stall("platters", TOMATOES, tomato_crate, [465, 556]),
        stall("platters", MINT_SAUCE, mint_pot, [562, 556]),
        stall("burgers", BUN, bun_basket, [694, 566]),
        stall("burgers", PATTY, patty_board, [802, 564]),
        stall("pancakes", STRAWBERRY_JAM, jam_jar, [926, 564]) | dict(looks={"Idle or ItemApply": [jam_jar]}),
        stall("pancakes", BLUEBERRIES, berry_pail, [1002, 564]),
        dustbin(),
    ],
    locked=dict(slot=[layer("locked_pan", stove_cover, 0, 2, 0.8, colour=ROSE[1])],
                plate=[layer("locked_plate", plate_cover, colour=BLUE_PAINT[1])]),
    dishes=[
        dish("0", "Farm Sausage", BANGER),
        dish("4", "Buttermilk Pancakes", PANCAKES),
        dish("01", "Grilled Paneer", PANEER),
        dish("31", "Blueberry Pancakes", PANCAKES, BLUEBERRIES),
        dish("02", "Sausage with Red Cabbage", BANGER, SLAW),
        dish("2", "Hilltop Burger", BUN, PATTY, tall=1),
        dish("04", "Lamb Chop with Red Cabbage", CHOP, SLAW),
        dish("03", "Paneer with Red Cabbage", PANEER, SLAW),
        dish("05", "Lamb Chop with Tomato", CHOP, TOMATOES),
        dish("3", "Pancakes with Jam", PANCAKES, STRAWBERRY_JAM),
        dish("010", "Minted Paneer", PANEER, MINT_SAUCE),
        dish("06", "Lamb Chop with Salad", CHOP, SLAW, TOMATOES),
        dish("08", "Minted Sausage with Cabbage", BANGER, SLAW, MINT_SAUCE),
        dish("09", "Minted Paneer with Tomato", PANEER, TOMATOES, MINT_SAUCE),
        dish("07", "Picker's Sausage Plate", BANGER, SLAW, TOMATOES, MINT_SAUCE),
        dish("011", "Sunday Lamb", CHOP, SLAW, TOMATOES, MINT_SAUCE),
    ],
)
