"""The country behind a restaurant's levels on the map, 1280 x 640, in the hand of its kitchen's view: its script imports
what the kitchen's paints. Screens of 16:9 show x 72 to 1208.

The map's buttons hide much. Tall things show between x 490 and 650, the landmark below its top 80 units, all else between
y 230 and 330, left of the road's lower bend, and inside its loop."""

import math
import random

from shapely.geometry import LineString

from .canvas import Svg, dots, placed
from .colours import *
from .landscape import Bag
from .paths import J
from .scenery import *
from .scenery import nature
from .scenery.firs import fir, fir_line
from .scenery.tropics import *
from .shading import flecks, glow
from .shapes import *

LEVELS = [(176, 532), (318, 556), (460, 532), (602, 556), (746, 534)]  # as in art/map/world/road.txt, 72 further right
LEVELS += [(888, 548), (980, 446), (858, 364), (710, 390), (564, 360)]
ABOVE = 200  # what high screens show of the sky above y 0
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


def sky(s, *colours, down_to=262):
    """Above y 0 it goes on towards a deeper tone of its uppermost colour."""
    shares = [(ABOVE + down_to * i / (len(colours) - 1)) / (ABOVE + down_to) for i in range(len(colours))]
    s.fill(R(0, -ABOVE, 1280, ABOVE + 300), colours[-1])
    s.fill(R(0, -ABOVE, 1280, ABOVE + down_to), s.down(mix(colours[1], colours[0], 1.6), *colours, at=(0, *shares)))


def stars(s, down_to, count=180, seed=3, colour="#ffffff"):
    dots(s, scatter(R(0, -ABOVE, 1280, ABOVE + down_to), count, seed, 26), 1.3, colour, 0.8)


def sun(s, x, y, r, colour="#fffbe0", halo="#fff3b0", rays=0):
    """A kitchen's, but for its rays: they fade towards y 0."""
    turns = [math.radians(i * 180 / rays) for i in range(2 * rays)]
    ends = [(x + 900 * math.cos(turn), y + 900 * math.sin(turn)) for turn in turns]
    if rays:
        top, bottom = min(v for _, v in ends), max(v for _, v in ends)
        shares = [(v - top) / (bottom - top) for v in (0, y)]
        text = "".join("M%sL%sL%sz" % (J(x, y), J(*a), J(*b)) for a, b in zip(ends[::2], ends[1::2]))
        s.fill(text, s.down(colour, colour, at=shares, op=(0, 0.24)))
    nature.sun(s, x, y, r, colour, halo)


def ground(s, *tones, light="#fff3cf"):
    """Three folds from the back to the front, whose edges catch the light."""
    for heights, tone in zip(FOLDS, tones):
        ridge = curvepts([(i * 164 - 16, y) for i, y in enumerate(heights)], False)
        s.fill(rr([*ridge, (1300, 660), (-20, 660)], 0), s.down(mix(tone, light, 0.3), tone, at=(0, 0.5)), err=0.8)
        s.pen(ridge, mix(tone, light, 0.6), 4, 0.6)


def road(s, surface, edge, marks=None, dash=9, gap=22, wide=5, stray=14):
    """Its marks are strokes along it, which stray on a path and lie in line on a street."""
    s.fill(VERGE.move(0, 6), OUT, 0.2, err=0.8)
    s.fill(VERGE, edge, err=0.8)
    s.fill(ROAD, s.down(lit(surface, 0.2), surface), err=0.8)
    chance, text = random.Random(1), ""
    for x, y, u, v in _steps(gap) if marks else ():
        aside = chance.uniform(-stray, stray) * near(y)
        text += "M%sl%s" % (J(x - v * aside, y + u * aside), J(u * dash, v * dash))
    s.pen(text, marks, wide, 0.8)


def _steps(gap):
    """Places along the road, each with the direction in which it goes on."""
    line = LineString(WAY)
    for place in range(0, int(line.length), gap):
        (x, y), (u, v) = (line.interpolate(place + more).coords[0] for more in (0, 1))
        yield x, y, u - x, v - y


def along(s, side, colour, wide=3, op=None):
    """A line along the road, from its near edge, side -1, to its far one, 1: rails, kerbs, what a rake leaves."""
    s.pen([(x + v * side * 31 * near(y), y - u * side * 31 * near(y)) for x, y, u, v in _steps(36)], colour, wide, op)


def studs(s, side, colour, r=3, gap=24, op=None):
    """As 'along', but single dots: rivets, kerbstones, shells, lights."""
    dots(s, [(x + v * side * 31 * near(y), y - u * side * 31 * near(y)) for x, y, u, v in _steps(gap)], r, colour, op)


def across(s, colour, gap=18, wide=2, op=None):
    """Joints across the road: of boards, sleepers, flagstones."""
    ends = ((x, y, u * 31 * near(y), v * 31 * near(y)) for x, y, u, v in _steps(gap))
    s.pen("".join("M%sl%s" % (J(x - v, y + u), J(2 * v, -2 * u)) for x, y, u, v in ends), colour, wide, op)


