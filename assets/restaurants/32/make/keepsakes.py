"""Flowers from the stall next door, and pigeons."""

from art.keepsakes import *
from market_toasts import flower_pail, pigeon

gold, rose, violet = (like(flower_pail, colour=colour) for colour in ("#ffd23e", "#ff86b4", "#c79bf2"))
keepsakes(WOOD, [(rose, 92), (gold, 108), (pigeon, 40)], [(pigeon, 44), (violet, 100), (rose, 84)])
