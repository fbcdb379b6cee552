"""Makes a restaurant's levels fair by having them played: how fast customers come, how many, how long they wait, and the
goal. Orders stay as the tables or the draft have them, but for those that nearly all want the same.

A sub-level is made for a cook of a certain speed. More customers come than this cook can serve, and the goal is what he
makes of them in every try: who is quicker wins, and always has somebody to serve. The levels marked hard, and a restaurant's
last ten, ask for what most tries bring."""
from dataclasses import replace
from itertools import cycle, islice
from math import ceil
from statistics import median, quantiles

from draft import LAST_PATIENT_LEVEL, MOST_ORDERS, draft_prices, grown, patience, seconds
from play import QUICK, SLOW, STEADY, coins_of_a_win, games
from players import LEAST, Player, customers_of, plain_service, total_price, up_to_the_key
from tables import Difficulty, Limit, Rule, TableFaults, Target, OrderJsonObjectModel, write_table
from variety import deal_anew, menus

PAID_FOR = 2 / 3  # of all upgrades, by the coins that a restaurant brings
LEAD_IN = 8  # seconds of a level in which nobody can be served: walking in, and the last one's walking out
COMBOS = 1.07  # real levels are busier than rehearsed ones, and bring that many more coins

FEWEST = 6  # customers of a level
CROWD = 12  # customers who come all at once, to see how long a cook takes for each
# Of the time that a quick cook takes for a customer:
APART = {Target.COINS: 0.7, Target.DISH: 0.9, Target.LIKE: 1.1}  # tips help with coins, and likes take care
PATIENCE = {Target.COINS: 3.8, Target.DISH: 3.8, Target.LIKE: 6}  # for a like half of it must be left

TRIES, QUICK_TRIES = 5, 3  # of whom a sub-level is made for, and of a quick cook, who isn't quicker where stoves are few
HARD_TRIES = 8  # of slow hands and of quick ones
CALMER = 1.12  # times further apart customers come, and longer they wait, until goal and rule are within reach
LONGEST = 100  # seconds that anybody waits


def made_for(restaurant, local):
    """The seconds a tap of the slowest who nearly always win: of slow hands on an ordinary day. It gets a little harder from
    level to level and from restaurant to restaurant."""
    return 1.28 - 0.1 * local / 40 - 0.03 * min(restaurant.number, 44) / 44


def is_hard(restaurant, row):
    return row.difficulty is Difficulty.HARD or row.GlobleLevel in restaurant.levels[-10:]


def calmer(row):
    """Fewer customers in the same time, and more patient ones."""
    apart = (row.firstCustomerSpawnTime + row.nextCustomerTime) * CALMER
    limit = row.constraintValue
    if row.Mainconstraint is Limit.CUSTOMERS:
        limit = max(round(limit / CALMER), FEWEST)
    return replace(row, nextCustomerTime=round(apart - row.firstCustomerSpawnTime, 1), constraintValue=limit,
                   customerWaitTime=round(row.customerWaitTime * CALMER))


