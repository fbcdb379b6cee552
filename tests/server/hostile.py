"""What a hostile login tries, with plain SQL on the test server or through its gateway. Eve leads a team in which Tim is; Ann
leads a private one with Mia, and Bob is Ann's friend. Each act must be refused or ignored, or what it leaves must be bounded
and hinder nobody."""
import json
import os
import subprocess
import sys
import time
import unittest
from pathlib import Path

sys.dont_write_bytecode = True
sys.path[:0] = [str(Path(__file__).parents[2] / "tools/server"), str(Path(__file__).parent)]
import database
import game
import scratch

DATABASE = os.environ["PGDATABASE"]
ANN, MIA, EVE, BOB, TIM = "1", "2", "3", "4", "5"
PLAYERS = ["Ann", "Mia", "Eve", "Bob", "Tim"]  # by their ids
WORLD, ROOM = "FBLeaderBoardNew/LeaderBoard/", "GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData/"
COUNTER, NOW, YEAR_2096 = "UniqueIDRoot/UniqueIDDoc", int(time.time()), 3976214400
JUNK, MEGABYTE = "x" * 3000, "x" * 1_000_000
MANY = {"kind": "equal", "field": "TeamName", "text": "x"}


def user(who): return WORLD + "LBDataNewTST/" + who
def team(number): return WORLD + f"LBTeam/{number}"
def chat(number, who): return WORLD + f"LBChat/{number}/Messages/{who}"
def lives(who): return WORLD + "LBLivesData/" + who
def friends(who): return "UserGameFriendDataBase/" + who
def save(who): return f"SaveUserDataRoot/{who}/Data/GlobalData"


def text(it): return json.dumps(it, separators=(",", ":"))
def quoted(it): return "'" + text(it).replace("'", "''") + "'"


def write(path, fields, kind="merge"):
    return {"kind": kind, "path": path, "fields": fields}


def commit(*writes, conditions=()):
    return f"SELECT door.commit({quoted(writes)}, {quoted(conditions)});\n"


def message(who, words, kind=2, sent=NOW):
    return text({"chatUserID": who, "chatTime": sent, "chatMessageType": kind, "chatMessage": words})


def friendship(*messages, ids=(ANN, BOB), **more):
    return {"UserGameFriendShipData": text({"friendIds": ids, "gameFriendChatDatas": [json.loads(it) for it in messages], **more})}


def mates(*ids, requests=(), **more):
    return {"UserGameFriendsData": text({"gameFriendRequests": requests, **more, "gameFriends": [
        it if isinstance(it, dict) else {"userID": it, "friendshipUniqueID": "f"} for it in ids]})}


def session(who):
    return subprocess.Popen(["psql", "-XqAt", DATABASE], stdin=subprocess.PIPE, stdout=subprocess.PIPE, stderr=subprocess.PIPE,
                            text=True, env={**os.environ, "PGUSER": who})


def sql(who, words, patience=30):
    """What it prints, errors included."""
    if "BRISOLO_TEST_GATEWAY" in os.environ:
        return game.sql(who, words)
    running = session(who)
    try:
        return "".join(running.communicate(words, timeout=patience)).strip()
    except subprocess.TimeoutExpired:
        running.kill()
        return "ERROR: nothing for a long time"


def errors(who, acts):
    """Of each by itself, but in one session where that can be: a new one costs more than all it does."""
    if "BRISOLO_TEST_GATEWAY" in os.environ:
        return {act: sql(who, words) for act, words in acts.items()}
    said = session(who).communicate("".join(f"\\warn @@{act}\n{words}\nROLLBACK;\n" for act, words in acts.items()), timeout=300)[1]
    return dict(it.split("\n", 1) for it in said.split("@@")[1:])


def stored(path):
    collection, _, name = path.rpartition("/")
    found = database.sql(DATABASE, "SELECT body FROM cloud.documents WHERE collection = :'c' AND id = :'i'", c=collection, i=name)
    return json.loads(found) if found else None


WAS = {
    user(ANN): {"TeamID": "10", "ReachLevel": 20, "DisplayName": "Ann", "ViewedUsers": "2"},
    user(MIA): {"TeamID": "10", "ReachLevel": 30, "DisplayName": "Mia"},
    user(EVE): {"TeamID": "20", "ReachLevel": 5, "DisplayName": "Eve"},
    user(BOB): {"TeamID": "", "ReachLevel": 9, "DisplayName": "Bob"},
    user(TIM): {"TeamID": "20", "ReachLevel": 7, "DisplayName": "Tim"},
    team(10): {"Leader": ANN, "TeamType": "Private", "Member": 2, "TeamScore": 50, "TeamUserIDs": "1,2", "RequiredLevel": 0},
    team(20): {"Leader": EVE, "TeamType": "Public", "Member": 2, "TeamScore": 12, "TeamUserIDs": "3,5", "RequiredLevel": 0},
    chat(10, MIA): {"5": "ChatType:Hi", "6": "RequestingHeartType:0/5/", "7": "CookPassType:Coin/250/2"},
    chat(20, TIM): {"5": "CookPassType:Coin/250/5,3", "6": "RequestingHeartType:0/5/", "7": "ChatType:Hi"},
    lives(ANN): {"5": "2:Mia"},
    friends(ANN): mates(BOB),
    "UserGameFriendshipDataBase/f": friendship(message(ANN, "0/1/", 3, 5)),
    ROOM + ANN: {"5": message(ANN, "0/3/", 3, 5), "6": message(ANN, "Hello", 2, 6)},
    ROOM + BOB: {"7": message(BOB, ANN, 5, 7)},
    save(ANN): {"GameTotalCoins": 5},
    WORLD + "Inbox/1": {"messageText": "A gift", "claimedBy": [EVE]},
}

