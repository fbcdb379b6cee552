"""Lantern Alley: a night stall of black slate and red lacquer under paper lanterns. Omelettes from square pans, rice balls
on bamboo leaves, and noodle soup from the big copper kettle."""

from art import *
from art.foods.greens import *
from art.foods.rice import *
from art.foods.seafood import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.ware.machines import *
from art.ware.pans import *

LACQUER = ("#ff7a5c", "#d92f2c", "#8f1620")
INDIGO = ("#6f7fd0", "#3a4496", "#232868")
HINOKI = ("#fbe6bc", "#eac48a", "#b98a50")
STONE = ("#e6e0e6", "#b4aabb", "#7d7290")
RED_LIGHT = ("#ffe08a", "#ff6a3c", "#d0262c")
WHITE_LIGHT = ("#fffef0", "#ffeab0", "#f0a850")
PLUM = ("#ff8f9c", "#dc2850", "#961438", "#5c0c30")
ROLLED = ("#ffec70", "#ffc824", "#e89410", "#8c500c")
BROTH = ("#ffd98a", "#eea040", "#c4701c", "#7d4210")
BAMBOO = ("#a4e060", "#4fae44", "#2a8038", "#1a5226")

# ---------------------------------------------------------------- The place


@placed
def shop(s, cloth, sign):
    """A wooden house of two floors with lit paper windows, 200 wide."""
    s.fill(R(-100, -204, 200, 204), s.down("#3a2c5c", "#5c3a5c"))
    for y, high in ((-192, 52), (-92, 92)):
        pane = R(-84, y, 168, high)
        s.fill(pane, s.down("#ffe6a0", "#ffb45c"))
        s.fill(stripes(pane, 14, 2) | stripes(pane, 18, 2, 90) | stripes(pane, 56, 7, 0, 28), "#6b3f4a", 0.85)
    tiled_roof(s, 0, -200, 128, 40, "#34386e")
    for x in range(-84, 84, 42):
        s.fill(R(x + 1, -100, 40, 42), cloth)
        s.line(E(x + 21, -76, 8), "#fff0dc", 2.4)
    tiled_roof(s, 0, -98, 124, 30, "#3f447d", 6)
    glow(s, 116, -160, 56, sign, 0.45)
    s.both(R(102, -200, 30, 78, 6), "#2a2050", sign, 3)
    s.pen("M109-176h16q0 11-8 11t-8-11m4-5q-3-4 0-8m7 8q-3-4 0-8", "#fff6e6", 2.2)
    s.pen("M108-143q8-10 15 0l4-5v10l-4-5q-7 10-15 0", "#fff6e6", 2.2)


def backdrop(s):
    sky(s, "#17184a", "#35307d", "#8a4a9c", "#f08a94", down_to=300)
    dots(s, scatter(R(0, 60, 1280, 130), 60, 2, 26), 1.2, "#fff", 0.8)
    sun(s, 730, 168, 27, "#fff6d8", "#b8a4f0")
    dots(s, [(722, 160), (739, 176), (724, 179)], 4, "#ecdcb8")
    mountain(s, 560, 280, 0.98, rock=("#7a6cc4", "#b478b8"), snow="#d9ccf4")
    skyline(s, 250, 1040, 300, "#5c4494", 24, 66, "#ffd9a8", 5)
    s.fill("M868 300Q892 220 897 120h4Q906 220 930 300h-16q-15-34-30 0z", "#ff8a5c")
    s.pen("M887 222h24M892 178h14", "#fff0c8", 6)
    glow(s, 899, 210, 60, "#ff9a5c", 0.3, 110)
    skyline(s, 250, 1040, 312, "#3f3278", 16, 52, "#ffc478", 8)
    s.fill(R(0, 304, 1280, 40), s.down("#5c4478", "#8a5a80"))
    blossom = ("#ffe0ee", "#f7a8d0", "#c46aac")
    tree(s, 345, 320, 0.72, leaves=blossom, trunk="#4a3058", seed=3)
    tree(s, 975, 322, 0.62, leaves=blossom, trunk="#4a3058", seed=6)
    for x0, y0, x1, y1 in ((250, 122, 660, 56), (660, 56, 1036, 122)):
        line = sagging(x0, y0, x1, y1, 44, 7)
        s.pen(line, "#241c48", 1.6)
        for i, (x, y) in enumerate(line[1:-1]):
            paper_lantern(s, x, y, 0.4, palette=WHITE_LIGHT if i % 2 else RED_LIGHT, w=0, halo="#ffb45c")
    shop(s, 130, 332, cloth="#c4343c", sign="#5ce6f0")
    shop(s, 1156, 332, flip=True, cloth="#34509c", sign="#ff7ac4")
    flecks(s, scatter(R(260, 170, 780, 150), 26, 4, 30), 3, "#ffd0e6", 3, 0.8)


