"""A table lamp of the dining car, and the mountains on the way."""

from art.keepsakes import *
from railway_diner import MAHOGANY, table_lamp


@placed
def engine(s):
    s.fill(R(-62, -44, 84, 30, 12) | R(16, -66, 44, 52, 4) | R(-50, -64, 14, 24, 2) | R(-55, -70, 24, 8, 3), s.down("#5cac8c", "#2c6c60"))
    s.fill(R(24, -58, 26, 20, 3), "#ffe8a8")
    s.fill(R(10, -70, 56, 8, 3) | R(-66, -16, 130, 6, 2), "#e0a83c")
    s.fill(E(-44, -9, 11) | E(-17, -9, 11) | E(10, -9, 11) | E(42, -11, 13), "#8c4444")
    dots(s, [(-44, -9), (-17, -9), (10, -9), (42, -11)], 3, "#ffe0a0")


autumn = like(tree, leaves=("#ffd870", "#f09c44", "#c8683c"))
keepsakes(MAHOGANY, [(engine, 74), (autumn, 112)], [(table_lamp, 92), (autumn, 104)], [(engine, 82)])
