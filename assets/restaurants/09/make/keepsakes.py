"""A lantern of stone and the deer that live around it."""

from art.keepsakes import *
from maple_garden import WALNUT, deer, stone_lantern

keepsakes(WALNUT, [(deer, 82), (stone_lantern, 112), (like(deer, flip=True), 70)])
