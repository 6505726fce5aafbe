"""The dragons: their stages, stats, skills and stories, and what it costs to raise them."""
import items
from balance import CRITICAL_CHANCE, CRITICAL_DAMAGE, GRADES, ROLES, STAR_GAIN, Fighter
from cast import (CALLER, CLONES, COMMONS, DRAGONS, ELEMENTS, SHAPES, STARS, common_figure, dragon_figure,
                  key_of, shape_at)
from items import Kind, asset_id, item
from sheet import add, by_id, design, series
from texts import text, text_or_id

STATS = by_id("stats")
TALES = {tale.name: tale for tale in design("tales")}
SKILLS_FROM = [1, 3, 5]  # stars
VOICES = {"young": 1211, "adult": 1212, "radiant": 1213}
ADVANTAGE = 0.25
FOODS = ["any_gems", "neutral_essence", "fire_essence", "water_essence", "tree_essence"]  # in the game's order
STAGGER = {"Tanker": 2}  # how much a blow shakes a boss; those of other roles 1, of common dragons not at all


def line_id(dragon):
    return f"uncommon_{DRAGONS.index(dragon):03}"


def line_number(dragon):
    return items.DRAGONS + DRAGONS.index(dragon)


def common_id(common):
    return f"common_{COMMONS.index(common):02}"


def rank(grade):
    """Rare is 1."""
    return 1 + list(GRADES).index(grade)


def beaten_by(element):
    return next((other.id for other in ELEMENTS.values() if other.beats == element), "")


def bonus(stat, steps):
    return STATS[stat].step * steps


def add_stat(id, fighter, stagger=0, stagger_hp=0, **others):
    """The game prices levels by a formula of its own and never looks at the costs here."""
    stats = dict(ID=id, Damage_Base=round(fighter.damage), Defense_Base=fighter.defense, Hp_Base=round(fighter.hp),
                 CriticalChance_Base=0, CriticalDamage_Base=CRITICAL_DAMAGE, IgnoreArmor_Base=0,
                 IgnoreDamage_Base=0, ReinforceAttribute_Base=0, IgnoreArmorResistance_Base=0,
                 BaseAttackSpeed=round(1 / fighter.seconds_per_blow, 2), AttackSeed_Base=0, Stagger=stagger,
                 StaggerHP=stagger_hp, Attack_DelayMin=0.9, Attack_DelayMax=1.1)
    add("CharacterStat", **stats | others,
        **{f"Cost{curve}_{column}": value for curve in ("", 2, 3)
           for column, value in (("Base", 500), ("AddPerLevel", 100), ("revision1", 1))})
    return id


def add_character(id, kind, name, element, stat, figure, *, about="", speech="", role="Attacker", grade="None",
                  stars=1, evolution="", line="", hold="", skills=(), portrait=0, voice="", scale=1):
    add("Character", Id=id, CharacterType=kind, StarCount=stars, StrId_Name=name, StrId_Desc=about,
        StrId_OneLineSpeech=speech, MainAttributeId=element, Class=role, RarityId=grade, EvolutionId=evolution,
        EvolutionSetId=line, StatId=stat, AddStatLevel=0, AddStatLevelRatio=0, AddCostLevel=0, HoldEffectId=hold,
        **series("Skill{}Id", skills, 3), RewardBoxSkillGroupId="", RewardBoxMaxPoint=0, ModelResourceName=figure,
        IconName=f"face/{figure}", ThumbNailName=f"figure/{figure}", ProfileReward_ItemId=portrait,
        DescTextureName=f"figure/{figure}", **series("VoiceId{}", [voice], 4), Scale=scale, AttackRatio=1)


def add_portrait(key, number, name, picture, gift=""):
    """A frame is given as the picture `gift`."""
    add("Profile", Id=number, Type=int(bool(gift)), Icon=picture, Limited=0, OpenTime=0)
    return item(key, number, Kind.Profile, name, "Str_Table_ForYourProfile", gift or picture)


