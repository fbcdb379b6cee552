"""The mountain, the toucan, and a banana plant."""

from art.keepsakes import *
from volcano_cantina import CLAY, banana_plant, toucan


@placed
def volcano(s):
    s.fill(rr([(-80, 0), (-22, -84), (22, -84), (80, 0)], 6), s.side("#a8686c", "#6c4058"))
    s.fill("M-22-84h44l8 18l-9 10l-8-12l-7 28l-9-24l-8 14l-11-20z", "#ff8c2c")
    s.fill(E(0, -96, 17, 11) | E(13, -108, 13, 10) | E(-5, -116, 11, 9), "#f0dcd0")


keepsakes(CLAY, [(volcano, 116)], [(banana_plant, 118), (toucan, 66)], [(toucan, 84)])
