"""The calendar's checker refuses what would crowd, starve or break the map."""
import json
import sys
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
sys.path.insert(0, str(ROOT / "tools/content"))
sys.dont_write_bytecode = True

from events import faults_of_calendar


class Calendar(unittest.TestCase):
    def test_each_slip_is_named(self):
        for event, change, fault in [
            ("BoosterRushEvent", {"days": [1, 9]}, "8 events run"),
            ("BoosterRushEvent", {"level": 27}, "keep 3 to 5 between them"),
            ("BoosterRushEvent", {"days": [30, 31]}, "doesn't run in every month"),
            ("BoosterRushEvent", {"schedule": "Weekly", "days": ["Friday", "Sunday"]}, "before Sunday"),
            ("BoosterRushEvent", {"schedule": "Weekly"}, "can't be read"),
            ("CarRaceEvent", {"name": "CarRace"}, "CarRaceEvent has no row"),
            ("PickPlate", {"name": "PickPlateEvent"}, "is taken"),
            ("SeasonPass", {"days": [1, 28]}, "cover every day"),
            ("FoodRushEvent", {"level": 9}, "by level 5"),
        ]:
            with self.subTest(fault):
                rows = json.loads((ROOT / "assets/events/calendar.json").read_text())
                next(row for row in rows if row["name"] == event).update(change)
                self.assertIn(fault, "\n".join(faults_of_calendar(rows)))


unittest.main()
