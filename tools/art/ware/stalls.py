"""What ingredients wait in. Each is about 96 wide and stands on y 34; its opening is around y -4.
inside() paints what it holds, between its back and its front; 'badge' paints a small picture on the front."""

from ..canvas import dots, placed
from ..colours import CANE, CHINA, OUT, STEEL, WOOD, dim, lit
from ..shading import slab, solid, strand
from ..shapes import B, E, R, W, arc, rr, stripes, tube, wrap
from .tableware import vessel

PAPER = ("#fffdf5", "#fff4dc", "#f0d8a8")


def _nothing():
    pass


def label(s, x, y, badge, r=11):
    """A round label; badge(s, x, y) paints its picture."""
    if badge:
        s.both(E(x, y, r * 1.12, r), s.lin(*PAPER), OUT, 1.5)
        badge(s, x, y)


@placed
def crate(s, inside=_nothing, palette=WOOD, badge=None, half=45):
    s.ground(3, 32, half + 3, 7)
    s.both(rr([(-half + 7, -16), (half - 7, -16), (half, 6), (-half, 6)], 2), dim(palette[2], 0.3), OUT, 2.6)
    inside()
    front = rr([(-half - 1, 4), (half + 1, 4), (half - 2, 34), (-half + 2, 34)], 3)

    def boards():
        s.pen(f"M{-half} 14.5H{half}M{1 - half} 24.5H{half - 1}", dim(palette[2]), 1.5, 0.7)
        for x in (-half - 1, half - 9):
            s.both(R(x, 4, 10, 30) & front, s.side(palette[0], palette[1]), dim(palette[2]), 1.2)
            dots(s, [(x + 5, 10), (x + 5, 28)], 1.2, OUT, 0.7)

    solid(s, front, palette[:3], 2.8, boards, 0.4)
    label(s, 0, 19, badge)


@placed
def bowl(s, inside=_nothing, palette=CHINA, band=None, pattern=None, half=42, belly=0.92, shadow=True):
    """'band' is the colour of a stripe around it; pattern(wall) paints something else there. A belly above 1 makes a pot."""

    def decoration(wall):
        if band:
            s.fill(wrap(wall, arc(0, 5, half + 4, 17, 10, 170), 7), band)
            dots(s, arc(0, 5, half + 4, 17, 42, 138, 7), 1.6, "#fff", 0.95)
        if pattern:
            pattern(wall)

    if shadow:
        s.ground(3, 32, half * 0.9, 7)
    profile = [(half * (belly + 0.04), 13), (half * (belly - 0.1), 27), (half * belly * 0.58, 35)]
    rim = (s.lin(lit(palette[0]), palette[1]), s.side(lit(palette[0], 0.5), palette[0], palette[1]))
    shade = (dim(palette[2]), 0.35)
    vessel(s, 0, -5, half, 0.36, profile, s.lin(*palette[:3]), rim, dim(palette[2]), inside, 2.8, None, decoration, 4.5, shade)


@placed
def basket(s, inside=_nothing, palette=CANE, half=44):
    def weave(wall):
        for rank in range(4):
            ends = arc(0, 1 + rank * 6.5, half - rank * 2.6, 15.5 - rank, 8 + rank % 2 * 9, 172 + rank % 2 * 9, 19)
            path = "".join("M%.1f %.1fL%.1f %.1f" % (*a, *b) for a, b in zip(ends[0:-2:2], ends[1::2]) if wall.box[3] > a[1])
            s.pen(path, palette[2], 5.6, 0.8)
            s.pen(path, palette[0], 3.2)

    bowl(s, inside=inside, palette=palette, pattern=weave, half=half, belly=0.97)


@placed
def tub(s, inside=_nothing, palette=WOOD, hoop=STEEL, half=42, badge=None):
    """Staves and hoops: a bucket, a rice tub, half a barrel."""

    def staves(wall):
        s.fill(stripes(wall, 13, 1.3), dim(palette[2]), 0.6)
        for y in (6, 20):
            s.both(wrap(wall, arc(0, y, half + 2, 14, 5, 175), 4.4), s.side(*hoop[:3]), OUT, 1.1)

    s.ground(3, 33, half, 7)
    profile = [(half * 0.98, 12), (half * 0.94, 25), (half * 0.88, 35)]
    rim, paint = (palette[1], lit(palette[0])), s.side(*palette[:3])
    vessel(s, 0, -6, half, 0.34, profile, paint, rim, dim(palette[2]), inside, 2.8, None, staves, 4.5, (OUT, 0.2))
    label(s, 0, 23, badge, 10)


