"""Volcano Cantina: a counter of painted tiles above a crater lake, at dusk, while the mountain glows. Beef is grilled on
lava stone, pupusas bake on a clay griddle, and the punch runs from a little volcano."""

from art import *
from art.foods.greens import *
from art.foods.meat import *
from art.foods.rice import *
from art.foods.trimmings import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under
from art.ware.pans import *

BASALT = ("#8c8494", "#575062", "#332e3e")
JADE = ("#8fe8b0", "#24a874", "#126a54")
MAIZE = ("#fff6cc", "#fbd982", "#e0a646", "#8f5a1c")
HIBISCUS = ("#ff8aa0", "#e82858", "#a8103c", "#6e0a28")
BROTH = ("#ffc860", "#f58a24", "#d0560f", "#8a3408")
CHEESE = ("#fffbc8", "#ffe45c", "#f5b820", "#a8700c")
MELTING = ("#fff08a", "#ffc21e", "#f08c0c", "#a85c08")
WOVEN = ("#f0407f", "#ffc83a", "#22b8a8", "#f5772a", "#7a4fd0")

# ---------------------------------------------------------------- The place


def eruption(s):
    flames(s, [(622, 150), (640, 148), (658, 150)], 40)
    dots(s, scatter(E(640, 112, 64, 26), 16, 3, 12), 2.4, "#ffe27a")


def volcano(s, erupts=True):
    glow(s, 640, 140, 260, "#ffd060", 0.8, 130)
    for i, (x, y, r) in enumerate(((800, 84, 52), (730, 96, 42), (676, 112, 30))):
        puff = lobes(x, y, r * 1.4, r * 0.6, r * 0.36, 9, i + 1)
        s.fill(puff, s.down("#7a3f74", "#f08a6a"))
    if erupts:
        eruption(s)
    cone = B((330, 276, 0), (520, 216), (604, 146, 0), (640, 151), (676, 146, 0), (764, 216), (960, 276, 0))
    s.fill(cone, s.down("#5f2c58", "#4a3468"))
    s.fill(cone - cone.move(-54, 0), "#2c1c48", 0.4)
    for flow in ([(622, 150), (606, 184), (576, 206), (566, 244)], [(644, 152), (650, 190), (634, 220), (646, 262)], [(664, 150), (690, 186), (722, 214)]):
        s.fill(stroke_shape(flow, 16, 9, 2), "#f2561c")
        s.fill(stroke_shape(flow, 8, 3.4, 0.5), "#ffd84a")


@placed
def banana_plant(s):
    for i, (x, y) in enumerate(((-90, -90), (84, -110), (-48, -176), (30, -190), (104, -44))):
        rib = [(0, 0), (x * 0.35, y * 0.72), (x, y)]
        s.fill(stroke_shape(rib, 3, 44, 2), ("#1c5a54", "#24745c", "#2f8a60")[i % 3])
        s.pen(rib, "#6cc088", 1.8, 0.6)


@placed
def toucan(s):
    s.pen("M-160 46q110-38 190-22M-70 24q-14-16-12-34", "#4a2c34", 6)
    s.fill(E(0, 0, 14, 22, 14) | E(5, -20, 12) | R(-14, 14, 10, 28, 4), "#241c30")
    s.fill(E(9, -12, 8, 13), "#ffe45c")
    s.fill("M13-29q32-4 36 16q-16-5-36-3z", s.side("#9be15d", "#ffb03b", "#e8433f"))
    dots(s, [(8, -22)], 2.2, "#241c30")


