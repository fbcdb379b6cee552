"""A drum for the wedding, and painted pots with marigolds."""

from art.keepsakes import *


@placed
def drum(s):
    side = rr([(-40, -44), (40, -44), (32, 0), (-32, 0)], 8)
    s.fill(side, s.side("#f2705c", "#c8383c"))
    s.pen("M-36-40l12 36l12-38l12 38l12-38l12 38l12-36", "#fff0c8", 3)
    s.fill(E(0, -46, 42, 13), s.side("#fffaf0", "#f0d4a4"))
    s.fill(E(0, -46, 20, 6), "#7a5040")
    s.pen("M-58-52L-14-60M58-54L16-62", "#c08a50", 5)


@placed
def pots(s):
    for y, r, colours in ((-18, 30, ("#58c0b8", "#2c8490")), (-56, 22, ("#f8b448", "#dc7c2c")), (-86, 15, ("#e86c84", "#b83c5c"))):
        s.fill(E(0, y, r, r * 0.72) | R(-r * 0.5, y - r * 0.9, r, r * 0.5, 3), s.side(*colours))
        dots(s, [(x * r / 4, y + abs(x)) for x in (-3, -1, 1, 3)], r / 10, "#fff4d4")
    dots(s, arc(0, -104, 10, 5, 0, 300, 6), 5.5, "#ffb02e")


keepsakes("#a8d9cf", WOOD, [(pots, 112), (drum, 74)])