class Tuner:
    def __init__(self, restaurant):
        self.restaurant, self.steps = restaurant, {}

    def tune(self, game, row):
        tap = made_for(self.restaurant, self.restaurant.levels.index(row.GlobleLevel) + 1)
        if row.GlobleLevel > LAST_PATIENT_LEVEL:  # before that beginners have all the time of the world
            row = self.paced(game, row)
        while not (goal := self.goal(game, row, tap)):
            if row.customerWaitTime > LONGEST:
                raise TableFaults([f"level {row.GlobleLevel}-{row.SubLevel}: the cook can't keep the rule, or brings too little"])
            row = calmer(row)
        if is_hard(self.restaurant, row):
            goal = max(goal, self.hard_goal(game, row))
        self.restaurant.rows[row.GlobleLevel, row.SubLevel] = replace(row, targetValue=goal)

    def paced(self, game, row):
        """With customers who come sooner than most cooks serve them."""
        local = self.restaurant.levels.index(row.GlobleLevel) + 1
        each = self.seconds_a_customer(game, row)
        apart = max(each * APART[row.levelTarget], row.firstCustomerSpawnTime + 1)
        customers = min(max(round((seconds(local) - LEAD_IN) / each), FEWEST), MOST_ORDERS)
        return replace(row, nextCustomerTime=round(apart - row.firstCustomerSpawnTime, 1),
                       customerWaitTime=round(max(each * PATIENCE[row.levelTarget], patience(local))),
                       constraintValue=seconds(local) if row.Mainconstraint is Limit.TIMER else customers)

    def goal(self, game, row, tap):
        """What every try brings, less one customer; none where that is too little, or a try breaks the rule."""
        tries = [outcome for pace, times in ((tap, TRIES), (QUICK, QUICK_TRIES))
                 for outcome in game.play(row, self.steps, pace, times, moods=0, toTheEnd=True)]
        all_bring = plain_service(self.restaurant, row, self.steps)
        goal = int(min(all_bring, *(outcome["amount"] for outcome in tries)) - all_bring / customers_of(row))
        return goal if goal >= LEAST * all_bring and not any(outcome["brokeRule"] for outcome in tries) else None

    def hard_goal(self, game, row):
        """What slow hands bring in half of their tries, and quick ones in nine of ten; but nothing hangs on tips and combos."""
        slow, quick = ([0 if outcome["brokeRule"] else outcome["amount"]
                        for outcome in game.play(row, self.steps, pace, HARD_TRIES, toTheEnd=True)]
                       for pace in (SLOW, QUICK))
        return min(ceil(min(median(slow), quantiles(quick, n=10, method="inclusive")[0])),
                   plain_service(self.restaurant, row, self.steps))

    def rehearse(self, game, row):
        """The coins that a sub-level will bring once it is tuned, if it lies on the way to the key."""
        if row.SubLevel > up_to_the_key(self.restaurant, row.GlobleLevel):
            return 0
        row = replace(self.paced(game, row), SpecialConstraint=Rule.NONE)
        return coins_of_a_win(game.play(row, self.steps, STEADY, toTheEnd=True))

    def seconds_a_customer(self, game, row):
        crowd = replace(row, Mainconstraint=Limit.CUSTOMERS, constraintValue=CROWD, SpecialConstraint=Rule.NONE,
                        firstCustomerSpawnTime=0.5, nextCustomerTime=0.5, customerWaitTime=300)
        for tries in range(4):  # in a crowd the cook gets stuck now and then
            outcome, = game.play(crowd, self.steps, QUICK + tries / 100, moods=0, toTheEnd=True)
            if not outcome["lost"]:
                return (outcome["seconds"] - LEAD_IN) / CROWD
        raise TableFaults([f"the cook can't make all that is ordered in level {row.GlobleLevel}-{row.SubLevel}"])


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


def deal(restaurant):
    """As many orders as customers can come, not nearly all for the same."""
    for place, known in menus(restaurant):
        orders = restaurant.orders[place]
        orders[:] = [list(order) for order in islice(cycle(list(orders)), MOST_ORDERS)]
        deal_anew(orders, known)


def make_levels_fair(restaurant, count=3, first=1):
    """From the restaurant's level `first` on, in so many running games, and writes the tables."""
    deal(restaurant)
    player, tuner = Player(restaurant), Tuner(restaurant)
    with games(restaurant, count) as each_sub_level:
        for level in restaurant.levels:
            tuner.steps = player.counted_on(level)
            if level >= restaurant.levels[first - 1]:
                each_sub_level(level, tuner.tune)
            player.just_win(level)
    write_table(restaurant.folder / "levels.csv", restaurant.rows.values())
    write_table(restaurant.folder / "orders.csv", order_rows(restaurant))


def tune(restaurant, first=1):
    """Paces the levels anew, too, and fits the prices to what they bring. With the first levels stay the cheapest prices."""
    deal(restaurant)
    if first == 1:
        draft_prices(restaurant.items)
    prices = sorted(price for item in restaurant.items.values() for price in item.Price if price)
    if not restaurant.is_event:
        with games(restaurant) as each_sub_level:
            total = expected_coins(restaurant, each_sub_level) / PAID_FOR
        fit_prices(restaurant.items, total, kept=prices[min(first, len(prices)) // 2 - 1] if first > 1 else 0)
    make_levels_fair(restaurant, first=first)
    write_table(restaurant.folder / "items.csv", restaurant.items.values())


def order_rows(restaurant):
    """Of as many customers as can come."""
    for (level, sub), row in restaurant.rows.items():
        count = customers_of(row) + (10 if row.Mainconstraint is Limit.TIMER else 0)  # also in extra time
        for dishes in restaurant.orders[level, sub][:count]:
            names = {f"Order_{place}": dish.name for place, dish in enumerate(dishes, 1)}
            yield OrderJsonObjectModel(MAIN=level, SUB=sub, **names)
