"""What snack bars and breakfast tables have in common: chips, an egg in the pan, tomatoes, berries, wisps of steam."""

from ..canvas import dots, placed
from ..shading import piece, solid
from ..shapes import E, R, W, star
from .sides import FRIED, HERB, KETCHUP, POTATO_FLESH

BLUEBERRY = ("#a4b4ff", "#4a56c8", "#2a2c84", "#1a1a54")
EGG_WHITE = ("#ffffff", "#fffdf6", "#f3e4c8", "#a8702c")
YOLK = ("#ffe96a", "#ffb81e", "#f0860c", "#b85c08")


@placed
def chips(s, raw=False, thick=7):
    """A heap of them, 48 wide."""
    for x, y, turn in ((-6, -13, -52), (8, -13, 48), (0, -10, -84), (-10, -4, 24), (10, -4, -28), (-5, 5, -10), (8, 6, 14), (0, -3, 8)):
        chip = R(x - 14, y - thick / 2, 28, thick, 1.8).turn(turn)
        solid(s, chip, POTATO_FLESH if raw else FRIED, 1.3, gloss=0)


@placed
def sunny_egg(s, raw=False):
    """60 wide."""
    white = W(0, 0, 30, 15, 0.12, 9, 6)
    if not raw:
        s.both(W(0, 1.5, 32, 16.5, 0.12, 13, 6), "#e8a040", EGG_WHITE[3], 1.4)
    solid(s, white, ("#e4eceb", "#bfcccb", "#9cadad", "#6c7c7c") if raw else EGG_WHITE, 1.2, gloss=0)
    solid(s, E(-1, -4, 11.5, 9), ("#fff6b4", "#f4dc70", "#d0b044", "#8c7428") if raw else YOLK, 1.3, gloss=0.9)
    if not raw:
        dots(s, [(15, -3), (19, 3), (-17, 3), (9, 8), (-10, 8)], 0.8, "#5b3a22")


@placed
def vine_tomato(s):
    solid(s, W(0, 0, 15, 13, 0.04, 8, 2), KETCHUP, 1.6, gloss=0.8)
    s.both(star(0, -9, 8, 2.6).size(1, 0.62), HERB[1], HERB[3], 1)


def blueberries(s, places, r=5.4):
    for x, y in places:
        piece(s, E(x, y, r), BLUEBERRY, 1.1)
    dots(s, [(x + r * 0.15, y - r * 0.3) for x, y in places], r * 0.24, BLUEBERRY[3])


def wisps(s, places, colour="#fff", op=0.75):
    s.pen("".join(f"M{x} {y}q-6-6 0-12t0-12" for x, y in places), colour, 3, op)
