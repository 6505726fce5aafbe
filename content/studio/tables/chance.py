"""What luck brings: eggs, the slot machine, summoning, runes and treasures."""
import sys

import items
from balance import GRADES, ROLES
from cast import COMMONS, DRAGONS, EGGS, ELEMENTS, common_figure, egg_figure, key_of
from duties import extra_text, synergy_text
from dragons import TALES, bonus, both_stats, common_id, line_id, line_number, rank
from items import Kind, asset_id, gift, gift_series, item, worded
from sheet import add, design, series
from texts import text

SYMBOLS = {"Dragon": 1, "Gold": 2, "Energy": 3, "Attack": 4, "Shield": 5, "DragonEgg": 6, "Etc": 99}
SLOT_ICONS = dict(uncommon="crown", egg="reel_egg", gold="gold", energy="ticket_slot", gem="gem",
                  timeaccel="ticket_time", eventcoin="coin_fair", luckymachine="star", attack="sword", raid="treasure",
                  shield="shield")
COMMON_FIGURES = {common_id(common): f"figure/{common_figure(common)}" for common in COMMONS}
EPIC_TOSS, LEGENDARY_TOSS = ("toss_heads", "Str_Table_CoinEpic"), ("toss_heads", "Str_Table_CoinLegendary")
LOST_TOSS = ("toss_tails", "Str_Table_CoinTails")
TOSSES = {  # each with its animation, and the words for when the coin has landed
    "Rare": [LOST_TOSS], "Epic": [EPIC_TOSS, LOST_TOSS], "Legendary": [EPIC_TOSS, LEGENDARY_TOSS]}

RUNE_STATS = {"Neutral": "IgnoreArmor", "Fire": "Damage", "Water": "Hp", "Tree": "Defense"}
RUNE_RARITIES, RUNE_LEVELS = range(16), range(15)
RUNE_ORDERS = [50, 30, 15, 5]  # percent


def must_add_up(what, percents):
    if abs(sum(percents) - 100) > 1e-6:
        sys.exit(f"The chances of {what} add up to {sum(percents):g}")


def egg_id(element, grade):
    """The game finds an egg's name by this id."""
    return f"dragon_egg_{element.egg.lower()}_{grade:02}"


