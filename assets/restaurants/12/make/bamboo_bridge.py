"""Bamboo Bridge: a slate counter in a misty bamboo forest, by a waterfall, with pandas for neighbours. Pork and trout
take turns on the hot stones, and a tower of baskets steams the dumplings."""

from art import *
from art.foods.greens import *
from art.foods.morsels import *
from art.foods.rice import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under

BAMBOO = ("#d9f08a", "#8fc44a", "#4f8f34")
DRY = ("#fff0b8", "#ecc874", "#b88c3c")
BASALT = ("#8f8c98", "#5c5866", "#38343f")
VERMILION = ("#ff8a64", "#e04a2c", "#a02818")
PORK = ("#f7a850", "#c45a1c", "#84300f", "#541c08")
RAW_TROUT = ("#8cb468", "#c8dcb4", "#f4f8ec", "#34502c")
BAKED_TROUT = ("#b46420", "#f4b450", "#ffecb8", "#542810")
RAW_PORK = ("#ffd0c8", "#f7949c", "#d9647c", "#94384c")

# ---------------------------------------------------------------- The place

BLADE = "M0 0Q14-8 36 0Q14 6 0 0Z"


def sprays(places, r=1):
    return "".join(stamp(BLADE, x, y, r, turn + i * 67 % 130) for i, (x, y) in enumerate(places) for turn in (-10, 25, 60))


def grove(s, xs, wide, colour, joint):
    s.pen("".join(f"M{x} 335l{x % 5 * 4 - 8}-335" for x in xs), colour, wide)
    rings = (J(x + (x % 5 * 4 - 8) * (335 - y) / 335 - wide / 2, y) for x in xs for y in range(70 + x % 40, 330, 54))
    s.pen("".join(f"M{p}h{wide}" for p in rings), joint, wide / 6)
    s.fill(sprays([(x, 90 + x * 7 % 110) for x in xs], wide / 22 + 0.3), colour)


@placed
def panda(s):
    ink = "#38404c"
    s.fill(E(0, -30, 33, 31), s.lin("#fff", "#dce6dc"))
    s.fill(E(-27, -8, 15, 12) | E(27, -8, 15, 12) | E(-21, -92, 10) | E(21, -92, 10), ink)
    s.pen("M-27-50q-6 20 14 20M27-50q8 10-4 16", ink, 15)
    s.fill(E(0, -72, 29, 24), s.lin("#fff", "#eaf0e6"))
    s.fill(E(-11, -73, 6.4, 8.4, 25) | E(11, -73, 6.4, 8.4, -25) | E(0, -64, 4.4, 3), ink)
    dots(s, [(-10, -74), (10, -74)], 2, "#fff")
    dots(s, [(-27, -7), (27, -7)], 5.4, "#c9a8a8")
    s.pen("M-5-58q5 4 10 0", ink, 1.6)
    s.pen("M-16-22L38-66", BAMBOO[1], 4)
    s.fill(sprays([(36, -66)], 0.6), BAMBOO[2])


def waterfall(s):
    """Between x 418 and 868; its foot is at y 296."""
    s.fill(R(570, 140, 146, 160), "#648c88")
    for x, k in ((540, 1), (746, -1)):
        for i, (u, y, rx, ry) in enumerate(((26, 160, 50, 42), (-24, 204, 44, 36), (36, 222, 42, 40), (-74, 262, 48, 34), (6, 272, 62, 36))):
            rock = W(x + u * k, y + (k < 0) * (i % 2 * 12 - 4), rx, ry, 0.16, 7, x + i)
            s.fill(rock, s.lin("#c0d8c8", "#8cb0a4", "#6c9490"))
            s.fill(rock - rock.move(-7, -8), "#4c7478", 0.35)
            s.fill((rock - rock.move(2, 11)).soft(2), "#84c46c")
        bush(s, x + 36 * k, 138, 0.7, blossom="#ffc4dc", seed=x)
    s.fill("M616 130q27-8 54 0q10 60 18 166h-90q8-106 18-166z", s.down("#9ce0e6", "#f4ffff"))
    s.pen("".join("M%sv34" % J(*p) for p in scatter(R(618, 134, 50, 120), 16, 2, 12)), "#fff", 2.4, 0.8)


