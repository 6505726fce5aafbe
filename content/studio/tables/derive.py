#!/usr/bin/python3
"""derive.py FOLDER: writes the game's tables into FOLDER. See README.md beside this file.
derive.py --lacking German: prints the texts that lack this language, as lines for its file in translations/."""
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

# Items are made before they are given away: the first four subjects make them.
SUBJECTS = [items, dragons, duties, chance, keeper, battles, shop, events, rivals, guide, texts]
BUILT_IN = ["System_String"]  # what start-up shows before anything is downloaded


def derive_all():
    texts.read_translations()
    for subject in SUBJECTS:
        subject.derive()


def main(folder):
    derive_all()
    for table in sheet.tables:
        sheet.write(table, folder / "bundle/tables")
    for table in BUILT_IN:
        sheet.write(table, folder / "builtin/tables")


if __name__ == "__main__":
    if len(sys.argv) == 3 and sys.argv[1] == "--lacking":
        derive_all()
        sys.exit(print(*("\t".join(line) for line in texts.lacking.get(sys.argv[2], {}).items()), sep="\n"))
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    main(Path(sys.argv[1]))
