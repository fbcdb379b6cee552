"""Fills a new restaurant's tables once, from the few numbers below; from then on the tables are the truth, and a designer
changes them by hand. Within a restaurant the days grow longer and busier from the first level to the last, each dish
comes when the menu says, and a target is what nine of ten steady cooks reach with the upgrades they can pay by then."""
import csv
import random
from dataclasses import asdict, dataclass
from statistics import mean

from estimate import Player, goes
from kitchen import Kitchen
from tables import (Difficulty, LevelJsonObjectModel, Limit, OrderJsonObjectModel, RestaurantRow, Rule, Target,
                    UpgradeDataJsonObjectModel, read_table)


@dataclass
class Cooker:
    """A stove, machine or row of plates: `seconds` to cook at first, `places` at each step."""
    name: str
    picture: str
    places: tuple = (1, 2, 3)
    seconds: int = 0
    burns: int = 10


@dataclass
class Food:
    """What a portion earns at first."""
    name: str
    picture: str
    coins: int


@dataclass
class Course:
    """One restaurant. Pairs are the values at its first and last level."""
    menu: dict  # dish: level of the restaurant on which it is first ordered
    cookers: dict  # items by id
    foods: dict
    first_price: int  # of the first upgrade; each further one costs `dearer` more
    dearer: int
    customers: tuple = (12, 28)
    dishes: tuple = (1.4, 2.1)  # in an order
    between: tuple = (4.5, 3.0)  # seconds between customers, besides `entering`
    entering: tuple = (2.0, 1.5)
    patience: tuple = (24, 18)
    seconds: tuple = (60, 100)  # of a level against the clock


