"""Riverside Cafe: a marble counter on the quay on a spring morning, under wisteria, with a stone bridge and a barge.
Croissants rise in enamel ovens, scallops bake in their shells, and a ham turns in the roaster."""

from art import *
from art.foods.trimmings import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.ware.pans import *

ROSE = ("#ffd9e0", "#f59ab4", "#c85f84")
BOTTLE_GREEN = ("#5fb098", "#2a7464", "#164840")
LILAC = ("#e6d0ff", "#b48cec", "#8058c8")
WET_SHELL = ("#ffffff", "#dce4f0", "#a8b4cc", "#566080")
BUTTERY = ("#ffe29a", "#f0a23c", "#bd641c", "#743810")
JAM = ("#ff7a8c", "#e8204a", "#a80f34", "#6e0a20")
SHELL = ("#fff0e0", "#ffb894", "#e8805c", "#9c4428")
HAM = ("#ffc8c0", "#f58f8c", "#dc6468", "#8f3428")

# ---------------------------------------------------------------- The place


@placed
def town_house(s, wall, floors=3):
    top = -30 * floors - 8
    s.fill(R(-44, top, 88, -top), s.side(lit(wall), wall))
    s.fill(rr([(-47, top), (-36, top - 26), (36, top - 26), (47, top)], 1) | R(18, top - 36, 9, 14), "#8494bc")
    dots(s, [(x, top - 12) for x in (-22, 0, 22)], 5, "#f4f0ff")
    for floor in range(floors):
        y = top + 9 + floor * 30
        s.pen("".join(f"M{x} {y + 4}v11" for x in (-26, 0, 26)), "#8fb0d4", 11)
        s.pen(f"M-38 {y + 19}h76", "#6a749c", 2)
        dots(s, [(x + floor % 2 * 26, y + 16) for x in (-31, -26, -21)], 3, "#f2708c")


def bridge(s):
    deck = B((330, 238, 0), (640, 214), (950, 238, 0), (950, 292, 0), (330, 292, 0))
    spans = many([E(x, 294, 72, high) for x, high in ((462, 44), (640, 56), (818, 44))])
    s.fill(spans & deck, "#5f9cb4", 0.5)
    s.fill(deck - spans, s.down("#fff0d8", "#dcbc9c"))
    s.fill((spans.grow(7) - spans) & deck, "#c8a488")
    s.pen([(330, 238), (640, 214), (950, 238)], "#fffaf0", 6)
    for x, y in ((380, 232), (551, 216), (729, 216), (900, 232)):
        s.pen(f"M{x} {y}v-34m-9 6h18", BOTTLE_GREEN[1], 2.6)
        dots(s, [(x, y - 39), (x - 10, y - 32), (x + 10, y - 32)], 4.4, "#fff8d0")
    s.pen("M664 196l8-34M664 196l20-28M664 196l-4-30", "#8494bc", 1)
    for x, y, colour in ((672, 156, "#f2566c"), (688, 163, "#ffd45a"), (657, 160, "#6cb8f0")):
        s.fill(E(x, y, 8, 10), colour)
    s.fill(E(658, 190, 4.4) | rr([(658, 192), (666, 212), (650, 212)], 1), "#c85f84")


@placed
def swan(s):
    s.fill(B((-18, -12, 0), (0, -9), (14, -5), (8, 3), (-10, 3)) | tube([(11, -3), (12, -14), (10, -22), (16, -23)], 4.4), "#fff")
    s.pen("M18-22l4 2", "#f58220", 2.6)


