/*
 * Fills in which stat sources count, either all of them or none, depending on the mode.
 */
#include "client/reserve/battle/StatParam.h"

StatParam StatParam::CreateIncludeAll(std::string charId, std::string teamPresetId, bool fromCache) {
    // The fields must stay in the order of their declaration, as designated initializers demand. A
    // source added to the struct but not here stays false, even though all are meant.
    return {.charId = std::move(charId),
            .teamPresetId = std::move(teamPresetId),
            .fromCache = fromCache,
            .addLevelStat = true,
            .addEvolutionStepStat = true,
            .addExceedStat = true,
            .addServantTotalStat = true,
            .addArtifactPairStat = true,
            .addHoldEffectPairStat = true,
            .addAwakeningPairStat = true,
            .addClothPairStat = true,
            .addSkillPairStat = true,
            .addWeaponLevelPairStat = true,
            .addWeaponOptionPairStat = true,
            .addSkinPairStat = true,
            .addTeamPairStat = true,
            .addConstellationPairStat = true,
            .addHalidomPairStat = true,
            .addAchievementGrowthPairStat = true,
            .addCollectionPairStat = true};
}

StatParam StatParam::Create(ModeId mode, std::string charId, std::string teamPresetId, bool fromCache) {
    // Compares by the order of ModeId, both ends included, so a mode inserted between them is let
    // in too. Outside, the ids are dropped as well.
    if (mode < ModeId::Campaign || mode > ModeId::RankingPVP) return {};
    return CreateIncludeAll(std::move(charId), std::move(teamPresetId), fromCache);
}
