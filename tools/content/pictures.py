"""A package's pictures: those in its folder "pictures", and those that the scripts in its folder "make" draw. Drawing
takes seconds, so what a script drew is kept in the user's cache, for all checkouts, until it or what it imports changes."""
import hashlib
import json
import os
import re
import sys
from pathlib import Path
from runpy import run_path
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
    return pictures


def built(pictures, house):
    """What matches the counter, and the ornament by itself."""
    from art.dress import brooch
    from art.joinery import front, runner, shelf, wall

    if not (counter := pictures.get("counter.svg")):
        return {}
    return {"front.svg": front(counter), "ornament.svg": brooch(house), "runner.svg": runner(house),
            "shelf.svg": shelf(counter), "wall.svg": wall(counter, house)}


def _find(name, pictures, package):
    """A picture of the package, or one that all share."""
    shared = package.parents[1] / "art/kitchen" / f"{name.rpartition('/')[2]}.svg"
    return pictures.get(f"{name}.svg") or (shared.read_text(encoding="utf-8") if shared.exists() else "")


def body(look, pictures, package):
    """Where the thing itself is in its look, without its shadow: the lower left corner from the middle, width and height."""
    from art.preview import body_of

    layers = list(filter(None, (_find(name, pictures, package) for name in look)))
    if not layers or not (box := (seen := body_of(layers[0], layers[1:])).getbbox()):
        return []
    left, top, right, bottom = box
    return [left - seen.width / 2, seen.height / 2 - bottom, right - left, bottom - top]


def upgraded(ware, pictures, package, house):
    """How those of the pictures look after each upgrade, and the list by which the game finds them: "upgraded.json". 'ware'
    tells of each whether it wears the restaurant's ornament. The checker tells of missing ones."""
    from art.dress import STEPS, dress

    files, found = {}, {}
    for picture, ornament in sorted(ware.items()):
        folder, _, name = picture.rpartition("/")
        if not (plain := _find(picture, pictures, package)):
            continue
        better = {f"{step}/{name}": dress(plain, step, house, ornament) for step in STEPS}
        if plain not in better.values():
            files |= {f"{folder or '.'}/{dressed}.svg": text for dressed, text in better.items()}
            found.setdefault(f"{folder or '.'}/upgraded.json", {})[name] = list(better)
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
