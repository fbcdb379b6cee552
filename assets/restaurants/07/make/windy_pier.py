"""Windy Pier: a stall on blue boards above the lake, between the lighthouse and the big wheel. Sausages from the grinder
go on the grill, fish into copper pans, and the popcorn cart stands by."""

from art import *
from art.foods.fruit import *
from art.foods.greens import *
from art.foods.meat import *
from art.foods.seafood import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.ware.pans import *

NAVY = ("#5f8fd0", "#2f5aa0", "#1c3870")
SIGNAL_RED = ("#ff8070", "#e8403c", "#a8202a")
SUNNY = ("#fff08a", "#ffcc30", "#e0900c")
DRIFTWOOD = ("#f4e6d0", "#d2b896", "#9c7f5f")
CARAMEL = ("#fff6d0", "#ffd470", "#e89a2c", "#9c5a14")
PUFFED = ("#ffffff", "#fff6d8", "#f2d488", "#a87a2c")

# ---------------------------------------------------------------- The place


@placed
def lighthouse(s, reach=190):
    """180 high; its light reaches so far to the right."""
    for i, (x, y, r) in enumerate(((-52, 6, 20), (54, 8, 22), (0, 0, 44), (-24, 14, 22), (26, 16, 19))):
        rock = S(Polygon(arc(x, y, r, r * 0.5, i * 20, i * 20 + 300, 6))).soft(3)
        s.fill(rock, "#667894")
        s.fill(rock & rock.move(-3, -6), "#a9b4c4")
    s.pen("M-80 22q14 6 28 2t30 4t34 0t34-2t34-4", "#e6fbff", 3, 0.8)
    tower = rr([(-17, -132), (17, -132), (29, -4), (-29, -4)], 1)
    s.fill(tower, "#fffaf0")
    s.fill(stripes(tower, 52, 25, 78), "#ee5a52")
    s.fill(tower - tower.move(-11, 0), "#2f4f84", 0.2)
    light = s.side("#fff6c0", "#fff6c0", "#fff6c0", op=(0, 0.65, 0), at=(0, round(120 / (120 + reach), 2), 1))
    s.fill(f"M0-148L{reach}-178v52zM0-148L-120-168v36z", light)
    glow(s, 0, -148, 40, "#fff6c0", 0.9)
    s.both(R(-13, -160, 26, 26), "#fff3a8", "#3f5a8c", 3)
    s.fill("M-20-160Q-10-176 0-180Q10-176 20-160z", "#d9443f")
    s.pen("M-25-133h50M-24-143h48M-24-143v10m12-10v10m24-10v10m12-10v10", "#3f5a8c", 2.6)
    s.fill(R(-4, -98, 8, 13, 3.5) | R(-7, -26, 14, 22, 4), "#3f5a8c")


@placed
def big_wheel(s):
    rim = arc(0, -112, 92, 92, 8, 338, 12)
    s.pen("".join("M0-112L%s" % J(*p) for p in rim), "#e8685c", 1.8)
    s.line(E(0, -112, 92), "#e8564e", 5)
    s.line(E(0, -112, 62), "#e8685c", 2.4)
    s.pen("M-46 0L0-112L46 0M-28-44h56", "#4a6a9c", 7)
    for i, (x, y) in enumerate(rim):
        colour = ("#fffaf0", "#ffc83a", "#3a78c0")[i % 3]
        s.fill("M%sh22q0 14-11 14t-11-14zm0-6q11-12 22 0z" % J(x - 11, y + 10), colour)
        s.pen("M%sv6m16 0v-6" % J(x - 8, y + 4), colour, 1.6)
    s.both(E(0, -112, 10), "#f2655a", "#fffaf0", 3)


