"""The game's renderer passes over what it doesn't know, so a fault in a picture would show only on some screen."""
import unittest
from pathlib import Path
from xml.etree import ElementTree

ROOT = Path(__file__).resolve().parents[2]
PICTURES = ROOT / "content/builtin/pictures"
DRAWN = set("svg g defs path rect circle ellipse line polygon polyline linearGradient radialGradient stop".split())
IGNORED = {"style", "class", "mask", "clip-path", "filter"}


def rows(file):
    return [line.split() for line in file.read_text().splitlines() if line.strip() and line[0] != "#"]


class Pictures(unittest.TestCase):
    def test_use_only_what_the_renderer_draws(self):
        for file in [*PICTURES.rglob("*.svg"), *(ROOT / "build/made/builtin/pictures").rglob("*.svg")]:
            for element in ElementTree.parse(file).iter():
                tag = element.tag.rpartition("}")[2]
                self.assertIn(tag, DRAWN, file)
                self.assertFalse(IGNORED & set(element.attrib), file)
                self.assertFalse(tag == "g" and "opacity" in element.attrib, file)

    def test_every_surface_has_its_size_and_a_middle_in_the_table(self):
        table = {name: list(map(float, numbers)) for name, *numbers in rows(PICTURES / "ui.txt")}
        self.assertEqual(set(table), {file.stem for file in (PICTURES / "ui").iterdir()})
        for name, (width, height, left, top, right, bottom, *_) in table.items():
            picture = ElementTree.parse(PICTURES / "ui" / f"{name}.svg").getroot()
            self.assertEqual((float(picture.get("width")), float(picture.get("height"))), (width, height), name)
            self.assertTrue(left + right < width and top + bottom < height, name)

    def test_every_particle_has_its_picture(self):
        named = {first for first, *_ in rows(PICTURES.parent / "fx/effects.txt")} - {"effect"}
        pictures = {name if "/" in name else f"fx/{name}" for name in named}
        self.assertEqual({name for name in pictures if not (PICTURES / f"{name}.svg").exists()}, set())


if __name__ == "__main__":
    unittest.main()