def backdrop(s):
    sky(s, "#9cc4f5", "#d4e2fb", "#ffe6ec", "#fff4dc", down_to=250)
    for i, (x, y, k) in enumerate(((430, 140, 0.8), (860, 126, 0.6))):
        cloud(s, x, y, k, under="#f0dcf0", seed=i + 2)
    skyline(s, 380, 920, 262, "#c8c8e8", 40, 76, seed=3)
    s.fill(many([R(520, 128, 28, 110), R(572, 128, 28, 110), R(540, 160, 40, 80), rr([(612, 108), (619, 200), (605, 200)], 0.3)]), "#b8b8e0")
    s.pen("M529 138v16M539 138v16M581 138v16M591 138v16", "#9898cc", 4)
    s.both(E(560, 180, 10), "#e6d8f5", "#9898cc", 2)
    water(s, 262, "#b4e4e4", "#74c0d0", "#4fa0c0")
    bridge(s)
    for i, (x, floors) in enumerate(((60, 4), (148, 4), (236, 3), (324, 2), (958, 2), (1046, 3), (1134, 4), (1222, 3))):
        town_house(s, x, 262, wall=("#ffe2c0", "#fbd0d4", "#fff0c0", "#d8e8dc")[i % 4], floors=floors)
    s.fill(R(0, 260, 372, 32) | R(912, 260, 370, 32), s.down("#e8d0b4", "#bfa088"))
    blossom = ("#ffe6f0", "#ffb8d4", "#f08cb4")
    tree(s, 200, 266, 0.55, leaves=blossom)
    tree(s, 1096, 266, 0.6, leaves=blossom, seed=3)
    s.fill(R(836, 284, 96, 20, 4), "#fffaf0")
    s.pen("M850 293h70", "#7fb0d4", 7)
    s.fill("M806 302h160q-6 20-26 20h-112q-16-2-22-20z", BOTTLE_GREEN[1])
    dots(s, [(x, 282) for x in range(842, 930, 9)], 4.4, "#f2708c")
    swan(s, 560, 316)
    swan(s, 520, 318, 0.55)
    swan(s, 494, 318, 0.55)


def counter(s):
    s.fill(R(0, 44, 1280, 240), s.lin("#cfe6dc", "#e6f4ec", "#bcdcd0"))
    chance = random.Random(4)
    for x in range(-40, 1280, 74):
        s.pen([(x + i * 26 + chance.uniform(-22, 22), 44 + i * 59) for i in range(5)], chance.choice(("#fff", "#7fb0a0")), chance.uniform(1, 3), 0.4)
    s.pen("M424 44V282M808 44V282", BRASS[1], 4)
    for y in (24, 292):
        s.fill(R(0, y, 1280, 20), BOTTLE_GREEN[2])
        s.pen("".join(f"M{x} {y + 15}q10-16 20-8q2 7-5 5M{x + 44} {y + 15}q-10-16-20-8q-2 7 5 5" for x in range(0, 1280, 48)), BRASS[1], 1.6)
    edges(s, ROSE, BRASS)


def wisteria(s, x, y, long):
    for a in (20, 160, 75):
        herb_leaf(s, x, y - 4, 1, a)
    bunch = many([E(x + side * (long - i) * 1.7, y + i * 7, 5.4) for i in range(long + 1) for side in (-1, 0, 1)])
    s.both(bunch, s.down(*LILAC[::-1]), "#5f3699", 1.6)
    dots(s, scatter(bunch.grow(-3), long * 2, x, 6), 1.8, "#fff", 0.6)


def awning(s):
    s.both(R(-4, -4, 1290, 46), s.down(BOTTLE_GREEN[2], BOTTLE_GREEN[1]), OUT, 2.6)
    s.pen("M0 33H1280", BRASS[1], 2)
    s.pen("M0 44" + "q20-10 40 0t40 0" * 16, "#7a5234", 5)
    for i, x in enumerate(range(14, 1280, 46)):
        wisteria(s, x, 48, (3, 5, 2, 4)[i % 4])


def card(s):
    card_view(s, backdrop, 470, 10, 0.68)
    s.fill(R(0, 224, 230, 6), "#4fa0c4")
    card_stall(s, BOTTLE_GREEN, BRASS, ROSE)
    solid(s, R(24, 44, 182, 24, 6), BOTTLE_GREEN, 2.6)
    for i, x in enumerate(range(40, 200, 30)):
        wisteria(s, x, 68, 2 + i % 2)
    with s.moved(115, 152, 1.1):
        for paint in (cake_plate, *stacked(CROISSANT, STRAWBERRY, KIWI)):
            paint(s)


# ---------------------------------------------------------------- Croissants


@placed
def croissant(s, raw=False):
    palette = POTATO_FLESH if raw else BUTTERY
    for x, y, rx, ry, turn in ((33, 9, 6, 10, -15), (26, 1, 9, 13, 38), (14, -4, 11, 16, 18)):
        for side in (-1, 1):
            solid(s, E(side * x, y, rx, ry, side * turn), palette, 1.8, gloss=0.4)
    middle = B((-13, -19), (0, -23), (13, -19), (7, 10), (0, 13), (-7, 10))
    solid(s, middle, palette, 1.8, lambda: s.pen("M-8-12q8-4 16 0M-6-3q6-3 12 0", palette[2], 1.1, 0.6))


WINDOW = R(-42, -22, 84, 50, 12)


