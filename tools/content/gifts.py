"""What must hold for the events' gifts that open at a target, in whichever table of an event they stand."""
from records import read, reward_kinds

# These have pictures for so many.
GIFT_COUNTS = {"food_rush/chests.json": 3, "flower/gifts.json": 5, "weekly_hunt/hunts.json": 3}


def faults_of_ladder(ladder, count, assets):
    kinds = reward_kinds(assets)
    targets = [gift["target"] for gift in ladder["gifts"]]
    if len(targets) != count or any(before >= target for before, target in zip([0, *targets], targets)):
        yield f"needs {count} rising targets, not {targets}"
    for gift in ladder["gifts"]:
        if not gift["rewards"] or any(kind not in kinds or amount < 1 for kind, amount in gift["rewards"].items()):
            yield f"the gift at {gift['target']} needs rewards of the catalogue, at least one of each"
    if "picture" in ladder and not (assets / f"{ladder['picture']}.svg").exists():
        yield f"there is no picture {ladder['picture']!r}"


def ladders_in(table):
    if isinstance(table, dict) and "gifts" in table:
        yield table
    elif isinstance(table, (dict, list)):
        for part in table.values() if isinstance(table, dict) else table:
            yield from ladders_in(part)


def faults_of_gifts(assets):
    for file in sorted(assets.glob("events/*/*.json")):
        name = f"{file.parent.name}/{file.name}"
        for ladder in ladders_in(read(file)):
            count = GIFT_COUNTS.get(name, len(ladder["gifts"]))
            yield from (f"events/{name}: {fault}" for fault in faults_of_ladder(ladder, count, assets))
