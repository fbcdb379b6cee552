"""The designer's tools: what they make of tables and kitchens, and what they say of faulty ones."""
import json
import re
import sys
import tempfile
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
sys.dont_write_bytecode = True
sys.path.insert(0, str(ROOT / "tools/content"))

from check import faults, unlocked
from dictionary import read_dictionary
from kitchen import Kitchen
from make import game_files, make, read_content
from overview import line
from tables import LevelJsonObjectModel, RestaurantRow, TableFaults, read_table
from texts import add_texts, faults_of_texts, read_texts, write_texts

ASSETS = ROOT / "assets"


class Tables(unittest.TestCase):
    def setUp(self):
        self.folder = Path(self.enterContext(tempfile.TemporaryDirectory()))

    def read(self, text, model):
        (self.folder / "table.csv").write_bytes(text.encode(errors="surrogateescape"))
        return [record for _, record in read_table(self.folder / "table.csv", model)]

    def test_cells(self):
        header = "TabPicture,Name,LastLevel,ExtraShift_0,ExtraShift_1\r\n\r\n"
        restaurant, = self.read(header + 'p,"Fish, ""Fry""",40.0,20,40\r\n', RestaurantRow)
        expected = RestaurantRow(Name='Fish, "Fry"', LastLevel=40, TabPicture="p", ExtraShift=[20, 40])
        self.assertEqual(restaurant, expected)
        header = "GlobleLevel,SubLevel,Difficulty,levelTarget,targetValue,Mainconstraint,constraintValue,Gems\n"
        rows = "1,1,HARD,COINS,74,CUSTOMERS,10,2\n1,2,,DISH,12,TIMER,60\n"
        full, short = self.read(header + rows, LevelJsonObjectModel)
        self.assertEqual((full.difficulty.name, full.Gems, full.customerWaitTime), ("HARD", 2, 20))
        self.assertEqual((short.difficulty.name, short.Gems, short.Mainconstraint), ("EASY", 1, 1))
        header = header.replace("Gems", "customerWaitTime")
        level, = self.read(header + "1,1,HARD,COINS,74,CUSTOMERS,10,-3\n", LevelJsonObjectModel)
        self.assertEqual(level.customerWaitTime, 20)

    def test_faults_name_line_and_column(self):
        header = "Name,LastLevel,TabPicture,ExtraShift_0\n"
        for text, said in {
            header + "A,40,p,20\nB,many,p,60\n": "table.csv:3: column 'LastLevel': 'many' is not a number",
            header + "A,40,p,\n": "table.csv:2: column 'ExtraShift': is empty",
            header + ",40,p,20\n": "table.csv:2: column 'Name': is empty",
            header + 'A,40,"p,20\nB,80,p,60\n': "table.csv:2: unexpected end of data",
            header + "A,40,p,20\nB,80,p,60,100\n": "table.csv:3: column 5: has no name",
            header + "A,40,p,20\n\udcff,80,p,60\n": "table.csv:3: is not UTF-8 text",
            "Name,LastLevel\nA,40\n": "table.csv:1: column 'TabPicture': is missing",
            "Name,Name\nA,40\n": "table.csv:1: column 'Name': stands twice",
            "": "table.csv:0: column 'Name': is missing",
        }.items():
            with self.subTest(text), self.assertRaises(TableFaults) as found:
                self.read(text, RestaurantRow)
            self.assertTrue(str(found.exception).endswith(said), str(found.exception))


