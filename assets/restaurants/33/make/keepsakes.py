"""Cars from the golden years."""

from art.keepsakes import *
from starlight_drive_in import parked_car


@placed
def star_sign(s):
    s.fill(R(-4, -70, 8, 70, 3), "#8c84b8")
    s.fill(star(0, -88, 36, 16, 5), "#ffd45a")
    s.fill(star(0, -88, 22, 10, 5), "#ff8ab0")


mint, rose = (like(parked_car, colour=colour) for colour in ("#62dcbc", "#ff8ab0"))
keepsakes(STEEL, [(mint, 72), (star_sign, 120)], [(star_sign, 108), (rose, 78)])
