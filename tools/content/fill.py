"""Fills a new restaurant's tables once, from the few numbers in courses.py; from then on the tables are the truth, and
a designer changes them by hand. Within a restaurant the days grow longer and busier from the first level to the last,
each dish comes when the menu says, and a target is what most steady cooks reach with the upgrades they can pay by then.
"""
import csv
import random
import sys
from dataclasses import asdict
from itertools import product
from statistics import mean

from courses import COURSES, FIRST_TURNS, TURNS
from estimate import NEW_PLAYERS_COINS, Player, goes
from kitchen import Kitchen
from make import SUB_LEVELS
from tables import (Difficulty, LevelJsonObjectModel, Limit, OrderJsonObjectModel, RestaurantRow, Rule,
                    UpgradeDataJsonObjectModel, read_table)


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


def make_level(course, kitchen, level, sub, local, turn, luck):
    """A sub-level without its target, and its orders."""
    late = (local - 1) / 39

    def between(pair):
        return pair[0] + (pair[1] - pair[0]) * late

    target, limit, rule = turn
    customers = round(between(course.customers)) - (sub - 1)
    timed = limit is Limit.TIMER
    row = LevelJsonObjectModel(
        GlobleLevel=level, SubLevel=sub, difficulty=Difficulty.HARD if local % 10 == 0 else Difficulty(local > 5),
        levelTarget=target, targetValue=1, Mainconstraint=limit, SpecialConstraint=rule,
        constraintValue=round(between(course.seconds) / 5) * 5 if timed else customers,
        firstCustomerSpawnTime=round(between(course.entering), 1), isMultipleCustomerSpawn=min(sub - 1, local // 4),
        nextCustomerTime=round(between(course.between) * 2) / 2, customerWaitTime=round(between(course.patience)),
        CustomerPatienceRandomness=round(0.2 + 0.3 * late, 1), Gems=2 if local % 10 == 0 else 1)

    known = [dish for dish, first in course.menu.items() if first <= local]
    weights = [3 if local - course.menu[dish] < 2 else 1 + len(kitchen.dishes[dish].toppings) * late for dish in known]
    orders = []
    for _ in range(min(customers, 20) if timed else customers):
        size = min(3, max(1, round(luck.gauss(between(course.dishes), 0.6))))
        orders.append([kitchen.dishes[dish] for dish in luck.choices(known, weights, k=size)])
    return row, orders


def set_target(row, orders, player, local):
    """What most steady cooks reach, with room for a lost customer. A rule that they would often break gives way."""
    results = goes(row, orders, player, times=100)
    if row.SpecialConstraint is Rule.DONTLOOSECUSTOMER and sum(result.lost > 0 for result in results) > 10:
        row.SpecialConstraint = Rule.NONE
    amounts = sorted(result.goal(row.levelTarget) for result in results)
    if row.GlobleLevel <= 5 or local <= 2:
        failing, share = 3, 0.75  # of a hundred cooks; of the best one's amount
    elif local <= 10:
        failing, share = 3, 0.92
    else:
        failing, share = 15, 0.96
    row.targetValue = int(min(amounts[failing], share * amounts[-1]))
    return round(mean(result.earned(row.levelTarget) for result in results))


def make_levels(course, kitchen, levels, player):
    """All sub-levels of a restaurant with their orders, while the player earns and upgrades."""
    luck = random.Random(levels[0])
    for place, (level, sub) in enumerate(product(levels, SUB_LEVELS)):
        local = level - levels[0] + 1
        turns = FIRST_TURNS if place < len(FIRST_TURNS) and levels[0] == 1 else TURNS
        row, orders = make_level(course, kitchen, level, sub, local, turns[place % len(turns)], luck)
        row.Key = int(sub == (1 if local <= 5 else 1 + local % 3))
        player.earn(set_target(row, orders, player, local), level)
        yield row, orders


def fill(assets, number):
    """Writes the tables of a restaurant that has none yet."""
    folder = assets / f"tables/restaurant{number}"
    if number not in COURSES:
        sys.exit(f"say first, in tools/content/courses.py, what restaurant {number} serves")
    if folder.exists():
        sys.exit(f"restaurant {number} has its tables; edit them, or take them away first")
    course, kitchen = COURSES[number], Kitchen(assets / f"art/restaurant{number}/kitchen.json")
    ends = [0] + [row.LastLevel for _, row in read_table(assets / "tables/restaurants.csv", RestaurantRow)]
    levels = range(ends[number - 1] + 1, ends[number] + 1)
    player = Player(make_items(course, kitchen, levels[0]), NEW_PLAYERS_COINS if number == 1 else 0)
    made = list(make_levels(course, kitchen, levels, player))

    folder.mkdir(parents=True)
    write_table(folder / "items.csv", player.items.values())
    write_table(folder / "levels.csv", [row for row, _ in made])
    write_table(folder / "orders.csv", [make_order(row, order) for row, orders in made for order in orders])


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
