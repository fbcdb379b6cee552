"""Kitchenware. Each piece is a function that paints on a sheet s."""

from .covers import *
from .stoves import *
from .tableware import *
from .stalls import *
