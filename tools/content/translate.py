"""The translators' commands: tools/translate COMMAND. CODE is the game's code of a language, or the world's.

lacks [CODE...] prints the English texts that any of these languages lacks, or has translated before they changed, as
                "number|text" under where they are used: what a script of ./check has seen around each, or who says it
show CODE       prints all its texts as "number|English|translation"
take CODE       reads lines "number|translation" and writes the sound ones into its file, over what stood there
fit [CODE...]   prints the texts that overflow their place or shrink below legibility, under that place; after ./check
tidy            drops from all languages the texts that neither code nor assets say any more

"\\n" stands for a line break. A text keeps its number, in all languages, for as long as the build's folder lives."""
import json
import sys

from files import write
from languages import all_texts, fault_of_translation, file_of, lacking, made_from, packages_with_texts, read_languages
from text_fit import Phrasebook, misfits
from texts import places_of_texts, read_own_texts, read_texts, write_texts


def places_of_keys(assets, english):
    """For each text that somebody still says, the first package, folder of code or asset that does; in their order, so that
    neighbours stay together. The code puts some together of two: "Moon Pass" + " Rewards!"."""
    said = places_of_texts(assets)
    places = {key: place for key, place in said.items() if key in english}
    for key in [key for key in english if key not in said]:
        if ends := [key[cut:] for cut in range(1, len(key)) if key[:cut] in said and key[cut:] in said]:
            places[key] = said[ends[0]]
    for package in packages_with_texts(assets):
        for key in read_own_texts(package).get("en", {}):
            if places.pop(key, None):
                places[key] = package.relative_to(assets.parent)
    return places


def numbered(file, texts):
    """The English texts by their number, from 1. New ones are added at the end."""
    known = json.loads(file.read_text(encoding="utf-8")) if file.exists() else []
    known = list(dict.fromkeys([*known, *texts]))
    write(file, json.dumps(known))
    return known


def read_screens(folder, english):
    """For each text that a script has seen: its place there, and the words around it."""
    book, screens = Phrasebook(english), {}
    for file in sorted(folder.glob("*.jsonl")):
        panels, seen = {}, [json.loads(line) for line in file.read_text(encoding="utf-8").splitlines()]
        for place in seen:
            panels.setdefault(place["place"].rsplit("/", 3)[0], {})[place["text"]] = None
        for place in seen:
            if (source := book.source_of(place["text"])) and source[0] not in screens:
                around = [text for text in panels[place["place"].rsplit("/", 3)[0]] if text != place["text"]][:6]
                path = "/".join(place["place"].split("/")[-6:])
                screens[source[0]] = f"{path}, {place['width']:.0f} x {place['height']:.0f}, beside {' | '.join(around) or 'nothing'}"
    return screens


def line_that_says(place, key):
    files = [place] if place.is_file() else sorted(place.glob("*.*"))
    lines = [line.strip() for file in files for line in file.read_text(encoding="utf-8").splitlines()]
    key = key.replace("\n", "\\n")
    return next((line[:200] for said in (f'"{key}"', key) for line in lines if said in line), None)


def print_texts(places, numbers_file, english, keys, translations=None, where=lambda place, key: None):
    numbers = {text: number for number, text in enumerate(numbered(numbers_file, map(english.get, places)), 1)}
    heading = None
    for key, place in places.items():
        if key in keys and (number := numbers.pop(english[key], None)):
            if place != heading:
                print("#", heading := place)
            if hint := where(place, key):
                print("#  ", hint.replace("\n", "\\n"))
            cells = [str(number), english[key], *([translations[key]] if translations else [])]
            print("|".join(cells).replace("\n", "\\n"))


def print_misfits(found, numbers, texts):
    keys, by_place = {text: key for key, text in texts["en"].items()}, {}
    for code, text, place, fault in found:
        heading = f"{'/'.join(place['place'].split('/')[-5:])}, {place['width']:.0f} x {place['height']:.0f}"
        line = f"{code} {fault}: {numbers.index(text) + 1}|{text}|{texts[code].get(keys[text], text)}"
        by_place.setdefault(heading, {})[line.replace("\n", "\\n")] = None
    for heading, lines in sorted(by_place.items()):
        print("#", heading, *(f"\n{line}" for line in lines))


def take(assets, code, numbers, lines):
    """Returns the lines that were refused, each with its reason."""
    file, language, english = file_of(assets, code), read_languages(assets)[code], all_texts(assets)["en"]
    taken, refused = {}, []
    for line in filter(None, (line.rstrip("\r\n") for line in lines)):
        number, _, text = line.replace("\\n", "\n").partition("|")
        if not number.isdigit() or not 0 < int(number) <= len(numbers):
            refused.append(f"{line}: begins with no text's number")
        elif fault := fault_of_translation(text, original := numbers[int(number) - 1], language):
            refused.append(f"{line}: {fault}; the English is {original!r}")
        else:
            taken[original] = text
    new = {key: text for key, text in english.items() if text in taken}
    before = read_texts(file) if file.exists() else {}
    write_texts(file, before | {key: taken[text] for key, text in new.items()}, made_from(assets, code) | new)
    return refused


def translate(assets, build, command="", *names):
    numbers_file = build / "text_numbers.json"
    languages = read_languages(assets)
    known = {language["IsoCode"]: code for code, language in languages.items()} | {code: code for code in languages}
    if unknown := set(names) - known.keys():
        sys.exit(f"MultiLanguage/Languages.json has no language {', '.join(unknown)}")
    texts = all_texts(assets)
    places = places_of_keys(assets, texts["en"])
    texts["en"] = english = {key: texts["en"][key] for key in places}

    def lacks(code, texts):
        return lacking(english, texts.get(code, {}), made_from(assets, code))
    match command, *map(known.get, names):
        case ["lacks", *codes]:
            keys = {key for code in codes or texts.keys() - {"en"} for key in lacks(code, texts)}
            screens = read_screens(build / "text_places", english)
            print_texts(places, numbers_file, english, keys, where=lambda place, key:
                        screens.get(english[key]) or line_that_says(assets.parent / place, key))
            sys.exit("These are still to be translated." if keys else None)
        case ["show", code] if code in texts:
            print_texts(places, numbers_file, english, texts[code], texts[code])
        case ["take", code]:
            refused = take(assets, code, numbered(numbers_file, []), sys.stdin)
            print(f"{code} still lacks {len(lacks(code, all_texts(assets)))} texts")
            sys.exit("\n".join(refused) or None)
        case ["fit", *codes] if texts.keys() >= set(codes):
            found = misfits(assets, build, languages, texts, codes or texts)
            print_misfits(found, numbered(numbers_file, english.values()), texts)
            sys.exit(f"{len(found)} don't fit" if found else None)
        case ["tidy"]:
            for file in (file_of(assets, code) for code in texts):
                own = {key: text for key, text in read_texts(file).items() if key in english}
                write_texts(file, own, read_texts(file, "English"))
        case _:
            sys.exit(__doc__)