def backdrop(s):
    sky(s, "#2f7fb8", "#62b8cc", "#c4e6dc", "#ffe9c4", down_to=246)
    for i, (x, y, k) in enumerate(((410, 246, 1.7), (880, 246, 2.1), (30, 246, 1.2))):
        cloud(s, x, y, k, top=s.down("#fffdf7", "#ffe6cc"), under="#e6d4d4", seed=i + 3)
    cloud(s, 660, 140, 0.7, top="#f4fbff", under="#bfdfe8")
    for x, y in ((300, 128), (760, 116), (520, 160)):
        s.pen(f"M{x} {y}q40-12 84-2t52-6q6-14-8-16q-10 2-6 10M{x + 20} {y + 11}q30-8 64 0", "#fff", 2.2, 0.55)
    skyline(s, 470, 880, 246, "#a9c8d8", 30, 96, seed=4)
    skyline(s, 430, 930, 246, "#84aecb", 16, 58, "#e6f4f7", 2)
    water(s, 244, "#58b4cc", "#2a86b8", "#1f68a4")
    s.pen("".join("M%sq7-7 14 0t14 0" % J(*p) for p in scatter(R(0, 262, 1280, 60), 22, 3, 46)), "#e6fbff", 2.4, 0.8)
    sailboat(s, 380, 272, 0.85, 8, hull="#d9443f", sails=("#fffdf5", "#f2756a"))
    sailboat(s, 700, 262, 0.5, 8, hull="#27467f")
    sailboat(s, 930, 274, 0.7, 8, hull="#fffaf0", sails=("#ffd45a", "#fffaf0"))
    lighthouse(s, 226, 282)
    s.pen("".join(f"M{x} 292v22" for x in range(1010, 1290, 30)), "#5f5a70", 6)
    big_wheel(s, 1122, 290, 0.94)
    s.fill(R(996, 284, 290, 10), "#c9a888")
    birds(s, [(330, 176), (600, 112), (972, 140), (940, 162)], "#fff", 1.3)
    for x in range(-40, 1280, 170):
        s.pen(sagging(x, 304, x + 170, 304, 14, 6), "#f0dcae", 4)
    for x in range(-40, 1330, 170):
        s.fill(R(x - 10, 292, 20, 50, 5), s.side("#d2b08c", "#94745c"))
        s.pen(f"M{x - 10} 303h20m-20 5h20", "#f7e6bc", 3.4)


def lifebuoy(s, x, y, r):
    ring = E(x, y, r) - E(x, y, r * 0.52)
    bands = many([R(x - r, y - r * 0.3, 2 * r, r * 0.6), R(x - r * 0.3, y - r, r * 0.6, 2 * r)]).turn(45)
    solid(s, ring, PAL["white"], 2.2, lambda: s.fill(bands & ring, SIGNAL_RED[1]))


def counter(s):
    planks(s, ("#9cc8e0", "#6fa4c9", "#3f6f9c"), seed=4)
    chance = random.Random(2)
    worn = "".join("M%sh%d" % (J(*p), chance.randint(8, 40)) for p in scatter(R(0, 50, 1280, 226), 70, 5, 30))
    s.pen(worn, "#e6f2f4", 2.2, 0.3)
    net = B((858, 44, 0), (1280, 44, 0), (1280, 250, 0), (1120, 200), (930, 150))
    s.fill(stripes(net, 20, 1.6, 52) | stripes(net, 20, 1.6, -52), "#fbf0d4", 0.55)
    s.fill(R(0, 24, 1280, 20), NAVY[2])
    s.fill(R(0, 292, 1280, 20), NAVY[1])
    s.fill(stripes(R(0, 292, 1280, 20), 56, 28, 30), "#fffaf0")
    edges(s, DRIFTWOOD)
    rope(s, 34)


def signal_flag(s, x, y, kind, k=1):
    """All blown a little to the right."""
    with s.moved(x, y, k, -7):
        flag = B((-16, 0, 0), (16, 0, 0), (19, 14), (18, 28, 0), (2, 30), (-14, 28, 0), (-14, 14))
        ground, mark, shape = (
            (SUNNY[1], NAVY[1], R(0, 0, 30, 40)),
            ("#fffaf0", SIGNAL_RED[1], R(-20, 0, 21, 14) | R(1, 14, 20, 20)),
            (NAVY[1], "#fffaf0", R(-6, 8, 15, 13)),
            (SIGNAL_RED[1], SUNNY[1], R(-2, 0, 7, 40) | R(-20, 11, 44, 7)),
            ("#fffaf0", NAVY[1], tube([(-16, 0), (18, 29)], 6) | tube([(16, 0), (-14, 29)], 6)),
        )[kind % 5]
        solid(s, flag, (ground,) * 3, 2.2, lambda: s.fill(shape & flag, mark), 0)


