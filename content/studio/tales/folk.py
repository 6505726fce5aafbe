"""Whom the dragons meet: people, beasts, birds and fish. Like figures, they stand on (0, 0) and look to the right."""
from forms import CREAM, GOLD, RED, WOOD, ball, puffs
from features import crown, eye, mouth
from pen import INK, LINE, darker, mix, place, taper

SKIN = "#ffdcb8"
GREY, BROWN, BLACK, FAIR, GINGER = "#e6e0ea", "#8a5638", "#4d3a52", "#f3cf74", "#e58a4a"


# ---- people -----------------------------------------------------------------------------------------------------

def cap(p, colour):
    p.shape([(-33, -92, 0), (-26, -114), (2, -123), (29, -113), (38, -93, 0), (14, -99), (-12, -97)], colour, 5, 3)
    p.shape([(20, -98, 0), (38, -97), (53, -90), (40, -88), (24, -92)], darker(colour, 0.1), 2)


def tall_cap(p, colour):
    p.shape([(-22, -100, 0), (-34, -124), (-20, -140), (-4, -136), (8, -147), (24, -137), (38, -128), (30, -101, 0)],
            colour, 6, 3)
    p.shape([(-26, -94, 0), (4, -101), (34, -95, 0), (32, -108, 0), (4, -113), (-24, -107, 0)], CREAM, 3)


def straw_hat(p, colour):
    p.shape([(-24, -99), (-20, -120), (4, -128), (27, -119), (32, -99)], colour, 5, 3)
    p.shape([(-50, -92), (-24, -103), (4, -107), (34, -102), (56, -91), (28, -92), (4, -95), (-26, -93)], colour, 4)
    p.stroke([(-22, -105), (4, -110), (30, -105)], 5, RED)


def top_hat(p, colour):
    p.shape([(-20, -100, 0), (-23, -146, 0), (4, -149), (31, -145, 0), (28, -100, 0)], colour, 6, 3)
    p.stroke([(-20, -110), (4, -113), (28, -110)], 6, GOLD)
    p.shape([(-40, -98), (-18, -105), (4, -107), (28, -104), (48, -97), (28, -95), (4, -98), (-20, -96)], colour, 3)


def cocked_hat(p, colour):
    p.shape([(-52, -100), (-36, -112), (-20, -130), (4, -137), (30, -129), (42, -111), (58, -99), (34, -96), (4, -100),
             (-28, -96)], colour, 6, 3)
    p.stroke([(-44, -104), (-20, -104), (4, -108), (28, -104), (50, -103)], 3.4, GOLD)


def kerchief(p, colour):
    p.shape([(-40, -62, 0), (-38, -94), (-20, -115), (4, -120), (28, -112), (40, -90), (37, -68, 0), (28, -88),
             (8, -101), (-16, -92), (-26, -70)], colour, 5, 3)


def pirate_cloth(p, colour):
    p.shape([(-34, -96), (-52, -92, 0), (-54, -80, 0), (-42, -82), (-32, -88)], colour, 2)
    p.shape([(-35, -90, 0), (-25, -113), (4, -121), (30, -111), (39, -92, 0), (4, -101)], colour, 5, 3)
    for x, y in ((-14, -104), (8, -110), (26, -103)):
        p.oval(x, y, 3, 3, CREAM)


def bun(p, colour):
    p.shape(ball(-6, -122, 14), colour, 4, 2)


def braids(p, colour):
    for x in (-39, 41):
        p.shape([(x, -84), (x + 9, -70), (x + 2, -46, 0), (x - 8, -68)], colour, 3)
        p.oval(x + 1, -52, 5, 4, RED, line=2.6)


HATS = {"cap": cap, "tall": tall_cap, "straw": straw_hat, "top": top_hat, "cocked": cocked_hat,
        "kerchief": kerchief, "cloth": pirate_cloth, "crown": lambda p, _: crown(p, (3, -108, 1.3), RED)}


