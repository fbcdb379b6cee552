"""Sprites side by side in one picture, drawn by the same renderer as in the game."""

import ctypes
import json
from pathlib import Path

from PIL import Image, ImageDraw

SHARED = Path(__file__).resolve().parents[2] / "assets/art"

_sdl = ctypes.CDLL("libSDL2-2.0.so.0")
_sdl_image = ctypes.CDLL("libSDL2_image-2.0.so.0")


class _Surface(ctypes.Structure):
    _fields_ = [("flags", ctypes.c_uint32), ("format", ctypes.c_void_p), ("w", ctypes.c_int), ("h", ctypes.c_int)]
    _fields_ += [("pitch", ctypes.c_int), ("pixels", ctypes.c_void_p)]


_sdl.SDL_RWFromConstMem.restype = ctypes.c_void_p
_sdl_image.IMG_LoadSizedSVG_RW.restype = ctypes.POINTER(_Surface)


def render(svg, zoom=1, band=None):
    """An SVG file, or its text, as a picture of 'zoom' pixels a unit. One band of it, "A", is had more quickly."""
    text = svg.encode() if isinstance(svg, str) else svg.read_bytes()
    width = float(text.split(b'viewBox="')[1].split()[2])
    source = ctypes.c_void_p(_sdl.SDL_RWFromConstMem(text, len(text)))
    surface = _sdl_image.IMG_LoadSizedSVG_RW(source, round(width * zoom), 0)
    _sdl.SDL_RWclose(source)
    drawn = surface.contents
    pixels = (ctypes.c_char * (drawn.pitch * drawn.h)).from_address(drawn.pixels)
    borrowed = Image.frombuffer("RGBA", (drawn.w, drawn.h), pixels, "raw", "RGBA", drawn.pitch, 1)
    picture = borrowed.getchannel(band) if band else borrowed.copy()
    _sdl.SDL_FreeSurface(surface)
    return picture


def body_of(svg, others=()):
    """The opaque pixels of pictures on one point, without their shadows."""
    body = render(svg, 1, "A")
    for other in others:
        alpha = render(other, 1, "A")
        body.paste(255, ((body.width - alpha.width) // 2, (body.height - alpha.height) // 2), alpha)
    return body.point(lambda alpha: 255 * (alpha > 150))


def sheet(paths, zoom=2, width=1800, paper="#b9d8cf"):
    """Rows of sprites, each above its name. What is too wide for the sheet is drawn smaller."""
    margin, caption = 10, 14
    pictures = [(render(path, zoom), path.stem) for path in paths]
    placed, x, y, bottom = [], margin, margin, 0
    for picture, name in sorted(pictures, key=lambda entry: entry[0].height // 80):
        picture.thumbnail((width - 2 * margin, width))
        room = max(picture.width, 6 * len(name)) + margin
        if x + room > width:
            x, y = margin, bottom
        placed.append((picture, name, x, y))
        x, bottom = x + room, max(bottom, y + picture.height + caption + margin)
    page = Image.new("RGBA", (width, bottom), paper)
    for picture, name, x, y in placed:
        page.alpha_composite(picture, (x, y))
        ImageDraw.Draw(page).text((x, y + picture.height), name, "#333")
    return page.convert("RGB")


def picture_file(kitchen, name):
    """Of a picture that a kitchen.json names."""
    file = kitchen.parent / f"{name}.svg"
    return file if file.exists() else SHARED / file.parent.name / file.name


def busy_kitchen(path, zoom=1.6):
    """A kitchen.json with its slots and plates in as many states as fit, below a row of its orders."""
    kitchen = json.loads(path.read_text())
    page = Image.new("RGBA", (round(1136 * zoom), round(640 * zoom)))

    def put(look, at):
        for name in look:
            picture = render(picture_file(path, name), zoom)
            layer = Image.new("RGBA", page.size)
            layer.paste(picture, (round(at[0] * zoom - picture.width / 2), round(at[1] * zoom - picture.height / 2)))
            page.alpha_composite(layer)

    def put_things(behind):
        for thing in kitchen["things"]:
            if thing.get("behind", False) == behind and "Unlock" not in thing["name"]:
                put(thing["look"], thing["at"])

    for name, y in (("backdrop", 320), ("counter", 485), ("awning", 50)):
        put([name], (568, y))
    put_things(behind=True)
    for turn, station in enumerate(kitchen["stations"]):
        for kind in ("plate", "slot") if station["kind"] == "manual" else ("slot", "plate"):
            looks = list(station.get(f"{kind}_looks", {}).values())[::-1]
            for i, place in enumerate(station.get(f"{kind}s", [])):
                put(looks[(i + (turn % 2 if station["kind"] == "manual" else 0)) % len(looks)], place["at"])
    put_things(behind=False)
    for i, dish in enumerate(kitchen["dishes"]):
        x, y = 568 + (i % 12 - (min(12, len(kitchen["dishes"])) - 1) / 2) * 78, 294 - i // 12 * 66
        ImageDraw.Draw(page).rounded_rectangle([v * zoom for v in (x - 37, y - 31, x + 37, y + 31)], 14, "#fffaf0")
        put([dish["picture"]], (x, y))
    return page.convert("RGB")
