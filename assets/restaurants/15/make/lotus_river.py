"""Lotus River: a tea house of red lacquer among lotus flowers, with steep peaks in the haze and a dragon boat going by.
Soup simmers in clay pots, meatballs in bronze cauldrons, and there are sago and three sweets."""

from art import *
from art.foods.greens import *
from art.foods.morsels import *
from art.foods.rice import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under
from art.ware.pans import *

LACQUER = ("#e85c4c", "#b82c2c", "#781420")
JADE = ("#c9f7c0", "#64c47c", "#2c8454", "#1c5434")
PETAL = ("#fff0f4", "#ffa8c8", "#ec649c", "#a83468")
COBALT = "#3460bc"
BROTH = ("#f8c060", "#dc8c2c", "#b05c18", "#74380c")
ROOT = ("#fffaf0", "#fce4cc", "#e8b898", "#84482c")
MEATBALL = ("#e0a060", "#a85c2c", "#6e3414", "#48200c")
MINCE = ("#ffc8c0", "#f08c90", "#c95c6c", "#8f3444")
TARO = ("#ecd8ff", "#bc94ec", "#8458c4", "#54308c")
MOON = ("#fff3a0", "#ffcc38", "#e8941c", "#94540c")
COCOA = ("#a8683c", "#6e3a1c", "#48220f", "#2f1408")

# ---------------------------------------------------------------- The place


def peaks(s, places, top, foot):
    for x, high, half in places:
        peak = B((x - half * 1.5, 262, 0), (x - half * 0.8, 262 - high * 0.5), (x - half * 0.4, 262 - high * 0.94),
                 (x + half * 0.3, 262 - high), (x + half * 0.8, 262 - high * 0.45), (x + half * 1.6, 262, 0))
        s.fill(peak, s.down(top, foot))
        s.fill(peak - peak.move(7, 9), "#fff", 0.22)


@placed
def lotus(s, w=0):
    for turn in (-72, 72, -38, 38, 0):
        petal = B((0, 0, 0), (-10, -15), (0, -34, 0), (10, -15)).turn(turn, (0, 0))
        s.both(petal, s.down(*PETAL[2::-1]), PETAL[3] if w else PETAL[2], w or 0.8)


@placed
def dragon_boat(s):
    for i, x in enumerate(range(-66, 76, 23)):
        s.pen(f"M{x} -12v-10", ("#fff6e0", "#ffd23e")[i % 2], 11)
        dots(s, [(x, -33)], 5.4, "#e8ac84")
        s.fill(f"M{x - 9} -35l9-8l9 8z", "#c9943c")
    s.fill(stroke_shape([(-112, -44), (-106, -14), (-70, -5), (70, -5), (108, -14), (124, -46)], 14, 17, 3), "#d83c34")
    s.pen("M-90-8" + "q6 9 12 0" * 15, "#ffd860", 2)
    s.pen("".join(f"M{x - 6} -20l16 30" for x in range(-66, 76, 23)), "#74482c", 2.4)
    s.fill(star(-106, -48, 18, 10, 8), "#ffc83c")
    s.fill(rr([(-104, -58), (-120, -58), (-140, -52), (-124, -46), (-136, -38), (-104, -38)], 1.5), "#2ca47c")
    dots(s, [(-117, -52)], 2.6, "#fff")


def cranes(s, *places):
    for x, y in places:
        s.pen(f"M{x - 20} {y}h44", "#54485c", 1.6)
        s.fill(f"M{x - 8} {y}q6-16 22-20q-6 12-4 20q2 8 8 14q-18-2-26-14z", "#fff")
        dots(s, [(x - 20, y - 1)], 2, "#e8403c")


