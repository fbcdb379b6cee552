"""Guests ask for dishes in pictures: no two of a kitchen's may be mistaken for each other in a hurry, nor may raw food and
food that is done."""
import os
import subprocess
import unittest
from pathlib import Path
from shutil import which

ROOT = Path(__file__).resolve().parents[2]


class Pictures(unittest.TestCase):
    def alike(self, kitchens):
        python = which("python3", path=os.defpath)  # the one that has the system's modules
        run = subprocess.run([python, "-B", "-m", "art.alike", *kitchens], cwd=ROOT / "tools", capture_output=True, text=True)
        self.assertEqual(run.stderr, "")
        return run.stdout

    def test_are_told_apart_at_a_glance(self):
        kitchens = list((ROOT / os.environ.get("BUILD", "build")).glob("assets_made/packages/*/art/restaurant*/kitchen.json"))
        self.assertGreater(len(kitchens), 40)
        self.assertEqual(self.alike(kitchens), "")


if __name__ == "__main__":
    unittest.main()
