"""The golden stupa, and how one gets there."""

from art.keepsakes import *
from wok_junction import PINK_CAB, stupa, tuk_tuk

keepsakes(CANE, [(stupa, 124)], [(like(tuk_tuk, colour=PINK_CAB), 84)])