def backdrop(s):
    sky(s, "#a8dcb4", "#e6f7c8", "#fbfbdc")
    grove(s, range(20, 1280, 47), 8, "#b4dcb0", "#d4ecc4")
    waterfall(s)
    water(s, 286, "#a8e6d8", "#4cb0a8")
    s.fill(lobes(643, 286, 70, 16, 11, 12), "#fff", 0.9)
    deck = lambda lift: [(440, 316 - lift), (540, 268 - lift), (643, 254 - lift), (746, 268 - lift), (846, 316 - lift)]
    s.pen("".join("M%sv-30" % J(*p) for p in curvepts(deck(0), False, n=4)), "#d4583c", 4.4)
    for lift, wide, colour in ((-6, 10, "#a03c2c"), (0, 8, "#e8684a"), (15, 2.6, "#d4583c"), (29, 5.4, "#f07c58")):
        s.pen(deck(lift), colour, wide)
    for x in (210, 330, 900):
        s.fill(f"M{x} 0h50l170 330h-110z", s.down("#fffbd0", "#fffbd0", op=(0.5, 0)))
    grove(s, (31, 118, 262, 334, 391, 903, 962, 1038, 1191), 14, "#7cbc6c", "#b4dc94")
    for x in (150, 1130):
        s.fill(E(x, 336, 310, 40), s.down("#9cd060", "#4f9c4c"))
    grove(s, (72, 163, 1162, 1243), 24, "#4c9c4c", "#a8d878")
    panda(s, 236, 324)
    panda(s, 1086, 322, 0.8, flip=True)
    panda(s, 700, 226, 0.34)


def pole(s, y, thick, palette):
    s.both(R(-20, y, 1320, thick), s.down(palette[1], palette[0], palette[1], palette[2]), OUT, 2.4)
    s.pen("".join(f"M{x} {y + 1}q4 {thick / 2} 0 {thick - 2}" for x in range(y * 7 % 90, 1280, 132)), dim(palette[2]), 3)


def counter(s):
    tiles(s, ("#94b0a8", "#7c9c98", "#587874"), 150, seed=5)
    s.fill(sprays([(100, 80), (770, 120), (1150, 70)], 0.9), BAMBOO[1], 0.55)
    for y, thick, palette in ((26, 18, DRY), (2, 24, BAMBOO), (296, 16, DRY), (281, 16, BAMBOO)):
        pole(s, y, thick, palette)


def runner(s, cloth, colour):
    s.both(cloth, colour, dim(colour), 2)
    s.fill(stripes(cloth, 7, 1.4), dim(colour), 0.4)


def awning(s):
    for colour, y, shift in ((BAMBOO[2], 50, 0), (BAMBOO[1], 44, 31)):
        s.both(sprays([(x + shift, y) for x in range(0, 1280, 62)], 1.1), colour, "#2c5c24", 1.4)
    for x in range(0, 1280, 26):
        s.both(R(x, -14, 26, 62 + x % 3 * 3, 9), s.side(*DRY), OUT, 2.2)
    pole(s, 20, 13, BAMBOO)


def card(s):
    card_view(s, backdrop, 484, 10, 0.7)
    card_stall(s, BAMBOO, BAMBOO, DRY)
    valance(s, DRY[:2], 24, 206, 46, 70, 14, 6)
    with s.moved(86, 152, 0.8):
        for paint in (pork_plate, *stacked(BELLY, CARROTS, BOILED_RICE)):
            paint(s)
    panda(s, 166, 164, 0.62)


# ---------------------------------------------------------------- The hot stones


