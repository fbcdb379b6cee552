"""The golden stupa, and how one gets there."""

from art.keepsakes import *
from wok_junction import PINK_CAB, SKY_BLUE, TAXI, stupa, tuk_tuk

taxi, pink, blue = (like(tuk_tuk, colour=colour) for colour in (TAXI, PINK_CAB, SKY_BLUE))
keepsakes(CANE, [(stupa, 124), (taxi, 62)], [(pink, 84)], [(blue, 84)], [(taxi, 84)])
