"""What must hold for the prizes and pictures of the contests: assets/events/NAME/prizes.json and its folder."""
from records import read, reward_kinds
from team_contests import faults_of_team_contests

PAID_PLACES = {"like_fever": 1, "spring_season": 1, "car_race": 3, "lightning_clash": 1}  # others: as many as they like
BOARD = ("scene", "banner", "climber")
PICTURES = {"like_fever": BOARD, "spring_season": BOARD, "key_league": BOARD, "bonus_level": BOARD,
            "team_treasure": ("scene", "banner", "bar", "bar_fill", "trail"),
            "team_tournament": ("scene", "banner", *(f"trophy{place}" for place in (1, 2, 3, 4))),
            "team_quest": ("banner", "camp", "trail", "board", "note", "note_held", "note_done"),
            "car_race": ("banner", "track", *(f"car{seat}" for seat in range(1, 6)),
                         *(f"{part}{place}" for part in ("cup", "lid") for place in (1, 2, 3)))}


def faults_of_contest(folder, kinds):
    places = read(folder / "prizes.json")["places"]
    if not places or len(places) != PAID_PLACES.get(folder.name, len(places)):
        yield f"prizes.json pays {len(places)} places"
    for number, prize in enumerate(places, 1):
        if not prize or any(kind not in kinds or amount < 1 for kind, amount in prize.items()):
            yield f"prizes.json: place {number} needs rewards of the catalogue, at least one of each"
    yield from (f"there is no picture {name!r}" for name in PICTURES.get(folder.name, ())
                if not (folder / f"{name}.svg").exists())


def faults_of_contests(assets):
    for file in sorted(assets.glob("events/*/prizes.json")):
        kinds = reward_kinds(assets)
        yield from (f"events/{file.parent.name}: {fault}" for fault in faults_of_contest(file.parent, kinds))
    yield from faults_of_team_contests(assets)
