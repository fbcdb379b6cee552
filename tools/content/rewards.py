"""What must hold in and between the tables of assets/rewards, and what a day's free rewards are to be worth."""
import json
from collections import Counter
from statistics import mean

COINS_A_DAY = (1200, 1900)  # about three won levels
DIAMONDS_A_DAY = (50 / 3, 50 / 2)  # an extra chance every two or three days
FREE_COINS_A_DAY = 2 * 200  # a player comes by twice
JACKPOT = 6
# What a task of that type needs.
BOOSTER_OF_TASK = {"CandyBooster": "CandyBooster", "TwoX": "TwoXCoin"}
TASKS_FROM_LEVEL = 5


def read(assets, name):
    return json.loads((assets / f"{name}.json").read_text(encoding="utf-8"))


def faults_of_tasks(table, catalogue):
    tasks = table["tasks"]
    for field in ("name", "type"):
        yield from (f"two tasks have the {field} {value}" for value, count in Counter(t[field] for t in tasks).items()
                    if count > 1)
    if {task["group"] for task in tasks} != {1, 2, 3}:
        yield "the groups aren't 1, 2 and 3"
    early = Counter(task["group"] for task in tasks if task.get("from_level", 0) <= TASKS_FROM_LEVEL)
    yield from (f"group {group} has no task to swap for at first" for group in (1, 2, 3) if early[group] < 2)
    for task in tasks:
        if task["type"] in ("Like", "Diamond") or task["target"] < 1:
            yield f"nobody can finish {task['name']}"
        booster = BOOSTER_OF_TASK.get(task["type"])
        if booster and task.get("from_level", 0) < catalogue[booster]["from_level"]:
            yield f"{task['name']} comes before its booster"


def faults_of_achievements(rows):
    if len(rows) != 25 or any(len({row[field] for row in rows}) != 25 for field in ("type", "title")):
        yield "there must be 25, with different types and titles"
    for row in rows:
        targets = [target for target, _ in row["tiers"]]
        if len(targets) != 3 or not 0 < targets[0] < targets[1] < targets[2]:
            yield f"{row['type']} needs three rising targets"
        if "/" in row["title"] or row["title"][-1].isdigit():  # the save lists titles with their tier behind them
            yield f"the title {row['title']!r} has a slash, or ends in a digit"


def faults_of_wheels(wheels, products):
    if list(wheels) != ["Lucky", "Premium", "Diamond", "Booster"]:
        yield "the wheels aren't Lucky, Premium, Diamond and Booster"
    for name, wheel in wheels.items():
        if len(wheel["slots"]) != 10 or not all(0 <= percent <= 100 for percent, _ in wheel["slots"]):
            yield f"{name} needs ten slots of 0 to 100 percent"
        if any(percent >= 99 for percent, _ in wheel["slots"][1:]):
            yield f"{name} has a slot that always passes, so that those before it can't be won"
        if (name != "Lucky") != (wheel.get("product") in products):
            yield f"{name}: all wheels but the lucky one need a product"


def worth_of_a_day(tables, kind):
    """For a player of the first four weeks who takes all that costs neither money nor an advertisement."""
    def worth(rewards):
        return rewards.get(kind, 0)

    tasks = tables["daily_tasks"]
    of_tasks = sum(mean(worth(t["reward"]) for t in tasks["tasks"] if t["group"] == group) for group in (1, 2, 3))
    of_wheel, undecided = 0, 1
    for slot, (percent, reward) in reversed(list(enumerate(tables["wheels"]["Lucky"]["slots"]))):
        share = 0 if slot == JACKPOT else undecided * min(percent + 1, 100) / 100
        of_wheel, undecided = of_wheel + share * worth(reward), undecided - share
    return (of_tasks + worth(tasks["chest"]) + of_wheel / (1 - undecided)
            + mean(map(worth, tables["login_days"]["days"][:28]))
            + sum(worth(gift["rewards"]) for gift in tables["welcome_back"]) / 28
            + (FREE_COINS_A_DAY if kind == "Coin" else 0))


def lists_of_rewards(tables):
    """Each with whether it must hold exactly one."""
    yield tables["daily_tasks"]["chest"], False
    yield from ((task["reward"], True) for task in tables["daily_tasks"]["tasks"])
    yield from ((reward, True) for row in tables["achievements"] for _, reward in row["tiers"])
    yield from ((reward, True) for wheel in tables["wheels"].values() for _, reward in wheel["slots"])
    yield from ((day, False) for days in tables["login_days"].values() for day in days)
    yield from ((gift["rewards"], False) for gift in tables["welcome_back"])
    yield from ((rewards, False) for _, rewards in tables["play_time"])


def faults_of_tables(tables, assets):
    catalogue = {entry["reward"]: entry for entry in read(assets, "reward_catalogue")}
    yield from (f"daily_tasks.json: {fault}" for fault in faults_of_tasks(tables["daily_tasks"], catalogue))
    yield from (f"achievements.json: {fault}" for fault in faults_of_achievements(tables["achievements"]))
    yield from (f"wheels.json: {fault}" for fault in faults_of_wheels(tables["wheels"], tables["products"]))
    if len(tables["login_days"]["days"]) != 100 or len(tables["login_days"]["first_days_again"]) < 6:
        yield "login_days.json needs 100 days, and six first days again"
    gifts = [gift["from_gift"] for gift in tables["welcome_back"]]
    if gifts[:1] != [1] or gifts != sorted(set(gifts)) or gifts[-1] > 7:
        yield "welcome_back.json: from_gift must rise from 1 to 7 at most"
    marks = [minutes for minutes, _ in tables["play_time"]]
    if marks != [15 * (i + 1) for i in range(len(marks))]:
        yield "play_time.json: the marks aren't 15, 30, 45 ..."
    for rewards, single in lists_of_rewards(tables):
        if not rewards or (single and len(rewards) > 1) or any(k not in catalogue or n < 1 for k, n in rewards.items()):
            yield f"{json.dumps(rewards)} can't be given there"
    for row in [*tables["daily_tasks"]["tasks"], *tables["achievements"], *tables["wheels"].values()]:
        yield from (f"nobody has drawn {row[field]}" for field in ("picture", "first_picture")
                    if field in row and not (assets / f"{row[field]}.svg").exists())


def faults_of_rewards(assets):
    tables = {file.stem: read(assets, f"rewards/{file.stem}") for file in (assets / "rewards").glob("*.json")}
    found = list(faults_of_tables(tables, assets))
    for kind, (least, most) in () if found else (("Coin", COINS_A_DAY), ("Diamond", DIAMONDS_A_DAY)):
        if not least <= (worth := worth_of_a_day(tables, kind)) <= most:
            found.append(f"a day is worth {worth:.0f} of {kind}, not {least:.0f} to {most:.0f}")
    return [f"rewards: {fault}" for fault in found]