def person(coat, hair, hat="", hat_colour=RED, beard=False, style=None, apron=None, skin=SKIN):
    def draw(p):
        for x in (-10, 11):
            p.shape([(x - 11, -9), (x, -13), (x + 13, -7), (x + 12, 1), (x - 10, 1)], WOOD, 3)
        if style:
            style(p, hair)
        p.shape(taper([(16, -46), (28, -37), (33, -26)], 6.4, 5.4), darker(coat, 0.12), 3)
        p.shape([(-16, -58), (16, -58), (24, -34), (29, -9, 0), (0, -5), (-29, -9, 0), (-24, -34)], coat, 6)
        if apron:
            p.shape([(-6, -50, 0), (14, -50, 0), (22, -14), (4, -10), (-12, -14)], apron, 3, line=LINE * 0.7)
        p.shape(taper([(-15, -46), (-25, -35), (-24, -24)], 6.4, 5.4), coat, 3)
        p.shape([(2, -116), (29, -106), (39, -80), (31, -56), (2, -49), (-28, -56), (-36, -80), (-25, -106)], hair, 5)
        p.shape([(7, -104), (30, -95), (36, -76), (28, -58), (6, -52), (-16, -58), (-24, -76), (-16, -95)], skin, 4)
        p.shape([(4, -113), (30, -103), (37, -86, 0), (22, -94), (10, -90, 0), (0, -97), (-26, -82, 0), (-24, -102)],
                hair, 0, line=LINE * 0.7)
        p.oval(-12, -64, 5, 3.4, "#ff9fae", opacity=0.7)
        if beard:
            p.shape([(-20, -70), (-4, -66), (8, -70), (22, -66), (35, -72), (29, -46), (8, -34), (-14, -46)], hair, 4)
        mouth(p, -2, -78, 0.72, "smile", False)
        for x, wide in ((-3, 1), (19, 0.86)):
            eye(p, x, -77, 0.68, wide, BROWN, "open", skin)
        if hat:
            HATS[hat](p, hat_colour)
    return draw


PEOPLE = {
    "girl": person(RED, GINGER, style=braids), "boy": person("#63bdec", BROWN, "cap", "#79c55b"),
    "child": person(GOLD, BLACK, style=bun, skin="#e9b58c"), "woman": person("#8f78cf", BLACK, style=bun, apron=CREAM),
    "man": person("#79c55b", GINGER, beard=True), "elder": person("#8d9bb8", GREY, "cap", "#6c7c9c", beard=True),
    "granny": person("#c98ac0", GREY, "kerchief", "#e58fb0"), "king": person("#a64f96", GREY, "crown", beard=True),
    "prince": person("#5a8fd8", FAIR, "crown"), "baker": person("#fffaee", BROWN, "tall", "#fffaee", apron="#f0dcb4"),
    "smith": person("#7c6a8c", BLACK, beard=True, apron=WOOD, skin="#d99a6c"),
    "fisher": person("#f0b63c", GREY, "straw", "#e8c878", beard=True),
    "sailor": person("#f4f0ff", GINGER, "cloth", "#3f83d8", beard=True),
    "pirate": person("#7a3f58", BLACK, "cloth", RED, beard=True),
    "captain": person("#3f5f9f", FAIR, "cocked", "#344a80"),
    "farmer": person("#5f9fc0", FAIR, "straw", "#f0d080", apron="#8a6b4a"),
    "widow": person("#6c5b80", BROWN, "kerchief", "#e6d4b0"),
    "mayor": person("#b9485a", GREY, "top", "#4d3a62", beard=True),
    "mayoress": person("#3f9a86", GINGER, "top", "#3f6a72"),
    "woodcutter": person("#d0604a", BLACK, "cap", "#5a8a4a", beard=True),
}


# ---- beasts -----------------------------------------------------------------------------------------------------

def snout(p, x, y, coat, size=1.0):
    """Eye, cheek and nose of a beast whose nose is at (x, y)."""
    p.oval(x, y, 4.6 * size, 3.8 * size, INK)
    p.oval(x - 21 * size, y - 9 * size, 4.2 * size, 5.4 * size, INK)
    p.oval(x - 19.6 * size, y - 11 * size, 1.7 * size, 2 * size, "#ffffff")
    p.oval(x - 26 * size, y + 2 * size, 4.6 * size, 3 * size, mix(coat, "#ff7f9a", 0.6))
    p.stroke([(x - 12 * size, y + 7 * size), (x - 6 * size, y + 8.5 * size), (x - 1 * size, y + 5 * size)], 2.4 * size)


