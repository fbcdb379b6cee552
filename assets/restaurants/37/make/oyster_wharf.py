"""Oyster Wharf: low tide at dawn, between the oyster beds and the fishing huts on their stilts. Oysters grill on half
barrels, prawns fry on buoys turned into burners, and there are a ham slicer, a rice cooker and an oven like a diver's helmet."""

from art import *
from art.foods.fruit import *
from art.foods.greens import *
from art.foods.larder import *
from art.foods.rice import *
from art.kitchen import *
from art.orders import *
from art.platings import *
from art.scenery import *
from art.scenery.undercloths import lane, under
from art.ware.pans import *

SEA_GLASS = ("#c4f4e4", "#62c4b4", "#2c8888")
CORAL = ("#ffb49c", "#f4745c", "#bc4440")
TARRED = ("#8c8098", "#5f5674", "#3c3450")
OYSTER_SHELL = ("#e4f2ff", "#84b4ec", "#4470b8", "#1c3468")
SHUT_SHELL = ("#d4f0ff", "#6cb0dc", "#3470a8", "#183c60")
HAM = ("#ffc0bc", "#f4707c", "#c83c58", "#80203a")
MANGO = ("#ffd060", "#ff9420", "#dc5c10", "#88340a")
MIST = "#ffc8c0"

# ---------------------------------------------------------------- The place


@placed
def fishing_hut(s, colour):
    """On stilts, with its square net hanging from a boom."""
    s.pen("M-38 0v-66M0 2v-66M38 0v-66M-38-8L0-60L38-8M-38-60L0-8L38-60M-52-64h150", "#54406c", 3.6)
    s.pen("M-38 6v22M0 8v26M38 6v22", "#54406c", 3.6, 0.25)
    wall = rr([(-40, -66), (-40, -108), (0, -130), (40, -108), (40, -66)], 1)
    s.fill(wall, colour)
    s.fill(stripes(wall, 9, 1.2), dim(colour), 0.5)
    s.pen("M-48-105L0-133L48-105", "#6c5470", 6)
    s.both(R(-12, -102, 24, 20, 2), "#fff0b8", "#fff", 2.6)
    s.pen("M-40-72L-112-140v38M-150-68q38-62 76 0", "#54406c", 2.2)
    net = B((-150, -68, 0), (-74, -68, 0), (-112, -42))
    s.fill(net, "#fff", 0.3)
    s.fill(stripes(net, 7, 1, 45) | stripes(net, 7, 1, -45), "#54406c", 0.8)


@placed
def heron(s):
    s.pen("M-2 0v-30M6 0l-2-16l2-14", "#8c6c64", 2)
    s.fill(B((-14, -42), (2, -48), (24, -28, 0), (0, -29)), "#9ca4c4")
    s.pen("M-10-42q-10-10-2-18t-4-14", "#fff", 5.5)
    s.fill("M-18-78l-18 5l18 2z", "#f7b03c")
    dots(s, [(-16, -75)], 1.1, "#3c3450")


