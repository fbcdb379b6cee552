"""A restaurant's first tables, guessed from its kitchen alone: the items with their values, and levels that grow longer
and busier. The build uses them while a package has none, so that a new kitchen can be played at once; tune.py has them
played until they fit, and writes them down."""
import random
from itertools import product

from tables import Difficulty, LevelJsonObjectModel, Limit, Rule, Target, UpgradeDataJsonObjectModel
from variety import deal_anew

MOST_ORDERS = 40
LAST_PATIENT_LEVEL = 5  # of the game: up to here nobody leaves unserved, and customers take their time
LAST_NEW_DISH = 32  # level of a restaurant
STEPS = range(3)  # of an item: as it comes, and two upgrades
PRICES = (150, 3000)  # of the first and the last upgrade
SHELVES, COLUMNS = 3, 5  # of the upgrade screen; its shelves hold more when they must

# At a restaurant's first and last level.
SECONDS = (70, 150)  # that a level takes
DISHES = (1.2, 1.9)  # in an order
ENTERING = (2.2, 1.5)  # seconds in which nobody else comes, at least
PATIENCE = (26, 20)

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
# The game's very first levels: coins, then dishes and the clock, and no rule to break. A kitchen without any upgrade
# is too slow to ask for likes.
FIRST_TURNS = [TURNS[turn] for turn in (0, 0, 0, 0, 1, 0, 2, 1, 0, 1, 2, 0, 2, 0, 1)]


def menu(kitchen):
    """The level of the restaurant on which each dish is first ordered. Where the kitchen doesn't say, they come in its
    order: two at once, the next ones soon, the last ones far apart."""
    later = max(len(kitchen.dishes) - 2, 1)
    last = min(LAST_NEW_DISH, 6 * later)
    return {dish: dish.level or 1 + round((last - 1) * (max(place - 1, 0) / later) ** 1.3)
            for place, dish in enumerate(kitchen.dishes.values())}


def draft_items(kitchen, levels, written):
    """All items of the kitchen. Those that are `written` keep their values; when an item opens and what its upgrades
    cost follows from the menu."""
    opens = {}
    for dish, level in sorted(menu(kitchen).items(), key=lambda entry: entry[1]):
        for item in kitchen.needs(dish):
            opens.setdefault(item, level)
    items = dict(written)
    for id in [*opens, *sorted(kitchen.items - opens.keys())]:
        items[id] = written.get(id) or _item(kitchen, id)
    for item in items.values():
        item.Unlockatlevel = levels[opens.get(item.ID, 1) - 1]
    draft_prices(items)
    if any(not item.Row for item in items.values()):
        _arrange(items.values())
    return items


def draft_prices(items):
    """The later a player is expected to buy an upgrade, the dearer it is."""
    due = sorted((item.Unlockatlevel + 15 * step, not item.Serving, item.ID, step)
                 for item in items.values() for step in range(1, len(item.Price)))
    for place, (_, _, id, step) in enumerate(due):
        items[id].Price[step] = round(PRICES[0] + (PRICES[1] - PRICES[0]) * place / len(due))