def derive_eggs():
    for group, element in enumerate(ELEMENTS.values(), 1):
        for grade, egg in enumerate(EGGS, 1):
            must_add_up(f"the {egg.look} egg", [egg.legendary, egg.epic, egg.rare])
            name, picture = f"Str_Egg_{element.egg}_{grade:02}", f"figure/{egg_figure(element.id, egg)}"
            number = item(f"{element.id.lower()}_egg_{grade}", items.EGGS + 10 * group + grade, Kind.Egg, name,
                          "Str_Table_AboutEgg", picture)
            add("DragonEgg", id=egg_id(element, grade), Name=name, PushName=name + "_PUSH" * (grade > 1), ItemId=number,
                Group=group, EggGroup=group, Order=0, Resources=picture,  # so that hatched ones lie first, of any kind
                Time=60 * egg.minutes, ProtectionTime=30 * egg.minutes, Attribute=element.id,
                Grade=grade - 1,  # its letter, from C to SS
                Legend_Rate=egg.legendary, Epic_Rate=egg.epic, Rair_Rate=egg.rare, Hatching_Asset=asset_id("any_gems"),
                Hatching_Value=egg.minutes // 10)


def show_of(result):
    """The animations of the machine, one after the other. An egg shows each grade on the way to its own."""
    if result.kind == "egg":
        return "|".join(["egg_in", "egg_rock", *(f"egg_grade_{grade + 1}" for grade in range(result.what)), "egg_out"])
    return {"attack": "portal", "raid": "portal", "uncommon": "rumble"}.get(result.kind, "pay")


def banner_of(kind, is_triple):
    """A look of CompGUISlotResult, counted from 1. The second is for words alone."""
    return 4 if is_triple and kind == "gold" else 3 if is_triple else 1


def add_result(result, id, chance, what, words):
    reels, is_lucky = [SYMBOLS[symbol] for symbol in result.reels.split()], result.kind == "uncommon"
    is_triple = len(set(reels)) == 1
    tosses = TOSSES[what] if is_lucky else []
    is_brood = is_triple and result.kind == "dragon"  # which flies out with the second shout, and glitters
    second_show = "pay" if is_brood else ",".join(animation for animation, _ in tosses)
    add("SlotMachineResult", Id=id, **series("Slot_{:02}", reels, 3, first=1), BulletTime=result.chance < 1,
        SymbolAni="2:60|3:40" if reels[0] == reels[1] else "1:100", Rate=chance / 100, Effect_1=show_of(result),
        Effect_2=second_show, Effect_3="reveal" if is_lucky else "",
        NotiType=banner_of(result.kind, is_triple),
        NotiImage=COMMON_FIGURES.get(what) or f"icon/{SLOT_ICONS[result.kind]}", NotiText=words,
        NotiTime=1.5 if is_triple else 1, SubNotiText=",".join(told for _, told in tosses),
        SystemMsg=",Str_Table_CoinChat" if len(tosses) > 1 else "",  # with the second toss
        Reward_1=result.kind, Reward_1_id=what, Reward_1_Value=result.amount, Reward_2="", Reward_2_id="",
        Reward_2_Value=0)


def derive_slot_machine():
    results = design("slots")
    must_add_up("the slot machine", [result.chance for result in results if result.kind != "uncommon"])
    must_add_up("the lucky machine", [result.chance for result in results if result.kind == "uncommon"])
    for result in results:
        words = text("common", f"Str_SlotResult_{result.id}", result.text)
        if result.kind != "egg":
            add_result(result, result.id, result.chance, result.what, words)
            continue
        for index, element in enumerate(ELEMENTS.values()):
            add_result(result, result.id + index, result.chance / len(ELEMENTS), egg_id(element, result.what), words)


def derive_summoning():
    """Of the three that come to the circle, the commoner is the likelier to stay."""
    must_add_up("summoning", [grade.summon for grade in GRADES.values()])
    for grade in GRADES.values():
        name, about = worded(f"Pick{grade.id}", f"{grade.id} Invitation", f"Choose any {grade.id.lower()} dragon.")
        ticket = item(f"pick_{grade.id.lower()}", items.PICKS + rank(grade.id), Kind.SelectDragon, name, about,
                      f"icon/grade_{grade.id.lower()}")
        for dragon in (dragon for dragon in DRAGONS if dragon.grade == grade.id):
            id = 1 + DRAGONS.index(dragon)
            add("SelectDragon", Id=id, Group=ticket, ItemId=line_number(dragon))
            if grade.summon:
                add("DragonSummon", Id=id, ItemId=line_number(dragon), AppearRate=100, Limited=0,
                    SummonRate=120 // rank(grade.id), DefaultCount=1, GetSummonShardCount=grade.shards,
                    DragonRarity=grade.id)
    for id, grade in enumerate(GRADES, 1):
        add("SummonShardShop", Id=id, ItemId=items.numbers[f"pick_{grade.lower()}"], BuyCost=15 * 4**(id - 1),
            WeeklyChargeCount=max(4 - id, 1))


def rune_chances(level):
    """Percent for each rarity: a window of five that moves up by half a rarity or more with each summoning level."""
    shares = [52, 28, 14, 5, 1]
    half_steps = 2 * level * (len(RUNE_RARITIES) - len(shares)) // RUNE_LEVELS[-1]
    windows = [half_steps // 2, (half_steps + 1) // 2]
    return [sum(shares[rarity - lowest] for lowest in windows if 0 <= rarity - lowest < len(shares)) / 2
            for rarity in RUNE_RARITIES]


def add_rune(slot, element, rarity, order):
    """A rune advances to the one with the next id."""
    tier, stat = rarity * len(RUNE_ORDERS) + order, RUNE_STATS[element]
    name, icon = f"Str_UI_RuneName_{slot}_{rarity}", f"rune/{element.lower()}_{rarity}"
    id = item(f"{element.lower()}_rune_{tier}", items.RUNES + 100 * slot + tier, Kind.Rune, name,
              "Str_Table_AboutRune", icon)
    steps, held = round(3 * 1.055**tier, 1), "Damage" if slot < 2 else "Hp"
    is_last = tier == len(RUNE_RARITIES) * len(RUNE_ORDERS) - 1
    add("Rune", Id=id, Name=name, IconName=icon, SlotIndex=slot, Rarity=rarity, Order=order,
        AdvanceCount=0 if is_last else 5,
        CostAssetItemId=items.numbers[f"{element.lower()}_chips"], LvCostStartValue=4000 * (5 + tier),
        LvCostAddValue=0.12, EquipStatType=stat, EquipStatStartValue=bonus(stat, steps),
        EquipStatAddValue=bonus(stat, steps / 10),
        HoldEffectStatType=held, HoldEffectStatStartValue=bonus(held, steps / 50),
        HoldEffectStatAddValue=bonus(held, steps / 1000))
    return id


def derive_runes():
    must_add_up("the orders of runes", RUNE_ORDERS)
    add("RuneSummonRateGroup", Id="all", **series("Order_{}", RUNE_ORDERS, 4))
    for rarity in RUNE_RARITIES:
        chances = [rune_chances(level)[rarity] for level in RUNE_LEVELS]
        add("RuneSummon", Id=f"rarity_{rarity}", Rarity=rarity, **series("Level_{}", chances, 15))
        add("RuneSummonRateView", Id=rarity, **series("Chance_{}", chances, 15))
        for slot, element in enumerate(ELEMENTS):
            for order, share in enumerate(RUNE_ORDERS):
                add("RuneSummonRateView", Id=add_rune(slot, element, rarity, order),
                    **series("Chance_{}", [chance * share / 100 / len(ELEMENTS) for chance in chances], 15))
    for level in RUNE_LEVELS:
        add("RuneSummonLevel", Id=level, NeedCount=15 * level * (level + 1),
            **gift("RewardAssetItemId", "RewardAssetItemCount", f"rune_ticket {5 * level}"))
    for level in range(1, 31):
        add("RuneMastery", Id=level, NeedPoint=5 * level * (level - 1), **both_stats(0.03 * level, first=1),
            Desc="Str_RuneMasteryStat_DamageHP")


EXTRA_SKILL_STEPS, SYNERGY_STEPS = {1: 1, 11: 2, 21: 3}, {6: 1, 16: 2, 26: 3}  # the levels that they give


def add_treasure(dragon):
    """Every tenth step wants the treasure itself again, and the steps before it get harder to take."""
    key, stat = f"{key_of(dragon.name)}_treasure", ROLES[dragon.role].stat
    name, about = worded(f"{line_id(dragon)}_Treasure", TALES[dragon.name].treasure, f"{dragon.name}'s dearest thing.")
    item(key, items.TREASURES + DRAGONS.index(dragon), Kind.Treasure, name, about,
         f"treasure/{key_of(dragon.name)}")
    for step in range(1, 31):
        extra, synergy = EXTRA_SKILL_STEPS.get(step, 0), SYNERGY_STEPS.get(step, 0)
        stat_steps = 0 if extra or synergy else 2  # else the window would show the stats, and no skill
        copies, polish = (step % 10 == 1) * (1 + step // 10), (step - 1) * rank(dragon.grade)
        cost = ", ".join(f"{what} {amount}" for what, amount in ((key, copies), ("polish", polish)) if amount)
        add("TreasureEffect", DragonId=line_id(dragon), Step=step, NeedTreasureCount=copies,
            NeedTreasureStoneCount=polish, **gift_series("UpgradeItemId_{}", "UpgradeItemCount_{}", cost, 2),
            UpgradeProbability=10000 if copies else 10000 - 250 * step, addProbability=500, StatType=stat,
            StatValue=bonus(stat, stat_steps), HoldEffectStatType="Hp" if step % 2 else "Damage",
            HoldEffectStatValue=0.00025 * stat_steps * rank(dragon.grade), ExtraSkill=extra,
            ExtraSkillDesc=extra_text(dragon.role, extra) if extra else "", SynergyLevel=synergy,
            SynergyDesc=synergy_text(dragon.role, synergy) if synergy else "")


def derive_treasures():
    """Only the windows of great dragons have a page for a treasure, so hunts find no others: the first those of all, each
    further one those of an element. Chances are in hundredths of a percent."""
    for dragon in DRAGONS:
        add_treasure(dragon)
    great = [dragon for dragon in DRAGONS if dragon.grade in ("Legendary", "Chronicle")]
    for tab, element in enumerate([None, *ELEMENTS.values()]):
        group, found = 1000 * (tab + 1), [dragon for dragon in great if not element or dragon.element == element.id]
        look = element.id.lower() if element else "all"
        add("TreasureSummon", GroupId=group, TabIndex=tab,
            ContentTitle=f"Str_UI_TreasureSummon_ContentTitle_{element.id if element else 0}",
            ContentSubTitle=f"Str_UI_TreasureSummon_ContentSubTitle_{tab}",
            ContentFrontImage=f"treasure/chest_{look}", ContentBG=f"bg/hunt_{look}")
        outcomes = [("", 7600, "polish 3"),
                    *((line_id(dragon), 2400 // len(found), f"{key_of(dragon.name)}_treasure 1") for dragon in found)]
        for index, (line, chance, what) in enumerate(outcomes):
            add("TreasureSummonGroup", Id=group + index, GroupIndex=group, DragonId=line, SummonProbability=chance,
                **gift_series("ItemId_{}", "ItemCount_{}", f"{what}, trinkets 1", 2))


def derive():
    derive_eggs()
    derive_slot_machine()
    derive_summoning()
    derive_runes()
    derive_treasures()
