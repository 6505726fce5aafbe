"""Where the stories happen. What lies far away is pale and has fine lines, so that those who act stand out."""
from forms import CREAM, STEEL, WOOD, ball, box, puffs
from pen import Part, darker, lighter, mix, svg

WIDTH, HEIGHT, GROUND = 480, 256, 214
FINE = 2.0


class Place(Part):
    def __init__(self):
        super().__init__("", "", (0, 0))

    def fade(self, top, bottom, colours):
        """A band from side to side, from one colour to the next."""
        id = f"fade{len(self.marks)}"
        stops = "".join(f'<stop offset="{i / (len(colours) - 1):g}" stop-color="{colour}"/>'
                        for i, colour in enumerate(colours))
        self.marks.append(f'<linearGradient id="{id}" gradientUnits="userSpaceOnUse" x1="0" y1="{top}" x2="0" '
                          f'y2="{bottom}">{stops}</linearGradient>'
                          f'<path d="M0 {top}H{WIDTH}V{bottom}H0Z" fill="url(#{id})"/>')

    def flat(self, points, colour):
        self.shape(points, colour, 0, line=0)

    def fine(self, points, colour, shade=2.0):
        self.shape(points, colour, shade, line=FINE)

    def sky(self, *clouds):
        self.fade(0, 180, ("#8fd3f6", "#d6f0fb", "#fff6dc"))
        for x, y, size in clouds:
            self.flat(puffs(x, y, 30 * size, 9 * size, 7), "#ffffff")

    def hills(self, y, colours):
        for i, colour in enumerate(colours):
            low = y + i * 14
            self.flat([(-10, low + 4), (70 + i * 60, low - 20), (170 + i * 40, low + 2), (290 - i * 50, low - 16),
                       (400, low + 2), (490, low - 12), (490, 260, 0), (-10, 260, 0)], colour)

    def tufts(self, colour):
        for i in range(16):
            x, y = 14 + i * 31, 190 + i * 37 % 58
            self.stroke([(x - 4, y - 5), (x, y), (x + 1, y - 8)], 1.8, colour)


def sea(p):
    p.sky((80, 46, 1), (250, 30, 0.8), (410, 60, 1.1))
    p.fade(128, HEIGHT, ("#a8e0f0", "#5fb8e4", "#3f94d0"))
    for i in range(22):
        x, y = i * 89 % 470, 138 + i * 31 % 72
        p.stroke([(x, y), (x + 9 + y / 20, y - 2), (x + 20 + y / 10, y)], 1.8, "#dff4fb", 0.8)


def beach(p):
    p.sky((110, 40, 1), (350, 52, 0.9))
    p.fade(118, 180, ("#8fd6ea", "#5fb8e0"))
    p.flat([(-10, 176), (90, 168), (220, 177), (360, 166), (490, 174), (490, 260, 0), (-10, 260, 0)], "#ffffff")
    p.flat([(-10, 182), (90, 174), (220, 183), (360, 172), (490, 180), (490, 260, 0), (-10, 260, 0)], "#f6dfa8")
    p.flat([(-10, 232), (140, 222), (300, 236), (490, 224), (490, 260, 0), (-10, 260, 0)], "#eccd8c")
    for i in range(26):
        p.oval(i * 71 % 480, 192 + i * 29 % 60, 1.6, 1.1, "#cfa768")
    p.flat(ball(40, 236, 9, 5), "#ffb3c7")
    p.flat(ball(446, 240, 7, 5), "#fff4dc")


def deep(p):
    p.fade(0, HEIGHT, ("#7fd6e6", "#3f9fd0", "#2f62a8"))
    for x in (60, 190, 330):
        p.marks.append(f'<path d="M{x} 0L{x + 50} 0L{x - 10} 230L{x - 90} 230Z" fill="#ffffff" fill-opacity="0.1"/>')
    p.flat([(-10, 190), (80, 150), (130, 196), (490, 230), (490, 260, 0), (-10, 260, 0)], "#2f6fae")
    p.flat([(300, 220), (390, 160), (440, 172), (490, 140), (490, 260, 0), (260, 260, 0)], "#2f6fae")
    p.flat([(-10, 216), (120, 206), (260, 214), (400, 204), (490, 212), (490, 260, 0), (-10, 260, 0)], "#8fb0b8")
    p.flat([(-10, 234), (150, 226), (330, 238), (490, 228), (490, 260, 0), (-10, 260, 0)], "#7a9ca8")
    for x, y, r in ((36, 60, 4), (50, 84, 6), (420, 40, 5), (436, 70, 3), (250, 24, 4), (150, 130, 3)):
        p.oval(x, y, r, r, "#d6f4fb", opacity=0.7)


