"""Sunset Terrace: the journey's end, on white marble above the sea, with blue domes, bougainvillea and the first fireworks.
Steaks come from white and gold grills and take toast, aubergine and green sauce; prawn skewers fry in blue pans."""

from art import *
from art.foods.greens import *
from art.foods.larder import *
from art.foods.meat import *
from art.kitchen import *
from art.orders import *
from art.platings import *
from art.scenery import *
from art.ware.pans import *

AEGEAN = ("#6cb0ff", "#2464d8", "#183c98")
LIMEWASH = ("#ffffff", "#fff0ec", "#dcc4d4")
BLOSSOM = ("#ff9cd4", "#ec3c9c", "#b01c74", "#701048")

# ---------------------------------------------------------------- The place


def white_house(s, x, y, w, dome=False):
    """Lit from the sun in the middle."""
    colours = ("#c8a4d0", "#ffe4d4") if x < 640 else ("#ffe4d4", "#c8a4d0")
    if dome:
        s.fill(E(x + w / 2, y - 12, w * 0.38, w * 0.42) & R(x, y - 90, w, 78), s.side(*(("#1c3ca0", "#5c8cf0") if x < 640 else ("#5c8cf0", "#1c3ca0"))))
        s.fill(R(x + w * 0.1, y - 14, w * 0.8, 16, 2), s.side(*colours))
        s.fill(E(x + w / 2, y - 14 - w * 0.42, 3.4), "#ffd870")
    s.both(R(x, y, w, 345 - y, 7), s.side(*colours), "#b088b8", 1.2)
    for i, u in enumerate(range(x + 12, x + w - 16, 24)):
        s.fill(f"M{u} {y + 32}v-13q6-10 12 0v13z", "#ffc848" if (i + x // 10) % 2 else "#3458b8")


def firework(s, x, y, r, colour):
    glow(s, x, y, r * 1.3, colour, 0.35)
    s.pen("".join("M%sL%s" % (J(*a), J(*b)) for a, b in zip(arc(x, y, r * 0.35, r * 0.35, 0, 336, 15), arc(x, y, r * 0.85, r * 0.85, 0, 336, 15))), colour, 1.8)
    dots(s, arc(x, y, r, r, 0, 336, 15), 1.8, "#fff")


def backdrop(s):
    sky(s, "#482884", "#b83c94", "#ff6c54", "#ffc44c", down_to=244)
    sun(s, 640, 226, 66, "#fff4b8", "#ffd860", rays=18)
    for x, y, w in ((380, 186, 190), (730, 168, 200), (520, 148, 120), (820, 206, 130)):
        s.fill(R(x, y, w, 9, 4) | R(x + 40, y + 7, w * 0.6, 9, 4), s.down("#d85488", "#ffc878"), 0.9)
    for x, y, r, colour in ((430, 128, 32, "#ffe070"), (880, 124, 36, "#ffb0e0"), (960, 160, 20, "#a0f0ff"), (350, 156, 18, "#a0f0ff")):
        firework(s, x, y, r, colour)
    s.fill(W(470, 246, 90, 16, 0.1) | W(850, 246, 70, 12, 0.1), "#9c4484")
    water(s, 244, "#f4845c", "#a44494", "#48348c", glint="#ffd0a0")
    s.pen("".join(f"M{586 + i * 3 + i % 2 * 14} {249 + i * 8}h{100 - i * 7}" for i in range(10)), "#ffec9c", 4, 0.85)
    sailboat(s, 530, 276, 0.6, hull="#48246c", sails=("#ffe0c8", "#f8a898"))
    sailboat(s, 770, 264, 0.4, hull="#48246c", sails=("#ffe0c8", "#f8a898"))
    s.fill(R(1128, 120, 44, 70, 4), s.side("#ffe4d4", "#c8a4d0"))
    s.fill("M1124 122l26-24l26 24z", "#8c5860")
    for x, y in arc(1136, 124, 44, 44, 10, 325, 8):
        s.both("M1136 124L%sl%sz" % (J(x, y), J((y - 124) * 0.3, (1136 - x) * 0.3)), "#fff0e0", "#8c5860", 1.2)
    for x, y, w, dome in ((40, 150, 90, False), (140, 176, 84, True), (214, 222, 80, False), (70, 226, 100, False), (286, 262, 70, True),
                          (160, 268, 104, False), (1110, 180, 110, False), (1020, 200, 88, True), (950, 248, 84, False), (1090, 246, 120, False)):
        white_house(s, x, y, w, dome)
    for x, y in ((232, 222), (110, 226), (1104, 246), (966, 250)):
        s.fill(lobes(x, y, 26, 12, 7, 9, x), "#e44c9c")
    s.fill("".join(f"M{x} 304h8q-3 5 2 14t-2 14h-8q-7-5-2-14t2-14z" for x in range(4, 1280, 26)) + "M0 297h1280v8H0z", s.down("#fff0e4", "#d8b0cc"))


def counter(s):
    s.fill(R(0, 44, 1280, 240), s.down("#f4d8d8", "#fff8f0"))
    chance = random.Random(3)
    for x in range(-40, 1280, 90):
        s.pen([(x + i * 30 + chance.uniform(-22, 22), 46 + i * 58) for i in range(5)], "#c8a8c0", chance.uniform(1, 2.4), 0.4)
    for left, right in ((6, 640), (652, 1036)):
        s.line(mat(left, right), BRASS[1], 3)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), AEGEAN[2])
        s.pen("".join(f"M{x} {top + 16}v-12h16v8h-8v4h16" for x in range(0, 1280, 24)), BRASS[0], 1.8)
    edges(s, LIMEWASH, BRASS)


