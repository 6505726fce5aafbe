"""What the game tells the player: the tutorial, tips, answers to questions, and why the server has refused."""
from itertools import groupby

from items import gift, numbers
from sheet import add, design
from texts import text, text_or_id

# The game's enumerations, in their order.
TRIGGERS = """None BeginStage FillBossGauge StarPoint SocialOpen DailyDungeonOpen DealBossDungeonOpen
    RankingPvpOpen""".split()
QUESTS = """None KillMon Spin CommonMerge UnCommonMerge DragonLevelUp StageClear EggOpen AcceptFriend Raid
    DragonEnchantUp DailyDungeonClear DealBossDungeonClear RankPvpClear TamerLevelUp Attack DailyDeckSetting
    DealDeckSetting PvpDeckSetting HaveDragon ChallengeBoss ContentsOpen OpenPopup""".split()
ACTIONS = {"None": 0, "SummonMon": 1, "Spin": 2, "Merge": 3, "Reset": 999}
TIP_KINDS = {"Default": 1000, "RankingPVP": 1001, "DailyBoss": 1002, "DealBoss": 1003}
ERROR_ACTIONS = {"toast": 0, "restart": 1}


def word_and_value(cell, nothing):
    word, _, value = (cell or "None").partition(" ")
    return word, value or nothing


def locks_of(step, quest):
    """The first lesson leaves only the button that it asks for. Later ones need the menu."""
    if step.lesson or quest == "None":
        return ""
    return "Menu,Profile,StarRoad,Setting" + ("" if quest == "Spin" else ",SlotMachine")


def add_step(number, step, is_saved):
    """The teacher comes for his talk. A quest stands on its scroll, and needs no words of his."""
    lesson = 100000 + 100 * step.lesson
    trigger, threshold = word_and_value(step.trigger, 0)
    quest, goal = word_and_value(step.quest, 0)
    action, values = word_and_value(step.action, "")
    told = 0 if quest != "None" else 2 if step.side else 1
    add("Tutorial", Id=lesson + number, TutorialId=lesson, TutorialStep=number, Delay=0.3,
        Tirgger=TRIGGERS.index(trigger), TriggerCondition=threshold, Quest=QUESTS.index(quest),
        QuestValue=numbers[goal] if quest == "ContentsOpen" else goal, ActionType=ACTIONS[action],
        ButtonLock=locks_of(step, quest), ActionValue=numbers.get(values, values), **gift("RewardId", "RewardValue", step.gift),
        DescAnchor=step.side or "CC", Desc=text("tutorial", f"Str_Tutorial{lesson + number}", step.text),
        DescType=told, Forcus=step.point_at, Save=is_saved)


def derive():
    for _, steps in groupby(design("tutorial"), lambda step: step.lesson):
        steps = list(steps)
        for number, step in enumerate(steps, 1):
            # A talk between two deeds speaks of the first, and would be wrong after the second. A lesson's end is saved
            # in any case.
            is_between = 1 < number < len(steps) and steps[number - 2].quest
            add_step(number, step, bool(step.quest or is_between))
    for id, tip in enumerate(design("tips"), 1):
        add("LoadingTip", Id=id, Type=TIP_KINDS[tip.when], BGImageName=f"bg/{tip.picture}",
            TipString=text("common", f"Str_Tip{id}", tip.text))
    for id, entry in enumerate(design("questions"), 1):
        add("FAQ", Id=id, IconSpriteName=f"icon/{entry.icon}",
            StrId_Question=text("common", f"Str_Question{id}", entry.question),
            StrId_Answer=text("common", f"Str_Answer{id}", entry.answer))
    for error in design("errors"):
        add("ErrorString", ErrorCode=error.status, Action=ERROR_ACTIONS[error.action],
            Str_Id=text_or_id("common", f"Str_ErrorString_{error.status}", error.message))
