/*
 * Chooses one piece of advice for a team that has lost a stage. AdviceFor first asks whether the
 * team as a whole is much weaker than it should be against the stage's element. If not, it goes
 * down kAdvice and takes the first entry that at least one line of the team can follow. When no
 * entry fits, the advice about the element remains.
 */
#include "client/ui/results/StageAdvice.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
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
    // No row for the next step means that the treasure is at its end. Otherwise nothing may be
    // lacking for the price, which an empty id says.
    const auto* next = FindStepRow(GetOrderedRows(*line.MajorDataCharacter()), line.treasureLv + 1);
    return next && TryGetLackingUpgradeAssetId(MyPlayerData(), next).empty();
}

/// It strengthens all dragons.
bool CanSummonRune(const Line&) {
    return MyPlayerData().Get<SubPlayerData_GameInfo>().IsOpenContent(ContentId::Rune) &&
           MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_RuneSummonTicket) > 0;
}

bool CanLevelUp(const Line& line) { return line.IsEnableLevelUp(); }
bool CanLevelUpLater(const Line& line) { return !line.IsMaxLevel(); }  // gold comes

// The order is the priority. Levelling up stands at both ends with the same texts: first for what
// can be done now, last for lines that are merely below their highest level. Further up,
// CanLevelUpLater would hide the entries beneath it for any team that has such a line.
constexpr struct {
    bool (*canBeDone)(const Line&);
    std::string_view text, textForAny;  // by the element that does best, and where none of it can
} kAdvice[] = {
    {CanLevelUp, StringId::Str_UI_Campaign_StageFailPopDesc, StringId::Str_StageFailGuide_levelup},
    {CanGainStar, StringId::Str_Caption_AdviceStars, StringId::Str_Caption_AdviceAnyStars},
    {CanLearn, StringId::Str_Caption_AdviceSkills, StringId::Str_Caption_AdviceAnySkills},
    {CanPolishTreasure, StringId::Str_Caption_AdviceTreasures, StringId::Str_Caption_AdviceAnyTreasures},
    {CanSummonRune, StringId::Str_Caption_AdviceRunes, StringId::Str_Caption_AdviceRunes},
    {CanLevelUpLater, StringId::Str_UI_Campaign_StageFailPopDesc, StringId::Str_StageFailGuide_levelup},
};

}  // namespace

std::string_view AdviceFor(const DataTeamPreset& team, ModeId mode, std::string_view stageElement,
                           std::string_view bestElement) {
    if (IsMuchWeaker(team, mode, stageElement)) return StringId::Str_Caption_AdviceTeam;
    for (const auto& advice : kAdvice) {
        // Fetched anew for each entry, because the next line thins the list out.
        std::vector<const Line*> lines = team.GetDataEvolSetList();
        std::erase_if(lines, [&](const Line* line) { return !advice.canBeDone(*line); });
        if (lines.empty()) continue;
        // If two lines can learn a skill and one of them has the best element, the text for that
        // element is taken. If neither has it, the text for any line is.
        return std::ranges::count(lines, bestElement, &Line::AttributeId) > 0 ? advice.text : advice.textForAny;
    }
    return StringId::Str_Caption_AdviceElement;
}
