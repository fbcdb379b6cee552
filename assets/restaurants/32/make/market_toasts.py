"""Market Toasts: a breakfast bar in an iron and glass market hall, with the morning sun on the flower stalls. Beans
simmer in enamel pans, chips fry in copper, pies bake in a black range and eclairs under a glass roof."""

from art import *
from art.foods.diner import sunny_egg
from art.foods.rice import egg
from art.foods.trimmings import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under
from art.ware.pans import *

PLUM = ("#c878a8", "#8c3470", "#5c1c4c")
DUCK_EGG = ("#d4f5ec", "#8fd4c8", "#4f9c98")
IRONWORK = "#3f8478"
RANGE = ("#78788c", "#48485c", "#2c2a3a")
BEANS = ("#ffb870", "#f57a2a", "#cc4a14", "#84280a")
PALE_BEANS = ("#ffffff", "#fdeed4", "#e8c898", "#a07848")
PASTRY = ("#ffe49a", "#f2ab3c", "#c46f1c", "#7d420e")
PINK_ICING = ("#ffe0ec", "#ffa0c4", "#f070a0", "#a84468")
CHUTNEY = ("#f0607a", "#b81f3c", "#7a1028", "#4f0a18")

# ---------------------------------------------------------------- The place


def vault(s, x, half, top):
    """A glazed arch with its ribs."""
    foot = top + half * 0.9
    glass = (E(x, foot, half, half * 0.9) & R(x - half, top, 2 * half, foot - top)) | R(x - half, foot - 1, 2 * half, 290 - foot)
    s.fill(glass, s.down("#a8dcf0", "#fffbe0"))
    ribs = "".join("M%sL%s" % (J(x, foot), J(*end)) for end in arc(x, foot, half, half * 0.9, 180, 360, 11))
    s.pen(ribs + "".join(f"M{x - half * k:g} {foot:g}a{half * k:g} {half * k * 0.9:g} 0 0 1 {2 * half * k:g} 0" for k in (0.4, 0.72)), IRONWORK, 2.2, 0.6)
    s.line(glass, IRONWORK, 9)
    dots(s, arc(x, foot, half, half * 0.9, 180, 360, 25), 1.8, "#ffe9a0")


@placed
def booth(s, colour, goods):
    s.fill(R(-66, -84, 132, 84), "#9c7468")
    s.pen("M-66 0v-90M66 0v-90", "#7a5648", 5)
    for rank in (0, 1):
        for i in range(3):
            x, y = -42 + i * 42, -42 + rank * 18
            heap = [(x + u, y + v) for u, v in ((-6, -8), (6, -8), (-12, -1), (0, -1), (12, -1))]
            dots(s, heap, 6.4, goods[(i + rank * 2) % len(goods)])
            dots(s, [(u - 2, v - 2) for u, v in heap], 1.6, "#fff", 0.6)
            s.fill(R(x - 20, y, 40, 12, 1), "#e8c088")
    s.fill(R(-68, -14, 136, 16), dim(colour, 0.1))
    roof = rr([(-58, -112), (58, -112), (76, -86), (-76, -86)], 2) | many([E(x, -86, 9.5, 8) for x in range(-66, 70, 19)])
    s.fill(roof, "#fffaf0")
    s.fill(stripes(roof, 38, 19), colour)


@placed
def flower_pail(s, colour):
    heads = [(-16, -44), (0, -54), (16, -45), (-7, -38), (9, -36)]
    s.pen("".join(f"M0-16L{x} {y}" for x, y in heads), "#4f9c54", 2.4)
    s.fill(many([star(x, y, 9, 5.5, 7).soft(1) for x, y in heads]), colour, None, 0.5)
    dots(s, heads, 2.8, "#8a5226")
    s.fill(rr([(-14, -24), (14, -24), (10, 0), (-10, 0)], 2), s.side("#e0e8ee", "#98a8b8"))


@placed
def pigeon(s):
    s.fill(E(0, -8, 12, 8, -14) | E(10, -18, 5.4) | rr([(-8, -10), (-22, -3), (-6, -2)], 1), "#9498b8")
    s.fill(E(-2, -8, 8, 4.4, -14), "#70749c")
    s.fill("M15-19l5 2l-5 1z", "#f0a050")


