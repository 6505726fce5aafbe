"""What people and dragons have made, and what they eat. A thing stands on (0, 0); what flies has its middle there."""
from forms import (BARK, CREAM, FLAME, GOLD, LEAF, MOSS, NIGHT, PINK, RED, SEA, SNOW, STEEL, STONE, STRAW, WOOD,
                   Shift, ball, box, puffs)
from features import flower, held
from pen import INK, LINE, darker, lighter, place, taper


# ---- food and the kitchen -------------------------------------------------------------------------------------------

def potato(p):
    p.shape([(-28, -16), (-16, -34), (8, -36), (28, -22), (24, -4), (-4, 0), (-24, -3)], "#d9ac6c", 5, 3)
    for x, y in ((-10, -24), (8, -14), (14, -26), (-14, -10)):
        p.oval(x, y, 2.6, 1.8, "#a67c48")


def potatoes(p):
    for x, y in ((-24, 0), (24, 0), (0, -20), (-1, 2)):
        p.shape([(a + x, b + y) for a, b in ((-20, -12), (-10, -24), (8, -25), (21, -14), (16, -2), (-12, -1))],
                "#d9ac6c", 4, 2)


def cookie(p):
    held(p, "biscuit", -3, -12, 1.5, GOLD)


def tray(p):
    for x in (-34, 0, 34):
        p.shape([(x - 19, -14), (x - 12, -30), (x, -35), (x + 12, -30), (x + 19, -14), (x, -8)], "#e8a95c", 4, 3)
    p.shape([(-62, -16, 0), (62, -16, 0), (54, 0, 0), (-54, 0, 0)], STEEL, 4)


def pot(p):
    for x, y in ((-12, -70), (10, -76)):
        p.stroke([(x, y), (x + 6, y - 10), (x - 2, y - 20), (x + 4, y - 30)], 4.4, "#fffaee", 0.9)
    p.shape([(-36, -52, 0), (36, -52, 0), (40, -24), (26, -3), (-26, -3), (-40, -24)], "#6f6488", 7, 3)
    p.shape([(-42, -60), (42, -60), (42, -50), (-42, -50)], "#8a7fa6", 2)


def soup(p):
    for x in (-8, 8):
        p.stroke([(x, -34), (x + 5, -42), (x - 2, -50)], 3.6, "#fffaee", 0.9)
    p.shape(ball(0, -24, 28, 7), "#f0a04a", 0)
    p.shape([(-29, -24, 0), (0, -18), (29, -24, 0), (18, -3), (-18, -3)], "#63bdec", 4, 2)


def plates(p):
    for i in range(6):
        p.shape(ball(i % 2 * 3, -6 - i * 10, 34, 6.5), CREAM if i % 2 else "#a8d8f4", 2)


def teapot(p):
    p.shape(taper([(28, -20), (44, -26), (52, -42)], 6, 4), RED, 2)
    p.stroke([(-24, -38), (-46, -36), (-42, -16), (-26, -12)], 6)
    p.shape([(-20, -44), (0, -50), (20, -44), (34, -22), (20, -2), (-20, -2), (-34, -22)], RED, 6, 3)
    p.oval(0, -54, 6, 5, GOLD, line=3)
    flower(p, 0, -24, 6, CREAM)


def honey_pot(p):
    p.shape([(-24, -46), (24, -46), (32, -24), (24, -2), (-24, -2), (-32, -24)], "#e0915a", 6, 3)
    p.shape([(-30, -54), (30, -54), (31, -44), (22, -40, 0), (18, -28), (10, -40, 0), (-30, -43)], GOLD, 2)


def cheese(p):
    p.shape([(-44, -12), (-44, -34), (0, -48), (44, -34), (44, -12), (0, 0)], "#f6b83c", 4)
    p.shape(ball(0, -34, 44, 13), "#ffd86a", 0, 0)
    for x, y, r in ((-22, -14, 5), (8, -12, 6), (30, -18, 4), (-10, -36, 5), (16, -32, 4)):
        p.oval(x, y, r, r * 0.8, "#d99a2c")


