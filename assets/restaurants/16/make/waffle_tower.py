"""Waffle Tower: a roof terrace of pale terrazzo above the clouds, where only spires and an airship reach. Fried chicken
waits for its waffle, potato churros curl in copper kettles, and a press makes spaghetti of ice cream."""

from art import *
from art.foods.morsels import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *

CHERRY = ("#ff8c84", "#e8383c", "#a41c2c")
SKY = ("#c4ecff", "#64b8f4", "#2c74cc")
WAFFLE = ("#ffeaa8", "#f9c458", "#d98c28", "#84480f")
CRUNCH = ("#e8883c", "#b04c18", "#782c0c", "#481808")
HONEY_BUTTER = ("#fffbc0", "#ffe23c", "#f0b414", "#a8700c")
GRAVY = ("#94542c", "#5c2a10", "#3c1808", "#2c1004")
CHURRO = ("#fff0a8", "#fcc850", "#dc8c24", "#7c400c")
VANILLA = ("#fffef4", "#fff0c0", "#e8c474", "#84541c")
OIL = ("#e89c30", "#c06c14", "#8c400c")

# ---------------------------------------------------------------- The place


@placed
def needle(s):
    s.fill("M-22 0Q-8-70-7-140h14Q8-70 22 0z", s.side("#f4f7ff", "#a8bce4"))
    s.fill("M-4-156L-1-232h2L4-156z", "#e6ecfb")
    s.pen("M0-232v12m0 9v9", CHERRY[1], 3)
    s.fill(E(0, -134, 30, 10) | R(-36, -158, 72, 22, 9) | R(-22, -168, 44, 14, 5), s.side("#ffffff", "#b4c4ec"))
    s.pen("M-31-147h62", "#3c6cbc", 6)
    s.pen("M-24-160h48", CHERRY[1], 3)
    s.fill(R(-3.5, -86, 7, 12, 2), "#ffc83c")


@placed
def spire(s, glass, wide=70, high=150):
    tiers = many([R(-wide / 2, -high, wide, high), R(-wide / 3, -high - 22, wide / 1.5, 24), rr([(-9, -high - 20), (0, -high - 56), (9, -high - 20)], 0.5)])
    s.fill(tiers, s.side(*glass))
    s.fill(stripes(tiers, 13, 5) & stripes(tiers, 15, 9, 90), "#fff", 0.45)
    s.fill(tiers - tiers.move(-wide / 5, 0), "#2c4c9c", 0.2)


@placed
def airship(s):
    s.fill(rr([(46, 0), (88, -30), (80, 0), (88, 30)], 3), CHERRY[1])
    s.fill(R(-26, 24, 46, 16, 6), "#fffaf0")
    dots(s, [(x, 34) for x in (-16, -3, 10)], 2.6, SKY[2])
    body = B((-80, 0), (-44, -27), (20, -26), (76, 0), (20, 26), (-44, 27))
    s.fill(body, s.down(*WAFFLE[:3]))
    s.fill(stripes(body, 15, 3, 45) | stripes(body, 15, 3, -45), WAFFLE[2], 0.6)
    s.fill(body & R(-90, -30, 32, 60), CHERRY[1])


def cloud_bank(s, y, k, top, under, shift):
    s.fill(R(0, y - 4, 1280, 345 - y), under)
    for i, x in enumerate(range(shift, 1400, int(120 * k))):
        cloud(s, x, y + i % 3 * 5, k, top=top, under=under, seed=i + shift)


