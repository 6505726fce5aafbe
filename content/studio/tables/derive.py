#!/usr/bin/python3
"""derive.py FOLDER: writes the game's tables into FOLDER. See README.md beside this file."""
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


def main(folder):
    for subject in SUBJECTS:
        subject.derive()
    for table in sheet.tables:
        sheet.write(table, folder / "bundle/tables")
    for table in BUILT_IN:
        sheet.write(table, folder / "builtin/tables")


if __name__ == "__main__":
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    main(Path(sys.argv[1]))
