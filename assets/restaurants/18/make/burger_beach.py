"""Burger Beach: a surfers' shack at sundown, with one great surfboard for a counter. Patties sizzle on griddles that look
like little vans, eggs fry over carved drums, and fruit comes in half coconuts."""

from art import *
from art.foods.diner import *
from art.foods.greens import *
from art.foods.meat import *
from art.foods.rice import *
from art.kitchen import *
from art.kitchen_plans import *
from art.orders import *
from art.scenery import *
from art.scenery.tropics import *
from art.ware.pans import *

LAGOON = ("#9af0e0", "#2cc0b8", "#148890")
CORAL = ("#ffb090", "#ff6a5c", "#d03a4c")
TEAK = ("#d89858", "#a05c2c", "#6a3618")
STRAW = ("#ffe49a", "#e8b458", "#a8702c")
BLOSSOM = ("#ffb0c8", "#ff5c8a", "#c81c58", "#7d1238")
PATTY = ("#b8683a", "#7d3c1c", "#52220e", "#34140a")
BUN = ("#ffdc8c", "#f5a440", "#d0701e", "#7a3c0e")
LETTUCE = ("#d8fa80", "#74d03a", "#3a9a28", "#22621a")
BEANS = ("#ffb870", "#f0702a", "#c8421a", "#84260c")
MELON = ("#ff9a98", "#ff4a5c", "#e02846", "#8f1428")
GRAPE = ("#e0b0ff", "#9448d0", "#5c2498", "#38145c")
PINEAPPLE = ("#fffab0", "#ffdc34", "#f0a810", "#a0640a")

# ---------------------------------------------------------------- The place


@placed
def surfboard(s, colour, stripe, w=0):
    shape = B((0, -130, 0), (17, -92), (19, -40), (12, 0, 0), (-12, 0, 0), (-19, -40), (-17, -92))
    s.fill(shape, s.side(lit(colour), colour, dim(colour, 0.15)))
    s.fill((R(-3, -130, 6, 130) | R(-20, -62, 40, 7) | R(-20, -50, 40, 3)) & shape, stripe)
    if w:
        s.line(shape, OUT, w)


@placed
def camper(s):
    body = B((-92, -14, 0), (-94, -60), (-80, -98), (0, -102), (80, -98), (92, -70), (92, -14, 0), k=0.35).soft(6)
    s.fill(body, s.down("#fff0dc", "#f7c8b8"))
    s.fill(body & R(-100, -56, 200, 50), s.down("#48c8c0", "#2a8c9c"))
    for x in (-80, -38, 4, 46):
        s.fill(R(x, -89, 35, 25, 6), s.down("#7a4a94", "#f09080"))
    s.pen("M-92-55H91M-97-16H96M-50-102v-8M50-102v-8", "#fff6e6", 4)
    s.pen("M-40-52v32M2-52v32M-8-44h5", "#1f7484", 1.6)
    hibiscus(s, 42, -38, 0.62, palette=("#fff", "#fff0dc", "#ffd070", "#fff0dc"))
    for x in (-54, 56):
        s.fill(E(x, -10, 18), "#54305c")
        s.both(E(x, -10, 8), "#48c8c0", "#fff0dc", 4)
    surfboard(s, 74, -114, 1.15, -90, colour="#ffc84a", stripe="#ff6a5c")


@placed
def lifeguard_hut(s):
    s.pen("M-34 0L-26-56M34 0L26-56M-31-8L27-52M31-8L-27-52M40-56L84 0", "#8a4a64", 5)
    s.fill(R(-30, -112, 60, 54), "#ffe0c8")
    s.fill(stripes(R(-30, -112, 60, 54), 20, 10), "#f2606c")
    s.fill(R(-18, -102, 36, 20, 3), "#6a3c84")
    s.fill("M-44-110L0-132L44-110zM-46-60h92v6h-92z", "#8a4a64")
    s.pen("M-44-58v-18h88v18M0-132v-26", "#8a4a64", 2.6)
    s.fill("M0-158l26 7l-26 8z", "#ffd84a")


