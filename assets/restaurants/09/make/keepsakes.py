"""The shrine's gate, a lantern of stone and a deer."""

from art.keepsakes import *
from maple_garden import WALNUT, deer, gate, stone_lantern

keepsakes(WALNUT, [(stone_lantern, 70), (gate, 112), (deer, 74)])
