"""Makes a restaurant's levels fair by having them played: how long customers wait, and the goal. A new restaurant's levels
also get their pace. Orders stay as the tables or the draft have them.

Who is slower than the level is made for doesn't run into a wall: the patience lets a slow cook serve one customer after
the other, so that few go, and the goal allows for some who do."""
from dataclasses import replace
from itertools import cycle, islice
from statistics import mean

from draft import LAST_PATIENT_LEVEL, MOST_ORDERS, draft_prices, entering, grown, patience, seconds
from play import QUICK, SLOW, STEADY, coins_of_a_win, games
from players import Player, all_upgrades, plain_service, total_price, up_to_the_key
from tables import Difficulty, Limit, Rule, TableFaults, Target, OrderJsonObjectModel, write_table
from variety import deal_anew, known_dishes, monotonous

PAID_FOR = 2 / 3  # of all upgrades, by the coins that a restaurant brings
CROWD = 8  # customers who come all at once, to see how much a kitchen can do
LEAD_IN = 8  # seconds of a level in which nobody can be served: walking in, and the last one's walking out
COMBOS = 1.07  # real levels are busier than rehearsed ones, and bring that many more coins

IN_TURN = 2.3  # customers' taps can be done while one waits
FOR_A_LIKE = 1.6  # half of the patience must be left
HURRIED = 0.8  # in hard levels, unless nobody may go
MORE_PATIENCE, ATTEMPTS = 1.2, 5
TRIES = 3  # of whom a level is made for; half of them win
UPGRADED_TRIES = 2  # of a slow cook who owns every upgrade; all of them win. Twice as many where nobody may go: that takes luck
USUALLY = 0.94  # of what these bring, all others bring, too
GOALS = 0.82, 0.96  # of what all customers bring, at most, in a restaurant's first and last level: a few may go
LEAST = {Target.COINS: 0.6, Target.DISH: 0.6, Target.LIKE: 0.48}  # of the same; a lower goal is paltry
LEAST_IN_TIME = 0.4
WAITING = 1.0, 1.4  # customers at once, on average, while a quick cook plays the first and the last level; fewer are dull
SOONER = 0.85


def between(pair, local):
    """From a restaurant's first level to its last: fast at first, then ever more slowly."""
    return pair[0] + (pair[1] - pair[0]) * grown(local) ** 0.5


def made_for(restaurant, local, row):
    """The seconds a tap of whom a sub-level is made for: who wins about half of the tries. It gets a little harder from
    restaurant to restaurant, too, and levels marked hard stand out."""
    journey = min(restaurant.number, 44) / 44
    return between((1.85, 1.2), local) - 0.05 * journey - 0.17 * (row.difficulty is Difficulty.HARD)


