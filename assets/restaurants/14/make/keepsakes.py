"""The last tram under the lanterns."""

from art.keepsakes import *
from noodle_lane import tram

lantern = like(paper_lantern, palette=("#ffb0c8", "#f0487c", "#a82460"))
keepsakes(STEEL, [(lantern, 66), (tram, 116), (lantern, 50)])
