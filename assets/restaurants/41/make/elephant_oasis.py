"""Elephant Oasis: a thatched camp by a water hole, in the gold of the afternoon. Corn, fish and sausages grill on drums
and clay stoves, tarts and buns share one oven, and an elephant brings the fruit for the three juicers."""

from art import *
from art.foods.fruit import *
from art.foods.larder import *
from art.foods.meat import *
from art.foods.seafood import *
from art.kitchen import *
from art.orders import *
from art.platings import *
from art.scenery import *
from art.scenery.undercloths import lane, under
from art.ware.pans import *

THATCH = ("#ffe49c", "#e0b058", "#a87430")
EARTH = ("#e08850", "#b4562c", "#7c3418")
INDIGO = ("#6c90dc", "#34509c", "#202c68")
ICE = ("#ffffff", "#dcf4ff", "#a8dcf4", "#5c9cc8")
HIDE = ("#d0d0e0", "#9c9cb8", "#6c6c8c")
GRILLED_MAIZE = ("#ffd84a", "#fca81c", "#d0700c", "#74400a")
MAIZE = ("#fff494", "#ffcc28", "#e8940c", "#8c520a")
MANGO = ("#ffe070", "#ffa81c", "#ec740c", "#94420a")
CHERRY = ("#ff7c8c", "#d81c40", "#8c0c2c", "#58081c")
ORANGE = ("#ffd070", "#ff9018", "#e0600c", "#88380a")
KIWI = ("#e0f890", "#8ccc34", "#549c20", "#5c4018")

# ---------------------------------------------------------------- The place


@placed
def acacia(s, leaves="#7c9438", wood="#7c5030"):
    s.fill(many([stroke_shape([(0, 0), (3, -50), (x * 0.5, -86), (x, -112)], 13, 7, 3) for x in (-62, -14, 30, 68)]), wood)
    for x, y, w in ((-44, -114, 62), (46, -118, 60), (0, -132, 66)):
        crown = lobes(x, y, w, 15, 9, 15, w)
        s.fill(crown, dim(leaves, 0.15))
        s.fill(crown & crown.move(-3, -6), leaves)


@placed
def giraffe(s):
    s.pen("M-16 0l2-44M-8 0l-2-44M16 0l-2-42M22 0l-3-42M-31-128v-9m6 9v-9", "#c07828", 4.4)
    body = E(3, -50, 23, 13, 12) | stroke_shape([(-10, -54), (-21, -90), (-27, -122)], 19, 10, 8) | E(-33, -123, 12, 6, -16)
    s.fill(body, "#f0a038")
    dots(s, scatter(body.grow(-3), 17, 2, 8), 2.8, "#8c4418")
    dots(s, [(-33, -125)], 1.3, "#4c2c18")


@placed
def flamingo(s):
    s.pen("M0 0v-18l6 5l-6 3", "#dc6c7c", 1.5)
    s.fill(B((-9, -24), (2, -29), (14, -19, 0), (0, -18)), "#ff94a8")
    s.pen("M-7-24q-7-6-1-12t-6-6", "#ff94a8", 3.2)


