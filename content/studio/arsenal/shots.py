"""Weapons and their shots, as one wearer of a look and a grade has them."""
from collections import namedtuple

from effects import effect
from looks import look_lines
from sheets import CONDITIONS, FLIGHTS, HEIGHT, SYNERGIES, WEAPONS, of_look
from template import fail, lines, number, settings, template

# Whose it is. `grade` is None for foes and bosses, whose shots are as their sheet says.
Wearer = namedtuple("Wearer", "look grade is_boss is_great is_silent", defaults=[False, False, False])

# The other fields of weapons.tsv are those of the shot.
OF_WEAPON = ["targetAllyRelationType", "targetIncludeMe", "targetInheritType", "ifNoTargetNoShoot", "attackCount",
             "attackInterval", "useAttackSpeed", "compShotCondtion", "conditionType", "conditionValue",
             "conditionCooltime", "pecentDamage", "soundId", "arcVerticalAngleRandomRange",
             "arcHorizontalAngleRandomRange"]
OF_BOTH = ["targetAllyRelationType"]
GREAT_INTERVAL = 9
REACH = 100


def split_fields(cell, look):
    weapon, shot = [], []
    for setting in filter(None, map(str.strip, of_look(cell, look).split(";"))):
        name = setting.partition("=")[0]
        if name in OF_WEAPON:
            weapon.append(setting)
        if name not in OF_WEAPON or name in OF_BOTH:
            shot.append(setting)
    return weapon, shot


def value_of(name, fields, default):
    return next((value for key, _, value in (field.partition("=") for field in fields) if key == name), default)


def shoot_infos(row, wearer):
    cell = getattr(wearer.grade, row.shootInfo_List, row.shootInfo_List) if wearer.grade else row.shootInfo_List
    return [list(map(float, info.split())) for info in str(cell).split("|")]


def shots_in_a_play(row, wearer):
    weapon, _ = split_fields(row.fields, wearer.look)
    return len(shoot_infos(row, wearer)) * int(value_of("attackCount", weapon, 1))


def ignored(row, wearer):
    return lines(ignoreCharTypeList="Common") if wearer.is_boss and row.find == "Closest" else []


def weapon(id, wearer, ratio, delay=0):
    """What names its template. The slot that holds it has this ratio, of which its follow-ups get their part."""
    row = WEAPONS[id]
    fields, _ = split_fields(row.fields, wearer.look)
    if id == wearer.look.attack and wearer.grade:
        fields.append(f"soundId={wearer.look.soundId}")
    if wearer.is_silent:
        fields = [field for field in fields if not field.startswith("soundId")]
    infos = [" ".join(map(number, [*angles, late + delay])) for *angles, late in shoot_infos(row, wearer)]
    defaults = dict(isLooping=False, targetInheritType="AllNewTarget", ifNoTargetNoShoot=True,
                    noShotTargetDistance=REACH, isSoundOneShot=True)
    if wearer.is_great:
        defaults |= dict(isLooping=True, attackInterval=GREAT_INTERVAL)
    given = {field.partition("=")[0] for field in fields}
    return template(
        name_of(id, wearer), "JPoolObject, CompWeapon",
        lines(compShotPrefab=shot(row, wearer, ratio), damageRatio=row.share / shots_in_a_play(row, wearer),
              targetFindType=row.find, shootInfo_List=" | ".join(infos),
              **{name: value for name, value in defaults.items() if name not in given})
        + ignored(row, wearer) + list(settings("; ".join(fields))))


def name_of(id, wearer):
    return "-".join(filter(None, [id, wearer.look.id, wearer.grade and wearer.grade.id]))


# A shot

def shot(row, wearer, ratio):
    flight, hits = FLIGHTS[row.flight], wearer.grade.reach if row.hits == "reach" else row.hits
    body = flight_lines(row, flight) + ignored(row, wearer) + shot_fields(row, wearer.look)
    if hits > 1:
        body += lines(usePenetrateHit=True, penetrateHitCount=hits)
    body += hit_effects(row, wearer, hits > 1) + conditions(row, wearer)
    more_classes, more = follow_up(row, wearer, ratio) if row.next else ([], [])
    return template(f"{name_of(row.id, wearer)}-shot", ", ".join(["JPoolObject", "CompShot", *more_classes]),
                    body + more + look_lines(row, flight, wearer))


