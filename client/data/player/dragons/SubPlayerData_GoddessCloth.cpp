/*
 * Keeps one record for each outfit row and turns their levels into one cached bonus.
 * SetInitialData builds the records from the player's table, Contract_Data hands each of them the
 * player, and the Apply methods then write the server's levels. Every change of levels here ends
 * in Refresh_Abilities, since TotalStat returns the stored sum and does not look at the records.
 */
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"

#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/net/records/DragonInfo.h"

STORE(SubPlayerData_GoddessCloth);

void SubPlayerData_GoddessCloth::SetInitialData() {
    AddDataFromTable(*playerData->table);
    dressedClothId = dataCloth_Dic.empty() ? 0 : dataCloth_Dic.begin()->first;
}

bool SubPlayerData_GoddessCloth::AddDataFromTable(const Table& table) {
    // Dropping the records also ends every pointer that Get_DataCloth gave out, while _totalStat
    // keeps its old sum until the next Refresh_Abilities.
    dataCloth_Dic.clear();
    for (const auto& row : table.Get<SubTable_GoddessCloth>()) dataCloth_Dic.Add(row.id, DataGoddessCloth(row));
    return true;
}

void SubPlayerData_GoddessCloth::Contract_Data() {
    for (auto& [id, cloth] : dataCloth_Dic) cloth.Contract(*playerData);
    Refresh_Abilities();
}

void SubPlayerData_GoddessCloth::Apply_TamerList(const std::vector<TamerInfo>& tamers, int32_t equipTamer) {
    for (const TamerInfo& tamer : tamers) {
        if (DataGoddessCloth* cloth = Get_DataCloth(tamer.tamerId)) cloth->Apply_Level(tamer.level);
    }
    if (equipTamer > 0) Apply_Equip(equipTamer);
    Refresh_Abilities();
}

void SubPlayerData_GoddessCloth::Apply_TamerInfo(int32_t id, int32_t level) {
    DataGoddessCloth* cloth = Get_DataCloth(id);
    if (!cloth) return;
    cloth->level = level;
    Refresh_Abilities();
}

std::vector<const DataGoddessCloth*> SubPlayerData_GoddessCloth::Get_DataGroupList(int32_t mainId) const {
    std::vector<const DataGoddessCloth*> group;
    for (const auto& [id, cloth] : dataCloth_Dic) {
        if (cloth.SubTableItem->mainId == mainId) group.push_back(&cloth);
    }
    return group;
}

bool SubPlayerData_GoddessCloth::IsEnableBuy(int32_t id) const {
    const DataGoddessCloth* cloth = Get_DataCloth(id);
    if (!cloth) return false;
    const DataGoddessCloth* base = Get_DataCloth(cloth->SubTableItem->mainId);
    // A base outfit names itself as mainId, so both lookups meet in one record. With mainId 100,
    // outfit 101 passes once 100 has level 1.
    return base == cloth || (base && base->level > 0);
}

int64_t SubPlayerData_GoddessCloth::Get_TotalLevelUpCount() const {
    int64_t count = 0;
    for (const auto& [id, cloth] : dataCloth_Dic) {
        // Levels 0, 1 and 4 count as 0, 0 and 3.
        if (cloth.level > 0) count += cloth.level - 1;
    }
    return count;
}

Stat SubPlayerData_GoddessCloth::Get_TotalStat() const {
    Stat total;
    for (const auto& [id, cloth] : dataCloth_Dic) {
        for (const Stat& bonus : cloth.Get_HoldPairStat()) total.Add(bonus);
    }
    return total;
}
