"""What dragons and foes have in common: the colours and forms of an element, and a list of parts.

(0, 0) is the ground between the feet, y grows downwards, the figure looks to the right.
"""
from collections import namedtuple

from pen import Part

# A figure picks one of the skins and irises. The accent is for crests and membranes, the second for what lies on them.
# The rest are forms that features.py knows.
Element = namedtuple("Element", "skins irises belly accent second ear horn crest wing tail")
ELEMENTS = {
    "fire": Element(
        skins=("#f4694a", "#ff8f45", "#e2556a"), irises=("#ff9a2e", "#35b59a"),
        belly="#ffe3a6", accent="#ffb52e", second="#fff0a0",
        ear="point", horn="thorn", crest="flame", wing="bat", tail="flame"),
    "water": Element(
        skins=("#5fb9ee", "#56cfd0", "#6f9cf0"), irises=("#2f9be0", "#f2a93b"),
        belly="#e6f7f2", accent="#3f83d8", second="#a8ecf2",
        ear="fin", horn="none", crest="sail", wing="fin", tail="fluke"),
    "tree": Element(
        skins=("#86cb5e", "#a9cf55", "#5fbf8a"), irises=("#58b04a", "#f0923a"),
        belly="#f6f0b8", accent="#4b9a48", second="#ff9fb0",
        ear="leaf", horn="antler", crest="leaves", wing="leaf", tail="leaf"),
    "neutral": Element(
        skins=("#ffd98c", "#f6c9a4", "#f3e3c3"), irises=("#c9803a", "#4a9be0"),
        belly="#fff8e6", accent="#e79a5b", second="#fff4dc",
        ear="long", horn="ram", crest="cloud", wing="feather", tail="star"),
    "storm": Element(
        skins=("#b79cf0", "#94a8f2", "#d39be6"), irises=("#8a5fe0", "#f2b52e"),
        belly="#f4ecff", accent="#ffd447", second="#fff6b0",
        ear="bolt", horn="thorn", crest="spikes", wing="sharp", tail="bolt"),
    "night": Element(
        skins=("#6c5bb8", "#7a57a8", "#4f65ad"), irises=("#f06aa8", "#4fd0c0"),
        belly="#d9c8f6", accent="#f08cc0", second="#ffe08a",
        ear="bat", horn="moon", crest="spikes", wing="bat", tail="moon"),
}


class Figure:
    """Each kind also sets `weight`, its class of the clips, and `scale`, its size on the field."""

    def __init__(self, element):
        look = ELEMENTS[element]
        self.element, self.belly, self.accent, self.second = element, look.belly, look.accent, look.second
        self.ear, self.horn, self.crest, self.wing, self.tail = look.ear, look.horn, look.crest, look.wing, look.tail
        self.parts = []  # backmost first
        self.head, self.head_size = (0, -40), 1.0  # where its face is

    def part(self, name, parent, pivot, hidden=False, behind=None):
        """A new part to draw into, in front of all others or just behind one."""
        part = Part(name, parent, pivot, hidden)
        self.parts.insert(self.parts.index(behind) if behind else len(self.parts), part)
        return part