def oven(s):
    feet(s, 38, 38, BRASS)
    solid(s, B((-52, 38, 0), (-52, -26), (-34, -44), (0, -48), (34, -44), (52, -26), (52, 38, 0)).soft(4), ROSE, 2.8)
    s.both(WINDOW.grow(3), s.lin(*BRASS), OUT, 1.8)
    s.both(WINDOW, s.down("#3a2430", "#6a4450"), OUT, 1.4)
    s.pen("M-36 20h72", STEEL[1], 2.4)
    gauge(s, 0, -36, 7.5)
    dots(s, [(-24, -33), (24, -33)], 3.4, "#fffaf0")


def oven_glow(s):
    s.fill(WINDOW.grow(-1), s.rad("#ffd060", "#e0601c", "#7a2414", a=(0.5, 0.8, 0.8)))
    s.pen("M-36 20h72", STEEL[0], 2.4)


def oven_shutter(s):
    solid(s, WINDOW.grow(2), PAL["white"], 2.2)
    lock(s, 0, 2, 0.9)


def baking_croissant(s, raw):
    croissant(s, 0, 5, 0.72 if raw else 0.92, raw=raw)


def cake_plate(s):
    dinner_plate(s, rim=ROSE[1], pattern="#fff")


def plated_croissant(s):
    croissant(s, 0, -11)


def plated_strawberry(s):
    glaze(s, W(-21, 5, 17, 7, 0.14), [], JAM)
    strawberry(s, -23, -3, 12, -15, 1.6)


def plated_kiwi(s):
    kiwi_slice(s, 28, 0)
    kiwi_slice(s, 14, 6, 1.05)


def plated_chocolate(s):
    glaze(s, B((-22, -22), (-10, -32), (10, -32), (22, -22), (0, -21)), [(-14, -22, 8), (0, -21, 13), (14, -22, 8)], COCOA)


def dough_tray(s):
    tray(s, inside=lambda: [croissant(s, x, y, 0.62, raw=True) for x, y in ((-14, -6), (12, 8))], palette=COPPER)


def jam_jar(s):
    s.ground(2, 33, 34, 6)
    solid(s, R(-26, -20, 52, 54, 12), JAM[:3], 2.6)
    cloth = rr([(-24, -34), (24, -34), (33, -12), (16, -17), (0, -11), (-16, -17), (-33, -12)], 2)
    gingham(s, cloth, JAM[1], step=10)
    s.line(cloth, OUT, 2.2)
    label(s, 0, 12, lambda s, x, y: strawberry(s, x, y + 1, 9, 0, 1.2), 15)


def kiwi_bowl(s):
    bowl(s, inside=lambda: (kiwi(s, -12, -17), kiwi(s, 14, -17, 1, 20), [kiwi_slice(s, x, -4, 1.15) for x in (-20, 20, 0)]), palette=PAL["white"], band=HERB[1])


def chocolate_pan(s):
    s.ground(2, 32, 38, 6)
    pot(s, 0, -4, palette=COPPER, half=36, high=24, inside=lambda: (filling(s, COCOA, 31, 1), dice(s, [(-8, -6), (5, -8)], COCOA, 7)))
    glaze(s, E(0, 9, 16, 2.4), [(-8, 10, 9), (7, 10, 14)], COCOA)


# ---------------------------------------------------------------- Scallops


@placed
def scallop(s, raw=False, sauce=None):
    rim = arc(0, 2, 27, 22, 170, 370, 9)
    fan = many([rr([*rim, (8, 15), (-8, 15)], 2), R(-13, 11, 26, 8, 2), *(E(x * 0.9, y * 0.9, 5.4) for x, y in rim)])
    shell = WET_SHELL if raw else SHELL
    solid(s, fan, shell, 1.8, lambda: s.pen("".join("M0 15L%s" % J(x, y) for x, y in rim), shell[2], 1.2))
    if sauce:
        solid(s, W(0, -2, 24, 15.5, 0.07, 11), sauce, 1.3)
    flesh = E(0, -7, 14, 9) if sauce else E(0, -6, 16, 10.5)
    slab(s, flesh, 6, PAL["pink"] if raw else BUTTERY, CREAM, 1.5, None if raw else lambda: grill_marks(s, flesh, 7))


def hob(s):
    range_box(s, palette=BOTTLE_GREEN, top=BRASS, front=lambda: [gauge(s, x, 23, 7) for x in (-30, 0, 30)])


def hob_fire(s):
    flames(s, arc(0, -2, 40, 12, 15, 165, 9), 15, GAS)


def skillet(s):
    frying_pan(s, 0, -22, palette=STEEL, handle=BRASS)


