"""The temple among its palms, and lamps of brass."""

from art.keepsakes import *


@placed
def shrine(s):
    for i, (half, y) in enumerate(((60, 0), (46, -34), (34, -64), (22, -90))):
        s.fill(rr([(-half, y), (half, y), (half - 9, y - 30), (9 - half, y - 30)], 2), s.side("#f8d0a0", "#c88470"))
        s.fill(R(-half - 3, y - 7, 2 * half + 6, 8, 3), ("#e86c74", "#f0a83c")[i % 2])
        dots(s, [(x, y - 18) for x in range(20 - half, half - 10, 15)], 4, "#9c4c5c")
    s.fill(E(0, -122, 14, 9) | R(-2, -138, 4, 18, 2), "#f4c040")


@placed
def oil_lamp(s):
    s.fill(E(0, -2, 24, 6) | R(-5, -66, 10, 66, 4) | E(0, -34, 11, 5) | E(0, -68, 26, 8), s.side(*BRASS))
    for x in (-18, 0, 18):
        s.fill(f"M{x} {-72}q-8-10 0-22q8 12 0 22z", "#ffa42c")


palm = like(coconut_palm, leaves=("#8cd07c", "#3c9470"), trunk=("#d0a070", "#946444"))
keepsakes(WOOD, [(oil_lamp, 70), (shrine, 122), (palm, 104)], [(palm, 112), (oil_lamp, 90), (oil_lamp, 62)])
