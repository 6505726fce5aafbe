"""The templates that are written, and how a sheet's settings read in them."""
import re
import sys

templates = {}  # name -> its text without the name

# What a setting switches on.
SWITCHES = {
    "speedMultiplyCurve": "useSpeedMultiplyCurve", "randomSpeed": "useRandomSpeed",
    "homingAngularSpeedMultiplyCurve": "usehomingAngularSpeedMultiplyCurve",
    "positionNormalizedCurve": "usePositionNormalizedCurve", "positionXOffset": "usePositionXOffset",
    "positionYOffset": "usePositionYOffset", "positionZOffset": "usePositionZOffset",
    "retargetingOnTime_Delay": "retargetingOnTime", "resetTargetOnHit_Dealy": "resetTargetOnHit",
    "arcVerticalAngleRandomRange": "useRandomDirection", "arcHorizontalAngleRandomRange": "useRandomDirection",
}


def number(value):
    return f"{round(value, 4) + 0:g}"


def written(value):
    if isinstance(value, bool):
        return str(value).lower()
    return number(value) if isinstance(value, float) else str(value)


def lines(**fields):
    """A line for each field; `a__b` is a.b."""
    return [f"{name.replace('__', '.')} = {written(value)}" for name, value in fields.items()]


def part(name, *contents):
    """An object with what it has, for the lines of its parent."""
    return [name, *("  " + line for line in contents)]


def template(name, classes, contents):
    """What names it. Equal ones are written once, and others of the same name get a number."""
    text = "\n  ".join([f" : {classes}", *contents]) + "\n"
    free, count = name, 1
    while templates.setdefault(free, text) != text:
        count += 1
        free = f"{name}-{count}"
    return f"@{free}"


def curve(keys):
    """Rises and falls between its keys, but never beyond them."""
    points = [tuple(map(float, key.split(":"))) for key in keys.split()]
    slopes = [(b[1] - a[1]) / (b[0] - a[0]) for a, b in zip(points, points[1:])] or [0]
    inner = [0 if a * b <= 0 else 2 * a * b / (a + b) for a, b in zip(slopes, slopes[1:])]
    tangents = [slopes[0], *inner, slopes[-1]][:len(points)]
    return " | ".join(f"{number(time)} {number(value)} {number(slope)} {number(slope)}"
                      for (time, value), slope in zip(points, tangents))


def settings(cell):
    """The lines of a cell such as `noDamage; speedMultiplyCurve=0:1.2 0.5:0.9`."""
    for setting in filter(None, map(str.strip, str(cell).split(";"))):
        name, _, value = setting.partition("=")
        owner = name.rpartition(".")[0]
        if owner or name in SWITCHES:
            yield f"{SWITCHES.get(name) or owner + '.enabled'} = true"
        if re.match(r"[\d.]+:", value):
            yield f"{name}.keys = {curve(value)}"
        else:
            yield f"{name} = {value or 'true'}"


def write_all(folder):
    folder.mkdir(parents=True)
    for name, text in templates.items():
        (folder / f"{name}.txt").write_text(name + text, encoding="utf-8")


def fail(message):
    sys.exit(f"arsenal: {message}")
