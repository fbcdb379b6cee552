"""A toucan between the leaves of the rain forest."""

from art.keepsakes import *
from toucan_falls import BARK, toucan

leaf = like(split_leaf, palette=("#8cdc74", "#3ca058", "#207848"))
flower = like(hibiscus, palette=("#ffc0d0", "#f8607c", "#d03458", "#d03458"))
keepsakes(BARK, [(leaf, 92), (toucan, 100)], [(flower, 56), (leaf, 104), (flower, 70)])