def churn(p):
    p.shape([(-10, -72, 0), (10, -72, 0), (12, -58), (26, -44), (26, -2, 0), (-26, -2, 0), (-26, -44), (-12, -58)],
            STEEL, 6, 3)
    p.shape([(-16, -80), (16, -80), (17, -70), (-17, -70)], STEEL, 2)
    p.stroke([(-26, -34), (0, -30), (26, -34)], 3)


def picnic(p):
    p.shape([(-76, -2, 0), (-54, -20, 0), (62, -20, 0), (78, -2, 0), (0, 3)], RED, 0)
    for x in (-44, -12, 20, 50):
        p.stroke([(x * 0.86, -18), (x * 1.06, 0)], 6, CREAM)
    p.shape([(-24, -38, 0), (24, -38, 0), (20, -10, 0), (-20, -10, 0)], "#d9a05c", 4)
    p.stroke([(-18, -40), (-12, -58), (12, -58), (18, -40)], 5)
    p.stroke([(-22, -26), (22, -26)], 2.6, "#a8703c")
    p.oval(40, -18, 9, 8, "#e0563c", line=3)


def lunch_box(p):
    p.stroke([(-12, -38), (-8, -50), (8, -50), (12, -38)], 5)
    p.shape(box(-30, -38, 30, -1), "#63bdec", 5, 3)
    p.stroke([(-30, -24), (30, -24)], 3)
    p.oval(0, -23, 5, 5, GOLD, line=2.6)


def spoon(p):
    p.shape(taper([(-30, 14), (8, -8)], 3, 4), STEEL, 1.5)
    p.shape(place(ball(0, 0, 12, 18), 20, -15, 1, 58), lighter(STEEL, 0.4), 3, 2)


def stove(p):
    p.shape(box(20, -150, 38, -86), "#6f6488", 4)
    p.shape(box(-50, -92, 50, -4), "#8a5f6c", 8, 4)
    p.shape([(-56, -98), (56, -98), (57, -88), (-57, -88)], "#6f6488", 2)
    p.shape([(-28, -18, 0), (-28, -50), (0, -66), (28, -50), (28, -18, 0)], "#4a3050", 0)
    p.shape([(-16, -20), (-14, -36), (-4, -42, 0), (2, -54, 0), (14, -36), (14, -20)], FLAME, 0, line=0)
    p.shape([(-7, -20), (-4, -32), (2, -40, 0), (8, -20)], "#ffe08a", 0, line=0)


def cold_stove(p):
    """It has gone out, and there is room under it."""
    p.shape(box(44, -214, 62, -160), "#6f6488", 4)
    for x in (-84, 74):
        p.shape(taper([(x, -90), (x + 4, 0)], 6, 5), "#6f6488", 2)
    p.shape(box(-92, -160, 92, -88), "#8a5f6c", 8, 4)
    p.shape([(-98, -166), (98, -166), (99, -155), (-99, -155)], "#6f6488", 2)
    p.shape([(-30, -98, 0), (-30, -128), (0, -142), (30, -128), (30, -98, 0)], "#4a3050", 0)
    for x in (-14, 2, 16):
        p.oval(x, -102, 9, 5, "#766a88", line=2.6)


# ---- the house ------------------------------------------------------------------------------------------------------

def bed(p):
    p.shape([(-84, 0, 0), (-84, -70), (-74, -78), (-66, -68), (-66, 0, 0)], WOOD, 4)
    p.shape([(-68, -40), (-58, -54), (-30, -52), (-26, -36), (-40, -28), (-66, -28)], CREAM, 4)
    p.shape([(-40, -44), (-10, -50), (40, -47), (78, -38), (80, -10, 0), (-66, -10, 0), (-62, -30)], "#8f78cf", 7, 4)
    for x, colour in ((-24, GOLD), (8, PINK), (40, "#8fd0f4")):
        p.shape(box(x - 9, -36, x + 9, -19), colour, 0, line=2.6)
    p.shape([(72, 0, 0), (72, -46), (81, -52), (90, -44), (90, 0, 0)], WOOD, 4)


