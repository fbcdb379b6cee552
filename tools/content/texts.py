"""The texts that players read. assets/MultiLanguage/en.json has an entry for each: its key is what the code and the other
assets say, its value what is shown. Translators work by it. What only one restaurant or event says stands in
its folder, in texts.csv, and the build adds it to the dictionaries."""
import json
import re
from dataclasses import asdict
from xml.etree import ElementTree

from files import write
from tables import TextRow, read_table

# Where other assets hold texts: the file, and the fields they stand in.
FIELDS = {"store/shop.json": "title|badge", "store/offers.json": "offerName|Name",
          "**/products.json": "title",
          "lessons/lessons.json": "(say|begin|wait|plate|add|tend|serve|throw away)", "restaurants/*/lessons.json": "say",
          "events/*/event.json": "(Claim)?Description|text",
          "events/*/quests.json": "questInfoString",
          "events/weekly_hunt/hunts.json": "title|text|day",
          "rewards/[adw]*.json": "(rewards_|odds_)?title|text",
          "tips.json": "tips", "notifications.json": "title|text",
          "reward_catalogue.json": "name|description"}
CALL = re.compile(r"\b(?:words|deviceWords|GetLocalizedString|ShowToastMessage|showToast)\(")
HEADER = re.compile(r'\.header = "([^"]+)"')  # of a claim
STRING = re.compile(r'"((?:[^"\\]|\\.)*)"')
BETWEEN = {".xml": r">([^<]+)<", ".csv": r"[^,\n]+"}  # where other files say something


def texts_in_code(source):
    source = re.sub(r'"\s*\n\s*"', "", source)
    yield from HEADER.findall(source)
    yield from texts_in_calls(source, CALL)


def arguments_of(source, calls):
    """What stands between the brackets of these calls, the closing one included."""
    for call in calls.finditer(source):
        depth, end, quoted = 1, call.end(), False
        while depth and end < len(source):
            letter = source[end]
            quoted ^= letter == '"'
            depth += 0 if quoted else {"(": 1, ")": -1}.get(letter, 0)
            end += 2 if letter == "\\" else 1
        yield source[call.end():end]


def texts_in_quotes(code):
    return [json.loads(f'"{text}"') for text in STRING.findall(code)]


def texts_in_calls(source, calls):
    for arguments in arguments_of(source, calls):
        yield from texts_in_quotes(arguments)


def texts_in_fields(record, names, inside=False):
    if isinstance(record, str) and inside:
        yield record
    elif isinstance(record, list):
        for entry in record:
            yield from texts_in_fields(entry, names, inside)
    elif isinstance(record, dict):
        for name, entry in record.items():
            yield from texts_in_fields(entry, names, re.fullmatch(names, name))


def shown_texts(assets):
    for file in (assets.parent / "src").rglob("*.cpp"):
        yield from texts_in_code(file.read_text(encoding="utf-8"))
    for pattern, names in FIELDS.items():
        for file in assets.glob(pattern):
            yield from texts_in_fields(json.loads(file.read_text(encoding="utf-8")), names)
    for file in assets.glob("faq.xml"):
        yield from (entry.text for entry in ElementTree.parse(file).iter() if entry.tag in ("key", "string"))


def places_of_texts(assets):
    """Whatever code and assets say, as {text: the folder of code or the asset that says it first}."""
    files = [*sorted((assets.parent / "src").rglob("*.[ch]*")), *sorted(assets.rglob("*.json")), *assets.glob("faq.xml"),
             *(file for file in assets.rglob("*.csv") if file.name != "texts.csv")]
    said = {}
    for file in files:
        place = file.relative_to(assets.parent)
        if place.parts[1] not in ("MultiLanguage", "devtools", "art"):
            source = re.sub(r'"\s*\n\s*"', "", file.read_text(encoding="utf-8"))
            for text in re.findall(BETWEEN[file.suffix], source) if file.suffix in BETWEEN else STRING.findall(source):
                said.setdefault(text.replace("\\n", "\n").replace('\\"', '"'),
                                place.parent if place.parts[0] == "src" else place)
    return said


def read_texts(file, field="Value"):
    """Line by line, so that doubled lines and missing commas are read too. The first entry of a key counts. A translation's
    "English" is the text that it was made from, where that isn't the key."""
    entries = {}
    for line in file.read_text(encoding="utf-8").splitlines():
        if line.startswith('{"Key"'):
            entry = json.loads(line.rstrip(","))
            entries.setdefault(entry["Key"], entry)
    return {key: entry[field] for key, entry in entries.items() if field in entry}


def read_own_texts(package):
    """A restaurant's or an event's texts as {language: {key: text}}."""
    file, texts = package / "texts.csv", {}
    for _, row in read_table(file, TextRow) if file.exists() else []:
        cells = asdict(row)
        key = cells.pop("key") or row.en
        for language, text in cells.items():
            texts.setdefault(language, {})[key] = text
    return texts


def texts_of_events(assets, language):
    return {key: text for file in sorted(assets.glob("events/*/texts.csv"))
            for key, text in read_own_texts(file.parent).get(language, {}).items()}


def write_texts(file, texts, made_from={}):
    write(file, dictionary_file(file.stem, texts, made_from))


def dictionary_file(language, texts, made_from={}):
    """One line for each text, in the order of a dictionary. Each ends with a comma, so that texts which two people add
    can be merged by lines; the empty record at the end counts for nothing."""
    lines = []
    for key in sorted(texts, key=lambda key: (key.casefold(), key)):
        english = {"English": made_from[key]} if made_from.get(key, key) != key else {}
        lines.append(json.dumps({"Key": key, "Value": texts[key]} | english, ensure_ascii=False) + ",\n")
    return f'{{"LanguageCode": "{language}", "KeyValueList": [\n' + "".join(lines) + "{}]}\n"


def add_texts(assets):
    languages = {file: read_texts(file) for file in (assets / "MultiLanguage").glob("??.json")}
    english = assets / "MultiLanguage/en.json"
    elsewhere = texts_of_events(assets, "en")
    languages[english] = {key: key for key in shown_texts(assets) if key and key not in elsewhere} | languages[english]
    for file, texts in languages.items():
        write_texts(file, texts, read_texts(file, "English"))


def faults_of_texts(assets):
    folder = assets / "MultiLanguage"
    english = read_texts(folder / "en.json") | texts_of_events(assets, "en")
    yield from (f"MultiLanguage/en.json lacks {key!r}: run tools/assets"
                for key in sorted(set(shown_texts(assets)) - english.keys() - {""}))
    for file in sorted(folder.glob("??.json")):
        try:
            json.loads(file.read_text(encoding="utf-8"))
        except ValueError as fault:
            yield f"MultiLanguage/{file.name} can't be read by the game ({fault}): run tools/assets"
