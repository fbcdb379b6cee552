"""What lies over a place that is not bought yet."""

import math

from shapely.geometry import LineString

from ..canvas import placed
from ..colours import OUT, PAL
from ..paths import f, join
from ..shading import solid
from ..shapes import B, E, P, S, curvepts, lobes, stripes


def lock(s, x, y, k=1):
    """a padlock, 30 x 36 around x y"""
    T = lambda *v: (x + v[0] * k, y + v[1] * k)
    sh = S(LineString(curvepts([T(-7.5, 0), T(-7.5, -9), T(0, -15.5), T(7.5, -9), T(7.5, 0)], False)).buffer(2.9 * k))
    s.both(sh, s.lin("#f3f7fb", "#c4d0dc", "#8497aa"), OUT, 2.2 * k**0.5)
    b = B(T(-14, -3), T(0, -4), T(14, -3), T(14.6, 7), T(13, 17), T(0, 18), T(-13, 17), T(-14.6, 7), k=0.42)
    s.body(b, s.lin("#fff08a", "#ffd23e", "#e89b0c"), "#b56a06", (2.4, 2.6), 0.5, 0.75, (1.8, 1.8), 2.6, w=2.6 * k**0.5)
    s.fill(E(*T(0, 5), 2.9 * k), "#7a3c10")
    s.fill(
        P("M%sL%sL%sL%sZ" % tuple(join([f(q) for q in T(*p)]) for p in ((-1.5, 6), (1.5, 6), (2.6, 12.5), (-2.6, 12.5)))),
        "#7a3c10",
    )


def _cloth(s, shape, colour, paper):
    def checks():
        s.fill(stripes(shape, 17, 8, 8), colour, 0.45, 0.3)
        s.fill(stripes(shape, 14, 6.5, 90), colour, 0.45, 0.3)

    solid(s, shape, paper, 2.6, checks)


@placed
def stove_cover(s, colour, paper=PAL["white"]):
    """A checked cloth thrown over a stove."""
    s.ground(3, 36, 54, 7)
    hem = [(52 - i * 13, 31 + (5 if i % 2 else 0) + 3 * math.sin(i * math.pi / 8)) for i in range(9)]
    _cloth(s, B((-47, 0), (-40, -24), (0, -31), (40, -24), (47, 0), *hem), colour, paper)
    s.pen("M-27 10l-2 20M27 10l2 20", OUT, 1.6, 0.25)
    lock(s, 0, 3, 1.05)


@placed
def plate_cover(s, colour, paper=PAL["white"]):
    """A napkin where a plate will be."""
    napkin = lobes(0, 4, 44, 19, 8, 14).soft(1)
    s.fill(napkin.move(2, 4), OUT, 0.18)
    _cloth(s, napkin, colour, paper)
    lock(s, 0, -2, 0.85)
