"""Lighthouse Grill: the keeper's kitchen on a stormy night, with the beam sweeping over great waves. Steaks grill in
life rings, fish fry on buoys, chops over kegs, and the toaster is a little tugboat."""

from art import *
from art.foods.greens import carrot
from art.foods.meat import *
from art.foods.morsels import avocado, berry
from art.foods.seafood import fish
from art.foods.trimmings import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.undercloths import under
from art.ware.pans import *

SIGNAL = PAL["red"]
OILSKIN = ("#fff08a", "#ffc82e", "#dc8f0c")
NAVY = ("#5f7fc0", "#2f4788", "#1c2a58")
ENAMEL = ("#ffffff", "#f2f4f7", "#c0c9d8")
CHEDDAR = ("#fff3a0", "#ffcf33", "#f09c12", "#a8600a")

# ---------------------------------------------------------------- The place


@placed
def lighthouse(s):
    tower = rr([(-21, -128), (21, -128), (35, 0), (-35, 0)], 1)
    s.fill(tower, "#f4f0ea")
    s.fill(many([rr([(-50, y + 10), (50, y - 10), (50, y + 12), (-50, y + 32)], 0.1) for y in (-118, -74, -30)]) & tower, "#dc4a48")
    s.fill(tower - tower.move(-15, 0), "#28305c", 0.35)
    s.fill(R(-4, -92, 8, 13, 4) | R(-4, -48, 8, 13, 4), "#ffe27a")
    glow(s, 0, -146, 80, "#fff3b0", 0.9)
    s.fill(R(-17, -160, 34, 28, 3), s.rad("#ffffff", "#ffe87a", a=(0.5, 0.5, 0.6)))
    s.pen("M-17-160v28M17-160v28M-28-141h56M-28-141v10M28-141v10M-9-141v10M9-141v10M0-178v-9", "#2c3054", 2)
    s.fill(R(-31, -133, 62, 7, 2) | B((-23, -159, 0), (-12, -173), (0, -178), (12, -173), (23, -159, 0)), "#b8343c")


@placed
def puffin(s):
    s.fill(E(0, -15, 11, 16) | E(2, -32, 9), "#1c2038")
    s.fill(E(4, -13, 7, 12) | E(4, -32, 6), "#fffaf0")
    s.fill("M9-37q11 2 10 7q-5 4-10 3zM-4-1h14v3h-14z", "#ff7f2e")
    dots(s, [(5, -33)], 1.3, "#1c2038")


def breakers(s, y, step, high, colours, shift=0):
    """A row of waves that curl to the right, each with its foam."""
    places = range(shift - step, 1280 + step, step)
    face = f"c{step * 0.3:g} 0 {step * 0.4:g} {-high} {step * 0.8:g} {-high}q{step * 0.14:g} 0 {step * 0.16:g} {high * 0.3:g}"
    back = f"c{-step * 0.2:g} {-high * 0.1:g} {-step * 0.2:g} {high * 0.7:g} {step * 0.04:g} {high * 0.7:g}"
    s.fill(f"M{places[0]} {y}" + (face + back) * len(places) + f"V400H{places[0]}z", s.down(*colours))
    s.pen("".join(f"M{x} {y}{face}" for x in places), "#e8fbff", high / 8, 0.85)
    dots(s, [(x + step * u, y - high * v) for x in places for u, v in ((0.98, 0.62), (1.03, 0.85), (0.92, 1.14), (1.06, 0.5))], high / 14, "#e8fbff", 0.8)