COURSES = {
    1: Course(
        menu={"Roti": 1, "Chole Roti": 1, "Lassi": 3, "Chole Roti with Onion": 7, "Green Chole Roti": 13,
              "Green Chole Roti with Chilli": 21},
        cookers={"roti_pan": Cooker("Roti Pan", "pan", seconds=5),
                 "roti_plate": Cooker("Roti Plate", "plate"),
                 "lassi_machine": Cooker("Lassi Machine", "lassi_machine", seconds=7, burns=1)},
        foods={"roti": Food("Roti Dough", "dough", 6),
               "yellow_chickpeas": Food("Yellow Chickpeas", "box_yellow_chickpeas", 2),
               "lassi": Food("Mango Lassi", "glass_lassi", 5),
               "onion": Food("Onion", "box_onion", 3),
               "green_chickpeas": Food("Green Chickpeas", "box_green_chickpeas", 4),
               "red_chilli": Food("Red Chilli", "box_chilli", 3)},
        first_price=200, dearer=330,
        customers=(10, 28), dishes=(1.2, 1.9), between=(5.0, 3.0), entering=(2.5, 1.5), patience=(25, 18)),
    2: Course(
        menu={"Vada Pav": 1, "Vada Pav with Chutney": 2, "Bombay Halwa": 5, "Egg Toast": 10, "Vada Pav with Chilli": 17,
              "Egg Toast with Tomato": 25},
        cookers={"vada_stove": Cooker("Vada Stove", "stove_vada", seconds=5),
                 "vada_plate": Cooker("Pav Plate", "plate_pav_empty"),
                 "egg_pan": Cooker("Egg Pan", "pan_egg", seconds=5),
                 "egg_plate": Cooker("Toast Plate", "plate_toast_empty"),
                 "halwa_kettle": Cooker("Halwa Kettle", "halwa_kettle", seconds=8, burns=1)},
        foods={"pav_bun": Food("Pav Bun", "box_buns", 2),
               "vada": Food("Vada", "box_vada", 5),
               "pav_chutney": Food("Pav Chutney", "box_chutney", 2),
               "halwa": Food("Bombay Halwa", "cup_halwa", 6),
               "toast_bread": Food("Toast Bread", "box_bread", 2),
               "egg": Food("Egg", "box_eggs", 6),
               "green_chilli": Food("Green Chilli", "box_chillies", 3),
               "tomato": Food("Tomato", "box_tomatoes", 3)},
        first_price=500, dearer=115),
    3: Course(
        menu={"Methi Thepla": 1, "Thepla with Curd": 1, "Dabeli": 4, "Jalebi": 8, "Dabeli with Tomato Sauce": 13,
              "Thepla with Undhiyu": 19, "Festival Thepla": 25, "Dabeli with Green Chutney": 31},
        cookers={"thepla_tawa": Cooker("Thepla Tawa", "tawa", seconds=5),
                 "thepla_plate": Cooker("Thepla Plate", "plate_thepla"),
                 "dabeli_pan": Cooker("Dabeli Pan", "deep_pan", seconds=6),
                 "dabeli_plate": Cooker("Dabeli Plate", "plate_dabeli"),
                 "jalebi_pan": Cooker("Jalebi Pan", "jalebi_pan", seconds=8, burns=1)},
        foods={"thepla": Food("Thepla Dough", "dough", 8),
               "curd": Food("Curd", "curd_pot", 3),
               "dabeli": Food("Dabeli Bun", "dabeli_buns", 8),
               "jalebi": Food("Jalebi", "dish_jalebi", 7),
               "tomato_sauce": Food("Tomato Sauce", "tomato_sauce", 3),
               "undhiyu": Food("Undhiyu", "vegetables", 3),
               "green_chutney": Food("Green Chutney", "green_chutney", 3)},
        first_price=600, dearer=175),
    4: Course(
        menu={"Crispy Dosa": 1, "Dosa with Coconut Chutney": 2, "Steamed Idli": 4, "Tender Coconut Water": 7,
              "Butter Idli": 12, "Sambar Dosa": 17, "Dosa with Chutney and Sambar": 22, "Idli with Mint Chutney": 27,
              "Butter Idli with Mint Chutney": 33},
        cookers={"dosa_griddle": Cooker("Dosa Griddle", "griddle", seconds=5),
                 "dosa_leaf": Cooker("Dosa Leaf", "plate_dosa"),
                 "idli_steamer": Cooker("Idli Steamer", "steamer", seconds=6),
                 "idli_leaf": Cooker("Idli Leaf", "plate_idli"),
                 "coconut_barrel": Cooker("Coconut Barrel", "coconut_barrel", seconds=7, burns=1)},
        foods={"dosa": Food("Dosa Batter", "batter_dosa", 9),
               "coconut_chutney": Food("Coconut Chutney", "coconut_chutney", 3),
               "idli": Food("Idli Batter", "batter_idli", 9),
               "coconut_water": Food("Coconut Water", "coconut_full", 8),
               "butter": Food("Butter", "butter", 3),
               "sambar": Food("Sambar", "sambar", 3),
               "mint_chutney": Food("Mint Chutney", "mint_chutney", 3)},
        first_price=700, dearer=175),
    5: Course(
        menu={"Plain Ring Donut": 1, "Chocolate Donut": 1, "New York Slice": 4, "Strawberry Donut": 9,
              "Whipped Cream Donut": 15, "Chocolate Cream Donut": 21, "Strawberries and Cream Donut": 28},
        cookers={"donut_fryer": Cooker("Donut Fryer", "fryer", places=(2, 3, 4), seconds=6),
                 "donut_plate": Cooker("Donut Plate", "plate"),
                 "pizza_oven": Cooker("Pizza Oven", "oven", seconds=9, burns=1)},
        foods={"donut": Food("Donut Dough", "donut_dough", 9),
               "chocolate": Food("Chocolate", "box_chocolate", 4),
               "pizza": Food("Pizza", "slice", 10),
               "strawberry_glaze": Food("Strawberry Glaze", "box_pink", 4),
               "whipped_cream": Food("Whipped Cream", "box_cream", 4)},
        first_price=800, dearer=460),
}

