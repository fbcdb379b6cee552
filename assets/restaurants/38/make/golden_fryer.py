"""Golden Fryer: a fry shop on a square in Andalusia, in the gold of a late afternoon. One trough of oil with three baskets,
three small pans whose fritters meet on the tapas plates, and a tiled oven for custard tarts."""

from art import *
from art.foods.meat import *
from art.kitchen import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under

GOLDEN_AIR = "#ffe2a0"
COBALT = ("#7fa8f0", "#2f5cc0", "#1c3684")
SAFFRON = ("#ffeb8a", "#ffc22e", "#dd8a0e")
OLIVE = ("#b4d070", "#6f9c40", "#44702e")
OIL = ("#fff09a", "#fcbf32", "#e08410")
AUBERGINE = ("#b874dc", "#722ea4", "#47177a", "#2c0e4c")
CHURRO = ("#fbcf84", "#dd8a34", "#b05a18", "#6a320c")
CAKE = ("#fff0a0", "#fbc444", "#e08c1c", "#8a4c0c")
PRAWN = ("#ffd0a8", "#ff8a54", "#e8502c", "#8a2410")
PRAWN_RAW = ("#fbf0f0", "#e0ccd4", "#b4a0b8", "#6e5a78")
CHORIZO = ("#f5784a", "#cc2c1c", "#8f1614", "#520c0c")
TOMATO = ("#ff9a78", "#f03c2c", "#bc1c1c", "#701010")
PEAS = ("#dcfa8c", "#7cd03a", "#3f9824", "#22581a")

# ---------------------------------------------------------------- The place


def arches(places, y, wide, high):
    """Round-headed openings that stand on y, as one path."""
    return "".join(f"M{x - wide / 2:g} {y}v{wide / 2 - high:g}a{wide / 2:g} {wide / 2:g} 0 0 1 {wide} 0v{high - wide / 2:g}z" for x in places)


@placed
def bell_tower(s):
    stone, shadow = ("#ffe9bc", "#f5c27c", "#dd9a5c"), "#b8744e"
    for half, top, bottom in ((8, -222, -200), (15, -204, -176), (24, -180, -150), (35, -152, 0)):
        s.fill(R(-half, top, 2 * half, bottom - top), s.side(*stone))
        s.fill(R(-half - 3, top - 2, 2 * half + 6, 5, 2), "#fff3d8")
    s.fill(E(0, -224, 8, 10) & R(-10, -236, 20, 12), "#e8a83a")
    s.pen("M0-232v-12", "#e8a83a", 2.4)
    s.fill(arches((-21, -7, 7, 21), -122, 9, 22) + arches((-9, 9), -156, 10, 18) + arches((0,), -182, 10, 16), shadow)
    lace = R(-28, -110, 17, 84) | R(11, -110, 17, 84)
    s.fill(stripes(lace, 9, 1.4, 35) | stripes(lace, 9, 1.4, -35), shadow, 0.5)
    s.fill(arches((0,), -82, 11, 24) + arches((0,), -44, 11, 24), shadow)


@placed
def white_house(s, high, wide=116, trim=SAFFRON[1], flowers=True):
    half = wide // 2
    s.fill(R(-half, -high, wide, high), s.side("#fffaf0", "#fdecd2", "#f0cfae"))
    s.fill(f"M{-half - 7} {-high}l12-20h{wide - 10}l12 20z", "#e08450")
    s.pen("".join(f"M{x} {-high - 17}v16" for x in range(-half + 6, half, 9)), "#b85c38", 2, 0.7)
    s.fill(R(-half, -high, wide, 6), trim)
    for y in range(58 - high, -20, 66):
        windows = arches((-27, 27), y, 22, 40)
        s.pen(windows, trim, 7)
        s.fill(windows, "#6f8cc0")
        s.pen("".join(f"M{x - 17} {y - 14}h34v15h-34z" + "".join(f"M{x + u} {y - 14}v15" for u in (-10, -3, 4, 11)) for x in (-27, 27)), "#7a5e58", 1.5)
        if flowers:
            dots(s, [(x + u, y - 16 + u % 3) for x in (-27, 27) for u in (-13, -5, 4, 13)], 5, OLIVE[1])
            dots(s, [(x + u, y - 19 + u % 4) for x in (-27, 27) for u in (-13, -3, 6, 14)], 2.8, "#f0485c")


