"""Everybody who fights: a template for each figure, with its body, its weapons and what it does for its friends."""
import math

from effects import effect, effect_lines
from sheets import BUFFS, FIGURES, GRADES, HEIGHT, LOOKS, TILT, WEAPONS, by_id, of_look
from shots import Wearer, synergies, weapon
from template import lines, number, part, template

from cast import (CALLER, CLONES, COMMONS, DRAGONS, FOES, OUTFITS, SCALES, STARS, common_figure, dragon_figure,
                  outfit_figure)
from duties import DUTIES, levels

BODIES, BOSSES = by_id("arsenal/bodies", "kind"), by_id("arsenal/bosses")
STATS = by_id("roles")

# What each state plays. Who dies on the enemy's side is not seen again; the player picks his own up, and they cheer.
STATES = ["idle: idle loop", "run: idle loop", "attack: attack > idle",
          "skill: skill_appear, skill_idle, skill_disappear > idle", "pose: pose_1 > idle"]
DRAGON_STATES = [*STATES, "groggy: groggy loop", "held: held loop", "win: win loop"]
FOE_STATES = [*STATES, "groggy: die"]
BOSS_STATES = [*FOE_STATES, "stun: groggy loop", "ultimate_skill_ready: skill_appear",
               "ultimate_skill: skill_idle, skill_disappear > idle"]


SERVED = [("Supporter", "Legendary"), ("Supporter", "Chronicle")]  # a hatchling flies with them

# Where a finger finds them: at the feet and at the head. A twin within the first radius is close enough to merge.
TOUCH, GREAT_TOUCH = "-1.6 0 0 4 | -5.4 0 0 2.4", "-2.8 0 0 2.8 | -8 0 0 3.2"


class Actor:
    def __init__(self, figure, kind, size="dragon", is_turned=False):
        """Who is turned stands as it looks: the game turns all others of the enemy's side."""
        self.figure, self.body, self.scale = figure, BODIES[kind], SCALES.get(size, 1)
        self.side = -1 if is_turned else 1
        self.classes = ["CompActor", "JPoolObject", "JTargetTransform", "JTargetTransformFollower"]
        self.contents = []

    def place(self, forward, up):
        return f"position = 0 {number(up * HEIGHT / self.scale)} {number(self.side * forward / self.scale)}"

    def add_body(self, states=()):
        body = self.body
        self.contents += part("mainModel : QVSpineAnimationBasic, Figure",
                              *lines(figure=self.figure, Figure__order=FIGURES),
                              *["rotation = 0 180 0", "scale = -1 1 1"] * (self.side < 0),
                              *[f"stateMachinData.stateInfo = {' | '.join(states)}"] * bool(states))
        circle = part("circle : CompCollider_CameraPlane", f"radius = {number(body.radius / self.scale)}")
        self.contents += part("body : CompBeHittable, JMaterial_ColorAnimation", self.place(0, body.point),
                              *lines(hpBarYOffset=self.above_body(), hitMaterialEffect="body", duration=0.15,
                                     leastInterval=0.6,  # bosses take twenty hits a second, and shall be seen
                                     materialFloatInfo_List="mainModel flash false 0.25 0"), *circle)
        for mount in ("mouth", "crown", "low"):
            self.contents += part(f"{mount} : JTargetTransform", self.place(*map(float, getattr(body, mount).split())))

    def above_body(self):
        """Metres on the ground that lead from its middle to above its head, as the camera sees it."""
        crown = float(self.body.crown.split()[1])
        return ((crown - self.body.point) * HEIGHT - 1) / math.tan(TILT) + 0.5

    def add_slot(self, name, held, ratio, by_clips=True):
        self.contents += part(f"{name} : CompWeaponSlot", f"weaponSlot_List = {held}",
                              *lines(assignedDamageRatio=float(ratio), blockPlayByActor=by_clips))

    def write(self):
        template(f"{self.figure}_A_Prefab", ", ".join(self.classes), self.contents)


def held(id, wearer, ratio, delay=0):
    """A weapon and its mount."""
    return f"{weapon(id, wearer, ratio, delay)} {WEAPONS[id].mount}"


def leave_field(actor, look, puff):
    actor.contents += lines(spawnEffectJPoolObject=effect(puff, look),
                            deathEffectJPoolObject=effect("summon-common", look))


# The player's side

def reward(actor):
    """It shines when it only shows itself, since the party is full."""
    actor.contents += part("Reward : Effect hidden", actor.place(0, actor.body.point),
                           *effect_lines("level-up", None))


def common(row):
    look, actor = LOOKS[row.look], Actor(common_figure(row), "common", "common")
    actor.classes += ["CompDraggable", "QVCompDragon"]
    actor.add_body(DRAGON_STATES)
    actor.add_slot("attack", held("peck", Wearer(look, GRADES["None"], is_silent=True), 1), 1)
    actor.contents += lines(weaponSlots="attack", touchAreaList=TOUCH,
                            combineEffectJPoolObject=effect("merge", look))
    reward(actor)
    leave_field(actor, look, "summon-common")
    actor.write()


def blow_of(dragon, figure, duty):
    """A heavy figure's clip is longer, so its blows are worth more."""
    pause = 1 / STATS[dragon.role].speed
    is_heavy = dragon.family == "stomp"
    return duty.blow * ((pause + 0.95) / (pause + 0.76) if is_heavy else 1)


def buff(id, look):
    row = BUFFS[id]
    friends = " ".join(name for line in synergies(id) for name in line.partition(" = ")[2].split(" | "))
    return " ".join(map(str, [f"@condition-{row.conditionObj}", row.conditionType, row.conditionValue,
                              of_look(row.findTargetType, look), row.excludeTarget, row.targetCount,
                              str(bool(row.includeMe)).lower(), row.coolTime, friends])).strip()