def backdrop(s):
    sky(s, "#f7a83c", "#ffcc60", "#fff0b4", down_to=246)
    sun(s, 900, 140, 34, rays=14)
    mount = B((330, 250, 0), (480, 190), (566, 130), (640, 122), (700, 134), (790, 196), (950, 250, 0))
    s.fill(mount, s.down("#b08cb0", "#f0c8a4"))
    s.fill(mount & rr([(520, 100), (760, 100), (730, 160), (690, 150), (668, 172), (640, 150), (606, 170), (586, 148), (540, 160)], 2), "#fff8f0")
    s.fill(R(470, 184, 190, 10, 5) | R(700, 198, 130, 9, 4), "#fff4d8", 0.7)
    hills(s, (244, 238, 246, 248, 240, 244), "#e8c460", "#c8983c")
    for x, k in ((420, 0.3), (800, 0.26), (960, 0.36)):
        acacia(s, x, 252, k, leaves="#b4ac5c", wood="#b08c5c")
    s.fill(W(640, 296, 312, 34, 0.05, 12), "#8cb048")
    s.fill(W(640, 296, 290, 27, 0.05, 12), s.down("#a8ecdc", "#38b0c0"))
    s.pen("M430 292h60m60 14h70m90-22h60m40 18h50", "#fff", 2, 0.6)
    s.fill((E(700, 304, 34, 17) | E(664, 304, 19, 13) | E(664, 290, 4) | E(676, 289, 4)) & R(600, 270, 200, 36), "#8c7c9c")
    dots(s, [(662, 297), (672, 297)], 1.6, "#302438")
    for x, y in ((520, 300), (548, 292), (580, 304), (820, 298)):
        flamingo(s, x, y, flip=x % 3 == 0)
    acacia(s, 220, 300, 1.25)
    giraffe(s, 350, 304, 1.15)
    giraffe(s, 412, 282, 0.65, flip=True)
    acacia(s, 1130, 280, 1.15, flip=True)
    meadow(s, R(0, 270, 330, 60) | R(960, 270, 320, 60), "#a07828", count=50)
    birds(s, [(760, 120), (790, 136), (430, 130)], "#94582c")


def mudcloth(s, top):
    s.fill(R(0, top, 1280, 20), "#3c241c")
    s.pen("".join(f"M{x} {top + 15}l7-10l7 10l7-10l7 10" for x in range(0, 1280, 64)), "#fff0d0", 2.2)
    s.fill("".join(f"M{x + 46} {top + 2}l9 8l-9 8l-9-8z" for x in range(0, 1280, 64)), MANGO[1])


def counter(s):
    tiles(s, ("#dc8c52", "#d07e46", "#b4663a"), seed=41)
    mudcloth(s, 24)
    mudcloth(s, 292)
    edges(s, ("#b4805c", "#80502c", "#54301c"))


def woven(s, cloth, colour):
    s.both(cloth, colour, dim(colour), 2)
    s.fill(stripes(cloth, 16, 7, 90), dim(colour), 0.14)


def baked_here(s, cloth):
    """What is baked waits beside the oven, and goes on to the plates."""
    woven(s, cloth, "#a4d0c4")
    lane(s, mat(398, 758, 54, 132), MAIZE[2], tip=13)


def thatch(s, left, right, top, bottom):
    for y, shift in ((bottom, 0), (bottom - 24, 9)):
        fringe = [(x, y + (8 if i % 2 else -6) + x % 7) for i, x in enumerate(range(left, right + 1, 10))]
        s.both(S(Polygon([(left, top), *fringe, (right, top)])), s.down(*THATCH[::-1]), OUT, 2.2)
        s.pen("".join(f"M{x + shift} {y - 6}l2-12" for x in range(left + 4, right - 9, 13)), THATCH[2], 1.5)


def awning(s):
    for x in range(100, 1280, 135):
        for i, colour in enumerate((CHERRY[1], "#fff", INDIGO[0], MAIZE[1])):
            s.both(E(x, 64 + i * 9, 4.6), colour, OUT, 1.5)
    thatch(s, -10, 1290, -6, 54)


def card(s):
    card_view(s, backdrop, 240, 30, 0.7)
    s.fill(R(0, 206, 230, 24), "#c8983c")
    elephant(s, 138, 132, 0.62)
    card_stall(s, EARTH, WOOD, THATCH)
    thatch(s, 25, 205, 16, 62)
    corn(s, 76, 156, 1)
    for x, drink in ((140, CHERRY), (174, KIWI)):
        tumbler(s, x, 144, 0.8, drink=drink)


