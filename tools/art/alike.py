"""Finds pictures that a hurried player would take for each other: orders of a kitchen, and food on a stove before and after
it is done. They are compared as they are on a small phone, slightly out of focus, by the difference of their colours."""

import json
import sys
from itertools import combinations
from pathlib import Path

import numpy as np
from PIL import Image, ImageCms, ImageFilter

from .preview import picture_file, render

ZOOM = 45 / 56  # pixels a unit
DISH, STOVE = 56, 208  # pixels for the largest
PAPER = "#fffaf0"
# Below these, eyes had to look twice. A colour and its neighbour in a palette are some 20 apart.
ORDERS, COOKED = 17, 19
STATES = (("Frying", "Ready"), ("Making1", "Making2"), ("Making1", "Making1Ready"), ("Making2", "Ready"))

_as_seen = ImageCms.buildTransform(ImageCms.createProfile("sRGB"), ImageCms.createProfile("LAB"), "RGB", "LAB")


def _glance(kitchen, look, room):
    """L, a and b for each pixel of pictures that lie on each other, and the area of the uppermost."""
    page = Image.new("RGBA", (room, room), PAPER)
    for name in look:
        picture = render(picture_file(kitchen, name), ZOOM)
        page.alpha_composite(picture, ((room - picture.width) // 2, (room - picture.height) // 2))
    seen = np.asarray(ImageCms.applyTransform(page.convert("RGB").filter(ImageFilter.GaussianBlur(2)), _as_seen))
    return np.dstack([seen[..., 0] / 2.55, seen[..., 1:].view(np.int8)]), np.count_nonzero(picture.getchannel("A"))


def _apart(one, other):
    return np.sqrt(((one[0] - other[0]) ** 2).sum() / max(one[1], other[1]))


def alike(kitchen):
    """Of a kitchen.json: (how far apart, the least, one, the other)."""
    told = json.loads(kitchen.read_text())
    orders = {dish["picture"]: _glance(kitchen, [dish["picture"]], DISH) for dish in told["dishes"]}
    pairs = [(_apart(orders[one], orders[other]), ORDERS, one, other) for one, other in combinations(orders, 2)]
    for looks in (station.get("slot_looks", {}) for station in told["stations"]):
        for raw, ready in STATES:
            if raw in looks and ready in looks:
                apart = _apart(*(_glance(kitchen, looks[state], STOVE) for state in (raw, ready)))
                pairs.append((apart, COOKED, looks[raw][-1], looks[ready][-1]))
    return [pair for pair in pairs if pair[0] < pair[1]]


def main(kitchens):
    found = [(kitchen.parent.name, *pair) for kitchen in map(Path, kitchens) for pair in alike(kitchen)]
    for place, apart, least, one, other in found:
        print(f"{place}: {one} and {other} look alike ({apart:.1f} apart, {least} at least)")
    return bool(found)


if __name__ == "__main__":
    sys.exit(main(sys.argv[1:]))
