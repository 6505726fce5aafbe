"""What each role does in battle beside its attack, and the words for it."""
from types import SimpleNamespace

from sheet import by_id, design
from texts import text

SYNERGIES = by_id("arsenal/synergies")


def read_duties():
    """An empty cell repeats the one above."""
    duties, above = {}, SimpleNamespace()
    for row in design("arsenal/roles"):
        above = SimpleNamespace(**{column: getattr(above, column) if value == "" else value
                                   for column, value in vars(row).items()})
        duties[above.role, above.grade] = above
    return duties


DUTIES = read_duties()  # by role and grade
SYNERGY_LEVELS = range(1, 4)


def levels(cell):
    """The values of the first level, the second …"""
    return str(cell).split()


def synergies_of(role):
    """Of all weapons and buffs that a dragon of this role may have."""
    used = " ".join(f"{duty.skill} {duty.buffs}" for (of_role, _), duty in DUTIES.items() if of_role == role).split()
    return [synergy for synergy in SYNERGIES.values() if set(synergy.on.split()) & set(used)]


def extra_text(role, level):
    return f"Str_{role}_Extra_{level}"


def synergy_text(role, level):
    return f"Str_{role}_Synergy_{level}"


def derive():
    for role in dict.fromkeys(role for role, _ in DUTIES):
        duty = DUTIES[role, "Rare"]
        for level, value in enumerate(levels(duty.conditionValue), 1):
            text("characters", extra_text(role, level), duty.extra_about.format(value))
        chances = [(synergy.about, levels(synergy.rate)) for synergy in synergies_of(role)]
        for level in SYNERGY_LEVELS:
            text("characters", synergy_text(role, level),
                 " ".join(about.format(f"{float(rates[level - 1]):.0%}") for about, rates in chances))
    for condition in design("arsenal/conditions"):
        if condition.name:
            text("characters", f"Str_Condition_{condition.id}", condition.name)
    for synergy in SYNERGIES.values():
        text("characters", f"Str_Synergy_{synergy.id}", synergy.text)
    for boss in design("arsenal/bosses"):
        if boss.message:
            text("characters", f"Str_Ultimate_{boss.id}", boss.message)
