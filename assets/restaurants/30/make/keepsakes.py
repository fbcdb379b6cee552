"""The light that never goes out, and puffins."""

from art.keepsakes import *
from lighthouse_grill import lighthouse, puffin

red = like(sailboat, hull="#d8483c")
keepsakes(WOOD, [(puffin, 56), (lighthouse, 126), (puffin, 46)], [(red, 112), (puffin, 60)])
