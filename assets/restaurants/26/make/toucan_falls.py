"""Toucan Falls: a sun-yellow deck in the rain forest, across from a wall of waterfalls with a rainbow in their spray. Fish
grills in dugout canoes, feijoada simmers on tree stumps, cheese bread bakes in an ovenbird's nest and quindim in a toucan."""

from art import *
from art.foods.diner import *
from art.foods.fruit import citrus_slice
from art.foods.greens import *
from art.foods.meat import RED_MEAT
from art.foods.morsels import dip
from art.foods.rice import rice_heap
from art.foods.seafood import fish
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.tropics import *
from art.ware.pans import *

JUNGLE = ("#84d858", "#34a048", "#18683c")
MACAW = ("#68c0ff", "#2478dc", "#184ca0")
BARK = ("#c08858", "#8c5430", "#5c341c")
FEATHERS = ("#605c80", "#38344c", "#201c30")
BEANS = ("#94584c", "#5c2c2c", "#3c1a20", "#240c10")
DRY_BEANS = ("#a8a4c0", "#6c6488", "#484060", "#282038")
CHORIZO = ("#ffa070", "#e85430", "#b03018", "#68180c")
GREEN_SAUCE = ("#c0ec58", "#68b828", "#3c8818", "#205410")
GUAVA = ("#ff8c90", "#e8344c", "#b01834", "#700c20")
CHEESE_BREAD = ("#fff8d0", "#fcdc88", "#e8a848", "#94581c")
CUSTARD = ("#fff468", "#ffcc10", "#f49c08", "#a05c04")

# ---------------------------------------------------------------- The place