def beast(coat, belly, ears, tail="", wool=False, horns="", tusk=False):
    """Four legs, a round body, a large head."""
    def draw(p):
        if tail == "brush":
            p.shape([(-34, -28), (-58, -22), (-74, -40), (-70, -62, 0), (-54, -50), (-40, -44)], coat, 4)
            p.shape([(-70, -62, 0), (-74, -42), (-64, -40, 0), (-62, -54)], belly, 0)
        elif tail:
            p.shape(ball(-42, -40, 8), coat, 2)
        for x in (-24, 18):
            p.shape(taper([(x + 8, -20), (x + 8, -3)], 6, 6), darker(coat, 0.2), 0)
        if wool:
            p.shape(puffs(-6, -38, 32, 22, 9), belly, 6, 3)
        else:
            p.shape([(-36, -52), (-8, -58), (22, -52), (32, -32), (20, -14), (-26, -14), (-42, -30)], coat, 6, 3)
        for x in (-26, 14):
            p.shape(taper([(x, -18), (x, -3)], 6.6, 6.6), coat, 2)
        if horns == "ram":
            p.shape(taper([(20, -84), (4, -92), (-6, -78), (2, -66), (12, -70)], 7, 2.6), "#e9cf9a", 3)
        elif horns:
            p.shape(taper([(24, -84), (20, -100), (6, -108)], 5, 1), "#e9cf9a", 2)
        for x, flip in ((16, 1), (34, -1)):
            shape = {"point": [(-8, 2, 0), (-8, -22, 0), (9, 0, 0)], "round": ball(0, -6, 9),
                     "flop": [(2, 2, 0), (-16, -6), (-20, 6), (-6, 8)]}[ears]
            if ears != "flop" or flip == 1:
                p.shape(place(shape, x, -80, 1, 0, flip), darker(coat, 0.06), 2)
        p.shape([(10, -80), (30, -84), (46, -74), (58, -62), (54, -50), (34, -46), (12, -50), (4, -66)], coat, 5, 3)
        if tusk:
            p.shape([(44, -54, 0), (48, -66, 0), (53, -53, 0)], CREAM, 0, line=2.4)
        snout(p, 56, -63, coat)
    return draw


def small(coat, ears, tail):
    """A mouse and its like: one round drop with a face."""
    def draw(p):
        if tail:
            p.stroke([(-20, -6), (-36, -4), (-42, -16), (-36, -24)], 6)
            p.stroke([(-20, -6), (-36, -4), (-42, -16), (-36, -24)], 2.4, "#f2a9a0")
        for x in (-10, 10):
            p.oval(x, -2, 7, 4, "#f2a9a0", line=3)
        if ears:
            p.shape(ball(0, -41, ears), coat, 2)
            p.oval(0, -41, ears * 0.5, ears * 0.55, "#f7b8b4")
        p.shape([(-22, -26), (-6, -40), (12, -36), (32, -16), (20, -4), (-12, -3), (-24, -10)], coat, 5, 2.5)
        snout(p, 31, -17, coat, 0.8)
    return draw


def hedgehog(p):
    for x in (-14, 12):
        p.oval(x, -3, 7, 4, "#c98d62", line=3)
    p.shape([(4, -28), (22, -26), (40, -13), (26, -4), (0, -4)], "#f3cfa2", 3)
    quills = [(-36, -4, 0), (-44, -14, 0), (-33, -17, 0), (-40, -29, 0), (-27, -29, 0), (-29, -42, 0), (-16, -37, 0),
              (-12, -49, 0), (-4, -39, 0), (6, -47, 0), (9, -35, 0), (20, -36, 0), (14, -22, 0), (10, -3, 0)]
    p.shape(quills, "#8f6a58", 5)
    snout(p, 39, -14, "#f3cfa2", 0.78)


def snail(p):
    p.shape([(-40, -1, 0), (-20, -14), (16, -14), (26, -36), (40, -38), (44, -22), (34, -1, 0)], "#f5d9a0", 4)
    for x in (30, 42):
        p.stroke([(x, -34), (x + 4, -50)], 4)
        p.oval(x + 4, -52, 4.6, 4.6, INK)
        p.oval(x + 5, -54, 1.6, 1.6, "#ffffff")
    p.stroke([(34, -24), (39, -22), (42, -26)], 2.2)
    p.shape(ball(-6, -32, 25), "#e58a5a", 6, 3)
    p.stroke([(12, -24), (4, -48), (-20, -44), (-20, -22), (-2, -20), (2, -34), (-8, -36)], 3.4)


def frog(p):
    for x, flip in ((-22, -1), (20, 1)):
        p.shape(place([(-8, -20), (10, -18), (18, -4), (10, 1), (-8, 1)], x, 0, 1, 0, flip), "#5fa84e", 3)
    p.shape([(-24, -38), (0, -44), (26, -38), (30, -16), (14, -2), (-12, -2), (-28, -16)], "#7cc862", 5, 3)
    p.shape(ball(2, -12, 14, 8), "#eaf2b0", 0, line=0)
    for x in (-13, 17):
        p.shape(ball(x, -45, 11), "#7cc862", 2)
        p.oval(x + 1, -46, 6, 7, "#fffbe8")
        p.oval(x + 2, -45, 3.6, 4.8, INK)
    p.stroke([(-14, -27), (4, -21), (22, -28)], 3)