def hot_stone(s):
    s.ground(3, 40, 68, 7)
    s.both(R(-50, 4, 100, 34, 6), "#2b1a18", OUT, 2.4)
    for x, turn in ((-14, 12), (14, -12)):
        solid(s, R(x - 20, 27, 40, 9, 4).turn(turn), WOOD, 1.8)
    for i, (x, y) in enumerate(((-54, 29), (54, 29), (-52, 14), (52, 14))):
        solid(s, W(x, y, 15, 11, 0.1, 7, i), PAL["grey"], 2.4)
    top = W(0, -16, 68, 25, 0.05, 11, 6)
    slab(s, top, 9, BASALT, w=2.8, inner=lambda: dots(s, scatter(top.grow(-4), 30, 1, 8), 1, "#c9c4d0", 0.5), gloss=0.35)


def stone_fire(s):
    glow(s, 0, -16, 58, "#ff7a2c", 0.7, 22)
    flames(s, [(x, 35) for x in range(-30, 31, 12)], 21)


@placed
def pork_cube(s, raw=False):
    palette = RAW_PORK if raw else PORK
    side = R(-14, -10, 28, 24, 5)
    solid(s, side, palette, 1.8, lambda: s.pen("M-12 2q12 3 24 0M-12 8q12 3 24 0", "#fff4ec" if raw else "#ffd898", 2.6), 0)
    solid(s, R(-15, -16, 30, 14, 6), palette, 1.6, gloss=0.9)
    if not raw:
        flecks(s, [(-4, -9), (3, -11), (8, -7)], 1.6, "#fff6d8", 1.6)


def searing_pork(s, raw):
    strewn(s, pork_cube, [(-30, -19), (30, -19), (0, -16)], raw=raw)


@placed
def trout(s, raw=False):
    """Arched as if it leapt, with a speckled back and a rosy flank; 84 long."""
    skin = RAW_TROUT if raw else BAKED_TROUT
    fins = (skin[1], skin[0], skin[0], skin[3])
    solid(s, B((24, -2, 0), (36, -4), (46, 0, 0), (37, 7), (33, 20, 0), (25, 9)), fins, 2, gloss=0)
    solid(s, B((-12, -20, 0), (0, -30), (12, -26, 0), (12, -16, 0)), fins, 2, gloss=0)
    body = B((-42, 7), (-32, -11), (-8, -23), (16, -18), (32, 0), (26, 7), (10, 7), (-10, 11), (-30, 14))

    def flank():
        s.fill(stroke_shape([(-24, 1), (-2, -7), (27, 1)], 8, 10, 3) & body, "#f8849c" if raw else "#f0603c", 0.9)
        dots(s, scatter(body.grow(-2) - body.move(0, 13), 16, 2, 4.6), 1.2, skin[3])
        if not raw:
            s.pen("M-9-15l-5 19M3-16l-5 19M14-12l-4 14", skin[3], 3, 0.75)
            flecks(s, scatter(body.grow(-4), 7, 5, 9), 1, "#fff", 1.8)
        s.pen("M-24-12q7 10 1 23M-41 8l8 0", skin[3], 1.6, 0.8)

    s.body(body, s.down(*skin[:3]), inner=flank, hi=0.45, hs=(1.5, 2), inset=2.5, l=skin[3], w=2.3)
    solid(s, B((-19, 5, 0), (-7, 8), (-6, 16, 0), (-15, 13)), fins, 1.4, gloss=0)
    if raw:
        s.both(E(-31, -1, 3.4), "#fff", skin[3], 1)
        dots(s, [(-31.4, -1)], 1.8, OUT)
    else:
        s.pen("M-34-1q3 3 6-1", skin[3], 1.8)


def searing_trout(s, raw):
    trout(s, 0, -15, 1.1, raw=raw)


def pork_plate(s):
    dinner_plate(s, rim=VERMILION[1], half=62)


def trout_plate(s):
    dinner_plate(s, rim="#3ca890", half=62)


def plated_pork(s):
    strewn(s, pork_cube, [(-14, -9), (14, -9), (0, -25)], 1.05)
    onion_rings(s, area=E(0, -34, 8, 3), count=3)


