"""Big Top: a counter at the edge of the circus ring, under the spotlights. Sausages roll on little wagons, ribs and
vegetables share grills made of drums, and the cream puffs are shot from a cannon."""

from art import *
from art.foods.diner import *
from art.foods.greens import *
from art.foods.meat import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *

VELVET = ("#f0505c", "#c01c3c", "#7a1030")
ROYAL = ("#78a8ff", "#3860d8", "#22348c")
GILT = PAL["gold"]
ROLL = ("#ffe4a0", "#f5b050", "#d47c28", "#7a3c0e")
FRANK = ("#ff9a64", "#d8482a", "#9c2416", "#561208")
MUSTARD = ("#fff59a", "#ffd814", "#e8a808", "#8f6204")
RIBS = ("#e0783c", "#a8381c", "#701c10", "#40100a")

# ---------------------------------------------------------------- The place


def ball(s, x, y, r):
    s.fill(E(x, y, r), "#fff4e0")
    s.fill(E(x, y, r) - E(x, y, r * 0.62, r), "#f0505c")
    s.fill(E(x, y, r * 0.24, r), "#4c84e8")


@placed
def elephant(s):
    """On one leg of its pedestal, balancing a ball."""
    hide, shade = "#b8b0dc", "#9088c0"
    s.fill("M-50 0l8-34h84l8 34z", "#f0b840")
    s.fill("M-44 0l14-32l14 32l16-32l16 32l14-32l14 32z", "#d83850")
    s.pen("M-16-70v28M34-76l-4 34", shade, 18)
    s.pen("M54-96q16 6 12 26", shade, 3)
    s.fill(E(10, -90, 48, 36), s.lin(hide, hide, shade))
    s.pen("M14-70v28M-24-78l-22 8l2 12", hide, 19)
    s.both("M-4-125q22-4 40 6l-2 36q-18 8-36 0z", "#d83850", "#ffd860", 3)
    s.fill(star(16, -102, 9, 4), "#ffd860")
    s.fill(E(-38, -114, 29, 27) | stroke_shape([(-56, -108), (-80, -116), (-84, -148)], 20, 13, 9), hide)
    s.both(W(-14, -114, 17, 24, seed=2), "#e8b4d0", shade, 4)
    dots(s, [(-48, -120)], 3, "#403060")
    s.pen("M-54-100q-8 6-16 2", "#fffaf0", 4)
    s.fill("M-48-138l12-24l10 24z", "#ffd860")
    ball(s, -84, -168, 16)


@placed
def sea_lion(s):
    s.fill("M-38 0l6-30h64l6 30z", "#4c74dc")
    s.fill(star(0, -14, 11, 5), "#ffd860")
    s.fill("M-44-44l16 4Q-10-50-4-80Q0-104 22-116Q28-96 22-78Q30-54 20-40l16 10H-28z", s.lin("#90a0c8", "#586898"))
    s.pen("M0-78q12 8 24 0", "#ffd860", 6)
    dots(s, [(12, -100), (22, -115)], 2.4, "#2c2848")
    ball(s, 24, -133, 16)


@placed
def acrobat(s, costume):
    """Holding a bar at 0 0, one leg swung out."""
    s.pen("M-13 1q0 16 9 22M13-1q0 18-9 24M-2 44l-1 21M3 44l14 8l12-4", "#ffd0a8", 4.6)
    s.fill(B((-7, 21, 0), (7, 21, 0), (5, 38), (-5, 38)) | lobes(0, 41, 15, 6, 3.6, 9), costume)
    dots(s, [(-3, 65), (29, 48)], 3.2, costume)
    dots(s, [(0, 11), (0, 3)], 5, "#a85830")
    s.fill(E(0, 12, 8), "#a85830")
    s.fill(E(0, 14.5, 6.6, 6), "#ffd0a8")
    dots(s, [(-2.4, 14), (2.4, 14)], 0.9, OUT)


