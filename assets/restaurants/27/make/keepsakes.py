"""A camel under date palms."""

from art.keepsakes import *
from spice_caravan import MADDER, camel, date_palm

keepsakes(MADDER, [(date_palm, 124), (like(camel, load="#e8584c"), 84), (like(camel, load="#3c9cac"), 66)])
