"""What must hold for the lessons (assets/lessons/readme.txt): each has a key of its own, and all that a step names
exists."""
import json
import re
from collections import Counter

from tables import Target

OCCASIONS = {"level", "map", "upgrades", "idle", "burnt", "first dish", "new dish", "build-up", "garden", "first moon"}
SMALLEST_REST = 3  # customers that a level keeps after those of its lesson


def _source(assets, pattern):
    return "".join(file.read_text(encoding="utf-8") for file in (assets.parent / "src").glob(pattern))


def _names_in_kitchen(record):
    stations = record["stations"]
    return {"Plate", *(part["name"] for part in stations + record["things"]),
            *(slot["name"] for station in stations for slot in station.get("slots", []))}


def _faults_of_record(record, kinds, code, restaurant):
    """Of a step or a condition. A button is named in the code, a booster's after its id."""
    if record["is"] not in kinds:
        yield f"nothing is of the kind {record['is']!r}"
    for name in (record[field] for field in ("button", "at", "objectToEnable") if field in record):
        if json.dumps(re.sub("^(Booster|InForce)_", "", name)) not in code:
            yield f"there is no {name!r} on any screen"
    things = [name for field in ("thing", "station") if field in record for name in record[field].split("/")]
    dishes = record.get("dishes", []) + [record[field] for field in ("itemCode",) if field in record]
    items = [record["ItemID"]] if "ItemID" in record else []
    if not restaurant:
        yield from (f"{name!r} belongs to a restaurant, and so does its lesson" for name in things + dishes + items)
        return
    kitchen = restaurant.kitchen
    yield from (f"there is no {name!r} in the kitchen" for name in things if name not in _names_in_kitchen(kitchen.record))
    codes = {dish.code for dish in kitchen.dishes.values()}
    yield from (f"there is no dish {dish!r}" for dish in dishes if dish not in codes)
    yield from (f"there is no item {item!r}" for item in items if item not in restaurant.items)


def _customers_of(lesson):
    return sum(step.get("customerCount", step["is"] == "GenerateSingleCustomer") for step in lesson["steps"])


def _asks_for_coins(restaurants, level):
    return all(it.rows[level, 1].levelTarget is Target.COINS for it in restaurants
               if not it.is_event and (level, 1) in it.rows)


def faults_of_lessons(assets, restaurants):
    """`restaurants`: all that have a package."""
    kinds = set(re.findall(r'kind == "(\w+)"', _source(assets, "kitchen/lessons/lesson_files.cpp")))
    code = _source(assets, "**/*.cpp")
    files = {assets / "lessons/lessons.json": None} | {it.folder / "lessons.json": it for it in restaurants}
    keys, customers = Counter(), Counter()
    for file, restaurant in files.items():
        for lesson in json.loads(file.read_text(encoding="utf-8")) if file.exists() else []:
            if lesson.get("when") == "any dish":
                yield from (f"{file.parent.name}/{file.name}: there is no {name!r} in the kitchen"
                            for name in (key.partition(" ")[2] for key in lesson["says"])
                            if name not in _names_in_kitchen(restaurant.kitchen.record))
                continue
            keys[lesson["prefsKey"]] += 1
            customers[lesson.get("levelNo")] += _customers_of(lesson)
            found = [fault for record in lesson["steps"] + lesson.get("conditions", [])
                     for fault in _faults_of_record(record, kinds, code, restaurant) if code]
            if lesson.get("when") not in OCCASIONS or not lesson["steps"]:
                found.append("it has no occasion or no step")
            elif "double_coins" in str(lesson) and not _asks_for_coins(restaurants, lesson["levelNo"]):
                found.append("it is given on a level that doesn't ask for coins")
            elif lesson["when"] == "burnt" and lesson["steps"][0]["is"] != "ItemClickedTwice":
                found.append("it must begin with ItemClickedTwice")
            yield from (f"{file.parent.name}/{file.name}: {lesson['prefsKey']}: {fault}" for fault in found)
    yield from (f"two lessons have the key {key!r}" for key, count in keys.items() if count > 1)
    for restaurant in restaurants:
        yield from (f"level {level}-{sub} has too few customers for its lesson"
                    for (level, sub), row in restaurant.rows.items()
                    if customers[level] and row.constraintValue - customers[level] < SMALLEST_REST)