def fall(s, x, wide, top, bottom):
    s.fill(f"M{x} {top + 6}q{wide / 2} -14 {wide} 0L{x + wide + 6} {bottom}H{x - 6}z", s.down("#98e0ec", "#f4ffff", "#d8f4fc"))
    streaks = scatter(R(x + 4, top + 22, wide - 8, bottom - top - 40), wide // 7, x, 7)
    flecks(s, streaks, 30, "#80cce4", 2, 0.7, turn=90)


@placed
def toucan(s, w=0):
    """Perched on 0 0, looking left."""
    parts = (
        (B((-14, -54), (6, -60), (20, -34), (20, -4), (28, 22, 0), (12, 22, 0), (4, 0), (-16, -18)), s.lin(*FEATHERS)),
        (E(-7, -40, 11, 17), s.down("#fff", "#ffe868")),
        (B((-10, -58, 0), (-38, -60), (-58, -42, 0), (-34, -44), (-12, -42, 0)), s.side("#382838", "#f86820", "#ffc828", at=(0.12, 0.2, 1))),
    )
    for shape, paint in parts:
        s.both(shape, paint, OUT, w) if w else s.fill(shape, paint)
    s.both(E(-3, -50, 3), "#202030", "#58b8f8", 2)


@placed
def macaw(s):
    s.pen("M10 2L52 12", "#f05048", 5)
    s.fill("M-4 0Q-2-34 24-40Q22-14 12 2z", s.down("#3888e8", "#ffd030", "#f05048"))
    s.fill(E(0, 0, 19, 7) | E(-18, -3, 7), "#f05048")
    s.fill("M-23-6q-9 2-5 10l6-4z", "#fff4dc")


@placed
def sloth(s):
    """Hangs from 0 0."""
    s.pen("M-22 0L-18 30M22 0L18 30", "#b89068", 11)
    s.fill(E(0, 36, 30, 17) | E(-32, 30, 15), "#b89068")
    s.fill(E(-33, 31, 11, 10), "#f8e8c8")
    s.pen("M-42 31l5-2M-29 29l5 2", "#6c4c38", 4.4)
    s.pen("M-37 36q4 3 8 0", "#6c4c38", 1.4)


def backdrop(s):
    sky(s, "#58c4f0", "#d8f8f4", down_to=170)
    s.fill(R(0, 124, 1280, 40), "#58ac88")
    far_trees(s, [(x, 142 + x % 13) for x in range(0, 1300, 36)], 27, ("#a8e4a8", "#78c898", "#60b490"))
    s.fill(R(0, 156, 1280, 140), s.down("#a87c68", "#6c8078"))
    for x, wide, top in ((230, 60, 156), (330, 110, 152), (490, 300, 148), (840, 90, 154), (970, 70, 156)):
        fall(s, x, wide, top, 290)
    for x, y, r in ((310, 164, 26), (464, 160, 30), (816, 162, 30), (950, 166, 24), (306, 226, 22), (468, 232, 26), (812, 224, 24), (620, 150, 18)):
        s.fill(lobes(x, y, r, r * 0.72, r * 0.34, 8, x), s.lin("#98dc78", "#48a868"))
    water(s, 284, "#90e4dc", "#38b0b0")
    s.fill(many([E(x, 284 - x % 11, 34, 17) for x in range(200, 1100, 42)]), "#fff", 0.85)
    for i, colour in enumerate(("#ff6868", "#ffb048", "#fff060", "#68dc78", "#58a8f8", "#a878e8")):
        s.pen(arc(660, 330, 250 - i * 7, 190 - i * 7, 196, 344, 12), colour, 7, 0.45)
    for x, side in ((120, 1), (1190, -1)):
        s.fill(lobes(x - side * 20, 250, 110, 130, 30, 14, x), s.down("#38945c", "#1c6848"))
        s.fill(stroke_shape([(x, 345), (x + side * 8, 200), (x - side * 6, 40)], 46, 30, 34), "#7c5840")
        s.pen([(x, 170), (x + side * 80, 146), (x + side * 170, 150)], "#7c5840", 11)
        for i in range(4):
            split_leaf(s, x + side * (i * 34 - 10), 350, 1.15 - i * 0.12, 180 + side * (i * 20 - 10), palette=JUNGLE)
    sloth(s, 250, 148, 0.95, 0, True)
    toucan(s, 1090, 146, 0.95)
    hibiscus(s, 1128, 292, 0.9, palette=(*GUAVA[:3], GUAVA[2]))
    macaw(s, 540, 122, 0.9, -6)
    macaw(s, 790, 112, 0.65, 8)


def counter(s):
    planks(s, ("#fff0b4", "#fada88", "#c89c4c"))
    for x in (868, 1094):  # banana leaves, on which the yellow bakes stand out
        leaf = B((x - 120, 166, 0), (x - 84, 132), (x, 124), (x + 90, 132), (x + 114, 164), (x + 84, 194), (x, 200), (x - 84, 192))
        leaf -= many([rr([(x + u, 178), (x + u - 16, 204), (x + u - 6, 204)], 0.5) for u in (-40, 44)])
        s.fill(leaf.move(2, 4), OUT, 0.15)
        s.both(leaf, s.down("#68bc54", "#a0dc70"), JUNGLE[1], 2.4)
        s.fill(stripes(leaf, 11, 1.4, 20), JUNGLE[1], 0.35)
        s.pen(f"M{x - 112} 166q110-8 222-2", "#d8f4a0", 3.4)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), JUNGLE[2])
        s.fill("".join(f"M{x} {top + 10}l16-8l16 8l-16 8z" for x in range(0, 1280, 40)), "#ffdc38")
        dots(s, [(x + 16, top + 10) for x in range(0, 1280, 40)], 4, MACAW[1])
    edges(s, MACAW, BARK)


def awning(s):
    s.fill(R(0, 0, 1280, 34), JUNGLE[2])
    for shift, y, palette in ((0, 8, ("#48a858", "#248048", "#145834")), (44, -14, JUNGLE)):
        for x in range(shift, 1320, 88):
            leaf = B((x, y - 10, 0), (x + 34, y + 22), (x + x % 7 * 3 - 9, y + 72, 0), (x - 34, y + 22))
            s.both(leaf, s.lin(*palette), "#14442c", 2.2)
            s.pen(f"M{x} {y}v52" + "".join(f"M{x - 17} {y + v}l17 12l17-12" for v in (10, 26)), palette[0], 1.6)
    for i, x in enumerate(range(132, 1280, 264)):
        hibiscus(s, x, 68, 0.8, i * 40, palette=GUAVA)


def card(s):
    card_view(s, backdrop, 490, 14, 0.72)
    card_stall(s, PAL["gold"], BARK, MACAW)
    valance(s, (JUNGLE[1], "#ffdc38", MACAW[1]), 20, 209, 44, 70, 27, 12)
    hibiscus(s, 34, 52, 0.9, palette=GUAVA)
    toucan(s, 180, 158, 0.85, w=2)
    with s.moved(88, 148, 1):
        for paint in (fish_plate, *stacked(FISH, SAUCE, TOMATO)):
            paint(s)


# ---------------------------------------------------------------- Fish

CANOE_BED = B((-47, -17, 0), (0, -32), (47, -17, 0), (0, 2))


