"""The windmill, and a balloon that has come down beside it."""

from art.keepsakes import *
from blueberry_hill import balloon, windmill

keepsakes(WOOD, [(windmill, 124), (like(balloon, one="#f2706c", two="#fff4dc"), 104)])
