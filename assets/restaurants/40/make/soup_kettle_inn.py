"""Soup Kettle Inn: the taproom of an old coaching inn, with the fire lit and the cat asleep. The big kettle hangs at the
left, sausages and vegetables fry on stone hobs, and loaves from the oven are filled with gravy."""

from art import *
from art.foods.greens import *
from art.foods.larder import *
from art.foods.meat import *
from art.kitchen import *
from art.kitchen_plans import sized
from art.orders import *
from art.platings import *
from art.scenery import *
from art.scenery.undercloths import under
from art.ware.pans import *

OAK = ("#a8703f", "#7a4a28", "#4f2c18")
STONE = ("#e0d4c4", "#aa9c90", "#766860")
WINE = ("#d0506c", "#962848", "#601830")
BROTH = ("#ffc860", "#ec7c24", "#c04c14", "#742c0c")
STOCK = ("#ffffff", "#eef2dc", "#c4ccac", "#868e6c")
PANEER_GRAVY = ("#ffa860", "#f0541c", "#c03010", "#741c08")
PICKLE = ("#c4dc60", "#6c9c2c", "#44701c", "#284410")
BRICK = ("#f8a890", "#dc6454", "#a03838")
MOSS = ("#c8e8a0", "#80b860", "#4c8440")
BEAM = "#6c4228"

# ---------------------------------------------------------------- The place


def night_window(s, x, moon):
    pane = R(x - 46, 132, 92, 112, 4) | E(x, 136, 46, 32)
    s.fill(pane.grow(7), BEAM)
    s.fill(pane, s.down("#24306c", "#5468ac"))
    dots(s, scatter(pane.grow(-8), 9, x, 16), 1.3, "#fff")
    if moon:
        s.fill(E(x + 14, 146, 15), "#fff6cc")
    s.fill(lobes(x, 246, 60, 28, 14, 9, x) & pane, "#1e2a54")
    s.fill(stripes(pane, 22, 1.6, 35) | stripes(pane, 22, 1.6, -35), "#c8a878", 0.7)
    s.fill(R(x - 60, 246, 120, 9, 3), "#8c5a34")
    candle(s, x - 28, 246)


@placed
def candle(s):
    glow(s, 0, -26, 30, "#ffd870", 0.9)
    s.fill(R(-4, -20, 8, 20, 2), "#fff4dc")
    s.fill("M0-34q8 11 0 13q-8-2 0-13z", "#ffb83c")


def cask(s, x, y, r):
    s.both(E(x, y, r), "#b47c48", "#5c4c48", 6)
    s.fill(stripes(E(x, y, r - 5), 13, 1.5), "#7c4c28")
    s.pen(f"M{x} {y + 8}v14h5", "#f0c050", 5)


@placed
def cat(s):
    s.pen("M28-8q20 10 8 26", "#e08c3c", 7)
    body = E(4, -12, 29, 15) & R(-40, -40, 80, 40)
    s.fill(body | E(-24, -11, 14, 11) | rr([(-37, -14), (-36, -30), (-26, -20), (-15, -30), (-11, -14)], 1), "#f0a04c")
    s.pen("M-2-26v9M8-26v10M18-24v9", "#c06c24", 3)
    s.pen("M-33-11q3 3 6 0M-22-11q3 3 6 0", "#6c3818", 1.5)