@placed
def orange_tree(s, seed):
    s.fill(stroke_shape([(0, 0), (2, -30), (0, -64)], 11, 8, 8), "#a8744c")
    crown = lobes(0, -96, 58, 48, 14, 13, seed)
    s.fill(crown, "#4f8a48")
    s.fill(crown & crown.move(-7, -9), s.lin("#c4dc6a", "#78b050", "#62a04c"))
    flecks(s, scatter(crown.grow(-10), 12, seed + 1, 15), 5, "#dcec8a", 3.4, 0.7, turn=-35)
    fruit = scatter(crown.grow(-9), 12, seed, 21)
    dots(s, fruit, 5.8, "#ff8f1f")
    dots(s, [(x - 1.8, y - 1.8) for x, y in fruit], 1.8, "#ffe2a0")


def backdrop(s):
    sky(s, "#58b4d8", "#b8dcd0", "#ffe9a4", "#ffc874", down_to=290)
    sun(s, 470, 200, 27, "#fffdf0", "#ffe27a", rays=12)
    cloud(s, 660, 140, 0.7, top="#fffaf0", under="#ffd9a0", seed=3)
    cloud(s, 330, 128, 0.5, top="#fffaf0", under="#ffd9a0", seed=5)
    roofs = "".join(f"M{x} 300v{-66 - x * 7 % 30}l26-12l26 12V300z" for x in range(280, 1000, 47))
    s.fill(roofs, "#f7c890")
    s.fill(E(742, 214, 30, 34) | R(708, 212, 68, 60), s.side("#fbd8a0", "#eab078"))
    s.pen("M742 182v-14", "#eab078", 5)
    bell_tower(s, 872, 322, 0.94)
    s.fill(R(300, 244, 680, 80), s.down("#fff0d4", "#fbd8a8"))
    s.fill(R(300, 236, 680, 10), "#e8925c")
    openings = arches(range(332, 980, 56), 322, 38, 62)
    s.pen(openings, "#e8925c", 8)
    s.fill(openings, s.down("#c8865c", "#f0b880"))
    dots(s, [(x, 257) for x in range(360, 960, 56)], 4, "#6f9cd8")
    for x, high, trim in ((30, 200, COBALT[0]), (148, 216, SAFFRON[1]), (266, 156, COBALT[0]), (1020, 160, SAFFRON[1]),
                          (1138, 210, COBALT[0]), (1256, 190, SAFFRON[1])):
        white_house(s, x, 324, high=high, trim=trim)
    s.fill(R(0, 318, 1280, 30), "#f0c48c")
    places = sagging(206, 126, 1080, 128, 34, 25)
    s.pen(places, "#b8865c", 1.3)
    for i, colour in enumerate(("#f0584c", "#fffaf0", "#58b070")):
        lanterns = [(x, y + 9) for x, y in places[1 + i : -1 : 3]]
        dots(s, lanterns, 8, colour)
        s.pen("".join("M%sq-8 8 0 16q8-8 0-16m-3 0h6m-6 16h6" % J(x, y - 8) for x, y in lanterns), dim(colour, 0.2), 1.1)
    for i, (x, k) in enumerate(((206, 0.86), (1176, 1), (964, 0.7))):
        orange_tree(s, x, 334, k, seed=i + 1)
    birds(s, [(770, 124), (794, 112), (560, 120)], "#8a6a58", 0.7)


def azulejos(s, left, right, y, size):
    """A row of painted tiles."""
    half, middles = size / 2, [left + (i + 0.5) * size for i in range(int((right - left) / size))]
    s.fill(R(left, y, right - left, size), "#fffdf5")
    s.fill("".join("M%sl%sz" % (J(x, y), J(half, half, -half, half, -half, -half)) for x in middles), COBALT[1])
    dots(s, [(x, y + half) for x in middles], size * 0.2, SAFFRON[1])
    dots(s, [(x + half, y + v) for x in middles for v in (size * 0.14, size * 0.86)], size * 0.1, OLIVE[1])


