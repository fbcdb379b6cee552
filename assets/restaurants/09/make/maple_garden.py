"""Maple Garden: a tea house on straw mats, on a golden autumn afternoon by the gate in the bay. Vegetables from the wok,
savoury pancakes from the iron plate, and little cakes baked as maple leaves."""

from art import *
from art.foods.greens import *
from art.foods.rice import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.ware.pans import *

AUTUMN_AIR = "#ffe9bc"
CRIMSON = ("#ff9a5c", "#ea4a30", "#b02a2c")
AMBER = ("#ffe27a", "#ffae34", "#e07a24")
PINE = ("#a4c47a", "#6a9c62", "#447a58")
WALNUT = ("#b98058", "#7d4c30", "#4f2c1c")
CELADON = ("#c9ece0", "#7cbfae", "#3f8578")
SLATE = ("#a9b4c0", "#6f7c90", "#48526a")
BATTER = ("#fffbe6", "#fbeec0", "#e6cf8c", "#a88a48")
GRIDDLED = ("#ffe08a", "#eeaa48", "#c4762a", "#743c12")
BROWN_SAUCE = ("#d9702c", "#9c3c14", "#6b220c", "#3a1208")
CAKE = ("#ffe6a0", "#f7b248", "#cf7826", "#74380e")

# ---------------------------------------------------------------- The place


def maple_shape(r):
    """A leaf of five broad lobes around 0 0."""
    lobe = B((0, 0.3, 0), (-0.34, -0.36), (-0.22, -0.74), (0, -1.08, 0), (0.22, -0.74), (0.34, -0.36))
    five = [
        lobe.size(r * k, at=(0, 0)).turn(turn, (0, 0)) for turn, k in ((-112, 0.78), (-56, 0.96), (0, 1), (56, 0.96), (112, 0.78))
    ]
    return many(five)


def veins(r):
    return "".join("M0 %sL%s" % (f(r * 0.1), J(*rotate(0, -r * 0.6, turn))) for turn in (-106, -56, 0, 56, 106))


@placed
def maple_leaf(s, palette=CRIMSON, outline=True):
    if not outline:
        return s.fill(maple_shape(16), palette[1])
    s.both(maple_shape(16), s.lin(*palette), "#7d2418", 1.6)
    s.pen(veins(16) + "M0 0v12", "#7d2418", 1, 0.55)


@placed
def gate(s, colour="#ee5a38"):
    """The shrine's gate, with its feet in the water."""
    shade = mix(colour, "#8a3a40", 0.25)
    s.pen("M-44 8v18M44 8v18M-66 6v9M66 6v9M-22 6v9M22 6v9", colour, 10, 0.25)
    s.pen("M-68 0v-40M-22 0v-40M22 0v-40M68 0v-40", shade, 7)
    s.pen("M-70-16h50M20-16h50M-70-32h50M20-32h50", shade, 4)
    s.fill("M-68-84h136v9h-136zM-6-104h12v22h-12z", shade)
    s.fill("M-53 2L-46-104h12L-36 2zM53 2L46-104h-12L36 2z", colour)
    s.fill("M-78-116Q0-104 78-116L72-102Q0-94-72-102z", colour)
    s.fill("M-90-126Q0-110 90-126L84-114Q0-102-84-114z", "#5c5468")
    s.pen("M-76-42h16m30 0h16m28 0h16m30 0h16", "#5c5468", 4)


@placed
def stone_lantern(s):
    stone = s.side("#e0d8c4", "#a89c90")
    s.fill("M-20 0l4-9h9v-26h-12v-7h38v7h-12v26h9l4 9zM-13-42v-20h26v20z", stone)
    s.fill(R(-7, -58, 14, 13, 2), "#ffe28a")
    s.fill("M-30-64Q-12-68-4-80Q-6-88 0-91Q6-88 4-80Q12-68 30-64Q0-56-30-64z", "#948a88")


