"""heap.py FOLDER: pictures of goods. `ware/gem_1` to `ware/gem_5` and the like are ever larger heaps of an icon, and
`ware/frame_rare` and the like a frame with somebody in it, since an empty one looks like an empty box."""
import re
import sys
from pathlib import Path

PICTURES = Path(__file__).resolve().parents[2] / "builtin/pictures"
HEAPED = ["gem", "gold", "ticket_slot"]
FRAMES = ["frame_none", "frame_rare", "frame_epic", "frame_legendary", "frame_chronicle"]
WIDTH, HEIGHT, ICON = 192, 128, 128
# How large each piece is, and the middles of the pieces from the back to the front.
HEAPS = [
    (0.80, [(96, 66)]),
    (0.66, [(66, 72), (126, 72)]),
    (0.58, [(96, 44), (64, 84), (128, 84)]),
    (0.52, [(72, 40), (120, 40), (44, 84), (148, 84), (96, 90)]),
    (0.46, [(96, 28), (68, 56), (124, 56), (32, 90), (160, 90), (74, 98), (118, 98)]),
]


def piece(picture, scale, x, y):
    """With its left upper corner there."""
    drawing = re.search(r"<svg[^>]*>(.*)</svg>", (PICTURES / f"{picture}.svg").read_text(), re.S)[1]
    return f'<g transform="matrix({scale} 0 0 {scale} {x:g} {y:g})">{drawing}</g>'


def picture_of(width, height, pieces):
    size = f'width="{width}" height="{height}" viewBox="0 0 {width} {height}"'
    return "\n".join([f'<svg xmlns="http://www.w3.org/2000/svg" {size}>', *pieces, "</svg>\n"])


def heap(icon, scale, middles):
    half = ICON * scale / 2
    return picture_of(WIDTH, HEIGHT, [piece(f"icon/{icon}", scale, x - half, y - half) for x, y in middles])


def framed(frame):
    return picture_of(128, 136, [piece(f"ui/{frame}", 2, 0, 0), piece("icon/dragon", 0.7, 19, 20)])


if __name__ == "__main__":
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    folder = Path(sys.argv[1]) / "pictures/ware"
    folder.mkdir(parents=True)
    for icon in HEAPED:
        for number, (scale, middles) in enumerate(HEAPS, 1):
            (folder / f"{icon}_{number}.svg").write_text(heap(icon, scale, middles))
    for frame in FRAMES:
        (folder / f"{frame}.svg").write_text(framed(frame))
