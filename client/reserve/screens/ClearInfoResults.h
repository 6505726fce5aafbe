#pragma once

#include "engine/Component.h"

class CompElementGroup;
class Label;

// How far a fight has come, for its result. Who fills one says Refresh.

/// The round that the giant was beaten in.
class CompGUIDealBossClearInfoResult : public Component {
public:
    int32_t bossLevel = 0;

    void Refresh();

private:
    Ref<Label> bossLevelText;

    FIELDS(CompGUIDealBossClearInfoResult, bossLevel, bossLevelText);
};

/// Three cleared steps of a journey light one of its lamps.
class CompGUIJourneyClearInfoResult : public Component {
public:
    std::string worldNameId;  // of a text
    int32_t clearStep = 0;

    void Refresh();

private:
    Ref<Label> subTitleText;
    Ref<CompElementGroup> elementGroup;  // with the states Enable and Disable

    FIELDS(CompGUIJourneyClearInfoResult, subTitleText, elementGroup, worldNameId, clearStep);
};

// These two keep what a fuller view would show.

class CompGUIBattleClearInfoResult : public Component {
public:
    bool isClear = false;
    int32_t stageNum = 0;
    float clearTime = 0;
    int64_t totalDamage = 0;

    void Refresh() {}

private:
    Ref<Label> stageText, clearTimeOrTotalDamageText;

    FIELDS(CompGUIBattleClearInfoResult, stageText, clearTimeOrTotalDamageText, isClear, stageNum, clearTime,
           totalDamage);
};

class CompGUIDailyBossBattleResult : public Component {
public:
    int32_t stageIndex = 0;
    std::string worldId;

    void Refresh() {}

private:
    std::vector<Ref<Label>> stageSubTitleTextList;

    FIELDS(CompGUIDailyBossBattleResult, stageIndex, worldId, stageSubTitleTextList);
};
