"""A bear in his wood, and the seaplane."""

from art.keepsakes import *
from pine_bay_wraps import CEDAR, bear, seaplane

pine = like(fir, needles=("#5cac74", "#2c7058"))
keepsakes(CEDAR, [(pine, 122), (bear, 74), (pine, 90)], [(seaplane, 76), (pine, 116)])
