"""Pistachio Souk: a stall under the arches of a covered market, where the sun falls in beams. Kofta bakes in tiled ovens,
chicken stews in tagines and gets its herbs halfway, and kataifi is rolled with pistachios before it is baked."""

from art import *
from art.foods.greens import *
from art.foods.larder import *
from art.foods.meat import *
from art.kitchen import *
from art.orders import *
from art.platings import *
from art.scenery import *
from art.ware.pans import *

PISTACHIO = ("#dcf49c", "#9ccc4c", "#64982c", "#3c5c18")
COBALT = ("#78a4f4", "#3458c8", "#1e3088")
POMEGRANATE = ("#f8708c", "#c82450", "#881438")
SAFFRON = ("#ffe070", "#ffac20", "#d87410")
DATE = ("#b86c48", "#702c1c", "#481410", "#2c0c08")
WHITE_CHEESE = ("#fffef2", "#fff3c8", "#e6cc8c", "#8c6c34")
SAND = "#f0b890"

# ---------------------------------------------------------------- The place


def horseshoe(x, y, r, foot=345):
    return (E(x, y, r) | rr([(x - r * 0.6, y - r * 0.78), (x, y - r * 1.2), (x + r * 0.6, y - r * 0.78)], 1) | R(x - r * 0.82, y, r * 1.64, foot - y))


@placed
def rug(s, field, border):
    s.both(R(-30, 0, 60, 100), field, border, 8)
    for y in (26, 50, 74):
        s.both(star(0, y, 15, 10, 4), border, "#fff0d8", 1.6)
    s.pen("".join(f"M{x} 104v7" for x in range(-32, 34, 5)), "#fff0d8", 1.6)


@placed
def lantern(s, glass, w=2.2):
    glow(s, 0, 24, 38, glass[0], 0.7)
    s.pen("M0-60V0", BRASS[2], 2)
    body = rr([(-8, 10), (8, 10), (15, 25), (7, 42), (-7, 42), (-15, 25)], 1.5)
    solid(s, body, glass[:3], w, lambda: s.pen("M-3 10l-3 15l3 17M3 10l3 15l-3 17M-15 25h30", BRASS[0], 1.4))
    solid(s, B((0, -4, 0), (7, 4), (10, 11, 0), (-10, 11, 0), (-7, 4)), BRASS, w, gloss=0)


def backdrop(s):
    sky(s, "#54b8e4", "#d0f4f0")
    s.fill(R(668, 160, 26, 170) | R(662, 184, 38, 7) | R(674, 140, 14, 22, 5) | E(612, 262, 36, 40) | R(560, 262, 160, 80), "#f8dcc0")
    s.fill(E(612, 262, 36, 40) & R(500, 200, 200, 62), "#68c4b4")
    for r, y, colour in ((62, 212, "#e8a884"), (84, 206, "#c88068")):
        s.fill(R(480, 40, 320, 305) - horseshoe(640, y, r), colour)
    bays = [(x, horseshoe(x, 204, 88 if x != 640 else 104)) for x in (-24, 196, 410, 640, 870, 1084, 1304)]
    for x, bay in bays:
        if x != 640:
            s.fill(bay, s.rad("#b8604c", "#5c2840", a=(0.5, 0.7, 0.7)))
    s.fill(R(0, 0, 1280, 345) - many([bay for _, bay in bays]), s.down("#d88868", SAND, "#e0a078"), err=0.6)
    for x, bay in bays:
        s.line(bay.grow(7), "#fff0d8", 12, err=0.6)
        s.add(f'<path d="{bay.grow(7).path(0.6)}" fill="none" stroke="#3c9c94" stroke-width="12" stroke-dasharray="14 14" stroke-linecap="butt"/>')
    for x, y, field, border in ((162, 170, "#c8304c", "#f0b040"), (228, 190, "#3454a8", "#f0d8a8"), (1052, 184, "#e88c28", "#8c2444"), (1118, 166, "#2c948c", "#f0d8a8")):
        rug(s, x, y, field=field, border=border)
    for x, y, colour in ((372, 282, "#e84c2c"), (410, 274, "#ffc028"), (448, 282, "#84b03c"), (390, 306, "#b0602c"), (432, 306, "#f48420")):
        cone = B((x - 19, y, 0), (x, y - 46, 0), (x + 19, y, 0)).soft(2)
        s.fill(cone, s.side(lit(colour), colour, dim(colour)))
        s.fill(R(x - 20, y - 2, 40, 44, 5), s.side("#f0d8a8", "#c09c68"))
    for x, y, glass in ((410, 150, SAFFRON), (830, 186, POMEGRANATE), (870, 160, SAFFRON), (910, 192, PISTACHIO), (868, 226, COBALT)):
        lantern(s, x, y, 0.85, glass=glass, w=0)
    for x, colour in ((830, "#4870c8"), (870, "#e8a850"), (910, "#48b0a0")):
        s.fill(E(x, 312, 17, 20) | R(x - 7, 284, 14, 16, 3), s.side(lit(colour), dim(colour)))
    for x in (240, 520, 900):
        s.fill(f"M{x} 40h46l150 300h-96z", s.down("#fff8d8", "#fff8d8", op=(0.42, 0.05)))