def backdrop(s):
    sky(s, "#d8a060", "#ffdc9c", "#f0bc78")
    s.pen("M0 268H1280M0 96H1280" + "".join(f"M{x} 60V330" for x in (130, 320, 490, 790, 960, 1150)), BEAM, 15)
    s.pen("M130 150L180 96M490 150L440 96M790 150L840 96M1150 150l50-54M1150 268l130-130M130 268L0 138", BEAM, 11)
    wainscot = R(0, 274, 1280, 70)
    s.fill(wainscot, "#845030")
    s.fill(stripes(wainscot, 30, 2), "#5c3420")
    night_window(s, 232, True)
    night_window(s, 876, False)
    chimney = rr([(560, 40), (720, 40), (748, 186), (748, 340), (532, 340), (532, 186)], 2)
    s.fill(chimney, "#7c6860")
    for i, y in enumerate(range(60, 330, 25)):
        s.fill(many([R(x, y, 41, 22, 6) for x in range(510 + i % 2 * 22, 750, 44)]) & chimney, ("#b4a090", "#a89080", "#bcac98")[i % 3], err=0.8)
    s.fill(R(570, 240, 140, 100) | E(640, 244, 70, 36), s.rad("#ffb43c", "#a83818", "#381810", a=(0.5, 0.9, 0.8)))
    flames(s, [(x, 322) for x in range(596, 690, 17)], 74)
    s.pen("M594 326l92-8M598 316l86 12", "#4c2814", 11)
    s.fill(R(516, 182, 248, 15, 4), BEAM)
    glow(s, 640, 290, 230, "#ffb040", 0.45, 130)
    cat(s, 690, 182)
    candle(s, 548, 182)
    for x in (590, 624):
        s.both(E(x, 164, 15), "#f4ecdc", "#5c7cb4", 4)
    for y in (168, 226):
        s.fill(R(342, y, 126, 8, 2), BEAM)
        for i, x in enumerate(range(350, 460, 29)):
            colour = ("#6c9c6c", "#c8d0d4", "#c0603c", "#f0dcae")[(i + y) % 4]
            s.fill(R(x, y - 26, 19, 26, 5) | R(x + 5, y - 32 - i % 2 * 9, 9, 18, 2), colour)
    for x, y in ((1012, 296), (1096, 296), (1180, 296), (1054, 226), (1138, 226)):
        cask(s, x, y, 38)
    s.fill(R(0, 0, 1280, 345), s.side("#381810", "#381810", "#381810", op=(0.3, 0, 0.3)))


def counter(s):
    planks(s, ("#fbe0b4", "#ecc48c", "#b08450"), seed=11)
    runner = mat(362, 852, 122)
    s.fill(runner, s.down("#f0dcb8", "#fff4dc"))
    s.line(runner.grow(-3), WINE[1], 7)
    s.fill(many([star(x, y, 8, 3, 4) for x in range(472, 900, 46) for y in (150, 198, 246)]), WINE[1], 0.16)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), WINE[1])
        dots(s, [(x, top + 10) for x in range(16, 1280, 40)], 4.4, BRASS[1])
    edges(s, OAK)


def stone_hearth(s, slab):
    s.both(slab, s.down("#d4d4d0", "#ecebe4"), "#5c504c", 2)
    s.pen("M80 130h342M78 206h346M190 54v76m130 0v-76M250 130v76M170 206v66m170 0v-66", "#5c504c", 2, 0.5)


def awning(s):
    for i, x in enumerate(range(110, 1280, 118)):
        s.pen(f"M{x} 40v18", OUT, 2.4)
        if i % 3 == 0:
            for u, v in ((0, 60), (-8, 72), (8, 74), (0, 86)):
                piece(s, B((x + u, v - 11, 0), (x + u + 9, v + 2), (x + u, v + 8), (x + u - 9, v + 2)), CREAM, 1.8)
        elif i % 3 == 1:
            strand(s, [(x, 44), (x, 62)], IRON, 5, 2)
            solid(s, E(x, 77, 18), COPPER, 2.6, lambda: s.line(E(x, 77, 12), COPPER[2], 1.4))
        else:
            for turn in (60, 120, 75, 105, 90):
                herb_leaf(s, x, 54, 1.8, turn, wide=3.6)
            s.pen(f"M{x - 5} 58h10", WINE[0], 4)
    solid(s, R(-10, -6, 1300, 52), OAK, 3, gloss=0, paint=s.down(*OAK[::-1]))
    s.pen("".join(f"M{x} {14 + x % 23}q40-5 {70 + x % 40} 0" for x in range(0, 1280, 70)), OAK[2], 1.6, 0.6)


def card(s):
    card_view(s, backdrop, 480, 24, 0.75)
    card_stall(s, OAK, OAK, STONE)
    valance(s, (WINE[1], CHINA[1]), 24, 206, 30, 56, 26, 11)
    with s.moved(115, 128, 0.72):
        for paint in (kettle_back, soup_ready, kettle_front):
            paint(s)


# ---------------------------------------------------------------- Soup

MOUTH = E(0, -24, 62, 25)


def hearth(s):
    s.ground(3, 52, 80, 9)
    strand(s, [(-60, 50), (50, 44)], OAK, 11, 2.2)
    strand(s, [(60, 52), (-40, 44)], OAK, 11, 2.2)


