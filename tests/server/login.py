"""A login that tools/cloud makes, on the test server: the game gets in with its address over TLS, and not with another
password or to a server that it can't trust; no password reaches a log."""
import os
import re
import subprocess
import sys
import tempfile
import time
import unittest
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).parents[2] / "tools/server"))
import database
import scratch

PLAYER, CLOUD = sys.argv.pop(), str(Path(__file__).parents[2] / "tools/cloud")
SERVER, PAGE = Path(os.environ["PGHOST"]), Path(__file__).parents[2] / "docs/server.md"
TRUST = f"?sslrootcert={SERVER}/data/server.crt"
ENDLESS = "WITH RECURSIVE t (a) AS (VALUES (1) UNION ALL SELECT a FROM t) SELECT FROM t WHERE a IS NULL"


def add_player(*asked):
    return subprocess.check_output([CLOUD, "add-player", *asked, "--host", "localhost:" + os.environ["PGPORT"]], text=True).strip()


def add_login(name):
    """One that asks for no password."""
    scratch.add_logins(os.environ["PGDATABASE"], [name])


def lets_in(address):
    return subprocess.run(["psql", "-Xqc", "", address + TRUST], stderr=subprocess.DEVNULL).returncode == 0


def play(words, **settings):
    with tempfile.NamedTemporaryFile("w") as script:
        script.write(words)
        script.flush()
        return subprocess.run([PLAYER, script.name], env={**os.environ, **settings}, text=True, capture_output=True)


def reach(address):
    return play("document UpdateVersionRoot/Version Ios_Version none\n", BRISOLO_TEST_SERVER=address)


ON_THE_MAP = """reach 25
start map
settle
back
"""
FOUNDING = """signed-in Hal
clock {}
""" + ON_THE_MAP + """until 3 tap #Teams
until 3 tap #CreateTeamTab
until 1 tap #TeamNameField
type "Early birds"
tap #TeamDescriptionField
type "We bake"
until 3 tap #ChooseBadge
until 3 tap #Choice 3
tap #Pick
until 3 tap #CreateTeam
until 5 see "Online: 1/1"
"""

COMING_ALONG = """account {login}
reach 20
start
until 20 tap #SignInWithGoogle
until 3 tap "{login}"
until 5 see "Sync successful"
wait 6
shot signed_in.png
until 900 document Operator/done did {login}
kill
change GameTotalCoins int 4321
start
until 30 document SaveUserDataRoot/$id/Data/GlobalData GameTotalCoins 4321
until 20 document FBLeaderBoardNew/LeaderBoard/LBDataNewTST/$id ReachLevel 20
"""
OPERATED = """[{"kind": "set", "path": "Operator/done", "fields": {"did": "%s"}}]"""

INBOX = "signed-in Ida\n" + ON_THE_MAP + """until 3 tap #Inbox
until 3 tap #InboxMessagesTab
until 5 see "Thank you!"
see "Version: 1.3"
gone "Version: 1.2"
"""


