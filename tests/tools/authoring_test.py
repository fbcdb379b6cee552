"""The small aids of those who make content."""
import io
import json
import sys
import tempfile
import unittest
from contextlib import redirect_stderr, redirect_stdout
from datetime import datetime
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
sys.dont_write_bytecode = True
sys.path.insert(0, str(ROOT / "tools/content"))

from dictionary import FindInList
from overview import GetOrder, IntToIntArray
from spare.converters import DebugOutputGrid, ExtractString, GetTimeFromTwoDates, MyDateData, SplitCsvGrid, SplitCsvLine
from spare.editor import Assets, EditorFault, GetCurrentDateString, GetCurrentTimeString, Keys, PathConstants
from spare.generated_levels import GOAL, CPP_Converter, Truck_TargetData, read_orders, read_targets
from spare.sheets import ParseCSV


class Converters(unittest.TestCase):
    def test_fields(self):
        for line, fields in {"a,b": ["a", "b"], ",a": ["", "a"], "a,": ["a"], "a,,b": ["a", "", "b"], "a\r": ["a", ""],
                             '"a,b",c': ["a,b", "c"], '"a""b"': ['a""b'], "": []}.items():
            self.assertEqual(SplitCsvLine(line), fields, line)

    def test_quoted_cells(self):
        for text, rows in {"a,b,\r\n\r\nc": [["a", "b"], ["c"]], "a,,b\n,,\n": [["a", "", "b"], ["", ""]],
                           '"a,\nb",c': [["a,\nb", "c"]], '"",x': [["", "x"]], '"a"b,c': [["a", "b", "c"]],
                           r'"a""b\"c\nd"': [['a"b"c\nd']]}.items():
            self.assertEqual(ParseCSV(text), rows, text)

    def test_grid(self):
        grid = SplitCsvGrid('a,"b""c"\r\nd')
        self.assertEqual(grid, [["a", "d", None], ['b"c', None, None], [None] * 3])
        with redirect_stdout(io.StringIO()) as printed:
            DebugOutputGrid(grid)
        self.assertEqual(printed.getvalue(), 'a|b"c|\nd||\n')

    def test_between_tags(self):
        for text, inner in {"a<b>c</b>d<b>e</b>": "c", "</b><b></b>": "", "none": ""}.items():
            self.assertEqual(ExtractString(text, "b"), inner, text)

    def test_whole_days_are_dropped(self):
        def between(a, b):
            return GetTimeFromTwoDates(MyDateData(2024, 1, *a).MyDate, MyDateData(2024, 1, *b).MyDate)
        self.assertEqual(between((2, 10, 30, 15), (1, 8)), (2, 30, 15))
        self.assertEqual(between((1,), (2, 1)), (-1, 0, 0))

    def test_every_place_of_a_key(self):
        entries = [("K1", []), ("K2", []), ("K1", [])]
        self.assertEqual(FindInList(entries, "K1"), ["Found Key at 0 , key K1", "Found Key at 2 , key K1"])
        self.assertEqual(FindInList(entries, "K3"), ["Not Found KeyK3"])

    def test_orders_as_numbers(self):
        self.assertEqual(GetOrder([3, 1, 0, 2, 1, 9]), [(1, 0), (2, 1)])
        self.assertEqual([IntToIntArray(it) for it in (0, 4021, -12)], [[0], [4, 0, 2, 1], [-1, -2]])


    def test_generated_levels(self):
        converter = CPP_Converter("levels/", 33, ".json")
        targets = {(1, sub): Truck_TargetData([GOAL.COINS, GOAL.TIMER, GOAL.DONTLOOSECUSTOMER][:sub + 1], [74, 60])
                   for sub in (1, 2, 3)}
        with redirect_stderr(io.StringIO()) as said:
            converter.CreateData({33: (None, [1281])}, targets, dict.fromkeys(targets, [[501, 505], [500, 508]]))
        level = converter.made["levels/MyLevel-1281-2.json"]
        self.assertEqual((level["targetValue"], level["mainConstraint"], level["specialConstraint"]), (74, 1, 3))
        self.assertEqual((level["customerWaitTime"], level["orders"]), (20, [[(0, 0), (1, 0)], [(2, 2)]]))
        self.assertEqual(said.getvalue(), "Incorrect food code 500\n" * 3)

    def test_the_generated_tables_make_levels(self):
        converter = CPP_Converter("levels/", 33)
        with redirect_stderr(io.StringIO()) as said:
            converter.CreateData({33: (None, range(1281, 1321))}, read_targets(), read_orders())
        self.assertEqual((len(converter.made), said.getvalue()), (90, ""))
        level = converter.made["levels/MyLevel-1282-1.asset"]
        self.assertEqual((level["targetValue"], level["constraintValue"], level["specialConstraint"]), (89, 60, 3))
        for name, level in converter.made.items():
            dishes = [len(order) for order in level["orders"]]
            most = {1: sum(dishes), 2: len(dishes)}.get(level["levelTarget"], level["targetValue"])
            self.assertGreaterEqual(most, level["targetValue"], name)


class Editor(unittest.TestCase):
    def test_a_copy_replaces_nothing(self):
        folder = Path(self.enterContext(tempfile.TemporaryDirectory()))
        assets = Assets(folder, folder / "made")
        assets.CreateAsset({"a": 1}, "events/one")
        self.assertEqual(json.loads(assets.CopySerialized("events/one").read_text()), {"a": 1})
        self.assertEqual(assets.GetAssetPath("events/"), folder / "events")
        for source, destination in ("events/one", "events/one"), ("events/none", "two"), ("events", "two"):
            self.assertRaises(EditorFault, assets.CopySerialized, source, destination)

    def test_stamps(self):
        now = datetime(2024, 3, 5, 9, 7, 3)
        self.assertEqual((GetCurrentDateString(now), GetCurrentTimeString(now)), ("05-03-2024", "09_07_03"))

    def test_keys(self):
        self.assertEqual([Keys(down).GetPressedNumber() for down in ({"3", "[5]"}, {"7", "[3]"}, set())], [3, 3, -1])
        held = Keys(held={"right ctrl"})
        self.assertEqual([held.IsAnyControlKeyIsBeingPressed(just) for just in (False, True)], [True, False])

    def test_the_scenes_are_where_it_says(self):
        for name, file in PathConstants.items():
            if file:
                self.assertRegex((ROOT / file).read_text(encoding="utf-8"), f'SceneDefinition \\w+{{"{name}"')


if __name__ == "__main__":
    unittest.main()
