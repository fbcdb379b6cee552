"""Harbour Pies: a bakery of marble and mint enamel among brick warehouses, with a tall ship in the evening light.
Pies bake behind portholes, and a copper carvery roasts beef."""

from art import *
from art.foods.morsels import *
from art.foods.rice import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *

MINT = ("#c9f7e0", "#6cd0b0", "#2f9480")
PLUM = ("#c4709c", "#8f3868", "#5c1c44")
CUSTARD = ("#fff8c0", "#ffdc60", "#f0ac2c", "#b8701a")
CREAM = ("#ffffff", "#fffaf0", "#ecd8bc", "#9c7448")
PASTA = ("#ffe9a0", "#ffbc48", "#e8842c", "#a8500f")
CHUTNEY = ("#d9609c", "#9c1f5c", "#620f3c", "#400828")
BEEF_CRUST = ("#b8703c", "#84401c", "#54240f", "#3c1808")

# ---------------------------------------------------------------- The place


@placed
def warehouse(s, brick):
    wall = rr([(-66, 0), (-66, -130), (-44, -130), (-44, -148), (-22, -148), (-22, -168), (22, -168), (22, -148), (44, -148),
               (44, -130), (66, -130), (66, 0)], 1)
    s.fill(wall, s.side(lit(brick, 0.2), brick))
    s.fill(stripes(wall, 8, 1, 90), dim(brick), 0.35)
    s.pen("M-66-86h132M-66-44h132", "#ffe0c8", 3)
    windows = "".join(f"M{x} {y}v-18q10-14 20 0v18z" for x in (-50, -10, 30) for y in (-94, -52, -10))
    s.both(windows, "#ffdc8c", "#ffeede", 2)
    s.both(E(0, -146, 10), "#fff6e0", dim(brick), 2)
    s.pen("M0-152v6h5", dim(brick, 0.5), 1.6)


@placed
def tall_ship(s):
    s.pen("M-150-40L-60-150L10-172L76-146L118-30", "#7d4c68", 1.2)
    for x, high in ((-60, 150), (10, 172), (76, 146)):
        s.pen(f"M{x} -20V{-high - 6}", "#6a3c50", 3.4)
        s.fill(f"M{x} {-high - 8}l20 4l-20 5z", "#e8485c")
        for tier, half in enumerate((31, 26, 19)):
            y, deep = -38 - tier * high * 0.27, high * 0.24
            sail = B((x - half, y, 0), (x, y - 5), (x + half, y, 0), (x + half - 7, y - deep / 2), (x + half - 5, y - deep, 0),
                     (x - half + 5, y - deep, 0), (x - half - 3, y - deep / 2))
            s.fill(sail, s.side("#fffaf0", "#ffd0c4"))
    s.fill("M-142-44L-72-130Q-98-80-94-42z", "#fff0e6")
    s.fill("M-152-42L-104-28H120Q116-8 100 2H-84Q-108-16-152-42z", "#3c3c68")
    s.pen("M-100-20H112", "#ffdc8c", 3)
    dots(s, [(x, -9) for x in range(-70, 100, 18)], 2.2, "#ffdc8c")


@placed
def gas_lamp(s):
    glow(s, 0, -128, 44, "#ffe9a0", 0.9)
    s.pen("M0 0V-112M-9-100h18", "#34585c", 5)
    s.both("M-8-114l-5-26h26l-5 26z", "#fff3b8", "#34585c", 2.4)
    s.fill("M-17-140L0-154L17-140zM-9 0l3-30h12l3 30z", "#34585c")


