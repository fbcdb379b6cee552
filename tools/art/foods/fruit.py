"""Fruit, about 28 units wide."""

from ..canvas import placed
from ..shading import piece, solid
from ..shapes import B, E, arc, many, tube
from .sides import herb_leaf

RED_APPLE = ("#ff9a70", "#ee3a34", "#b3182a", "#6e1018")
GREEN_APPLE = ("#eefa9a", "#a6d840", "#5fa02a", "#35611a")
APPLE = B((0, -9, 0), (7, -12), (14, -4), (12, 7), (5, 13), (0, 12), (-5, 13), (-12, 7), (-14, -4), (-7, -12))


@placed
def apple(s, palette=RED_APPLE, leaf=True):
    piece(s, APPLE, palette, 1.8)
    s.fill(E(-7, -4, 2.2, 4, 25), "#fff", 0.75)
    s.pen("M0-7q0-6 3-9", "#5b2e12", 2)
    if leaf:
        herb_leaf(s, 2, -13, 0.6, -20)


@placed
def apple_half(s):
    s.both(APPLE, RED_APPLE[1], RED_APPLE[3], 1.8)
    s.fill(APPLE.grow(-2), s.rad("#fffef0", "#fff6cc", "#f7e09a"))
    s.pen("M-2.4 0l-.8 2.6M2.4 0l.8 2.6", "#6b3410", 2.2)


LEMON = ("#fffbb0", "#ffe02e", "#eeb00c", "#96680a")


@placed
def lemon(s):
    body = B((-19, 0, 0), (-13, -7), (0, -12), (13, -7), (19, 0, 0), (13, 7), (0, 12), (-13, 7)).soft(1.4)
    solid(s, body, LEMON, 1.8, gloss=0.85)


@placed
def citrus_slice(s, palette=LEMON):
    s.both(E(0, 0, 14, 12.5), palette[1], palette[3], 1.6)
    s.fill(E(0, 0, 11.6, 10.2), "#fffef0")
    walls = many([tube([(0, 0), end], 1.5) for end in arc(0, 0, 14, 13, 10, 325, 8)])
    s.fill(E(0, 0, 10, 8.8) - walls, s.rad(palette[0], palette[1], a=(0.5, 0.5, 0.5)))