def canoe(s):
    s.ground(3, 39, 46, 6)
    shell = B((-56, -26, 0), (0, -36), (56, -26, 0), (42, 12), (0, 28), (-42, 12)).soft(1.5)
    zigzag = [(x, y + i % 2 * 8, 0) for i, (x, y) in enumerate(arc(0, -8, 44, 20, 20, 160, 11))]
    solid(s, shell, CLAY, 2.8, lambda: s.pen(zigzag, "#fff4dc", 2.6), 0)
    solid(s, many([E(x, 32 - abs(x) / 7, 14, 9) for x in range(-36, 37, 18)]), PAL["blue"], 2.2, lambda: s.pen("M-42 28q6-6 12 0M-14 31q6-6 12 0M16 30q6-6 12 0", "#fff", 2))
    coals(s, CANOE_BED, False)


def canoe_fire(s):
    coals(s, CANOE_BED, True)
    flames(s, [(-38, -14), (-20, -26), (20, -26), (38, -14)], 20)


def canoe_shut(s):
    solid(s, CANOE_BED.grow(3), JUNGLE, 2.2, lambda: s.pen("M-44-17H44", JUNGLE[0], 2))
    lock(s, 0, -17, 0.85)


def grilling_fish(s, raw):
    fish(s, 0, -17, 0.82, raw=raw)


def fish_plate(s):
    dinner_plate(s, rim=MACAW[1], palette=("#e8f8ff", "#c8e8fc", "#98c4ec"), pattern="#fff")


def plated_fish(s):
    fish(s, 0, -8, 0.95, -4)


def plated_sauce(s):
    drizzle(s, -8, 16, -15, 5, GREEN_SAUCE, 2, 3.6)
    dip(s, 26, 6, 1.05, palette=GREEN_SAUCE, cup=GREEN_SAUCE[:3])


def plated_tomato(s):
    tomato_slice(s, -28, 5, 14, 0.85)
    tomato_slice(s, -12, 9, 14, 0.85)


def fish_basket(s):
    basket(s, inside=lambda: [fish(s, x, y, 0.78, turn, raw=True) for x, y, turn in ((2, -18, 14), (-2, -6, -6))])


def gourd(s, inside):
    bowl(s, inside=inside, palette=BARK, band=MACAW[1], belly=1.02)


def sauce_gourd(s):
    gourd(s, lambda: (filling(s, GREEN_SAUCE), flecks(s, scatter(E(0, -4, 30, 9), 14, 1, 6), 3, GREEN_SAUCE[3], 1.6), spoon(s, 10, -6, 30, -34)))


def tomato_gourd(s):
    gourd(s, lambda: [vine_tomato(s, x, y, 1, x) for x, y in ((0, -23), (-20, -10), (20, -10), (0, -5))])


# ---------------------------------------------------------------- Feijoada

KNOTHOLE = E(0, 27, 15, 10)


def stump(s):
    s.ground(3, 41, 50, 6)
    wood = B((-38, -4, 0), (38, -4, 0), (39, 22), (51, 40, 0), (24, 38), (0, 43), (-24, 38), (-51, 40, 0), (-39, 22)).soft(2)
    solid(s, wood, BARK, 2.8, lambda: s.pen("M-28 10q2 14-5 24M28 10q-2 14 5 24", BARK[2], 2), 0.2)
    s.both(E(0, -4, 39, 13), CANE[1], OUT, 2.2)
    s.both(KNOTHOLE, "#301c18", OUT, 2)
    for turn in (-160, -110):
        herb_leaf(s, -38, 26, 0.8, turn)


def stump_fire(s):
    s.fill(KNOTHOLE, "#d04018")
    flames(s, [(-7, 34), (7, 34), (0, 36)], 16)


def clay_pot(s):
    pot(s, 0, -27, palette=CLAY, half=39, high=18)


def stew(s, x, y, rx, ry, raw=False):
    pool, palette = W(x, y, rx, ry, 0.03), DRY_BEANS if raw else BEANS
    s.both(pool, "#b8d8e8" if raw else BEANS[0], palette[3], 1.2)
    for i, (u, v) in enumerate(scatter(pool.grow(-3), 22, 1, 5)):
        piece(s, E(u, v, 4, 2.8, i * 47 % 80 - 40), palette, 0.7)
    for u, v in ((-0.5, -0.15), (0.15, -0.45), (0.4, 0.25)):
        solid(s, E(x + u * rx, y + v * ry, 7.5, 5.4), RED_MEAT if raw else CHORIZO, 1.1)


