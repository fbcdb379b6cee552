"""Towers, a yellow cab and a hydrant."""

from art.keepsakes import *


@placed
def tower(s, wall, high, spire=0):
    s.fill(R(-19, -high, 38, high, 2) | R(-12, -high - 13, 24, 16, 2), s.side(lit(wall), wall))
    if spire:
        s.pen(f"M0 {-high - 12}v-{spire}", wall, 4)
    dots(s, [(x, y) for x in (-10, 0, 10) for y in range(14 - high, -8, 14)], 2.6, "#fff4c0")


@placed
def cab(s):
    s.fill(rr([(-28, -24), (-18, -42), (20, -42), (32, -24)], 5) | R(-48, -26, 98, 20, 8), s.down("#ffe06c", "#f0ac1c"))
    s.fill("M-20-26l7-12h11v12zM2-26v-12h15l9 12z", "#9cd0e0")
    s.pen("M-42-15h86", "#5c5048", 3)
    s.fill(E(-27, -6, 9) | E(29, -6, 9), "#54484c")


@placed
def hydrant(s):
    s.fill(R(-11, -40, 22, 40, 3) | E(0, -40, 12, 10) | R(-19, -30, 38, 10, 4) | R(-15, -5, 30, 6, 2), s.side("#f8705c", "#c0343c"))


keepsakes(STEEL, [(hydrant, 44), (like(tower, wall="#b8886c", high=96, spire=20), 122), (cab, 46), (like(tower, wall="#7c9cb8", high=80), 92)])
