"""Foes, and the stages of all worlds. Each fight is made for a player's team at some stage of the campaign."""
import balance
from balance import armour, boss_rates, gold_per_second, par, team_power
from cast import ELEMENTS, FOES, SCALES
from dragons import add_character, add_stat, beaten_by
from items import ASSETS, gift
from keeper import FEATURES, LAST_STAGE, RUIN_FLOORS
from sheet import add, design, series
from texts import text

CHAPTERS, LAIRS = design("chapters"), design("lairs")
STAGES_IN_CHAPTER = 10
LAIR_DEPTHS, STAGES_BETWEEN_DEPTHS = 40, 6
WEEK = "Sunday Monday Tuesday Wednesday Thursday Friday Saturday".split()
OPENS_AT = {feature.id: feature.road for feature in FEATURES}

# The keys of the worlds' first stages, and the numbers of their music.
CAMPAIGN, GIANTS, CLAN_BOSSES = 100000, 200000, 400000
LAIR_KEYS = dict(Neutral=210000, Fire=211000, Water=212000, Tree=213000)
RUIN_KEYS = dict(Fire=300000, Water=310000, Tree=320000, Neutral=330000)
FIELD_MUSIC, BOSS_MUSIC, BATTLE_MUSIC = 1002, 1003, 1004

POISED, GAUGE = "-poised", 1000  # the same boss with a stagger gauge

groups = {}  # the foes in their places -> id


def group(*foes):
    if foes not in groups:
        groups[foes] = len(groups) + 1
        add("MonsterGroupTable", Id=groups[foes], **series("Monster_{:02}", foes, 50, first=1),
            Formation=f"Formation{len(foes)}_0")
    return groups[foes]


def waves(cell):
    one, other, big = cell.split()
    mixes = [[one] * 4, [one, other] * 3, [other, one, big, one, other], [big, other, other]]
    return "|".join(str(group(*mix)) for mix in mixes)


def has_poise(boss):
    """Only those whom another element shakes."""
    return FOES[boss].element != "Neutral"


def add_stage(key, element, level, seconds, *, boss, reward, title, chapter=1, number=1, total=None, difficulty=0,
              place="Ground", foes="", music=BOSS_MUSIC, gold=0, with_gauge=False, table="StageTable"):
    """While a gauge lasts, blows take less of a boss's health, so he has less of it."""
    (health, damage), gauge = boss_rates(level, seconds, armour(level)), 0
    if with_gauge and has_poise(boss):
        boss += POISED
        gauge, health = round(4.5 * (1 + health) / seconds - 1, 2), round(0.8 * (1 + health) - 1, 2)
    add(table, Id=key, Diffcult=difficulty, Chapter=chapter, Stage=number, TotalStage=total or number,
        Map=f"{place}_{ELEMENTS[element].ground}", Bgm=music, Title=title, MonsterGroup_1=foes and waves(foes),
        BossIdx=group(*boss.split()), Level=level, HpRate=health, DefRate=armour(level), AttRate=damage, IgnoreDef=0,
        StaggerHp=gauge, GoldPerSec=gold, RecommendedPower=team_power(level), Attribute=element,
        **gift("ClearRewardAssetId", "ClearRewardCnt", reward))


def derive_foes():
    """The tutorial calls up the first group."""
    for size, fighter in balance.FOES.items():
        add_stat(f"Stat_Enemy_{size}", fighter)
    add_stat(f"Stat_Enemy_boss{POISED}", balance.FOES["boss"], stagger_hp=GAUGE)
    for foe in FOES.values():
        name = text("characters", f"Str_Foe_{foe.id.replace('-', '_')}", foe.name)
        kind, scale = "Boss" if foe.size == "boss" else "Monster", SCALES.get(foe.size, 1)
        add_character(foe.id, kind, name, foe.element, f"Stat_Enemy_{foe.size}", foe.id, scale=scale)
        if kind == "Boss" and has_poise(foe.id):
            add_character(foe.id + POISED, kind, name, foe.element, f"Stat_Enemy_boss{POISED}", foe.id, scale=scale)
    group(*["slime-neutral"] * 3)


def derive_campaign():
    """After the last chapter the story begins again, harder. The last boss of a chapter takes a little longer."""
    for index, chapter in enumerate(CHAPTERS):
        id = f"Str_Chapter{index + 1}"
        add("Chapter", ChapterIndex=index + 1, MapIndex=index, ChapterName=text("common", f"{id}_Name", chapter.name),
            LastStageIndex=CAMPAIGN + (index + 1) * STAGES_IN_CHAPTER - 1,
            ChapterSubName=text("common", f"{id}_Subtitle", chapter.subtitle), Attribute=chapter.element,
            CounterAttribute=beaten_by(chapter.element) or "Neutral",
            DescString=text("common", f"{id}_Advice", chapter.advice))
    for stage in range(1, LAST_STAGE + 1):
        chapters_behind, place = divmod(stage - 1, STAGES_IN_CHAPTER)
        difficulty, index = divmod(chapters_behind, len(CHAPTERS))
        chapter, is_last = CHAPTERS[index], place == STAGES_IN_CHAPTER - 1
        bosses = chapter.bosses.split()
        add_stage(CAMPAIGN + stage - 1, chapter.element, stage, par(stage, "seconds") * (1.15 if is_last else 1),
                  boss=bosses[(STAGES_IN_CHAPTER - 1 - place) % len(bosses)], foes=chapter.foes,
                  reward="gems 30" if is_last else "spins 5",
                  title="Str_Table_HardStageTitle" if difficulty else "Str_Table_StageTitle", chapter=index + 1,
                  number=place + 1, total=stage, difficulty=difficulty, music=FIELD_MUSIC, gold=gold_per_second(stage),
                  with_gauge=difficulty > 0)


