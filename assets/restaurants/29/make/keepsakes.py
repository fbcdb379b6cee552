"""Houses by the river, and a swan."""

from art.keepsakes import *
from riverside_cafe import swan, town_house

houses = [(like(town_house, wall=wall, floors=floors), high) for wall, floors, high in (("#fbd0d4", 3, 122), ("#fff0c0", 2, 92))]
keepsakes(CHINA, [*houses, (swan, 50)])