def backdrop(s):
    s.fill(R(0, 0, 1280, 400), s.down("#c8745c", "#e8a884"))
    s.pen("".join(f"M{x + y % 28 * 2} {y}h24" for y in range(70, 290, 14) for x in range(0, 1280, 170)), "#fbd8b8", 5, 0.3)
    for x, half, top in ((250, 150, 92), (1030, 150, 92), (640, 216, 56)):
        vault(s, x, half, top)
    s.fill(R(0, 272, 1280, 130), s.down("#f0dcc0", "#d4b494"))
    s.pen("".join(f"M{640 + i * 50} 272l{i * 26} 70" for i in range(-13, 14)) + "M0 286H1280M0 306H1280", "#b89474", 1.4, 0.6)
    fruit, greens = ("#f0503c", "#ffb02e", "#9cd44a", "#8f5bd0"), ("#6cc24a", "#ff8a2e", "#f0503c")
    for x, y, k, colour, goods in ((572, 278, 0.6, "#e8a830", greens), (708, 278, 0.6, "#5f9cd4", fruit), (270, 304, 1.1, "#e0605c", fruit), (1010, 304, 1.1, "#54a870", greens)):
        booth(s, x, y, k, colour=colour, goods=goods)
    for x in (412, 868):
        s.fill(R(x - 7, 60, 14, 250) | R(x - 13, 280, 26, 34, 4) | rr([(x - 20, 132), (x + 20, 132), (x, 166)], 3), s.side("#5fa898", "#2f6c64"))
        s.pen(f"M{x} 150q-44-6-40-30q4-14 16-6M{x} 150q44-6 40-30q-4-14-16-6", IRONWORK, 4)
        bush(s, x, 206, 0.55, blossom="#ff86b4", seed=x)
        s.fill(B((x - 24, 203, 0), (x + 24, 203, 0), (x, 222)), "#8a5a3c")
    s.pen("M626 50v60M654 50v60M590 176h100M640 160v16", "#2f6c64", 3)
    s.both(E(640, 132, 31), "#fffdf0", "#d9a030", 7)
    dots(s, arc(640, 132, 22, 22, 0, 330, 12), 1.6, "#5c4a50")
    s.pen("M640 112v20l-11 8", "#5c4a50", 3)
    pigeon(s, 604, 175)
    pigeon(s, 678, 175, flip=True)
    for x, y, colour in ((462, 312, "#ffd23e"), (502, 304, "#ff86b4"), (778, 304, "#c79bf2"), (818, 312, "#ff6a5c"), (1130, 326, "#ffd23e"), (1176, 320, "#fffaf0")):
        flower_pail(s, x, y, colour=colour)
    s.fill("M300 60h70l240 280h-130zM470 60h40l250 280h-80zM780 60h70l240 280h-130z", s.down("#fffbe0", "#fffbe0", op=(0.4, 0.05)))


