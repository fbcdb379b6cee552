"""Pine Bay Wraps: a cedar landing with a woodsman's blanket, in a fjord where an orca leaps and the seaplane calls.
Falafel fries on camp stoves, cheese rolls in a long fryer, and sausages hang in the smoker."""

from art import *
from art.foods.greens import *
from art.foods.meat import *
from art.foods.morsels import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under
from art.scenery.firs import *
from art.ware.pans import *

CEDAR = ("#f7c48c", "#d98c50", "#9c5428")
FOREST = ("#7cc48c", "#2f8458", "#1a543c")
ENAMEL = ("#8cb8ec", "#3c6cbc", "#24407c")
FALAFEL = ("#cf9448", "#94561c", "#5f300f", "#3c1c08")
CHICKPEA = ("#e6f0a8", "#b4cc64", "#84a03c", "#546c20")
TZATZIKI = ("#ffffff", "#f7fbf4", "#cfe0d4", "#3c5c4c")
CRANBERRY = ("#ff6c7c", "#d4183c", "#8f0c2c", "#5c081c")
FLATBREAD = ("#ffe8b0", "#f4c470", "#d4903c", "#74400f")
ONION = ("#f4c4ec", "#b43c9c", "#74205c", "#54143f")
OIL = ("#ffe27a", "#f7b02e", "#d97a10")

# ---------------------------------------------------------------- The place


@placed
def orca(s):
    body = B((-62, 4), (-44, -20), (0, -24), (44, -2), (66, 30, 0), (30, 14), (-10, 14), (-44, 16))
    fins = [B((-8, -22, 0), (14, -54, 0), (16, -16, 0)), E(-22, 22, 7, 15, -30), E(68, 34, 20, 6, -30)]
    s.fill(many([body, *fins]), s.down("#3c4c68", "#1c2840"))
    s.fill((body - body.move(2, -9)) & R(-70, 0, 100, 30) | E(-34, -8, 9, 4.4, -12), "#fff")
    dots(s, [(-47, -2)], 1.6, "#fff")


@placed
def seaplane(s):
    s.pen("M-16 8v14M12 6v16", "#54606c", 2)
    s.pen("M-30 23h52", "#f4f7fb", 6)
    s.fill(B((-38, 0), (-22, -12), (4, -11), (38, -7, 0), (48, -24, 0), (54, -24, 0), (52, -2, 0), (0, 10), (-28, 9)), "#ffc83c")
    s.pen("M-22-14h30M-30 3h60", "#d8443c", 4)
    s.pen("M-18-6h5m6 0h5", "#3c6c94", 5)
    s.pen("M-41-13v26", "#fff", 2.4, 0.8)


@placed
def bear(s):
    fur = many([E(0, -32, 40, 25), R(-34, -30, 17, 30, 6), R(18, -30, 18, 30, 6), E(-42, -48, 19, 17), E(-52, -64, 6), E(-32, -64, 6)])
    s.fill(fur, s.down("#a87048", "#6e4430"))
    s.fill(E(-50, -42, 10, 7), "#ecc89c")
    dots(s, [(-55, -45), (-50, -53), (-38, -53)], 2.2, "#2c1c18")
    s.fill("M-70-34q14-9 30 0l9-5v11l-9-4q-16 8-30-2z", "#f78c7c")


def fjord_walls(s):
    """A glacier comes down between them."""
    s.fill(rr([(480, 252), (560, 150), (604, 170), (650, 128), (700, 168), (730, 156), (820, 252)], 4), s.down("#fbfdff", "#b4dcec"))
    s.pen("M650 136l-10 44l22 30l-14 38M566 160l14 46M724 166l-12 44", "#94c4e0", 3, 0.7)
    left = [(180, 252), (250, 150), (330, 112), (392, 128), (440, 116), (500, 150), (528, 206), (590, 252)]
    right = [(700, 252), (752, 200), (776, 138), (850, 104), (920, 126), (980, 114), (1060, 160), (1120, 252)]
    for outline in (left, right):
        wall = rr(outline, 8)
        s.fill(wall, s.down("#7890b0", "#b4ccd4"))
        s.fill(wall - wall.move(-26, 0), "#506890", 0.3)
        s.fill((wall - wall.move(6, 20) - R(0, 160, 1280, 100)).soft(2), "#fbfdff")
    s.pen("M806 150q-6 40-2 96M468 156q6 40 4 90", "#f0fcff", 4, 0.85)