def backdrop(s):
    sky(s, "#401038", "#701c48")
    s.fill("".join(f"M640-160L{x} 220h70z" for x in range(-400, 1700, 140)), "#e8b090", 0.3)
    s.fill(R(0, 0, 1280, 220), s.down("#200828", "#200828", op=(0.75, 0.1)))
    chance = random.Random(2)
    for y, tier, heads in ((196, "#48184c", "#7c4080"), (220, "#541c54", "#905090"), (246, "#60245c", "#a8649c")):
        crowd = [(x + chance.uniform(-4, 4), y - chance.uniform(8, 14)) for x in range(y % 17, 1280, 21)]
        dots(s, [(x, v + 12) for x, v in crowd], 9, mix(tier, heads, 0.5))
        dots(s, crowd, 6, heads)
        s.fill(R(0, y, 1280, 40), tier)
        s.pen(f"M0 {y}H1280", "#d89850", 1.6, 0.6)
    s.fill("M570 270V190q70-60 140 0v80z", "#ffd890")
    s.both("M562 270V186q34-34 78-34q-10 70-56 84l4 34zM718 270V186q-34-34-78-34q10 70 56 84l-4 34z", "#d02c4c", "#f0b840", 3)
    s.fill(star(640, 146, 20, 9), "#ffd860")
    s.fill(E(640, 330, 720, 72), "#d83850")
    s.fill(stripes(E(640, 330, 720, 72), 90, 45), "#ffe8d0")
    s.fill(E(640, 342, 700, 68), s.down("#d89058", "#f7c880"))
    for source, x in ((420, 250), (860, 1090), (200, 470), (1040, 820)):
        s.fill(f"M{source} 40L{x - 100} 316q100 26 200 0z", s.down("#fff6c8", "#fff6c8", op=(0.4, 0.16)))
    s.pen("M440 60L476 140M474 60L506 128M472 142l38-16", "#ffe8c0", 2)
    acrobat(s, 491, 134, 0.9, -24, costume="#58e0d8")
    s.pen("M740 174L990 168", "#ffe8c0", 1.6)
    s.pen("M740 264V174h-14M990 268V168h14", "#d89850", 4)
    acrobat(s, 836, 112, 0.9, costume="#ff88b0")
    s.pen("M800 116l72-8", "#ffd860", 2.4)
    sea_lion(s, 246, 322, 1.1)
    elephant(s, 1110, 326, 1.12)
    for colour, seed in (("#ffd860", 1), ("#58e0d8", 2), ("#ff88b0", 3)):
        flecks(s, scatter(R(0, 90, 1280, 200), 22, seed, 40), 4, colour, 3, 0.8, seed)


def counter(s):
    s.fill(R(0, 24, 1280, 286), s.down("#4c68cc", "#6c90e8"))
    s.fill("".join(f"M640-260L{x} 290h80z" for x in range(-480, 1800, 160)), "#a8c4ff", 0.25)
    for x, y in scatter(R(0, 60, 1280, 210), 30, 3, 70):
        s.fill(star(x, y, 8, 3.6, rot=x), "#ffe080", 0.3)
    for top in (24, 292):
        s.fill(R(0, top, 1280, 20), VELVET[1])
        bulbs = [(x, top + 10) for x in range(14, 1280, 32)]
        dots(s, bulbs, 9, "#ffc860", 0.4)
        dots(s, bulbs, 5, "#fffbd8")
    edges(s, GILT)


def swag(s, x, wide, top, low):
    cloth = f"M{x} {top}v{low * 0.5}q{wide / 2} {low} {wide} 0V{top}z"
    s.pen(f"M{x} {top + low * 0.5 + 3}q{wide / 2} {low} {wide} 0", OUT, 11)
    s.pen(f"M{x} {top + low * 0.5 + 3}q{wide / 2} {low} {wide} 0", GILT[1], 7)
    s.both(cloth, s.down(*VELVET[::-1]), OUT, 2)
    s.pen("".join(f"M{x + 4} {top + low * t}q{wide / 2 - 4} {low * 0.9} {wide - 8} 0" for t in (0.05, 0.28)), VELVET[2], 2.4, 0.6)


