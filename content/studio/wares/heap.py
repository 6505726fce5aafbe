"""heap.py FOLDER: the shop's pictures, `ware/gem_1` to `ware/gem_5` and the like: ever larger heaps of an icon."""
import re
import sys
from pathlib import Path

ICONS = Path(__file__).resolve().parents[2] / "builtin/pictures/icon"
HEAPED = ["gem", "gold", "ticket_slot"]
WIDTH, HEIGHT, ICON = 192, 128, 128
# How large each piece is, and the middles of the pieces from the back to the front.
HEAPS = [
    (0.80, [(96, 66)]),
    (0.66, [(66, 72), (126, 72)]),
    (0.58, [(96, 44), (64, 84), (128, 84)]),
    (0.52, [(72, 40), (120, 40), (44, 84), (148, 84), (96, 90)]),
    (0.46, [(96, 28), (68, 56), (124, 56), (32, 90), (160, 90), (74, 98), (118, 98)]),
]


def heap(icon, scale, middles):
    drawing = re.search(r"<svg[^>]*>(.*)</svg>", (ICONS / f"{icon}.svg").read_text(), re.S)[1]
    half = ICON * scale / 2
    pieces = [f'<g transform="matrix({scale} 0 0 {scale} {x - half:g} {y - half:g})">{drawing}</g>' for x, y in middles]
    size = f'width="{WIDTH}" height="{HEIGHT}" viewBox="0 0 {WIDTH} {HEIGHT}"'
    return "\n".join([f'<svg xmlns="http://www.w3.org/2000/svg" {size}>', *pieces, "</svg>\n"])


if __name__ == "__main__":
    folder = Path(sys.argv[1]) / "pictures/ware"
    folder.mkdir(parents=True)
    for icon in HEAPED:
        for number, (scale, middles) in enumerate(HEAPS, 1):
            (folder / f"{icon}_{number}.svg").write_text(heap(icon, scale, middles))
