"""Effects of fx/effects.txt that a pool lends."""
import re
from pathlib import Path

from sheets import HITS, UNDER_FIGURES
from template import fail, lines, template

EFFECTS = Path(__file__).resolve().parents[2] / "builtin/fx/effects.txt"
ON_THE_GROUND = ["warning", "quake"]


def read_lengths():
    """Seconds until the last particle of each has gone."""
    lengths, name = {}, ""
    for line in EFFECTS.read_text(encoding="utf-8").split("\n"):
        if line.startswith("effect "):
            name = line.split()[1]
            lengths[name] = 0
        elif line and line[0] != "#":
            def value(word, last):
                found = re.search(rf" {word} ([\d.]+)(?: ([\d.]+))?", line)
                return float(found[last] or found[1]) if found else 0

            lengths[name] = max(lengths[name], value("delay", 1) + value("over", 1) + value("life", 2))
    return lengths


LENGTHS = read_lengths()


def effect_lines(name, look, order=HITS, **more):
    """A star at its end tints it."""
    plain = name.rstrip("*")
    if plain not in LENGTHS:
        fail(f"there is no effect {plain}")
    tint = {"color": look.colour} if name != plain else {}
    return lines(effect=plain, order=UNDER_FIGURES if plain in ON_THE_GROUND else order, **tint, **more)


def effect(name, look):
    """Plays once."""
    plain = name.rstrip("*")
    seconds = LENGTHS.get(plain, 0) + 0.05
    return template(f"fx-{plain}" + (f"-{look.id}" if name != plain else ""), "JPoolObject, Effect",
                    lines(hasLifeTime=True, lifeTime=seconds) + effect_lines(name, look))
