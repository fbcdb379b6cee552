"""Turns the restaurants' packages into what the game loads. The build calls it, and all goes to its folder assets_made:

    packages/06/     what only restaurant 6 needs, under the paths that the game asks for
    summaries/       what each package adds to the files that all restaurants share
    restaurants.json, dish_tags.json, MultiLanguage/, art/map/places/     those files
    products.json    all that is sold, from the files of that name

A package is read and found sound before the first of its files is written."""
import json
import shutil
from posixpath import normpath

from files import write
from languages import dictionaries
from package import EVENT_RESTAURANT, folder_of, packages, read_journey, read_restaurant
from pictures import body, built, pictures_of, upgraded
from tables import Difficulty, TableFaults

COMMON_TUNES = 5  # restaurants without a tune take turns with those of the first ones
# What a package draws for the map, which shows it before the package is there.
FOR_THE_MAP = {"card": "places/place{}", "landmark": "world/landmark{}@foot",
               **{kind: f"world/{kind}{{}}" for kind in ("sky", "cloud", "bird", "land", "sights")}}


def made_folder(made, number):
    return made / f"packages/{number:02}"


def make_package(assets, made, number):
    restaurant = read_restaurant(assets, number)
    pictures = pictures_of(restaurant.folder)
    shown = {f"{_on_the_map(kind, number)}.svg": pictures.pop(f"{kind}.svg", None) for kind in FOR_THE_MAP}
    summary = _summary(restaurant) | {"map": {path: picture for path, picture in shown.items() if picture}}
    read = [*restaurant.folder.glob("*.json"), *restaurant.folder.glob("*moves.txt")]
    house = _house(assets, number)
    own = pictures | upgraded(_ware(restaurant), pictures, restaurant.folder, house) | built(pictures, house)
    own |= {file.name: file.read_text(encoding="utf-8") for file in read}
    files = game_files(restaurant, pictures) | {normpath(f"art/restaurant{number}/{name}"): text for name, text in own.items()}
    folder = made_folder(made, number)
    for old in folder.rglob("*.*"):
        if str(old.relative_to(folder)) not in files:
            old.unlink()
    write_files(folder, files)
    write_files(made, {f"summaries/{number:02}.json": json.dumps(summary)})


def _house(assets, number):
    """What its best ware has in common. The event's restaurant has what the first one has."""
    from art.dress import House
    from art.materials import LACQUERS, METALS
    from art.ornaments import ORNAMENTS

    journey = read_journey(assets)
    row, _ = journey.get(number) or journey[1]
    house = House(row.Metal, row.Lacquer, row.Ornament)
    for word, known in ((house.metal, METALS), (house.lacquer, LACQUERS), (house.ornament, ORNAMENTS)):
        if word not in known:
            raise TableFaults([f"restaurants/restaurants.csv: {word!r} is none of {', '.join(known)}"])
    return house


def _ware(restaurant):
    """The pictures that look better with each upgrade, and whether they wear the restaurant's ornament: only stoves and
    machines do, where it covers no food. Of what is painted together only that which lies lowest has one. Where food wins
    medals, the game hangs the ornament in their place."""
    kitchen, ware, standing, bare = restaurant.kitchen, set(), set(), set()
    medals = {_rosette_at(item, kitchen) for item in restaurant.items.values()}
    in_front = {thing["item"] for thing in kitchen.things.values() if "item" in thing and not thing.get("behind")}
    for item in restaurant.items.values():
        ware |= {item.Picture, kitchen.look(item.Picture)[0]}
    for station in kitchen.stations:
        stoves, plates = ([set(look) for look in station.get(looks, {}).values()] for looks in ("slot_looks", "plate_looks"))
        ware |= set.intersection(*stoves) if stoves else set()
        (bare if station["name"] in medals else standing).update(station.get("slot_looks", {}).get("Idle", [])[:1])
        if station.get("plate_looks", {}).get("Idle"):
            ware |= set.intersection(*plates) or set.union(*plates)
    for thing in kitchen.things.values():
        if thing.get("behind") and thing.get("item") in in_front:  # the mat below what belongs to the item
            continue
        station = kitchen.named.get(thing.get("station"))
        for first, *others in filter(None, (thing["look"], *thing.get("looks", {}).values())):
            if "item" in thing:
                ware |= {first, *others}
            elif thing.get("behind") and station and station.get("plate_looks", {}).get("Idle") == []:
                ware.add(first)
            elif station and first == restaurant.items[station["item"]].Picture:  # a stove on which the slots lie
                standing.add(first)
                bare |= set(station.get("slot_looks", {}).get("Idle", []))
    return {picture: picture in standing - bare for picture in ware}


