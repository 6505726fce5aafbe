"""Plants, the sea, the sky and the weather. A thing stands on (0, 0); what flies has its middle there."""
from forms import (BARK, BERRY, CREAM, FLAME, GOLD, LEAF, MOSS, PINK, RED, SEA, SNOW, STEEL, STONE, WOOD, Shift, ball,
                   box, puffs)
from features import flower, star, star_point
from pen import INK, LINE, darker, lighter, place, taper
from things import house


# ---- plants ---------------------------------------------------------------------------------------------------------

def tree(crown, dots=None, bare=False):
    def draw(p):
        if bare:
            for points in ([(0, -60), (-26, -92), (-34, -118)], [(-16, -78), (-42, -84)],
                           [(2, -70), (30, -100), (32, -126)],
                           [(18, -88), (44, -94)]):
                p.shape(taper(points, 7, 2), crown, 2)
            p.shape([(-14, 0, 0), (-9, -40), (-12, -74, 0), (2, -66), (14, -78, 0), (9, -40), (15, 0, 0)], crown, 5, 2)
            return
        p.shape([(-12, 0, 0), (-7, -30), (-9, -60, 0), (9, -60, 0), (7, -30), (13, 0, 0)], BARK, 4)
        p.shape(puffs(0, -100, 46, 44, 8), crown, 10, 5)
        for x, y in (dots and ((-26, -110), (4, -126), (26, -96), (-8, -88), (34, -120), (-34, -84))) or ():
            if dots == PINK:
                flower(p, x, y, 6, PINK)
            else:
                p.oval(x, y, 7, 7, dots, line=3)
    return draw


def bush(colour, dots=None, thorns=False):
    def draw(p):
        p.shape(puffs(0, -26, 46, 24, 9), colour, 8, 4)
        if thorns:
            for a in range(-80, 100, 32):
                x, y = star_point(a, 34, 0, -18)
                p.shape(place([(-5, 2, 0), (0, -15, 0), (5, 2, 0)], x * 1.3, y - 2, 1, a), CREAM, 0, line=2.6)
        for x, y in (dots and ((-30, -30), (-8, -16), (10, -40), (32, -24), (-14, -42))) or ():
            p.oval(x, y, 6, 6, dots, line=2.6)
    return draw


def hedge(colour, white=False):
    def draw(p):
        p.shape([(-90, 0, 0), (-92, -44), (-78, -58), (-60, -52, 0), (-46, -64), (-26, -56, 0), (-8, -66), (12, -56, 0),
                 (30, -65), (48, -54, 0), (66, -62), (88, -48), (90, 0, 0)], colour, 9, 5)
        for i, x in enumerate(range(-76, 80, 19)):
            y = -18 - 24 * (i % 2)
            if white:
                flower(p, x, y, 6, "#ffffff")
            else:
                p.stroke([(x - 6, y), (x, y + 4), (x + 6, y)], 2.6, darker(colour, 0.25))
    return draw


def sprout(p):
    p.stroke([(0, 0), (1, -14), (0, -24)], 5, MOSS)
    for flip in (1, -1):
        p.shape(place([(0, 0, 0), (10, -15), (28, -14, 0), (18, 3)], 0, -20, 1, 0, flip), "#c4e86a", 2)


def blossom(colour):
    def draw(p):
        p.stroke([(0, 0), (2, -16), (0, -36)], 5, MOSS)
        p.shape([(0, -8, 0), (14, -20), (22, -10), (8, -2)], "#b6e06a", 2)
        flower(p, 0, -42, 9, colour)
    return draw