@placed
def elephant(s):
    """Looking left, under a saddle cloth."""
    for x in (-24, 6, 52, 76):
        solid(s, R(x - 14, 20, 29, 76, 10), HIDE, 3, gloss=0)
    strand(s, [(96, -10), (108, 10), (106, 32)], HIDE, 4, 2.4)
    solid(s, W(26, 0, 76, 58, 0.02), HIDE, 3.4, gloss=0.3)
    cloth = B((-4, -56, 0), (66, -52, 0), (68, 10, 0), (30, 16), (-2, 10, 0))
    solid(s, cloth, CHERRY[:3], 2.8, lambda: (s.line(cloth.grow(-7), MAIZE[1], 3), s.fill(star(34, -18, 15, 7, 6), MAIZE[1])), 0)
    head = W(-52, -22, 42, 42, 0.02) | stroke_shape([(-74, -8), (-104, 4), (-122, -20), (-116, -52)], 36, 21, 15)
    solid(s, head.soft(4), HIDE, 3.4, lambda: s.pen("M-104-6l-5 17M-113-14l-13 8M-113-30l-15-1", HIDE[2], 2), 0.3)
    solid(s, stroke_shape([(-64, 10), (-78, 26), (-98, 27)], 11, 9, 2), CREAM[:3], 2.4)
    ear = B((-32, -50), (0, -64), (20, -36), (8, 8), (-14, 20), (-30, -6))
    solid(s, ear, HIDE, 3, lambda: s.fill(ear.grow(-8), "#f0b4c0"), 0)
    s.both(E(-62, -30, 7.5, 9), "#fff", OUT, 2)
    s.fill(E(-64, -29, 4.4, 5.6), OUT)
    dots(s, [(-65, -32)], 1.6, "#fff")
    s.fill(E(-52, -10, 8, 5), "#f48ca0", 0.6)


# ---------------------------------------------------------------- Corn, fish and sausages

DRUM_BED = rr([(-62, -32), (62, -32), (70, 2), (-70, 2)], 7)


def drum_grill(s):
    s.ground(3, 44, 74, 7)
    strand(s, [(-56, 44), (-44, 20), (44, 20), (56, 44)], IRON, 5, 2)
    drum = B((-76, 2, 0), (76, 2, 0), (72, 24), (56, 36, 0), (-56, 36, 0), (-72, 24))
    solid(s, drum, INDIGO, 3, lambda: s.pen("M-44 4v32M44 4v32", INDIGO[2], 3))
    s.both(DRUM_BED.grow(5), s.lin(*STEEL), OUT, 2.8)
    coals(s, DRUM_BED, False)


def drum_fire(s):
    coals(s, DRUM_BED, True)
    flames(s, [(-60, -8), (-52, -24), (54, -24), (62, -8)], 20)


@placed
def corn(s, raw=False):
    for turn in (-24, 22, 0):
        herb_leaf(s, 20, 0, 1.15, turn, wide=4.6)
    cob = stroke_shape([(-28, 0), (-4, 0), (20, 0)], 14, 22, 18)

    def kernels():
        s.fill(stripes(cob, 5.5, 1) | stripes(cob, 5.5, 1, 90), "#d4c07c" if raw else GRILLED_MAIZE[2], 0.8, 0.4)
        if not raw:
            s.fill(stripes(cob.grow(-2), 15, 5, 20), "#7a2c08", 0.75)

    solid(s, cob, ("#fffff6", "#fdf4c8", "#e0cc8c", "#8c7c40") if raw else GRILLED_MAIZE, 1.8, kernels)


def cobs(s, raw):
    for x in (-36, 0, 36):
        corn(s, x, -16, 0.78, -42, raw=raw)


def cold_mark(s):
    s.both(E(0, 0, 13), s.lin(*PAL["blue"]), OUT, 2)
    s.pen("M0-8v16M-7-4l14 8M-7 4l14-8", "#fff", 2.2)


def clay_stove(s):
    brazier(s, 0, 0, 0.96, palette=EARTH, band="#3c241c")
    coals(s, E(0, -9, 41, 15), False)


