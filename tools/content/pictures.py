"""A package's pictures: those in its folder "pictures", and those that the scripts in its folder "make" draw. Drawing
takes seconds, so what a script drew is kept in the user's cache, for all checkouts, until it or what it imports changes."""
import hashlib
import json
import os
import re
import shutil
import subprocess
import sys
from pathlib import Path
from tempfile import TemporaryDirectory

from files import write
from tables import TableFaults

TOOLS = Path(__file__).resolve().parents[1]
CACHE = Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache") / "brisolo-build/drawn"
IMPORT = re.compile(r"^\s*(?:from|import)\s[^#\n(]*(?:\([^)]*)?", re.MULTILINE)


def pictures_of(package):
    """As {file name: SVG}."""
    pictures = {file.name: file.read_text(encoding="utf-8") for file in package.glob("pictures/*.svg")}
    for script in sorted(package.glob("make/*.py")):
        pictures |= _drawn(script)
    if "counter.svg" in pictures:
        pictures["front.svg"] = _front(pictures["counter.svg"])
    return pictures


def _front(counter):
    """What a high screen shows below the counter: the doors of its cupboards, in a deeper tone of its surface."""
    sys.path.append(str(TOOLS))  # the drawing library needs modules that the checker does without
    from art.canvas import Svg
    from art.colours import dim, from_rgb, lit, mix
    from art.preview import render
    from art.shapes import R

    wide, high, door = 1280, 112, 160
    bare = render(counter).convert("RGB").crop((4, 150, 68, 260))  # nothing stands or lies at the counter's ends
    tone = dim(mix(from_rgb(bare.resize((1, 1)).getpixel((0, 0))), "#8a6a60", 0.25), 0.25)
    front = Svg(wide, high)
    front.fill(R(0, 0, wide, high), front.down(dim(tone, 0.3), tone, at=(0, 0.25)))
    for x in range(-door // 2, wide, door):
        front.both(R(x + 10, 20, door - 20, high, 9), front.down(lit(tone, 0.08), dim(tone, 0.08)), dim(tone, 0.25), 2.4)
        front.both(R(x + door / 2 - 17, 34, 34, 7, 3.5), lit(tone, 0.3), dim(tone, 0.4), 2)
    return front.text()


def upgraded(names, pictures, package):
    """How those of the pictures look after each upgrade, and "upgraded.json", by which the game finds them. The checker
    tells of missing ones."""
    sys.path.append(str(TOOLS))
    from art.dress import BANDS, dress, house_colour

    colour = house_colour(pictures["awning.svg"]) if "awning.svg" in pictures else "#a82030"
    files, found = {}, {}
    for folder, name in (name.rpartition("/")[::2] for name in names):
        shared = package.parents[1] / "art/kitchen" / f"{name}.svg"
        plain = pictures.get(f"{name}.svg") or (shared.read_text(encoding="utf-8") if shared.exists() else "")
        better = {f"{level}/{name}": dress(plain, band, colour) for level, band in BANDS.items()}
        if plain not in better.values():
            files |= {f"{folder or '.'}/{picture}.svg": svg for picture, svg in better.items()}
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
    """In a copy of the package's scripts and kitchen; what is saved beside the kitchen is the result."""
    package = script.parents[1]
    with TemporaryDirectory() as scratch:
        copy = Path(scratch)
        shutil.copytree(script.parent, copy / "make")
        shutil.copy(package / "kitchen.json", copy)
        settings = {"PYTHONPATH": str(TOOLS), "PYTHONHASHSEED": "0", "OMP_NUM_THREADS": "1"}
        run = subprocess.run([sys.executable, "-B", copy / "make" / script.name], cwd=copy, env=os.environ | settings,
                             stdout=subprocess.DEVNULL, stderr=subprocess.PIPE, text=True)
        if run.returncode:
            raise TableFaults([f"{package.name}/make/{script.name} failed:", run.stderr.replace(scratch, str(package))])
        return {file.name: file.read_text(encoding="utf-8") for file in copy.glob("*.svg")}
