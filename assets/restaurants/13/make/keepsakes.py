"""A rooster among cactuses."""

from art.keepsakes import *
from sunrise_omelets import ADOBE, butte, rooster, saguaro

rock = like(butte, rock=("#f4b494", "#d88070"))
keepsakes(ADOBE, [(saguaro, 116), (rooster, 88), (saguaro, 62)], [(rock, 76), (saguaro, 108)])
