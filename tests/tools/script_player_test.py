"""brisolo-script itself: it plays a script the same way every time, and names the line of one that can't be played."""
import os
import signal
import struct
import subprocess
import tempfile
import time
import unittest
from pathlib import Path

PROGRAM = Path(os.environ.get("BUILD", "build")).resolve() / "brisolo-script"
SCRIPTS = Path(__file__).resolve().parents[1] / "scripts"


class Player(unittest.TestCase):
    def test_the_same_script_gives_the_same_pictures(self):
        def pictures(script):
            with tempfile.TemporaryDirectory() as folder:
                subprocess.run([PROGRAM, SCRIPTS / script], cwd=folder, check=True, capture_output=True, timeout=300)
                return {file.name: file.read_bytes() for file in Path(folder).iterdir()}

        for script in ("shell/demonstration.txt", "level/won_first_level.txt"):
            first, second = pictures(script), pictures(script)
            self.assertTrue(first)
            self.assertEqual(first.keys(), second.keys())
            self.assertEqual([name for name in first if first[name] != second[name]], [])

    def test_faults_are_named_with_their_line(self):
        cases = {
            "": ":1: expected a line such as 'start'",
            "# only a remark\n": ":2: expected a line such as 'start'",
            "start\nrepeat often\nend\n": ":2: expected how many times",
            "start\nrepeat 2\nwait 1\n": ":4: expected 'end' after 'repeat'",
            "start\nend\n": ":2: expected 'repeat' before 'end'",
            "repeat 2\nrepeat 2\nend\nend\n": ":2: expected 'end' before another 'repeat'",
            "screen 0 640\n": ":1: screen 0 640\n    a screen has 1 to 8192 pixels a side",
            'tap "Play"\n': ":1: tap \"Play\"\n    the game isn't running",
            "start Demonstration\r\nwait nan\r\n": ":2: wait nan\r\n    'nan' is not a number",
            'start Demonstration\nsee "Nothing"\n': ':2: see "Nothing"\n    I see ',
            "seed 7\nstart bare-map\n": ":2: until 20 tap \"Play\"\n    it isn't there",  # a newcomer is in a lesson
        }
        with tempfile.TemporaryDirectory() as folder:
            script = Path(folder) / "script.txt"
            for text, told in cases.items():
                with self.subTest(text):
                    script.write_text(text, newline="")
                    run = subprocess.run([PROGRAM, script], capture_output=True, timeout=60)
                    self.assertEqual(run.returncode, 1)
                    self.assertIn(str(script) + told, run.stderr.decode())
            for missing in (folder, folder + "/nothing.txt"):
                run = subprocess.run([PROGRAM, missing], capture_output=True, timeout=60)
                self.assertEqual((run.returncode, run.stderr.decode()), (1, missing + ": can't read it\n"))

    def test_who_stops_a_run_or_a_game_from_outside_is_no_players_fault(self):
        def last_child(process):
            children = Path(f"/proc/{process}/task/{process}/children").read_text().split()
            return last_child(int(children[-1])) if children else process

        script = "player Ann\nstart Demonstration\nplayer Tom\nstart Demonstration\nshot here.png\nwait 100000\nkill\n"
        for killed, told in ((lambda run: run.pid, ""), (lambda run: last_child(run.pid), "the game crashed (Killed)")):
            with self.subTest(told), tempfile.TemporaryDirectory() as folder:
                (Path(folder) / "script.txt").write_text(script)
                with subprocess.Popen([PROGRAM, "script.txt"], cwd=folder, stderr=subprocess.PIPE) as run:
                    while not (Path(folder) / "here.png").exists():
                        self.assertIsNone(run.poll())
                        time.sleep(0.05)
                    os.kill(killed(run), signal.SIGKILL)
                    text = run.communicate(timeout=60)[1].decode()
                self.assertEqual(text.removeprefix("script.txt: ").strip(), told)
                self.assertNotEqual(run.returncode, 0)

    def test_a_script_is_also_played_by_who_has_an_account_and_on_another_screen(self):
        with tempfile.TemporaryDirectory() as folder:
            script = Path(folder) / "script.txt"
            for options, first, account, size in [
                ([], "", "none", (1136, 640)),
                (["--signed-in", "--wide"], "", "text ann0@example.com", (1600, 720)),
                (["--signed-in", "--tablet"], "guest\n", "none", (1024, 768)),
                (["--signed-in", "--tablet"], "signed-in Tom\nscreen 640 360\n", "text tom@example.com", (640, 360)),
            ]:
                with self.subTest(options, first=first):
                    script.write_text(f"{first}reach 3\nstart\nvalue Google {account}\nwait 3\nshot here.png\n")
                    subprocess.run([PROGRAM, *options, script], cwd=folder, check=True, timeout=60)
                    self.assertEqual(struct.unpack(">II", (Path(folder) / "here.png").read_bytes()[16:24]), size)


if __name__ == "__main__":
    unittest.main()