def high_bed(p):
    """There is room under it."""
    for x in (-134, 118):
        p.shape([(x, 0, 0), (x, -148), (x + 9, -156), (x + 18, -148), (x + 18, 0, 0)], WOOD, 4)
    p.shape(box(-120, -104, 122, -90), darker(WOOD, 0.1), 4)
    p.shape([(-116, -122), (-106, -142), (-64, -140), (-58, -122), (-72, -108), (-112, -108)], CREAM, 4)
    p.shape([(-84, -124), (-40, -132), (50, -130), (122, -120), (124, -94, 0), (-88, -94, 0)], "#8f78cf", 7, 4)
    for x, colour in ((-40, GOLD), (10, PINK), (60, "#8fd0f4")):
        p.shape(box(x - 9, -120, x + 9, -102), colour, 0, line=2.6)


def pillow(p):
    p.shape([(-50, -2, 0), (-42, -18), (-50, -36, 0), (0, -32), (50, -36, 0), (42, -18), (50, -2, 0), (0, -5)], CREAM,
            5, 3)
    for x in (-22, 0, 22):
        p.stroke([(x, -30), (x + 2, -8)], 4, "#8fd0f4")


def blanket(p):
    p.shape([(-60, 0, 0), (-52, -34), (-24, -52), (8, -54), (40, -46), (58, -22), (64, 0, 0)], "#8f78cf", 7, 4)
    for x, y, colour in ((-30, -22, GOLD), (4, -32, PINK), (34, -18, "#8fd0f4")):
        p.shape(box(x - 9, y - 8, x + 9, y + 8), colour, 0, line=2.6)


def table(p):
    for x in (-52, 44):
        p.shape(box(x, -40, x + 9, 0), darker(WOOD, 0.1), 2)
    p.shape(box(-70, -52, 70, -40), WOOD, 4, 2)


def books(p):
    for i, (wide, colour) in enumerate(((40, RED), (34, "#5a8fd8"), (38, "#79c55b"), (28, GOLD), (33, "#8f78cf"))):
        top, shift = -14 * (i + 1), (i % 3 - 1) * 4
        p.shape(box(shift - wide, top, shift + wide, top + 14), colour, 3)
        p.stroke([(shift + wide - 9, top + 2), (shift + wide - 9, top + 12)], 3.4, CREAM)


def calendar(p):
    p.shape(box(-36, -84, 36, -2), CREAM, 4)
    p.shape(box(-36, -84, 36, -62), RED, 0)
    for y in (-50, -36, -22):
        for x in (-22, -7, 8, 23):
            p.oval(x, y, 3.4, 3.4, RED if (x, y) == (8, -36) else "#d9bd8c")


def chart(p):
    p.shape([(-54, -70, 0), (-18, -64, 0), (18, -72, 0), (54, -64, 0), (54, -2, 0), (18, -10, 0), (-18, -2, 0),
             (-54, -8, 0)],
            "#f6e2b0", 4)
    for x in (-18, 18):
        p.stroke([(x, -66), (x, -6)], 2.4, "#c9a468")
    p.shape([(-50, -40, 0), (-30, -36), (-22, -20), (-50, -12, 0)], LEAF, 0, line=2.4)
    p.stroke([(-16, -30), (4, -42), (24, -28)], 3, "#5fb4e6")
    p.stroke([(28, -44), (40, -32)], 4.4, RED)
    p.stroke([(40, -44), (28, -32)], 4.4, RED)


def doll(p):
    p.shape([(-14, -34), (14, -34), (24, -3, 0), (-24, -3, 0)], PINK, 3)
    p.shape(ball(0, -46, 17), "#c9803a", 2)
    p.shape(ball(0, -42, 12), "#ffdcb8", 0, line=2.6)
    for x in (-5, 5):
        p.oval(x, -43, 2.4, 2.8, INK)
    p.stroke([(-4, -36), (0, -34), (4, -36)], 2)


def trombone(p):
    p.stroke([(-50, -30), (34, -30), (42, -22), (34, -14), (-20, -14)], 10)
    p.stroke([(-50, -30), (34, -30), (42, -22), (34, -14), (-20, -14)], 4.6, GOLD)
    p.shape([(-40, -36), (-58, -50, 0), (-60, -10, 0), (-40, -24)], GOLD, 3)


