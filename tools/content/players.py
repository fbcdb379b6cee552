"""What a player earns in a restaurant's levels, and which upgrades they own by each of them. Known from the tables alone."""
from records import read
from tables import SUB_LEVELS, Limit, Target

NEW_PLAYERS_COINS = 800
COINS_FOR_A_GOAL = 10  # for each dish or like
WITHOUT_UPGRADES = 5  # a restaurant's first levels count on none
LEAST = 0.3  # of what all customers bring: a smaller goal is reached before the level has begun


def up_to_the_key(restaurant, level):
    """How many of a level's sub-levels must be won to go on."""
    return next(sub for sub in SUB_LEVELS if restaurant.rows[level, sub].Key)


def total_price(items):
    return sum(sum(item.Price) for item in items.values())


def all_upgrades(restaurant):
    return {id: len(item.Price) - 1 for id, item in restaurant.items.items()}


class Player:
    """Someone who plays every level until its key is won, goes on to the next, and spends all coins on upgrades: what the
    next levels may count on. In the build-up event upgrades come with the levels."""

    def __init__(self, restaurant):
        self.restaurant, self.items = restaurant, restaurant.items
        self.purse = NEW_PLAYERS_COINS if restaurant.number == 1 else 0
        self.steps = dict.fromkeys(self.items, 0)
        self._steps_before = self.steps
        self.earned = 0
        self.given = []
        if restaurant.is_event:
            self.given = read(restaurant.folder / "BuildEventTruckUnlockData.json")["Upgrades"]

    def counted_on(self, level):
        """The upgrades without which a level would be unfair. A new one makes life easier for a level first."""
        if self.given:
            return self.steps
        early = self.restaurant.levels.index(level) < WITHOUT_UPGRADES
        return dict.fromkeys(self.items, 0) if early else self._steps_before

    def earn(self, coins, level):
        self._steps_before = dict(self.steps)
        self.purse += coins
        self.earned += coins
        next_one = level + 2 - self.restaurant.levels[0]
        for item in self.given:
            self.steps[item["ItemID"]] = (next_one >= item["UnlockSecond"]) + (next_one >= item["UnlockThird"])
        while not self.given and (affordable := [
                (item.Price[step + 1], item.ID) for item in self.items.values()
                if item.Unlockatlevel <= level and (step := self.steps[item.ID]) + 1 < len(item.Price)
                and item.Price[step + 1] <= self.purse]):
            price, item = min(affordable)
            self.steps[item] += 1
            self.purse -= price

    def just_win(self, level):
        """Reaches each goal up to the key, and no more."""
        rows = [self.restaurant.rows[level, sub] for sub in SUB_LEVELS[:up_to_the_key(self.restaurant, level)]]
        self.earn(sum(row.targetValue * (1 if row.levelTarget is Target.COINS else COINS_FOR_A_GOAL) for row in rows), level)


def customers_of(row):
    """How many can come in a sub-level."""
    if row.Mainconstraint is Limit.CUSTOMERS:
        return row.constraintValue
    return int(row.constraintValue / (row.firstCustomerSpawnTime + row.nextCustomerTime))


def plain_service(restaurant, row, steps):
    """What a level's goal counts when all customers are served, without tips and combos."""
    orders = restaurant.orders[row.GlobleLevel, row.SubLevel]
    served = [orders[customer % len(orders)] for customer in range(customers_of(row))]
    if row.levelTarget is Target.LIKE:
        return len(served)
    dishes = [dish for order in served for dish in order]
    if row.levelTarget is Target.DISH:
        return len(dishes)
    return sum(restaurant.items[item].Coincost[steps[item]] for dish in dishes for item in dish.items)