def add_line(key, id, number, name, about, figure, element, skill, skill_about, *, role="Attacker", grade="None",
             egg_group=0, stories=()):
    item(key, number, Kind.Dragon, name, about, f"face/{figure}")
    add("EvolutionSet", EvolutionSetId=id, EvolutionSetNum=number, GetRate=10 if egg_group else 0, EggGroup=egg_group,
        Tag=grade, Attribute=element, Type=0, Limited=0, OpenTime=0, **series("Story_{}", stories, 7), SkinId=id)
    add("CharacterSkin", SkinId=id, PrefabName=figure, PairStatId="", StrId_Name=name, StrId_Tip="",
        StrId_Description=about, IconSpriteName=f"face/{figure}", IsDefaultSkin=True, IsSkinVoiceOverrided=False,
        **series("VoiceId{}", [], 4))
    add("CharacterSkill", Id=id, Passive_Icon=ROLES[role].icon, Attack_Icon=f"icon/{element.lower()}",
        Skill_Icon="icon/spark", Passive_Desc=f"Str_{role}_Passive_Desc", Attack_Desc=f"Str_{element}_Attack_Desc",
        Skill_Desc=skill_about, Passive_Name=f"Str_{role}_Passive_Name",
        Attack_Name=f"Str_{element}_Attack_Name", Skill_Name=skill)


def ability(stat, first, per_level, levels, name, element=""):
    """The columns that skills and the effects of owning share; the values are in steps of the stat."""
    return dict(Terms1="Uncommon" if element else "", Terms2=element, Terms3="", StringValue1=stat,
                Value1_First=bonus(stat, first), Value1_AddPerLevel=bonus(stat, per_level), Value1_AddPerAdd=0,
                MaxLevel=levels, StrId_Name=name,
                StrId_Value1UnitFormat="Str_Table_Percent" if STATS[stat].percent else "")


def add_skills(dragon):
    """One of its role, one of its own, and one for the dragons of its element in the team."""
    role_stat, worth = ROLES[dragon.role].stat, 1 + (rank(dragon.grade) - 1) / 2
    team_stat = "Damage" if dragon.role in ("Attacker", "Supporter") else "Hp"
    skills = [(role_stat, STATS[role_stat].name, ""), (dragon.gift, STATS[dragon.gift].name, ""),
              (team_stat, f"Str_Skill_{dragon.element}_{team_stat}", dragon.element)]
    ids = [f"skill_{line_id(dragon)}_{index}" for index in range(len(skills))]
    for id, (stat, name, team) in zip(ids, skills):
        steps = worth / 2 if team else worth
        add("SkillEffect", Id=id, IsTeamSkill=bool(team), **ability(stat, 3 * steps, 2.5 * steps, 35, name, team),
            Cost_Level0Value=round(10 * worth), Cost_AddPerLevel=round(6 * worth), Icon=STATS[stat].icon)
    return ids


def story_of(dragon):
    tale = TALES[dragon.name]
    chapters = [tale.first, tale.second, tale.third, tale.fourth, tale.fifth, tale.sixth, tale.seventh]
    return [text("dragons", f"Str_{line_id(dragon)}_Story{number}", chapter)
            for number, chapter in enumerate(chapters, 1)]


def roost_tier(stars):
    """Of the bonus that a dragon gives all others. The game shows four."""
    return (stars + 1) // 2


def add_dragon(dragon):
    id, key, tale, figure = line_id(dragon), key_of(dragon.name), TALES[dragon.name], dragon_figure(dragon, 1)
    words = {"Name": dragon.name, "Desc": tale.about, "Speech": tale.speech, "Skill": tale.skill}
    name, about, speech, skill = (text("characters", f"Str_{id}_{part}", english) for part, english in words.items())
    egg_group = 1 + list(ELEMENTS).index(dragon.element) if GRADES[dragon.grade].summon else 0
    add_line(key, id, line_number(dragon), name, about, figure, dragon.element, skill,
             f"Str_{dragon.role}_Skill_Desc", role=dragon.role, grade=dragon.grade, egg_group=egg_group,
             stories=story_of(dragon))
    portrait = add_portrait(f"{key}_portrait", items.PORTRAITS + 1 + DRAGONS.index(dragon), name, f"face/{figure}")
    skills, held = add_skills(dragon), "Damage" if dragon.role in ("Attacker", "Supporter") else "Hp"
    for index, stars in enumerate(STARS):
        hold, tier = f"hold_{id}_{index}", roost_tier(stars)
        add("HoldEffect", Id=hold, Star=stars, Index=tier,
            **ability(held, rank(dragon.grade) * tier / 2, 0, 1, f"Str_Table_Holding{held}"))
        add_character(f"dragon_{id}_{index}", "Uncommon", name, dragon.element,
                      f"Stat_{dragon.role}_{dragon.grade}_{stars}", dragon_figure(dragon, stars), about=about,
                      speech=speech, role=dragon.role, grade=dragon.grade, stars=stars, evolution=f"Evol_{stars}",
                      line=id, hold=hold, skills=[id for id, first in zip(skills, SKILLS_FROM) if stars == first],
                      portrait=portrait, voice=VOICES[shape_at(stars)])
    add("Friendship", Id=id, HasSkin=False, **series("Point{}", [100, 300, 700, 1500], 4),
        **series("RewardAssetId{}", [asset_id("gems")] * 4, 4), **series("RewardAssetCount{}", [5, 10, 20, 40], 4),
        **series("FeedAssetId{}", [asset_id(food) for food in FOODS], 5),
        **series("FeedGetPoint{}", [5 if food.startswith(dragon.element.lower()) else 1 for food in FOODS], 5, empty=0))