def backdrop(s):
    sky(s, "#7c5cb0", "#e07ca8", "#ffb49c", "#ffe6b0", down_to=262)
    sun(s, 830, 238, 30, "#fff6d0", "#ffd090")
    for i, (x, y, k) in enumerate(((400, 150, 0.9), (900, 140, 1.1), (700, 196, 0.5))):
        cloud(s, x, y, k, top="#ffd0d0", under="#f0a0b4", seed=i)
    cables = "".join(f"M{x} 200L{x + dx} 246" for x in (790, 930) for dx in (-66, -44, -22, 22, 44, 66))
    s.pen(cables, "#b8749c", 1.2)
    s.pen("M700 247H1020M790 262V194M930 262V194", "#b8749c", 5)
    water(s, 260, "#f7b4a8", "#a878b4", "#6460a8", glint="#fff0c8")
    tall_ship(s, 570, 296)
    for x, k, brick in ((60, 1.15, "#b8503c"), (204, 1, "#cf6c4c"), (1084, 0.95, "#cf6c4c"), (1224, 1.15, "#a8483c")):
        warehouse(s, x, 316, k, brick=brick)
    s.fill(R(0, 314, 1280, 30), "#a48490")
    s.pen("M270 296H1020" + "".join(f"M{x} 296v20" for x in range(290, 1020, 24)), "#34585c", 2.6)
    for x in (304, 986):
        gas_lamp(s, x, 322)
    s.fill(many([E(742, 286, 9, 11), E(740, 271, 7.5), star(740, 268, 11, 5, 3, 60) & R(720, 250, 40, 20)]), "#54405c")
    s.pen("M749 293q14 4 9 18", "#54405c", 3.4)
    birds(s, [(360, 190), (392, 172), (760, 130), (960, 176)], "#fff", 1.2)


def counter(s):
    s.fill(R(0, 44, 1280, 240), s.down("#f7ece4", "#fffaf2"))
    rows = (44, 80, 122, 170, 223, 282)
    for i, (top, bottom) in enumerate(zip(rows, rows[1:])):
        for x in range(-160 + i % 2 * 80, 1440, 160):
            corners = [(x, top), (x + 80, top), (x + 80, bottom), (x, bottom)]
            s.fill(rr([(towards_back(u, v), v) for u, v in corners], 0.5), "#ecb4bc", 0.7)
    s.pen("".join("M%sq20 4 30 16t34 12" % J(*p) for p in scatter(R(0, 46, 1280, 200), 34, 3, 60)), "#b8909c", 1.2, 0.3)
    s.fill(R(0, 24, 1280, 20) | R(0, 292, 1280, 20), "#b8503c")
    joints = "".join(f"M{x} {y}v10m16 0v10" for x in range(0, 1280, 32) for y in (24, 292))
    s.pen("M0 34H1280M0 302H1280" + joints, "#ffe0c8", 1.6)
    edges(s, MINT, BRASS)


def awning(s):
    lace = many([E(x, 62, 17) for x in range(0, 1300, 32)])
    s.both(lace, "#fffaf0", OUT, 2.2)
    dots(s, [p for x in range(0, 1300, 32) for p in arc(x, 62, 11, 11, 30, 150, 4)], 1.8, PLUM[0])
    s.fill(R(0, 0, 1280, 56), s.down(PLUM[2], PLUM[1]))
    s.pen("".join(f"M{x} 0l56 56m0-56l-56 56" for x in range(0, 1280, 56)), "#f0b86c", 7)
    s.pen("".join(f"M{x - 1} 0l56 56" for x in range(0, 1280, 56)), "#ffe0a0", 2)
    s.both(many([E(x, 55, 13, 8, -25) for x in range(0, 1300, 19)]), s.down(*GOLDEN[:3]), OUT, 2.2)


def card(s):
    card_view(s, backdrop, 400, 10, 0.7)
    card_stall(s, MINT, BRASS, PAL["white"])
    valance(s, (PLUM[1], "#fffaf0"), 24, 206, 46, 68, 26, 11)
    with s.moved(115, 148, 1.15):
        for paint in (pie_plate, *stacked(PIE, KIWI, STRAWBERRIES)):
            paint(s)


# ---------------------------------------------------------------- Pies