def hearth_fire(s):
    glow(s, 0, 30, 100, "#ffa030", 0.7, 40)
    flames(s, [(-72, 46), (-60, 50), (-46, 52), (48, 52), (62, 50), (74, 46)], 40)


def kettle_back(s):
    strand(s, arc(0, -22, 68, 48, 180, 360, 9), IRON, 4, 2)
    s.both(MOUTH.grow(6), s.lin(*COPPER), OUT, 2.8)
    s.both(MOUTH, s.down("#7c3418", "#3c180c"), OUT, 1.4)


def kettle_front(s):
    belly = B((-66, -24, 0), (66, -24, 0), (73, 8), (52, 38), (0, 47), (-52, 38), (-73, 8)) - MOUTH
    solid(s, belly, COPPER, 3, lambda: dots(s, scatter(belly.grow(-7), 30, 2, 11), 3, "#ffd9b8", 0.3), 0.5)
    solid(s, tube(arc(0, -24, 65, 27, 0, 180, 11), 8), BRASS, 2.2, gloss=0)


def in_kettle(s, steps, liquid=None, k=1, y=-21):
    """The first so many of beef, potato and carrot."""
    with s.moved(0, y, k):
        if liquid:
            filling(s, liquid, 58, 0)
        for x, v in ((-34, -2), (2, -9), (26, 5), (-8, 6))[: 4 * (steps > 0)]:
            dice(s, x, v, 1, x, palette=SEARED if liquid is BROTH else RED_MEAT, r=8)
        for x, v in ((-18, -7), (38, -3), (9, 6))[: 3 * (steps > 1)]:
            dice(s, x, v, 1, x, palette=POTATO_FLESH, r=7.5)
        for x, v in ((-24, 7), (20, -8), (-44, 2), (-3, -2))[: 4 * (steps > 2)]:
            piece(s, E(x, v, 7.5, 5.5), CARROT)
        if liquid is BROTH:
            flecks(s, scatter(E(0, 0, 48, 13), 14, 2, 8), 3, HERB[2], 2.2)


def soup_ready(s):
    in_kettle(s, 3, BROTH)


def soup(s, raw):
    in_kettle(s, 3, STOCK if raw else BROTH)
    if raw:
        bubbles(s, E(0, -21, 54, 16), 12)


def soup_bowl(s, inside=None):
    def empty():
        s.fill(E(0, -4, 38, 12), s.down(CHINA[2], CHINA[0]))

    bowl(s, 0, -4, 0.88, inside=inside or empty, palette=CLAY, band=CHINA[1])


def bowl_of_soup(s):
    soup_bowl(s, lambda: in_kettle(s, 3, BROTH, 0.66, -5))


def jug(s):
    strand(s, [(-18, -16), (-36, -12), (-34, 10), (-20, 16)], PAL["blue"], 6, 2.2)
    body = B((-18, -28, 0), (30, -30, 0), (18, -14), (28, 12), (19, 33, 0), (-19, 33, 0), (-27, 10), (-17, -14)).soft(1.5)
    solid(s, body, PAL["white"], 2.8, lambda: s.fill((R(-30, 0, 60, 8) | R(-30, 12, 60, 3)) & body, PAL["blue"][2]))
    s.both(E(4, -28, 22, 6), s.lin(*STOCK[:3]), OUT, 2)


def pouring_jug(s):
    """Without its shadow and pips. It tips clockwise, so the broth leaves its lip to the right."""
    jug(s)
    solid(s, stroke_shape([(14, -29), (30, -32), (40, -26)], 8, 9, 6), STOCK, 1.6)


def broth_jug(s):
    s.ground(3, 33, 28, 6)
    jug(s)


def step_mark(s, count):
    """The order in which things go into the kettle, as on a die."""
    s.both(R(-16, 12, 32, 29, 7), CHINA[0], OUT, 2.4)
    corners = [(-8, 34), (8, 19), (-8, 19), (8, 34)]
    pips = {1: [(0, 26.5)], 2: corners[:2], 3: [*corners[:2], (0, 26.5)], 4: corners}[count]
    dots(s, pips, 4, WINE[1])


def soup_stall(name, count, paint):
    return layer(name, lambda s: (paint(s), step_mark(s, count)))


# ---------------------------------------------------------------- Sausages and vegetables