class Tuner:
    def __init__(self, restaurant):
        self.restaurant, self.steps = restaurant, {}

    def pace_and_tune(self, game, row):
        self.tune(game, self.paced(game, row))

    def paced(self, game, row):
        """With customers who come about as fast as the kitchen serves them."""
        local = self.restaurant.levels.index(row.GlobleLevel) + 1
        each = self.seconds_a_customer(game, row, SLOW if local <= 10 else STEADY)
        careful = row.levelTarget is Target.LIKE or row.SpecialConstraint is Rule.DONTLOOSECUSTOMER
        first = entering(local)
        apart = max(each * (1.1 if careful else 0.95), first + 1)
        customers = min(max(round((seconds(local) - LEAD_IN) / apart), 6), MOST_ORDERS)
        return replace(row, firstCustomerSpawnTime=first, nextCustomerTime=round(apart - first, 1), targetValue=1,
                       customerWaitTime=round(max(patience(local), 3 * each)),
                       constraintValue=seconds(local) if row.Mainconstraint is Limit.TIMER else customers)

    def tune(self, game, row):
        """Patience and goal for whom the sub-level is made for."""
        local = self.restaurant.levels.index(row.GlobleLevel) + 1
        tap = made_for(self.restaurant, local, row)
        orders = self.restaurant.orders[row.GlobleLevel, row.SubLevel]
        wait = IN_TURN * tap * mean(sum(dish.hand_taps + 1 for dish in order) for order in orders)
        wait = max(wait * (FOR_A_LIKE if row.levelTarget is Target.LIKE else 1), patience(local))
        nobody_goes = row.SpecialConstraint is Rule.DONTLOOSECUSTOMER
        wait *= HURRIED if row.difficulty is Difficulty.HARD and not nobody_goes else 1
        row, most = replace(row, customerWaitTime=round(wait)), GOALS[-1]
        if row.GlobleLevel > LAST_PATIENT_LEVEL:  # before that beginners have all the time of the world
            row, most = self.lively(game, row, between(WAITING, local)), between(GOALS, local)
        all_served = plain_service(self.restaurant, row, self.steps)
        least = all_served * (LEAST_IN_TIME if row.Mainconstraint is Limit.TIMER else LEAST[row.levelTarget])
        for attempt in range(ATTEMPTS):
            row.customerWaitTime = round(wait * MORE_PATIENCE ** attempt)
            if (reached := self.reached(game, row, tap)) >= least:
                break
        else:
            reached = int(least)
            if not nobody_goes:  # otherwise patience isn't what is missing
                row.customerWaitTime = round(wait)
        row.targetValue = max(1, min(reached, int(most * all_served)))
        self.restaurant.rows[row.GlobleLevel, row.SubLevel] = row

    def lively(self, game, row, waiting):
        """Customers come sooner where a quick cook would stand about."""
        while game.play(row, self.steps, QUICK, moods=0, toTheEnd=True)[0]["waiting"] < waiting:
            apart = (row.firstCustomerSpawnTime + row.nextCustomerTime) * SOONER
            if apart < row.firstCustomerSpawnTime + 1:
                break
            row = replace(row, nextCustomerTime=round(apart - row.firstCustomerSpawnTime, 1))
            if row.Mainconstraint is Limit.CUSTOMERS:  # the level stays as long
                row.constraintValue = min(round(row.constraintValue / SOONER), MOST_ORDERS)
        return row

    def reached(self, game, row, tap):
        """What half of the tries make of the goal, and a slow cook who owns every upgrade always; nothing where the rule is
        broken."""
        def amounts(steps, tap, times):
            return sorted(0 if outcome["brokeRule"] else outcome["amount"]
                          for outcome in game.play(row, steps, tap, times, moods=0, toTheEnd=True))

        half = amounts(self.steps, tap, TRIES)[TRIES // 2]
        if self.restaurant.is_event:  # upgrades come with its levels
            return half
        times = UPGRADED_TRIES * (2 if row.SpecialConstraint is Rule.DONTLOOSECUSTOMER else 1)
        return min(half, int(USUALLY * min(amounts(all_upgrades(self.restaurant), SLOW, times))))

    def rehearse(self, game, row):
        """The coins that a sub-level will bring once it is tuned, if it lies on the way to the key."""
        if row.SubLevel > up_to_the_key(self.restaurant, row.GlobleLevel):
            return 0
        row = replace(self.paced(game, row), SpecialConstraint=Rule.NONE)
        return coins_of_a_win(game.play(row, self.steps, STEADY, toTheEnd=True))

    def seconds_a_customer(self, game, row, tap):
        crowd = replace(row, Mainconstraint=Limit.CUSTOMERS, constraintValue=CROWD, SpecialConstraint=Rule.NONE,
                        firstCustomerSpawnTime=0.5, nextCustomerTime=0.5, customerWaitTime=300)
        outcome, = game.play(crowd, self.steps, tap, moods=0, toTheEnd=True)
        if outcome["lost"]:
            raise TableFaults([f"the cook can't make all that is ordered in level {row.GlobleLevel}-{row.SubLevel}"])
        return (outcome["seconds"] - LEAD_IN) / CROWD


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


def make_levels_fair(restaurant, count=3, first=1, how=Tuner.tune):
    """From the restaurant's level `first` on, in so many running games, and writes the table."""
    player, tuner = Player(restaurant), Tuner(restaurant)
    with games(restaurant, count) as each_sub_level:
        for level in restaurant.levels:
            tuner.steps = player.counted_on(level)
            if level >= restaurant.levels[first - 1]:
                each_sub_level(level, lambda game, row: how(tuner, game, row))
            player.just_win(level)
    write_table(restaurant.folder / "levels.csv", restaurant.rows.values())


def tune(restaurant, first=1):
    """Paces the levels anew, too, and fits the prices to what they bring. With the first levels stay the cheapest prices."""
    for orders in restaurant.orders.values():
        orders[:] = islice(cycle(list(orders)), MOST_ORDERS)
    if first == 1:
        draft_prices(restaurant.items)
    prices = sorted(price for item in restaurant.items.values() for price in item.Price if price)
    if not restaurant.is_event:
        with games(restaurant) as each_sub_level:
            total = expected_coins(restaurant, each_sub_level) / PAID_FOR
        fit_prices(restaurant.items, total, kept=prices[min(first, len(prices)) // 2 - 1] if first > 1 else 0)
    make_levels_fair(restaurant, first=first, how=Tuner.pace_and_tune)
    write_table(restaurant.folder / "items.csv", restaurant.items.values())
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
            each_sub_level(level, lambda game, row: (row.GlobleLevel, row.SubLevel) in found and
                           tuner.pace_and_tune(game, row))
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
