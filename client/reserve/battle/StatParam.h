#pragma once

#include <string>

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"

/// Which sources count when a dragon's stat is put together.
struct StatParam {
    std::string charId, teamPresetId;
    bool fromCache = false;
    bool addLevelStat = false, addEvolutionStepStat = false, addExceedStat = false, addServantTotalStat = false,
         addArtifactPairStat = false, addHoldEffectPairStat = false, addAwakeningPairStat = false,
         addClothPairStat = false, addSkillPairStat = false, addWeaponLevelPairStat = false,
         addWeaponOptionPairStat = false, addSkinPairStat = false, addTeamPairStat = false,
         addConstellationPairStat = false, addHalidomPairStat = false, addAchievementGrowthPairStat = false,
         addCollectionPairStat = false;

    static StatParam CreateIncludeAll(std::string charId, std::string teamPresetId, bool fromCache);
    /// All bonuses for the campaign, the daily and the deal boss and the ranking; for any other mode all is empty.
    static StatParam Create(ModeId mode, std::string charId, std::string teamPresetId, bool fromCache);
};
