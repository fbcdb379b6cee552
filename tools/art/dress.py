"""Dresses a finished picture of kitchen ware for its upgrades. The first gives it a polished rim. The last makes it of a
nobler material, with a rim; stoves and machines also get a small ornament of their restaurant's own. Ware is what has large
outlines in OUT. Food has outlines of other colours, and stays as it is, also where it shares its paint with the ware; what
was painted over the ware still lies over the rim."""

import re
from dataclasses import dataclass
from functools import cached_property

from shapely.geometry import LineString, Polygon
from shapely.ops import unary_union

from .colours import OUT, mix
from .materials import METALS, TIN, TRIMS, ennobled
from .ornaments import drawn
from .paths import f, outlines, polys, subpaths
from .preview import body_of
from .shapes import E

TAG = re.compile(r"<(/?)(\w+)([^>]*)>")
ATTRIBUTE = re.compile(r'([\w-]+)="([^"]*)"')
GRADIENT = re.compile(r'<(?:linear|radial)Gradient id="(\w+)".*?</\w+>')
COLOUR = re.compile(r"#(?:[0-9a-f]{6}|[0-9a-f]{3})\b")
PAINT = re.compile(r'(fill|stroke)="([^"]+)"')
BOLD, FINE = 1.8, 1.2  # outlines of ware and of food
LARGE, NARROW = 600, 110  # areas of a body, and of what a rim must leave within it
ANYWHERE = {OUT, "#fff", "#ffffff"}  # colours that tell nothing of what a thing is made of
STEPS = ("polished", "best")  # the folders beside the plain picture, by upgrade


@dataclass
class House:
    """What the best ware of a restaurant has in common."""

    metal: str
    lacquer: str
    ornament: str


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

    @property
    def shape(self):
        """The same for a body's paint and for its outline."""
        return tuple(self.have.get(key) for key in ("d", "cx", "cy", "rx", "ry"))

    @cached_property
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


# ---------------------------------------------------------------- The rim


def _is_plate(area):
    left, top, right, bottom = area.bounds
    wide, high = right - left, bottom - top
    return wide > 1.6 * high and abs(area.area / (wide * high) - 0.775) < 0.02 and area.convex_hull.area < area.area * 1.01


def _plates_rim(area, by):
    """Not the edge of its side; nearer to the edge at its back and front."""
    left, top, right, _ = area.bounds
    middle, half = min(area.exterior.coords)[1], (right - left) / 2
    return f'<ellipse cx="{f(left + half)}" cy="{f(middle)}" rx="{f(half - by)}" ry="{f(middle - top - by * 0.85)}"'


def _inside(area, by, least):
    """Nothing where a rim would fill the body."""
    within = [part for part in polys(area.buffer(-by)) if part.area > least]
    return f'<path d="{outlines(within, 0.3)}"' if sum(part.area for part in within) > 0.58 * area.area else ""


def _rim(body, metal, trim, broad):
    """Finer on what is small, and broader on a large machine."""
    area, scale, plate = body.area, body.scale, _is_plate(body.area)
    size = scale * area.area**0.5 / 72
    width = broad / scale * min(0.9 if plate else 1.5, max(0.5, min(size, 0.65 + 0.35 * size)))
    by = body.width / 2 + width * 0.46
    path = _plates_rim(area, by) if plate else _inside(area, by, NARROW / scale**2)
    if not path:
        return ""
    lines = ((metal[2], 1.3), ("url(#metal)", 1), (trim[0], 0.36))
    outline = re.sub(' fill="[^"]*"', ' fill="none"', body.text) if body.fills else ""  # the edge lies half on it
    return "".join(f'{path} fill="none" stroke="{colour}" stroke-width="{f(width * k)}"/>' for colour, k in lines) + outline


def _over_its_own(elements, at):
    """A body that was filled and outlined at once gets its rim over the patterns that were painted on it."""
    area = elements[at].area.buffer(0.8)
    end = elements[at].end
    for element in elements[at + 1 :]:
        if not element or (element.fills and element.line) or not area.contains(element.area):
            break
        end = element.end
    return end


# ---------------------------------------------------------------- The material


def _nobler_paints(svg, elements, house):
    """Of all that is painted with the colours of the ware's bodies, as {paint: nobler colours}."""
    paints = {f"url(#{found[1]})": COLOUR.findall(found[0]) for found in GRADIENT.finditer(svg)}
    painted = {element.shape: element.have.get("fill", "") for element in elements if element and element.fills}
    bodies = {painted.get(element.shape, "") for element in elements if element and element.is_body}
    own = {colour for paint in bodies for colour in paints.get(paint, [paint])} - ANYWHERE
    paints |= {colour: [colour] for colour in own if colour.startswith("#")}
    return {paint: ennobled(colours, house.metal, house.lacquer) for paint, colours in paints.items() if own & set(colours)}