def backdrop(s):
    sky(s, "#232848", "#3c4a74", "#64809c", "#8fb0b4", down_to=250)
    for i, (x, y, k) in enumerate(((150, 120, 1.7), (420, 104, 1.4), (880, 112, 1.6), (1140, 130, 1.8))):
        cloud(s, x, y, k, top="#66729c", under="#363c64", seed=i)
    s.fill("M1060 126l-16 34h11l-16 44l38-54h-13l15-24z", "#fff7c8")
    s.fill("M640 122L-20 76V206z", s.side("#fff3b0", "#fff3b0", op=(0.08, 0.75)))
    s.fill("M640 122L1300 92V184z", s.side("#fff3b0", "#fff3b0", op=(0.6, 0.03)))
    breakers(s, 240, 80, 14, ("#3f7890", "#2c5878"))
    with s.moved(330, 236, 1, -9):  # a trawler on its way home
        s.fill("M-46-16h96l-14 22h-72z", "#b8444a")
        s.fill(R(-28, -36, 34, 20, 2), "#e0e4ec")
        s.fill(R(-20, -50, 10, 14), "#e8b030")
        s.pen("M24-16v-44l22 44M24-60l-30 24", "#282c4c", 1.8)
        dots(s, [(-20, -27), (-10, -27), (0, -27), (24, -62)], 2.8, "#ffe87a")
    s.fill("M920 262q6-26 0-42q-26-2-34-26q24 0 40 14q12-18 38-18q-4 26-28 31q0 20 12 41z", "#283458")  # a whale dives
    rock = B((490, 310, 0), (520, 272), (566, 254), (640, 248), (726, 252), (770, 272), (806, 310, 0))
    house(s, 706, 256, 0.52, wall="#dcdce4", roof="#a83840", window="#ffe27a")
    lighthouse(s, 640, 256, 0.92)
    s.fill(rock, s.lin("#66708c", "#343a5c"))
    s.fill(rock - rock.move(0, 9), "#4f8a6c")
    s.pen("M560 270l14 16l-6 18M650 264l-8 20l12 14M730 268l10 22", "#282c4c", 2.4, 0.6)
    breakers(s, 288, 130, 30, ("#3f9ca8", "#24607f"), 40)
    breakers(s, 338, 190, 46, ("#2f8ca0", "#173f66"), 10)
    s.fill(B((1080, 340, 0), (1104, 262), (1160, 232), (1290, 222, 0), (1290, 340, 0)), s.lin("#59627f", "#2c3050"))
    for x, y, k in ((1128, 249, 1), (1166, 235, 1.2), (556, 260, 0.55)):
        puffin(s, x, y, k, flip=x > 600)
    s.pen("".join("M%sl-9 20" % J(*p) for p in scatter(R(0, 70, 1280, 240), 90, 3, 34)), "#dcecff", 1.4, 0.4)


def counter(s):
    planks(s, ("#f4f6f4", "#cfdce2", "#7f93a8"), seed=30)
    for y in (24, 292):
        s.fill(R(0, y, 1280, 20), "#fffaf0")
        s.fill("".join(f"M{x} {y + 20}l16-20h30l-16 20z" for x in range(-20, 1280, 60)), SIGNAL[1])
    edges(s, NAVY)


def deck_cloth(s, cloth, colour):
    s.fill(cloth, mix(colour, "#ffffff", 0.72))
    s.fill(stripes(cloth, 24, 11, 90), colour, 0.3)
    s.line(cloth, colour, 2.4)


def signal_flags(s, left, right, y):
    s.pen(f"M{left} {y}H{right}", OUT, 2)
    for i, x in enumerate(range(left + 6, right - 30, 46)):
        ground, mark = ((OILSKIN[1], NAVY[1]), ("#fffaf0", SIGNAL[1]), (NAVY[0], "#fffaf0"), (SIGNAL[1], OILSKIN[1]), ("#fffaf0", NAVY[1]))[i % 5]
        s.fill(R(x, y, 32, 27), ground)
        s.fill((f"M{x} {y}h32l-32 27z", f"M{x + 12} {y}h8v10h12v7h-12v10h-8v-10h-12v-7h12z", f"M{x + 9} {y + 8}h14v11h-14z")[i % 3], mark)
        s.line(R(x, y, 32, 27), OUT, 1.8)


def awning(s):
    signal_flags(s, 0, 1280, 56)
    s.both(R(-4, -4, 1290, 54), s.down(*NAVY[::-1]), OUT, 2.6)
    dots(s, [(x, y) for x in range(12, 1280, 32) for y in (8, 36)], 2.4, BRASS[1])
    rope(s, 50, thick=10)


def card(s):
    card_view(s, backdrop, 480, 74, 0.72)
    s.fill(R(0, 200, 230, 30), "#1f5478")
    card_stall(s, ENAMEL, NAVY, NAVY, lambda body: s.fill(stripes(body, 36, 18, 35), SIGNAL[1]))
    with s.moved(26, 66, 0.56):
        signal_flags(s, 0, 330, 0)
    for x, looks in ((76, [steak_plate, *stacked(STEAK, CHEESE)]), (158, [chop_plate, *stacked(CHOP, ROOTS)])):
        with s.moved(x, 154, 0.76):
            for paint in looks:
                paint(s)


# ---------------------------------------------------------------- Steak and fish

RING_BED = E(0, -14, 38, 15)