def counter(s):
    rows, step = (44, 92, 147, 210, 282), 96
    tiles(s, ("#f9cfae", "#f0b08a", "#fff0dc"), step, rows, seed=3)
    for i, y in enumerate(rows[1:-1]):  # little painted ones where the joints meet
        places = [(towards_back(x, y), y) for x in range(-96 + i % 2 * step // 2, 1400, 2 * step)]
        s.fill("".join("M%sl13 9l-13 9l-13-9z" % J(x, v - 9) for x, v in places), "#fffaf0")
        dots(s, places, 3.6, COBALT[0])
    azulejos(s, 0, 1280, 24, 20)
    azulejos(s, 0, 1280, 292, 20)
    edges(s, COBALT)


def glazed_board(s, board):
    """Cool and pale under so much that is golden brown."""
    s.both(board, s.down("#dcebf2", "#f4fafb"), COBALT[0], 3)


def canopy(s, left, right, top, bottom, step):
    """Red cloth with white dots, in two flounces."""
    for y, shift, paint in ((bottom, step / 2, s.down(SAFFRON[2], *SAFFRON[1::-1])), (bottom - step * 0.3, 0, s.down("#b81c24", "#f0443c"))):
        ends = [left + shift + i * step for i in range(int((right - left - shift) / step) + 1)]
        cloth = many([R(left, top, right - left, y - top, 4)] + [E(x, y, step * 0.54, step * 0.34) for x in ends])
        s.both(cloth, paint, OUT, 2.6)
    for rank, v in enumerate(range(int(y + step * 0.08), int(top + 4), -int(step * 0.42))):
        dots(s, [(x + rank % 2 * step / 2, v) for x in ends[: len(ends) - rank % 2]], step * 0.115, "#fffaf0")


def awning(s):
    canopy(s, -8, 1300, -10, 70, 54)


def card(s):
    card_view(s, backdrop, 620, 24, 0.74)
    s.fill(R(0, 206, 230, 24), s.down("#f0c48c", "#d99c64"))
    card_stall(s, COBALT, PAL["white"], CLAY, lambda front: azulejos(s, 35, 196, 180, 32))
    canopy(s, 40, 190, 46, 78, 30)
    for x, k, food in ((72, 0.9, served_prawns), (158, 0.9, served_potatoes)):
        with s.moved(x, 150, k):
            cazuela(s)
            food(s)


# ---------------------------------------------------------------- The deep fryer

TROUGH = rr([(-141, -36), (141, -36), (150, 10), (-150, 10)], 9)


def fryer(s):
    feet(s, 130, 52)
    whole = rr([(-149, -45), (149, -45), (160, 17), (156, 50), (-156, 50), (-160, 17)], 9)
    s.fill(whole, s.lin("#fff8d8", *BRASS[:2]))
    solid(s, whole & R(-170, 17, 340, 40), COPPER, 2, paint=s.down(*COPPER))
    dots(s, [(side * x, 34) for side in (-1, 1) for x in (104, 122, 140)], 3, BRASS[0])
    s.line(whole, OUT, 3)
    s.both(TROUGH.grow(1.5), s.down("#6e4a28", "#b8884c"), OUT, 2)
    s.both(R(-84, 25, 168, 18, 8.9), "#5a3220", OUT, 2)
    piece(s, B((-96, 23, 0), (-90, 36), (-96, 42), (-102, 36)), (*OIL, OUT), 1.5)


def oil_surface(s, palette):
    pool = TROUGH & TROUGH.move(0, 6)
    s.fill(pool, s.down(*palette[::-1]))
    s.pen("M-132-22h30M-58-24h16M40-24h22M112-22h20", "#fff", 2.2, 0.6)


def fresh_oil(s):
    oil_surface(s, OIL)


def burnt_oil(s):
    oil_surface(s, ("#7a5230", "#4a2c18", "#2a160c"))
    for i, x in enumerate((-128, -50, 50, 128)):
        s.fill(lobes(x, -48, 22, 15, 8, 7, i) | lobes(x + 8, -72, 15, 11, 6, 6, i + 1), "#5c4c48", 0.75)


def oil_can(s):
    strand(s, [(-42, -98), (-50, -78), (-51, -14)], (*OIL, OIL[2]), 6, 0.8)
    with s.moved(-8, -82, rot=-62):
        strand(s, [(14, -14), (27, -8), (26, 10), (16, 14)], (*BRASS, OUT), 4, 1.8)
        can = B((-5, -38, 0), (3, -38, 0), (6, -22), (18, -8), (19, 22, 0), (-19, 22, 0), (-18, -8), (-8, -22)).soft(2)
        solid(s, can, OLIVE, 2.6)
        label(s, 0, 5, lambda s, x, y: piece(s, E(x, y, 4.4, 6, 25), (*OLIVE, OUT), 1.2), 10)


def oil_gauge(s):
    s.fill(R(-81, -6, 162, 12, 5.9), "#fff3d8")


def oil_used(s):
    s.fill(R(-81, -6, 162, 12, 5.9), s.side("#ffd84a", "#f0961c", "#b8500f", "#5a2410"))
    s.pen("".join(f"M{-81 + 16.2 * i:.1f}-6v12" for i in range(1, 10)), "#fff3d8", 1.4)


oil_used.size = (162, 12)
BASKET = rr([(-38, -21), (38, -21), (42, 17), (-42, 17)], 7)


def wire_basket(s):
    strand(s, [(0, -21), (0, -34)], STEEL, 4, 1.6)
    solid(s, R(-7, -48, 14, 19, 5), COBALT, 2.2)
    s.fill(stripes(BASKET, 8, 1.1, 45) | stripes(BASKET, 8, 1.1, -45), "#8a5410", 0.55, 0.4)
    s.line(BASKET, OUT, 6.4)
    s.line(BASKET, STEEL[0], 3)


def seething(s):
    bubbles(s, BASKET - BASKET.grow(-13), 14)


@placed
def wedge(s, raw=False):
    shape = B((-17, -2, 0), (0, -8), (17, -2, 0), (10, 7), (-9, 8)).soft(2.6)
    piece(s, shape, POTATO_FLESH if raw else FRIED, 1.7)
    s.fill(shape.grow(-0.8) - shape.move(0, -4.4), "#d9b070" if raw else "#c8701e")
    if not raw:
        dots(s, [(-6, -3), (2, -4), (7, -1)], 0.9, "#d93a1c")


@placed
def prawn(s, raw=False):
    palette = PRAWN_RAW if raw else PRAWN
    for turn in (150, 195):
        herb_leaf(s, -3, 10, 0.66, turn, palette=palette if raw else TOMATO)
    body = stroke_shape([(-11, -6), (1, -11), (12, -3), (8, 8), (-3, 10)], 14, 12, 5)
    rings = lambda: s.pen("M-5-16l2 11M4-17l-2 11M14-11l-8 7M18 0l-11 0M11 11l-5-6", "#fff6ea", 1.6, 0.9)
    solid(s, body, palette, 1.8, rings, 0.6)


@placed
def chorizo(s, raw=False):
    link = stroke_shape([(-13, 0), (0, 2), (13, 0)], 14, 16, 14)
    fat = lambda: flecks(s, scatter(link.grow(-2.6), 7, 2, 4), 0.8, "#ffd9b8", 1.7)
    solid(s, link, ("#ffb4a0", "#ee7468", "#c84848", "#7d2028") if raw else CHORIZO, 1.9, fat, 0.8)


def heap_of(food, places, k=1):
    def heap(s, raw=False):
        for x, y, turn in places:
            food(s, x, y, k, turn, raw=raw)

    return heap


potatoes = heap_of(wedge, ((-10, -14, -24), (12, -13, 20), (-19, -2, -12), (19, -1, 14), (-1, -4, 8), (-9, 7, 12), (11, 7, -14)), 1.1)
prawns = heap_of(prawn, ((1, -12, -10), (-18, 0, -25), (17, 1, 15)))
chorizos = heap_of(chorizo, ((2, -13, -8), (-14, 0, 28), (15, 2, -24)))


def in_the_oil(name, heap):
    def food(s, raw):
        heap(s, raw)

    food.__name__ = f"frying_{name}"
    return cooking(wire_basket, seething, food, embers=(0, -2))


def cazuela(s):
    s.ground(3, 15, 44, 14)
    s.both(hull(E(0, -2, 45, 19), E(0, 9, 40, 16)), s.side(*CLAY), OUT, 2.6)
    s.both(E(0, -2, 45, 19), s.lin("#ffc49a", CLAY[0], CLAY[1]), OUT, 1.4)
    s.fill(E(0, -1, 39, 15), s.lin("#e8cfa4", "#fff6e0", "#fffdf5"))
    s.line(E(0, -1, 39, 15), CLAY[2], 1.2)


def served_potatoes(s):
    with s.moved(0, -7, 1.05):
        potatoes(s)
    glaze(s, W(0, -16, 15, 6.5, 0.12, 9, 3), [(-9, -12, 7), (6, -11, 9)])
    drizzle(s, -9, 10, -17, 3, ("#ffffff", "#fffbe8", "#f3dfae", "#a8824a"), 2, 3, 2)


def served_prawns(s):
    with s.moved(0, -8, 1.05):
        prawns(s)


def served_chorizo(s):
    with s.moved(0, -7, 1.1):
        chorizos(s)
    sprig(s, 0, -12, 0.7, -20)


def potato_sack(s):
    def heap():
        for i, (x, y) in enumerate(((-10, -22), (12, -21), (-18, -10), (18, -9), (0, -9))):
            potato(s, x, y, 1, x * 2, seed=i)

    sack(s, inside=heap, badge=lambda s, x, y: wedge(s, x, y, 0.55, -25))


def prawn_tray(s):
    def heap():
        for x, y, turn in ((-14, -9, -10), (15, -9, 10), (-21, 7, -20), (2, 6, 0), (24, 7, 15)):
            prawn(s, x, y, 0.88, turn)

    tray(s, inside=heap, ice=True, half=46)


def chorizo_board(s):
    board(s, 0, 11, half=46)
    for x, y, turn in ((-17, 0, -14), (18, -1, 12), (-18, 15, 6), (18, 15, -8), (0, -11, 0)):
        chorizo(s, x, y, 0.95, turn)


# ---------------------------------------------------------------- Tapas


@placed
def fritter(s, raw=False):
    """A round of aubergine, fried in its skin."""
    top = W(0, 0, 21, 13, 0.03, 9, 2)
    solid(s, extrude(top, 7), AUBERGINE, 2, gloss=0, paint=s.down("#9a48cc", AUBERGINE[1]))
    flesh = top.grow(-3.4)
    s.both(flesh, s.rad(*(POTATO_FLESH if raw else ("#fff6c0", "#fbd878", "#e8a440"))[:3]), AUBERGINE[3], 0.9)
    flecks(s, arc(0, 0, 9, 4.6, 0, 320, 9), 1, "#96581c", 1.8, turn=0)
    s.pen("M-14 12q5 4 11 4", "#fff", 1.4, 0.6)


@placed
def potato_cake(s, raw=False):
    top = W(0, 0, 22, 12.5, 0.04, 11, 5)

    def crust():
        if not raw:
            s.fill(W(1, 0, 14, 7, 0.15, 8, 2), "#d0701a", 0.55)
        flecks(s, scatter(top.grow(-3), 6, 3, 6), 2, "#4f9a2c", 1.8)

    slab(s, top, 9, POTATO_FLESH if raw else CAKE, w=2, inner=crust)


@placed
def churro(s, raw=False):
    """Ridged and sugared, 56 long."""
    palette = POTATO_FLESH if raw else CHURRO
    s.both(R(-28, -5.5, 56, 11, 3.4), s.down(*palette[:3]), palette[3], 1.8)
    s.pen("M-25-1.8h50M-25 2.2h50", palette[3], 1, 0.55)
    dots(s, [(x, x % 5 - 2.6) for x in range(-22, 24, 6)], 0.8, "#fff")


PAN_OIL = E(0, -13, 43, 17)


@placed
def pan_stove(s, palette, badge):
    feet(s, 34, 39)
    solid(s, rr([(-45, -2), (45, -2), (49, 37), (-49, 37)], 8), palette, 2.8)
    for x in (-34, 34):
        knob(s, x, 25, x, 6.5)
    for side in (-1, 1):
        strand(s, [(side * 46, -20), (side * 54, -17), (side * 54, -9), (side * 46, -6)], (*BRASS, OUT), 3, 1.6)
    s.both(hull(E(0, -14, 49, 22), E(0, -5, 42, 18)), s.side(*COPPER), OUT, 2.6)
    s.both(E(0, -14, 49, 22), s.lin("#ffe0c4", *COPPER[:2]), OUT, 1.4)
    s.both(PAN_OIL, s.lin(*OIL[::-1]), COPPER[2], 1.4)
    s.pen(arc(0, -13, 36, 12, 200, 250, 4), "#fff", 2, 0.7)
    label(s, 0, 24, badge, 13)


def at_work(name, food, places, k):
    def working(s):
        heap_of(food, places, k)(s, raw=True)
        bubbles(s, PAN_OIL - PAN_OIL.grow(-9), 12)

    return layer(f"{name}_frying", working)


def rack(s):
    """Paper on which fritters drain."""
    paper = rr([(-46, -16), (46, -16), (53, 19), (-53, 19)], 6)
    s.fill(paper.move(2, 8), OUT, 0.18)
    slab(s, paper, 5, STEEL, w=2.4)
    s.both(lobes(0, 1, 47, 15, 5, 22), "#fffaf0", "#c9b8a4", 1)


def tapas_plate(s):
    dinner_plate(s, rim=COBALT[1], pattern=SAFFRON[0], half=54)


def plated_fritters(s):
    for x, y, turn in ((-13, -11, -12), (12, -8, 8)):
        fritter(s, x, y, 1.1, turn)


def plated_cakes(s):
    potato_cake(s, -11, -9, 1.1, -5)
    potato_cake(s, 11, -13, 1.1, 10)


def plated_churros(s):
    churro(s, -4, -35, 1.08, -18)
    churro(s, 6, -29, 1.08, -6)


def plated_tomato(s):
    tomato_slice(s, -30, 4, 13, 0.85, -15)
    tomato_slice(s, -16, 10, 13.5, 0.8)


def pea_heap(s, x, y, ranks, r=4.8):
    for rank, count in enumerate(ranks):
        for i in range(count):
            u, v = x + (i - (count - 1) / 2) * r * 1.8, y + rank * r * 1.2 + i % 2
            piece(s, E(u, v, r), PEAS, 1.2)


def plated_peas(s):
    pea_heap(s, 23, 0, (2, 4, 3), 5)


def tomato_bowl(s):
    def heap():
        piece(s, W(8, -20, 17, 15, 0.03), TOMATO, 1.9)
        s.both(star(8, -30, 9, 3).size(1, 0.6), HERB[1], HERB[3], 1.1)
        for x, y, turn in ((-19, -11, -25), (20, -5, 20), (-3, -3, 0)):
            tomato_slice(s, x, y, 15, 0.8, turn)

    bowl(s, inside=heap, band=COBALT[1], half=41)


def pea_pot(s):
    def heap():
        herb_leaf(s, 6, -14, 1.7, -48, palette=PEAS, wide=4)
        pea_heap(s, 0, -22, (3, 5, 7, 6), 5.3)

    bowl(s, inside=heap, palette=SAFFRON, band=COBALT[1], half=39, belly=1.04)


# ---------------------------------------------------------------- Custard tarts

TART_MOUTH = B((-62, 28, 0), (-62, -4), (-42, -30), (0, -39), (42, -30), (62, -4), (62, 28, 0))


@placed
def tart(s, raw=False):
    pastry = POTATO_FLESH if raw else BAKED
    cup = hull(E(0, -6, 25, 11), E(0, 8, 18, 7))
    solid(s, cup, pastry, 2, lambda: s.fill(stripes(cup, 7, 1.2), pastry[3], 0.35), 0)
    solid(s, lobes(0, -8, 27, 13, 4.4, 15), pastry, 1.8, gloss=0)
    s.both(E(0, -9, 20.5, 8.6), s.rad("#fff8b8", "#ffdf4a", "#f7b828"), pastry[2], 1.2)
    if not raw:
        s.fill(many([W(-7, -10, 5.5, 2.8, 0.2, 6), W(7, -7, 5, 2.4, 0.2, 6, 2), W(6, -13, 3, 1.5)]), "#8f3e12", 0.85)
    s.pen("M-15-11q3-4 9-4", "#fff", 1.6, 0.8)


def oven(s):
    s.ground(3, 62, 90, 8)
    solid(s, R(38, -76, 24, 40, 3), CLAY, 2.8)
    solid(s, R(33, -82, 34, 11, 4), CLAY, 2.6)
    dome = B((-84, 34, 0), (-84, -8), (-58, -48), (0, -62), (58, -48), (84, -8), (84, 34, 0))
    solid(s, dome, PAL["white"], 3)
    s.both(TART_MOUTH.grow(11) & R(-90, -70, 180, 100), s.lin(*COBALT), OUT, 1.8)
    dots(s, [(x, y) for x, y in curvepts([(-67.5, 20), (-67.5, -5), (-46, -34.5), (0, -44.5), (46, -34.5), (67.5, -5), (67.5, 20)], False, n=2)], 2.8, SAFFRON[1])
    s.both(TART_MOUTH, s.down("#241412", "#5a3222"), OUT, 2.2)
    azulejos(s, -84, 84, 36, 24)
    s.line(R(-85, 34, 170, 26, 3), OUT, 3)
    solid(s, R(-91, 26, 182, 12, 5), CLAY, 2.6)


def oven_baking(s):
    s.fill(TART_MOUTH.grow(-1) & R(-70, -50, 140, 75), s.rad("#ffc04a", "#d04a1a", "#4a1812", a=(0.5, 0.95, 0.85)))
    flames(s, [(x, 12) for x in range(-48, 50, 16)], 34)
    for x in (-38, 0, 38):
        tart(s, x, 15, 0.66, raw=True)


def saucer(s):
    dinner_plate(s, rim=SAFFRON[1], pattern=COBALT[1], half=36)


# ---------------------------------------------------------------- The kitchen

POTATOES = Part("potatoes", ["PotetoHolder", "PotetoFryer"], served_potatoes)
PRAWNS = Part("prawns", ["ShrimplHolder", "SrimpFryer"], served_prawns)
SAUSAGES = Part("chorizo", ["SausageHolder", "SausageFryer"], served_chorizo)
FRITTERS = Part("aubergine_fritters", ["BrinjelFryer", "BrinjelStorage"], plated_fritters)
CAKES = Part("potato_cakes", ["TikkiFryer", "TikkiStorage"], plated_cakes)
CHURROS = Part("churros", ["ChurrosPan", "ChurrosStorage"], plated_churros, -1)
TOMATOES = Side("tomato", ["TomatoStorage"], plated_tomato, 1)
GREEN_PEAS = Side("peas", ["MatterStorage"], plated_peas, 2)
TART = Part("custard_tart", ["PastryOven"], layer("plated_tart", tart, 0, -6))

TOPPED = {
    "RawItemOnPlate#": (),
    "ToppingOne#": (CHURROS,),
    "ToppingTwo#": (TOMATOES,),
    "ToppingThree#": (GREEN_PEAS,),
    "ToppingOneAddOne# or ToppingTwoAddOne#": (CHURROS, TOMATOES),
    "ToppingOneAddTwo# or ToppingThreeAddOne#": (CHURROS, GREEN_PEAS),
    "ToppingTwoAddTwo# or ToppingThreeAddTwo#": (TOMATOES, GREEN_PEAS),
    "ToppingFinalOne# or ToppingFinalTwo# or ToppingFinalThree#": (CHURROS, TOMATOES, GREEN_PEAS),
}
TAPAS = {states.replace("#", str(kind)): [tapas_plate, *stacked(base, *toppings)]
         for kind, base in enumerate((FRITTERS, CAKES), 1) for states, toppings in TOPPED.items()}

FRYER_X, STEP = 170, 100
PANS = (410, 528, 646)


def fried(name, code, part, heap):
    """The potatoes have the baskets and the dishes; the others take turns in them."""
    looks, first = in_the_oil(name, heap), part is POTATOES
    return dict(
        name=name, kind="manual", raw_code=code, item="deep_fryer", plate_item="clay_dish",
        **({} if first else dict(shares_slots="potatoes", shares_plate_places="potatoes")),
        sounds=dict(cook=["PunjabBhaturaFry1"], plate=["Pick2"]),
        slots=slots(part.taps[1], row(FRYER_X - STEP, STEP, 398)),
        slot_looks=looks if first else {state: look[1:] for state, look in looks.items()},
        reach=[96, 90],
        plates=plates(row(FRYER_X - STEP, STEP, 494), reach=[96, 66]),
        plate_looks=dict(Idle=[cazuela], ItemInPlate=[cazuela, part.layer]),
    )


def pan(name, x, part, food, palette, frying, k, resting):
    stove = layer(f"{name}_pan", pan_stove, palette=palette, badge=lambda s, x, y: food(s, x, y - 2, 0.46, resting[1] - 10))
    return dict(
        name=name, kind="machine", raw_code="", item=f"{name}_pan", holds=True, plate_cover=[],
        sounds=dict(making=["GujaratJalebi"], plate=["Pick1"]),
        slots=slots(part.taps[0], [[x, 400]]),
        slot_looks=dict(Idle=[stove], MachineMaking=[stove, at_work(name, food, frying, k)]),
        plates=plates([[x + u, 476] for u in (-27, 0, 27)], reach=[0, 0]),
        plate_looks=dict(Idle=[], ItemInPlate=[layer(f"{name}_draining", food, 0, -5, *resting)]),
    )


TWO = ((-16, -18, -6), (16, -14, 6))
write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=38,
    name="Golden Fryer",
    stations=[
        fried("potatoes", "1", POTATOES, potatoes),
        fried("prawns", "2", PRAWNS, prawns),
        fried("chorizo", "4", SAUSAGES, chorizos),
        pan("aubergine", PANS[0], FRITTERS, fritter, PAL["purple"], TWO, 0.86, (0.92, -22)),
        pan("potato_cake", PANS[1], CAKES, potato_cake, OLIVE, TWO, 0.82, (0.88, -22)),
        pan("churro", PANS[2], CHURROS, churro, PAL["red"], ((-4, -20, -8), (3, -8, -8)), 1, (1, -42)),
        dict(
            name="tapas", kind="plates", item="tapas_plate",
            sounds=dict(topping1=["ExtraItemAdd"], topping2=["ExtraItemAdd"], topping3=["ExtraItemAdd"]),
            plates=plates([[x, 568] for x in PANS]),
            plate_looks={"Idle": [tapas_plate]} | TAPAS,
        ),
        dict(
            name="tarts", kind="machine", raw_code="5", item="tart_oven",
            sounds=dict(making=["oven_door_open_close_sopporo_truck"], plate=["Pick3"]),
            slots=slots("PastryOven", [[944, 440]]),
            slot_looks=dict(Idle=[oven], MachineMaking=[oven, oven_baking]),
            timer=[-66, -58],
            plates=plates(row(856, 75, 566), reach=[74, 70]),
            plate_looks=dict(Idle=[saucer], ItemInPlate=[saucer, TART.layer]),
            plate_cover=[layer("locked_saucer", plate_cover, 0, 0, 0.8, colour=SAFFRON[2])],
        ),
    ],
    things=[
        under("potatoes", glazed_board, 4, 338),
        under("aubergine", glazed_board, 346, 812),
        under("tarts", glazed_board, 818, 1046),
        dict(name="Fryer", station="potatoes", behind=True, look=[fryer], at=[FRYER_X, 410]),
        dict(name="Oil", station="potatoes", behind=True, look=[], reach=[0, 0], at=[FRYER_X, 410],
             looks=dict(Idle=[], OilFryerAddFreshOil=[fresh_oil, oil_can], FreshOil=[fresh_oil], OilFryerAddBurn=[burnt_oil])),
        dict(name="OilGauge", station="potatoes", behind=True, look=[oil_gauge], at=[FRYER_X, 444],
             inside=[dict(name="Used", look=[oil_used], at=[0, 0], fills="right")]),
        stall("potatoes", POTATOES, potato_sack, [FRYER_X - STEP, 566]),
        stall("prawns", PRAWNS, prawn_tray, [FRYER_X, 566]),
        stall("chorizo", SAUSAGES, chorizo_board, [FRYER_X + STEP, 566]),
        *(dict(name=part.taps[1], station=name, behind=True, look=[rack], at=[x, 482], reach=[112, 64])
          for name, part, x in zip(("aubergine", "potato_cake", "churro"), (FRITTERS, CAKES, CHURROS), PANS)),
        stall("tapas", TOMATOES, tomato_bowl, [764, 466]),
        stall("tapas", GREEN_PEAS, pea_pot, [764, 560]),
        dustbin(),
    ],
    locked=dict(slot=[layer("locked_basket", stove_cover, 0, -3, 0.8, colour=COBALT[1])],
                plate=[layer("locked_plate", plate_cover, colour=COBALT[1])]),
    dishes=[
        dish("1", "Patatas Bravas", POTATOES),
        dish("0", "Aubergine Fritters", FRITTERS),
        dish("2", "Golden Prawns", PRAWNS),
        dish("5", "Custard Tart", TART),
        dish("01", "Fritters with Churros", FRITTERS, CHURROS),
        dish("02", "Potato Cakes", CAKES),
        dish("4", "Fried Chorizo", SAUSAGES),
        dish("03", "Potato Cakes with Churros", CAKES, CHURROS),
        dish("04", "Fritters with Churros and Tomato", FRITTERS, CHURROS, TOMATOES),
        dish("06", "Grand Aubergine Tapa", FRITTERS, CHURROS, TOMATOES, GREEN_PEAS),
        dish("07", "Grand Potato Tapa", CAKES, CHURROS, TOMATOES, GREEN_PEAS),
    ],
)