def bougainvillea(s, left, right, y):
    for i, x in enumerate(range(left, right, 44)):
        herb_leaf(s, x + 10, y + i % 3 * 7, 1.4, 50 + i % 4 * 25)
    for i, x in enumerate(range(left, right, 44)):
        bunch = lobes(x, y + i % 3 * 7, 28, 17 + i % 2 * 5, 8, 9, i)
        piece(s, bunch, BLOSSOM, 2)
        places = scatter(bunch.grow(-6), 5, i, 11)
        dots(s, places, 4.4, BLOSSOM[0])
        dots(s, places, 1.4, "#fffbe0")


def awning(s):
    for x in range(0, 1280, 160):
        string_lights(s, sagging(x, 62, x + 160, 62, 22, 6), "#ffe89c", OUT)
    solid(s, R(-10, -6, 1300, 40), LIMEWASH, 2.8, gloss=0)
    bougainvillea(s, 0, 1300, 38)


def card(s):
    card_view(s, backdrop, 480, 10, 0.72)
    card_stall(s, AEGEAN, LIMEWASH, BRASS, lambda front: s.fill(many([star(x, 195, 12, 5.5) for x in (80, 115, 150)]), BRASS[0]))
    bougainvillea(s, 48, 200, 52)
    with s.moved(115, 152, 1.15):
        for paint in (golden_plate, *stacked(STEAK, GARLIC_TOAST, AUBERGINES, SAUCE)):
            paint(s)


# ---------------------------------------------------------------- Steak

BED = rr([(-40, -28), (40, -28), (46, 4), (-46, 4)], 12)


def terrace_grill(s):
    s.ground(3, 39, 46, 6)
    for side in (-1, 1):
        strand(s, [(side * 32, 22), (side * 42, 31), (side * 35, 38), (side * 44, 39)], BRASS, 4.4, 2)
    body = B((-52, 0, 0), (52, 0, 0), (46, 22), (30, 30, 0), (-30, 30, 0), (-46, 22))
    solid(s, body, LIMEWASH, 2.8, lambda: s.fill(stripes(body, 11, 1.6), LIMEWASH[2]))
    s.both(BED.grow(6), s.lin(*BRASS), OUT, 2.8)
    s.both(star(0, 20, 9, 4.4), BRASS[1], OUT, 1.4)
    coals(s, BED, False)


def grill_fire(s):
    coals(s, BED, True)
    flames(s, [(-38, -6), (-32, -20), (34, -20), (40, -6)], 19)


def grilling_steak(s, raw):
    steak(s, 0, -13, 0.92, raw=raw)


def golden_plate(s):
    dinner_plate(s, rim=BRASS[1], pattern="#fff", half=57)


def plated_steak(s):
    steak(s, 0, -10, 1.02, -4)
    sprig(s, 8, -24, 0.9, -25)


def plated_sauce(s):
    glaze(s, W(-3, -17, 19, 8, 0.1), [(-14, -14, 10), (2, -12, 17), (11, -14, 8)], PESTO)


def toaster(s):
    feet(s, 28, 36, BRASS)
    solid(s, R(38, -6, 12, 8, 3), BRASS, 2.2)
    solid(s, R(-42, -26, 84, 58, 18), AEGEAN, 2.8, lambda: s.pen("M-40 20h80", BRASS[0], 3))
    s.pen("M-24-19h48M-26-11h52", OUT, 4.4)
    s.fill(star(0, 6, 10, 4.6), BRASS[0])


