/*
 * Picks, counts and names the dragon lines that a list filter shows. ToFilter puts each line
 * through two separate tests, its group and its filter type, and keeps the caller's order.
 * OnlyTeam is the exception, since the team preset decides it and sets the order. Counting reuses
 * ToFilter for the other filters, so their numbers match what that filter lists for the same
 * lines.
 */
#include "client/data/player/dragons/FilterUtil.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Game/StringUtil.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"

static bool IsInGroup(const DataEvolutionSet& line, EvolSetFilterGroup group) {
    switch (group) {
        case EvolSetFilterGroup::UnCommon: return line.CharacterType() == CharacterType::Uncommon;
        case EvolSetFilterGroup::Common: return line.CharacterType() == CharacterType::Common;
        case EvolSetFilterGroup::Have: return line.isHave;
        case EvolSetFilterGroup::NotHave: return !line.isHave;
        // The group All ends here and lets every line pass.
        default: return true;
    }
}

static bool HasClass(const DataEvolutionSet& line, eCharacterClass characterClass) {
    const DataCharacter* best = line.Get_BestDataCharacter();
    // The class is read from the best stage, so a line without one matches none of the class
    // filters.
    return best && best->CharSubTableItem().characterClass == characterClass;
}

static bool Passes(const DataEvolutionSet& line, EvolSetFilterType filter, const DataTeamPreset& team) {
    using enum EvolSetFilterType;
    switch (filter) {
        case WithoutTeam: return !team.Contains(line.evolSetId);
        case Neutral: return line.AttributeId() == AttributeId::Neutral;
        case Fire: return line.AttributeId() == AttributeId::Fire;
        case Water: return line.AttributeId() == AttributeId::Water;
        case Tree: return line.AttributeId() == AttributeId::Tree;
        case Attacker: return HasClass(line, eCharacterClass::Attacker);
        case Tanker: return HasClass(line, eCharacterClass::Tanker);
        case Healer: return HasClass(line, eCharacterClass::Healer);
        // All and OnlyTeam both pass here. ToFilter narrows OnlyTeam afterwards, so this result
        // alone does not mean that a line is in the team.
        default: return true;
    }
}

std::vector<const DataEvolutionSet*> FilterUtil::ToFilter(Lines lines, EvolSetFilterGroup group,
                                                          EvolSetFilterType filter, const DataTeamPreset& team) {
    std::vector<const DataEvolutionSet*> kept;
    for (const DataEvolutionSet* line : lines) {
        if (IsInGroup(*line, group) && Passes(*line, filter, team)) kept.push_back(line);
    }
    // The lines that passed the group test limit the team here. With A, B and C kept and a team of
    // C, A and D, the result is C, A.
    return filter == EvolSetFilterType::OnlyTeam ? team.GetDataEvolSetList(kept) : kept;
}

int32_t FilterUtil::GetFilterCount(EvolSetFilterType filter, Lines lines, const DataTeamPreset& team) {
    // Without this check, Length or a value outside the enum would reach the default case of
    // Passes and count every line.
    if (filter < EvolSetFilterType::All || filter >= EvolSetFilterType::Length) return 0;
    // Counts the team itself and ignores the given lines: a team of C, A and D counts 3 even when
    // D is not among them.
    if (filter == EvolSetFilterType::OnlyTeam) return int32_t(team.GetDataEvolSetList().size());
    return int32_t(ToFilter(lines, EvolSetFilterGroup::All, filter, team).size());
}

int32_t FilterUtil::GetFilterCount(EvolSetFilterType filter, const DataTeamPreset& team) {
    std::vector<const DataEvolutionSet*> owned;
    for (const auto& [id, line] : MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic) {
        // Common lines are left out even when owned, so the count for All can be lower than the
        // number of lines the player has.
        if (line.isHave && line.CharacterType() != CharacterType::Common) owned.push_back(&line);
    }
    return GetFilterCount(filter, owned, team);
}

std::string FilterUtil::GetFilterName(EvolSetFilterType filter) {
    using enum EvolSetFilterType;
    switch (filter) {
        case All: return Text(StringId::Str_UI_DragonList_Uncommon_FilterTitleAll);
        case OnlyTeam: return Text(StringId::Str_UI_DragonList_Uncommon_FilterTitleOnlyTeam);
        case WithoutTeam: return Text(StringId::Str_UI_DragonList_Uncommon_FilterTitleWithoutTeam);
        case Neutral: return Text(StringId::Str_UI_DragonList_Uncommon_FilterTitleNeutral);
        case Fire: return Text(StringId::Str_UI_DragonList_Uncommon_FilterTitleFire);
        case Water: return Text(StringId::Str_UI_DragonList_Uncommon_FilterTitleWater);
        case Tree: return Text(StringId::Str_UI_DragonList_Uncommon_FilterTitleTree);
        // Class names come from StringUtil, while the other filters have titles of their own.
        case Attacker: return StringUtil::GetCharacterClass(eCharacterClass::Attacker);
        case Tanker: return StringUtil::GetCharacterClass(eCharacterClass::Tanker);
        case Healer: return StringUtil::GetCharacterClass(eCharacterClass::Healer);
        // Length and unknown values have no title and give an empty string.
        default: return {};
    }
}