def backdrop(s):
    sky(s, "#f7c4cc", "#ffe6d4", "#fff8e4", down_to=262)
    sun(s, 760, 142, 28, "#ff8870", "#ffc4a8")
    peaks(s, [(90, 150, 50), (330, 140, 44), (520, 120, 40), (640, 150, 38), (860, 130, 46), (1020, 160, 44)], "#b4c4d4", "#fbecdc")
    peaks(s, [(200, 170, 52), (430, 104, 42), (570, 70, 34), (930, 96, 40), (1230, 176, 56)], "#6ca8a4", "#d4e8d0")
    water(s, 258, "#d4f0dc", "#78c8b8", "#4ca8a8")
    s.fill(E(1110, 272, 130, 18), "#74b47c")
    pagoda(s, 1110, 266, 0.9, wall="#cf5444", roof="#f0b43c")
    dragon_boat(s, 650, 300)
    for i, (x, y) in enumerate(scatter(R(0, 290, 440, 40), 13, 2, 30) + scatter(R(860, 296, 420, 34), 12, 3, 30)):
        s.fill(E(x, y, 28, 8) - rr([(x, y), (x + 30, y + 2), (x + 20, y + 10)], 0.1), ("#4ca464", "#74c470")[i % 2])
    for x, y, k in ((196, 262, 1.3), (262, 292, 1), (380, 308, 0.7), (920, 312, 0.7), (1020, 292, 1), (1190, 286, 1.2)):
        s.pen(f"M{x} {y}q5 20 0 {326 - y}", "#3c8c54", 3.4)
        lotus(s, x, y, k)
    cranes(s, (470, 140), (516, 122))


def fret(s, y):
    s.fill(R(0, y, 1280, 20), "#2c1418")
    s.pen("".join(f"M{x} {y + 16}v-12h16v8h-8v-3m-8 7h24" for x in range(0, 1280, 24)), "#f0c050", 1.8)


def counter(s):
    s.fill(R(0, 44, 1280, 240), s.down("#841c24", "#b83834"))
    curls = "".join("M%sq-14 0-10-10q5-7 12-2q4-12 17-6q8 5 2 11q14-2 16 7z" % J(*p) for p in scatter(R(0, 66, 1280, 210), 36, 3, 70))
    s.pen(curls, "#d8903c", 1.6, 0.35)
    fret(s, 24)
    fret(s, 292)
    edges(s, JADE)


def silk_cloth(s, silk):
    s.both(silk, s.down("#f0c888", "#fce4b4"), "#f0c050", 3)
    s.line(silk.grow(-5), LACQUER[1], 1.4, 0.6)


def awning(s):
    for x in range(80, 1280, 160):
        s.pen(f"M{x} 56v16", OUT, 2)
        s.both(f"M{x - 3} 78h6l3 18h-12z", LACQUER[0], OUT, 1.4)
        s.both(E(x, 73, 7), JADE[1], OUT, 1.6)
    for x in range(0, 1300, 40):
        s.both(f"M{x} 0v50q8 12 20 15q12-3 20-15V0z", s.down("#c4841c", "#f7c848"), OUT, 2)
    for x in range(0, 1300, 40):
        s.both(R(x - 8, -8, 16, 58, 6), s.side(*BRASS), OUT, 2)
        s.both(E(x, 48, 10), s.rad(*JADE[:3]), OUT, 2)


def card(s):
    card_view(s, backdrop, 484, 10, 0.7)
    card_stall(s, LACQUER, LACQUER, JADE)
    tiled_roof(s, 115, 76, 98, 34, "#f0b43c")
    lotus(s, 115, 208, 0.85, w=1.4)
    with s.moved(82, 142, 0.95):
        for paint in (soup_bowl, *stacked(SOUP, CARROTS, GREENS)):
            paint(s)
    with s.moved(160, 146):
        sago(s)


# ---------------------------------------------------------------- Soup


@placed
def root_slice(s):
    cut = lobes(0, 0, 14, 11.5, 4.6, 8)
    s.both(cut | cut.move(0, 2.4), s.lin(*ROOT[:3]), ROOT[3], 1.4)
    dots(s, arc(0, 0, 7.6, 6, 0, 309, 7) + [(0, 0)], 2.1, "#b46c48")


def clay_stove(s):
    brazier(s, 0, 2, 0.92, palette=PAL["grey"], band=COBALT)


