"""Draws charts as SVG: panels one below the other, all over the same levels."""
from html import escape

WIDTH, HEIGHT = 900, 200  # of a panel
LEFT, GAP = 70, 70


class Panel:
    def __init__(self, title, levels, top, highest, numbers):
        self.levels, self.top, self.highest = levels, top, highest
        self.parts, self.words = [], LEFT + 10
        self.text(LEFT, top - 12, title, weight="bold")
        for quarter in range(5):
            value = highest * quarter / 4
            self.parts.append(f'<path d="M{LEFT} {self.y(value)}h{WIDTH}" stroke="#dddddd"/>')
            self.text(LEFT - 8, self.y(value) + 4, numbers.format(value), anchor="end")
        for level in levels[4::5]:
            self.text(self.x(level), top + HEIGHT + 18, level, anchor="middle")

    def x(self, level):
        return round(LEFT + WIDTH * (level - self.levels[0]) / (len(self.levels) - 1), 1)

    def y(self, value):
        return round(self.top + HEIGHT * (1 - value / self.highest), 1)

    def text(self, x, y, words, anchor="start", colour="#333333", weight="normal"):
        self.parts.append(f'<text x="{x}" y="{y}" text-anchor="{anchor}" fill="{colour}" font-weight="{weight}">'
                          f"{escape(str(words))}</text>")

    def band(self, low, high, words):
        self.parts.append(f'<rect x="{LEFT}" y="{self.y(high)}" width="{WIDTH}" height="{self.y(low) - self.y(high)}" '
                          'fill="#fde8d3"/>')
        self.text(LEFT + 6, self.y(high) + 15, words, colour="#a0632a")

    def line(self, points, words, colour):
        """`words` stand beside the panel's title."""
        way = "L".join(f"{self.x(level)} {self.y(value)}" for level, value in points)
        self.parts.append(f'<path d="M{way}" fill="none" stroke="{colour}" stroke-width="2.5"/>')
        self.words += 170
        self.text(self.words, self.top - 12, f"— {words}", colour=colour, weight="bold")


class Chart:
    def __init__(self, title, levels):
        self.title, self.levels, self.panels = title, levels, []

    def panel(self, title, highest, numbers):
        """One whose values go up to `highest`."""
        top = 80 + len(self.panels) * (HEIGHT + GAP)
        self.panels.append(Panel(title, self.levels, top, highest, numbers))
        return self.panels[-1]

    def svg(self):
        height = 80 + len(self.panels) * (HEIGHT + GAP)
        parts = "\n".join(part for panel in self.panels for part in panel.parts)
        return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDTH + LEFT + 40}" height="{height}" '
                'font-family="sans-serif" font-size="13">\n<rect width="100%" height="100%" fill="white"/>\n'
                f'<text x="{LEFT}" y="32" font-size="20" font-weight="bold">{escape(self.title)}</text>\n{parts}\n</svg>\n')
