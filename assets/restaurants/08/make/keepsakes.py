"""A shop of the alley under its plum tree, and a lantern."""

from art.keepsakes import *
from lantern_alley import LACQUER, RED_LIGHT, shop

blossoms = like(tree, leaves=("#ffd8e8", "#f8a4c4", "#dc7ca8"))
lantern = like(paper_lantern, palette=RED_LIGHT)
keepsakes(LACQUER, [(blossoms, 116), (like(shop, cloth="#c4343c", sign="#5ce6f0"), 96), (lantern, 50)])
