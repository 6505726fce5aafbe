"""Calendars, passes, fairs and seasons. Within YEARS, one season follows the other without a gap, save for the fair's and
the minutes in which a ranking's results are counted."""
import random
from datetime import datetime, timedelta, timezone

import items
from guide import QUESTS
from items import asset_id, gift, gift_series, gifts, track
from sheet import add, design
from texts import text

OPENING = datetime(2025, 1, 6, 8, tzinfo=timezone.utc)  # a Monday, at the hour when the game's day turns
YEARS = 13
MISSION_KINDS = {"Daily": 1, "Weekly": 2, "EventDaily": 3}
# The events that rank their players.
SYMBOL_HUNTS, TREE, RACE, LANTERN_TEAMS, POUCHES = [10000, 10001, 10002], 10003, 10004, 10005, 10006
RANK_BANDS = [(1, 1), (2, 2), (3, 3), (4, 10), (11, 30), (31, 100)]
RACERS = 5
CALENDAR_HEROES = dict(wonders="event/presents", home="event/home")


def milliseconds(weeks):
    return int((OPENING + timedelta(weeks=weeks)).timestamp()) * 1000


ALWAYS = dict(StartTime=milliseconds(0), EndTime=milliseconds(52 * YEARS))


def seasons(weeks, first_week=0, pause=0, counting=0):
    """The number of each, from 1, and its two cells. `counting` are its last milliseconds, which it leaves out."""
    for number, first in enumerate(range(first_week, 52 * YEARS, weeks + pause), 1):
        yield number, dict(StartTime=milliseconds(first), EndTime=milliseconds(first + weeks) - counting)


