"""Noodle Lane: a steel counter in a rainy lane full of neon signs, where the tram comes by. Noodles leap in the woks,
dumplings steam in tins, chicken crisps in its fryer, and a kettle pours bubble tea."""

from art import *
from art.foods.morsels import *
from art.foods.rice import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.ware.machines import spouts, streams
from art.ware.pans import *

NEON_PINK, NEON_BLUE, NEON_GOLD, NEON_GREEN = "#ff5ca8", "#4ce8f0", "#ffd84c", "#8cf76c"
MAGENTA = ("#ff94c4", "#e83c8c", "#9c1c64")
PETROL = ("#5cc4cc", "#1f8494", "#124c60")
FRIED_NOODLE = ("#ffe894", "#f7b83c", "#c97818", "#8f4c0c")
PALE_NOODLE = ("#fffef0", "#fbf0c8", "#dcc488", "#a88c50")
GLAZED_DOUGH = ("#fff0b0", "#fcc860", "#e08c28", "#7c400c")
CRISPY = ("#ffb45c", "#d9641c", "#96340f", "#5c1c08")
GARLIC_CREAM = ("#f4fbc8", "#bfe070", "#7cac3c", "#44681c")
MILK_TEA = ("#ffe6c4", "#e8b078", "#bc7844")

# ---------------------------------------------------------------- The place


def neon(s, path, colour, wide=3):
    for c, w, op in ((colour, wide * 4.6, 0.16), (colour, wide * 1.4, None), ("#fff", wide * 0.45, 0.9)):
        s.pen(path, c, w, op)


SIGNS = dict(
    bowl="M-24 0h48q-3 22-24 22t-24-22M-9-6q-6-7 0-12t0-10M3-6q-6-7 0-12t0-10M12-4l18-20",
    fish="M-26 0q18-22 40 0l12-11v22l-12-11q-22 22-40 0M-14-2h.1",
    cup="M-14-12h28l-4 36h-20zM2-12l6-16M-5 16h.1M5 16h.1M0 8h.1",
    cat="M-20-6l-1-18l13 9h16l13-9l-1 18q4 26-20 26t-20-26M-8 0h.1M8 0h.1M-4 9l4 3l4-3",
)


@placed
def sign(s, picture, colour, frame):
    s.fill(R(-40, -38, 80, 76, 10), "#0c1c30")
    neon(s, "M-35-33h70v66h-70z", frame, 2)
    neon(s, SIGNS[picture], colour)


@placed
def tram(s):
    glow(s, 0, -20, 90, "#ffe9a0", 0.5)
    s.pen("M0-104l16-30", "#0c1c30", 2.4)
    s.fill(R(-34, -106, 68, 102, 11), s.down("#3cc494", "#1c8468"))
    s.fill(R(-34, -60, 68, 9), "#fff0d0")
    s.fill(many([R(x, y, 17, 24, 3) for x in (-28, -8.5, 11) for y in (-92, -47)]), "#ffe9a0")
    dots(s, [(-19, -76), (20, -76), (0, -31)], 5.4, "#3c4c5c")
    dots(s, [(-20, -13), (20, -13)], 4.4, "#fff")


@placed
def umbrella(s, colour):
    s.fill(R(-8, -42, 16, 42, 6), "#0f2438")
    s.fill("M-28-42q4-24 28-24t28 24q-9-7-19 0q-9-7-18 0q-10-7-19 0z", s.lin(lit(colour), colour))