def backdrop(s):
    sky(s, "#5058b4", "#9c78cc", "#f890a8", "#ffc880", down_to=226)
    sun(s, 560, 200, 34, "#fffbd8", "#ffe090", rays=12)
    for x, y, w in ((180, 130, 260), (700, 112, 300), (960, 160, 240), (420, 168, 150)):
        s.fill(R(x, y, w, 11, 5) | R(x + 50, y + 9, w * 0.6, 10, 5), MIST, 0.6)
    cloud(s, 760, 150, 0.9, top="#fff0e4", under="#e8b4cc")
    s.fill(lobes(860, 226, 150, 16, 12, 16) | R(850, 176, 10, 44) | R(826, 202, 40, 20) | rr([(848, 178), (855, 152), (862, 178)], 0.5), "#8c68ac")
    dots(s, [(x, 219) for x in (790, 812, 836, 884, 910, 934)] + [(855, 186)], 2, "#ffe8a0")
    water(s, 224, "#ffc49c", "#7ca8cc", "#2c8ca8")
    s.pen("".join(f"M{540 - i * 4 + i % 2 * 9} {230 + i * 8}h{34 + i * 7}" for i in range(9)), "#fffbe8", 3, 0.8)
    for x, y, w in ((330, 316, 230), (930, 312, 270), (760, 252, 110)):
        s.fill(W(x, y, w, w / 15, 0.1, 11, x), s.down("#e8b890", "#a87c7c"))
    for rank, y in enumerate((248, 266, 290)):
        xs = range(620 - rank * 10, 850 + rank * 20, 24 + rank * 8)
        s.pen("".join(f"M{x} {y}v{9 + rank * 4}" for x in xs), "#54406c", 2 + rank * 0.5)
        s.fill(many([R(x - 2, y - 5, 20 + rank * 8, 6 + rank, 2.5) for x in xs]), "#444870")
    s.pen("".join(f"M{x} {262 + x % 9}l{x % 5 - 2}-{30 + x % 13}" for x in range(380, 500, 17)), "#6c5484", 1.8)
    fishing_hut(s, 226, 290, 1.08, flip=True, colour="#6cbcbc")
    fishing_hut(s, 980, 250, 0.55, colour="#f0d09c")
    fishing_hut(s, 1140, 296, 1.15, colour="#ec8474")
    s.fill(B((420, 296, 0), (520, 300, 0), (504, 320), (440, 318)), "#fff8ec")
    s.pen("M422 298l96 4", "#dc645c", 5)
    sailboat(s, 690, 238, 0.6, hull="#54406c", sails=("#d8504c", "#f08858"))
    heron(s, 590, 322, 0.9)
    heron(s, 930, 314, 0.7, flip=True)
    birds(s, [(470, 124), (500, 140), (770, 150), (640, 104)], "#fff4ec", 1.1)


@placed
def scallop(s, colour):
    s.fill(lobes(0, -1, 9, 7, 3, 7) | R(-4, 3, 8, 5, 1), colour)
    s.pen("M0 6v-11M0 6l-5-9M0 6l5-9", dim(colour), 0.9)


def counter(s):
    planks(s, ("#b4d8cc", "#88b8b0", "#54848c"), seed=9)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), TARRED[1])
        for i, x in enumerate(range(14, 1280, 38)):
            scallop(s, x, top + 10, colour=("#fff0e4", CORAL[0])[i % 2])
    edges(s, ("#f4e4dc", "#ccb4b0", "#94788c"))


def hanging_net(s, left, right, top, step):
    for i, x in enumerate(range(left, right, step)):
        swag = B((x, top, 0), (x + step, top, 0), (x + step, top + 40, 0), (x + step / 2, top + 66), (x, top + 40, 0))
        s.fill(swag, TARRED[1], 0.5)
        s.fill(stripes(swag, 13, 2, 45) | stripes(swag, 13, 2, -45), "#fff0dc")
        strand(s, sagging(x, top + 40, x + step, top + 40, 26, 6), CANE, 4, 1.8)
    for i, x in enumerate(range(left, right + 1, step)):
        solid(s, E(x, top + 58, 15), (SEA_GLASS, CORAL)[i % 2], 2.4)
        s.pen(f"M{x} {top + 42}q-13 16 0 31q13-15 0-31M{x - 15} {top + 58}h30", CANE[0], 1.6)


def sailcloth(s, cloth, stripe):
    s.both(cloth, mix(stripe, "#fffaf0", 0.84), stripe, 3)
    s.fill(stripes(cloth, 26, 5, 90), stripe, 0.16)


def rice_and_prawns(s, cloth):
    sailcloth(s, cloth, CORAL[1])
    lane(s, mat(414, 500, 54, 270), CORAL[1], "right", 10)


def awning(s):
    hanging_net(s, 0, 1280, 10, 160)
    solid(s, R(-10, -6, 1300, 24), TARRED, 2.8, gloss=0)