def clay_fire(s):
    flames(s, [(-6, 35), (6, 35), (0, 36)], 17)


def clay_pot(s):
    strand(s, [(36, -8), (50, -20)], CLAY, 8, 2)
    bowl(s, 0, -16, palette=CLAY, belly=1.08, shadow=False, half=40)


def pot_lid(s):
    solid(s, B((-39, -21), (-24, -36), (0, -40), (24, -36), (39, -21), (0, -9)), PAL["cream"], 2.4, lambda: s.pen(arc(0, -25, 29, 9), CLAY[1], 2.4))
    solid(s, E(0, -40, 8, 6), CLAY, 2)


def simmering_soup(s, raw):
    filling(s, BROTH, 35, -20)
    strewn(s, root_slice, [(-14, -24), (13, -23)], 1.05)


def soup_bowl(s, shadow=True):
    if shadow:
        s.ground(3, 25, 36, 7)
    wall = B((-42, -8, 0), (42, -8, 0), (34, 16), (0, 29), (-34, 16))
    solid(s, wall, ("#ffffff", "#eef4fb", "#b8c8e0"), 2.6, lambda: dots(s, arc(0, 5, 34, 16, 35, 145, 6), 2.8, COBALT))
    s.both(E(0, -8, 42, 20), COBALT, OUT, 2.4)
    s.fill(E(0, -8, 38, 17), s.down("#c4d0e4", "#fff"))


def served_soup(s):
    soup_bowl(s, shadow=False)  # an order shows it in its bowl
    piece(s, E(0, -8, 37, 16), BROTH)
    strewn(s, root_slice, [(-13, -15), (14, -14), (2, -4)], 1.05)


def served_carrots(s):
    strewn(s, carrot_flower, [(-14, -26), (-27, -12), (-11, -7)], 1.35)


def root_basket(s):
    def roots():
        for x, y in ((-20, -14), (2, -20), (22, -18)):
            solid(s, E(x, y, 15, 11, -15), ROOT, 1.8)
        strewn(s, root_slice, [(-12, -4), (14, -5)], 1.15)

    basket(s, inside=roots)


def porcelain(s, paint, places, k=1):
    bowl(s, inside=lambda: strewn(s, paint, places, k), palette=("#ffffff", "#eef4fb", "#b8c8e0"), band=COBALT)


# ---------------------------------------------------------------- Meatballs

BRONZE = ("#a8e0c4", "#4ca08c", "#2c6460")


def cauldron(s):
    s.ground(3, 39, 42, 6)
    for x in (-28, 28):
        solid(s, stroke_shape([(x, 10), (x * 1.15, 24), (x * 1.1, 37)], 13, 8, 8), BRASS, 2.2)
        s.line(R(x * 1.2 - 6, -42, 12, 22, 3), OUT, 7)
        s.line(R(x * 1.2 - 6, -42, 12, 22, 3), BRASS[1], 3)
    belly = B((-45, -16, 0), (45, -16, 0), (42, 10), (0, 26), (-42, 10))
    solid(s, belly, BRONZE, 2.8, lambda: s.pen("".join("M%sv-7h8v4h-4" % J(*p) for p in arc(-4, 2, 38, 13, 30, 150, 6)), BRASS[0], 1.6))
    s.both(E(0, -16, 46, 17), s.lin(*BRASS), OUT, 2.4)
    piece(s, E(0, -15, 40, 13), ("#ffe27a", "#f0a82e", "#c46c10"))


def cauldron_fire(s):
    flames(s, [(x, 38) for x in (-16, -6, 6, 16)], 20)


def frying_meatballs(s, raw):
    bubbles(s, E(0, -15, 38, 12), 8)
    strewn(s, fried_ball, [(0, -24), (-20, -17), (20, -17)], palette=MINCE if raw else MEATBALL)


def meatball_plate(s):
    dinner_plate(s, rim=JADE[1], half=48)


def plated_meatballs(s):
    strewn(s, fried_ball, [(-14, -4), (14, -4), (0, -21)], 1.3, palette=MEATBALL)