def add_common(step, common):
    id, figure = common_id(common), common_figure(common)
    name, about = (text("characters", f"Str_{id}_{part}", english)
                   for part, english in (("Name", common.name), ("Desc", common.about)))
    add_line(key_of(common.name), id, items.COMMONS + step, name, about, figure, "Neutral", "Str_Neutral_Attack_Name",
             "Str_Neutral_Attack_Desc")
    stat = add_stat(f"Stat_{id}", Fighter(12 * 1.4**step, 0, 100 * 1.4**step, 1.5))
    add_character(id, "Common", name, "Neutral", stat, figure, about=about, evolution="Evol_0", line=id,
                  voice=VOICES["young"])
    add("CommonStep", Id=step, CharacterId=id)
    add("CharCombinePoint", Id=id, Point=step + 1)


def add_clones():
    """Nobody can own this line. Its stats are factors of those of the dragon that calls them."""
    caller = next(dragon for dragon in DRAGONS if dragon.name == CALLER)
    add("EvolutionSet", EvolutionSetId=CLONES.line, EvolutionSetNum=items.COMMONS + 99, GetRate=0, EggGroup=0,
        Tag="None", Attribute=caller.element, Type=0, Limited=1, OpenTime=0, **series("Story_{}", [], 7), SkinId="")
    factors = dict(Damage_Base=CLONES.share, Defense_Base=1, Hp_Base=0.3, CriticalChance_Base=1, CriticalDamage_Base=1,
                   IgnoreArmor_Base=1, IgnoreDamage_Base=1, ReinforceAttribute_Base=1, IgnoreArmorResistance_Base=1,
                   BaseAttackSpeed=1, AttackSeed_Base=1)
    stat = add_stat(f"Stat_{CLONES.line}", Fighter(0, 0, 0, 1), **factors)
    for stars in STARS:
        add_character(f"{CLONES.line}_{stars}", "Common", f"Str_{line_id(caller)}_Name", caller.element, stat,
                      dragon_figure(caller, 1), stars=stars, evolution="Evol_0", line=CLONES.line)


def derive_elements():
    for element in ELEMENTS.values():
        against = {other: ADVANTAGE * (((element.beats or element.id) == other) - (beaten_by(element.id) == other))
                   for other in ELEMENTS}
        add("Attribute", AttributeId=element.id, AttributeType="Main", IconSpriteName=f"icon/{element.id.lower()}",
            BgSpriteName=f"bg/{element.ground.lower()}_far",
            SkillPointAssetId=asset_id(f"{element.id.lower()}_essence"),
            StrId_Name1=f"Str_Attribute_{element.id}", StrId_Name2=f"Str_Attribute_{element.id}Name",
            **{f"AttributeAddDamage_{other}": share for other, share in against.items()})
        text("characters", f"Str_{element.id}_Attack_Name", element.attack)
        text("characters", f"Str_{element.id}_Attack_Desc", element.attack_about)
        text("characters", f"Str_Skill_{element.id}_Damage", f"{element.id}: Attack")
        text("characters", f"Str_Skill_{element.id}_Hp", f"{element.id}: Health")