def card(s):
    card_view(s, backdrop, 930, 10, 0.72)
    card_stall(s, SEA_GLASS, TARRED, CHINA, lambda front: [scallop(s, x, 195, 1.6, colour="#fff0e4") for x in (70, 115, 160)])
    hanging_net(s, 35, 195, 36, 80)
    solid(s, R(22, 30, 186, 13, 5), TARRED, 2.6)
    with s.moved(115, 150, 1.3):
        for paint in (oyster_plate, *stacked(OYSTERS, LEMONS, BROCCOLI_SIDE)):
            paint(s)


# ---------------------------------------------------------------- Oysters


@placed
def oyster(s, raw=False):
    """Shut while raw; the heat opens it."""
    shell = (B((-20, 1, 0), (-8, -9), (9, -12), (19, -3), (14, 9), (-4, 9)) | lobes(5, -1, 16, 12, 4, 9)).soft(1)
    if raw:
        slab(s, shell, 4, SHUT_SHELL, w=1.7, inner=lambda: [s.line(shell.size(k, at=(-19, 1)), SHUT_SHELL[3], 1.1, 0.6) for k in (0.4, 0.62, 0.82)])
        return
    slab(s, shell, 4, OYSTER_SHELL, w=1.7, gloss=0)
    s.fill(shell.grow(-2), s.lin("#fff", "#f0e4f8", "#d0f0f0"))
    solid(s, B((-15, 1, 0), (-4, -7), (9, -9), (17, -2), (11, 7), (-1, 6)), ("#fff4a8", "#ffbc38", "#dc7c1c", "#80440e"), 1.2)
    flecks(s, [(-2, -2), (5, -4), (8, 2), (1, 2)], 2, HERB[2], 1.8)


def oysters(s, raw):
    for x, y, turn in ((-17, -20, -12), (17, -21, 14), (0, -7, 0)):
        oyster(s, x, y, 1, turn, raw=raw)


BARREL_BED = E(0, -13, 41, 17)


def barrel_grill(s):
    tub(s, 0, 2, palette=TARRED, hoop=COPPER, half=44)
    s.both(BARREL_BED.grow(4), s.lin(*COPPER), OUT, 2.6)
    coals(s, BARREL_BED, False)


def barrel_fire(s):
    coals(s, BARREL_BED, True)
    flames(s, [(-35, -9), (35, -9), (0, -26)], 17)


def oyster_plate(s):
    dinner_plate(s, rim=SEA_GLASS[2], pattern="#fff", half=45)


def oyster_creel(s):
    basket(s, inside=lambda: heaped(s, oyster, 0.9, raw=True), half=43)


def plated_lemon(s):
    citrus_slice(s, -30, 2)
    citrus_slice(s, -20, 8)


def plated_broccoli(s):
    broccoli(s, 31, 0, 0.85, 20)
    broccoli(s, 20, 7, 0.9, -10)


@placed
def ham(s):
    for x, y in ((-5, -4), (5, 2)):
        fold = B((-14, 2), (-10, -7), (-2, -4), (5, -9), (14, -3), (11, 6), (0, 4), (-7, 8)).move(x, y)
        solid(s, fold, HAM, 1.4, lambda: s.pen([(x - 10, y + 1), (x - 2, y - 1), (x + 4, y - 4), (x + 11, y)], "#fff0e8", 2))


def slicer(s):
    s.ground(3, 38, 46, 6)
    solid(s, B((-40, 36, 0), (-34, 12), (34, 12), (40, 36, 0)).soft(3), PAL["red"], 2.8)
    solid(s, E(15, -14, 29), STEEL, 2.6, lambda: s.line(E(15, -14, 21), STEEL[2], 1.4))
    s.both(E(15, -14, 8), s.lin(*PAL["red"]), OUT, 2)
    solid(s, B((-44, -6), (-26, -15), (-2, -14, 0), (-2, 16, 0), (-26, 14), (-44, 4)), ("#e09c60", "#b4602c", "#7c3818"), 2.4)
    s.both(E(-3, 1, 9, 15), s.rad(*HAM[:3]), "#fff0e8", 2.4)
    s.pen("M-26 27h52", BRASS[0], 2.4)


def slicing(s):
    s.pen(arc(15, -14, 34, 34, 250, 340, 5), "#fff", 2.6)
    ham(s, 18, 22, 0.9)