def plated_sauce(s):
    glaze(s, E(0, -29, 14, 8), [(-7, -24, 9), (6, -24, 12)], CHILLI_SAUCE)
    for x in (-16, 17):
        glaze(s, E(x, -11, 11, 6), [(x, -7, 8)], CHILLI_SAUCE)


def plated_leaves(s):
    for x, turn in ((-23, -35), (23, 35)):
        round_leaf(s, x, 2, 1, turn, palette=PAL["green"])
    round_leaf(s, 0, 9, 0.8, 80, palette=PAL["green"])


def mince_tray(s):
    tray(s, inside=lambda: strewn(s, fried_ball, [(-24, -6), (0, -8), (24, -6), (-13, 8), (13, 8)], palette=MINCE), palette=BRASS)


def leaf_basket(s):
    basket(s, inside=lambda: strewn(s, leaf_fan, [(-14, -16), (14, -16), (0, -6)], palette=PAL["green"]))


def sauce_pan(s):
    brazier(s, 0, 6, 0.8, palette=IRON)
    pot(s, 0, -20, palette=COPPER, half=35, high=24)
    label(s, 0, 5, lambda s, x, y: tomato_slice(s, x, y, 8, 0.85), 10)


def sauce_cooking(s):
    flames(s, [(-5, 35), (5, 35)], 14)
    filling(s, CHILLI_SAUCE, 30, -19)
    bubbles(s, E(0, -19, 28, 9), 6, "#ffb08c", CHILLI_SAUCE[2])


def sauce_cup(s):
    dip(s, 0, 0, 1.6, palette=("#e6e0d8", "#f7f4ee", "#ffffff", "#b4a898"), specks="#f7f4ee")


# ---------------------------------------------------------------- Sweets and sago


@placed
def mooncake(s):
    top = lobes(0, -5, 18, 12, 4.4, 12)
    slab(s, top, 11, MOON, w=1.8, inner=lambda: (s.line(E(0, -5, 11, 7), MOON[2], 1.4), s.fill(star(0, -5, 7, 3, 6).size(1, 0.7), MOON[2])))


@placed
def jade_dumpling(s):
    solid(s, B((0, -15), (13, -9), (16, 5), (8, 12), (-8, 12), (-16, 5), (-13, -9)), JADE, 1.8, gloss=0.9)
    s.both(many([E(x, y, 3.4, 2.8) for x, y in arc(1, -6, 4.6, 3.6, -90, 198, 5)]), PETAL[1], PETAL[3], 0.8)
    dots(s, [(1, -6)], 1.8, MOON[1])


@placed
def chocolate_roll(s):
    solid(s, hull(E(-5, 2, 12, 13), E(9, -5, 11, 12)), COCOA, 1.8)
    s.both(E(-5, 2, 12, 13), COCOA[0], COCOA[3], 1.4)
    s.pen([(-5 + i * 0.8 * math.cos(i * 0.9), 2 + i * 0.85 * math.sin(i * 0.9)) for i in range(12)], "#fff0d8", 2.4)


def petal_plate(s):
    s.ground(3, 8, 40, 18)
    slab(s, lobes(0, 0, 41, 21, 9, 10), 3, PETAL[:3], w=2.2, inner=lambda: s.fill(E(0, 0, 28, 13), "#fff", 0.8))


def sweet_box(s, sweet):
    tray(s, inside=lambda: strewn(s, sweet, [(0, -12), (-17, 4), (17, 4)], 0.95), palette=IRON, half=41)


def sago_urn(s):
    feet(s, 30, 42, BRASS)
    body = B((-30, -34), (30, -34), (52, -4), (38, 34), (0, 40), (-38, 34), (-52, -4))
    solid(s, stroke_shape([(44, 10), (60, 8), (63, 20)], 10, 8, 7), BRASS, 2.2)
    solid(s, body, TARO[:3], 3)
    lotus(s, 0, 24, 0.95, w=1.2)
    solid(s, many([B((-38, -32), (0, -52), (38, -32), (0, -24)), E(0, -55, 7)]), BRASS, 2.6)