def vine(dead=False):
    def draw(p):
        p.shape(taper([(0, 0), (1, -84)], 4, 3), WOOD, 2)
        p.stroke([(-10, 0), (8, -24), (-8, -46), (8, -70)], 5, "#8a6a58" if dead else MOSS)
        if dead:
            p.shape([(8, -66, 0), (24, -56), (20, -40, 0), (10, -52)], "#c0a078", 2)
            return
        for x, y, flip in ((8, -72, 1), (-8, -50, -1), (8, -28, 1)):
            p.shape(place([(0, 0, 0), (8, -14), (24, -10, 0), (18, 6), (6, 8)], x, y, 1, 0, flip), LEAF, 2)
        for x, y in ((-20, -36), (-11, -36), (-16, -27), (22, -58), (31, -58), (26, -49), (26, -40), (-16, -18)):
            p.oval(x, y, 6, 6, BERRY, line=2.6)
    return draw


def leaf(p):
    p.shape(place([(0, 24, 0), (-16, 8), (-12, -14), (2, -30, 0), (15, -10), (14, 10)], 0, 0, 1, 28), LEAF, 4, 2)
    p.stroke(place([(0, 22), (0, 0), (1, -20)], 0, 0, 1, 28), 2.6, lighter(LEAF, 0.5))


def grass(p):
    p.shape([(-5, 0, 0), (-4, -40), (8, -78, 0), (8, -36), (6, 0, 0)], LEAF, 3, 2)


def coral(p):
    for points in ([(-6, 0), (-10, -30), (-30, -58)], [(-9, -24), (-2, -50), (-6, -76)], [(8, 0), (14, -34), (34, -52)],
                   [(13, -26), (16, -64)]):
        p.shape(taper(points, 8, 6), "#ff8fa0", 3, 2)


def seaweed(p):
    for x, tall in ((-12, 60), (2, 84), (15, 50)):
        p.shape(taper([(x, 0), (x + 7, -tall * 0.35), (x - 5, -tall * 0.7), (x + 3, -tall)], 6, 2), "#4fae8c", 2)


def crumbs(p):
    for x, y in ((-70, 0), (-46, 4), (-24, -1), (2, 3), (26, -1), (50, 3), (74, 0)):
        p.oval(x, y - 3, 5, 3.6, "#e0a35c", line=2.4)


# ---- the sea --------------------------------------------------------------------------------------------------------

def boat(p):
    p.shape(taper([(0, -34), (0, -122)], 3.6, 3), WOOD, 1)
    p.shape([(6, -118, 0), (50, -52, 0), (6, -46, 0)], CREAM, 5)
    p.shape([(-6, -106, 0), (-38, -52, 0), (-6, -47, 0)], RED, 4)
    p.shape([(-66, -38, 0), (66, -38, 0), (46, -2), (-46, -2)], "#c98055", 6, 3)
    p.stroke([(-60, -27), (60, -27)], 4, CREAM)


def rowing_boat(p):
    p.shape([(-92, -48, 0), (-40, -40), (40, -40), (96, -50, 0), (64, 0), (-64, 0)], "#c98055", 8, 4)
    p.stroke([(-80, -32), (0, -26), (82, -33)], 4, CREAM)


def paper_boat(p):
    p.shape([(-16, -16, 0), (0, -42, 0), (16, -16, 0)], CREAM, 3)
    p.shape([(-38, -24, 0), (0, -12, 0), (38, -24, 0), (24, 0, 0), (-24, 0, 0)], "#fffaee", 4)


def pirate_ship(p):
    p.shape(taper([(0, -40), (0, -150)], 4, 3), WOOD, 1)
    p.shape([(-46, -132, 0), (46, -132, 0), (54, -84), (50, -62, 0), (-50, -62, 0), (-42, -90)], "#4f4468", 6, 3)
    p.shape(ball(4, -102, 14, 13), CREAM, 0, line=0)
    for x in (-2, 9):
        p.oval(x, -103, 3.4, 4, INK)
    p.shape(box(-3, -92, 11, -84), CREAM, 0, line=0)
    p.shape([(-84, -64, 0), (-50, -46), (50, -44), (90, -60, 0), (64, 0), (-58, 0)], "#8a5638", 8, 4)
    for x in (-34, 0, 34):
        p.oval(x, -24, 6, 6, "#3f3358", line=3)


