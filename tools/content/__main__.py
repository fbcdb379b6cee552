"""The designer's tools: python3 tools/content COMMAND

make           turns the tables under assets/tables into what the game loads, and notes new texts for the translators
check          tells what doesn't fit together between tables, kitchens, pictures and texts
levels N       lists the levels of restaurant N, a line for each sub-level
balance N TO   has cooks play all levels of restaurant N and tells how it went; a chart goes to the folder TO
fill N         writes the first tables of restaurant N, to be edited from then on; it plays each level until it fits
events DAY L   tells which events run on a day (2026-03-02) for a player at level L
texts FROM TO  turns a translators' dictionary into JSON
"""
import sys
from pathlib import Path

sys.dont_write_bytecode = True

from balance import report
from check import check
from dictionary import convert
from events import tell_live
from fill import fill
from make import make, read_content
from overview import overview
from tables import TableFaults
from texts import add_texts

ASSETS = Path(__file__).resolve().parents[2] / "assets"


def main(command="", *arguments):
    match command, *arguments:
        case ["make"]:
            make(ASSETS)
            add_texts(ASSETS)
        case ["check"]:
            check(ASSETS)
        case ["levels", number] if number.isdigit():
            overview(read_content(ASSETS)[1], int(number))
        case ["balance", number, folder] if number.isdigit():
            report(ASSETS, int(number), Path(folder))
        case ["fill", number] if number.isdigit():
            fill(ASSETS, int(number))
        case ["events", day, level] if level.isdigit():
            tell_live(ASSETS, day, int(level))
        case ["texts", source, target]:
            convert(Path(source), Path(target))
        case _:
            sys.exit(__doc__)


try:
    main(*sys.argv[1:])
except TableFaults as faults:
    sys.exit(str(faults))
