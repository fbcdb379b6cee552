"""Who comes to the water hole."""

from art.keepsakes import *
from elephant_oasis import THATCH, acacia, flamingo, giraffe

keepsakes(THATCH, [(giraffe, 124), (acacia, 100), (flamingo, 50)], [(flamingo, 92), (flamingo, 74)], [(acacia, 112), (giraffe, 104)])
