"""Turns the designer's tables and the kitchen files into what the game loads. All tables are read and found sound
before the first file is written, so a mistake in one leaves every file as it was."""
import json
from dataclasses import dataclass
from posixpath import normpath

from kitchen import Kitchen
from tables import (Difficulty, LevelJsonObjectModel, OrderJsonObjectModel, RestaurantRow, TableFaults,
                    UpgradeDataJsonObjectModel, read_table)

SUB_LEVELS = (1, 2, 3)


@dataclass
class Restaurant:
    """A restaurant whose kitchen exists, with its tables."""
    number: int
    levels: range
    kitchen: Kitchen
    items: dict  # by id
    rows: dict  # LevelJsonObjectModel by (level, sub-level)
    orders: dict  # lists of dishes by (level, sub-level)


def read_content(assets):
    """The table of all restaurants, and those whose kitchens exist."""
    table = [row for _, row in read_table(assets / "tables/restaurants.csv", RestaurantRow)]
    restaurants, faults, first = [], [], 1
    for number, row in enumerate(table, 1):
        levels = range(first, row.LastLevel + 1)
        first = row.LastLevel + 1
        folder = assets / f"tables/restaurant{number}"
        if folder.is_dir():
            try:
                kitchen = Kitchen(assets / f"art/restaurant{number}/kitchen.json")
                restaurants.append(_read_restaurant(number, levels, kitchen, folder))
            except TableFaults as found:
                faults += found.faults
            except (OSError, ValueError, KeyError) as found:
                faults.append(f"restaurant{number}/kitchen.json: {found!r}")
    if faults:
        raise TableFaults(faults)
    return table, restaurants


def _read_restaurant(number, levels, kitchen, folder):
    faults = []

    def by_sub_level(table, model, place):
        """The rows of each sub-level as (where it stands, row)."""
        rows = {(level, sub): [] for level in levels for sub in SUB_LEVELS}
        for line, row in read_table(folder / table, model):
            where = f"{folder.name}/{table}:{line}"
            if place(row) in rows:
                rows[place(row)].append((where, row))
            else:
                faults.append(f"{where}: restaurant {number} has no level {place(row)}")
        faults.extend(f"{folder.name}/{table}: level {place} is missing" for place, found in rows.items() if not found)
        return rows

    rows = by_sub_level("levels.csv", LevelJsonObjectModel, lambda row: (row.GlobleLevel, row.SubLevel))
    faults += [f"{where}: level {place} stands twice" for place, found in rows.items() for where, _ in found[1:]]

    def dishes(where, row):
        names = {"Order_1": row.Order_1, "Order_2": row.Order_2, "Order_3": row.Order_3}
        faults.extend(f"{where}: column {column!r}: there is no dish {name!r}"
                      for column, name in names.items() if name and name not in kitchen.dishes)
        return [kitchen.dishes.get(name) for name in names.values() if name]

    customers = by_sub_level("orders.csv", OrderJsonObjectModel, lambda row: (row.MAIN, row.SUB))
    orders = {place: [dishes(*customer) for customer in found] for place, found in customers.items()}
    items = {item.ID: item for _, item in read_table(folder / "items.csv", UpgradeDataJsonObjectModel)}
    faults += [f"{folder.name}/items.csv: there is no item {item!r}" for item in sorted(kitchen.items - items.keys())]
    if faults:
        raise TableFaults(faults)
    return Restaurant(number, levels, kitchen, items, {place: found[0][1] for place, found in rows.items()}, orders)


def game_files(assets):
    """What the game loads, as {path under assets: text}."""
    table, restaurants = read_content(assets)
    files = {"restaurants.json": _lines(_restaurant_table(table, restaurants)),
             "dish_tags.json": json.dumps(sorted({dish.code for restaurant in restaurants
                                                  for dish in restaurant.kitchen.dishes.values()}))}
    for restaurant in restaurants:
        opened = [dish for dish in restaurant.kitchen.dishes.values()
                  if all(restaurant.items[item].Unlockatlevel <= restaurant.levels[0] for item in dish.items)]
        files[f"leveldata/restaurant{restaurant.number}.json"] = level_file(restaurant.rows, restaurant.orders)
        files[f"ScriptableItemsData/Truck{restaurant.number}.json"] = _lines(
            [_item(item, restaurant) for item in restaurant.items.values()])
        files[f"recipes/restaurant{restaurant.number}.json"] = _lines(restaurant.kitchen.recipes(opened))
    return {path: text + "\n" for path, text in files.items()}