def clay_fire(s):
    coals(s, E(0, -9, 41, 15), True)
    flames(s, [(-5, 34), (5, 34), (-36, -6), (36, -6)], 14)


def tilapia(s, raw):
    fish(s, 0, -15, 0.82, raw=raw)


def farm_sausage(s, raw):
    sausage(s, 0, -14, 0.95, raw=raw)


def side_grill(name, item, slot, x, food, portion):
    """What it has grilled waits on the board before it."""
    return dict(
        name=name, kind="manual", item=item + "_grill", plate_item=item + "_board", holds=True, plate_cover=[],
        sounds=dict(cook=["GujaratDabeliFry1"], plate=["Pick2"]),
        slots=slots(slot, [[x, 398]]), slot_looks=cooking(clay_stove, clay_fire, food),
        plates=plates([[x, y] for y in (470, 482, 494)]), plate_looks=dict(Idle=[], ItemInPlate=[portion]),
    )


# ---------------------------------------------------------------- Tarts and buns


def clay_oven(s):
    s.ground(3, 50, 56, 7)
    dome = B((-54, 48, 0), (-52, -4), (-28, -40), (-11, -56, 0), (11, -56, 0), (28, -40), (52, -4), (54, 48, 0)).soft(3)
    solid(s, dome, EARTH, 3, lambda: s.pen("M-38-12l9-12l10 12l9-12l10 12l10-12l9 12l10-12l9 12", "#fff0d0", 3))
    s.both(E(0, -55, 11, 4), "#3c241c", OUT, 2)
    s.both(B((-38, 42, 0), (-32, 8), (0, -3), (32, 8), (38, 42, 0)), "#2b1a18", OUT, 2.6)


def oven_baking(s):
    glow(s, 0, 26, 38, "#ff9a2c", 1, 24)
    tart(s, -14, 30, 0.55)
    sweet_bun(s, 17, 32, 0.55)


@placed
def tart(s):
    solid(s, hull(E(0, -8, 31, 13), E(0, 3, 25, 10)), BAKED, 2, lambda: s.pen("".join(f"M{x} 2l{-x / 8:g} 8" for x in range(-21, 22, 7)), BAKED[2], 1.5))
    solid(s, lobes(0, -8, 33, 14, 5, 16), BAKED, 1.8, gloss=0)
    solid(s, E(0, -9, 26, 9.6), CREAM, 1.2, lambda: dots(s, scatter(E(0, -9, 20, 7), 22, 1, 3), 0.9, "#a8601c"))


@placed
def sweet_bun(s):
    dough = B((-25, 3), (-21, -15), (0, -26), (21, -15), (25, 3), (0, 10))
    solid(s, dough, ("#f7b868", "#c86c24", "#944414", "#5c280c"), 2, lambda: s.pen("M-22-6Q0-20 22-6M2-25Q-6-8 0 9", "#fff6dc", 4))


@placed
def kiwi(s):
    s.both(E(0, 0, 11, 10), s.rad("#fffcd8", KIWI[0], KIWI[1], KIWI[1], a=(0.5, 0.5, 0.5)), KIWI[3], 1.8)
    dots(s, arc(0, 0, 5, 4.6, 0, 320, 9), 0.8, "#28200c")


@placed
def cherries(s):
    s.pen("M-6 2Q-3-10 3-13Q5-6 6 2", HERB[2], 1.8)
    for x in (-6, 6):
        solid(s, E(x, 4, 7), CHERRY, 1.4)


@placed
def orange(s):
    citrus_slice(s, palette=ORANGE)


def plated_fruit(s):
    kiwi(s, -25, 3)
    strawberry(s, -11, 6, 10, -14, 1.5)