def counter(s):
    tiles(s, ("#8c90c8", "#787cb8", "#54569c"), 128, seed=3)
    for x in range(100, 1280, 216):
        glow(s, x, 150, 150, "#ffc4c4", 0.3, 120)
    flecks(s, scatter(R(0, 60, 1280, 216), 26, 7, 60), 3.4, "#ffc4de", 4, 0.7)
    wave_band(s, 24, 20, INDIGO[2], "#f0d08a")
    wave_band(s, 292, 20, INDIGO[2], "#f0d08a")
    edges(s, LACQUER)


def curtain(s, left, right, top, high, step):
    """Short cloths with a cherry blossom on every other one."""
    for i, x in enumerate(range(left, right, step)):
        cloth = B(
            (x + 1, top, 0),
            (x + step - 1, top, 0),
            (x + step - 2, top + high, 0),
            (x + step / 2, top + high + 2),
            (x + 2, top + high, 0),
        )
        s.fill(cloth, s.down(INDIGO[2], INDIGO[1], mix(INDIGO[1], INDIGO[0], 0.5)))
        s.fill(cloth.move(0, -4) - cloth.move(0, -7) & R(x, top + 9, step, high), "#fff0dc")
        s.line(cloth, "#1c1438", 2.4)
        if i % 2:
            middle = x + step / 2, top + high * 0.55
            dots(s, arc(*middle, step * 0.1, step * 0.1, -90, 198, 5), step * 0.07, "#ffe6ee")
            dots(s, [middle], step * 0.04, "#f2568f")


def awning(s):
    curtain(s, 0, 1280, 0, 62, 72)
    s.both(R(-9, -6, 1300, 19), s.down(*LACQUER), OUT, 2.6)
    for i, x in enumerate(range(144, 1280, 144)):
        s.pen(f"M{x} 12v28", "#1c1438", 2.4)
        glow(s, x, 62, 46, "#ffb45c", 0.6, 38)
        paper_lantern(s, x, 38, 0.95, palette=WHITE_LIGHT if i % 2 else RED_LIGHT)


def card(s):
    card_view(s, backdrop, 520, 50)
    s.fill(R(0, 196, 230, 34), s.down("#6a4c80", "#47386a"))
    glow(s, 115, 125, 100, "#ffc46a", 0.75, 70)
    card_stall(s, LACQUER, HINOKI, HINOKI)
    curtain(s, 40, 190, 66, 28, 30)
    tiled_roof(s, 115, 70, 104, 30, "#6a70b4")
    for x in (26, 204):
        paper_lantern(s, x, 72, 0.7, palette=RED_LIGHT, halo="#ffb45c")
    with s.moved(84, 153, 0.85):
        for paint in (rice_board, bamboo_leaf, *stacked(RICE_BALLS, SALMON_SLICES)):
            paint(s)
    with s.moved(158, 143, 0.95):
        soup(s)


# ---------------------------------------------------------------- Omelettes


def clay_stove(s):
    brazier(s, palette=CHINA, band=INDIGO[1])


def stove_fire(s):
    brazier_fire(s)
    flames(s, [(-40, 6), (-26, 11), (26, 11)], 19)


def square_pan(s):
    frying_pan(s, 0, -23, palette=COPPER, handle=HINOKI, rx=47, ry=19, square=True)


@placed
def omelette_slice(s):
    """Its cut face shows how it was rolled."""
    face = R(-14, -16, 28, 31, 11)
    solid(s, hull(face, face.move(-7, -3)), ROLLED, 2, gloss=0)
    s.both(face, s.rad("#fffbc8", OMELETTE[0], OMELETTE[1]), OMELETTE[3], 1.4)
    s.pen([(i * 0.78 * math.cos(i * 0.9), i * 0.9 * math.sin(i * 0.9)) for i in range(14)], "#e8940c", 1.9)


