"""tools/draw: runs drawing scripts with this library at hand, and shows what they drew in one picture."""

import argparse
import os
import subprocess
import sys
import tempfile
from pathlib import Path

from . import alike
from .preview import busy_kitchen, sheet

TOOLS = Path(__file__).resolve().parent.parent


def drawn_by(script, functions):
    with tempfile.NamedTemporaryFile("r") as drawn:
        environment = dict(os.environ, PYTHONPATH=str(TOOLS), DRAWN_LIST=drawn.name)
        if subprocess.run([sys.executable, "-B", script, *functions], env=environment).returncode:
            sys.exit(f"{script} failed.")
        return [Path(line) for line in drawn.read().splitlines()]


def main():
    parser = argparse.ArgumentParser(prog="tools/draw", description=__doc__)
    parser.add_argument("files", nargs="+", type=Path, help="scripts to run; sprites, or folders of them, to show")
    parser.add_argument("-f", "--functions", nargs="+", default=[], help="of the scripts' drawings, only these")
    parser.add_argument("-z", "--zoom", type=float, default=2, help="pixels a unit (2)")
    parser.add_argument("-o", "--out", type=Path, default=TOOLS.parent / "drawn.png", help="the picture (drawn.png)")
    options = parser.parse_args()

    sprites = []
    for file in options.files:
        if file.suffix == ".py":
            sprites += drawn_by(file, options.functions)
        else:
            sprites += sorted(file.glob("*.svg")) if file.is_dir() else [file]
    for kitchen in [file for file in sprites if file.suffix == ".json"]:
        sprites = [file for file in sprites if file.stem not in ("kitchen", "backdrop", "counter", "awning")]
        busy_kitchen(kitchen).save(picture := options.out.with_stem(options.out.stem + "_kitchen"))
        print(picture)
        alike.main([kitchen])
    if sprites:
        sheet(dict.fromkeys(sprites), options.zoom).save(options.out)
        print(options.out)


main()
