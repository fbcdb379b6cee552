"""Finds out by playing how busy a new level can be and what it may ask for. The levels stand in a copy of the game of
their own meanwhile, so nothing that is finished changes."""
from contextlib import contextmanager
from pathlib import Path
from statistics import mean
from tempfile import TemporaryDirectory

from make import game_files, level_file, make
from play import QUICK, STEADY, Game, coins_of_a_win, go
from tables import Limit, Rule, Target

WAITS = [half / 2 for half in range(4, 17)]  # seconds between customers, from which the shortest fitting one is taken
PLEASED = 0.4  # share of the customers whom a cook who just keeps up serves while they are in a good mood
PLEASED_FOR_LIKES = 0.65
LOST = 0.05  # share who may leave unserved
TRIES = 16  # to set a target
OTHER_LUCK = 1000  # than the balance report's, which shall tell how others fare


@contextmanager
def trial(assets, write):
    """The game with the tables that `write` adds to its folder."""
    with TemporaryDirectory() as folder:
        copy = Path(folder)
        made = {path.split("/")[0] for path in game_files(assets)}
        for entry in assets.iterdir():
            if entry.name not in made | {"tables"}:
                (copy / entry.name).symlink_to(entry)
        (copy / "tables").mkdir()
        for entry in (assets / "tables").iterdir():
            (copy / "tables" / entry.name).symlink_to(entry)
        write(copy)
        make(copy)
        with Game(copy) as game:
            yield copy, game


def keeps_up(row, tries):
    pleased = PLEASED_FOR_LIKES if row.levelTarget is Target.LIKE else PLEASED
    return mean(outcome["lost"] for outcome in tries) <= LOST and mean(outcome["happy"] for outcome in tries) >= pleased


def set_wait(row, wait, seconds):
    """With as many customers as come in so many seconds."""
    row.nextCustomerTime = wait
    if row.Mainconstraint is Limit.CUSTOMERS:
        row.constraintValue = round(seconds / (row.firstCustomerSpawnTime + wait))


def reached(tries, failing):
    """What all but the `failing` part of the tries came to."""
    amounts = sorted(0 if outcome["brokeRule"] else outcome["amount"] for outcome in tries)
    return amounts[int(failing * len(amounts))]


class Tuner:
    """Tunes the sub-levels of one level after the other, for a player who comes that far with these `steps` of the
    kitchen's items."""

    def __init__(self, game, file, orders):
        self.game, self.file, self.orders, self.steps = game, file, orders, {}

    def play(self, rows, **more):
        self.file.write_text(level_file(rows, self.orders))
        return self.game.play([go(place, self.steps, seed=OTHER_LUCK, **more) for place in rows])

    def set_pace(self, rows, tap, seconds):
        """Customers come as fast as a cook with `tap` seconds a tap can serve them, for about so many seconds."""
        fitting = {place: range(len(WAITS)) for place in rows}
        while any(len(waits) > 1 for waits in fitting.values()):
            for place, waits in fitting.items():
                set_wait(rows[place], WAITS[waits[(len(waits) - 1) // 2]], seconds)
            for (place, waits), tries in zip(fitting.items(), self.play(rows, tap=tap, toTheEnd=True, times=5)):
                middle = (len(waits) + 1) // 2
                fitting[place] = waits[:middle] if keeps_up(rows[place], tries) else waits[middle:] or waits
        for place, (wait,) in fitting.items():
            set_wait(rows[place], WAITS[wait], seconds)
        for row, tries in zip(rows.values(), self.play(rows, toTheEnd=True, times=4)):
            lasted = [outcome["seconds"] for outcome in tries if not outcome["brokeRule"]]
            if lasted and row.Mainconstraint is Limit.CUSTOMERS:  # the last one in is still to be served
                row.constraintValue = round(row.constraintValue * seconds / mean(lasted))

    def set_targets(self, rows, share, failing=0.0, tap=STEADY):
        """A target is a share of what all cooks with `tap` seconds a tap but the `failing` part of them reach, and quick
        ones reach it for certain. A rule that too many of them break gives way."""
        def cooks():
            return zip(rows.values(), *(self.play(rows, tap=speed, toTheEnd=True, times=TRIES)
                                        for speed in (tap, QUICK)))

        played = list(cooks())
        broken = [row for row, *tries in played if any(mean(o["brokeRule"] for o in some) > 0.05 for some in tries)]
        for row in broken:
            row.SpecialConstraint = Rule.NONE
        for row, these, quick in cooks() if broken else played:
            row.targetValue = int(min(share * reached(these, failing), 0.98 * reached(quick, 0)))

    def coins(self, rows):
        """For winning all of them."""
        return sum(map(coins_of_a_win, self.play(rows, times=5)))
