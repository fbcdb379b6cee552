"""Palms, a sail and a castle of sand."""

from art.keepsakes import *


@placed
def castle(s):
    sand = s.side("#ffe8b0", "#e0b06c")
    s.fill(R(-54, -34, 108, 34, 4) | R(-62, -62, 26, 62, 3) | R(36, -62, 26, 62, 3) | R(-15, -84, 30, 84, 3), sand)
    for x, y in ((-49, -62), (49, -62), (0, -84)):
        s.fill(rr([(x - 16, y), (x, y - 24), (x + 16, y)], 3), "#f0c888")
        s.pen(f"M{x} {y - 20}v-18", "#a8703c", 2.4)
        s.fill(f"M{x} {y - 38}l18 6l-18 6z", "#f2606c")
    s.fill(R(-9, -24, 18, 24, 8), "#b8824c")


@placed
def shell(s):
    whole = many([E(x, y, 9) for x, y in arc(0, -2, 26, 28, 200, 340, 5)] + [rr([(-28, -12), (0, 4), (28, -12), (18, -24), (-18, -24)], 3)])
    s.fill(whole, s.down("#ffd4c4", "#f08c8c"))
    s.pen("M0 0L-20-22M0 0L-8-28M0 0L8-28M0 0L20-22", "#d06c74", 2.4)


palm = like(coconut_palm, leaves=("#8cd468", "#3c9c64"), trunk=("#d0a070", "#946444"))
boat = like(sailboat, hull="#e8604c")
keepsakes(CANE, [(palm, 124), (castle, 84), (shell, 34)], [(shell, 40), (boat, 112), (palm, 100)])