@placed
def mango_cream(s):
    swirl = lobes(0, 1, 17, 8, 6, 7) | E(0, -7, 13, 8) | B((-8, -11), (2, -22, 0), (8, -11))
    solid(s, swirl.soft(1), (*MAIZE[:2], *MANGO[2:]), 1.6, lambda: s.pen("M-12-4q10 6 24-1M-7-11q6 4 14 0", MANGO[2], 1.4))
    dice(s, 11, 4, palette=ORANGE, r=6)
    herb_leaf(s, 5, -12, 0.6, -25)


def fruit_bowl(s):
    def fruit():
        for i, (x, y, turn) in enumerate(HEAP):
            strawberry(s, x, y, 12, turn, 1.5) if i % 2 else kiwi(s, x, y, 1.15)

    bowl(s, inside=fruit, palette=INDIGO, band=MAIZE[1])


def mixer(s):
    s.ground(3, 34, 40, 5)
    solid(s, (R(-36, 24, 72, 11, 4) | R(16, -24, 19, 54, 6) | R(-26, -35, 61, 21, 10)).soft(3), PAL["green"], 2.6)
    s.pen("M-10-14v14", OUT, 3.4)
    bowl(s, -11, 6, 0.6, inside=lambda: filling(s, MANGO), palette=STEEL, shadow=False)
    solid(s, B((-4, -24), (4, -31), (14, -26), (8, -18)), MANGO, 1.3)


def mixing(s):
    s.pen(arc(-11, -2, 20, 7, 0, 300, 8), "#fff", 2.2)
    dots(s, [(-36, -8), (10, -8), (-28, -13)], 3, MANGO[1])


# ---------------------------------------------------------------- Juice

FRUITS = (cherries, orange, kiwi)
JUICES = {"Cherry": CHERRY, "Orange": ORANGE, "Kivi": KIWI}


def juicer(s, drink, fruit, works):
    """A press over a glass jar, with a spout."""
    s.ground(2, 36, 32, 5)
    if works:
        strand(s, [(0, 30), (0, 58)], drink, 4)
    strand(s, [(0, -26), (24, -22 if works else -40)], WOOD, 5, 2)
    jar = R(-26, -26, 52, 42, 11)
    solid(s, jar, drink[:3] if works else tuple(light(c, 0.55) for c in drink[:3]), 2.6)
    fruit(s, 0, -4, 1.15, 40 * works)
    solid(s, R(-22, -32, 44, 9, 4), BRASS, 2.2)
    solid(s, R(-31, 13, 62, 20, 6), drink[:3], 2.6)
    solid(s, R(-5, 22, 10, 17, 3), BRASS, 2)


def juice(s, drink, fruit):
    tumbler(s, 0, 0, drink=drink, garnish=lambda: fruit(s, 15, -22, 0.9))


def cool_box(s):
    tray(s, 0, 0, palette=INDIGO, half=118)
    s.fill(R(-106, -13, 212, 27, 8), "#9cd8f4")
    for y, left in ((-9, -97), (5, -104)):
        for x in range(left, -left + 1, 16):
            dice(s, x, y + x % 3, 1, x * 7 % 40 - 20, palette=ICE, r=8)


def basket_front(s):
    with s.moved(0, 4):
        wall = B((-44, 0, 0), (0, 10), (44, 0, 0), (36, 28), (0, 35), (-36, 28))
        solid(s, wall, CANE, 2.8, lambda: s.pen("M-38 16l10 10l9-7l10 10l9-8l9 8l10-10l9 7l10-10", CHERRY[2], 3.4))


def bell(s):
    solid(s, R(-4, -30, 8, 18, 3), WOOD, 2.2)
    s.both(E(0, 20, 6), IRON[1], OUT, 2)
    solid(s, B((0, -17), (15, -9), (18, 8), (25, 18, 0), (-25, 18, 0), (-18, 8), (-15, -9)).soft(1.5), BRASS, 2.6)


def fruit_bundle(s):
    for fruit, x, y in ((kiwi, -11, 4), (orange, 11, 4), (cherries, 0, -9)):
        fruit(s, x, y, 1.2)