@placed
def rolled_omelette(s):
    """As it comes from a square pan, with one slice cut off; 80 wide."""
    roll = B((-36, -17), (-10, -21), (16, -19), (16, 11), (-10, 10), (-36, 9), (-41, -4))

    def browned():
        for x in (-29, -17, -5):
            s.fill(stroke_shape([(x + 3, -17), (x - 1, -6), (x + 1, 6)], 2, 6, 2), "#d8780c", 0.5)

    solid(s, roll, ROLLED, 2.2, browned, 0.85)
    omelette_slice(s, 13, -4)
    omelette_slice(s, 29, 1, 0.95, 16)


def frying_omelette(s, raw):
    if raw:
        omelette(s, 0, -24, 0.98, raw=True)
    else:
        rolled_omelette(s, 0, -24, 0.9)


def plated_omelette(s):
    rolled_omelette(s, 0, -8, 1.02, -4)


def plated_ketchup(s):
    glaze(s, W(-17, -24, 20, 7, rot=-6), [(-29, -19, 12), (-17, -19, 18), (-5, -21, 10)])


def plated_cabbage(s):
    shreds(s, 14, 10, rx=25, ry=12, extra=HERB)


def egg_basket(s):
    def eggs():
        brown = ("#ffe6c4", "#f2b880", "#c98448", "#7a4620")
        for i, (x, y, turn) in enumerate(
            ((-11, -21, -12), (11, -22, 14), (-25, -9, -28), (25, -9, 26), (-8, -5, -6), (10, -4, 10))
        ):
            egg(s, x, y, 1, turn, **dict(palette=brown) if i in (1, 2, 5) else {})

    basket(s, inside=eggs)


def cracked_egg(s):
    piece(s, B((0, -40, 0), (7, -27), (0, -20), (-7, -27)), OMELETTE, 1.4)
    for side in (-1, 1):
        with s.moved(side * 9, -42, rot=side * 28, flip=side < 0):
            piece(s, B((0, -9, 0), (9, -7), (14, 0), (9, 7), (0, 9, 0), (3, 4, 0), (-1, 0, 0), (3, -4, 0)), RICE, 1.6)


def ketchup_bowl(s):
    bottle(s, 27, -2, 0.92, 8, palette=KETCHUP, badge=lambda s, x, y: tomato_slice(s, x, y - 1, 8, 0.9))
    bowl(s, -12, 7, 0.8, inside=lambda: filling(s, KETCHUP), palette=PAL["white"], band=LACQUER[1])


def cabbage_box(s):
    def heads():
        cabbage(s, -17, -16, 1, -10)
        shreds(s, 13, -5, rx=27, ry=16, extra=HERB, seed=2)

    crate(s, inside=heads, palette=HINOKI, badge=lambda s, x, y: cabbage(s, x, y, 0.38))


# ---------------------------------------------------------------- Rice


def hearth(s):
    brazier(s, palette=LACQUER, band=INDIGO[2])


def rice_pot(s):
    pot(s, 0, -25, half=40, high=19, flange=True)


def rice_lid(s):
    solid(s, many([E(x, y, 6, 5) for x, y in arc(0, -22, 38, 15, 20, 160, 9)]), RICE, 1.3, gloss=0)
    wooden_lid(s, 0, -26, palette=HINOKI, half=41)


def steamed_rice(s, raw):
    rice_heap(s, 0, -22, rx=33, high=22)


def rice_board(s):
    for x in (-34, 24):
        s.both(R(x, 14, 10, 15, 2), HINOKI[2], OUT, 2.2)
    board(s, 0, -1, palette=HINOKI, half=54, deep=18, thick=6)


def bamboo_leaf(s):
    blade = B((-52, 8, 0), (-30, -11), (10, -16), (54, -9, 0), (32, 9), (-10, 15))
    solid(s, blade, BAMBOO, 1.8, lambda: s.pen("M-50 8Q0-4 50-9M-36 3Q-4-13 32-11M-30 10Q10 9 38-2", BAMBOO[0], 1.1, 0.8), 0.4)


def small_leaf(s):
    with s.moved(0, 4, 0.78):
        bamboo_leaf(s)


def plated_rice_balls(s):
    rice_ball(s, 19, -16, 1, 8)
    rice_ball(s, -8, -12, 1.08, -4)


def plated_salmon(s):
    salmon_slice(s, 28, -2, 1, -22)
    salmon_slice(s, 19, 7, 1, -14)


@placed
def plum(s):
    solid(s, lobes(0, 0, 11, 9.6, 6, 6).soft(1), PLUM, 1.6, lambda: s.pen("M1-6q4 3 2 8M-4 1q0 3 3 5M6-2l2 3", PLUM[2], 1.2), 0.9)