def add_lair(lair):
    element, essence, id = lair.element, f"{lair.element.lower()}_essence", f"Str_Lair{lair.element}"
    for depth in range(LAIR_DEPTHS):
        add_stage(LAIR_KEYS[element] + depth, element, OPENS_AT["DailyBoss"] + STAGES_BETWEEN_DEPTHS * depth, 50,
                  boss=lair.guardian, reward=f"{essence} {100 + 15 * depth}", title="Str_Table_LairTitle",
                  number=depth + 1, with_gauge=depth >= 3)
    counter = beaten_by(element)
    advice = f"{counter} dragons do best here." if counter else "Neutral dragons do best here."
    add("DailyBossAttribute", AttributeId=element, WorldId=f"DailyBoss_{element}", MaxStepCount=LAIR_DEPTHS,
        StrId_Name=text("common", f"{id}_Name", lair.lair), StrId_Desc1=text("common", f"{id}_Advice", advice),
        StrId_Desc2=text("common", f"{id}_Desc", f"{FOES[lair.guardian].name} is sitting on {ASSETS[essence].name}."),
        StrId_Desc3="", Guide_Icon_1=f"icon/{(counter or element).lower()}", Guide_Icon_2="icon/crown",
        MainIconSpriteName=f"figure/{lair.guardian}", ListIconSpriteName=f"figure/{lair.guardian}",
        StrId_DailyBossListNameFormat="Str_Table_LairStep", DelegateReward0_Icon=f"icon/{ASSETS[essence].icon}",
        DelegateReward0_Name=f"Str_Asset_{element}Essence_Name", DelegateReward1_Icon="", DelegateReward1_Name="",
        CannotSelectedAttributeId="", **{day: day in lair.days for day in WEEK})


def add_ruin(lair):
    """The screen shows the element and the advice of a stage's chapter. What the second of an element says is true of
    any place. Where the campaign pays gold, a ruin pays chips, and a floor that is beaten those of half an hour. The
    game counts tree chips for the ruin of water, and the other way round."""
    chips = {"Water": "tree_chips", "Tree": "water_chips"}.get(lair.element, f"{lair.element.lower()}_chips")
    chapter = [index + 1 for index, one in enumerate(CHAPTERS) if one.element == lair.element][1]
    for floor in range(RUIN_FLOORS):
        level, chips_per_second = OPENS_AT["AncientDungeon"] + 5 * floor, 3 + floor // 10
        add_stage(RUIN_KEYS[lair.element] + floor, lair.element, level, 35 + floor / 2, boss=lair.ruin_boss,
                  place="Ruins", foes=lair.ruin_foes, reward=f"{chips} {1800 * chips_per_second}",
                  title="Str_Table_RuinTitle", chapter=chapter, number=floor + 1, music=BATTLE_MUSIC,
                  gold=chips_per_second, with_gauge=True, table="AncientRuin")


def derive_great_bosses():
    """They get up again, each time as a match for a team some stages further on."""
    def forms(feature, count, stages_apart, seconds):
        levels = [OPENS_AT[feature] + stages_apart * form for form in range(count)]
        return [(level, *boss_rates(level, seconds)) for level in levels]

    giant, clan_boss = forms("DealBoss", 60, 5, seconds=8), forms("Clan", 30, 10, seconds=12)
    for index, lair in enumerate(LAIRS):
        add_stage(GIANTS + index, lair.element, giant[0][0], 8, boss=lair.giant, reward="feathers 10",
                  title="Str_FeatureDealBoss_Name")
        add_stage(CLAN_BOSSES + index, lair.element, clan_boss[0][0], 12, boss=lair.clan_bosses,
                  reward="clan_points 10", title=f"Str_ClanRaid_BossName_{lair.element}")
    for id, (level, health, damage) in enumerate(giant):
        add("DealBoss", id=id, RealLevel=level, HpRate=health, DefRate=0, AttRate=damage, RewardValue=10 + 2 * id)
    for id, (level, health, damage) in enumerate(clan_boss):
        add("ClanBoss", Id=id, RealLevel=level, HPRate=health, DefRate=0, AttRate=damage, IgnoreDef=0,
            RewardValue=10 + 5 * id)


def derive():
    derive_foes()
    derive_campaign()
    for lair in LAIRS:
        add_lair(lair)
        add_ruin(lair)
    derive_great_bosses()
