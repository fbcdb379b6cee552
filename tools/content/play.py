"""Has levels played in the real game, many at a time, by the program brisolo-balance."""
import json
import os
import subprocess
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path
from statistics import mean
from threading import local

PROGRAM = Path(__file__).resolve().parents[2] / os.environ.get("BUILD", "build") / "brisolo-balance"
NEW_PLAYERS_COINS = 800
QUICK, STEADY, SLOW = 0.45, 0.7, 1.2  # seconds a tap of three kinds of cooks


class Game:
    """As many games as the machine has cores, with the content of a folder. Each plays one level after the other."""

    def __init__(self, assets):
        self._assets, self._games, self._own = assets, [], local()
        self._players = ThreadPoolExecutor(os.cpu_count(), initializer=self._open)

    def __enter__(self):
        return self

    def __exit__(self, *_):
        self._players.shutdown(cancel_futures=True)
        for game in self._games:
            game.communicate()

    def _open(self):
        self._own.game = subprocess.Popen([PROGRAM], stdin=subprocess.PIPE, stdout=subprocess.PIPE,
                                          stderr=subprocess.DEVNULL, text=True)
        self._games.append(self._own.game)

    def _play(self, wanted):
        print(json.dumps(wanted), file=self._own.game.stdin, flush=True)
        outcome = json.loads(self._own.game.stdout.readline())
        if outcome["trouble"]:
            raise RuntimeError(f"{outcome['trouble']}: {wanted}")
        return outcome

    def play(self, goes):
        """All outcomes of each go at a level, in their order."""
        plays = [play for go in goes for play in go]
        outcomes = self._players.map(self._play, plays)
        return [[next(outcomes) for _ in go] for go in goes]


def go(place, steps, tap=STEADY, times=10, seed=0, **more):
    """A cook's tries at a sub-level with the kitchen's items at these upgrade steps. Luck differs from try to try, and is
    the same in every go with the same `seed`."""
    level, sub = place
    return [{"level": level, "subLevel": sub, "seed": seed + turn, "secondsPerTap": tap, "upgrades": steps} | more
            for turn in range(times)]


def coins_of_a_win(tries):
    return round(mean([outcome["coins"] for outcome in tries if outcome["won"]] or [0]))


class Player:
    """Someone who plays every level until its key is won, goes on to the next, and spends all coins on upgrades: what the
    next levels may count on."""

    def __init__(self, items, purse):
        self.items, self.purse = items, purse
        self.steps = dict.fromkeys(items, 0)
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
