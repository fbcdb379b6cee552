"""Finds translations that overflow their place or shrink below legibility. As the scripts of ./check play, they note
every label that they see; each language's text is then laid out in those places, by the game's own code. What no script
shows is tried where the code puts it."""
import json
import re
import subprocess
import sys
from collections import defaultdict
from concurrent.futures import ThreadPoolExecutor

from languages import forms_of
from package import packages, read_journey, read_restaurant
from texts import FIELDS, HEADER, STRING, arguments_of, texts_in_calls, texts_in_fields, texts_in_quotes

# Toasts, badges and bubbles are made to the measure of their words.
GROWING = re.compile(r"/(Badge|Toast|Bubble/Content)/Label$")
# A toast's four lines (shell/notices/toast_view.cpp).
TOAST = {"place": "Toast", "heading": False, "wrap": True, "size": 24, "smallest": 14.4, "lineGap": 1, "width": 640, "height": 125}
# The words of a middling button (platform/ui/parts.cpp); titles and notices have at least as much room.
BUTTON = {"place": "Button", "heading": True, "wrap": True, "size": 26, "smallest": 13, "lineGap": 1, "width": 164, "height": 42}
# What the platform asks and answers (platform/doors/stand_in.cpp) is as high as it needs.
QUESTION = {"place": "Question", "heading": False, "wrap": True, "size": 28, "smallest": 0, "lineGap": 1, "width": 424, "height": 0}
# A card in the shop is as wide as its badge may grow (shop/panel/package_tab_view.cpp).
BADGE = {"place": "Badge", "heading": False, "wrap": True, "size": 20, "smallest": 20, "lineGap": 1, "width": 116, "height": 28}
AS_HIGH_AS_NEEDED = re.compile(r"/(Question|Lasting/Question/Frame)/Label$")
TABLE = re.compile(r"\[] = {.*?};", re.S)  # in the code
TAGS = re.compile(r"<.*?>")
# What these calls say is shown there.
CALLS = {re.compile(r"\b(\w*[tT]oast\w*|askToSignIn|tellWhenDone|addBadge)\("): TOAST,
         re.compile(r"\bdeviceWords\("): QUESTION}
# Labels that tell their type and size where they are made.
LABELS = re.compile(r"\baddLabel\(")
TYPE_AND_SIZE = re.compile(r"style::(heading|amount|body|caption)\((\d+).*{(\d+), (\d+)}\)$", re.S)


def read_code(assets):
    return [re.sub(r'"\s*\n\s*"', "", file.read_text(encoding="utf-8"))
            for file in sorted((assets.parent / "src").rglob("*.cpp"))]


def places_in_code(code):
    """Yields (place, texts)."""
    for source in code:
        for calls, place in CALLS.items():
            yield place, texts_in_calls(source, calls)
        for arguments in arguments_of(source, LABELS):
            if found := TYPE_AND_SIZE.search(arguments):
                is_heading, (size, width, height) = found[1] in ("heading", "amount"), map(int, found.groups()[1:])
                yield {"place": "addLabel", "heading": is_heading, "wrap": True, "size": size,
                       "smallest": size * (.5 if is_heading else .6), "lineGap": 1, "width": width,
                       "height": height}, texts_in_quotes(arguments)


def read_places(folder, assets, english):
    """As {place: the English texts seen in it}; a place is a label's path, type and size, as JSON."""
    places = defaultdict(set)
    for place, texts in places_in_code(read_code(assets)):
        places[json.dumps(place)] |= {english[key] for key in texts if key in english}
    cards = json.loads((assets / "store/shop.json").read_text(encoding="utf-8"))
    places[json.dumps(BADGE)] |= {english[key] for key in texts_in_fields(cards, "badge")}
    for file in folder.glob("*.jsonl"):
        for place in map(json.loads, file.read_text(encoding="utf-8").splitlines()):
            text = place.pop("text")
            place["place"] = re.sub(r"\d+", "", place["place"])
            if GROWING.search(place["place"]):
                place = TOAST
            elif AS_HIGH_AS_NEEDED.search(place["place"]):
                place["height"] = 0
            places[json.dumps(place)].add(text)
    return places


def families(assets, english):
    """Texts that take turns in the same places, of which no script sees all: the kitchens' items, the tips ..."""
    restaurants = [read_restaurant(assets, number) for number in packages(assets)]
    found = [[item.Item for restaurant in restaurants for item in restaurant.items.values()],
             [row.Name for row, _ in read_journey(assets).values()]
             + [restaurant.kitchen.record.get("name") for restaurant in restaurants]]
    found += [list(texts_in_fields(json.loads(file.read_text(encoding="utf-8")), "taskDefination"))
              for file in assets.glob("restaurants/*/BuildEventArea.json")]
    code = read_code(assets)
    found += [[text for text in STRING.findall(table) if text.count(" ") > 3] for source in code for table in TABLE.findall(source)]
    found.append([text for source in code for text in HEADER.findall(source)])
    for pattern, names in FIELDS.items():
        records = [json.loads(file.read_text(encoding="utf-8")) for file in assets.glob(pattern)]
        for record in [records] if "*/" in pattern else records:  # all events, or all restaurants, share their places
            found += [list(texts_in_fields(record, name)) for name in re.split(r"\|(?![^(]*\))", names)]
    return [{english[key] for key in keys if key in english} for keys in found]