def ring_grill(s):
    feet(s, 30, 36)
    solid(s, B((-44, -4, 0), (44, -4, 0), (38, 24), (0, 35), (-38, 24)), NAVY, 2.8)
    dots(s, [(-18, 23), (0, 26), (18, 23)], 3, BRASS[1])
    buoy = E(0, -10, 53, 26)
    bands = many([tube([(0, -10), place], 19) for place in arc(0, -10, 64, 36, 40, 310, 4)])
    solid(s, buoy, ENAMEL, 2.8, lambda: s.fill(bands & buoy, SIGNAL[1]))
    coals(s, RING_BED, False)


def ring_fire(s):
    coals(s, RING_BED, True)
    flames(s, [(-32, -14), (32, -14)], 20)


def grilling_steak(s, raw):
    steak(s, 0, -22, 0.88, raw=raw)


def steak_plate(s):
    dinner_plate(s, rim=SIGNAL[1], pattern="#fff", half=56)


def plated_steak(s):
    steak(s, -4, -13, 0.98)


def plated_cheese(s):
    melted = B((-32, -24, 0), (-4, -33, 0), (16, -21, 0), (6, -14), (2, -2), (-5, -9), (-13, -7), (-18, 1), (-23, -12)).soft(1.5)
    solid(s, melted, CHEDDAR, 1.6, lambda: dots(s, [(-14, -21), (-2, -24), (2, -17)], 2.2, CHEDDAR[2]))


def plated_dip(s):
    dip_cup(s, -33, 5, 1.1, sauce=GREEN_SAUCE, cup=PAL["green"], specks="#1f5418")
    herb_leaf(s, -34, -2, 0.7, -120)


def plated_fish(s):
    fish(s, 18, 3, 0.74, -14)


def steak_board(s):
    board(s, 0, 14)
    steak(s, -3, 8, 0.92, raw=True)
    steak(s, 3, -5, 0.92, -6, raw=True)


def cheese_wheel(s):
    board(s, 0, 16, palette=NAVY)
    slab(s, E(-8, -14, 34, 14), 22, CHEDDAR, SIGNAL)
    solid(s, rr([(0, 2), (44, -8), (44, 20), (0, 28)], 2), CHEDDAR, 2, lambda: dots(s, [(11, 12), (24, 16), (33, 4), (20, 5)], 3, CHEDDAR[2]))
    solid(s, rr([(0, 2), (28, -16), (44, -8)], 1.5), (CHEDDAR[0], *CHEDDAR[:2], CHEDDAR[3]), 1.8, gloss=0)


def dip_bowl(s):
    def dip():
        filling(s, GREEN_SAUCE)
        spoon(s, 12, -6, 30, -30, STEEL)
        for turn in (-150, -95):
            herb_leaf(s, -8, -7, 1, turn)

    bowl(s, inside=dip, palette=ENAMEL, band=HERB[2])


def buoy_stove(s):
    s.ground(3, 39, 46, 7)
    float_ = B((-36, -12, 0), (36, -12, 0), (50, 16), (36, 38), (0, 42), (-36, 38), (-50, 16))
    solid(s, float_, OILSKIN, 2.8, lambda: s.fill(wrap(float_, arc(0, 14, 56, 14, 5, 175), 9), NAVY[2]))
    s.both(E(0, 26, 11), s.lin(*BRASS), OUT, 2)
    s.fill(E(0, 26, 7), "#2b1a18")


def buoy_fire(s):
    s.fill(E(0, 26, 7), s.rad(*FIRE[:3]))
    flames(s, [(-44, 6), (44, 6)], 20)


def fish_pan(s):
    wok(s, 0, -19, 0.92, palette=STEEL, ears=SIGNAL)


def frying_fish(s, raw):
    bubbles(s, E(0, -18, 38, 14), 10)
    fish(s, 0, -22, 0.88, -6, raw=raw)


def fish_box(s):
    tray(s, inside=lambda: [fish(s, x, y, 0.88, -8, raw=True) for x, y in ((3, -10), (-2, 8))], palette=OILSKIN, ice=True)


# ---------------------------------------------------------------- Chops

KEG_BED = E(0, -17, 40, 15)


@placed
def chop(s, raw=False):
    solid(s, stroke_shape([(4, 0), (22, -8), (38, -22)], 10, 7, 7) | E(39, -23, 5.5), BONE, 1.8, gloss=0)
    eye = B((-28, 2), (-20, -14), (-2, -14), (18, -11, 0), (14, 2), (-2, 13), (-18, 14))
    slab(s, eye, 5, RED_MEAT if raw else BARBECUED, w=2, inner=None if raw else lambda: grill_marks(s, eye, 9, -35))
    s.pen("M-23 8q12 9 27-3", "#fff0d8" if raw else "#f7c070", 2.6, 0.9)