def breaker(s, x, y):
    """With a surfer in its curl."""
    with s.moved(x, y):
        s.fill("M-150 0Q-80-6-52-44Q-26-74 12-60Q30-50 22-38Q4-50-8-34Q-14-6 90 0z", s.down("#6ae8d8", "#2a9cb4"))
        s.fill(many([E(u, v, r) for u, v, r in ((-38, -56, 6), (-24, -64, 8), (-8, -66, 8), (8, -62, 8), (20, -52, 8), (24, -40, 6))]), "#fff6ee")
        s.pen("M-100-8Q-62-18-44-42M-66-6Q-40-16-30-40M-10 0h70", "#e6fff8", 2.2, 0.7)
        s.pen("M20-13l40 4", "#ffd84a", 5)
        s.pen("M30-15l6-12l9 4l3 10M36-27l5-14M28-39l13-2l14-5", "#5c2c64", 4.4)
        s.fill(E(44, -49, 5), "#5c2c64")


def backdrop(s):
    sky(s, "#7a3c9c", "#e0508c", "#ff8a5c", "#ffd870", down_to=236)
    glow(s, 690, 220, 280, "#fff0a0", 0.8, 150)
    s.fill(E(690, 204, 74) - many([R(600, y, 180, h) for y, h in ((190, 2), (202, 3), (214, 4), (226, 5))]), s.down("#fffbd0", "#ffc040"))
    for x, y, long in ((300, 140, 170), (360, 154, 150), (800, 128, 190), (880, 142, 130), (520, 112, 100), (830, 196, 120)):
        s.pen(f"M{x} {y}h{long}", "#ffc0a0", 9, 0.5)
    s.fill("M820 238q40-10 62-34q14-10 30 4q30 22 110 30z", "#b8588c")
    water(s, 236, "#f08a8c", "#5ab0bc", "#30b8c0", glint="#ffe9c0")
    s.pen("".join(f"M{690 - half} {242 + i * 8}h{2 * half}" for i, half in enumerate((62, 44, 52, 30, 36, 16))), "#fff0a8", 3.4, 0.85)
    breaker(s, 500, 276)
    hills(s, (272, 286, 302, 306, 300, 284, 270), "#fff6ee", "#fff6ee")
    hills(s, (278, 291, 308, 311, 306, 290, 275), "#ffd8a0", "#f0a880")
    birds(s, [(590, 140), (620, 126), (790, 164)], "#7a3474")
    s.fill("M842 262q14-30 44-16l8-7v10q10 6 12 16q-22-20-52-6l-4 9z", "#5c4c94")
    lifeguard_hut(s, 262, 312, 1.02)
    for x, k, flip in ((110, 1.15, False), (1250, 1.2, True)):
        coconut_palm(s, x, 330, k, 0, flip, leaves=("#5c2c74", "#84387c"), trunk="#6a3468")
    camper(s, 1098, 318, 1.05)
    for x, turn, colour, stripe in ((944, -8, "#ff7a8c", "#fff0dc"), (978, 5, "#ffd45a", "#30a8b0")):
        surfboard(s, x, 332, 0.85, turn, colour=colour, stripe=stripe)


def counter(s):
    s.fill(R(0, 24, 1280, 286), s.down("#fff0c8", "#ffdc9c"))
    for i, colour in enumerate(("#ffc04a", "#ff9450", "#f7686c", "#48c4bc")):
        s.pen(f"M0 {136 + i * 15}H{770 - i * 6}q{50 + i * 6} 0 {70 + i * 12}-{34 + i * 9}t{90}-{34 + i * 4}H1280", colour, 13, 0.55)
    for x, y, k in ((440, 80, 1.2), (812, 236, 1.6), (1160, 150, 1.1), (60, 230, 1.5)):
        hibiscus(s, x, y, k, x, palette=("#ffcf98",) * 4)
    for top, high in ((24, 20), (292, 18)):
        s.fill(R(0, top, 1280, high), TEAK[2])
        s.fill("".join(f"M{x} {top + high}l14-{high - 3}l14 {high - 3}z" for x in range(0, 1280, 28)), LAGOON[1])
        dots(s, [(x, top + 6) for x in range(0, 1280, 28)], 2.6, "#ffd45a")
    edges(s, CORAL, TEAK)


