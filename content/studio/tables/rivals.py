"""The other keepers: leagues, clans, friends, and those whom the server plays."""
import json
import random

import items
from balance import GRADES, par
from battles import LAIRS, OPENS_AT
from cast import DRAGONS, OUTFITS
from dragons import SKILLS_FROM, line_id
from events import RANK_BANDS, seasons
from items import asset_id, gift, gift_series, track
from keeper import LAST_STAGE
from sheet import add, design, series
from texts import text


def with_tiers(groups):
    return [group + tier for group in groups.split() for tier in ("III", "II", "I")]


LEAGUES = [*with_tiers("Bronze Silver Gold Platinum Diamond Hero Master GrandMaster"), "Champion"]
CLAN_TIERS = ["Bronze", "Silver", "Gold", "Platinum", "Diamond", *with_tiers("Hero Master GrandMaster"), "Champion"]
POINTS_IN_LEAGUE = 70  # so that who wins nearly every match becomes a champion
NO_END = 10**9
COUNTING = 600_000  # milliseconds, as long as the server counts the clans' raid
FRIENDSHIPS = ["Acquaintance", "Neighbour", "Friend", "Good Friend", "Nest Mate"]
BOTS = 200
NAMES = """Maple Tobbin Juniper Oskar Wren Fennel Mirabel Hodge Tansy Corwin Nettie Alder Posy Rufus Isolde Bracken
    Elodie Gulliver Saskia Moth Perrin Odile Caspar Yarrow Linnet Thorvald Marisol Pickle Anouk Evander""".split()
SURNAMES = ["", "Ash", "Bell", "Cole", "Dell", "Finch", "Thorn"]
KOREANS = "하람 보리 도담 솔이 다온 아라 미르 한별 가온 누리 새봄 이든 단비 마루".split()  # every 14th has that flag


def bands(count, lowest_of):
    """Ranges of points without gaps; the last has no end."""
    return [dict(MinPoint=lowest_of(index), MaxPoint=lowest_of(index + 1) - 1 if index + 1 < count else NO_END)
            for index in range(count)]


