"""The sleigh, a skater, and a tower of the palace."""

from art.keepsakes import *
from winter_palace import horse_and_sleigh, skater

snowy = like(fir, needles=("#7cc0c0", "#4c84a4"), snow="#ffffff")
keepsakes(STEEL, [(horse_and_sleigh, 84), (snowy, 116)], [(snowy, 120), (like(skater, coat="#e85c7c"), 74), (like(skater, coat="#4c9cd8"), 66)])