class Login(unittest.TestCase):
    def test_only_the_address_gets_in(self):
        old, address = add_player("Zoé \"O'Hara\""), add_player("Zoé \"O'Hara\"")
        subprocess.run([CLOUD, "setup"], check=True)  # once more, on a database in use
        self.assertEqual(reach(address + TRUST).stderr, "")
        told = ""
        for wrong in (old + TRUST, address, address + "?sslmode=disable", address + "?no such thing",
                      address.replace("localhost", "[local"), address.replace("://", ":/")):
            outcome = reach(wrong)
            self.assertNotEqual(outcome.returncode, 0)
            told += outcome.stderr
        for it in (old, address):
            self.assertNotIn(it.split(":")[2].split("@")[0], told + (SERVER / "log").read_text())

    def test_a_new_certificate_can_be_given_out_early(self):
        """Behind the old one, or before it."""
        with tempfile.TemporaryDirectory() as folder:
            subprocess.run(["openssl", "req", "-x509", "-newkey", "rsa:2048", "-nodes", "-subj", "/CN=localhost", "-keyout", "key",
                            "-out", "new"], cwd=folder, check=True, capture_output=True)
            old, new, both = (SERVER / "data/server.crt").read_text(), Path(folder, "new").read_text(), Path(folder, "both")
            for bundle in old + new, new + old:
                both.write_text(bundle)
                self.assertEqual(reach(f"{add_player('Early')}?sslrootcert={both}").stderr, "")

    def test_a_name_is_free_again(self):
        """At once, whatever its last holder is doing, whose number it can lead to again."""
        database.commit(os.environ["PGDATABASE"], [{"kind": "set", "path": "SaveUserDataRoot/17/Data/GlobalData", "fields": {}}])
        old = add_player("Removed", "--player", "17")
        busy = subprocess.Popen(["psql", "-Xqc", ENDLESS, old + TRUST], stderr=subprocess.DEVNULL)
        time.sleep(1)
        self.assertIn("17", subprocess.check_output([CLOUD, "remove-player", "Removed"], text=True))
        self.assertNotEqual(busy.wait(5), 0)
        self.assertFalse(lets_in(old))
        self.assertTrue(lets_in(add_player("Removed")))

    def test_who_is_only_half_there(self):
        """Logins and documents may come from backups of different days."""
        for lose in ("DELETE FROM cloud.players WHERE login = 'Half'", 'DROP ROLE "Half"', 'ALTER ROLE "Half" NOLOGIN'):
            with self.subTest(lose):
                add_player("Half")
                database.sql(os.environ["PGDATABASE"], lose)
                self.assertTrue(lets_in(add_player("Half")))
                database.sql(os.environ["PGDATABASE"], lose)
                subprocess.run([CLOUD, "remove-player", "Half"], check=True, stdout=subprocess.DEVNULL)

    def test_a_backup_comes_back(self):
        """On the server on which it was made, by the steps that docs/server.md tells. Whom it has shut out since stays out, and in
        another folder the steps change nothing."""
        name, backup = os.environ["PGDATABASE"], re.search(r"## Backup.*?\n## ", PAGE.read_text(), re.DOTALL)[0]
        steps = [it.replace("runuser -u postgres -- ", "").replace("brisolo", name).replace("tools/cloud", CLOUD)
                 for it in re.findall(r"^    (.*)", backup, re.MULTILINE)]
        save, restore = "\n".join(steps[:2]), "\n".join(steps[2:])
        away = add_player("Shut out"), add_player("Taken out")
        with tempfile.TemporaryDirectory() as folder, tempfile.TemporaryDirectory() as elsewhere:
            database.commit(name, [{"kind": "set", "path": "Operator/gift", "fields": {"is": "there"}}])
            subprocess.run(save, shell=True, check=True, cwd=folder)
            database.commit(name, [{"kind": "set", "path": "Operator/gift", "fields": {"is": "gone"}}])
            database.sql(name, 'ALTER ROLE "Shut out" NOLOGIN')
            subprocess.run([CLOUD, "remove-player", "Taken out"], check=True, stdout=subprocess.DEVNULL)
            for place, left in (elsewhere, "gone"), (folder, "there"):
                subprocess.run(restore, shell=True, cwd=place, stderr=subprocess.DEVNULL)
                self.assertIn(left, database.sql(name, "SELECT cloud.stored('Operator/gift')"))
                self.assertEqual([lets_in(it) for it in away], [False, False])
        self.assertTrue(lets_in(add_player("Shut out")))

    def test_slips_are_told(self):
        """And change nothing."""
        said = subprocess.check_output([CLOUD, "announce", "1.1", "Hello"], text=True).strip()
        for known in "is a new player", "has been a player already":
            self.assertIn(known, subprocess.run([CLOUD, "add-player", "Slip"], capture_output=True, text=True).stderr)
        for words in (("add-player", os.environ["PGUSER"]), ("add-player", "x" * 64), ("add-player", "Ann "),
                      ("add-player", "Ann", "--player", "999999"), ("add-player", "Ann", "--player", "0"),
                      ("remove-player", os.environ["PGUSER"]), ("remove-player", "Nobody"), ("announce", "Hello", "1.1"),
                      ("add-player", "slip"), ("add-player", "Slip", "--host", "https://kitchen.example"), ("withdraw", "5"), ("withdraw", str(int(said) + 1)), ("--database", "postgres", "setup"),
                      ("test-server", "stop", CLOUD)):
            with self.subTest(words):
                self.assertNotEqual(subprocess.run([CLOUD, *words], capture_output=True).returncode, 0)
        self.assertTrue(Path(CLOUD).exists())
        subprocess.run([CLOUD, "withdraw", said], check=True)

    def test_a_save_follows_its_login_to_another_number(self):
        """A restored backup doesn't know who came after it, or a login was removed by mistake and is made anew. The player
        needn't do anything."""
        def restored(login):
            database.sql(os.environ["PGDATABASE"], "UPDATE cloud.players SET id = '71' WHERE login = :'login'", login=login)

        def made_anew(login):
            for act in "remove-player", "add-player":
                subprocess.run([CLOUD, act, login], check=True, stdout=subprocess.DEVNULL)

        for login, it_is in ("Una", restored), ("Uli", made_anew):
            add_login(login)
            with self.subTest(it_is.__name__), tempfile.TemporaryDirectory() as folder:
                Path(folder, "script").write_text(COMING_ALONG.format(login=login))
                game = subprocess.Popen([PLAYER, "script"], cwd=folder, stderr=subprocess.PIPE, text=True)
                while game.poll() is None and not Path(folder, "signed_in.png").exists():
                    time.sleep(.1)
                it_is(login)
                database.sql(os.environ["PGDATABASE"], "SELECT door.commit(:'writes', '[]')", writes=OPERATED % login)
                told = game.communicate()[1]
                self.assertEqual(game.returncode, 0, told)

    def test_an_announcement(self):
        add_login("Ida")
        wrong = subprocess.check_output([CLOUD, "announce", "1.2", "Thank you!"], text=True).strip()
        subprocess.run([CLOUD, "announce", "1.3", "Thank you!"], check=True, stdout=subprocess.DEVNULL)
        subprocess.run([CLOUD, "withdraw", wrong], check=True)
        read = play(INBOX)
        self.assertEqual(read.returncode, 0, read.stderr)

    def test_a_clock_that_is_hours_ahead_still_founds_a_team(self):
        """From seven on, games ask to set it."""
        add_login("Hal")
        founded = play(FOUNDING.format(time.strftime("%Y-%m-%dT%H:%M:00Z", time.gmtime(time.time() + 6 * 3600))))
        self.assertEqual(founded.returncode, 0, founded.stderr)


unittest.main()
