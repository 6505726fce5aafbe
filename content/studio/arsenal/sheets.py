"""The sheets that all subjects share, and the field that they were measured for."""
import math
import sys
from pathlib import Path

sys.path.insert(0, str(Path(__file__).resolve().parents[1] / "tables"))
from duties import SYNERGIES  # noqa: E402, F401
from sheet import by_id  # noqa: E402

WEAPONS, FLIGHTS = by_id("arsenal/weapons"), by_id("arsenal/flights")
LOOKS, GRADES = by_id("arsenal/looks"), by_id("arsenal/grades")
CONDITIONS, BUFFS = by_id("arsenal/conditions"), by_id("arsenal/buffs")

METRE = 20  # units of a picture
# The sheets count heights for a camera that looks down by 30 degrees. That of the battle is steeper, and shortens them.
TILT = math.radians(49.14)
HEIGHT = math.cos(math.radians(30)) / math.cos(TILT)

# From back to front
UNDER_FIGURES, FIGURES, GLOWS, SHOTS, HITS = 5, 10, 14, 15, 20


def of_look(cell, look):
    """With LOOK, CURSE and KIN put in their places."""
    for word, value in (("soundId=LOOK", f"soundId={look.soundId}"), ("LOOK", look.id), ("CURSE", look.curse),
                        ("KIN", look.kin)):
        cell = str(cell).replace(word, str(value))
    return cell