def keg_grill(s):
    s.ground(3, 39, 46, 7)
    keg = B((-45, -16, 0), (45, -16, 0), (50, 10), (41, 35, 0), (0, 42), (-41, 35, 0), (-50, 10))

    def hoops():
        s.fill(stripes(keg, 14, 1.4), WOOD[2])
        for y in (0, 20):
            s.fill(wrap(keg, arc(0, y, 54, 15, 5, 175), 6), NAVY[1])

    solid(s, keg, WOOD, 2.8, hoops)
    s.both(E(0, -17, 46, 20), s.lin(*NAVY), OUT, 2.6)
    coals(s, KEG_BED, False)


def keg_fire(s):
    coals(s, KEG_BED, True)


def grilling_chop(s, raw):
    chop(s, -2, -20, 1.1, raw=raw)


def chop_plate(s):
    dinner_plate(s, rim=NAVY[1], pattern="#fff")


def plated_chop(s):
    chop(s, -2, -16, 1.2)


def plated_avocado(s):
    avocado(s, -28, -1, 1.1, -24)


def plated_roots(s):
    for x, y, turn in ((20, -3, -4), (16, 7, 6)):
        carrot(s, x, y, 0.8, turn)


def chop_tray(s):
    tray(s, inside=lambda: [chop(s, x, y, 0.9, raw=True) for x, y in ((-8, -6), (4, 10))], palette=ENAMEL)


def avocado_basket(s):
    basket(s, inside=lambda: [avocado(s, x, y, 1.1, x) for x, y in ((0, -22), (-21, -11), (21, -11))])


def root_crate(s):
    crate(s, inside=lambda: [carrot(s, x, -10, 0.95, 80 + x / 2) for x in (-27, 27, -9, 9)], palette=NAVY)


# ---------------------------------------------------------------- Toast


def tug(s):
    s.ground(3, 46, 92, 8)
    funnel = rr([(52, -50), (72, -48), (70, 4), (48, 4)], 3)
    solid(s, funnel, OILSKIN, 2.6, lambda: s.fill(R(40, -42, 40, 9) & funnel, NAVY[2]))
    solid(s, R(-72, -36, 124, 56, 17), STEEL, 3)
    s.pen("M-56-28h24M-22-28h24M12-28h24", "#2b2122", 5)
    for x in (-44, -10, 24):
        s.both(E(x, -7, 9), "#3a4868", BRASS[1], 3.4)
    boat = B((-104, -4, 0), (-40, 9), (40, 11), (98, 5, 0), (88, 34), (66, 46, 0), (-70, 46, 0), (-94, 24)).soft(2)
    solid(s, boat, SIGNAL, 3, lambda: s.fill(boat - boat.move(0, 8), "#fffaf0"))
    for x in (-52, 0, 52):
        s.both(E(x, 30, 10) - E(x, 30, 4.4), NAVY[2], OUT, 1.6)


def tug_toasting(s):
    for x in (-44, -10, 24):
        solid(s, (R(x - 12, -44, 24, 16) | E(x - 6, -44, 8, 6) | E(x + 6, -44, 8, 6)).soft(1), BAKED, 1.8)
        s.fill(E(x, -7, 7.4), s.rad(*FIRE[:3]))
    s.fill(lobes(72, -60, 10, 4, 6, 6), "#fff", 0.9)


def toast_plate(s):
    dinner_plate(s, rim=OILSKIN[1], half=39)


def toast_stack(s):
    toast_slice(s, 2, -5, 1.05)
    toast_slice(s, -1, -14, 1.05, -4, buttered=True)


def toast_berries(s):
    for x, y, turn in ((-13, -27, -10), (-22, -11, -24)):
        berry(s, x, y, 1, turn)


def toast_kiwi(s):
    for x, y in ((14, -24), (21, -9)):
        kiwi_slice(s, x, y, 1.05)


def berry_pail(s):
    tub(s, inside=lambda: [berry(s, x, y, 1.15, x) for x, y in ((-11, -22), (12, -22), (-22, -9), (22, -9), (0, -8))], palette=ENAMEL, hoop=SIGNAL)


def kiwi_pail(s):
    def fruit():
        kiwi(s, -13, -19, 1.1, -20)
        kiwi(s, 14, -20, 1.1, 20)
        for x in (-20, 20, 0):
            kiwi_slice(s, x, -7, 1.2)

    tub(s, inside=fruit, palette=ENAMEL, hoop=PAL["green"])


# ---------------------------------------------------------------- The kitchen

