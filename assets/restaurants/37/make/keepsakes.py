"""A hut on stilts, and herons."""

from art.keepsakes import *
from oyster_wharf import fishing_hut, heron

hut = like(fishing_hut, colour="#6cbcbc")
keepsakes(WOOD, [(hut, 118), (heron, 70)], [(heron, 84), (heron, 70)])
