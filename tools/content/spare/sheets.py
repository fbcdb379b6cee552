"""Ways into a spreadsheet that the game's own tables don't need: cells with escaped quotes, a sheet of names and values,
which fills a single record, and a choice of rows with the places that they take in a list."""
import re
import sys
from dataclasses import dataclass, fields

from tables import TableFaults, read_record

CELL = re.compile(r'([^",\r\n]*)(?:"((?:["\\]"|[^"])*)"?,?|(,|[\r\n]|\Z))')  # with quotes, or what ends it without


def ParseCSV(text):
    """The rows' cells. Within quotes \\" and "" are one quote, and \\n is a new line; what follows the closing one is a cell
    of its own. Empty lines don't count, nor does a comma at the end of one."""
    rows, row = [], []
    for plain, quoted, end in (found.groups() for found in CELL.finditer(text)):
        if quoted is not None:
            row.append(plain + re.sub(r'["\\]"|\\n', lambda it: "\n" if it[0] == r"\n" else '"', quoted))
            continue
        if plain or end == ",":
            row.append(plain)
        if end != "," and row:
            rows.append(row)
            row = []
    return rows


def GetWhiteSpaceRemovalRegex(text):
    return re.sub(r"\s+", "", text)


def DeserializeIdValue(text, model, key=0, value=1):
    """One record, whose fields stand in a row each, below a header. It says which ones are missing."""
    columns, cells = {}, []
    for row in ParseCSV(text)[1:]:
        name = row[key].rstrip() if key < len(row) else ""
        if name in columns:
            raise TableFaults([f"{name!r} stands twice"])
        if name:
            columns[name] = len(cells)
            cells.append(row[value] if value < len(row) else "")
    for wanted in fields(model):
        if wanted.name not in columns:
            print("Miss", wanted.name, file=sys.stderr)
    return read_record(cells, columns, model)


@dataclass
class CsvParserIndexFilter:
    """Rows are counted from 0, without the header; the end isn't among them."""
    _filterIndexFromSheet: bool = False
    _fillScriptableFromStart: bool = True
    _startIndex: int = 0
    _endIndex: int = 0

    def SetIndexesForSheet(self, maxCount):
        return (self._startIndex, min(self._endIndex, maxCount)) if self._filterIndexFromSheet else (0, maxCount)

    def SetIndexForScriptable(self):
        return self.GetIndexOfScriptableList(0)

    def GetIndexOfScriptableList(self, i):
        return i if self._fillScriptableFromStart else i + self._startIndex
