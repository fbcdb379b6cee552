"""The brick warehouses that the flour comes from, by lamplight."""

from art.keepsakes import *
from harbour_pies import gas_lamp, warehouse

keepsakes(WOOD, [(like(warehouse, brick="#d98468"), 116), (gas_lamp, 104), (like(warehouse, brick="#c8a07c"), 94)])
