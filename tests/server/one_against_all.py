"""One login that knows all doors, with odd, heavy and many questions from four devices, beside the games of others: none of these
is refused, and nobody waits longer than a second. On a busy machine they may wait as long as they do there without her.
    one_against_all.py [SECONDS SEED]"""
import json
import os
import random
import sys
import threading
import time
from multiprocessing import Process
from pathlib import Path

sys.dont_write_bytecode = True
sys.path[:0] = [str(Path(__file__).parents[2] / "tools/server"), str(Path(__file__).parent)]
import database
import odd_writer
import scratch
from game import Game, Refused
from odd_writer import ANN, EVE, NOW, ROOM, WORLD, message

DB = os.environ["PGDATABASE"]
FRIENDS, CALM, LONGEST_WAIT = [f"Friend {n}" for n in range(20)], 4, 1  # seconds
A_DAY = 600  # so that she doesn't spend the hour with what she may write in a day
GET, FIND, NEWS, CHANGES = (f"SELECT * FROM door.{name}" for name in ("get($1)", "find($1)", "news($1)", "changes($1, $2)"))
COMMIT, TAKE_ID = "SELECT door.commit($1, $2)", ("SELECT door.take_id($1, $2)", "UniqueIDRoot/UniqueIDDoc", "UniqueIDDocName")
USERS, TEAMS, MINE = WORLD + "LBDataNewTST/", WORLD + "LBTeam/", f"SaveUserDataRoot/{EVE}/Data/"
LISTENED = [{"collection": ROOM[:-1]}, {"collection": TEAMS[:-1], "orders": ["TeamScore"]},
            {"collection": USERS[:-1], "filters": [{"kind": "greater", "field": "LastUpdateTime", "number": NOW}]}]
EVERYBODY = [str(n) for n in range(1, 4 + len(FRIENDS))]


def write(path, fields, kind="merge"):
    return {"kind": kind, "path": path, "fields": fields}


def commit(game, *writes, conditions=()):
    game.ask(COMMIT, json.dumps(writes), json.dumps(conditions))


# ------------------------------------------------------------------ The others

class Friend(threading.Thread):
    """Writes a record and a save each second, now and then a message, and listens to what the others write."""

    def __init__(self, login, until):
        super().__init__()
        self.login, self.until, self.waits, self.refused = login, until, [], []

    def ask(self, game, *question):
        start = time.monotonic()
        answer = game.ask(*question)
        self.waits.append((time.monotonic() - start, question[0]))
        return answer

    def run(self):
        while not self.until.is_set():
            try:
                with Game(self.login) as game:
                    self.play(game, game.ask(*TAKE_ID))
            except Refused as why:
                self.refused.append(str(why).strip())

    def play(self, game, me):
        mark = self.ask(game, NEWS, json.dumps(LISTENED)).split("|")[-1]
        while not self.until.wait(1):
            now = int(time.time())
            writes = [write(USERS + me, {"ReachLevel": 5, "LastUpdateTime": now}),
                      write(f"SaveUserDataRoot/{me}/Data/GlobalData", {"GameTotalCoins": now})]
            if now % 20 == int(me) % 20:
                text = json.dumps({"chatUserID": me, "chatTime": now, "chatMessageType": 2, "chatMessage": "Hi"})
                writes.append(write(ROOM + me, {str(now): text}))
            self.ask(game, COMMIT, json.dumps(writes), "[]")
            listened = "{" + ",".join(it["collection"] for it in LISTENED) + "}"
            mark = self.ask(game, CHANGES, mark, listened).split("\n")[-1].split("|")[0]


def play(seconds):
    """How long the slowest question of all took, and which one it was."""
    ending = threading.Event()
    friends = [Friend(login, ending) for login in FRIENDS]
    for it in friends:
        it.start()
        time.sleep(.1)
    time.sleep(seconds)
    ending.set()
    for it in friends:
        it.join()
    refused = sorted({why for it in friends for why in it.refused})
    return max(wait for it in friends for wait in it.waits), sum(len(it.waits) for it in friends), refused


# ------------------------------------------------------------------ Eve

def add_to_a_long_list(eve):
    """Which has to be compared, while as many documents as possible are locked."""
    commit(eve, write(MINE + "a", {"a": list(range(100_000))}, "set"))
    commit(eve, write(MINE + "a", {"a": {"$union": [str(n) for n in range(20_000)]}}),
           conditions=[{"path": TEAMS + f"x{n}", "version": 0} for n in range(499)])