def awning(s):
    for x in range(0, 1280, 160):
        swag(s, x, 160, -2, 72)
    for x in range(0, 1281, 160):
        s.pen(f"M{x} 36v30", OUT, 2)
        solid(s, star(x, 74, 15, 7.5).soft(1), GILT, 2)


def card(s):
    card_view(s, backdrop, 480, 10, 0.72)
    card_stall(s, ROYAL, GILT, GILT, lambda shape: [s.fill(star(x, 195, 11, 5), GILT[1]) for x in (70, 115, 160)])
    roof = B((20, 72, 0), (76, 52), (115, 22, 0), (154, 52), (210, 72, 0))
    solid(s, roof, VELVET, 2.6, lambda: s.fill(many([rr([(115, 20), (x, 74), (x + 27, 74)], 0.1) for x in (47, 101, 155)]) & roof, "#fff4e0"), 0)
    valance(s, (GILT[1], ROYAL[1]), 20, 209, 70, 76, 27, 10)
    with s.moved(115, 150, 1.25):
        for paint in (paper_boat, *stacked(BUN, HOT_DOG, FRIES, SAUCE)):
            paint(s)


# ---------------------------------------------------------------- Hot dogs


def wheel(s, x, y, r):
    s.both(E(x, y, r), VELVET[1], OUT, 2.4)
    s.fill(star(x, y, r * 0.85, r * 0.3, 8), "#fff4e0")
    s.line(E(x, y, r - 2.4), GILT[1], 2.6)
    s.both(E(x, y, r * 0.22), GILT[1], OUT, 1.2)


def wagon(s):
    s.ground(3, 41, 50, 6)
    body = rr([(-44, -36), (44, -36), (52, 2), (48, 30), (-48, 30), (-52, 2)], 5)
    solid(s, body, GILT, 2.8, gloss=0)
    solid(s, R(-45, 6, 90, 20, 4), VELVET, 1.6, gloss=0.3)
    s.fill(star(0, 16, 8, 3.6), GILT[0])
    for i in range(4):
        s.both(R(-39 - i * 2, -32 + i * 8.4, 78 + i * 4, 8.4, 4), s.down(*STEEL), "#5f6b7e", 1.3)
    for x in (-32, 32):
        wheel(s, x, 28, 14)


def wagon_heat(s):
    glow(s, 0, -14, 48, "#ff6a2a", 0.75, 20)


@placed
def frank(s, raw=False):
    shape = tube([(-35, 2), (0, -2), (35, 2)], 15)
    solid(s, shape, SAUSAGE_RAW if raw else FRANK, 1.7, None if raw else lambda: s.pen("M-20-3l-3 6M-6-5l-3 6M8-5l-3 6M22-3l-3 6", FRANK[3], 1.8, 0.6), 0.8)


def rolling_frank(s, raw):
    frank(s, 0, -18, 0.95, raw=raw)


def paper_boat(s):
    s.ground(3, 16, 50, 11)
    s.both(rr([(-46, -14), (46, -14), (53, 8), (-53, 8)], 3), s.down("#e8d8c0", "#fffaf0"), OUT, 2.4)
    front = rr([(-53, 6), (53, 6), (45, 22), (-45, 22)], 2)
    solid(s, front, VELVET, 2.4, lambda: s.fill(stripes(front, 18, 9), "#fffaf0"), 0)


def bun_front(s):
    solid(s, tube([(-29, 2), (0, 3), (29, 2)], 19), ROLL, 1.8, gloss=0.6)


def plated_bun(s):
    solid(s, tube([(-28, -16), (0, -19), (28, -16)], 19), ROLL, 1.8)
    s.fill(tube([(-28, -9), (28, -9)], 11), CRUMB[1])
    bun_front(s)


def plated_frank(s):
    frank(s, 0, -11, 1.05)
    bun_front(s)


def plated_mustard(s):
    drizzle(s, -29, 29, -13, 7, MUSTARD, 5, 4.6)