class Phrasebook:
    """Tells which of the game's texts a label shows, and what has been filled into it."""

    def __init__(self, english):
        self.keys = {text: key for key, text in english.items() if any(map(str.isalpha, text))}
        with_places = [(form, text) for text in self.keys if "{0}" in text for form in set(forms_of(text).values())]
        self.patterns = [(re.compile(re.sub(r"\\{(\d)\\}", r"(?P<v\1>.+?)", re.escape(form))), text)
                         for form, text in sorted(with_places, key=lambda it: len(it[0]), reverse=True)]

    def source_of(self, shown):
        """(English text, its values by number), or None for a name or a player's words."""
        if shown in self.keys:
            return shown, {}
        for pattern, text in self.patterns:
            values = (match := pattern.fullmatch(shown)) and {name[1]: value for name, value in match.groupdict().items()}
            is_wordy = " " in text  # "{0}s" would match any plural
            if values and all(value.isdigit() or is_wordy and (value in self.keys or len(TAGS.sub("", value)) < 16)
                              for value in values.values()):
                return text, values
        return None

    def translated(self, text, values, texts):
        def own(words):
            return texts.get(self.keys.get(words), words)
        longest = max(forms_of(own(text)).values(), key=len)
        return re.sub(r"{(\d)}", lambda place: own(values.get(place[1], "100")), longest)


def texts_for_place(seen, book, kin):
    """Yields (English text, its values): those that were seen in a place, and those that take turns with them."""
    sources = dict(filter(None, map(book.source_of, sorted(seen))))
    yield from sources.items()
    for family in kin:
        members = family & sources.keys()
        # A word such as "Coins" is in a family by chance; a sentence is not, nor are three longer names.
        is_no_chance = any(text.count(" ") > 3 for text in members) or sum(" " in text for text in members) > 2
        if is_no_chance and len(members) > len(sources) / 2:
            yield from ((text, {}) for text in sorted(family - members))
        for text, values in sources.items():
            for number in (number for number, value in values.items() if value in family and value.count(" ") > 3):
                yield from ((text, values | {number: member}) for member in sorted(family))


def trials_of(places, book, kin, all_seen):
    """As (place, English text, its values). Of the places with the same type and size only one has to be tried."""
    trials = {}
    for place, seen in sorted(places.items()):
        place = json.loads(place)
        for text, values in texts_for_place(seen, book, kin):
            trials.setdefault(json.dumps([place | {"place": ""}, text, values]), (place, text, values))
    # What all scripts together have not seen are messages, of which most come as a toast, and words on buttons, titles
    # and notices.
    missing = book.keys.keys() - texts_tried(trials.values()) if all_seen else ()
    return [*trials.values(), *((TOAST if text.count(" ") > 2 else BUTTON, text, {}) for text in sorted(missing))]


def texts_tried(trials):
    return {words for _, text, values in trials for words in (text, *values.values())}


def misfits(assets, build, languages, texts, codes):
    """As (code, English text, place, what is wrong)."""
    folder = build / "text_places"
    if not any(folder.glob("*.jsonl")):
        sys.exit("No places are known yet: run ./check first.")
    places, book = read_places(folder, assets, texts["en"]), Phrasebook(texts["en"])
    unplayed = set((folder / "scripts.txt").read_text().split()) - {file.stem for file in folder.glob("*.jsonl")}
    trials = trials_of(places, book, families(assets, texts["en"]), all_seen=not unplayed)
    tried = texts_tried(trials) & book.keys.keys()
    print(f"# {len(tried)} of {len(book.keys)} texts tried in {len(places)} places"
          + (f"; {len(unplayed)} scripts have yet to see theirs" if unplayed else ""))

    def misfits_of(code):
        asked = (place | {"language": languages[code]["IsoCode"], "text": book.translated(text, values, texts[code])}
                 for place, text, values in trials)
        answers = subprocess.run([build / "brisolo-text-fit"], input="\n".join(map(json.dumps, asked)),
                                 capture_output=True, text=True, check=True).stdout.splitlines()
        yield from ((code, text, place, fault) for (place, text, _), fault in zip(trials, answers, strict=True) if fault)

    with ThreadPoolExecutor() as pool:
        return [misfit for found in pool.map(lambda code: list(misfits_of(code)), codes) for misfit in found]
