"""Boards that wait for the wave, and the camper."""

from art.keepsakes import *
from burger_beach import TEAK, camper, surfboard

boards = [(like(surfboard, colour=colour, stripe=stripe), high) for colour, stripe, high in (("#f8705c", "#fff0c8", 122), ("#4cc0c8", "#fffaf0", 110))]
keepsakes(TEAK, [boards[0], (camper, 82), boards[1]])
