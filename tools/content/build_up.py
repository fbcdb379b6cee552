"""What must hold for the build-up event: its garden costs what its levels bring, each piece has its pictures and its
title, and each item of its kitchen has its upgrades."""
from make import made_folder
from records import read
from texts import read_own_texts

GIFTS, BETWEEN_GIFTS, LOOKS = 4, 10, 3


def _faults_of_garden(restaurant, pictures):
    pieces = read(restaurant.folder / "BuildEventArea.json")["areas"]
    titles = read_own_texts(restaurant.folder)["en"]
    if (costs := sum(piece["taskCost"] for piece in pieces)) != len(restaurant.levels):
        yield f"the pieces cost {costs} moons, and the levels bring {len(restaurant.levels)}"
    if len({piece["key"] for piece in pieces}) < len(pieces):
        yield "two pieces have one key"
    for piece in pieces:
        if not 1 <= piece["taskCost"] <= BETWEEN_GIFTS:
            yield f"{piece['key']} must cost 1 to {BETWEEN_GIFTS} moons, or a gift is skipped"
        if piece["taskDefination"] not in titles:
            yield f"texts.csv lacks {piece['taskDefination']!r}"
        names = (f"{piece['key']}{look}@foot" for look in range(LOOKS + 1))
        yield from (f"there is no picture {name!r}" for name in names if not (pictures / f"{name}.svg").exists())


def faults_of_build_up(restaurant, assets, made):
    pictures = made_folder(made, restaurant.number) / f"art/restaurant{restaurant.number}"
    here = restaurant.folder.name
    yield from (f"{here}/BuildEventArea.json: {fault}" for fault in _faults_of_garden(restaurant, pictures))
    upgraded = {item["ItemID"] for item in read(restaurant.folder / "BuildEventTruckUnlockData.json")["Upgrades"]}
    yield from (f"{here}/BuildEventTruckUnlockData.json and items.csv differ in {item!r}"
                for item in sorted(upgraded ^ restaurant.items.keys()))
    if len(read(assets / "events/build_up/prizes.json")["places"]) != GIFTS:
        yield f"events/build_up/prizes.json must hold {GIFTS} gifts"
