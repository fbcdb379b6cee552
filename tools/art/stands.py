"""What upgraded ware stands on: a plinth of silver or gold. Behind a golden stove or machine rises a crest, too. So its
outline changes, which is seen at any size; food, clocks and whatever is painted on the ware keep their places."""

from .canvas import Svg
from .colours import OUT, mix
from .preview import render
from .shapes import B, E, R, rr

ROOM = (9, 30)  # what a stand adds at each side, and above and below


def body_of(svg, others=()):
    """The opaque pixels of pictures on one point, without their shadows."""
    body = render(svg, 1, "A")
    for other in others:
        alpha = render(other, 1, "A")
        body.paste(255, ((body.width - alpha.width) // 2, (body.height - alpha.height) // 2), alpha)
    return body.point(lambda alpha: 255 * (alpha > 150))


def _plinth(s, left, right, y, house, k):
    middle, half = (left + right) / 2, (right - left) / 2 + 5 * k
    surface = rr([(middle - half + 7 * k, y - 13 * k), (middle + half - 7 * k, y - 13 * k), (middle + half, y), (middle - half, y)], 4)
    s.ground(middle + 3, y + 7 * k, half + 3, 5 * k)
    s.both(surface | R(middle - half, y - 3, 2 * half, 10 * k, 3.5 * k), "url(#metal)", w=2.6 * k)
    s.fill(surface.grow(-1.6), "#fff", 0.35)
    s.pen(f"M{middle - half + 3:.1f} {y + 0.6:.1f}H{middle + half - 3:.1f}", house, 2.2 * k)


def _crest(s, body, house, k):
    """Above the lowest row that is half as wide as the whole and behind which it doesn't hide: a lid's knob may stand
    before it, and not a dome. None where its foot would hang in the air, as behind a handle or a slanting barrel."""
    left, top, right, bottom = body.getbbox()
    up = 20 * k
    lines = ((y, body.crop((0, y, body.width, y + 1)).getbbox()) for y in range(top, bottom))
    rows = [(y, (line[0] + line[2]) / 2, (line[2] - line[0]) / 2) for y, line in lines if line]

    def shows(at):
        y, middle, half = rows[at]
        pixels = body.crop((int(middle - half * 0.4), int(y - up), int(middle + half * 0.4) + 1, y)).getdata()
        return sum(pixels) < 0.3 * 255 * len(pixels)

    lowest = next(at for at, (_, _, half) in enumerate(rows) if half > (right - left) / 4)
    at = next(filter(shows, range(lowest, 0, -1)), 0)
    y, middle, _ = rows[at]
    half = max(rows[min(at + int(up * 0.8), lowest)][2] * 0.8, 22 * k)
    foot = int(y + up * 0.8)
    if sum(body.crop((int(middle - half), foot, int(middle + half), foot + 1)).getdata()) < 0.9 * 255 * 2 * half:
        return
    side = [(half, up * -0.8, 0), (half, up * 0.1, 0), (half * 0.62, up * 0.4), (half * 0.3, up * 0.75)]
    arch = [(middle - x, y - dy, *corner) for x, dy, *corner in side] + [(middle, y - up)]
    arch += [(middle + x, y - dy, *corner) for x, dy, *corner in reversed(side)]
    shape = B(*arch)
    s.both(shape, "url(#metal)", w=2.6 * k)
    s.line(shape.grow(-4 * k), house, 1.8 * k)
    s.both(E(middle, y - up * 0.42, 4.6 * k), mix(house, "#ffffff", 0.25), w=1.6 * k)


def stand(svg, house, cooks=None):
    """The markup, in the picture's own measures; none for an empty one."""
    body = body_of(svg)
    if not (box := body.getbbox()):
        return ""
    left, top, right, bottom = box
    k = max(0.6, min(1.3, (right - left) / 100))
    s = Svg(0, 0)
    if cooks is not None:
        _crest(s, body_of(svg, cooks), house, k)
    foot = body.crop((0, bottom - (bottom - top) // 3, body.width, bottom)).getbbox()
    _plinth(s, foot[0], foot[2], bottom - 1, house, k)
    return "".join(s.o)
