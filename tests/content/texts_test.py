"""The game's texts, in the three languages that the settings offer: a thing has one name in each."""
import re
import sys
import unittest
from collections import defaultdict
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
sys.path.insert(0, str(ROOT / "content/studio/tables"))
from sheet import lines_of  # noqa: E402
from texts import hold_together  # noqa: E402

# One word in English, and two in other languages: a fact and a request, a label and a cheer, a metal and a league.
TWO_MEANINGS = """attack block bronze collected dash effects empty gold leave min open pearl post raid read remove requests
    share silver spin stake strongest thorny top treasure view""".split() + ["level up"]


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

    def test_let_no_line_part_what_korean_reads_as_one(self):
        for words, whole in (("매일 다섯 장까지 채워져요.", "매일 다섯_장까지 채워져요."),
                             ("편안한 둥지", "편안한 둥지"),
                             ("용 둘을 합치면 돼요.", "용 둘을 합치면_돼요."),
                             (r"열까지 세면 다 돼요!\n그리고 쉬세요.", r"열까지 세면 다_돼요!\n그리고 쉬세요."),
                             ("소원 빌기!", "소원 빌기!")):
            self.assertEqual(whole.replace("_", "\u00a0"), hold_together(words))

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