def pass_seasons(event):
    """The id and the times of each. Those for newcomers and for who comes back last as long as he is one."""
    if not event.road:
        yield event.events, ALWAYS
        return
    for month in range(12 * YEARS):
        first, last = (datetime(2025 + m // 12, m % 12 + 1, 1, 8, tzinfo=timezone.utc) for m in (month, month + 1))
        yield 1000 * event.id + month, dict(StartTime=int(first.timestamp()) * 1000,
                                            EndTime=int(last.timestamp()) * 1000)


def derive_menu():
    for order, event in enumerate(design("events"), 1):
        banner = f"banner/{event.banner}"
        ids = ",".join(str(id) for id, _ in pass_seasons(event)) if event.kind == 4 else event.events
        add("EventList", Id=event.id, EventType=event.kind, Order=order, EventId=ids,
            Title=text("common", f"Str_Event{event.id}_Title", event.title),
            Desc=text("common", f"Str_Event{event.id}_Desc", event.about),
            ThumbImageSmall=banner, ThumbImageBig=banner,
            ConditionContent="GameEvent" if event.road else "Attendance",
            ConditionStarPoint=event.road, DescColor="#fff4dc", DescBGColor="#00000000")


def add_calendar(table, id, prizes, days):
    for day, cell in enumerate(track(prizes, days), 1):
        shown = items.rows[gifts(cell)[0][0]]
        add(table, EventId=id, Day=day, Name=shown["Name"], **gift("AssetId", "AssetValue", cell),
            Icon=shown["IconImg"])


def derive_calendars():
    add_calendar("Attendance", 1, "calendar", 28)
    add_calendar("Attendance", 2, "clan_calendar", 7)
    for event in (event for event in design("events") if event.kind == 3):
        times = ALWAYS if event.banner == "home" else dict(StartTime=0, EndTime=0)  # who comes back has his own
        add_calendar("AttendanceEvent", event.events, f"calendar_{event.events}", 7)
        add("EventAttendanceInfo", Id=event.events, Name=f"Str_Event{event.id}_Title", DescColor="#fff4dc", Day=7,
            BGImage=f"event/calendar_{event.banner}", SubTitleImage=CALENDAR_HEROES[event.banner], **times)


def pass_steps(group, count, tracks):
    """The rows of a pass whose tracks have these columns and prizes."""
    runs = {column: track(prizes, count) for column, prizes in tracks.items()}
    for step in range(count):
        cells = dict(Id=100 * (group - 1) + step + 1, group=group, require_point=50 * (step + 1))
        for column, run in runs.items():
            cells |= gift(column, f"{column}_count", run[step])
        yield cells | dict(cost_type=asset_id("any_gems"), cost=50)


def derive_passes():
    three_tracks = dict(normal_reward="free", premium_reward_1="silver", premium_reward_2="golden")
    for group, prizes in enumerate(("golden_dragon", "golden_egg"), 1):  # by turns, and both sold as the golden one
        for row in pass_steps(group, 30, dict(normal_reward="free", premium_reward=prizes)):
            add("DragonPass", **row)
    for row in pass_steps(1, 20, three_tracks):
        add("EventPass", **row)
    for index, event in enumerate(event for event in design("events") if event.kind == 4):
        face = event.banner.removeprefix("pass_")
        for id, times in pass_seasons(event):
            add("EventPassInfo", Id=id, Group=event.events, MissionType=MISSION_KINDS["EventDaily"],
                PassName=f"Str_Event{event.id}_Title", PrefabName=f"GUIWindow_EventPass_{face.title()}_Prefab", **times, product_id_pass1=1210 + 2 * index,
                product_id_pass2=1211 + 2 * index)
        own_tracks = {column: f"{face}_{prizes}" for column, prizes in three_tracks.items()}
        for row in pass_steps(event.events, 20 if event.road else 8, own_tracks):
            add("EventPassReward", **row)
    for id, mission in enumerate(design("missions"), 1):
        words = text("common", f"Str_Mission{id}", mission.text)
        add("DragonPassMission", qid=id, type=MISSION_KINDS[mission.when], condition=QUESTS.index(mission.deed),
            condition_count=mission.count, str=words, **gift("first_reward", "first_reward_count", mission.gift),
            **gift("second_reward", "second_reward_count", mission.extra), desc=words)


def derive_rankings():
    for event in [*SYMBOL_HUNTS, TREE, RACE, LANTERN_TEAMS, POUCHES]:
        for step, cell in enumerate(track("tree" if event == TREE else "symbols", 5), 1):
            # A group's tree grows evenly through its week, in which fifty keepers hang some 12,500 baubles.
            points = 2500 * step if event == TREE else 10 * step**2
            add("SymbolPassReward", Id=10 * event + step, EventId=event, Step=step, NeedPoint=points,
                **gift("ItemId", "RewardCount", cell))
        for band, (best, worst) in enumerate(RANK_BANDS, 1):
            cell = f"gems {100 // band}, spins {120 // band}, feathers {30 // band}"
            add("SymbolRankReward", Id=10 * event + band, EventId=event, MinRank=best, MaxRank=worst,
                **gift_series("ItemId_{}", "RewardCount_{}", cell, 3))
    for step, cell in enumerate(track("patron", 6), 1):
        add("PayEventStep", Id=step, NeedPoint=5 * step**2,
            **gift_series("Reward_{}_ItemId", "Reward_{}_Count", f"{cell}, gems {50 * step}", 2))
    # The smallest purchase is enough for the last band.
    for band, ((best, worst), gems) in enumerate(zip(RANK_BANDS, (3000, 1500, 800, 400, 150, 50)), 1):
        add("PayEventRankReward", Id=band, MinRank=best, MaxRank=worst,
            **gift_series("ItemId_{}", "RewardCount_{}", f"gems {gems}, marked_ticket {12 // band}", 2))


def derive_races():
    """A recording says for each place which of the runs it shows, and when that one is home."""
    for place in range(1, RACERS + 1):
        cell = f"baubles {120 // place}, pass_points {2 * (RACERS + 1 - place)}"
        add("RaceEvent", Id=9999 + place, Name=f"Str_RaceEvent_ChaName_{place - 1}", Rank=place,
            WinProbability=100 // RACERS, **gift_series("itemId_{}", "RewardCount_{}", cell, 3))
    for id in range(1, 9):
        dice, seconds, cells = random.Random(id), 18, {}
        for place in range(1, RACERS + 1):
            seconds += round(0.1 + dice.random(), 1)
            cells |= {f"Rank{place}": (place + id) % RACERS, f"Rank{place}Time": seconds}
        add("RacePlay", Id=id, **cells)


def derive_games():
    for step in range(1, 7):
        coins = 5 * 2**(step - 1)
        won, lost = f"gems {coins}, lantern_coins {coins}", f"spins {step}, lantern_coins {step}"
        add("LunarEvent", Id=step, OpenChance=10500 - 1500 * step,
            **gift_series("SuccessReward_{}_ItemId", "SuccessReward_{}_Count", won, 2),
            **gift_series("FailReward_{}_ItemId", "FailReward_{}_Count", lost, 2))
    for level, cell in enumerate(track("statue", 10), 1):
        add("Minigame", StatueLevel=level, **gift("RewardId", "RewardValue", f"gems {3 * level}"),
            DestroyProb=round(0.55 - 0.05 * level, 2), **gift("LevelRewardId", "LevelRewardValue", cell),
            ProductId=1220 if level > 3 else 0)
    for id, cell in enumerate(track("duels", 5), 1):
        add("TamerBattle", Id=id, NeedWinCount=id, **gift("RewardId", "RewardValue", cell))


def derive():
    derive_menu()
    derive_calendars()
    derive_passes()
    derive_rankings()
    derive_races()
    derive_games()
    for table, kind, event in (("TreeEventSchedule", 3, TREE), ("RaceEventSchedule", 4, RACE)):
        for number, times in seasons(weeks=1, first_week=1, pause=1):  # the lantern festival has the weeks between
            add(table, Id=1000 * kind + number, **times, EventType=kind, EventId=event)