def plated_fries(s):
    fries(s, 12, -14, 1.05, 10, count=9, spread=36)


def frank_tray(s):
    tray(s, inside=lambda: [frank(s, 0, y, 0.85, -4, raw=True) for y in (-13, -1, 11)], palette=STEEL)


def bun_basket(s):
    rolls = ((-22, -8, -30, -26), (0, -6, 0, -32), (22, -8, 28, -26), (-20, -2, 20, -5))
    basket(s, inside=lambda: [solid(s, tube([(a, b), (c, d)], 19), ROLL, 1.8) for a, b, c, d in rolls])


def fries_hat(s):
    """A conjurer's, upside down."""
    s.ground(3, 33, 34, 6)
    crown = hull(E(0, -4, 29, 8), E(0, 27, 31, 8))
    solid(s, crown, ("#7c6c94", "#443858", "#282038"), 2.6, lambda: s.fill(wrap(crown, arc(0, 6, 33, 9), 9), VELVET[0]), 0.3)
    s.both(E(0, -7, 44, 12), "#5c4c74", OUT, 2.6)
    s.fill(E(0, -7, 27, 7), "#201828")
    for x in (-11, 11, 0):
        fries(s, x, -2, 0.95, x, count=5, spread=20, seed=x)


def mustard_clown(s):
    bottle(s, 0, 2, 1.02, palette=MUSTARD, cap=ROYAL)
    s.both(E(0, 10, 13), "#fffaf0", OUT, 1.4)
    dots(s, [(-5, 5), (5, 5)], 1.6, OUT)
    s.pen("M-7 14q7 7 14 0", VELVET[1], 2.4)
    piece(s, E(0, 10, 3.8), KETCHUP, 1)
    s.both(many([E(x, -18, 6, 5) for x in range(-16, 17, 8)]), "#fffaf0", OUT, 1.6)


# ---------------------------------------------------------------- Ribs and vegetables

DRUM_BED = E(0, -16, 45, 17)


def drum(s):
    s.ground(3, 36, 52, 9)
    wall = hull(E(0, -16, 51, 21), E(0, 22, 51, 19))
    cords = [(x, y + (8 if i % 2 else -10)) for i, (x, y) in enumerate(arc(0, 12, 50, 19, 5, 175, 11))]
    solid(s, wall, ("#80f0e0", "#20b8b8", "#107888"), 2.8, lambda: s.pen([(*p, 0) for p in cords], "#fffaf0", 2.4), 0)
    s.both(wrap(wall, arc(0, 19, 52, 19), 7), s.side(*GILT), OUT, 1.5)
    s.both(E(0, -16, 52, 22), s.lin(*GILT), OUT, 2.6)
    coals(s, DRUM_BED, False)


def drum_fire(s):
    coals(s, DRUM_BED, True)
    flames(s, [(-39, -14), (-28, -25), (29, -25), (39, -14)], 21)


def drum_skin(s):
    s.both(E(0, -17, 47, 19), s.lin(*CHINA), OUT, 2)
    lock(s, 0, -20, 0.85)


@placed
def ribs(s, raw=False):
    for x in (-21, -7, 7, 21):
        strand(s, [(x + 5, -19), (x - 4, 15)], BONE, 5, 1.3)
    rack = many([tube([(x + 2, -8), (x - 2, 3)], 17) for x in (-21, -7, 7, 21)])
    solid(s, rack, RED_MEAT if raw else RIBS, 1.8, lambda: s.pen("M-11-12l-5 20M3-12l-5 20M17-12l-5 20", RIBS[3], 1.5, 0.55), 0)
    s.pen("".join(f"M{x} -11l-2 8" for x in (-21, -7, 7, 21)), "#fff", 2.2, 0.6)