def counter(s):
    tiles(s, ("#b8e4da", "#9cd4ca", "#e8faf4"), 72, seed=32)
    for y in (24, 292):
        s.fill(R(0, y, 1280, 20), PLUM[2])
        s.pen(f"M0 {y + 10}" + "q10-12 20 0t20 0" * 32, BRASS[1], 1.8)
        dots(s, [(x, y + 12 - x // 20 % 2 * 4) for x in range(10, 1280, 20)], 2, "#fff0c8")
    edges(s, WOOD)


def checked_cloth(s, cloth):
    gingham(s, cloth, PLUM[0], step=22, op=0.24)
    s.line(cloth, PLUM[1], 2, 0.7)


def fretwork(s, left, right, top):
    for x in range(left, right, 64):
        s.both(E(x + 32, top + 50, 31, 27) - E(x + 32, top + 50, 24, 20), PLUM[1], OUT, 1.8)
        s.both(star(x + 32, top + 60, 10, 5, 6).soft(0.8), BRASS[1], OUT, 1.4)
    s.both(R(left - 4, top, right - left + 8, 52), s.down(*PLUM[::-1]), OUT, 2.4)
    s.pen(f"M{left} {top + 44}H{right}", BRASS[1], 2.4)


def awning(s):
    fretwork(s, 0, 1280, -2)


def card(s):
    card_view(s, backdrop, 480, 30, 0.72)
    card_stall(s, PLUM, DUCK_EGG, WOOD)
    with s.moved(24, 66, 0.57, tall=0.7):
        fretwork(s, 0, 320, 0)
    for x, k, looks in ((82, 0.85, [bean_plate, *stacked(BAKED_BEANS, EGG, TOAST)]), (162, 0.9, [pie_plate, pie])):
        with s.moved(x, 154, k):
            for paint in looks:
                paint(s)


# ---------------------------------------------------------------- Beans


def beans(s, x, y, rx, ry, raw=False):
    pool = W(x, y, rx, ry, 0.06, seed=4)
    palette = PALE_BEANS if raw else BEANS
    solid(s, pool, ("#f58a50", "#dc4a20", "#b0300f", BEANS[3]), 1.6, gloss=0)
    places = scatter(pool.grow(-3).move(0, -2), 26, 2, 6.5)
    for i, (u, v) in enumerate(places):
        piece(s, E(u, v, 5.4, 3.6, i * 47 % 90 - 45), palette, 1)
    dots(s, [(u - 1.5, v - 1) for u, v in places], 0.9, "#fff", 0.85)


def enamel_hob(s):
    for x in (-36, 36):
        strand(s, [(x, 18), (x * 1.16, 28), (x * 1.05, 36), (x * 1.25, 40)], BRASS, 5, 2)
    slab(s, E(0, 6, 50, 17), 13, PLUM, w=2.8)
    knob(s, 0, 29, 20, 7)


def hob_flames(s):
    flames(s, [(-40, 10), (-26, 19), (26, 19), (40, 10)], 16, GAS)


def saucepan(s):
    pot(s, 0, -24, palette=("#fffdf5", "#ffefc8", "#dcbc88"), half=42, high=22)
    dots(s, arc(0, -12, 40, 15, 30, 150, 6), 3, PLUM[1])


def simmering_beans(s, raw):
    beans(s, 0, -24, 35, 12, raw)


def bean_plate(s):
    dinner_plate(s, rim=PLUM[1], pattern="#fff0c8")


def plated_beans(s):
    beans(s, 0, -3, 33, 15)


def plated_egg(s):
    sunny_egg(s, 20, -8, 0.85)


def plated_toast(s):
    toast_slice(s, -16, -22, 0.95, -16, buttered=True)


def bean_sack(s):
    sack(s, inside=lambda: [piece(s, E(x, y, 5.6, 3.8, x * 9), PALE_BEANS, 1) for x, y in scatter(E(0, -13, 27, 12), 30, 1, 6)], badge=lambda s, x, y: piece(s, E(x, y, 7, 4.6, -30), BEANS))


def egg_box(s):
    tray(s, inside=lambda: ([egg(s, x, -16, 0.95) for x in (-26, 0, 26)], sunny_egg(s, 0, 9, 1.05)), palette=DUCK_EGG)


def toast_rack(s):
    board(s, 0, 18, palette=STEEL, deep=13)
    for x in (18, 0, -18):
        with s.moved(x, 2 - x / 4, 0.85, -8, tall=1.5):
            toast_slice(s)


# ---------------------------------------------------------------- Chips


def copper_fryer(s):
    feet(s, 32, 37, BRASS)
    pot(s, 0, -16, palette=COPPER, half=45, high=36, inside=lambda: s.fill(E(0, -0.5, 39, 12), s.lin("#ffe27a", "#e8981c", "#b8640c")))
    dots(s, arc(0, 15, 42, 16, 20, 160, 9), 1.6, BRASS[0])
    gauge(s, 0, 16, 9)


def oil_boiling(s):
    bubbles(s, E(0, -16, 39, 12), 14)


def frying_chips(s, raw):
    chip_heap(s, 0, -19, 0.98, raw=raw)


def chip_paper(s):
    paper = rr([(-40, -20), (4, -16), (42, -21), (51, 17), (6, 21), (-51, 16)], 2)
    s.fill(paper.move(3, 6), OUT, 0.18)
    slab(s, paper, 3, ("#ffffff", "#f4f0e8", "#d4ccc0"), w=2.4, inner=lambda: s.fill(stripes(paper.grow(-5), 6, 1.8, 90) - stripes(paper, 30, 5), "#7c7c94", 0.45))


def plated_chips(s):
    chip_heap(s, -4, -5, 1.2)


def plated_chutney(s):
    dip_cup(s, 24, 4, 1.3, sauce=CHUTNEY, cup=PLUM, specks="#ffb870")


def chip_cutter(s):
    board(s, 0, 16)
    strand(s, [(-30, -16), (-24, -30), (20, -40)], STEEL, 5, 2)
    solid(s, E(23, -40, 7), PAL["red"], 2)
    solid(s, R(-42, -18, 36, 38, 6), PLUM, 2.6)
    potato(s, -24, -1, 0.8)
    chip_heap(s, 16, 12, 0.9, raw=True)


def chutney_jar(s):
    s.ground(3, 33, 30, 6)
    solid(s, R(-27, -18, 54, 52, 14), CHUTNEY, 2.8, lambda: dots(s, scatter(R(-22, -8, 44, 36), 14, 1, 8), 1.8, "#ffb870"))
    cap = B((-24, -30), (24, -30), (26, -20, 0), (34, -8, 0), (16, -11), (0, -6), (-16, -11), (-34, -8, 0), (-26, -20, 0))
    gingham(s, cap, PLUM[1], step=10)
    s.line(cap, OUT, 2.4)
    s.pen("M-26-20q26 7 52 0", BRASS[2], 2.4)
    label(s, 0, 14, lambda s, x, y: dip_cup(s, x, y - 1, 0.55, sauce=CHUTNEY, cup=PLUM), 12)


# ---------------------------------------------------------------- Pies and eclairs


def pie(s):
    wall = hull(E(0, -12, 24, 9), E(0, 5, 20, 8))
    solid(s, wall, PASTRY, 2, lambda: s.fill(stripes(wall, 7, 1.3), PASTRY[3], 0.35))
    solid(s, lobes(0, -14, 23, 8, 4, 14), PASTRY, 1.8, gloss=0)
    solid(s, E(0, -17, 19, 9), ("#ffd070", "#e08a28", "#b05a14", PASTRY[3]), 1.3)
    s.pen("M-9-17l4-2M-1-13v-3M6-19l5 2", "#5c240c", 2.2)
    herb_leaf(s, 0, -22, 0.6, -60)


def pie_range(s):
    feet(s, 60, 44, BRASS)
    solid(s, R(38, -58, 22, 30, 3), RANGE, 2.6)
    solid(s, R(-78, -30, 156, 72, 9), RANGE, 3)
    solid(s, R(-84, -38, 168, 13, 5), BRASS, 2.6)
    s.both(R(-66, -16, 104, 48, 14), s.down("#241412", "#4f2c20"), BRASS[1], 4)
    gauge(s, 58, -6, 10)
    knob(s, 58, 22, 30, 8)


def pies_baking(s):
    s.fill(R(-64, -14, 100, 44, 12), s.rad("#ffd060", "#f0701f", "#8c2412", a=(0.5, 0.9, 0.9)))
    for x in (-46, -14, 18):
        with s.moved(x, 18, 0.56):
            pie(s)


def pie_plate(s):
    dinner_plate(s, 0, 4, rim=RANGE[0], half=30)


def iced(s, icing):
    """A finger of choux under icing that runs down its side, with cream piped on top."""
    with s.moved(0, -4, rot=-14):
        choux = many([E(x, 2, 12, 11) for x in (-18, -6, 6, 18)]).soft(3)
        solid(s, choux, PASTRY, 1.8, lambda: s.pen("M-22 8q22 4 44 0", PASTRY[2], 1.3), 0)
        solid(s, (R(-28, -11, 56, 13, 6.5) | many([E(x, 2, 4, long) for x, long in ((-18, 4), (-4, 6), (13, 4.6))])).soft(1.2), icing, 1.5)
        for x in (-15, 0, 15):
            dollop(s, x, -11, 0.5)


def eclair(s):
    iced(s, PINK_ICING)


def eclair_chocolate(s):
    iced(s, COCOA)


GLASS_ROOF = B((-68, 16, 0), (-64, -18), (-36, -42), (0, -48), (36, -42), (64, -18), (68, 16, 0))


def glass_ribs(s):
    s.pen("M-24 16q-2-44 12-63M24 16q2-44-12-63", BRASS[1], 2.4)
    s.pen("M-56-6q4-20 22-28", "#fff", 4, 0.8)
    s.line(GLASS_ROOF, OUT, 3)


def glass_oven(s):
    feet(s, 60, 44, BRASS)
    solid(s, E(0, -52, 8, 7), BRASS, 2.2)
    s.fill(GLASS_ROOF, s.lin("#f4fdff", "#c4e8f4", "#8fc0d8"))
    glass_ribs(s)
    solid(s, R(-80, 14, 160, 28, 9), PAL["pink"], 3)
    for x in (-56, 56):
        knob(s, x, 28, x, 7)
    with s.moved(0, 33, 0.5, 14):
        eclair(s)


def eclairs_baking(s):
    s.fill(GLASS_ROOF.grow(-1.5) & R(-70, -60, 140, 73), s.rad("#fff0a0", "#ffb04a", "#f08a3c", a=(0.5, 1, 1)))
    for x in (-43, 0, 43):
        with s.moved(x, 5, 0.66):
            eclair(s)
    s.pen("M-24 12q-2-40 12-59M24 12q2-40-12-59", BRASS[2], 2)


def eclair_plate(s):
    dinner_plate(s, 0, 4, rim=PAL["pink"][1], half=33)


def chocolate_bowl(s):
    def melted():
        filling(s, COCOA)
        with s.moved(12, -20, rot=20):
            dice(s, [(-7, -7), (7, -7), (-7, 7), (7, 7)], COCOA, 7)

    bowl(s, inside=melted, palette=PAL["pink"], band="#fffaf0")


# ---------------------------------------------------------------- The kitchen

BAKED_BEANS = Part("baked_beans", ["BeanStorage", "BeanFry1"], plated_beans)
EGG = Side("fried_egg", ["EggStall"], plated_egg, 1)
TOAST = Side("toast", ["BreadStall"], plated_toast, -1)
CHIPS = Part("chips", ["FriesMachine", "FrenchFry1"], plated_chips)
RELISH = Side("plum_chutney", ["ChutneyStall"], plated_chutney, 1)
PIE = Part("market_pie", ["PieOven"], pie)
ECLAIR = Part("eclair", ["PastryOven"], eclair)
CHOCOLATE = Part("chocolate", ["ChocolateStall"], eclair_chocolate, 1)

K = 0.94
ON_CHIPS = {"RawItemOnPlate": [CHIPS], "ToppingOne": [CHIPS, RELISH]}

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=32,
    name="Market Toasts",
    stations=[
        stoves("beans", "0", "enamel_pan", "BeanFry1", row(58, 105, STOVE_Y + 4), cooking(enamel_hob, hob_flames, simmering_beans, saucepan, embers=(0, -24)), "BeansBubble", K)
        | served_on("breakfast_plate", row(58, 105, PLATE_Y + 4), two_toppings([bean_plate], BAKED_BEANS, EGG, TOAST), K),
        stoves("chips", "3", "copper_fryer", "FrenchFry1", row(386, 105, STOVE_Y + 4), cooking(copper_fryer, oil_boiling, frying_chips), "PunjabBhaturaFry1", K)
        | served_on("chip_paper", row(386, 105, PLATE_Y + 4), looks_of(chip_paper, ON_CHIPS), K),
        batches("pies", "1", "pie_oven", "PieOven", [749, 402], pie_range, pies_baking, "RangeDoor", [76, -40])
        | portions([[708, 494], [790, 494], [749, 564]], sized(pie_plate, 1.25), sized(pie, 1.15), reach=(78, 66)),
        batches("eclairs", "4", "pastry_oven", "PastryOven", [946, 402], glass_oven, eclairs_baking, "RangeDoor", [76, -40])
        | portions(row(878, 70, 490), eclair_plate, eclair, eclair_chocolate),
    ],
    things=[
        under("beans", checked_cloth, 0, 326, 124, 276),
        under("chips", checked_cloth, 332, 650, 124, 276),
        under("pies", checked_cloth, 656, 836, 124, 276),
        under("eclairs", checked_cloth, 842, 1054, 124, 276),
        *stalls("beans", row(58, 105, 566), (BAKED_BEANS, bean_sack), (EGG, egg_box), (TOAST, toast_rack), k=K),
        *stalls("chips", row(428, 126, 568), (CHIPS, chip_cutter), (RELISH, chutney_jar), k=K),
        *stalls("eclairs", [[946, 568]], (CHOCOLATE, chocolate_bowl), k=K),
        dustbin(),
    ],
    locked=cloths(DUCK_EGG[2], K),
    dishes=[
        dish("0", "Baked Beans", BAKED_BEANS, tall=1.4),
        dish("1", "Market Pie", PIE, tall=1),
        dish("02", "Beans on Toast", BAKED_BEANS, TOAST),
        dish("3", "Chips", CHIPS),
        dish("01", "Beans and Egg", BAKED_BEANS, EGG, tall=1.4),
        dish("4", "Cream Eclair", ECLAIR),
        dish("31", "Chips with Chutney", CHIPS, RELISH),
        dish("41", "Chocolate Eclair", ECLAIR, CHOCOLATE),
        dish("03", "Porter's Breakfast", BAKED_BEANS, EGG, TOAST),
    ],
)
