"""A drum for the wedding, painted pots with marigolds, and a carved elephant between lamps."""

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


@placed
def elephant(s):
    hide = s.side("#8cb4d8", "#5878ac")
    s.fill(R(-38, -34, 20, 34, 6) | R(14, -34, 20, 34, 6) | E(-2, -46, 42, 30) | E(42, -62, 24, 23), hide)
    s.pen("M60-58q16 16 6 34t12 16", "#6484b4", 11)
    s.fill("M50-44q12 10 24 4q-8-1-14-10z", "#fff4dc")
    s.fill(rr([(-32, -72), (20, -74), (22, -34), (-34, -34)], 8), s.down("#f2606c", "#c8344c"))
    s.pen("M-33-40h54", "#ffd23e", 5)
    dots(s, [(-20, -56), (-6, -56), (8, -56)], 4.5, "#ffd23e")
    s.fill(E(30, -62, 14, 18), "#7094c4")
    s.fill(rr([(30, -88), (52, -88), (44, -74)], 4), "#ffb02e")
    s.fill(E(54, -66, 3.4), "#3c2818")


@placed
def lamp(s):
    """A clay one, with its flame."""
    s.fill("M-24-20h48q-4 20-24 20t-24-20z", s.side("#e88c50", "#b4542c"))
    s.fill("M0-54q18 20 8 32h-16q-10-12 8-32z", s.down("#ffe86c", "#ff9a2e"))


keepsakes(WOOD, [(pots, 112), (drum, 74)], [(lamp, 46), (elephant, 98), (lamp, 46)])