def zellige(s, top):
    s.fill(R(0, top, 1280, 20), "#fff4dc")
    for colour, shift in ((COBALT[1], 0), (POMEGRANATE[1], 22)):
        s.fill("".join(f"M{x + shift} {top + 1}l3 3h4v4l3 2l-3 2v4h-4l-3 3l-3-3h-4v-4l-3-2l3-2v-4h4z" for x in range(0, 1280, 44)), colour)


def counter(s):
    s.fill(R(0, 44, 1280, 240), s.down("#94bc6c", "#c0dc94"))
    stars = "l12 12h17v17l12 12l-12 12v17h-17l-12 12l-12-12h-17v-17l-12-12l12-12v-17h17z"
    s.both("".join(f"M{x} {y}{stars}" for x in range(0, 1290, 82) for y in (42, 124, 206)), "#b4d484", "#d8ecb4", 2)
    for x in (460, 936):
        s.pen(f"M{x} 46V282", BRASS[1], 5)
    zellige(s, 24)
    zellige(s, 292)
    edges(s, BRASS)


def drapes(s, left, right, top, step):
    for i, x in enumerate(range(left, right, step)):
        cloth = B((x, top, 0), (x + step, top, 0), (x + step, top + 34, 0), (x + step / 2, top + 34 + step / 5), (x, top + 34, 0))
        palette = (POMEGRANATE, SAFFRON, COBALT)[i % 3]
        folds = "".join(f"M{x} {top + y}q{step / 2:g} {step / 3:.0f} {step} 0" for y in (4, 18))
        solid(s, cloth, palette, 2.6, lambda: s.pen(folds, palette[0], 3, 0.7), 0)


def awning(s):
    for i, x in enumerate(range(160, 1280, 160)):
        lantern(s, x, 50, glass=(PISTACHIO, SAFFRON, POMEGRANATE)[i % 3])
    drapes(s, 0, 1280, -2, 160)


def card(s):
    card_view(s, backdrop, 480, 10, 0.72)
    card_stall(s, PISTACHIO[:3], BRASS, BRASS)
    drapes(s, 25, 205, 24, 60)
    tagine(s, 78, 136, 0.75, lid=True)
    with s.moved(154, 154):
        brass_dish(s)
        kataifi(s, False, -4)


# ---------------------------------------------------------------- Kofta

MOUTH = horseshoe(0, 0, 35, 32)


