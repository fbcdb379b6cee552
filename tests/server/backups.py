"""Three people share three devices at random, while an operator backs the server up and restores it, in the hours that they
have agreed on (src/devtools/harm/lives.cpp). By hand, for as long as one likes:
    tools/cloud test-server run FILE python3 tests/server/backups.py build/brisolo-harm SEED RUNS"""
import json
import os
import subprocess
import sys
import time
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).parents[2] / "tools/server"))
import database

DB = os.environ["PGDATABASE"]
backup = ""


def saves():
    global backup
    backup = subprocess.check_output(["pg_dump", "--data-only", "-t", "cloud.documents", "-t", "cloud.players", DB], text=True)


def restores():
    """As docs/server.md tells, but the tables stay, and so does whoever is connected."""
    database.sql(DB, "BEGIN; DELETE FROM cloud.documents; DELETE FROM cloud.players;" + backup +
                     "SET search_path = public;" + database.AFTER_A_RESTORE + "COMMIT;")


program, seed, runs = sys.argv[1:]
game = subprocess.Popen([program, "people", seed, runs], env={**os.environ, "BRISOLO_TEST_OPERATOR": "1"})
while game.poll() is None:
    wish = database.sql(DB, "SELECT body ->> 'is' FROM cloud.documents WHERE collection = 'Operator' AND id = 'wish'")
    if wish:
        {"saves": saves, "restores": restores}[wish]()
        database.commit(DB, [{"kind": "remove", "path": "Operator/wish"},
                             {"kind": "set", "path": "Operator/done", "fields": {"is": wish}}])
    time.sleep(.05)
sys.exit(game.returncode)