def derive_stats():
    for stat in STATS.values():
        add("StatType", Id=stat.id, StrName=text_or_id("common", f"Str_Table_{stat.id}", stat.name),
            StrDesc=text_or_id("common", f"Str_Table_{stat.id}_Desc", stat.about),
            StrFormat="Str_Table_Percent" if stat.percent else "Str_Table_Number", Multiply=100 if stat.percent else 1)
    for role in ROLES.values():
        text("characters", f"Str_{role.id}_Passive_Name", role.passive)
        text("characters", f"Str_{role.id}_Passive_Desc", role.passive_about)
        text("characters", f"Str_{role.id}_Skill_Desc", role.skill_about)
        for grade in GRADES.values():
            for stars in STARS:
                might = grade.strength * STAR_GAIN**(stars - 1)
                fighter = Fighter(role.damage * might, role.defense, role.hp * might, 1 / role.speed)
                add_stat(f"Stat_{role.id}_{grade.id}_{stars}", fighter, STAGGER.get(role.id, 1),
                         CriticalChance_Base=round(CRITICAL_CHANCE + 0.005 * (stars - 1), 3),
                         CriticalDamage_Base=round(CRITICAL_DAMAGE + 0.02 * (stars - 1), 2))


def derive_evolution():
    """The place of a row in Evolution is its stars; the common dragons have the first."""
    for stars in (0, *STARS):
        news = {"Stronger": stars > 1, "NewSkill": stars in SKILLS_FROM, "NewLook": stars in SHAPES and stars > 1,
                "BetterRoost": stars > 1 and roost_tier(stars) > roost_tier(stars - 1), "NewStory": stars > 0}
        add("Evolution", EvolutionId=f"Evol_{stars}", StepCount=int(0 < stars < STARS[-1]),
            Icon="icon/star" if stars else "icon/star_empty", BgSpriteName="ui/card",
            StrId_Name=f"Str_DragonStar_{stars}" if stars else "Str_UI_Evolution_Common",
            **series("UpgradeInfo_{:02}", [f"Str_Table_{what}" for what, is_new in news.items() if is_new], 4, first=1))
    add("SkillLimitLevel", RarityId="None", **series("Evol_{}", [1] * 8, 8))
    for grade in GRADES.values():
        add("SkillLimitLevel", RarityId=grade.id, **series("Evol_{}", [5 * STARS[-1]] * 8, 8))  # stars set no other
        for stars in STARS:
            add("CharacterChange", Id=f"change_{grade.id}_{stars}", RarityId=grade.id, EvolutionId=f"Evol_{stars}",
                CostAssetId=asset_id("any_gems"), CostAssetCount=50 * rank(grade.id) * stars,
                RewardAssetId=asset_id("dream_stones"), RewardAssetCount=rank(grade.id) * stars)
        for index, element in enumerate(ELEMENTS):
            add("AwakenPoint", Id=10 * rank(grade.id) + index, Attribute=element, GetPoint=grade.awaken,
                Rarity=grade.id)
            for stars in STARS:
                add("EvolutionCost", Id=f"{grade.id}_{element}_{stars}", RarityId=grade.id, AttributeId=element,
                    EvolutionId=stars, CostCharCount=grade.copies * stars)


def both_stats(share, first):
    return {f"StatType_{first}": "Damage", f"StatValue_{first}": share,
            f"StatType_{first + 1}": "Hp", f"StatValue_{first + 1}": share}


def derive_mastery():
    """A row holds the whole bonus of its level. All dragons with all their stars are worth 7,000 points of mastery."""
    for level in range(1, 21):
        add("Awaken", Level=level, NeedPoint=100 * (1 + level // 4), **both_stats(0.05 * level, first=0))
    for level in range(1, 51):
        add("DragonMastery", Level=level, NeedPoint=round(2.8 * level * (level - 1)),
            **both_stats(0.005 * level, first=1), Desc="Str_MasteryStat_DamageHP")
        add("CharCombineLevel", LevelId=level, NeedPoint=15 * (level - 1) * level**2, CombineLuckChance=0.002 * level,
            RewardAssetId=asset_id("gems"), RewardAssetCount=5 + level)
    add("CharCombinePoint", Id="dragon_common_09x10", Point=2 * len(COMMONS))


def derive():
    derive_elements()
    derive_stats()
    derive_evolution()
    derive_mastery()
    add_portrait("first_portrait", items.PORTRAITS, "Str_common_00_Name", f"face/{common_figure(COMMONS[0])}")
    for index, grade in enumerate(["None", *GRADES]):
        name = text("common", f"Str_Frame{index}_Name", f"{grade} Frame" if index else "Plain Frame")
        frame = f"frame_{grade.lower()}"
        add_portrait(f"{grade.lower()}_frame", items.FRAMES + index, name, f"ui/{frame}", gift=f"ware/{frame}")
    for step, common in enumerate(COMMONS):
        add_common(step, common)
    for dragon in DRAGONS:
        add_dragon(dragon)
    add_clones()