def backdrop(s):
    sky(s, "#1c5cd0", "#3c94f0", "#9cd8ff", "#e6f4ff", down_to=280)
    sun(s, 330, 124, 22, "#ffffff", "#e0f4ff")
    s.pen("M860 150Q960 136 1040 108", "#fff", 2.4, 0.6)
    for x, k in ((390, 0.42), (470, 0.55), (790, 0.5), (930, 0.6)):
        spire(s, x, 280, k, glass=("#b4d4f7", "#8cb0e8"))
    cloud_bank(s, 276, 0.9, "#f0f7ff", "#c4d8f7", 10)
    needle(s, 620, 322, 0.98)
    for x, k, glass in ((90, 1.1, ("#84c4e8", "#4c84c4")), (216, 0.9, ("#ffd0b4", "#dc9488")),
                        (1080, 0.8, ("#a8ecdc", "#54acb8")), (1190, 1.05, ("#c9bcf4", "#8880d0"))):
        spire(s, x, 330, k, glass=glass)
    cloud_bank(s, 326, 1.2, "#ffffff", "#dce6fb", 60)
    airship(s, 830, 158, 0.85, -4)
    s.pen("M1070 170v76M1102 170v76", "#54648c", 1.2)
    s.fill(R(1080, 226, 11, 20, 4) | E(1085, 220, 5), "#f58220")
    s.fill(R(1064, 242, 44, 10, 2), "#ffd23e")
    birds(s, [(430, 150), (456, 138), (484, 154)], "#fff", 1.1)
    s.fill(R(0, 302, 1280, 30), "#a8e0f7", 0.35)
    s.pen("M0 301H1280" + "".join(f"M{x} 301v30" for x in range(40, 1280, 150)), "#8ca4c8", 4)


def counter(s):
    s.fill(R(0, 44, 1280, 240), s.down("#c4d8f4", "#e6f0fb"))
    for i, colour in enumerate(("#f0948c", "#7ca8e0", "#ffffff", "#f0c060")):
        chips = scatter(R(0, 48, 1280, 230), 55, i, 30)
        s.fill("".join(stamp("M-4-2L2-4L5 1L-1 4Z", x, y, 0.7 + j % 3 * 0.3, j * 50) for j, (x, y) in enumerate(chips)), colour, 0.6)
    s.pen("M560 44V282M894 44V282", BRASS[1], 3)
    for y in (24, 292):
        s.fill(R(0, y, 1280, 20), "#fff")
        s.fill("".join(f"M{x} {y}h10v10h-10zm10 10h10v10h-10z" for x in range(0, 1280, 20)), "#2c3458")
    edges(s, CHERRY, STEEL)


def awning(s):
    s.fill(R(0, 0, 1280, 62), WAFFLE[1])
    s.both("".join(f"M{x} {y}h24v19h-24z" for x in range(4, 1280, 34) for y in (4, 33)), s.down(WAFFLE[2], "#eca840"), WAFFLE[2], 3)
    s.pen("M0 62H1280", OUT, 2.6)
    chance = random.Random(5)
    runs = [R(x, 54, 13, chance.choice((16, 22, 30, 40)), 6.4) for x in range(10, 1280, 47)]
    syrup = many([R(-20, 54, 1320, 11), *runs]).soft(4)
    s.both(syrup, s.down("#f09c2c", "#c45c14"), OUT, 2.2)
    s.pen("M0 58H1280", "#ffe0a0", 2, 0.8)


def card(s):
    card_view(s, backdrop, 560, 10, 0.7)
    card_stall(s, SKY, STEEL, CHERRY)
    valance(s, (WAFFLE[1], CHERRY[1]), 24, 206, 46, 68, 26, 11)
    with s.moved(88, 152, 0.95):
        for paint in (brunch_plate, *stacked(CHICKEN, WAFFLES, BUTTER)):
            paint(s)
    with s.moved(166, 144):
        for paint in (coupe, *stacked(ICE, STRAWBERRIES)):
            paint(s)


# ---------------------------------------------------------------- Chicken and waffles


@placed
def fried_leg(s, raw=False):
    solid(s, many([tube([(8, 0), (31, 0)], 7), E(33, -3.6, 4.6), E(33, 3.6, 4.6)]), PAL["white"], 1.8, gloss=0)
    meat = (lobes(-9, 0, 21, 16, 5, 12, 2) | lobes(9, 0, 12, 8, 4, 7)).soft(1)
    palette = RAW_DOUGH if raw else CRUNCH
    crumbs = "".join("M%sq2-3 5 0" % J(x - 2, y) for x, y in scatter(meat.grow(-4), 11, 3, 7))
    solid(s, meat, palette, 2, lambda: s.pen(crumbs, "#f0b4a8" if raw else "#ffd890", 1.6))


