"""What the game's doors let in as JSON, however oddly it is spelt: one login takes the documents that are there, changes them
as a game might, spells them anew, and writes them. The program meanwhile plays two others, whom that must never concern.
    odd_writer.py TESTS [SECONDS SEED]"""
import json
import os
import random
import subprocess
import sys
import time
from pathlib import Path

sys.dont_write_bytecode = True
sys.path[:0] = [str(Path(__file__).parents[2] / "tools/server"), str(Path(__file__).parent)]
import database
import scratch
from game import Game, Refused

WORLD, ROOM = "FBLeaderBoardNew/LeaderBoard/", "GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData/"
ANN, BOB, EVE = "1", "2", "3"
NOW = int(time.time())
LONGEST = 20_000
chance = random.Random()

DEEP, JUNK = "[" * 21 + "]" * 21, "x" * 2400
ODD = [DEEP, '{"a":' * 19 + "1" + "}" * 19, "9.1e18", "1e30", "1e-999", "-0.0", "0e5", "18446744073709551616", "null", "true", "[]", "{}",
       '""', '"\\u0000"', '"\\ud800"', f'"{JUNK}"', '{"$increment":1}', '{"$increment":9e99}', '{"$union":[5,5.0]}', '{"$delete":true}',
       '{"$serverTime":true}', '"1,2,3"', '"RequestingHeartType:0/5/"', '"\\"[\\""']


def spelt(value, odd=.02):
    """As JSON, in one of the ways in which that can be written; now and then it is something else."""
    if chance.random() < odd:
        return chance.choice(ODD)
    space = chance.choice([""] * 9 + [" ", "\n\t" * 50])
    if isinstance(value, dict):
        items = list(value.items()) + chance.choices(list(value.items()) or [("a", 1)], k=chance.choice([0] * 40 + [1, 9]))
        return "{" + ",".join(f"{spelt(str(name), 0)}{space}:{spelt(it, odd)}" for name, it in items) + space + "}"
    if isinstance(value, list):
        return "[" + space + ",".join(spelt(it, odd) for it in value) + "]"
    if isinstance(value, str):
        if value.startswith("{") and chance.random() < .7:  # some texts are JSON themselves
            value = spelt(json.loads(value), odd)
        return json.dumps(value) if chance.random() < .5 else json.dumps(value, ensure_ascii=False).encode(errors="replace").decode()
    if isinstance(value, int) and not isinstance(value, bool):
        return chance.choice([str(value)] * 20 + [f"{value}.0", f"{value}.{'0' * 500}", f"{value}0e-1"])
    return json.dumps(value)


def mates(text):
    """With Eve in it."""
    it = json.loads(text or '{"gameFriendRequests":[],"gameFriends":[]}')
    it["gameFriends"] = [mate for mate in it["gameFriends"] if mate["userID"] != EVE] + [{"userID": EVE, "friendshipUniqueID": "e"}]
    return json.dumps(it, separators=(",", ":"))


def message(words, kind=2, at=NOW): return json.dumps({"chatUserID": EVE, "chatTime": at, "chatMessageType": kind, "chatMessage": words})


def once(words):
    """The list with Eve at its end, or nothing if she is in it."""
    return words + [EVE] if EVE not in words else words


# What a game of Eve's might change in each of these documents. Elsewhere she only repeats what is there, in her own spelling.
DOORS = {
    **{WORLD + "LBDataNewTST/" + who: lambda it: {"ViewedUsers": ",".join(once(list(filter(None, it.get("ViewedUsers", "").split(",")))))}
       for who in (ANN, BOB, EVE)},
    **{WORLD + "LBLivesData/" + who: lambda _: {str(NOW + chance.randrange(99)): EVE + ":Eve"} for who in (ANN, BOB)},
    **{ROOM + who: lambda _: {} for who in (ANN, BOB)},
    ROOM + EVE: lambda _: {str(NOW - 5): message("Hi", at=NOW - 5), str(NOW): message(chance.choice([ANN, BOB]), 5)},
    **{"UserGameFriendDataBase/" + who: lambda it: {"UserGameFriendsData": mates(it.get("UserGameFriendsData"))}
       for who in (ANN, BOB, EVE)},
    **{"UserGameFriendshipDataBase/" + name: lambda _: {"UserGameFriendShipData": json.dumps(
        {"friendIds": [EVE, ANN], "gameFriendChatDatas": [json.loads(message("Hi"))], "friendshipStartDateTime": 5})}
       for name in ("e", "f")},
    WORLD + "LBTeam/7": lambda _: {"TrmScore": chance.randrange(99), "Member": 1},
    WORLD + "LBTeam/8": lambda _: {"Leader": EVE, "TeamID": "8", "TeamType": "Public", "Member": 1, "TeamName": "Eve's"},
    WORLD + "LBChat/7/Messages/" + EVE: lambda _: {str(NOW): "RequestToJoinTeamType:Eve wants to join the Team"},
    WORLD + "Inbox/5": lambda it: {"claimedBy": once(it.get("claimedBy", []))},
    f"SaveUserDataRoot/{EVE}/Data/GlobalData": lambda _: {"GameTotalCoins": 5},
}