def lighthouse(p):
    p.shape([(-50, 2), (-34, -20), (34, -20), (54, 2)], STONE, 5)
    p.shape([(-28, -14, 0), (-18, -116, 0), (18, -116, 0), (28, -14, 0)], CREAM, 6)
    for y, wide in ((-96, 20), (-62, 23), (-28, 26)):
        p.shape(box(-wide, y - 9, wide, y + 9), RED, 4, line=0)
        p.stroke([(-wide, y - 9), (-wide - 1, y + 9)], LINE)
        p.stroke([(wide, y - 9), (wide + 1, y + 9)], LINE)
    p.shape(box(-14, -142, 14, -118), "#fff2a0", 0)
    p.stroke([(-24, -117), (24, -117)], 6)
    p.shape([(-20, -142, 0), (0, -162, 0), (20, -142, 0)], RED, 3)


def serpent(p):
    green = "#5fb08c"
    for x, size in ((-70, 0.7), (-30, 1)):
        p.shape([(x - 22 * size, 0, 0), (x - 16 * size, -34 * size), (x, -46 * size), (x + 16 * size, -34 * size),
                 (x + 22 * size, 0, 0), (x + 8 * size, 0, 0), (x, -22 * size), (x - 8 * size, 0, 0)], green, 5)
    p.shape([(14, 0, 0), (12, -60), (24, -98), (54, -106), (80, -90), (78, -74), (52, -70), (44, -50), (46, 0, 0)],
            green, 7, 4)
    p.shape([(16, -90, 0), (4, -112, 0), (30, -102, 0)], GOLD, 2)
    p.oval(50, -90, 5, 6, "#ffffff", line=2.4)
    p.oval(52, -90, 2.6, 3.4, INK)
    for x in (58, 68):
        p.shape([(x, -73, 0), (x + 4, -62, 0), (x + 8, -75, 0)], "#ffffff", 0, line=2.2)


def pier(p):
    for x in (-120, -60, 0, 60, 120):
        p.shape(box(x - 7, -34, x + 7, 30), darker(WOOD, 0.15), 2)
    p.shape(box(-144, -46, 144, -32), WOOD, 4, 2)
    for x in range(-120, 140, 24):
        p.stroke([(x, -44), (x, -34)], 2.4)


def ice_floe(p):
    p.shape([(-110, -10, 0), (-84, -26, 0), (86, -28, 0), (112, -10, 0), (70, 10, 0), (-20, 18, 0), (-80, 8, 0)],
            "#d8f0ff", 7, 4)


def plank(p):
    p.shape(place(box(-44, -8, 44, 4), 0, 0, 1, -8), WOOD, 3, 2)
    p.stroke([(-26, 1), (20, -5)], 2.4, darker(WOOD, 0.35))


def duck(p):
    p.shape([(-34, -30, 0), (-18, -24), (2, -26), (4, -46), (22, -50), (30, -36), (30, -14), (12, -1), (-18, -2)],
            "#ffd14a", 5, 3)
    p.shape([(28, -40, 0), (44, -36), (28, -30, 0)], FLAME, 0, line=3)
    p.oval(19, -38, 3.4, 4, INK)


def big_wave(p):
    p.shape([(-110, 10, 0), (-90, -50), (-40, -112), (20, -132), (64, -108), (74, -76), (52, -86), (30, -74), (30, -40),
             (70, 10, 0)], "#4f9fdc", 12, 6)
    p.shape([(-26, -118), (20, -134), (66, -110), (76, -74), (62, -88), (46, -92), (30, -84), (20, -100), (-2, -104)],
            "#ffffff", 4)


def whirl(p):
    for wide, colour in ((110, "#4f9fdc"), (76, "#7cc4f0"), (44, "#4f9fdc"), (18, "#2f6fa8")):
        p.shape(ball(0, -6 + (110 - wide) * 0.06, wide, wide * 0.26), colour, 0, line=3)
    p.stroke([(-84, -12), (-40, -26), (20, -25)], 3.4, "#ffffff")


