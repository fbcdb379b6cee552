"""What must hold of all that is sold: a product has one entry, a title and a price, and its goods are kinds of reward
that players can be shown."""
import json


def read(file):
    return json.loads(file.read_text(encoding="utf-8"))


def faults_of_shop(assets):
    if not (files := sorted(assets.rglob("products.json"))):
        return
    kinds = {entry["reward"] for entry in read(assets / "reward_catalogue.json")}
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
