"""Where sprites go. A script lies in a folder 'make', and its sprites in the folder above."""

import os
import sys
from pathlib import Path

FOLDER = Path(sys.argv[0]).resolve().parent.parent
BY_HAND = "DRAWN_LIST" in os.environ  # by tools/draw, which shows what was drawn, and not by the build
LONG = 100_000  # bytes; a sprite should stay near 12,000, a backdrop near 60,000


def write(name, text):
    """Writes FOLDER/name; a name without an ending is an SVG."""
    path = FOLDER / name
    if not path.suffix:
        path = path.with_suffix(".svg")
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(text)
    if path.suffix != ".svg" and path.name != "kitchen.json":
        return
    if len(text) > LONG:
        print(f"{path.name} is long: {len(text)} bytes")
    if BY_HAND:
        with open(os.environ["DRAWN_LIST"], "a") as drawn:
            print(path, file=drawn)


def run(drawings):
    """Calls those of the functions that the command line names, or all."""
    for draw in drawings:
        if len(sys.argv) < 2 or draw.__name__ in sys.argv[1:]:
            draw()
