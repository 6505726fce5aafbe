#!/usr/bin/python3
"""tell.py FOLDER: writes a template for each chapter of each dragon's story, and the pictures that lie in them."""
import math
import re
import sys
from collections import namedtuple
from pathlib import Path

import folk
import nature
import places
import things
from pen import Part, svg

sys.path.append(str(Path(__file__).resolve().parents[1] / "tables"))
from cast import DRAGONS, EGGS, dragon_figure, egg_figure, figures, key_of
from sheet import design

BUILT_IN = Path(__file__).resolve().parents[2] / "builtin"
SIZE = 0.95  # of all that acts or lies in a scene
ICON = 56  # units, for a picture that other screens have, too

# Places that other screens have, too, from the back to the front.
BORROWED = {
    "valley": ["bg/valley_far"], "road": ["bg/valley_far", "bg/valley_near"], "forest": ["bg/forest_far"],
    "wood": ["bg/forest_far", "bg/forest_near"], "snow": ["bg/ice_far"], "volcano": ["bg/volcano_far"],
    "cave": ["bg/grotto"], "dawn": ["story/dawn_sky", "story/dawn_hills"],
    "night": ["story/night_sky", "story/night_hills"], "clouds": ["bg/title_day_sky"], "stars": ["bg/road_star"],
    "nest": ["story/hearth"], "cold_nest": ["story/hearth_cold"], "bedroom": ["bg/attic"], "hall": ["bg/hall"],
    "lanterns": ["bg/festival"], "camp": ["bg/clan_camp"],
}
# The colour with which the place is multiplied.
LIGHTS = {"": "", "night": "#8478c8", "dusk": "#ffbcd0", "grey": "#b4bccc", "dark": "#6a5c9c", "dawn": "#ffd8d0"}
WET = {"sea", "deep"}  # nobody throws a shadow there

DRAWN = folk.PEOPLE | folk.BEASTS | folk.CREATURES | things.THINGS | nature.THINGS
FIGURES = {name for name, _ in figures()}
POSES = re.findall(r"^clip (\w+)", (BUILT_IN / "clips/figure.txt").read_text(), re.M)
ITEM = re.compile(r"(<?)([\w/-]+)(?: (\d+))?([+-]\d+)?(?:\*([\d.]+))?(?:\^(-?\d+))?(?: (\w+))?$")
Item = namedtuple("Item", "name x y size flip turn pose")


def fail(message):
    sys.exit(f"scenes.tsv: {message}")


def items_of(direction):
    """The place, its light, and what is in it from the back to the front."""
    place, _, names = direction.partition(":")
    place, _, light = place.partition("/")
    if place not in BORROWED and place not in places.DRAWN or light not in LIGHTS:
        fail(f"there is no place {place}/{light}")
    items = []
    for words in filter(None, map(str.strip, names.split(","))):
        found = ITEM.match(words) or fail(f"what is {words}?")
        flip, name, x, lift, size, turn, pose = found.groups("")
        if pose and pose not in POSES:
            fail(f"no clip is called {pose}")
        items.append(Item(name, int(x or places.WIDTH / 2), places.GROUND - int(lift or 0), SIZE * float(size or 1),
                          -1 if flip else 1, int(turn or 0), pose or "idle"))
    return place, LIGHTS[light], items


class Book:
    """What the stories need: its pictures, each drawn once."""

    def __init__(self):
        self.drawn, self.dragons = {}, {key_of(dragon.name): dragon for dragon in DRAGONS}

    def box(self, name):
        """Of a picture, around the point on which it stands."""
        if "/" in name:
            if not (BUILT_IN / f"pictures/{name}.svg").exists():
                fail(f"there is no picture {name}")
            return [-ICON / 2, -ICON, ICON / 2, 0]
        if name not in DRAWN:
            fail(f"nobody draws {name}")
        if name not in self.drawn:
            part = self.drawn[name] = Part(name, "", (0, 0))
            DRAWN[name](part)
        return self.drawn[name].box

    def figure(self, name, hero, stars):
        if name == "hero":
            return dragon_figure(hero, stars)
        if name == "egg":
            return egg_figure(hero.element, EGGS[0])
        if name in self.dragons:
            return dragon_figure(self.dragons[name], 1)
        return name if name in FIGURES else None

    def lines_of(self, item, hero, stars, is_wet):
        """An item as lines of a template."""
        figure = self.figure(item.name, hero, stars)
        if figure:
            yield "  figure : Figure"
            yield f"    figure = {figure}"
            yield f"    start = {item.pose}"
            yield f"    at = {item.x} {item.y} 0 0"
            yield f"    scale = {item.size * item.flip:g} {item.size:g} 1"
            if is_wet or item.y < places.GROUND:
                yield "    hasShadow = false"
        else:
            left, top, right, bottom = (edge * item.size for edge in self.box(item.name))
            x, y, turn = (left + right) / 2 * item.flip, (top + bottom) / 2, math.radians(item.turn)
            x, y = x * math.cos(turn) - y * math.sin(turn), x * math.sin(turn) + y * math.cos(turn)
            yield "  thing : Image"
            yield f"    picture = {item.name if '/' in item.name else f'tale/{item.name}'}"
            yield f"    middle = {item.x + x:.1f} {item.y + y:.1f} {right - left:.1f} {bottom - top:.1f}"
            if item.flip < 0:
                yield "    scale = -1 1 1"
        if item.turn:
            yield f"    rotation = 0 0 {-item.turn}"

    def scene(self, hero, stars, direction):
        place, light, items = items_of(direction)
        for picture in BORROWED.get(place, [f"tale/{place}"]):
            yield "  place : Image"
            yield f"    picture = {picture}"
            yield "    covers = true"
            yield f"    at = 0 0 {places.WIDTH} {places.HEIGHT}"
            if light:
                yield f"    color = {light}"
        for item in items:
            yield from self.lines_of(item, hero, stars, place in WET)
            if light and item.name == "surf":
                yield f"    color = {light}"


def main(folder):
    pictures, templates = folder / "pictures/tale", folder / "templates/tales"
    pictures.mkdir(parents=True)
    templates.mkdir(parents=True)
    book, scenes = Book(), {row.name: row for row in design("scenes")}
    for number, hero in enumerate(DRAGONS):
        if hero.name not in scenes:
            fail(f"{hero.name} has no pictures")
        _, *chapters = vars(scenes[hero.name]).values()
        for chapter, direction in enumerate(chapters):
            name = f"Story_uncommon_{number:03}_{chapter}"
            lines = [name, f"  size = {places.WIDTH} {places.HEIGHT}",
                     *book.scene(hero, max(chapter, 1), direction)]
            (templates / f"{name}.txt").write_text("\n".join(lines) + "\n")
    for name, part in book.drawn.items():
        left, top, right, bottom = part.box
        (pictures / f"{name}.svg").write_text(svg(part.marks, left, top, right - left, bottom - top))
    for name, draw in places.DRAWN.items():
        (pictures / f"{name}.svg").write_text(places.picture(draw))


if __name__ == "__main__":
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    main(Path(sys.argv[1]))
