"""Turns a translators' dictionary into JSON. Each entry is <key>text</key> and, after it, its translations as
<array><string>English</string><string>another language</string>...</array>; all else in the file is ignored."""
import json
import re
import sys

from files import write


def read_dictionary(text):
    """The entries in their order as (key, translations)."""
    def between(tag, part):
        return re.findall(f"<{tag}>(.*?)</{tag}>", part, re.DOTALL)

    keys, arrays = between("key", text), between("array", text)
    if len(keys) != len(arrays):
        raise ValueError(f"{len(keys)} keys, but {len(arrays)} arrays of translations")
    return [(key, between("string", array)) for key, array in zip(keys, arrays)]


def read_file(source):
    try:
        return read_dictionary(source.read_text(encoding="utf-8"))
    except (OSError, ValueError) as fault:
        sys.exit(f"{source}: {fault}")


def FindInList(entries, valueToFind):
    """A line for each entry of that key."""
    found = [f"Found Key at {index} , key {key}" for index, (key, _) in enumerate(entries) if key == valueToFind]
    return found or [f"Not Found Key{valueToFind}"]


def convert(source, target):
    """Writes the first entry of each key, and tells where the English text isn't the key."""
    entries, first = read_file(source), {}
    for key, texts in entries:
        if texts[:1] != [key]:
            print(f"Main Key {key} and translation {''.join(texts[:1])} is not same!", file=sys.stderr)
        first.setdefault(key, texts)
    if len(first) < len(entries):
        print("Removed Duplicate keys", file=sys.stderr)
    records = [{"mainKey": key, "languageStrings": texts} for key, texts in first.items()]
    write(target, json.dumps(records, ensure_ascii=False, separators=(",", ":")))