def baking_scallops(s, raw):
    scallop(s, 0, -25, 1.12, raw=raw)


def fish_plate(s):
    dinner_plate(s, rim="#4f86c8", pattern="#fff")


def plated_scallop(s):
    scallop(s, 0, -10, 1.2)


def red_butter(s):
    scallop(s, 0, -10, 1.2, sauce=KETCHUP)
    tomato_slice(s, 26, 7, 12, 0.8)


def green_butter(s):
    scallop(s, 0, -10, 1.2, sauce=GREEN_SAUCE)
    for a in (-160, -110, 170):
        herb_leaf(s, -18, 8, 0.9, a)


def scallops_on_ice(s):
    tray(s, inside=lambda: [scallop(s, x, y, 0.7, x / 2, raw=True) for x, y in ((0, -10), (-20, 5), (20, 5))], palette=PAL["blue"], ice=True)


def sauce_boat(s, sauce):
    s.ground(2, 32, 32, 6)
    strand(s, [(28, -4), (44, -8), (42, 12), (24, 16)], PAL["white"], 4, 2)
    solid(s, E(0, 29, 20, 6), PAL["white"], 2.2)
    boat = B((-46, -14, 0), (-10, -14), (32, -8, 0), (26, 18), (0, 27), (-26, 14))
    solid(s, boat, PAL["white"], 2.6, lambda: s.pen([(-26, 8), (0, 15), (26, 9)], sauce[1], 4))
    solid(s, B((-43, -14, 0), (-4, -20), (30, -9), (-2, 2)), sauce, 2)


def tomato_boat(s):
    sauce_boat(s, KETCHUP)
    tomato_slice(s, 8, -17, 13, 0.85)


def parsley_boat(s):
    sauce_boat(s, GREEN_SAUCE)
    for a in (-140, -85, -30):
        herb_leaf(s, 4, -11, 1, a)


# ---------------------------------------------------------------- Ham


def roaster(s):
    feet(s, 92, 48, BRASS)
    solid(s, B((-116, 48, 0), (-116, -28), (-90, -48), (0, -54), (90, -48), (116, -28), (116, 48, 0)).soft(5), BOTTLE_GREEN, 3)
    s.both(R(-88, -36, 176, 72, 14), s.down("#3a2420", "#7a4430"), BRASS[1], 4)
    strand(s, [(-86, -2), (86, -2)], STEEL, 3.4)
    for x in (-102, 102):
        gauge(s, x, 0, 9)
    whole_ham(s, HAM)


def whole_ham(s, palette):
    solid(s, tube([(30, -2), (58, -2)], 10) | E(60, -7, 6) | E(60, 3, 6), CREAM, 1.8)
    joint = B((-52, -2), (-34, -26), (4, -22), (38, -7), (38, 4), (4, 19), (-34, 23))
    solid(s, joint, palette, 2.2, lambda: s.fill(stripes(joint, 13, 1.5, 45) | stripes(joint, 13, 1.5, -45), palette[3], 0.45))


def roaster_glowing(s):
    glow(s, 0, 6, 86, "#ffb43a", 0.9, 34)
    flames(s, [(x, 32) for x in range(-72, 80, 16)], 26)
    whole_ham(s, BARBECUED)


def ham_plate(s):
    dinner_plate(s, 0, 4, 0.8, rim=BOTTLE_GREEN[1], pattern=BRASS[0])


def ham_slices(s):
    for x, y in ((-6, -8), (3, 0)):
        slab(s, W(x, y, 27, 13, 0.05, seed=3), 3, BARBECUED, w=1.8)
        solid(s, W(x, y, 23.5, 10.4, 0.05, seed=3), HAM, 0, lambda: s.pen(f"M{x - 14} {y}q8-5 14 0t14-1", "#ffe6dc", 1.5))


def ham_bread(s):
    baguette(s, -4, -20, 0.75, -14)


def stout_baguette(s):
    with s.moved(rot=-42, tall=1.6):
        baguette(s)


def ham_egg(s):
    fried_egg(s, 11, 0, 20, 0.7)


def baguette_basket(s):
    basket(s, inside=lambda: [baguette(s, x, -10, 0.8, x / 2 - 55) for x in (-18, 0, 18)])


def egg_pan(s):
    s.ground(2, 28, 44, 7)
    frying_pan(s, 0, 2, 0.95, palette=COPPER)
    fried_egg(s, -15, -2, 21)
    fried_egg(s, 16, 4, 21)


# ---------------------------------------------------------------- The kitchen

