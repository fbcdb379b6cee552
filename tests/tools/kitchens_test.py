"""The tools that run the game on a kitchen: the check of what a finger reaches, and the tuning of a level."""
import json
import os
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
sys.dont_write_bytecode = True
sys.path.insert(0, str(ROOT / "tools/content"))

from package import read_restaurant
from play import QUICK, games
from tune import Tuner


class Check(unittest.TestCase):
    def faults(self, change):
        """Of the first kitchen after a change to its file."""
        kitchen = json.loads((ROOT / "assets/restaurants/01/kitchen.json").read_text())
        change(kitchen, {thing.get("item"): thing for thing in kitchen["things"]})
        folder = Path(self.enterContext(tempfile.TemporaryDirectory()))
        (folder / "art/restaurant1").mkdir(parents=True)
        (folder / "art/restaurant1/kitchen.json").write_text(json.dumps(kitchen))
        run = subprocess.run([ROOT / os.environ.get("BUILD", "build") / "brisolo-kitchens", folder],
                             capture_output=True, text=True)
        self.assertEqual(run.returncode, 1)
        return run.stdout

    def test_things_that_a_finger_misses(self):
        def move(_, things):
            things["onion"]["at"] = [280, 538]
            things["red_chilli"]["at"] = [60, 220]
            things["green_chickpeas"]["at"] = [600, 40]
            things["roti"]["at"] = [846, 650]

        said = self.faults(move)
        for fault in ("'yellowChholeContainerButton' at [262, 538] lies under 'OnionbasketHolder' at [280, 538]",
                      "'RedChilliStorageContainerButton' at [60, 220] lies under '",
                      "'GreenChholeContainerButton' at [600, 40] lies under the header",
                      "'RotimakerContainerButton' at [846, 650] lies beyond the screen's edge"):
            self.assertIn("01/kitchen.json: " + fault, said)

    def test_all_that_the_taps_lack_is_named(self):
        def spoil(kitchen, things):
            things["onion"]["name"] = "Leeks"
            del kitchen["stations"][0]["plate_looks"]["ToppingTwo"]

        said = self.faults(spoil)
        for fault in ("there is no 'OnionbasketHolder'", "no look for 'ToppingTwo'", "no taps make the dish '14'"):
            self.assertIn(fault, said)


class Places(unittest.TestCase):
    def test_a_hand_finds_the_bin_where_it_was_in_the_last_kitchen(self):
        for file in sorted(ROOT.glob("assets/restaurants/*/kitchen.json")):
            with self.subTest(file.parent.name):
                x, y = next(thing["at"] for thing in json.loads(file.read_text())["things"] if thing["name"] == "Dustbin")
                self.assertAlmostEqual(x, 1088, delta=8)
                self.assertAlmostEqual(y, 552, delta=16)  # further down it would stand on the counter's front


class Tuning(unittest.TestCase):
    def test_a_hard_level_is_won_by_the_quick_and_lost_by_the_very_slow(self):
        restaurant = read_restaurant(ROOT / "assets", 1)
        for sub in (1, 2, 3):
            restaurant.rows[40, sub].targetValue = 9999
        tuner = Tuner(restaurant)
        tuner.steps = dict.fromkeys(restaurant.items, 2)
        with games(restaurant) as each_sub_level:
            each_sub_level(40, tuner.tune)

            def wins(tap):
                played = each_sub_level(40, lambda game, row: game.play(row, tuner.steps, tap, times=3))
                return sum(outcome["won"] for tries in played for outcome in tries)

            self.assertGreaterEqual(wins(QUICK), 6)
            self.assertLessEqual(wins(2), 3)


if __name__ == "__main__":
    unittest.main()