@placed
def vegetable_skewer(s, raw=False):
    strand(s, [(-36, 0), (36, 0)], (*CANE, OUT), 2.2, 1)
    for x, palette in zip((23, 8, -8, -23), (RED_PEPPER, HERB, YELLOW_PEPPER, RED_CABBAGE)):
        chunk = E(x, 0, 8.5, 11.5) if palette is HERB else R(x - 8, -10.5, 16, 21, 5).turn(x / 2)
        if raw:
            solid(s, chunk, (*hazy(palette[:3], "#fff", 0.45), palette[2]), 1.3)
        else:
            solid(s, chunk, (*hazy(palette[:3], "#d86410", 0.25), RIBS[3]), 1.6, gloss=0.85)
            s.pen(f"M{x - 4}-1l8-3M{x - 4} 6l8-3", "#40200c", 2.4, 0.85)


def grilling_ribs(s, raw):
    ribs(s, 0, -17, 0.95, raw=raw)


def grilling_vegetables(s, raw):
    for y in (-26, -12):
        vegetable_skewer(s, 0, y, 0.88, -4, raw=raw)


def plated_ribs(s):
    ribs(s, 0, -7, 1.15, -5)


def plated_vegetables(s):
    for x, y in ((-4, -18), (4, 0)):
        vegetable_skewer(s, x, y, 1.1, -12)


def rib_board(s):
    board(s, 0, 12, half=52)
    ribs(s, 0, 2, 1.15, -5, raw=True)


def vegetable_crate(s):
    crate(s, inside=lambda: [vegetable_skewer(s, x, -10, 0.8, -70 + x, raw=True) for x in (-22, 0, 22)], palette=GILT, badge=lambda s, x, y: pepper(s, x, y, 0.5))


# ---------------------------------------------------------------- Cream puffs


def cream_puff(s):
    solid(s, B((-22, 0, 0), (22, 0, 0), (17, 13), (0, 16), (-17, 13)).soft(2), ROLL, 1.8, gloss=0)
    solid(s, many([E(x, -3, 7, 8) for x in range(-17, 18, 7)]), EGG_WHITE, 1.4, gloss=0)
    cap = lobes(0, -16, 22, 12, 8, 7)
    solid(s, cap, ROLL, 1.8, gloss=0)
    solid(s, cap & lobes(0, -23, 25, 13, 5, 11), PINK, 1.2)
    piece(s, E(1, -30, 5.5), KETCHUP, 1.2)


def cannon(s):
    s.ground(30, 62, 66, 8)
    solid(s, rr([(-20, 10), (30, 4), (88, 50), (84, 62), (-20, 46)], 4), VELVET, 2.8)
    with s.moved(4, -6, 1, 20):
        strand(s, [(66, -16), (76, -32), (68, -44)], (*CANE, OUT), 3, 1.4)
        barrel = B((-72, -25, 0), (30, -33), (66, -22), (74, 0), (66, 22), (30, 33), (-72, 25, 0))
        solid(s, barrel, (*PINK[:3], OUT), 3, lambda: s.fill(stripes(barrel, 34, 13, 20), "#fffaf0"))
        solid(s, R(-84, -32, 20, 64, 8), GILT, 2.8)
        s.both(E(-79, 0, 6, 24), "#542040", OUT, 1.6)
    wheel(s, 0, 30, 33)
    s.both(E(0, 30, 17), "#fffaf0", OUT, 1.8)
    with s.moved(0, 34, 0.52):
        cream_puff(s)


def cannon_lit(s):
    s.both(star(83, -26, 14, 6, 8), "#fff08a", "#f58220", 2)
    for x, y, r in ((-84, -46, 17), (-96, -24, 11), (-66, -62, 10)):
        s.both(lobes(x, y, r, r * 0.85, r * 0.45, 6), "#fffaf0", "#e8b0c8", 1.6)


def doily(s):
    s.ground(2, 17, 31, 9)
    s.both(lobes(0, 12, 32, 14, 5, 16), s.lin(*GILT), OUT, 2)
    s.fill(E(0, 12, 23, 8), "#fffaf0")


# ---------------------------------------------------------------- The kitchen