def backdrop(s):
    sky(s, "#3f2464", "#a83a6c", "#f5724a", "#ffc060", down_to=270)
    dots(s, scatter(R(0, 60, 1280, 60), 26, 2, 30), 1.2, "#ffe6d0", 0.8)
    mountain(s, 330, 276, 0.75, rock=("#a8507a", "#96487a", "#7a3c70"))
    mountain(s, 980, 276, 0.9, rock=("#a8507a", "#96487a", "#7a3c70"))
    volcano(s)
    water(s, 272, "#f08a5c", "#7a4484", "#3f3470", glint="#ffd890")
    glow(s, 640, 290, 110, "#ffd060", 0.7, 18)
    for left, way in ((-40, 1), (1320, -1)):
        s.fill(B((left, 210, 0), (left + way * 250, 244), (left + way * 520, 300, 0), (left, 340, 0)), s.down("#2f6a60", "#1c4450"))
    for i, (x, y) in enumerate(((250, 268), (300, 276), (352, 286), (402, 296), (880, 296), (930, 286), (1040, 270))):
        house(s, x, y, 0.4, wall=lit(WOVEN[i % 5], 0.25), roof="#a8402c", window="#fff0a0")
    s.fill(R(968, 226, 40, 52) | R(978, 196, 20, 34) | E(988, 196, 10, 12), "#ffe2d0")
    s.fill(R(983, 204, 10, 14, 5) | R(980, 252, 16, 26, 7), "#c8603c")
    s.fill("M720 304h64q-8 12-32 12t-32-12zM748 304v-14a5 5 0 1 1 8 0v14z", "#2c1c48")
    glow(s, 780, 296, 14, "#fff0a0", 1)
    banana_plant(s, 130, 340)
    banana_plant(s, 1190, 340, 1.05, flip=True)
    toucan(s, 1130, 170, 1, flip=True)


def weave(s, top, high):
    for i, x in enumerate(range(0, 1280, 32)):
        s.fill(R(x, top, 32, high), WOVEN[i % 5])
    s.pen(f"M0 {top + high - 5}" + f"l8 {10 - high}l8 {high - 10}" * 80, "#fff6e0", 2)


def counter(s):
    s.fill(R(0, 44, 1280, 240), s.down("#f2c552", "#fbdc7c"))
    s.pen("".join(f"M{x} 44V282" for x in range(0, 1280, 60)) + "".join(f"M0 {y}H1280" for y in range(44, 282, 48)), "#c8902c", 2, 0.5)
    middles = [(x + 30 + j % 2 * 60, 68 + j * 48) for j in range(5) for x in range(0, 1280, 120)]
    dots(s, [(x + u, y + v) for x, y in middles for u, v in ((-9, 0), (9, 0), (0, -7), (0, 7))], 5.5, "#d9702c", 0.3)
    dots(s, middles, 3.4, JADE[2], 0.4)
    weave(s, 24, 20)
    weave(s, 292, 20)
    edges(s, BASALT)


def striped_runner(s, runner, colour):
    s.both(runner, "#fff2d4", colour, 2)
    s.fill(stripes(runner, 26, 5, 90), colour, 0.2)


def paper_flag(s, x, y, colour):
    sheet = R(x, y, 50, 30) | many([E(x + 6.2 + i * 12.5, y + 30, 6.2) for i in range(4)])
    holes = many([E(u, v, 2.6) for u, v in arc(x + 25, y + 17, 8, 8, 0, 300, 6)] + [star(x + u, y + 17, 5, 2, 4) for u in (8, 42)])
    s.both(sheet, colour, dim(colour, 0.5), 1.6)
    s.fill(holes, "#fff6e0")


def roof(s, left, right, y):
    for x in range(left, right, 32):
        s.both(f"M{x} {y - 60}v52q16 16 32 0v-52z", s.side(*CLAY), OUT, 2.2)
        s.pen(f"M{x} {y - 30}q16 14 32 0", OUT, 1.6, 0.6)


def awning(s):
    for i, x in enumerate(range(6, 1280, 58)):
        paper_flag(s, x, 48 + i % 2 * 4, WOVEN[i % 5])
    roof(s, 0, 1280, 54)


def card(s):
    card_view(s, backdrop, 470, 0, 0.68)
    card_stall(s, JADE, WOOD, BASALT)
    with s.moved(19, 40, 0.6):
        for i in range(5):
            paper_flag(s, 18 + i * 58, 26, WOVEN[i])
        roof(s, 0, 320, 32)
    for x, looks in ((88, [beef_plate, *stacked(BEEF, WHITE_RICE, SPEARS)]), (162, [punch, umbrella])):
        with s.moved(x, 148, 0.9):
            for paint in looks:
                paint(s)


