"""The game's languages: what the build makes of their files, and what must hold in them. A language's texts stand in
assets/MultiLanguage/CODE.json; only the English, French and Arabic ones of a restaurant or an event lie in its folder."""
import json
import re
import subprocess
import unicodedata
from functools import cache

from texts import dictionary_file, read_own_texts, read_texts

COMMON_FONTS = ("Cherry Bomb", "Dosis", "Noto Sans", "Noto Sans Symbols", "Noto Sans Symbols2")
PLURAL = re.compile(r"{(\d), plural, ((?:\w+ {(?:[^{}]|{\d})*} ?)+)}")
FORM = re.compile(r"(\w+) {((?:[^{}]|{\d})*)}")
# Places to be filled in, and tags. The colour is each text's own.
MARKS = re.compile(r"{\d}|\[\[.*?]]|</?color\b|</?(?:size|icon)\b[^>]*>")

LONELY = re.compile(r" ([!?:;»])")


def read_languages(assets):
    """The entries of Languages.json by the game's code."""
    listed = json.loads((assets / "MultiLanguage/Languages.json").read_text(encoding="utf-8"))["LanguageList"]
    return {language["LanguageCode"]: language for language in listed}


def file_of(assets, code):
    return assets / f"MultiLanguage/{code}.json"


def packages_with_texts(assets):
    return [file.parent for file in sorted(assets.glob("*/*/texts.csv"))]


def all_texts(assets):
    """As {code: {key: text}}, for every language that has a file, with the texts of restaurants and events."""
    texts = {code: read_texts(file_of(assets, code)) for code in read_languages(assets) if file_of(assets, code).exists()}
    for package in packages_with_texts(assets):
        for code, own in read_own_texts(package).items():
            texts[code] = own | texts[code]
    return {code: with_twins(texts["en"], own) for code, own in texts.items()}


def with_twins(english, texts):
    """A key that reads in English like another one needs no translation of its own."""
    known = {english[key]: text for key, text in texts.items() if key in english}
    return {key: known[text] for key, text in english.items() if text in known} | texts


def dictionaries(assets):
    """What the game loads, as {path: text}. English stands in for what isn't translated yet."""
    texts = all_texts(assets)
    offered = [language for code, language in read_languages(assets).items() if code in texts]
    files = {f"MultiLanguage/{code}.json": dictionary_file(code, texts["en"] | own) for code, own in texts.items()}
    files["marked/MultiLanguage/en.json"] = dictionary_file("en", {key: marked(text) for key, text in texts["en"].items()})
    return files | {"MultiLanguage/Languages.json": json.dumps({"LanguageList": offered}, ensure_ascii=False)}


def marked(text):
    """The English in which scripts play: invisible letters enclose all but the places that are filled in, so that words
    which nobody looked up stand out (src/devtools/marked_texts.h)."""
    places = re.compile(r"<[^>]*>|({\d}|\[\[.*?]])")
    return "\u2063" + places.sub(lambda it: f"\u2064{it[1]}\u2063" if it[1] else it[0], text) + "\u2064" if text.strip() else text


def made_from(assets, code):
    """The English texts from which a language's own file was translated, by their keys."""
    file = file_of(assets, code)
    return {key: key for key in read_texts(file)} | read_texts(file, "English") if file.exists() else {}


def lacking(english, texts, before):
    """The keys still to be translated, and those whose English has changed since. A text without letters is the same in
    all languages."""
    return [key for key, text in english.items()
            if any(map(str.isalpha, text)) and (key not in texts or before.get(key, text) != text)]


@cache
def letters_of(font):
    ranges = subprocess.run(["fc-list", "--format=%{charset} ", font], capture_output=True, text=True, check=True).stdout
    ends = ([int(end, 16) for end in span.split("-")] for span in set(ranges.split()))
    return {chr(letter) for span in ends for letter in range(span[0], span[-1] + 1)}


@cache
def can_be_shown(letter, font):
    is_invisible = letter == "\n" or unicodedata.category(letter) == "Cf"
    return is_invisible or any(letter in letters_of(name) for name in (font, *COMMON_FONTS))


def forms_of(text):
    """How a text reads with numbers of each kind, as {"one": text, ..., "other": text}."""
    names = {name for plural in PLURAL.finditer(text) for name, _ in FORM.findall(plural[2])} | {"other"}

    def reading(name):
        def form(plural):
            forms = dict(FORM.findall(plural[2]))
            return forms.get(name, forms.get("other", ""))
        return PLURAL.sub(form, text)
    return {name: reading(name) for name in names}


def fault_of_translation(text, english, language):
    """None for a sound one."""
    forms, marks = forms_of(text), MARKS.findall(forms_of(english)["other"])
    if unknown := sorted(forms.keys() - set(language.get("Forms", "other").split())):
        return f"has no use for the form {unknown[0]!r}"
    if ", plural," in forms["other"] or any("other {" not in plural[2] for plural in PLURAL.finditer(text)):
        return 'has forms that can\'t be read; they look like "{0, plural, one {guest} other {guests}}"'
    if any(sorted(MARKS.findall(form)) != sorted(marks) for form in forms.values()):
        return f"must hold {' '.join(marks) or 'no place to fill in and no tag'}"
    if lonely := LONELY.search(text):
        return f"could begin a line with {lonely[1]!r}: the space before it must be a no-break one (U+00A0)"
    if strange := sorted(letter for letter in set("".join(forms.values())) if not can_be_shown(letter, language["Font"])):
        return f"no font of this language has {' '.join(strange)}"
    return None if text else "is empty"


def faults_of_languages(assets):
    languages, texts = read_languages(assets), all_texts(assets)
    english = texts["en"]
    for code, own in texts.items():
        before = {key: key for key in english if MARKS.search(key)} if code == "en" else made_from(assets, code)
        for key in sorted(own.keys() & english.keys()):
            if fault := fault_of_translation(own[key], before.get(key, english[key]), languages[code]):
                yield f"MultiLanguage/{code}.json, {key!r}: {fault}"
