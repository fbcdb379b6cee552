"""What lies over a place that is not bought yet."""


from shapely.geometry import LineString
from ..colours import OUT
from ..paths import f, join
from ..shapes import B, E, P, S, curvepts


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
