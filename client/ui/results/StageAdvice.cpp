#include "client/ui/results/StageAdvice.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/ui/dragon/TeamPower.h"
#include "client/ui/treasures/TreasureSteps.h"

namespace {

using Line = DataEvolutionSet;

bool CanGainStar(const Line& line) { return line.IsEnableEvolution() || line.IsEnableAwaken(); }

bool CanLearn(const Line& line) { return std::ranges::any_of(line.Get_DataSkill_List(), &DataSkill::IsEnableLevelUp); }

bool CanPolishTreasure(const Line& line) {
    const auto* next = FindStepRow(GetOrderedRows(*line.MajorDataCharacter()), line.treasureLv + 1);
    return next && TryGetLackingUpgradeAssetId(MyPlayerData(), next).empty();
}

/// It strengthens all dragons.
bool CanSummonRune(const Line&) {
    return MyPlayerData().Get<SubPlayerData_GameInfo>().IsOpenContent(ContentId::Rune) &&
           MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_RuneSummonTicket) > 0;
}

constexpr struct {
    bool (*canBeDone)(const Line&);
    std::string_view text;
} kAdvice[] = {
    {[](const Line& line) { return line.IsEnableLevelUp(); }, StringId::Str_UI_Campaign_StageFailPopDesc},
    {CanGainStar, StringId::Str_Caption_AdviceStars},
    {CanLearn, StringId::Str_Caption_AdviceSkills},
    {CanPolishTreasure, StringId::Str_Caption_AdviceTreasures},
    {CanSummonRune, StringId::Str_Caption_AdviceRunes},
    {[](const Line& line) { return !line.IsMaxLevel(); }, StringId::Str_UI_Campaign_StageFailPopDesc},  // gold comes
};

}  // namespace

std::string_view AdviceFor(const DataTeamPreset& team, ModeId mode, std::string_view stageElement) {
    if (IsMuchWeaker(team, mode, stageElement)) return StringId::Str_Caption_AdviceTeam;
    const std::vector<const Line*> lines = team.GetDataEvolSetList();
    for (const auto& advice : kAdvice) {
        if (std::ranges::any_of(lines, [&](const Line* line) { return advice.canBeDone(*line); })) return advice.text;
    }
    return StringId::Str_Caption_AdviceElement;
}