def level_file(rows, orders):
    """The sub-levels of these rows as the game reads them."""
    return _lines({f"MyLevel-{level}-{sub}": _level(row, orders[level, sub]) for (level, sub), row in rows.items()})


def _level(row, orders):
    return {
        "levelTarget": row.levelTarget, "targetValue": row.targetValue,
        "mainConstraint": row.Mainconstraint, "constraintValue": row.constraintValue,
        "specialConstraint": row.SpecialConstraint,
        "firstCustomerSpawnTime": row.firstCustomerSpawnTime, "initialCustomerSpawns": row.isMultipleCustomerSpawn,
        "customerWaitTime": row.customerWaitTime, "nextCustomerTime": row.nextCustomerTime,
        "timeVariation": row.CustomerPatienceRandomness, "gemsReward": row.Gems,
        # The first digit of a dish's code is its food, the rest the recipe.
        "orders": [[[int(dish.code[0]), int(dish.code[1:] or 0)] for dish in order] for order in orders],
    }


def _item(item, restaurant):
    folder = f"art/restaurant{restaurant.number}"
    look = [normpath(f"{folder}/{picture}") for picture in restaurant.kitchen.look(item.Picture)]
    return {
        "ItemID": item.ID, "ItemName": item.Item, "ItemUpgradeSprite": look,
        "MinimumLevelRequiredForUpgrade": item.Unlockatlevel, "ItemCost": item.Coincost, "UpgradeCost": item.Price,
        "CookTime": item.CookTime, "BurnTime": item.BurnTime, "numberOfServing": item.Serving,
        "Row": item.Row, "Column": item.Column,
    }


def _restaurant_table(table, restaurants):
    rows = [row for restaurant in restaurants for row in restaurant.rows.values()]
    # A level whose restaurant isn't built yet will carry its key on the last sub-level.
    keys = {level: 2 for level in range(1, table[-1].LastLevel + 1)}
    keys.update({row.GlobleLevel: row.SubLevel - 1 for row in rows if row.Key})
    return {
        "TruckLevelStart": [0] + [row.LastLevel for row in table[:-1]],
        "TruckLevelLimit": [row.LastLevel for row in table],
        "TruckNames": [row.Name for row in table],
        "TruckTabSprites": [row.TabPicture for row in table],
        "TruckTabDownloadSize": [row.DownloadSize for row in table],
        "AllGameKeysList": list(keys.values()),
        "hardLevels": sorted({row.GlobleLevel for row in rows if row.difficulty is Difficulty.HARD}),
        "extraShiftLevels": [level for row in table for level in row.ExtraShift],
    }


def _lines(records):
    """JSON with one line for each record, which reads and compares well."""
    def text(record):
        nested = isinstance(record, list) and any(isinstance(entry, dict) for entry in record)
        return _lines(record) if nested else json.dumps(record)

    if isinstance(records, dict):
        return "{\n" + ",\n".join(f"{json.dumps(name)}: {text(record)}" for name, record in records.items()) + "\n}"
    return "[\n" + ",\n".join(map(json.dumps, records)) + "\n]"


def stale_files(assets):
    """The game's files that differ from what the tables say, as {path: text}."""
    return {path: text for path, text in game_files(assets).items()
            if not (assets / path).exists() or (assets / path).read_text() != text}


def make(assets):
    for path, text in stale_files(assets).items():
        target = assets / path
        target.parent.mkdir(parents=True, exist_ok=True)
        fresh = target.with_suffix(".new")
        fresh.write_text(text)
        fresh.replace(target)
