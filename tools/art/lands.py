"""The country behind a restaurant's levels on the map, 1280 x 640, in the hand of its kitchen's view: its script imports
what the kitchen's paints. Screens of 16:9 show x 72 to 1208.

The map's buttons hide much. Tall things show between x 490 and 650, the landmark below its top 80 units, all else between
y 230 and 330, left of the road's lower bend, and inside its loop."""

import random

from shapely.geometry import LineString

from .canvas import Svg, dots, placed
from .colours import *
from .paths import J
from .scenery import *
from .scenery.firs import fir, fir_line
from .scenery.tropics import *
from .shading import flecks, glow
from .shapes import *

LEVELS = [(176, 532), (318, 556), (460, 532), (602, 556), (746, 534)]  # as in art/map/world/road.txt, 72 further right
LEVELS += [(888, 548), (980, 446), (858, 364), (710, 390), (564, 360)]
DOOR = (308, 326)  # where the road ends and the landmark stands
FOLDS = [
    (262, 240, 252, 262, 244, 238, 250, 246, 256),
    (376, 348, 372, 402, 418, 408, 380, 366, 372),
    (490, 462, 476, 484, 490, 500, 498, 476, 464),
]


def near(y):
    """How large things look that stand at y."""
    return (y / 560) ** 0.7


def _road(more):
    discs = [E(x, y, 31 * near(y) + more) for x, y in WAY]
    return many([hull(*pair) for pair in zip(discs, discs[1:])])


WAY = curvepts([(-60, 466), (40, 500), *[(x, y + 16) for x, y in LEVELS], (472, 362), (392, 364), (330, 352), DOOR], False)
ROAD, VERGE = _road(0), _road(5)
# Between the levels, at the road's far side: for lamps, flags and fences.
POSTS = [((x + u) / 2, (y + v) / 2 - 24 * near(y)) for (x, y), (u, v) in zip(LEVELS, LEVELS[1:]) if abs(x - u) > 110]
# Where small things may stand: off the road, and not behind a level or the landmark.
FREE = R(20, 300, 1240, 330) - _road(24) - many([E(x, y, 54) for x, y in LEVELS]) - R(130, 200, 350, 144)


def ground(s, *tones, light="#fff3cf"):
    """Three folds from the back to the front, whose edges catch the light."""
    for heights, tone in zip(FOLDS, tones):
        ridge = curvepts([(i * 164 - 16, y) for i, y in enumerate(heights)], False)
        s.fill(rr([*ridge, (1300, 660), (-20, 660)], 0), s.down(mix(tone, light, 0.3), tone, at=(0, 0.5)), err=0.8)
        s.pen(ridge, mix(tone, light, 0.6), 4, 0.6)


def road(s, surface, edge, marks, dash=9, gap=22, wide=5, stray=14):
    """Its marks are strokes along it, which stray on a path and lie in line on a street."""
    s.fill(VERGE.move(0, 6), OUT, 0.2, err=0.8)
    s.fill(VERGE, edge, err=0.8)
    s.fill(ROAD, s.down(lit(surface, 0.2), surface), err=0.8)
    line, chance, text = LineString(WAY), random.Random(1), ""
    for place in range(0, int(line.length), gap):
        (x, y), (u, v) = (line.interpolate(place + more).coords[0] for more in (0, 1))
        aside = chance.uniform(-stray, stray) * near(y)
        text += "M%sl%s" % (J(x + (y - v) * aside, y + (u - x) * aside), J((u - x) * dash, (v - y) * dash))
    s.pen(text, marks, wide, 0.8)


def strew(s, thing, count, seed=1, apart=90, k=1, free=FREE, **own):
    """Small things here and there, from the back to the front. What they mustn't hide is painted afterwards."""
    for x, y in scatter(free, count, seed, apart):
        thing(s, x, y, k * near(y), **own)


@placed
def shrub(s, leaves, blossom=None):
    """70 wide."""
    s.fill("M-36 1q36 8 74 0z", OUT, 0.16)
    s.fill("M-32 2a13 13 0 0 1 3-20a16 16 0 0 1 25-12a17 17 0 0 1 27 9a13 13 0 0 1 9 23q-30 6-64 0z", leaves[1])
    s.fill("M-25-6a9 9 0 0 1 5-12a13 13 0 0 1 18-7a14 14 0 0 1 17 6q-26 0-40 13z", leaves[0])
    if blossom:
        dots(s, [(-18, -9), (-4, -20), (10, -8), (21, -14), (0, -3)], 3.2, blossom)


@placed
def stone(s, colours):
    """50 wide."""
    s.fill("M-26 1q26 7 54 0z", OUT, 0.16)
    s.fill("M-24 2q-5-16 10-22q16-9 27 3q14 5 11 19q-24 5-48 0z", colours[1])
    s.fill("M-18-8q2-11 14-12q10-4 16 4q-20-2-30 8z", colours[0])


@placed
def palm(s, leaves, trunk="#a9764c"):
    """150 high; coconut_palm is finer, and ten times as long a file."""
    s.fill("M-7 0Q-2-70 13-118h8Q11-60 7 0z", trunk)
    behind, before = ((-50, -84), (-30, -140), (66, -140), (82, -84)), ((-56, -110), (24, -160), (90, -112))
    for colour, tips in ((leaves[1], behind), (leaves[0], before)):
        bows = [(x // 2 + 6, y // 3 - 110) for x, y in tips]
        s.fill("".join(f"M17-122Q{u} {v} {x} {y}Q{u} {v + 28} 17-112z" for (x, y), (u, v) in zip(tips, bows)), colour)
    dots(s, [(12, -114), (21, -113)], 4.5, trunk)


@placed
def lamp(s, post, light="#ffd86a"):
    """50 high."""
    glow(s, 0, -42, 30, light, 0.75)
    s.fill("M-2 0l1-36h2l1 36zM-8-50q8-9 16 0z", post)
    s.fill("M-6-50h12l-2 15h-8z", mix(light, "#ffffff", 0.5))


def write_land(land, sights, landmark):
    """'land' lies behind the clouds and birds, 'sights' before them. What rises above y 130 belongs into 'sights', for high
    screens mirror the land's sky. The landmark is painted around 0 0, at most 340 wide and 250 high, and never stretched."""
    sheet = (1280, 640), (0, 0)
    for paint, size, place in ((land, *sheet), (sights, *sheet), (landmark, (350, 264), (175, 256))):
        s = Svg(*size, loose=0.7)
        with s.moved(*place):
            paint(s)
        s.save(paint.__name__)