def tiled_oven(s, palette=COBALT):
    s.ground(3, 40, 52, 6)
    dome = B((-50, 38, 0), (-50, -8), (-30, -38), (0, -54, 0), (30, -38), (50, -8), (50, 38, 0)).soft(2)
    solid(s, dome, palette, 2.8, lambda: dots(s, arc(0, 2, 43, 44, 150, 390, 13), 2.8, "#fff4dc"), 0.3)
    s.both(MOUTH.size(1, 0.9, (0, 32)), s.down("#241412", "#4f2c20"), OUT, 2.2)
    solid(s, R(-52, 30, 104, 11, 4), BRASS, 2.4)


def oven_glow(s):
    s.fill(MOUTH.size(0.96, 0.86, (0, 29)), s.rad("#ffc84a", "#d8481a", "#5a1812", a=(0.5, 0.9, 0.9)))


def kofta(s, raw, y=12, k=0.86):
    with s.moved(0, y, k):
        for down in (-9, 7):
            strand(s, [(-40, down + 6), (42, down - 7)], STEEL, 2.4)
            meat = many([E(x, down - x / 6, 10, 8.6) for x in (-20, -7, 6, 19)]).soft(2)

            def spices():
                if not raw:
                    s.fill(stripes(meat, 13, 3, 15), "#58200c", 0.6)
                flecks(s, scatter(meat.grow(-2), 7, down, 6), 2, HERB[1], 1.6)

            solid(s, meat, RED_MEAT if raw else SEARED, 1.8, spices)


@placed
def cheese_wedge(s):
    def thyme():
        dots(s, [(-3, 0), (7, -3)], 1.9, WHITE_CHEESE[2])
        flecks(s, [(-8, 2), (2, -3), (8, 2), (1, 3)], 3, HERB[1], 1.5)

    slab(s, rr([(-16, 3), (10, -9), (15, 5)], 2), 8, WHITE_CHEESE, w=2, inner=thyme)


@placed
def button_mushroom(s):
    piece(s, R(-4.5, -2, 9, 13, 3.4), CREAM)
    solid(s, B((-12, 2, 0), (-8, -8), (0, -11), (8, -8), (12, 2, 0)).soft(1.5), ("#fff0d8", "#dcb488", "#a87848", "#5c3818"), 1.4)


def plated_mushrooms(s):
    button_mushroom(s, 35, -4, 1.15, 18)
    button_mushroom(s, 23, 3, 1.15, -14)


def three_of(name, paint, x, y, **own):
    return layer(name, lambda s: [paint(s, x + u, y + v, 1, u * 2, **own) for u, v in ((0, -8), (-8, 2), (8, 3))])


# ---------------------------------------------------------------- Chicken


@placed
def tagine(s, lid=False):
    brazier(s, 0, 6, 0.84, palette=CLAY, band=PISTACHIO[2])
    solid(s, hull(E(0, -12, 49, 19), E(0, -2, 40, 15)), POMEGRANATE, 2.6, gloss=0)
    s.both(E(0, -12, 49, 19), s.lin(*CHINA), OUT, 2)
    s.both(E(0, -11, 42, 14.5), s.down(CLAY[2], CLAY[1]), OUT, 1.2)
    if lid:
        cone = B((-44, -12, 0), (-20, -32), (-6, -54, 0), (6, -54, 0), (20, -32), (44, -12, 0), (0, 4)) | E(0, -56, 10, 5)
        solid(s, cone, POMEGRANATE, 2.6, lambda: dots(s, arc(0, -20, 30, 13, 20, 160, 7), 2.6, "#fff4dc"))


def tagine_fire(s):
    flames(s, [(-5, 35), (5, 35)], 13)
    filling(s, (*SAFFRON, "#94480c"), 40, -11)


def chicken(s, raw, herbs=True, y=-17):
    """The herbs lie beside it as a heap of their own: they are a tap of their own."""
    aside = 8 if herbs else 0
    for x, down, turn in ((-6, -5, -22), (4, 4, -10)):
        drumstick(s, x + aside, y + down, 0.8, turn, raw=raw)
    if herbs:
        heap = E(-23, y - 3, 15, 11)
        piece(s, lobes(-23, y - 2, 15, 10, 4, 9), (HERB[1], HERB[2], HERB[2], HERB[3]))
        for i, (x, down) in enumerate(scatter(heap, 13, 2, 6)):
            herb_leaf(s, x, down + 4, 0.66, i * 47 % 90 - 135)


