"""The drawing library; README.md tells what it has. 'from art import *' gives all that a kitchen is drawn with."""

from .canvas import *
from .colours import *
from .files import *
from .foods import *
from .paths import *
from .shapes import *
from .ware import *
from .shading import *

__all__ = [name for name in dir() if name[0] != "_"]  # and no modules of this folder that are loaded later
