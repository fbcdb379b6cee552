"""The designer's tools: python3 tools/content COMMAND

package N      turns the package of restaurant N into what the game loads; the build does this
shared         makes the files to which all packages add; the build does this
note           notes new texts for the translators
items N        writes down the items that restaurant N's kitchen asks for, to be edited
check          tells what doesn't fit together between tables, kitchens, pictures and texts
levels N       lists the levels of restaurant N, a line for each sub-level
tune N [FROM]  fits restaurant N's prices by having its levels played, and makes them fair from its level FROM on
fair N|all     has the levels played, and sets pace, patience and goals so that slow hands and quick ones enjoy them
balance N      has people of several speeds play all levels and tells how it went; tunes a restaurant without tables first
balance all    the same for all restaurants
events DAY L   tells which events run on a day (2026-03-02) for a player at level L
translate ...  the translators' commands; tools/translate tells them
texts FROM TO  turns a translators' dictionary into JSON
find FILE KEY  tells where such a dictionary has a key
"""
import os
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

sys.dont_write_bytecode = True

from balance import report, survey
from bundles import make_bundles
from check import check
from dictionary import FindInList, convert, read_file
from events import tell_live
from make import make_package, make_shared
from overview import overview
from package import packages, read_restaurant
from play import AT_ONCE
from tables import TableFaults, write_table
from texts import add_texts
from translate import translate
from tune import make_levels_fair, tune

ASSETS = Path(__file__).resolve().parents[2] / "assets"
MADE = ASSETS.parent / os.environ.get("BUILD", "build") / "assets_made"


def main(command="", *arguments):
    match command, *arguments:
        case ["package", number] if number.isdigit():
            make_package(ASSETS, MADE, int(number))
        case ["shared"]:
            make_shared(ASSETS, MADE)
            make_bundles(MADE)
        case ["note"]:
            add_texts(ASSETS)
        case ["check"]:
            check(ASSETS, MADE)
        case ["levels", number] if number.isdigit():
            overview(read_restaurant(ASSETS, int(number)))
        case ["tune", number, *first] if all(map(str.isdigit, arguments)):
            tune(read_restaurant(ASSETS, int(number)), *map(int, first[:1]))
        case ["fair", "all"]:
            with ThreadPoolExecutor(AT_ONCE) as hands:
                list(hands.map(lambda number: make_levels_fair(read_restaurant(ASSETS, number), 1), packages(ASSETS)))
        case ["fair", number] if number.isdigit():
            make_levels_fair(read_restaurant(ASSETS, int(number)))
        case ["balance", "all"]:
            survey(ASSETS)
        case ["balance", number] if number.isdigit():
            if (restaurant := read_restaurant(ASSETS, int(number))).is_draft:
                tune(restaurant)
            report(read_restaurant(ASSETS, int(number)), MADE.parent / "balance")
        case ["items", number] if number.isdigit():
            restaurant = read_restaurant(ASSETS, int(number))
            write_table(restaurant.folder / "items.csv", restaurant.items.values())
        case ["events", day, level] if level.isdigit():
            tell_live(ASSETS, day, int(level))
        case ["translate", *rest]:
            translate(ASSETS, MADE.parent, *rest)
        case ["texts", source, target]:
            convert(Path(source), Path(target))
        case ["find", source, key]:
            print(*FindInList(read_file(Path(source)), key), sep="\n")
        case _:
            sys.exit(__doc__)


try:
    main(*sys.argv[1:])
except TableFaults as faults:
    sys.exit(str(faults))