def stewed_chicken(s, raw):
    chicken(s, raw)


def wants_herbs(s):
    s.both(E(0, 0, 15), s.lin(*PAL["green"]), OUT, 2.2)
    s.pen("M-7 0h14M0-7v14", "#fff", 4.4)


@placed
def date(s):
    solid(s, W(0, 0, 11, 6.4, 0.06), DATE, 1.3, lambda: s.pen("M-6 1q6 2 12-1", DATE[3], 1))


def plated_peppers(s):
    for x, y, palette in ((24, -2, RED_PEPPER), (28, 5, HERB), (19, 9, RED_PEPPER)):
        s.pen(arc(x, y, 9.5, 6.5, 0, 315, 8), palette[3], 6.6, closed=True)
        s.pen(arc(x, y, 9.5, 6.5, 0, 315, 8), palette[1], 4, closed=True)


# ---------------------------------------------------------------- Kataifi


@placed
def pistachio(s):
    piece(s, E(0, 0, 7.4, 5), CREAM, 1.1)
    piece(s, E(2, -1, 5, 2.8), PISTACHIO, 0.9)


def kataifi(s, raw, y=14):
    palette = CREAM if raw else GOLDEN
    solid(s, hull(E(0, y - 10, 25, 12), E(0, y, 23, 11)), palette, 1.8)
    for i in range(5):
        s.pen(arc(0, y - 10 + i * 2.6, 23, 10.5, 10 + i % 2 * 25, 170 - i % 3 * 14, 6), (palette[2], palette[0])[i % 2], 1.3)
    s.line(E(0, y - 11, 20, 8.6), palette[2], 1.2)
    for x, v in scatter(E(0, y - 13, 13, 6), 10, 2, 4.5):
        piece(s, E(x, v, 4.8, 3.4, x * 6), PISTACHIO, 1)
    dots(s, [(-3, y - 17), (6, y - 12)], 1.7, "#f4608c")


def brass_dish(s):
    dinner_plate(s, rim=BRASS[1], palette=BRASS, pattern=BRASS[2], half=39)


def kataifi_board(s):
    """A skein of pastry threads."""
    board(s, 0, 8, half=46, deep=22, palette=COBALT)
    for i in range(7):
        strand(s, [(-34 + i % 2 * 4, i * 4 - 8), (-15, i * 3 - 11), (0, i * 2 - 2), (15, i * 3 - 1), (34 - i % 3 * 3, i * 4 - 11)], CREAM, 3.2, 0.9)


def souk_bowl(name, fill, palette):
    return layer(name, lambda s: bowl(s, 0, 2, 0.95, inside=lambda: fill(s), palette=palette, band=BRASS[1]))


# ---------------------------------------------------------------- The kitchen

KOFTA = Part("kofta", ["MeatStorage", "MeatOven"], layer("plated_kofta", kofta, False, -13, 1.1))
OLIVES = Side("olives", ["OleaveStorage"], layer("plated_olives", olives, -29, 5), 1)
MUSHROOMS = Side("mushrooms", ["MushroomStorage"], plated_mushrooms, 1)
CHEESE = Side("white_cheese", ["CheeseStorage"], layer("plated_cheese", lambda s: (cheese_wedge(s, -3, 5, 0.85, flip=True), cheese_wedge(s, 4, 13, 0.95))), 2, above=True)
CHICKEN = Part("chicken", ["ChickenStorage"], layer("plated_chicken", chicken, False, y=-13))
HERBS = Part("herb_salad", ["Salad_Storage", "ChickenFryer1"], lambda s: None)
DATES = Side("dates", ["DatesStorage"], three_of("plated_dates", date, -27, 7), 1)
PEPPERS = Side("peppers", ["CapsicumStorage"], plated_peppers, 1)
POTATOES = Side("potatoes", ["PotatoStorege"], layer("plated_potatoes", roast_potatoes, -1, 11, 0.8), 2, above=True)
NUTS = Part("pistachios", ["PistaStorage"], lambda s: None)
KATAIFI = Part("kataifi", ["KataifiStorage", "KataifOven1"], layer("plated_kataifi", kataifi, False, -2))