# ---------------------------------------------------------------- Prawns, rice and puffs


def buoy_burner(s):
    s.ground(3, 38, 40, 6)
    body = B((-30, -10, 0), (30, -10, 0), (42, 14), (32, 36, 0), (0, 40), (-32, 36, 0), (-42, 14)).soft(2)
    solid(s, body, CORAL, 2.8, lambda: s.fill(wrap(body, arc(0, 12, 48, 13, 5, 175), 12), "#fff8ec"))
    knob(s, 0, 25, -30, 6.5)


def burner_fire(s):
    flames(s, arc(0, 0, 34, 11, 15, 165, 8), 14, GAS)


def prawns(s, raw, y=-21):
    for x, down, turn in ((-18, -1, -20), (17, -2, 20), (0, 4, 0)):
        prawn(s, x, y + down, 0.86, turn, raw=raw)


def prawn_plate(s):
    dinner_plate(s, rim=CORAL[1], half=45)


def plated_cucumber(s):
    for x, y in ((31, 1), (21, 8)):
        cucumber_slice(s, x, y)


def prawn_ice(s):
    tray(s, inside=lambda: [prawns(s, True, y) for y in (-8, 4)], palette=SEA_GLASS, half=45, ice=True)


def chutney_pot(s):
    def chutney():
        filling(s, MANGO, 32)
        for x, y in ((-14, -6), (0, -3), (-4, -11)):
            dice(s, x, y, palette=MANGO, r=5)
        spoon(s, 14, -6, 28, -32)

    bowl(s, inside=chutney, palette=SEA_GLASS, half=37, belly=1.05)


def cucumber_crate(s):
    def greens():
        cucumber(s, 0, -20, 0.9, -10)
        for x in (-22, 0, 22):
            cucumber_slice(s, x, -5, 1.15)

    crate(s, inside=greens, palette=CHINA, half=41)


def rice_cooker(s):
    feet(s, 26, 38)
    solid(s, R(-41, -22, 82, 58, 17), PAL["white"], 2.8, lambda: s.fill(R(-40, 4, 80, 9), SEA_GLASS[1]))
    s.both(E(0, -42, 8, 6), s.lin(*CORAL), OUT, 2.2)
    solid(s, B((-42, -16, 0), (-28, -34), (0, -39), (28, -34), (42, -16, 0), (0, -9)), SEA_GLASS, 2.8)
    s.both(E(0, 16, 17, 14), TARRED[1], OUT, 1.8)
    rice_heap(s, 0, 21, 0.55)


def steaming(s):
    for x in (-26, 26):
        s.fill(lobes(x, -42, 13, 10, 6, 5, x), "#fff", 0.9)
    dots(s, [(27, 22)], 4.4, "#ff5a3c")


def side_dish(s):
    dinner_plate(s, rim=TARRED[0], half=33)


@placed
def puff(s, raw=False):
    """Folded like a shell, and crimped."""
    shape = (B((-25, 5, 0), (-17, -14), (0, -21), (17, -14), (25, 5, 0), (0, 9)) | many([E(x, y, 5.5) for x, y in arc(0, 3, 23, 21, 180, 360, 9)])).soft(1)
    ribs = "".join("M%sL%s" % (J(x * 0.25, 5), J(x, y)) for x, y in arc(0, 3, 21, 19, 200, 340, 6))
    solid(s, shape, CREAM if raw else GOLDEN, 2, lambda: s.pen(ribs, "#b8661a", 1.8, 0.8))
    solid(s, R(-10, 2, 20, 9, 4), CREAM if raw else GOLDEN, 1.6)