def backdrop(s):
    sky(s, "#78b4c8", "#c4e0e0", "#f4f0dc", down_to=250)
    fjord_walls(s)
    for y, x in ((206, 420), (220, 720)):
        s.fill(R(x - 110, y, 260, 9, 4.4), "#fff", 0.5)
    water(s, 248, "#94ccd0", "#3c8c9c", "#20647c")
    for colour, reach, top, high in (("#6ca49c", 590, 150, 24), ("#3c7c70", 440, 170, 36)):
        foot = 226 + high * 1.2
        for side in (-1, 1):
            edge = 640 + side * 660
            s.fill(rr([(edge, top), (edge - side * reach, foot), (edge, foot + 4)], 1), colour)
            for step in range(0, reach - 60, 44):
                x = edge - side * (step + 22)
                fir_line(s, x - 22, x + 22, top + (foot - top) * (step + 50) / reach, high, colour, step)
    orca(s, 660, 254, 0.95, 22)
    s.fill(lobes(706, 308, 46, 12, 8, 10), "#f0ffff", 0.9)
    dots(s, scatter(E(716, 286, 44, 18), 12, 2, 9), 2.2, "#fff", 0.8)
    seaplane(s, 900, 146, 0.9, -6)
    s.fill(many([R(432, 282, 10, 18, 4), E(437, 277, 5)]), "#f0b43c")
    s.fill("M392 292q45 12 92 0q-4 16-22 16h-48q-18 0-22-16z", "#d8443c")
    s.pen("M428 284l24 28", "#74482c", 2.4)
    for x in (120, 1170):
        s.fill(W(x, 330, 190, 30, 0.1, 11, x), s.down("#9ca4a8", "#5c6c78"))
    for x, y, k in ((80, 322, 1.45), (190, 320, 1.1), (262, 324, 0.65), (1240, 322, 1.45), (1170, 312, 1)):
        fir(s, x, y, k, needles=("#3c9464", "#18503f"))
    bear(s, 1096, 316, 0.95)


def plaid(s, shape):
    s.fill(shape, "#d8403c")
    s.fill(stripes(shape, 28, 14), "#2c1418", 0.45)
    s.fill(stripes(shape, 28, 14, 90), "#2c1418", 0.45)


def counter(s):
    planks(s, ("#8cbc9c", "#6ca484", "#3c6c54"), seed=8)
    plaid(s, R(0, 24, 1280, 20))
    plaid(s, R(0, 292, 1280, 20))
    edges(s, CEDAR)


def cedar_slice(s, slice_of_cedar):
    left, right = (round(edge) - 72 for edge in slice_of_cedar.box[::2])
    s.both(slice_of_cedar, s.down("#dca468", "#f0c48c"), "#6e4020", 4)
    rings = "".join(f"M{left + 92} {y}q{(right - left) / 4} -7 {(right - left) / 2 - 20} 0t{(right - left) / 2 - 20} 0" for y in range(146, 270, 19))
    s.pen(rings, CEDAR[2], 1.4, 0.25)


def awning(s):
    for x in range(60, 1280, 130):
        cone = E(x, 80, 8, 13)
        solid(s, cone, WOOD, 1.8, lambda: s.fill(stripes(cone, 6, 1.3, 55) | stripes(cone, 6, 1.3, -55), OUT, 0.6), 0)
    boughs = [(x, 56 + x % 3 * 3) for x in range(0, 1290, 22)]
    for colour, wide, long in ((FOREST[2], 5, 17), (FOREST[1], 2.4, 16), (FOREST[0], 1.4, 9)):
        s.pen("".join("M%sl%s" % (J(x, y), J(*rotate(long, 0, turn))) for x, y in boughs for turn in (25, 60, 95, 130)), colour, wide)
    plaid(s, R(0, 0, 1280, 54))
    s.pen("M0 54H1280", OUT, 3)


def card(s):
    card_view(s, backdrop, 520, 10, 0.7)
    card_stall(s, PAL["red"], CEDAR, CEDAR, lambda shape: plaid(s, shape))
    valance(s, FOREST[1:], 24, 206, 46, 68, 26, 11)
    with s.moved(90, 150):
        for paint in (wrap_board, *stacked(WRAP, GREENS, YOGHURT, TOMATOES)):
            paint(s)
    with s.moved(168, 148):
        bratwurst(s)


# ---------------------------------------------------------------- Wraps


def camp_stove(s):
    s.ground(3, 39, 48, 6)
    for side in (-1, 1):
        strand(s, [(side * 30, 0), (side * 44, 37)], STEEL, 4, 1.8)
    solid(s, R(-28, 16, 56, 24, 11), PAL["orange"], 2.6)
    s.pen("M-18 28h36", "#fff", 3)


def camp_fire(s):
    flames(s, [(-40, 6), (-30, 16), (-16, 21), (16, 21), (30, 16), (40, 6)], 20, GAS)