def match(p):
    p.shape(taper([(0, 0), (2, -48)], 3.6, 3.6), "#e8c890", 1.5)
    p.shape(ball(2, -54, 8, 10), RED, 2, 1.6)


def ink(p):
    p.shape([(-20, -30), (20, -30), (28, -14), (22, 0, 0), (-22, 0, 0), (-28, -14)], "#5a4580", 4, 2)
    p.shape([(-14, -38), (14, -38), (14, -28), (-14, -28)], GOLD, 0)


def splash(p):
    p.shape([(0, -4), (14, -24), (24, -6), (48, -12), (38, 6), (52, 20), (26, 18), (16, 36), (4, 20), (-18, 30),
             (-20, 12), (-46, 14), (-30, -4), (-40, -20), (-14, -12)], "#5a4580", 4, 2)


# ---- the village and the road ---------------------------------------------------------------------------------------

def house(wall, roof, sign=False):
    def draw(p):
        p.shape(box(30, -172, 48, -120), "#b9847a", 3)
        p.shape(box(-64, -92, 64, 0), wall, 8)
        p.shape([(-80, -86, 0), (-46, -150, 0), (46, -150, 0), (80, -86, 0)], roof, 8, 5)
        p.shape([(-44, 0, 0), (-44, -46), (-28, -58), (-12, -46), (-12, 0, 0)], WOOD, 4)
        p.oval(-20, -26, 3, 3, GOLD)
        p.shape(box(12, -62, 46, -30), "#ffe9a0", 0)
        p.stroke([(29, -62), (29, -30)], 3)
        p.stroke([(12, -46), (46, -46)], 3)
        if sign:
            p.stroke([(-64, -74), (-98, -74)], 5)
            p.shape(box(-98, -70, -70, -42), GOLD, 3)
            p.oval(-84, -54, 7, 5, "#fffbe8", line=2.6)
    return draw


def barn(p):
    p.shape([(-72, 0, 0), (-72, -74, 0), (-44, -116, 0), (44, -116, 0), (72, -74, 0), (72, 0, 0)], "#d0604a", 9, 4)
    p.shape(box(-32, -60, 32, 0), "#a8463c", 0)
    for line in ([(-32, -60), (32, 0)], [(32, -60), (-32, 0)]):
        p.stroke(line, 5, CREAM)
    p.stroke([(-76, -72), (-46, -118), (46, -118), (76, -72)], 8, INK)


def castle(p):
    for x in (-82, 82):
        p.shape(box(x - 24, -130, x + 24, 0), STONE, 8, 4)
        for step in (-24, -6, 12):
            p.shape(box(x + step, -146, x + step + 12, -128), STONE, 0)
        p.shape([(x - 7, -74, 0), (x - 7, -96), (x, -104), (x + 7, -96), (x + 7, -74, 0)], NIGHT, 0)
    p.shape(box(-58, -100, 58, 0), lighter(STONE, 0.2), 8)
    for x in (-50, -26, -2, 22, 42):
        p.shape(box(x - 6, -114, x + 10, -98), lighter(STONE, 0.2), 0)
    p.shape([(-34, 0, 0), (-34, -48), (0, -76), (34, -48), (34, 0, 0)], WOOD, 5)
    for x in (-17, 0, 17):
        p.stroke([(x, -60 + abs(x) * 0.5), (x, -2)], 3, darker(WOOD, 0.4))
    p.oval(10, -28, 4, 4, GOLD, line=2)


def gate(p):
    for y in (-58, -30):
        p.shape(box(-56, y - 7, 56, y + 7), "#c98d5c", 2)
    for x in (-48, -16, 16, 48):
        p.shape([(x - 9, 0, 0), (x - 9, -70, 0), (x, -82, 0), (x + 9, -70, 0), (x + 9, 0, 0)], "#d9a06c", 3, 2)