def seal(p):
    coat = "#8fa3c4"
    p.shape([(-44, -8), (-64, -20, 0), (-58, -4), (-66, 2, 0), (-40, 0)], darker(coat, 0.1), 2)
    p.shape([(-46, -6), (-20, -26), (4, -44), (8, -70), (28, -78), (46, -62), (42, -34), (30, -8), (0, 0), (-30, 0)],
            coat, 7, 3)
    p.shape([(18, -14), (34, -8), (40, 2), (20, 2)], darker(coat, 0.12), 2)
    snout(p, 45, -60, coat)
    for y in (-54, -50):
        p.stroke([(40, y), (54, y + 2)], 1.6)


def turtle(p):
    for x in (-20, 16):
        p.shape(ball(x, -6, 9, 7), "#8fbf6a", 2)
    p.shape([(28, -18), (36, -38), (50, -40), (56, -28), (46, -16), (30, -10)], "#a5cf7a", 3)
    p.shape([(-38, -10), (-32, -34), (-4, -46), (24, -34), (34, -10), (0, -6)], "#4f9a7c", 6, 3)
    for x, y in ((-18, -22), (2, -30), (18, -18)):
        p.shape(ball(x, y, 7), "#7cc09a", 0, line=2.4)
    p.oval(48, -31, 3, 4, INK)
    p.stroke([(45, -22), (50, -21), (53, -24)], 2.2)


def mole_paws(p):
    p.shape([(26, -18), (44, -16), (48, -4), (30, -2)], "#f2a9a0", 2)


BEASTS = {
    "boar": beast("#a0705a", "#d0a080", "point", "ball", tusk=True), "bear": beast("#a8754a", "#e0b888", "round",
                                                                                   "ball"),
    "fox": beast("#f08a45", CREAM, "point", "brush"), "ram": beast("#e8c9a8", "#fffaee", "flop", wool=True,
                                                                   horns="ram"),
    "goat": beast("#f4ecdf", "#fffaee", "flop", "ball", horns="goat"), "mouse": small("#c9a58c", 10, True),
    "vole": small("#a8826a", 6, False), "hedgehog": hedgehog, "snail": snail, "frog": frog, "seal": seal,
    "turtle": turtle,
}


def mole(p):
    small("#6c5f78", 0, False)(p)
    mole_paws(p)


BEASTS["mole"] = mole


# ---- birds, fish, and what buzzes ---------------------------------------------------------------------------------

def bird(coat, belly, beak=GOLD, comb=None, long_beak=False):
    def draw(p):
        for x in (-4, 7):
            p.stroke([(x, -12), (x, -1), (x + 6, 0)], 3.4, "#d08a3c")
        p.shape([(-22, -22, 0), (-50, -34, 0), (-46, -24), (-50, -16, 0), (-24, -12)], darker(coat, 0.15), 2)
        reach = 66 if long_beak else 46
        p.shape([(26, -54, 0), (reach, -46, 0), (26, -41, 0)], beak, 2)
        if comb:
            p.shape([(0, -62, 0), (2, -80), (10, -70), (16, -82), (22, -70), (30, -74), (26, -60, 0)], comb, 2)
        p.shape([(-28, -24), (-8, -38), (0, -58), (16, -66), (30, -56), (28, -34), (16, -12), (-10, -9)], coat, 6, 3)
        p.shape([(28, -38), (22, -16), (4, -11), (8, -26)], belly, 0, line=0)
        p.shape([(-24, -28), (-2, -34), (8, -24), (-8, -14), (-30, -18, 0)], darker(coat, 0.1), 3)
        p.oval(18, -52, 4.4, 5.4, INK)
        p.oval(19.4, -54, 1.7, 2, "#ffffff")
    return draw


def owl(p):
    for x in (-8, 8):
        p.oval(x, -2, 6, 4, GOLD, line=3)
    p.shape([(-26, -62, 0), (-16, -58), (0, -60), (16, -58), (26, -62, 0), (28, -30), (14, -4), (-14, -4), (-28, -30)],
            "#a98058", 6, 3)
    p.shape(ball(0, -20, 14, 15), "#f0d8ac", 0, line=0)
    for x in (-11, 11):
        eye(p, x, -44, 0.85, 1, GOLD, "dreamy", "#a98058")
    p.shape([(-4, -37, 0), (4, -37, 0), (0, -29, 0)], GOLD, 0, line=2.6)


