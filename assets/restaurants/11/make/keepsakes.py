"""The tall ship that carried the flour."""

from art.keepsakes import *
from harbour_pies import gas_lamp, tall_ship

keepsakes(WOOD, [(tall_ship, 122), (gas_lamp, 96)])
