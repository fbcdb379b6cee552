"""Small aids for looking at what a designer was handed: a spreadsheet as a grid of cells, and the time between two dates.
No command needs them: the game's own tables are read more strictly, by tables.py."""
import re
from dataclasses import astuple, dataclass
from datetime import datetime

FIELD = re.compile(r'(?:(?=[,\r\n])|"((?:[^"]|"")+)"|([^,\r\n]+)),?')  # empty, quoted or plain


def SplitCsvLine(line):
    """Doubled quotes stay doubled, and a comma at the end adds no field."""
    return [quoted or plain for quoted, plain in FIELD.findall(line)]


def SplitCsvGrid(csvText):
    """The cells as [column][row], None where a row is shorter; there is one spare column and one spare row."""
    rows = [SplitCsvLine(line.removesuffix("\r")) for line in csvText.split("\n")]
    grid = [[None] * (len(rows) + 1) for _ in range(max(map(len, rows)) + 1)]
    for y, row in enumerate(rows):
        for x, field in enumerate(row):
            grid[x][y] = field.replace('""', '"')
    return grid


def DebugOutputGrid(grid):
    for y in range(len(grid[0]) - 1):
        print("".join(f"{column[y] or ''}|" for column in grid[:-1]))


def ExtractString(s, tag):
    """What stands between <tag> and </tag>, the first time."""
    return s.partition(f"<{tag}>")[2].partition(f"</{tag}>")[0]


@dataclass
class MyDateData:
    Year: int
    Month: int
    Day: int
    Hour: int = 0
    Minute: int = 0
    Second: int = 0

    @property
    def MyDate(self):
        return datetime(*astuple(self))


def GetTimeFromTwoDates(date1, date2):
    """Hours, minutes and seconds of date1 - date2, all with its sign; whole days are dropped."""
    seconds = abs(date1 - date2).seconds
    sign = -1 if date1 < date2 else 1
    return sign * (seconds // 3600), sign * (seconds // 60 % 60), sign * (seconds % 60)