def tiled(s, colours, rows=3, gap=22, op=None, diamonds=False):
    """Tiles on the road, in the colours by turns; None leaves one out."""
    steps, paths = list(_steps(gap)), dict.fromkeys(colours, "")
    for i, pair in enumerate(zip(steps, steps[1:])):
        for row in range(rows):
            sides = [31 * (2 * (row + more) / rows - 1) for more in (0, 1)]
            near_side, far_side = ([(x - v * r * near(y), y + u * r * near(y)) for x, y, u, v in pair] for r in sides)
            tile = [*near_side, *far_side[::-1]]
            if diamonds:
                tile = [((x + u) / 2, (y + v) / 2) for (x, y), (u, v) in zip(tile, tile[1:] + tile)]
            paths[colours[(i + row) % len(colours)]] += "M%sz" % "L".join(J(*corner) for corner in tile)
    for colour, path in paths.items():
        if colour:
            s.fill(path, colour, op)


def pier(s, surface, edge, joints, posts, high=24):
    """The road as boards on posts, which stand in water or sand."""
    feet = [(x - v * 30 * near(y), y + u * 30 * near(y)) for x, y, u, v in _steps(64) if u]
    s.pen("".join("M%sv%.0f" % (J(x, y), high * near(y)) for x, y in feet), posts, 9)
    s.fill(VERGE.move(0, 7), posts, err=0.8)
    road(s, surface, edge)
    across(s, joints)


def ripples(s, area, colour, count=50, seed=1, wide=2.4, op=0.7):
    """On water, sand or snow."""
    places = ((x, y, 14 * near(y)) for x, y in scatter(area, count, seed, 44))
    s.pen("".join("M%sq%st%s" % (J(x, y), J(r / 2, -r / 2.4, r, 0), J(r, 0)) for x, y, r in places), colour, wide, op)


def paving(s, joints, slabs, top=246, high=24, long=96, seed=1, op=0.6):
    """Flagstones from y 'top' on, in rows that grow towards the front; 'slabs' is the colour of a few of them."""

    def joint(i, y):  # all run towards one place far behind
        return round(640 + i * long * (y + 260) / 800)

    chance, lines, light, shift = random.Random(seed), "", "", 0
    while top < 640:
        foot, shift = top + round(high * near(top) ** 2.5) + 3, 0.5 - shift
        lines += f"M0 {top}h1280"
        for i in range(-16, 17):
            if -60 < joint(i + shift, top) < 1300:
                lines += f"M{joint(i + shift, top)} {top}L{joint(i + shift, foot)} {foot}"
                if chance.random() < 0.14:
                    light += f"M{joint(i + shift, top)} {top}H{joint(i + 1 + shift, top)}"
                    light += f"L{joint(i + 1 + shift, foot)} {foot}H{joint(i + shift, foot)}z"
        top = foot
    s.fill(light, slabs, op)
    s.pen(lines, joints, 2, op)


def sea(s, shore, *colours, foam="#ffffff", top=246):
    """From the horizon down to a shore, whose heights are spread evenly."""
    edge = curvepts([(i * 1312 / (len(shore) - 1) - 16, y) for i, y in enumerate(shore)], False)
    s.fill(rr([(-16, top), (1296, top), *edge[::-1]], 0), s.down(*colours), err=0.8)
    s.pen(edge, foam, 7, 0.85)


def beads(s, line, r, colour, gap, op=1):
    """Round things in a row along path text, as one short element: fields, hedges, garlands."""
    dashes = f'stroke-dasharray=".1 {gap:.1f}" opacity="{op}"'
    s.add(f'<path d="{line}" fill="none" stroke="{colour}" stroke-width="{2 * r:.1f}" {dashes}/>')


def haze(s, places, colour="#ffffff", op=0.75):
    """Mist, dust or spray that lies on the ground, at places of (x, y, half its width)."""
    for x, y, r in places:
        with s.moved(x, y, 1, tall=0.17):
            glow(s, 0, 0, r, colour, op)


def strew(s, thing, count, seed=1, apart=90, k=1, free=FREE, **own):
    """Small things here and there, from the back to the front. What they mustn't hide is painted afterwards."""
    for x, y in scatter(free, count, seed, apart):
        thing(s, x, y, k * near(y), **own)


def town(s, x, y, k, thing, *how, tall=1, **own):
    """Something of art.town or art.landmarks, which gather their shapes by colour."""
    bag = Bag()
    thing(bag, *how, **own)
    with s.moved(x, y, k, tall=tall):
        for colour, op, path, _ in bag.L:
            s.fill("".join(path), colour, op)


