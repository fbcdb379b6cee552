"""Spice Caravan: a trader's tent among the dunes, with carpets for a counter and a town of turquoise domes in the heat.
Kebabs roast over clay ovens, samosas fry in brass pans, and fruit is heaped in blue bowls."""

from art import *
from art.foods.greens import *
from art.foods.meat import *
from art.foods.trimmings import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under
from art.ware.pans import *

TURQUOISE = ("#8ff0e4", "#22b8b8", "#127a8c")
LAPIS = ("#6f9cf0", "#2f56b8", "#1c2f7a")
MADDER = ("#d9564a", "#a82c34", "#6e1826")
ADOBE = ("#ffe2b0", "#e8b070", "#b87840")
PASTRY = ("#ffe49a", "#f2ab3c", "#c46f1c", "#7d420e")
DRAGON = ("#ff8ac0", "#f0307f", "#b81458", "#750a38")
PINEAPPLE = ("#fffab0", "#ffdc3a", "#f0a818", "#9c640a")
GRAPE = ("#c9a0f5", "#7a44c0", "#4a2288", "#2e1258")

# ---------------------------------------------------------------- The place


def arch(x, y, half, high):
    return B((x - half, y, 0), (x - half, y - high * 0.6), (x, y - high, 0), (x + half, y - high * 0.6), (x + half, y, 0))


@placed
def dome(s):
    s.fill(R(-24, -34, 48, 60), s.side("#f7d6a4", "#dca874"))
    s.fill(R(-24, -30, 48, 9), "#4a78c0")
    bulb = B((-24, -34, 0), (-31, -54), (-16, -76), (0, -90, 0), (16, -76), (31, -54), (24, -34, 0))
    s.fill(bulb, s.lin("#9ff2e6", "#35bcc0", "#1f8ca4"))
    s.pen("".join(f"M{x} -35Q{x * 1.9} -60 0 -88" for x in (-15, -6, 6, 15)), "#1f8ca4", 1.3, 0.6)
    s.pen("M0-90v-10", "#e8a83a", 2.6)


def town(s):
    for x, k in ((548, 1), (742, 0.85), (440, 0.55), (846, 0.5)):
        dome(s, x, 226, k)
    s.fill(R(410, 222, 470, 50), s.down("#f5cf9c", "#e0a870"))
    s.fill(many([arch(x, 262, 9, 28) for x in range(430, 870, 30)]), "#b87a5c")
    for x in (490, 796):
        tower = rr([(x - 7, 132), (x + 7, 132), (x + 12, 270), (x - 12, 270)], 1)
        s.fill(tower, s.side("#fbdfb0", "#d9a06c"))
        s.fill(stripes(tower, 26, 6, 90), "#35b0b8")
        s.fill(R(x - 11, 124, 22, 11, 2) | E(x, 122, 8, 11), "#35b0b8")
    s.fill(R(596, 150, 98, 120), s.side("#fbdfb0", "#e8b880"))
    s.line(R(603, 157, 84, 120), "#4a78c0", 6)
    dots(s, [(x, 157) for x in range(606, 690, 10)], 1.6, "#fff")
    s.both(arch(645, 272, 27, 100), "#2f5aa0", "#5fd0cc", 5)
    s.fill(arch(645, 272, 12, 44), "#ffd88a")


@placed
def camel(s, load):
    s.pen("M-20-26l-5 13l1 13M-13-26l3 13l-3 13M12-26l-3 13l1 13M18-26l6 12v14M-26-38q-5 5-4 14", "#a8643a", 3.6)
    s.fill(E(-1, -35, 26, 13) | E(-3, -46, 13, 12) | tube([(18, -34), (33, -38), (36, -58)], 9) | E(42, -60, 10, 5, 10), "#b8743f")
    s.fill(rr([(-15, -54), (9, -54), (12, -28), (-18, -28)], 4), load)
    s.pen("M-16-33h26", "#ffe08a", 2.4)
    s.fill(E(-3, -59, 11, 6), "#fff0d0")
    dots(s, [(41, -62)], 1.1, OUT)


