"""Old Courtyard on the map: the day of the kites in the rose-red city, around its stepwell."""

from art.landmarks import haveli
from art.lands import *
from art.town import arch, chhatri, dome, domeshade

ROSE = ("#ffc4a8", "#f08c84", "#c85c74")
KITES = (("#f0483c", "#ffd23e"), ("#22a89c", "#fff4d8"), ("#8c5cd8", "#ffb4d0"), ("#ff8a1e", "#2c7cd0"), ("#3c9c4c", "#ffe27a"))
LEAFAGE = ("#a4d86c", "#4ca46c", "#2c7c6c")
WELL = [(92, 406), (396, 400), (424, 466), (60, 474)]


def heavens(s):
    sky(s, "#5c70d4", "#b494e4", "#ffb8b4", "#ffe4a8")
    sun(s, 474, 206, 27, "#fffbe8", "#ffe09c", rays=14)


@placed
def kite(s, colours):
    """With its tail, 60 high."""
    s.fill("M0-22L17 0L0 20L-17 0z", colours[0])
    s.fill("M0-22L17 0H0zM0 20L-17 0H0z", colours[1])
    s.pen("M0 20q-6 9 2 15t-1 14", colours[0], 2.4)
    s.fill("M-5 32l6 4-7 3zM-4 44l6 3-6 4z", colours[1])


@placed
def palace(s):
    """The palace of the winds: storey over storey of bays, 220 high."""
    s.fill(E(10, 0, 100, 7), OUT, 0.18)
    top, wide = 0, 5
    for storey, (bays, high) in enumerate(((9, 44), (9, 40), (7, 38), (5, 36), (3, 32))):
        half = bays * 10
        s.fill(R(-half, top - high, 2 * half, high), s.side(lit(ROSE[0], 0.2), ROSE[1], ROSE[2]))
        for i in range(bays):
            x = i * 20 - half + 10
            s.fill(arch(x, top - 3, 15, high - 9), "#fff0dc")
            s.fill(arch(x, top - 7, 9, high - 18), "#8c3c5c")
        s.fill(f"M{-half - 4} {top - high}h{2 * half + 8}v5h{-2 * half - 8}z", "#fff6e4")
        top -= high
        for x in (half - 10, 10 - half) if storey else ():
            s.fill(dome(x, top, 17, 14), "#2ca89c")
    s.fill(dome(0, top, 34, 26), "#2ca89c")
    s.fill(domeshade(0, top, 34, 26), "#1c7c80")
    s.pen(f"M0 {top - 26}v-12", "#ffc83c", 3)


@placed
def townhouse(s, wall, roof="#2ca89c", bays=3):
    """110 high."""
    half = bays * 16
    s.fill(R(-half, -78, 2 * half, 78), s.side(lit(wall, 0.25), wall, dim(wall, 0.12)))
    for i in range(bays):
        x = i * 32 - half + 16
        s.fill(arch(x, 0, 24, 38) + arch(x, -44, 20, 28), "#fff6e4")
        s.fill(arch(x, 0, 17, 32) + arch(x, -44, 13, 22), "#9c4868")
    s.fill(f"M{-half - 4}-84h{2 * half + 8}v7h{-2 * half - 8}zM{-half - 2}-42h{2 * half + 4}v4h{-2 * half - 4}z", "#fff6e4")
    town(s, 0, -84, 1, chhatri, 0, 0, 30, "#fff6e4", dim(wall, 0.3), roof, dim(roof, 0.2))


@placed
def peacock(s):
    """110 wide, its tail spread."""
    s.fill(E(0, 1, 30, 5), OUT, 0.2)
    s.fill(B((0, 0, 0), (-52, -22), (-50, -58), (-24, -82), (0, -88), (24, -82), (50, -58), (52, -22)), s.rad("#2c8c9c", "#34b48c", "#a4d45c", a=(0.5, 1, 0.9)))
    eyes = [(r * math.cos(a), -14 + r * math.sin(a)) for r, n in ((62, 9), (44, 7)) for a in [math.pi * (1.08 + 0.84 * i / (n - 1)) for i in range(n)]]
    dots(s, eyes, 6, "#ffd84a")
    dots(s, eyes, 3.6, "#2c58b8")
    s.fill("M-11-2Q-16-26-4-34Q-7-50 3-54Q12-50 8-38Q18-20 10-2z", s.down("#3c8cf0", "#2450b4"))
    s.fill("M8-48l9 4-9 2z", "#ffc83c")
    dots(s, [(5, -47)], 1.6, "#ffffff")
    s.pen("M1-54l-4-9M3-54v-11M5-54l4-9", "#2c58b8", 1.8)


