"""What must hold of the season passes, for the game's code and for a ladder that can be climbed."""
from records import read, reward_kinds

STAGES = 30
IDS = {"default": "TZSP", "named": "GMSP", "series": "NSPSP"}  # a won level adds its key to these three
WINS_A_SEASON = 300  # ten a day
SHARE_REACHED = (0.6, 0.8)  # of the keys that the ladder needs
ENDLESS_MINUTES_AT_MOST = 100  # what the lives' timer holds, if all is claimed at once


def faults_of_pass(definition, kinds, folder):
    stages = definition["stages"]
    if len(stages) != STAGES or not all(stage["keys"] > 0 for stage in stages):
        yield f"needs {STAGES} stages of one key or more"
    elif not SHARE_REACHED[0] <= WINS_A_SEASON / sum(stage["keys"] for stage in stages) <= SHARE_REACHED[1]:
        yield "ten wins a day should fill about two thirds of its ladder"
    if definition["chest"]["keys"] <= 0:
        yield "its chest needs keys"
    if not definition["initial"]["bought"].keys() <= {"Coin", "Diamond"}:
        yield "its first bought reward may only be coins and diamonds"
    lists = [stage[row] for stage in (definition["initial"], *stages) for row in ("free", "bought")]
    for rewards in (*lists, definition["withPurchase"], definition["chest"]["rewards"]):
        if not rewards or not all(kind in kinds and amount > 0 for kind, amount in rewards.items()):
            yield f"can't give {rewards}"
    if sum(rewards.get("InfiniteHeartTime", 0) for rewards in lists) > ENDLESS_MINUTES_AT_MOST:
        yield f"gives more than {ENDLESS_MINUTES_AT_MOST} minutes of endless lives"
    if not (folder / f"{definition['look']['ticket']}.svg").exists():
        yield "has no ticket"
    if f"brisolo.pass.{definition['id']}" not in read(folder / "products.json"):
        yield "isn't sold"


def faults_of_season_passes(assets):
    folder = assets / "events/season_pass"
    if not folder.exists():
        return
    kinds = reward_kinds(assets)
    for role, names in read(folder / "passes.json").items():
        for name in [names] if role == "default" else names:
            definition = read(folder / f"{name}.json")
            if definition["id"] != IDS[role]:
                yield f"season_pass/{name}.json: its id must be {IDS[role]}"
            yield from (f"season_pass/{name}.json: {fault}" for fault in faults_of_pass(definition, kinds, folder))