@placed
def board(s, palette=WOOD, half=48, deep=19, thick=7, handle=False):
    """A cutting or serving board; what lies on it lies around 0 0."""
    top = rr([(-half + 7, -deep), (half - 7, -deep), (half, deep), (-half, deep)], 8)
    if handle:
        top = (top | tube([(half - 6, 0), (half + 6, 0)], 13)).soft(2)

    def grain():
        for y in (-0.55, 0, 0.55):
            s.pen([(-half + 11, y * deep), (-6, y * deep - 2), (half - 12, y * deep + 1)], palette[2], 1.1, 0.35)

    s.fill(top.move(3, thick + 4), OUT, 0.18)
    slab(s, top, thick, (lit(palette[0]), palette[0], palette[1]), (*palette[1:3], dim(palette[2])), 2.6, grain)


@placed
def tray(s, inside=_nothing, palette=STEEL, half=48, ice=False):
    """A shallow dish with straight sides, perhaps full of crushed ice."""
    top = rr([(-half + 7, -16), (half - 7, -16), (half, 22), (-half, 22)], 7)
    s.fill(top.move(3, 15), OUT, 0.18)
    slab(s, top, 11, palette[:3], w=2.8)
    well = top.grow(-4.5)
    s.both(well, s.down("#a8dcf0", "#eefaff") if ice else s.down(palette[2], palette[1], palette[0]), dim(palette[2]), 1.2)
    if ice:
        for i, (x, y) in enumerate(arc(0, 3, half - 12, 11, 0, 336, 15)):
            s.both(W(x, y, 6, 4.6, 0.25, 5, i), "#f7fdff", "#86bcd9", 1)
    inside()


@placed
def sack(s, inside=_nothing, palette=("#f7e2b4", "#dcb67a", "#ab7f46"), badge=None):
    s.ground(3, 33, 38, 7)
    s.both(E(0, -10, 32, 11), dim(palette[2]), OUT, 2.4)
    inside()
    body = B((-30, -4, 0), (0, 2), (30, -4, 0), (37, 16), (35, 33), (0, 36), (-35, 33), (-37, 16))
    solid(s, body, palette, 2.8, lambda: s.fill(stripes(body, 5, 0.8) | stripes(body, 5, 0.8, 90), palette[2], 0.25), 0.3)
    solid(s, tube(arc(0, -9, 32, 10, 0, 180), 10), (lit(palette[0]), palette[0], palette[1]), 2.4)
    label(s, 0, 21, badge, 10)


@placed
def bottle(s, palette, cap=PAPER, badge=None):
    """A squeezy one, 36 wide and 80 high."""
    s.ground(2, 34, 20, 5)
    solid(s, rr([(-2, -46), (2, -46), (6, -28), (-6, -28)], 1.4), cap, 2.2, gloss=0)
    body = B((-10, -23, 0), (10, -23, 0), (17, -12), (17, 10), (17, 31), (0, 35), (-17, 31), (-17, 10), (-17, -12), k=0.42)
    solid(s, body, palette[:3], 2.8, gloss=0.7)
    solid(s, R(-12, -31, 24, 10, 3), cap, 2.2, gloss=0)
    label(s, 0, 10, badge, 11)


def filling(s, palette, half=37, y=-4):
    """Sauce, soup or batter that stands in a bowl."""
    solid(s, E(0, y, half, half * 0.33), palette, 1.2, gloss=0)
    s.pen([(-half * 0.7, y - 1), (-half * 0.4, y - half * 0.17), (half * 0.05, y - half * 0.21)], "#fff", 2.2, 0.65)


def spoon(s, x, y, to_x, to_y, palette=WOOD):
    """A handle that sticks out of something."""
    strand(s, [(x, y), (to_x, to_y)], palette[:3], 5.5, 2)