def stepwell(s):
    """Steps go down to the water from all sides."""
    s.fill(rr(WELL, 4).grow(8), "#fff0dc")
    x, y = 243, 440
    for i, tone in enumerate(("#f4a890", "#c8607c", "#e88c88", "#a84c74", "#d87884", "#8c3c6c")):
        step = [(x + (u - x) * (1 - i * 0.09), y + (v - y) * (1 - i * 0.1) + i * 1.6) for u, v in WELL]
        s.fill(rr(step, 2), tone)
    pool = rr([(x + (u - x) * 0.5, y + (v - y) * 0.44 + 9) for u, v in WELL], 2)
    s.fill(pool, s.down("#1c8c9c", "#4cdccc"))
    s.pen("M190 446h34m20 6h46m-70 6h30", "#e8fff8", 2, 0.8)


def land(s):
    hills(s, (214, 196, 224, 238, 226, 200, 214, 190), "#c494cc", "#f0b4b8")
    wall = "".join(f"M{x} 240v{-10 - x % 3 * 3}h9v{10 + x % 3 * 3}z" for x in range(640, 1290, 18))
    s.fill(wall + "M640 234H1290V262H640z" + "".join(f"M{x} 250v-44h26v44z" + dome(x + 13, 207, 28, 18) for x in (700, 860, 1010, 1170)), "#d898b8")
    s.fill(R(0, 248, 1280, 400), s.down("#f4b4a4", "#dc8c94", "#b86c94"))
    paving(s, "#b0607c", "#fcccb4", long=84, seed=3, op=0.42)
    for x, y, r in ((742, 470, 120), (1120, 500, 110), (560, 640, 130)):
        s.line(E(x, y, r, r * 0.26), "#fff0dc", 4, 0.6)
        s.fill(many([E(x, y, r * 0.86, r * 0.07), E(x, y, r * 0.2, r * 0.22), E(x, y, r * 0.62, r * 0.15, 9), E(x, y, r * 0.62, r * 0.15, -9)]), "#fcccb4", 0.5)
    road(s, "#fff6e4", "#1c9490")
    tiled(s, ("#f8dcc0", None), rows=3, gap=23, op=0.8, diamonds=True)


def sights(s):
    palace(s, 566, 304, 0.84)
    for i, (x, y, k, bays) in enumerate(((700, 302, 0.66, 2), (776, 306, 0.74, 3), (858, 302, 0.66, 2), (966, 308, 0.78, 3), (1056, 318, 0.84, 2))):
        townhouse(s, x, y, k, wall=("#ffd890", "#fff0dc", "#f8a48c", "#ffd890", "#fff0dc")[i], roof=("#2ca89c", "#8c6cd0")[i % 2], bays=bays)
    for x, y, k, seed in ((908, 318, 0.44, 2), (1160, 370, 0.74, 3), (92, 374, 0.6, 5)):
        tree(s, x, y, k, leaves=LEAFAGE, fruit="#ff8a4c", seed=seed)
    stepwell(s)
    for i, (x, y, k, turn) in enumerate(((446, 148, 0.9, 14), (650, 232, 0.6, -16), (508, 92, 0.7, -12), (742, 222, 0.5, 10), (932, 216, 0.62, 18), (1120, 200, 0.9, -14), (250, 60, 0.8, 10), (800, 110, 0.9, -10), (1010, 120, 0.7, 12))):
        kite(s, x, y, k, turn, colours=KITES[i % 5])
    peacock(s, 606, 478, 0.66)
    person(s, 752, 488, 0.84, shirt="#ffb42e", arms="M9-38L20-54M-8-38L-18-30")
    s.pen("M768 444Q800 436 822 424", "#fffaf0", 1.6)
    kite(s, 828, 418 + 30, 0.7, 30, colours=KITES[2])
    for x, y, k in ((520, 470, 0.6), (862, 486, 0.7), (1066, 590, 1.2), (1190, 470, 1.1), (50, 630, 1), (420, 632, 0.9)):
        shrub(s, x, y, k, leaves=LEAFAGE, blossom="#ffe27a")
    for x, y in POSTS:
        lamp(s, x, y, 0.95 * near(y), post="#8c3c5c", light="#ffd070")
    for colour, seed in (("#ffe0f0", 1), ("#ffd84a", 2)):
        flecks(s, scatter(R(0, 80, 1280, 540), 36, seed, 44), 4, colour, 4, 0.9, seed)


def landmark(s):
    glow(s, 0, -60, 170, "#fff0c8", 0.5, 120)
    town(s, 0, 0, 1.06, haveli)


write_land(heavens, land, sights, landmark, clouds=("#fff0f0", "#f4bcd0"), birds="#7c4c8c")
