"""A restaurant is a package: one folder, assets/restaurants/06, that holds all that is its own. Here packages are found
and read; docs/adding_a_restaurant.md tells what lies in one."""
from dataclasses import dataclass
from pathlib import Path

from draft import draft_items, draft_levels
from kitchen import Kitchen
from tables import (SUB_LEVELS, LevelJsonObjectModel, OrderJsonObjectModel, RestaurantRow, TableFaults,
                    UpgradeDataJsonObjectModel, read_table)

# The build-up event's restaurant stands outside the journey: one sub-level to a level, no keys, and upgrades that come
# with the levels. src/core/state/event_restaurant.h has the same figures.
EVENT_RESTAURANT, EVENT_LEVELS = 99, range(9001, 9041)


@dataclass
class Restaurant:
    """A package as it was read."""
    number: int
    folder: Path
    levels: range
    kitchen: Kitchen
    items: dict  # by id
    rows: dict  # LevelJsonObjectModel by (level, sub-level)
    orders: dict  # lists of dishes by (level, sub-level)

    @property
    def is_event(self):
        return self.number == EVENT_RESTAURANT

    @property
    def is_draft(self):
        """Its levels are guessed, and nobody has played them."""
        return not (self.folder / "levels.csv").exists()


def folder_of(assets, number):
    return assets / f"restaurants/{number:02}"


def sub_levels_of(number):
    return SUB_LEVELS[:1] if number == EVENT_RESTAURANT else SUB_LEVELS


def packages(assets):
    """The numbers of those that exist. There may be gaps."""
    return sorted(int(file.parent.name) for file in assets.glob("restaurants/[0-9][0-9]/kitchen.json"))


def read_journey(assets):
    """All restaurants in the order in which they open, also those without a package, as {number: (row, levels)}."""
    table = [row for _, row in read_table(assets / "restaurants/restaurants.csv", RestaurantRow)]
    ends = [0] + [row.LastLevel for row in table]
    return {number: (row, range(ends[number - 1] + 1, row.LastLevel + 1)) for number, row in enumerate(table, 1)}


def read_restaurant(assets, number):
    """Tables that it hasn't yet are drafted from its kitchen."""
    folder, journey = folder_of(assets, number), read_journey(assets)
    if number not in journey and number != EVENT_RESTAURANT:
        raise TableFaults([f"restaurants/restaurants.csv: there is no restaurant {number}"])
    levels = journey[number][1] if number in journey else EVENT_LEVELS
    items = {}
    if (folder / "items.csv").exists():
        items = {item.ID: item for _, item in read_table(folder / "items.csv", UpgradeDataJsonObjectModel)}
    try:
        kitchen = Kitchen(folder / "kitchen.json")
        if not (folder / "levels.csv").exists():
            items = draft_items(kitchen, levels, items)
            return Restaurant(number, folder, levels, kitchen, items, *draft_levels(kitchen, levels, sub_levels_of(number)))
    except (OSError, ValueError, KeyError) as found:
        said = f"{found} is missing" if isinstance(found, KeyError) else found
        raise TableFaults([f"{folder.name}/kitchen.json: {said}"])
    return _with_tables(number, levels, kitchen, items, folder)


def _with_tables(number, levels, kitchen, items, folder):
    faults = []

    def by_sub_level(table, model, place):
        """The rows of each sub-level as (where it stands, row)."""
        rows = {(level, sub): [] for level in levels for sub in sub_levels_of(number)}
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
    faults += [f"{folder.name}/items.csv: there is no item {item!r}" for item in sorted(kitchen.items - items.keys())]
    if faults:
        raise TableFaults(faults)
    rows = {place: found[0][1] for place, found in rows.items()}
    return Restaurant(number, folder, levels, kitchen, items, rows, orders)