def _item(kitchen, id):
    """Named after its id, and shown as it stands in the kitchen."""
    item = UpgradeDataJsonObjectModel(Item=id.replace("_", " ").title(), ID=id, Picture="", Row=0, Column=0,
                                      Unlockatlevel=0, Price=[0 for _ in STEPS])

    def growing(places):
        return [max(1, round(len(places) * (step + 1) / len(STEPS))) for step in STEPS]

    for station in reversed(kitchen.stations):  # of those that share an item, the first has the picture
        machine = station["kind"] == "machine"
        if id == station["item"] and "slots" in station:
            item.Picture = "".join(station["slot_looks"]["Idle"][-1:])
            item.CookTime = [(8 if machine else 5) - step for step in STEPS]
            item.BurnTime = [1 if machine else 10 for _ in STEPS]
            item.Serving = growing(station["plates" if machine else "slots"])
        elif id == kitchen.plate_item(station) and "plates" in station:
            item.Picture = "".join(station["plate_looks"]["Idle"][-1:])
            first_row = [plate for plate in station["plates"] if plate.get("name") == station["plates"][0].get("name")]
            item.Serving = growing(first_row if station["kind"] == "fryer" else station["plates"])
    dishes = sorted((dish for dish in kitchen.dishes.values() if id in dish.items), key=lambda dish: len(dish.items))
    if dishes or not item.Serving:
        main = any(dish.items[0] == id for dish in dishes)
        coins = (9 if main else 4) + kitchen.record["restaurant"] // (8 if main else 16)
        item.Coincost = [coins + step * -(-coins // 3) for step in STEPS]
    stalls = [thing["look"][-1] for thing in kitchen.things.values() if thing.get("item") == id and thing["look"]]
    item.Picture = item.Picture or next(iter(stalls + [dish.picture for dish in dishes]), "")
    return item


def _arrange(items):
    """On the upgrade screen: what cooks and holds comes first, the food in rows of its own."""
    row = 0
    for group in ([item for item in items if item.Serving], [item for item in items if not item.Serving]):
        rows = -(-len(group) // COLUMNS)
        for place, item in enumerate(group):
            down, across = divmod(place, -(-len(group) // rows))
            item.Row, item.Column = row + 1 + down, 1 + across
        row += rows
    if row > SHELVES:
        for place, item in enumerate(sorted(items, key=lambda item: (item.Row, item.Column))):
            down, across = divmod(place, -(-len(items) // SHELVES))
            item.Row, item.Column = 1 + down, 1 + across


def grown(local):
    """How far the restaurant has grown at its level `local`, from 0 to 1: fast at first, then ever more slowly."""
    return ((local - 1) / 39) ** 0.5


def draft_levels(kitchen, levels, sub_levels):
    """The rows and the orders of all sub-levels."""
    luck = random.Random(levels[0])
    rows, orders = {}, {}
    for turn, (level, sub) in enumerate(product(levels, sub_levels)):
        turns = FIRST_TURNS if turn < len(FIRST_TURNS) and levels[0] == 1 else TURNS
        local = level - levels[0] + 1
        rows[level, sub] = _level(level, sub, local, turns[turn % len(turns)])
        rows[level, sub].Key |= len(sub_levels) == 1
        orders[level, sub] = _orders(menu(kitchen), level, local, luck)
    return rows, orders


def _between(pair, local):
    return pair[0] + (pair[1] - pair[0]) * grown(local)


def seconds(local):
    return round(_between(SECONDS, local) / 5) * 5


def entering(local):
    return round(_between(ENTERING, local), 1)


def patience(local):
    return round(_between(PATIENCE, local))


def _level(level, sub, local, turn):
    """With customers far apart and a modest target."""
    target, limit, rule = turn
    wait = 6
    customers = seconds(local) // (wait + 2)
    return LevelJsonObjectModel(
        GlobleLevel=level, SubLevel=sub, difficulty=Difficulty.HARD if local % 10 == 0 else Difficulty(local > 5),
        Key=int(sub == (1 if local <= 5 else 1 + local % 3)),
        levelTarget=target, targetValue=customers * (8 if target is Target.COINS else 1) // 2,
        Mainconstraint=limit, constraintValue=seconds(local) if limit is Limit.TIMER else customers,
        SpecialConstraint=rule, firstCustomerSpawnTime=entering(local), isMultipleCustomerSpawn=min(sub - 1, local // 8),
        nextCustomerTime=wait, customerWaitTime=patience(local) + 10,
        CustomerPatienceRandomness=round(0.2 + 0.3 * grown(local), 1), Gems=2 if local % 10 == 0 else 1)


def _orders(menu, level, local, luck):
    known = [dish for dish, first in menu.items() if first <= local]
    weights = [3 if local - menu[dish] < 2 else 1 + len(dish.toppings) * grown(local) for dish in known]
    orders = []
    for _ in range(MOST_ORDERS):
        size = min(3, max(1, round(luck.gauss(_between(DISHES, local), 0.6))))
        dishes = luck.choices(known, weights, k=size)
        # A machine makes one at a time: nobody waits for two of its dishes.
        orders.append([dish for place, dish in enumerate(dishes)
                       if dish.station["kind"] != "machine" or dish not in dishes[:place]])
    deal_anew(orders, known)
    if level <= LAST_PATIENT_LEVEL:  # the first who come want little
        orders[:5] = sorted(orders[:5], key=lambda order: sum(dish.hand_taps for dish in order))
    return orders
