"""What must hold between tables, kitchens and pictures so that every level can be played: what a customer orders can be
made, is paid for and is unlocked. That a kitchen has every object and state that its taps use is seen by the game when it
builds one; the program brisolo-kitchens has it build them all."""
import re
import sys
from collections import Counter
from posixpath import normpath

from build_up import faults_of_build_up
from contests import faults_of_contests
from draft import SHELVES
from event_paths import faults_of_event_paths
from events import faults_of_events
from gifts import faults_of_gifts
from languages import faults_of_languages
from lessons import faults_of_lessons
from make import made_folder
from package import packages, read_journey, read_restaurant, sub_levels_of
from players import LEAST, Player, plain_service
from rewards import faults_of_rewards
from shop import faults_of_shop
from social import faults_of_social
from tables import Limit, Target
from texts import faults_of_texts, read_texts
from variety import monotonous

LEVELS_AT_MOST = 40  # buttons on a restaurant's map
ORDERS_AT_MOST = 40
WALK_IN = 3.0  # seconds; a customer must have its order before it stands at the counter


def faults_of_journey(journey):
    for number, (row, levels) in journey.items():
        if not 0 < len(levels) <= LEVELS_AT_MOST:
            yield f"restaurant {number} has {len(levels)} levels, not 1 to {LEVELS_AT_MOST}"
        if not set(row.ExtraShift) <= set(levels):
            yield f"restaurant {number} has an extra shift on a level of another restaurant"


def faults_of_the_end(journey, restaurants):
    """After the journey "Play" offers the newest restaurant's last extra shift. One for likes counts for every event."""
    number, (row, _) = list(journey.items())[-1]
    for restaurant in restaurants:
        if restaurant.number == number and restaurant.rows[row.ExtraShift[-1], 3].levelTarget is not Target.LIKE:
            yield f"the last extra shift of restaurant {number} isn't for likes"


def faults_of_looks(kitchen, is_drawn):
    looks = list(kitchen.record["locked"].values())
    for thing in kitchen.things.values():
        looks += [thing["look"], thing.get("cover", []), *thing.get("looks", {}).values()]
        looks += [part["look"] for part in thing.get("inside", [])]
    for station in kitchen.record["stations"]:
        looks += [*station.get("slot_looks", {}).values(), *station.get("plate_looks", {}).values()]
        looks += [station.get("plate_cover", []), *(slot.get("cover", []) for slot in station.get("slots", []))]
        looks += [look for plate in station.get("plates", []) for look in plate.get("looks", {}).values()]
        looks += [part["look"] for part in station.get("inside", [])]
    pictures = {picture for look in looks for picture in look} | {dish.picture for dish in kitchen.dishes.values()}
    pictures |= {"backdrop", "counter", "awning"}
    yield from (f"there is no picture {name!r}" for name in sorted(pictures) if not is_drawn(name))


def faults_of_sounds(kitchen, assets, package):
    """Whatever cooks is heard, and so is what lands on a plate."""
    files = [*assets.glob("scores/effects/*.txt"), *package.glob("sounds.txt")]
    scores = "".join(score.read_text(encoding="utf-8") for score in files)
    recorded = set(re.findall(r"^sound (\w+)", scores, re.MULTILINE))
    for station in kitchen.stations:
        sounds = station.get("sounds", {})
        moments = {"machine": ("making", "plate"), "plates": ()}.get(station["kind"], ("cook", "plate"))
        if station["kind"] == "fryer" and "heat_bar" not in station:  # its tap is all that is heard
            moments = ("cook",)
        yield from (f"{station['name']!r} has no sound for {moment!r}" for moment in moments if not sounds.get(moment))
        clips = {clip for clips in sounds.values() for clip in clips}
        yield from (f"there is no sound {clip!r}" for clip in sorted(clips - recorded))


def faults_of_dishes(kitchen, items):
    codes = Counter(dish.code for dish in kitchen.dishes.values())
    yield from (f"two dishes have the code {code!r}" for code, count in codes.items() if count > 1)
    names = Counter(dish["name"] for dish in kitchen.record["dishes"])
    yield from (f"two dishes have the name {name!r}" for name, count in names.items() if count > 1)
    for dish in kitchen.dishes.values():
        if not dish.taps:
            yield f"{dish.name!r} has no recipe: no taps make it"
        if not dish.items or not all(items[item].Coincost for item in dish.items):
            yield f"{dish.name!r} has a part without a price"
        yield from (f"{dish.name!r} is made with {tap!r}, which isn't there" for tap in dish.taps
                    if tap not in kitchen.things and tap not in kitchen.owners)


def faults_of_places(kitchen, items):
    """An upgrade can't give more stoves or plates than the kitchen has room for."""
    for station in kitchen.stations:
        rooms = {kitchen.plate_item(station): station["plates"]} if "plates" in station else {}
        if station["kind"] in ("manual", "fryer"):
            # One item for both may count either: an oven whose batches grow has a single slot.
            rooms[station["item"]] = max(station["slots"], rooms.get(station["item"], []), key=len)
        yield from (f"there is no room for {max(items[item].Serving)} of {item!r}" for item, room in rooms.items()
                    if max(items[item].Serving, default=0) > len(room))