def simmering_beans(s, raw):
    stew(s, 0, -27, 34, 11.5, raw)


def plated_feijoada(s):
    rice_heap(s, -16, -8, rx=21, high=25)
    stew(s, 2, 0, 33, 14)
    citrus_slice(s, -32, 3, 0.75, palette=("#ffd070", "#ff9820", "#f07010", "#a04408"))


def plated_greens(s):
    shreds(s, 21, -16, 1.1, palette=BROCCOLI, extra=GREEN_SAUCE)


def bean_sack(s):
    sack(s, inside=lambda: stew(s, 0, -17, 29, 12, True))


def greens_gourd(s):
    gourd(s, lambda: [shreds(s, x, y, 1.15, palette=BROCCOLI, extra=GREEN_SAUCE, seed=x) for x, y in ((0, -17), (-12, -6), (13, -6))])


# ---------------------------------------------------------------- Cheese bread and quindim

NEST_DOOR = P("M-30 36V16Q-30-8 0-8T30 16V36z")


def cheese_bread(s):
    for x, y in ((0, -13), (-12, 2), (12, 2)):
        ball = W(x, y, 13, 12, 0.05, 8, x)
        solid(s, ball, CHEESE_BREAD, 1.5, lambda: dots(s, scatter(ball.grow(-3), 6, x, 4), 1.2, "#d88428"))


def guava_sauce(s):
    glaze(s, W(0, -18, 12, 7), [(-8, -15, 14), (1, -13, 21), (9, -15, 12)], GUAVA)


def guava_gourd(s):
    def guavas():
        filling(s, GUAVA)
        s.both(E(17, -17, 15), GUAVA[0], JUNGLE[1], 4)
        dots(s, arc(17, -17, 6, 6, 0, 300, 6), 1.3, "#fff4dc")

    gourd(s, guavas)


def nest_oven(s):
    s.ground(3, 48, 66, 6)
    solid(s, tube([(-68, 42), (0, 42), (70, 38)], 13), BARK, 2.6)
    dome = B((-52, 37, 0), (-54, -2), (-28, -34), (16, -37), (52, -8), (53, 37, 0)).soft(3)
    solid(s, dome, CLAY, 2.8, lambda: flecks(s, scatter(dome.grow(-5), 30, 1, 9), 6, CANE[0], 1.4, 0.7))
    s.both(NEST_DOOR, "#3c2018", OUT, 2.4)
    s.both("M-33-54l-10 3l10 3z", CANE[1], OUT, 1.3)
    solid(s, E(-17, -43, 14, 10) | E(-27, -51, 8) | rr([(-8, -46), (10, -54), (8, -42)], 1), PAL["caramel"], 2)
    dots(s, [(-28, -53)], 1.5, OUT)
    with s.moved(0, 22, 0.55):
        cheese_bread(s)


def nest_glow(s):
    s.fill(NEST_DOOR.grow(-1), s.rad("#ffc860", "#d84818"))
    with s.moved(0, 20, 0.85):
        cheese_bread(s)
    wisps(s, [(34, -30)])


def quindim(s):
    slab(s, E(0, 4, 23, 8), 5, CHEESE_BREAD, BAKED, 1.5)
    solid(s, B((-22, 4, 0), (-17, -15), (0, -20), (17, -15), (22, 4, 0), (0, 11)), CUSTARD, 1.6, gloss=0.9)
    s.both(E(0, -14, 7, 3), CUSTARD[2], CUSTARD[3], 1)
    herb_leaf(s, 0, -15, 0.65, -50)


BELLY = E(14, 14, 27, 23)


def toucan_steamer(s):
    s.ground(16, 48, 52, 6)
    solid(s, rr([(44, 14), (78, 22), (72, 42), (40, 36)], 4), MACAW, 2.6)
    for x in (0, 28):
        solid(s, E(x, 45, 11, 5), PAL["blue"], 2, gloss=0)
    solid(s, (E(16, 8, 44, 37) | E(4, -28, 29, 27)).soft(4), FEATHERS, 2.8)
    s.both(E(-2, -26, 19, 18), s.down("#fff", "#ffe868"), OUT, 1.4)
    beak = B((-12, -46, 0), (-48, -48), (-76, -20, 0), (-46, -20), (-14, -18, 0)).soft(1.5)
    solid(s, beak, ("#ffe048", "#ff9820", "#f05820"), 2.6, lambda: (s.fill(beak & E(-76, -26, 14, 22), FEATHERS[2]), s.pen("M-14-29Q-46-34-70-23", OUT, 1.6)))
    s.both(E(2, -32, 4.6), "#202030", "#48b0f8", 2.6)
    s.both(BELLY, "#d8f0f8", BRASS[1], 4)
    with s.moved(14, 17, 0.7):
        quindim(s)


