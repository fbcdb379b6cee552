"""A dhow on its way home, and the palms that wait."""

from art.keepsakes import *
from pearl_bay_curry import dhow, palm

keepsakes(WOOD, [(palm, 112), (dhow, 116)], [(dhow, 112)])