def faults_of_items(restaurant, is_drawn):
    places = Counter((item.Row, item.Column) for item in restaurant.items.values())
    for item in restaurant.items.values():
        here = f"{restaurant.folder.name}/items.csv: {item.ID}"
        values = (item.Coincost, item.CookTime, item.BurnTime, item.Serving)
        if any(steps and len(steps) != len(item.Price) for steps in values) or not any(values):
            yield f"{here}: has not one value for each of its {len(item.Price)} prices"
        if item.Unlockatlevel not in restaurant.levels:
            yield f"{here}: unlocks at level {item.Unlockatlevel}, which is another restaurant's"
        if not 1 <= item.Row <= SHELVES:
            yield f"{here}: stands in row {item.Row}, but the upgrade screen has {SHELVES}"
        if places[item.Row, item.Column] > 1:
            yield f"{here}: shares its place on the upgrade screen"
        if not is_drawn(item.Picture):
            yield f"{here}: there is no picture {item.Picture!r}"


def faults_of_levels(restaurant):
    for level in restaurant.levels:
        keys = sum(restaurant.rows[level, sub].Key for sub in sub_levels_of(restaurant.number))
        if keys != 1:
            yield f"level {level} has {keys} keys, not one"
    for (level, sub), row in restaurant.rows.items():
        if row.targetValue < 1 or row.constraintValue < (1 if row.Mainconstraint is Limit.TIMER else 3):
            yield f"level {level}-{sub} has no target, or too little time or too few customers"
        if not 0 < row.firstCustomerSpawnTime < WALK_IN:
            yield f"level {level}-{sub}: firstCustomerSpawnTime isn't between 0 and {WALK_IN} s"


def faults_of_goals(restaurant):
    """Who serves everybody wins, also without combos, and with no more upgrades than the goals so far have paid for; who
    serves a few doesn't."""
    player, least = Player(restaurant), 0 if restaurant.is_draft else LEAST
    for level in restaurant.levels:
        for sub in sub_levels_of(restaurant.number):
            row = restaurant.rows[level, sub]
            most = plain_service(restaurant, row, player.counted_on(level))
            if not least * most <= row.targetValue <= most:
                yield f"level {level}-{sub} asks for {row.targetValue}, but all who come bring {most}"
        player.just_win(level)


def unlocked(required, level, sub):
    """An item of the next level is there from the second sub-level on."""
    return required <= level or (required == level + 1 and sub > 1)


def faults_of_orders(restaurant):
    needs = {dish: sorted(restaurant.kitchen.needs(dish)) for dish in restaurant.kitchen.dishes.values()}
    for (level, sub), orders in restaurant.orders.items():
        if len(orders) > ORDERS_AT_MOST:
            yield f"level {level}-{sub} has more than {ORDERS_AT_MOST} orders"
        for dish in dict.fromkeys(dish for order in orders for dish in order):
            yield from (f"{item} req {restaurant.items[item].Unlockatlevel} CALLED {level}-{sub} item {dish.code}"
                        for item in needs[dish] if not unlocked(restaurant.items[item].Unlockatlevel, level, sub))
    yield from (f"level {level}-{sub}: nearly all want the same; tools/balance {restaurant.number} fair"
                for level, sub in monotonous(restaurant))


def faults_of_names(restaurant, journey, made):
    """What players read of a restaurant is among the game's texts."""
    names = [restaurant.kitchen.record.get("name") or journey[restaurant.number][0].Name,
             *(item.Item for item in restaurant.items.values())]
    english = read_texts(made / "MultiLanguage/en.json")
    yield from (f"{restaurant.folder.name}/texts.csv: lacks {name!r}" for name in names if name not in english)


def faults_of_package(restaurant, assets, made):
    def is_drawn(picture):
        path = normpath(f"art/restaurant{restaurant.number}/{picture}.svg")
        return (made_folder(made, restaurant.number) / path).exists() or (assets / path).exists()

    kitchen = restaurant.kitchen
    if kitchen.record["restaurant"] != restaurant.number:
        yield f"{restaurant.folder.name}/kitchen.json: calls itself restaurant {kitchen.record['restaurant']}"
    for found in (faults_of_looks(kitchen, is_drawn), faults_of_sounds(kitchen, assets, restaurant.folder),
                  faults_of_dishes(kitchen, restaurant.items), faults_of_places(kitchen, restaurant.items)):
        yield from (f"{restaurant.folder.name}/kitchen.json: {fault}" for fault in found)
    yield from faults_of_items(restaurant, is_drawn)
    for table, found in (("levels", [*faults_of_levels(restaurant), *faults_of_goals(restaurant)]), ("orders", faults_of_orders(restaurant))):
        yield from (f"{restaurant.folder.name}/{table}.csv: {fault}" for fault in found)


def faults(assets, made):
    journey = read_journey(assets)
    yield from faults_of_journey(journey)
    restaurants = [read_restaurant(assets, number) for number in packages(assets)]
    yield from faults_of_the_end(journey, restaurants)
    yield from faults_of_lessons(assets, restaurants)
    for restaurant in restaurants:
        yield from faults_of_package(restaurant, assets, made)
        if (restaurant.folder / "items.csv").exists():
            yield from faults_of_names(restaurant, journey, made)
        if restaurant.is_event:
            yield from faults_of_build_up(restaurant, assets, made)


def check(assets, made):
    if found := [*faults(assets, made), *faults_of_events(assets), *faults_of_rewards(assets),
                 *faults_of_contests(assets), *faults_of_gifts(assets), *faults_of_event_paths(assets),
                 *faults_of_shop(assets), *faults_of_social(assets), *faults_of_texts(assets),
                 *faults_of_languages(assets)]:
        sys.exit("\n".join(found))