def cannon(p):
    p.shape([(-44, -40), (-30, -56), (44, -76, 0), (54, -50, 0), (-20, -26), (-38, -28)], "#5f5876", 6, 3)
    p.oval(48, -63, 6, 12, "#3b2f50", -18, 3)
    p.shape(ball(-8, -20, 20), WOOD, 4)
    p.oval(-8, -20, 5, 5, GOLD, line=2.6)


def washing(p):
    """On a sabre that lies over two sticks."""
    for x in (-62, 50):
        p.shape(taper([(x, 0), (x, -84)], 4, 3.4), WOOD, 1)
        p.shape(taper([(x, -80), (x - 12, -102)], 3.4, 3), WOOD, 1)
        p.shape(taper([(x, -80), (x + 12, -102)], 3.4, 3), WOOD, 1)
    for x, colour in ((-34, RED), (-2, "#63bdec"), (29, GOLD)):
        p.shape([(x - 13, -88, 0), (x + 13, -88, 0), (x + 14, -40, 0), (x, -46), (x - 14, -40, 0)], colour, 3)
    p.shape([(-108, -122, 0), (-60, -98), (0, -94), (64, -98, 0), (64, -80, 0), (-4, -78), (-70, -86)], STEEL, 4, 3)
    p.stroke([(68, -82), (88, -66), (108, -82)], 7, GOLD)
    p.shape(taper([(66, -89), (106, -89)], 6, 6), WOOD, 2)
    p.shape(taper([(66, -108), (66, -70)], 5, 5), GOLD, 1.5)


def sand_letter(p):
    for points in ([(-50, -4), (-46, -20), (-34, -20), (-36, -4), (-50, -4)], [(-20, -4), (-14, -20), (-4, -4)],
                   [(10, -20), (10, -4), (24, -4)], [(46, -12), (38, -20), (34, -12), (46, -2), (58, -12), (54, -20),
                                                     (46, -12)]):
        p.stroke(points, 5, "#b98d4c")


# ---- the sky and the weather ----------------------------------------------------------------------------------------

def cloud(colour, face, drops=False, bolt=False):
    def draw(p):
        for x in (-34, -12, 12, 34) if drops else ():
            p.shape(place([(0, -9, 0), (6, 4), (0, 9), (-6, 4)], x, 46 + 8 * (x % 8 > 2), 1, 12), SEA, 0, line=2.6)
        if bolt:
            p.shape([(4, 26, 0), (-14, 56, 0), (0, 56, 0), (-8, 86, 0), (26, 46, 0), (12, 46, 0), (22, 26, 0)], GOLD, 3)
        p.shape([(-62, 24), (-72, 4), (-54, -12, 0), (-48, -32), (-22, -38), (-8, -28, 0), (8, -44), (36, -38),
                 (42, -16, 0),
                 (64, -14), (72, 8), (58, 25)], colour, 8, 4)
        for x in (-14, 14):
            if face == "awake":
                p.oval(x, 0, 4, 5, INK)
            else:
                p.stroke([(x - 6, -2), (x, 3), (x + 6, -2)], 3)
            p.oval(x * 1.9, 9, 5, 3.4, "#ff9fae", opacity=0.8)
        p.stroke([(-6, 10), (0, 14), (6, 10)], 3)
    return draw


def sun(p):
    p.shape([q for i in range(12) for q in (star_point(i * 30, 52, 0, 0), (*star_point(i * 30 + 15, 36, 0, 0), 0))],
            FLAME, 0)
    p.shape(ball(0, 0, 33), "#ffd75a", 5, 3)


def moon(p):
    p.shape(ball(0, 0, 44), "#fff0b8", 8, 4)
    for x, y, r in ((-16, -12, 8), (14, 10, 10), (16, -20, 5), (-12, 20, 5)):
        p.oval(x, y, r, r * 0.9, "#ecd48c")


def rainbow(p):
    for reach, colour in ((150, RED), (138, "#ffab5a"), (126, "#ffe08a"), (114, "#8fd67a"), (102, "#74c6f2"),
                          (90, "#a98be0")):
        p.stroke([star_point(a, reach, 0, 0) for a in range(-90, 91, 15)], 12.6, colour)


