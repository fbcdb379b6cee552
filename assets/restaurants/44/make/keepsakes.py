"""The journey's end: white walls, a blue dome, a sail."""

from art.keepsakes import *


@placed
def chapel(s):
    s.fill(R(-44, -52, 88, 52, 6) | R(42, -34, 40, 34, 5), s.side("#ffffff", "#dcdcf0"))
    s.fill(E(0, -52, 34, 32) & R(-40, -90, 80, 38), s.side("#6cb4f0", "#3c74c8"))
    s.pen("M0-82v-12", "#fffaf0", 4)
    dots(s, [(0, -98)], 4, "#f4c040")
    s.fill(R(-10, -28, 20, 28, 9) | R(56, -24, 11, 13, 3), "#4c88d4")


@placed
def pot(s):
    s.fill(rr([(-20, -34), (20, -34), (14, 0), (-14, 0)], 4), s.side(*CLAY))
    s.fill(lobes(0, -54, 30, 24, 9, 10, 3), "#6cb45c")
    dots(s, [(-18, -58), (-4, -68), (12, -62), (20, -48), (2, -50), (-12, -44)], 7, "#f0589c")


keepsakes(WOOD, [(pot, 66), (chapel, 98), (like(sailboat, hull="#4c88d4"), 76)])