def camp_pot(s):
    pot(s, 0, -18, palette=FOREST, half=46, high=15)
    s.fill(E(0, -16, 39, 12), s.lin(*OIL))


def frying_falafel(s, raw):
    bubbles(s, E(0, -16, 38, 12), 9)
    strewn(s, fried_ball, [(0, -25), (-21, -19), (21, -19)], palette=CHICKPEA if raw else FALAFEL, specks="#9cd04c")


def pot_lid(s):
    solid(s, B((-47, -18), (-28, -36), (0, -41), (28, -36), (47, -18), (0, 0)), FOREST, 2.8)
    lock(s, 0, -19, 0.8)


def wrap_board(s):
    s.ground(3, 12, 60, 19)
    top = W(0, 2, 60, 21, 0.03)
    slab(s, top, 6, FOREST, w=2.6, inner=lambda: s.line(top.grow(-6), FOREST[0], 1.4))


def wrap_back(s):
    back = B((-44, 2), (-36, -22), (0, -33), (36, -22), (44, 2), (0, 12))
    solid(s, back, FLATBREAD, 2.2)


def wrap_front(s):
    front = B((-45, -4, 0), (-20, 2), (20, 2), (45, -4, 0), (34, 14), (0, 20), (-34, 14))
    solid(s, front, FLATBREAD, 2.2, lambda: s.fill(stripes(front.grow(-3), 15, 3.4, 30), "#b86c24", 0.6))


def falafel_wrap(s):
    wrap_back(s)
    strewn(s, fried_ball, [(-23, -7), (23, -7), (0, -6)], 1.1, palette=FALAFEL, specks="#9cd04c")
    wrap_front(s)


def wrapped_onion(s):
    for x, y in ((19, -28), (30, -13)):
        for colour, wide in ((ONION[3], 7.4), (ONION[1], 5), (ONION[0], 1.8)):
            s.line(E(x, y, 12, 11), colour, wide)


def wrapped_tomato(s):
    for x, y in ((18, -29), (29, -13)):
        tomato_slice(s, x, y, 16.5, 0.9)


def chickpea_mill(s):
    def mixture():
        filling(s, CHICKPEA)
        strewn(s, fried_ball, [(-16, -11), (14, -9), (0, -20)], palette=CHICKPEA, specks=FOREST[1])

    bowl(s, inside=mixture, palette=CEDAR, band=FOREST[1])


def enamel_bowl(s, inside):
    bowl(s, inside=lambda: inside(s), palette=ENAMEL, pattern=lambda wall: dots(s, scatter(wall.grow(-3), 22, 1, 6), 0.9, "#fff"))


def spinach_heap(s):
    strewn(s, leaf_fan, [(-14, -16), (14, -16), (0, -6)])


def tzatziki_heap(s):
    dollop(s, 0, -11, 1.85, palette=TZATZIKI, specks=FOREST[1])
    cucumber_slice(s, 22, -8, 0.9)


def onion_heap(s):
    for dx, dy in ((-40, 9), (-11, 10), (-26, 15)):
        with s.moved(dx, dy):
            wrapped_onion(s)


def tomato_heap(s):
    for x, y in HEAP[:5]:
        tomato_slice(s, x * 0.85, y + 3, 15, 0.85)


# ---------------------------------------------------------------- Cheese rolls


@placed
def cheese_roll(s):
    roll = R(-26, -8, 52, 16, 7)
    solid(s, roll, GOLDEN, 1.8, lambda: s.pen("M-12-8l7 16M2-8l7 16M15-8l6 14", GOLDEN[2], 1.4))
    solid(s, (E(-25, 0, 6, 7) | tube([(-27, 2), (-30, 11)], 6)).soft(1), ("#fffbd0", "#ffe864", "#f7c42c", "#a8740c"), 1.4)


POOL = rr([(-64, -28), (64, -28), (70, 2), (-70, 2)], 7)


def roll_fryer(s):
    feet(s, 62, 38)
    body = rr([(-71, -35), (71, -35), (79, 8), (76, 35), (-76, 35), (-79, 8)], 7)
    solid(s, body, STEEL, 2.8)
    solid(s, body & R(-90, 8, 180, 40), ENAMEL, 2)
    s.both(POOL, s.lin(*OIL), OUT, 2)
    s.fill(stripes(POOL, 9, 1.2, 45) | stripes(POOL, 9, 1.2, -45), "#8f540c", 0.35, 0.4)
    cheese_roll(s, 0, 21, 0.8)
    for x in (-54, 54):
        knob(s, x, 22, x, 7)


