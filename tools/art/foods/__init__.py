"""Foods. Each is a function that paints on a sheet s, at a place and in a size."""

from .breads import *
from .savoury import *
from .sweets import *
from .vegetables import *
from .sides import *

__all__ = [name for name in dir() if name[0] != "_"]  # and no modules of this folder that are loaded later