def plated_carrots(s):
    strewn(s, carrot_flower, [(-34, -3), (-16, 10), (-32, 9)], 1.2)


def plated_trout(s):
    trout(s, 0, -11, 1.08, -6)


def plated_greens(s):
    for x, y, turn in ((-29, 5, -10), (-23, 13, 5)):
        snow_pea(s, x, y, 1.2, turn)
    pepper_strip(s, -12, 8, 1.4, -25)


def pork_board(s):
    board(s, 0, 14, palette=DRY, deep=16)
    strewn(s, pork_cube, [(-25, 4), (25, 4), (0, 8), (-12, -14), (14, -14)], 0.95, raw=True)


def bamboo_tub(s, inside):
    tub(s, inside=inside, palette=BAMBOO, hoop=DRY)


def carrot_tub(s):
    def carrots():
        for x, turn in ((-24, 65), (24, 115)):
            carrot(s, x, -16, 0.7, turn)
        strewn(s, carrot_flower, [(0, -20), (-19, -9), (19, -9), (0, -4)], 1.5)

    bamboo_tub(s, carrots)


def rice_tub(s):
    bamboo_tub(s, lambda: (spoon(s, 14, -12, 34, -34), rice_heap(s, 0, 3, rx=34, high=30)))


def creel(s):
    basket(s, inside=lambda: (trout(s, 2, -16, 0.85, 12, raw=True), trout(s, 0, -3, 0.9, -6, flip=True, raw=True)))


def greens_basket(s):
    basket(s, inside=lambda: (strewn(s, snow_pea, HEAP[:4], 1.1), strewn(s, pepper_strip, HEAP[4:], 1.3)))


def avocado_basket(s):
    basket(s, inside=lambda: strewn(s, avocado, [(-21, -14), (21, -15), (0, -14)], 1.1))


# ---------------------------------------------------------------- Dumplings


def steamer_tier(s, y, half, high):
    wall = hull(E(0, y, half, half * 0.2), E(0, y + high, half, half * 0.2))
    solid(s, wall, DRY, 2.6, lambda: s.pen(arc(0, y + high / 2, half, half * 0.2), DRY[2], 2), 0.3)
    s.pen(f"M-4 {y + half * 0.2 + 4}l8 {high - 8}m0-{high - 8}l-8 {high - 8}", VERMILION[2], 2)


def steamer_tower(s):
    feet(s, 66, 52)
    solid(s, hull(E(0, 14, 94, 16), E(0, 38, 80, 15)), VERMILION, 3)
    dots(s, arc(0, 27, 84, 16, 30, 150, 7), 3.4, "#4a1810")
    for y, half in ((-6, 80), (-26, 72), (-44, 62)):
        steamer_tier(s, y, half, 20)
    lid = B((-64, -44), (-34, -62), (0, -67), (34, -62), (64, -44), (0, -32))
    solid(s, lid, DRY, 2.6, lambda: s.fill(stripes(lid, 10, 1.4, 60) | stripes(lid, 10, 1.4, -60), DRY[2], 0.6))
    strand(s, [(-11, -60), (0, -73), (11, -60)], BAMBOO, 4, 1.6)
    label(s, 0, 8, lambda s, x, y: dumpling(s, x, y + 2, 0.7), 17)


def tower_steaming(s):
    dots(s, arc(0, 27, 84, 16, 30, 150, 7), 3.4, "#ffd23e")
    steam_puffs(s, [(-82, -20), (84, -26), (-62, -60), (60, -66), (26, -82)], 15)


def leaf_dish(s):
    s.ground(3, 12, 40, 13)
    dish_leaf = B((-43, 4, 0), (-20, -12), (20, -12), (43, 2, 0), (20, 19), (-20, 19))
    slab(s, dish_leaf, 3, BAMBOO, inner=lambda: s.pen("M-38 4H38", BAMBOO[2], 1.4))


def plated_dumplings(s):
    strewn(s, dumpling, [(0, -15), (-15, -1), (15, -1)], 0.95)


