"""The designer's tables under assets/restaurants: comma-separated exports of a spreadsheet, read into records whose fields
are named after the sheet's columns. Whatever is wrong with a table is told with its file, line and column."""
import csv
import re
from dataclasses import MISSING, asdict, dataclass, field, fields
from enum import IntEnum
from io import StringIO
from itertools import count, takewhile
from math import isfinite
from typing import get_args

from files import write

SUB_LEVELS = (1, 2, 3)


class TableFaults(Exception):
    """Everything found wrong with the tables, a line each."""

    def __init__(self, faults):
        super().__init__("\n".join(faults))
        self.faults = faults


# The words for a level's goals in the tables, with the numbers that the game stores.
class Target(IntEnum):
    COINS = 0
    DISH = 1
    LIKE = 2


class Limit(IntEnum):
    CUSTOMERS = 0
    TIMER = 1


class Rule(IntEnum):
    NONE = 0
    NOBURNFOOD = 1
    DONTUSEDUSTBIN = 2
    DONTLOOSECUSTOMER = 3


class Difficulty(IntEnum):
    EASY = 0
    MEDIUM = 1
    HARD = 2


@dataclass(kw_only=True)
class LevelJsonObjectModel:
    """levels.csv: one row for each sub-level. Times are seconds."""
    GlobleLevel: int
    SubLevel: int
    difficulty: Difficulty = Difficulty.EASY
    Key: int = 0  # 1 on the sub-level whose win gives the level's key
    levelTarget: Target
    targetValue: int
    Mainconstraint: Limit
    constraintValue: int  # customers or seconds
    SpecialConstraint: Rule = Rule.NONE
    firstCustomerSpawnTime: float = 2.0
    isMultipleCustomerSpawn: int = 0  # this many customers come without the wait of nextCustomerTime
    nextCustomerTime: float = 3.0
    customerWaitTime: int = 20
    CustomerPatienceRandomness: float = 0.1
    Gems: int = 1

    def __post_init__(self):
        """A time that isn't positive counts as not given."""
        for name in ("firstCustomerSpawnTime", "nextCustomerTime", "customerWaitTime", "CustomerPatienceRandomness"):
            if getattr(self, name) <= 0:
                setattr(self, name, getattr(LevelJsonObjectModel, name))


@dataclass(kw_only=True)
class OrderJsonObjectModel:
    """orders.csv: one row for each customer's order, dishes by their names, in the order in which customers come."""
    MAIN: int  # level
    SUB: int  # sub-level
    Order_1: str
    Order_2: str = ""
    Order_3: str = ""


@dataclass(kw_only=True)
class UpgradeDataJsonObjectModel:
    """items.csv: what can be upgraded in a kitchen. A list is spread over the columns Name_0, Name_1, ..."""
    Item: str
    ID: str
    Picture: str
    Row: int  # place on the upgrade screen, from 1
    Column: int
    Unlockatlevel: int
    Coincost: list[int] = field(default_factory=list)  # what one portion earns
    Price: list[int]  # of reaching each step; the first is the kitchen's start
    CookTime: list[int] = field(default_factory=list)
    BurnTime: list[int] = field(default_factory=list)
    Serving: list[int] = field(default_factory=list)  # how many stoves, plates or glasses


@dataclass(kw_only=True)
class RestaurantRow:
    """restaurants.csv: every restaurant of the game, in the order in which they open."""
    Name: str = ""  # until its package names it
    LastLevel: int
    ExtraShift: list[int]  # levels that offer an extra shift once the restaurant is finished
    Climate: str = "mild"  # or snow, cool, hot, dry: what all guests wear, art/customers/make/wardrobe.py
    GuestsWear: str = ""  # on the neck: a picture in art/customers/wear
    Metal: str = "gold"  # its best ware is made of this, and of
    Lacquer: str = "cherry"  # this (tools/art/materials.py),
    Ornament: str = "star"  # and wears this (tools/art/ornaments.py)


