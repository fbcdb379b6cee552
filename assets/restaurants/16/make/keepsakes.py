"""The tower, and an airship's rival."""

from art.keepsakes import *
from waffle_tower import needle, spire

glass = ("#a8dcf4", "#6ca4dc", "#4c7cc0")
keepsakes(STEEL, [(like(spire, glass=glass), 84), (needle, 126), (like(spire, glass=glass), 66)])
