"""What a login writes is either refused, or leaves others' documents readable, of the same size and with whole numbers. What
that means for whole games, odd_writer.py tries by chance."""
import json
import os
import subprocess
import sys
import unittest
from pathlib import Path

sys.dont_write_bytecode = True
TOOLS = Path(__file__).parents[2] / "tools"
sys.path[:0] = [str(TOOLS / "server"), str(Path(__file__).parent)]
import database
import scratch
from game import Game, Refused

DB, W = os.environ["PGDATABASE"], "FBLeaderBoardNew/LeaderBoard/"
ANN, EVE = "1", "2"
USER, TEAM, MATES = W + "LBDataNewTST/", W + "LBTeam/7", "UserGameFriendDataBase/"
DEEP = "[" * 21 + "]" * 21


def commit(game, path, fields, kind="merge", more=""):
    """`fields` as text, since Python's JSON neither repeats a name nor keeps how a number was written."""
    try:
        return game.ask("SELECT door.commit($1, $2)", '[{"kind":"%s","path":"%s","fields":%s}%s]' % (kind, path, fields, more), "[]")
    except Refused as why:
        return str(why)


def stored(path, what="body"):
    collection, _, name = path.rpartition("/")
    return database.sql(DB, f"SELECT {what} FROM cloud.documents WHERE collection = :'c' AND id = :'i'", c=collection, i=name)


class Documents(unittest.TestCase):
    def setUp(self):
        database.sql(DB, "TRUNCATE cloud.documents, cloud.players")
        scratch.add_logins(DB, ["Ann", "Eve"])
        self.ann, self.eve = Game("Ann"), Game("Eve")
        self.addCleanup(self.ann.leave)
        self.addCleanup(self.eve.leave)
        for game in (self.ann, self.eve):
            game.ask("SELECT door.take_id($1, $2)", "UniqueIDRoot/UniqueIDDoc", "UniqueIDDocName")
        commit(self.ann, USER + ANN, '{"DisplayName":"Ann","ReachLevel":50,"TeamID":""}')
        commit(self.ann, TEAM, '{"TeamID":"7","Leader":"1","TeamName":"Owls","TeamType":"Private","TrmScore":5}', "set",
               ',{"kind":"merge","path":"%s","fields":{"TeamID":"7"}}' % (USER + ANN))
        commit(self.ann, MATES + ANN, '{"UserGameFriendsData":"{\\"gameFriendRequests\\":[],\\"gameFriends\\":[]}"}')
        commit(self.eve, USER + EVE, '{"DisplayName":"Eve","ReachLevel":5,"TeamID":""}')

    def test_ann_keeps_her_place_in_the_ranking(self):
        commit(self.eve, USER + ANN, '{"ReachLevel":50.0}')
        self.assertEqual(stored(USER + ANN, '"ReachLevel"'), "50")

    def test_nobody_lengthens_anns_record(self):
        commit(self.eve, USER + ANN, "{" + ",".join(['"DisplayName":"Ann"'] * 9900) + "}")
        self.assertEqual(commit(self.ann, USER + ANN, '{"ReachLevel":51}'), "t")

    def test_nobody_lengthens_her_team(self):
        commit(self.eve, TEAM, "{" + ",".join(['"TeamName":"Owls"'] * 9900) + "}")
        self.assertEqual(commit(self.ann, TEAM, '{"TeamName":"Night owls"}'), "t")

    def test_her_team_stays_readable(self):
        commit(self.eve, TEAM, '{"TrmScore":9.1e18}')  # games read no number beyond 9e18
        self.assertNotIn("9.1e18", stored(TEAM))

    def test_her_list_of_playmates_stays_readable(self):
        entry = json.dumps('{"gameFriendRequests":[],"gameFriends":[{"userID":"2","friendshipUniqueID":%s}]}' % DEEP)
        commit(self.eve, MATES + ANN, '{"UserGameFriendsData":%s}' % entry)
        self.assertNotIn("[[[[", stored(MATES + ANN))

    def test_eves_own_record_stays_readable(self):
        """Others wait for it: the world's chat, and whoever opens her team's list of members."""
        for value in (DEEP, "1e30"):
            with self.subTest(value):
                commit(self.eve, USER + EVE, '{"Slogan":%s}' % value)
                self.assertNotIn(value, stored(USER + EVE))

    def test_what_is_there_already_is_mended(self):
        for name, body in (("a", '{"Country":"Peru","Slogan":%s}' % DEEP), ("b", '{"c":1e30,%s"d":5}' % ('"a":1,' * 9900)), ("c", '{"a":1.5}')):
            database.sql(DB, "INSERT INTO cloud.documents VALUES ('Things', :'name', :'body', '5')", name=name, body=body)
        subprocess.run([TOOLS / "cloud", "setup", "--restored"], check=True)
        self.assertGreater(json.loads(stored("UniqueIDRoot/UniqueIDDoc"))["UniqueIDDocName"], 1_000_000)
        self.assertEqual([stored("Things/" + name) for name in "abc"], ['{"Country":"Peru"}', '{"a":1,"d":5}', '{"a":1.5}'])

    def test_games_of_another_server_begin_afresh(self):
        """Which this one was restored from, perhaps minutes ago, or whose last transactions its standby never had."""
        mark = self.ann.ask("SELECT * FROM door.news($1)", json.dumps([{"collection": MATES[:-1]}])).split("|")[-1]
        me, time, snapshot, table = mark.split()
        for old, knows in ((mark, True), (f"{me} {time} {snapshot}", True), (f"{me} {time} {snapshot} 5", False),
                           (f"{me} {time} 999999999:999999999: {table}", False)):
            with self.subTest(old):
                self.assertEqual(bool(self.ann.ask("SELECT * FROM door.changes($1, $2)", old, f"{{{MATES[:-1]}}}")), knows)


unittest.main()