def stone_hob(s, palette):
    s.ground(3, 33, 34, 5)
    body = B((-30, -8, 0), (30, -8, 0), (33, 32, 0), (-33, 32, 0)).soft(4)
    solid(s, body, palette, 2.6, lambda: s.pen("M-31 16h62M-20 16v15m40 0v-15", palette[2], 1.5))
    s.both(R(-11, 15, 22, 16, 6), "#2b1a18", OUT, 1.8)


def hob_fire(s):
    flames(s, [(-4, 28), (4, 28), (-26, 6), (26, 6)], 12)


def skillet_sausages(s, raw):
    for y in (-22, -12):
        sausage(s, 0, y, 0.66, -4, raw=raw)


def pan_vegetables(s, raw):
    if raw:
        cabbage(s, -8, -22, 0.7)
        carrot(s, 8, -11, 0.66, -10)
    else:
        filling(s, BROTH, 27, -14)
        garden_mix(s, -10, -15, 0.8)
        garden_mix(s, 10, -14, 0.8, flip=True)


def plated_sausages(s):
    for x, y in ((2, -19), (-1, -5)):
        sausage(s, x, y, 0.95, -7)


@placed
def mash(s):
    solid(s, lobes(0, -2, 20, 12, 7, 7) | lobes(0, -10, 12, 9, 6, 5), CREAM, 1.6, lambda: s.pen("M-12 0q10 7 23-1", CREAM[2], 1.6))
    dice(s, 0, -15, palette=GOLDEN, r=4.6)


@placed
def pickle(s):
    shape = stroke_shape([(-13, 2), (0, -2), (13, 1)], 10, 13, 9)
    solid(s, shape, PICKLE, 1.5, lambda: dots(s, scatter(shape.grow(-2), 7, 1, 4), 1, PICKLE[3], 0.7))


def plated_pickles(s):
    pickle(s, -26, 0, 1, -28)
    pickle(s, -21, 9, 1, -8)


def pickle_jar(s):
    s.ground(3, 33, 32, 6)
    jar = R(-29, -22, 58, 56, 14)
    solid(s, jar, ("#f4fcdc", "#d4e8a4", "#a4c478"), 2.8, lambda: [pickle(s, x, 7, 1.3, 80 + x) for x in (-15, 15, 0)])
    solid(s, R(-24, -31, 48, 12, 4), WINE, 2.4)


def vegetable_basket(s):
    def harvest():
        cabbage(s, 2, -22, 0.8)
        broccoli(s, -21, -14, 1.1, -14)
        pepper(s, 22, -14, 0.85, 12)
        carrot(s, 0, -3, 0.95, -6)

    basket(s, inside=harvest, half=42)


# ---------------------------------------------------------------- Bread


def bread_oven(s):
    s.ground(3, 52, 96, 8)
    solid(s, R(30, -68, 28, 40, 3), STONE, 2.6)
    dome = B((-88, 46, 0), (-80, -8), (-46, -42), (0, -52), (46, -42), (80, -8), (88, 46, 0))
    solid(s, dome, STONE, 3, lambda: [s.line(W(x, y, 12, 7, 0.15, 6, int(x)), STONE[2], 1.4) for x, y in arc(0, 30, 72, 66, 185, 355, 9)])
    s.both(B((-54, 40, 0), (-46, 0), (0, -20), (46, 0), (54, 40, 0)), s.down("#241412", "#5a3222"), OUT, 2.8)
    solid(s, R(-92, 38, 184, 14, 5), OAK, 2.8)


@placed
def loaf(s, raw=False):
    round_loaf = W(0, -7, 28, 19, 0.03)
    solid(s, round_loaf, CREAM if raw else BAKED, 2, lambda: s.pen("M-16-17l10 14M-4-22l11 17M9-21l9 13", "#fff0c8", 3.4))


def loaves_baking(s):
    glow(s, 0, 20, 54, "#ff9a2c", 1, 28)
    for x in (-23, 23):
        loaf(s, x, 28, 0.76, raw=True)


def gravy(s, palette, y, half):
    filling(s, palette, half, y)
    if palette is PESTO:
        s.pen(arc(0, y, half * 0.45, half * 0.14, 0, 290, 7), "#fff", 2.2)
        herb_leaf(s, 0, y, 0.8, -40)
    else:
        for x, v in ((-0.45, 0), (0.05, -4), (0.45, 1)):
            dice(s, x * half, y + v - 1, palette=CREAM, r=5.4)


