"""The designer's tools: python3 tools/content COMMAND

make       turns the tables under assets/tables into what the game loads
check      tells what doesn't fit together between tables, kitchens and pictures
estimate   shows how often cooks would win, and whether coins and prices fit together
fill N     writes the first tables of restaurant N, to be edited from then on
"""
import sys
from pathlib import Path

sys.dont_write_bytecode = True

from check import check
from estimate import report
from fill import fill
from make import make, read_content
from tables import TableFaults

ASSETS = Path(__file__).resolve().parents[2] / "assets"


def main(command="", *arguments):
    if command == "make":
        make(ASSETS)
    elif command == "check":
        check(ASSETS)
    elif command == "estimate":
        report(read_content(ASSETS)[1])
    elif command == "fill" and len(arguments) == 1 and arguments[0].isdigit():
        fill(ASSETS, int(arguments[0]))
    else:
        sys.exit(__doc__)


try:
    main(*sys.argv[1:])
except TableFaults as faults:
    sys.exit(str(faults))
