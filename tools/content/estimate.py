"""A quick estimate of how a level goes, by arithmetic alone: nothing is drawn, cooked or tapped. It sets the targets of
new levels and shows whether coins and prices fit together; what the real kitchen does is measured by playing it.

The cook's hands do one tap after another, at a steady pace with a little luck, and serve the customers in the order in
which they come. A dish takes its taps from the hands and its cooking time from the first free stove, which may start
while the customer still walks in; it is served when both are done. A customer waits as long as the level says, anew
after each dish, and then leaves (on the game's first levels they stay)."""
import heapq
import random
from dataclasses import dataclass
from itertools import count, product
from math import inf
from statistics import mean

from tables import Limit, Rule

NEW_PLAYERS_COINS = 800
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

    def won(self, row):
        broke_rule = self.lost and row.SpecialConstraint is Rule.DONTLOOSECUSTOMER
        return self.goal(row.levelTarget) >= row.targetValue and not broke_rule


def play(row, orders, items, steps, tap, luck):
    """One go at a level with the items at their upgrade `steps`, `tap` seconds a tap and a random source of `luck`."""
    timed = row.Mainconstraint is Limit.TIMER
    patience = row.customerWaitTime if row.GlobleLevel > LAST_PATIENT_LEVEL else inf
    spots = [0.0] * (2 if row.GlobleLevel <= LAST_NARROW_LEVEL else 4)  # when each is free
    stoves, hands, door, result = {}, 0.0, 0.0, Result()

    def value(item, what):
        values = getattr(items[item], what)
        return values[min(steps[item], len(values) - 1)] if values else 0

    def cook(dish, seated):
        nonlocal hands
        times = 2 if luck.random() < MISHAP else 1
        cooker = dish.station["item"]
        free = stoves.setdefault(cooker, [0.0] * value(cooker, "Serving"))
        ready = max(free[0], seated - AHEAD) + times * value(cooker, "CookTime")
        heapq.heapreplace(free, ready)
        hands = max(hands, seated) + times * dish.hand_taps * tap * luck.uniform(0.8, 1.4)
        return max(hands, ready + tap * (1 + len(dish.toppings)))

    for customer in count() if timed else range(row.constraintValue):
        come = max(door, spots[0])
        door = come + row.firstCustomerSpawnTime + row.nextCustomerTime * (customer >= row.isMultipleCustomerSpawn)
        last = seated = come + WALK_IN
        if timed and seated > row.constraintValue:
            break
        for dish in orders[customer % len(orders)]:
            served = cook(dish, seated)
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
            result.tips += waited < 0.45 * row.customerWaitTime
            result.likes += waited <= 0.5 * row.customerWaitTime
        heapq.heapreplace(spots, last + LEAVE)
        result.seconds = max(result.seconds, last)
    return result


def goes(row, orders, player, tap=0.7, times=40):
    """Several goes with luck of their own, the same ones every time."""
    return [play(row, orders, player.items, player.steps, tap, random.Random(seed)) for seed in range(times)]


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
    """Prints, for every five levels, how often a quick, a steady and a slow cook win, what a level takes and pays."""
    purse = NEW_PLAYERS_COINS
    for restaurant in restaurants:
        player = Player(restaurant.items, purse)
        print(f"restaurant {restaurant.number}\nlevels     0.45 s  0.7 s  1.2 s a tap   seconds  coins  upgrades")
        for first in restaurant.levels[::5]:
            wins, seconds, before = {0.45: [], 0.7: [], 1.2: []}, [], player.earned
            for place in product(range(first, first + 5), (1, 2, 3)):
                row, orders = restaurant.rows[place], restaurant.orders[place]
                results = {tap: goes(row, orders, player, tap) for tap in wins}
                for tap, won in wins.items():
                    won += [result.won(row) for result in results[tap]]
                seconds += [result.seconds for result in results[0.7]]
                player.earn(round(mean(result.earned(row.levelTarget) for result in results[0.7])), row.GlobleLevel)
            print(f"{first:3} to {first + 4:3}", *(f"{mean(won):6.0%}" for won in wins.values()),
                  f"{mean(seconds):15.0f} {player.earned - before:6} {sum(player.steps.values()):9}")
        price = sum(sum(item.Price) for item in restaurant.items.values())
        print(f"earned {player.earned}, all upgrades cost {price}: {player.earned / price:.0%}\n")
        purse = player.purse
