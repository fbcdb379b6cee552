"""Vegetables that are served in pieces, and the whole ones that show at their stall what they are."""

import random

from ..canvas import dots, placed
from ..shading import piece, solid, strand
from ..shapes import B, E, W, arc, lobes, many, scatter, star, stroke_shape, tube
from .sides import HERB

RED_CABBAGE = ("#f0c4f5", "#b552c4", "#7d2c96", "#4a1660")
WHITE_CABBAGE = ("#f7ffdc", "#c9ec8a", "#8cc454", "#4a7f2a")
CARROT = ("#ffc070", "#ff8a24", "#e05c0c", "#8f3606")
BROCCOLI = ("#8fdc5a", "#3fa03c", "#22702e", "#164a1e")
RED_PEPPER = ("#ff8a6a", "#f0342c", "#b81820", "#741014")
YELLOW_PEPPER = ("#fff5a0", "#ffd22e", "#eda00c", "#9c620a")


@placed
def asparagus(s, count=3):
    """Spears side by side, 60 long, their tips to the right."""
    for i in range(count):
        with s.moved(i % 2 * 4, (i - (count - 1) / 2) * 6.4, rot=(i - (count - 1) / 2) * 5):
            s.both(stroke_shape([(-27, 0), (0, -0.6), (18, 0)], 6.6, 6, 5), s.down("#d2f58a", "#7cc63e", "#4a9a2c"), HERB[3], 1.4)
            piece(s, B((14, 0), (20, -4.6), (32, 0, 0), (20, 4.6)), BROCCOLI, 1.4)
            s.pen("M-14-2l3.4 2l-3.4 2M1-2l3.4 2l-3.4 2M19-2l3 2l-3 2", HERB[3], 1, 0.6)


@placed
def shreds(s, palette=WHITE_CABBAGE, rx=20, ry=13, extra=None, seed=1):
    """A loose heap of cut cabbage; 'extra' is the palette of a few other shreds."""
    chance, heap = random.Random(seed), lobes(0, 0, rx, ry, 5, 10, seed)
    s.both(heap, palette[2], palette[3], 1.6)
    for i, (x, y) in enumerate(scatter(heap.grow(-3.5), int(rx * ry / 13), seed, 4)):
        tones = extra if extra and i % 5 == 2 else palette
        lean = chance.uniform(-5, 5)
        path = f"M{x - 6:.0f} {y + 2 - lean / 2:.0f}q5 {lean / 2 - 7:.0f} 12 {lean:.0f}"
        s.pen(path, tones[3], 3.8, 0.6)
        s.pen(path, tones[0] if i % 3 == 0 else tones[1], 2.3)


@placed
def cabbage(s, palette=WHITE_CABBAGE):
    """A head, 44 wide."""
    solid(s, W(0, -2, 19, 18, 0.03), palette, 2)
    for side in (1, -1):
        with s.moved(flip=side < 0):
            solid(s, B((-3, 18, 0), (0, 4), (9, -7), (20, -11, 0), (23, 3), (15, 16)), (palette[1], *palette[1:]), 1.8, gloss=0)
            s.pen("M3 16Q8 4 17-5M7 8l9 1M10 2l8 0", palette[0], 1.4, 0.9)


@placed
def broccoli(s):
    """One floret, 28 wide."""
    stalk = B((-4, 15, 0), (-4, 6), (-9, -1, 0), (9, -1, 0), (4, 6), (5, 15, 0)).soft(0.8)
    piece(s, stalk, ("#e0f7a8", "#aede6c", "#78b444", BROCCOLI[3]))
    head = lobes(0, -5, 15, 11, 5.4, 8)
    solid(s, head, BROCCOLI, 1.6, lambda: dots(s, scatter(head.grow(-2.6), 9, 2, 4.4), 1.2, "#aeea78", 0.85), 0)


@placed
def onion_rings(s, area, count=12, seed=1):
    """Cut spring onion, strewn over a shape."""
    for i, (x, y) in enumerate(scatter(area, count, seed, 5.4)):
        s.both(E(x, y, 4.7, 3.7, i * 37 % 50 - 25), ("#6fd23c", "#a4ea58", "#48b434")[i % 3], HERB[3], 1.1)
        s.fill(E(x, y - 0.3, 2.3, 1.5), "#f4ffdc")


@placed
def spring_onion(s):
    """76 long, its bulb at the left."""
    for tip in (-8, 7, 0):
        strand(s, [(-8, 0), (14, tip * 0.35), (38, tip)], HERB, 4)
    s.pen("M-35 0l-6-3M-35 0l-7 1M-35 0l-5 4", "#b8935a", 1.3)
    s.both(stroke_shape([(-30, 0), (-18, 0), (0, 0)], 11, 7, 7), s.side("#fff", "#f4fbdc", "#8fd456"), HERB[3], 1.4)


@placed
def pepper(s, palette=RED_PEPPER):
    body = many([E(-7, 0, 8.5, 13, 6), E(7, 0, 8.5, 13, -6), E(0, 1, 8, 14)]).soft(1)
    solid(s, body, palette, 1.8, lambda: s.pen("M-5-9q-3 10 0 20M5-9q3 10 0 20", palette[2], 1.3), 0.8)
    strand(s, [(0, -11), (1, -16), (5, -19)], HERB, 3)


@placed
def pepper_strip(s, palette=RED_PEPPER):
    piece(s, tube([(-10, 3), (-2, -3), (10, 0)], 6), palette, 1.3)
    s.pen("M-7-.5q4-4.4 10-3.4", "#fff", 1.2, 0.75)


@placed
def carrot(s):
    """Its tip points to the right."""
    for tip in (-8, 0, 8):
        strand(s, [(-18, 0), (-25, tip * 0.4), (-32, tip)], HERB, 3)
    root = stroke_shape([(-15, 0), (4, 0), (26, 1)], 14, 11, 3)
    solid(s, root, CARROT, 1.8, lambda: s.pen("M-8 1v4M2-4v4M11 1v3", CARROT[2], 1.2))


@placed
def carrot_flower(s):
    piece(s, many([E(x, y, 4.2, 3.7) for x, y in arc(0, 0, 4.6, 3.8, -90, 198, 5)] + [E(0, 0, 4)]), CARROT, 1.3)
    s.fill(star(0, 0, 3.4, 1.4), "#ffd9a0")


@placed
def mushroom(s):
    """A brown cap with a cross cut into it."""
    solid(s, E(0, 0, 11, 8.5), ("#c98a58", "#8f5430", "#5f3218", "#3a1c0c"), 1.5)
    s.fill(star(0, -1, 7, 1.7, 4, 30).size(1, 0.75), "#fff0d4")


@placed
def snow_pea(s):
    piece(s, B((-14, 2, 0), (-4, -5), (8, -5), (15, -2, 0), (6, 4), (-5, 5)), HERB, 1.3)
    dots(s, [(-6, 0.4), (0, -0.4), (6, -1)], 1.7, "#c9f58a", 0.9)


@placed
def sprouts(s, area, count=9, seed=1):
    for i, (x, y) in enumerate(scatter(area, count, seed, 6)):
        strand(s, [(x - 6, y + i % 3), (x, y - 2), (x + 6, y + 2 - i % 4)], ("#fff", "#fffbe8", "#eee0b0", "#b09a5c"), 2.2, 0.7)
        dots(s, [(x + 6, y + 2 - i % 4)], 1.9, "#e6d84a")