def walls(p, wall, floor, low=172):
    p.fade(0, low, (darker(wall, 0.06), wall))
    p.flat(box(0, low, WIDTH, HEIGHT), floor)
    for x in range(-60, 560, 60):
        p.stroke([(240 + (x - 240) * 0.8, low), (240 + (x - 240) * 1.3, HEIGHT)], 1.8, darker(floor, 0.2))
    p.fine(box(-6, low - 8, 486, low + 1), darker(floor, 0.12), 0)


def window(p, x, y, wide=34, tall=40):
    p.fine(box(x - wide - 5, y - tall - 5, x + wide + 5, y + tall + 5), WOOD)
    p.flat(box(x - wide, y - tall, x + wide, y + tall), "#aee0f6")
    p.flat([(x - wide, y + 18), (x - 6, y + 8), (x + wide, y + 20), (x + wide, y + tall, 0), (x - wide, y + tall, 0)],
           "#9fd08a")
    p.stroke([(x, y - tall), (x, y + tall)], 4, WOOD)
    p.stroke([(x - wide, y), (x + wide, y)], 4, WOOD)
    p.fine(box(x - wide - 12, y + tall + 4, x + wide + 12, y + tall + 12), lighter(WOOD, 0.2))


def room(p):
    walls(p, "#f6d8a8", "#c9935f")
    for x in range(20, 480, 40):
        p.stroke([(x, 0), (x, 163)], 5, "#f0cc96", 0.7)
    window(p, 360, 84)
    p.fine(box(96, 52, 146, 96), "#a9714b")
    p.flat(box(102, 58, 140, 90), CREAM)
    p.flat(ball(121, 76, 10), "#ff9f6a")
    p.flat(ball(240, 226, 150, 20), "#d9705f")
    p.flat(ball(240, 226, 132, 15), "#e88f76")


