"""What time has left behind: cogs, an alarm clock, and the pigeon of the great dial."""

from art.keepsakes import *
from clock_tower_tea import BRASS, cog, pigeon


@placed
def clock(s):
    s.pen("M-26-8l-9 10M26-8l9 10M0-92v-12", BRASS[2], 7)
    s.fill(E(-26, -88, 18, 13, -35) | E(26, -88, 18, 13, 35), s.side(*BRASS))
    s.fill(E(0, -46, 44), s.side("#8cc4c0", "#4c8890"))
    s.fill(E(0, -46, 34), "#fffaf0")
    dots(s, arc(0, -46, 27, 27, 0, 330, 12), 2, "#a87a5c")
    s.pen("M-14-58L0-46L4-68", "#6c4c48", 4)


@placed
def wheels(s):
    cog(s, -16, -34, 34, 12, BRASS)
    cog(s, 34, -22, 21, 9, ("#f8c8a0", "#d08858", "#9c5838"))


keepsakes(WOOD, [(wheels, 76), (clock, 118)], [(pigeon, 60), (wheels, 92)], [(clock, 112), (pigeon, 50)])
