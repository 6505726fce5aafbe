"""A dragon from an element, a grade, a stage and a seed."""
import math
import random
from collections import namedtuple

from features import (CREAM, GOLD, RED, SKY, collar, crest, crown, ear, face, gem, held, horn, mouth, scarf, shout,
                      star_point, tail_tip, wing)
from figure import ELEMENTS, Figure
from pen import INK, darker, lighter, mix, place, taper

# size of wings, of crest and horns
GRADES = {"common": (0.62, 0.62), "rare": (0.82, 0.82), "epic": (1.0, 1.0), "legendary": (1.16, 1.14),
          "chronicle": (1.26, 1.22)}
# size of the body, of the head, of wings and horns
STAGES = {"egg": (0, 0, 0), "hatchling": (0.76, 1.08, 0.56), "young": (0.86, 1.0, 0.78), "adult": (1.0, 1.0, 1.0)}

# Feet are places along x; shoulders are the near one, then the far one.
Family = namedtuple("Family", "outline head head_size feet shoulders tail wing_root")
FAMILIES = {
    "puff": Family(
        outline=[(0, -60), (24, -50), (34, -28), (24, -7), (-2, -3), (-28, -8), (-37, -29), (-24, -51)],
        head=(6, -82), head_size=1.12, feet=(-16, 15), shoulders=((-21, -44), (25, -42)),
        tail=[(-24, -13), (-46, -6), (-62, -16), (-62, -36)], wing_root=(-18, -50)),
    "drake": Family(
        outline=[(8, -84), (18, -68), (25, -38), (18, -8), (-2, -4), (-20, -8), (-26, -32), (-12, -62)],
        head=(15, -103), head_size=0.94, feet=(-12, 13), shoulders=((-13, -52), (20, -52)),
        tail=[(-15, -14), (-38, -5), (-57, -14), (-59, -40)], wing_root=(-13, -64)),
    "stomp": Family(
        outline=[(-12, -61), (16, -56), (35, -40), (32, -14), (-2, -8), (-33, -10), (-45, -34), (-34, -55)],
        head=(29, -80), head_size=1.1, feet=(-28, 19), shoulders=((-12, -20), (29, -20)),
        tail=[(-36, -28), (-56, -20), (-71, -32), (-72, -52)], wing_root=(-20, -52)),
    "wyrm": Family(
        outline=[(9, -78), (20, -60), (18, -42), (25, -24), (14, -8), (-10, -6), (-27, -16), (-23, -34), (-8, -50),
                 (-8, -68)],
        head=(14, -97), head_size=0.98, feet=(), shoulders=((-5, -46), (18, -48)),
        tail=[(-8, -13), (-42, -5), (-60, -15), (-59, -38)], wing_root=(-8, -60)),
}