@placed
def waffle(s, palette=WAFFLE):
    top = lobes(0, 0, 42, 20, 11, 10)
    pits = (top.grow(-3.6) - stripes(top, 12, 4.2, 62) - stripes(top, 12, 4.2, -62)).soft(0.5)
    slab(s, top, 7, palette, inner=lambda: s.fill(pits, dim(palette[2], 0.08), None, 0.4), gloss=0)


VAT = rr([(-37, -29), (37, -29), (42, 1), (-42, 1)], 7)


def chrome_fryer(s):
    feet(s, 34, 38)
    body = rr([(-43, -35), (43, -35), (50, 6), (46, 35), (-46, 35), (-50, 6)], 10)
    solid(s, body, STEEL, 2.8, lambda: s.fill(body & R(-60, 10, 120, 17), CHERRY[1]))
    s.pen("M-42 15h24m-24 7h24M18 15h24m-24 7h24", "#fff", 2)
    gauge(s, 0, 19, 10)
    s.both(VAT, s.lin(*OIL), OUT, 2)
    s.pen("M-30-22h24", "#fff", 2.2, 0.7)


def vat_boiling(s):
    bubbles(s, VAT, 18)


def frying_leg(s, raw):
    fried_leg(s, -1, -16, 0.98, -12, raw=raw)


def brunch_plate(s):
    dinner_plate(s, rim=CHERRY[1], pattern="#fff", half=53)


IRON_PLATE = E(0, 2, 42, 17)


def waffle_iron(s):
    feet(s, 32, 38)
    solid(s, E(0, -30, 42, 24), SKY, 2.8)
    s.both(E(0, -29, 35, 18), IRON[1], OUT, 1.4)
    s.fill(stripes(E(0, -29, 33, 16), 10, 3, 45) | stripes(E(0, -29, 33, 16), 10, 3, -45), IRON[0])
    solid(s, R(-14, -61, 28, 10, 4), CHERRY, 2.2)
    solid(s, hull(E(0, 2, 48, 21), E(0, 20, 46, 17)), SKY, 2.8)
    waffle(s, 0, 0, 0.98, palette=IRON)


def iron_baking(s):
    waffle(s, 0, -1, 1, palette=VANILLA)
    steam_puffs(s, [(-42, -16), (42, -20)], 11)


def waffle_sign(s):
    solid(s, R(-24, -11, 48, 22, 8), PAL["white"], 2)
    waffle(s, 0, -1, 0.4)


def cooling_rack(s):
    s.ground(2, 10, 40, 13)
    s.both(E(0, 4, 40, 17), "#f3f7fb", OUT, 2.2)
    s.fill(stripes(E(0, 4, 37, 14), 8, 2), STEEL[2])


def flour_tray(s):
    tray(s, inside=lambda: strewn(s, fried_leg, [(-4, -7), (2, 7)], 0.9, raw=True), palette=SKY)


def plated_butter(s):
    dip(s, -23, 4, 1.1, palette=HONEY_BUTTER, cup=SKY, specks="#fff")
    dollop(s, -23, -5, 0.95, palette=HONEY_BUTTER)


def cream_pot(s, palette, pot):
    bowl(s, inside=lambda: dollop(s, 0, -11, 1.85, palette=palette), palette=pot)


# ---------------------------------------------------------------- Churros


@placed
def churro(s, raw=False):
    palette = RAW_DOUGH if raw else CHURRO
    solid(s, tube([(-31, 3), (0, -2), (31, 2)], 14), palette, 1.8, gloss=0)
    s.pen("M-31 1Q0-9 31 0M-31 5Q0-4 31 4", palette[2], 1.4)