@placed
def pie(s, raw=False):
    crust = RAW_DOUGH if raw else GOLDEN
    side = hull(E(0, -8, 42, 16), E(0, 6, 35, 13))
    solid(s, side, crust, 2.2, lambda: s.fill(stripes(side, 8, 1.6), crust[2], 0.7), 0)
    solid(s, lobes(0, -9, 45, 19, 5.4, 24), crust, 2)
    top = E(0, -10, 35, 12.5)
    solid(s, top, ("#fffdf0", "#fff3c4", "#f0dc9c", "#c9b078") if raw else CUSTARD, 1.2, gloss=0.9)
    if not raw:
        for i, (x, y) in enumerate(scatter(top.grow(-4), 6, 3, 11)):
            s.fill(W(x, y, 5, 2.2, 0.3, 7, i), "#d9822c", 0.5)


@placed
def kiwi(s):
    s.both(E(0, 0, 13, 11.5), s.rad("#f4fbc0", "#9cdc3c", "#54ac24", a=(0.5, 0.5, 0.5)), "#6a4a1c", 1.9)
    dots(s, arc(0, 0, 6.4, 5.6, 0, 324, 10), 0.9, "#24240f")
    s.fill(E(0, 0, 3.6, 3), "#fffde0")


PORTHOLE = E(0, 2, 48, 30)


def porthole_oven(s):
    feet(s, 46, 40, BRASS)
    solid(s, B((-64, 38, 0), (-64, -14), (-46, -42), (0, -47), (46, -42), (64, -14), (64, 38, 0)).soft(5), MINT, 3)
    solid(s, PORTHOLE.grow(7) & R(-70, -60, 140, 98), BRASS, 2.4)
    dots(s, arc(0, 2, 51.5, 33.5, 0, 330, 12), 1.5, BRASS[2])
    s.both(PORTHOLE, s.down("#2c2030", "#60485c"), OUT, 2)
    s.pen("M-36 19h72", STEEL[2], 2.6)
    s.fill("M-14-26h14l-26 50l-10-5z", "#fff", 0.14)
    gauge(s, 0, -41, 8)


def oven_glow(s):
    s.fill(PORTHOLE.grow(-1), s.rad("#ffd86a", "#e8702a", "#8f2c1a", a=(0.5, 0.9, 0.9)))


def baking_pie(s, raw):
    pie(s, 0, 7, 0.9, raw=raw)


def shutter(s):
    solid(s, E(0, 2, 50, 32), COPPER, 2.4, lambda: s.line(E(0, 2, 42, 25), COPPER[2], 1.6))
    lock(s, 0, 0, 0.9)


def pie_plate(s):
    s.ground(3, 12, 58, 20)
    solid(s, lobes(0, 4, 60, 24, 6, 26), MINT, 2.4)
    s.both(E(0, 3, 48, 17), s.lin("#e6e0d8", "#fff"), MINT[2], 1)
    dots(s, arc(0, 4, 54, 20.5, 0, 345, 24), 1.3, "#fff")


def pie_kiwi(s):
    strewn(s, kiwi, [(-10, -23), (-26, -16), (-12, -10)])


def pie_strawberries(s):
    strewn(s, berry, [(11, -25), (27, -17), (12, -11)])


def pie_berries(s):
    strewn(s, blueberry, [(-22, -18), (22, -18), (-30, -12), (30, -12), (-20, -7), (20, -7), (-7, -4), (7, -4)], 1.1)


def pie_cream(s):
    dollop(s, 0, -22, 1.3, palette=CREAM)


def pie_shells(s):
    board(s, 0, 16, deep=15)
    for x, y in ((-2, 12), (2, 0), (-1, -12)):
        pie(s, x, y, 0.82, raw=True)


def punnet(s, fruit, k=1, places=HEAP):
    crate(s, inside=lambda: strewn(s, fruit, [(x * 1.1, y + 2) for x, y in places], k), palette=MINT, half=43,
          badge=lambda s, x, y: fruit(s, x, y, 0.6 * k))


def cream_bowl(s):
    bowl(s, inside=lambda: (spoon(s, 14, -8, 34, -34, STEEL), dollop(s, 0, -12, 1.9, palette=CREAM)), palette=COPPER)


# ---------------------------------------------------------------- Roast beef