# ---------------------------------------------------------------- The kitchen

CORN = Part("corn", ["CornGriller", "CornGriller"], layer("plated_corn", corn, -2, -16, 1.15, -14))
FISH = Topping("tilapia", ["FishGriller1", "FishGriller1", "FishPlateBase"], layer("plated_fish", fish, 0, 4, 0.8, -4), 1)
BANGER = Topping("sausage", ["SausageGriller1", "SausageGriller1", "SausageBase"], layer("plated_sausage", sausage, 2, 5, 0.9, -6), 1)
TART = Part("milk_tart", ["PieOven", "PiePlate-1"], layer("plated_tart", tart, 0, -7, 1.1))
BUN = Part("sweet_bun", ["PieOven", "BunPlate-1"], layer("plated_bun", sweet_bun, 0, -5, 1.1))
FRUIT = Side("fresh_fruit", ["Kivi&StrawberryStorage"], plated_fruit, 2)
MANGO_CREAM = Side("mango_cream", ["Mixer", "MagoPlate-1"], layer("plated_mango", mango_cream, 24, 2), 1)
DRINKS = [Part(f"{name}_juice", ["FriutStorage"], layer(f"{name}_juice", juice, drink, fruit))
          for name, drink, fruit in zip(("cherry", "orange", "kiwi"), JUICES.values(), FRUITS)]

dessert_plate = layer("dessert_plate", dinner_plate, rim=MANGO[1], pattern="#3c241c", half=48)
saucer = layer("saucer", dinner_plate, rim=INDIGO[0], half=33)


def faint(s, pastry):
    """What an empty saucer is for."""
    s.add('<g opacity=".3">')
    pastry(s, 0, 0, 0.66)
    s.add("</g>")


def saucers(name, pastry, rim, y):
    """A row for one kind of pastry."""
    dish, holder = layer(f"{name.lower()}_saucer", dinner_plate, rim=rim, half=33), layer(f"for_{pastry.__name__}", faint, pastry)
    held = layer(f"held_{pastry.__name__}", pastry, 0, 0, 0.85)
    return numbered(f"{name}Plate-", row(562, 76, y), reach=[74, 48], looks=dict(Idle=[dish, holder], ItemInPlate=[dish, held]))


desserts = {"Idle": [dessert_plate]} | {
    state + str(kind): look
    for kind, base in enumerate((TART, BUN), 1)
    for state, look in two_toppings([dessert_plate], base, FRUIT, MANGO_CREAM).items() if state != "Idle"}
fruit_looks = [layer(fruit.__name__, fruit, 0, 0, 0.85) for fruit in FRUITS]
# From the top of the heap down, so that those which go last lie lowest.
FRUIT_PLACES = [(x, y) for y, count in ((-30, 3), (-21, 4), (-12, 5), (-3, 6), (6, 5)) for x in range(-6 * (count - 1), 6 * count, 12)]
FRUIT_NUMBERS = (9, 10, 11, 8, 12, 7, 13, 5, 6, 14, 4, 15, 0, 3, 16, 2, 17, 1, 18, 19, 20, 21, 22)
JUICE_X, JUICE_STEP = 822, 78


def juicer_thing(i, name):
    looks = {state: [layer(f"{name.lower()}_juicer_{state.lower()}", juicer, JUICES[name], FRUITS[i], works)]
             for state, works in (("Idle", False), ("MachineMaking", True))}
    return dict(name=name + "Juicer", station="drinks", item="juicers", look=looks["Idle"], looks=looks, moves="camp_moves",
                at=[JUICE_X + i * JUICE_STEP, 400], behind=True)


def waypoint(name, x):
    return dict(name=f"Elephant{name}Pos", look=[], reach=[1, 1], at=[x, 262])


