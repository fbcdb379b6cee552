"""Corner 42 on the map: an autumn evening in the park, while the parade pulls its sausage dog through the streets."""

from art.landmarks import city_corner
from art.lands import *

MAPLE = (("#ffd860", "#f49a2c", "#c8602c"), ("#ff9c5c", "#e85434", "#a8343c"), ("#fff08c", "#f0c030", "#c08c2c"))
LIGHTS = "#ffe9a0"
COURT = [(106, 408), (404, 404), (436, 466), (66, 472)]
BRICKS = ("#d8644c", "#e8946c", "#b8505c", "#f0b078")


def heavens(s):
    sky(s, "#4464c8", "#94a4ec", "#ffc8b4", "#ffe49c")
    sun(s, 476, 214, 28, "#fffbe0", "#ffd88c", rays=14)


@placed
def brownstone(s, wall, floors=3):
    """80 wide: a bay, lit windows, a stoop and a fire escape."""
    high = floors * 32 + 14
    s.fill(R(-40, -high, 80, high), s.side(lit(wall, 0.2), wall, dim(wall, 0.16)))
    s.fill(f"M-44 {-high - 6}h88v9h-88z", "#ffe8cc")
    panes = [(x, -high + 12 + i * 32) for i in range(floors) for x in (-30, -7, 16)]
    s.fill("".join(f"M{x - 2} {y - 3}h18v3h-18z" for x, y in panes), "#ffe8cc")
    s.fill("".join(f"M{x} {y}h14v20h-14z" for x, y in panes if (x + y) % 4), LIGHTS)
    s.fill("".join(f"M{x} {y}h14v20h-14z" for x, y in panes if not (x + y) % 4), "#6c5c8c")
    s.fill("M-9 0v-18H9V0z", "#5c3448")
    s.fill("M-14 0h28v-4h-28z", "#ffe8cc")
    rails = "".join(f"M10 {-high + 34 + i * 32}h28M14 {-high + 34 + i * 32}l18 32" for i in range(floors - 1))
    s.pen(rails, "#4c3c58", 2.2)


@placed
def sausage_dog(s):
    """The parade's balloon, 170 wide."""
    coat, deep = "#f08c3c", "#c8582c"
    s.fill(stroke_shape([(-66, 6), (-84, -8), (-92, -28)], 13, 9, 4), deep)
    s.fill(E(-44, 30, 11, 17) | E(-22, 32, 11, 16) | E(34, 32, 11, 16) | E(54, 28, 11, 17), deep)
    body = R(-72, -24, 140, 50, 25)
    s.fill(body, s.down("#ffc070", coat, deep))
    s.fill(R(-56, -17, 90, 8, 4), "#ffffff", 0.5)
    s.fill("M-30-25q-6 26 0 51h58q6-26 0-51z", s.down("#e83c44", "#b82844"))
    s.fill("M-30-25q-6 26 0 51h9q-6-25 0-51zM19-25q6 25 0 51h9q6-26 0-51z", "#ffe8cc")
    s.fill(E(66, -32, 27, 25), s.down("#ffc070", coat))
    s.fill(E(90, -25, 20, 13), "#ffd098")
    dots(s, [(107, -30)], 6, "#4c2c34")
    dots(s, [(74, -40)], 4.4, "#4c2c34")
    dots(s, [(73, -42)], 1.5, "#ffffff")
    s.pen("M88-18q8 5 14 0", "#8c3c2c", 2.6)
    s.fill(B((52, -54, 0), (34, -44), (32, -14), (44, -4), (54, -22)), deep)


@placed
def taxi(s):
    """100 wide."""
    s.fill(E(0, 1, 54, 6), OUT, 0.2)
    s.fill("M-50-6V-20Q-48-27-34-28L-22-44H14L30-28Q50-26 50-14V-6z", s.down("#ffe05c", "#f4a818"))
    s.fill("M-24-28l9-12H-4v12zM1-28v-12h11l11 12z", "#d4f0ff")
    s.fill("M-10-51H6v7h-16z", "#fffbe8")
    s.fill("".join(f"M{x}-19h6v5h-6zM{x + 6}-14h6v5h-6z" for x in range(-42, 36, 12)), "#4c3c48")
    s.both(E(-28, -5, 8) | E(28, -5, 8), "#e8e4f0", "#3c3448", 6)
    dots(s, [(47, -18)], 3, "#ffffff")


@placed
def hot_dog_cart(s):
    """Under its parasol, 90 high."""
    s.fill(E(0, 1, 36, 5), OUT, 0.2)
    s.pen("M4-30v-50", "#fff4e0", 4)
    for i, x in enumerate(range(-40, 40, 16)):
        s.fill(f"M4-92Q{x}-84 {x}-62q8-7 16 0Q{x + 12}-84 4-92z", ("#e8403c", "#ffc83c")[i % 2])
    s.fill(R(-30, -36, 62, 28, 4), s.down("#f8fbff", "#a8b8cc"))
    s.fill("M-30-26h62v8h-62z", "#e8403c")
    s.pen("M-22-41h18M8-41h18", "#f0b05c", 9)
    s.pen("M-23-43h20M7-43h20", "#d84c34", 5)
    s.both(E(-16, -6, 8) | E(18, -6, 8), "#ffc83c", "#4c3c48", 4)