def servant(actor, row):
    """Over its master's shoulder. It fights along, but has no strength of its own."""
    look = LOOKS[row.element.lower()]
    nibble = weapon("nibble", Wearer(look, GRADES["None"], is_silent=True), 0)
    actor.contents += part(
        "servant : QVCompServantDragon", actor.place(-3, 9), "scale = 0.5 0.5 0.5",
        *part("wings : QVSpineAnimationBasic, Figure", f"figure = dragon-{row.element.lower()}-hatchling",
              f"Figure.order = {FIGURES}", "Figure.hasShadow = false",
              f"stateMachinData.stateInfo = {' | '.join(DRAGON_STATES)}"),
        *part("beak : CompWeaponSlot", *lines(weaponSlot_List=nibble, blockPlayByActor=True)),
        "weaponSlots = beak")


def dragon(row, figure):
    look, grade, duty = LOOKS[row.look], GRADES[row.grade], DUTIES[row.role, row.grade]
    is_young = figure.endswith("-young")
    wearer, actor = Wearer(look, grade), Actor(figure, "young" if is_young else "dragon")
    calls_clones = row.name == CALLER and not is_young
    part_of_all = 1 - CLONES.count * CLONES.share if calls_clones else 1
    actor.classes += ["CompDraggable", "QVDragonManus" if calls_clones else "QVCompDragon"]
    actor.add_body(DRAGON_STATES)
    blow, worth = blow_of(row, figure, duty) * part_of_all, duty.worth * part_of_all
    if (row.role, row.grade) in SERVED:
        servant(actor, row)
    actor.add_slot("attack", held(look.attack, wearer, blow), blow)
    great = " | ".join(held(id, wearer._replace(is_great=True), worth, duty.delay + look.lag)
                       for id in duty.skill.split())
    actor.add_slot("greatSkill", great, worth, by_clips=False)
    extras = list(zip(levels(duty.conditionValue), levels(duty.extra_worth)))
    for level, (_, extra_worth) in enumerate(extras, 1):
        actor.add_slot(f"extra{level}", held(duty.extra, wearer, float(extra_worth)), extra_worth)
    if calls_clones:
        actor.contents += lines(summonId=CLONES.line, count=CLONES.count)
    actor.contents += lines(
        weaponSlots="attack", touchAreaList=GREAT_TOUCH,
        extraSkillWeapons=" | ".join(f"{duty.condition} {value} extra{level}"
                                     for level, (value, _) in enumerate(extras, 1)),
        stunEffectJPoolObject="@mark-injured")
    if duty.buffs != "none":
        actor.contents += lines(inGamebuffs=" | ".join(buff(id, look) for id in duty.buffs.split()))
    reward(actor)
    leave_field(actor, look, f"summon-{row.grade.lower()}")
    actor.write()


# The enemy's

def foe(row):
    is_champion = row.kind == "knight"  # they step out before the others
    look, actor = LOOKS[row.look], Actor(row.id, row.kind, is_turned=is_champion)
    actor.classes.append("QVCompSubBoss" if is_champion else "QVCompMonster")
    actor.add_body(FOE_STATES)
    actor.add_slot("attack", held(actor.body.weapon, Wearer(look, None), 1), 1)
    # Whatever flies at it stays with it until it has gone.
    actor.contents += lines(weaponSlots="attack", disappearingByHitDuration=0.6)
    leave_field(actor, look, "summon-common")
    actor.write()


def pattern(row, which):
    return template(f"{row.id}-{which}", "QVCompPattenData", [f"pattenList = {getattr(row, which)}"])


def boss(row):
    duty, look, actor = BOSSES[row.id], LOOKS[row.look], Actor(row.id, row.kind, "boss")
    wearer = Wearer(look, None, is_boss=True)
    actor.add_body(BOSS_STATES)
    names = []
    for index, slot in enumerate(duty.weaponSlots.split()):
        id, ratio = slot.split(":")
        names.append(f"slot{index}")
        actor.add_slot(names[-1], held(id, wearer, float(ratio)), ratio)
    actor.contents += part("groggy : Effect", actor.place(*map(float, actor.body.crown.split())),
                           *effect_lines("aura-stars", look, FIGURES, repeats=True))
    actor.contents += lines(weaponSlots=" | ".join(names), groggyFX="groggy", recoveryStaggerTime=5,
                            pattenInfos=f"{pattern(duty, 'first')} | {pattern(duty, 'second')}",
                            disappearingByHitDuration=1.5)
    if duty.message:
        actor.contents += lines(messageIdList=f"Str_Ultimate_{row.id}", ultimateAbilityTime=12,
                                staggerRateCondition="@condition-straining",
                                QVAncientDragon__immuneCondition="@condition-towering")
    actor.classes += ["QVCompBoss", "QVAncientDragon" if duty.message else "QVCompPatten"]
    leave_field(actor, look, "summon-common")
    actor.write()


def keeper(figure):
    """Who strolls about the field behind the dragons."""
    template(f"{figure}_InGame", "QVTamer", [
        *lines(playOnEnable=True, beginAnimetion="idle", beginAnimLooping=True),
        *part("body : Figure", f"figure = {figure}")])


def make():
    for outfit in OUTFITS:
        keeper(outfit_figure(outfit))
    for row in COMMONS:
        common(row)
    for row in DRAGONS:
        for figure in dict.fromkeys(dragon_figure(row, stars) for stars in STARS):
            dragon(row, figure)
    for row in FOES.values():
        boss(row) if row.size == "boss" else foe(row)
