"""What must hold of all that is sold: a product has one entry, a title and a price, and its goods are kinds of reward
that players can be shown."""
from records import read, reward_kinds


def faults_of_shop(assets):
    if not (files := sorted(assets.rglob("products.json"))):
        return
    kinds = reward_kinds(assets)
    products = {}
    for file in files:
        for name, product in read(file).items():
            where = f"{file.relative_to(assets)}: {name}"
            if name in products:
                yield f"{where} is sold by another file too"
            products[name] = product
            if not product.get("title") or not product.get("dollars", 0) > 0:
                yield f"{where} lacks a title or a price"
            for kind, amount in product.get("goods", {}).items():
                if kind not in kinds or not isinstance(amount, int) or not 0 < amount <= 1_000_000:
                    yield f"{where} can't give {amount!r} of {kind!r}"
    yield from faults_of_offers(assets, products, kinds)


def extra_in(pack, products, shop):
    """How many percent more the pack holds than its price buys in plain diamonds. Coins and lives come on top."""
    plain = [products[entry["product"]] for entry in shop["packages"]]
    rate = max(sold["goods"]["Diamond"] / sold["dollars"] for sold in plain if sold["dollars"] <= pack["dollars"])
    worth = {"Diamond": 1} | {kind: price / 3 for kind, price in shop["boosterPrices"].items()}  # three at a time
    return 100 * sum(worth.get(kind, 0) * amount for kind, amount in pack["goods"].items()) / (rate * pack["dollars"]) - 100


def faults_of_offers(assets, products, kinds):
    """The shop and the offers sell products that exist, show pictures that exist, and give known kinds."""
    shop, offers = read(assets / "store/shop.json"), read(assets / "store/offers.json")
    starter = offers["starterPacks"]
    cards = [*shop["offers"], *shop["packages"], *shop["more"]]
    for entry in [*cards, *starter["packs"], *offers["vip"]]:
        if not products.get(entry["product"], {}).get("goods"):
            yield f"store: {entry['product']} is on offer, but is no product with goods"
    for entry in [*cards, *starter["packs"], *offers["vip"], *offers["rope"]]:
        if not (assets / f"{entry['picture']}.svg").exists():
            yield f"store: there is no picture {entry['picture']}"
    for name in ("starterPackShowPattern1", "starterPackShowPattern2"):
        if not starter[name] or not set(starter[name]) <= set(range(len(starter["packs"]))):
            yield f"store/offers.json: {name} must name packs, counted from 0"
    yield from (f"store: {pack['product']} holds less than {starter['discountAmount']}% extra" for pack in starter["packs"]
                if pack["product"] in products
                and extra_in(products[pack["product"]], products, shop) < starter["discountAmount"])
    lists = [shop["boosterPrices"], shop["coinsForAd"], shop["updateRewards"], *(vip["dailyRewards"] for vip in offers["vip"])]
    yield from (f"store: {amount!r} won't do for {kind!r}" for amounts in lists for kind, amount in amounts.items()
                if kind not in kinds or amount <= 0)
    sequencer = offers["sequencer"]
    yield from (f"store/offers.json: the step {step!r} has no candidates" for step in {"FREE_REWARD", *sequencer["steps"]}
                if step not in ("FREE_REWARD", "PURCHASE") or not sequencer.get(step))