def land(s):
    skyline(s, 0, 1290, 258, "#a8a8e0", 60, 132, "#ffe9c0", 9)
    skyline(s, 0, 1290, 258, "#8c88c8", 30, 90, LIGHTS, 4)
    far_trees(s, [(x, 258 + x % 7) for x in range(6, 1290, 27)], 12, hazy(MAPLE[0], "#d8a8b8", 0.3))
    ground(s, "#e8c860", "#b8c858", "#8cb050", light="#fff4b0")
    s.fill("M-20 292Q300 280 640 288T1300 300V326Q1000 312 640 316T-20 318z", "#d8c4c8")
    s.pen("M-20 292Q300 280 640 288T1300 300", "#fff4e8", 4)
    s.fill(rr(COURT, 4).grow(5), "#3c7c8c")
    s.fill(rr(COURT, 3), s.down("#e8845c", "#d8644c"))
    s.pen("M118 413L394 409L421 461L84 466zM256 411L252 463", "#fff4e0", 3)
    s.line(E(254, 437, 30, 11), "#fff4e0", 3)
    s.pen("M111 424q52 2 46 17t-64 13M400 421q-50 3-42 17t60 11", "#fff4e0", 3)
    meadow(s, FREE - rr(COURT, 3).grow(14), "#7c9038", ("#f07c34", "#ffd84a", "#e04c3c"), 110)
    road(s, "#7c80a0", "#fff0d8", "#ffd84a", dash=18, gap=38, wide=5, stray=0)


def sights(s):
    for i, (x, y, k, floors) in enumerate(((688, 304, 0.72, 3), (748, 306, 0.74, 2), (810, 304, 0.72, 3), (936, 308, 0.78, 3), (1000, 312, 0.8, 2), (1064, 318, 0.84, 3))):
        brownstone(s, x, y, k, wall=BRICKS[i % 4], floors=floors)
    holders = ((496, 310), (536, 314), (590, 314), (634, 310))
    s.pen("".join(f"M{x} {y - 24}L{530 + i * 24} 186" for i, (x, y) in enumerate(holders)), "#fff8e8", 1.8, 0.9)
    sausage_dog(s, 558, 160, 0.74)
    for i, (x, y) in enumerate(holders):
        person(s, x, y, 0.58, shirt=("#e8404c", "#2c9c8c", "#f4a82c", "#8c5cc8")[i], skin="#f4b88c", trousers="#4c4468")
    for x, y, k, i in ((872, 322, 0.46, 1), (1146, 372, 0.8, 0), (92, 378, 0.64, 1), (1218, 420, 0.9, 1)):
        tree(s, x, y, k, leaves=MAPLE[i], trunk="#7c5058", seed=x)
    for x, side in ((88, 1), (416, -1)):
        s.pen(f"M{x} 450v-40l{side * 9}-4", "#4c4468", 4)
        s.fill(R(x + side * 10 - 2.5, 392, 5, 20, 2), "#fffaf0")
        s.pen(f"M{x + side * 12} 408h{side * 12}", "#e8403c", 3)
        s.pen(f"M{x + side * 14} 410l{side * 2} 9M{x + side * 22} 410l{side * -2} 9M{x + side * 18} 410v9", "#ffffff", 1.4)
    person(s, 182, 444, 0.74, shirt="#e8404c", arms="M9-38L17-57M-9-38L-19-30", legs="M-3-20L-13-11L-17-3M3-20L12-3")
    person(s, 234, 458, 0.8, flip=True, shirt="#3c74d0", skin="#f4b88c", arms="M9-38L17-56M-9-38L-17-56")
    person(s, 322, 446, 0.74, flip=True, shirt="#e8404c", skin="#f4b88c", hair="#c8602c")
    dots(s, [(204, 398)], 5.4, "#ffa03c")
    taxi(s, 602, 480, 0.78)
    hot_dog_cart(s, 752, 492, 0.74)
    person(s, 800, 488, 0.72, shirt="#2c9c8c", skin="#f4b88c", trousers="#4c4468")
    for x, y, k, i in ((516, 470, 0.7, 0), (858, 484, 0.8, 1), (456, 452, 0.7, 2), (1080, 590, 1.3, 1), (1190, 490, 1, 2), (40, 630, 1.1, 0), (420, 632, 1, 1), (700, 632, 0.9, 2)):
        shrub(s, x, y, k, leaves=MAPLE[i])
    for x, y in POSTS:
        lamp(s, x, y, 0.95 * near(y), post="#3c4c68")
    for i, palette in enumerate(MAPLE):
        flecks(s, scatter(R(0, 70, 1280, 560), 34, i + 1, 44), 5, palette[1], 5, 0.95, i)


def landmark(s):
    glow(s, 0, -70, 165, "#ffe8b0", 0.5, 130)
    town(s, 0, 0, 0.88, city_corner)


write_land(heavens, land, sights, landmark, clouds=("#fff0f0", "#d8c4ec"), birds="#5c5488")
