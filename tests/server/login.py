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
start
until 20 tap "Play"
until 20 scene LevelScene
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

ORDERING = """reach 3
sign-in succeed
sign-in late 0
store succeed
start
wait 8
person signs-in Ann Facebook
wait 8
kill
account Tom
start
wait 16.6
person signs-in Tom Google
wait 0.2
person buys
wait 8
person looks
"""

ANOTHERS_TURN = """kill
account {0}
start
wait 8
person signs-in {0} Google
wait 12
person rests
until 20 scene LevelScene
wait 5
person deletes
wait 1
kill
"""

WAITING = """account Ann
reach 3
sign-in succeed
sign-in late 0
store succeed
start
wait 8
person signs-in Ann Google
wait 12
person signs-out
wait 8
person buys
wait 3
""" + ANOTHERS_TURN.format("Tom") + """account Ann
change LastHighestLevelUnlocked int 3
change LastHighestLevelCompleted int 2
change LastHighestLevelPlayed int 2
start
wait 8
person signs-in Ann Google
wait 12
kill
account Tom
start
wait 8
person signs-in Tom Google
wait 12
kill
account Ann
start
wait 8
person signs-in Ann Google
wait 12
person looks
person counts
"""

DELETED_ELSEWHERE = """player phone
account Lea
reach 3
sign-in succeed
sign-in late 0
store succeed
start
wait 8
person signs-in Lea Google
wait 12
""" + ANOTHERS_TURN.format("Leo") + """player tablet
account Lea
reach 3
sign-in succeed
start
until 20 tap "Play"
until 20 scene LevelScene
wait 5
person signs-in Lea Google
wait 15
person deletes
wait 10
stop
player phone
account Lea
change LastHighestLevelUnlocked int 3
change LastHighestLevelCompleted int 2
change LastHighestLevelPlayed int 2
start
wait 8
person earns
person signs-in Lea Google
wait 15
person looks
person counts
"""

FROM_A_FILE = """clock 2026-03-02T10:00:00Z
player tablet
meet-cloud file.db
signed-in Ann
reach 12
save GameTotalCoins int 4321
sign-in succeed
start
wait 8
stop
keep
meet-cloud
account Tom
start
wait 8
value Google none
stop
change GameTotalCoins int 21
start
wait 8
person signs-in Tom Google
wait 10
value LastHighestLevelUnlocked int 1
value GameTotalCoins int 800
kill
account Ann
change LastHighestLevelUnlocked int 3
change LastHighestLevelCompleted int 2
change LastHighestLevelPlayed int 2
start
wait 8
person signs-in Ann Google
wait 10
value LastHighestLevelUnlocked int 12
value GameTotalCoins int 4321
document SaveUserDataRoot/$id/Data/GlobalData GameTotalCoins 4321
kill
account Tom
start
wait 8
person signs-in Tom Google
wait 10
value LastHighestLevelUnlocked int 3
kill
player phone
recall 0 save
account Ann
change GameTotalCoins int 5000
start
wait 8
value Google text ann@example.com
value LastHighestLevelUnlocked int 12
document SaveUserDataRoot/$id/Data/GlobalData GameTotalCoins 5000
"""

DELETION_CUT_OFF = """clock 2026-03-02T10:00:00Z
account Dora
reach 3
sign-in succeed
start
wait 8
person signs-in Dora Google
wait 12
cloud late 4
person deletes
wait 1
kill
cloud ready
account Dan
change LastHighestLevelUnlocked int 3
change LastHighestLevelCompleted int 2
change LastHighestLevelPlayed int 2
start
wait 8
person signs-in Dan Google
wait 12
person is-in
kill
account Dora
start
wait 12
value PendingDataDeletion none
"""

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
        """On the server on which it was made, by the steps that docs/server.md tells. Other tests need the roles as they are."""
        name, backup = os.environ["PGDATABASE"], re.search(r"## Backup.*?\n## ", PAGE.read_text(), re.DOTALL)[0]
        save, *restore = (it.replace("runuser -u postgres -- ", "").replace("brisolo", name).replace("tools/cloud", CLOUD)
                          for it in re.findall(r"^    (.*)", backup, re.MULTILINE) if "roles.sql" not in it)
        gift = [{"kind": "set", "path": "Operator/gift", "fields": {"is": "there"}}]
        with tempfile.TemporaryDirectory() as folder:
            database.commit(name, gift)
            subprocess.run(save, shell=True, check=True, cwd=folder)
            database.commit(name, [{"kind": "remove", "path": "Operator/gift"}])
            subprocess.run(" && ".join(restore), shell=True, check=True, cwd=folder)
        self.assertIn("there", database.sql(name, "SELECT cloud.stored('Operator/gift')"))

    def test_slips_are_told(self):
        """And change nothing."""
        said = subprocess.check_output([CLOUD, "announce", "1.1", "Hello"], text=True).strip()
        for words in (("add-player", os.environ["PGUSER"]), ("add-player", "x" * 64), ("add-player", "Ann "),
                      ("add-player", "Ann", "--player", "999999"), ("add-player", "Ann", "--player", "0"),
                      ("remove-player", os.environ["PGUSER"]), ("remove-player", "Nobody"), ("announce", "Hello", "1.1"),
                      ("withdraw", "5"), ("withdraw", str(int(said) + 1)), ("--database", "postgres", "setup"),
                      ("test-server", "stop", CLOUD)):
            with self.subTest(words):
                self.assertNotEqual(subprocess.run([CLOUD, *words], capture_output=True).returncode, 0)
        self.assertTrue(Path(CLOUD).exists())
        subprocess.run([CLOUD, "withdraw", said], check=True)
        for known in "is a new player", "has been a player already":
            self.assertIn(known, subprocess.run([CLOUD, "add-player", "Slip"], capture_output=True, text=True).stderr)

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

    def test_what_is_ordered_in_a_save_is_its_players(self):
        """Tom signs in on a device that still shows another login's game, in which something is bought at this moment."""
        for login in "Maya Cook", "Tom":
            add_login(login)
        ordered = play(ORDERING)
        self.assertEqual(ordered.returncode, 0, ordered.stderr)

    def test_a_save_that_waits_outlasts_a_guests(self):
        """What Ann has bought on this device while signed out waits there for her, though she plays as a guest first."""
        for login in "Maya Cook", "Ann", "Tom":
            add_login(login)
        waited = play(WAITING)
        self.assertEqual(waited.returncode, 0, waited.stderr)

    def test_a_guests_save_outlasts_one_that_is_deleted(self):
        """Lea's own waits on this device while she deletes her data on another one. What she plays here since is hers."""
        for login in "Maya Cook", "Lea", "Leo":
            add_login(login)
        kept = play(DELETED_ELSEWHERE)
        self.assertEqual(kept.returncode, 0, kept.stderr)

    def test_who_comes_from_a_file_finds_their_game(self):
        """Signed in or not, also after Tom has been the first to come with his address, and to spend, on the same device."""
        for login in "Ann", "Tom":
            add_login(login)
        found = play(FROM_A_FILE)
        self.assertEqual(found.returncode, 0, found.stderr)

    def test_a_deletion_that_waits_for_its_login_holds_up_no_other(self):
        for login in "Dora", "Dan":
            add_login(login)
        played = play(DELETION_CUT_OFF)
        self.assertEqual(played.returncode, 0, played.stderr)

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
