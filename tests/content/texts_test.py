"""The game's texts, in the three languages that the settings offer: a thing has one name in each."""
import re
import sys
import unittest
from collections import defaultdict
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
sys.path.insert(0, str(ROOT / "content/studio/tables"))
from sheet import lines_of  # noqa: E402

# One word in English, and two in other languages: a fact and a request, a person and a thing, a metal and a league.
TWO_MEANINGS = """attack block bronze dash effects empty gold leave min open pearl post raid read remove requests share
    silver spin stake strongest thorny top treasure view""".split() + ["level up"]


def read_texts():
    """Language -> id -> text."""
    found = defaultdict(dict)
    for file in (ROOT / "build/made/bundle/tables").glob("*_String.tsv"):
        header, *rows = (line.split("\t") for line in file.read_text().splitlines())
        for row in rows:
            for language in ("English", "German", "Korean"):
                found[language][row[0]] = row[header.index(language)]
    return found


TEXTS = read_texts()


class Texts(unittest.TestCase):
    def test_keep_the_names_that_things_have(self):
        (_, header), *terms = lines_of(ROOT / "content/studio/tables/terms.tsv")
        for _, term in terms:
            for language, name, former in zip(header, term, term[3:]):
                with self.subTest(language=language, name=name):
                    self.assertEqual({}, {id: text for id, text in TEXTS[language].items()
                                          if former and re.search(former, text)})

    def test_say_in_one_way_what_is_one_thing_in_english(self):
        def plain(text):
            return text.strip(".!").lower()

        for language in ("German", "Korean"):
            said = defaultdict(dict)
            for id, text in TEXTS["English"].items():
                if len(text.split()) <= 3 and "{" not in text:
                    said[plain(text)][plain(TEXTS[language][id])] = id
            for english, ways in said.items():
                with self.subTest(language=language, english=english):
                    self.assertTrue(len(ways) == 1 or english in TWO_MEANINGS, ways)


if __name__ == "__main__":
    unittest.main()