@placed
def deer(s):
    coat = "#cf9458"
    s.pen("M-19 0l1-26M-11 0l-2-26M12 0v-26M20 0l-3-26", "#b07844", 4)
    s.fill(many([E(0, -32, 25, 12), stroke_shape([(16, -34), (23, -48), (25, -58)], 15, 11, 10), E(30, -60, 11, 6.5, 15)]), coat)
    s.fill(E(18, -68, 6.5, 3, 45) | E(-25, -38, 5, 3, 50), "#f4dcb8")
    s.pen("M25-66q-2-10 3-17m-3 10l-6-7m7 4l7-3", "#8a6a50", 2)
    dots(s, [(-12, -36), (-4, -39), (4, -36), (-5, -32), (11, -38)], 1.7, "#fff3dc")
    dots(s, [(30, -62), (40, -57)], 1.4, "#4f2c1c")


def backdrop(s):
    sky(s, "#f7b060", "#ffd88a", "#fff3cc", down_to=236)
    sun(s, 830, 150, 30, "#fffef0", "#fff6c8")
    for i, (x, y, k) in enumerate(((470, 138, 0.8), (940, 168, 0.7), (690, 122, 0.5))):
        cloud(s, x, y, k, top="#fff6dc", under="#ffdfa8", seed=i + 7)
    birds(s, [(740, 150), (768, 164), (716, 168)], "#b9784a", 0.8)
    hills(s, (150, 170, 204, 172, 214, 196, 160, 150), "#d9b8a4", "#f7e2c0")
    slope = hills(s, (170, 186, 226, 238, 240, 232, 190, 176), "#b4b884", "#d9d4a4")
    for i, palette in enumerate((CRIMSON, AMBER, PINE)):
        far_trees(s, scatter(slope.move(0, 12) & R(0, 0, 1280, 254), 34, i * 7 + 1, 20), 11, hazy(palette, AUTUMN_AIR, 0.42))
    water(s, 246, "#fbe9b8", "#8fcfc4", "#58aab0", glint="#fffbe0")
    glow(s, 830, 274, 60, "#fffbe0", 0.8, 34)
    gate(s, 640, 282, 1.12)
    s.fill(B((930, 272, 0), (1010, 252), (1140, 246), (1290, 244, 0), (1290, 290, 0), (1100, 280)), s.down("#c4c47c", "#a4b474"))
    pagoda(s, 1030, 262, 0.82, wall="#ee7048", roof="#7d6c78")
    for x, y, palette in ((984, 268, AMBER), (1072, 268, CRIMSON), (1120, 264, PINE)):
        bush(s, x, y, 0.5, leaves=hazy(palette, AUTUMN_AIR, 0.25), seed=x)
    for x in (90, 1200):
        s.fill(E(x, 336, 270, 52), s.down("#c9cc70", "#8fa850"))
    tree(s, 130, 322, 1.14, leaves=CRIMSON, trunk="#7d5444", seed=4)
    tree(s, -10, 320, 0.9, leaves=AMBER, trunk="#7d5444", seed=2)
    tree(s, 1200, 322, 1.08, leaves=AMBER, trunk="#7d5444", seed=9)
    bush(s, 1230, 330, 1, leaves=CRIMSON)
    stone_lantern(s, 1104, 324, 0.95)
    deer(s, 206, 326, 0.95)
    for i, (x, y) in enumerate(scatter(R(250, 110, 800, 200), 16, 3, 60)):
        maple_leaf(s, x, y, 0.45, i * 67, palette=(CRIMSON, AMBER)[i % 2], outline=False)


def counter(s):
    s.fill(R(0, 44, 1280, 240), s.down("#dfe09c", "#c9cf80"))
    s.pen("".join(f"M0 {y}H1280" for y in range(48, 282, 6)), "#a4ac5c", 1.3, 0.5)
    s.pen("".join(f"M{towards_back(x, 44):.0f} 44L{x} 282" for x in range(-120, 1400, 32)), "#f4f4c4", 1.2, 0.5)
    for x in (64, 452, 732, 1118):
        border = rr([(x - 6, 40), (x + 6, 40), (x + 7 + (x - 640) * 0.02, 286), (x - 7 + (x - 640) * 0.02, 286)], 0.1)
        s.fill(border, "#3f6a58")
        dots(s, [(x + (x - 640) * 0.02 * (y - 40) / 246, y) for y in range(52, 282, 14)], 2.2, "#d9c47a")
    for i, (x, y) in enumerate(((1150, 84), (1180, 122), (1140, 140), (30, 100), (1250, 220))):
        maple_leaf(s, x, y, 0.95, i * 70 + 20, palette=(CRIMSON, AMBER)[i % 2], outline=False)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), "#fff3d8")
        s.pen(f"M0 {top + 10}H1280" + "".join(f"M{x} {top}v20" for x in range(0, 1280, 26)), WALNUT[0], 2)
    edges(s, WALNUT)


