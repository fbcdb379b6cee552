"""A toucan between the leaves of the rain forest."""

from art.canvas import placed
from art.keepsakes import *
from toucan_falls import BARK, toucan

leaf = like(split_leaf, palette=("#8cdc74", "#3ca058", "#207848"))
flower = like(hibiscus, palette=("#ffc0d0", "#f8607c", "#d03458", "#d03458"))


@placed
def toucan_on_a_stump(s):
    s.fill(R(-20, 4, 42, 30, 5), s.side(*BARK))
    s.fill(E(1, 5, 21, 6), BARK[0])
    toucan(s)
    s.pen("M-3-4v8m-5 1h10M9-3v8m-5 1h10", "#5c6c84", 3.2)


keepsakes(BARK, [(leaf, 92), (toucan_on_a_stump, 112)], [(flower, 56), (leaf, 104), (flower, 70)])