def fish(coat, fin, size=1.0, teeth=False, lamp=False):
    """It swims at the height of its place, as do whales."""
    def draw(p):
        def at(points):
            return place(points, 0, 0, size)
        p.shape(at([(-24, 0), (-44, -18, 0), (-38, 0), (-44, 18, 0)]), fin, 2)
        p.shape(at([(-8, -14, 0), (-4, -30, 0), (14, -14, 0)]), fin, 2)
        p.shape(at([(-28, 0), (-8, -18), (18, -16), (34, 0), (18, 15), (-8, 17)]), coat, 5 * size, 3)
        p.shape(at([(-2, 4, 0), (-14, 14), (4, 12)]), fin, 0, line=2.6)
        x, y = 18 * size, -5 * size
        p.oval(x, y, 5 * size, 5.6 * size, "#ffffff", line=2)
        p.oval(x + 1.4 * size, y, 2.6 * size, 3.4 * size, INK)
        if teeth:
            p.shape(at([(12, 6, 0), (32, 1, 0), (26, 10), (16, 11)]), "#7d2647", 0, line=2.6)
            for tooth in (16, 21, 26):
                p.shape(at([(tooth - 2, 5, 0), (tooth + 2, 4, 0), (tooth, 9, 0)]), "#ffffff", 0, line=0)
        else:
            p.stroke(at([(23, 6), (28, 7), (31, 3)]), 2.4)
        if lamp:
            p.stroke(at([(4, -18), (16, -36), (36, -32)]), 3.4)
            p.oval(*at([(38, -29)])[0], 7 * size, 7 * size, "#fff2a0", line=3)
    return draw


def whale(p):
    coat = "#6f8fd0"
    p.shape([(-60, -24), (-86, -52, 0), (-74, -54), (-66, -46), (-54, -56), (-44, -50, 0), (-46, -20)], coat, 3)
    p.shape([(-66, -18), (-30, -42), (20, -56), (60, -40), (72, -10), (50, 10), (-20, 12), (-56, 0)], coat, 8, 4)
    p.shape([(68, -6), (50, 8), (-20, 11), (-46, 2), (0, -4)], "#e6edff", 0, line=3)
    p.oval(46, -18, 4, 5.4, INK)
    p.stroke([(24, -58), (22, -76), (8, -84)], 5, "#8fd0f4")
    p.stroke([(24, -58), (26, -78), (40, -84)], 5, "#8fd0f4")


def bee(p):
    for x, turn in ((-8, -20), (5, 12)):
        p.oval(x, -17, 8, 13, "#eaf6ff", turn, 2.8)
    p.shape(ball(0, 0, 17, 12.5), "#ffcf4a", 3, 2)
    for x in (-7, 1):
        p.stroke([(x, -11), (x + 1, 0), (x, 11)], 4.6)
    p.oval(10, -2, 2.6, 3.2, INK)


def moth(p):
    for x, flip in ((-2, 1), (2, -1)):
        p.shape(place([(0, 2, 0), (-26, -22), (-34, -6), (-20, 4), (-26, 16), (-10, 14)], x, 0, 1, 0, flip), "#e8d6f4",
                3, 2)
        p.oval(x - 20 * flip, -8, 4, 4, "#b08fd0")
    p.shape(taper([(0, -10), (0, 14)], 5, 3), "#a58a78", 0)
    for x in (-7, 7):
        p.stroke([(0, -11), (x, -22)], 2.4)


CREATURES = {
    "gull": bird("#fffaee", "#ffffff"), "crow": bird("#5c5478", "#7a719a", "#8d88a0"),
    "wren": bird("#c08a5c", "#f3d8b0", "#8a6b4a"), "woodpecker": bird("#4d5f80", "#fff4dc", "#d9c08c", RED, True),
    "cuckoo": bird("#8fa3b8", "#eef2f6"), "cock": bird("#e87a4a", "#ffcf7a", GOLD, RED),
    "goose": bird("#fffaee", "#fffaee", "#ff9a3c"), "owl": owl,
    "fish": fish("#ff9f6a", "#ffd07a"), "herring": fish("#9fc4e8", "#6f9fd0"),
    "pike": fish("#8fae6a", "#5f8a58", 1.7, True),
    "shark": fish("#8d9ab8", "#6c7a9c", 2.2, True), "angler": fish("#7a5fa0", "#5a4580", 2.0, True, True),
    "whale": whale, "bee": bee, "moth": moth,
}
