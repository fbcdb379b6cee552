"""What hangs above the kitchen (1280 x 100), and the little stall on a restaurant's card (230 x 230)."""

from ..colours import OUT, WOOD, dim, lit
from ..shading import solid
from ..shapes import R, stripes


def valance(s, colours, left=0, right=1280, top=0, bottom=62, step=64, drop=22):
    """Striped cloth that ends in scallops."""
    for i, x in enumerate(range(left, right, step)):
        colour = colours[i % len(colours)]
        stripe = f"M{x} {top}V{bottom}c0 {drop * 1.3:g} {step} {drop * 1.3:g} {step} 0V{top}z"
        s.both(stripe, s.down(dim(colour, 0.15), lit(colour, 0.15), colour), OUT, 2.4)


def card_view(s, backdrop, x, y=40, scale=0.72):
    """Fills the card with the backdrop's part from x y on."""
    with s.moved(-x * scale, -y * scale, scale):
        backdrop(s)


def card_stall(s, front, posts=WOOD, top=WOOD, pattern=None):
    """A counter between two posts: dishes stand on y 160, and a roof belongs around y 70. pattern(shape) paints its front."""
    s.ground(118, 216, 94, 9, 0.25)
    for x in (36, 185):
        solid(s, R(x, 66, 9, 104, 3), posts, 2.4, gloss=0)
    body = R(33, 170, 164, 46, 5)
    boards = pattern or (lambda shape: s.fill(stripes(shape, 20, 1.6), dim(front[2]), 0.5))
    solid(s, body, front, 2.8, lambda: boards(body), 0.3)
    solid(s, R(25, 162, 180, 14, 6), top, 2.8)