class Dragon(Figure):
    def __init__(self, element, grade="common", stage="adult", seed=0, family=None):
        super().__init__(element)
        self.choose_traits(random.Random(f"{element} {seed}"), family)
        self.grade, self.stage, self.rank = grade, stage, list(GRADES).index(grade)
        self.weight = "light" if stage in ("egg", "hatchling") else "heavy" if self.family == "stomp" else "normal"
        self.scale = {"egg": 0.7, "hatchling": 0.75, "young": 0.88, "adult": 1.0}[stage]
        if stage == "egg":
            self.egg()
        else:
            self.build()

    def choose_traits(self, dice, family):
        """Stages of one dragon share its seed, so all choices are made here, in a fixed order."""
        skins, irises = ELEMENTS[self.element].skins, ELEMENTS[self.element].irises
        self.skin = mix(dice.choice(skins), dice.choice(skins), 0.3)
        self.iris = dice.choice(irises)
        self.family = family or dice.choice(list(FAMILIES))
        self.markings = dice.choice(("none", "spots", "stripes", "cap", "freckles"))
        self.lid = dice.choice(("open", "open", "open", "open", "open", "keen", "keen", "dreamy"))
        self.smile, self.fang = dice.choice(("smile", "grin", "cat")), dice.random() < 0.45
        self.thing = dice.choice((None, "wand", "lantern", "sword", "balloon", "book", "blossom", "biscuit"))
        self.cloth = dice.choice((RED, "#5aa9e6", "#ffb938", "#7cc576", "#9b7fe0"))
        self.cheek = dice.uniform(0, 3)
        # Many have a grandparent of another element: its horns, crest or tail, in their own colours.
        grandparent = ELEMENTS[dice.choice(list(ELEMENTS))]
        inherited = dice.choice(("horn", "crest", "tail", None, None))
        if inherited:
            setattr(self, inherited, getattr(grandparent, inherited))
        self.accent = dice.choice((self.accent, self.accent, lighter(self.accent, 0.28)))

    def build(self):
        """Here and below, b is the size of the body and s or h that of the head, both 1 for an adult."""
        if self.stage == "hatchling":
            self.family = "puff"  # they all sit alike in their shell
        outline, centre, head, feet, shoulders, tail, back = FAMILIES[self.family]
        b, h, growth = STAGES[self.stage]
        wings, horns = (size * growth for size in GRADES[self.grade])
        baby = self.stage == "hatchling"
        chest = (centre[0] * b, (centre[1] + 26) * b)
        self.head_size = head * h
        self.head = (centre[0] * b + (1 - b) * 3, chest[1] - 26 * self.head_size * (0.9 if baby else 1.0))
        neck = (self.head[0] - 4 * h, self.head[1] + 27 * self.head_size)

        if self.grade == "chronicle":
            self.halo(self.part("halo", "head", self.head))
        if wings > 0.9:
            far = self.part("wing_far", "body", place([(-back[0] * 0.7 + 8, back[1] - 6)], 0, 0, b)[0])
            wing(far, self.wing, (*far.pivot, wings * 0.95, 4, -1), darker(self.accent, 0.14), darker(self.skin, 0.1),
                 self.second, self.rank > 2)
        self.grow_tail(tail, b, horns)
        near = self.part("wing_near", "body", place([back], 0, 0, b)[0])
        wing(near, self.wing, (*near.pivot, wings, 9), self.accent, self.skin, self.second, self.rank > 2)
        if self.family == "stomp" and not baby:
            for name, x in (("leg_far", -14), ("arm_far", 31)):
                self.paw(self.part(name, "root", (x * b, -22 * b)), x * b, b, darker(self.skin, 0.16))

        body = self.part("body", "root", (0, -6 * b))
        self.torso(body, outline, b)
        self.legs(() if baby else feet, b)
        if self.family != "stomp":
            self.arms(shoulders, b)
        self.neckwear(body if self.family == "wyrm" else self.part("collar", "body", neck), *neck, 18 * self.head_size)
        self.skull(horns)
        if baby:
            self.shell()

    def grow_tail(self, tail, b, horns):
        part = self.part("tail", "body", place(tail[:1], 0, 0, b)[0])
        line = place(tail, 0, 0, b)
        tail_tip(part, self.tail, (*line[-1][:2], (0.66 + 0.4 * horns) * (0.75 + 0.25 * b), -10), self.accent,
                 self.second)
        part.shape(taper(line, 11 * b, 4.6 * b), self.skin, shade=5 * b)

    def legs(self, feet, b):
        for name, x in zip(("leg_near", "leg_far"), feet):
            if self.family == "stomp" and name == "leg_far":
                name = "arm_near"
            part = self.part(name, "root", (x * b, -12 * b))
            if self.family == "stomp" and name == "leg_near":
                part.shape(place([(-17, -6), (-18, -24), (-4, -35), (11, -29), (14, -10)], x * b, 0, b),
                           self.skin, shade=3 * b, open=True)
            self.paw(part, x * b, b, self.skin)

    def torso(self, part, outline, b):
        if self.family == "wyrm":
            part.shape(place([(-34, -8), (-30, -22), (0, -28), (30, -22), (36, -9), (24, 0), (-22, 0)], 0, 0, b),
                       self.skin, shade=7 * b)
        part.shape(place(outline, 0, 0, b), self.skin, shade=7 * b)
        if self.family == "stomp":
            part.shape(place([(14, -50), (31, -44), (32, -28), (24, -14), (10, -11), (4, -26)], 0, 0, b),
                       self.belly, shade=0, line=0)
            return
        shift, low = {"puff": (5, -27), "drake": (6, -36), "wyrm": (8, -44)}[self.family]
        wide, tall = {"puff": (20, 20), "drake": (12, 26), "wyrm": (8, 23)}[self.family]
        part.oval(shift * b, low * b, wide * b, tall * b, self.belly)
        for i in (-0.35, 0.1, 0.55):
            y, reach = (low + tall * i) * b, wide * b * math.sqrt(1 - i * i) * 0.78
            part.stroke([(shift * b - reach, y), (shift * b, y + 2.4 * b), (shift * b + reach, y)], 2 * b,
                        darker(self.belly, 0.22))

    def paw(self, part, x, b, skin):
        part.shape(place([(-10, -13), (3, -16), (12, -9), (16, -2), (11, 1.5), (-9, 1.5), (-13, -4)], x, -1, b),
                   skin, shade=4 * b)
        for dx in (4, 10):
            part.stroke(place([(dx, -4.6), (dx + 0.8, 0)], x, -1, b), 2.4 * b)

    def arms(self, shoulders, b):
        (ax, ay), (bx, by) = (place([p], 0, 0, b)[0] for p in shoulders)
        holds = self.thing if self.stage == "adult" and self.rank > 0 else None
        far = self.part("arm_far", "body", (bx, by))
        hand = (bx + (21 if holds else 15) * b, by + (6 if holds else 9) * b)
        if holds:
            lean = {"lantern": 0, "balloon": 30}.get(holds, 12)
            held(self.part("prop", "arm_far", hand, behind=far), holds, *hand, 1.25 * b, self.cloth, lean)
        far.shape(taper([(bx - 3 * b, by - 1), (bx + 8 * b, by + 9 * b), hand], 6.2 * b, 5.4 * b),
                  self.skin, shade=3 * b)
        near = self.part("arm_near", "body", (ax, ay))
        near.shape(taper([(ax, ay), (ax - 4 * b, ay + 12 * b), (ax + 4 * b, ay + 21 * b)], 6.4 * b, 5.6 * b),
                   self.skin, shade=3 * b, open=True)

    def neckwear(self, part, x, y, wide):
        if self.stage == "hatchling" or self.rank == 0:
            return
        if self.rank == 1:
            scarf(part, x, y, wide, self.cloth)
        else:
            collar(part, x, y, wide, RED if self.rank == 2 else SKY)

    def skull(self, horns):
        x, y = self.head
        s, skin = self.head_size, self.skin
        hair = self.part("crest", "head", (x - 8 * s, y - 16 * s))
        crest(hair, self.crest, x - 2 * s, y + 1 * s, s, horns, self.accent, self.second)
        droop = 62 if self.ear == "long" else 0
        for name, dx, dy, turn, flip, tint in (("ear_far", 23, -15, 38 + droop, -1, darker(skin, 0.12)),
                                               ("ear_near", -24, -11, -44 - droop, 1, skin)):
            part = self.part(name, "head", (x + dx * s, y + dy * s))
            ear(part, self.ear, (*part.pivot, s * (0.62 + 0.38 * horns) * (0.86 if flip < 0 else 1), turn, flip), tint,
                self.accent, self.second)
        head = self.part("head", "body", (x - 3 * s, y + 21 * s))
        bone = "#ffe08a" if self.horn == "moon" else "#fff0cf"
        for dx, dy, turn, flip in ((20, -20, 20, -1), (-16, -20, -14, 1)):
            horn(head, self.horn, (x + dx * s, y + dy * s, s * (0.4 + 0.6 * horns), turn, flip), bone, self.rank > 1)
        c = self.cheek
        outline = [(-3, -27), (15, -25.5), (27, -14), (31, -1), (35 + c * 0.6, 10), (25, 22.5), (3, 26), (-19, 23.5),
                   (-31 - c, 10), (-31, -8), (-20, -22)]
        head.shape(place(outline, x, y, s), skin, shade=7 * s, light=3.2 * s)
        self.mark(head, x, y, s)
        head.oval(x + 14 * s, y + 15 * s, 17.5 * s, 9 * s, self.belly)
        head.oval(x - 17 * s, y + 12 * s, 6 * s, 4 * s, "#ff6f86", opacity=0.55)
        for dx in (9, 16):
            head.oval(x + dx * s, y + 12.4 * s, 1.5 * s, 1.8 * s, INK)
        mouth(self.part("mouth", "head", (x + 14 * s, y + 16 * s)), x, y, s, self.smile, self.fang)
        shout(self.part("shout", "head", (x + 14 * s, y + 16 * s), hidden=True), x, y, s)
        eyes = self.part("eyes", "head", (x + 6 * s, y + 1 * s))
        shut = self.part("shut", "head", (x + 6 * s, y + 1 * s), hidden=True)
        face(eyes, shut, x, y, s, self.iris, self.lid, skin)
        if self.rank >= 3:
            crown(self.part("crown", "head", (x + 2 * s, y - 25 * s)), (x + 3 * s, y - 25 * s, s * 0.92, 4),
                  RED if self.rank == 3 else SKY)

    def mark(self, part, x, y, s):
        tone = darker(self.skin, 0.26)
        if self.markings == "spots":
            for dx, dy, r in ((-22, -6, 3.4), (-16, -14, 2.6), (-25, 3, 2.2)):
                part.oval(x + dx * s, y + dy * s, r * s, r * s, tone)
        elif self.markings == "stripes":
            for dx in (0, 7, 14):
                part.stroke([(x + dx * s, y - 23 * s), (x + (dx + 0.6) * s, y - (17 if dx != 7 else 14.5) * s)], 3 * s,
                            tone)
        elif self.markings == "cap":
            part.shape(place([(-3, -24, 0), (7, -14), (18, -22, 0), (8, -24.5)], x, y, s),
                       lighter(self.skin, 0.55), shade=0, line=0)
        elif self.markings == "freckles":
            for dx, dy in ((-20, 6), (-14, 7.4), (-17, 3.4)):
                part.oval(x + dx * s, y + dy * s, 1.2 * s, 1.2 * s, tone)

    def halo(self, part):
        x, y = self.head
        part.oval(x, y - 6, 55, 55, "#fff0a8", opacity=0.4)
        circle = [star_point(angle, 55, x, y - 6) for angle in range(0, 361, 30)]
        part.stroke(circle, 9.5)
        part.stroke(circle, 4.4, GOLD)
        for angle in range(-120, 121, 40):
            gem(part, *star_point(angle, 55, x, y - 6), 9, SKY if angle % 80 else RED)

    def shell(self):
        part = self.part("shell", "body", (0, -4))
        colour = mix(CREAM, self.skin, 0.12)
        rim = [(-34, -27, 0), (-23, -18, 0), (-13, -28, 0), (-1, -18, 0), (11, -28, 0), (22, -18, 0), (33, -27, 0)]
        part.shape(rim + [(31, -9), (15, 1), (-15, 1), (-32, -9)], colour, shade=6)
        part.oval(-9, -8, 4.4, 3.6, self.accent)
        part.oval(9, -6, 3, 2.6, self.skin)

    def egg(self):
        self.head, self.head_size = (0, -52), 1.4
        body = self.part("body", "root", (0, -2))
        if self.rank > 1:
            for name, flip in (("wing_far", -1), ("wing_near", 1)):
                part = self.part(name, "body", (-36 * flip, -56), behind=body)
                wing(part, self.wing, (*part.pivot, 0.46 + 0.08 * self.rank, 8 * flip, flip), self.accent, self.skin,
                     self.second, self.rank > 2)
        body.shape(place([(0, -84), (20, -73), (33, -42), (27, -11), (0, 0), (-27, -11), (-33, -42), (-20, -73)], 0, 0,
                         1.4), mix(CREAM, self.skin, 0.5), shade=13, light=6)
        for x, y, size, turn in ((-18, -74, 0.9, -12), (17, -62, 0.7, 10), (17, -90, 0.6, 14), (-22, -18, 0.6, -16),
                                 (17, -24, 0.7, 12)):
            size *= 0.7 if self.tail == "fluke" else 1
            tail_tip(body, self.tail, (x, y + 8 * size, size, turn), self.accent, self.second, 0)
        if self.rank > 0:
            band = [(-44, -50), (0, -39), (44, -50)]
            body.stroke(band, 16)
            body.stroke(band, 9, self.cloth if self.rank == 1 else GOLD)
            gem(body, 0, -39, 13, RED if self.rank < 3 else SKY)
        if self.rank > 2:
            crown(body, (0, -113, 1.3, 0), RED if self.rank == 3 else SKY)