def derive_leagues():
    """A new season takes a player back as far as rivals, who begin with most of their points. 0 changes nothing."""
    for index, points in enumerate(bands(len(LEAGUES), lambda index: POINTS_IN_LEAGUE * index)):
        add("RankingPVPLeague", Id=LEAGUES[index], LeagueType=LEAGUES[index], Enabled=1, **points,
            ResetPoint=min(points["MinPoint"], points["MinPoint"] * 7 // 8 + POINTS_IN_LEAGUE // 4), K=40 - index,
            RewardItemId=asset_id("league_coins"), ItemValueWin=10 + index, ItemValueLose=3 + index // 3,
            AchieveRewardAssetId=asset_id("gems"),
            AchieveRewardAssetValue=20 + 10 * index if index else 0,  # where all begin
            SeasonRewardAssetId=asset_id("league_coins"), SeasonRewardAssetValue=100 + 40 * index,
            RewardClanAssetId=asset_id("clan_points"), RewardClanPoint=10 + 5 * index)
    for number, times in seasons(weeks=2, counting=COUNTING):
        add("RankingPVPSeason", Id=number, Enabled=1, **times)
    for number, times in seasons(weeks=1, counting=COUNTING):
        add("RankingSeason", Id=number, Enabled=1, DealBoss=number % len(LAIRS), ClanBoss=(number - 1) % len(LAIRS),
            **times)
    places = [(*band, 0, 0) for band in RANK_BANDS] + [(0, 0, 0, 10), (0, 0, 10, 50), (0, 0, 50, 100)]
    for band, (best, worst, from_top, to_top) in enumerate(places, 1):
        add("DealBoss_RankRange", RankRangeId="DealBossRankRange", RankMin=best, RankMax=worst, TopMin=from_top, TopMax=to_top,
            **gift("RewardAssetId", "RewardAssetValue", f"gems {100 // band * 10}"),
            **gift("RewardClanAssetId", "RewardClanPoint", f"clan_points {200 // band}"))


def learned(cells):
    """What a skill does at each level: all that it has learned by then, the latest first."""
    known = {}
    for cell in cells:
        kind, *values = cell.split()
        value, count = [int(value) for value in [*values, 0, 0][:2]]
        value_before, count_before = known.pop(kind, (0, 0))
        is_item = kind == "ClanAttendanceBonus"  # its value names what there are more of
        known[kind] = (value if is_item else value + value_before, count + count_before)
        yield list(reversed(known.items()))


def add_clan_effect(id, effects):
    slots = [(f"Str_ClanSkillEffect_{kind}", kind, *values) for kind, values in effects]
    columns = ["StrId_Name{}", "EffectType{}", "EffectValue{}_1", "EffectValue{}_2"]
    add("ClanSkillEffect", Id=id, **{column.format(number): value
                                     for number, slot in enumerate((slots + [("", "", 0, 0)] * 4)[:4], 1)
                                     for column, value in zip(columns, slot)})
    return id


def derive_clans():
    for level in range(1, 21):
        add("ClanLevel", Id=level, NeedPoint=250 * level * (level - 1), LevelEffectId="MaxMember",
            LevelEffectValue=10 + level // 2 * 2)
    levels = design("clan_skills")
    for id, skill in enumerate(["keeping", "attacking", "raiding"], 1):
        effects = [add_clan_effect(100 * id + row.level, known)
                   for row, known in zip(levels, learned(getattr(row, skill) for row in levels))]
        add("ClanSkillLevel", Id=id, StrId_Name=f"Str_ClanSkill_Name{id}",
            **series("LevelEffect{}", effects, 10, first=1),
            **series("NeedLevel{}", [2 * row.level - 1 for row in levels], 10, first=1))
    worst_ranks = {"GrandMasterIII": 30, "GrandMasterII": 10, "GrandMasterI": 3, "Champion": 1}
    for index, points in enumerate(bands(len(CLAN_TIERS), lambda index: 250 * index**2)):
        add("ClanBossClanTier", Id=index + 1, Tier=CLAN_TIERS[index], **points,
            NeedRank=worst_ranks.get(CLAN_TIERS[index], 0),
            **gift("RewardItemId", "RewardValue", f"gems {50 + 30 * index}"))
    for index, points in enumerate(bands(len(CLAN_TIERS), lambda index: index and 80 + 12 * index)):
        cell = f"treasure_ticket {1 + index}, rune_ticket {5 + 2 * index}"
        add("ClanBossSoloTier", Id=index + 1, Tier=CLAN_TIERS[index], **points,
            **gift_series("RewardItemId_{}", "RewardValue_{}", cell, 2))


def derive_friends():
    for level, name in enumerate(FRIENDSHIPS):
        add("FriendLevel", Lv=level, NeedPoint=10 * level**2, SendItemIdCount=1 + level, HelperPenalty=50 - 10 * level,
            FriendNameString=text("common", f"Str_Friendship{level}", name))
    for id, (friends, cell) in enumerate(zip([1, 3, 5, 10], track("invitations", 4)), 1):
        add("Invite", Id=id, NeedInviteCount=friends, **gift("Itemid", "ItemCount", cell))


def deck_at(stage, dice):
    """Of the grades nearest to what a player has by then. Places are in tenths of the field's units."""
    def distance(dragon):
        return abs(GRADES[dragon.grade].strength - par(stage, "strength")) + dice.random()

    stars = round(par(stage, "stars"))
    team = sorted(DRAGONS, key=distance)[:int(par(stage, "dragons"))]
    team.sort(key=lambda dragon: dragon.role != "Tanker")
    return [dict(id=line_id(dragon), level=stage, expStep=0, evolutionStep=stars, wasAttackCount=0,
                 skillLV=[1 + stage // 10 for first in SKILLS_FROM if stars >= first]) for dragon in team]


def derive_bots():
    for id in range(1, BOTS + 1):
        round_, first = divmod(id - 1, len(NAMES))
        name = " ".join(filter(None, [NAMES[first], SURNAMES[(first + round_) % len(SURNAMES)]]))
        if id % len(KOREANS) == 0:
            name = KOREANS[id // len(KOREANS) - 1]
        stage = 2 + round((LAST_STAGE - 2) * (id / BOTS)**2)
        floors = 4 * (max(0, stage - OPENS_AT["AncientDungeon"]) // 5)  # as hard as his stage, in each ruin
        add("BotData", Id=id, UId=900000 + id, Nickname=name, Enabled=1, TeamPresetId="Campaign", CampaignStage=stage,
            StarLoadGauge=stage + floors, RankingScore=10 * stage, EquipTamer=items.OUTFITS + id % len(OUTFITS),
            DeckData=json.dumps(deck_at(stage, random.Random(id)), separators=(",", ":")))


def derive():
    derive_leagues()
    derive_clans()
    derive_friends()
    derive_bots()