def read_many(eve):
    eve.ask(GET, json.dumps([MINE + "a"] * 30))
    eve.ask(GET, json.dumps([f"{MINE}{n}" for n in range(100_000)]))


def listen_to_much(eve):
    eve.ask(NEWS, json.dumps(LISTENED * 1000))
    eve.ask(CHANGES, f"{EVE} {NOW} 3:3:", "{" + ",".join([ROOM[:-1]] + [str(n) for n in range(100_000)]) + "}")


def search_much(eve):
    holds = {"kind": "contains", "field": "a", "text": "b"}
    eve.ask(FIND, json.dumps({"collection": WORLD + "LBLivesData", "filters": [holds] * 10, "orders": []}))
    eve.ask(FIND, json.dumps({"collection": USERS[:-1], "filters": [], "orders": ["ReachLevel"] * 10, "counted": True}))


def found_teams(eve):
    for left, founded in ((8, 9), (9, 8)):
        commit(eve, write(TEAMS + str(left), None, "remove"), write(USERS + EVE, {"TeamID": str(founded)}), write(
            TEAMS + str(founded), {"Leader": EVE, "TeamType": "Public", "TeamName": "x" * 2000, "TeamDESC": "x" * 1500}, "set"))


ACTS = [
    odd_writer.write, add_to_a_long_list, read_many, listen_to_much, search_much, found_teams,
    lambda eve: commit(eve, *(write(f"TestingData/1/Users/{EVE}/a/{n}", {"a": n}) for n in range(490))),
    lambda eve: commit(eve, write(MINE + "b", {str(n): "x" * 90 for n in range(9000)})),
    lambda eve: commit(eve, *(write(MINE + "c", {str(n): n}, "append") for n in range(490))),
    lambda eve: commit(eve, *(write(USERS + who, {"ViewedUsers": EVE}) for who in EVERYBODY)),
    lambda eve: commit(eve, *(write(TEAMS + str(n), {"TrmScore": random.randrange(99)}) for n in (7, 8))),
    lambda eve: commit(eve, write(USERS + EVE, {"Slogan": random.choice("xy") * 50_000, "LastUpdateTime": NOW})),
    lambda eve: commit(eve, write(ROOM + EVE, {str(NOW - n): message("Buy!" * 500, at=NOW - n) for n in range(290)})),
    lambda eve: commit(eve, *(write(ROOM + who, {str(NOW): {"$delete": True}}) for who in EVERYBODY)),
    lambda eve: commit(eve, write(WORLD + "Inbox/5", {"claimedBy": {"$union": [EVE]}})),
    lambda eve: eve.ask(*TAKE_ID),
]


def attack(seed):
    random.seed(seed)
    odd_writer.chance.seed(seed)
    while True:
        try:
            with Game("Eve") as eve:
                for _ in range(random.randrange(100)):
                    try:
                        random.choice(ACTS)(eve)
                    except Refused as why:
                        if "no answer" in str(why):
                            break
                if random.random() < .2:
                    eve.ask_and_forget(GET, json.dumps([MINE + "a"] * 20))
        except Refused:
            pass


def main(seconds="10", seed="1"):
    seconds, failed = float(seconds), False
    odd_writer.make_world(DB)
    scratch.add_logins(DB, FRIENDS)
    (calm, _), *_ = play(min(CALM, seconds))
    devices = [Process(target=attack, args=(f"{seed} {device}",), daemon=True) for device in range(4)]
    for it in devices:
        it.start()
    allowed = max(LONGEST_WAIT, 5 * calm)
    until = time.monotonic() + seconds
    while (left := until - time.monotonic()) > 0:
        (wait, question), count, refused = play(min(left, A_DAY))
        written = database.sql(DB, "SELECT bytes / 1000000 FROM cloud.players WHERE login = 'Eve'")
        print(f"{count} questions of others; the slowest took {wait:.2f} s ({question}), without Eve {calm:.2f} s; {len(refused)} refused",
              *refused, f"Eve has written {written} MB", sep="\n    ", flush=True)
        database.sql(DB, "UPDATE cloud.players SET bytes = 0 WHERE login = 'Eve'")
        failed |= bool(refused) or wait > allowed
    for it in devices:
        it.kill()
    sys.exit("one login holds others up" if failed else 0)


if __name__ == "__main__":
    main(*sys.argv[1:])
