"""Sky, land, water and plants for a backdrop of 1280 x 640. The counter hides all below y 330, the awning all above 90;
customers stand in the middle, so the best things belong at the sides. Send far things through colours.hazy."""

import math
import random

from ..canvas import dots, placed
from ..paths import J
from ..shading import flecks, glow
from ..shapes import B, E, R, lobes, many, rr, scatter, stroke_shape

WIDE, HORIZON = 1280, 330
LEAVES = ("#c4e873", "#7cc04e", "#4a9448")


def sky(s, *colours, down_to=HORIZON):
    s.fill(R(0, 0, WIDE, 640), colours[-1])
    s.fill(R(0, 0, WIDE, down_to), s.down(*colours))


def sun(s, x, y, r, colour="#fffbe0", halo="#fff3b0", rays=0):
    """Or the moon."""
    for i in range(rays):
        a, b = (math.radians(i * 360 / rays + turn) for turn in (0, 150 / rays))
        ends = J(900 * math.cos(a), 900 * math.sin(a)), J(x + 900 * math.cos(b), y + 900 * math.sin(b))
        s.fill("M%sl%sL%sz" % (J(x, y), *ends), colour, 0.13)
    glow(s, x, y, r * 4, halo, 0.85)
    s.fill(E(x, y, r), colour)


@placed
def cloud(s, top="#ffffff", under="#dcecf7", seed=1):
    """160 wide, lying on y 0."""
    chance = random.Random(seed)
    heads = [
        E(x + chance.uniform(-5, 5), -r * 0.6, r * chance.uniform(0.9, 1.15))
        for x, r in ((-50, 17), (-20, 30), (18, 25), (48, 16))
    ]
    shape = (many([*heads, R(-80, -13, 160, 13, 6.4)]) & R(-100, -90, 200, 90)).soft(2)
    s.fill(shape, under)
    s.fill(shape & shape.move(-4, -6), top)


def birds(s, places, colour, k=1):
    wings = "q%sq%s" % (J(5 * k, -6 * k, 10 * k, 1 * k), J(5 * k, -8 * k, 11 * k, -3 * k))
    s.pen("".join("M" + J(x, y) + wings for x, y in places), colour, 2 * k)


def hills(s, heights, *colours):
    """A ridge through heights that are spread evenly from left to right. Returns its shape."""
    ridge = [(-40 + i * (WIDE + 80) / (len(heights) - 1), y) for i, y in enumerate(heights)]
    shape = B((*ridge[0], 0), *ridge[1:-1], (*ridge[-1], 0), (WIDE + 40, 345, 0), (-40, 345, 0))
    s.fill(shape, s.down(*colours))
    return shape


def water(s, top, *colours, glint="#ffffff", count=46, seed=1):
    s.fill(R(0, top, WIDE, 345 - top), s.down(*colours))
    places = scatter(R(0, top + 4, WIDE, HORIZON - top), count, seed, 22)
    s.pen("".join("M%sh%.0f" % (J(x, y), 10 + (y - top) * 0.35) for x, y in places), glint, 2, 0.5)


@placed
def tree(s, leaves=LEAVES, trunk="#a87a52", fruit=None, seed=1):
    """190 wide and 200 high, standing on 0 0. 'fruit' is the colour of what hangs in it."""
    s.fill(E(8, 0, 62, 8), leaves[2], 0.35)
    limbs = [([(0, -3), (-3, -40), (3, -90)], 24, 15, 12), ([(-2, -48), (-22, -72), (-44, -96)], 11, 8, 5)]
    wood = many([stroke_shape(*limb) for limb in limbs + [([(0, -56), (24, -76), (42, -100)], 10, 7, 5)]]) & R(
        -90, -200, 180, 200
    )
    s.fill(wood, trunk)
    s.fill(wood - wood.move(-6, 0), "#5b2e12", 0.18)
    for i, (x, y, rx, ry) in enumerate(((4, -158, 58, 42), (52, -116, 46, 35), (-50, -114, 48, 36), (0, -116, 44, 30))):
        clump = lobes(x, y, rx, ry, 14, 10, seed + i)
        s.fill(clump, leaves[2])
        s.fill(clump & clump.move(-5, -8), s.lin(leaves[0], leaves[1], leaves[1]))
        flecks(s, scatter(E(x - 8, y - 8, rx * 0.7, ry * 0.6), 6, seed + i, 13), 5, leaves[0], 4, 0.8, turn=-35)
    if fruit:
        places = scatter(B((-84, -100), (-44, -160), (6, -188), (54, -156), (86, -102), (0, -94)), 15, seed, 24)
        dots(s, places, 6.4, fruit)
        dots(s, [(x - 2, y - 2) for x, y in places], 1.8, "#fff", 0.6)


def far_trees(s, places, r, leaves, fruit=None):
    """Many small round trees in a few elements."""
    s.pen("".join("M%sv%.0f" % (J(x, y), -r) for x, y in places), leaves[2], r * 0.28)
    crowns = [
        (x + u * r, y - v * r) for x, y in places for u, v in ((-0.55, 1.3), (0.55, 1.3), (0, 1.25), (-0.2, 1.9), (0.3, 1.8))
    ]
    dots(s, crowns, r * 0.58, leaves[2])
    dots(s, [(x - r * 0.08, y - r * 0.14) for x, y in crowns], r * 0.5, leaves[1])
    dots(s, [(x - r * 0.36, y - r * 2.1) for x, y in places], r * 0.26, leaves[0], 0.7)
    if fruit:
        dots(s, [(x + u * r, y - v * r) for x, y in places for u, v in ((-0.5, 1.3), (0.2, 2), (0.5, 1.3))], r * 0.13, fruit)


@placed
def bush(s, leaves=LEAVES, blossom=None, seed=1):
    """100 wide, standing on 0 0."""
    shape = lobes(0, -14, 50, 28, 13, 10, seed) & R(-70, -70, 140, 74)
    s.fill(shape, leaves[2])
    s.fill(shape & shape.move(-4, -7), s.lin(*leaves[:2]))
    if blossom:
        dots(s, scatter(shape.grow(-6), 9, seed, 13), 3.4, blossom)


def meadow(s, area, grass, blossoms=(), count=40, seed=1):
    """Tufts and flowers within a shape."""
    s.pen("".join("M%sl-3-6m3 6v-8m0 8l4-6" % J(x, y) for x, y in scatter(area, count, seed, 16)), grass, 1.8, 0.7)
    for i, colour in enumerate(blossoms):
        dots(s, scatter(area, count // 2, seed + i + 1, 18), 2.6, colour)


@placed
def mountain(s, rock, snow=None):
    """400 wide and 150 high, standing on 0 0."""
    shape = B((-200, 0, 0), (-90, -66), (-26, -146, 0), (24, -148, 0), (92, -64), (200, 0, 0)).soft(5)
    s.fill(shape, s.down(*rock))
    if snow:
        edge = [(-80, -96), (-44, -104), (-28, -88), (-8, -108), (12, -86), (30, -106), (52, -92), (80, -100)]
        s.fill(rr([(-80, -160), *edge, (80, -160)], 3) & shape, snow)