@dataclass(kw_only=True)
class TextRow:
    """texts.csv: a restaurant's or an event's own texts. The English one is the key, unless the row has another."""
    en: str
    fr: str
    ar: str
    key: str = ""


def read_table(path, model):
    """All rows as (line, record). A column may be missing, or a cell empty, where the record has a default."""
    name = "/".join(path.parts[-2:])
    faults, records = [], []
    line = 0  # the last one of the row before
    try:
        text = path.read_bytes().decode("utf-8-sig")
        reader = csv.reader(StringIO(text, newline=""), strict=True)
        header = next(reader, [])
        columns = _columns(header, model)
        line = reader.line_num
        for cells in reader:
            line = reader.line_num
            if not any(cells):
                continue
            try:
                if any(cells[len(header):]):
                    raise ValueError(f"column {len(header) + 1}: has no name")
                records.append((line, read_record(cells, columns, model)))
            except ValueError as fault:
                faults.append(f"{name}:{line}: {fault}")
    except OSError as fault:
        raise TableFaults([f"{name}: {fault.strerror}"])
    except UnicodeDecodeError as fault:
        line = fault.object.count(b"\n", 0, fault.start) + 1
        raise TableFaults([f"{name}:{line}: is not UTF-8 text"])
    except csv.Error as fault:  # perhaps a quote that is never closed
        raise TableFaults([f"{name}:{line + 1}: {fault}"])
    except ValueError as fault:
        raise TableFaults([f"{name}:{reader.line_num}: {fault}"])
    if faults:
        raise TableFaults(faults)
    return records


def _columns(header, model):
    """Where each column stands, under its own name and in plain small letters and digits ("Difficulty": difficulty)."""
    columns = {}
    for index, cell in enumerate(header):
        if cell in columns:
            raise ValueError(f"column {cell!r}: stands twice")
        columns[cell] = index
        columns.setdefault(re.sub("[^a-z0-9]", "", cell.lower()), index)
    for wanted in fields(model):
        column = f"{wanted.name}_0" if get_args(wanted.type) else wanted.name
        if _required(wanted) and column not in columns:
            raise ValueError(f"column {column!r}: is missing")
    return columns


def _required(wanted):
    return wanted.default is MISSING and wanted.default_factory is MISSING


def read_record(cells, columns, model):
    def cell(column):
        index = columns.get(column, len(cells))
        return cells[index].strip() if index < len(cells) else ""

    def value(column, type_):
        try:
            return _read(cell(column), type_)
        except (ValueError, KeyError):
            wanted = " or ".join(type_.__members__) if issubclass(type_, IntEnum) else "a number"
            raise ValueError(f"column {column!r}: {cell(column)!r} is not {wanted}")

    values = {}
    for wanted in fields(model):
        if element := get_args(wanted.type):
            steps = takewhile(cell, (f"{wanted.name}_{step}" for step in count()))
            found = [value(column, *element) for column in steps]
        else:
            found = cell(wanted.name) and value(wanted.name, wanted.type)
        if found not in ("", []):
            values[wanted.name] = found
        elif _required(wanted):
            raise ValueError(f"column {wanted.name!r}: is empty")
    return model(**values)


def _read(text, type_):
    if issubclass(type_, IntEnum):
        return type_[text]
    if type_ is int and "." in text:
        return round(float(text))  # spreadsheets write 3.0 for 3
    if type_ is float and not isfinite(float(text)):
        raise ValueError(text)
    return type_(text)


def write_table(path, records):
    def cells(record):
        for name, value in asdict(record).items():
            if isinstance(value, list):
                yield from ((f"{name}_{step}", value[step] if step < len(value) else "") for step in range(3))
            else:
                yield name, getattr(value, "name", value)

    rows = [dict(cells(record)) for record in records]
    table = StringIO()
    writer = csv.DictWriter(table, rows[0], lineterminator="\n")
    writer.writeheader()
    writer.writerows(rows)
    write(path, table.getvalue())
