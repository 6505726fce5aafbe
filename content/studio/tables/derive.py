#!/usr/bin/python3
"""derive.py FOLDER: writes the game's tables into FOLDER. See README.md beside this file.
derive.py --lacking German: prints the texts that are still English there, as lines for translations/German.tsv."""
import sys
from pathlib import Path

import battles
import chance
import dragons
import duties
import events
import guide
import items
import keeper
import rivals
import sheet
import shop
import texts

# Items are made before they are given away: the first five subjects make them.
SUBJECTS = [items, dragons, duties, chance, keeper, battles, shop, events, rivals, guide, texts]
BUILT_IN = ["System_String"]  # what start-up shows before anything is downloaded


def derive_all():
    texts.read_translations()
    for subject in SUBJECTS:
        subject.derive()


def print_lacking(language):
    derive_all()
    if language not in texts.translated:
        sys.exit(f"There is no translations/{language}.tsv: a new language begins with an empty one")
    for id, english in texts.lacking.get(language, {}).items():
        print(id, english, sep="\t")


def main(folder):
    derive_all()
    for table in sheet.tables:
        sheet.write(table, folder / "bundle/tables")
    for table in BUILT_IN:
        sheet.write(table, folder / "builtin/tables")


if __name__ == "__main__":
    if len(sys.argv) == 3 and sys.argv[1] == "--lacking":
        print_lacking(sys.argv[2])
    elif len(sys.argv) == 2:
        main(Path(sys.argv[1]))
    else:
        sys.exit(__doc__)
