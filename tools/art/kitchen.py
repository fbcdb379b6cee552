"""Writes a kitchen: kitchen.json and every sprite that it names.

A restaurant's script describes its kitchen as kitchen.json has it, but with painting functions wherever the file names a
picture. Each paints around 0 0, and becomes a sprite with the function's name, just large enough and anchored at 0 0.
The helpers here write the parts of that description which most kitchens share."""

import json
import sys
from dataclasses import dataclass
from functools import cache
from pathlib import Path

from .canvas import Svg, dots
from .colours import charred
from .files import BY_HAND, folder, write
from .preview import render

ROOM = 640  # in which a sprite is measured
SIZES = dict(backdrop=(1280, 640), counter=(1280, 310), awning=(1280, 100), card=(230, 230))


def layer(name, paint, *place, **own):
    """A painter with its arguments and a name: layer("steak_raw", steak, 0, -12, raw=True)."""

    def painter(s):
        paint(s, *place, **own)

    painter.__name__ = name
    return painter


def row(x, step, y, count=3):
    """Places side by side."""
    return [[x + i * step, y] for i in range(count)]


def slots(name, places, **more):
    return [dict(name=name, at=place, **more) for place in places]


def plates(places, reach=(108, 70), **more):
    """A finger also finds the food that stands high on them."""
    return [dict(at=place, reach=reach, **more) for place in places]


def cooking(stove, fire, food, pan=None, lid=None, embers=(0, -14)):
    """A slot's looks. food(s, raw) is drawn raw, ready and burnt; a lid hides it while it cooks.
    A pan stands above the fire."""
    name, pans = food.__name__, [pan] if pan else []

    def burnt(s):
        food(s, raw=False)
        s.recolour(charred)
        sparks = [(embers[0] + x, embers[1] + y) for x, y in ((-15, 2), (-4, -5), (7, 4), (16, -3))]
        dots(s, sparks, 2.4, "#f0561c", 0.55)
        dots(s, sparks, 1.1, "#ffc24a")

    return {
        "Idle": [stove, *pans],
        "Frying": [stove, fire, *pans, lid or layer(f"{name}_raw", food, raw=True)],
        "Ready": [stove, fire, *pans, layer(f"{name}_ready", food, raw=False)],
        "Burn": [stove, fire, *pans, layer(f"{name}_burnt", burnt)],
    }


@dataclass
class Part:
    """Something that a dish is made of: its item, the taps that add it, and its layer on the plate.
    Layers with a lower depth lie behind. 'ordered' paints it in an order, if not as on the plate."""

    item: str
    taps: list
    layer: object
    depth: int = 0
    ordered: object = None


def stacked(*parts):
    return [part.layer for part in sorted(parts, key=lambda part: part.depth)]


def two_toppings(plate, base, one, two):
    """A plate's looks under the two-topping rule; 'plate' is a list of layers."""
    states = {"RawItemOnPlate": [], "ToppingOne": [one], "ToppingTwo": [two]}
    states |= {"ToppingOneFinal": [one, two], "ToppingTwoFinal": [one, two]}
    return {"Idle": plate[:1]} | {state: plate + stacked(base, *parts) for state, parts in states.items()}


def stall(station, part, look, place, reach=(100, 74)):
    """The thing to tap for a part. What sticks out of it takes no taps from the plate behind."""
    return dict(name=part.taps[0], station=station, item=part.item, look=[look], at=place, reach=reach)


def dustbin(place=(1088, 552)):
    closed, opened = ["../kitchen/bin_closed"], ["../kitchen/bin_open"]
    return dict(name="Dustbin", look=closed, looks={"Idle": closed, "DusbinCapAnim": opened}, at=place)


@cache
def painted(paint):
    """A sheet with what a painter paints, for 'centred'."""
    s = Svg(0, 0, loose=0.18)
    paint(s)
    return s


def centred(sheet, w, h):
    """The same on a sheet of w x h, with 0 0 in its middle."""
    s = Svg(w, h)
    s.defs, s.o = sheet.defs, [f'<g transform="translate({w / 2:g} {h / 2:g})">', *sheet.o, "</g>"]
    return s


@cache
def extent(paint):
    """left, top, right, bottom of what a painter paints"""
    return [edge - ROOM // 2 for edge in render(centred(painted(paint), ROOM, ROOM).text(), band="A").getbbox()]


def sprite(paint):
    """Writes a painter's sprite, and returns its name."""
    size = getattr(paint, "size", None)
    if not size:
        left, top, right, bottom = extent(paint)
        size = 2 * max(-left, right) + 2, 2 * max(-top, bottom) + 2
    centred(painted(paint), *size).save(paint.__name__)
    return paint.__name__


def _laid_out(value, indent=""):
    """JSON with as much on a line as fits."""
    line = json.dumps(value, ensure_ascii=False)
    if len(indent + line) <= 110 or not isinstance(value, (dict, list)):
        return line
    inner = indent + "  "
    if isinstance(value, list):
        return "[\n" + ",\n".join(inner + _laid_out(entry, inner) for entry in value) + f"\n{indent}]"
    return "{\n" + ",\n".join(f'{inner}"{key}": {_laid_out(entry, inner)}' for key, entry in value.items()) + f"\n{indent}}}"


def write_kitchen(scenery, **description):
    """'scenery' are the painters backdrop, counter, awning and card, which measure from their upper left.
    Does nothing when another script imports the kitchen's for its painters."""
    if sys._getframe(1).f_globals["__name__"] != "__main__":
        return
    written = {}

    def named(value):
        if callable(value):
            if written.setdefault(value.__name__, value) is not value:
                raise ValueError(f"two pictures are called {value.__name__}")
            return value.__name__
        if isinstance(value, dict):
            return {key: named(entry) for key, entry in value.items()}
        return [named(entry) for entry in value] if isinstance(value, (list, tuple)) else value

    text = _laid_out(named({"written_by": f"make/{Path(sys.argv[0]).name}"} | description)) + "\n"
    for paint in written.values():
        sprite(paint)
    for paint in scenery:
        s = Svg(*SIZES[paint.__name__], loose=0.45)
        paint(s)
        s.save(paint.__name__)
    if BY_HAND:
        write("kitchen.json", text)
    elif json.loads(text) != json.loads((folder() / "kitchen.json").read_text()):
        sys.exit("kitchen.json is written by this script and differs from it: change the script, and run it with tools/draw.")
