"""What the checks of several features share: an asset's JSON, and the kinds of reward that a prize may hold."""
import json


def read(file):
    return json.loads(file.read_text(encoding="utf-8"))


def reward_kinds(assets):
    return {entry["reward"] for entry in read(assets / "reward_catalogue.json")}
