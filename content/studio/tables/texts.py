"""The eight texts of the string table: from strings/*.tsv, and from the words that stand in a designer's rows."""
import re
import sys

from sheet import HERE, add, lines_of, tables

LANGUAGES = """Korean English German French ChineseSimplified ChineseTraditional Thai Japanese Spanish Portuguese
    Vietnamese Russian Arabic Turkish Italian Polish Ukrainian Indonesian""".split()

# By subject, which is also the name of a file in strings/. What has no table of its own is common.
TABLES = {
    "system": "System_String",
    "items": "StringAsset_String",
    "characters": "StringCharacter_String",
    "common": "StringCommon_String",
    "dragons": "StringNewDragon_String",
    "keeper": "StringNewTamer_String",
    "products": "StringProduct_String",
    "tutorial": "StringTutorial_String",
}

places = {}  # id -> where its text was written
translated = {}  # language -> id -> its text, from translations/
lacking = {}  # language -> id -> the English that nobody has translated


# What no line of Korean parts: a number and what it counts, and a sentence's short last word and the one before.
COUNTED = re.compile(r"(?<![가-힣])(한|두|세|네|다섯|여섯|일곱|여덟|아홉|열|몇) (?=[가-힣])")
LAST_WORD = re.compile(r"((?:[^ ]+ ){2}[^ ]+) ([^ ]{1,3}[.!?])(?=\\n|$)")


def hold_together(korean):
    """Puts no-break spaces there."""
    return LAST_WORD.sub("\\1\u00a0\\2", COUNTED.sub("\\1\u00a0", korean))


def has_words(text):
    """Besides its places, such as {1:n0}, and its markup."""
    return any(map(str.isalpha, re.sub(r"{.*?}|<.*?>", "", text)))


def text(subject, id, english, place="a derived row", **translations):
    """Enters a text, and gives its id for the cell that names it."""
    if id in places:
        sys.exit(f"{place}: {id} has a text already, from {places[id]}")
    places[id] = place
    cells = {language: translations.get(language) or translated.get(language, {}).get(id) for language in LANGUAGES}
    cells["English"] = english
    cells["Korean"] = hold_together(cells["Korean"] or "")
    for language in translated:
        if not cells[language] and has_words(english):
            lacking.setdefault(language, {})[id] = english
    add(TABLES.get(subject, TABLES["common"]), StrID=id,
        **{language: cell or english for language, cell in cells.items()})
    return id


def text_or_id(subject, id, cell):
    """For cells that may name a text of strings/ in place of words of their own."""
    return cell if cell.startswith("Str_") else text(subject, id, cell)


def read_file(file):
    """A line is an id and its English text, unless a header that begins with StrID names more languages."""
    languages = ["English"]
    for place, (id, *cells) in lines_of(file):
        if id.lower() in ("strid", "id"):
            languages = cells
            if "English" not in languages or not set(languages) <= set(LANGUAGES):
                sys.exit(f"{place}: a header names English and any of {', '.join(LANGUAGES)}")
        elif len(cells) > len(languages):
            sys.exit(f"{place}: more cells than languages")
        else:
            row = dict(zip(languages, cells))
            text(file.stem, id, row.get("English", ""), place, **row)


def read_translations():
    """Before all other subjects, whose texts they translate."""
    for file in sorted((HERE / "translations").glob("*.tsv")):
        if file.stem not in LANGUAGES:
            sys.exit(f"{file.name} is named after no language")
        words = translated[file.stem] = {}
        for place, cells in lines_of(file):
            if len(cells) != 2 or cells[0] in words:
                sys.exit(f"{place}: a line is an id, a tab and its text, and each id has one")
            words[cells[0]] = cells[1]


def derive():
    for file in sorted((HERE / "strings").glob("*.tsv")):
        read_file(file)
    for table in TABLES.values():
        tables.setdefault(table, ["\t".join(["StrID", *LANGUAGES])])
    for language, texts in translated.items():
        if unknown := texts.keys() - places.keys():
            sys.exit(f"translations/{language}.tsv: there is no text {', '.join(sorted(unknown))}")