def _food(elements):
    """Shapes with an outline of food's, and what else has their paints and no outline."""
    drawn = [element for element in elements if element]
    ware = {element.shape for element in drawn if element.line == OUT}
    outlined = {element.shape for element in drawn if element.line and element.width * element.scale >= FINE} - ware
    food = {element.shape for element in drawn if element.fills} & outlined
    paints = {element.have.get("fill") for element in drawn if element.fills and element.shape in food} - ANYWHERE
    return [element for element in drawn if element.shape not in ware
            and (element.shape in food or element.have.get("fill") in paints)]


def _nobler_gradients(svg, nobler):
    """Beside the plain ones, which food may share."""
    def copied(found):
        colours = iter(nobler[f"url(#{found[1]})"])
        return COLOUR.sub(lambda _: next(colours), found[0]).replace(f'id="{found[1]}"', f'id="{found[1]}_best"')

    return "".join(copied(found) for found in GRADIENT.finditer(svg) if f"url(#{found[1]})" in nobler)


def _repainted(markup, nobler):
    def paint(found):
        if not (colours := nobler.get(found[2])):
            return found[0]
        return f'{found[1]}="{colours[0] if found[2][0] == "#" else found[2][:-1] + "_best)"}"'

    return PAINT.sub(paint, markup)


# ---------------------------------------------------------------- The ornament


def _ornament(svg, house):
    """At the lower right of what stands, for clocks and their bells come elsewhere; never beyond the picture."""
    body = body_of(svg)
    if not (box := body.getbbox()):
        return ""
    left, _, right, bottom = box
    k = max(0.85, min(1.3, (right - left) / 90))
    y, row = bottom - 11 * k, int(bottom - 20 * k)
    x = (body.crop((0, row, body.width, row + 1)).getbbox() or box)[2] - 6 * k
    return _brooch(house, min(x, body.width - 14 * k), min(y, body.height - 14 * k), k)


def _brooch(house, x, y, k=1):
    outline, enamel = drawn(house.ornament)
    path, line = f'<path d="{outline}"', f'stroke="{OUT}" stroke-width="{f(4.4 / k)}" stroke-linejoin="round"'
    return (f'<g transform="translate({f(x)} {f(y)}) scale({f(k, 2)})">'
            f'{path} fill="none" {line}/>{path} fill="url(#ornament)"/>{enamel}</g>')


def brooch(house):
    """The ornament by itself, for a stove on which it takes the place of medals."""
    return (f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32"><defs>{_paint_of_ornaments(_trim(house))}</defs>'
            f'{_brooch(house, 16, 16)}</svg>')


def dress(svg, step, house, ornament=False):
    """What has no room for a rim wears its ornament from the first upgrade on. The same as it was where nothing can be
    dressed."""
    best = step == "best"
    metal, trim = (METALS[house.metal], _trim(house)) if best else (TIN, TIN)
    elements, rims = _elements(svg), []
    for at, element in enumerate(elements):
        if element and element.is_body and (rim := _rim(element, metal, trim, 5.4 if best else 4.4)):
            place = _over_its_own(elements, at) if element.fills else element.start
            rims.append((place, place, rim))
    worn = _ornament(svg, house) if ornament and (best or not rims) else ""
    if not rims and not worn:
        return svg
    nobler = _nobler_paints(svg, elements, house) if best else {}
    food = [(element.start, element.end, element.text) for element in _food(elements)] if best else []
    dressed, done = "", 0
    for start, end, text in sorted(rims + food):
        dressed, done = dressed + _repainted(svg[done:start], nobler) + text, end
    dressed += _repainted(svg[done:], nobler).replace("</svg>", worn + "</svg>")
    paints = _gradient("metal", metal, 70) + _paint_of_ornaments(trim)
    if "<defs>" not in dressed:
        dressed = dressed.replace(">", "><defs></defs>", 1)
    return dressed.replace("<defs>", "<defs>" + paints + _nobler_gradients(svg, nobler), 1)


def _trim(house):
    return TRIMS.get(house.metal, METALS[house.metal])


def _paint_of_ornaments(trim):
    return _gradient("ornament", (trim[0], mix(*trim[:2], 0.6), trim[1]), 0)


def _gradient(name, colours, slant):
    stops = "".join(f'<stop offset="{at}" stop-color="{colour}"/>' for at, colour in zip((0, 0.55, 1), colours))
    return f'<linearGradient id="{name}" x1="0%" y1="0%" x2="{slant}%" y2="100%">{stops}</linearGradient>'
