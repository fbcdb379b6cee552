"""What the gateway lets through, on the test server: who knows their password, as themselves, with a game's questions.
Argument: the gateway's program."""
import itertools
import json
import os
import random
import socket
import subprocess
import sys
import threading
import time
import unittest
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path
from unittest import mock
from urllib.parse import urlsplit

sys.dont_write_bytecode = True
sys.path[:0] = [str(Path(__file__).parents[2] / "tools/server"), str(Path(__file__).parent)]
import database
import noise
import scratch
from game import Game, Refused, libpq, sql

GATEWAY, DATABASE = sys.argv.pop(), os.environ["PGDATABASE"]
ENTRANCE = ("localhost", urlsplit(os.environ["BRISOLO_TEST_GATEWAY"]).port)
ANN, EVE = "Ann at the gateway", "Eve at the gateway"
COUNTER = ("UniqueIDRoot/UniqueIDDoc", "UniqueIDDocName")
LONGEST_LOGIN = 10
GET, COMMIT, TAKE_ID = "SELECT * FROM door.get($1)", "SELECT door.commit($1, $2)", "SELECT door.take_id($1, $2)"
CHANGES, ROOM = "SELECT * FROM door.changes($1, $2)", "GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData"


def alter(login, how):
    database.sql(DATABASE, f'ALTER ROLE :"login" {how}', login=login)


def save(player): return f"SaveUserDataRoot/{player}/Data/GlobalData"


def shout(connection, words):
    """Until the other side has heard enough."""
    try:
        connection.sendall(words)
        connection.shutdown(socket.SHUT_WR)
        while connection.recv(1000):
            pass
    except OSError:
        pass


def say_nothing():
    """Until the gateway has had enough; how many seconds that took."""
    start = time.monotonic()
    with socket.create_connection(ENTRANCE, timeout=LONGEST_LOGIN + 5) as connection:
        connection.recv(1)
    return time.monotonic() - start


