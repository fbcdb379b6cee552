"""Guests ask for dishes in pictures: no two of a kitchen's may be mistaken for each other in a hurry, nor may raw food and
food that is done. Better ware leaves its food as it was. And on the map nothing shows through where a land meets its sky."""
import os
import subprocess
import unittest
from pathlib import Path
from shutil import which

ROOT = Path(__file__).resolve().parents[2]
MADE = ROOT / os.environ.get("BUILD", "build") / "assets_made"
# Prints the lands whose sky has a hole, or whose country has one below the sky's foot (y 300 of 640).
HOLES = """
import sys
from pathlib import Path
from art.preview import render
for sky in sorted(Path(sys.argv[1]).glob("sky*.svg")):
    land = render(sky.with_name(sky.name.replace("sky", "land")), 0.1, "A")
    below = land.crop((0, 31, land.width, land.height))
    if min(render(sky, 0.1, "A").getextrema()[0], below.getextrema()[0]) < 250:
        print(sky.stem)
"""
# Prints the dishes whose food, which is what the empty plate hasn't, changes its colours with the best plate.
CHANGED = """
import json, sys
from pathlib import Path
from PIL import ImageChops
from art.preview import render
def differ(a, b):
    bands = ImageChops.difference(render(a), render(b)).convert("RGB").split()
    return ImageChops.lighter(ImageChops.lighter(*bands[:2]), bands[2]).point(lambda by: 255 * (by > 40))
for kitchen in map(Path, sys.argv[1:]):
    for station in json.loads(kitchen.read_text())["stations"]:
        looks = station.get("plate_looks", {})
        empty, *dishes = [kitchen.parent / f"{look[0]}.svg" for look in [looks.get("Idle"), *looks.values()] if look] or [None]
        for dish in dishes:
            best = dish.parent / "best" / dish.name
            if dish != empty and best.exists():
                food = differ(dish, empty)
                changed = ImageChops.darker(food, differ(dish, best))
                if changed.histogram()[255] > food.histogram()[255] / 4:  # less is the rim of a small bowl
                    print(dish)
"""


class Pictures(unittest.TestCase):
    def told_by(self, *program):
        python = which("python3", path=os.defpath)  # the one that has the system's modules
        run = subprocess.run([python, "-B", *program], cwd=ROOT / "tools", capture_output=True, text=True)
        self.assertEqual(run.stderr, "")
        return run.stdout

    def test_are_told_apart_at_a_glance(self):
        kitchens = list(MADE.glob("packages/*/art/restaurant*/kitchen.json"))
        self.assertGreater(len(kitchens), 40)
        self.assertEqual(self.told_by("-m", "art.alike", *kitchens), "")

    def test_of_food_stay_the_same_on_better_plates(self):
        self.assertEqual(self.told_by("-c", CHANGED, *MADE.glob("packages/*/art/restaurant*/kitchen.json")), "")

    def test_of_lands_meet_their_sky(self):
        self.assertGreater(len(list(MADE.glob("art/map/world/sky*.svg"))), 40)
        self.assertEqual(self.told_by("-c", HOLES, MADE / "art/map/world"), "")


if __name__ == "__main__":
    unittest.main()