CROISSANT = Part("croissant", ["CrossientStorage", "CrossientOven"], plated_croissant)
STRAWBERRY = Side("strawberry_jam", ["Sauce"], plated_strawberry, 2)
KIWI = Side("kiwi", ["KiwiTopping"], plated_kiwi, 2)
CHOCOLATE = Topping("chocolate", ["ChocolateTopping"], plated_chocolate, 1)
SCALLOP = Part("scallop", ["ShellStorage", "ShellFry1"], plated_scallop)
TOMATO = Part("tomato_sauce", ["RedStall"], red_butter, 1)
PARSLEY = Part("parsley_butter", ["GreenStall"], green_butter, 1)
ROAST_HAM = Part("ham", ["MeatMachine"], ham_slices)
BAGUETTE = Side("baguette", ["BreadStall"], ham_bread, -1, stout_baguette)
EGG = Side("fried_egg", ["EggStall"], ham_egg, 1)

K = 0.96
OVENS = row(436, 110, STOVE_Y + 4)
ON_HAM = {"ItemInPlate": [], "ToppingOne": [BAGUETTE], "ToppingTwo": [EGG], "ToppingOneFinal or ToppingTwoFinal": [BAGUETTE, EGG]}
ON_SCALLOP = {"RawItemOnPlate": [SCALLOP], "ToppingOne": [SCALLOP, TOMATO], "ToppingTwo": [SCALLOP, PARSLEY]}

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=29,
    name="Riverside Cafe",
    stations=[
        stoves("croissant", "0", "pastry_oven", "CrossientOven", OVENS, cooking(oven, oven_glow, baking_croissant, embers=(0, 2)), "PastryOvenHum", K, True)
        | served_on("cake_plate", row(436, 110, PLATE_Y), three_toppings(cake_plate, CROISSANT, STRAWBERRY, KIWI, CHOCOLATE), K),
        stoves("scallops", "2", "skillet", "ShellFry1", row(66, 112, STOVE_Y + 2), cooking(hob, hob_fire, baking_scallops, skillet, embers=(0, -24)), "MumbaiEggFry1", K)
        | served_on("scallop_plate", row(66, 112, PLATE_Y), looks_of(fish_plate, ON_SCALLOP), K),
        batches("ham", "3", "ham_roaster", "MeatMachine", [904, 402], roaster, roaster_glowing, "SpitTurning", [108, -44])
        | dict(plates=plates(row(812, 90, 488), (86, 64)), plate_looks=looks_of(ham_plate, {state: [ROAST_HAM, *parts] for state, parts in ON_HAM.items()})),
    ],
    things=[
        *stalls("croissant", row(406, 94, 566, 4), (CROISSANT, dough_tray), (STRAWBERRY, jam_jar), (KIWI, kiwi_bowl), (CHOCOLATE, chocolate_pan), k=0.9),
        *stalls("scallops", row(66, 112, STALL_Y), (SCALLOP, scallops_on_ice), (TOMATO, tomato_boat), (PARSLEY, parsley_boat), k=K),
        *stalls("ham", row(842, 116, 568), (BAGUETTE, baguette_basket), (EGG, egg_pan), k=K),
        *slot_covers("Oven", "croissant", oven_shutter, OVENS, K),
        dustbin(),
    ],
    locked=cloths(LILAC[2], K),
    dishes=[
        dish("0", "Butter Croissant", CROISSANT),
        dish("3", "Roast Ham", ROAST_HAM),
        dish("01", "Strawberry Croissant", CROISSANT, STRAWBERRY),
        dish("32", "Ham and Egg", ROAST_HAM, EGG),
        dish("2", "Seared Scallop", SCALLOP, tall=1),
        dish("05", "Kiwi Croissant", CROISSANT, KIWI),
        dish("22", "Scallop in Parsley Butter", SCALLOP, PARSLEY, tall=1),
        dish("31", "Ham and Baguette", ROAST_HAM, BAGUETTE),
        dish("02", "Fruit Croissant", CROISSANT, STRAWBERRY, KIWI),
        dish("21", "Scallop in Tomato Sauce", SCALLOP, TOMATO, tall=1),
        dish("04", "Chocolate and Strawberry Croissant", CROISSANT, STRAWBERRY, CHOCOLATE),
        dish("33", "Bargeman's Breakfast", ROAST_HAM, BAGUETTE, EGG),
        dish("03", "Sunday Croissant", CROISSANT, STRAWBERRY, KIWI, CHOCOLATE),
    ],
)
