#pragma once

#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "client/data/tables/Table.h"

/// What starts a step.
enum class eTutorialTrigger {
    None,
    BeginStage,
    FillBossGauge,
    StarPoint,
    SocialOpen,
    DailyDungeonOpen,
    DealBossDungeonOpen,
    RankingPvpOpen
};

/// What the player must do to finish it.
enum class eTutorialQuest {
    None,
    KillMon,
    Spin,
    CommonMerge,
    UnCommonMerge,
    DragonLevelUp,
    StageClear,
    EggOpen,
    AcceptFriend,
    Raid,
    DragonEnchantUp,
    DailyDungeonClear,
    DealBossDungeonClear,
    RankPvpClear,
    TamerLevelUp,
    Attack,
    DailyDeckSetting,
    DealDeckSetting,
    PvpDeckSetting,
    HaveDragon,
    ChallengeBoss,
    ContentsOpen,
    OpenPopup
};

/// What the game stages for it.
enum class eTutorialAction { None, SummonMon, Spin, Merge, Reset = 999 };

/// One step of a tutorial. The server hears of those that have a reward or `isSave`.
struct SubTableItem_Tutorial {
    int32_t id = 0, tutorialId = 0, tutorialStep = 0;
    float delay = 0;  // seconds
    eTutorialTrigger trigger = eTutorialTrigger::None;
    int32_t triggerCondition = 0;
    eTutorialQuest quest = eTutorialQuest::None;
    int32_t questValue = 0;
    std::string_view questDesc;
    eTutorialAction actionType = eTutorialAction::None;
    std::vector<eButtonLock> buttonLockList;
    std::vector<int32_t> actionValue;
    int32_t rewardId = 0, rewardValue = 0;
    eAnchor anchor = eAnchor::LT;  // of the description
    std::string_view desc;
    int32_t descType = 0;
    std::vector<std::string_view> focus;  // what the guide points at
    bool isSave = false;
    FIELDS(SubTableItem_Tutorial, id, tutorialId, tutorialStep, delay, trigger, triggerCondition, quest, questValue,
           actionType, buttonLockList, actionValue, rewardId, rewardValue, anchor, desc, descType, focus, isSave);
};

class SubTable_Tutorial : public GroupedTable<&SubTableItem_Tutorial::tutorialId> {};
