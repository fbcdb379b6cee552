"""The dragon boat, a pagoda, and lotus."""

from art.keepsakes import *
from lotus_river import JADE, dragon_boat, lotus

tower = like(pagoda, wall="#f8d8a8", roof="#3c8c80")
keepsakes(JADE, [(lotus, 40), (tower, 124), (lotus, 50)], [(dragon_boat, 84)])
