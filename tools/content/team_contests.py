"""What must hold for the contests of real teams: goals that rise, prizes that can be shared, quests that can be done."""
from records import read, reward_kinds

TOURNAMENT_SHARES, CHEST_SHARES = 30, 50
# Nothing in the game moves a goal of another kind.
GOALS = {"LikeCollect", "CoinCollect", "DishServed", "CustomerServed", "ThreeXCombo", "FourXCombo", "FiveXCombo",
         "SendHeartRequest", "KitchenUpgrade", "LevelWinNoLose",
         *(f"{booster}_BoosterUse" for booster in ("DoubleCoin", "InstaCook", "BurnProof", "AutoServe", "Candy",
                                                   "InstaServe", "MagicDish"))}


def faults_of_bar(chests, goal, fill, contents, kinds):
    for field in (goal, fill):
        if any(one[field] >= other[field] for one, other in zip(chests, chests[1:])):
            yield f"{field} must rise from chest to chest"
    if chests[-1][fill] != 1:
        yield "the last chest must stand at the end of the bar"
    yield from (f"{kind} is no reward of the catalogue" for chest in chests for kind in chest[contents] if kind not in kinds)


def faults_of_treasure(folder, kinds):
    yield from faults_of_bar(read(folder / "boxes.json"), "GoalScore", "FillerAmount", "ContainsRewards", kinds)


def faults_of_tournament(folder, _):
    for number, prize in enumerate(read(folder / "prizes.json")["places"], 1):
        if prize.get("Coin", 1) % TOURNAMENT_SHARES:
            yield f"place {number} must win coins that can be shared by {TOURNAMENT_SHARES}"


def faults_of_quest(folder, kinds):
    table = read(folder / "quests.json")
    chests, quests = table["chests"], table["quests"]
    yield from faults_of_bar(chests, "goalToReach", "targetFillAmount", "rewardsOfChest", kinds)
    if any(amount % CHEST_SHARES for chest in chests for amount in chest["rewardsOfChest"].values()):
        yield f"a chest holds what can't be shared by {CHEST_SHARES}"
    if sum(quest.get("starRewardOfQuest", 1) * quest.get("totalNumberOfTasks", 5) for quest in quests) < chests[-1]["goalToReach"]:
        yield "all quests together don't reach the last chest"
    for number, quest in enumerate(quests, 1):
        if len(quest["goals"]) not in (1, 2) or quest["goals"].keys() - GOALS:
            yield f"quest {number} needs one or two goals that the game counts"


def faults_of_team_contests(assets):
    for name, faults in (("team_treasure", faults_of_treasure), ("team_tournament", faults_of_tournament),
                         ("team_quest", faults_of_quest)):
        if not (folder := assets / "events" / name).exists():
            continue
        kinds = reward_kinds(assets)
        yield from (f"events/{name}: {fault}" for fault in faults(folder, kinds))
        if any(len(prize) != 1 for prize in read(folder / "prizes.json")["places"]):
            yield f"events/{name}: a place wins one reward"