def rolls_frying(s):
    bubbles(s, POOL, 22)
    strewn(s, cheese_roll, [(-42, -13), (2, -14), (44, -13)], 0.75)


def roll_rack(s):
    board(s, half=36, deep=11, thick=4, palette=STEEL)


def camp_plate(s):
    dinner_plate(s, rim=ENAMEL[1], pattern="#fff", half=52)


def plated_rolls(s):
    cheese_roll(s, 0, -18, 1.25, -12)
    cheese_roll(s, 4, -3, 1.25, -8)


def cabbage_crate(s):
    crate(s, inside=lambda: (cabbage(s, 16, -16, 0.9, palette=RED_CABBAGE), shreds(s, -8, -3, palette=RED_CABBAGE, rx=28)), palette=CEDAR)


def cranberry_heap(s):
    filling(s, CRANBERRY)
    for x, y in scatter(E(0, -8, 24, 7), 7, 2, 8):
        piece(s, E(x, y, 6), CRANBERRY, 1.2)


# ---------------------------------------------------------------- Sausages

SMOKE_ROOM = R(-62, -28, 124, 62, 10)


def smoker(s):
    s.ground(3, 50, 84, 7)
    solid(s, R(36, -84, 20, 44, 3), IRON, 2.4)
    hut = rr([(-78, 50), (-78, -36), (0, -62), (78, -36), (78, 50)], 3)
    solid(s, hut, CEDAR, 3, lambda: s.fill(stripes(hut, 15, 1.5), CEDAR[2], 0.6))
    strand(s, [(-88, -33), (0, -66, 0), (88, -33)], FOREST, 11, 2.4)
    s.both(SMOKE_ROOM, s.down("#2c1c18", "#5f3828"), OUT, 2.4)
    s.pen("M-60-21H60", STEEL[1], 3)
    for x in (-40, -13, 14, 41):
        sausage(s, x, 2, 0.58, 90)


def smoking(s):
    glow(s, 0, 20, 64, "#ff9c2c", 0.6, 30)
    flames(s, [(x, 33) for x in range(-50, 52, 14)], 15)
    steam_puffs(s, [(48, -94), (64, -106)], 11)


def napkin(s):
    plaid(s, sheet := rr([(-27, -4), (27, -4), (33, 20), (-33, 20)], 3))
    s.line(sheet, OUT, 2.2)


def bratwurst(s):
    with s.moved(rot=-14):
        solid(s, R(-25, -17, 50, 20, 10), FLATBREAD, 2)
        sausage(s, 0, -4, 0.8)
        strand(s, [(x, -7 + i % 2 * 4) for i, x in enumerate(range(-20, 21, 8))], PAL["gold"], 2.8, 0.5)
        solid(s, R(-26, 1, 52, 16, 8), GOLDEN, 2)


# ---------------------------------------------------------------- The kitchen

WRAP = Part("falafel", ["FalaFelMachine", "FalafelFryer"], falafel_wrap)
GREENS = Side("spinach", ["SpinachStall"], layer("wrapped_spinach", leaf_fan, -24, -21, 1.15, -25), 1)
YOGHURT = Topping("tzatziki", ["TzatzakiStall"], layer("wrapped_tzatziki", dollop, -1, -13, 1.3, palette=TZATZIKI, specks=FOREST[1]), 3)
ONIONS = Side("red_onion", ["17OnionStall"], wrapped_onion, 2)
TOMATOES = Side("tomatoes", ["TomatoStall"], wrapped_tomato, 2)
ROLLS = Part("cheese_rolls", ["CheeseRollFryer", "CheeseRollHolder"], plated_rolls)
SLAW = Side("red_cabbage", ["17CabbageStall"], layer("plated_slaw", shreds, -18, 7, palette=RED_CABBAGE), 1)
SAUCE = Side("cranberry_sauce", ["SauceStall"], layer("plated_sauce", dip, 23, 6, palette=CRANBERRY, specks="#ffb4bc"), 2)
BRATWURST = Part("bratwurst", ["GermanSausage"], bratwurst)

