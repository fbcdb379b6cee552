"""Makes a restaurant's levels fair by having them played: how fast customers come, how many, how long they wait, and the
goal. Orders stay as the tables or the draft have them.

A sub-level is made for a cook of a certain speed. More customers come than this cook can serve, and the goal is what he
makes of them: who is quicker wins, and always has somebody to serve."""
from dataclasses import replace
from itertools import cycle, islice
from statistics import median_low

from draft import LAST_PATIENT_LEVEL, MOST_ORDERS, draft_prices, grown, patience, seconds
from play import QUICK, SLOW, STEADY, coins_of_a_win, games
from players import Player, all_upgrades, plain_service, total_price, up_to_the_key
from tables import Difficulty, Limit, Rule, TableFaults, Target, OrderJsonObjectModel, write_table
from variety import deal_anew, known_dishes, monotonous

PAID_FOR = 2 / 3  # of all upgrades, by the coins that a restaurant brings
LEAD_IN = 8  # seconds of a level in which nobody can be served: walking in, and the last one's walking out
COMBOS = 1.07  # real levels are busier than rehearsed ones, and bring that many more coins

FEWEST = 6  # customers of a level
CROWD = 12  # customers who come all at once, to see how long a cook takes for each
APART = {Target.COINS: 0.45, Target.DISH: 0.6, Target.LIKE: 0.7}  # of that time; tips help with coins, and likes take care
QUICKER = 0.65  # of that time is what a quick cook takes, for whom the level has its length
IN_TURN = 2.5  # customers can be served while one waits
FOR_A_LIKE = 1.6  # half of the patience must be left
LONGER, LONGEST = 3, 100  # seconds that all wait, again and again until a rule can be kept
FEW_LIKES = 0.35  # of all customers: a smaller goal is soon reached, and the rest of the level is for nothing
CALMER = 1.25  # so many times fewer customers come then, and wait so much longer, until enough are pleased

TRIES = 3  # of whom a sub-level is made for; half of them win
SURE_TRIES = 2  # of those who always win. Twice as many where nobody may go: that takes luck
USUALLY = 0.96  # of what these bring, all others bring, too
MOST = 0.95  # of what all customers bring: a few may go


def made_for(restaurant, local, row):
    """The seconds a tap of whom a sub-level is made for: who wins about half of the tries. It gets a little harder from
    level to level and from restaurant to restaurant. Levels marked hard stand out."""
    harder = 0.15 if row.difficulty is Difficulty.HARD else 0
    return 1.33 - 0.25 * local / 40 - 0.05 * min(restaurant.number, 44) / 44 - harder


class Tuner:
    def __init__(self, restaurant):
        self.restaurant, self.steps = restaurant, {}

    def tune(self, game, row):
        tap = made_for(self.restaurant, self.restaurant.levels.index(row.GlobleLevel) + 1, row)
        if row.GlobleLevel > LAST_PATIENT_LEVEL:  # before that beginners have all the time of the world
            row = self.paced(game, row, tap)
        few = FEW_LIKES if row.levelTarget is Target.LIKE and row.Mainconstraint is Limit.CUSTOMERS else 0
        while (reached := self.reached(game, row, tap)) < max(few * row.constraintValue, 1):
            if row.customerWaitTime > LONGEST:
                raise TableFaults([f"the cook can't keep the rule of level {row.GlobleLevel}-{row.SubLevel}, or pleases too few"])
            if few:
                row = replace(row, customerWaitTime=round(row.customerWaitTime * CALMER),
                              constraintValue=max(round(row.constraintValue / CALMER), FEWEST))
            else:
                row = replace(row, customerWaitTime=row.customerWaitTime + LONGER)
        goal = min(reached, int(MOST * plain_service(self.restaurant, row, self.steps)))
        self.restaurant.rows[row.GlobleLevel, row.SubLevel] = replace(row, targetValue=goal)

    def paced(self, game, row, tap):
        """With customers who come sooner than this cook serves them."""
        local = self.restaurant.levels.index(row.GlobleLevel) + 1
        each = self.seconds_a_customer(game, row, tap)
        apart = max(each * APART[row.levelTarget], row.firstCustomerSpawnTime + 1)
        customers = min(max(round((seconds(local) - LEAD_IN) / (each * QUICKER)), FEWEST), MOST_ORDERS)
        wait = IN_TURN * each * (FOR_A_LIKE if row.levelTarget is Target.LIKE else 1)
        return replace(row, nextCustomerTime=round(apart - row.firstCustomerSpawnTime, 1),
                       customerWaitTime=round(max(wait, patience(local))),
                       constraintValue=seconds(local) if row.Mainconstraint is Limit.TIMER else customers)

    def reached(self, game, row, tap):
        """What half of the tries make of the goal, and some cooks always; nothing where the rule is broken."""
        def amounts(steps, tap, times):
            return [0 if outcome["brokeRule"] else outcome["amount"]
                    for outcome in game.play(row, steps, tap, times, moods=0, toTheEnd=True)]

        times = SURE_TRIES * (2 if row.SpecialConstraint is Rule.DONTLOOSECUSTOMER else 1)
        sure = amounts(self.steps, QUICK, times)
        # Slow hands that own every upgrade always win, but for what the last level has beyond its key. The event's upgrades
        # come with its levels.
        is_last = row.GlobleLevel == self.restaurant.levels[-1]
        if not self.restaurant.is_event and not (is_last and row.SubLevel > up_to_the_key(self.restaurant, row.GlobleLevel)):
            sure += amounts(all_upgrades(self.restaurant), SLOW, times)
        return min(median_low(amounts(self.steps, tap, TRIES)), int(USUALLY * min(sure)))

    def rehearse(self, game, row):
        """The coins that a sub-level will bring once it is tuned, if it lies on the way to the key."""
        if row.SubLevel > up_to_the_key(self.restaurant, row.GlobleLevel):
            return 0
        row = replace(self.paced(game, row, STEADY), SpecialConstraint=Rule.NONE)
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


def make_levels_fair(restaurant, count=3, first=1):
    """From the restaurant's level `first` on, in so many running games, and writes the table."""
    player, tuner = Player(restaurant), Tuner(restaurant)
    with games(restaurant, count) as each_sub_level:
        for level in restaurant.levels:
            tuner.steps = player.counted_on(level)
            if level >= restaurant.levels[first - 1]:
                each_sub_level(level, tuner.tune)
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
    make_levels_fair(restaurant, first=first)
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