LEVELS = """GlobleLevel,SubLevel,difficulty,Key,levelTarget,targetValue,Mainconstraint,constraintValue,\
SpecialConstraint,firstCustomerSpawnTime,isMultipleCustomerSpawn,nextCustomerTime,customerWaitTime,\
CustomerPatienceRandomness,Gems
1,1,EASY,0,COINS,74,CUSTOMERS,10,,2.5,0,5,25,0.2,
1,2,HARD,1,LIKE,7,TIMER,60,DONTLOOSECUSTOMER,2,1,5.5,22,0.3,3
1,3,EASY,0,DISH,9,CUSTOMERS,8,NOBURNFOOD,2,0,5,25,0.2,1
"""
ORDERS = """MAIN,SUB,Order_1,Order_2,Order_3
1,1,Roti,Chole Roti,
1,1,Roti,,
1,2,Roti,,
1,3,Roti,Roti,Roti
"""


class GameFiles(unittest.TestCase):
    def setUp(self):
        """A game with one level in the first restaurant's kitchen."""
        self.assets = Path(self.enterContext(tempfile.TemporaryDirectory()))
        for folder in ("art", "scores"):
            (self.assets / folder).symlink_to(ASSETS / folder)
        self.write("restaurants.csv", "Name,LastLevel,TabPicture,ExtraShift_0\nHere,1,art/map/places/place1,1\n")
        self.write("restaurant1/levels.csv", LEVELS)
        self.write("restaurant1/orders.csv", ORDERS)
        ids = sorted(Kitchen(ASSETS / "art/restaurant1/kitchen.json").items)
        self.items = "Item,ID,Picture,Row,Column,Unlockatlevel,Coincost_0,Price_0,Serving_0\n" + "".join(
            f"{id},{id},plate,1,{place},1,5,0,1\n" for place, id in enumerate(ids, 1))
        self.write("restaurant1/items.csv", self.items)

    def write(self, table, text):
        path = self.assets / "tables" / table
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(text)

    def test_rows_become_levels(self):
        files = {path: json.loads(text) for path, text in game_files(self.assets).items()}
        levels = files["leveldata/restaurant1.json"]
        self.assertEqual(levels["MyLevel-1-1"]["orders"], [[[1, 0], [1, 2]], [[1, 0]]])
        self.assertEqual(levels["MyLevel-1-2"], {
            "levelTarget": 2, "targetValue": 7, "mainConstraint": 1, "constraintValue": 60, "specialConstraint": 3,
            "firstCustomerSpawnTime": 2.0, "initialCustomerSpawns": 1, "customerWaitTime": 22, "nextCustomerTime": 5.5,
            "timeVariation": 0.3, "gemsReward": 3, "orders": [[[1, 0]]]})
        restaurants = files["restaurants.json"]
        self.assertEqual((restaurants["AllGameKeysList"], restaurants["hardLevels"]), ([1], [1]))

    def test_a_level_in_a_line(self):
        restaurant, = read_content(self.assets)[1]
        self.assertEqual([line(restaurant, row) for row in restaurant.rows.values()][1:], [
            "TARGET LIKE-TIMER ------TRUCK-->1 --- LEVEL-->1 --- SUBLEVEL-->2  (Value 7--60--3)",
            "TARGET DISH-CUSTOMER ------TRUCK-->1 --- LEVEL-->1 --- SUBLEVEL-->3  (Value 9--8--4)"])

    def test_nothing_is_written_when_a_table_is_faulty(self):
        self.write("restaurant1/orders.csv", ORDERS.replace("1,2,Roti", "1,2,Rotti"))
        self.write("restaurant1/levels.csv", LEVELS.replace("1,3,EASY", "2,3,EASY"))
        with self.assertRaises(TableFaults) as found:
            make(self.assets)
        self.assertEqual(found.exception.faults, [
            "restaurant1/levels.csv:4: restaurant 1 has no level (2, 3)",
            "restaurant1/levels.csv: level (1, 3) is missing",
            "restaurant1/orders.csv:4: column 'Order_1': there is no dish 'Rotti'"])
        self.assertEqual(sorted(path.name for path in self.assets.iterdir()), ["art", "scores", "tables"])

    def test_check_finds_what_does_not_fit(self):
        self.write("restaurant1/items.csv", re.sub("onion,plate,1,(.*),1,5", r"onion,pot,1,\1,2,5", self.items))
        self.write("restaurant1/orders.csv", ORDERS.replace("Roti,,", "Chole Roti with Onion,,"))
        make(self.assets)
        self.assertEqual(list(faults(self.assets)), [
            "restaurant1/items.csv: onion: unlocks at level 2, which is another restaurant's",
            "restaurant1/items.csv: onion: there is no picture 'pot'",
            "onion req 2 CALLED 1-1 item 14"])

    def test_an_item_is_there_early_in_the_level_before(self):
        for required, level, sub, expected in ((6, 6, 1, True), (6, 5, 1, False), (6, 5, 2, True), (6, 4, 3, False)):
            with self.subTest(level=level, sub=sub):
                self.assertEqual(unlocked(required, level, sub), expected)


