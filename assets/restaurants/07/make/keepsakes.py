"""The lighthouse among its boats."""

from art.keepsakes import *
from windy_pier import DRIFTWOOD, lighthouse

blue, red = (like(sailboat, hull=hull, sails=sails) for hull, sails in (("#27467f", ("#ffd45a", "#fffaf0")), ("#d9443f", ("#fffdf5", "#f2756a"))))
keepsakes(DRIFTWOOD, [(blue, 74), (lighthouse, 126), (red, 56)])