def toasting(s):
    for y in (-26, -18):
        s.both(B((-21, y + 7, 0), (-20, y - 6), (0, y - 13), (20, y - 6), (21, y + 7, 0)), "#fff0c8", BAKED[2], 3)


def blue_hob(s):
    s.ground(3, 38, 44, 6)
    drum = hull(E(0, -2, 44, 14), E(0, 26, 41, 13))
    solid(s, drum, LIMEWASH, 2.8, lambda: s.fill(wrap(drum, arc(0, 17, 48, 14, 5, 175), 9), AEGEAN[1]))
    knob(s, 0, 28, 20, 6.5)


def hob_fire(s):
    flames(s, arc(0, 0, 38, 11, 15, 165, 9), 14, GAS)


def frying_aubergine(s, raw):
    aubergine_slices(s, 0, -18, 1.25, raw=raw)


def steak_block(s):
    board(s, 0, 16)
    steak(s, -4, 10, 0.95, raw=True)
    steak(s, 4, -3, 0.9, 6, raw=True)


def sauce_boat(s):
    strand(s, [(32, -6), (47, -6), (44, 12), (28, 16)], BRASS, 4.4, 2)

    def sauce():
        filling(s, PESTO, 32)
        herb_leaf(s, -4, -6, 0.9, -35)

    bowl(s, inside=sauce, palette=LIMEWASH, band=BRASS[1], half=37)


# ---------------------------------------------------------------- Prawns


def skewers(s, raw, y=-21, k=0.8):
    with s.moved(0, y, k, -8):
        strand(s, [(-50, 0), (52, 0)], CANE, 3)
        for x in (-27, 0, 27):
            prawn(s, x, 0, 1, 70, raw=raw)


def plated_skewers(s):
    skewers(s, False, -23, 0.8)
    skewers(s, False, -6, 0.86)


def cabbage_bowl(s):
    def slaw():
        cabbage(s, 14, -21, 0.85, 10, palette=RED_CABBAGE)
        shreds(s, -3, -5, palette=RED_CABBAGE, rx=33, ry=14, seed=3)

    bowl(s, inside=slaw, palette=LIMEWASH, band=AEGEAN[1])


# ---------------------------------------------------------------- The kitchen

STEAK = Part("steak", ["MeatStorage", "MeataGriller-1"], plated_steak)
GARLIC_TOAST = Side("garlic_toast", ["TosterHolder", "BreadPlateHolder"], layer("plated_toast", garlic_bread, -26, 3, 0.95, 14), 2)
AUBERGINES = Side("aubergine", ["BrinjelFryer-1", "BrinjelFryer-1", "BrinjelPlateHolder"], layer("plated_aubergine", aubergine_slices, 28, 5, 0.95), 2)
SAUCE = Topping("green_sauce", ["GreenSauce"], plated_sauce, 1)
PRAWNS = Part("prawn_skewers", ["PrawnStorage", "PrawnPan-1"], plated_skewers)
CABBAGE = Side("red_cabbage", ["PurbleCabbageStorage"], layer("plated_cabbage", shreds, -24, 7, palette=RED_CABBAGE, rx=20, ry=12), 1)
VEGETABLES = Side("vegetables", ["VeggieStorage"], layer("plated_vegetables", garden_mix, 25, 8, 1.15), 2)

STEAK_X, TOAST_X, AUBERGINE_X, PRAWN_X, STEP = 74, 456, 574, 722, 122
serving_slate = layer("serving_slate", board, 0, 0, palette=AEGEAN, half=50, deep=46)


def waiting(x):
    return plates([[x, y] for y in (504, 528, 552)])