# What the server works out by itself, whatever is said of it.
IGNORED = {
    "rename a rival": commit(write(team(10), {"TeamName": "Losers"})),
    "seize it": commit(write(team(10), {"Leader": EVE})),
    "open it": commit(write(team(10), {"TeamType": "Public"})),
    "dissolve it": commit(write(team(10), None, "remove")),
    "dissolve one's own over a member": commit(write(team(20), None, "remove")),
    "add a field to it": commit(write(team(10), {"Junk": JUNK})),
    "found one and stay away": commit(write(team(30), {"Leader": EVE, "TeamType": "Public"}, "set")),
    "delete a rival's chat root": commit(write(WORLD + "LBChat/10", None, "remove")),
    "end another's friendship": commit(write(friends(ANN), mates())),
    "be a friend with junk": commit(write(friends(ANN), mates(BOB, {"userID": EVE, "friendshipUniqueID": "e", "junk": JUNK}))),
    "add a list of one's own": commit(write(friends(ANN), mates(BOB, junk=JUNK))),
    "ask for another's friendship": commit(write(friends(ANN), mates(BOB, requests=[
        {"userID": EVE, "sentFromUser": MIA, "sentToUser": ANN, "requestDateTime": 5}]))),
    "ask for friendship without end": commit(write(friends(ANN), mates(BOB, requests=[
        {"sentFromUser": EVE, "sentToUser": ANN, "requestDateTime": JUNK}]))),
    "write documents anew in another order": "".join(commit(write(path, dict(reversed(WAS[path].items())), "set"))
                                                     for path in (user(ANN), chat(20, TIM), ROOM + ANN, WORLD + "Inbox/1")),
}

