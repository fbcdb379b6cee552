"""The artists of the ring."""

from art.keepsakes import *
from big_top import GILT, elephant, sea_lion

keepsakes(GILT, [(elephant, 124), (sea_lion, 92)])