def target(p):
    for x, lean in ((-10, -28), (10, 28)):
        p.shape(taper([(x, -50), (lean, 0)], 4, 4), WOOD, 2)
    for r, colour in ((40, CREAM), (28, RED), (16, CREAM), (6, RED)):
        p.shape(ball(0, -62, r), colour, 4 if r == 40 else 0, line=LINE if r == 40 else 0)


def signpost(p):
    p.shape(taper([(0, 0), (0, -80)], 5, 5), WOOD, 2)
    p.shape([(-40, -84, 0), (32, -84, 0), (46, -68, 0), (32, -52, 0), (-40, -52, 0)], "#e0b074", 4, 2)
    for y in (-74, -64):
        p.stroke([(-28, y), (24 if y == -74 else 8, y)], 3, "#9a6a48")


def cart(p):
    p.shape([(-58, -54), (-40, -78), (0, -86), (38, -76), (56, -54)], STRAW, 6, 3)
    p.shape([(-62, -56, 0), (62, -56, 0), (54, -24, 0), (-54, -24, 0)], WOOD, 4)
    p.shape(taper([(56, -36), (92, -30)], 4, 3), WOOD, 1)
    for x in (-30, 30):
        p.shape(ball(x, -18, 18), "#8a5638", 3)
        p.oval(x, -18, 5, 5, GOLD, line=2.6)


def well(p):
    p.shape([(-50, -104, 0), (0, -134, 0), (50, -104, 0), (40, -94, 0), (-40, -94, 0)], RED, 5, 3)
    for x in (-34, 34):
        p.shape(box(x - 5, -98, x + 5, -40), WOOD, 2)


def well_wall(p):
    p.shape([(-46, -46), (46, -46), (46, -4, 0), (0, 2), (-46, -4, 0)], STONE, 7, 3)
    for x, y in ((-28, -30), (6, -28), (34, -16), (-8, -14), (-34, -12)):
        p.stroke([(x - 8, y), (x + 8, y + 1)], 2.6, darker(STONE, 0.35))


def barrel(p):
    p.shape([(-32, -64, 0), (32, -64, 0), (40, -32), (32, 0, 0), (-32, 0, 0), (-40, -32)], "#b98055", 7, 3)
    for y, wide in ((-50, 36), (-14, 36)):
        p.stroke([(-wide, y), (0, y + 4), (wide, y)], 6, "#6f6488")


def bucket(p):
    p.stroke([(-18, -32), (-10, -54), (10, -54), (18, -32)], 4)
    p.shape([(-23, -34, 0), (23, -34, 0), (16, 0, 0), (-16, 0, 0)], STEEL, 5, 2)
    p.shape(ball(0, -34, 22, 5), SEA, 0)


def empty_bag(p):
    """Slumped, with its mouth open."""
    p.shape([(-34, -30), (-40, -18), (-52, -8), (-40, 0), (0, -2), (42, 0), (52, -8), (38, -18), (34, -30)], RED, 5, 2)
    p.shape(ball(0, -30, 36, 9), "#7c2f4c", 0)
    p.stroke([(-26, -14), (-16, -8), (-4, -12)], 3)
    p.stroke([(10, -12), (22, -8), (30, -13)], 3)
    p.stroke([(34, -27), (52, -22), (46, -6), (62, -2)], 4, GOLD)


def spade(p):
    p.shape(taper([(0, -34), (0, -84)], 3.6, 3.6), WOOD, 1.5)
    p.shape(taper([(-12, -86), (12, -86)], 4, 4), WOOD, 0)
    p.shape([(-16, -38, 0), (16, -38, 0), (14, -10), (0, 0, 0), (-14, -10)], STEEL, 4, 2)


def axe(p):
    p.shape(taper([(0, 0), (0, -66)], 4, 4), WOOD, 2)
    p.shape([(-4, -72, 0), (14, -70), (34, -80, 0), (34, -44, 0), (14, -54), (-4, -52, 0)], STEEL, 4, 2)


def iron_anvil(p):
    p.shape([(-30, 0, 0), (-14, -18), (-20, -34, 0), (-56, -44, 0), (-20, -56, 0), (38, -56, 0), (38, -36, 0),
             (14, -30),
             (14, -18), (30, 0, 0)], "#7a7492", 6, 3)


