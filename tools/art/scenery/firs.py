"""Fir trees for a backdrop, near and far."""

import random

from ..canvas import placed
from ..paths import J
from ..shapes import B, R


@placed
def fir(s, needles, snow=None):
    """100 wide and 170 high, standing on 0 0. 'needles' is its light and its dark colour."""
    s.fill(R(-6, -22, 12, 22), "#6a4a3c")
    for y, half in ((-16, 50), (-50, 40), (-84, 30), (-116, 19)):
        hem = [(half, y - 4, 0), (half * 0.5, y + 2), (half * 0.3, y - 3, 0), (0, y + 4), (-half * 0.3, y - 3, 0)]
        tier = B((0, y - 56, 0), (half * 0.45, y - 24), *hem, (-half * 0.5, y + 2), (-half, y - 4, 0), (-half * 0.45, y - 24))
        s.fill(tier, s.side(*needles))
        if snow:
            s.fill(tier & tier.move(-3, -11), snow)


def fir_line(s, left, right, y, high, colour, seed=1):
    """A wood from afar, in one element."""
    chance, path = random.Random(seed), ""
    for x in range(left, right, int(high * 0.36)):
        h = high * chance.uniform(0.65, 1.1)
        w = h * 0.3
        path += "M%sl%sh%.0fl%sl%sh%.0fl%sz" % (
            J(x - w, y), J(w * 0.6, -h / 2), -w * 0.25, J(w * 0.65, -h / 2), J(w * 0.65, h / 2), -w * 0.25, J(w * 0.6, h / 2)
        )
    s.fill(path, colour)