def helmet_oven(s):
    s.ground(3, 56, 70, 8)
    solid(s, B((-68, 54, 0), (-54, 22), (54, 22), (68, 54, 0), (0, 60)).soft(4), COPPER, 3)
    for x in (-54, 54):
        solid(s, E(x, -8, 10, 19), BRASS, 2.6)
    solid(s, R(-9, -68, 18, 16, 4), BRASS, 2.4)
    solid(s, E(0, -8, 54, 50), COPPER, 3)
    solid(s, E(0, -4, 38, 35), BRASS, 2.6)
    dots(s, arc(0, -4, 33.5, 30.5, 0, 324, 10) + arc(0, 38, 56, 14, 20, 160, 7), 2.2, BRASS[2])
    s.both(E(0, -4, 28, 25), s.down("#241c2c", "#4c4058"), OUT, 2)
    s.pen(arc(0, -4, 21, 18, 200, 255, 4), "#fff", 2.6, 0.5)


def puffs_baking(s):
    s.fill(E(0, -4, 26, 23), s.rad("#ffd84a", "#e8501c"))
    puff(s, 0, 1, 0.75, raw=True)


# ---------------------------------------------------------------- The kitchen

OYSTERS = Part("oysters", ["OyesterStorage", "OyesterFry"], layer("plated_oysters", oysters, False))
LEMONS = Side("lemon", ["LemonStorage"], plated_lemon, 1)
BROCCOLI_SIDE = Side("broccoli", ["BroccoliStorage"], plated_broccoli, 1)
SLICED_HAM = Side("ham", ["meatcutter", "MeatPlate"], layer("plated_ham", ham, 0, 8, 1), 2, above=True)
PRAWNS = Part("prawns", ["ZingalHolder", "ZingaFry"], layer("plated_prawns", prawns, False, -8))
STEAMED_RICE = Part("rice", ["RiceOvenHolder", "RicePlatting1"], layer("plated_rice", rice_heap, 0, -12, 1.15), -1)
CHUTNEY = Side("mango_chutney", ["ChutanyStall"], layer("plated_chutney", dip, -25, 8, 0.9, palette=MANGO, cup=TARRED), 1)
CUCUMBER = Side("cucumber", ["CocumberStall"], plated_cucumber, 1)
PUFF = Part("crab_puff", ["PuffOven"], layer("plated_puff", puff, 0, -3))

OYSTER_X, PRAWN_X, STEP = 56, 556, 100
prawn_looks = two_toppings([prawn_plate, STEAMED_RICE.layer], PRAWNS, CHUTNEY, CUCUMBER) | dict(ZingaOnPlate=[prawn_plate, PRAWNS.layer])


def side_machine(name, item, machine, holder, x, looks, portion, sound):
    """It stands above the three dishes on which its portions wait."""
    return dict(
        name=name, kind="machine", raw_code=name, item=item, holds=True, plate_cover=[], sounds=dict(making=[sound], plate=["Pick1"]),
        slots=slots(machine, [[x, 408]]), slot_looks=dict(Idle=looks[:1], MachineMaking=looks),
        plates=plates([[x, y] for y in (486, 529, 572)], reach=(84, 42), name=holder),
        plate_looks=dict(Idle=[side_dish], ItemInPlate=[side_dish, portion]),
    )


