"""Tunes a restaurant's levels by having them played: how fast customers come, how long they wait, and the target. Goals,
rules and orders stay as the tables or the draft have them. Nothing is searched for: one play tells how much the kitchen
can do, and the target follows from what a few more come to."""
from collections import defaultdict
from dataclasses import dataclass, replace
from itertools import cycle, islice
from statistics import NormalDist, mean, pstdev

from draft import MOST_ORDERS, entering, grown, patience, seconds
from play import QUICK, SLOW, STEADY, Player, coins_of_a_win, games, total_price, up_to_the_key
from tables import (Difficulty, LevelJsonObjectModel, Limit, OrderJsonObjectModel, Rule, Target, write_table)

PAID_FOR = 2 / 3  # of all upgrades, by the coins that a restaurant brings
WITHOUT_UPGRADES = 5  # a restaurant's first levels count on none
CROWD = 10  # customers who come all at once, to see how much a kitchen can do
LEAD_IN = 8  # seconds of a level in which nobody can be served: walking in, and the last one's walking out
TRIES, QUICK_TRIES = 6, 2  # to set a target
ATTEMPTS = 3  # at the pace of a sub-level
EASIER = 1.15  # from one attempt to the next, or harder by as much
OWN_LUCK = 10  # other than the report's, which shall tell how others fare


@dataclass
class Aim:
    """A cook of so many seconds a tap wins this share of its tries."""
    tap: float
    wins: float


def aim_of(local, row):
    """For a restaurant's level `local`. Two restful levels follow on a hard one, and one more lies halfway."""
    if row.difficulty is Difficulty.HARD:
        return Aim(STEADY, 0.65 if local <= 10 else 0.4 if local <= 30 else 0.25)
    if local <= 10:
        return Aim(SLOW, 0.97 if local <= 5 else 0.85)
    if local % 10 in (1, 2, 6):
        return Aim(SLOW, 0.8 if local <= 30 else 0.7)
    return Aim(STEADY, 0.72 if local <= 20 else 0.6 if local <= 30 else 0.42)


@dataclass
class Attempt:
    row: LevelJsonObjectModel
    off: float  # how much more often than meant it is won; far below 0 when its target is paltry
    coins: int


class Tuner:
    def __init__(self, restaurant):
        self.restaurant, self.steps = restaurant, {}
        self.ease = defaultdict(lambda: 1.0)  # of each sub-level and kind of goal: where the next one begins

    def tune(self, game, row):
        """Tunes a sub-level, and tells the coins for winning it."""
        local = self.restaurant.levels.index(row.GlobleLevel) + 1
        aim = aim_of(local, row)
        each = self.seconds_a_customer(game, row, aim.tap)
        kind = row.SubLevel, row.levelTarget, row.Mainconstraint, row.SpecialConstraint is Rule.DONTLOOSECUSTOMER
        attempts, ease, change = [], self.ease[kind], EASIER
        while len(attempts) < ATTEMPTS:
            attempt = self.attempt(game, paced(row, local, each, ease), aim, OWN_LUCK + len(attempts))
            attempts.append(attempt)
            if abs(attempt.off) <= 0.3:
                break
            if len(attempts) > 1 and attempt.off * attempts[-2].off < 0:
                change **= 0.5
            ease *= change if attempt.off < 0 else 1 / change
        self.ease[kind] = (self.ease[kind] * ease) ** 0.5
        best = min(attempts, key=lambda attempt: abs(attempt.off))
        if best.off < -0.3 and row.SpecialConstraint is not Rule.NONE:  # this kitchen can't keep the rule
            return self.tune(game, replace(row, SpecialConstraint=Rule.NONE))
        self.restaurant.rows[row.GlobleLevel, row.SubLevel] = best.row
        return best.coins

    def seconds_a_customer(self, game, row, tap):
        crowd = replace(row, Mainconstraint=Limit.CUSTOMERS, constraintValue=CROWD, SpecialConstraint=Rule.NONE,
                        firstCustomerSpawnTime=0.5, nextCustomerTime=0.5, customerWaitTime=300)
        outcome, = game.play(crowd, self.steps, tap, luck=OWN_LUCK, toTheEnd=True)
        if outcome["lost"]:
            raise RuntimeError(f"the cook can't make all that is ordered in level {row.GlobleLevel}-{row.SubLevel}")
        return (outcome["seconds"] - LEAD_IN) / CROWD

    def attempt(self, game, row, aim, luck):
        """Sets the target that suits the aim, and that quick cooks reach."""
        tries = game.play(row, self.steps, aim.tap, TRIES, luck, toTheEnd=True)
        amounts = [outcome["amount"] for outcome in tries if not outcome["brokeRule"]]
        if not amounts:
            return Attempt(row, -1, 0)
        wins = min(aim.wins * TRIES / len(amounts), 0.97)  # among those who keep the rule
        target = mean(amounts) - spread(amounts) * NormalDist().inv_cdf(wins)
        if aim.tap != SLOW or row.levelTarget is Target.COINS:  # quick cooks make fewer combos
            quick = game.play(row, self.steps, QUICK, QUICK_TRIES, luck, toTheEnd=True)
            kept = [outcome["amount"] for outcome in quick if not outcome["brokeRule"]]
            if not kept:
                return Attempt(row, -1, 0)
            target = min(target, mean(kept) - 1.5 * spread(amounts), min(kept))
        row.targetValue = max(1, min(round(target), max(amounts)))
        off = sum(amount >= row.targetValue for amount in amounts) / TRIES - aim.wins
        if row.levelTarget is Target.LIKE and row.targetValue < max(3, mean(outcome["served"] for outcome in tries) / 3):
            off = min(off, 0) - 0.4
        won = [outcome | {"won": not outcome["brokeRule"] and outcome["amount"] >= row.targetValue} for outcome in tries]
        return Attempt(row, off, coins_of_a_win(won))