def kitchen(p):
    walls(p, "#fbe6c0", "#d99a78")
    for y in (116, 140):
        for x in range(0, 480, 24):
            p.flat(box(x + 1, y, x + 23, y + 22), "#a8d8dc" if (x // 24 + y // 24) % 2 else "#fffaee")
    p.fine(box(40, 76, 214, 84), WOOD)
    for x, colour in ((58, "#e8766b"), (90, "#63bdec"), (122, "#ffcf6a")):
        p.fine([(x - 9, 76, 0), (x - 12, 62), (x - 8, 48), (x + 8, 48), (x + 12, 62), (x + 9, 76, 0)], colour)
    for x in (154, 174, 194):
        p.fine(box(x - 7, 56, x + 7, 76), CREAM)
    window(p, 372, 66, 34, 32)
    for x, tall in ((252, 30), (276, 38), (300, 28)):
        p.stroke([(x, 20), (x, 20 + tall)], 2.4)
        p.fine(ball(x, 30 + tall, 11), "#c98055")
    p.stroke([(236, 20), (316, 20)], 4, WOOD)


def library(p):
    walls(p, "#8a5f4a", "#a9744f", 180)
    colours = ("#d9645f", "#5a8fc8", "#7cb068", "#e8b04a", "#8f78cf", "#e8d8b8", "#c9785a")
    for shelf, low in enumerate((50, 96, 142)):
        x = 12
        for i in range(60):
            wide, tall = 7 + i * 5 % 6, 24 + (i * 7 + shelf * 3) % 11
            if x + wide > 468:
                break
            if (i + shelf * 4) % 13 != 12:
                p.flat(box(x, low - tall, x + wide - 1, low), mix(colours[(i * 3 + shelf) % 7], "#6a4a58", 0.22))
            x += wide
        p.fine(box(-6, low, 486, low + 8), "#b9825a", 0)
    for x in (0, 160, 320, 480):
        p.fine(box(x - 5, -6, x + 5, 172), "#b9825a", 0)
    p.flat(ball(240, 230, 150, 18), "#6f5aa8")
    p.flat(ball(240, 230, 132, 13), "#8570be")


def village(p):
    p.sky((140, 26, 0.8), (330, 34, 1))
    p.hills(150, ("#c6e6b0", "#b0dc98"))
    for x, wall, roof in ((38, "#ffeccc", "#e89a84"), (128, "#f6dcc4", "#9fb4dc"), (352, "#fff0d8", "#b8a4dc"),
                          (446, "#ffe8c8", "#e8a894")):
        p.fine(box(x - 32, 112, x + 32, 184), wall, 4)
        p.fine([(x - 40, 116, 0), (x - 20, 78, 0), (x + 20, 78, 0), (x + 40, 116, 0)], roof, 4)
        p.fine(box(x - 20, 130, x - 4, 148), "#aee0f6", 0)
        p.fine([(x + 4, 184, 0), (x + 4, 156), (x + 12, 148), (x + 20, 156), (x + 20, 184, 0)], "#b98560", 0)
    p.flat([(-10, 184), (240, 178), (490, 184), (490, 260, 0), (-10, 260, 0)], "#e6d2b4")
    for i in range(34):
        x, y = i * 67 % 480, 194 + i * 23 % 60
        p.oval(x, y, 8, 3.4, "#d6be9c")


def river(p):
    p.sky((90, 40, 1), (380, 30, 0.9))
    p.hills(136, ("#bfe3ac", "#a5d88c", "#8fcc74"))
    p.tufts("#6fb058")
    for margin, colour in ((12, "#c9a06c"), (0, "#63b8e6")):
        p.flat([(196 - margin, 170, 0), (160 - margin, 206), (130 - margin, 260, 0), (350 + margin, 260, 0),
                (320 + margin, 206), (284 + margin, 170, 0)], colour)
    for i in range(9):
        x, y = 180 + i * 47 % 100, 178 + i * 9
        p.stroke([(x, y), (x + 9, y - 2), (x + 20, y)], 1.8, "#dff4fb")


def field(p):
    p.sky((120, 34, 0.9), (300, 48, 1), (440, 26, 0.8))
    p.hills(134, ("#c6e6b0", "#a5d88c"))
    p.flat([(-10, 172), (240, 164), (490, 172), (490, 260, 0), (-10, 260, 0)], "#b98a62")
    for x in range(-240, 740, 62):
        p.stroke([(240 + (x - 240) * 0.42, 169), (240 + (x - 240) * 0.7, 200), (x, 262)], 5, "#9f7250")


def storm(p):
    p.fade(0, HEIGHT, ("#4a4580", "#7a70a8", "#a89cc8"))
    for x, y, size, colour in ((70, 20, 2.6, "#5f5890"), (260, 6, 3, "#5f5890"), (440, 26, 2.6, "#5f5890"),
                               (150, 236, 5, "#b4a8d4"), (380, 234, 5, "#b4a8d4"), (20, 250, 4, "#cfc4e6"),
                               (260, 256, 6, "#cfc4e6"), (470, 252, 4, "#cfc4e6")):
        p.flat(puffs(x, y, 30 * size, 9 * size, 8), colour)


def smithy(p):
    walls(p, "#8a6f88", "#8a6f6a")
    for row in range(7):
        for x in range(-20 + row % 2 * 22, 480, 44):
            p.stroke([(x, row * 24), (x, row * 24 + 22)], 1.6, "#7a6080")
        p.stroke([(0, row * 24), (480, row * 24)], 1.6, "#7a6080")
    p.fine([(330, 164, 0), (340, 70), (370, 40, 0), (370, -6, 0), (430, -6, 0), (430, 40, 0), (460, 70), (470, 164, 0)],
           "#6a5a78", 6)
    p.fine([(352, 164, 0), (352, 112), (400, 86), (448, 112), (448, 164, 0)], "#4a3050", 0)
    p.flat([(366, 164, 0), (368, 134), (382, 140), (394, 108, 0), (410, 136), (424, 122, 0), (434, 164, 0)], "#ff9a3c")
    p.flat([(382, 164, 0), (388, 146), (398, 130, 0), (412, 148), (416, 164, 0)], "#ffe08a")
    for x, tall in ((60, 54), (92, 42), (124, 50)):
        p.stroke([(x, 36), (x, 36 + tall)], 5, STEEL)
    p.stroke([(44, 36), (142, 36)], 5, WOOD)


DRAWN = {"sea": sea, "beach": beach, "deep": deep, "room": room, "kitchen": kitchen, "library": library,
         "village": village, "river": river, "field": field, "storm": storm, "smithy": smithy}


def picture(draw):
    place = Place()
    draw(place)
    return svg(place.marks, 0, 0, WIDTH, HEIGHT)