def game_files(restaurant, pictures=None):
    """What the game loads of a restaurant's tables, as {path: text}. Only who sells upgrades needs the pictures."""
    opened = [dish for dish in restaurant.kitchen.dishes.values()
              if all(restaurant.items[item].Unlockatlevel <= restaurant.levels[0] for item in dish.items)]
    return {f"leveldata/restaurant{restaurant.number}.json": level_file(restaurant.rows, restaurant.orders),
            f"ScriptableItemsData/Truck{restaurant.number}.json":
                _lines([_item(item, restaurant, pictures) for item in restaurant.items.values()]),
            f"recipes/restaurant{restaurant.number}.json": _lines(restaurant.kitchen.recipes(opened))}


def level_file(rows, orders):
    """The sub-levels of these rows as the game reads them."""
    return _lines({f"MyLevel-{level}-{sub}": level_of(row, _dishes(orders[level, sub])) for (level, sub), row in rows.items()})


def _dishes(orders):
    """The first digit of a dish's code is its food, the rest the recipe."""
    return [[(int(dish.code[0]), int(dish.code[1:] or 0)) for dish in order] for order in orders]


def level_of(row, orders):
    return {
        "levelTarget": row.levelTarget, "targetValue": row.targetValue,
        "mainConstraint": row.Mainconstraint, "constraintValue": row.constraintValue,
        "specialConstraint": row.SpecialConstraint,
        "firstCustomerSpawnTime": row.firstCustomerSpawnTime, "initialCustomerSpawns": row.isMultipleCustomerSpawn,
        "customerWaitTime": row.customerWaitTime, "nextCustomerTime": row.nextCustomerTime,
        "timeVariation": row.CustomerPatienceRandomness, "gemsReward": row.Gems,
        "orders": orders,
    }


def _item(item, restaurant, pictures):
    folder = f"art/restaurant{restaurant.number}"
    look = restaurant.kitchen.look(item.Picture)
    return {
        "ItemID": item.ID, "ItemName": item.Item, "ItemUpgradeSprite": [normpath(f"{folder}/{picture}") for picture in look],
        "Body": body(look, pictures, restaurant.folder) if pictures else [],
        "MinimumLevelRequiredForUpgrade": item.Unlockatlevel, "ItemCost": item.Coincost, "UpgradeCost": item.Price,
        "CookTime": item.CookTime, "BurnTime": item.BurnTime, "numberOfServing": item.Serving,
        "Row": item.Row, "Column": item.Column, "RosetteAt": _rosette_at(item, restaurant.kitchen),
    }


def _rosette_at(item, kitchen):
    """The station whose ware wears its rosette. Other food is seen to be better by its stall, or by the plates and glasses
    on which a machine serves it."""
    station = kitchen.cooker(item.ID)
    served = station and station["kind"] == "machine" and not station.get("holds")
    return station["name"] if station and not served else ""


