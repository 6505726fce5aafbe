/*
 * Looks up the level cap for a rarity and evolution step.
 */
#include "client/data/tables/dragons/SubTable_SkillLimitLevel.h"

#include <algorithm>

TABLE(SubTable_SkillLimitLevel, .columns = {{"Evol_{0-7}", "levelArray"}});

int32_t SubTable_SkillLimitLevel::Get_SkillLimitLevel(RarityId rarityId, int32_t evolutionIndex) const {
    const Row* row = Get_Item(rarityId);
    // The clamp keeps the index inside the eight entries: step -1 reads entry 0, and step 9 reads
    // entry 7.
    return row ? row->levelArray[std::clamp<int64_t>(evolutionIndex, 0, std::ssize(row->levelArray) - 1)] : 0;
}
