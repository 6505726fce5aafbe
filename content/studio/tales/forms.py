"""What all that is drawn here has in common: the figures' pen, colours, and plain forms."""
import sys
from pathlib import Path

sys.path.append(str(Path(__file__).resolve().parents[1] / "figures"))
from features import CREAM, GOLD, RED, star_point
from pen import INK, LINE, place

WOOD, STEEL, STONE, BARK, LEAF, MOSS, SEA = "#a9714b", "#b9c4d6", "#a79db4", "#9a6a48", "#79c55b", "#4f9a4e", "#5fb4e6"
SNOW, FLAME, STRAW, PINK, BERRY, NIGHT = "#f4faff", "#ff9a3c", "#f0c860", "#ffb3c7", "#8a5fc0", "#5f4f96"


def ball(x, y, wide, tall=None):
    tall = tall or wide
    return [(x + (px - x) * wide / tall, py) for px, py in (star_point(a, tall, x, y) for a in range(0, 360, 45))]


def box(left, top, right, bottom):
    return [(left, top, 0), (right, top, 0), (right, bottom, 0), (left, bottom, 0)]


def puffs(x, y, wide, tall, count):
    """A cloud's outline, or wool: bumps around an oval."""
    step, points = 360 / count, []
    for i in range(count):
        for turn, reach in ((0, 1), (step * 0.3, 1.2), (step * 0.7, 1.2)):
            px, py = star_point(i * step + turn, reach, 0, 0)
            points.append((x + px * wide, y + py * tall, *([0] if turn == 0 else [])))
    return points


class Shift:
    """Draws into a part at another place and size."""

    def __init__(self, part, x, y, size):
        self.part, self.at, self.size = part, (x, y, size), size

    def shape(self, points, fill, shade=4.5, light=0.0, line=LINE, open=False):
        self.part.shape(place(points, *self.at), fill, shade * self.size, light * self.size, min(line, 3), open)

    def stroke(self, points, width=LINE * 0.66, ink=INK, opacity=1.0):
        self.part.stroke(place(points, *self.at), width * self.size, ink, opacity)

    def oval(self, x, y, rx, ry, fill, turn=0, line=0.0, opacity=1.0):
        (x, y), = place([(x, y)], *self.at)
        self.part.oval(x, y, rx * self.size, ry * self.size, fill, turn, line * self.size, opacity)
