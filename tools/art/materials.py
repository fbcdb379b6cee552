"""What ware is made of, and the nobler material that takes its place in the last upgrade. Both are told by colour, so this
works for whatever has been painted. Light stays light and shade stays shade."""

import colorsys

from .colours import from_rgb, rgb, tones

# Light, middle, deep. restaurants.csv names the one of which a restaurant's best ware is made.
METALS = dict(
    gold=("#fff3a0", "#ffc92e", "#c97a08"),
    brass=("#fff0b0", "#e3b23c", "#96621c"),
    copper=("#ffa880", "#cc4c22", "#702210"),
    rose=("#ffc8b2", "#cf6a5e", "#742a30"),
    blue=("#8fb2ff", "#2c58cc", "#162c74"),
    jade=("#d8ffe4", "#58cf98", "#1c7c5c"),
    pearl=("#ffffff", "#dcc8ff", "#8a68bc"),
)
TRIMS = dict(blue=("#ffe27a", "#ffc92e", "#c97a08"))  # what a metal's fine lines and ornaments are of, if not of itself
LACQUERS = dict(cherry="#c43440", coral="#e2643e", plum="#9444a6", navy="#3a5fb2", teal="#22969a", pine="#3d8a50")
TIN = ("#ffffff", "#dce8f4", "#8fa6c0")  # polished: the step before


def _parts(colour):
    """Hue, lightness, and how colourful it looks."""
    hue, lightness, saturation = colorsys.rgb_to_hls(*(channel / 255 for channel in rgb(colour)))
    return hue, lightness, saturation * (1 - abs(2 * lightness - 1))


def _on_ramp(palette, lightness):
    """Its colour of that lightness: deep at a quarter, light at nine tenths."""
    at = max(0, min(1.999, (lightness - 0.25) / 0.325))
    before, after = [rgb(colour) for colour in reversed(palette)][int(at) :][:2]
    return from_rgb(a + (b - a) * (at % 1) for a, b in zip(before, after))


def _deepened(colour):
    hue, lightness, saturation = colorsys.rgb_to_hls(*(channel / 255 for channel in rgb(colour)))
    return from_rgb(255 * band for band in colorsys.hls_to_rgb(hue, lightness * 0.82, min(1, saturation * 1.05)))


def ennobled(paint, metal, lacquer):
    """A paint's colours, from light to deep. Steel and iron become the house's metal, wood, clay and cane its lacquer, yellow
    true gold; other paint glows more deeply. White and soot stay, for food is told from them."""
    hue, lightness, strength = _parts(paint[len(paint) // 2])
    if lightness > 0.9 or lightness < (0.4 if strength < 0.16 else 0.25):
        return paint
    if strength < 0.16:
        ramp = METALS[metal]
    elif 0.02 < hue < 0.118 and strength < 0.75:
        ramp = tones(LACQUERS[lacquer])[:3]
    elif 0.118 <= hue < 0.17:
        ramp = METALS["gold"]
    else:
        return [_deepened(colour) for colour in paint]
    return [_on_ramp(ramp, _parts(colour)[1]) for colour in paint]
