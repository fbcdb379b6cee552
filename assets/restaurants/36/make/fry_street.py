"""Fry Street: a chip shop on a wet evening, with the red bus going by. Cod goes into the long steel range, bangers on
griddles, spring onion rolls into deep pans; each has three sides of its own."""

from art import *
from art.foods.greens import *
from art.foods.larder import *
from art.foods.meat import *
from art.kitchen import *
from art.orders import *
from art.platings import *
from art.scenery import *
from art.scenery.undercloths import under
from art.ware.pans import *

BOTTLE_GREEN = ("#4fb894", "#1c7c64", "#0f4c44")
BUS_RED = ("#ff7c68", "#e0302c", "#9c1620")
BUTTER = ("#fff2a8", "#ffd04a", "#dc9a1c")
AVOCADO = ("#f4f8a8", "#bfe060", "#7cb438", "#2c5418")
LAMPLIGHT = "#ffe08a"

# ---------------------------------------------------------------- The place


def terrace_house(s, x, top, brick, shop):
    s.fill(R(x + 16, top - 40, 22, 30) | R(x + 18, top - 48, 6, 10) | R(x + 29, top - 48, 6, 10), dim(brick))
    s.fill(rr([(x - 3, top), (x + 12, top - 24), (x + 108, top - 24), (x + 123, top)], 1), "#46526c")
    s.fill(R(x, top, 120, 300 - top), s.down(brick, dim(brick, 0.15)))
    s.pen("".join("M%sh9" % J(*p) for p in scatter(R(x + 2, top + 4, 106, 230 - top), 12, x, 12)), dim(brick), 3, 0.5)
    for i, (u, v) in enumerate((u, v) for v in range(top + 12, 210, 40) for u in (14, 49, 84)):
        s.both(R(x + u, v, 22, 27, 2), LAMPLIGHT if (i + x // 40) % 3 else "#5c7090", "#e6dcd4", 2.4)
        s.pen(f"M{x + u} {v + 13}h22", "#e6dcd4", 1.8)
    s.fill(R(x + 3, 240, 114, 60), shop)
    s.fill(R(x + 11, 256, 66, 34, 3) | R(x + 86, 256, 22, 44, 3), s.down("#fff0b8", "#f7b858"))
    s.pen(f"M{x + 33} 256v34m22 0v-34", shop, 2.4)
    s.pen(f"M{x + 24} 248h72", "#f7e0a0", 3, 0.8)
    s.fill(R(x + 14, 302, 60, 28), s.down(LAMPLIGHT, LAMPLIGHT, op=(0.5, 0)))


@placed
def bus(s):
    s.fill(R(-92, -112, 184, 102, 14), s.down("#f25a4c", "#c42a30"))
    for y in (-102, -58):
        s.fill(many([R(x, y, 28, 24, 4) for x in range(-82, 70, 34)]), "#ffeab0")
    dots(s, [(-34, -86), (34, -86), (0, -42), (68, -86), (-68, -42)], 6, "#a87868")
    s.pen("M-92-68h184", "#fff0d0", 5)
    dots(s, [(-54, -10), (56, -10)], 15, "#30364c")
    dots(s, [(-54, -10), (56, -10)], 6, "#c4ccd8")
    glow(s, -92, -24, 26, "#fff6c0", 1)


@placed
def street_lamp(s):
    glow(s, 0, -150, 56, LAMPLIGHT, 0.85)
    s.pen("M0 0v-136M-12-124h24", "#27344a", 5)
    s.both("M-8-136l-5-26h26l-5 26z", "#fff6cc", "#27344a", 2.6)
    s.fill("M-17-161L0-177L17-161zM-8 0v-30h16v30z", "#27344a")


@placed
def umbrella(s, colour):
    s.fill(R(-9, -44, 18, 34, 7) | R(-6, -14, 4, 14) | R(2, -14, 4, 14), "#39445e")
    s.fill("M-27-44q4-23 27-23t27 23q-9-6-18 0q-9-6-18 0q-9-6-18 0z", colour)


def backdrop(s):
    sky(s, "#34507c", "#5c84a4", "#b4c8c4", down_to=280)
    for x, y, k in ((420, 124, 1.4), (860, 136, 1.6), (120, 110, 1.2)):
        cloud(s, x, y, k, top="#7c98b4", under="#62809f", seed=x)
    skyline(s, 440, 860, 300, "#7894ac", 40, 110, "#dce0c0", 3)
    s.fill(R(620, 140, 44, 160) | R(614, 132, 56, 50, 3) | rr([(616, 134), (642, 72), (668, 134)], 1), s.side("#d0b484", "#94846c"))
    glow(s, 642, 157, 44, LAMPLIGHT, 0.7)
    s.fill(E(642, 157, 18), "#fff4c8")
    s.pen("M642 144v13l9 5M631 192v100m11 0v-100m11 0v100", "#46587c", 2.4)
    s.fill(R(0, 298, 1280, 46), s.down("#5a6a88", "#3c4864"))
    bricks, shops = ("#b8705c", "#c89a74", "#9c6468"), ("#2c7468", "#38588c", "#8c3c50", "#b88434")
    for i, x in enumerate((0, 120, 240, 360, 800, 920, 1040, 1160)):
        terrace_house(s, x, (122, 158, 126, 162)[i % 4], bricks[i % 3], shops[i % 4])
    bus(s, 700, 322, 0.82)
    s.fill(R(1128, 232, 42, 94, 9), "#dc3c3c")
    s.fill(many([R(x, y, 12, 13) for x in (1135, 1151) for y in range(250, 305, 16)]), "#ffeab0")
    for x in (196, 500, 1010):
        street_lamp(s, x, 326)
    umbrella(s, 548, 324, colour="#ffd04a")
    umbrella(s, 900, 326, 0.9, colour="#f27c9c")
    s.pen("".join("M%sl-5 16" % J(*p) for p in scatter(R(0, 60, 1280, 260), 130, 4, 26)), "#e0f0ff", 1.5, 0.45)


def chequers(s, top, size, colour):
    s.fill(R(0, top, 1280, 2 * size), "#fff8e8")
    s.fill("".join(f"M{x} {top}h{size}v{2 * size}h{size}v-{size}h-{2 * size}z" for x in range(0, 1280, 2 * size)), colour)


def counter(s):
    tiles(s, ("#b4c8d4", "#9cb4c4", "#6c8494"), 72, seed=3)
    for top in (24, 292):
        chequers(s, top, 10, "#24343c")
    edges(s, STEEL)


def enamel_sheet(s, cloth, colour):
    s.both(cloth, colour, "#fff8e8", 3)
    s.fill(stripes(cloth, 22, 1.4, 90), "#4c6274", 0.16)


def fascia(s, left, right, top, bottom):
    solid(s, R(left, top, right - left, bottom - top, 5), BOTTLE_GREEN, 2.8, gloss=0, paint=s.down(*BOTTLE_GREEN[::-1]))
    s.pen(f"M{left + 6} {bottom - 8}H{right - 6}", BRASS[1], 2.4)
    for x in range(left + 20, right, 36):
        glow(s, x, bottom + 6, 15, LAMPLIGHT, 0.8)
        s.both(E(x, bottom + 5, 5.5), "#fff8d0", OUT, 1.8)


def awning(s):
    fascia(s, -10, 1290, -8, 62)
    for x in range(90, 1280, 140):
        s.fill(f"M{x} 30q22-20 46-2l14-10v24l-14-10q-24 18-46-2z", BRASS[1], 0.85)


def card(s):
    card_view(s, backdrop, 470, 20, 0.7)
    s.fill(R(0, 206, 230, 24), "#3c4864")
    card_stall(s, BOTTLE_GREEN, STEEL, STEEL)
    fascia(s, 22, 208, 46, 72)
    with s.moved(115, 148, 1.35):
        for paint in (newspaper, *stacked(COD, PEAS, TOMATO, MAYO)):
            paint(s)


# ---------------------------------------------------------------- Fish

OIL = rr([(-32, -26), (32, -26), (37, 4), (-37, 4)], 5)


def fish_fryer(s):
    s.ground(2, 40, 48, 5)
    solid(s, R(-43, -50, 86, 26, 8), BOTTLE_GREEN, 2.6)
    s.pen("".join("M0-33L%s" % J(*p) for p in arc(0, -33, 30, 13, 190, 350, 7)), BRASS[0], 1.8)
    solid(s, rr([(-41, -32), (41, -32), (46, 10), (46, 38), (-46, 38), (-46, 10)], 4), STEEL, 2.8, gloss=0)
    s.both(R(-40, 14, 80, 19, 4), s.lin(*BOTTLE_GREEN), OUT, 1.8)
    cod(s, False, 24, 0.48)
    s.both(OIL, s.down("#c87410", "#ffc83c", "#ffe488"), OUT, 1.8)
    s.fill(stripes(OIL, 8, 1, 45) | stripes(OIL, 8, 1, -45), "#8a5410", 0.3, 0.4)


def oil_boiling(s):
    bubbles(s, OIL, 20)


def fryer_lid(s):
    slab(s, OIL.grow(4), 4, STEEL, w=2.4)
    lock(s, 0, -12, 0.85)


def cod(s, raw, y=-13, k=0.92):
    with s.moved(0, y, k, -6):
        fillet = B((-37, 0), (-27, -13), (-6, -15), (16, -9), (28, -6), (38, -13, 0), (36, -1), (39, 9, 0), (26, 4), (6, 10), (-22, 12))
        fillet = (fillet | lobes(-8, -2, 29, 14, 5, 13)).soft(1.2)
        curls = "".join("M%sq2-3 5 0" % J(*p) for p in scatter(fillet.grow(-5), 11, 2, 7))
        solid(s, fillet, CREAM if raw else GOLDEN, 2, lambda: s.pen(curls, "#e0c890" if raw else "#b8661a", 1.6))


def newspaper(s):
    sheet = rr([(-38, -20), (4, -23), (39, -19), (46, 19), (0, 22), (-46, 19)], 3)
    slab(s, sheet, 3, ("#ffffff", "#f4f0e6", "#d4ccbc"), w=2.4, gloss=0)
    s.pen("M-34-13h26", "#5c6470", 4)
    s.pen("".join(f"M{-36 - i} {-5 + i * 6}h30m8 0h{32 + 2 * i}" for i in range(4)) + "M2-13h30", "#a4a8b0", 1.6)


@placed
def tomato(s):
    solid(s, W(0, 0, 14, 12.5, 0.03), KETCHUP, 1.6)
    piece(s, star(0, -8, 7, 2.4).size(1, 0.6), HERB, 0.9)


def plated_tomato(s):
    for x, y in ((29, 0), (21, 7)):
        tomato_slice(s, x, y, 13, 0.75)


# ---------------------------------------------------------------- Bangers and rolls


def enamel_hob(s, palette):
    feet(s, 30, 37)
    solid(s, B((-38, -6, 0), (38, -6, 0), (44, 14), (41, 34, 0), (-41, 34, 0), (-44, 14)).soft(5), palette, 2.8)
    s.pen("M-40 19h22m36 0h22M-40 25h22m36 0h22", "#fff8e8", 2.2)
    knob(s, 0, 23, 30, 7)


def griddle(s):
    enamel_hob(s, BUS_RED)
    top = rr([(-37, -32), (37, -32), (44, 3), (-44, 3)], 7)
    slab(s, top, 6, SEASONED, w=2.6, inner=lambda: s.fill(stripes(top.grow(-4), 8, 2.6), "#211a24", 0.7), gloss=0.2)


def griddle_heat(s):
    glow(s, 0, -14, 42, "#ff7a2c", 0.9, 19)


def bangers(s, raw):
    for x, y in ((-1, -21), (1, -8)):
        sausage(s, x, y, 0.82, -4, raw=raw)


def deep_pan(s):
    enamel_hob(s, BUTTER)
    pot(s, 0, -22, half=37, high=16, palette=PAL["iron"], inside=lambda: filling(s, GOLDEN, 31, -0.5))


def pan_boiling(s):
    flames(s, [(-32, 9), (-18, 13), (18, 13), (32, 9)], 12, GAS)
    bubbles(s, E(0, -22, 32, 11), 12)


@placed
def spring_roll(s, raw=False):
    roll = R(-24, -8, 48, 16, 7)
    solid(s, roll, CREAM if raw else ("#ffd884", "#e8922c", "#b45a18", "#6c340c"), 1.8, lambda: s.pen("M-6-7l9 14M8-7l8 13", "#9c5414", 1.2, 0.6))
    s.both(E(-19, 0, 5.5, 7), "#fff2c8", GOLDEN[3], 1.3)
    dots(s, [(-20, -3), (-17, 1), (-21, 3)], 2, HERB[1])


def frying_rolls(s, raw):
    for x, y in ((-3, -29), (3, -20)):
        spring_roll(s, x, y, 0.95, -6, raw=raw)


def plated_rolls(s):
    for x, y, turn in ((6, -13, -8), (-2, -2, -8), (0, -22, -22)):
        spring_roll(s, x, y, 1.12, turn)
    onion_rings(s, area=E(2, -24, 15, 4), count=4)


@placed
def avocado(s):
    half = B((0, -17), (8, -9), (13, 5), (0, 15), (-13, 5), (-8, -9))
    s.both(half, "#3c7c28", AVOCADO[3], 1.6)
    s.fill(half.grow(-2), s.rad(*AVOCADO[:3], a=(0.5, 0.6, 0.6)))
    piece(s, E(0, 4, 6), PAL["choc"], 1)


def plated_onions(s):
    for x, y in ((28, -2), (19, 6), (30, 8)):
        ring(s, x, y, 11, sq=0.72)


def small_bowl(name, fill, palette, band):
    """fill(s) paints what is in it."""
    return layer(name, lambda s: bowl(s, 0, 2, 0.94, inside=lambda: fill(s), palette=palette, band=band))


def mayo_jar(s):
    bottle(s, -14, 2, 0.92, palette=CREAM, cap=PAL["blue"])
    dip(s, 18, 22, 1.2, palette=CREAM, cup=PAL["blue"], specks=HERB[1])


def chilli_bottle(s):
    bottle(s, -14, 2, 0.92, palette=KETCHUP, cap=PAL["green"])
    dip(s, 18, 22, 1.2, palette=KETCHUP, specks="#ffe08a")


def toast_rack(s):
    board(s, 0, 16, 0.86)
    for y in (14, 4, -6):
        toast(s, y / 4, y, 27)


def egg_pan(s):
    frying_pan(s, -2, 2, 0.84, handle=BUS_RED, ry=25)
    for x, y in ((-14, -5), (11, 4)):
        fried_egg(s, x, y, 19)


def banger_tray(s):
    tray(s, 0, 2, 0.9, inside=lambda: [sausage(s, 0, y, 0.9, raw=True) for y in (-8, 6)])


def roll_board(s):
    board(s, 0, 14, 0.88, palette=CANE)
    spring_onion(s, 0, -12, 0.95, -10)
    for x, y in ((-5, 5), (4, 18)):
        spring_roll(s, x, y, 1.1, -4, raw=True)


def chip_scuttle(s):
    tub(s, 0, 2, 0.9, inside=lambda: [fries(s, x, 4, 0.95, seed=x) for x in (-13, 13)], palette=STEEL, hoop=BUTTER)


def avocado_crate(s):
    crate(s, 0, 2, 0.88, inside=lambda: heaped(s, avocado, 1.05))


# ---------------------------------------------------------------- The kitchen

COD = Part("battered_cod", ["Fryer1", "Fryer1"], layer("plated_cod", cod, False, -10, 1))
PEAS = Side("peas", ["MattarStorage"], layer("plated_peas", pea_heap, -24, 7, 0.95), 1)
TOMATO = Side("tomato", ["TometoStorage"], plated_tomato, 1)
MAYO = Side("tartar_sauce", ["MayoStorage"], layer("plated_mayo", dip, 0, 11, 0.85, palette=CREAM, cup=PAL["blue"], specks=HERB[1]), 2, above=True)
BANGERS = Part("bangers", ["SausageStorage", "SausageFryer1"], layer("plated_bangers", bangers, False))
BREAD = Side("toast", ["BreadStorage"], layer("plated_toast", toast, 14, -28, 23, 0.85), -1, above=True)
EGG = Side("fried_egg", ["EggStorage"], layer("plated_egg", fried_egg, -19, 4, 20), 1)
ONION = Side("red_onion", ["Onionstorage"], plated_onions, 2)
ROLLS = Part("spring_rolls", ["SpringStorage", "DeepPan"], plated_rolls)
CHILLI = Side("chilli_sauce", ["SauceStorage"], layer("plated_chilli", dip, -23, 7, 0.95, palette=KETCHUP, specks="#ffe08a"), 1)
CHIPS = Side("chips", ["FrenchFryStorage"], layer("plated_chips", fries, 12, -10, 0.92, 28), -1)
AVOCADOS = Side("avocado", ["AvocadoStorage"], layer("plated_avocado", avocado, 23, 5, 1, 50), 2, above=True)

STALLS = {
    "fish": (54, 94, [(PEAS, small_bowl("pea_bowl", lambda s: mounded(s, pea, 5.5), PAL["white"], BOTTLE_GREEN[1])),
                      (TOMATO, small_bowl("tomato_bowl", lambda s: heaped(s, tomato), STEEL, None)), (MAYO, mayo_jar)]),
    "sausage": (348, 92, [(BANGERS, banger_tray), (BREAD, toast_rack), (EGG, egg_pan),
                          (ONION, small_bowl("onion_bowl", lambda s: [ring(s, x, y, 15, turn, 0.8) for x, y, turn in HEAP], PAL["white"], BUS_RED[1]))]),
    "rolls": (728, 91, [(ROLLS, roll_board), (CHILLI, chilli_bottle), (CHIPS, chip_scuttle), (AVOCADOS, avocado_crate)]),
}
TOPPINGS = dict(topping1=["ExtraItemAdd"], topping2=["Pick3"], topping3=["CreamAdd"])

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=36,
    name="Fry Street",
    stations=[
        dict(
            name="fish", kind="manual", raw_code="0", item="fish_range", plate_item="newspaper",
            sounds=dict(cook=["BatterFry"], plate=["Pick1"], **TOPPINGS),
            slots=numbered("Fryer", row(54, 94, 408), cover=[fish_fryer]), reach=[92, 84],
            slot_looks=cooking(fish_fryer, oil_boiling, cod),
            plates=plates(row(54, 94, 490), reach=(92, 70)),
            plate_looks=any_of_three([newspaper], COD, PEAS, TOMATO, MAYO),
        ),
        dict(
            name="sausage", kind="manual", raw_code="2", item="banger_griddle", plate_item="breakfast_plate",
            sounds=dict(cook=["GujaratDabeliFry1"], plate=["Pick2"], **TOPPINGS),
            slots=slots("SausageFryer1", row(370, 115, 406)),
            slot_looks=cooking(griddle, griddle_heat, bangers),
            plates=plates(row(370, 115, 490)),
            plate_looks=any_of_three([layer("breakfast_plate", dinner_plate, rim=BUS_RED[1])], BANGERS, BREAD, EGG, ONION),
        ),
        dict(
            name="rolls", kind="manual", raw_code="3", item="deep_pan", plate_item="roll_plate",
            sounds=dict(cook=["PunjabBhaturaFry1"], plate=["Pick4"], **TOPPINGS),
            slots=slots("DeepPan", row(748, 115, 406)),
            slot_looks=cooking(deep_pan, pan_boiling, frying_rolls, embers=(0, -24)),
            plates=plates(row(748, 115, 490)),
            plate_looks=any_of_three([layer("roll_plate", dinner_plate, rim=BOTTLE_GREEN[1])], ROLLS, CHILLI, CHIPS, AVOCADOS),
        ),
    ],
    things=[
        under("fish", enamel_sheet, 4, 292, 126, colour="#bfe4ec"),
        under("sausage", enamel_sheet, 298, 672, 126, colour="#f7d8c8"),
        under("rolls", enamel_sheet, 678, 1048, 126, colour="#d4ecc4"),
        *(stall(station, part, look, [left + i * step, 564], (88, 74))
          for station, (left, step, stalls) in STALLS.items() for i, (part, look) in enumerate(stalls)),
        dict(name="SecondFryerLock", station="fish", look=[fryer_lid], at=[148, 408]),
        dict(name="ThirdFryerLock", station="fish", look=[fryer_lid], at=[242, 408]),
        dustbin(),
    ],
    locked=dict(slot=[layer("locked_hob", stove_cover, 0, 0, 0.9, colour=BOTTLE_GREEN[1])],
                plate=[layer("locked_plate", plate_cover, 0, 0, 0.92, colour=BOTTLE_GREEN[0])]),
    dishes=menu(
        ("0", "Battered Cod", COD),
        ("2", "Bangers", BANGERS),
        ("01", "Cod and Peas", COD, PEAS),
        ("21", "Bangers and Egg", BANGERS, EGG),
        ("06", "Cod with Tartar Sauce", COD, MAYO),
        ("3", "Spring Onion Rolls", ROLLS),
        ("03", "Friday Supper", COD, PEAS, MAYO),
        ("34", "Rolls with Chilli Sauce", ROLLS, CHILLI),
        ("23", "Bangers on Toast", BANGERS, BREAD),
        ("24", "Cabbie's Breakfast", BANGERS, BREAD, EGG),
        ("31", "Rolls and Chips", ROLLS, CHIPS),
        ("05", "Cod with Tomato", COD, TOMATO),
        ("35", "Late Night Rolls", ROLLS, CHILLI, CHIPS),
        ("02", "Garden Cod", COD, PEAS, TOMATO),
        ("27", "Bangers and Onions", BANGERS, ONION),
        ("07", "Cod with Tomato and Tartar", COD, TOMATO, MAYO),
        ("22", "Conductor's Plate", BANGERS, EGG, ONION),
        ("33", "Rolls with Avocado", ROLLS, AVOCADOS),
        ("26", "Onion Banger Toast", BANGERS, BREAD, ONION),
        ("36", "Hot Avocado Rolls", ROLLS, CHILLI, AVOCADOS),
        ("32", "Avocado Rolls and Chips", ROLLS, CHIPS, AVOCADOS),
        ("04", "Cod with the Lot", COD, PEAS, TOMATO, MAYO),
        ("25", "Full Fry-Up", BANGERS, BREAD, EGG, ONION),
        ("37", "Double-Decker Rolls", ROLLS, CHILLI, CHIPS, AVOCADOS),
    ),
)