def filled(s, palette):
    s.both(E(0, -17, 24, 11), "#fff0c8", BAKED[3], 1.6)
    gravy(s, palette, -17, 21)
    glaze(s, E(-8, -11, 7, 3), [(-8, -10, 11)], palette)


def gravy_pot(name, palette):
    look = [layer(name, lambda s: pot(s, 0, 0, half=35, high=20, palette=PAL["iron"], inside=lambda: gravy(s, palette, 0, 30)))]
    return look, dict(looks={"Idle or ClickAnimation1": look}, moves="inn_moves")


# ---------------------------------------------------------------- The kitchen

BEEF = Part("stewing_beef", ["MeatStorage"], bowl_of_soup)
POTATOES, CARROTS = Part("potatoes", ["PotatoStorage"], lambda s: None), Part("carrots", ["CarrotStorage"], lambda s: None)
LADLED = Part("broth", ["SuopStorage", "SoupPan", "SoupPan"], lambda s: None)
SAUSAGES = Part("sausages", ["SausageStorage", "SausagePan1"], plated_sausages)
MASH = Side("mash", ["PasteStorage"], layer("plated_mash", mash, -21, 7, 1.1), 1)
VEGETABLES = Side("vegetables", ["VeggiesStorage", "VaggiePan1"], layer("plated_vegetables", garden_mix, 23, 4, 1.05), 2)
PICKLES = Side("pickles", ["CucumberStorage"], plated_pickles, 1)
BREAD = Part("bread_bowl", ["BreadStorage"], layer("plated_loaf", loaf))
HERB_GRAVY = Topping("herb_gravy", ["GreenGravy"], layer("plated_herb_gravy", filled, PESTO), 1)
PANEER = Topping("paneer_gravy", ["PaneerGravy"], layer("plated_paneer_gravy", filled, PANEER_GRAVY), 1)

kettle_looks = {f"AddItemStep{step}": layer(f"kettle_step{step}", in_kettle, step, STOCK if step == 4 else None) for step in (1, 2, 3, 4)}
kettle_looks |= {state: look[-1] for state, look in cooking(hearth, hearth_fire, soup, embers=(0, -22)).items() if state != "Idle"}
broth_stall = soup_stall("broth_stall", 4, broth_jug)
pewter = layer("pewter_plate", dinner_plate, rim="#5c7cb4", palette=STEEL, half=54)
trencher = layer("trencher", dinner_plate, rim=CANE[1], palette=CANE, half=38)
bread_looks = looks_of([trencher], BREAD, dict(ItemInPlate=[], ToppingOne=[HERB_GRAVY], ToppingTwo=[PANEER]))
TOPPINGS = dict(topping1=["CreamAdd"], topping2=["Pick3"], topping3=["ExtraItemAdd"])


def hob_looks(name, palette, food, pan):
    return sized(cooking(layer(name, stone_hob, palette), hob_fire, food, pan), 1.18)


def gravy_stall(part, palette, x):
    look, more = gravy_pot(part.item + "_pot", palette)
    return stall("bread", part, look[0], [x, 562], (88, 70)) | more


