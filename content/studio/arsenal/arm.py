#!/usr/bin/python3
"""arm.py FOLDER: writes the templates of all who fight, and of all that they throw. See README.md beside this file."""
import sys
from pathlib import Path

import actors
import conditions
import shots
import template

if __name__ == "__main__":
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    shots.check()
    conditions.make()
    actors.make()
    template.write_all(Path(sys.argv[1]) / "templates/arsenal")
