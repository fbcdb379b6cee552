"""What surrounds a kitchen. Pieces of the view have no outlines; counters and awnings do."""

from .awnings import *
from .buildings import *
from .counters import *
from .nature import *