write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=40,
    name="Soup Kettle Inn",
    stations=[
        dict(
            name="soup", kind="manual", raw_code="1", item="soup_kettle", plate_item="soup_bowl", never_burns=True,
            sounds=dict(cook=["KettleSimmer"], plate=["Ladle"]),
            slots=slots("SoupPan", [[92, 440]]), reach=[150, 130], timer=[64, -62],
            slot_looks={"Idle": [hearth, kettle_back, kettle_front]}
            | {state: [hearth, hearth_fire, kettle_back, food, kettle_front] for state, food in kettle_looks.items()},
            plates=plates([[222, 484], [308, 484], [265, 412]], reach=(80, 66)),
            plate_looks=dict(Idle=[soup_bowl], ItemInPlate=[bowl_of_soup]),
            plate_cover=[layer("locked_bowl", plate_cover, 0, 0, 0.8, colour=WINE[0])],
        ),
        dict(
            name="sausage", kind="manual", raw_code="0", item="sausage_skillet", plate_item="pewter_plate",
            sounds=dict(cook=["GujaratDabeliFry1"], **TOPPINGS, plate=["Pick2"]),
            slots=numbered("SausagePan", row(402, 88, 406)), reach=[86, 86],
            slot_looks=hob_looks("brick_hob", BRICK, skillet_sausages, layer("skillet", frying_pan, 0, -15, 0.74, handle=IRON)),
            plates=plates(row(464, 144, 492)),
            plate_looks=looks_of([pewter], SAUSAGES, {
                "RawItemOnPlate": [], "ToppingOne": [MASH], "ToppingTwo": [VEGETABLES], "ToppingThree": [PICKLES],
                "ToppingOneFinal or ToppingTwoFinal": [MASH, VEGETABLES], "ToppingTwoFinal1 or ToppingThreeFinal": [PICKLES, VEGETABLES]}),
        ),
        dict(
            name="vegetables", kind="manual", item="vegetable_pan", plates_of="sausage",
            sounds=dict(cook=["MumbaiEggFry1"], **TOPPINGS, plate=["Pick3"]),
            slots=numbered("VaggiePan", row(674, 88, 406)), reach=[86, 86],
            slot_looks=hob_looks("mossy_hob", MOSS, pan_vegetables, layer("copper_pan", frying_pan, 0, -15, 0.74, palette=COPPER, handle=BRASS)),
        ),
        dict(
            name="bread", kind="machine", raw_code="2", item="bread_oven",
            sounds=dict(making=["GujaratJalebi"], plate=["Pick1"], topping1=["CreamAdd"]),
            slots=slots("BreadStorage", [[1010, 404]]), reach=[170, 96], timer=[-70, -40],
            slot_looks=dict(Idle=[bread_oven], MachineMaking=[bread_oven, loaves_baking]),
            plates=plates(row(918, 86, 488), reach=(80, 64)), plate_looks=bread_looks,
            plate_cover=[layer("locked_trencher", plate_cover, 0, 0, 0.8, colour=WINE[0])],
        ),
    ],
    things=[
        under("soup", stone_hearth, 4, 354),
        stall("soup", BEEF, soup_stall("beef_stall", 1, lambda s: bowl(s, inside=lambda: heaped(s, dice, palette=RED_MEAT, r=11), half=38)),
              [48, 564], (84, 74)),
        stall("soup", POTATOES, soup_stall("potato_stall", 2, lambda s: sack(s, inside=lambda: heaped(s, potato, 0.75))), [135, 564], (84, 74)),
        stall("soup", CARROTS, soup_stall("carrot_stall", 3, lambda s: crate(s, inside=lambda: heaped(s, carrot, 0.66), half=38)),
              [222, 564], (84, 74)),
        stall("soup", LADLED, broth_stall, [312, 564], (84, 74)) | dict(looks=dict(Idle=[broth_stall], ItemAddInPan=[pouring_jug]), moves="inn_moves"),
        stall("sausage", SAUSAGES, layer("sausage_board", lambda s: (board(s, 0, 14), [sausage(s, 0, y, 0.95, raw=True) for y in (2, 17)])),
              [426, 562]),
        stall("sausage", MASH, layer("mash_bowl", lambda s: bowl(s, inside=lambda: mash(s, 0, -3, 1.6), palette=PAL["blue"])), [550, 562]),
        stall("sausage", PICKLES, pickle_jar, [666, 562]),
        stall("vegetables", VEGETABLES, vegetable_basket, [786, 562]),
        gravy_stall(HERB_GRAVY, PESTO, 906),
        gravy_stall(PANEER, PANEER_GRAVY, 1002),
        dustbin(),
    ],
    locked=dict(slot=[layer("locked_hob", stove_cover, 0, 0, 0.78, colour=WINE[0])], plate=[layer("locked_plate", plate_cover, colour=WINE[0])]),
    dishes=menu(
        ("0", "Inn Sausages", SAUSAGES),
        ("2", "Crusty Loaf", BREAD),
        ("1", "Kettle Soup", BEEF, POTATOES, CARROTS, LADLED),
        ("01", "Sausages and Mash", SAUSAGES, MASH),
        ("21", "Herb Gravy Loaf", BREAD, HERB_GRAVY),
        ("02", "Sausages with Vegetables", SAUSAGES, VEGETABLES),
        ("04", "Sausages with Pickles", SAUSAGES, PICKLES),
        ("22", "Paneer Loaf", BREAD, PANEER),
        ("03", "Coachman's Supper", SAUSAGES, MASH, VEGETABLES),
        ("05", "Landlady's Plate", SAUSAGES, PICKLES, VEGETABLES),
    ),
)