# ---------------------------------------------------------------- Beef and rice

LAVA_BED = E(0, -13, 43, 18)


def lava_grill(s):
    s.ground(3, 39, 48, 6)
    stone = many([B((-52, -13, 0), (52, -13, 0), (44, 18), (0, 32), (-44, 18)), R(-40, 12, 20, 28, 7), R(20, 12, 20, 28, 7)]).soft(3)
    solid(s, stone, BASALT, 2.8, lambda: dots(s, scatter(stone.grow(-4), 30, 1, 7), 1.5, "#241f2c", 0.6), 0.3)
    s.both(E(0, -13, 52, 24), s.lin(*BASALT), OUT, 2.6)
    coals(s, LAVA_BED, False)


def lava_fire(s):
    coals(s, LAVA_BED, True)
    cracks = "M-30 9l5 8l-4 7M-2 13l4 7l-3 7M28 9l-4 8l5 6"
    s.pen(cracks, "#f2561c", 4)
    s.pen(cracks, "#ffd84a", 1.6)
    flames(s, [(-36, -14), (-24, -24), (26, -24), (37, -12)], 18)


def sombrero(s):
    solid(s, E(0, -12, 52, 22), CANE, 2.6, lambda: s.line(E(0, -12, 44, 17), WOVEN[0], 3))
    solid(s, B((-22, -14, 0), (-14, -42), (0, -50), (14, -42), (22, -14, 0), (0, -7)), CANE, 2.4)
    lock(s, 0, -18, 0.75)


def grilling_beef(s, raw):
    steak(s, 0, -17, 0.95, raw=raw)


def beef_plate(s):
    dinner_plate(s, rim=JADE[1], pattern="#fff")


def plated_beef(s):
    steak(s, 6, -8, 0.95)


def plated_rice(s):
    rice_heap(s, -27, 3, 0.92)


def plated_spears(s):
    asparagus(s, 8, 9, 0.9, -6)


def plated_sauce(s):
    glaze(s, W(12, -17, 17, 8, 0.12), [(5, -11, 7), (20, -11, 9)])
    chilli(s, 10, -25, 24, -14)


def beef_board(s):
    board(s, 0, 14)
    steak(s, -4, 6, 0.9, raw=True)
    steak(s, 4, -6, 0.9, -6, raw=True)


def spear_pot(s):
    bowl(s, inside=lambda: [asparagus(s, x, -12, 0.85, x - 90) for x in (-17, 17, 0)], palette=CLAY, band=JADE[1], half=38, belly=1.05)


def sauce_mortar(s):
    bowl(s, inside=lambda: (filling(s, KETCHUP), spoon(s, 14, -6, 30, -30, BASALT), chilli(s, -8, -10, 30, -14)), palette=BASALT)


def steamer(s):
    brazier(s, 0, 8, 1.05, palette=JADE)
    pot(s, 0, -26, palette=COPPER, half=46, high=28)
    solid(s, B((-47, -27, 0), (-26, -43), (0, -47), (26, -43), (47, -27, 0), (0, -12)).soft(2), STEEL, 2.6)
    solid(s, E(0, -48, 8, 6), JADE, 2)
    label(s, 0, 3, lambda s, x, y: rice_heap(s, x, y + 5, 0.42), 12)


def steamer_boiling(s):
    with s.moved(0, 8, 1.05):
        brazier_fire(s)
    for x, y in ((-42, -22), (-28, -15), (30, -15), (43, -23)):
        piece(s, lobes(x, y, 9, 6, 4, 5), CREAM, 1.2)


def white_glaze(s):
    """So that an empty bowl looks empty."""
    s.fill(E(0, -4, 38, 12), s.down("#d0d4dc", "#ffffff"))


