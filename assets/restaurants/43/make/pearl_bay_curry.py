"""Pearl Bay Curry: the deck of a pearling boat at night, on water that glows. Curry and fried aubergine wait in bowls until
a plate needs them, harees gets its lamb halfway, and the dumplings come out of a great shell."""

from art import *
from art.foods.larder import *
from art.foods.meat import *
from art.foods.rice import *
from art.kitchen import *
from art.orders import *
from art.platings import *
from art.scenery import *
from art.scenery.undercloths import lane, under
from art.ware.pans import *

LAGOON = ("#6ce4dc", "#1ca4ac", "#0c6478")
NACRE = ("#ffffff", "#f4e4f8", "#c4b8e0")
WEAVE_RED = ("#f86858", "#c42830", "#841820")
TEAK = ("#d09858", "#9c6430", "#643c1c")
CURRY = ("#ffc84c", "#f08818", "#c8540c", "#78300a")
STEWED = ("#ffdc94", "#ecac54", "#c47c2c", "#7c4414")
WHEAT = ("#fffaec", "#f4e0b4", "#d8b878", "#8c6c38")
BANANA = ("#fffbd0", "#ffe870", "#e8bc2c", "#94700c")
SYRUP = ("#ffc060", "#e08420", "#a85010", "#64280a")

# ---------------------------------------------------------------- The place


@placed
def dhow(s):
    s.fill(B((-70, -26, 0), (-30, -14), (30, -14), (56, -26, 0), (44, 2, 0), (-40, 2, 0)), "#5c3c34")
    s.pen("M0-14l-6-88M-66-40L44-134", "#5c3c34", 3.4)
    s.fill(B((-62, -42, 0), (42, -130, 0), (34, -80), (44, -30, 0), (-10, -38)), s.lin("#fff8e0", "#a8d0d0"))
    glow(s, 50, -32, 22, "#ffd870", 1)
    s.pen("M36 10h24m-20 7h16m-12 7h8", "#ffe08a", 2.2, 0.7)


def wind_tower_house(s, x, top):
    s.fill(R(x, top, 84, 252 - top) | R(x + 12, top - 46, 30, 48), s.side("#7ca0a4", "#4c7484"))
    s.pen(f"M{x + 19} {top - 38}v24m8 0v-24m8 0v24M{x + 6} {top - 8}h42", "#284858", 3)
    s.fill("".join(f"M{x + u} {top + 34}v-14q6-10 12 0v14z" for u in (12, 36, 60)), "#ffdc84")


@placed
def palm(s):
    s.pen([(0, 0), (8, -50), (4, -100)], "#143c4c", 7)
    s.fill(many([stroke_shape([(4, -100), (4 + x * 0.55, -116 + y * 0.4), (4 + x, -100 + y)], 3, 11, 1)
                 for x, y in ((-50, 14), (-44, -14), (-14, -34), (24, -32), (48, -10), (50, 18))]), "#145458")


def backdrop(s):
    sky(s, "#06203c", "#0c4c68", "#2c9c9c", down_to=246)
    dots(s, scatter(R(0, 60, 1280, 150), 90, 2, 20), 1.2, "#e0fff8", 0.85)
    glow(s, 640, 150, 130, "#b8fff0", 0.5)
    s.fill(E(640, 150, 38) - E(656, 140, 34), "#fffce4")
    s.fill(many([star(x, y, 8, 2, 4) for x, y in ((690, 132), (440, 140), (860, 120), (780, 180))]), "#fffce4")
    s.fill(W(1120, 252, 260, 22, 0.04) | W(140, 252, 250, 18, 0.04), "#2c6470")
    for x, top in ((110, 196), (200, 206), (960, 206), (1046, 186), (1136, 200)):
        wind_tower_house(s, x, top)
    for x, k in ((310, 0.9), (348, 0.65), (934, 0.8)):
        palm(s, x, 250, k)
    water(s, 248, "#14808c", "#0c5870", "#083c58", glint="#8cffec")
    s.pen("".join(f"M{622 - i * 4 + i % 2 * 10} {254 + i * 8}h{28 + i * 7}" for i in range(9)), "#f0ffe8", 3, 0.7)
    for x, y in scatter(R(60, 280, 1160, 44), 16, 5, 60):
        glow(s, x, y, 44, "#4cffe0", 0.5, 10)
    dots(s, scatter(R(0, 270, 1280, 60), 90, 3, 9), 1.3, "#b8fff4")
    dhow(s, 480, 280, 0.95)
    dhow(s, 790, 262, 0.55, flip=True)
    dhow(s, 1090, 312, 1.15)
    for x, y in ((730, 306), (236, 304)):
        s.fill(stroke_shape([(x - 28, y + 4), (x - 4, y - 18), (x + 26, y - 4)], 3, 15, 6) | rr([(x - 10, y - 22), (x - 10, y - 35), (x + 4, y - 22)], 1)
               | E(x + 30, y, 7, 2.4, 40) | E(x - 29, y + 6, 8, 2.6, 20), "#84c8d8")