class Gateway(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        cls.silence = ThreadPoolExecutor().submit(say_nothing)  # beside all else

    def setUp(self):
        database.sql(DATABASE, "TRUNCATE cloud.documents, cloud.players;")
        scratch.add_logins(DATABASE, [ANN, EVE])

    def test_who_gets_in(self):
        for login, more in ((ANN, "&password=wrong"), (ANN, "&password="), ("Nobody", ""), ("", ""), (ANN + "x", ""),
                            (os.environ["PGUSER"], ""), ("brisolo_gateway", ""), (ANN, "&dbname=postgres"),
                            (ANN, "&sslmode=disable")):
            with self.subTest(login + more), self.assertRaises(Refused):
                Game(login, more)
        with Game(ANN):
            alter(ANN, "NOLOGIN")
            self.assertRaises(Refused, Game, ANN)
            alter(ANN, f"LOGIN PASSWORD '{database.verifier('new')}'")
            self.assertRaises(Refused, Game, ANN)
            Game(ANN, "&password=new").leave()
            alter(ANN, f"PASSWORD '{database.verifier(scratch.PASSWORD)}'")
        with Game(ANN) as ann, Game(ANN) as idle:
            database.remove_player(DATABASE, ANN)
            for _ in range(2):
                self.assertRaises(Refused, ann.ask, TAKE_ID, *COUNTER)
            self.assertRaises(Refused, Game, ANN)
            scratch.add_logins(DATABASE, [ANN])  # for somebody else
            for game in (ann, idle):
                self.assertRaises(Refused, game.ask, TAKE_ID, *COUNTER)

    def test_four_devices(self):
        games = [Game(EVE) for _ in range(4)]
        self.assertRaises(Refused, Game, EVE)
        with Game(ANN):
            games.pop().leave()
        time.sleep(.5)
        games.append(Game(EVE))
        for game in games:
            game.leave()

    def test_everybody_asks_as_themselves(self):
        """Although they share connections to the server."""
        with Game(ANN) as ann, Game(EVE) as eve:
            ids = {game: game.ask(TAKE_ID, *COUNTER) for game in (ann, eve)}
            self.assertNotEqual(ids[ann], ids[eve])
            for game, player in ids.items():
                write = {"kind": "set", "path": save(player), "fields": {"Of": player}}
                self.assertEqual(game.ask(COMMIT, json.dumps([write]), "[]"), "t")
            both = json.dumps([save(player) for player in ids.values()])
            for _ in range(50):
                for game, player in ids.items():
                    self.assertEqual(game.ask(TAKE_ID, *COUNTER), player)
                    self.assertEqual(game.ask(GET, both).count("\n"), 0)
                    self.assertIn(f'{{"Of":"{player}"}}', game.ask(GET, both))
            with self.assertRaisesRegex(Refused, "^40001 "):
                ann.ask(COMMIT, "[]", json.dumps([{"path": save(ids[ann]), "version": 1}]))
            self.assertEqual(ann.ask(TAKE_ID, *COUNTER), ids[ann])  # an error ends nothing

    def test_only_a_games_questions(self):
        for words in ("SELECT 1", "BEGIN", f"SET door.player = '{ANN}'", "", "SELECT * FROM door.get('[]')",
                      "SELECT gateway.password_of('Ann')", "COPY (SELECT 1) TO STDOUT"):
            with self.subTest(words):
                self.assertIn("ERROR", sql(EVE, words or ";"))
        for words in ("SELECT gateway.password_of($1)", "SELECT set_config('door.player', $1, true)", "SELECT $1"):
            with self.subTest(words), Game(EVE) as eve:
                self.assertRaises(Refused, eve.ask, words, ANN)
                self.assertRaises(Refused, eve.ask, GET, "[]")  # the connection is closed

    def test_one_question_at_a_time(self):
        """So a player with several devices takes no more of the server than one."""
        many = json.dumps([save(number) for number in range(12_000)])

        def ask():
            with Game(EVE) as eve:
                eve.ask(GET, many)

        devices = [threading.Thread(target=ask) for _ in range(4)]
        for device in devices:
            device.start()
        seen = set()
        while any(device.is_alive() for device in devices):
            seen.add(database.sql(DATABASE, "SELECT count(*) FROM pg_stat_activity WHERE usename = 'brisolo_gateway' AND"
                                            " datname = current_database() AND state = 'active' AND query LIKE '%door.get%'"))
        self.assertIn("1", seen)
        self.assertLessEqual(seen, {"0", "1"})

    def test_who_writes_all_the_time_leaves_others_their_turn(self):
        """So long that also somebody far away can read a document and change it in between."""
        ends = []
        with Game(EVE) as eve:
            path = save(eve.ask(TAKE_ID, *COUNTER))
            for number in range(70):
                eve.ask(COMMIT, json.dumps([{"kind": "merge", "path": path, "fields": {"a": number}}]), "[]")
                ends.append(time.monotonic())
        self.assertGreater(max(after - before for before, after in itertools.pairwise(ends[-20:])), .2)

    def test_no_answer_is_without_end(self):
        """It would have to wait in the gateway's memory for however slow a reader."""
        with Game(EVE) as eve:
            player = eve.ask(TAKE_ID, *COUNTER)
            write = {"kind": "set", "path": save(player), "fields": {"a": "x" * 1_000_000}}
            eve.ask(COMMIT, json.dumps([write]), "[]")
            self.assertEqual(eve.ask(GET, json.dumps([save(player)] * 10)).count("\n"), 9)
            with self.assertRaisesRegex(Refused, "^54000 "):
                eve.ask(GET, json.dumps([save(player)] * 30))
            self.assertEqual(eve.ask(TAKE_ID, *COUNTER), player)

    def test_no_news_is_lost(self):
        """Also when transactions end in another order than they began. Who has missed too much for one answer begins afresh."""
        with Game(ANN) as ann:
            ann.ask(TAKE_ID, *COUNTER)
            mark = ann.ask("SELECT * FROM door.news($1)", json.dumps([{"collection": ROOM}])).split("|")[-1]
            written = """
                INSERT INTO cloud.changes (tx, collection, id, since, fields, bytes)
                SELECT pg_current_xact_id(), :'room', {}, 0, json_build_object('a', repeat('x', {bytes})), {bytes};"""
            late = subprocess.Popen(["psql", "-XqAt", f"--set=room={ROOM}"], stdin=subprocess.PIPE, stdout=subprocess.PIPE, text=True)
            late.stdin.write("BEGIN;" + written.format(1, bytes=9) + "SELECT 1;\n")
            late.stdin.flush()
            late.stdout.readline()
            database.sql(DATABASE, written.format(2, bytes=9), room=ROOM)
            for heard in "21":
                news, last = ann.ask(CHANGES, mark, f"{{{ROOM}}}").split("\n")
                self.assertEqual(news.split("|")[0], heard)
                mark = last.split("|")[0]
                if heard == "2":
                    late.communicate("COMMIT;\n")
            database.sql(DATABASE, "".join(written.format(n, bytes=1000000) for n in range(5)), room=ROOM)
            self.assertEqual(ann.ask(CHANGES, mark, f"{{{ROOM}}}"), "")

    def test_nobody_waits_for_who_reads_no_answers(self):
        with Game(EVE) as eve, Game(EVE) as tablet, Game(EVE) as phone, Game(EVE) as old_phone:
            player = eve.ask(TAKE_ID, *COUNTER)
            eve.ask(COMMIT, json.dumps([{"kind": "set", "path": save(player), "fields": {"a": "x" * 1_000_000}}]), "[]")
            for device in (tablet, phone, old_phone):
                device.ask_and_forget(GET, json.dumps([save(player)] * 12))
            start = time.monotonic()
            eve.ask(GET, "[]")
            self.assertLess(time.monotonic() - start, 15)

    def test_a_lost_server_is_found_again(self):
        with Game(ANN) as ann:
            ann.ask(TAKE_ID, *COUNTER)
            database.sql(DATABASE, "SELECT pg_terminate_backend(pid) FROM pg_stat_activity"
                                   " WHERE usename = 'brisolo_gateway' AND datname = current_database()")
        time.sleep(3)
        with Game(ANN) as ann:
            ann.ask(TAKE_ID, *COUNTER)

    def test_an_update(self):
        """First the server's functions, then the gateway: nobody is refused meanwhile, whichever gateway they came through."""
        ending, played = threading.Event(), {ANN: 0, EVE: 0}

        def play(login):
            with Game(login) as game:
                while not ending.is_set():
                    player = game.ask(TAKE_ID, *COUNTER)
                    game.ask(COMMIT, json.dumps([{"kind": "merge", "path": save(player), "fields": {"a": played[login]}}]), "[]")
                    game.ask("SELECT * FROM door.news($1)", json.dumps([{"collection": ROOM}]))
                    played[login] += 1

        with ThreadPoolExecutor() as games:
            before = games.submit(play, ANN)
            subprocess.run([Path(__file__).parents[2] / "tools/cloud", "setup"], check=True)
            gateway, entrance = scratch.start_gateway(Path(os.environ["PGHOST"]), DATABASE, GATEWAY)
            for cleanup in (gateway.wait, gateway.kill, gateway.stdout.close):
                self.addCleanup(cleanup)
            with mock.patch.dict(os.environ, BRISOLO_TEST_GATEWAY=entrance):
                after = games.submit(play, EVE)
                while min(played.values()) < 2 and not (before.done() or after.done()):
                    time.sleep(.1)
            ending.set()
            self.assertEqual([before.result(), after.result()], [None, None])
        self.assertGreater(min(played.values()), 1)

    def test_nobody_waits_for_endless_noise(self):
        """Which libssl would read as long as it comes."""
        for more, make in (("", noise.key_updates), ("&ssl_max_protocol_version=TLSv1.2", noise.hellos)):
            with self.subTest(make.__name__), Game(ANN) as ann, Game(EVE, more) as eve:
                words, connection = make(eve, 10_000), socket.socket(fileno=os.dup(libpq.PQsocket(eve.connection)))
                connection.setblocking(True)
                noisy = threading.Thread(target=shout, args=(connection, words))
                noisy.start()
                answers = 0
                while noisy.is_alive():
                    ann.ask(GET, "[]")
                    answers += 1
                connection.close()
                self.assertGreater(answers, 5)  # however busy the machine is

    def test_noise(self):
        """From who isn't logged in, and from who is."""
        chance = random.Random(1)
        tls = bytes.fromhex("00000008 04d2162f")
        for beginning in (b"", tls, tls[:5], bytes.fromhex("00000008 04d21630") + tls, tls + bytes.fromhex("160301"),
                          bytes.fromhex("00000010 04d2162e 00000001 00000001"), bytes.fromhex("7fffffff 00030000")):
            for _ in range(10):
                with socket.create_connection(ENTRANCE) as connection:
                    shout(connection, beginning + chance.randbytes(chance.randrange(1000)))
        sound = [b"P" + (len(GET) * 2 + 8).to_bytes(4, "big") + f"{GET}\0{GET}\0".encode() + b"\0\0", b"S\0\0\0\4",
                 b"B" + (len(GET) + 20).to_bytes(4, "big") + f"\0{GET}\0".encode() + b"\0\0\0\1\0\0\0\2[]\0\1\0\0",
                 b"D\0\0\0\6P\0", b"E\0\0\0\11\0\0\0\0\0"]
        for _ in range(300):
            words = bytearray(b"".join(chance.choices(sound, k=chance.randrange(1, 30))))
            for _ in range(chance.randrange(4)):
                words[chance.randrange(len(words))] = chance.randrange(256)
            with Game(EVE) as eve:
                eve.send_raw(bytes(words))
        with Game(ANN) as ann:
            self.assertEqual(ann.ask(GET, "[]"), "")

    def test_who_says_nothing_is_let_go(self):
        self.assertGreater(self.silence.result(), LONGEST_LOGIN - 1)


unittest.main()