def urn_steaming(s):
    steam_puffs(s, [(-40, -46), (40, -50), (22, -68)], 12)
    s.pen("M63 26v14", TARO[1], 5)


def sago_cup(s):
    bowl(s, 0, 0, 0.7, inside=lambda: s.fill(E(0, -4, 37, 12), s.down("#d4d0dc", "#fff")), palette=PAL["white"], band=TARO[2])


def sago(s):
    def pudding():
        filling(s, TARO)
        dots(s, scatter(E(0, -4, 32, 9), 18, 2, 6), 2.6, "#fff", 0.9)
        for x, y in ((-10, -12), (10, -14), (0, -22)):
            solid(s, R(x - 9, y - 8, 18, 16, 4).turn(x * 2), TARO, 1.8)

    bowl(s, 0, 0, 0.7, inside=pudding, palette=PAL["white"], band=TARO[2], shadow=False)


# ---------------------------------------------------------------- The kitchen

SOUP = Part("lotus_root_soup", ["SoupStorage", "RootSoupMaker"], served_soup)
CARROTS = Topping("carrots", ["Carrot"], served_carrots, 2)
EGGS = Topping("boiled_eggs", ["EggsStall"], layer("served_eggs", strewn, half_egg, [(-14, -23), (-22, -6)], 1.45), 2)
GREENS = Part("spinach", ["SpinachStall"], layer("served_spinach", leaf_fan, 19, -19, 1.1, 20), 1)
BALLS = Part("meatballs", ["MeetBallStorage", "MeatBallFry1"], plated_meatballs)
SAUCE = Topping("sweet_tomato_sauce", ["CetchUpFryer", "CetchUpPlate"], plated_sauce, 1)
SALAD = Side("salad_leaves", ["LeafStall"], plated_leaves, 2)
YELLOW = Part("mooncake", ["YellowSweetStall"], layer("plated_mooncake", mooncake, 0, -24, 1.1))
GREEN_SWEET = Part("jade_dumpling", ["GreenSweet"], layer("plated_jade", jade_dumpling, -15, -3, 1.12), 1)
CHOCOLATE = Part("chocolate_roll", ["ChocolateSweetStall"], layer("plated_roll", chocolate_roll, 16, 2, 1.12, -15), 2)
SAGO = Part("taro_sago", ["PatatoSagoMaking"], sago)