def flight_lines(row, flight):
    common = dict(hasLifeTime=True, lifeTime=flight.lifeTime, homingType=flight.homingType, speed=flight.speed,
                  targetFindType=row.find)
    if flight.homingType != "None":
        common["collisionWithHomingTargetOnly"] = True
    return lines(**common) + [raised(line) for line in settings(flight.fields)]


def shot_fields(row, look):
    """Where a field takes an effect, the sheet has its name."""
    _, fields = split_fields(row.fields, look)
    named = [field.partition("=") for field in fields]
    return list(settings("; ".join(f"{name}={effect(value, look)}" if "effect" in name.lower() else name + sign + value
                                   for name, sign, value in named)))


def raised(line):
    """Its curve is in metres of height, as the sheets count them."""
    name, _, keys = line.partition(" = ")
    if name != "positionYOffset.keys":
        return line
    scaled = [[float(time), *(float(value) * HEIGHT for value in values)]
              for time, *values in (key.split() for key in keys.split(" | "))]
    return f"{name} = {' | '.join(' '.join(map(number, key)) for key in scaled)}"


def hit_effects(row, wearer, pierces):
    end = "penetrateHit" if pierces else "deathByHit"
    result = []
    if row.effect:
        result += [f"{end}_EffectJPoolObject = {effect(of_look(row.effect, wearer.look), wearer.look)}"]
    has_criticals = row.share and (wearer.is_boss or (wearer.grade and wearer.grade.id != "None"))
    return result + lines(criticalHit_EffectJPoolObject=effect("hit", wearer.look)) * bool(has_criticals)


def conditions(row, wearer):
    """Their chance follows a colon, and of those with a stroke between them only one is chosen."""
    params, named = [], of_look(row.conditions, wearer.look).split()
    for group, alternatives in enumerate(named):
        alternatives, _, chance = alternatives.partition(":")
        for id in alternatives.split("/"):
            if id not in CONDITIONS:
                fail(f"{row.id}: there is no condition {id}")
            params.append(", ".join([f"@condition-{id}", "ignoreCommonCharacter", *[f"chance {chance}"] * bool(chance),
                                     *[f"groupId {group}"] * ("/" in alternatives)]))
    if not params:
        return synergies(row.id)
    return synergies(row.id) + lines(conditionOption__enabled=True,
                                     conditionOption__conditionParamArray=" | ".join(params))


def synergies(id):
    """Those of a weapon's shots or of a buff, for each level."""
    found = [synergy for synergy in SYNERGIES.values() if id in synergy.on.split()]
    if len(found) > 1:
        fail(f"{id} has two synergies")
    return [f"synergyConditionOptions = {' | '.join(synergy_names(synergy))}" for synergy in found]


def synergy_names(synergy):
    return [f"@synergy-{synergy.id}-{level}" for level, _ in enumerate(str(synergy.rate).split(), 1)]


def follow_up(row, wearer, ratio):
    """The classes and lines by which a shot is followed by another weapon."""
    when, id = row.next.split()
    share = ratio / shots_in_a_play(row, wearer)
    held = lines(weaponSlot_List=weapon(id, wearer._replace(is_great=False), share), assignedDamageRatio=share)
    if when == "own":
        return ["CompWeaponSlot"], held
    slot = template(f"{name_of(id, wearer)}-slot", "JPoolObject, CompWeaponSlot", held)
    field = "deathByDistance.weaponSlotJPoolObject" if when == "deathByDistance" else f"{when}_WeaponSlotJPoolObject"
    return [], [f"{field} = {slot}"]


# What the sheet promises

def worth(id):
    """The blows that one play of a weapon deals, with all that follows from it."""
    row = WEAPONS[id]
    return row.share * row.counts + (worth(row.next.split()[1]) if row.next else 0)


def check():
    followers = {row.next.split()[1] for row in WEAPONS.values() if row.next}
    for id in WEAPONS:
        if id not in followers and round(worth(id), 3) not in (0, 1):
            fail(f"{id} is worth {worth(id):g} blows")