def rice_cup(s):
    bowl(s, 0, 2, 0.7, palette=JADE, inside=lambda: white_glaze(s))


def cup_of_rice(s):
    bowl(s, 0, 2, 0.7, palette=JADE, inside=lambda: rice_heap(s, 0, 3, 1.45), shadow=False)


# ---------------------------------------------------------------- Pupusas, soup and punch


@placed
def pupusa(s, palette=MAIZE):
    top = W(0, 0, 26, 14, 0.04)
    slab(s, top, 6, palette, w=1.8, inner=lambda: [s.fill(W(x, y, 4.4, 2.4, 0.3, 5, 2), palette[3], 0.45) for x, y in scatter(top.grow(-4), 6, 2, 9)])


def comal(s):
    s.ground(3, 46, 96, 8)
    wall = rr([(-92, -8), (92, -8), (86, 46), (-86, 46)], 9)
    solid(s, wall, PAL["white"], 3, lambda: s.fill(R(-95, 34, 190, 14) & wall, WOVEN[0]))
    for x in (-52, 0, 52):
        s.both(B((x - 15, 44, 0), (x - 12, 28), (x, 22), (x + 12, 28), (x + 15, 44, 0)), "#2b1a18", OUT, 2)
    slab(s, E(0, -14, 98, 27), 6, CLAY, w=3)
    s.fill(E(0, -14, 88, 21), s.rad("#8a4a30", "#5f3020", a=(0.5, 0.5, 0.6)))
    for x in (-56, 0, 56):
        s.line(E(x, -14, 23, 12), "#e8a878", 1.4, 0.4)


def comal_baking(s):
    for x in (-56, 0, 56):
        flames(s, [(x * 0.93 - 6, 41), (x * 0.93 + 5, 41)], 16)
        pupusa(s, x, -19, 0.95, palette=CREAM)


def leaf_dish(s):
    dinner_plate(s, 0, 6, 0.66, rim=WOVEN[0])


def pupusas(s):
    pupusa(s, 0, 1)
    pupusa(s, 1, -8, 0.96, -5)


def pupusa_cheese(s):
    glaze(s, W(0, -12, 19, 9, 0.1), [(-11, -5, 11), (2, -3, 14), (13, -6, 8)], MELTING)
    herb_leaf(s, -4, -14, 0.7, -30)


def pupusa_salsa(s):
    glaze(s, W(0, -12, 17, 8, 0.14), [(-8, -6, 6), (9, -6, 8)])
    dice(s, [(-5, -16), (6, -15)], KETCHUP, 4)


def cheese_board(s):
    board(s, 0, 16, half=44)
    slab(s, rr([(-34, 0), (20, -24), (36, 0)], 3), 20, CHEESE, CHEESE)
    dots(s, [(-14, 10), (6, 13), (22, 7), (12, -9)], 3.6, CHEESE[2])


def salsa_bowl(s):
    bowl(s, inside=lambda: (filling(s, KETCHUP), dice(s, [(-14, -8), (0, -4)], KETCHUP, 5), tomato_slice(s, 18, -14, 16, 0.9)), palette=PAL["white"], band=WOVEN[0])


def cauldron(s):
    s.ground(3, 46, 72, 7)
    for x, turn in ((-30, 8), (30, -8)):
        solid(s, R(x - 38, 32, 76, 13, 6).turn(turn), WOOD, 2.4)
    spoon(s, 30, -26, 62, -52)

    def flowers(wall):
        for x, colour in ((-24, WOVEN[1]), (0, "#fff6e0"), (24, WOVEN[2])):
            dots(s, arc(x, 20 - abs(x) / 5, 4.4, 4.4, 0, 288, 5), 2.6, colour)

    bowl(s, 0, -16, 1.5, palette=CLAY, pattern=flowers, half=44, belly=1.1, shadow=False, inside=lambda: soup_in(s, 39))


def cauldron_boiling(s):
    flames(s, [(x, 42) for x in (-58, -42, -24, 24, 42, 58)], 28)
    bubbles(s, E(0, -23, 54, 16), 14)