@placed
def shrub(s, leaves, blossom=None):
    """70 wide."""
    s.fill("M-36 1q36 8 74 0z", OUT, 0.16)
    s.fill("M-32 2a13 13 0 0 1 3-20a16 16 0 0 1 25-12a17 17 0 0 1 27 9a13 13 0 0 1 9 23q-30 6-64 0z", leaves[1])
    s.fill("M-25-6a9 9 0 0 1 5-12a13 13 0 0 1 18-7a14 14 0 0 1 17 6q-26 0-40 13z", leaves[0])
    if blossom:
        dots(s, [(-18, -9), (-4, -20), (10, -8), (21, -14), (0, -3)], 3.2, blossom)


@placed
def leafy(s, leaves, trunk="#a87a52", fruit=None):
    """A round tree, 130 high; 'tree' is finer, and five times as long a file."""
    s.fill(E(6, 0, 44, 6), leaves[2], 0.35)
    s.fill("M-9 1Q-3-24-6-50h12Q5-24 10 1z", trunk)
    s.fill("M-40-44a22 22 0 0 1-16-36a24 24 0 0 1 22-32a28 28 0 0 1 42-18a26 26 0 0 1 36 22a22 22 0 0 1 12 36"
           "a20 20 0 0 1-20 30a24 24 0 0 1-38 4a22 22 0 0 1-38-6z", leaves[2])
    s.fill("M-38-54a17 17 0 0 1-12-29a20 20 0 0 1 20-27a24 24 0 0 1 37-14a22 22 0 0 1 29 20a18 18 0 0 1 6 31"
           "a18 18 0 0 1-30 12a22 22 0 0 1-30 6a16 16 0 0 1-20 1z", leaves[1])
    s.fill("M-44-80a15 15 0 0 1 18-22a20 20 0 0 1 32-12q-12 4-15 13q-16-1-20 9q-9 1-15 12z", leaves[0])
    dots(s, [(-22, -66), (12, -70), (28, -92), (-2, -86), (-8, -56), (22, -100)], 4, leaves[0], 0.8)
    s.pen("M-32-72q8 8 15 2M-4-84q9 8 17 1M14-60q9 6 17-3M-16-48q8 6 15 0", leaves[2], 3, 0.5)
    if fruit:
        dots(s, [(-34, -70), (-14, -76), (10, -58), (4, -104), (34, -78), (-20, -106), (30, -56)], 5, fruit)


@placed
def stone(s, colours):
    """50 wide."""
    s.fill("M-26 1q26 7 54 0z", OUT, 0.16)
    s.fill("M-24 2q-5-16 10-22q16-9 27 3q14 5 11 19q-24 5-48 0z", colours[1])
    s.fill("M-18-8q2-11 14-12q10-4 16 4q-20-2-30 8z", colours[0])


@placed
def person(s, shirt, arms="M-9-38L-15-24M9-38L15-24", legs="M-4-20L-6-2M4-20L6-2", skin="#b4704c", hair="#3c2434", trousers="#fff6e4"):
    """60 high; arms and legs are strokes."""
    s.fill(E(0, 0, 14, 3), OUT, 0.2)
    s.pen(legs, trousers, 6)
    s.fill("M-11-42q11-5 22 0l3 26h-28z", shirt)
    s.pen(arms, skin, 4.8)
    dots(s, [(0, -50)], 8.6, skin)
    s.fill("M-9-51q1-11 10-11t9 10q-10-5-19 1z", hair)


@placed
def palm(s, leaves, trunk="#a9764c"):
    """150 high; coconut_palm is finer, and ten times as long a file."""
    s.fill("M-7 0Q-2-70 13-118h8Q11-60 7 0z", trunk)
    behind, before = ((-50, -84), (-30, -140), (66, -140), (82, -84)), ((-56, -110), (90, -112))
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


def bird(s, colour):
    """Seen from afar, 60 wide, its wings spread; the game lets them beat."""
    s.fill("M-30-16Q-16-18-4-3Q0-5 4-3Q16-18 30-16Q17-10 7 2Q0 8-7 2Q-17-10-30-16z", colour)


def write_land(heavens, land, sights, landmark, clouds=("#ffffff", "#dcecf7"), birds="#ffffff"):
    """From the back to the front: 'heavens' down to y 300, the clouds and birds that drift by, 'land', 'sights', and the
    landmark, which is painted around 0 0, at most 340 wide and 250 high, and never stretched. Clouds have two colours, a
    light one and a deep one; clouds=None or birds=None is for lands that have none."""
    sheet = (1280, 640), (0, 0)
    drawings = {
        "sky": (heavens, (1280, ABOVE + 300), (0, ABOVE)),
        "land": (land, *sheet),
        "sights": (sights, *sheet),
        "landmark": (landmark, (350, 264), (175, 256)),
        "cloud": (lambda s: clouds and cloud(s, 0, 0, 1.5, top=clouds[0], under=clouds[1]), (260, 100), (130, 90)),
        "bird": (lambda s: birds and bird(s, birds), (60, 40), (30, 20)),
    }
    for name, (paint, size, place) in drawings.items():
        s = Svg(*size, loose=0.7)
        with s.moved(*place):
            paint(s)
        s.save(name)
