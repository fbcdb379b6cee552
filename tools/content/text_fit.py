"""Finds translations that overflow their place or shrink below legibility. As the scripts of ./check play, they note
every label that they see; each language's text is then laid out in those places, by the game's own code."""
import json
import re
import subprocess
import sys
from collections import defaultdict

from package import packages, read_journey, read_restaurant
from texts import FIELDS, texts_in_fields

LEGIBLE = 12  # design units; a screen is 640 high
# What is made to the measure of its words.
GROWING = re.compile(r"/Badge/Label$|Toast|InfoPop|FAQ.*Answer|Inbox.*Empty")


def read_places(folder):
    """As {place: the English texts seen in it}; a place is a label's path, type and size, as JSON."""
    places = defaultdict(set)
    for file in folder.glob("*.jsonl"):
        for place in map(json.loads, file.read_text(encoding="utf-8").splitlines()):
            text = place.pop("text")
            place["place"] = re.sub(r"\d+", "", place["place"])
            if not GROWING.search(place["place"]):
                places[json.dumps(place)].add(text)
    return places


def families(assets, english):
    """Texts that take turns in the same places, of which no script sees all: the kitchens' items, the tips ..."""
    restaurants = [read_restaurant(assets, number) for number in packages(assets)]
    found = [[item.Item for restaurant in restaurants for item in restaurant.items.values()],
             [row.Name for row, _ in read_journey(assets).values()]
             + [restaurant.kitchen.record.get("name") for restaurant in restaurants]]
    for pattern, names in FIELDS.items():
        for file in assets.glob(pattern):
            record = json.loads(file.read_text(encoding="utf-8"))
            found += [list(texts_in_fields(record, name)) for name in re.split(r"\|(?![^(]*\))", names)]
    return [{english[key] for key in keys if key in english} for keys in found]


class Phrasebook:
    """Tells which of the game's texts a label shows, and what has been filled into it."""

    def __init__(self, english):
        self.keys = {text: key for key, text in english.items() if any(map(str.isalpha, text))}
        with_places = sorted((text for text in self.keys if "{0}" in text), key=len, reverse=True)
        self.patterns = {text: re.compile(re.sub(r"\\{(\d)\\}", r"(?P<v\1>.+?)", re.escape(text))) for text in with_places}

    def source_of(self, shown):
        """(English text, its values by number), or None for a name or a player's words."""
        if shown in self.keys:
            return shown, {}
        for text, pattern in self.patterns.items():
            values = (match := pattern.fullmatch(shown)) and {name[1]: value for name, value in match.groupdict().items()}
            is_wordy = " " in text  # "{0}s" would match any plural
            if values and all(value.isdigit() or is_wordy and (value in self.keys or len(value) < 16)
                              for value in values.values()):
                return text, values
        return None

    def translated(self, text, values, texts):
        def own(words):
            return texts.get(self.keys.get(words), words)
        return re.sub(r"{(\d)}", lambda place: own(values.get(place[1], "100")), own(text))


def misfits(assets, build, languages, texts, codes):
    """Yields (code, English text, place, what is wrong)."""
    places, book = read_places(build / "text_places"), Phrasebook(texts["en"])
    if not places:
        sys.exit("No places are known yet: run ./check first.")
    kin, trials = families(assets, texts["en"]), []
    for place, seen in places.items():
        sources = dict(filter(None, map(book.source_of, sorted(seen))))
        for family in kin:
            if len(family & sources.keys()) > max(2, len(sources) / 2):
                sources = dict.fromkeys(sorted(family), {}) | sources
        trials += [(json.loads(place), text, values) for text, values in sources.items()]
    print(f"# {len({text for _, text, _ in trials})} of {len(book.keys)} texts tried in {len(places)} places")
    for code in codes:
        asked = (place | {"language": languages[code]["IsoCode"], "text": book.translated(text, values, texts[code])}
                 for place, text, values in trials)
        answers = subprocess.run([build / "brisolo-text-fit"], input="\n".join(map(json.dumps, asked)),
                                 capture_output=True, text=True, check=True).stdout.splitlines()
        for (place, text, _), answer in zip(trials, answers, strict=True):
            size, fits = map(float, answer.split())
            if not fits or size < min(LEGIBLE, place["size"]):
                yield code, text, place, f"shrinks to {size:.0f}" if fits else "overflows"
