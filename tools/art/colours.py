"""The game's colours. A palette is a tuple from light to deep, ready for a gradient: s.lin(*WOOD).
A food's palette may have a fourth entry, the colour of its line."""

import colorsys

INK = OUT = "#5b2e12"  # every outline; never black
FOOD_OUT = "#5b2e13"  # of food without a darker colour for it: looks the same, but art.dress tells food from ware by it

PAL = dict(
    orange=("#ffb03b", "#f58220", "#d65f0e"),
    green=("#9be15d", "#4fb548", "#2f8a35"),
    red=("#ff7a6b", "#e8433f", "#b3262b"),
    blue=("#7fd4f7", "#2fa4e0", "#1a73b5"),
    purple=("#c79bf2", "#8f5bd0", "#5f3699"),
    gold=("#fff08a", "#ffd23e", "#e89b0c"),
    gem=("#c9fbff", "#4fdcf0", "#1aa3c9"),
    heart=("#ff9db0", "#f2456b", "#bb1f4b"),
    wood=("#e3b27a", "#b9793f", "#8a5226"),
    steel=("#f3f7fb", "#c4d0dc", "#8497aa"),
    cream=("#fff4dc", "#ffe6b8", "#f6c98a"),
    white=("#ffffff", "#fff6e6", "#f0cfa0"),
    grey=("#e9dccb", "#c9b8a4", "#9c8875"),
    choc=("#a5693a", "#7a4522", "#5b2e12"),
    iron=("#8d99aa", "#5f6b7e", "#434d5f"),
    skin=("#ffdcb8", "#f9bd8c", "#e0915c"),
    bronze=("#f3b07a", "#cf7a3c", "#9a4f1e"),
    pink=("#ffc3dc", "#ff86b4", "#d94f87"),
    caramel=("#ffd596", "#f0a04b", "#c76a1e"),
)

# What kitchens are made of.
STEEL = PAL["steel"]
WOOD = PAL["wood"]
BRASS = ("#fff0a6", "#f0b73c", "#a8660f")
COPPER = ("#ffc9a0", "#e07f48", "#9c4520")
IRON = ("#8a7672", "#544341", "#2f2222")
CLAY = ("#f5a071", "#d0683c", "#8e3a1d")
CANE = ("#ffe3a4", "#e9b565", "#b57a34")
CHINA = ("#fffefa", "#fbeccb", "#d3ad74")


def rgb(colour):
    digits = colour.lstrip("#")
    if len(digits) == 3:
        digits = "".join(digit * 2 for digit in digits)
    return [int(digits[i : i + 2], 16) for i in (0, 2, 4)]


def from_rgb(channels):
    return "#%02x%02x%02x" % tuple(max(0, min(255, round(v))) for v in channels)


def mix(a, b, t):
    """The colour t (0 to 1) of the way from a to b."""
    return from_rgb(x + (y - x) * t for x, y in zip(rgb(a), rgb(b)))


def light(colour, t=0.3):
    return mix(colour, "#fff8e8", t)


def dark(colour, t=0.2):
    """Towards the outline's brown."""
    return mix(colour, INK, t)


def lit(colour, t=0.28):
    """In warm light."""
    return mix(colour, "#fff3cf", t)


def dim(colour, t=0.25):
    """In shade: darker and a little redder, but as saturated as before."""
    hue, lightness, saturation = colorsys.rgb_to_hls(*(v / 255 for v in rgb(colour)))
    darker = colorsys.hls_to_rgb(hue, lightness * (1 - t), min(1, saturation * 1.04))
    return mix(from_rgb(v * 255 for v in darker), "#6a1f2e", t * 0.42)


def tones(colour):
    """A palette around one colour: light, itself, deep, line."""
    return lit(colour, 0.45), colour, dim(colour, 0.26), dim(colour, 0.56)


def charred(colour):
    """What burning leaves of a colour: s.recolour(charred)."""
    brightness = sum(rgb(colour)) / 765
    return mix(mix("#1a0f0c", "#6e5448", brightness**1.3), colour, 0.06)


def hazy(palette, air, t):
    """A palette as it looks from afar, through air of some colour."""
    return tuple(mix(colour, air, t) for colour in palette)
