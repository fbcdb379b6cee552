"""A moon on its stand, lanterns and night flowers."""

from art.keepsakes import *
from night import LILAC, MOONLIGHT, crescent


@placed
def moon(s):
    s.fill(R(-5, -44, 10, 44, 3) | R(-22, -8, 44, 8, 4), "#b89cd8")
    body = crescent(0, -78, 40, -20)
    s.fill(body, s.lin(*MOONLIGHT))
    s.fill(body - body.move(-3, -5), MOONLIGHT[2], 0.7)
    for x, y, r in ((-26, -82, 5), (-16, -58, 4), (-22, -98, 3)):
        s.fill(E(x, y, r), MOONLIGHT[2], 0.5)


@placed
def lantern(s):
    s.pen("M-14-58Q0-78 14-58", "#b89cd8", 4)
    s.fill(R(-20, -52, 40, 48, 8), s.down("#fff0b4", "#ffc46c"))
    s.fill(R(-24, -60, 48, 11, 4) | R(-24, -8, 48, 9, 4) | R(-3, -54, 6, 50), "#8c70c0")


keepsakes(LILAC, [(lantern, 66), (moon, 122), (lantern, 52)])
