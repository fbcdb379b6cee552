"""Lanterns and domes of the souk."""

from art.keepsakes import *
from pistachio_souk import COBALT, POMEGRANATE, SAFFRON


@placed
def ewer(s, palette):
    s.pen("M24-52q22 8 12 36", palette[2], 6)
    s.fill("M-22-54Q-52-62-50-80l8-2q2 12 24 16z", palette[1])
    s.fill(E(0, -36, 27, 30) | R(-9, -92, 18, 40, 5) | E(0, -2, 20, 6) | R(-6, -12, 12, 10), s.side(*palette[:3]))
    s.fill(E(0, -94, 13, 5) | E(0, -100, 6, 7), palette[2])
    dots(s, arc(0, -36, 17, 15, 0, 315, 8), 2.6, "#fff4d4")


red, blue, gold = (like(ewer, palette=palette) for palette in (POMEGRANATE, COBALT, SAFFRON))
keepsakes(WOOD, [(blue, 118), (red, 84), (gold, 62)], [(gold, 112), (blue, 80)])
