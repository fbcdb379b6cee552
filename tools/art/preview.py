"""Sprites side by side in one picture, drawn by the same renderer as in the game."""

import ctypes

from PIL import Image, ImageDraw

_sdl = ctypes.CDLL("libSDL2-2.0.so.0")
_sdl_image = ctypes.CDLL("libSDL2_image-2.0.so.0")


class _Surface(ctypes.Structure):
    _fields_ = [("flags", ctypes.c_uint32), ("format", ctypes.c_void_p), ("w", ctypes.c_int), ("h", ctypes.c_int)]
    _fields_ += [("pitch", ctypes.c_int), ("pixels", ctypes.c_void_p)]


_sdl.SDL_RWFromConstMem.restype = ctypes.c_void_p
_sdl_image.IMG_LoadSizedSVG_RW.restype = ctypes.POINTER(_Surface)


def render(path, zoom=1):
    """An SVG file as a picture of 'zoom' pixels a unit."""
    text = path.read_bytes()
    width = float(text.split(b'viewBox="')[1].split()[2])
    source = ctypes.c_void_p(_sdl.SDL_RWFromConstMem(text, len(text)))
    surface = _sdl_image.IMG_LoadSizedSVG_RW(source, round(width * zoom), 0)
    _sdl.SDL_RWclose(source)
    drawn = surface.contents
    pixels = ctypes.string_at(drawn.pixels, drawn.pitch * drawn.h)
    picture = Image.frombytes("RGBA", (drawn.w, drawn.h), pixels, "raw", "RGBA", drawn.pitch)
    _sdl.SDL_FreeSurface(surface)
    return picture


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