def _summary(restaurant):
    record, rows = restaurant.kitchen.record, restaurant.rows.values()
    return {"name": record.get("name"),
            "tune": restaurant.number if (restaurant.folder / "tune.txt").exists() else record.get("tune"),
            "codes": [dish.code for dish in restaurant.kitchen.dishes.values()],
            "keys": [(row.GlobleLevel, row.SubLevel - 1) for row in rows if row.Key],
            "hard": sorted({row.GlobleLevel for row in rows if row.difficulty is Difficulty.HARD})}


def make_shared(assets, made):
    """From the summaries, so that a change to one restaurant doesn't read the tables of all."""
    summaries = {number: json.loads((made / f"summaries/{number:02}.json").read_text()) for number in packages(assets)}
    for folder in made.glob("packages/*"):
        if not (folder_of(assets, int(folder.name)) / "kitchen.json").exists():
            shutil.rmtree(folder)
    files = {path: picture for summary in summaries.values() for path, picture in summary["map"].items()}
    drawn = {name for kind in FOR_THE_MAP for number in summaries for name in [_on_the_map(kind, number)]
             if f"{name}.svg" in files or (assets / f"{name}.svg").exists()}
    on_the_way = {number: summary for number, summary in summaries.items() if number != EVENT_RESTAURANT}
    journey = read_journey(assets)
    files["restaurants.json"] = _lines(
        _restaurant_table(journey, on_the_way, drawn) | {"TruckMusic": _tunes({**journey, **summaries}, summaries)})
    files["dish_tags.json"] = json.dumps(sorted({code for summary in summaries.values() for code in summary["codes"]}))
    files["products.json"] = _lines({name: product for file in sorted(assets.rglob("products.json"))
                                     for name, product in json.loads(file.read_text(encoding="utf-8")).items()})
    files |= dictionaries(assets)
    write_files(made, files)


def _on_the_map(kind, number):
    return "art/map/" + FOR_THE_MAP[kind].format(number)


def _restaurant_table(journey, summaries, drawn):
    def own(number, fact):
        return summaries.get(number, {}).get(fact)

    def picture(kind, number, otherwise):
        name = _on_the_map(kind, number)
        return name if name in drawn else otherwise

    # A level whose restaurant isn't built yet will carry its key on the last sub-level.
    keys = {level: 2 for _, levels in journey.values() for level in levels}
    keys.update(key for summary in summaries.values() for key in summary["keys"])
    rows = {number: row for number, (row, _) in journey.items()}
    return {
        "TruckLevelStart": [levels.start - 1 for _, levels in journey.values()],
        "TruckLevelLimit": [row.LastLevel for row in rows.values()],
        "TruckNames": [own(number, "name") or row.Name for number, row in rows.items()],
        "TruckTabSprites": [picture("card", number, "art/map/places/covered") for number in rows],
        "Climates": [row.Climate for row in rows.values()],
        "GuestsWear": [row.GuestsWear for row in rows.values()],
        "TruckLands": [picture("land", number, _on_the_map("land", 1)) for number in rows],
        "AllGameKeysList": list(keys.values()),
        "hardLevels": [level for summary in summaries.values() for level in summary["hard"]],
        "extraShiftLevels": [level for row in rows.values() for level in row.ExtraShift],
    }


def _tunes(numbers, summaries):
    """By restaurant. One without a tune of its own borrows another's."""
    def tune(number):
        return summaries.get(number, {}).get("tune") or (number - 1) % COMMON_TUNES + 1

    return {number: f"Restaurant{tune(number)}Music" for number in numbers}


def _lines(records):
    """JSON with one line for each record, which reads and compares well."""
    def text(record):
        nested = isinstance(record, list) and any(isinstance(entry, dict) for entry in record)
        return _lines(record) if nested else json.dumps(record)

    if isinstance(records, dict):
        return "{\n" + ",\n".join(f"{json.dumps(name)}: {text(record)}" for name, record in records.items()) + "\n}"
    return "[\n" + ",\n".join(map(json.dumps, records)) + "\n]"


def write_files(folder, files):
    for path, text in files.items():
        write(folder / path, text)