def counter(s):
    planks(s, ("#8cd0d0", "#68b4bc", "#2c7888"), seed=5)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), WEAVE_RED[1])
        s.fill("".join(f"M{x} {top + 3}l20 14v-14l-20 14z" for x in range(0, 1280, 44)), "#fff4dc")
        s.pen("".join(f"M{x + 29} {top + 4}v12m6 0v-12" for x in range(0, 1280, 44)), "#241820", 2.6)
    edges(s, TEAK)


def pearl(s, x, y, r):
    s.both(E(x, y, r), s.rad(*NACRE), "#6c5884", 1.3)


def furled_sail(s, left, right, top, step):
    for x in range(left, right, step):
        for place in sagging(x, top + 48, x + step, top + 48, step / 6, step // 12):
            pearl(s, *place, 5.4)
        bunch = B((x, top, 0), (x + step, top, 0), (x + step, top + 36, 0), (x + step / 2, top + 54), (x, top + 36, 0))
        solid(s, bunch, CHINA, 2.6, lambda: s.pen("".join(f"M{x} {top + y}q{step / 2:g} 28 {step} 0" for y in (12, 24)), CHINA[2], 2), 0)
    for x in range(left, right + 1, step):
        strand(s, [(x, top), (x, top + 40)], WEAVE_RED, 6, 2)
        pearl(s, x, top + 56, 10)


def woven(s, cloth):
    s.both(cloth, s.down("#e0c898", "#f4e4bc"), WEAVE_RED[1], 4)
    s.fill(stripes(cloth, 12, 1.2, 90), TEAK[1], 0.22)


def awning(s):
    furled_sail(s, 0, 1280, 2, 160)
    solid(s, R(-10, -6, 1300, 18), TEAK, 2.6, gloss=0)


def card(s):
    card_view(s, backdrop, 400, 10, 0.72)
    card_stall(s, LAGOON, TEAK, TEAK)
    furled_sail(s, 35, 195, 16, 80)
    with s.moved(115, 152, 1.25):
        for paint in (curry_plate, *stacked(CURRY_BASE, EGGS, OLIVES)):
            paint(s)


# ---------------------------------------------------------------- Curry


def brass_stove(s):
    s.ground(3, 38, 36, 5)
    foot = B((-36, -2, 0), (36, -2, 0), (22, 16), (33, 37, 0), (-33, 37, 0), (-22, 16)).soft(2)
    solid(s, foot, BRASS, 2.6, lambda: s.fill(many([star(x, 27, 5.4, 2.4, 4) for x in (-17, 0, 17)]), BRASS[2]))


def stove_fire(s):
    flames(s, [(-33, 12), (-20, 18), (20, 18), (33, 12)], 16)


def round_pot(s, palette):
    bowl(s, 0, -16, 0.96, palette=palette, belly=1.08, shadow=False)


def curry(s, raw, y=-20, half=35):
    filling(s, BANANA if raw else CURRY, half, y)
    for x, v in ((-0.5, 0), (0.05, -4), (0.5, 1), (-0.1, 4)):
        dice(s, x * half, y + v - 1, 1, x * 60, palette=POTATO_FLESH if raw else GOLDEN, r=half / 6.4)
    if not raw:
        flecks(s, scatter(E(0, y, half * 0.8, half * 0.22), 8, 3, 6), 2.4, HERB[2], 1.8)


def plated_curry(s):
    rice_heap(s, 0, -10, 1.15, high=22)
    solid(s, W(0, -1, 39, 15, 0.06), CURRY, 1.6)
    curry(s, False, -2, 30)


def curry_plate(s):
    dinner_plate(s, rim=LAGOON[1], pattern="#fff", half=54)


def white_glaze(s, half):
    """So that an empty bowl looks empty."""
    s.fill(E(0, -4, half - 4, half * 0.29), s.down("#d4ccd8", "#ffffff"))


def small_bowl(s, inside=None):
    bowl(s, 0, -2, 0.72, inside=inside or (lambda: white_glaze(s, 48)), palette=NACRE, band=LAGOON[1], half=48, belly=0.8)


def frying_aubergine(s, raw):
    aubergine_slices(s, 0, -16, 1.15, raw=raw)


@placed
def stuffed_olives(s):
    """Mostly green, so that nobody takes them for the aubergine."""
    for x, y, turn, palette in ((0, -8, -20, BLACK_OLIVE), (-9, 2, -40, GREEN_OLIVE), (9, 3, 15, GREEN_OLIVE)):
        olive(s, x, y, 1.3, turn, palette=palette)


def plated_eggs(s):
    half_egg(s, 30, -3, 1, 20)
    half_egg(s, 17, 5, 1, -10)


# ---------------------------------------------------------------- Harees and dumplings


def harees(s, lamb, y=-20, palette=WHEAT):
    filling(s, palette, 35, y)
    s.pen(arc(0, y, 20, 6, 0, 300, 8), palette[2], 1.8)
    if lamb:
        s.fill(E(0, y + 1, 20, 6), "#fff4dc" if lamb is RED_MEAT else "#c4641c")
        for x, v in ((1, -9), (-12, -3), (11, -2)):
            dice(s, x, y + v, 1, x * 3, palette=lamb, r=8)
        if lamb is not RED_MEAT:
            flecks(s, [(-22, y), (-4, y + 4), (4, y - 12), (21, y + 1)], 4, HERB[2], 2.6)


def lamb_harees(s, raw):
    harees(s, RED_MEAT if raw else SEARED, palette=WHEAT if raw else STEWED)


def harees_bowl(s, inside=None):
    bowl(s, 0, -2, 0.9, inside=inside or (lambda: white_glaze(s, 42)), palette=("#ff9c88", "#f0584c", "#c43034"), band="#fff4dc", belly=0.8)


def plated_flatbread(s):
    with s.moved(20, -20, 1, 38):
        roti(s, 0, 0, 25, 15, w=1.8)


def wants_lamb(s):
    s.both(E(0, 0, 15), s.lin(*PAL["red"]), OUT, 2.2)
    s.pen("M-7 0h14M0-7v14", "#fff", 4.4)


def shell_fryer(s):
    s.ground(3, 48, 74, 8)
    rim = arc(0, 4, 62, 52, 180, 360, 8)
    lid = (E(0, 4, 62, 52) | many([E(x, y, 14) for x, y in rim])) & R(-90, -80, 180, 96)
    solid(s, lid, NACRE, 3, lambda: s.pen("".join("M0 14L%s" % J(x, y) for x, y in arc(0, 4, 66, 56, 193, 347, 7)), NACRE[2], 2.4))
    pearl(s, 0, -28, 11)
    lower = B((-76, 12, 0), (76, 12, 0), (54, 40), (0, 49), (-54, 40))
    solid(s, lower, PAL["purple"], 3, lambda: s.pen("".join(f"M{x} 28l{-x / 5:g} 16" for x in range(-50, 51, 20)), PAL["purple"][2], 2))
    s.both(E(0, 12, 76, 19), s.lin(*NACRE), OUT, 2.6)
    filling(s, GOLDEN, 64, 12)


def dumplings_frying(s):
    bubbles(s, E(0, 12, 58, 14), 16)
    for x, y in ((-34, 8), (12, 4), (-12, 13), (34, 11)):
        piece(s, E(x, y, 10, 8), CREAM)


def luqaimat(s):
    for x, y in ((-10, -12), (10, -12), (0, -23), (-18, 0), (18, 0), (0, 2)):
        solid(s, W(x, y, 10.5, 10, 0.04), SYRUP, 1.5)
        flecks(s, [(x + 2, y - 3), (x - 2, y + 3), (x + 5, y + 2)], 1.4, "#fff6dc", 1.4)


def banana_slices(s):
    for x, y in ((-17, -17), (17, -15), (-9, 5), (11, 4)):
        slab(s, E(x, y, 10, 7.4), 2.6, BANANA, w=1.4, inner=lambda: dots(s, arc(x, y, 3, 2.2, 0, 288, 5), 0.8, BANANA[3]), gloss=0)


def bananas(s):
    board(s, 0, 16, 0.95, palette=TEAK)
    for turn in (-16, 4, 24):
        solid(s, stroke_shape([(-32, -14), (-10, 8), (32, 4)], 5, 20, 4).turn(turn, (-32, -14)).move(0, -4), BANANA[:3], 2)


def flatbreads(s):
    basket(s, inside=lambda: [roti(s, 0, y, 34, 14, seed=y) for y in (-6, -13)], half=41)


def deck_bowl(name, fill, palette=NACRE):
    return layer(name, lambda s: bowl(s, 0, 2, 0.97, inside=lambda: fill(s), palette=palette, band=LAGOON[1]))


# ---------------------------------------------------------------- The kitchen

CURRY_BASE = Part("curry", ["EggCurryPan", "EggCurryPan", "EggCurryPlate-1"], plated_curry)
OLIVES = Side("olives", ["OliveStorage"], layer("plated_olives", stuffed_olives, -1, 11), 3, above=True)
AUBERGINES = Side("aubergine", ["BringalFryer", "BringalFryer", "BringalPlate-1"], layer("plated_aubergine", aubergine_slices, -27, -1, 0.9), 1)
VEGETABLES = Side("vegetables", ["VeggieStorage"], layer("plated_vegetables", garden_mix, 27, -1), 2)
EGGS = Side("boiled_egg", ["EggStorage"], plated_eggs, 2)
PORRIDGE = Part("wheat_porridge", ["WhiteGravyStorage"], layer("plated_harees", lambda s: harees_bowl(s, lambda: harees(s, SEARED, -5, STEWED))))
LAMB = Part("lamb", ["Meat_Storage", "HareesPan1"], lambda s: None)
FLATBREAD = Part("flatbread", ["RotiStorage"], plated_flatbread, 1)
DUMPLINGS = Part("luqaimat", ["MakerHolder"], luqaimat)
BANANAS = Part("banana", ["BananaStorage"], banana_slices, 1)

CURRIES = {
    "RawItemOnPlate": [], "ToppingOne": [OLIVES], "ToppingTwo": [AUBERGINES], "ToppingThree": [VEGETABLES], "ToppingFour": [EGGS],
    "ToppingOneStep5 or ToppingTwoStep5": [OLIVES, AUBERGINES],
    "ToppingOneStepThree or ToppingThreeStep8": [OLIVES, VEGETABLES],
    "ToppongTwoStep2 or ToppingThreeStep2": [AUBERGINES, VEGETABLES],
    "ToppingOneStep9 or ToppingFourStep9": [OLIVES, EGGS],
    "ToppingTwoStep3 or ToppingFourStep3": [AUBERGINES, EGGS],
    "ToppingOneStep6 or ToppingTwoStep6 or ToppingThreeStep6": [OLIVES, AUBERGINES, VEGETABLES],
    "ToppingOneStep7 or ToppingTwoStep7 or ToppingFourStep7": [OLIVES, AUBERGINES, EGGS],
}
harees_pot = layer("harees_pot", round_pot, CLAY)
stirring = cooking(layer("harees_stove", brass_stove), stove_fire, lamb_harees, harees_pot, embers=(0, -20))
lit_pot, nacre_dish = stirring["Frying"][:-1], layer("nacre_dish", dinner_plate, rim=PAL["purple"][0], palette=NACRE, half=40)


def pan_with_bowls(name, items, pan, bowls, x, looks, portion, sound):
    """What it has cooked waits in the bowls before it."""
    return dict(
        name=name, kind="manual", raw_code=name, item=items[0], plate_item=items[1], holds=True, plate_cover=[],
        sounds=dict(cook=[sound], plate=["Pick2"]),
        slots=slots(pan, [[x, 406]]), reach=[90, 90], slot_looks=looks,
        plates=numbered(bowls, [[x, y] for y in (478, 532, 586)], reach=[98, 52]),
        plate_looks=dict(Idle=[small_bowl], ItemInPlate=[layer(f"held_{name}", lambda s: small_bowl(s, lambda: portion(s)))]),
    )


write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=43,
    name="Pearl Bay Curry",
    tune=42,
    stations=[
        pan_with_bowls("pot", ("curry_pot", "curry_bowls"), "EggCurryPan", "EggCurryPlate-", 52,
                       cooking(brass_stove, stove_fire, curry, layer("curry_pot", round_pot, COPPER), embers=(0, -20)),
                       lambda s: curry(s, False, -5, 42), "CurryBubble"),
        pan_with_bowls("aubergine", ("aubergine_pan", "aubergine_dishes"), "BringalFryer", "BringalPlate-", 156,
                       cooking(brass_stove, stove_fire, frying_aubergine, layer("aubergine_pan", wok, 0, -16, 0.82)),
                       lambda s: (white_glaze(s, 48), aubergine_slices(s, 0, -8, 1.6)), "MumbaiEggFry1"),
        dict(name="curry", kind="plates", item="curry_plate", plates=plates(row(274, 116, 450)), plate_looks=looks_of([curry_plate], CURRY_BASE, CURRIES)),
        dict(
            name="harees", kind="fryer", item="harees_pot", plate_item="harees_bowl", sounds=dict(cook=["MumbaiHalwaBoil1"]),
            slots=numbered("HareesPan", row(620, 90, 406)), reach=[88, 86],
            slot_looks={"Idle": stirring["Idle"], "Making1": [*lit_pot, layer("wheat_raw", harees, None, palette=(*NACRE, WHEAT[3]))],
                        "Making1Ready": [*lit_pot, layer("wheat_ready", harees, None)],
                        "Making2": stirring["Frying"], "Ready": stirring["Ready"], "Burn": stirring["Burn"]},
            inside=[dict(name="PluesIcone", look=[wants_lamb], at=[0, -52], hidden=True)],
            plates=plates(row(620, 90, 486), reach=(86, 70)),
            plate_looks={"Idle": [harees_bowl], "RawItemOnPlate": stacked(PORRIDGE), "ToppingOne": stacked(PORRIDGE, FLATBREAD)},
            plate_cover=[layer("locked_bowl", plate_cover, 0, 0, 0.84, colour=LAGOON[1])],
        ),
        dict(
            name="dumplings", kind="machine", raw_code="1", item="dumpling_maker",
            sounds=dict(making=["PunjabBhaturaFry1"], plate=["Pick1"], topping1=["ExtraItemAdd"]),
            slots=slots("MakerHolder", [[990, 398]]), reach=[150, 96], timer=[72, -36],
            slot_looks=dict(Idle=[shell_fryer], MachineMaking=[shell_fryer, dumplings_frying]),
            plates=plates(row(902, 88, 488), reach=(84, 62)),
            plate_looks=looks_of([nacre_dish], DUMPLINGS, dict(ItemInPlate=[], ToppingOne=[BANANAS])),
            plate_cover=[layer("locked_dish", plate_cover, 0, 0, 0.84, colour=LAGOON[1])],
        ),
    ],
    things=[
        under("pot", lane, 2, 102, 54, 278, colour=COPPER[1], to="right"),
        under("aubergine", lane, 106, 206, 54, 278, colour=PAL["purple"][1], to="right"),
        under("curry", woven, 222, 566, 74),
        under("harees", woven, 572, 846, 122),
        stall("curry", OLIVES, deck_bowl("olive_bowl", lambda s: heaped(s, stuffed_olives, 0.9)), [274, 550]),
        stall("curry", VEGETABLES, deck_bowl("vegetable_bowl", lambda s: heaped(s, garden_mix, 0.8), CLAY), [390, 550]),
        stall("curry", EGGS, deck_bowl("egg_bowl", lambda s: heaped(s, half_egg, 1.1), BRASS), [506, 550]),
        stall("harees", PORRIDGE, deck_bowl("wheat_bowl", lambda s: (harees(s, None, -5), spoon(s, 10, -6, 28, -32)), CLAY), [620, 564], (88, 74)),
        stall("harees", LAMB, deck_bowl("lamb_bowl", lambda s: heaped(s, dice, palette=RED_MEAT, r=11)), [710, 564], (88, 74)),
        stall("harees", FLATBREAD, flatbreads, [800, 564], (88, 74)),
        stall("dumplings", BANANAS, bananas, [956, 562]),
        dustbin(),
    ],
    locked=dict(slot=[layer("locked_pot", stove_cover, 0, 0, 0.8, colour=LAGOON[1])], plate=[layer("locked_plate", plate_cover, colour=LAGOON[1])]),
    dishes=[entry | dict(station="curry") if entry["code"][0] == "0" else entry for entry in menu(
        ("08", "Egg Curry", CURRY_BASE, EGGS),
        ("1", "Luqaimat", DUMPLINGS),
        ("04", "Vegetable Curry", CURRY_BASE, VEGETABLES),
        ("2", "Lamb Harees", PORRIDGE, LAMB),
        ("01", "Olive Curry", CURRY_BASE, OLIVES),
        ("11", "Luqaimat with Banana", DUMPLINGS, BANANAS),
        ("02", "Aubergine Curry", CURRY_BASE, AUBERGINES),
        ("21", "Harees with Flatbread", PORRIDGE, LAMB, FLATBREAD),
        ("05", "Diver's Curry", CURRY_BASE, OLIVES, VEGETABLES),
        ("03", "Black Pearl Curry", CURRY_BASE, OLIVES, AUBERGINES),
        ("06", "Captain's Curry", CURRY_BASE, AUBERGINES, VEGETABLES),
    )],
)
