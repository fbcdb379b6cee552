"""Dresses a finished picture of kitchen ware for its upgrades: along the inside of each large brown outline runs a band
of silver, or of beaded gold with a line of the house's colour. Food keeps clear of it, for its outlines have colours of
their own, and what was painted over the ware still lies over the band."""

import colorsys
import re
from collections import Counter
from dataclasses import dataclass
from functools import cached_property

from shapely.geometry import LineString, Polygon
from shapely.ops import unary_union

from .colours import OUT, from_rgb
from .paths import f, outlines, polys, subpaths
from .preview import render
from .shapes import E
from .stands import ROOM, stand

TAG = re.compile(r"<(/?)(\w+)([^>]*)>")
ATTRIBUTE = re.compile(r'([\w-]+)="([^"]*)"')
VIEW = re.compile(r'viewBox="0 0 (\S+) (\S+)"')
BOLD, LARGE, NARROW = 1.8, 600, 110  # an outline's width; areas of a body, and of what a band must leave within it


@dataclass
class Band:
    metal: tuple
    width: float
    edge: str = ""  # the house's colour, if it has none
    on_plates: float = 1  # so much of the width
    beads: str = ""
    crest: bool = False  # on what cooks


# By upgrade level, from the second on. The folder beside the plain picture in which the dressed one lies has this name.
BANDS = {
    "silver": Band(("#ffffff", "#eaf3fc", "#afc8e0"), 4.2, edge="#2f7fc6"),
    "gold": Band(("#fffbc8", "#ffdb38", "#f4aa18"), 4.6, beads="#fffdf0", on_plates=0.8, crest=True),
}


def house_colour(awning):
    """The strongest of an awning's blues, violets and pinks, deepened: beside others gold looks green or dull. Where it has
    none it is crimson."""
    hues = Counter({17: 40})  # in steps of 20 degrees
    for *colour, opacity in render(awning, 0.1).getdata():
        hue, lightness, saturation = colorsys.rgb_to_hls(*(band / 255 for band in colour))
        if opacity > 200 and hue > 0.58:
            hues[int(hue * 18)] += saturation * min(lightness, 1 - lightness)
    hue = (max(hues, key=hues.get) + 0.5) / 18
    return from_rgb(255 * band for band in colorsys.hls_to_rgb(hue, 0.38, 0.7))


class Element:
    def __init__(self, found, scale):
        self.text, self.start, self.end, self.scale = found[0], found.start(), found.end(), scale
        self.tag, self.have = found[2], dict(ATTRIBUTE.findall(found[3]))
        self.fills, self.line = self.have.get("fill") != "none", self.have.get("stroke")
        self.width = float(self.have.get("stroke-width", 1)) if self.line else 0

    @cached_property
    def area(self):
        if self.tag == "ellipse":
            x, y, rx, ry = (float(self.have[key]) for key in ("cx", "cy", "rx", "ry"))
            turned = re.search(r"rotate\((\S+)", self.have.get("transform", ""))
            return E(x, y, rx, ry, float(turned[1]) if turned else 0).g
        closed = self.fills or "z" in self.have["d"].lower()
        pieces = [piece for piece in subpaths(self.have["d"]) if len(piece) > (3 if closed else 1)]
        return unary_union([Polygon(piece).buffer(0) if closed else LineString(piece) for piece in pieces])

    def is_body(self):
        return self.line == OUT and self.width * self.scale >= BOLD and self.area.area * self.scale**2 >= LARGE


def _elements(svg):
    """With None wherever a group begins or ends."""
    found, scales = [], [1]
    for tag in TAG.finditer(svg):
        if tag[2] in ("path", "ellipse"):
            found.append(Element(tag, scales[-1]))
        elif tag[2] == "g":
            found.append(None)
            scale = re.search(r"scale\(([-.\d]+)", tag[3])
            scales = scales[:-1] if tag[1] else [*scales, scales[-1] * abs(float(scale[1]) if scale else 1)]
    return found


