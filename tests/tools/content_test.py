"""The designer's tools: what they make of tables and kitchens, and what they say of faulty ones."""
import contextlib
import io
import json
import re
import shutil
import sys
import tempfile
import unittest
from pathlib import Path
from types import SimpleNamespace
from unittest import mock

ROOT = Path(__file__).resolve().parents[2]
sys.dont_write_bytecode = True
sys.path.insert(0, str(ROOT / "tools/content"))

import pictures
from bundles import make_bundles
from check import faults_of_package, unlocked
from dictionary import read_dictionary
from kitchen import Kitchen
from languages import dictionaries, fault_of_translation, faults_of_languages
from lessons import faults_of_lessons
from make import make_package, make_shared
from overview import line
from package import read_restaurant
from tables import LevelJsonObjectModel, RestaurantRow, TableFaults, read_table, write_table
from text_fit import Phrasebook, places_in_code, trials_of
from texts import add_texts, faults_of_texts, read_texts, write_texts
from translate import take, translate
from variety import crowded, deal_anew, monotonous

ASSETS = ROOT / "assets"


class Tables(unittest.TestCase):
    def setUp(self):
        self.folder = Path(self.enterContext(tempfile.TemporaryDirectory()))

    def read(self, text, model):
        (self.folder / "table.csv").write_bytes(text.encode(errors="surrogateescape"))
        return [record for _, record in read_table(self.folder / "table.csv", model)]

    def test_cells(self):
        header = "LastLevel,Name,ExtraShift_0,ExtraShift_1\r\n\r\n"
        restaurant, = self.read(header + '40.0,"Fish, ""Fry""",20,40\r\n', RestaurantRow)
        expected = RestaurantRow(Name='Fish, "Fry"', LastLevel=40, ExtraShift=[20, 40])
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
        header = "Name,LastLevel,Note,ExtraShift_0\n"
        for text, said in {
            header + "A,40,p,20\nB,many,p,60\n": "table.csv:3: column 'LastLevel': 'many' is not a number",
            header + "A,40,p,\n": "table.csv:2: column 'ExtraShift': is empty",
            header + 'A,40,"p,20\nB,80,p,60\n': "table.csv:2: unexpected end of data",
            header + "A,40,p,20\nB,80,p,60,100\n": "table.csv:3: column 5: has no name",
            header + "A,40,p,20\n\udcff,80,p,60\n": "table.csv:3: is not UTF-8 text",
            "Name,LastLevel\nA,40\n": "table.csv:1: column 'ExtraShift_0': is missing",
            "Name,Name\nA,40\n": "table.csv:1: column 'Name': stands twice",
            "": "table.csv:0: column 'LastLevel': is missing",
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
        """A game with one level in the first restaurant's kitchen; its pictures are empty."""
        self.assets = Path(self.enterContext(tempfile.TemporaryDirectory()))
        self.made = self.assets / "made"
        pictures.CACHE = self.assets / "cache"
        for folder in ("art", "scores", "MultiLanguage"):
            (self.assets / folder).symlink_to(ASSETS / folder)
        self.write("restaurants.csv", "Name,LastLevel,ExtraShift_0\nHere,1,1\nThere,41,2\nYonder,81,42\n")
        kitchen = (ASSETS / "restaurants/01/kitchen.json").read_text()
        self.write("01/kitchen.json", kitchen)
        for word in set(re.findall(r'"(\w+)"', kitchen)):
            self.write(f"01/pictures/{word}.svg", '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1280 330"></svg>')
        self.write("01/levels.csv", LEVELS)
        self.write("01/orders.csv", ORDERS)
        ids = sorted(Kitchen(ASSETS / "restaurants/01/kitchen.json").items)
        self.items = "Item,ID,Picture,Row,Column,Unlockatlevel,Coincost_0,Price_0,Serving_0\n" + "".join(
            f"{id},{id},plate,1,{place},1,5,0,1\n" for place, id in enumerate(ids, 1))
        self.write("01/items.csv", self.items)

    def write(self, file, text):
        path = self.assets / "restaurants" / file
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(text)

    def make(self, *numbers):
        for number in numbers:
            make_package(self.assets, self.made, number)
        make_shared(self.assets, self.made)

    def read(self, path):
        return json.loads((self.made / path).read_text())

    def faults(self, number):
        self.make(number)
        return list(faults_of_package(read_restaurant(self.assets, number), self.assets, self.made))

    def test_a_package_brings_all_that_is_its_own(self):
        """The third, while there is no second; it has no tables yet."""
        self.make(1)
        shutil.copytree(self.assets / "restaurants/01", self.assets / "restaurants/03",
                        ignore=shutil.ignore_patterns("*.csv"))
        kitchen = self.assets / "restaurants/03/kitchen.json"
        kitchen.write_text(kitchen.read_text().replace('"restaurant": 1', '"restaurant": 3'))
        self.write("03/texts.csv", "en,fr,ar\nOnly here,Ici,هنا\n")
        self.write("03/make/sign.py", "from art.files import write\nfrom colour import RED\nwrite('card', RED)")
        for colour in ("red", "crimson"):
            self.write("03/make/colour.py", f"RED = {colour!r}")
            self.assertEqual(self.faults(3), [])
            self.assertEqual((self.made / "art/map/places/place3.svg").read_text(), colour)
        self.assertIn("MyLevel-81-3", self.read("packages/03/leveldata/restaurant3.json"))
        self.assertEqual(self.read("restaurants.json")["TruckNames"], ["Punjabi Market", "There", "Punjabi Market"])
        self.assertIn({"Key": "Only here", "Value": "Ici"}, self.read("MultiLanguage/fr.json")["KeyValueList"])
        shutil.rmtree(self.assets / "restaurants/03")
        self.make()
        self.assertFalse((self.made / "packages/03").exists())

    def test_who_reads_a_file_while_it_is_made_anew_reads_it_whole(self):
        self.make(1)
        bundles, levels = self.made / "bundles.json", self.assets / "restaurants/01/levels.csv"
        dictionary = self.made / "fr.json"
        write_texts(dictionary, {"Stop": "Halte"})
        bundles.write_text("{}\n")
        for file, write in {
            bundles: lambda: make_bundles(self.made),
            levels: lambda: write_table(levels, [read_restaurant(self.assets, 1).rows[1, 2]]),
            dictionary: lambda: write_texts(dictionary, {}),
        }.items():
            before = file.read_text()
            with self.subTest(file.name), file.open() as reader:
                write()
                self.assertEqual(reader.read(), before)
                self.assertNotEqual(file.read_text(), before)

    def test_rows_become_levels(self):
        self.make(1)
        levels = self.read("packages/01/leveldata/restaurant1.json")
        self.assertEqual(levels["MyLevel-1-1"]["orders"], [[[1, 0], [1, 2]], [[1, 0]]])
        self.assertEqual(levels["MyLevel-1-2"], {
            "levelTarget": 2, "targetValue": 7, "mainConstraint": 1, "constraintValue": 60, "specialConstraint": 3,
            "firstCustomerSpawnTime": 2.0, "initialCustomerSpawns": 1, "customerWaitTime": 22, "nextCustomerTime": 5.5,
            "timeVariation": 0.3, "gemsReward": 3, "orders": [[[1, 0]]]})
        restaurants = self.read("restaurants.json")
        self.assertEqual((restaurants["AllGameKeysList"][:2], restaurants["hardLevels"]), ([1, 2], [1]))

    def test_a_level_in_a_line(self):
        restaurant = read_restaurant(self.assets, 1)
        self.assertEqual([line(restaurant, row) for row in restaurant.rows.values()][1:], [
            "TARGET LIKE-TIMER ------TRUCK-->1 --- LEVEL-->1 --- SUBLEVEL-->2  (Value 7--60--3)",
            "TARGET DISH-CUSTOMER ------TRUCK-->1 --- LEVEL-->1 --- SUBLEVEL-->3  (Value 9--8--4)"])

    def test_nothing_is_written_when_a_table_is_faulty(self):
        self.write("01/orders.csv", ORDERS.replace("1,2,Roti", "1,2,Rotti"))
        self.write("01/levels.csv", LEVELS.replace("1,3,EASY", "2,3,EASY"))
        with self.assertRaises(TableFaults) as found:
            self.make(1)
        self.assertEqual(found.exception.faults, [
            "01/levels.csv:4: restaurant 1 has no level (2, 3)",
            "01/levels.csv: level (1, 3) is missing",
            "01/orders.csv:4: column 'Order_1': there is no dish 'Rotti'"])
        self.assertFalse(self.made.exists())

    def test_check_finds_what_does_not_fit(self):
        self.write("01/items.csv", re.sub("onion,plate,1,(.*),1,5", r"onion,pot,1,\1,2,5", self.items))
        self.write("01/orders.csv", ORDERS.replace("Roti,,", "Chole Roti with Onion,,"))
        self.write("01/levels.csv", LEVELS.replace("DISH,9", "DISH,25"))
        self.assertEqual(self.faults(1), [
            "01/items.csv: onion: unlocks at level 2, which is another restaurant's",
            "01/items.csv: onion: there is no picture 'pot'",
            "01/levels.csv: level 1-3 asks for 25, but all who come bring 24",
            "01/orders.csv: onion req 2 CALLED 1-1 item 14"])

    def test_levels_show_what_the_kitchen_can_do(self):
        restaurant = read_restaurant(ASSETS, 1)
        roti, chole_roti, lassi = menu = [restaurant.kitchen.dishes[name] for name in ("Roti", "Chole Roti", "Lassi")]
        for name, known, orders in (("one dish of the only stove", menu[:2], [[roti]] * 30),
                                    ("one stove", menu, [[roti, roti]] + [[roti], [chole_roti], [roti, chole_roti]] * 10),
                                    ("a machine", menu, [[lassi]] * 30)):
            with self.subTest(name):
                orders = list(map(list, orders))
                first = list(orders[0])
                restaurant.orders = {(1, 1): [known], (30, 1): orders}
                self.assertEqual(monotonous(restaurant), [(30, 1)])
                deal_anew(orders, known)
                self.assertEqual(orders[0], first)  # the lesson cooks it
                self.assertFalse([come for come in range(6, 31) if crowded(orders[:come], known)])  # however many come

    def test_an_item_is_there_early_in_the_level_before(self):
        for required, level, sub, expected in ((6, 6, 1, True), (6, 5, 1, False), (6, 5, 2, True), (6, 4, 3, False)):
            with self.subTest(level=level, sub=sub):
                self.assertEqual(unlocked(required, level, sub), expected)


class Recipes(unittest.TestCase):
    def recipes(self, restaurant):
        return Kitchen(ASSETS / f"restaurants/{restaurant:02}/kitchen.json").recipes([])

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
    def test_new_ones_are_noted(self):
        folder = Path(self.enterContext(tempfile.TemporaryDirectory()))
        assets = folder / "assets"
        (assets / "MultiLanguage").mkdir(parents=True)
        (folder / "src").mkdir()
        (folder / "src/a.cpp").write_text(r"""x(words(big ? "Say \"hi\" (now)" : "Need {0} "
                                                     "keys"), "no text"); words(""); words(key);""")
        (assets / "tips.json").write_text('[{"type": "Start", "levels": [{"tips": ["Cook!"]}]}]')
        english = assets / "MultiLanguage/en.json"
        write_texts(english, {"Cook!": "Cook away!"})
        english.write_text(english.read_text().replace("},\n", "}\n"))  # as a merge may leave it
        self.assertRegex(next(f for f in faults_of_texts(assets) if "read" in f), "en.json can't be read")
        add_texts(assets)
        self.assertEqual(read_texts(english), {"Cook!": "Cook away!", "Need {0} keys": "Need {0} keys",
                                               'Say "hi" (now)': 'Say "hi" (now)'})
        self.assertEqual(list(faults_of_texts(assets)), [])

    def test_translations_are_taken_by_number_and_checked(self):
        assets = Path(self.enterContext(tempfile.TemporaryDirectory()))
        (assets / "MultiLanguage").mkdir()
        shutil.copy(ASSETS / "MultiLanguage/Languages.json", assets / "MultiLanguage")
        english = {"Need": "Need {0} keys", "Go": "<color=green>Go</color>\non", "Stop": "Stop", "Halt": "Stop", " ": " "}
        write_texts(assets / "MultiLanguage/en.json", english)
        numbers = ["Need {0} keys", english["Go"], "Stop"]
        refused = take(assets, "gr", numbers, ["1|Schlüssel", "2|Los", "3|\u0e01", "4|Vier", "Halt"])
        self.assertEqual([line.split(":")[0] for line in refused], ["1|Schlüssel", "2|Los", "3|\u0e01", "4|Vier", "Halt"])
        self.assertEqual(take(assets, "gr", numbers, [r"2|<color=green>Los</color>\ngeht's", "", "3|Halt"]), [])
        german = assets / "MultiLanguage/gr.json"
        self.assertEqual(read_texts(german), {"Go": "<color=green>Los</color>\ngeht's", "Stop": "Halt", "Halt": "Halt"})

        made = {path: json.loads(text) for path, text in dictionaries(assets).items()}
        self.assertEqual([entry["Id"] for entry in made["MultiLanguage/Languages.json"]["LanguageList"]], [0, 2])
        self.assertIn({"Key": "Need", "Value": "Need {0} keys"}, made["MultiLanguage/gr.json"]["KeyValueList"])

        write_texts(german, {"Need": "Schlüssel"}, {"Need": "Need {0}"})
        self.assertRegex("\n".join(faults_of_languages(assets)), "'Need'.*must hold \\{0}$")

    def test_places_are_guessed_only_for_what_no_script_shows(self):
        book = Phrasebook({"Go": "Go!"})
        self.assertEqual([len(trials_of({}, book, [], all_seen)) for all_seen in (False, True)], [0, 1])

    def test_a_translation_is_asked_for_when_it_is_missing_or_its_english_has_changed(self):
        folder = Path(self.enterContext(tempfile.TemporaryDirectory()))
        assets = folder / "assets"
        (assets / "MultiLanguage").mkdir(parents=True)
        (folder / "src").mkdir()
        (folder / "src/a.cpp").write_text("""words("Go"); words("Stop"); words("Need {0}"); words(pass + " Rewards!");""")
        (assets / "passes.json").write_text('["Moon Pass"]')
        shutil.copy(ASSETS / "MultiLanguage/Languages.json", assets / "MultiLanguage")
        english, german = assets / "MultiLanguage/en.json", assets / "MultiLanguage/gr.json"
        write_texts(english, {"Go": "Go!", "Stop": "Stop", "Need {0}": "Win {0}", "Moon Pass Rewards!": "Moon", "Old": "Old"})
        write_texts(german, {"Go": "Los!", "Need {0}": "Nimm {0}", "Old": "Alt"}, {"Go": "Go!"})
        (folder / "text_places").mkdir()
        seen = [{"text": text, "place": f"Race/Buttons/{text}/Face/Words", "width": 90, "height": 30} for text in ("Stop", "Go!")]
        (folder / "text_places/a.jsonl").write_text("\n".join(map(json.dumps, seen)))

        def tool(*command, text=None):
            with contextlib.redirect_stdout(io.StringIO()) as out, mock.patch("sys.stdin", io.StringIO(text)):
                with contextlib.suppress(SystemExit):
                    translate(assets, folder, *command)
            return out.getvalue()
        self.assertEqual(list(faults_of_languages(assets)), [])
        lacks = [line for line in tool("lacks").splitlines() if line[0] != "#"]
        self.assertEqual([line.split("|")[1] for line in lacks], ["Stop", "Win {0}", "Moon"])
        self.assertIn("Stop/Face/Words, 90 x 30, beside Go!\n", tool("lacks"))
        tool("take", "gr", text="".join(line.replace("|", "|Neu: ") + "\n" for line in lacks))
        tool("tidy")
        self.assertEqual(tool("lacks"), "")
        self.assertEqual(read_texts(german), {"Go": "Los!", "Stop": "Neu: Stop", "Need {0}": "Neu: Win {0}",
                                              "Moon Pass Rewards!": "Neu: Moon"})
        self.assertNotIn("Old", read_texts(english))

    def test_plural_forms_are_those_of_the_language(self):
        russian = {"Font": "Noto Sans", "Forms": "one few other"}
        for text, fault in {
            "Ключи: {0}": None,
            "{0} {0, plural, one {ключ} few {ключа} other {ключей}}": None,
            "{0, plural, one {{0} ключ} other {{0} ключей}}": None,
            "{0} {0, plural, two {ключа} other {ключей}}": "no use for the form 'two'",
            "{0} {0, plural, one {ключ} few {ключа}}": "can't be read",
            "{0} {0, plural, one {ключ} other {ключей}": "can't be read",
            "{0, plural, one {Ключ} other {{0} ключей}}": "must hold {0}",
        }.items():
            found = fault_of_translation(text, "{0} {0, plural, one {key} other {keys}}", russian)
            self.assertIn(fault or "", found or "", text)
            self.assertEqual(found is None, fault is None, text)

    def test_no_line_begins_with_a_mark(self):
        french = {"Font": "Noto Sans", "Forms": "one other"}
        self.assertIsNone(fault_of_translation("Bravo\u00a0!", "Well done!", french))
        self.assertIn("begin a line with '!'", fault_of_translation("Bravo !", "Well done!", french))


class PlacesOfTexts(unittest.TestCase):
    def test_what_no_script_shows_is_tried_where_the_code_puts_it(self):
        code = """addLabel(panel, words(won ? "Big win!" : "Gone (\\"all\\")"), style::left(style::body(20)), {0, 3}, {210, 40});
                  addLabel(panel, words("Wide"), style::heading(30), {}, {width, 40}); showToast("Saved");"""
        found = {text: (place["size"], place["smallest"], place["width"], place["height"])
                 for place, texts in places_in_code([code]) for text in texts}
        self.assertEqual(found, {"Big win!": (20, 12, 210, 40), 'Gone ("all")': (20, 12, 210, 40),
                                 "Saved": (24, 14.4, 640, 125)})


class Lessons(unittest.TestCase):
    def test_what_a_step_names_must_exist(self):
        restaurant = read_restaurant(ASSETS, 1)
        folder = Path(self.enterContext(tempfile.TemporaryDirectory()))
        steps = [{"is": "ItemClicked", "thing": "roti/Toaster"}, {"is": "StepUIButtonClick", "button": "Eject"},
                 {"is": "GenerateSingleCustomer", "dishes": ["1", "99"]}, {"is": "Dance"}]
        (folder / "lessons.json").write_text(json.dumps([{"prefsKey": "Lesson_Pause", "when": "level", "steps": steps}]))
        elsewhere = SimpleNamespace(folder=folder, kitchen=restaurant.kitchen, items=restaurant.items, rows={}, is_event=False)
        self.assertEqual([fault.split(": ")[-1] for fault in faults_of_lessons(ASSETS, [elsewhere])], [
            "there is no 'Toaster' in the kitchen", "there is no 'Eject' on any screen", "there is no dish '99'",
            "nothing is of the kind 'Dance'", "two lessons have the key 'Lesson_Pause'"])


class Dictionary(unittest.TestCase):
    def test_keys_and_arrays_pair_up(self):
        text = "<key>A</key> x <array>\n<string>A</string><string>a\nb</string></array><key>B</key>"
        self.assertEqual(read_dictionary(text + "<array></array>"), [("A", ["A", "a\nb"]), ("B", [])])
        with self.assertRaisesRegex(ValueError, "2 keys, but 1 arrays"):
            read_dictionary(text)


if __name__ == "__main__":
    unittest.main()