def plated_plum(s):
    solid(s, W(-25, 8, 19, 7.5, 0.12, 9, 2), PLUM, 1.4, gloss=0)
    for x, y in ((-32, -3), (-17, 3)):
        plum(s, x, y, 1.08)


def leaf_stack(s):
    board(s, 0, 16, palette=LACQUER, half=48, deep=16)
    for y, turn in ((12, 10), (4, -6), (-6, -22)):
        with s.moved(0, y, 0.88, turn):
            bamboo_leaf(s)


def rice_tub(s):
    def grain():
        spoon(s, 14, -14, 33, -34, HINOKI)
        rice_heap(s, 0, -3, rx=33, high=23, palette=("#fffef7", "#f7eed8", "#d9c8a0", "#8f7a5c"))

    tub(s, inside=grain, palette=HINOKI, hoop=COPPER, badge=lambda s, x, y: rice_ball(s, x, y + 1, 0.36))


def plum_pot(s):
    def plums():
        filling(s, PLUM, 31)
        for x, y in ((0, -20), (-15, -11), (15, -11), (0, -5)):
            plum(s, x, y, 1.05)
        herb_leaf(s, 5, -27, 0.9, -25)

    bowl(s, inside=plums, palette=("#d9f2e6", "#92cdb8", "#4f9484"), band="#3a7f74", half=36, belly=1.12)


def salmon_tray(s):
    def slices():
        for x, y in ((-20, -6), (0, -7), (20, -8), (-15, 8), (15, 7)):
            salmon_slice(s, x, y, 1, -30 if y < 0 else -8)

    tray(s, inside=slices, palette=INDIGO, ice=True)


# ---------------------------------------------------------------- Soup

SPOUTS = (-70, 0, 70)


def kettle(s):
    s.ground(3, 122, 102, 9)
    body, paper = R(-92, -6, 184, 106, 8), R(-81, 30, 162, 62, 2)
    solid(s, body, HINOKI, 3)
    s.both(paper, s.rad("#fffbe0", "#ffe0a0", "#ffb868", a=(0.5, 0.5, 0.7)), OUT, 1.6)
    s.fill(stripes(paper, 18, 1.8) | stripes(paper, 20, 1.8, 90), HINOKI[2])
    board(s, 0, 104, palette=INDIGO, half=104, deep=14, thick=8)
    s.fill(R(-90, 2, 180, 8), OUT, 0.2)
    board(s, 0, -16, palette=LACQUER, half=100, deep=13, thick=8)

    def broth():
        filling(s, BROTH, 58, 1)
        noodles(s, -10, 2, 1.4)
        half_egg(s, 34, -1, 1.15, -10)
        fish_cake(s, -36, 0, 1.15)
        onion_rings(s, area=E(6, 4, 24, 10), count=6)
        spoon(s, 18, -10, 46, -46, HINOKI)

    pot(s, 0, -72, palette=COPPER, half=66, high=48, inside=broth)
    label(s, 0, -24, lambda s, x, y: fish_cake(s, x, y, 1.3), 15)
    spouts(s, SPOUTS, 24)
    solid(s, R(-84, 14, 168, 13, 6), BRASS, 2.4)


def kettle_boiling(s):
    bubbles(s, E(0, -71, 56, 18), 10, seed=3)
    streams(s, SPOUTS, 46, 78, BROTH)


def soup_bowl(s, inside):
    def key_pattern(wall):
        s.pen("".join("M%sv-6h7v6h-3" % J(x - 3, y) for x, y in arc(0, 11, 42, 15, 44, 136, 6)), "#ffe9b0", 1.8)

    bowl(s, 0, -2, 0.76, inside=inside, palette=LACQUER, pattern=key_pattern, belly=0.84, shadow=False)


def bowl_empty(s):
    soup_bowl(s, lambda: s.fill(E(0, -3, 36, 11), s.down("#3a2430", "#6a4450")))


def bowl_filling(s):
    soup_bowl(s, lambda: filling(s, BROTH, 30, -1))


def soup(s):
    def inside():
        solid(s, R(-30, -36, 22, 32, 2).turn(-14), NORI, 1.6, gloss=0.3)
        for tip in (0, 7):
            strand(s, [(4 + tip, -8), (26 + tip * 1.6, -42 + tip * 0.6)], HINOKI, 3)
        filling(s, BROTH)
        solid(s, E(0, -10, 28, 13), NOODLE, 1.4, gloss=0)
        noodles(s, 0, -10, 1.15)
        half_egg(s, 19, -7, 1.35, -20)
        fish_cake(s, -19, -6, 1.35)
        onion_rings(s, area=E(0, -16, 9, 6), count=3)

    soup_bowl(s, inside)


