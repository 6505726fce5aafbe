"""Everybody who is drawn: the sheets of design/cast/, and the figures that they need. The figure kit reads this too."""
from types import SimpleNamespace

from sheet import by_id, design

ELEMENTS = by_id("cast/elements")
DRAGONS = design("cast/dragons")
COMMONS = design("cast/commons")
FOES = by_id("cast/foes")
EGGS = design("cast/eggs")
OUTFITS = design("cast/outfits")

STARS = range(1, 8)
SHAPES = {1: "young", 4: "adult", 6: "radiant"}  # from this many stars on
SCALES = {"boss": 1.2}  # on the field, where common dragons need 1: whoever joins them sets them to it
CALLER = "Tempo"  # once it is grown, this dragon calls clones of itself
CLONES = SimpleNamespace(line="echo", count=2, share=0.1)  # of its damage, which each of them takes over
FINERY = ["common", "rare", "epic", "legendary", "chronicle"]


def key_of(name):
    return name.lower().replace(" ", "_")


def shape_at(stars):
    return SHAPES[max(first for first in SHAPES if first <= stars)]


def dragon_figure(dragon, stars):
    return f"dragon-{dragon.element.lower()}-{dragon.name.lower().replace(' ', '-')}-{shape_at(stars)}"


def common_figure(common):
    return f"dragon-{common.look}-{common.stage}"


def egg_figure(element, egg):
    """The plainest egg of an element also stands in for a picture of a dragon that is missing."""
    return f"dragon-{element.lower()}-egg" + ("" if egg is EGGS[0] else f"-{egg.look}")


def main_outfit(outfit):
    return next(each for each in OUTFITS if each.name == outfit.of) if outfit.of else outfit


def outfit_figure(outfit):
    return f"keeper-{main_outfit(outfit).look}" + (f"-{outfit.look}" if outfit.of else "")


def figures():
    """The name of each, and the words that the kit takes. A radiant dragon wears the finery of the next grade."""
    for dragon in DRAGONS:
        for stars, shape in SHAPES.items():
            finery = FINERY[min(FINERY.index(dragon.grade.lower()) + (shape == "radiant"), len(FINERY) - 1)]
            stage = "young" if shape == "young" else "adult"
            yield dragon_figure(dragon, stars), [dragon.look, finery, stage, dragon.seed, dragon.family]
    for common in COMMONS:
        yield common_figure(common), [common.look, common.grade, common.stage, common.seed, common.family]
    for element in ELEMENTS:
        for seed, egg in enumerate(EGGS):
            yield egg_figure(element, egg), [element.lower(), egg.look, "egg", seed]
    for foe in FOES.values():
        yield foe.id, [foe.kind, foe.look, foe.seed]
    for outfit in OUTFITS:
        yield outfit_figure(outfit), ["keeper", outfit.look, 1, main_outfit(outfit).look]
