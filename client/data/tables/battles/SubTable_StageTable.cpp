/*
 * Loads the stages of all worlds into one table and finds them by world and index. Each listed
 * world owns a stretch of the key numbers that begins at its base, and Get_Stage adds the index to
 * that base. ParseSpawns turns a cell of group ids into spawn entries while a row is read.
 */
#include "client/data/tables/battles/SubTable_StageTable.h"

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"

namespace {

// The daily bosses and the ruins have their elements in different orders.
constexpr std::pair<std::string_view, int32_t> kWorldBases[] = {
    {WorldId::Campaign, 100'000},          {WorldId::DealBoss, 200'000},
    {WorldId::DailyBoss_Neutral, 210'000}, {WorldId::DailyBoss_Fire, 211'000},
    {WorldId::DailyBoss_Water, 212'000},   {WorldId::DailyBoss_Tree, 213'000},
    {WorldId::AncientRuin_Fire, 300'000},  {WorldId::AncientRuin_Water, 310'000},
    {WorldId::AncientRuin_Tree, 320'000},  {WorldId::AncientRuin_Neutral, 330'000},
    {WorldId::ClanBoss, 400'000},
};

std::vector<SubTableItem_MonsterSpawnInfo> ParseSpawns(std::string_view cell) {
    const std::vector<int32_t> ids = ParseGroup(cell);
    std::vector<SubTableItem_MonsterSpawnInfo> spawns;
    spawns.reserve(ids.size());
    // Only the id is given here, so rate keeps its default of 0.
    for (const int32_t id : ids) spawns.push_back({id});
    return spawns;
}

}  // namespace

// Rows of both files share index as their key, so the worlds' numbers must not overlap between
// them.
TABLE(SubTable_StageTable, .files = {"StageTable", "AncientRuin"},
      .columns = {{"Id", "index"},
                  {"Bgm", "bgmIdx"},
                  {"MonsterGroup_1", "spawnInfo_List", As<ParseSpawns>},
                  {"BossIdx", "bossList", As<ParseSpawns>},
                  {"Level", "avilityRate.baseLevel"},
                  {"HpRate", "avilityRate.hp"},
                  {"DefRate", "avilityRate.def"},
                  {"AttRate", "avilityRate.att"},
                  {"IgnoreDef", "avilityRate.ignoreDef"},
                  {"StaggerHp", "avilityRate.staggerHP"},
                  {"Attribute", "attributeId"},
                  {"ClearRewardAssetId", "clearReward.assetID"},
                  {"ClearRewardCnt", "clearReward.value"}});

Stat SubTableItem_AvilityRate::GetStat() const {
    return {.Attack = att, .Defense = def, .MaxHp = hp, .IgnoreArmor = ignoreDef, .StaggerHP = staggerHP};
}

void SubTableItem_StageData::OnRead() {
    // An id of 0 stands for no group: the ids 12, 0 and 15 leave two spawns.
    std::erase_if(spawnInfo_List, [](const SubTableItem_MonsterSpawnInfo& spawn) { return spawn.id == 0; });
}

const SubTableItem_StageData* SubTable_StageTable::Get_Stage(std::string_view worldId, int32_t stageIndex) const {
    for (const auto& [world, base] : kWorldBases) {
        // Stage 5 of DailyBoss_Fire has the key 211005. The gaps between bases limit the index:
        // 1000 in DailyBoss_Neutral would already be the first key of DailyBoss_Fire.
        if (world == worldId) return Get_Item(base + stageIndex);
    }
    return Get_Item(stageIndex);
}