@placed
def beef_slice(s):
    cut = W(0, 0, 19, 15, 0.05, 9, 4)
    s.both(cut | cut.move(3, 2), s.lin(*BEEF_CRUST[:3]), BEEF_CRUST[3], 1.8)
    s.fill(cut.grow(-2.6), s.rad("#f7747c", "#f0948c", "#cf9070", a=(0.5, 0.5, 0.55)))
    s.pen("M-9-3q5-5 11-2M-5 5q6 2 12-3", "#ffd8cc", 1.2, 0.8)


def carvery(s):
    feet(s, 96, 44, BRASS)
    hood = B((-112, 14, 0), (-104, -34), (-70, -58), (70, -58), (104, -34), (112, 14, 0))
    solid(s, hood, COPPER, 3)
    s.both(hood.grow(-12), s.down("#3c2424", "#744438"), OUT, 2)
    solid(s, R(-22, -68, 44, 11, 5), BRASS, 2.2)
    strand(s, [(-104, -16), (122, -16, 0), (122, 2, 0), (132, 2)], STEEL, 4, 1.6)
    joint = W(4, -16, 56, 24, 0.04, 10, 2)
    solid(s, joint, BEEF_CRUST, 2.2, lambda: s.fill(stripes(joint, 20, 2, 8), "#f7e0b8"))
    flecks(s, scatter(joint.grow(-5), 14, 2, 8), 2.4, "#8fc04c", 1.8)
    beef_slice(s, -42, -16, 1.3, 80)
    solid(s, R(-118, 10, 236, 32, 9), PLUM, 3)
    for x in (-84, 84):
        knob(s, x, 26, x, 8)
    s.both(R(-54, 19, 108, 14, 6), "#3c2424", BRASS[1], 2)


def carvery_fire(s):
    glow(s, 0, -14, 100, "#ffb43c", 0.55, 40)
    flames(s, [(x, 9) for x in range(-84, 90, 14)], 22)
    s.fill(R(-51, 22, 102, 8, 4), s.side("#ff7a2c", "#ffe27a", "#ff7a2c"))


def beef_plate(s):
    dinner_plate(s, rim=PLUM[1], pattern="#ffdc8c")


def plated_beef(s):
    for x, y in ((-2, -15), (-13, -10), (-24, -4)):
        beef_slice(s, x, y, 1.05, -20)
    sprig(s, -30, 8, 0.8, -10)


@placed
def spaghetti(s):
    s.both(W(0, 0, 22, 15), PASTA[2], PASTA[3], 1.6)
    for y, rx in ((5, 20), (1, 19), (-3, 17), (-7, 13), (-11, 8)):
        strand(s, arc(0, y, rx, rx * 0.5, -50, 230, 8), PASTA, 2.8, 0.7)
    herb_leaf(s, 0, -13, 0.7, -50)


def plated_chutney(s):
    glaze(s, W(-6, -16, 15, 8), [(-12, -11, 9), (1, -11, 6)], CHUTNEY)
    dip(s, 24, 0, 1.1, palette=CHUTNEY, specks="#ffa8c8")


def chutney_jar(s):
    s.ground(3, 32, 34, 6)
    spoon(s, 6, -16, 28, -38)
    solid(s, R(-29, -18, 58, 52, 15), CHUTNEY, 2.8, gloss=0.8)
    s.both(E(0, -18, 25, 9), "#e6f4f7", OUT, 2.4)
    piece(s, E(0, -18, 20, 6), CHUTNEY)
    label(s, 0, 12, lambda s, x, y: piece(s, E(x, y, 7), CHUTNEY), 14)


# ---------------------------------------------------------------- The kitchen

