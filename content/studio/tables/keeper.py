"""The player's own way: outfits, the features that open, and the two roads of gifts."""
import items
from balance import PAR
from cast import OUTFITS, main_outfit, outfit_figure
from dragons import STATS, add_portrait, bonus
from items import Kind, asset_id, gift_series, gifts, item, track, worded
from sheet import add, design, series
from texts import text

FEATURES = design("features")
LAST_STAGE = PAR[-1].stage
RUIN_FLOORS = 50
PURE_STATS = """Damage Defense Hp CriticalChance CriticalDamage IgnoreArmor IgnoreDamage ReinforceAttribute
    IgnoreArmorResistance IgnoreDamagePenetration CriticalDodge Dodge AttackSpeed BonusCriticalChance
    BonusReinforceAttributeChance""".split()
STAT_WORDS = dict(Damage="Attack", Hp="Health", Defense="Defence", CriticalChance="Critical chance",
                  CriticalDamage="Critical damage")
ACHIEVEMENTS = dict(CommonMerge="Merge hatchlings", DragonLevelUp="Raise your dragons", EggOpen="Hatch eggs",
                    StageClear="Clear stages", DailyDungeonClear="Beat guardians", RankPvpClear="Play league matches")
MILESTONES = [2, 4, 6, 8, 10]  # steps of a stat


def shown(stat, steps):
    return f"{100 * bonus(stat, steps):g}%" if STATS[stat].percent else f"{bonus(stat, steps):g}"


def derive_pure_stats():
    for stat, words in STAT_WORDS.items():
        for steps in MILESTONES:
            about = text("keeper", f"Str_Pure_{stat}_{steps}", f"{words} of all dragons +{shown(stat, steps)}")
            add("StatPure", StatId=f"{stat}_{steps}", Desc=about,
                **{column: bonus(stat, steps) if column == stat else 0 for column in PURE_STATS})


def add_outfit(index, outfit, gold_bonus):
    id, figure, stat = items.OUTFITS + index, outfit_figure(outfit), outfit.stat
    name, about = worded(f"Outfit{index}", outfit.name, outfit.about)
    item(f"outfit_{index}", id, Kind.Tamer, name, about, f"face/{figure}")
    portrait = add_portrait(f"outfit_{index}_portrait", items.FRAMES - 100 + index, name, f"face/{figure}")
    main = items.OUTFITS + OUTFITS.index(main_outfit(outfit))
    add("GoddessCloth", Id=id, MainId=main, MaxLevel=100, HoldEffect="Gold", HoldEffectValue=0.1,
        HoldEffectIcon="icon/gold", HoldEffectDesc=gold_bonus,
        **series("Bonus_Effect_{:02}", [f"{stat}_{steps}" for steps in MILESTONES], 5, first=1),
        UnlockCostAssetId=asset_id("feathers"), UnlockCostAssetValue=outfit.price, UnlockStarRoadPoint=outfit.road,
        NormalCostAssetId=asset_id("feathers"), NormalCostAssetFirstValue=1 + index / 2, NormalCostAssetAddValue=0.75,
        StrId_Name=name, StrId_Desc=about, IconSpriteName=f"face/{figure}", PrefabPath=figure,
        FullBodyIconName=f"figure/{figure}", RewardProfileIconId=portrait)


def add_road_step(table, id, point, cell):
    """A step shows its first gift."""
    first = items.rows[gifts(cell)[0][0]]
    add(table, Id=id, Point=point, Image=first["IconImg"], Desc=first["Desc"], ShortDesc=first["Name"],
        **gift_series("RewardId_{:02}", "RewardValue_{:02}", cell, 3, first=1))


def derive_roads():
    """A stage that is cleared is one point on the star road, a floor of a ruin one on the ancient road."""
    steps = {point: [] for point in range(1, LAST_STAGE + 1)}
    for step in design("road"):  # first, since a step that gives a dragon shows it
        steps[step.point].append(step.gift)
    for index, feature in enumerate(FEATURES):
        name, about = worded(f"Feature{feature.id}", feature.name, feature.about)
        add("Contents", Id=item(feature.id, items.FEATURES + index, Kind.Contents, name, about, f"icon/{feature.icon}"),
            ContentsId=feature.id)
        if feature.road:
            steps[feature.road].append(f"{feature.id} 1")
    for point in range(10, LAST_STAGE, 10):
        steps[point].append(f"levels {15 if point <= 40 else 20}")
    gaps = [point for point, cells in steps.items() if not cells and (point < 40 or point % 2 == 0)]
    for point, filler in zip(gaps, track("star_road", len(gaps))):
        steps[point].append(filler)
    for id, point in enumerate((point for point, cells in steps.items() if cells), 1):
        add_road_step("StarRoad", id, point, ", ".join(steps[point]))
    for id, cell in enumerate(track("ancient_road", RUIN_FLOORS), 1):
        add_road_step("AncientRoad", id, 4 * id, cell)


def derive_achievements():
    for group, stat, deeds in (("raising", "Hp", ["CommonMerge", "DragonLevelUp", "EggOpen"]),
                               ("fighting", "Damage", ["StageClear", "DailyDungeonClear", "RankPvpClear"])):
        for level, steps in enumerate(MILESTONES, 1):
            add("AchievementGrowthGroup", Id=group, MaxLevel=len(MILESTONES), NeedPoint=10 * level**2,
                RewardStatId=f"{stat}_{steps}")
        for deed in deeds:
            text("keeper", f"Str_Achievement_{deed}", ACHIEVEMENTS[deed])
            add("AchievementGrowthItem", Id=deed, GroupId=group, ToStepIndex=19, TermsId=deed, Point=1,
                AddPointPerStep=1, RewardAssetId=asset_id("gems"))


def derive():
    derive_pure_stats()
    gold_bonus = text("keeper", "Str_Outfit_Effect", "Gold from spins +{0:0.#}%")
    for index, outfit in enumerate(OUTFITS):
        add_outfit(index, outfit, gold_bonus)
    # The keeper's own level stays 1. What holds the dragons back is the limit that the star road raises.
    add("GoddessLevel", goddessLevel=1, stageIndex=0, CommonDragonLimitLevel=1,
        **{f"Uncommon{grade}DragonLimitLevel": 999 for grade in ("Rare", "Epic", "Legendary", "Chronicle")},
        RewardRandomBoxId="", RewardMultiply=1)
    derive_roads()
    derive_achievements()