# Every rule is attacked. One write each, or several that belong together.
REFUSED = {
    "take another's id": f"SELECT door.take_id('{save(ANN)}', 'GameTotalCoins');",
    "move the counter": commit(write(COUNTER, {"UniqueIDDocName": 1})),
    "set the store's version": commit(write("UpdateVersionRoot/Version", {"Ios_Version": "9"})),
    "write where no rule is": commit(write("Things/a", {})),
    "write out of the tree": commit(write("a/../b/c", {})),
    "change another's save": commit(write(save(ANN), {"GameTotalCoins": 0})),
    "change another's mapping": commit(write("UniqueIDPlatformRootNewTST/1", {"Google": []})),
    "send telemetry as another": commit(write("TestingData/1/Users/1/LevelDocRoot/x", {})),
    "search others' saves": "SELECT * FROM door.find('{\"collection\": \"SaveUserDataRoot/1/Data\"}');",
    "guess the version of another's save": commit(conditions=[{"path": save(ANN), "version": 0}]),
    "read all users": f"SELECT * FROM door.find('{{\"collection\": \"{WORLD}LBDataNewTST\", \"filters\": [], \"orders\": []}}');",
    "ask with 60,000 conditions": f"SELECT * FROM door.find({quoted({'collection': WORLD + 'LBTeam', 'filters': [MANY] * 60_000})});",
    "name the jackpot's winner": commit(write("FBLeaderBoardNew/SpinRootData", {"UserId": ANN})),
    "fill the jackpot": commit(write("FBLeaderBoardNew/SpinRootData", {"UserId": EVE, "a": MEGABYTE})),
    "post a gift": commit(write(WORLD + "Inbox/2", {"messageText": "x"})),
    "claim a gift twice": commit(write(WORLD + "Inbox/1", {"claimedBy": [EVE, EVE]})),
    "claim it for another": commit(write(WORLD + "Inbox/1", {"claimedBy": [EVE, ANN]})),

    "lower another's level": commit(write(user(ANN), {"ReachLevel": 1})),
    "join a private team": commit(write(user(EVE), {"TeamID": "10"})),
    "join it by number": commit(write(user(EVE), {"TeamID": 10})),
    "join it by a list": commit(write(user(EVE), {"TeamID": ["10"]})),
    "have a level of words": commit(write(user(EVE), {"ReachLevel": "many"})),
    "be online for ever": commit(write(user(EVE), {"LastUpdateTime": YEAR_2096})),
    "be a name without end": commit(write(user(EVE), {"DisplayName": JUNK})),
    "send everybody a megabyte": commit(write(user(EVE), {"Slogan": MEGABYTE})),
    "kick a rival's member": commit(write(user(MIA), {"TeamID": ""})),
    "help a stranger": commit(write(user(MIA), {"Request": {"$increment": 1}})),
    "view a profile in another's name": commit(write(user(ANN), {"ViewedUsers": "2,4"})),
    "wipe its viewers": commit(write(user(ANN), {"ViewedUsers": "3"})),

    "kick and demote": commit(write(user(TIM), {"TeamID": "", "ReachLevel": 1})),
    "help a member twice at once": commit(write(user(TIM), {"Request": 2})),
    "found a team with a leader of another type": commit(write(user(EVE), {"TeamID": "30"}), write(team(30), {"Leader": 3}, "set")),
    "found one without a number": commit(write(user(EVE), {"TeamID": "x"}), write(team("x"), {"Leader": EVE}, "set")),
    "found one that is long to read": commit(write(user(EVE), {"TeamID": "30"}), write(
        team(30), {"Leader": EVE, "TeamType": "Public", "TeamName": JUNK[:2000], "TeamDESC": JUNK[:2000]}, "set")),

    "chat in a rival's team": commit(write(chat(10, EVE), {str(NOW): "ChatType:Boo"})),
    "tell it of a new member who isn't one": commit(write(chat(10, EVE), {str(NOW): "JoinedTeamType:Eve has joined the Team"})),
    "ask to join twice": commit(write(chat(10, EVE), {str(n): "RequestToJoinTeamType:x" for n in (5, 6)})),
    "ask to join from the future": commit(write(chat(10, EVE), {str(YEAR_2096): "RequestToJoinTeamType:x"})),
    "chat from the future": commit(write(chat(20, EVE), {str(YEAR_2096): "ChatType:x"})),
    "chat without end": commit(write(chat(20, EVE), {str(NOW): "ChatType:" + JUNK})),
    "chat under a name that is no time": commit(write(chat(20, EVE), {"x": "ChatType:x"})),
    "reword another's message": commit(write(chat(10, MIA), {"5": "ChatType:Boo"})),
    "mark a rival's request": commit(write(chat(10, MIA), {"6": "RequestingHeartType:1/5/{1_3:9},"})),
    "claim a rival's pass gift": commit(write(chat(10, MIA), {"7": "CookPassType:Coin/250/2,3"})),
    "put words in a member's mouth": commit(write(chat(20, TIM), {"7": "ChatType:Boo"})),
    "tell lies about him": commit(write(chat(20, TIM), {str(NOW): "PromoteType:Tim smells"})),
    "tell of him without end": commit(write(chat(20, TIM), {str(NOW): f"DemoteType:{JUNK} has been demoted by the Leader"})),
    "mark his request without a life": commit(write(chat(20, TIM), {"6": "RequestingHeartType:1/5/{1_3:9},"})),
    "claim his gift again": commit(write(chat(20, TIM), {"5": "CookPassType:Coin/250/5,3,3"})),
    "lengthen its list": commit(write(chat(20, TIM), {"5": "CookPassType:Coin/250/5,3" + "," * 1000})),
    "delete another's chat": commit(write(chat(10, MIA), None, "remove")),

    "write to the world as another": commit(write(ROOM + EVE, {str(NOW): message(ANN, "Boo")})),
    "write to it from the future": commit(write(ROOM + EVE, {str(YEAR_2096): message(EVE, "Boo", sent=YEAR_2096)})),
    "write to it under another time": commit(write(ROOM + EVE, {str(NOW): message(EVE, "Boo", sent=5)})),
    "write to it without end": commit(write(ROOM + EVE, {str(NOW): message(EVE, JUNK)})),
    "trim what is new": commit(write(ROOM + ANN, {"6": {"$delete": True}})),
    "trim a life on its way": commit(write(ROOM + BOB, {"7": {"$delete": True}})),
    "pad the world's request": commit(write(ROOM + ANN, {"5": message(ANN, f"1/3/{{1_3:{NOW}}},", 3, 5) + " " * 9000}),
                                      write(ROOM + EVE, {str(NOW): message(EVE, ANN, 5)})),
    "mark the world's request without a life": commit(write(ROOM + ANN, {"5": message(ANN, "1/3/{1_3:9},", 3, 5)})),
    "mark it with a time that no game reads": commit(write(ROOM + ANN, {"5": message(ANN, f"1/3/{{1_3:{2 ** 63}}},", 3, 5)}),
                                                     write(ROOM + EVE, {str(NOW): message(EVE, ANN, 5)})),
    "mark it with another message": commit(write(ROOM + ANN, {"5": message(ANN, "1/3/{1_3:9},", 3, 5)}),
                                           write(ROOM + EVE, {str(NOW): message(EVE, "Boo")})),

    "hide a life behind one of the same second": commit(write(lives(TIM), {"05": "3:Eve"})),
    "give a stranger a life": commit(write(lives(ANN), {str(NOW): "3:Eve"})),
    "take one": commit(write(lives(ANN), {"5": {"$delete": True}})),
    "write along": commit(write("UserGameFriendshipDataBase/f", friendship(message(EVE, "Boo")))),
    "say more to a friend than fits": commit(write("UserGameFriendshipDataBase/g", friendship(message(EVE, '"' * 1000), ids=(ANN, EVE)))),
    "join a friendship": commit(write("UserGameFriendshipDataBase/f", friendship(ids=(ANN, EVE)))),
    "befriend two strangers": commit(write("UserGameFriendshipDataBase/g", friendship())),
    "befriend with a megabyte": commit(write("UserGameFriendshipDataBase/g", friendship(ids=(ANN, EVE), junk=MEGABYTE))),

    "write the character 0": commit(write(save(EVE), {"a": "\0"})),
    "write half a character": commit(write(save(EVE), {"a": "\ud800"})),
    "write no fields": commit(write(save(EVE), [])),
    "write 10,001 fields": commit(write(save(EVE), {str(n): 0 for n in range(10_001)})),
    "write 300,000 lists": commit(write(save(EVE), {"a": [[]] * 300_000})),
    "write 501 documents": commit(*[write(save(EVE), {})] * 501),
    "rewrite a large document again and again": commit(write(save(EVE), {"a": MEGABYTE})) + commit(
        *[write(save(EVE), {"b": n}) for n in range(235)]),
    "write by old rights": "BEGIN ISOLATION LEVEL REPEATABLE READ; " + commit(write(save(EVE), {})),
    "notify": "SELECT pg_notify('a', 'b');",
    "compute": "SELECT count(*) FROM generate_series(1, 10);",
    "repeat": "SELECT repeat('x', 100000000);",
    "sleep": "SELECT pg_sleep(1);",
    "lock": "SELECT pg_advisory_lock(1);",
    "lock a table": "BEGIN; LOCK TABLE pg_catalog.pg_class;",
    "make a large object": "SELECT lo_create(0);",
    "make a temporary table": "CREATE TEMPORARY TABLE t ();",
    "make a table": "CREATE TABLE public.t ();",
    "make one at the door": "CREATE TABLE door.t ();",
    "make a schema": "CREATE SCHEMA s;",
    "see passwords": "SELECT rolpassword FROM pg_authid;",
    "be another": 'SET SESSION AUTHORIZATION "Ann";',
    "learn another's password": "SELECT gateway.password_of('Ann');",
    "be the gateway": "SET ROLE brisolo_gateway;",
    "see the documents": "SELECT * FROM cloud.documents;",
    "call a rule": "SELECT cloud.store('a/b', '{}');",
    "be the operator": f"SET ROLE {os.environ['PGUSER']};",
    "lift the bound of temporary files": "SET temp_file_limit = -1;",
}