def soup_in(s, half):
    filling(s, BROTH, half)
    dice(s, [(-18, -7), (20, -5)], BARBECUED, 5.5)
    piece(s, lobes(2, -9, 10, 8, 3, 9), CHEESE, 1.3)
    dots(s, [(2, -9)], 3, "#fffbe0")
    flecks(s, [(-26, -2), (-8, 1), (10, 2), (14, -12)], 4, HERB[2], 2.6)


def soup_bowl(s):
    bowl(s, 0, 0, 0.72, palette=PAL["blue"], band=WOVEN[4], inside=lambda: white_glaze(s))


def soup(s):
    bowl(s, 0, 0, 0.72, palette=PAL["blue"], band=WOVEN[4], shadow=False, inside=lambda: soup_in(s, 38))


def soup_bread(s):
    baguette(s, 13, -16, 0.62, -42)


def bread_basket(s):
    basket(s, inside=lambda: [baguette(s, x, -12, 0.75, x / 2 - 60) for x in (-18, 0, 18)])


def punch_fountain(s):
    s.ground(3, 46, 84, 7)
    cone = B((-84, 44, 0), (-48, 6), (-26, -40, 0), (26, -40, 0), (48, 6), (84, 44, 0), (0, 50)).soft(3)
    solid(s, cone, BASALT, 3, lambda: dots(s, scatter(cone.grow(-5), 30, 1, 9), 1.6, "#241f2c", 0.5), 0.3)
    glaze(s, E(0, -38, 28, 10), [(-20, -30, 26), (0, -28, 16), (19, -30, 32)], HIBISCUS)
    for x in (-64, 0, 64):
        solid(s, R(x - 7, 28, 14, 22, 4), BRASS, 2.2)
    for x, y in ((-44, 8), (42, 12)):
        piece(s, lobes(x, y, 11, 11, 5.5, 5), HIBISCUS)
        dots(s, [(x, y)], 2.6, CHEESE[1])


def punch_erupting(s):
    for x, y in ((-22, -54), (0, -62), (22, -55), (-38, -42), (38, -43)):
        piece(s, E(x, y, 4.6, 7, x), HIBISCUS)
    for x in (-64, 0, 64):
        strand(s, [(x, 52), (x * 1.1, 66)], HIBISCUS, 4, 0.8)


def glass(s):
    tumbler(s)


def punch(s):
    tumbler(s, drink=HIBISCUS)


def umbrella(s, x=9, y=-27, colour=WOVEN[2]):
    with s.moved(x, y, rot=x * 2):
        s.pen("M0 0v20", OUT, 2)
        top = rr([(0, -12), (21, 3), (-21, 3)], 1.5)
        s.both(top, colour, OUT, 1.8)
        s.fill("M0-10l5 12h-10z", WOVEN[1])


def umbrella_cup(s):
    bowl(s, inside=lambda: [umbrella(s, x, y) for x, y in ((-17, -22), (17, -22), (0, -30))], palette=PAL["choc"], half=32, belly=1.1)


# ---------------------------------------------------------------- The kitchen

BEEF = Part("beef", ["MeatStorage", "MeatGrill"], plated_beef)
WHITE_RICE = Side("rice", ["RiceSteamer", "Rice"], plated_rice, 1)
SPEARS = Side("asparagus", ["AsparagusTopping"], plated_spears, 3, layer("spear_bunch", asparagus, rot=-38))
SAUCE = Topping("chilli_sauce", ["Sauce"], plated_sauce, 2)
PUPUSAS = Part("pupusa", ["PapusaPanfry"], pupusas)
MELTED = Topping("cheese", ["CheeseStall"], pupusa_cheese, 1)
SALSA = Topping("salsa", ["RedSauceStall"], pupusa_salsa, 1)
SOUP = Part("beef_soup", ["SoupMachine"], soup)
BREAD = Part("bread", ["BreadStall"], soup_bread, 1)
PUNCH = Part("hibiscus_punch", ["PunchFountain"], punch)
UMBRELLA = Part("paper_umbrella", ["UmbrellaStall"], umbrella, 1)

