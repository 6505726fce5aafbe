"""Conditions, synergies, and what is seen of both."""
from effects import LENGTHS, effect_lines
from sheets import CONDITIONS, FIGURES, METRE, SYNERGIES, UNDER_FIGURES
from template import lines, part, settings, template

BEFORE_ITS_OWNER = 0.3  # metres, so that it covers nobody else's face
BADGE_HEIGHT, BADGE_STEP = 34, 32
SECONDS_OF_ONE_PLAY = 1


def mark(name, effect, badge, place, plays_once=False):
    """The template of what moves with somebody: an aura, a badge at the feet, or both."""
    contents = lines(hasLifeTime=True, lifeTime=SECONDS_OF_ONE_PLAY) if plays_once else []
    if effect:
        contents += part("aura : Effect", f"position = {BEFORE_ITS_OWNER} 0 0",
                         *effect_lines(effect, None, FIGURES, repeats=not plays_once))
    if badge:
        contents += part("badge : Sprite", f"position = {BEFORE_ITS_OWNER} 0 {place * BADGE_STEP / METRE:g}",
                         *lines(picture=f"fx/badge_{badge}", height=BADGE_HEIGHT, order=FIGURES))
    return template(name, "JPoolObject, JTargetTransformFollower", contents) if contents else "none"


def states(cell):
    """The lines for each count of stacks: of `a/b` the second has b."""
    found = [setting.partition("=") for setting in map(str.strip, cell.split(";")) if setting]
    count = max((len(value.split("/")) for _, _, value in found), default=1)
    for index in range(count):
        for name, _, value in found:
            option, _, field = name.partition(".")
            values = value.split("/")
            yield f"stateList.{index}.{option}.enabled = true"
            if field:
                yield f"stateList.{index}.{name} = {values[min(index, len(values) - 1)] or 'true'}"


def condition(row):
    hold = mark(f"mark-{row.id}", row.effect, row.badge, row.place or 0, plays_once=not row.duration)
    names = lines(nameStrId=f"Str_Condition_{row.id}") if row.name else []
    template(f"condition-{row.id}", "ConditionObject",
             lines(isDebuff=bool(row.isDebuff), duration=row.duration, holdEffect=hold, sfxIdx=row.sfxIdx or 0,
                   hideTextEffectOnTimeOverlap=True, ignoreRotation=True)
             + names + list(dict.fromkeys(states(row.stateList))) + list(settings(row.fields)))


def synergy(row):
    hold = mark(f"mark-{row.id}", "", row.badge, row.place or 0)
    for level, rate in enumerate(str(row.rate).split(), 1):
        template(f"synergy-{row.id}-{level}", "SynergyConditionObject",
                 lines(type=row.type, sysnergy=row.sysnergy, rate=float(rate), duration=row.duration, holdEffect=hold,
                       isBuff=bool(row.isBuff), text=f"Str_Synergy_{row.id}", isTargetMaster=bool(row.isTargetMaster))
                 + [f"conditionObjects = {' | '.join(f'@condition-{id}' for id in row.conditionObjects.split())}"]
                 * bool(row.conditionObjects))


def make():
    # From who cares to whom it cares for
    template("link", "JPoolObject, JLinkEffect",
             lines(width=6, dash=0.7, color="#63bdec", order=UNDER_FIGURES))
    for row in CONDITIONS.values():
        condition(row)
    for row in SYNERGIES.values():
        synergy(row)
    # Who is about to rise again, and who does
    mark("respawn_buff_loop_eff", "aura-revive", "", 0)
    template("respawn_eff", "JPoolObject, Effect",
             lines(hasLifeTime=True, lifeTime=LENGTHS["level-up"]) + effect_lines("level-up", None))
    mark("mark-injured", "aura-stun", "", 0)
