"""Foods. Each is a function that paints on a sheet s, at a place and in a size."""

from .breads import *
from .savoury import *
from .sweets import *
from .vegetables import *
from .sides import *
