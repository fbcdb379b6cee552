"""A little factory, and what it makes."""

from art.keepsakes import *
from burger_works import cog, tank


@placed
def gears(s):
    for x, y, r, colour in ((-18, -40, 40, "#8ca4bc"), (38, -26, 26, "#e8b04c")):
        s.fill(cog(0, 0, r).move(x, y), colour)


red, yellow = like(tank, colour="#e8584c"), like(tank, colour="#f5c43c")
keepsakes(STEEL, [(gears, 82), (red, 116)], [(yellow, 112), (gears, 70)])