def awning(s):
    for x in range(0, 1280, 160):
        line = sagging(x, 56, x + 160, 56, 9, 6)
        s.pen(line, OUT, 2.4)
        for i in (1, 3, 5):
            signal_flag(s, *line[i], x // 160 * 3 + i // 2)
        sail = B((x, -4, 0), (x + 160, -4, 0), (x + 160, 56, 0), (x + 80, 44), (x, 56, 0))
        s.fill(sail, s.down("#e6dcc8", "#fffaf0"))
        s.fill((sail.move(0, -7) - sail.move(0, -17) | sail.move(0, -23) - sail.move(0, -28)) & R(x, 4, 160, 60), NAVY[1])
        s.line(sail, OUT, 2.6)
    for x in range(0, 1281, 160):
        s.both(E(x, 54, 6), s.lin(*BRASS), OUT, 2.2)


def card(s):
    card_view(s, backdrop, 40, 0, 0.64)
    s.fill(R(0, 196, 230, 34), s.down("#d9bc98", "#a8886a"))
    card_stall(s, NAVY, DRIFTWOOD, DRIFTWOOD)
    lifebuoy(s, 115, 195, 17)
    valance(s, (NAVY[1], "#fffaf0"), 24, 206, 46, 68, 26, 11)
    with s.moved(90, 153, 0.92):
        for paint in (fish_plate, *stacked(FISH, LEMONS)):
            paint(s)
    with s.moved(164, 138, 0.95):
        popcorn(s)


# ---------------------------------------------------------------- Sausages


def grill(s):
    range_box(s, palette=NAVY)
    coals(s, BOX_BED, False)


def grill_fire(s):
    coals(s, BOX_BED, True)
    flames(s, [(-38, -14), (-30, -25), (32, -25), (40, -12)], 18)


def grill_hood(s):
    hood = B((-50, 9, 0), (-47, -22), (-34, -40), (0, -43), (34, -40), (47, -22), (50, 9, 0)).soft(3)
    solid(s, hood, STEEL, 2.8, lambda: s.pen("M-49 1h98", STEEL[2], 2))
    lock(s, 0, -14, 0.95)


def grilling_sausages(s, raw):
    for x, y in ((-2, -23), (1, -8)):
        sausage(s, x, y, 0.9, -3, raw=raw)


def plated_sausages(s):
    sausage(s, -4, -19, 1.02, -10)
    sausage(s, -1, -3, 1.02, -8)


def plated_crab(s):
    crab(s, 23, -5, 1, 12)


def plated_asparagus(s):
    asparagus(s, -16, 8, 0.92, 14, flip=True)


def grinder(s):
    board(s, 0, 18, palette=DRIFTWOOD, half=52, deep=15)
    strand(s, [(-38, -8), (-47, -8, 0), (-47, -28, 0), (-54, -28)], STEEL, 3.6, 1.8)
    solid(s, B((-26, -2, 0), (-10, -2, 0), (-9, 12), (-3, 20, 0), (-33, 20, 0), (-27, 12)).soft(1.5), SIGNAL_RED, 2.4)
    solid(s, lobes(-18, -35, 15, 8, 5, 7), RED_MEAT, 1.6)
    funnel = rr([(-36, -34), (0, -34), (-10, -14), (-26, -14)], 2)
    solid(s, many([R(-40, -19, 48, 22, 9), funnel]).soft(1.5), SIGNAL_RED, 2.6)
    sausage(s, 25, 3, 0.66, 38, raw=True)
    solid(s, R(3, -20, 9, 24, 3), STEEL, 2.2)
    sausage(s, 10, 22, 0.8, -3, raw=True)


def crab_bucket(s):
    def catch():
        crab(s, -15, -14, 0.85, -18)
        crab(s, 9, -11, 1.05, 10)

    tub(s, inside=catch, palette=STEEL, hoop=NAVY)


def asparagus_crate(s):
    def bundles():
        for x, turn in ((-21, -102), (21, -76), (0, -90)):
            asparagus(s, x, -10, 0.95, turn)

    crate(s, inside=bundles, palette=DRIFTWOOD, badge=lambda s, x, y: asparagus(s, x, y, 0.33, -40, count=2))


# ---------------------------------------------------------------- Fish


def hob(s):
    range_box(s, palette=SUNNY)
    s.fill(E(0, -5, 38, 13), "#37404b")


def hob_fire(s):
    flames(s, arc(0, -2, 40, 12, 15, 165, 9), 15, GAS)


def pan(s):
    frying_pan(s, 0, -24, palette=COPPER, handle=NAVY, rx=50, ry=20)


def frying_fish(s, raw):
    bubbles(s, E(0, -22, 44, 16) - E(0, -24, 30, 10), 10)
    fish(s, 0, -24, 0.9, raw=raw)


def fish_plate(s):
    dinner_plate(s, rim=NAVY[1], pattern="#fff", half=56)


def plated_fish(s):
    fish(s, 0, -9, 1.05, -5)


def plated_slaw(s):
    shreds(s, -20, 5, palette=RED_CABBAGE, extra=CARROT, rx=22, ry=13)


def plated_lemon(s):
    citrus_slice(s, 28, 0, 1)
    citrus_slice(s, 14, 5, 1.05)
    herb_leaf(s, 24, 12, 0.8, 5)


def fish_on_ice(s):
    def catch():
        fish(s, 2, -10, 0.85, -4, flip=True, raw=True)
        fish(s, -1, 5, 0.9, -4, raw=True)

    tray(s, inside=catch, palette=NAVY, half=52, ice=True)


def slaw_bowl(s):
    def slaw():
        cabbage(s, 14, -21, 0.9, 10, palette=RED_CABBAGE)
        shreds(s, -3, -5, palette=RED_CABBAGE, extra=CARROT, rx=33, ry=14, seed=3)

    bowl(s, inside=slaw, palette=PAL["white"], band=NAVY[1])


def lemon_basket(s):
    def lemons():
        herb_leaf(s, 8, -26, 1.1, -35)
        for x, y, turn in ((-4, -23, -15), (-19, -9, 20), (20, -11, -25)):
            lemon(s, x, y, 1, turn)
        citrus_slice(s, 2, -5, 1.1)

    basket(s, inside=lemons)


# ---------------------------------------------------------------- Popcorn


def puffs(s, places, r=6.4):
    for i, (x, y) in enumerate(places):
        piece(s, lobes(x, y, r, r * 0.95, r * 0.55, 4, i % 7), CARAMEL if i % 3 == 0 else PUFFED, 1.1)


def cart(s):
    s.ground(3, 122, 104, 9)
    solid(s, R(-88, 26, 176, 70, 8), SIGNAL_RED, 3, lambda: s.line(R(-79, 38, 158, 50, 6), SUNNY[1], 2))
    board(s, 0, 104, palette=DRIFTWOOD, half=106, deep=14, thick=8)
    window = R(-74, -76, 148, 104)
    s.fill(window, s.down("#ffe9a8", "#fffaf0", "#cfe9f4"))
    glow(s, 0, -70, 70, "#ffc23a", 0.6, 50)
    s.pen("M-20-76v22M20-76v22", OUT, 3)
    pot(s, 0, -52, 0.72, high=26)
    s.both(B((-31, -52, 0), (0, -66), (31, -52, 0), (0, -43)), s.lin(*STEEL), OUT, 2.2)
    s.fill(R(-74, 12, 148, 16), CARAMEL[2])
    puffs(s, [(x + i % 2 * 6, y + x % 5) for i, y in enumerate((6, 17)) for x in range(-66, 64, 12)], 7.4)
    s.fill("M-58-74h20l-32 62v-38zM-30-74h7l-47 92v-14z", "#fff", 0.45)
    for x in (-82, 72):
        solid(s, R(x, -78, 10, 108, 2), BRASS, 2.4)
    solid(s, R(-92, 24, 184, 11, 5), BRASS, 2.6)
    s.both(E(0, -120, 7), s.lin(*BRASS), OUT, 2.4)
    roof = B((-96, -86, 0), (-60, -104), (0, -116, 0), (60, -104), (96, -86, 0))
    gores = many([rr([(0, -118), (x, -85), (x + 24, -85)], 0.1) for x in range(-72, 96, 48)])
    solid(s, roof, SIGNAL_RED, 2.8, lambda: s.fill(gores & roof, "#fffaf0"), 0)
    valance(s, (SIGNAL_RED[1], "#fffaf0"), -96, 96, -87, -79, 24, 9)


def cart_popping(s):
    places = [(-42, -56), (44, -60), (-56, -34), (58, -38), (-36, -22), (38, -18), (-60, -10), (60, -8), (-10, -10), (16, -6)]
    s.pen("".join("M%sl%s" % (J(x * 0.72, y - 8), J(x * 0.1, 2)) for x, y in places), "#f0a020", 2)
    puffs(s, places, 7)


def corn_sack(s):
    def kernels():
        heap = E(0, -12, 29, 13)
        s.both(heap, "#d98a14", OUT, 1.6)
        for x, y in scatter(heap.grow(-2), 34, 1, 5):
            piece(s, E(x, y, 3.8, 3.2), (*SUNNY, "#a8640c"), 0.8)

    sack(s, inside=kernels, badge=lambda s, x, y: puffs(s, [(x - 3, y + 1), (x + 3, y - 1)], 5))


def box_empty(s):
    carton(s, palette=NAVY)


def popcorn(s):
    heap = [(-6, -31), (6, -30), (-15, -22), (15, -21), (0, -22), (-18, -12), (18, -12), (-7, -12), (7, -11), (0, -4)]
    carton(s, inside=lambda: puffs(s, heap, 7.6), palette=NAVY)


# ---------------------------------------------------------------- The kitchen

SAUSAGES = Part("sausage", ["MeatMachine", "MeatFry1"], plated_sausages)
CRAB = Side("crab", ["CrabStall"], plated_crab, 1)
ASPARAGUS = Side("asparagus", ["AsparagusStall"], plated_asparagus, 2, layer("raised_asparagus", asparagus, rot=40, flip=True))
FISH = Part("fish", ["FishStorage", "Fish1"], plated_fish)
SLAW = Side("red_cabbage", ["CabbageStall"], plated_slaw, 1)
LEMONS = Side("lemon", ["LemonStall"], plated_lemon, 2)
POPCORN = Part("popcorn", ["MachineHolder"], popcorn)

GRILLS, HOBS = row(72, 122, 400), row(462, 122, 400)

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=7,
    name="Windy Pier",
    stations=[
        stoves("sausage", "0", "pier_grill", "MeatFry1", GRILLS,
               cooking(grill, grill_fire, grilling_sausages), "SausageSizzle", covered=True, reach=None,
               sounds=dict(topping1=["CrabClack"], topping2=["ExtraItemAdd"]))
        | served_on("sausage_plate", row(72, 122, PLATE_Y),
                    two_toppings([layer("sausage_plate", dinner_plate, rim=SUNNY[1], half=56)], SAUSAGES, CRAB, ASPARAGUS)),
        stoves("fish", "1", "copper_pan", "Fish1", HOBS,
               cooking(hob, hob_fire, frying_fish, pan=pan, embers=(0, -24)), "GujaratDabeliFry1", reach=None,
               sounds=dict(plate=["Pick4"]))
        | served_on("fish_plate", row(462, 122, PLATE_Y), two_toppings([fish_plate], FISH, SLAW, LEMONS)),
        batches("popcorn", "2", "popcorn_cart", "MachineHolder", [900, 474], cart, cart_popping, "CornPopping", [-84, -104],
                plates=plates(row(830, 70, 556), (66, 76)), plate_looks=dict(Idle=[box_empty], ItemInPlate=[popcorn])),
    ],
    things=[
        *stalls("sausage", row(72, 122, STALL_Y), (SAUSAGES, grinder), (CRAB, crab_bucket), (ASPARAGUS, asparagus_crate)),
        *stalls("fish", row(462, 122, STALL_Y), (FISH, fish_on_ice), (SLAW, slaw_bowl), (LEMONS, lemon_basket)),
        dict(name="Machine", station="popcorn", look=[corn_sack], at=[1060, 424]),
        *slot_covers("Grill", "sausage", grill_hood, GRILLS),
        dustbin(),
    ],
    locked=cloths(NAVY[1], napkins=NAVY[0]),
    dishes=[
        dish("0", "Smoked Sausages", SAUSAGES),
        dish("2", "Caramel Popcorn", POPCORN, tall=1),
        dish("02", "Sausages with Asparagus", SAUSAGES, ASPARAGUS),
        dish("1", "Fried Perch", FISH),
        dish("12", "Perch with Lemon", FISH, LEMONS),
        dish("01", "Crab and Sausages", SAUSAGES, CRAB),
        dish("11", "Perch with Red Slaw", FISH, SLAW),
        dish("03", "Harbour Platter", SAUSAGES, CRAB, ASPARAGUS),
        dish("13", "Friday Fish Fry", FISH, SLAW, LEMONS),
    ],
)
