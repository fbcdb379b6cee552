"""Kites for the spring, and a brass elephant's howdah."""

from art.keepsakes import *


@placed
def kite(s, one, two):
    s.pen("M0-30q-20 14 2 22t-4 14", "#fff4e0", 2)
    s.fill("M0-110L36-72L0-30L-36-72z", one)
    s.fill("M0-110V-30L-36-72z", two)
    s.pen("M0-110V-30M-36-72Q0-92 36-72", "#fff4e0", 2.4)


@placed
def reel(s):
    s.fill(R(-7, -66, 14, 66, 4), s.side(*WOOD))
    s.fill(R(-26, -50, 52, 34, 8), s.side("#f88ca8", "#d0487c"))
    s.pen("M-24-42h48M-24-34h48M-24-26h48", "#ffd0dc", 2)


@placed
def arcade(s):
    """The court's windows, carved in red stone."""
    s.fill(R(-74, -76, 148, 76, 3) | R(-80, -84, 160, 10, 3), s.side("#f0a888", "#c87464"))
    s.fill(many([E(x, -84, 17, 18) for x in (-50, 0, 50)]), "#f8c0a0")
    s.pen("M-50-102v-8M0-102v-10M50-102v-8", "#e0b050", 3)
    s.fill(many([R(x - 14, -52, 28, 52, 2) | E(x, -50, 14, 16) for x in (-50, 0, 50)]), "#8c4c5c")


one, two = like(kite, one="#ffb83c", two="#f2606c"), like(kite, one="#5cc0d8", two="#8464c8")
keepsakes(CLAY, [(one, 112), (reel, 66), (two, 96)], [(arcade, 104)])
