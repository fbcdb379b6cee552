"""Has a restaurant's levels played in the real game, by the program brisolo-balance."""
import json
import os
import subprocess
from concurrent.futures import ThreadPoolExecutor
from contextlib import ExitStack, contextmanager
from functools import partial
from math import exp
from pathlib import Path
from queue import SimpleQueue
from random import Random
from statistics import NormalDist, mean
from tempfile import TemporaryDirectory

from make import game_files, level_file, write_files
from package import sub_levels_of
from tables import TableFaults

PROGRAM = Path(__file__).resolve().parents[2] / os.environ.get("BUILD", "build") / "brisolo-balance"
AT_ONCE = os.cpu_count() or 3  # restaurants that are played side by side, in a game each
NIMBLE, QUICK, STEADY, SLOW = 0.35, 0.8, 1.0, 1.2  # seconds a tap of several kinds of cooks
# Nobody is as quick in one try as in the next: people look up, slip, tire and warm to it. In one try of six a person is by
# this share slower than usual, in another one as much quicker.
MOODS = 0.3


class Game:
    """One running game. It plays a sub-level as it is handed in, whatever the tables say by then."""

    def __init__(self, restaurant, stack):
        self._restaurant = restaurant
        self._folder = Path(stack.enter_context(TemporaryDirectory()))
        write_files(self._folder, game_files(restaurant))
        self._log = stack.enter_context(open(self._folder / "log", "w+"))
        self._process = stack.enter_context(subprocess.Popen(
            [PROGRAM, self._folder], stdin=subprocess.PIPE, stdout=subprocess.PIPE, stderr=self._log, text=True))

    def play(self, row, steps, tap, times=1, moods=MOODS, **more):
        """A person's tries with the kitchen's items at these upgrade steps."""
        place = row.GlobleLevel, row.SubLevel
        write_files(self._folder, {f"leveldata/restaurant{self._restaurant.number}.json":
                                   level_file({place: row}, self._restaurant.orders)})
        wanted = {"level": place[0], "subLevel": place[1], "upgrades": steps} | more
        first_seed = (place[0] * 10 + place[1]) * 10_000 + round(tap * 1000)
        paces = [tap * exp(moods * mood) for mood in _moods(times, Random(first_seed))]
        return [self._play(wanted | {"seed": first_seed + turn, "secondsPerTap": pace}) for turn, pace in enumerate(paces)]

    def _play(self, wanted):
        print(json.dumps(wanted), file=self._process.stdin, flush=True)
        outcome = json.loads(self._process.stdout.readline() or '{"trouble": "the game crashed"}')
        if outcome["trouble"]:
            self._log.seek(0)
            raise TableFaults([*self._log.read().splitlines()[-3:], f"{outcome['trouble']}: {json.dumps(wanted)}"])
        return outcome


def _moods(times, chance):
    """Spread evenly, so that a few tries tell nearly as much as many."""
    return [NormalDist().inv_cdf((turn + chance.uniform(0.01, 0.99)) / times) for turn in range(times)]


@contextmanager
def games(restaurant, count=3):
    """Gives a function that calls work(game, row) for the sub-levels of a level side by side, in so many running games."""
    with ExitStack() as stack:
        resting = SimpleQueue()
        for _ in range(count):
            resting.put(Game(restaurant, stack))

        def in_a_game(work, row):
            game = resting.get()
            try:
                return work(game, row)
            finally:
                resting.put(game)

        hands = stack.enter_context(ThreadPoolExecutor(count))
        yield lambda level, work: list(hands.map(partial(in_a_game, work), [
            restaurant.rows[level, sub] for sub in sub_levels_of(restaurant.number)]))


def coins_of_a_win(tries):
    return round(mean([outcome["coins"] for outcome in tries if outcome["won"]] or
                      [outcome["coins"] for outcome in tries]))