def eaves(s, left, right, top, high, step=32):
    """Round roof tiles, seen from below their ends."""
    s.both(R(left, top, right - left, high), s.down(SLATE[2], SLATE[1]), OUT, 2.6)
    for x in range(left + step // 2, right, step):
        s.both(R(x - step * 0.27, top, step * 0.54, high), s.side(*SLATE), "#343a50", 1.4)
        s.both(E(x, top + high, step * 0.33), s.lin(*SLATE), OUT, 2.2)
        s.line(E(x, top + high, step * 0.15), "#e0e6ee", 1.4)


def awning(s):
    s.both(R(-9, 34, 1300, 22), s.down(*WALNUT[::-1]), OUT, 2.6)
    eaves(s, -16, 1300, -6, 42)
    chance = random.Random(5)
    for x in (40, 290, 560, 820, 1070, 1270):
        s.pen([(x - 70, 56), (x - 20, 68), (x + 30, 64), (x + 76, 70)], WALNUT[2], 3.4)
        for i, (dx, y) in enumerate(((-66, 62), (-18, 58), (34, 58), (72, 70), (-42, 74), (46, 78), (6, 78))):
            maple_leaf(
                s, x + dx, y, chance.uniform(0.95, 1.2), 180 + chance.uniform(-50, 50), palette=AMBER if i % 3 == 1 else CRIMSON
            )


def card(s):
    card_view(s, backdrop, 480, 40)
    s.fill(R(0, 200, 230, 30), s.down("#c9cc70", "#8fa850"))
    card_stall(
        s, PAL["cream"], WALNUT, WALNUT, lambda front: s.fill(stripes(front, 18, 2) | stripes(front, 14, 2, 90), WALNUT[0])
    )
    eaves(s, 22, 208, 44, 24, 23)
    for x, y, turn, palette in ((30, 52, -40, AMBER), (24, 74, -110, CRIMSON), (46, 40, 10, CRIMSON), (204, 76, 130, CRIMSON)):
        maple_leaf(s, x, y, 1.05, turn, palette=palette)
    with s.moved(88, 153, 0.88):
        for paint in (pancake_plate, *stacked(PANCAKE, SPRING_ONION)):
            paint(s)
    with s.moved(164, 149, 0.85):
        cakes(s)


# ---------------------------------------------------------------- From the wok


def wok_stove(s):
    brazier(s, palette=CELADON, band=CELADON[2])


def wok_fire(s):
    brazier_fire(s)
    flames(s, [(-43, 2), (43, 2), (-31, 9), (31, 9)], 26)


def iron_wok(s):
    wok(s, 0, -24, 0.96)


@placed
def stir_fry(s, raw=False):
    """Raw, the pieces lie pale and apart; done, they are heaped and glazed."""
    if not raw:
        solid(s, W(0, 3, 36, 14, 0.06, 10, 2), ("#e8a04a", "#b8621c", "#8a4210", "#5c2a0c"), 1.6)
        solid(s, lobes(0, -6, 27, 15, 6, 9), NOODLE, 1.4, gloss=0)
    high = 0.55 if raw else 1
    for paint, x, y, turn, own in (
        (snow_pea, 9, -18, 20, {}),
        (pepper_strip, -9, -18, -20, {}),
        (pepper_strip, 22, -7, 40, dict(palette=YELLOW_PEPPER)),
        (mushroom, -20, -6, -15, {}),
        (carrot_flower, 2, -10, 0, {}),
        (snow_pea, -19, 5, 15, {}),
        (pepper_strip, 22, 4, -20, {}),
        (pepper_strip, -5, 0, 10, dict(palette=YELLOW_PEPPER)),
        (mushroom, 12, -1, 10, {}),
        (carrot_flower, 1, 8, 30, {}),
    ):
        paint(s, x * (1.15 if raw else 1), y * high, 0.85 if raw else 1.08, turn, **own)
    if not raw:
        flecks(s, scatter(E(0, -6, 24, 13), 9, 2, 7), 1.6, "#fffbe6", 1.5)


def frying_vegetables(s, raw):
    stir_fry(s, 0, -23, 0.95, raw=raw)
    if raw:
        s.recolour(lambda colour: mix(colour, "#f4f7e0", 0.3))


def plated_vegetables(s):
    stir_fry(s, 0, -1, 1.04)


def plated_rice(s):
    rice_heap(s, -27, 5, rx=19, high=27)
    sesame(s, [(-27, -16), (-21, -18), (-23, -12), (-17, -13)])


def plated_broccoli(s):
    for x, y, turn in ((25, -18, 5), (37, -5, 30), (22, 4, -10)):
        broccoli(s, x, y, 0.98, turn)


def vegetable_basket(s):
    def harvest():
        carrot(s, 14, -18, 0.9, 128)
        pepper(s, -20, -14, 1, -14)
        pepper(s, -1, -10, 1, 8, palette=YELLOW_PEPPER)
        mushroom(s, 24, -4, 1.1, 10)
        snow_pea(s, -14, 2, 1.1, 10)
        mushroom(s, 10, 3, 1)

    basket(s, inside=harvest)


def rice_bowl(s):
    def steaming():
        rice_heap(s, 0, -3, rx=33, high=28)
        sesame(s, [(-4, -24), (3, -26), (0, -19), (8, -20), (-9, -19)])

    bowl(s, inside=steaming, palette=("#7f9fe0", "#3f5cac", "#283a78"), band="#283a78")


def broccoli_crate(s):
    def heads():
        for x, y, k, turn in ((-10, -20, 1.25, -8), (14, -19, 1.2, 12), (-25, -4, 1.2, -18), (25, -3, 1.2, 18), (0, -3, 1.3, 0)):
            broccoli(s, x, y, k, turn)

    crate(s, inside=heads, badge=lambda s, x, y: broccoli(s, x, y, 0.55))


# ---------------------------------------------------------------- From the iron plate


def iron_plate(s):
    range_box(s, palette=CRIMSON)
    s.both(BOX_BED, s.lin("#7d7884", "#4d4854", "#38323e"), OUT, 1.8)
    s.fill("M-24-29h16l-22 33h-14zM0-29h6l-22 33h-6z", "#fff", 0.1)


def plate_heat(s):
    glow(s, 0, -12, 48, "#ff9a3c", 0.55, 20)
    s.pen("M-12 19v8M-4 19v8M4 19v8M12 19v8", "#ffe27a", 3)


@placed
def pancake(s, raw=False):
    """Layered with cabbage and bean sprouts; done, it is brushed with sauce and striped with mayonnaise."""
    top = W(0, -5, 36, 16, 0.03, 12, 4)
    if raw:
        slab(s, top, 4, BATTER, w=1.8)
        flecks(s, scatter(top.grow(-4), 14, 2, 6), 5, "#a4d860", 2.4)
        return sprouts(s, area=top.grow(-7), count=7)
    slab(s, W(0, 3, 38, 16, 0.04, 12, 2), 4, OMELETTE, w=2)
    flecks(s, arc(0, 3, 34, 15, 10, 170, 12), 6, "#4a7f2a", 4.4)
    flecks(s, arc(0, 3, 34, 15, 10, 170, 12), 6, "#b4e46a", 2.6)
    slab(s, top.move(0, -2), 5, GRIDDLED, w=2.1)
    glaze(s, W(0, -8, 30, 12.5, 0.06, 11, 3), [(-14, 2, 5), (12, 2, 6)], BROWN_SAUCE)
    s.pen([(-23, -4), (-13, -16), (-13, 0), (-1, -18), (-1, 2), (11, -17), (11, 0), (22, -12)], "#fff6dc", 2.2)


def frying_pancake(s, raw):
    pancake(s, 0, -12, 0.98, raw=raw)


def pancake_plate(s):
    dinner_plate(s, rim="#4f4858", palette=("#fbf3e0", "#efe2c8", "#cdbb9c"), pattern="#e8c46a", half=54)


def plated_pancake(s):
    pancake(s, 0, -4, 1.04)


@placed
def octopus_ball(s):
    solid(s, E(0, 0, 11.5, 11), ("#fff6c4", "#ffd470", "#e09a38", GRIDDLED[3]), 1.7, gloss=0)
    s.fill(lobes(0, -5, 8.5, 5.4, 3, 6), s.lin("#e8603a", "#a8301a"))
    s.pen("M-5-6l3 2l2-4l3 4l2-3", "#fff6dc", 1.3)


def plated_balls(s):
    strand(s, [(4, 13), (46, -26)], CANE, 2.4)
    for x, y in ((35, -18), (24, -6), (11, 6)):
        octopus_ball(s, x, y, 1.14)


def plated_onion(s):
    s.fill(E(-8, -15, 17, 8), "#2f7f2a")
    onion_rings(s, -8, -17, 1.15, area=E(0, 0, 17, 9), count=20)


def egg_machine(s):
    """A whisk on a stand, over its bowl."""
    solid(s, tube([(-36, 30), (-37, -10), (-26, -30), (0, -33)], 15), CRIMSON, 2.6)

    def beaten():
        filling(s, OMELETTE)
        s.pen("M0-36v14M0-22q-20 20 0 24q20-4 0-24q-8 20 0 24q8-4 0-24", OUT, 4.4)
        s.pen("M0-36v14M0-22q-20 20 0 24q20-4 0-24q-8 20 0 24q8-4 0-24", STEEL[0], 2)

    bowl(s, 0, 6, 0.8, inside=beaten, palette=STEEL)
    solid(s, R(-16, -42, 32, 19, 8), CRIMSON, 2.6)
    egg(s, 39, 14, 0.85, 14)
    egg(s, 29, 26, 0.85, 70)


def ball_tray(s):
    def balls():
        for y, xs in ((-8, (-24, 0, 24)), (8, (-27, 0, 27))):
            for x in xs:
                octopus_ball(s, x, y - 3, 1.1)

    tray(s, inside=balls, palette=IRON)


def onion_board(s):
    board(s, 0, 12, half=50, deep=18)
    for y, turn in ((-12, -24), (-3, -18)):
        spring_onion(s, -2, y, 1.1, turn)
    s.fill(E(12, 15, 24, 9), "#2f7f2a")
    onion_rings(s, 12, 13, 1.15, area=E(0, 0, 23, 9), count=24)


# ---------------------------------------------------------------- Maple cakes

MOULDS = [(x, -22) for x in (-54, 0, 54)]


@placed
def maple_cake(s, palette=CAKE):
    top = maple_shape(20).grow(2.2).soft(1.2).size(1, 0.86)
    slab(s, top, 5, palette, w=1.8, inner=lambda: s.pen(veins(18), palette[2], 1.4), gloss=0)


def cake_iron(s):
    s.ground(3, 122, 108, 9)
    lid = rr([(-84, -112), (84, -112), (88, -48), (-88, -48)], 9)
    strand(s, [(-26, -110), (-20, -121), (20, -121), (26, -110)], WALNUT, 6, 2)
    solid(s, lid, COPPER, 3)
    s.both(lid.grow(-7), s.lin(*BRASS), OUT, 1.6)
    for x, _ in MOULDS:
        with s.moved(x, -76):
            s.both(maple_shape(22).grow(1.5), s.lin("#b9700f", "#e8a838"), "#7a4410", 1.4)
            s.pen(veins(22), "#ffe9a0", 1.4)
    front = R(-100, 0, 200, 98, 7)
    solid(s, front, CELADON, 3, lambda: s.fill(stripes(front, 14, 1.4), CELADON[2], 0.4))
    window = R(-86, 20, 172, 34, 3)
    s.both(window, "#fff3d8", OUT, 1.8)
    s.fill(stripes(window, 21.5, 2) | stripes(window, 40, 2, 90), WALNUT[0])
    label(s, 0, 37, lambda s, x, y: maple_leaf(s, x, y + 2, 0.8), 18)
    board(s, 0, 100, palette=WALNUT, half=112, deep=18, thick=8)
    bed = rr([(-90, -48), (90, -48), (103, 2), (-103, 2)], 7)
    slab(s, bed, 9, COPPER, w=3)
    s.both(bed.grow(-5), s.lin(*IRON), OUT, 1.6)
    for x, y in MOULDS:
        with s.moved(x, y + 3, tall=0.8):
            s.both(maple_shape(22).grow(1.5), s.lin("#1d1414", "#4a3a38"), "#a8968e", 1.2)


def cakes_baking(s):
    s.fill(R(-85, 21, 62, 32) | R(23, 21, 62, 32), "#ffa43a", 0.55)
    for x, y in MOULDS:
        glow(s, x, y, 36, "#ffa43a", 0.7, 22)
        maple_cake(s, x, y - 1, 0.95, palette=("#fff6d0", "#ffe096", "#e8b458", "#9c6a24"))


def cake_dish(s):
    dinner_plate(s, 0, 12, 0.64, rim=CRIMSON[1])


def cakes(s):
    cake_dish(s)
    maple_cake(s, 10, -9, 0.95, 20, palette=("#ffd0d8", "#f78fa4", "#d45878", "#86283f"))
    maple_cake(s, -7, 3, 1.1, -12)


# ---------------------------------------------------------------- The kitchen

VEGETABLES = Part("vegetables", ["VeggieStorage", "VeggieFryer1"], plated_vegetables)
STEAMED_RICE = Side("steamed_rice", ["RiceStall"], plated_rice, 1)
FLORETS = Side("broccoli", ["BroccoliStall"], plated_broccoli, 2)
PANCAKE = Part("egg_batter", ["EggMachine", "BeanFryer"], plated_pancake)
OCTOPUS_BALLS = Side("takoyaki", ["BallStall"], plated_balls, 2)
SPRING_ONION = Part("spring_onion", ["OnionStall"], plated_onion, 1)
MAPLE_CAKES = Part("maple_cakes", ["MomijiMajnu"], cakes)

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=9,
    name="Maple Garden",
    stations=[
        stoves("vegetables", "0", "wok", "VeggieFryer1", row(68, 120, 400),
               cooking(wok_stove, wok_fire, frying_vegetables, pan=iron_wok, embers=(0, -26)), "WokToss",
               reach=None, sounds=dict(topping1=["CreamAdd"], topping2=["ExtraItemAdd"]))
        | served_on("wok_plate", row(68, 120, 490),
                    two_toppings([layer("wok_plate", dinner_plate, rim="#4f74c4", pattern="#fff", half=54)],
                                 VEGETABLES, STEAMED_RICE, FLORETS)),
        stoves("pancake", "1", "iron_plate", "BeanFryer", row(732, 120, 400),
               cooking(iron_plate, plate_heat, frying_pancake), "MumbaiEggFry1", reach=None,
               sounds=dict(plate=["Pick4"], topping2=["ExtraItemAdd"]))
        | served_on("pancake_plate", row(732, 120, 490), two_toppings([pancake_plate], PANCAKE, OCTOPUS_BALLS, SPRING_ONION)),
        batches("cakes", "2", "cake_iron", "MomijiMajnu", [520, 474], cake_iron, cakes_baking, "CakeIron", [90, -106],
                sounds=dict(plate=["Pick3"]), plates=plates(row(448, 72, 560), (70, 64)),
                plate_looks=dict(Idle=[cake_dish], ItemInPlate=[cakes])),
    ],
    things=[
        *stalls("vegetables", row(68, 120, STALL_Y), (VEGETABLES, vegetable_basket), (STEAMED_RICE, rice_bowl), (FLORETS, broccoli_crate)),
        *stalls("pancake", row(732, 120, STALL_Y), (PANCAKE, egg_machine), (OCTOPUS_BALLS, ball_tray), (SPRING_ONION, onion_board)),
        dustbin(),
    ],
    locked=cloths(CRIMSON[1], napkins=CELADON[2]),
    dishes=[
        dish("0", "Garden Stir-Fry", VEGETABLES),
        dish("2", "Maple Leaf Cakes", MAPLE_CAKES, tall=1),
        dish("01", "Stir-Fry with Rice", VEGETABLES, STEAMED_RICE),
        dish("1", "Okonomiyaki", PANCAKE),
        dish("12", "Okonomiyaki with Spring Onion", PANCAKE, SPRING_ONION),
        dish("02", "Stir-Fry with Broccoli", VEGETABLES, FLORETS),
        dish("11", "Okonomiyaki with Takoyaki", PANCAKE, OCTOPUS_BALLS),
    ],
)
