"""What people have put into the view: houses, fences, strings of flags and lights. Each stands on 0 0."""

from ..canvas import dots, placed
from ..colours import dim, lit
from ..paths import J
from ..shapes import R, stripes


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