PIE = Part("custard_pie", ["PieMachine", "OvenAnimator"], layer("plated_pie", pie))
KIWI = Topping("kiwi", ["KiwiStall"], pie_kiwi, 1)
STRAWBERRIES = Topping("strawberries", ["StrowberryStall"], pie_strawberries, 2)
BERRIES = Topping("blueberries", ["BerrisStall"], pie_berries, 2)
WHIPPED = Part("whipped_cream", ["CremeStall"], pie_cream, 1)
BEEF = Part("roast_beef", ["MeatStorage"], plated_beef)
BOILED_RICE = Side("rice", ["RiceStall"], layer("plated_rice", rice_heap, 22, 10, high=28), 1)
SPAGHETTI = Side("spaghetti", ["SpegettiStall"], layer("plated_spaghetti", spaghetti, 21, -1, 1.1), 1)
PLUM_CHUTNEY = Side("plum_chutney", ["ChutneyStall"], plated_chutney, 1, layer("chutney_cup", dip, palette=CHUTNEY, specks="#ffa8c8"))

OVENS = row(130, 160, 400)
PIES = {
    "RawItemOnPlate": [PIE], "ToppingOne": [PIE, KIWI], "ToppingTwo": [PIE, STRAWBERRIES],
    "ToppingOneFinal or ToppingTwoFinal": [PIE, KIWI, STRAWBERRIES],
    "StepOne": [PIE, BERRIES], "StepTwo": [PIE, WHIPPED], "StepOneFinal or StepTwoFinal": [PIE, BERRIES, WHIPPED],
}
ROASTS = {"ItemInPlate": [BEEF], "MixOne": [BEEF, BOILED_RICE], "MixTwo": [BEEF, SPAGHETTI], "ChutneyOne": [BEEF, PLUM_CHUTNEY]}

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=11,
    name="Harbour Pies",
    tune=7,
    stations=[
        stoves("pies", "0", "porthole_oven", "OvenAnimator", OVENS,
               cooking(porthole_oven, oven_glow, baking_pie, embers=(0, -2)), "PieBake", covered=True, reach=[140, 92])
        | served_on("pie_plate", row(130, 160, 490), looks_of(pie_plate, PIES), reach=(120, 70), name="PiePlate1"),
        batches("roast", "2", "carvery", "MeatStorage", [820, 404], carvery, carvery_fire, "CarverySpit", [-106, -50],
                reach=[236, 96], plates=plates(row(700, 120, 490)), plate_looks=looks_of(beef_plate, ROASTS)),
    ],
    things=[
        *stalls("pies", row(62, 114, 566, 5), (PIE, pie_shells), (KIWI, layer("kiwi_punnet", punnet, kiwi)),
                (STRAWBERRIES, layer("strawberry_punnet", punnet, berry)),
                (BERRIES, layer("berry_punnet", punnet, blueberry, 1.3, scatter(E(0, -12, 28, 13), 15, 2, 8))),
                (WHIPPED, cream_bowl)),
        *stalls("roast", row(700, 120, 566),
                (BOILED_RICE, layer("rice_bowl", lambda s: bowl(s, inside=lambda: rice_heap(s, 0, 4, rx=34, high=32), palette=PLUM))),
                (SPAGHETTI, layer("pasta_bowl", lambda s: bowl(s, inside=lambda: spaghetti(s, 0, -10, 1.55), band=PLUM[1]))),
                (PLUM_CHUTNEY, chutney_jar)),
        *slot_covers("Grill", "pies", shutter, OVENS),
        dustbin(),
    ],
    locked=cloths(MINT[2], 1.08),
    dishes=[
        dish("0", "Custard Pie", PIE),
        dish("05", "Strawberry Pie", PIE, STRAWBERRIES),
        dish("2", "Roast Beef", BEEF),
        dish("1", "Roast Beef with Rice", BEEF, BOILED_RICE),
        dish("04", "Kiwi Pie", PIE, KIWI),
        dish("06", "Port and Starboard Pie", PIE, KIWI, STRAWBERRIES),
        dish("11", "Roast Beef with Spaghetti", BEEF, SPAGHETTI),
        dish("01", "Blueberry Pie", PIE, BERRIES),
        dish("02", "Cream Pie", PIE, WHIPPED),
        dish("21", "Roast Beef with Plum Chutney", BEEF, PLUM_CHUTNEY),
        dish("03", "Captain's Pie", PIE, BERRIES, WHIPPED),
    ],
)
