"""The server is lost while people play, and its standby takes over: the same games go on, and nothing is missing that the
first one has confirmed. Argument: the gateway's program."""
import json
import os
import subprocess
import sys
import threading
import time
import unittest
from pathlib import Path

sys.dont_write_bytecode = True
sys.path[:0] = [str(Path(__file__).parents[2] / "tools/server"), str(Path(__file__).parent)]
import database
import scratch
from game import Game, Refused

GATEWAY, SETTINGS = sys.argv.pop(), {"shared_buffers": "32MB", "max_connections": 40}
PLAYERS, BEFORE, LONGEST_BREAK = [f"Player {n}" for n in range(8)], 2, 60
WRITERS = [f"Writer {n}" for n in range(20)]  # more than the gateway has connections


class Player(threading.Thread):
    """Writes one document after the other, and comes back when the connection breaks."""

    def __init__(self, login, until):
        super().__init__()
        self.login, self.until, self.held, self.last = login, until, [], 0

    def run(self):
        number = 0
        while not self.until.is_set():
            try:
                with Game(self.login) as game:
                    player = game.ask("SELECT door.take_id($1, $2)", "UniqueIDRoot/UniqueIDDoc", "UniqueIDDocName")
                    while not self.until.is_set():
                        number += 1
                        name = f"SaveUserDataRoot/{player}/Data/{number}"
                        game.ask("SELECT door.commit($1, $2)",
                                 json.dumps([{"kind": "set", "path": name, "fields": {}}]), "[]")
                        self.held.append(name)
                        self.last = time.monotonic()
            except Refused:
                time.sleep(.2)


class Standby(unittest.TestCase):
    def test_it_takes_over(self):
        first = scratch.start(SETTINGS)
        self.addCleanup(scratch.stop, first)
        scratch.add_logins(scratch.TEMPLATE, PLAYERS)
        second = scratch.start_standby(SETTINGS)
        self.addCleanup(scratch.stop, second)
        both = ",".join(map(str, (first, second))), ",".join((it / "port").read_text() for it in (first, second))
        gateway, os.environ["BRISOLO_TEST_GATEWAY"] = scratch.start_gateway(
            second, scratch.TEMPLATE, GATEWAY,
            f"postgresql:///{scratch.TEMPLATE}?host={both[0]}&port={both[1]}&target_session_attrs=read-write")
        self.addCleanup(gateway.wait)
        self.addCleanup(gateway.kill)

        enough = threading.Event()
        players = [Player(login, enough) for login in PLAYERS]
        for player in players:
            player.start()
        time.sleep(BEFORE)
        scratch.stop(first)
        lost = time.monotonic()
        subprocess.run(["pg_ctl", "promote", "-D", "data"], check=True, capture_output=True, **scratch.unprivileged(second))
        while min(player.last for player in players) < lost and time.monotonic() < lost + LONGEST_BREAK:
            time.sleep(.1)
        print(f"everybody plays on after {time.monotonic() - lost:.1f} s")
        enough.set()
        for player in players:
            player.join()
            self.assertGreater(player.last, lost)
        held = {name for player in players for name in player.held}
        scratch.use(second)
        stored = database.sql(scratch.TEMPLATE, "SELECT collection || '/' || id FROM cloud.documents").split("\n")
        self.assertEqual(held - set(stored), set())

    def test_a_lost_one_stops_writes_only(self):
        """Until the first stops waiting for it."""
        first = scratch.start(SETTINGS)
        self.addCleanup(scratch.stop, first)
        scratch.add_logins(scratch.TEMPLATE, [*WRITERS, "Reader"])
        second = scratch.start_standby(SETTINGS)
        scratch.use(first)
        gateway, os.environ["BRISOLO_TEST_GATEWAY"] = scratch.start_gateway(first, scratch.TEMPLATE, GATEWAY)
        self.addCleanup(gateway.wait)
        self.addCleanup(gateway.kill)
        enough = threading.Event()
        players = [Player(login, enough) for login in WRITERS]
        for player in players:
            player.start()
        time.sleep(BEFORE)
        scratch.stop(second)
        time.sleep(BEFORE)
        with Game("Reader", "&connect_timeout=10") as game:
            mark = game.ask("SELECT * FROM door.news($1)", '[{"collection": "UpdateVersionRoot"}]').split("|")[-1]
            for _ in range(2 * len(WRITERS)):  # whoever asks for news also clears up, once a second
                self.assertNotEqual(game.ask("SELECT * FROM door.changes($1, $2)", mark, "{UpdateVersionRoot}"), "")
                time.sleep(.2)
        enough.set()
        database.sql("postgres", "ALTER SYSTEM RESET synchronous_standby_names")
        database.sql("postgres", "SELECT pg_reload_conf()")
        for player in players:
            player.join()


unittest.main()
