"""Tunes a restaurant's levels by having them played: how fast customers come, how long they wait, and the target. Goals,
rules and orders stay as the tables or the draft have them. Nothing is searched for: one play tells how much the kitchen
can do, and the target follows from what a few more come to."""
from collections import defaultdict
from dataclasses import dataclass, replace
from itertools import cycle, islice
from statistics import NormalDist, mean, pstdev

from draft import MOST_ORDERS, draft_prices, entering, grown, patience, seconds
from play import QUICK, SLOW, STEADY, Player, coins_of_a_win, games, total_price, up_to_the_key
from tables import Difficulty, LevelJsonObjectModel, Limit, OrderJsonObjectModel, Rule, TableFaults, Target, write_table
from variety import deal_anew, known_dishes, monotonous

PAID_FOR = 2 / 3  # of all upgrades, by the coins that a restaurant brings
WITHOUT_UPGRADES = 5  # a restaurant's first levels count on none
CROWD = 10  # customers who come all at once, to see how much a kitchen can do
LEAD_IN = 8  # seconds of a level in which nobody can be served: walking in, and the last one's walking out
TRIES, QUICK_TRIES = 6, 2  # to set a target
ATTEMPTS = 3  # at the pace of a sub-level
EASIER = 1.15  # from one attempt to the next, or harder by as much
BOOSTED_TRIES = 3
COMBOS = 1.07  # tuned levels are busier than rehearsed ones, and bring that many more coins


@dataclass
class Aim:
    """A cook of so many seconds a tap wins this share of its tries, even after slips that cost it `slack` of the
    target."""
    tap: float
    wins: float
    slack: float = 0


def aim_of(local, row):
    """For a restaurant's level `local`. Two restful levels follow on a hard one, and one more lies halfway."""
    if row.difficulty is Difficulty.HARD:
        return Aim(STEADY, 0.75) if local <= 10 else Aim(STEADY, 0.33 if local <= 30 else 0.25)
    if local <= 10:
        return Aim(SLOW, 0.95 if local <= 5 else 0.8, slack=0.08)
    if local % 10 in (1, 2, 6):
        return Aim(SLOW, 0.8, slack=0.02)
    return Aim(STEADY, 0.65 if local <= 20 else 0.55 if local <= 30 else 0.33)


@dataclass
class Attempt:
    row: LevelJsonObjectModel
    off: float  # how much more often than meant it is won; far below 0 when its target is paltry
    coins: int


class Tuner:
    def __init__(self, restaurant):
        self.restaurant, self.steps = restaurant, {}
        # Other than the report's, which shall tell how others fare; and other whenever tables are tuned again.
        self.luck = 20 + ATTEMPTS * (sum(row.targetValue for row in restaurant.rows.values()) % 25)
        self.ease = defaultdict(lambda: 1.0)  # of each sub-level and kind of goal: where the next one begins

    def tune(self, game, row):
        """Tunes a sub-level, and tells the coins for winning it."""
        local = self.restaurant.levels.index(row.GlobleLevel) + 1
        aim = aim_of(local, row)
        each = self.seconds_a_customer(game, row, aim.tap)
        kind = row.SubLevel, row.levelTarget, row.Mainconstraint, row.SpecialConstraint is Rule.DONTLOOSECUSTOMER
        attempts, ease, change = [], self.ease[kind], EASIER
        while len(attempts) < ATTEMPTS:
            attempt = self.attempt(game, paced(row, local, each, ease), aim, self.luck + len(attempts))
            attempts.append(attempt)
            if abs(attempt.off) <= 0.25:
                break
            if len(attempts) > 1 and attempt.off * attempts[-2].off < 0:
                change **= 0.5
            ease *= change if attempt.off < 0 else 1 / change
        self.ease[kind] = (self.ease[kind] * ease) ** 0.5
        best = min(attempts, key=lambda attempt: abs(attempt.off))
        boosted = self.reached_with_boosters(game, best.row) if aim.tap == STEADY else best.row.targetValue
        best.row.targetValue = max(1, min(best.row.targetValue, boosted))
        if (best.off < -0.3 or not boosted) and row.SpecialConstraint is not Rule.NONE:  # this kitchen can't keep it
            return self.tune(game, replace(row, SpecialConstraint=Rule.NONE))
        self.restaurant.rows[row.GlobleLevel, row.SubLevel] = best.row
        return best.coins

    def reached_with_boosters(self, game, row):
        """The most in a few tries, or enough."""
        most = 0
        for luck in range(self.luck, self.luck + BOOSTED_TRIES):
            outcome, = game.play(row, self.steps, STEADY, luck=luck, boosters=True)
            most = max(most, 0 if outcome["brokeRule"] else outcome["amount"])
            if most >= row.targetValue:
                break
        return most

    def rehearse(self, game, row):
        """The coins that a sub-level will bring once it is tuned, if it lies on the way to the key."""
        if row.SubLevel > up_to_the_key(self.restaurant, row.GlobleLevel):
            return 0
        local = self.restaurant.levels.index(row.GlobleLevel) + 1
        row = paced(row, local, self.seconds_a_customer(game, row, aim_of(local, row).tap), ease=1)
        return coins_of_a_win(game.play(replace(row, SpecialConstraint=Rule.NONE), self.steps, STEADY, toTheEnd=True))

    def seconds_a_customer(self, game, row, tap):
        crowd = replace(row, Mainconstraint=Limit.CUSTOMERS, constraintValue=CROWD, SpecialConstraint=Rule.NONE,
                        firstCustomerSpawnTime=0.5, nextCustomerTime=0.5, customerWaitTime=300)
        outcome, = game.play(crowd, self.steps, tap, luck=self.luck, toTheEnd=True)
        if outcome["lost"]:
            raise TableFaults([f"the cook can't make all that is ordered in level {row.GlobleLevel}-{row.SubLevel}"])
        return (outcome["seconds"] - LEAD_IN) / CROWD

    def attempt(self, game, row, aim, luck):
        """Sets the target that suits the aim, and that quick cooks reach."""
        tries = game.play(row, self.steps, aim.tap, TRIES, luck, toTheEnd=True)
        amounts = [outcome["amount"] for outcome in tries if not outcome["brokeRule"]]
        if not amounts:
            return Attempt(row, -1, 0)
        wins = min(aim.wins * TRIES / len(amounts), 0.97)  # among those who keep the rule
        target = mean(amounts) - spread(amounts) * NormalDist().inv_cdf(wins)
        quick = game.play(row, self.steps, QUICK, QUICK_TRIES, luck, toTheEnd=True)
        if any(outcome["brokeRule"] for outcome in quick):
            return Attempt(row, -0.9, 0)
        reached = [outcome["amount"] for outcome in quick]  # not always more: quick cooks make fewer combos
        target = min(target, mean(reached) - (1.5 if aim.wins > 0.5 else 0.7) * spread(amounts))
        if aim.wins > 0.5:
            target = min(target, *reached)
        target = min(round(target), max(amounts))
        off = sum(amount >= target for amount in amounts) / TRIES - aim.wins
        row.targetValue = max(1, round(target * (1 - aim.slack)))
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
    apart = max(each * ease * (1.1 if careful else 0.95), first + 1)
    customers = min(max(round((seconds(local) - LEAD_IN) / apart), 6), MOST_ORDERS)
    wait = max(patience(local), 3 * each) * ease * (1.3 if row.levelTarget is Target.LIKE else 1)
    return replace(row, firstCustomerSpawnTime=first, nextCustomerTime=round(apart - first, 1),
                   customerWaitTime=round(wait), targetValue=1,
                   constraintValue=seconds(local) if row.Mainconstraint is Limit.TIMER else customers)


