"""The hut, a fir and the best cow of the alp."""

from art.keepsakes import *
from alpine_hut import chalet, cow

spruce = like(fir, needles=("#6cb47c", "#2c7864"))
keepsakes(WOOD, [(spruce, 118), (chalet, 88), (cow, 54)])