write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=37,
    name="Oyster Wharf",
    tune=7,
    stations=[
        dict(
            name="oysters", kind="manual", raw_code="1", item="barrel_grill", plate_item="oyster_plate",
            sounds=dict(cook=["OysterHiss"], plate=["Pick2"], topping1=["CreamAdd"], topping2=["ExtraItemAdd"], topping3=["Pick3"]),
            slots=slots("OyesterFry", row(OYSTER_X, STEP, 404)),
            slot_looks=cooking(barrel_grill, barrel_fire, oysters),
            plates=plates(row(OYSTER_X, STEP, 490), reach=(96, 70)),
            plate_looks=pair_of_three([oyster_plate], OYSTERS, LEMONS, BROCCOLI_SIDE, SLICED_HAM),
        ),
        side_machine("ham", "ham_slicer", "meatcutter", "MeatPlate", 356, [slicer, slicing], layer("held_ham", ham, 0, -3, 1.15), "HamSlicer"),
        side_machine("rice", "rice_cooker", "RiceOvenHolder", "RicePlatting1", 456, [rice_cooker, steaming],
                     layer("held_rice", rice_heap, 0, 4, 0.9), "GujaratDrinkBoil"),
        dict(
            name="prawns", kind="manual", raw_code="NoRice", item="buoy_burner", plate_item="prawn_plate",
            sounds=dict(cook=["MumbaiEggFry1"], plate=["Pick4"], topping1=["CreamAdd"], topping2=["ExtraItemAdd"]),
            slots=slots("ZingaFry", row(PRAWN_X, STEP, 404)), reach=[96, 84],
            slot_looks=cooking(buoy_burner, burner_fire, prawns, layer("pan", frying_pan, 0, -19, palette=STEEL, rx=44, ry=20), embers=(0, -20)),
            plates=plates(row(PRAWN_X, STEP, 490), reach=(96, 70)),
            plate_looks=prawn_looks,
        ),
        dict(
            name="puffs", kind="machine", raw_code="2", item="puff_oven",
            sounds=dict(making=["GujaratJalebi"], plate=["Pick1"]),
            slots=slots("PuffOven", [[926, 432]]), timer=[60, -50],
            slot_looks=dict(Idle=[helmet_oven], MachineMaking=[helmet_oven, puffs_baking]),
            plates=plates(row(850, 76, 552), reach=(74, 70)),
            plate_looks=dict(Idle=[side_dish], ItemInPlate=[side_dish, PUFF.layer]),
            plate_cover=[layer("locked_dish", plate_cover, 0, 0, 0.74, colour=CORAL[1])],
        ),
    ],
    things=[
        under("oysters", sailcloth, 0, 402, 122, 278, stripe=SEA_GLASS[2]),
        under("ham", lane, 315, 398, 54, 270, colour=SEA_GLASS[2], to="left", tip=8),
        under("rice", rice_and_prawns, 410, 808, 122, 278),
        stall("oysters", OYSTERS, oyster_creel, [OYSTER_X, 564], (96, 74)),
        stall("oysters", LEMONS, layer("lemon_bowl", lambda s: bowl(s, inside=lambda: heaped(s, lemon, 0.85), band=SEA_GLASS[2])),
              [OYSTER_X + STEP, 564], (96, 74)),
        stall("oysters", BROCCOLI_SIDE, layer("broccoli_tub", lambda s: tub(s, inside=lambda: heaped(s, broccoli, 1.1), palette=STEEL, hoop=CORAL)),
              [OYSTER_X + 2 * STEP, 564], (96, 74)),
        stall("prawns", PRAWNS, prawn_ice, [PRAWN_X, 564], (96, 74)),
        stall("prawns", CHUTNEY, chutney_pot, [PRAWN_X + STEP, 564], (96, 74)),
        stall("prawns", CUCUMBER, cucumber_crate, [PRAWN_X + 2 * STEP, 564], (96, 74)),
        dustbin(),
    ],
    locked=dict(slot=[layer("locked_stove", stove_cover, 0, 0, 0.86, colour=CORAL[1])],
                plate=[layer("locked_plate", plate_cover, 0, 0, 0.95, colour=CORAL[1])]),
    dishes=menu(
        ("1", "Grilled Oysters", OYSTERS),
        ("2", "Crab Puff", PUFF),
        ("13", "Oysters with Lemon", OYSTERS, LEMONS),
        ("0", "Prawns and Rice", PRAWNS, STEAMED_RICE),
        ("12", "Oysters with Broccoli", OYSTERS, BROCCOLI_SIDE),
        ("02", "Prawn Rice with Cucumber", PRAWNS, STEAMED_RICE, CUCUMBER),
        ("11", "Oysters with Ham", OYSTERS, SLICED_HAM),
        ("16", "Green Tide Oysters", OYSTERS, LEMONS, BROCCOLI_SIDE),
        ("01", "Prawn Rice with Chutney", PRAWNS, STEAMED_RICE, CHUTNEY),
        ("15", "Angels of the Wharf", OYSTERS, LEMONS, SLICED_HAM),
        ("14", "Oysterman's Breakfast", OYSTERS, BROCCOLI_SIDE, SLICED_HAM),
        ("03", "Low Tide Platter", PRAWNS, STEAMED_RICE, CHUTNEY, CUCUMBER),
    ),
)