def rain(p):
    for i in range(46):
        x, y = i * 97 % 590 - 295, i * 61 % 300 - 290
        p.stroke([(x, y), (x - 6, y + 18)], 3, "#c8e6fa", 0.8)


def surf(p):
    """The water before those who swim."""
    crest = "".join(f"Q{x + 12.5} {-22 + i % 2 * 4} {x + 25} -12" for i, x in enumerate(range(-300, 300, 25)))
    p.marks.append(f'<path d="M-300 -12{crest}V60H-300Z" fill="#4fa5dc" fill-opacity="0.9"/>')
    for i in range(11):
        x, y = -284 + i * 53, 4 + i * 17 % 40
        p.stroke([(x, y), (x + 12, y - 3), (x + 28, y)], 2.6, "#dff4fb")
    p.box = [-300, -24, 300, 60]


def gust(p):
    for y, wide in ((-14, 50), (0, 74), (14, 40)):
        p.stroke([(-wide, y + 3), (0, y - 4), (wide, y), (wide + 12, y - 12), (wide - 2, y - 14)], 5, "#ffffff", 0.9)


def fluff(p):
    p.stroke([(0, 4), (-3, 26)], 2.6)
    for a in range(-75, 76, 25):
        x, y = star_point(a, 24, 0, 4)
        p.stroke([(0, 4), (x, y)], 2.2, "#ffffff")
        p.oval(x, y, 4.4, 4.4, "#ffffff", line=1.8)
    p.oval(-3, 28, 3, 5, WOOD, line=2)


def isle(top, what=None):
    def draw(p):
        p.shape([(-66, -4), (-50, 16), (-26, 26), (-4, 52), (16, 28), (48, 18), (66, -4)], "#b98d72", 8)
        p.shape([(-72, -6), (-40, -18), (40, -18), (72, -6), (44, 8), (18, 2), (-6, 10), (-30, 3), (-54, 7)], top, 5, 3)
        if what:
            part = Shift(p, 0, -10, 0.6)
            what(part)
    return draw



def firework(colour, other):
    def draw(p):
        for a in range(0, 360, 30):
            p.stroke([star_point(a, 14, 0, 0), star_point(a, 40 + 10 * (a % 60 > 0), 0, 0)], 6, colour)
            p.oval(*star_point(a + 15, 40, 0, 0), 4, 4, other)
        p.shape(star(12, 5, 0, 0), CREAM, 0, line=0)
    return draw


def boom(p):
    p.shape([(*star_point(i * 20, 62 if i % 2 else 40, 0, 0), 0) for i in range(18)], FLAME, 4)
    p.shape([(*star_point(i * 20, 38 if i % 2 else 24, 0, 0), 0) for i in range(18)], "#ffe79a", 0, line=0)


def sound(p):
    for reach in (22, 38, 54):
        p.stroke([star_point(a, reach, -20, 0) for a in (50, 70, 90, 110, 130)], 6, CREAM)


def steam(p):
    for x, y, r in ((-22, 10, 14), (14, 4, 17), (-4, -22, 15), (22, -34, 11), (-18, -48, 9)):
        p.oval(x, y, r, r * 0.9, "#ffffff", opacity=0.85)


def snore(p):
    for x, y, size in ((-24, 18, 0.7), (-2, -2, 1), (26, -28, 1.4)):
        z = place([(-8, -9), (8, -9, 0), (-8, 9, 0), (9, 9)], x, y, size)
        p.stroke(z, 8 * size)
        p.stroke(z, 3.6 * size, "#cfe6ff")