def _is_plate(area):
    left, top, right, bottom = area.bounds
    wide, high = right - left, bottom - top
    return wide > 1.6 * high and abs(area.area / (wide * high) - 0.775) < 0.02 and area.convex_hull.area < area.area * 1.01


def _rim(area, by):
    """Of a plate, and not the edge of its side; nearer to the edge at its back and front."""
    left, top, right, _ = area.bounds
    middle, half = min(area.exterior.coords)[1], (right - left) / 2
    return f'<ellipse cx="{f(left + half)}" cy="{f(middle)}" rx="{f(half - by)}" ry="{f(middle - top - by * 0.85)}"'


def _inside(area, by, least):
    """Nothing where a band would fill the body."""
    within = [part for part in polys(area.buffer(-by)) if part.area > least]
    return f'<path d="{outlines(within, 0.3)}"' if sum(part.area for part in within) > 0.58 * area.area else ""


def _band(body, band, house):
    """Finer on what is small, and broader on a large machine."""
    area, scale, plate = body.area, body.scale, _is_plate(body.area)
    size = scale * area.area**0.5 / 72
    width = band.width / scale * min(band.on_plates if plate else 1.5, max(0.5, min(size, 0.65 + 0.35 * size)))
    by = body.width / 2 + width * 0.46
    path = _rim(area, by) if plate else _inside(area, by, NARROW / scale**2)

    def line(colour, width, more=""):
        return f'{path} fill="none" stroke="{colour}" stroke-width="{f(width)}"{more}/>'

    if not path:
        return ""
    beads = line(band.beads, width * 0.45, f' stroke-dasharray=".1 {f(width * 1.7)}"') if band.beads else ""
    outline = re.sub(' fill="[^"]*"', ' fill="none"', body.text) if body.fills else ""  # the edge lies half on it
    return line(band.edge or house, width * (1 + 0.6 * (band.on_plates if plate else 1))) + line("url(#metal)", width) + beads + outline


def _over_its_own(elements, at):
    """A body that was filled and outlined at once gets its band over the patterns that were painted on it."""
    area = elements[at].area.buffer(0.8)
    end = elements[at].end
    for element in elements[at + 1 :]:
        if not element or (element.fills and element.line) or not area.contains(element.area):
            break
        end = element.end
    return end


def dress(svg, band, house, stands="", cooks=None):
    """What "always" stands on the counter gets a stand as well; other ware only "if plain", where no band fits, and food and
    what a machine fills only "on a shelf" where it is sold, for in the kitchen it stands on something. What cooks gets a
    crest, too: 'cooks' are the pictures that lie on it. The same as it was where nothing can be dressed."""
    elements = _elements(svg)
    bands = []
    for at, element in enumerate(elements):
        if element and element.is_body() and (metal := _band(element, band, house)):
            bands.append((_over_its_own(elements, at) if element.fills else element.start, metal))
    standing = stands == "always" or stands and not bands
    below = stand(svg, band.edge or house, cooks if band.crest else None) if standing else ""
    if not bands and not below:
        return svg
    for at, metal in sorted(bands, reverse=True):
        svg = svg[:at] + metal + svg[at:]
    if below:
        svg = _on(below, svg)
    stops = "".join(f'<stop offset="{at}" stop-color="{colour}"/>' for at, colour in zip((0, 0.45, 1), band.metal))
    paint = f'<linearGradient id="metal" x1="0%" y1="0%" x2="70%" y2="100%">{stops}</linearGradient>'
    if "<defs>" not in svg:
        svg = svg.replace(">", "><defs></defs>", 1)
    return svg.replace("<defs>", "<defs>" + paint, 1)


def _on(below, svg):
    """The picture grows alike on all sides, for it is held in the middle."""
    (wide, high), (aside, above) = map(float, VIEW.search(svg).groups()), ROOM
    svg = VIEW.sub(f'viewBox="0 0 {f(wide + 2 * aside)} {f(high + 2 * above)}"', svg)
    at = svg.index("<g")
    moved = f'<g transform="translate({aside} {above})" stroke-linejoin="round" stroke-linecap="round">'
    return svg[:at] + moved + below + svg[at:].replace("</svg>", "</g></svg>")
