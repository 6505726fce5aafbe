/*
 * Puts dragon lines in order for lists and filters objects by element. Each order is a stable sort
 * over a key where smaller comes first, so descending values are negated and equal lines keep
 * their places. The lists are taken and returned by value, which leaves the caller's own untouched
 * unless it was moved in.
 */
#include "client/ui/dragon/AlignUtil.h"

#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "engine/values/StableSort.h"

namespace {

using Sorting = CharSortingDropType;

const SubTableItem_Character& FirstStage(const DataEvolutionSet& line) {
    return line.MajorDataCharacter()->CharSubTableItem();
}

/// What the type compares: smaller comes first.
std::array<int64_t, 2> ValueOf(const DataEvolutionSet& line, Sorting type) {
    const auto rarity = int64_t(line.RarityId());
    switch (type) {
        // Powers 500 and 300 become -500 and -300, so 500 leads. On equal power the higher rarity
        // leads, in the ascending order too.
        case Sorting::PowerDesc: return {-line.TotalPower, -rarity};
        case Sorting::PowerAsce: return {line.TotalPower, -rarity};
        case Sorting::RarityDesc: return {-rarity, -FirstStage(line).starCount};
        case Sorting::RarityAsce: return {rarity, FirstStage(line).starCount};
        case Sorting::LevelDesc: return {-line.Level(), 0};
        case Sorting::LevelAsce: return {line.Level(), 0};
        default: return {};
    }
}

/// An element counts far more than power, so that the list begins with those who beat this one.
float StrengthAgainst(std::string_view own, std::string_view attributeId) {
    // With power 100, a line that dominates scores 600, a neutral one 100 and a dominated one 70.
    return AttributeId::IsDominate(own, attributeId) ? 6 : AttributeId::IsDominate(attributeId, own) ? 0.7f : 1;
}

}  // namespace

AlignUtil::Lines AlignUtil::ToAlign(Lines lines, Sorting type, const DataTeamPreset* team, int64_t selectedNum) {
    // Relies on the enum's order: a new type that shall sort must stand before TakeDesc.
    if (type >= Sorting::TakeDesc) return lines;
    // For names A1, B, A2 with equal A's: reversed A2, B, A1, sorted A2, A1, B, reversed again B,
    // A1, A2.
    if (type == Sorting::NameDesc) std::ranges::reverse(lines);  // before and after, so that equal ones stay
    if (type == Sorting::NameAsce || type == Sorting::NameDesc)
        StableSort(lines, [](const DataEvolutionSet* line) { return FirstStage(*line).CharacterName(); });
    if (type == Sorting::NameDesc) std::ranges::reverse(lines);
    // Put ahead of the rarity, this group would overrule the very order that was asked for.
    const bool hasGreatFirst = type != Sorting::RarityDesc && type != Sorting::RarityAsce;
    StableSort(lines, [&](const DataEvolutionSet* line) {
        const bool isSelected = selectedNum != 0 && line->SubTableItem().evolutionSetNum == selectedNum;
        const bool isInTeam = team && team->Contains(line->evolSetId);
        const bool isGreat = hasGreatFirst && line->CharacterType() == CharacterType::Uncommon;
        // False sorts before true, hence the negations, and the first difference decides. For the
        // name types ValueOf is all zero, so the name order from above survives within each group.
        return std::tuple(!isSelected, !line->isHave, !isInTeam, !isGreat, ValueOf(*line, type));
    });
    return lines;
}

AlignUtil::Lines AlignUtil::ToAlign(Lines lines, std::string_view attributeId) {
    StableSort(lines, [attributeId](const DataEvolutionSet* line) {
        return -StrengthAgainst(line->SubTableItem().attribute, attributeId) * float(line->TotalPower);
    });
    return lines;
}

void AlignUtil::Align(std::string_view attributeId,
                      const std::vector<std::pair<const DataEvolutionSet*, Ref<GameObject>>>& objects) {
    for (const auto& [line, object] : objects) {
        object->SetActive(attributeId.empty() || line->AttributeId() == attributeId);
    }
}