def thatch(s, left, right, top, bottom, seed):
    chance = random.Random(seed)
    tips = [(x, bottom - (chance.uniform(10, 17) if i % 2 else chance.uniform(-4, 3))) for i, x in enumerate(range(left, right + 1, 9))]
    s.both("M%s" % J(left + 6, top) + "".join("L" + J(*p) for p in tips) + "L%sz" % J(right - 6, top), s.down(*STRAW[::-1]), OUT, 2.2)
    s.pen("".join("M%sv-18" % J(x, y - 8) for x, y in tips[2:-1:2]), STRAW[2], 1.2, 0.6)


def awning(s):
    thatch(s, -18, 1298, 10, 74, 1)
    thatch(s, -18, 1298, -4, 42, 2)
    for i, x in enumerate(range(130, 1280, 170)):
        for turn in (20, 160):
            herb_leaf(s, x, 64, 1.5, turn)
        hibiscus(s, x, 64, 0.85, i * 50, palette=BLOSSOM if i % 2 else (*PINEAPPLE[:2], "#ff7a2a", OUT))


def card(s):
    card_view(s, backdrop, 480, 0, 0.7)
    card_stall(s, LAGOON, TEAK, CORAL)
    surfboard(s, 172, 195, 0.88, -90, colour="#ffd45a", stripe=CORAL[1], w=2.4)
    thatch(s, 16, 214, 42, 82, 3)
    hibiscus(s, 44, 70, 0.9, palette=BLOSSOM)
    for x, parts in ((84, (BURGER, TOMATO, CABBAGE)), (156, (MELONS, GRAPES, PINEAPPLES))):
        with s.moved(x, 152 if x < 100 else 144, 1 if x < 100 else 0.8):
            for paint in ([coconut] if x > 100 else []) + stacked(*parts):
                paint(s)


# ---------------------------------------------------------------- Burgers


def van_griddle(s):
    feet(s, 34, 39)
    body = B((-46, -30, 0), (46, -30, 0), (54, 4), (52, 36, 0), (-52, 36, 0), (-54, 4)).soft(6)
    nose = P("M-60-40H60V10Q16 8 0 35Q-16 8-60 10z")
    solid(s, body, LAGOON, 2.8, lambda: s.both(nose & body, "#fff6e6", OUT, 1.4), 0)
    for x in (-35, 35):
        s.both(E(x, 22, 7.5), s.rad("#fff", "#ffe680", "#f0b030"), OUT, 2)
    s.both(star(0, 19, 6, 2.8), CORAL[1], OUT, 1)
    solid(s, R(-55, 32, 110, 7, 3.4), STEEL, 2.2, gloss=0)
    slab(s, rr([(-42, -36), (42, -36), (49, 1), (-49, 1)], 8), 5, SEASONED, STEEL, 2.6, gloss=0.2)


def van_lights(s):
    glow(s, 0, -17, 46, "#ff7a2a", 0.8, 19)
    for x in (-35, 35):
        glow(s, x, 22, 17, "#fff6a0", 0.95)


def van_lid(s):
    solid(s, B((-47, 2, 0), (-40, -28), (0, -42), (40, -28), (47, 2, 0), (0, 6)).soft(3), STEEL, 2.6)
    lock(s, 0, -17, 0.85)


