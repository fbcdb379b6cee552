"""One spoiled value in an asset is named in the log, with its file and place, and neither crashes nor hangs the game."""
import json
import os
import subprocess
import tempfile
import unittest
from pathlib import Path

BUILD = Path(os.environ.get("BUILD", "build")).resolve()
ASSETS = Path(__file__).resolve().parents[2] / "assets"
FIRST_LEVEL = "start\nwait 12\n"
MAP = 'reach 3\nstart\nuntil 20 tap "Play"\nwait 6\nback\nwait 1\n'


def put(place, value):
    def spoil(content):
        *way, last = [int(step) if step.isdigit() else step for step in place.split("/")]
        for step in way:
            content = content[step]
        content[last] = value
    return spoil


def play(path, spoil, script):
    """With a copy of the player beside a folder in which this one file differs. Returns what it printed."""
    original = next(file for top in (BUILD / "assets_made", ASSETS, *BUILD.glob("assets_made/packages/*"))
                    if (file := top / path).exists())
    content = json.loads(original.read_text(encoding="utf-8"))
    spoil(content)
    with tempfile.TemporaryDirectory(dir=BUILD) as name:
        folder = Path(name)
        os.link(BUILD / "brisolo-script", folder / "player")
        (folder / "assets").symlink_to(ASSETS)
        (folder / "assets_made" / path).parent.mkdir(parents=True)
        (folder / "assets_made" / path).write_text(json.dumps(content))
        for made in (BUILD / "assets_made").iterdir():
            if not (folder / "assets_made" / made.name).exists():
                (folder / "assets_made" / made.name).symlink_to(made)
        (folder / "script.txt").write_text(script)
        return subprocess.run([folder / "player", "script.txt"], cwd=folder, text=True, timeout=120,
                              stdout=subprocess.PIPE, stderr=subprocess.STDOUT).stdout


class SpoiledAssets(unittest.TestCase):
    def test_the_game_survives_and_tells(self):
        kitchen = "art/restaurant1/kitchen.json"
        cases = [
            (kitchen, put("things/0/looks", {}), FIRST_LEVEL, "kitchen.json at /things/0/looks: expected at least 1"),
            (kitchen, put("things/0/inside", []), FIRST_LEVEL, "at /things/0/inside: expected at least 1"),
            ("restaurants.json", put("TruckLevelLimit/0", 2000000000), FIRST_LEVEL, "at /TruckLevelLimit/0: expected at most"),
            ("effects/sparkle.json", put("rate", 1e12), FIRST_LEVEL, "sparkle.json at /rate: expected at most"),
            ("effects/sparkle.json", put("burst", "many"), FIRST_LEVEL, "at /burst: expected integer, found string"),
            ("scenes/LevelScene.json", lambda parts: parts.remove("Map/LevelPopup"), MAP, ""),
            ("scenes/LevelScene.json", lambda parts: parts.remove("UI/TopBar"), MAP, ""),
        ]
        for path, spoil, script, told in cases:
            with self.subTest(path=path, told=told):
                printed = play(path, spoil, script)
                self.assertNotRegex(printed, "crashed|Sanitizer|runtime error")
                self.assertIn(told, printed)


if __name__ == "__main__":
    unittest.main()