def churro_kettle(s):
    s.ground(3, 39, 42, 6)
    for x in (-32, 0, 32):
        strand(s, [(x * 0.8, 10), (x * 1.1, 37 + (x == 0) * 3)], IRON, 4.4, 1.8)
    solid(s, B((-47, -14, 0), (47, -14, 0), (38, 12), (0, 24), (-38, 12)), COPPER, 2.8)
    dots(s, arc(0, -2, 38, 16, 30, 150, 7), 1.6, BRASS[0])
    s.both(E(0, -14, 48, 21), s.lin(*BRASS), OUT, 2.4)
    piece(s, E(0, -13, 42, 16), OIL)


def kettle_fire(s):
    flames(s, [(x, 38) for x in (-20, -10, 10, 20)], 17, GAS)
    bubbles(s, E(0, -13, 41, 15), 14)


def frying_churros(s, raw):
    for y in (-22, -10):
        churro(s, 0, y, 0.9, -5, raw=raw)


def paper_boat(s):
    s.ground(3, 20, 46, 7)
    s.both(rr([(-43, -17), (43, -17), (50, 8), (-50, 8)], 3), s.down("#d9d2c8", "#fff"), OUT, 2.4)
    front = rr([(-51, 6), (51, 6), (43, 23), (-43, 23)], 3)
    solid(s, front, SKY, 2.4, lambda: s.fill(stripes(front, 16, 8), "#fff"), 0)


def plated_churros(s):
    for x, y, turn in ((-4, -20, -30), (0, 0, -5), (3, -12, -22)):
        churro(s, x, y, 1.1, turn)


@placed
def rocket(s):
    for turn in (-42, 42, 0):
        ribs = [tube([(-wide, y - 5), (0, y, 0), (wide, y - 5)], 4.6) for y, wide in ((-5, 6), (-13, 7))]
        piece(s, many([tube([(0, 6), (0, -18)], 4), E(0, -22, 4.4, 6), *ribs]).turn(turn, (0, 6)), SPINACH, 1.2)


def plated_gravy(s):
    """Poured over the ends, and more in a cup: dark on white is seen from afar."""
    glaze(s, W(-17, -17, 15, 8, rot=-20), [(-9, -13, 9)], GRAVY)
    dip(s, -19, 3, 1.2, palette=GRAVY, specks=GRAVY[1])


def piping_bag(s):
    board(s, 0, 16, deep=15)
    churro(s, 4, 22, 0.95, raw=True)
    solid(s, rr([(14, -2), (20, -8), (32, 10)], 1), STEEL, 1.8)
    solid(s, B((-34, -16), (-16, -34), (20, -8, 0), (14, 1, 0)), SKY, 2.4)
    solid(s, star(-31, -30, 11, 6).soft(1), SKY, 2)


def gravy_boat(s):
    s.ground(3, 32, 32, 6)
    strand(s, [(32, -6), (47, -14), (46, 8), (26, 16)], STEEL, 4.6, 2)
    boat = B((-46, -20, 0), (-14, -10), (36, -12, 0), (32, 10), (2, 23), (-28, 10))
    solid(s, many([boat, R(-6, 18, 16, 10), E(2, 29, 22, 6)]).soft(1), STEEL, 2.8)
    s.both(B((-46, -20, 0), (-4, -23), (36, -12), (0, 0), (-28, -7)), s.lin(*GRAVY[:3]), OUT, 2.4)
    glaze(s, E(-42, -18, 6, 4), [(-45, -16, 16)], GRAVY)
    s.pen("M-18-16q14-4 28 0", "#fff", 2, 0.6)


# ---------------------------------------------------------------- Spaghetti ice


def ice_press(s):
    feet(s, 74, 54)
    strand(s, [(-30, -50), (50, -64), (92, -76)], STEEL, 7, 2.2)
    piece(s, E(94, -76, 11), CHERRY, 2.4)
    solid(s, R(-92, -46, 184, 74, 22), PAL["pink"], 3, lambda: s.pen("M-84-18h44m-44 9h44M40-18h44m-44 9h44", "#fff", 3))
    solid(s, R(-86, 22, 172, 30, 8), STEEL, 2.8)
    for x in (-64, 0, 64):
        s.both(E(x, 36, 17, 9), s.lin(*BRASS), OUT, 2)
        dots(s, arc(x, 36, 9, 4, 0, 300, 6) + [(x, 36)], 1.5, OUT)
    s.both(E(0, -14, 32, 27), s.lin(*SKY), OUT, 2.4)
    with s.moved(0, -10, 0.72):
        coupe(s)
        ice_heap(s)


