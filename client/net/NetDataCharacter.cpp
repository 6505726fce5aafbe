/*
 * Looks up in the tables what a dragon's stored numbers stand for: the id of its evolution stage,
 * and the levels that its treasure has reached. Nothing is cached, so each call needs the tables
 * loaded.
 */
#include "client/net/NetDataCharacter.h"

#include <algorithm>

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/SubTable_Character.h"
#include "client/data/tables/SubTable_EvolutionSet.h"
#include "client/data/tables/SubTable_TreasureEffect.h"

// Goes through the first treasureLV rows and keeps the highest value of the chosen column. With
// treasureLV 2 and the values 1, 3, 5 the result is 3; with treasureLV 0 it is 0. A lower value in
// a later row takes nothing away.
static int32_t BestOfTreasure(const NetDataCharacter& dragon, int32_t SubTableItem_TreasureEffect::* level) {
    int32_t best = 0, stepsLeft = dragon.treasureLV;
    for (const auto* step : Tables().Get<SubTable_TreasureEffect>().Get_Item(dragon.characterId)) {
        if (stepsLeft-- <= 0) break;
        best = std::max(best, step->*level);
    }
    return best;
}

// Empty for an unknown characterId or a line without stages. An evolutionLevel that no stage has
// falls back to the first stage. The result is only a view, so copy it to keep it longer than the
// tables.
std::string_view NetDataCharacter::GetCharacterID() const {
    const auto* line = Tables().Get<SubTable_EvolutionSet>().Get_Item(characterId);
    if (!line || line->CharItem_List.empty()) return {};
    for (const SubTableItem_Character* stage : line->CharItem_List) {
        if (stage->starCount == evolutionLevel) return stage->id;
    }
    return line->CharItem_List.front()->id;
}

int32_t NetDataCharacter::GetTreasureExtraSkillLevel() const {
    return BestOfTreasure(*this, &SubTableItem_TreasureEffect::extraSkill);
}

int32_t NetDataCharacter::GetTreasureSynergyLevel() const {
    return BestOfTreasure(*this, &SubTableItem_TreasureEffect::synergyLevel);
}
