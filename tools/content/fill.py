"""Fills a new restaurant's tables once, from the few numbers in courses.py; from then on the tables are the truth, and
a designer changes them by hand. Within a restaurant the days grow longer and busier from the first level to the last,
each dish comes when the menu says, and a target is what most steady cooks reach with the upgrades they can pay by then:
each level is played until it fits.
"""
import csv
import random
import sys
from dataclasses import asdict
from itertools import product

from courses import COURSES, FIRST_TURNS, TURNS
from kitchen import Kitchen
from make import SUB_LEVELS
from play import NEW_PLAYERS_COINS, SLOW, Player
from tables import (Difficulty, LevelJsonObjectModel, Limit, OrderJsonObjectModel, RestaurantRow,
                    Target, UpgradeDataJsonObjectModel, read_table)
from tune import Tuner, set_wait, trial

MOST_ORDERS = 40
LAST_PATIENT_LEVEL = 5  # up to here nobody leaves unserved, and customers take their time
NEWCOMERS_WAIT = 4
LAST_WITHOUT_UPGRADES = 7  # level of a restaurant that can be won without any
GRACE = 1  # levels for which an upgrade makes life easier, before they count on it


def make_items(course, kitchen, first_level):
    """The items with their values at each step. An upgrade is dearer the later a player is expected to buy it."""
    opens = {}
    for dish, level in sorted(course.menu.items(), key=lambda entry: entry[1]):
        station = kitchen.dishes[dish].station
        for item in (station["item"], station.get("plate_item", station["item"]), *kitchen.dishes[dish].items):
            opens.setdefault(item, level)
    due = sorted((opens[item] + step * 15, item, step + 1) for item in opens for step in range(2))
    price = {(item, step): course.first_price + place * course.dearer for place, (_, item, step) in enumerate(due)}

    items = {}
    for id, cooker in course.cookers.items():
        items[id] = UpgradeDataJsonObjectModel(
            Item=cooker.name, ID=id, Picture=cooker.picture, Row=1, Column=len(items) + 1, Unlockatlevel=0, Price=[],
            CookTime=[cooker.seconds - step for step in range(3) if cooker.seconds],
            BurnTime=[cooker.burns for step in range(3) if cooker.seconds], Serving=list(cooker.places))
    columns = -(-len(course.foods) // 2)
    for place, (id, food) in enumerate(course.foods.items()):
        items[id] = UpgradeDataJsonObjectModel(
            Item=food.name, ID=id, Picture=food.picture, Row=2 + place // columns, Column=1 + place % columns,
            Unlockatlevel=0, Price=[], Coincost=[food.coins + step * -(-food.coins // 3) for step in range(3)])
    for item in items.values():
        item.Unlockatlevel = first_level - 1 + opens[item.ID]
        item.Price = [0, price[item.ID, 1], price[item.ID, 2]]
    return items


def grown(local):
    """How far the restaurant has grown at its level `local`, from 0 to 1: fast at first, then ever more slowly."""
    return ((local - 1) / 39) ** 0.5


def make_level(course, kitchen, level, sub, local, turn, luck):
    """A sub-level and its orders, before it is known how fast customers may come and what the target is."""
    late = grown(local)

    def between(pair):
        return pair[0] + (pair[1] - pair[0]) * late

    target, limit, rule = turn
    row = LevelJsonObjectModel(
        GlobleLevel=level, SubLevel=sub, difficulty=Difficulty.HARD if local % 10 == 0 else Difficulty(local > 5),
        Key=int(sub == (1 if local <= 5 else 1 + local % 3)),
        levelTarget=target, targetValue=1, Mainconstraint=limit, SpecialConstraint=rule,
        constraintValue=round(between(course.seconds) / 5) * 5,
        firstCustomerSpawnTime=round(between(course.entering), 1), isMultipleCustomerSpawn=min(sub - 1, local // 8),
        customerWaitTime=round(between(course.patience) * (1.3 if target is Target.LIKE else 1)),
        CustomerPatienceRandomness=round(0.2 + 0.3 * late, 1), Gems=2 if local % 10 == 0 else 1)

    known = [dish for dish, first in course.menu.items() if first <= local]
    weights = [3 if local - course.menu[dish] < 2 else 1 + len(kitchen.dishes[dish].toppings) * late for dish in known]
    orders = []
    for _ in range(MOST_ORDERS):
        size = min(3, max(1, round(luck.gauss(between(course.dishes), 0.6))))
        dishes = [kitchen.dishes[dish] for dish in luck.choices(known, weights, k=size)]
        # A machine makes one at a time: nobody waits for two of its dishes.
        orders.append([dish for place, dish in enumerate(dishes)
                       if dish.station["kind"] != "machine" or dish not in dishes[:place]])
    if level <= LAST_PATIENT_LEVEL:  # the first who come want little
        orders[:5] = sorted(orders[:5], key=lambda order: sum(dish.hand_taps for dish in order))
    return row, orders


def make_levels(course, kitchen, levels):
    luck = random.Random(levels[0])
    rows, orders = {}, {}
    for turn, (level, sub) in enumerate(product(levels, SUB_LEVELS)):
        turns = FIRST_TURNS if turn < len(FIRST_TURNS) and levels[0] == 1 else TURNS
        rows[level, sub], orders[level, sub] = make_level(
            course, kitchen, level, sub, level - levels[0] + 1, turns[turn % len(turns)], luck)
    return rows, orders


def tune(tuner, course, rows, levels, player):
    """Level by level, since a player's upgrades depend on the coins that the levels before have brought."""
    slowest, quickest = course.pace
    owned = []  # upgrades, level by level
    for local, level in enumerate(levels, 1):
        three = {(level, sub): rows[level, sub] for sub in SUB_LEVELS}
        seconds = rows[level, 1].constraintValue
        owned.append(dict(player.steps))
        tuner.steps = owned[-1 - GRACE] if local > LAST_WITHOUT_UPGRADES else dict.fromkeys(player.steps, 0)
        if level <= LAST_PATIENT_LEVEL:
            for row in three.values():
                set_wait(row, NEWCOMERS_WAIT, seconds)
            tuner.set_targets(three, 0.92, tap=SLOW)
        else:
            tuner.set_pace(three, slowest + (quickest - slowest) * grown(local), seconds)
            failing = 0.4 * local / len(levels) + (0.08 if three[level, 1].difficulty is Difficulty.HARD else 0)
            tuner.set_targets(three, min(1, 0.9 + local / 150), failing)
        tuner.steps = player.steps
        key = next(place for place, row in three.items() if row.Key)
        player.earn(tuner.coins({place: row for place, row in three.items() if place <= key}), level)


def fill(assets, number):
    """Writes the tables of a restaurant that has none yet."""
    if number not in COURSES:
        sys.exit(f"say first, in tools/content/courses.py, what restaurant {number} serves")
    if (assets / f"tables/restaurant{number}").exists():
        sys.exit(f"restaurant {number} has its tables; edit them, or take them away first")
    course, kitchen = COURSES[number], Kitchen(assets / f"art/restaurant{number}/kitchen.json")
    ends = [0] + [row.LastLevel for _, row in read_table(assets / "tables/restaurants.csv", RestaurantRow)]
    levels = range(ends[number - 1] + 1, ends[number] + 1)
    items = make_items(course, kitchen, levels[0])
    rows, orders = make_levels(course, kitchen, levels)

    def write(assets):
        folder = assets / f"tables/restaurant{number}"
        folder.mkdir()
        write_table(folder / "items.csv", items.values())
        write_table(folder / "levels.csv", rows.values())
        write_table(folder / "orders.csv", [make_order(rows[place], order) for place in rows for order in orders[place]])

    with trial(assets, write) as (folder, game):
        tuner = Tuner(game, folder / f"leveldata/restaurant{number}.json", orders)
        tune(tuner, course, rows, levels, Player(items, NEW_PLAYERS_COINS if number == 1 else 0))
    for place, row in rows.items():
        if row.Mainconstraint is Limit.CUSTOMERS:
            del orders[place][row.constraintValue:]
    write(assets)


def make_order(row, dishes):
    columns = {f"Order_{place}": dish.name for place, dish in enumerate(dishes, 1)}
    return OrderJsonObjectModel(MAIN=row.GlobleLevel, SUB=row.SubLevel, **columns)


def write_table(path, records):
    def cells(record):
        for name, value in asdict(record).items():
            if isinstance(value, list):
                yield from ((f"{name}_{step}", value[step] if step < len(value) else "") for step in range(3))
            else:
                yield name, getattr(value, "name", value)

    rows = [dict(cells(record)) for record in records]
    with open(path, "w", newline="", encoding="utf-8") as file:
        writer = csv.DictWriter(file, rows[0], lineterminator="\n")
        writer.writeheader()
        writer.writerows(rows)
