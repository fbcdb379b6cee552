"""Winter, cut out of wood: a cabin, a fir and who lives there."""

from art.keepsakes import *
from snow_lodge import cabin, snowman

snowy = like(fir, needles=("#5c9c8c", "#34686c"), snow="#ffffff")
keepsakes(WOOD, [(snowy, 122), (cabin, 92), (snowman, 70)])