def patty(s, x, y, raw, rx=29):
    top = W(x, y, rx, rx * 0.42, 0.05, 13, 3)

    def marks():
        if raw:
            flecks(s, scatter(top.grow(-3), 18, 1, 5), 3, "#ffd8d0", 1.4)
        else:
            s.fill(stripes(top.grow(-2), 11, 3, 35), PATTY[3], 0.75)

    slab(s, top, 8, RED_MEAT if raw else ("#d8844a", *PATTY[:2], PATTY[3]), w=1.8, inner=marks, gloss=0.35)


def grilling_patty(s, raw):
    patty(s, 0, -22, raw)


LID = B((-29, -27), (-22, -44), (0, -51), (22, -44), (29, -27), (0, -21))
MEAT = R(-31, -17, 62, 15, 7.4) | E(0, -6, 28, 7)
HEEL = B((-28, -3, 0), (28, -3, 0), (25, 9), (0, 14), (-25, 9)).soft(2)


def burger_top(s):
    solid(s, LID, BUN, 2, lambda: flecks(s, scatter(E(2, -38, 20, 9), 10, 2, 6), 2.6, "#fff8e0", 2), 0.7)


def plated_burger(s):
    solid(s, HEEL, BUN, 2, gloss=0)
    solid(s, MEAT | R(-27, -26, 54, 14, 5), PATTY, 1.8, lambda: flecks(s, scatter(MEAT, 14, 1, 6), 2, PATTY[0], 1.4), 0)
    solid(s, rr([(-29, -25), (29, -25), (30, -16), (14, -16), (2, -7), (-12, -16), (-30, -15)], 1.4), YOLK, 1.2, gloss=0)
    burger_top(s)


def plated_tomato(s):
    for x in (-16, 16):
        solid(s, R(x - 19, -28, 38, 14, 6.6).turn(-x / 3), KETCHUP, 1.6, gloss=0)
        s.pen(f"M{x - 10} -18h6m4 0h8", "#ffc890", 1.6)
    burger_top(s)
    tomato_slice(s, -30, 2, 14, 0.9)


def plated_cabbage(s):
    frill = many([E(x, 2 - abs(x) / 6 + i % 2 * 2, 8, 7) for i, x in enumerate(range(-30, 31, 10))]) - MEAT.move(0, -3)
    solid(s, frill, LETTUCE, 1.5, lambda: s.pen("".join(f"M{x} {1 - abs(x) / 7:.0f}l{x / 12:.0f} 4" for x in range(-30, 31, 10)), LETTUCE[0], 1.4), 0)


def plated_fries(s):
    carton(s, 33, -2, 0.68, 12, inside=lambda: fries(s, 0, 4, 1.2, count=7, spread=20), palette=LAGOON)


def patty_board(s):
    board(s, 0, 14, palette=TEAK)
    solid(s, LID.size(0.7).move(22, 20), BUN, 1.8)
    for y in (12, 2, -8):
        patty(s, -10 + y % 3, y, True, 28)


def fries_pail(s):
    tub(s, inside=lambda: [fries(s, x, 8, 1.1, x, count=7, spread=22, seed=x) for x in (-15, 15, 0)], palette=LAGOON, hoop=PAL["white"])


def tomato_crate(s):
    def tomatoes():
        for x, y in ((-14, -20), (14, -21), (-26, -6), (27, -6), (0, -7)):
            vine_tomato(s, x, y, 1, x)

    crate(s, inside=tomatoes, palette=STRAW, badge=lambda s, x, y: tomato_slice(s, x, y, 9, 0.9))


def cabbage_bowl(s):
    bowl(s, inside=lambda: [cabbage(s, x, y, 0.95, x, palette=LETTUCE) for x, y in ((-15, -14), (15, -11))], palette=CORAL, band=TEAK[2])


# ---------------------------------------------------------------- Eggs


