"""Where sprites go. A script lies in a folder 'make', and its sprites in the folder above."""

import os
import sys
from pathlib import Path

BY_HAND = "DRAWN_LIST" in os.environ  # by tools/draw, which shows what was drawn, and not by the build
LONG = 100_000  # bytes; a sprite should stay near 12,000, a backdrop near 60,000
drawn = {}  # by file name; the build takes them from here


def folder():
    return Path(sys.argv[0]).resolve().parent.parent


def write(name, text):
    """Saves a sprite, by hand beside the script's folder. A name without an ending is an SVG."""
    path = Path(name)
    if not path.suffix:
        path = path.with_suffix(".svg")
    if not BY_HAND:
        drawn[str(path)] = text
        return
    path = folder() / path
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(text)
    if path.suffix != ".svg" and path.name != "kitchen.json":
        return
    if len(text) > LONG:
        print(f"{path.name} is long: {len(text)} bytes")
    with open(os.environ["DRAWN_LIST"], "a") as drawn_list:
        print(path, file=drawn_list)


def run(drawings):
    """Calls those of the functions that the command line names, or all."""
    for draw in drawings:
        if len(sys.argv) < 2 or draw.__name__ in sys.argv[1:]:
            draw()
