#!/usr/bin/python3
"""Draws dragons, foes and bosses. See README.md beside this file.

  draw.py fire epic adult 7 --flat out.svg     one picture        (--face: the face only, for icons)
  draw.py golem storm 1 --rig FOLDER           a picture for each part, and figure.txt
  draw.py --set FOLDER                         all three for the game's whole cast, as the game reads them
"""
import argparse
import math
import sys
from pathlib import Path

from dragon import Dragon
from foes import KINDS, Foe
from pen import svg

sys.path.append(str(Path(__file__).resolve().parents[1] / "tables"))
import cast


def bounds(parts):
    margin = 3
    boxes = [p.box for p in parts if p.marks and not p.hidden]
    return (min(b[0] for b in boxes) - margin, min(b[1] for b in boxes) - margin,
            max(b[2] for b in boxes) + margin, max(b[3] for b in boxes) + margin)


def flat(figure, pixels=256):
    """The figure in a square that it fills."""
    left, top, right, bottom = bounds(figure.parts)
    side = max(right - left, bottom - top)
    marks = [mark for part in figure.parts if not part.hidden for mark in part.marks]
    return svg(marks, (left + right - side) / 2, bottom - side, side, side, pixels)


def face_only(figure):
    (x, y), side = figure.head, 100 * figure.head_size
    marks = [mark for part in figure.parts if not part.hidden and part.name not in ("prop", "halo", "tail")
             for mark in part.marks]
    return svg(marks, x - side / 2, y - 12 * figure.head_size - side / 2, side, side, 256)


def write_rig(figure, folder):
    """A picture for each part, and figure.txt with pivots, parents and order."""
    folder.mkdir(parents=True, exist_ok=True)
    lines = [f"weight {figure.weight}", f"size {figure.scale:g}",
             "# part parent  pivot x y  picture's left top width height  [hidden]"]
    for part in (p for p in figure.parts if p.marks):
        left, top = (math.floor(v) for v in part.box[:2])
        width, height = math.ceil(part.box[2]) - left, math.ceil(part.box[3]) - top
        (folder / f"{part.name}.svg").write_text(svg(part.marks, left, top, width, height))
        lines.append(f"part {part.name} {part.parent}  {part.pivot[0]:.1f} {part.pivot[1]:.1f}  "
                     f"{left} {top} {width} {height}" + (" hidden" if part.hidden else ""))
    (folder / "figure.txt").write_text("\n".join(lines) + "\n")


def make(words):
    """A figure from its words: element grade stage seed [family], or for a foe: kind element seed [outfit]."""
    if words[0] in KINDS:
        return Foe(*words[:2], int(words[2]), *words[3:])
    return Dragon(*words[:3], int(words[3]), *words[4:])


def write_set(folder):
    flats, faces, models = folder / "pictures/figure", folder / "pictures/face", folder / "templates/models"
    for each in (flats, faces, models):
        each.mkdir(parents=True, exist_ok=True)
    for name, words in cast.figures():
        figure = make(words)
        (flats / f"{name}.svg").write_text(flat(figure))
        (faces / f"{name}.svg").write_text(face_only(figure))
        write_rig(figure, folder / "figures" / name)
        (models / f"UI_{name}_Prefab.txt").write_text(f"UI_{name}_Prefab : FigureModel\n  figure = {name}\n")


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("words", nargs="*", help="element grade stage seed [family], or kind element seed")
    parser.add_argument("--flat", type=Path, help="one picture")
    parser.add_argument("--face", type=Path, help="the face only, for icons")
    parser.add_argument("--rig", type=Path, help="folder for a picture of each part, and figure.txt")
    parser.add_argument("--set", type=Path, help="folder for all figures of the game")
    args = parser.parse_args()
    if args.set:
        return write_set(args.set)
    if not args.words:
        parser.error("name a figure, or --set")
    figure = make(args.words)
    if args.flat:
        args.flat.write_text(flat(figure))
    if args.face:
        args.face.write_text(face_only(figure))
    if args.rig:
        write_rig(figure, args.rig)


if __name__ == "__main__":
    main()
