"""Levels show what a kitchen can do: no station makes nearly all that is ordered, and where only one is open yet, none of
its dishes is ordered over and over."""
from collections import Counter

MOST = 2 / 3  # of all dishes that are ordered in a sub-level
AIM = 0.6  # what is dealt anew keeps to that, from the first guests on: nobody knows yet how many will come
FEW = 6  # dishes, of which all may be alike


def kind_of(dish, known):
    """What must vary: the stations, or the dishes of the only one."""
    several = len({other.station["name"] for other in known}) > 1
    return dish.station["name"] if several else dish.name


def crowded(orders, known):
    """Whether one kind crowds out others."""
    counts = Counter(kind_of(dish, known) for order in orders for dish in order)
    return len(known) > 1 and counts.total() >= FEW and max(counts.values()) > MOST * counts.total()


def menus(restaurant):
    """Each sub-level with the dishes that have been ordered by then."""
    known = {}
    for place, orders in restaurant.orders.items():
        known |= {dish.name: dish for order in orders for dish in order}
        yield place, list(known.values())


def monotonous(restaurant):
    """The sub-levels in which something crowds out others."""
    return [place for place, known in menus(restaurant) if crowded(restaurant.orders[place], known)]


def deal_anew(orders, known):
    """Wherever one kind has been ordered too often by then, the rarest dish of another takes its place. The first customer's
    order stays: the kitchen's lesson cooks it."""
    kinds, dishes = Counter(), Counter()
    for order in orders:
        for place, dish in enumerate(order):
            if order is not orders[0] and kinds[kind_of(dish, known)] + 1 > AIM * (kinds.total() + 1) + 0.5:
                others = [other for other in known if kind_of(other, known) != kind_of(dish, known) and other not in order]
                dish = order[place] = min(others, key=lambda other: dishes[other.name], default=dish)
            kinds[kind_of(dish, known)] += 1
            dishes[dish.name] += 1