K = 0.9
GRILLS = row(56, 100, STOVE_Y)
ON_PUPUSAS = {"ItemInPlate": [PUPUSAS], "ToppingOne": [PUPUSAS, SALSA], "ToppingTwo": [PUPUSAS, MELTED]}

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=28,
    name="Volcano Cantina",
    stations=[
        stoves("beef", "0", "lava_grill", "MeatGrill", GRILLS, cooking(lava_grill, lava_fire, grilling_beef), "LavaSizzle", K, True)
        | served_on("beef_plate", row(56, 100, PLATE_Y), three_toppings(beef_plate, BEEF, WHITE_RICE, SPEARS, SAUCE), K),
        batches("rice", "4", "rice_steamer", "RiceSteamer", [384, 406], steamer, steamer_boiling, "GujaratDrinkBoil", [48, -46], holds=True)
        | portions([[349, 496], [419, 496], [384, 564]], rice_cup, cup_of_rice, name="Rice"),
        batches("pupusa", "22", "clay_griddle", "PapusaPanfry", [570, 402], comal, comal_baking, "PupusaPat", [84, -42])
        | dict(plates=plates(row(496, 74, 490), (70, 64)), plate_looks=looks_of(leaf_dish, ON_PUPUSAS)),
        batches("soup", "3", "soup_pot", "SoupMachine", [792, 404], cauldron, cauldron_boiling, "MumbaiHalwaBoil1", [-66, -44])
        | portions(row(722, 70, 494), soup_bowl, soup, soup_bread),
        batches("punch", "1", "punch_fountain", "PunchFountain", [1002, 402], punch_fountain, punch_erupting, "CoconutPouring", [62, -36], starts_itself=True)
        | portions(row(932, 70, 488), glass, punch, umbrella, (68, 64)),
    ],
    things=[
        under("beef", striped_runner, -6, 452, 122, 278, colour=WOVEN[0]),
        under("soup", striped_runner, 686, 898, 122, 278, colour=WOVEN[3]),
        *stalls("beef", row(56, 100, STALL_Y), (BEEF, beef_board), (SPEARS, spear_pot), (SAUCE, sauce_mortar), k=K),
        *stalls("pupusa", row(520, 100, STALL_Y), (MELTED, cheese_board), (SALSA, salsa_bowl), k=K),
        *stalls("soup", [[792, 570]], (BREAD, bread_basket), k=K),
        *stalls("punch", [[966, 572]], (UMBRELLA, umbrella_cup), k=K),
        *slot_covers("Grill", "beef", sombrero, GRILLS, K),
        dustbin(),
    ],
    locked=cloths(WOVEN[0], K),
    dishes=[
        dish("0", "Carne Asada", BEEF),
        dish("1", "Hibiscus Punch", PUNCH, tall=1),
        dish("02", "Asada with Asparagus", BEEF, SPEARS),
        dish("22", "Pupusas", PUPUSAS),
        dish("11", "Holiday Punch", PUNCH, UMBRELLA, tall=1),
        dish("21", "Cheese Pupusas", PUPUSAS, MELTED),
        dish("01", "Asada with Rice", BEEF, WHITE_RICE),
        dish("07", "Lava Steak", BEEF, SAUCE),
        dish("3", "Beef Soup", SOUP, tall=1),
        dish("03", "Ranch Plate", BEEF, WHITE_RICE, SPEARS),
        dish("2", "Pupusas with Salsa", PUPUSAS, SALSA),
        dish("31", "Soup with Bread", SOUP, BREAD, tall=1),
        dish("04", "Lava Steak with Rice", BEEF, WHITE_RICE, SAUCE),
        dish("05", "Lava Steak with Asparagus", BEEF, SPEARS, SAUCE),
        dish("06", "The Eruption", BEEF, WHITE_RICE, SPEARS, SAUCE),
    ],
)
