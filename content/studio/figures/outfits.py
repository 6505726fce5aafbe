"""What tells the keeper's outfits apart, besides their colour: what he carries, and what is sewn on the cloth."""
from features import CREAM, GOLD, RED, held, star
from pen import LINE, darker, lighter, place, taper

WOOD, STEEL, STRAW = "#a9714b", "#b9c4d6", "#e0b068"


def basket(part, x, y, _):
    part.stroke(place([(-12, 24), (-9, 2), (9, 2), (12, 24)], x, y), 4)
    for dx, dy, colour in ((-8, 19, RED), (8, 20, "#f0a04a"), (0, 14, RED)):
        part.shape(place([(-4, 10, 0), (-3, 1), (3, 1), (4, 10, 0)], x + dx, y + dy), CREAM, shade=0, line=3)
        part.shape(place([(-10, 3), (-6, -7), (6, -7), (10, 3), (0, 5)], x + dx, y + dy), colour, shade=2, line=3)
        part.oval(x + dx - 2, y + dy - 3, 2, 1.6, CREAM)
    part.shape(place([(-17, 26, 0), (17, 26, 0), (13, 44), (-13, 44)], x, y), STRAW, shade=3)
    part.stroke(place([(-15, 34), (0, 36), (15, 34)], x, y), 2.4, darker(STRAW, 0.3))


def oar(part, x, y, _):
    part.shape(place(taper([(0, 36), (0, -46)], 3.6, 3.6), x, y, turn=8), WOOD, shade=2)
    part.shape(place([(-5, -40, 0), (-10, -54), (-9, -76), (0, -82), (9, -76), (10, -54), (5, -40, 0)], x, y, turn=8),
               CREAM, shade=4, light=2)
    part.stroke(place([(-9, -66), (0, -64), (9, -66)], x, y, turn=8), 6, RED)


def toasting_fork(part, x, y, _):
    """With a marshmallow, done on one side."""
    part.shape(place(taper([(0, 14), (0, -40)], 2.8, 2.4), x, y, turn=24), STEEL, shade=1)
    part.shape(place([(-10, -38), (-9, -56), (0, -60), (9, -56), (10, -38), (0, -34)], x, y, turn=24), CREAM, shade=0)
    part.shape(place([(-8, -50), (0, -58), (8, -50), (0, -46)], x, y, turn=24), "#e0a35c", shade=0, line=0)


def umbrella(part, x, y, colour):
    part.shape(place(taper([(0, 14), (0, -44)], 2.6, 2.6), x + 8, y, turn=20), WOOD, shade=0)
    canopy = [(-36, -40, 0), (-28, -62), (0, -76), (28, -62), (36, -40, 0), (24, -46), (12, -40, 0), (0, -46),
              (-12, -40, 0), (-24, -46)]
    part.shape(place(canopy, x + 8, y, turn=20), colour, shade=4, light=3)
    for side in (-12, 12):
        part.stroke(place([(side * 0.2, -74), (side * 0.9, -60), (side, -41)], x + 8, y, turn=20), 2.6)


def telescope(part, x, y, _):
    for start, end, wide, colour in ((-22, 2, 6, GOLD), (0, 20, 8, "#7a57a8"), (18, 38, 10.4, GOLD)):
        part.shape(place([(start, -wide, 0), (end, -wide - 1, 0), (end, wide + 1, 0), (start, wide, 0)], x, y, turn=-38),
                   colour, shade=3, light=1.6)


def lantern(part, x, y, colour):
    held(part, "lantern", x, y + 2, 1.1, colour)


def pocket(body, _):
    """As large as an egg."""
    body.oval(16, -26, 5, 6.4, CREAM, line=LINE * 0.6)


def leaves(body, accent):
    """Along the hem."""
    for x in (-20, -7, 7, 20):
        body.shape(place([(0, -4, 0), (-6, 4), (0, 13, 0), (6, 4)], x, -13), accent, shade=2, line=3)


def waves(body, accent):
    for x, y, colour in ((22, -22, CREAM), (23.4, -15, accent)):
        body.stroke([(x * step / 3, y - 2.4 * (step % 2)) for step in range(-3, 4)], 4, colour)


def patches(body, accent):
    """Where sparks have fallen."""
    for x, y, turn in ((-15, -24, 10), (17, -14, -12)):
        body.shape(place([(-6, -6, 0), (6, -6, 0), (6, 6, 0), (-6, 6, 0)], x, y, turn=turn), accent, shade=0, line=2.6)


def shawl(body, accent):
    body.shape([(-17, -58, 0), (17, -58, 0), (24, -38, 0), (12, -34), (2, -22, 0), (-12, -34), (-25, -38, 0)], accent,
               shade=3, line=LINE * 0.8)


def stars(body, _):
    for x, y, size in ((-17, -32, 1), (-8, -16, 0.7), (17, -40, 0.7), (20, -18, 1)):
        body.shape(place(star(6, 2.8, 0, 0), x, y, size), lighter(GOLD, 0.3), shade=0, line=0)


# What is carried, and what is sewn on, by the look of the main outfit.
OUTFITS = {"neutral": (lantern, pocket), "tree": (basket, leaves), "water": (oar, waves), "fire": (toasting_fork, patches),
           "storm": (umbrella, shawl), "night": (telescope, stars)}