def expected_coins(restaurant, each_sub_level):
    """What the restaurant brings, from a rehearsal in which a player's purse grows as it does in any restaurant."""
    income = [seconds(local) * (1 + 3 * grown(local)) * up_to_the_key(restaurant, level)
              for local, level in enumerate(restaurant.levels, 1)]
    worth = PAID_FOR * total_price(restaurant.items) / sum(income)
    player, tuner, earned = Player(restaurant), Tuner(restaurant), 0
    tuner.steps = player.steps
    for level, coins in zip(restaurant.levels, income):
        earned += sum(each_sub_level(level, tuner.rehearse))
        player.earn(coins * worth, level)
    return earned * COMBOS


def fit_prices(items, total, kept):
    """Prices up to `kept` stay, and the others keep their order."""
    prices = [price for item in items.values() for price in item.Price]
    fixed = sum(min(price, kept) for price in prices)
    factor = (total - fixed) / (sum(prices) - fixed)
    for item in items.values():
        item.Price = [min(price, kept) + round(max(price - kept, 0) * factor / 10) * 10 for price in item.Price]


def tune(restaurant, first=1):
    """From the restaurant's level `first` on, and writes the tables. With its first levels stay the cheapest prices."""
    for orders in restaurant.orders.values():
        orders[:] = islice(cycle(list(orders)), MOST_ORDERS)
    if first == 1:
        draft_prices(restaurant.items)
    prices = sorted(price for item in restaurant.items.values() for price in item.Price if price)
    with games(restaurant) as each_sub_level:
        if not restaurant.is_event:
            total = expected_coins(restaurant, each_sub_level) / PAID_FOR
            fit_prices(restaurant.items, total, kept=prices[min(first, len(prices)) // 2 - 1] if first > 1 else 0)
        player, tuner = Player(restaurant), Tuner(restaurant)
        owned = [dict(player.steps)] * 2  # a new upgrade makes life easier for a level, before the next counts on it
        for local, level in enumerate(restaurant.levels, 1):
            tuner.steps = owned[0 if local <= WITHOUT_UPGRADES else -2]
            coins = each_sub_level(level, tuner.tune if local >= first else tuner.rehearse)
            player.earn(sum(coins[:up_to_the_key(restaurant, level)]), level)
            owned.append(dict(player.steps))
    write_table(restaurant.folder / "items.csv", restaurant.items.values())
    write_table(restaurant.folder / "levels.csv", restaurant.rows.values())
    write_table(restaurant.folder / "orders.csv", order_rows(restaurant))


def vary(restaurant):
    """Deals the orders of monotonous first levels anew, and tunes these levels again."""
    found = monotonous(restaurant)
    for place in found:
        orders = restaurant.orders[place]
        deal_anew(orders, known_dishes(restaurant, *place))
        orders[:] = islice(cycle(list(orders)), MOST_ORDERS)
    tuner = Tuner(restaurant)
    tuner.steps = dict.fromkeys(restaurant.items, 0)
    with games(restaurant) as each_sub_level:
        for level in sorted({level for level, _ in found}):
            each_sub_level(level, lambda game, row: (row.GlobleLevel, row.SubLevel) in found and tuner.tune(game, row))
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
