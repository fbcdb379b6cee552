"""The red barn, an apple tree and the one who guards it."""

from art.keepsakes import *
from orchard_grill import barn


@placed
def scarecrow(s):
    s.pen("M0 0V-70M-34-56H34", "#a8744c", 6)
    s.fill(rr([(-17, -62), (17, -62), (21, -18), (-21, -18)], 4) | R(-36, -62, 72, 14, 5), s.side("#6ca8dc", "#3c6cb0"))
    s.pen("M-38-50l-9 7M38-50l9 7M-12-16l-4 9M4-16v9M14-16l4 9", "#ffd470", 4)
    s.fill(E(0, -74, 14), "#ffe0a0")
    s.fill(E(0, -84, 24, 5) | rr([(-13, -84), (-8, -102), (9, -100), (13, -84)], 3), "#d89440")
    dots(s, [(-5, -75), (5, -75)], 1.8, "#6c4438")


apples = like(tree, fruit="#f0483c")
keepsakes(WOOD, [(apples, 118), (barn, 84)], [(scarecrow, 104), (apples, 118)])
