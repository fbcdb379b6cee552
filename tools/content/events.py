"""The events' calendar: what runs on a day, and what must hold so that players meet one new thing at a time, always
find something on, and never more than the map has room for. On which days an event runs is asked of the game."""
import calendar
import json
import os
import subprocess
import sys
import tempfile
from collections import Counter
from datetime import date, timedelta
from pathlib import Path

from package import read_journey
from records import read
from season_pass import faults_of_season_passes
from texts import read_own_texts

PROGRAM = Path(__file__).resolve().parents[2] / os.environ.get("BUILD", "build") / "brisolo-calendar"
LIVE_AT_ONCE = range(3, 8)  # for a player past all unlocks; the season pass and what comes once are besides these
LEVELS_BETWEEN = range(3, 6)  # from one new event to the next
FIRST_SPACED_LEVEL = 12  # before it, boosters and daily rewards are the new things
ROOM = 10
COLOURS = ("blue", "green", "orange", "purple", "red")
SEASON_PASS, FOOD_RUSH, TREASURE = "SeasonPass", "FoodRushEvent", "EndlessTreasure"
NEED_SUNDAY = {"DishHarvest"}
# Their keys in the save are spelled out in the code.
FIXED_NAMES = {"BoosterRushEvent", "CarRaceEvent", "KeyLeagueEvent", "LightningClashEvent", "LikeFeverEvent",
               "SpringSeasonEvent", "TeamTournamentEvent", "TeamTreasureEvent", "TeamQuestEvent", "BonusLevelEvent",
               SEASON_PASS, FOOD_RUSH, TREASURE}
# A locked timer deletes "IsCurretlyRunning" + its name, and these flags belong to the events themselves.
TAKEN_NAMES = {"BuildupEvent", "ChefFortuneEvent", "PickPlateEvent", "EndlessTreasureEvent"}
MONTHS = [(2027, 2), (2028, 2), *((2026, month) for month in range(1, 13))]  # of every length


def days_of(year, month):
    return [date(year, month, 1) + timedelta(day) for day in range(calendar.monthrange(year, month)[1])]


def runs_of(rows, days):
    """As {event: the days, of these, on which it runs}, by the game itself. A row that it can't read is missing."""
    texts = {f"{day:%m/%d/%Y}": day for day in days}
    with tempfile.TemporaryDirectory() as folder:
        (file := Path(folder, "events/calendar.json")).parent.mkdir()
        file.write_text(json.dumps(rows), encoding="utf-8")
        told = subprocess.run([PROGRAM, folder], input=" ".join(texts), stdout=subprocess.PIPE, text=True, check=True).stdout
    return {event: {texts[day] for day in on} for event, *on in (line.split("\t") for line in told.splitlines())}


def place_of(row):
    return row.get("place", "column")


def faults_of_row(row, runs_by_event):
    try:
        if not isinstance(row["signIn"], bool) or not row["folder"] or place_of(row) not in ("column", "none"):
            yield "needs a folder, a known place, and true or false as signIn"
        if not isinstance(row.get("level", row.get("restaurant")), int):
            yield "needs a level or a restaurant"
        runs = [[day in runs_by_event[row["name"]] for day in days_of(*month)] for month in MONTHS]
    except (KeyError, TypeError, ValueError) as fault:
        yield f"can't be read: {fault!r}"
        return
    name = row["name"]
    if name in TAKEN_NAMES:
        yield "has a name whose flag in the save is taken"
    if not row.get("dormant") and not all(map(any, runs)):
        yield "doesn't run in every month"
    if row["schedule"] == "Weekly" and row["days"][1] == "Sunday" and name not in NEED_SUNDAY:
        yield "must end before Sunday, which the game's clock counts to no week"
    if name == SEASON_PASS and not (row["schedule"] == "Monthly" and all(map(all, runs))):
        yield "must be Monthly and cover every day"
    if name == FOOD_RUSH and not 1 <= row["level"] <= 5:
        yield "must unlock by level 5: its three hours begin with the first visit of the map"
    if name == TREASURE and row["days"][1] <= row["days"][0]:
        yield "needs a cycle of a day at least"


def faults_of_calendar(rows):
    names = Counter(row.get("name") for row in rows)
    yield from (f"{name} has {count} rows" for name, count in names.items() if count > 1)
    yield from (f"{name} has no row" for name in sorted(FIXED_NAMES - names.keys()))
    days = [day for month in MONTHS for day in days_of(*month)]
    runs = runs_of(rows, days)
    if found := [f"{row.get('name')} {fault}" for row in rows for fault in faults_of_row(row, runs)]:
        yield from found
        return
    shown = [row for row in rows if place_of(row) != "none" and not row.get("dormant")]
    levels = sorted(row["level"] for row in shown if row.get("level", 0) >= FIRST_SPACED_LEVEL)
    yield from (f"events unlock at levels {one} and {other}: keep 3 to 5 between them"
                for one, other in zip(levels, levels[1:]) if other - one not in LEVELS_BETWEEN)
    for day in days:
        live = [row for row in shown if day in runs[row["name"]]]
        counted = sum(not row.get("once") and row["name"] != SEASON_PASS for row in live)
        if counted not in LIVE_AT_ONCE or len(live) > ROOM:
            fault = "the column is full" if counted in LIVE_AT_ONCE else f"{counted} events run, not 3 to 7"
            yield f"on {day} {fault}: " + ", ".join(row["name"] for row in live)
            return


def faults_of_folder(assets, folder, row):
    look = read(folder / "event.json")
    if row["name"] not in read_own_texts(folder).get("en", {}):
        yield f"texts.csv has no row with the key {row['name']!r}, the event's shown name"
    if look.get("colour", "purple") not in COLOURS:
        yield f"the colour is none of {', '.join(COLOURS)}"
    if len(look.get("hint", [])) > 4:
        yield "the hint has more than four steps"
    for picture in (look.get("icon", "icon"), *(step["picture"] for step in look.get("hint", []))):
        if not ((assets if "/" in picture else folder) / f"{picture}.svg").exists():
            yield f"there is no picture {picture!r}"


def faults_of_events(assets):
    if not (file := assets / "events/calendar.json").exists():
        return
    rows = read(file)
    yield from (f"events/calendar.json: {fault}" for fault in faults_of_calendar(rows))
    for folder in sorted(look.parent for look in assets.glob("events/*/event.json")):
        row = next((row for row in rows if row.get("folder") == folder.name), None)
        found = faults_of_folder(assets, folder, row) if row else ["it has no row in the calendar"]
        yield from (f"events/{folder.name}: {fault}" for fault in found)
    yield from faults_of_season_passes(assets)


def tell_live(assets, day, level):
    try:
        day = date.fromisoformat(day)
    except ValueError as fault:
        sys.exit(str(fault))
    restaurant = sum(levels.start <= level for _, levels in read_journey(assets).values())
    rows = read(assets / "events/calendar.json")
    runs = runs_of(rows, [day])
    for row in rows:
        if runs[row["name"]] and not row.get("dormant") and level >= row.get("level", 0) and restaurant >= row.get("restaurant", 0):
            notes = {"once in a player's life": row.get("once"), "signed in": row["signIn"],
                     "no button of its own": place_of(row) == "none",
                     "not built": not (assets / "events" / row["folder"] / "event.json").exists()}
            print(f"{row['name']:22}{', '.join(note for note, holds in notes.items() if holds)}".rstrip())