juice_sign = layer("juice_sign", lambda s: solid(s, R(-26, -14, 52, 28, 8), PAL["cream"], 2.4))
elephant_look, serving_board = [layer("elephant", elephant)], layer("serving_board", board, 0, 2, half=46, deep=23)

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=41,
    name="Elephant Oasis",
    stations=[
        dict(
            name="corn", kind="manual", raw_code="1", item="corn_grill", plate_item="corn_plate",
            sounds=dict(cook=["CornRoast"], plate=["Pick1"], topping1=["ExtraItemAdd"]),
            slots=slots("CornGriller", [[92, 412]]), timer=[0, -40],
            slot_looks=dict(Idle=[drum_grill], Making1=[drum_grill, drum_fire, layer("cobs_raw", cobs, True)],
                            Making2=[drum_grill, drum_fire, layer("cobs_ready", cobs, False)]),
            inside=[dict(name="CoolIcone", look=[cold_mark], at=[0, 22]),
                    dict(name="Proceessobj", look=[layer("heat_scale", lambda s: s.both(R(-62, -9, 124, 18, 9), "#3c241c", OUT, 2.4))],
                         at=[0, 64], hidden=True),
                    dict(name="Proceesbar", look=[layer("heat", lambda s: s.fill(R(-58, -5, 116, 10, 5), s.side(MAIZE[1], "#f2561c")))],
                         at=[0, 64], hidden=True, fills="right")],
            plates=plates(row(76, 120, 562)),
            plate_looks=looks_of([layer("corn_plate", dinner_plate, rim=INDIGO[1], pattern="#fff", half=55)], CORN,
                                 dict(RawItemOnPlate=[], ToppingOne=[FISH], ToppingTwo=[BANGER])),
        ),
        side_grill("fish", "fish", "FishGriller1", 230, tilapia, layer("held_fish", fish, 0, 0, 0.78)),
        side_grill("sausage", "sausage", "SausageGriller1", 334, farm_sausage, layer("held_sausage", sausage, 0, 0, 0.9)),
        dict(
            name="oven", kind="machine", raw_code="pastry", item="clay_oven", holds=True, plate_cover=[],
            sounds=dict(making=["GujaratJalebi"], plate=["Pick3"]),
            slots=slots("PieOven", [[458, 408]]), reach=[106, 100], timer=[-36, -40],
            slot_looks=dict(Idle=[clay_oven], MachineMaking=[clay_oven, oven_baking]),
            plates=saucers("Pie", tart, MAIZE[1], 392) + saucers("Bun", sweet_bun, CHERRY[0], 442),
            plate_looks=dict(Idle=[saucer]),
        ),
        dict(
            name="desserts", kind="plates", item="dessert_plate", sounds=dict(topping1=["ExtraItemAdd"], topping2=["CreamAdd"]),
            plates=plates(row(464, 114, 502), reach=(100, 64)), plate_looks=desserts,
        ),
        dict(
            name="mango", kind="machine", raw_code="mango", item="mixer", holds=True,
            sounds=dict(making=["MumbaiMixerMaking"], plate=["CreamAdd"]),
            slots=slots("Mixer", [[590, 570]]), timer=[40, -20], slot_looks=dict(Idle=[mixer], MachineMaking=[mixer, mixing]),
            plates=plates([[692, 578]], reach=(84, 66), name="MagoPlate-1"),
            plate_looks=dict(Idle=[saucer], ItemInPlate=[saucer, layer("held_mango", mango_cream, 0, -2, 1.25)]),
        ),
        dict(
            name="drinks", kind="plates", item="juicers", plate_cover=[],
            plates=[dict(name=f"PlateHolder-{i + 1}", at=[JUICE_X + i * JUICE_STEP, 478], reach=[74, 70], looks=dict(ItemInPlate=[drink.layer]))
                    for i, drink in enumerate(DRINKS)],
            plate_looks=dict(Idle=[layer("glass", tumbler)]),
        ),
        dict(
            name="storage", kind="plates", item="cool_box", plate_cover=[],
            plates=[dict(at=[JUICE_X + i * JUICE_STEP, 554], reach=[74, 70], looks=dict(ItemInPlate=[drink.layer]))
                    for i, drink in enumerate(DRINKS)],
            plate_looks=dict(Idle=[]),
        ),
    ],
    things=[
        under("corn", woven, 4, 388, colour="#f0d094"),
        under("fish", lane, 180, 280, 54, 180, colour=MAIZE[2], tip=13),
        under("sausage", lane, 286, 384, 54, 180, colour=MAIZE[2], tip=13),
        under("oven", baked_here, 394, 762),
        under("drinks", woven, 768, 1160, colour="#f0d094"),
        dict(name="FishPlateBase", station="fish", behind=True, look=[serving_board], at=[230, 482]),
        dict(name="SausageBase", station="sausage", behind=True, look=[serving_board], at=[334, 482]),
        stall("desserts", FRUIT, fruit_bowl, [470, 572], (96, 66)),
        *(juicer_thing(i, name) for i, name in enumerate(JUICES)),
        dict(name="CoolBox", station="storage", item="cool_box", behind=True, look=[cool_box], at=[JUICE_X + JUICE_STEP, 570]),
        dict(name="FriutStorage", station="drinks", item="fruit_basket", look=[layer("fruit_basket", basket, 0, 4)], at=[1080, 406],
             reach=[96, 80],
             inside=[dict(name=f"Fruit{number}", look=[fruit_looks[i % 3]], at=list(place))
                     for i, (number, place) in enumerate(zip(FRUIT_NUMBERS, FRUIT_PLACES))]
             + [dict(name="BasketFront", look=[basket_front], at=[0, 0])]),
        dict(name="JuiceSigns", station="drinks", at=[JUICE_X, 344], look=[], reach=[1, 1],
             inside=[dict(name=name + "Sign", look=[juice_sign, look], at=[i * JUICE_STEP, 0], hidden=name != "Cherry")
                     for i, (name, look) in enumerate(zip(JUICES, fruit_looks))]),
        dict(name="BellParent", station="drinks", look=[bell], looks={"Idle or BellBounce or BellRingGing": [bell]}, moves="camp_moves",
             at=[1080, 482], reach=[80, 62]),
        dict(name="Elephant", look=elephant_look, looks={"Idle or Throw": elephant_look}, moves="elephant_moves", at=[1400, 262],
             inside=[dict(name="Fruits", look=[fruit_bundle], at=[-116, -70], hidden=True)]),
        waypoint("Start", 1400),
        waypoint("Stop", 1050),
        waypoint("End", 1400),
        dustbin(),
    ],
    locked=dict(slot=[], plate=[layer("locked_plate", plate_cover, colour=INDIGO[0])]),
    dishes=[
        dish("0", "Milk Tart", TART) | dict(station="desserts"),
        dish("21", "Orange Juice", DRINKS[1], tall=1),
        dish("1", "Grilled Corn", CORN),
        dish("2", "Cherry Juice", DRINKS[0], tall=1),
        *(entry | dict(station="desserts") if entry["code"][0] == "0" else entry for entry in menu(
            ("01", "Sweet Bun", BUN),
            ("12", "Corn and Sausage", CORN, BANGER),
            ("02", "Fruit Tart", TART, FRUIT),
            ("22", "Kiwi Juice", DRINKS[2]),
            ("03", "Bun with Fruit", BUN, FRUIT),
            ("11", "Corn and Tilapia", CORN, FISH),
            ("04", "Mango Tart", TART, MANGO_CREAM),
            ("05", "Mango Bun", BUN, MANGO_CREAM),
            ("06", "Oasis Tart", TART, FRUIT, MANGO_CREAM),
            ("07", "Elephant's Treat", BUN, FRUIT, MANGO_CREAM),
        )),
    ],
)