def bad_dream(p):
    p.shape([(-40, 34, 0), (-28, 22), (-14, 36, 0), (0, 24), (14, 36, 0), (28, 22), (40, 32, 0), (42, -8), (26, -38, 0),
             (14, -26), (-14, -26), (-26, -38, 0), (-42, -8)], "#4a3f78", 7, 4)
    for x in (-14, 14):
        p.shape([(x - 9, -6, 0), (x, -2), (x + 9, -8, 0), (x + 6, 6), (x - 6, 6)], "#ffe27a", 0, line=2)
    p.stroke([(-16, 16, 0), (-8, 11, 0), (0, 16, 0), (8, 11, 0), (16, 16, 0)], 3.4, CREAM)


def waterfall(p):
    for flip in (1, -1):
        cliff = [(-40, 4, 0), (-44, -60), (-30, -110), (-46, -176, 0), (-120, -176, 0), (-132, -120), (-118, -96, 0),
                 (-146, -90), (-152, -46), (-136, -30, 0), (-166, -22), (-170, 4, 0)]
        p.shape(place(cliff, 0, 0, 1, 0, flip), STONE, 10, 5)
        for top in ([(-44, -170), (-84, -164), (-124, -168), (-130, -182), (-84, -190), (-42, -184)],
                    [(-116, -88), (-136, -84), (-150, -90), (-146, -102), (-118, -102)],
                    [(-134, -22), (-152, -18), (-170, -22), (-168, -34), (-136, -36)]):
            p.shape(place(top, 0, 0, 1, 0, flip), LEAF, 3, 2)
        for crack in ([(-70, -130), (-84, -118), (-78, -100)], [(-96, -52), (-84, -44), (-92, -28)]):
            p.stroke(place(crack, 0, 0, 1, 0, flip), 3, darker(STONE, 0.35))
    p.shape([(-48, -176, 0), (48, -176, 0), (40, -110), (52, -60), (56, 2, 0), (-56, 2, 0), (-52, -60), (-40, -110)],
            "#7cc8f2", 0)
    for x, top, low in ((-28, -160, -70), (-6, -120, -30), (18, -164, -90), (32, -80, -20)):
        p.stroke([(x, top), (x, low)], 5, "#e8f6ff")
    p.shape([(-80, 6), (-64, -14), (-40, -8, 0), (-20, -20), (4, -10, 0), (26, -20), (48, -8, 0), (66, -14), (82, 6)],
            "#ffffff", 3)


def long_shadow(p):
    p.oval(0, -2, 150, 11, "#4a3058", opacity=0.45)
    p.oval(-150, -2, 36, 15, "#4a3058", opacity=0.45)


THINGS = {
    "tree": tree("#6fb552"), "apple_tree": tree("#6fb552", RED), "blossom_tree": tree("#a5d67a", PINK),
    "dead_tree": tree("#7a6878", bare=True), "bush": bush("#5fa84e", BERRY), "thorns": bush("#4f8a4e", thorns=True),
    "hedge": hedge("#5fa84e"), "white_hedge": hedge("#7cba62", white=True), "flower": blossom(RED),
    "daisy": blossom("#ffffff"), "violet": blossom("#b196ea"), "vine": vine(), "dead_vine": vine(dead=True),
    "rain_cloud": cloud("#c9d8f0", "awake", drops=True), "small_cloud": cloud("#c9d8f0", "awake"),
    "thunder_cloud": cloud("#7f78ae", "awake", bolt=True), "sleepy_cloud": cloud("#7f78ae", "asleep"),
    "isle": isle(LEAF, tree("#6fb552")), "isle_house": isle("#a5cf5a", house("#fff0d0", "#e0705a")),
    "isle_snow": isle(SNOW, tree("#5f9f8a")), "firework": firework(RED, GOLD),
    "blue_firework": firework("#63d0f4", "#ffffff"), "gold_firework": firework(GOLD, PINK),
}
THINGS |= {draw.__name__: draw for draw in (
    sprout, leaf, grass, coral, seaweed, crumbs, boat, rowing_boat, paper_boat, pirate_ship, lighthouse, serpent,
    pier, ice_floe, plank, duck, big_wave, whirl, cannon, washing, sand_letter, sun, moon, rainbow, rain, surf, gust,
    fluff, boom, sound, steam, snore, bad_dream, waterfall, long_shadow)}