def pressing(s):
    for x in (-64, 0, 64):
        for dx in (-8, 0, 8):
            strand(s, [(x + dx, 37), (x + dx - 3, 46), (x + dx + 3, 54), (x + dx, 62)], VANILLA, 3.4, 1)


def coupe(s):
    s.ground(2, 26, 22, 5)
    glass = ("#ffffff", "#c4ecff", "#7cb8e8")
    solid(s, many([E(0, 24, 18, 5), R(-4, 10, 8, 14)]), glass, 2, gloss=0)
    solid(s, B((-35, -3, 0), (35, -3, 0), (24, 11), (0, 16), (-24, 11)), glass, 2.2)
    s.both(E(0, -3, 35, 9), "#e6f7ff", OUT, 1.8)


def ice_heap(s):
    s.both(B((-30, -2), (-18, -22), (0, -29), (18, -22), (30, -2), (0, 6)), VANILLA[2], VANILLA[3], 1.6)
    for x, y, r in ((0, -22, 11), (-11, -14, 12), (11, -14, 12), (-17, -4, 11), (17, -4, 11), (0, -5, 13), (0, -5, 6)):
        strand(s, arc(x, y, r, r * 0.65, 120, 420, 7), VANILLA, 3.6, 0.8)


def berry_box(s, fruit, places, k):
    crate(s, inside=lambda: strewn(s, fruit, places, k), palette=PAL["pink"], badge=lambda s, x, y: fruit(s, x, y, 0.65 * k))


# ---------------------------------------------------------------- The kitchen

CHICKEN = Part("fried_chicken", ["Chicken", "mainFryer"], layer("plated_leg", fried_leg, 5, -21, 1.12, -22), 1)
WAFFLES = Part("waffle", ["WaffleMaker", "MainPlates"], layer("plated_waffle", waffle, 0, -4, 1.05))
BUTTER = Side("honey_butter", ["YellowCream"], plated_butter, 2)
PEPPER_CREAM = Side("pepper_cream", ["RedCream"], layer("plated_cream", dollop, 23, 0, 1.05), 3)
CHURROS = Part("potato_churros", ["Churos", "ChuroFryer"], plated_churros)
SAUCE = Side("gravy", ["Sauce"], plated_gravy, 1, layer("gravy_cup", dip, palette=GRAVY, specks=GRAVY[1]))
ROCKET = Side("rocket", ["Arugula"], layer("plated_rocket", rocket, 19, -2, 1.15, 12), 2)
ICE = Part("spaghetti_ice", ["NoodleMaker"], ice_heap)
STRAWBERRIES = Part("strawberries", ["StrawBerryBox"], layer("ice_strawberries", strewn, berry, [(-8, -30), (11, -26)]), 1)
BLUEBERRIES = Part("blueberries", ["BlueBerryBox"],
                   layer("ice_blueberries", strewn, blueberry, [(-15, -13), (-22, -4), (20, -5), (-8, -2), (6, -1)], 1.1), 2)

