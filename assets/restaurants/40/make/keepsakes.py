"""The inn's cat, between candles."""

from art.keepsakes import *
from soup_kettle_inn import candle, cat


@placed
def sleeper(s):
    """On the inn's guest books."""
    for x, y, colour in ((-38, -15, "#4c7c84"), (-44, -30, "#b8504c")):
        s.fill(R(x, y, 82, 15, 3), colour)
        s.fill(R(x + 6, y + 3, 76, 9), "#fff0d0")
    cat(s, 2, -30)


keepsakes(WOOD, [(candle, 84), (sleeper, 92), (candle, 66)], [(candle, 90), (candle, 70)])