def backdrop(s):
    sky(s, "#0a1c34", "#124860", "#2c94a0", "#7cdcd0", down_to=280)
    skyline(s, 470, 820, 280, "#2c8094", 80, 170, "#b4f4ec", 3)
    s.fill(R(0, 276, 1280, 70), s.down("#2c7c8c", "#102c44"))
    blocks = ((150, 84, 130, 284, "#1c5c74"), (230, 110, 70, 296, "#174860"), (335, 140, 0, 312, "#12364e"), (470, 180, 0, 330, "#0e263c"))
    for i, (off, wide, top, foot, colour) in enumerate(blocks):
        for left in (640 + off - 40, 640 - off + 40 - wide - i // 3 * 40):
            s.fill(R(left, top, wide + i // 3 * 40, foot - top), colour)
            panes = [(x, y) for x in range(left + 12, left + wide - 14, 20 + i * 5) for y in range(top + 16, foot - 50, 22 + i * 5)]
            for glass, turn in (("#ffd890", 0), ("#3c8c9c", 1), ("#3c8c9c", 2)):
                s.fill("".join(f"M{x} {y}h{8 + i * 2}v{11 + i * 2}h-{8 + i * 2}z" for x, y in panes if (x * 7 + y * 3) % 5 == turn), glass, 0.7)
            s.fill(R(left + 10, foot - 36, wide - 20, 36), s.down("#ffc878", "#f08c54"))
            s.pen("".join(f"M{x} {foot - 36}v36" for x in range(left + 10, left + wide - 9, 24)), colour, 2.4)
            guests = [(x, foot - 17) for x in range(left + 22, left + wide - 16, 48)]
            dots(s, guests, 5, "#7c3840")
            s.pen("".join(f"M{x} {y + 12}v2" for x, y in guests), "#7c3840", 13)
            s.fill(R(left + 4, foot - 42, wide - 8, 11, 3), (MAGENTA[1], PETROL[0])[(i + left // 640) % 2])
    for y, sag in ((104, 26), (196, 14)):
        string_lights(s, sagging(330, y, 950, y, sag, 22), NEON_GOLD if sag > 20 else NEON_PINK, "#0c1c30")
    s.pen("M620 280L560 334M660 280L720 334", "#8fe0e0", 2, 0.6)
    tram(s, 640, 300)
    for x, y, k, picture, colour, frame in ((236, 176, 1.2, "bowl", NEON_GOLD, NEON_PINK), (1100, 172, 1.15, "cat", NEON_PINK, NEON_BLUE),
                                            (440, 168, 0.7, "fish", NEON_BLUE, NEON_GREEN), (850, 160, 0.72, "cup", NEON_GREEN, NEON_GOLD)):
        sign(s, x, y, k, picture=picture, colour=colour, frame=frame)
        s.pen("".join(f"M{x - 26 + j % 2 * 12} {304 + j * 6}h{44 - j * 4}" for j in range(5)), colour, 2.4, 0.5)
    neon(s, "M350 120v90m-9-12l9 14l9-14M960 130l12 14l-12 14l12 14l-12 14l12 14", NEON_PINK, 2.4)
    for x, y, k, colour in ((520, 312, 0.75, "#f7485c"), (770, 308, 0.65, NEON_GOLD), (1010, 332, 1.05, "#9c6cf0")):
        umbrella(s, x, y, k, colour=colour)
    s.pen("".join("M%sl-5 18" % J(*p) for p in scatter(R(0, 70, 1280, 250), 130, 4, 26)), "#c9f7ff", 1.3, 0.4)


def counter(s):
    s.fill(R(0, 44, 1280, 240), s.down("#7c98b4", "#a8c4d8"))
    tread = [(x + y // 24 % 2 * 18, y) for x in range(0, 1280, 36) for y in range(54, 280, 24)]
    s.pen("".join(f"M{x} {y}l9 {5 if y // 24 % 2 else -5}" for x, y in tread), "#b4d0e0", 2.6, 0.3)
    for x, colour in ((200, NEON_PINK), (640, NEON_BLUE), (1080, NEON_PINK)):
        glow(s, x, 70, 280, colour, 0.4, 120)
    s.pen("M552 44V282M904 44V282", "#34485c", 3, 0.7)
    s.fill(R(0, 24, 1280, 20) | R(0, 292, 1280, 20), "#0c1c30")
    edges(s, PETROL)
    neon(s, "M0 34H1280", NEON_PINK)
    neon(s, "M0 303H1280", NEON_BLUE)


def awning(s):
    for i, x in enumerate(range(20, 1280, 53)):
        y = 70 + i * 7 % 20
        s.fill(f"M{x} {y}q-6 10 0 10t0-10z", "#b4f0fb", 0.85)
    roof = many([R(-10, -10, 1300, 62)] + [E(x, 52, 9, 8) for x in range(0, 1300, 28)]).soft(3)
    s.both(roof, s.down(PETROL[2], PETROL[1]), OUT, 2.6)
    s.pen("".join(f"M{x} 0v54" for x in range(0, 1300, 28)), PETROL[0], 5, 0.5)
    neon(s, "M0 44H1280", NEON_GOLD)


def card(s):
    card_view(s, backdrop, 484, 10, 0.7)
    card_stall(s, PETROL, STEEL, MAGENTA)
    sign(s, 115, 48, 0.8, picture="bowl", colour=NEON_GOLD, frame=NEON_PINK)
    solid(s, R(22, 68, 186, 14, 6), PETROL, 2.6)
    with s.moved(88, 142):
        for paint in (noodle_bowl, *stacked(NOODLES, CHICKEN, GREENS)):
            paint(s)
    with s.moved(164, 138):
        bubble_tea(s)


# ---------------------------------------------------------------- Noodles


@placed
def tangle(s, palette=FRIED_NOODLE):
    s.both(B((-36, 2), (-22, -14), (0, -20), (22, -14), (36, 2), (0, 13)), palette[2], palette[3], 1.6)
    for i, (x, y) in enumerate(((-10, -11), (11, -10), (-21, -1), (21, 0), (0, -3), (-9, 5), (10, 6))):
        for r in (13, 8):
            strand(s, arc(x, y, r, r * 0.6, 130 + i * 20, 400 + i * 10, 6), palette, 2.8, 0.7)


def jet_burner(s):
    s.ground(3, 39, 46, 7)
    drum = hull(E(0, -2, 40, 12), E(0, 28, 44, 12))
    solid(s, drum, MAGENTA, 2.8, lambda: s.pen(arc(0, 22, 44, 12), MAGENTA[2], 2))
    s.pen("".join("M%sv7" % J(*p) for p in arc(0, 13, 40, 12, 40, 140, 6)), "#34142c", 4)


def jet(s):
    s.pen("".join("M%sv7" % J(*p) for p in arc(0, 13, 40, 12, 40, 140, 6)), NEON_BLUE, 3)
    flames(s, [(-44, -4), (-38, 6), (-26, 14), (26, 14), (38, 6), (44, -4)], 30)


def black_wok(s):
    wok(s, 0, -20, 0.92, ears=STEEL)


def tossed_noodles(s, raw):
    tangle(s, 0, -20, 0.95, palette=PALE_NOODLE if raw else FRIED_NOODLE)


def noodle_bowl(s):
    s.ground(3, 22, 40, 7)
    solid(s, B((-47, -4, 0), (47, -4, 0), (36, 17), (0, 26), (-36, 17)), PAL["red"], 2.6)
    s.both(E(0, -4, 47, 18), "#fffaf0", OUT, 2.4)
    s.fill(E(0, -3, 42, 14), s.down("#c9b8a4", "#fff"))


def plated_noodles(s):
    tangle(s, 0, -7, 1.1)
    s.pen("M6-20L34-42M11-18L40-36", OUT, 4.6)
    s.pen("M6-20L34-42M11-18L40-36", MAGENTA[1], 2.2)


@placed
def chicken_bite(s):
    piece(s, lobes(0, 0, 13, 11, 4.4, 8, 2), CRISPY, 1.6)
    flecks(s, [(-5, -3), (2, -5), (5, 2), (-2, 3)], 1.6, "#fff0c8", 1.5)


def plated_chicken(s):
    strewn(s, chicken_bite, [(-15, -21), (-28, -8), (-11, -5)])


def noodle_nests(s):
    basket(s, inside=lambda: strewn(s, tangle, [(-10, -14), (8, -6)], 0.85, palette=PALE_NOODLE))


def colander(s):
    holes = lambda wall: dots(s, arc(0, 8, 36, 15, 30, 150, 8) + arc(0, 16, 30, 14, 40, 140, 6), 1.6, STEEL[2])
    bowl(s, inside=lambda: strewn(s, leaf_fan, [(-14, -16), (14, -16), (0, -6)]), palette=STEEL, pattern=holes)


FRYER_POOL = rr([(-40, -28), (40, -28), (46, 4), (-46, 4)], 6)


def chicken_fryer(s):
    range_box(s, palette=PAL["gold"], front=lambda: label(s, 0, 23, lambda s, x, y: chicken_bite(s, x, y, 0.6), 11))
    s.both(FRYER_POOL, s.lin("#ffe27a", "#f7b02e", "#d97a10"), OUT, 2)
    s.fill(stripes(FRYER_POOL, 8, 1.2, 45) | stripes(FRYER_POOL, 8, 1.2, -45), "#8f540c", 0.4, 0.4)
    strand(s, [(0, -28), (0, -42, 0), (22, -50)], MAGENTA, 6, 1.8)
    dots(s, [(-32, 23), (32, 23)], 5, MAGENTA[1])


def chicken_frying(s):
    bubbles(s, FRYER_POOL, 16)
    strewn(s, chicken_bite, [(-24, -12), (0, -16), (24, -11)], 0.9)


def chicken_box(s):
    carton(s, palette=PAL["gold"], stripe=MAGENTA[1])


def full_box(s):
    carton(s, inside=lambda: strewn(s, chicken_bite, [(0, -24), (-11, -11), (11, -11)]), palette=PAL["gold"], stripe=MAGENTA[1])


# ---------------------------------------------------------------- Dumplings


@placed
def crescent(s, raw=False):
    """Floury white, or golden with a crisp foot."""
    palette = RAW_DOUGH if raw else GLAZED_DOUGH
    belly = B((-22, 8, 0), (-15, -5), (0, -10), (15, -5), (22, 8, 0), (0, 12))
    body = many([belly, *(E(x, y, 5) for x, y in arc(0, 5, 17, 16, 200, 340, 6))]).soft(0.8)

    def pleats():
        if not raw:
            s.fill(body - body.move(0, -6), "#b85414")
        s.pen("M-15-7l5 6M-8-12l3 9M0-13v9M8-12l-3 9M15-7l-5 6", palette[2], 1.7)

    solid(s, body, palette, 1.8, pleats, 0.85)
    if not raw:
        flecks(s, [(-6, 2), (3, 0), (9, 3)], 2, HERB[2], 2)


def tin_steamer(s):
    feet(s, 30, 38)
    solid(s, R(-42, 16, 84, 19, 6), PETROL, 2.6)
    pot(s, 0, -16, half=43, high=26, flange=True)
    dots(s, scatter(E(0, -14, 32, 9), 16, 1, 7), 1.3, STEEL[0])


def steamer_lamp(s):
    neon(s, "M-24 31H24", NEON_GOLD, 2.4)


def steaming_crescents(s, raw):
    strewn(s, crescent, [(0, -27), (-18, -15), (18, -15)], 0.78 if raw else 1, raw=raw)


def tin_lid(s):
    solid(s, B((-45, -14), (-28, -36), (0, -42), (28, -36), (45, -14), (0, 2)), STEEL, 2.8)
    lock(s, 0, -19, 0.8)


def dumpling_tray(s):
    top = rr([(-44, -17), (44, -17), (52, 19), (-52, 19)], 8)
    s.fill(top.move(3, 8), OUT, 0.18)
    slab(s, top, 5, PETROL, w=2.6, inner=lambda: s.line(top.grow(-5), PETROL[0], 1.4))


def plated_crescents(s):
    strewn(s, crescent, [(0, -21), (-19, -10), (19, -10)])


def floured_board(s):
    board(s, 0, 14, deep=17)
    strewn(s, crescent, [(-18, -2), (20, -2), (0, 12)], raw=True)


def chilli_oil(s):
    bowl(s, inside=lambda: (filling(s, CHILLI_SAUCE), chilli(s, -12, -16, 36, -20)), palette=PAL["white"], band=PAL["red"][1])


def garlic_bowl(s):
    bowl(s, inside=lambda: (filling(s, GARLIC_CREAM), spoon(s, -12, -5, -30, -30)), palette=PAL["white"], band=PAL["green"][1])
    dumpling(s, 26, 22, 0.85, palette=("#ffffff", "#f7ecf4", "#c9a8c8", "#74506c"))  # a bulb has the same shape


# ---------------------------------------------------------------- Tea


TAPS = (-70, 0, 70)


def tea_kettle(s):
    s.ground(3, 152, 102, 8)
    solid(s, R(-94, 14, 188, 122, 8), PETROL, 3)
    s.both(R(-86, 50, 172, 80, 4), s.down("#8ca4bc", "#e4f0f8"), OUT, 1.6)
    board(s, 0, 134, palette=MAGENTA, half=102, deep=12, thick=7)
    spouts(s, TAPS, 46)
    board(s, 0, 14, palette=PETROL, half=100, deep=14, thick=18)
    neon(s, "M-84 38H84", NEON_PINK, 2.4)
    kettle(s, 0, -18, 0.9)


@placed
def kettle(s):
    s.both(hull(E(0, 14, 46, 12), E(0, 26, 46, 12)), s.side(*IRON), OUT, 2.6)
    strand(s, arc(0, -44, 40, 42, 180, 360), MAGENTA, 7, 2.2)
    solid(s, stroke_shape([(-44, -8), (-68, -16), (-74, -42), (-88, -50)], 22, 12, 8), BRASS, 2.6)
    body = B((-34, -52), (34, -52), (58, -16), (44, 16), (0, 22), (-44, 16), (-58, -16))
    solid(s, body, BRASS, 3, lambda: s.fill(wrap(body, arc(0, -22, 62, 14), 22), PETROL[2]))
    solid(s, many([E(0, -53, 28, 8), E(0, -64, 8)]), COPPER, 2.4)
    with s.moved(0, -8, 0.42):
        neon(s, SIGNS["cup"], NEON_GREEN, 4)


def kettle_boiling(s):
    flames(s, arc(0, -4, 38, 10, 15, 165, 8), 13, GAS)
    steam_puffs(s, [(-82, -76), (-68, -90)], 11)
    streams(s, TAPS, 68, 104, (*MILK_TEA, "#8c5428"))


def bubble_tea(s):
    tumbler(s, drink=MILK_TEA, garnish=lambda: strand(s, [(2, -18), (9, -42)], MAGENTA, 5.4, 1.4))
    dots(s, [(-8, 19), (0, 20), (8, 19), (-4, 13), (5, 12), (-10, 9), (10, 6)], 3.2, "#3c1c14")


# ---------------------------------------------------------------- The kitchen

NOODLES = Part("noodles", ["NoodlesStorage", "NoodleFry1"], plated_noodles)
CHICKEN = Side("crispy_chicken", ["ChickenFryer", "ChickenPlate"], plated_chicken, 1)
GREENS = Side("spinach", ["SpinachStall"], layer("plated_spinach", leaf_fan, 20, -7, 1, 20), 2)
CRESCENTS = Part("crescent_dumplings", ["MomosStorage", "MomosFry"], plated_crescents)
OIL = Side("chilli_oil", ["ChutnetStall"], layer("plated_oil", dip, -20, 7), 1)
GARLIC = Side("garlic_chutney", ["Garlic-Chutney"], layer("plated_garlic", dollop, 21, 6, 1.1, palette=GARLIC_CREAM, specks="#2c7424"), 2)
TEA = Part("bubble_tea", ["OvenMachineHolder"], bubble_tea)

WOKS, TINS = row(182, 116, 402), row(542, 116, 402)

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=14,
    name="Noodle Lane",
    stations=[
        stoves("noodles", "0", "jet_wok", "NoodleFry1", WOKS,
               cooking(jet_burner, jet, tossed_noodles, pan=black_wok, embers=(0, -22)), "WokRoar", reach=[106, 88])
        | served_on("noodle_bowl", row(182, 116, 488), two_toppings([noodle_bowl], NOODLES, CHICKEN, GREENS)),
        stoves("dumplings", "2", "tin_steamer", "MomosFry", TINS,
               cooking(tin_steamer, steamer_lamp, steaming_crescents, embers=(0, -18)), "GujaratDrinkBoil", covered=True)
        | served_on("dumpling_tray", row(542, 116, 490), two_toppings([dumpling_tray], CRESCENTS, OIL, GARLIC)),
        batches("chicken", "3", "chicken_fryer", "ChickenFryer", [64, 404], chicken_fryer, chicken_frying, "PunjabBhaturaFry1",
                [42, -40], holds=True, reach=[108, 84], plates=plates([[64, 494], [64, 570]], (70, 70), name="ChickenPlate"),
                plate_looks=dict(Idle=[chicken_box], ItemInPlate=[full_box])),
        batches("tea", "1", "tea_kettle", "OvenMachineHolder", [940, 440], tea_kettle, kettle_boiling, "KettlePour", [62, -70],
                reach=[190, 150], plates=plates(row(870, 70, 554), (68, 76)),
                plate_looks=dict(Idle=[layer("glass", tumbler)], ItemInPlate=[bubble_tea],
                                 ItemMakingInPlate=[layer("glass_half", tumbler, drink=MILK_TEA, full=0.45)])),
    ],
    things=[
        *stalls("noodles", row(232, 132, 566, 2), (NOODLES, noodle_nests), (GREENS, colander)),
        *stalls("dumplings", row(542, 116, 566), (CRESCENTS, floured_board), (OIL, chilli_oil), (GARLIC, garlic_bowl)),
        *slot_covers("Oven", "dumplings", tin_lid, TINS),
        dustbin(),
    ],
    locked=cloths(MAGENTA[1]),
    dishes=[
        dish("0", "Fried Noodles", NOODLES),
        dish("1", "Bubble Tea", TEA, tall=1),
        dish("03", "Spinach Noodles", NOODLES, GREENS),
        dish("2", "Crescent Dumplings", CRESCENTS),
        dish("23", "Dumplings with Chilli Oil", CRESCENTS, OIL),
        dish("01", "Chicken Noodles", NOODLES, CHICKEN),
        dish("21", "Garlic Dumplings", CRESCENTS, GARLIC),
        dish("02", "Last Tram Noodles", NOODLES, CHICKEN, GREENS),
        dish("22", "Neon Dumplings", CRESCENTS, OIL, GARLIC),
    ],
)
