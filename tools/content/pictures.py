"""A package's pictures: those in its folder "pictures", and those that the scripts in its folder "make" draw. Drawing
takes seconds, so what a script drew is kept in the user's cache, for all checkouts, until it or what it imports changes."""
import hashlib
import json
import os
import re
import sys
from pathlib import Path
from runpy import run_path
from statistics import median
from traceback import format_exc

from files import write
from tables import TableFaults

TOOLS = Path(__file__).resolve().parents[1]
sys.path.append(str(TOOLS))  # for the drawing library, which only who draws waits for
CACHE = Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache") / "brisolo-build/drawn"
IMPORT = re.compile(r"^\s*(?:from|import)\s[^#\n(]*(?:\([^)]*)?", re.MULTILINE)


def pictures_of(package):
    """As {file name: SVG}."""
    pictures = {file.name: file.read_text(encoding="utf-8") for file in package.glob("pictures/*.svg")}
    for script in sorted(package.glob("make/*.py")):
        pictures |= _drawn(script)
    if "counter.svg" in pictures:
        pictures |= {"front.svg": _front(pictures["counter.svg"]), "shelf.svg": _shelf(pictures["counter.svg"])}
    if "backdrop.svg" in pictures:  # the part of it that isn't hidden by the counter, for the wall behind the shelves
        pictures["view.svg"] = _again(pictures["backdrop.svg"], 640, [(1.85, -544, 0)])
    return pictures


EDGE, BORDER = 282, 28  # where the counter's surface ends, and how high the border below it is


def _front(counter):
    """What a high screen shows below the counter: the border along its edge goes on, twice as large, into the shade."""
    row = 2 * BORDER
    # From the lowest row on, for each hides all of the next but its border.
    return _again(counter, 2 * row, [(2, 0, row - 2 * EDGE), (2, 0, -2 * EDGE)], (0, row, 0.55), (row, row, 0.75))


def _shelf(counter):
    """For the room in which the kitchen is improved: a plain board of the counter's colour, the border along its edge, and the
    shadow on the wall. What lies on the counter belongs to the kitchen's places."""
    from art.colours import from_rgb
    from art.preview import render

    front = render(counter).crop((0, EDGE - 6, 1280, EDGE - 2)).convert("RGB")
    plain = from_rgb(median(band.getdata()) for band in front.split())
    surface = 42
    bottom = surface + BORDER
    return _again(counter, bottom + 14, [(1, 0, surface - EDGE)], (0, surface - 2, 1, plain), (0, 5, 0.14), (5, 7, 0.07),
                  (bottom, 6, 0.3), (bottom + 6, 8, 0.14))


def _again(svg, high, copies, *shades):
    """What a wide picture shows, 'copies' times as (scale, x, y), and bands of shade as (y, height, strength), or of another
    colour."""
    painted = svg[svg.index(">") + 1 : svg.rindex("</svg>")]
    parts = [f'<g transform="translate({x} {y}) scale({scale})">{painted}</g>' for scale, x, y in copies]
    parts += [f'<path d="M0 {y}h1280v{deep}H0z" fill="{(*colour, "#5b2e12")[0]}" opacity="{op}"/>' for y, deep, op, *colour in shades]
    return f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1280 {high}">{"".join(parts)}</svg>'


def _find(name, pictures, package):
    """A picture of the package, or one that all share."""
    shared = package.parents[1] / "art/kitchen" / f"{name.rpartition('/')[2]}.svg"
    return pictures.get(f"{name}.svg") or (shared.read_text(encoding="utf-8") if shared.exists() else "")


def body(look, pictures, package):
    """Where the thing itself is in its look, without its shadow: the lower left corner from the middle, width and height."""
    from art.stands import body_of

    layers = list(filter(None, (_find(name, pictures, package) for name in look)))
    if not layers or not (box := (seen := body_of(layers[0], layers[1:])).getbbox()):
        return []
    left, top, right, bottom = box
    return [left - seen.width / 2, seen.height / 2 - bottom, right - left, bottom - top]


def upgraded(ware, pictures, package):
    """How those of the pictures look after each upgrade, and the lists by which the game finds them: "upgraded.json", and
    "on_shelf.json" for those that only change where they are sold. 'ware' tells of each how to dress it. The checker tells
    of missing ones."""
    from art.dress import BANDS, dress, house_colour

    colour = house_colour(pictures["awning.svg"]) if "awning.svg" in pictures else "#a82030"
    files, found = {}, {}
    for picture, manner in sorted(ware.items()):
        folder, _, name = picture.rpartition("/")
        if "cooks" in manner:
            manner = manner | {"cooks": [_find(other, pictures, package) for other in manner["cooks"]]}
        if not (plain := _find(picture, pictures, package)):
            continue
        better = {f"{level}/{name}": dress(plain, band, colour, **manner) for level, band in BANDS.items()}
        if plain not in better.values():
            files |= {f"{folder or '.'}/{dressed}.svg": text for dressed, text in better.items()}
            only_there = manner.get("stands") == "on a shelf" and dress(plain, BANDS["gold"], colour) == plain
            found.setdefault(f"{folder or '.'}/{'on_shelf' if only_there else 'upgraded'}.json", {})[name] = list(better)
    return files | {file: json.dumps(looks) for file, looks in found.items()}


def _sources(script):
    """The script and every module of ours that it may import, however indirectly."""
    modules = {}
    for file in [*script.parent.glob("*.py"), *sorted(TOOLS.glob("art/**/*.py"))]:
        modules.setdefault(file.parent.name if file.stem == "__init__" else file.stem, []).append(file)
    found = [script]
    for file in found:
        named = re.findall(r"\w+", " ".join(IMPORT.findall(file.read_text(encoding="utf-8"))))
        found += dict.fromkeys(module for name in named for module in modules.get(name, []) if module not in found)
    return found


def _drawn(script):
    sources = _sources(script)
    if any("kitchen.json" in file.read_text(encoding="utf-8") for file in sources):
        sources.append(script.parents[1] / "kitchen.json")
    kept = CACHE / hashlib.sha256(b"\0".join(file.read_bytes() for file in sources)).hexdigest()
    if kept.exists():
        return json.loads(kept.read_text())
    pictures = _run(script)
    write(kept, json.dumps(pictures))
    return pictures


def _run(script):
    """Here, as if it had been started: the drawing library is slow to load, and remembers outlines that scripts share."""
    from art import files

    files.drawn = pictures = {}
    sys.argv = [str(script)]
    sys.path.insert(0, str(script.parent))
    for neighbour in script.parent.glob("*.py"):  # which may have a name that others have, too
        sys.modules.pop(neighbour.stem, None)
    try:
        run_path(str(script), run_name="__main__")
    except (Exception, SystemExit):
        raise TableFaults([f"{script.parents[1].name}/make/{script.name} failed:", format_exc()])
    finally:
        sys.path.pop(0)
    return pictures
