/*
 * Looks up in the tables what another player's dragon amounts to: its stage, its treasure bonuses
 * and its stats. The stats come from a `DataEvolutionSet` that is built on first need and then
 * kept.
 */
#include "client/net/records/NetDataCharacter.h"

#include "client/DOduradira/JTableManager.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/summons/SubTable_TreasureEffect.h"

// `level` picks the column of the treasure table, so both bonuses share one search.
static int32_t BestOfTreasure(const NetDataCharacter& dragon, int32_t SubTableItem_TreasureEffect::* level) {
    return Tables().Get<SubTable_TreasureEffect>().BestUpTo(dragon.characterId, dragon.treasureLV, level);
}

std::string_view NetDataCharacter::GetCharacterID() const {
    const auto* line = Tables().Get<SubTable_EvolutionSet>().Get_Item(characterId);
    if (!line || line->CharItem_List.empty()) return {};
    for (const SubTableItem_Character* stage : line->CharItem_List) {
        if (stage->starCount == evolutionLevel) return stage->id;
    }
    // With stages of 1 and 2 stars, in that order, an `evolutionLevel` of 3 finds no match and
    // gets the 1-star stage.
    return line->CharItem_List.front()->id;
}

int32_t NetDataCharacter::GetTreasureExtraSkillLevel() const {
    return BestOfTreasure(*this, &SubTableItem_TreasureEffect::extraSkill);
}

int32_t NetDataCharacter::GetTreasureSynergyLevel() const {
    return BestOfTreasure(*this, &SubTableItem_TreasureEffect::synergyLevel);
}

const DataEvolutionSet* NetDataCharacter::GetDataEvoSet(bool refresh) {
    if (refresh || !dataEvoSet) ApplyStat();
    return dataEvoSet.get();
}

void NetDataCharacter::ApplyStat() {
    // An existing set is not built anew, so a refresh only copies its current stats. If none can
    // be made, `stats` stays as it was and `GetDataEvoSet` returns null.
    if (!dataEvoSet) dataEvoSet = DataEvolutionSet::CreateDetached(*this);
    if (dataEvoSet) stats = dataEvoSet->TotalStat.ToStat();
}