SOUPS = {
    "RawItemOnPlate": [SOUP], "ToppingOne": [SOUP, EGGS], "ToppingTwo": [SOUP, CARROTS], "ToppingThree": [SOUP, GREENS],
    "ToppingFour or ToppingTwoFinal": [SOUP, CARROTS, GREENS], "ToppingFive or ToppingOneFinal": [SOUP, EGGS, GREENS],
}
MEATBALLS = {"RawItemOnPlate": [BALLS], "ToppingOne": [BALLS, SAUCE], "ToppingTwo": [BALLS, SAUCE, SALAD]}
SWEETS = {
    "YellowToppingOne": [YELLOW], "GreenToppingOne": [GREEN_SWEET], "ChocolateToppingOne": [CHOCOLATE],
    "YellowToppingTwo or GreenToppingTwo": [YELLOW, GREEN_SWEET],
    "YellowToppingThree or ChocolateToppingTwo": [YELLOW, CHOCOLATE],
    "GreenToppingThree or ChocolateToppingThree": [GREEN_SWEET, CHOCOLATE],
    "YellowToppingFour or GreenToppingFour or ChocolateToppingFour": [YELLOW, GREEN_SWEET, CHOCOLATE],
}
SOUP_STALLS = sized([root_basket, layer("carrot_bowl", porcelain, carrot_flower, HEAP, 1.2),
                      layer("egg_bowl", porcelain, half_egg, HEAP, 1.2), layer("spinach_bowl", porcelain, leaf_fan, [(-13, -16), (13, -16), (0, -5)])], 0.88)

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=15,
    name="Lotus River",
    tune=12,
    stations=[
        stoves("soup", "0", "clay_pot", "RootSoupMaker", row(62, 108, 402),
               cooking(clay_stove, clay_fire, simmering_soup, pan=clay_pot, lid=pot_lid, embers=(0, -20)), "ClayPotSimmer", reach=[100, 88])
        | served_on("soup_bowl", row(62, 108, 490), looks_of(soup_bowl, SOUPS)),
        stoves("meatballs", "2", "bronze_cauldron", "MeatBallFry1", row(398, 104, 402),
               cooking(cauldron, cauldron_fire, frying_meatballs, embers=(0, -18)), "PunjabBhaturaFry1", reach=[102, 88])
        | served_on("meatball_plate", row(398, 104, 490), looks_of(meatball_plate, MEATBALLS), reach=(100, 70)),
        batches("sauce", "4", "sauce_pan", "CetchUpFryer", [708, 402], sauce_pan, sauce_cooking, "MumbaiHalwaBoil1", [34, -42],
                holds=True, reach=[92, 84], plates=plates([[708, 492], [708, 564]], (76, 66), name="CetchUpPlate"),
                plate_looks=dict(Idle=[sauce_cup], ItemInPlate=[layer("sauce_cup_full", dip, 0, 0, 1.6)])),
        batches("sago", "1", "sago_urn", "PatatoSagoMaking", [826, 398], sago_urn, urn_steaming, "SagoBubbles", [50, -50],
                reach=[112, 96], plates=plates(row(936, 74, 408), (70, 70)), plate_looks=dict(Idle=[sago_cup], ItemInPlate=[sago])),
        bare_plates("sweets", "petal_plate", row(816, 90, 492), looks_of(petal_plate, SWEETS), reach=(86, 68),
                    plate_cover=[layer("locked_petals", plate_cover, 0, 0, 0.8, colour=JADE[2])]),
    ],
    things=[
        under("soup", silk_cloth, 4, 336, 122, 276),
        under("meatballs", silk_cloth, 344, 758, 122, 276),
        under("sago", silk_cloth, 766, 1132, 122, 276),
        *stalls("soup", row(47, 82, 566, 4), *zip((SOUP, CARROTS, EGGS, GREENS), SOUP_STALLS), reach=(80, 74)),
        *stalls("meatballs", row(440, 124, 566, 2), (BALLS, mince_tray), (SALAD, leaf_basket)),
        *stalls("sweets", row(816, 90, 566), (YELLOW, layer("mooncake_box", sweet_box, mooncake)),
                (GREEN_SWEET, layer("jade_box", sweet_box, jade_dumpling)), (CHOCOLATE, layer("roll_box", sweet_box, chocolate_roll)), reach=(88, 74)),
        dustbin(),
    ],
    locked=cloths(JADE[2], 0.92),
    dishes=[
        dish("0", "Lotus Root Soup", SOUP),
        dish("1", "Taro Sago", SAGO, tall=1),
        dish("01", "Soup with Carrot Flowers", SOUP, CARROTS),
        dish("31", "Mooncake", YELLOW, tall=1),
        dish("2", "Meatballs", BALLS, tall=1),
        dish("32", "Jade Dumpling", GREEN_SWEET, tall=1),
        dish("21", "Meatballs in Sweet Sauce", BALLS, SAUCE, tall=1),
        dish("35", "Moon and Jade", YELLOW, GREEN_SWEET, tall=1),
        dish("03", "Garden Soup", SOUP, CARROTS, GREENS),
        dish("3", "Chocolate Roll", CHOCOLATE, tall=1),
        dish("22", "Lion's Head Meatballs", BALLS, SAUCE, SALAD, tall=1),
        dish("33", "Moon and Chocolate", YELLOW, CHOCOLATE, tall=1),
        dish("04", "Boatman's Soup", SOUP, EGGS, GREENS),
        dish("34", "Jade and Chocolate", GREEN_SWEET, CHOCOLATE, tall=1),
        dish("36", "Three Treasures", YELLOW, GREEN_SWEET, CHOCOLATE, tall=1),
    ],
)
