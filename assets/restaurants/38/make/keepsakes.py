"""The square in small: its tower, its oranges."""

from art.keepsakes import *
from golden_fryer import bell_tower, orange_tree

oranges = like(orange_tree, seed=1)
keepsakes(CLAY, [(oranges, 84), (bell_tower, 126), (oranges, 70)], [(oranges, 112), (oranges, 90)])
