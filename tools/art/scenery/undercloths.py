"""What lies on the counter under one station, and comes with it: a cloth, a mat or a board. What lies there from the
first day is painted on the counter itself."""

from ..colours import OUT, mix
from ..shapes import R, rr
from .counters import BACK, FRONT, WIDE, mat


def under(station, paint, left, right, top=52, bottom=274, **own):
    """Among a kitchen's things. paint(s, shape, ...) paints as on the counter, and the shape is a 'mat'. Stations that
    share it stand later in the kitchen's list."""
    x, y = round((left + right) / 2) + 72, (BACK + FRONT) // 2
    shape = mat(left, right, top, bottom)

    def cloth(s):
        with s.moved(-x, -y):
            paint(s, shape, **own)
            s.fill(shape & R(0, BACK, WIDE, 18), s.down(OUT, OUT, op=(0.16, 0)))  # the ledge's shadow

    cloth.__name__, cloth.size = f"under_{station}", (right - left + 24, FRONT - BACK)
    return dict(name=f"under_{station}", station=station, behind=True, look=[cloth], at=[x - 72, y + 330])


def lane(s, shape, colour, to="front", tip=15):
    """For what is cooked here and served elsewhere: it points at the plates in 'front', or at the "left" or "right"."""
    left, top, right, bottom = shape.box
    x, y = (left + right) / 2, (top + bottom) / 2
    arrow = {
        "front": [(x - 24, bottom - 2), (x + 24, bottom - 2), (x, bottom + tip)],
        "left": [(left + 6, y - 24), (left + 6, y + 24), (left - tip, y)],
        "right": [(right - 6, y - 24), (right - 6, y + 24), (right + tip, y)],
    }[to]
    s.both(shape | rr(arrow, 3), mix(colour, "#fffaf0", 0.74), colour, 2)