def tiki(s):
    s.ground(3, 40, 42, 7)
    body = B((-40, -12, 0), (40, -12, 0), (42, 14), (36, 38, 0), (0, 43), (-36, 38, 0), (-42, 14)).soft(2)
    solid(s, body, TEAK, 2.8, lambda: s.fill(stripes(body, 9, 1), TEAK[2], 0.35), 0.3)
    for x in (-17, 17):
        s.both(E(x, 14, 12, 7.5, -x / 2), LAGOON[1], OUT, 1.8)
        s.both(E(x, 14, 4), OUT, "#fff6e6", 2.4)
    s.both(R(-23, 26, 46, 11, 5), "#fff6e6", CORAL[2], 3)
    s.pen("M-12 27v9M0 27v9M12 27v9", OUT, 1.4)
    s.both(rr([(0, 12), (6, 23), (-6, 23)], 1), TEAK[0], OUT, 1.4)
    s.both(E(0, -12, 40, 12), "#3a2018", OUT, 2.4)


def tiki_fire(s):
    flames(s, [(-43, -8), (-34, 0), (34, 0), (43, -8)], 24)


def egg_pan(s):
    frying_pan(s, 0, -26, palette=CORAL, handle=STRAW, rx=44, ry=19)


def frying_egg(s, raw):
    sunny_egg(s, 0, -25, 1.05, raw=raw)


def plated_eggs(s):
    sunny_egg(s, 12, -10, 0.9)
    sunny_egg(s, -4, 1, 1.05)


def beans(s, area, count):
    solid(s, area.grow(2), BEANS, 1.4, gloss=0)
    for i, (x, y) in enumerate(scatter(area, count, 2, 6)):
        piece(s, E(x, y, 4.8, 3.2, i * 47 % 90 - 45), ("#ffdca0", "#ff9440", "#d8561c", BEANS[3]), 0.9)


def plated_beans(s):
    beans(s, W(25, 4, 18, 11), 18)


@placed
def toast_corner(s):
    half = rr([(-19, 12), (0, -22), (19, 12)], 3)
    solid(s, half.grow(2.6), BAKED, 1.6, gloss=0)
    s.fill(half, s.lin(*TOAST["toasted"]))
    s.fill(stripes(half.grow(-2), 8, 2.2, 50), BAKED[2], 0.6)


def plated_toast(s):
    toast_corner(s, -12, -22, 0.95, 6)
    toast_corner(s, -29, -14, 0.95, -22)


def egg_hat(s):
    """They lie in a straw hat."""
    s.ground(3, 28, 48, 9)
    solid(s, W(0, 14, 50, 19, 0.03), STRAW, 2.6)
    bowl(s, 0, -2, 0.82, inside=lambda: [egg(s, x, y, 1.15, x) for x, y in ((-10, -22), (12, -22), (-22, -9), (23, -9), (0, -7))], palette=STRAW, band=CORAL[1], shadow=False)


def bean_pot(s):
    bowl(s, inside=lambda: (spoon(s, 10, -10, 30, -34), beans(s, E(0, -9, 33, 13), 34)), palette=LAGOON, band=TEAK[2], belly=1.03)


def toast_basket(s):
    basket(s, inside=lambda: [toast_corner(s, x, y, 1.05, x) for x, y in ((0, -18), (-19, -9), (19, -8))])


# ---------------------------------------------------------------- Fruit


def coconut(s):
    s.ground(3, 30, 36, 7)
    shell = B((-46, -4, 0), (46, -4, 0), (36, 22), (0, 33), (-36, 22))
    solid(s, shell, PAL["choc"], 2.8, lambda: flecks(s, scatter(shell.grow(-4), 30, 1, 6), 6, TEAK[0], 1.2, 0.7, turn=75), 0.2)
    s.both(E(0, -4, 46, 17), "#fffdf5", OUT, 2.6)
    s.fill(E(0, -3, 39, 12), s.down("#dcc8b0", "#fff6e6"))


@placed
def melon_wedge(s):
    whole = P("M0-26L21 12Q0 24-21 12z").soft(2)
    s.both(whole, "#38a040", MELON[3], 1.8)
    s.fill(whole.grow(-0.8) & whole.move(0, -4), "#f0fcd0")
    s.fill(whole.grow(-0.8) & E(0, -24, 40, 35), s.down(*MELON[2::-1]))
    flecks(s, [(0, -10), (-6, 1), (6, 1), (0, 5)], 2.4, "#3a1a14", 2.4, turn=90)