write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=44,
    name="Sunset Terrace",
    stations=[
        dict(
            name="steak", kind="manual", raw_code="2", item="terrace_grill", plate_item="golden_plate",
            sounds=dict(cook=["TerraceSear"], plate=["Pick2"], topping1=["Pick1"], topping2=["ExtraItemAdd"], topping3=["CreamAdd"]),
            slots=numbered("MeataGriller-", row(STEAK_X, STEP, 402)),
            slot_looks=cooking(terrace_grill, grill_fire, grilling_steak),
            plates=plates(row(STEAK_X, STEP, 488)),
            plate_looks=looks_of([golden_plate], STEAK, {
                "RawItemOnPlate": [], "ToppingOne": [GARLIC_TOAST], "ToppingTwo": [AUBERGINES], "ToppingThree": [GARLIC_TOAST, SAUCE],
                "ToppingOneAddOne or ToppingTwoAddOne": [GARLIC_TOAST, AUBERGINES],
                "ToppingTwoFinal or ToppingThreeFinal": [GARLIC_TOAST, AUBERGINES, SAUCE]}),
        ),
        dict(
            name="toast", kind="machine", raw_code="toast", item="toaster", holds=True, plate_cover=[],
            sounds=dict(making=["ToasterTick"], plate=["Pick1"]),
            slots=slots("TosterHolder", [[TOAST_X, 408]]), slot_looks=dict(Idle=[toaster], MachineMaking=[toaster, toasting]),
            plates=waiting(TOAST_X), plate_looks=dict(Idle=[], ItemInPlate=[layer("held_toast", garlic_bread, 0, 0, 1.2)]),
        ),
        dict(
            name="aubergine", kind="manual", raw_code="1", item="aubergine_pan", plate_item="aubergine_dishes", holds=True, plate_cover=[],
            sounds=dict(cook=["MumbaiEggFry1"], plate=["Pick3"]),
            slots=slots("BrinjelFryer-1", [[AUBERGINE_X, 404]]),
            slot_looks=cooking(blue_hob, hob_fire, frying_aubergine, layer("aubergine_pan", frying_pan, 0, -18, palette=PAL["purple"], handle=BRASS)),
            plates=waiting(AUBERGINE_X), plate_looks=dict(Idle=[], ItemInPlate=[layer("held_aubergine", aubergine_slices, 0, 2, 1.1)]),
        ),
        dict(
            name="prawns", kind="manual", raw_code="0", item="prawn_pan", plate_item="prawn_plate",
            sounds=dict(cook=["GujaratDabeliFry1"], plate=["Pick4"], topping1=["ExtraItemAdd"], topping2=["Pick3"]),
            slots=numbered("PrawnPan-", row(PRAWN_X, STEP, 404)),
            slot_looks=cooking(layer("prawn_hob", blue_hob), hob_fire, skewers, layer("prawn_pan", frying_pan, 0, -19, palette=AEGEAN, handle=BRASS), embers=(0, -20)),
            plates=plates(row(PRAWN_X, STEP, 490)),
            plate_looks=two_toppings([layer("prawn_plate", dinner_plate, rim=AEGEAN[1], pattern=BRASS[0], half=56)], PRAWNS, CABBAGE, VEGETABLES),
        ),
    ],
    things=[
        stall("steak", STEAK, steak_block, [STEAK_X + STEP // 2, 564]),
        stall("steak", SAUCE, sauce_boat, [STEAK_X + 3 * STEP // 2, 564]),
        dict(name="BreadPlateHolder", station="toast", behind=True, look=[serving_slate], at=[TOAST_X, 532]),
        dict(name="BrinjelPlateHolder", station="aubergine", behind=True, look=[serving_slate], at=[AUBERGINE_X, 532]),
        stall("prawns", PRAWNS, layer("prawn_ice", lambda s: tray(s, inside=lambda: [skewers(s, True, y) for y in (-8, 6)], palette=AEGEAN, ice=True)),
              [PRAWN_X, 564]),
        stall("prawns", CABBAGE, cabbage_bowl, [PRAWN_X + STEP, 564]),
        stall("prawns", VEGETABLES, layer("vegetable_bowl", lambda s: bowl(s, inside=lambda: heaped(s, garden_mix, 0.8), palette=BRASS)),
              [PRAWN_X + 2 * STEP, 564]),
        dustbin(),
    ],
    locked=dict(slot=[layer("locked_stove", stove_cover, colour=AEGEAN[1])], plate=[layer("locked_plate", plate_cover, colour=AEGEAN[0])]),
    dishes=menu(
        ("2", "Sunset Steak", STEAK),
        ("0", "Prawn Skewers", PRAWNS),
        ("21", "Steak with Garlic Toast", STEAK, GARLIC_TOAST),
        ("02", "Skewers with Vegetables", PRAWNS, VEGETABLES),
        ("24", "Steak Verde", STEAK, GARLIC_TOAST, SAUCE),
        ("01", "Skewers with Red Cabbage", PRAWNS, CABBAGE),
        ("22", "Steak with Aubergine", STEAK, AUBERGINES),
        ("03", "Fireworks Platter", PRAWNS, CABBAGE, VEGETABLES),
        ("23", "Islander's Steak", STEAK, GARLIC_TOAST, AUBERGINES),
        ("25", "Journey's End", STEAK, GARLIC_TOAST, AUBERGINES, SAUCE),
    ),
)