def watering_can(p):
    p.shape(taper([(22, -18), (52, -46)], 5, 4), LEAF, 1)
    p.stroke([(-14, -40), (-30, -52), (-38, -24), (-24, -10)], 5)
    p.shape([(-26, -42, 0), (20, -42, 0), (26, 0, 0), (-28, 0, 0)], LEAF, 5, 3)
    for x, y in ((58, -38), (66, -26), (56, -20)):
        p.oval(x, y, 3, 4.6, SEA, line=2)


def den(p):
    p.shape([(-96, 0, 0), (-84, -60), (-48, -104), (0, -120), (52, -100), (86, -54), (96, 0, 0)], STONE, 12, 6)
    p.shape([(-40, 0, 0), (-38, -44), (0, -70), (38, -44), (42, 0, 0)], "#3f3358", 0)


def boulder(p):
    p.shape([(-48, -4), (-52, -40), (-26, -72), (14, -76), (46, -48), (50, -10), (20, 1), (-20, 1)], STONE, 9, 5)
    p.stroke([(-14, -50), (-2, -40), (-6, -26)], 3, darker(STONE, 0.35))


def steps(p):
    for i, x in enumerate((-48, -16, 16, 48)):
        top = -30 - 22 * i
        p.shape([(x - 16, 0, 0), (x - 16, top, 0), (x - 8, top - 8, 0), (x + 8, top - 8, 0), (x + 16, top, 0),
                 (x + 16, 0, 0)], "#7d7698", 5)
        p.shape([(x - 16, top, 0), (x - 8, top - 8, 0), (x + 8, top - 8, 0), (x + 16, top, 0), (x + 8, top + 6, 0),
                 (x - 8, top + 6, 0)], "#a49dbe", 0, line=2.6)


def causeway(p):
    for x, top in ((-54, -26), (-27, -32), (0, -27), (27, -33), (54, -27)):
        p.shape([(x - 14, 6, 0), (x - 14, top, 0), (x - 7, top - 7, 0), (x + 7, top - 7, 0), (x + 14, top, 0),
                 (x + 14, 6, 0)], "#7d7698", 5)
        p.shape([(x - 14, top, 0), (x - 7, top - 7, 0), (x + 7, top - 7, 0), (x + 14, top, 0), (x + 7, top + 5, 0),
                 (x - 7, top + 5, 0)], "#a49dbe", 0, line=2.6)


def pool(p):
    p.shape([(-60, -4), (-30, -12), (20, -13), (58, -6), (40, 5), (-10, 8), (-46, 5)], SEA, 0, line=3)
    p.stroke([(-30, -5), (-6, -7)], 3.4, "#d8f0ff")


def melted_snowman(p):
    p.shape([(-66, -4), (-34, -14), (30, -14), (66, -4), (30, 5), (-30, 5)], "#a8d8f4", 0, line=3)
    p.shape([(-30, -8), (-20, -24), (4, -28), (26, -18), (32, -7), (0, -2)], SNOW, 4)
    p.shape([(-6, -24, 0), (-10, -50, 0), (24, -54, 0), (26, -28, 0)], "#5a4f78", 4)
    p.stroke([(-18, -22), (36, -28)], 6)
    p.shape([(40, -8, 0), (70, -2, 0), (42, 2, 0)], FLAME, 0, line=3)


def snow_hill(p):
    p.shape([(-122, 4, 0), (-112, -30), (-84, -40), (-70, -72), (-34, -78), (-14, -104), (22, -100), (40, -74),
             (74, -66),
             (86, -34), (112, -24), (122, 4, 0)], SNOW, 16, 6)
    for x, y, size in ((-62, -40, 0.8), (58, -30, 1), (4, -68, 0.7)):
        for low in (0, -16):
            p.shape(place([(-20, low, 0), (0, low - 30, 0), (20, low, 0)], x, y, size), "#6fae94", 3, 2)


# ---- what opens and burns -------------------------------------------------------------------------------------------