# The goals of the sub-levels, one after another over and over.
TURNS = [
    (Target.COINS, Limit.CUSTOMERS, Rule.NONE), (Target.DISH, Limit.CUSTOMERS, Rule.NONE),
    (Target.COINS, Limit.TIMER, Rule.NONE), (Target.COINS, Limit.CUSTOMERS, Rule.NOBURNFOOD),
    (Target.LIKE, Limit.CUSTOMERS, Rule.NONE), (Target.DISH, Limit.TIMER, Rule.NONE),
    (Target.COINS, Limit.CUSTOMERS, Rule.DONTLOOSECUSTOMER), (Target.DISH, Limit.CUSTOMERS, Rule.DONTUSEDUSTBIN),
    (Target.COINS, Limit.CUSTOMERS, Rule.NONE), (Target.LIKE, Limit.TIMER, Rule.NONE),
    (Target.COINS, Limit.CUSTOMERS, Rule.DONTUSEDUSTBIN), (Target.COINS, Limit.TIMER, Rule.NOBURNFOOD),
    (Target.LIKE, Limit.CUSTOMERS, Rule.NOBURNFOOD), (Target.DISH, Limit.CUSTOMERS, Rule.DONTLOOSECUSTOMER),
]
# The game's very first levels: coins, then dishes, the clock and likes, and no rule to break.
FIRST_TURNS = [TURNS[turn] for turn in (0, 0, 0, 0, 1, 0, 2, 1, 0, 1, 2, 0, 4, 0, 1)]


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
    results = goes(row, orders, player.items, player.steps, count=100)
    if row.SpecialConstraint is Rule.DONTLOOSECUSTOMER and sum(result.lost > 0 for result in results) > 10:
        row.SpecialConstraint = Rule.NONE
    amounts = sorted(result.goal(row.levelTarget) for result in results)
    if row.GlobleLevel <= 5 or local <= 2:
        failing, share = 3, 0.8  # of a hundred cooks; of the best one's amount
    elif local <= 10:
        failing, share = 3, 0.92
    else:
        failing, share = 15, 0.96
    row.targetValue = int(min(amounts[failing], share * amounts[-1]))
    return round(mean(result.earned(row.levelTarget) for result in results))


def fill(assets, number):
    """Writes the tables of a restaurant that has none yet."""
    folder = assets / f"tables/restaurant{number}"
    if folder.exists():
        raise SystemExit(f"restaurant {number} has its tables; edit them, or take them away first")
    course, kitchen = COURSES[number], Kitchen(assets / f"art/restaurant{number}/kitchen.json")
    ends = [0] + [row.LastLevel for _, row in read_table(assets / "tables/restaurants.csv", RestaurantRow)]
    levels = range(ends[number - 1] + 1, ends[number] + 1)
    player = Player(make_items(course, kitchen, levels[0]), 800 if number == 1 else 0)

    rows, customers, luck = [], [], random.Random(number)
    for place, (level, sub) in enumerate((level, sub) for level in levels for sub in (1, 2, 3)):
        turns = FIRST_TURNS if number == 1 and place < len(FIRST_TURNS) else TURNS
        local = level - ends[number - 1]
        row, orders = make_level(course, kitchen, level, sub, local, turns[place % len(turns)], luck)
        row.Key = int(sub == (1 if local <= 5 else 1 + local % 3))
        player.earn(set_target(row, orders, player, local), level)
        rows.append(row)
        customers += [OrderJsonObjectModel(MAIN=level, SUB=sub, **{f"Order_{place}": dish.name for place, dish in enumerate(order, 1)})
                      for order in orders]
    folder.mkdir(parents=True)
    write_table(folder / "items.csv", player.items.values())
    write_table(folder / "levels.csv", rows)
    write_table(folder / "orders.csv", customers)
    price = sum(sum(item.Price) for item in player.items.values())
    print(f"restaurant {number}: {player.earned} coins earned, upgrades cost {price}: {player.earned / price:.0%}")


def write_table(path, records):
    def cells(record):
        for name, value in asdict(record).items():
            if isinstance(value, list):
                yield from ((f"{name}_{step}", value[step] if step < len(value) else "") for step in range(3))
            else:
                yield name, getattr(value, "name", value)

    records = [dict(cells(record)) for record in records]
    with open(path, "w", newline="", encoding="utf-8") as file:
        writer = csv.DictWriter(file, records[0], lineterminator="\n")
        writer.writeheader()
        writer.writerows(records)
