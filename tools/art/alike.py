"""Finds orders that a hurried player would take for each other: a kitchen's order pictures as they are on a small phone,
slightly out of focus, compared by the difference of their colours."""

import json
import sys
from itertools import combinations
from pathlib import Path

import numpy as np
from PIL import Image, ImageCms, ImageFilter

from .preview import picture_file, render

HIGH = 45  # pixels for the 56 units of a dish in its bubble
PAPER = "#fffaf0"
LEAST = 14.5  # below it, eyes had to compare; a colour and its neighbour in a palette are some 20 apart

_as_seen = ImageCms.buildTransform(ImageCms.createProfile("sRGB"), ImageCms.createProfile("LAB"), "RGB", "LAB")


def _glance(file):
    """L, a and b for each pixel."""
    dish = render(file, HIGH / 56)
    page = Image.new("RGBA", dish.size, PAPER)
    page.alpha_composite(dish)
    seen = np.asarray(ImageCms.applyTransform(page.convert("RGB").filter(ImageFilter.GaussianBlur(2)), _as_seen))
    return np.dstack([seen[..., 0] / 2.55, seen[..., 1:].view(np.int8)])


def alike(kitchen):
    """Of a kitchen.json: (how far apart, one order, the other), the closest first."""
    orders = {dish["picture"]: None for dish in json.loads(kitchen.read_text())["dishes"]}
    glances = {name: _glance(picture_file(kitchen, name)) for name in orders}
    pairs = [
        (np.sqrt(((glances[one] - glances[other]) ** 2).sum(-1).mean()), one, other)
        for one, other in combinations(orders, 2)
        if glances[one].shape == glances[other].shape
    ]
    return sorted(pair for pair in pairs if pair[0] < LEAST)


def main(kitchens):
    found = [(kitchen, *pair) for kitchen in map(Path, kitchens) for pair in alike(kitchen)]
    for kitchen, apart, one, other in found:
        print(f"{kitchen.parent.name}: {one} and {other} look alike ({apart:.1f} apart, {LEAST} at least)")
    return bool(found)


if __name__ == "__main__":
    sys.exit(main(sys.argv[1:]))