def shell(p):
    p.shape([(-34, -22, 0), (-24, -36, 0), (-12, -24, 0), (2, -40, 0), (14, -25, 0), (26, -36, 0), (34, -21, 0),
             (24, -3),
             (-24, -3)], "#fff4dc", 5, 2)
    for x, y in ((-14, -12), (12, -14)):
        p.oval(x, y, 5, 4, "#f0c890")


def fire(p):
    p.shape([(-30, -4), (-36, -30), (-22, -44), (-20, -66, 0), (-4, -50), (4, -84, 0), (20, -52), (28, -62, 0),
             (36, -28),
             (28, -4), (0, 2)], "#ff7a45", 5)
    p.shape([(-14, -4), (-16, -24), (-2, -36), (4, -52, 0), (16, -26), (14, -4)], "#ffd15a", 0, line=0)


def brazier(lit):
    def draw(p):
        if lit:
            fire(Shift(p, 0, -58, 0.8))
        for x in (-24, 24):
            p.shape(taper([(x * 0.7, -34), (x * 1.3, 0)], 5, 5), "#7a7492", 2)
        p.shape([(-46, -64, 0), (46, -64, 0), (32, -34), (0, -26), (-32, -34)], "#8d87a8", 6, 3)
        p.shape(ball(0, -64, 46, 8), "#ffb35a" if lit else "#5a4f6c", 0)
        if not lit:
            for x in (-20, 0, 18):
                p.oval(x, -67, 10, 6, "#766a88", line=2.6)
    return draw


def toaster(p):
    for x in (-14, 14):
        p.shape([(x - 15, -46, 0), (x - 14, -70), (x, -78), (x + 14, -70), (x + 15, -46, 0)], "#e8b06c", 3)
    p.shape([(-44, -4, 0), (-44, -40), (-32, -52), (32, -52), (44, -40), (44, -4, 0)], STEEL, 7, 4)
    p.oval(24, -24, 6, 6, RED, line=2.6)
    p.stroke([(-44, -26), (-56, -26)], 6)


def gadget(p):
    p.stroke([(0, -58), (-4, -74), (8, -86)], 4)
    p.oval(9, -90, 6, 6, RED, line=3)
    p.shape(box(-38, -58, 38, -6), "#c98055", 6, 3)
    p.shape(ball(-12, -32, 14), CREAM, 0)
    p.stroke([(-12, -32), (-4, -40)], 3.4, RED)
    for y in (-44, -30, -18):
        p.oval(20, y, 5, 5, (GOLD, LEAF, SEA)[y % 3], line=2.4)
    for x in (-24, 24):
        p.shape(ball(x, -5, 8), "#6f6488", 2)


def hollow_tree(p):
    p.shape(puffs(0, -150, 92, 46, 9), MOSS, 12, 6)
    p.shape([(-74, 0, 0), (-50, -40), (-50, -110, 0), (50, -110, 0), (52, -40), (78, 0, 0)], BARK, 12, 4)
    p.shape([(-24, 0, 0), (-24, -42), (0, -62), (24, -42), (24, 0, 0)], "#ffd98a", 0)
    p.shape(ball(0, -84, 12), "#ffe9a0", 0)
    p.stroke([(0, -96), (0, -72)], 3)


THINGS = {
    "cottage": house("#fff0d0", "#e0705a"), "inn": house("#f6dca8", "#8f78cf", sign=True),
    "bakery": house("#ffe4c8", "#63a8d8", sign=True), "brazier": brazier(False), "lit_brazier": brazier(True),
}
THINGS |= {draw.__name__: draw for draw in (
    potato, potatoes, cookie, tray, pot, soup, plates, teapot, honey_pot, cheese, churn, picnic, lunch_box, spoon,
    stove, cold_stove, bed, high_bed, pillow, blanket, table, books, calendar, chart, doll, trombone, match, ink,
    splash, barn, castle, gate, target, signpost, cart, well, well_wall, barrel, bucket, empty_bag, spade, axe,
    iron_anvil, watering_can, den, boulder, steps, causeway, pool, melted_snowman, snow_hill, shell, fire, toaster,
    gadget, hollow_tree)}