STEAK = Part("steak", ["MeatStorage", "MeatGrill"], plated_steak)
CHEESE = Topping("cheese", ["CheeseTopping"], plated_cheese, 1)
DIP = Side("herb_dip", ["GreenDip"], plated_dip, 3)
FISH = Side("herring", ["FishStorage", "FishFry1"], plated_fish, 2, layer("leaping_fish", fish, rot=-30))
CHOP = Part("lamb_chop", ["ChopMeatStorage", "ChopMeatGriller1"], plated_chop)
AVOCADO = Side("avocado", ["AvacadoStall"], plated_avocado, 1)
ROOTS = Side("carrots", ["RootStall"], plated_roots, 1)
TOAST = Part("toast", ["ToasterMaker"], toast_stack)
BERRIES = Part("strawberries", ["StrawberryStall"], toast_berries, 1)
KIWI = Part("kiwi", ["KiwiStall"], toast_kiwi, 1)

K = 0.84
ON_TOAST = {"ItemInPlate": [], "ToppingOne": [BERRIES], "ToppingTwo": [KIWI], "ToppingOneFinal or ToppingTwoFinal": [BERRIES, KIWI]}

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=30,
    name="Lighthouse Grill",
    stations=[
        stoves("steak", "0", "life_ring_grill", "MeatGrill", row(50, 92, STOVE_Y), cooking(ring_grill, ring_fire, grilling_steak), "GaleGrill", K)
        | served_on("steak_plate", row(130, 146, PLATE_Y + 2), three_toppings(steak_plate, STEAK, CHEESE, DIP, FISH)),
        stoves("fish", "1", "buoy_pan", "FishFry1", row(328, 92, STOVE_Y), cooking(buoy_stove, buoy_fire, frying_fish, fish_pan), "MumbaiEggFry1", K, plates_of="steak"),
        stoves("chop", "2", "keg_grill", "ChopMeatGriller1", row(610, 92, STOVE_Y), cooking(keg_grill, keg_fire, grilling_chop), "GaleGrill", K)
        | served_on("chop_plate", row(610, 92, PLATE_Y + 2), two_toppings([chop_plate], CHOP, AVOCADO, ROOTS), K),
        batches("toast", "3", "tugboat_toaster", "ToasterMaker", [984, 398], tug, tug_toasting, "TugToaster", [-88, -40], sounds=dict(topping1=["ExtraItemAdd"], topping2=["ExtraItemAdd"]))
        | dict(plates=plates(row(898, 90, 482), (78, 62)), plate_looks=looks_of(toast_plate, {state: [TOAST, *parts] for state, parts in ON_TOAST.items()})),
    ],
    things=[
        under("steak", deck_cloth, -8, 556, 122, 278, colour="#d9524e"),
        under("chop", deck_cloth, 562, 840, 122, 278, colour="#3f62a8"),
        under("toast", deck_cloth, 846, 1150, 122, 278, colour="#e8a81c"),
        *stalls("steak", row(72, 132, STALL_Y), (STEAK, steak_board), (CHEESE, cheese_wheel), (DIP, dip_bowl)),
        *stalls("fish", [[478, STALL_Y]], (FISH, fish_box)),
        *stalls("chop", row(610, 92, 568), (CHOP, chop_tray), (AVOCADO, avocado_basket), (ROOTS, root_crate), k=K),
        *stalls("toast", row(898, 94, 568), (BERRIES, berry_pail), (KIWI, kiwi_pail), k=K),
        dustbin(),
    ],
    locked=cloths(NAVY[1], K),
    dishes=[
        dish("0", "Keeper's Steak", STEAK),
        dish("3", "Buttered Toast", TOAST),
        dish("05", "Cheese Steak", STEAK, CHEESE),
        dish("32", "Strawberry Toast", TOAST, BERRIES),
        dish("2", "Lamb Chop", CHOP),
        dish("04", "Steak with Herb Dip", STEAK, DIP),
        dish("21", "Chop with Carrots", CHOP, ROOTS),
        dish("31", "Kiwi Toast", TOAST, KIWI),
        dish("01", "Surf and Turf", STEAK, FISH),
        dish("22", "Chop with Avocado", CHOP, AVOCADO),
        dish("33", "Port and Starboard Toast", TOAST, BERRIES, KIWI),
        dish("02", "Surf and Turf with Dip", STEAK, DIP, FISH),
        dish("23", "Cliff Top Chop", CHOP, AVOCADO, ROOTS),
        dish("06", "Force Ten", STEAK, CHEESE, DIP, FISH),
    ],
)