WRAPS = {
    "RawItemOnPlate": [], "ToppingOne": [GREENS], "ToppingTwo": [YOGHURT], "ToppingThree": [ONIONS], "ToppingFour": [TOMATOES],
    "ToppingTwoStep5 or ToppingOneStep5": [GREENS, YOGHURT],
    "ToppingThreeStep8 or ToppingOneStepThree": [GREENS, ONIONS],
    "ToppingFourStep9 or ToppingOneStep9": [GREENS, TOMATOES],
    "ToppingThreeStep2 or ToppongTwoStep2": [YOGHURT, ONIONS],
    "ToppingFourStep3 or ToppingTwoStep3": [YOGHURT, TOMATOES],
    "ToppingThreeStep6 or ToppingOneStep6 or ToppingTwoStep6": [GREENS, YOGHURT, ONIONS],
    "ToppingFourStep7 or ToppingOneStep7 or ToppingTwoStep7": [GREENS, YOGHURT, TOMATOES],
}
STOVES = row(100, 146, 400)
BOWLS = [layer(heap.__name__.replace("heap", "bowl"), enamel_bowl, heap) for heap in (spinach_heap, tzatziki_heap, onion_heap, tomato_heap)]


def rolls_dish(code, name, *toppings):
    return dish(code, name, ROLLS, *toppings) | dict(station="rolls")


write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=17,
    name="Pine Bay Wraps",
    tune=13,
    stations=[
        stoves("wraps", "0", "camp_fryer", "FalafelFryer", STOVES,
               cooking(camp_stove, camp_fire, frying_falafel, pan=camp_pot, embers=(0, -20)), "FalafelFry",
               slots=slots("FalafelFryer", STOVES, cover=[camp_stove, camp_pot]), reach=[110, 86])
        | served_on("wrap_board", row(100, 146, 492), looks_of(wrap_board, {state: [WRAP, *more] for state, more in WRAPS.items()}), reach=(122, 70)),
        batches("roll_fryer", "3", "roll_fryer", "CheeseRollFryer", [570, 402], roll_fryer, rolls_frying, "PunjabBhaturaFry1",
                [-66, -40], holds=True, reach=[152, 80], plates=plates(row(690, 78, 412), (74, 66), name="CheeseRollHolder"),
                plate_looks=dict(Idle=[roll_rack], ItemInPlate=[roll_rack, layer("waiting_rolls", strewn, cheese_roll, [(1, -15), (3, -3)])])),
        bare_plates("rolls", "enamel_plate", row(568, 128, 492), two_toppings([camp_plate], ROLLS, SLAW, SAUCE), reach=(108, 70),
                    raw_code="2", sounds=dict(plate=["Pick4"], topping1=["ExtraItemAdd"], topping2=["CreamAdd"])),
        batches("sausages", "1", "cedar_smoker", "GermanSausage", [1018, 396], smoker, smoking, "CedarSmoke", [-72, -50],
                reach=[160, 104], plates=plates(row(946, 72, 480), (68, 60)), plate_looks=dict(Idle=[napkin], ItemInPlate=[napkin, bratwurst])),
    ],
    things=[
        under("wraps", cedar_slice, 4, 486, 128, 276),
        under("roll_fryer", cedar_slice, 494, 900, 128, 276),
        *stalls("wraps", row(56, 95, 566, 5), (WRAP, chickpea_mill), *zip((GREENS, YOGHURT, ONIONS, TOMATOES), BOWLS), reach=(93, 74)),
        *stalls("rolls", row(630, 132, 566, 2), (SLAW, cabbage_crate), (SAUCE, layer("cranberry_bowl", enamel_bowl, cranberry_heap))),
        *slot_covers("Grill", "wraps", pot_lid, STOVES),
        dustbin(),
    ],
    locked=cloths(PAL["red"][2]),
    dishes=[
        dish("0", "Falafel Wrap", WRAP),
        dish("1", "Cedar Bratwurst", BRATWURST, tall=1.1),
        dish("011", "Tomato Wrap", WRAP, TOMATOES),
        dish("04", "Spinach Wrap", WRAP, GREENS),
        rolls_dish("2", "Cheese Rolls"),
        dish("09", "Garden Wrap", WRAP, GREENS, TOMATOES),
        dish("01", "Tzatziki Wrap", WRAP, YOGHURT),
        rolls_dish("22", "Cheese Rolls with Cranberries", SAUCE),
        dish("03", "Canoe Wrap", WRAP, YOGHURT, TOMATOES),
        dish("05", "Glacier Wrap", WRAP, GREENS, YOGHURT),
        dish("010", "Onion Wrap", WRAP, ONIONS),
        rolls_dish("21", "Cheese Rolls with Slaw", SLAW),
        dish("08", "Ranger's Wrap", WRAP, GREENS, ONIONS),
        dish("02", "Pilot's Wrap", WRAP, YOGHURT, ONIONS),
        rolls_dish("23", "Lumberjack's Rolls", SLAW, SAUCE),
        dish("07", "Orca Wrap", WRAP, GREENS, YOGHURT, TOMATOES),
        dish("06", "Grizzly Wrap", WRAP, GREENS, YOGHURT, ONIONS),
    ],
)
