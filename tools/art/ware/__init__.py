"""Kitchenware. Each piece is a function that paints on a sheet s."""

from .covers import *
from .stoves import *
from .tableware import *
from .stalls import *

__all__ = [name for name in dir() if name[0] != "_"]  # and no modules of this folder that are loaded later
