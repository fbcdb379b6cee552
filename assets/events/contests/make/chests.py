"""The chests that a team's stars open, closed and open."""
from art.team_contests import *

for kind in range(len(CHESTS)):
    for opened in (False, True):
        a = Art(64)
        chest(a, kind, opened)
        a.save(f"chest{kind}{'_open' if opened else ''}")