def toucan_steaming(s):
    glow(s, 14, 14, 34, "#ffe040", 0.7)
    bubbles(s, BELLY, 10, "#fff", "#e8a820")
    wisps(s, [(-76, -30), (-60, -48)], op=0.9)


def saucer(s):
    dinner_plate(s, 0, 9, 0.6, rim=MACAW[1])


# ---------------------------------------------------------------- The kitchen

FISH = Part("river_fish", ["FishStall", "Fish"], plated_fish)
SAUCE = Side("green_sauce", ["SouceStall"], plated_sauce, 1, layer("sauce_cup", dip, palette=GREEN_SAUCE, cup=GREEN_SAUCE[:3]))
TOMATO = Side("tomato", ["TometoStall"], plated_tomato, 2)
FEIJOADA = Part("feijoada", ["FeliJoada", "FelijuadaFryer"], plated_feijoada)
GREENS = Side("collard_greens", ["Couve"], plated_greens, 1)
ROLLS = Part("cheese_bread", ["PaodeQuijo"], cheese_bread)
GUAVA_SAUCE = Part("guava_sauce", ["RedSauceStall"], guava_sauce, 1)
QUINDIM = Part("quindim", ["QuinDimMaker"], quindim)

CANOES = row(64, 114, STOVE_Y)
bean_plate = layer("bean_plate", dinner_plate, rim=JUNGLE[1], pattern="#ffe868")

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=26,
    name="Toucan Falls",
    stations=[
        stoves("fish", "0", "canoe_grill", "Fish", CANOES, cooking(canoe, canoe_fire, grilling_fish), "CanoeGrill", covered=True)
        | served_on("fish_plate", row(64, 114, PLATE_Y), two_toppings([fish_plate], FISH, SAUCE, TOMATO)),
        stoves("feijoada", "2", "bean_pot", "FelijuadaFryer", row(418, 106, STOVE_Y), cooking(stump, stump_fire, simmering_beans, clay_pot, embers=(0, -27)), "BeanBubble", 0.96)
        | served_on("bean_plate", row(418, 106, PLATE_Y + 2), looks_of(bean_plate, {"RawItemOnPlate": [FEIJOADA], "ToppingOne": [FEIJOADA, GREENS]}), 0.96),
        batches("cheese bread", "4", "nest_oven", "PaodeQuijo", [796, 398], nest_oven, nest_glow, "NestBake", [54, -40])
        | portions(row(722, 74, 486), saucer, cheese_bread, guava_sauce, (72, 62)),
        batches("quindim", "3", "toucan_steamer", "QuinDimMaker", [1020, 394], toucan_steamer, toucan_steaming, "ToucanSteam", [62, -40])
        | portions(row(948, 74, 484), saucer, quindim, reach=(72, 60)),
    ],
    things=[
        *stalls("fish", row(64, 114, STALL_Y + 2), (FISH, fish_basket), (TOMATO, tomato_gourd), (SAUCE, sauce_gourd)),
        *stalls("feijoada", row(466, 116, STALL_Y + 2, 2), (FEIJOADA, bean_sack), (GREENS, greens_gourd)),
        *stalls("cheese bread", [[796, STALL_Y + 2]], (GUAVA_SAUCE, guava_gourd)),
        *slot_covers("Grill", "fish", canoe_shut, CANOES),
        dustbin(),
    ],
    locked=cloths(JUNGLE[1], 0.96),
    dishes=[
        dish("0", "Grilled River Fish", FISH),
        dish("4", "Cheese Bread", ROLLS, tall=1),
        dish("01", "Fish with Tomato", FISH, TOMATO),
        dish("2", "Feijoada", FEIJOADA),
        dish("41", "Cheese Bread with Guava", ROLLS, GUAVA_SAUCE, tall=1),
        dish("02", "Fish with Green Sauce", FISH, SAUCE),
        dish("3", "Quindim", QUINDIM, tall=1.1),
        dish("21", "Feijoada with Greens", FEIJOADA, GREENS),
        dish("03", "Rainbow Fish", FISH, TOMATO, SAUCE),
    ],
)
