"""What must hold for the events with three paths: their rewards are of known kinds, what they sell is in the store, and
no chain of the endless treasure can be taken round and round for nothing."""
from records import read, reward_kinds

PATHS = ("main", "booster", "gem")


def prizes_of(events):
    for path in PATHS:
        yield from (("chef_fortune", chest) for chest in read(events / "chef_fortune/chests.json")[path])
        yield from (("dish_harvest", cell[path]) for cell in read(events / "dish_harvest/ladder.json"))
        yield from (("endless_treasure", card["rewards"]) for card in read(events / "endless_treasure/chains.json")[path])


def faults_of_chains(folder):
    products = read(folder / "products.json")
    for path, cards in read(folder / "chains.json").items():
        bundles = [card["bundle"] for card in cards if "bundle" in card]
        if not bundles:
            yield f"the chain {path!r} has no card to buy, and so pays without end"
        yield from (f"the bundle {bundle!r} is no product" for bundle in bundles
                    if f"brisolo.treasure.{bundle}" not in products)


def faults_of_event_paths(assets):
    events = assets / "events"
    if not (events / "endless_treasure").exists():
        return
    kinds = reward_kinds(assets)
    for folder, prize in prizes_of(events):
        yield from (f"events/{folder} can't give {amount!r} of {kind!r}" for kind, amount in prize.items()
                    if kind not in kinds or amount < 1)
    yield from (f"events/endless_treasure: {fault}" for fault in faults_of_chains(events / "endless_treasure"))