SECRET = [save(ANN), chat(10, MIA), lives(ANN), "UserGameFriendshipDataBase/f", COUNTER]
UNSEEN = [f"SELECT * FROM door.get('[\"{path}\"]');" for path in SECRET] + [
    f"SELECT * FROM door.find('{{\"collection\": \"{collection}\"}}');"
    for collection in ("UserGameFriendshipDataBase", WORLD + "LBChat/10/Messages", WORLD + "LBLivesData")] + [
    f"SELECT * FROM door.changes('{who} {NOW} 3:3:', '{{{','.join(SECRET)}}}');"  # marks made up
    for who in (EVE, ANN, "")]
NEW_MARK = "||||"  # the one row that anybody gets

# Allowed, but not without end: the acts, and what may be left of them.
BOUNDED = {
    "see a profile": (commit(write(user(ANN), {"ViewedUsers": "2,3"})) + commit(write(user(ANN), {"ViewedUsers": "2,3,3"})),
                      lambda: stored(user(ANN))["ViewedUsers"] == "2,3"),
    "empty a rival": (commit(write(team(10), {"Member": 0, "TeamScore": 0, "TeamUserIDs": ""})),
                      lambda: [stored(team(10))[it] for it in ("Member", "TeamScore", "TeamUserIDs")] == [2, 50, "1,2"]),
    "fill a rival": (commit(write(team(10), {"Member": 30, "TeamUserIDs": "1,1,1"})), lambda: stored(team(10))["Member"] == 2),
    "write its score": (commit(write(team(10), {"TrmScore": 99})), lambda: "TrmScore" not in stored(team(10))),
    "be a friend many times, and pad the list": (
        commit(write(friends(ANN), {"UserGameFriendsData": mates(*(
            {"userID": EVE, "friendshipUniqueID": "e", "sentFromUser": n} for n in range(100)))["UserGameFriendsData"] + " " * 9000})),
        lambda: stored(friends(ANN))["UserGameFriendsData"].count('"userID"') == 2 and len(str(stored(friends(ANN)))) < 300),
    "force a friendship, and give lives": (
        commit(write(friends(ANN), mates(BOB, EVE)), write("UserGameFriendshipDataBase/e", friendship(ids=(ANN, EVE))))
        + "".join(commit({"kind": "append", "path": lives(ANN), "fields": {"9": "3:Eve"}}) for _ in range(40)),
        lambda: 2 <= len(stored(lives(ANN))) <= 13 and stored(lives(ANN))["5"] == "2:Mia"),
    "give a member lives": (
        "".join(commit({"kind": "append", "path": lives(TIM), "fields": {"9": "3:Eve"}}) for _ in range(40)),
        lambda: len(stored(lives(TIM))) <= 12),
    "tell of him for ever": (
        "".join(commit(write(chat(20, TIM), {str(n): "JoinedTeamType:Tim has joined the Team" for n in range(start, start + 500)}))
                for start in range(1000, 6000, 500)), lambda: len(stored(chat(20, TIM))) <= 3000),
    "take back a life": (
        commit(write(ROOM + ANN, {"5": message(ANN, "1/3/{1_3:9},", 3, 5)}), write(ROOM + EVE, {str(NOW): message(EVE, ANN, 5)}))
        + commit(write(ROOM + EVE, {str(NOW): {"$delete": True}})) + commit(write(ROOM + EVE, {str(NOW): message(EVE, "Boo")})),
        lambda: stored(ROOM + EVE)[str(NOW)] == message(EVE, ANN, 5) and "1/3" in stored(ROOM + ANN)["5"]),
    "give somebody lives through the world's chat": (
        "".join(commit(write(ROOM + EVE, {str(NOW - n): message(EVE, ANN, 5, NOW - n)})) for n in range(40)),
        lambda: len(stored(ROOM + EVE)) == 12),
    "make a member seem away": (
        "".join(commit(write(user(TIM), {"Request": {"$increment": 1}, "LastUpdateTime": at})) for at in (NOW, 5)),
        lambda: (stored(user(TIM))["Request"], stored(user(TIM))["LastUpdateTime"]) == (2, NOW)),
    "push out what others say": (
        commit(write(ROOM + EVE, {str(NOW - n): message(EVE, "Buy!", sent=NOW - n) for n in range(250)}))
        + commit(write(ROOM + EVE, {str(5000 + n): message(EVE, str(100 + n // 12), 5, 5000 + n) for n in range(288)}))
        + commit(write(ROOM + ANN, {"6": {"$delete": True}})), lambda: "6" in stored(ROOM + ANN)),
    "flood the world's chat": (
        "".join(commit({"kind": "merge", "path": ROOM + EVE, "fields": {str(NOW - n): message(EVE, "Buy!", sent=NOW - n)
                                                                          for n in range(start, start + 100)}})
                for start in range(1000, 2000, 100)), lambda: 300 < len(stored(ROOM + EVE)) <= 325),  # who gives lives may speak
    "add much to a long list": (
        commit(write(save(EVE), {"a": list(range(100_000))}, "set"))
        + commit(write(save(EVE), {"a": {"$union": [str(n) for n in range(20_000)]}})),
        lambda: len(stored(save(EVE))["a"]) == 120_000),  # compared one by one, that would take minutes
    "change a little of it all day": (
        "".join(commit(write(save(EVE), {"b": n})) for n in range(5)),
        lambda: int(database.sql(DATABASE, "SELECT bytes FROM cloud.players WHERE login = 'Eve'")) > 5_000_000),
    "give one's team coins for no pass, and again for one": (
        "".join(commit(write(user(EVE), {"Slogan": f"{n}" * 2000})) for n in range(9))
        + "".join(commit(write(user(EVE), {"seasonPassPurchaseIDs": bought}), write(chat(20, EVE), {str(n): "CookPassType:Coin/250/3"}))
                for n, bought in enumerate(("", "TZSP#04/01/2026 00:00:00#", "TZSP#04/01/2026 00:00:00#"), 50)),
        lambda: list(stored(chat(20, EVE))) == ["51"]),
    "found teams without end": (
        "".join(commit(write(user(EVE), {"TeamID": str(n)}), write(team(n), {"Leader": EVE, "TeamType": "Public"}, "set"))
                for n in range(30, 40)),
        lambda: stored(team(39)) and not stored(team(38))),
}


class Hostile(unittest.TestCase):
    def setUp(self):
        database.sql(DATABASE, "TRUNCATE cloud.documents, cloud.players, cloud.changes;")
        scratch.add_logins(DATABASE, PLAYERS)
        database.sql(DATABASE, "".join(f"SET SESSION AUTHORIZATION \"{who}\"; SELECT door.take_id('{COUNTER}', 'UniqueIDDocName');\n"
                                       for who in PLAYERS) + "RESET SESSION AUTHORIZATION;\n"
                     + commit(*[write(path, fields, "set") for path, fields in WAS.items()]))

    def test_what_is_refused(self):
        versions = "SELECT collection, id, tx FROM cloud.documents ORDER BY 1, 2"
        before = database.sql(DATABASE, versions)
        errors("Eve", IGNORED)
        self.assertEqual(database.sql(DATABASE, versions), before)  # whoever changes these documents needn't begin again
        for act, error in errors("Eve", REFUSED).items():
            with self.subTest(act):
                self.assertIn("ERROR", error[:300])
        for words in UNSEEN:
            with self.subTest(words):
                self.assertEqual([row for row in sql("Eve", words).split("\n") if row and not row.endswith(NEW_MARK)], [])
        for path, fields in WAS.items():
            with self.subTest(path):
                self.assertEqual(stored(path), fields)
        self.assertNotIn(JUNK, (Path(os.environ["PGHOST"]) / "log").read_text())

    def test_what_is_bounded(self):
        for act, (words, holds) in BOUNDED.items():
            with self.subTest(act):
                sql("Eve", words)
                self.assertTrue(holds())
        for path, fields in ((user(ANN), {"ReachLevel": 21}), (friends(ANN), mates()), (lives(ANN), {"5": {"$delete": True}})):
            with self.subTest(path):
                self.assertEqual(sql("Ann", commit(write(path, fields))), "t")

    def test_who_comes_in_can_be_sent_away(self):
        """Whatever they write about themselves, and however often. What they leave behind hinders nobody."""
        name = "E" * 1000
        odd = [{"DisplayName": name}, {"Slogan": "x" * 58_000}, {str(n): 0 for n in range(4000)}, {"ReachLevel": -2 ** 63},
               {"Slogan": "x" * 14_000, "a": [[]] * 9890}]
        for fields in odd:
            with self.subTest(list(fields)[:2]):
                database.sql(DATABASE, commit(write(team(10), {"TeamType": "Public"})))
                said = sql("Eve", commit(write(user(EVE), {"TeamID": "10", "ReachLevel": 5, "DisplayName": "Eve"}, "set"))
                           + commit(write(user(EVE), fields)) + commit(write(team(10), {"Help": 2 ** 63 - 1}))
                           + commit(write(chat(10, EVE), {str(n): "ChatType:" + "\1" * 300 for n in range(500)})))
                self.assertEqual(said, "t\nt\nt\nt")
                self.assertEqual(sql("Ann", commit(
                    write(user(EVE), {"TeamID": "", "IsUserRemovedBytheLeader": "10:Owls"}, "update"), write(team(10), {}),
                    {"kind": "append", "path": chat(10, EVE), "fields": {str(NOW): f"LeaveType:{name} has left this Team"}})), "t")
                self.assertEqual(sql("Ann", commit(write(team(10), {"Help": {"$increment": 1}}))), "t")
                self.assertEqual((stored(team(10))["TeamUserIDs"], stored(team(10))["TeamScore"]), ("1,2", 50))

    def test_a_request_lets_in_once(self):
        """Whose it was is out when they leave or are removed, whatever stands in the chat."""
        asks = commit({"kind": "append", "path": chat(10, BOB), "fields": {str(NOW): "RequestToJoinTeamType:x"}})
        accepts = commit(write(user(BOB), {"TeamID": "10"}))
        leaves, removes = (commit(write(user(BOB), {"TeamID": ""}), {"kind": "append", "path": chat(10, BOB), "fields": {
            str(NOW): "LeaveType:Bob has left this Team"}}) for _ in range(2))
        self.assertIn("ERROR", sql("Ann", accepts))
        for who, goes in (("Bob", leaves), ("Ann", removes)):
            with self.subTest(who):
                self.assertEqual(sql("Bob", asks), "t")
                self.assertEqual(sql("Ann", accepts), "t")
                self.assertEqual(sql("Bob", commit(write(chat(10, BOB), {str(NOW + 9999 + n): "LeaveType:x" if n % 2 else "ChatType:x"
                                                                         for n in range(300)}))), "t")
                self.assertEqual(sql(who, goes), "t")
                sql("Bob", commit(write(chat(10, BOB), None, "remove")))
                sql("Bob", commit(write(chat(10, BOB), {str(n): {"$delete": True} for n in range(NOW - 9, NOW + 9)})))
                self.assertIn("ERROR", sql("Ann", accepts))

    def test_an_invitation_ends_when_its_guest_goes(self):
        """The leader's game lets in whoever has one. All else that was said stays, however much the guest has written."""
        invitations = [message(ANN, team, 13, 6 + int(team)) for team in ("10", "11")]
        hers = [message(BOB, "\1" * 300, sent=n) for n in range(100, 120)]
        for who, goes in (("Bob", write(user(BOB), {"TeamID": ""})), ("Ann", write(user(BOB), {"TeamID": ""})),
                          ("Bob", write(user(BOB), None, "remove"))):
            with self.subTest(who):
                database.sql(DATABASE, commit(write(user(BOB), {"TeamID": "10"}, "set"),
                                              *[write(f"UserGameFriendshipDataBase/{n}", friendship(*invitations, *hers)) for n in "fgh"]))
                self.assertEqual(sql(who, commit(goes)), "t")
                for name in "fgh":
                    said = json.loads(stored("UserGameFriendshipDataBase/" + name)["UserGameFriendShipData"])["gameFriendChatDatas"]
                    self.assertEqual(said, [json.loads(it) for it in (invitations[1], *hers)])

    def test_nobody_uses_up_a_request_for_lives(self):
        """One comes from each helper, and waits for whoever asked. One from long ago would be tidied away."""
        def helps(who, body, sent=NOW):
            return sql(PLAYERS[int(who) - 1], commit(write(ROOM + ANN, {str(NOW): message(ANN, body, 3)}),
                                                     write(ROOM + who, {str(sent): message(who, ANN, 5, sent)})))
        sql("Ann", commit(write(ROOM + ANN, {str(NOW): message(ANN, "0/3/", 3)})))
        self.assertIn("ERROR", helps(EVE, "1/3/{1_3:9},", 5))
        self.assertEqual(helps(EVE, "1/3/{1_3:9},"), "t")
        self.assertIn("ERROR", helps(EVE, "2/3/{1_3:9},{2_3:9},", NOW + 1))
        self.assertEqual(helps(TIM, "2/3/{1_3:9},{2_5:9},"), "t")

    def test_a_co_leader_cant_silence_the_leader(self):
        database.sql(DATABASE, commit(write(team(10), {"CoLeader": MIA}), write(chat(10, ANN), {"5": "ChatType:Hi"})))
        sql("Mia", commit(write(chat(10, ANN), {str(NOW + n): "LeaveType:Ann has left this Team" for n in range(300)})))
        self.assertEqual(stored(chat(10, ANN)), {"5": "ChatType:Hi"})

    def test_who_writes_without_end_fills_nobodys_line(self):
        """Everybody hears of a record. What comes too often is only named, once, for who wants to read it."""
        heard = "SELECT sum(bytes) FROM cloud.changes WHERE id = '3'"
        sql("Eve", "".join(commit(write(user(EVE), {"Slogan": f"{n:04}" * 1000})) for n in range(50)))
        self.assertLess(int(database.sql(DATABASE, heard)), 25_000)
        crowd = [user(str(100 + n)) for n in range(100)]  # and one batch that touches many long records tells no more
        database.sql(DATABASE, commit(*[write(it, {"ViewedUsers": "7," * 2000 + "7"}, "set") for it in crowd]) + "TRUNCATE cloud.changes")
        self.assertEqual(sql("Eve", commit(*[write(it, {"ViewedUsers": "7," * 2000 + "7,3"}) for it in crowd])), "t")
        self.assertLess(int(database.sql(DATABASE, "SELECT sum(bytes) FROM cloud.changes")), 25_000)
        fields = {"Country": JUNK[:1900], "TeamType": "Public", "Leader": EVE}
        sql("Eve", "".join(commit(write(user(EVE), {"TeamID": str(n), "Country": JUNK[:1900]}), write(team(n), fields, "set"))
                           for n in range(50, 90)))
        self.assertLess(int(database.sql(DATABASE, "SELECT sum(bytes) FROM cloud.changes WHERE id = '3' OR collection LIKE '%Team'")), 25_000)

    def test_who_writes_without_end_can_be_removed(self):
        """Also over a slow line, when what the leader's game has read of them is long outdated."""
        old = [{"path": it, "version": 5} for it in (team(20), user(TIM), chat(20, TIM))]
        self.assertEqual(sql("Eve", commit(write(user(TIM), {"TeamID": ""}), conditions=old)), "t")
        for what, path, it in (("a rival's member", user(MIA), old[1]), ("her own record", user(EVE), {"path": user(EVE), "version": 5})):
            with self.subTest(what):  # her game looks again
                self.assertIn("changed meanwhile", sql("Eve", commit(write(path, {"TeamID": ""}), conditions=[it])))

    def test_nothing_is_lost_when_two_write_at_once(self):
        """A life, or a gift that was taken. Whose game has decided by what was so before is told to look again."""
        database.sql(DATABASE, commit(*[write(user(who), {"TeamID": "20"}) for who in (ANN, BOB)]))
        life = {"kind": "append", "path": lives(TIM), "fields": {"9": f"{BOB}:Bob"}}
        said = {who: sql(PLAYERS[int(who) - 1], commit(
            write(chat(20, TIM), {"5": f"CookPassType:Coin/250/5,3,{who}", "6": f"RequestingHeartType:1/5/{{1_{who}:9}},"}),
            {**life, "fields": {"9": f"{who}:x"}}, conditions=[{"path": chat(20, TIM), "version": 5}])) for who in (ANN, BOB)}
        self.assertEqual(said[ANN], "t")
        self.assertIn("changed meanwhile", said[BOB])

    def test_long_chats_stop_no_news(self):
        """However many make somebody their playmate: what is too much for one answer comes with the next."""
        waiting = [{"collection": f"SaveUserDataRoot/{ANN}/Data", "id": str(n)} for n in range(20)]
        database.sql(DATABASE, commit(*[write("/".join(it.values()), {"a": MEGABYTE}) for it in waiting]))
        while waiting:
            heard = sql("Ann", f"SELECT watch FROM door.news({quoted(waiting)}) WHERE mark IS NOT NULL;").split("\n")
            self.assertTrue(heard[0] == "0" and len(heard) < 9)
            del waiting[:len(heard)]

    def test_who_begins_anew_gives_for_their_pass_again(self):
        """They have bought it again, too."""
        for turn in range(2):
            said = sql("Tim", commit(write(user(TIM), {"TeamID": "20", "seasonPassPurchaseIDs": "TZSP#04/01/2026 00:00:00#"}))
                       + commit(write(chat(20, TIM), {str(turn): "CookPassType:Coin/250/5"})) + commit(write(user(TIM), None, "remove")))
            self.assertEqual(said, "t\nt\nt")

    def test_a_team_ends_with_its_last_member(self):
        """Whether they leave or delete their data. What lies below it ends with it, whoever founds another one under its number."""
        sql("Ann", commit(write(chat(10, ANN), {"5": "ChatType:Hi"})))
        for who, goes in ((MIA, write(user(MIA), {"TeamID": ""})), (ANN, write(user(ANN), None, "remove"))):
            self.assertIsNotNone(stored(team(10)))
            self.assertEqual(sql(PLAYERS[int(who) - 1], commit(goes)), "t")
        self.assertIsNone(stored(team(10)))
        self.assertEqual([stored(chat(10, who)) for who in (MIA, ANN)], [None, None])

    def test_an_unwanted_playmate_can_be_removed(self):
        """Also one whose own list is long, and has more in it than games know."""
        strange = {"userID": 5, "friendshipUniqueID": "x" * 400_000}
        self.assertEqual(sql("Eve", commit(write(friends(ANN), mates(BOB, EVE)), write(friends(EVE), mates(ANN, strange, x=1)))), "t")
        self.assertEqual(sql("Ann", commit(write(friends(ANN), mates(BOB)), write(friends(EVE), mates()))), "t")
        self.assertEqual(json.loads(stored(friends(EVE))["UserGameFriendsData"]), json.loads(mates(strange, x=1)["UserGameFriendsData"]))

    def test_what_has_grown_too_long_can_be_written(self):
        """As long as it doesn't grow. Others may have lengthened it, or an older game."""
        said = [message(BOB, "Hi", sent=n) for n in range(400)]
        long = {user(ANN): {"Slogan": "x" * 70_000}, "UserGameFriendshipDataBase/f": friendship(*said),
                chat(20, ANN): {str(n): "RequestToJoinTeamType:x" for n in range(3)}}
        database.sql(DATABASE, commit(*[write(*it) for it in long.items()]))
        for path, fields in zip(long, ({"ReachLevel": 21}, friendship(*said[1:], message(ANN, "Hi")), {"0": {"$delete": True}})):
            with self.subTest(path):
                self.assertEqual(sql("Ann", commit(write(path, fields))), "t")

    def test_one_takes_the_last_place(self):
        """However many come at the same moment: what a write was judged by still holds when it is stored."""
        database.sql(DATABASE, commit(*[write(user(str(100 + n)), {"TeamID": "20"}, "set") for n in range(27)]))
        games = [(session(who), commit(write(user(number), {"TeamID": "20"}))) for who, number in (("Mia", MIA), ("Bob", BOB))]
        for game, joins in games:
            game.stdin.write(joins * 10)
            game.stdin.flush()
        self.assertEqual(sorted(bool(game.communicate(timeout=60)[0]) for game, _ in games), [False, True])

    def test_nobody_speaks_for_another(self):
        """That is the gateway's alone."""
        self.assertEqual(sql("Eve", f"SET door.player = 'Ann'; SELECT door.take_id('{COUNTER}', 'UniqueIDDocName');"), EVE)

    def test_nobody_waits_for_an_update(self):
        """While that waits for a backup, which reads all tables for as long as it takes."""
        backup = session(os.environ["PGUSER"])
        self.addCleanup(backup.kill)
        backup.stdin.write("BEGIN; LOCK TABLE cloud.players, cloud.documents IN ACCESS SHARE MODE;\n")
        backup.stdin.flush()
        time.sleep(.5)
        update = subprocess.Popen([sys.executable, Path(__file__).parents[2] / "tools/cloud", "setup"], stderr=subprocess.DEVNULL)
        self.addCleanup(update.kill)
        for _ in range(4):
            time.sleep(.5)
            self.assertIn("Owls", sql("Ann", commit(write(team(10), {"TeamName": "Owls"})) + f"SELECT * FROM door.get('[\"{team(10)}\"]');"))
        backup.communicate("COMMIT;")
        self.assertEqual(update.wait(30), 0)

    def test_nobody_reads_all_players(self):
        """Of a million that would take a second."""
        players = 3000
        database.sql(DATABASE, f"""
            INSERT INTO cloud.documents (collection, id, body, tx, "TeamID")
            SELECT cloud.world('LBDataNewTST'), n, '{{}}', '5', '' FROM generate_series(100, {99 + players}) AS n;
            ANALYZE cloud.documents""")
        read = "SELECT seq_tup_read + idx_tup_fetch FROM pg_stat_user_tables WHERE relname = 'documents'"
        before = int(database.sql(DATABASE, read))
        self.assertEqual(sql("Ann", commit(write(chat(10, ANN), {str(NOW): "ChatType:Hello"}), write(user(ANN), {"Help": 1}),
                                           write(team(10), {"TeamName": "Owls"}), write(friends(ANN), mates()))), "t")
        self.assertLess(int(database.sql(DATABASE, read)) - before, players)

    def test_a_login_that_was_removed_gets_nothing(self):
        database.sql(DATABASE, "DELETE FROM cloud.players WHERE login = 'Eve'")
        self.assertIn("no player here", sql("Eve", f"SELECT * FROM door.get('[\"{team(10)}\"]');"))


unittest.main()