BUN = Part("bun", ["BunMachine"], plated_bun)
HOT_DOG = Part("frankfurter", ["SausageMachine", "Hotdog"], plated_frank, 1)
FRIES = Side("fries", ["FrenchStall"], plated_fries, -1)
SAUCE = Topping("mustard", ["SauceStall"], plated_mustard, 2, larger=1.25)
SPARE_RIBS = Part("ribs", ["MeatMachine", "Meat1"], plated_ribs)
VEGETABLES = Part("vegetables", ["Veggies", "Veggies1"], plated_vegetables)
CREAM_PUFF = Part("cream_puff", ["PestryMachine"], cream_puff)

DRUMS, GRILL_PLATES = row(480, 120, STOVE_Y), row(480, 120, PLATE_Y + 2)
grill_plate = layer("grill_plate", dinner_plate, rim="#20b8b8", pattern=GILT[0], half=55)
on_the_same_drum = {state: look[1:] for state, look in cooking(drum, drum_fire, grilling_vegetables).items()}

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=20,
    name="Big Top",
    stations=[
        stoves("hot dogs", "0", "roller_grill", "Hotdog", row(76, 124, STOVE_Y), cooking(wagon, wagon_heat, rolling_frank, embers=(0, -18)), "RollerRattle", accepts="BunOnPlate")
        | served_on("paper_boat", row(76, 124, PLATE_Y), looks_of(paper_boat, {
            "BunOnPlate": [BUN],
            "RawItemOnPlate": [BUN, HOT_DOG],
            "ToppingOne": [BUN, HOT_DOG, FRIES],
            "ToppingTwo": [BUN, HOT_DOG, SAUCE],
            "ToppingOneFinal": [BUN, HOT_DOG, FRIES, SAUCE],
            "ToppingTwoFinal": [BUN, HOT_DOG, FRIES, SAUCE],
        })),
        stoves("ribs", "1", "drum_grill", "Meat1", DRUMS, cooking(drum, drum_fire, grilling_ribs), "RibsOnTheDrum", covered=True)
        | served_on("grill_plate", GRILL_PLATES, looks_of(grill_plate, {"RawItemOnPlate": [SPARE_RIBS]})),
        stoves("vegetables", "2", "drum_grill", "Veggies1", DRUMS, on_the_same_drum, "GujaratDabeliFry1", shares_slots="ribs", shares_plate_places="ribs")
        | served_on("grill_plate", GRILL_PLATES, looks_of(grill_plate, {"RawItemOnPlate": [VEGETABLES]})),
        batches("pastries", "3", "pastry_cannon", "PestryMachine", [960, 432], cannon, cannon_lit, "PuffCannon", [40, -60])
        | portions(row(842, 78, 556), doily, cream_puff, reach=(72, 76)),
    ],
    things=[
        *stalls("hot dogs", row(54, 98, STALL_Y + 2), (BUN, bun_basket), (HOT_DOG, frank_tray), (FRIES, fries_hat), k=0.96),
        stall("hot dogs", SAUCE, mustard_clown, [340, STALL_Y + 2], (72, 76)),
        *stalls("ribs", [[530, STALL_Y + 2]], (SPARE_RIBS, rib_board)),
        *stalls("vegetables", [[670, STALL_Y + 2]], (VEGETABLES, vegetable_crate)),
        *slot_covers("Grill", "ribs", drum_skin, DRUMS),
        dustbin(),
    ],
    locked=cloths(VELVET[0]),
    dishes=[
        dish("0", "Hot Dog", BUN, HOT_DOG),
        dish("3", "Cream Puff", CREAM_PUFF, tall=1),
        dish("01", "Mustard Dog", BUN, HOT_DOG, SAUCE),
        dish("1", "Strongman's Ribs", SPARE_RIBS),
        dish("02", "Hot Dog and Fries", BUN, HOT_DOG, FRIES),
        dish("2", "Juggler's Skewers", VEGETABLES),
        dish("03", "Ringmaster's Dog", BUN, HOT_DOG, FRIES, SAUCE),
    ],
)
