"""client/reserve holds the component classes, helpers and records that the game doesn't use, and no others.

A class is used where the content names it, or code that is used itself. Its own template is no use of it. A header that
registers nothing is used where code that is used includes it.
"""
import re
import unittest
from collections import defaultdict
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
RESERVE = "client/reserve/"
WORD = re.compile(r"[A-Za-z_]\w+")
REGISTERED = re.compile(r"^(?:COMPONENT|DORMANT|REFUSED|BLANK)\((\w+)")
NOT_SAID = re.compile(r"//.*|^(?:class|struct) \w+;", re.M)
INCLUDED = re.compile(r'#include "(client/.*)\.\w+"')
NEXT = re.compile(r"\n(?=[A-Za-z_])(?!(?:public|protected|private):)")  # the formatter indents all that goes on
KEPT_WHOLE = ("client/DOduradira/SharedWithServer/", "client/platform/publisher/")  # what others speak
REGISTERS = re.compile(r"^[A-Z]{4,}\(", re.M)
BELONGS_TO = re.compile(r"(?:template.*\s+)?(?:class|struct) (\w+)|[^({]*?(\w+)::~?\w+\(")


def read_code():
    """Stem of a pair of files -> its declarations, and each component class -> its file."""
    declarations, files = defaultdict(list), {}
    for file in sorted(ROOT.glob("client/**/*.*")):
        if file.suffix in (".h", ".cpp", ".def"):
            name = str(file.relative_to(ROOT))
            for declaration in NEXT.split(NOT_SAID.sub("", file.read_text())):
                declarations[name.rsplit(".", 1)[0]].append(declaration)
                if registered := REGISTERED.match(declaration):
                    files[registered[1]] = name
    return declarations, files


def find_used(declarations, files):
    """The component classes that the game uses."""
    says = defaultdict(set)  # a class, or the stem of files whose helpers live as long as any class there
    helpers = defaultdict(set)
    for stem, parts in declarations.items():
        for part in parts:
            owner = REGISTERED.match(part) or BELONGS_TO.match(part)
            name = next(filter(None, owner.groups()), None) if owner else None
            said = [word for word in WORD.findall(INCLUDED.sub("", part)) if word in files]
            says[name if name in files else stem].update(said, INCLUDED.findall(part))
    for name, file in files.items():
        helpers[name].add(file.rsplit(".", 1)[0])

    todo = {stem for stem in declarations if not stem.startswith(RESERVE)}.difference(*helpers.values())
    for root in ("content", "build/made"):
        for file in (ROOT / root).rglob("*.t[xs][tv]"):
            words = files.keys() & WORD.findall(file.read_text())
            if file.stem in files and "templates" in file.parts:
                says[file.stem] |= words
            else:
                todo |= words
    used = set()
    while todo:
        one = todo.pop()
        used.add(one)
        todo |= (says[one] | helpers[one]) - used
    return used & files.keys()


def find_unneeded():
    """The pairs of files outside the reserve that no living code includes."""
    includes, todo = defaultdict(set), set()
    for root in ("client", "localserver", "tests/gallery"):
        for file in (ROOT / root).rglob("*.*"):
            if file.suffix not in (".h", ".cpp", ".def", ".inc"):
                continue
            stem = str(file.relative_to(ROOT)).rsplit(".", 1)[0]
            text = file.read_text()
            includes[stem].update(INCLUDED.findall(text))
            stands_alone = file.suffix == ".cpp" and (REGISTERS.search(text) or not file.with_suffix(".h").exists())
            if not stem.startswith(RESERVE) and (root != "client" or stands_alone):
                todo.add(stem)
    unneeded = {stem for stem in includes if not stem.startswith((RESERVE, *KEPT_WHOLE))}
    while todo:
        stem = todo.pop()
        unneeded.discard(stem)
        todo |= includes.pop(stem, set())
    return sorted(unneeded)


class Reserve(unittest.TestCase):
    def test_holds_what_the_game_does_not_use(self):
        declarations, files = read_code()
        used = find_used(declarations, files)
        self.assertEqual({}, {name: file for name, file in files.items()
                              if name not in used and not file.startswith(RESERVE)}, "these must move in")
        self.assertEqual({}, {name: file for name, file in files.items()
                              if name in used and file.startswith(RESERVE)}, "these must move out")

    def test_holds_what_no_living_code_includes(self):
        self.assertEqual([], find_unneeded(), "these must move in")

    def test_is_needed_by_no_other_folder(self):
        self.assertEqual([], [str(file) for file in ROOT.glob("client/**/*.*") if file.suffix in (".h", ".cpp")
                              and RESERVE not in str(file) and f'#include "{RESERVE}' in file.read_text()])


if __name__ == "__main__":
    unittest.main()
