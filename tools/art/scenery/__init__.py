"""What surrounds a kitchen. Pieces of the view have no outlines; counters and awnings do."""

from .awnings import *
from .buildings import *
from .counters import *
from .nature import *

__all__ = [name for name in dir() if name[0] != "_"]  # and no modules of this folder that are loaded later
