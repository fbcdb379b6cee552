"""The bus, a lamp, and an umbrella: one never knows."""

from art.keepsakes import *
from fry_street import bus, street_lamp, umbrella

keepsakes(STEEL, [(street_lamp, 122), (bus, 90), (like(umbrella, colour="#ffd04a"), 50)])
