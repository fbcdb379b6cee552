"""A restaurant's first levels show what its kitchen can do: no dish is ordered over and over."""
from collections import Counter

FIRST_LEVELS = 5  # of a restaurant
MOST = 0.7  # of all dishes that are ordered in a sub-level
AIM = 0.6  # what is dealt anew keeps to that
FEW = 6  # dishes, of which all may be alike


def shares(orders):
    """How much of what is ordered each dish makes, the commonest first, as (dish, share)."""
    counts = Counter(id(dish) for order in orders for dish in order)
    dishes = {id(dish): dish for order in orders for dish in order}
    return [(dishes[key], count / counts.total()) for key, count in counts.most_common()]


def unlocked(required, level, sub):
    """An item of the next level is there from the second sub-level on."""
    return required <= level or (required == level + 1 and sub > 1)


def known_dishes(restaurant, level, sub):
    return [dish for dish in restaurant.kitchen.dishes.values()
            if all(unlocked(restaurant.items[item].Unlockatlevel, level, sub) for item in restaurant.kitchen.needs(dish))]


def monotonous(restaurant):
    """The first levels' sub-levels in which one dish crowds out others, as {(level, sub-level): dish}."""
    found = {}
    for (level, sub), orders in restaurant.orders.items():
        if restaurant.levels.index(level) < FIRST_LEVELS and sum(map(len, orders)) >= FEW:
            dish, share = shares(orders)[0]
            if share > MOST and len(known_dishes(restaurant, level, sub)) > 1:
                found[level, sub] = dish
    return found


def deal_anew(orders, known):
    """Others take the place of the commonest dish here and there, until it is common no more. The first customer's order
    stays: the kitchen's lesson cooks it."""
    places = [(order, place) for order in orders[1:] for place in range(len(order))]
    for order, place in places[::3] + places[1::3] + places[2::3]:
        dish, share = shares(orders)[0]
        if share <= AIM:
            break
        rare = min((other for other in known if other is not dish and other not in order), default=None,
                   key=lambda other: sum(order.count(other) for order in orders))
        if order[place] is dish and rare:
            order[place] = rare