def chutney_bowl(s):
    bowl(s, inside=lambda: (filling(s, CHILLI_SAUCE), spoon(s, 12, -5, 32, -32, BAMBOO)), palette=BASALT)


# ---------------------------------------------------------------- The kitchen

BELLY = Part("pork_belly", ["MeatMachine", "MeatFry1"], plated_pork)
CARROTS = Side("carrots", ["CarrotStall"], plated_carrots, 1)
BOILED_RICE = Side("rice", ["RiceStall"], layer("plated_rice", rice_heap, 29, 13, rx=20), 2)
TROUT = Part("trout", ["Fish", "FishFry1"], plated_trout)
GREENS = Side("forest_greens", ["VeggiesStall"], plated_greens, 1)
AVOCADO = Side("avocado", ["AvacadoStall"], layer("plated_avocado", avocado, 24, 4, 1.2, 40), 2)
DUMPLINGS = Part("dumplings", ["MomoMachine"], plated_dumplings)
CHUTNEY = Side("tomato_chutney", ["ChutneyStall"], layer("plated_chutney", dip, 0, 9, 0.95), 1)

STONES, PLACES = row(200, 176, 400), row(200, 176, 490)
on_the_same_stone = {state: look[1:] for state, look in cooking(hot_stone, stone_fire, searing_trout).items()}

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=12,
    name="Bamboo Bridge",
    stations=[
        stoves("pork", "0", "hot_stone", "MeatFry1", STONES,
               cooking(hot_stone, stone_fire, searing_pork), "StoneSear", reach=[136, 90])
        | served_on("glazed_plate", PLACES, two_toppings([pork_plate], BELLY, CARROTS, BOILED_RICE), reach=(126, 70)),
        stoves("trout", "2", "hot_stone", "FishFry1", STONES, on_the_same_stone, "StoneSear",
               reach=[136, 90], shares_slots="pork", shares_plate_places="pork")
        | served_on("glazed_plate", PLACES, two_toppings([trout_plate], TROUT, GREENS, AVOCADO), reach=(126, 70)),
        batches("dumplings", "1", "steamer_tower", "MomoMachine", [900, 400], steamer_tower, tower_steaming, "BasketSteam",
                [-88, -50], reach=[186, 108], plates=plates(row(806, 94, 490), (88, 66)),
                plate_looks=looks_of(leaf_dish, {"ItemInPlate": [DUMPLINGS], "TopingOne": [DUMPLINGS, CHUTNEY]})),
    ],
    things=[
        under("pork", runner, 8, 372, 204, 276, colour="#f0b884"),
        under("trout", runner, 380, 744, 204, 276, colour="#b4dcc8") | dict(item="trout"),  # the stones are there before
        *stalls("pork", row(72, 118, 566), (BELLY, pork_board), (CARROTS, carrot_tub), (BOILED_RICE, rice_tub)),
        *stalls("trout", row(444, 118, 566), (TROUT, creel), (GREENS, greens_basket), (AVOCADO, avocado_basket)),
        *stalls("dumplings", [[900, 566]], (CHUTNEY, chutney_bowl)),
        dustbin(),
    ],
    locked=cloths(BAMBOO[2], 1.15),
    dishes=[
        dish("0", "Glazed Pork Belly", BELLY),
        dish("1", "Steamed Dumplings", DUMPLINGS, tall=1),
        dish("02", "Pork with Rice", BELLY, BOILED_RICE),
        dish("2", "Stone-Baked Trout", TROUT),
        dish("11", "Dumplings with Chutney", DUMPLINGS, CHUTNEY, tall=1),
        dish("23", "Trout with Avocado", TROUT, AVOCADO),
        dish("01", "Pork with Carrot Flowers", BELLY, CARROTS),
        dish("22", "Trout with Forest Greens", TROUT, GREENS),
        dish("03", "Bridge Keeper's Supper", BELLY, CARROTS, BOILED_RICE),
        dish("21", "Waterfall Trout", TROUT, GREENS, AVOCADO),
    ],
)