@placed
def grape_bunch(s):
    herb_leaf(s, 2, -12, 0.9, -50, wide=8)
    for x, y in ((-6, -11), (5, -11), (-13, -3), (13, -3), (0, -3), (-7, 5), (7, 5), (0, 11)):
        piece(s, E(x, y, 6.6), GRAPE, 1.2)


@placed
def pineapple_ring(s):
    ring = lobes(0, 0, 20, 20, 5, 14) - E(0, 0, 6)
    rays = "".join("M%sL%s" % (J(x * 0.5, y * 0.5), J(x, y)) for x, y in arc(0, 0, 16, 16, 0, 330, 12))
    solid(s, ring, PINEAPPLE, 1.6, lambda: s.pen(rays, PINEAPPLE[2], 1.2))


def bowl_melon(s):
    melon_wedge(s, -14, -22, 0.9, -4)
    melon_wedge(s, -25, -13, 0.95, -24)


def bowl_grapes(s):
    grape_bunch(s, 1, -7, 1.12, 10)


def bowl_pineapple(s):
    pineapple_ring(s, 15, -24, 0.88)
    pineapple_ring(s, 26, -14, 0.88)


def melon_stand(s):
    def melons():
        ball = E(10, -20, 30, 23)
        solid(s, ball, LETTUCE, 2, lambda: s.fill((ball - ball.size(0.8, 1)) | (ball.size(0.55, 1) - ball.size(0.25, 1)), "#1f7030"))
        melon_wedge(s, -22, -13, 1, -16)
        melon_wedge(s, 4, -8, 0.9, 10)

    crate(s, inside=melons, palette=CORAL, badge=lambda s, x, y: melon_wedge(s, x, y + 1, 0.38))


def grape_stand(s):
    bunches = ((0, -25, 0), (-21, -10, 30), (21, -10, -30), (0, -4, 70))
    crate(s, inside=lambda: [grape_bunch(s, x, y, 1.05, turn) for x, y, turn in bunches], palette=LAGOON, badge=lambda s, x, y: grape_bunch(s, x, y + 1, 0.42))


def pineapple_stand(s):
    def pineapples():
        for turn in (-150, -30, -122, -58, -90):
            herb_leaf(s, -14, -30, 1.1, turn, wide=4)
        body = E(-14, -11, 19, 23)
        solid(s, body, (*YOLK[:3], OUT), 1.8, lambda: s.fill(stripes(body, 9, 1.4, 45) | stripes(body, 9, 1.4, -45), TEAK[1]))
        pineapple_ring(s, 20, -17, 0.9)
        pineapple_ring(s, 13, -5, 0.9)

    crate(s, inside=pineapples, palette=PAL["orange"], badge=lambda s, x, y: pineapple_ring(s, x, y, 0.42))


# ---------------------------------------------------------------- The kitchen

BURGER = Part("burger", ["BurferStorage", "BurgerFryer"], plated_burger)
FRIES = Side("fries", ["FrenchStall"], plated_fries, 3)
TOMATO = Part("tomato", ["Tomato"], plated_tomato, 2)
CABBAGE = Topping("cabbage", ["CabbageStall"], plated_cabbage, 1, larger=1.16)
EGGS = Part("eggs", ["EggStorage", "EggFry1"], plated_eggs)
BAKED_BEANS = Side("baked_beans", ["BeansStall"], plated_beans, 1)
TOASTS = Side("toast", ["ToastStall"], plated_toast, -1)
MELONS = Part("watermelon", ["Melons"], bowl_melon)
GRAPES = Part("grapes", ["GrapesStall"], bowl_grapes, 1)
PINEAPPLES = Part("pineapple", ["PineAppleStall"], bowl_pineapple)