@placed
def date_palm(s):
    trunk = stroke_shape([(0, 0), (8, -70), (2, -140)], 17, 12, 9)
    s.fill(trunk, "#a8703f")
    s.fill(stripes(trunk, 11, 2.4, 80), "#7a4a2a", 0.6)
    for i, (x, y) in enumerate(((-72, 22), (74, 20), (-70, -14), (72, -18), (-36, -44), (40, -46))):
        s.fill(stroke_shape([(2, -140), (x * 0.55, y * 0.5 - 158), (x, y - 140)], 3, 17, 1), ("#3f8a54", "#5aa85c", "#7cc068")[i // 2])
    s.fill(E(-6, -128, 7, 10) | E(11, -127, 7, 10), "#e0782c")


@placed
def flying_carpet(s):
    """Somebody has taken the short way."""
    s.both("M-34 0q16-8 34-2t34-4l8 9q-18 10-36 4t-34 3z", MADDER[0], "#ffd45a", 2)
    s.fill(E(2, -10, 9, 10), "#fff6e0")
    s.fill(E(2, -23, 5), "#b8743f")
    s.fill(E(2, -28, 7, 4.4), LAPIS[1])


def backdrop(s):
    sky(s, "#2fb0c4", "#8fdcd0", "#fff0b8", "#ffd488", down_to=250)
    sun(s, 960, 150, 34, rays=14)
    hills(s, [226, 196, 232, 250, 246, 240, 204, 226], "#f5bc84", "#f2c890")
    town(s)
    for heights, colours in (([236, 222, 262, 272, 270, 262, 232, 250], ("#ffd27a", "#f0a850")), ([300, 282, 296, 312, 300, 308, 290, 296], ("#f7b458", "#e08a3c"))):
        ridge = hills(s, heights, *colours)
        s.fill(ridge - ridge.move(-46, 5), "#c8702f", 0.3)
    s.pen("".join("M%sq14-5 28 0t28 0" % J(*p) for p in scatter(R(0, 284, 1280, 44), 18, 2, 60)), "#fff0c0", 1.8, 0.5)
    for i, colour in enumerate((MADDER[0], LAPIS[1], TURQUOISE[2], "#8f5bd0")):
        camel(s, 880 + i * 66, 270 - i * 8, 0.8 - i * 0.04, -5, True, load=colour)
    s.fill(E(270, 306, 120, 15), s.down("#7fe0dc", "#2fa8c0"))
    camel(s, 372, 312, 1.15, 0, True, load=MADDER[1])
    date_palm(s, 196, 306, 1.05)
    date_palm(s, 262, 294, 0.72, 6, True)
    date_palm(s, 1176, 330, 1.15, -4, True)
    flying_carpet(s, 372, 150, 1, -8)


def diamonds(places, wide, high):
    return "".join(f"M{x - wide} {y}l{wide} {-high}l{wide} {high}l{-wide} {high}z" for x, y in places)


def counter(s):
    s.fill(R(0, 24, 1280, 286), "#7a4a34")
    planks(s, ("#96654a", "#835240", "#54301f"), seed=27)
    for y in (24, 292):
        s.fill(R(0, y, 1280, 20), LAPIS[2])
        s.fill(diamonds([(x, y + 10) for x in range(0, 1290, 26)], 11, 8), TURQUOISE[1])
        dots(s, [(x, y + 10) for x in range(0, 1290, 26)], 2.6, "#fff0c0")
    edges(s, BRASS)


def knotted_carpet(s, carpet, ground, border):
    left, right = (round(edge) - 72 for edge in carpet.box[::2])
    s.fill(carpet, s.down(dim(ground, 0.05), lit(ground, 0.1)))
    s.line(carpet.grow(-5), border, 10)
    s.add(f'<path d="{carpet.grow(-5).path()}" fill="none" stroke="#fff0c8" stroke-width="3.6" stroke-dasharray="0.1 11"/>')
    s.line(carpet.grow(-15), border, 1.6, 0.5)
    knots = [(x + y % 2 * 22, 84 + y * 32) for y in range(6) for x in range(left + 112, right + 28, 44)]
    s.fill(diamonds(knots, 13, 9), border, 0.13)
    s.fill(diamonds(knots, 5, 3), "#fffaf0", 0.7)


def tent_edge(s, left, right, top, step):
    for i, x in enumerate(range(left, right, step)):
        palette = (MADDER, PAL["orange"], LAPIS, PAL["orange"])[i % 4]
        s.pen(f"M{x + step / 2} {top + 70}v10", OUT, 2)
        s.both(rr([(x + step / 2, top + 74), (x + step / 2 + 6, top + 92), (x + step / 2 - 6, top + 92)], 1.5), BRASS[1], OUT, 1.6)
        s.both(f"M{x} {top}h{step}v50l{-step / 2} 22l{-step / 2} -22z", s.down(*palette[::-1]), OUT, 2.4)
        s.both(diamonds([(x + step // 2, top + 48)], step // 5, 11), "#fff0c8", palette[2], 1.4)


def awning(s):
    tent_edge(s, 0, 1280, -2, 64)
    s.both(R(-4, 18, 1290, 11), TURQUOISE[2], OUT, 2)
    dots(s, [(x, 23.5) for x in range(0, 1280, 16)], 2.2, "#fff0c8")


def card(s):
    card_view(s, backdrop, 470, 10, 0.68)
    s.fill(R(0, 200, 230, 30), s.down("#f7b458", "#e08a3c"))
    card_stall(s, MADDER, WOOD, BRASS, lambda body: s.fill(diamonds([(x, 195) for x in range(55, 190, 30)], 12, 12), "#f0c070"))
    with s.moved(24, 40, 0.57):
        tent_edge(s, 0, 320, 0, 64)
    for x, looks in ((78, [kebab_plate, *stacked(BREAD, KEBAB, CABBAGE)]), (156, [fruit_bowl, *stacked(DRAGON_FRUIT, RINGS, GRAPES)])):
        with s.moved(x, 152, 0.8):
            for paint in looks:
                paint(s)


# ---------------------------------------------------------------- Kebabs


@placed
def kebab(s, raw=False):
    strand(s, [(-42, 0), (44, 0)], STEEL, 2, 1.2)
    for i, x in enumerate((-25, -8, 9, 26)):
        chunk = W(x, 0, 10.5, 11, 0.1, 6, i + 2)
        solid(s, chunk, RED_MEAT if raw else BARBECUED, 1.8, None if raw else lambda: grill_marks(s, chunk, 7))


def tandoor(s):
    s.ground(3, 39, 48, 7)
    belly = B((-40, -16, 0), (40, -16, 0), (52, 10), (42, 37), (0, 42), (-42, 37), (-52, 10))

    def glazed():
        s.fill(wrap(belly, arc(0, 6, 56, 15, 5, 175), 13), TURQUOISE[1])
        s.fill(diamonds([(round(x), round(y)) for x, y in arc(0, 6, 56, 15, 42, 138, 6)], 5, 5), "#fffaf0")

    solid(s, belly, ADOBE, 2.8, glazed)
    s.both(E(0, -17, 44, 20), s.lin(*ADOBE), OUT, 2.6)
    s.both(E(0, -17, 36, 14.5), s.down("#241412", "#5f3424"), OUT, 1.6)
    s.both(arch(0, 40, 8, 12), "#3a2018", OUT, 1.6)


def tandoor_fire(s):
    s.fill(E(0, -17, 35, 13.5), s.rad("#ffd84a", "#f7701f", "#9c2412", a=(0.5, 0.6, 0.6)))
    flames(s, [(-28, -16), (-12, -24), (12, -24), (28, -16)], 20)
    s.fill(arch(0, 39, 6, 9), "#ffb02e")


def tandoor_lid(s):
    solid(s, B((-42, -14, 0), (-26, -34), (0, -44), (26, -34), (42, -14, 0), (0, 0)).soft(2), BRASS, 2.6)
    lock(s, 0, -20, 0.8)


def roasting_kebabs(s, raw):
    kebab(s, 0, -26, 0.95, -4, raw=raw)
    kebab(s, 0, -11, 1, -4, raw=raw)


def kebab_plate(s):
    dinner_plate(s, rim=LAPIS[1], pattern="#ffe08a")


def flatbread(s, y=-4):
    top = W(0, y, 43, 17, 0.03, seed=2)
    slab(s, top, 4, ("#fff6d8", "#fbdc9a", "#e8b060", "#96581c"), w=2, gloss=0)
    for i, (x, v) in enumerate(scatter(top.grow(-4), 13, 1, 9)):
        s.fill(E(x, v, 2.4 + i % 3, 1.6), "#c47a2c", 0.7)


def plated_kebab(s):
    kebab(s, 0, -14, 0.95, -9)


def plated_cabbage(s):
    shreds(s, -22, 2, 0.95, palette=HERB, extra=WHITE_CABBAGE)


def plated_sauce(s):
    drizzle(s, -22, 26, -17, 8, width=4.4)
    dip_cup(s, 27, 4, 0.85, sauce=KETCHUP)


def plated_onion(s):
    for x, y in ((-10, -28), (7, -31), (2, 4)):
        ring(s, x, y, 12, sq=0.75)


def onion_pair(s):
    for x, y in ((-5, -4), (5, 4)):
        ring(s, x, y, 12, sq=0.85)


def kebab_tray(s):
    tray(s, inside=lambda: [kebab(s, 0, y, 0.95, -3, raw=True) for y in (-9, 8)], palette=BRASS)


def bread_stack(s):
    basket(s, inside=lambda: [flatbread(s, y) for y in (-5, -12, -19)], half=46)


def cabbage_basket(s):
    basket(s, inside=lambda: (cabbage(s, 12, -20, 0.9), shreds(s, -4, -6, palette=HERB, extra=WHITE_CABBAGE, rx=32)))


def sauce_jar(s):
    bowl(s, inside=lambda: (filling(s, KETCHUP, 33), spoon(s, 12, -6, 30, -32, BRASS)), palette=BRASS, half=38, belly=1.08)
    chilli(s, -4, 20, 30, -10)


def onion_sack(s):
    sack(s, inside=lambda: [whole_onion(s, x, y, 14, x) for x, y in ((0, -22), (-15, -12), (15, -12))], badge=lambda s, x, y: ring(s, x, y, 8, sq=0.9))


# ---------------------------------------------------------------- Samosas


@placed
def samosa(s, raw=False):
    shape = B((0, -24, 0), (14, -7), (23, 12, 0), (0, 16), (-23, 12, 0), (-14, -7)).soft(3)
    palette = POTATO_FLESH if raw else PASTRY

    def crimp():
        s.pen("M0-20Q6-2 5 14" + "".join(f"M{x} 9l1 5" for x in range(-16, 19, 5)), palette[3], 1.2, 0.55)
        dots(s, scatter(shape.grow(-6), 7, 2, 5), 1.2, palette[2])

    solid(s, shape, palette, 2, crimp)


def brass_stove(s):
    brazier(s, palette=LAPIS, band=BRASS[1])


def karahi(s):
    wok(s, 0, -18, 0.95, palette=BRASS, ears=BRASS)
    s.fill(E(0, -16, 38, 14), s.lin("#ffe27a", "#e8981c", "#b8640c"))
    s.pen("M-26-20q10-6 24-6", "#fff", 2, 0.6)


def frying_samosas(s, raw):
    bubbles(s, E(0, -16, 38, 14), 12)
    samosa(s, -15, -23, 0.8, -14, raw=raw)
    samosa(s, 15, -20, 0.8, 12, raw=raw)


def samosa_plate(s):
    dinner_plate(s, rim=BRASS[1], palette=("#fffbe6", "#ffeab0", "#e8c070"), pattern=OUT)


def plated_samosas(s):
    samosa(s, -14, -16, 1, -10)
    samosa(s, 14, -13, 1, 10)


def plated_mint(s):
    dip_cup(s, -24, 5, 1.1, sauce=GREEN_SAUCE, cup=PAL["green"], specks="#1f5418")
    herb_leaf(s, -26, -3, 0.75, -130)


def plated_beetroot(s):
    dice(s, [(24, -3), (14, 7), (31, 7)], BEETROOT, 7)


def samosa_board(s):
    board(s, 0, 14)
    for x, y in ((0, -8), (-21, 8), (21, 9)):
        samosa(s, x, y, 0.88, x / 3, raw=True)


def mint_mortar(s):
    bowl(s, inside=lambda: (filling(s, GREEN_SAUCE), [herb_leaf(s, 6, -8, 1.2, a) for a in (-150, -95, -40)]), palette=PAL["white"], band=HERB[2])


def beetroot_bowl(s):
    bowl(s, inside=lambda: (beetroot(s, 15, -12, 0.9, 14), dice(s, [(-16, -12), (-3, -10), (-24, -2), (-9, 0), (6, 1), (22, 0)], BEETROOT, 7)), palette=ADOBE, band=BEETROOT[1])


# ---------------------------------------------------------------- Fruit


@placed
def dragon_half(s):
    solid(s, E(0, 0, 17, 20) | star(0, 0, 23, 14, 7, 10).soft(1), DRAGON, 1.8, gloss=0)
    s.fill(E(0, 0, 12.5, 15.5), s.rad("#ffffff", "#fff4f8", "#f5d0e0"))
    dots(s, scatter(E(0, 0, 10, 13), 15, 1, 4), 0.95, "#24141c")


@placed
def pineapple_ring(s):
    slab(s, E(0, 0, 19, 15) - E(0, 0, 5.5, 4.4), 3, PINEAPPLE, w=1.6)
    s.pen("".join("M%sL%s" % (J(x / 2, y / 2), J(x, y)) for x, y in arc(0, 0, 16, 12.5, 0, 330, 12)), PINEAPPLE[2], 1.1)


@placed
def grapes(s):
    herb_leaf(s, -14, -8, 0.9, -140, wide=8)
    for x, y in ((20, 2), (11, -4), (11, 6), (1, -8), (1, 9), (-10, -6), (-10, 6), (1, 0), (-16, 0)):
        piece(s, E(x, y, 6.4), GRAPE, 1.3)
        dots(s, [(x - 2, y - 2.4)], 1.3, "#fff", 0.8)


def fruit_bowl(s):
    bowl(s, 0, -2, 0.9, palette=TURQUOISE, band=LAPIS[1], half=50, belly=0.8, inside=lambda: s.fill(E(0, -4, 45, 14), s.down("#d9d2c8", "#fffdf5")))


def served_dragon(s):
    dragon_half(s, -18, -25, 0.98, -18)


def served_pineapple(s):
    pineapple_ring(s, 20, -31, 0.95, 25)
    pineapple_ring(s, 18, -20, 1, 10)


def served_grapes(s):
    grapes(s, 0, -3, 0.95, 8)


def dragon_crate(s):
    def whole(x, y):
        solid(s, E(x, y, 15, 19), DRAGON, 1.8)
        for u, v, a in ((-7, -6, -120), (6, -8, -60), (0, 5, -90), (0, -15, -90)):
            herb_leaf(s, x + u, y + v, 0.5, a)

    crate(s, inside=lambda: (whole(-22, -10), whole(22, -10), dragon_half(s, 0, -10)), palette=ADOBE)


def pineapple_crate(s):
    def fruit():
        for a in (-140, -40, -115, -65, -90):
            herb_leaf(s, -16, -22, 1, a, wide=4)
        body = E(-16, -6, 17, 20)
        solid(s, body, PAL["orange"], 2, lambda: s.fill(stripes(body, 8, 1.4, 45) | stripes(body, 8, 1.4, -45), "#8a4a14", 0.7))
        pineapple_ring(s, 20, -15, 0.95, 30)
        pineapple_ring(s, 14, -6, 1, 10)

    crate(s, inside=fruit, palette=ADOBE)


def grape_crate(s):
    crate(s, inside=lambda: [grapes(s, x, y, 1, a) for x, y, a in ((0, -20, 0), (-20, -6, 30), (18, -6, -15))], palette=ADOBE)


# ---------------------------------------------------------------- The kitchen

BREAD = Part("flatbread", ["RotoStorage"], flatbread, -1)
KEBAB = Part("kebab", ["MeatStorage", "RotoFryer"], plated_kebab)
CABBAGE = Side("cabbage", ["CabbageTopping"], plated_cabbage, 2)
SAUCE = Side("chilli_sauce", ["Sauce"], plated_sauce, 1, layer("sauce_cup", dip_cup, sauce=KETCHUP))
ONION = Side("red_onion", ["OnionStall"], plated_onion, 3, onion_pair, above=True)
SAMOSAS = Part("samosa", ["SamosaStorage", "SamosaFry1"], plated_samosas)
MINT = Side("mint_chutney", ["GreenSauceStall"], plated_mint, 1)
BEET = Side("beetroot", ["BeetRootStall"], plated_beetroot, 1)
DRAGON_FRUIT = Part("dragon_fruit", ["DragonFriut"], served_dragon)
RINGS = Part("pineapple", ["PineAppleStall"], served_pineapple, 1)
GRAPES = Part("grapes", ["GrapesStall"], served_grapes, 2)

K = 0.92
OVENS, PANS = row(158, 104, STOVE_Y), row(478, 102, STOVE_Y)
ON_BREAD = {
    "RawItemOnPlate": [],
    "ToppingOne": [CABBAGE],
    "ToppingTwo": [SAUCE],
    "ToppingThree": [ONION],
    "ToppingOneAddOne or ToppingTwoAddTwo": [CABBAGE, SAUCE],
    "ToppingThreeFinal": [CABBAGE, SAUCE, ONION],
}
KEBABS = looks_of(kebab_plate, {"RotoOnPlate": [BREAD]} | {state: [BREAD, KEBAB, *parts] for state, parts in ON_BREAD.items()})

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=27,
    name="Spice Caravan",
    stations=[
        stoves("kebab", "0", "tandoor", "RotoFryer", OVENS, cooking(tandoor, tandoor_fire, roasting_kebabs), "TandoorRoar", K, True, accepts="RotoOnPlate")
        | served_on("kebab_plate", row(158, 104, PLATE_Y), KEBABS, K),
        stoves("samosa", "2", "brass_pan", "SamosaFry1", PANS, cooking(brass_stove, brazier_fire, frying_samosas, karahi), "PunjabBhaturaFry1", K)
        | served_on("samosa_plate", row(478, 102, PLATE_Y), two_toppings([samosa_plate], SAMOSAS, MINT, BEET), K),
        bare_plates("fruit", "fruit_bowl", row(798, 98, 530), three_toppings(fruit_bowl, None, DRAGON_FRUIT, RINGS, GRAPES), K),
    ],
    things=[
        under("kebab", knotted_carpet, 2, 420, 46, 280, ground="#f7c8b4", border=MADDER[1]),
        under("samosa", knotted_carpet, 424, 738, 46, 280, ground="#a8e0dc", border=TURQUOISE[2]),
        under("fruit", knotted_carpet, 742, 1134, 46, 280, ground="#fbe6b4", border="#d9782c"),
        *stalls("kebab", [[54, 410], [54, 520], *row(158, 104, STALL_Y)], (KEBAB, kebab_tray), (BREAD, bread_stack), (CABBAGE, cabbage_basket), (SAUCE, sauce_jar), (ONION, onion_sack), k=K),
        *stalls("samosa", row(478, 102, STALL_Y), (SAMOSAS, samosa_board), (MINT, mint_mortar), (BEET, beetroot_bowl), k=K),
        *stalls("fruit", row(812, 114, 422), (DRAGON_FRUIT, dragon_crate), (RINGS, pineapple_crate), (GRAPES, grape_crate), k=1.08),
        *slot_covers("Oven", "kebab", tandoor_lid, OVENS, K),
        dustbin(),
    ],
    locked=cloths(TURQUOISE[2], K),
    dishes=[
        dish("0", "Kebab on Flatbread", BREAD, KEBAB),
        dish("3", "Dragon Fruit", DRAGON_FRUIT, tall=1),
        dish("01", "Kebab with Cabbage", BREAD, KEBAB, CABBAGE),
        dish("2", "Samosas", SAMOSAS, tall=1),
        dish("31", "Pineapple", RINGS, tall=1),
        dish("21", "Samosas with Mint Chutney", SAMOSAS, MINT, tall=1),
        dish("32", "Oasis Bowl", DRAGON_FRUIT, RINGS, tall=1),
        dish("03", "Fiery Kebab", BREAD, KEBAB, CABBAGE, SAUCE),
        dish("33", "Grapes", GRAPES, tall=1),
        dish("22", "Samosas with Beetroot", SAMOSAS, BEET, tall=1),
        dish("34", "Pineapple and Grapes", RINGS, GRAPES, tall=1),
        dish("23", "Merchant's Samosas", SAMOSAS, MINT, BEET, tall=1),
        dish("35", "Dragon Fruit and Grapes", DRAGON_FRUIT, GRAPES, tall=1),
        dish("04", "Caravan Kebab", BREAD, KEBAB, CABBAGE, SAUCE, ONION),
        dish("36", "Silk Road Bowl", DRAGON_FRUIT, RINGS, GRAPES, tall=1),
    ],
)