class Recipes(unittest.TestCase):
    def recipes(self, restaurant):
        return Kitchen(ASSETS / f"art/restaurant{restaurant}/kitchen.json").recipes([])

    def test_toppings_lead_to_the_dish_in_any_order(self):
        rules = {rule["toppingId"]: {way["addToDishId"]: way["resultDishId"] for way in rule["toppingAddResultInfo"]}
                 for rule in self.recipes(3)["toppingConditionsInfos"]}
        self.assertEqual(rules["curd"], {"0": ["01", "03"], "02": ["03"]})
        self.assertEqual(rules["undhiyu"], {"0": ["02", "03"], "01": ["03"]})

    def test_a_bun_must_lie_on_the_plate_first(self):
        condition = self.recipes(2)["itemTapConditionsInfos"][0]
        self.assertEqual(condition, {
            "recepieStepForCondition": {"recepieID": "vada_stove", "recepieStepType": 1},
            "animationCondition": "AddVada_In_Pav", "showTarget": {"recepieID": "pav_bun", "recepieStepType": 0}})


class Texts(unittest.TestCase):
    def test_new_ones_are_noted_and_translations_must_fit(self):
        folder = Path(self.enterContext(tempfile.TemporaryDirectory()))
        assets = folder / "assets"
        (assets / "MultiLanguage").mkdir(parents=True)
        (folder / "src").mkdir()
        (folder / "src/a.cpp").write_text(r"""x(words(big ? "Say \"hi\" (now)" : "Need {0} "
                                                     "keys"), "no text"); words(""); words(key);""")
        (assets / "tips.json").write_text('[{"type": "Start", "levels": [{"tips": ["Cook!"]}]}]')
        english, french = (assets / f"MultiLanguage/{code}.json" for code in ("en", "fr"))
        write_texts(english, {"Cook!": "Cook away!"})
        write_texts(french, {"Cook!": "Cuisine !", "Need {0} keys": "Des clés", "Old": "Vieux"})
        english.write_text(english.read_text().replace("},\n", "}\n"))  # as a merge may leave it
        self.assertRegex(next(f for f in faults_of_texts(assets) if "read" in f), "en.json can't be read")
        add_texts(assets)
        self.assertEqual(read_texts(english), {"Cook!": "Cook away!", "Need {0} keys": "Need {0} keys",
                                               'Say "hi" (now)': 'Say "hi" (now)'})
        self.assertEqual(list(faults_of_texts(assets)), [
            "MultiLanguage/fr.json fills in other places than 'Need {0} keys'",
            "MultiLanguage/fr.json has 'Old', which is no text of the game"])


class Dictionary(unittest.TestCase):
    def test_keys_and_arrays_pair_up(self):
        text = "<key>A</key> x <array>\n<string>A</string><string>a\nb</string></array><key>B</key>"
        self.assertEqual(read_dictionary(text + "<array></array>"), [("A", ["A", "a\nb"]), ("B", [])])
        with self.assertRaisesRegex(ValueError, "2 keys, but 1 arrays"):
            read_dictionary(text)


if __name__ == "__main__":
    unittest.main()
