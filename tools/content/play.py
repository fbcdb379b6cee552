"""Has a restaurant's levels played in the real game, by the program brisolo-balance."""
import json
import os
import subprocess
from concurrent.futures import ThreadPoolExecutor
from contextlib import ExitStack, contextmanager
from pathlib import Path
from statistics import mean
from tempfile import TemporaryDirectory

from make import game_files, level_file, write_files
from package import sub_levels_of
from tables import SUB_LEVELS, TableFaults

PROGRAM = Path(__file__).resolve().parents[2] / os.environ.get("BUILD", "build") / "brisolo-balance"
NEW_PLAYERS_COINS = 800
QUICK, STEADY, SLOW = 0.7, 1.0, 1.3  # seconds a tap of three kinds of cooks


class Game:
    """One running game. It plays a sub-level as it is handed in, whatever the tables say by then."""

    def __init__(self, restaurant, stack):
        self._restaurant = restaurant
        self._folder = Path(stack.enter_context(TemporaryDirectory()))
        write_files(self._folder, game_files(restaurant))
        self._log = stack.enter_context(open(self._folder / "log", "w+"))
        self._process = stack.enter_context(subprocess.Popen(
            [PROGRAM, self._folder], stdin=subprocess.PIPE, stdout=subprocess.PIPE, stderr=self._log, text=True))

    def play(self, row, steps, tap, times=1, luck=0, **more):
        """A cook's tries with the kitchen's items at these upgrade steps. Each `luck` gives other tries."""
        place = row.GlobleLevel, row.SubLevel
        write_files(self._folder, {f"leveldata/restaurant{self._restaurant.number}.json":
                                   level_file({place: row}, self._restaurant.orders)})
        wanted = {"level": place[0], "subLevel": place[1], "secondsPerTap": tap, "upgrades": steps} | more
        first_seed = (place[0] * 10 + place[1]) * 10_000 + luck * 100
        return [self._play(wanted | {"seed": first_seed + turn}) for turn in range(times)]

    def _play(self, wanted):
        print(json.dumps(wanted), file=self._process.stdin, flush=True)
        outcome = json.loads(self._process.stdout.readline() or '{"trouble": "the game crashed"}')
        if outcome["trouble"]:
            self._log.seek(0)
            raise TableFaults([*self._log.read().splitlines()[-3:], f"{outcome['trouble']}: {json.dumps(wanted)}"])
        return outcome


@contextmanager
def games(restaurant):
    """Gives a function that calls work(game, row) for the three sub-levels of a level side by side. Each sub-level keeps
    to its own game, so that a run always comes to the same."""
    with ExitStack() as stack:
        subs = sub_levels_of(restaurant.number)
        three = [Game(restaurant, stack) for _ in subs]
        hands = stack.enter_context(ThreadPoolExecutor(len(three)))
        yield lambda level, work: list(hands.map(work, three, [restaurant.rows[level, sub] for sub in subs]))


def coins_of_a_win(tries):
    return round(mean([outcome["coins"] for outcome in tries if outcome["won"]] or
                      [outcome["coins"] for outcome in tries]))


def up_to_the_key(restaurant, level):
    """How many of a level's sub-levels must be won to go on."""
    return next(sub for sub in SUB_LEVELS if restaurant.rows[level, sub].Key)


def total_price(items):
    return sum(sum(item.Price) for item in items.values())


class Player:
    """Someone who plays every level until its key is won, goes on to the next, and spends all coins on upgrades: what the
    next levels may count on."""

    def __init__(self, restaurant):
        self.items, self.purse = restaurant.items, NEW_PLAYERS_COINS if restaurant.number == 1 else 0
        self.steps = dict.fromkeys(self.items, 0)
        self.earned = 0

    def earn(self, coins, level):
        self.purse += coins
        self.earned += coins
        while affordable := [(item.Price[step + 1], item.ID) for item in self.items.values()
                             if item.Unlockatlevel <= level and (step := self.steps[item.ID]) + 1 < len(item.Price)
                             and item.Price[step + 1] <= self.purse]:
            price, item = min(affordable)
            self.steps[item] += 1
            self.purse -= price