# ---------------------------------------------------------------- The kitchen

EGGS = Part("eggs", ["EggStorage", "Fryer"], plated_omelette)
TOMATO_SAUCE = Topping("ketchup", ["KetchupBowl"], plated_ketchup, 1)
CABBAGE = Side("cabbage", ["CabageBox"], plated_cabbage, 2)
LEAF = Part("bamboo_leaf", ["LeafStorage"], small_leaf, -1)
RICE_BALLS = Part("rice", ["RiceStorage", "RiceSteamer"], plated_rice_balls)
PLUM_PASTE = Side("pickled_plum", ["Chutni"], plated_plum, 1)
SALMON_SLICES = Side("salmon", ["FishStorage"], plated_salmon, 2)
SOUP = Part("ramen", ["SoupMachine"], soup)

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=8,
    name="Lantern Alley",
    stations=[
        stoves("omelette", "1", "omelette_pan", "Fryer", row(66, 114, STOVE_Y),
               cooking(clay_stove, stove_fire, frying_omelette, pan=square_pan, embers=(0, -24)), "EggCrack",
               reach=None, sounds=dict(topping1=["CreamAdd"], topping2=["ExtraItemAdd"]))
        | served_on("omelette_plate", row(66, 114, 490),
                    two_toppings([layer("omelette_plate", dinner_plate, rim="#dfe8f7", pattern=INDIGO[1])], EGGS, TOMATO_SAUCE, CABBAGE)),
        stoves("rice", "0", "rice_pot", "RiceSteamer", row(690, 128, STOVE_Y),
               cooking(hearth, brazier_fire, steamed_rice, pan=rice_pot, lid=rice_lid, embers=(0, -30)), "RiceRustle",
               reach=None, accepts="LeafOnPlate",
               sounds=dict(plate=["Pick4"], topping1=["CreamAdd"], topping2=["ExtraItemAdd"]))
        | served_on("rice_board", row(690, 128, 490),
                    two_toppings([rice_board, bamboo_leaf], RICE_BALLS, PLUM_PASTE, SALMON_SLICES)
                    | dict(LeafOnPlate=[rice_board, bamboo_leaf])),
        batches("soup", "2", "soup_kettle", "SoupMachine", [476, 474], kettle, kettle_boiling, "SoupSimmer", [-72, -104],
                sounds=dict(plate=["Pick3"]), plates=plates(row(406, 70, 558), (66, 70)),
                plate_looks=dict(Idle=[bowl_empty], ItemMakingInPlate=[bowl_filling], ItemInPlate=[soup])),
    ],
    things=[
        stall("omelette", EGGS, egg_basket, [66, STALL_Y])
        | dict(looks=dict(Idle=[egg_basket], EggStorage=[egg_basket, cracked_egg]), moves="egg_moves"),
        *stalls("omelette", row(180, 114, STALL_Y, 2), (TOMATO_SAUCE, ketchup_bowl), (CABBAGE, cabbage_box)),
        *stalls("rice", [[656, STALL_Y], [766, STALL_Y], [872, STALL_Y], [980, STALL_Y]],
                (LEAF, leaf_stack), (RICE_BALLS, rice_tub), (PLUM_PASTE, plum_pot), (SALMON_SLICES, salmon_tray)),
        dustbin(),
    ],
    locked=cloths(INDIGO[1], napkins=LACQUER[0]),
    dishes=[
        dish("1", "Soft Omelette", EGGS),
        dish("2", "Ramen", SOUP, tall=1),
        dish("13", "Omelette with Ketchup", EGGS, TOMATO_SAUCE),
        dish("0", "Onigiri", LEAF, RICE_BALLS, tall=1),
        dish("01", "Salmon Onigiri", LEAF, RICE_BALLS, SALMON_SLICES, tall=1),
        dish("11", "Omelette with Cabbage", EGGS, CABBAGE),
        dish("02", "Plum Onigiri", LEAF, RICE_BALLS, PLUM_PASTE, tall=1),
        dish("12", "Omelette Set", EGGS, TOMATO_SAUCE, CABBAGE),
        dish("03", "Salmon and Plum Onigiri", LEAF, RICE_BALLS, PLUM_PASTE, SALMON_SLICES, tall=1),
    ],
)