def write(eve):
    writes = []
    for path in chance.choices(list(DOORS), k=chance.choice([1, 1, 1, 1, 2])):
        found = eve.ask("SELECT * FROM door.get($1)", json.dumps([path]))[:LONGEST].split("|")
        try:
            there = json.loads("|".join(found[1:-2]) or "{}")
            fields = {**dict(chance.sample(sorted(there.items()), min(len(there), chance.randrange(4)))), **DOORS[path](there)}
        except (ValueError, TypeError, KeyError, AttributeError):  # Eve's own document is odd or long by now
            fields = {"a": 5}
        kind = chance.choice(["merge"] * 9 + ["update", "set", "append", "remove"])
        writes.append(f'{{"kind":"{kind}","path":"{path}","fields":{spelt(fields, chance.choice([0, .01, .1]))}}}')
    eve.ask("SELECT door.commit($1, $2)", f"[{','.join(writes)}]", "[]")


def make_world(base):
    scratch.add_logins(base, ["Ann", "Bob", "Eve"])
    for login in ("Ann", "Bob", "Eve"):
        with Game(login) as game:
            game.ask("SELECT door.take_id($1, $2)", "UniqueIDRoot/UniqueIDDoc", "UniqueIDDocName")
    database.sql(base, "SELECT door.commit(:'writes', '[]')", writes=json.dumps([
        {"kind": "set", "path": path, "fields": fields} for path, fields in {
            **{WORLD + "LBDataNewTST/" + who: {"TeamID": "7", "ReachLevel": 1, "AvtarPic": 50, "DisplayName": who} for who in (ANN, BOB)},
            WORLD + "LBDataNewTST/" + EVE: {"TeamID": "8", "ReachLevel": 1},
            WORLD + "LBTeam/8": {"Leader": EVE, "TeamType": "Public"},
            WORLD + "LBTeam/7": {"Leader": ANN, "TeamType": "Private", "TeamName": "Owls", "TeamUserIDs": "1,2", "TrmScore": 5},
            "UserGameFriendshipDataBase/f": {"UserGameFriendShipData": '{"friendIds":["1","2"]}'},
            WORLD + "Inbox/5": {"messageText": "A gift", "messageRewardData": [{"Amount": 250, "SelectRewardType": 1}]}}.items()]))


def main(tests, seconds="5", seed="1"):
    chance.seed(int(seed))
    base = os.environ["PGDATABASE"]
    make_world(base)
    # In an hour they write more than a player may in a day.
    database.sql(base, "CREATE OR REPLACE FUNCTION cloud.weight(writes json, conditions json) RETURNS bigint LANGUAGE sql RETURN 0")
    games = subprocess.Popen([tests, "--gtest_filter=Server/OddWriter.*"], env={**os.environ, "BRISOLO_ODD_SECONDS": seconds})
    taken = refused = 0
    while games.poll() is None:
        try:
            with Game("Eve") as eve:
                while games.poll() is None:
                    try:
                        write(eve)
                        taken += 1
                    except Refused as why:
                        refused += 1
                        if "no answer" in str(why):
                            break
        except Refused:
            pass
    print(f"seed {seed}: {taken} writes taken, {refused} refused")
    sys.exit(games.returncode or not taken)


if __name__ == "__main__":
    main(*sys.argv[1:])
