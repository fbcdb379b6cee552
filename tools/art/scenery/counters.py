"""The counter, 1280 x 310. From the top: the ledge that customers stand at, a band, the surface from y 44 to 280, and the
front edge. A place x y on the screen is x + 72, y - 330 here. Keep the surface calm: the food must stand out."""

import random

from ..canvas import dots
from ..colours import OUT, dim, lit, mix
from ..paths import J
from ..shapes import R, rr, stripes

WIDE, BACK, FRONT = 1280, 44, 282


def towards_back(x, y):
    """Where the line that meets the front edge at x is at the height y."""
    return 640 + (x - 640) * (0.86 + 0.14 * (y - BACK) / (FRONT - BACK))


def planks(s, palette, rows=(44, 82, 125, 172, 224, 282), seed=1):
    """Boards that run from left to right, with grain, joints and nails."""
    chance = random.Random(seed)
    for top, bottom in zip(rows, rows[1:]):
        tone = mix(palette[0], palette[1], chance.uniform(0.25, 0.8))
        s.fill(R(0, top, WIDE, bottom - top), s.down(lit(tone, 0.12), tone))
        grain = ""
        for x in range(-60, WIDE, 150):
            long, y = chance.uniform(70, 170), chance.uniform(top + 7, bottom - 7)
            grain += "M%sq%st%s" % (
                J(x + chance.uniform(0, 60), y),
                J(long / 4, chance.uniform(-4, 4), long / 2, 0),
                J(long / 2, 0),
            )
        s.pen(grain, palette[2], 1.4, 0.25)
        joints = [x + chance.uniform(0, 300) for x in (60, 500, 930)]
        s.pen(f"M0 {top}H{WIDE}" + "".join("M%sV%d" % (J(x, top), bottom) for x in joints), palette[2], 2, 0.55)
        s.pen(f"M0 {top + 2.4}H{WIDE}", "#fff", 1.4, 0.25)
        dots(s, [(x + dx, y) for x in joints for dx in (-8, 8) for y in (top + 10, bottom - 9)], 1.5, palette[2], 0.5)


def tiles(s, palette, step=96, rows=(44, 92, 147, 210, 282), seed=1):
    """Slabs of stone or glazed tiles, no two quite alike."""
    chance = random.Random(seed)
    s.fill(R(0, BACK, WIDE, FRONT - BACK), palette[2])
    for i, (top, bottom) in enumerate(zip(rows, rows[1:])):
        for x in range(-2 * step + i % 2 * step // 2, WIDE + 2 * step, step):
            corners = [(x + 1, top + 1), (x + step - 1, top + 1), (x + step - 1, bottom - 1), (x + 1, bottom - 1)]
            s.fill(rr([(towards_back(u, v), v) for u, v in corners], 3), mix(palette[0], palette[1], chance.random()))


def mat(left, right, top=52, bottom=274):
    """The shape of a cloth or a board under one station, between two places on the screen."""
    return rr([(left + 78, top), (right + 66, top), (right + 72, bottom), (left + 72, bottom)], 9)


def gingham(s, shape, colour, paper="#fffaf0", step=26, op=0.4):
    s.fill(shape, paper)
    s.fill(stripes(shape, step, step / 2), colour, op)
    s.fill(stripes(shape, step, step / 2, 90), colour, op)


def edges(s, ledge, front=None):
    """The ledge above the band (y 24 to 44) and the rail along the front; call it last."""
    s.fill(R(0, BACK, WIDE, 18), s.down(OUT, OUT, op=(0.28, 0)))
    for top, high, palette in ((1, 23, ledge), (FRONT, 12, front or ledge)):
        s.fill(R(0, top, WIDE, high), s.down(*palette[:3]))
        s.pen(f"M0 {top + 4}H{WIDE}", "#fff", 2, 0.45)
        s.pen(f"M0 {top + 1}H{WIDE}M0 {top + high}H{WIDE}", OUT, 3)
    s.pen("".join(f"M{x} {12 + x % 7}h{90 + x % 50}" for x in range(30, WIDE, 215)), dim(ledge[2]), 1.3, 0.35)
    s.pen(f"M0 {BACK}H{WIDE}", OUT, 2.2, 0.8)


def rope(s, y, palette=("#fbe6b4", "#e0b872", "#9c7038"), thick=14):
    """From the left to the right."""
    s.pen(f"M0 {y}H{WIDE}", OUT, thick + 4)
    s.pen(f"M0 {y}H{WIDE}", palette[1], thick)
    twist = f"q7 {thick * 0.2:.0f} 9 {thick - 2}"
    s.pen("".join(f"M{x + 5} {y - thick // 2 + 1}{twist}" for x in range(0, WIDE, 13)), palette[0], 4)
    s.pen("".join(f"M{x} {y - thick // 2 + 1}{twist}" for x in range(0, WIDE, 13)), palette[2], 1.8)


def wave_band(s, top, high, colour, line):
    """Rows of round waves."""
    s.fill(R(0, top, WIDE, high), colour)
    for r in (high * 0.75, high * 0.48, high * 0.2):
        waves = (f"M{x - r:.1f} {top + high}a{r:.1f} {r:.1f} 0 0 1 {2 * r:.1f} 0" for x in range(0, WIDE + 20, int(high * 1.6)))
        s.pen("".join(waves), line, 1.6)