VANS = row(72, 120, STOVE_Y - 6)
burger_plate = layer("burger_plate", dinner_plate, rim=LAGOON[1], pattern="#fff")
egg_plate = layer("egg_plate", dinner_plate, rim=CORAL[1], palette=("#d8f8f4", "#b0e8e4", "#84ccd0"))

write_kitchen(
    [backdrop, counter, awning, card],
    restaurant=18,
    name="Burger Beach",
    stations=[
        stoves("burgers", "0", "burger_griddle", "BurgerFryer", VANS, cooking(van_griddle, van_lights, grilling_patty, embers=(0, -22)), "PattySlap", covered=True)
        | served_on("burger_plate", row(72, 120, PLATE_Y + 6), three_toppings(burger_plate, BURGER, FRIES, TOMATO, CABBAGE)),
        stoves("eggs", "2", "egg_pan", "EggFry1", row(456, 112, STOVE_Y), cooking(tiki, tiki_fire, frying_egg, egg_pan, embers=(0, -25)), "MumbaiEggFry1")
        | served_on("egg_plate", row(456, 112, PLATE_Y + 2), two_toppings([egg_plate], EGGS, BAKED_BEANS, TOASTS)),
        bare_plates("fruit", "coconut_bowl", row(792, 100, 534), three_toppings(coconut, None, MELONS, GRAPES, PINEAPPLES), 0.92),
    ],
    things=[
        *stalls("burgers", row(52, 94, STALL_Y + 4, 4), (BURGER, patty_board), (CABBAGE, cabbage_bowl), (TOMATO, tomato_crate), (FRIES, fries_pail), k=0.92),
        *stalls("eggs", row(462, 106, STALL_Y + 2), (EGGS, egg_hat), (TOASTS, toast_basket), (BAKED_BEANS, bean_pot), k=0.96),
        *stalls("fruit", row(822, 120, 424), (MELONS, melon_stand), (GRAPES, grape_stand), (PINEAPPLES, pineapple_stand), k=1.12),
        *slot_covers("Oven", "burgers", van_lid, VANS),
        dustbin(),
    ],
    locked=cloths(CORAL[1], 0.94),
    dishes=[
        dish("0", "Cheeseburger", BURGER, tall=1),
        dish("32", "Watermelon Bowl", MELONS, tall=1),
        dish("01", "Tomato Burger", BURGER, TOMATO, tall=1),
        dish("2", "Sunny Eggs", EGGS),
        dish("3", "Grape Bowl", GRAPES, tall=1),
        dish("02", "Burger and Fries", BURGER, FRIES, tall=1, layout=UPRIGHT),
        dish("23", "Eggs and Toast", EGGS, TOASTS),
        dish("34", "Watermelon and Grapes", MELONS, GRAPES, tall=1),
        dish("04", "Tomato Burger and Fries", BURGER, TOMATO, FRIES, tall=1, layout=UPRIGHT),
        dish("07", "Green Burger", BURGER, CABBAGE, tall=1),
        dish("31", "Pineapple Bowl", PINEAPPLES, tall=1),
        dish("21", "Eggs and Beans", EGGS, BAKED_BEANS),
        dish("03", "Garden Burger", BURGER, TOMATO, CABBAGE, tall=1),
        dish("33", "Watermelon and Pineapple", MELONS, PINEAPPLES, tall=1),
        dish("05", "Green Burger and Fries", BURGER, CABBAGE, FRIES, tall=1, layout=UPRIGHT),
        dish("35", "Grapes and Pineapple", GRAPES, PINEAPPLES, tall=1),
        dish("22", "Surfer's Breakfast", EGGS, TOASTS, BAKED_BEANS),
        dish("36", "Sundown Fruit Bowl", MELONS, GRAPES, PINEAPPLES),
        dish("06", "Big Wave Burger", BURGER, TOMATO, CABBAGE, FRIES, tall=1, layout=UPRIGHT),
    ],
)
