"""A junk under red sails, crystals from the cave, and a scallop."""

from art.keepsakes import *
from crab_cove import BAMBOO, crystal, junk, scallop

clam = like(scallop, w=0)
keepsakes(BAMBOO, [(crystal, 56), (junk, 122), (clam, 40)], [(clam, 50), (crystal, 100), (crystal, 66)])
