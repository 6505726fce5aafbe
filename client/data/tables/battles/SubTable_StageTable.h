#pragma once

#include "client/data/tables/Table.h"
#include "client/data/tables/dragons/Stat.h"

/// A group of enemies that a stage sends.
struct SubTableItem_MonsterSpawnInfo {
    int32_t id = 0;  // in SubTable_MonsterGroupTable
    int32_t rate = 0;
    FIELDS(SubTableItem_MonsterSpawnInfo, id, rate);
};

/// How strong the enemies of a stage are.
struct SubTableItem_AvilityRate {
    static const SubTableItem_AvilityRate Default;

    double hp = 0, def = 0, att = 0, ignoreDef = 0, staggerHP = 0;
    int32_t baseLevel = 0;

    /// To be merged into an enemy's own.
    Stat GetStat() const;
    FIELDS(SubTableItem_AvilityRate, hp, def, att, ignoreDef, staggerHP, baseLevel);
};

inline constexpr SubTableItem_AvilityRate SubTableItem_AvilityRate::Default{.baseLevel = 1};

struct SubTableItem_StageReward {
    int32_t assetID = 0;  // an item number
    int32_t value = 0;
    FIELDS(SubTableItem_StageReward, assetID, value);
};

/// A stage of any world. Battles between players make one of their own, which no table has.
struct SubTableItem_StageData {
    int32_t index = 0;  // the base of its world plus its index there
    std::string_view map;
    int32_t bgmIdx = 0;
    std::string_view title;  // the id of a format: {0} is the chapter, {1} the stage, {2} the difficulty
    float goldPerSec = 0;
    int64_t recommendedPower = 0;
    std::string_view attributeId;
    int32_t diffcult = 0, chapter = 0;
    int32_t stage = 0;       // within the chapter
    int32_t totalStage = 0;  // across chapters
    std::vector<SubTableItem_MonsterSpawnInfo> spawnInfo_List, bossList;
    SubTableItem_AvilityRate avilityRate;
    SubTableItem_StageReward clearReward;

    void OnRead();
    FIELDS(SubTableItem_StageData, index, map, bgmIdx, title, goldPerSec, recommendedPower, attributeId, diffcult,
           chapter, stage, totalStage, spawnInfo_List, bossList, avilityRate, clearReward);
};

class SubTable_StageTable : public KeyedTable<&SubTableItem_StageData::index> {
public:
    /// A world's stages count from 0. For a world without stages of its own the index is the key itself.
    const Row* Get_Stage(std::string_view worldId, int32_t stageIndex) const;
};