def spread(amounts):
    """How far other tries will stray from the mean of these few."""
    return pstdev(amounts) * ((len(amounts) + 1) / max(len(amounts) - 1, 1)) ** 0.5


def paced(row, local, each, ease):
    """With customers who come about as fast as the kitchen serves them, `each` seconds apart, and wait for three."""
    careful = row.levelTarget is Target.LIKE or row.SpecialConstraint is Rule.DONTLOOSECUSTOMER
    first = entering(local)
    apart = max(each * ease * (1.15 if careful else 1), first + 1)
    customers = min(max(round((seconds(local) - LEAD_IN) / apart), 6), MOST_ORDERS)
    wait = max(patience(local), 2.8 * each) * ease * (1.3 if row.levelTarget is Target.LIKE else 1)
    return replace(row, firstCustomerSpawnTime=first, nextCustomerTime=round(apart - first, 1),
                   customerWaitTime=round(wait), targetValue=1,
                   constraintValue=seconds(local) if row.Mainconstraint is Limit.TIMER else customers)


def upgrades_by_level(restaurant):
    """What a player owns at each level once the prices fit, from how earnings grow in any restaurant. A level counts only
    on what could be bought before the one before it: a new upgrade makes life easier for a while."""
    income = [seconds(local) * (1 + 2 * grown(local)) * up_to_the_key(restaurant, level)
              for local, level in enumerate(restaurant.levels, 1)]
    worth = PAID_FOR * total_price(restaurant.items) / sum(income)
    player = Player(restaurant)
    owned = [dict(player.steps)] * 2
    for level, coins in zip(restaurant.levels, income):
        player.earn(coins * worth, level)
        owned.append(dict(player.steps))
    return [owned[0]] * WITHOUT_UPGRADES + owned[WITHOUT_UPGRADES:]


def fit_prices(restaurant, earned):
    """Where prices were set before, the cheapest stay: players meet them first, and lessons show them."""
    prices = sorted(price for item in restaurant.items.values() for price in item.Price if price)
    kept = [] if restaurant.is_draft else prices[:len(prices) // 4]
    factor = (earned / PAID_FOR - sum(kept)) / (sum(prices) - sum(kept))
    for item in restaurant.items.values():
        item.Price = [price if price in kept else round(price * factor / 10) * 10 for price in item.Price]


def tune(restaurant, first=1):
    """From the restaurant's level `first` on, and writes the tables."""
    for orders in restaurant.orders.values():
        orders[:] = islice(cycle(list(orders)), MOST_ORDERS)
    tuner, earned = Tuner(restaurant), 0
    with games(restaurant) as each_sub_level:
        for level, tuner.steps in zip(restaurant.levels, upgrades_by_level(restaurant)):
            if level in restaurant.levels[first - 1:]:
                coins = each_sub_level(level, tuner.tune)
            else:
                coins = each_sub_level(level, lambda game, row: coins_of_a_win(game.play(row, tuner.steps, STEADY)))
            earned += sum(coins[:up_to_the_key(restaurant, level)])
    fit_prices(restaurant, earned)
    write_table(restaurant.folder / "items.csv", restaurant.items.values())
    write_table(restaurant.folder / "levels.csv", restaurant.rows.values())
    write_table(restaurant.folder / "orders.csv", order_rows(restaurant))


def order_rows(restaurant):
    """Of as many customers as can come."""
    for (level, sub), row in restaurant.rows.items():
        count = row.constraintValue
        if row.Mainconstraint is Limit.TIMER:
            count = int(count / (row.firstCustomerSpawnTime + row.nextCustomerTime)) + 10  # also in extra time
        for dishes in restaurant.orders[level, sub][:count]:
            names = {f"Order_{place}": dish.name for place, dish in enumerate(dishes, 1)}
            yield OrderJsonObjectModel(MAIN=level, SUB=sub, **names)