BRUNCHES = {
    "ChickenOnPlate": [Part("fried_chicken", [], layer("lone_leg", fried_leg, 0, -7, 1, -10))], "RawItemOnPlate": [CHICKEN, WAFFLES],
    "ToppingOne": [CHICKEN, WAFFLES, PEPPER_CREAM], "ToppingTwo": [CHICKEN, WAFFLES, BUTTER],
    "ToppingOneFinal or ToppingTwoFinal": [CHICKEN, WAFFLES, PEPPER_CREAM, BUTTER],
}
ICES = {
    "ItemInPlate": [ICE], "ToppingOne": [ICE, BLUEBERRIES], "ToppingTwo": [ICE, STRAWBERRIES],
    "ToppingOneFinal or ToppingTwoFinal": [ICE, BLUEBERRIES, STRAWBERRIES],
}

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=16,
    name="Waffle Tower",
    stations=[
        stoves("chicken", "0", "chrome_fryer", "mainFryer", row(186, 116, 402),
               cooking(chrome_fryer, vat_boiling, frying_leg), "PunjabBhaturaFry1")
        | served_on("brunch_plate", row(186, 116, 492), looks_of(brunch_plate, BRUNCHES)),
        batches("waffles", "4", "waffle_iron", "WaffleMaker", [64, 414], waffle_iron, iron_baking, "WaffleHiss", [44, -40],
                holds=True, reach=[100, 84], plates=plates([[64, y] for y in (494, 541, 588)], (88, 46), name="MainPlates"),
                plate_looks=dict(Idle=[cooling_rack], ItemInPlate=[cooling_rack, layer("waiting_waffle", waffle, 0, -3, 0.88)])),
        stoves("churros", "2", "churro_kettle", "ChuroFryer", row(546, 108, 402),
               cooking(churro_kettle, kettle_fire, frying_churros), "GujaratJalebi")
        | served_on("churro_boat", row(546, 108, 488), two_toppings([paper_boat], CHURROS, SAUCE, ROCKET)),
        batches("ice", "3", "ice_press", "NoodleMaker", [950, 394], ice_press, pressing, "IcePress", [-86, -44],
                reach=[186, 104], plates=plates(row(874, 76, 488), (74, 66)), plate_looks=looks_of(coupe, ICES)),
    ],
    things=[
        *stalls("chicken", row(186, 116, 566), (CHICKEN, flour_tray), (BUTTER, layer("butter_pot", cream_pot, HONEY_BUTTER, SKY)),
                (PEPPER_CREAM, layer("pepper_pot", cream_pot, CHILLI_SAUCE, PAL["white"]))),
        *stalls("churros", row(546, 108, 566), (CHURROS, piping_bag), (SAUCE, gravy_boat),
                (ROCKET, layer("rocket_bowl", lambda s: bowl(s, inside=lambda: strewn(s, rocket, [(-15, -12), (15, -12), (0, -14), (-12, 0), (12, 0)], 1.05), palette=SKY)))),
        *stalls("ice", row(880, 104, 566, 2), (STRAWBERRIES, layer("strawberry_box", berry_box, berry, HEAP, 1)),
                (BLUEBERRIES, layer("blueberry_box", berry_box, blueberry, scatter(E(0, -10, 30, 13), 15, 2, 8), 1.3))),
        dict(name="waffle", station="waffles", look=[waffle_sign], at=[64, 363], reach=[48, 32]),
        dustbin(),
    ],
    locked=cloths(SKY[2], 0.95),
    dishes=[
        dish("2", "Potato Churros", CHURROS),
        dish("3", "Spaghetti Ice", ICE, tall=1.1),
        dish("0", "Chicken and Waffle", CHICKEN, WAFFLES),
        dish("31", "Spaghetti Ice with Strawberries", ICE, STRAWBERRIES, tall=1),
        dish("22", "Churros with Gravy", CHURROS, SAUCE),
        dish("01", "Honey Butter Chicken Waffle", CHICKEN, WAFFLES, BUTTER),
        dish("21", "Churros with Rocket", CHURROS, ROCKET),
        dish("32", "Spaghetti Ice with Blueberries", ICE, BLUEBERRIES, tall=1.1),
        dish("02", "Hot Chicken Waffle", CHICKEN, WAFFLES, PEPPER_CREAM),
        dish("23", "Loaded Churros", CHURROS, SAUCE, ROCKET),
        dish("33", "Cloud Nine", ICE, STRAWBERRIES, BLUEBERRIES, tall=1),
        dish("03", "Top Floor Waffle", CHICKEN, WAFFLES, BUTTER, PEPPER_CREAM),
    ],
)