STALLS = {
    "kofta": (52, 94, [(KOFTA, layer("kofta_tray", lambda s: tray(s, 0, 2, 0.92, inside=lambda: kofta(s, True, 0, 1), palette=COPPER))),
                       (OLIVES, souk_bowl("olive_bowl", lambda s: heaped(s, olives, 0.85), CHINA)),
                       (MUSHROOMS, souk_bowl("mushroom_bowl", lambda s: [button_mushroom(s, x, y, 1.5, x) for x, y in ((0, -23), (-19, -11), (19, -11))], POMEGRANATE)),
                       (CHEESE, souk_bowl("cheese_bowl", lambda s: [cheese_wedge(s, x, y, 1.35, flip=x > 0) for x, y in ((2, -26), (-16, -13), (17, -12))], COBALT))]),
    "chicken": (440, 93, [(CHICKEN, layer("chicken_tray", lambda s: tray(s, 0, 2, 0.92, inside=lambda: [drumstick(s, x, y, 1.05, -14, raw=True) for x, y in ((-4, -9), (4, 7))], palette=BRASS))),
                          (HERBS, souk_bowl("herb_bowl", lambda s: mounded(s, lambda s, x, y, k, turn: herb_leaf(s, x, y + 4, 0.8, turn - 90), 7), CHINA)),
                          (DATES, souk_bowl("date_bowl", lambda s: mounded(s, date, 9, 26), CANE)),
                          (PEPPERS, souk_bowl("pepper_bowl", lambda s: [pepper(s, x, -13, 0.95, x, palette=c) for x, c in ((-15, HERB), (14, RED_PEPPER))], CANE)),
                          (POTATOES, souk_bowl("potato_bowl", lambda s: heaped(s, roast_potato, 1.25), POMEGRANATE))]),
}
TOPPINGS = dict(topping1=["ExtraItemAdd"], topping2=["Pick3"], topping3=["Pick1"])
stove = layer("tagine", tagine)
stewing = cooking(stove, tagine_fire, stewed_chicken, embers=(0, -18))

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=42,
    name="Pistachio Souk",
    stations=[
        dict(
            name="kofta", kind="manual", raw_code="0", item="kofta_oven", plate_item="kofta_plate",
            sounds=dict(cook=["SoukOven"], plate=["Pick2"], **TOPPINGS),
            slots=slots("MeatOven", row(72, 121, 402)),
            slot_looks=cooking(tiled_oven, oven_glow, kofta, embers=(0, 12)),
            plates=plates(row(72, 121, 490)),
            plate_looks=any_of_three([layer("kofta_plate", dinner_plate, rim=COBALT[1], pattern="#fff", half=55)], KOFTA, OLIVES, MUSHROOMS, CHEESE),
        ),
        dict(
            name="chicken", kind="fryer", item="tagine", plate_item="chicken_plate", sounds=dict(cook=["MumbaiEggFry1"], **TOPPINGS),
            slots=numbered("ChickenFryer", row(490, 136, 402), cover=[layer("closed_tagine", lambda s: (tagine(s, lid=True), lock(s, 0, -20, 0.8)))]),
            slot_looks={"Idle": [stove],
                        "Making1": [stove, tagine_fire, layer("chicken_raw", chicken, True, False)],
                        "Making1Ready": [stove, tagine_fire, layer("chicken_browned", chicken, False, False)],
                        "Making2": [stove, tagine_fire, layer("chicken_lidded", tagine, lid=True)], "Ready": stewing["Ready"], "Burn": stewing["Burn"]},
            inside=[dict(name="PluesIcone", look=[wants_herbs], at=[0, -50], hidden=True)],
            plates=plates(row(490, 136, 490)),
            plate_looks=any_of_three([layer("chicken_plate", dinner_plate, rim=POMEGRANATE[1], pattern="#fff", half=55)], CHICKEN, DATES, PEPPERS, POTATOES),
        ),
        dict(
            name="kataifi", kind="manual", raw_code="1", item="kataifi_oven", plate_item="brass_dish",
            sounds=dict(cook=["GujaratJalebi"], plate=["Pick4"]),
            slots=slots("KataifOven1", [[996, 402]]),
            slot_looks=cooking(layer("kataifi_oven", tiled_oven, SAFFRON), oven_glow, kataifi, embers=(0, 6)),
            plates=plates(row(912, 86, 480), reach=(82, 60)),
            plate_looks=dict(Idle=[brass_dish], RawItemOnPlate=[brass_dish, KATAIFI.layer]),
            plate_cover=[layer("locked_dish", plate_cover, 0, 0, 0.82, colour=COBALT[1])],
        ),
    ],
    things=[
        *(stall(station, part, look, [left + i * step, 564], (90, 74))
          for station, (left, step, stalls) in STALLS.items() for i, (part, look) in enumerate(stalls)),
        stall("kataifi", NUTS, layer("pistachio_sack", lambda s: sack(s, inside=lambda: mounded(s, pistachio, 7, 25))), [908, 564], (82, 74)),
        stall("kataifi", KATAIFI, kataifi_board, [1000, 568], (92, 70))
        | dict(looks=dict(Idle=[kataifi_board], Making=[kataifi_board, layer("rolled_kataifi", kataifi, True, 4)]),
               inside=[dict(name="ProcessObj", look=[layer("rolling_scale", lambda s: s.both(R(-36, -7, 72, 14, 7), IRON[1], OUT, 2.2))],
                            at=[0, -24], hidden=True),
                       dict(name="Processbar", look=[layer("rolling", lambda s: s.fill(R(-33, -4, 66, 8, 4), PISTACHIO[1]))],
                            at=[0, -24], hidden=True, fills="right")]),
        dustbin(),
    ],
    locked=dict(slot=[layer("locked_oven", stove_cover, colour=COBALT[1])], plate=[layer("locked_plate", plate_cover, colour=COBALT[1])]),
    dishes=menu(
        ("0", "Kofta", KOFTA),
        ("01", "Kofta with Olives", KOFTA, OLIVES),
        ("1", "Pistachio Kataifi", NUTS, KATAIFI),
        ("04", "Kofta with White Cheese", KOFTA, CHEESE),
        ("2", "Chicken Tagine", CHICKEN, HERBS),
        ("21", "Tagine with Dates", CHICKEN, HERBS, DATES),
        ("06", "Shepherd's Kofta", KOFTA, OLIVES, CHEESE),
        ("02", "Kofta with Mushrooms", KOFTA, MUSHROOMS),
        ("24", "Tagine with Potatoes", CHICKEN, HERBS, POTATOES),
        ("03", "Cedar Forest Kofta", KOFTA, OLIVES, MUSHROOMS),
        ("26", "Caravan Tagine", CHICKEN, HERBS, DATES, POTATOES),
        ("22", "Tagine with Peppers", CHICKEN, HERBS, PEPPERS),
        ("05", "Mountain Kofta", KOFTA, MUSHROOMS, CHEESE),
        ("23", "Sweet and Hot Tagine", CHICKEN, HERBS, DATES, PEPPERS),
        ("25", "Market Tagine", CHICKEN, HERBS, PEPPERS, POTATOES),
        ("07", "Merchant's Kofta", KOFTA, OLIVES, MUSHROOMS, CHEESE),
        ("27", "Wedding Tagine", CHICKEN, HERBS, DATES, PEPPERS, POTATOES),
    ),
)
