"""A quick estimate of how a level goes, by arithmetic alone: nothing is drawn, cooked or tapped. It sets the targets of
new levels and shows whether coins and prices fit together; what the real kitchen does is measured by playing it.

The cook has two hands that do one tap after another, at a steady pace with a little luck, and serves the customers in
the order in which they come. A dish takes its taps from the hands and its cooking time from the first free stove; stoves
may start while the customer still walks in. It arrives when both are done. A customer waits as long as the level says,
anew after each dish, then leaves (on the game's first levels they stay)."""
import heapq
import random
from dataclasses import dataclass
from itertools import product
from statistics import mean

WALK_IN = 4.0  # seconds from coming to standing at the counter
LEAVE = 0.7  # seconds until a spot is free again
AHEAD = 6.0  # seconds that a stove may start before the order is seen
MISHAP = 0.04  # share of dishes that are burnt or topped wrongly, and made again
LAST_PATIENT_LEVEL = 5
LAST_NARROW_LEVEL = 3  # up to here only two of the four spots are used


@dataclass
class Result:
    sold: int = 0  # coins for dishes
    tips: int = 0
    dishes: int = 0
    likes: int = 0
    lost: int = 0
    seconds: float = 0.0

    def goal(self, target):
        return (self.sold + self.tips, self.dishes, self.likes)[target]

    def earned(self, target):
        """What the player takes home: dishes and likes are paid a round sum where they are the goal."""
        return self.tips + (self.sold, 10 * self.dishes, 10 * self.likes)[target]


def play(row, orders, items, steps, tap, luck):
    """One go at a level. `items` by id, `steps` how far each is upgraded, `tap` seconds a tap, `luck` a random source."""
    def value(item, what):
        values = getattr(items[item], what)
        return values[min(steps.get(item, 0), len(values) - 1)] if values else 0

    timed = row.Mainconstraint.name == "TIMER"
    patience = row.customerWaitTime if row.GlobleLevel > LAST_PATIENT_LEVEL else 1000
    spots = [0.0] * (2 if row.GlobleLevel <= LAST_NARROW_LEVEL else 4)
    stoves, result, door, hands, customer = {}, Result(), 0.0, 0.0, 0
    while timed or customer < row.constraintValue:
        come = max(door, heapq.heappop(spots))
        door = come + row.firstCustomerSpawnTime
        if customer >= row.isMultipleCustomerSpawn:
            door += row.nextCustomerTime
        last = seated = come + WALK_IN
        if timed and seated > row.constraintValue:
            break
        order = orders[customer % len(orders)]
        for dish in order:
            cooker = dish.station["item"]
            times = 2 if luck.random() < MISHAP else 1
            free = stoves.setdefault(cooker, [0.0] * value(cooker, "Serving"))
            ready = max(heapq.heappop(free), seated - AHEAD) + times * value(cooker, "CookTime")
            heapq.heappush(free, ready)
            hands = max(hands, seated) + times * dish.hand_taps * tap * luck.uniform(0.8, 1.4)
            served = max(hands, ready + tap * (1 + len(dish.toppings)))
            if served > last + patience:
                result.lost += 1
                last += patience
                break
            if timed and served > row.constraintValue:
                break
            waited, last = served - last, served
            result.dishes += 1
            result.sold += sum(value(item, "Coincost") for item in dish.items)
        else:
            result.tips += waited < 0.45 * row.customerWaitTime  # the tip
            result.likes += waited <= 0.5 * row.customerWaitTime
        heapq.heappush(spots, last + LEAVE)
        customer += 1
        result.seconds = max(result.seconds, last)
    return result


def goes(row, orders, items, steps, tap=0.7, count=40):
    """Several goes with luck of their own, the same ones every time."""
    return [play(row, orders, items, steps, tap, random.Random(seed)) for seed in range(count)]


class Player:
    """Someone who plays every level once and spends all coins on upgrades: what the next levels may count on."""

    def __init__(self, items, purse):
        self.items, self.purse = items, purse
        self.steps = dict.fromkeys(items, 0)
        self.earned = 0

    def earn(self, coins, level):
        self.purse += coins
        self.earned += coins
        while affordable := [item for item in self.items.values() if item.Unlockatlevel <= level
                             and self.steps[item.ID] < 2 and item.Price[self.steps[item.ID] + 1] <= self.purse]:
            item = min(affordable, key=lambda item: (self.steps[item.ID], item.Price[self.steps[item.ID] + 1]))
            self.steps[item.ID] += 1
            self.purse -= item.Price[self.steps[item.ID]]


def report(restaurants):
    """Prints, for every five levels, how often a quick, a steady and a slow cook win, and what a level takes and pays."""
    purse = 800  # a new player's coins
    for restaurant in restaurants:
        player = Player(restaurant.items, purse)
        print(f"restaurant {restaurant.number}\nlevels     0.45 s  0.7 s  1.2 s a tap   seconds  coins  upgrades")
        for first in restaurant.levels[::5]:
            wins, seconds, before = {0.45: [], 0.7: [], 1.2: []}, [], player.earned
            for level, sub in product(range(first, first + 5), (1, 2, 3)):
                row, orders = restaurant.rows[level, sub], restaurant.orders[level, sub]
                for tap, won in wins.items():
                    results = goes(row, orders, restaurant.items, player.steps, tap)
                    won += [result.goal(row.levelTarget) >= row.targetValue for result in results]
                    if tap == 0.7:
                        seconds += [result.seconds for result in results]
                        player.earn(results[0].earned(row.levelTarget), level)
            shares = "".join(f"{mean(won):7.0%}" for won in wins.values())
            print(f"{first:3} to {first + 4:3}{shares}{mean(seconds):16.0f}{player.earned - before:7}{sum(player.steps.values()):10}")
        price = sum(sum(item.Price) for item in restaurant.items.values())
        print(f"earned {player.earned}, all upgrades cost {price}: {player.earned / price:.0%}\n")
        purse = player.purse
