"""What people have put into the view: houses, fences, strings of flags and lights. Each stands on 0 0."""

import random

from ..canvas import dots, placed
from ..colours import OUT, dim, lit
from ..paths import J
from ..shading import glow
from ..shapes import B, R, stripes


def fence(s, left, right, y, colour, high=44, step=22):
    """Pickets on two rails."""
    shade = dim(colour, 0.14)
    s.pen(f"M{left} {y - high * 0.25:.0f}H{right}M{left} {y - high * 0.65:.0f}H{right}", shade, 5)
    for dx, paint in ((2, shade), (0, colour)):
        s.fill("".join(f"M{x + dx} {y}v{8 - high}l6-8l6 8v{high - 8}z" for x in range(left, right, step)), paint)


def sagging(x0, y0, x1, y1, sag, count):
    """Places along a line that hangs between two points."""
    shares = [i / count for i in range(count + 1)]
    return [(x0 + (x1 - x0) * t, y0 + (y1 - y0) * t + 4 * sag * t * (1 - t)) for t in shares]


def pennants(s, places, colours, cord, size=16):
    s.pen(places, cord, 1.4)
    for i, colour in enumerate(colours):
        pairs = list(zip(places, places[1:]))[i :: len(colours)]
        s.fill("".join("M%sL%sL%sz" % (J(*a), J(*b), J((a[0] + b[0]) / 2, a[1] + size)) for a, b in pairs), colour)


def string_lights(s, places, colour, cord):
    s.pen(places, cord, 1.4)
    bulbs = [(x, y + 5) for x, y in places[1:-1]]
    dots(s, bulbs, 9, colour, 0.2)
    dots(s, bulbs, 3.6, lit(colour, 0.5))


@placed
def house(s, wall, roof, window, w=120, h=80, peak=46, boards=False):
    """Seen from its gable, with a row of windows."""
    half = w / 2
    front = f"M{-half} 0v{-h}l{half} {-peak}l{half} {peak}V0z"
    s.fill(front, s.side(lit(wall, 0.15), wall, dim(wall, 0.08)))
    if boards:
        s.fill(stripes(R(-half, -h, w, h), 11, 1.2), dim(wall), 0.35)
    s.pen(f"M{-half - 7} {5 - h}L0 {-h - peak}L{half + 7} {5 - h}", roof, 9)
    for x in range(int(-half + 14), int(half - 24), 34):
        s.fill(R(x, -h + 14, 22, 26, 3), window)
        s.pen(f"M{x + 11} {-h + 14}v26M{x} {-h + 27}h22", wall, 2)


def skyline(s, left, right, y, colour, low=40, high=110, windows=None, seed=1):
    """A town from afar; 'windows' is the colour of those that are lit."""
    chance, towers, lights, x = random.Random(seed), "", "", left
    while x < right:
        w, h = chance.randint(24, 44), chance.randint(low, high)
        towers += f"M{x} {y}v{-h}h{w}v{h}z"
        if chance.random() < 0.4:
            towers += f"M{x + 6} {y - h}v-12h{w // 2 - 7}v-14h2v14h{w - w // 2 - 7}v12z"
        panes = [(u, v) for u in range(x + 6, x + w - 5, 9) for v in range(y - h + 9, y - 4, 11)]
        lights += "".join(f"M{u} {v}h2" for u, v in panes if chance.random() < 0.4)
        x += w + chance.randint(-3, 5)
    s.fill(towers, colour)
    if windows:
        s.pen(lights, windows, 3, 0.7)


def tiled_roof(s, x, y, half, high, colour, curl=10):
    """With eaves that turn up; x y is the middle of its lower edge."""
    roof = B(
        (x - half, y - curl, 0),
        (x - half * 0.72, y - high * 0.45),
        (x - half * 0.5, y - high, 0),
        (x + half * 0.5, y - high, 0),
        (x + half * 0.72, y - high * 0.45),
        (x + half, y - curl, 0),
        (x + half * 0.8, y),
        (x, y + 1),
        (x - half * 0.8, y),
    )
    s.fill(roof, s.down(lit(colour, 0.12), colour))
    s.fill(stripes(roof, 9, 2), dim(colour), 0.5)
    s.fill(roof - roof.move(0, -4), dim(colour))


@placed
def pagoda(s, wall, roof, storeys=4):
    s.pen(f"M0 {-storeys * 34}v-36", roof, 3)
    dots(s, [(0, -storeys * 34 - y) for y in (14, 21, 28)], 3.6, roof)
    for i in range(storeys):
        half, y = 30 - i * 4, -i * 34
        s.fill(R(-half, y - 26, 2 * half, 26), wall)
        s.fill(R(-half * 0.35, y - 17, half * 0.7, 14), lit(wall, 0.6))
        tiled_roof(s, 0, y - 20, half + 26, 18, roof, 8)


@placed
def paper_lantern(s, palette, w=2.2, halo=None):
    """Hangs from 0 0; 40 wide, 56 high. w=0 leaves the outline off."""
    if halo:
        glow(s, 0, 28, 44, halo, 0.55)
    body = B((-11, 5, 0), (11, 5, 0), (20, 18), (20, 36), (11, 49, 0), (-11, 49, 0), (-20, 36), (-20, 18))
    s.fill(body, s.rad(*palette[:3], a=(0.45, 0.5, 0.62)))
    s.pen(
        "".join(f"M{-x} {y}q{x} 4 {2 * x} 0" for x, y in ((17, 12), (20, 20), (20, 28), (19, 36), (16, 43))), palette[2], 1, 0.55
    )
    if w:
        s.line(body, OUT, w)
    s.fill(R(-11, 0, 22, 6, 2) | R(-11, 48, 22, 6, 2), "#3a2430")


@placed
def sailboat(s, hull, sails=("#fffdf5", "#ffe6c8")):
    s.fill("M1-10V-74Q28-44 34-10z", sails[0])
    s.fill("M-3-10V-62Q-14-34-30-12z", sails[1])
    s.fill("M-34-7H38Q32 3 22 4H-24z", hull)
    s.pen("M-40 7h26m10 0h40", "#fff", 2, 0.6)
