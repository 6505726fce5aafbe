#pragma once

#include <vector>

#include "client/data/tables/dragons/DragonBonuses.h"

class Table;
struct Account;
struct DragonInfo;
struct SubTableItem_Skill;

/// In the order of their levels in a DragonInfo.
std::vector<const SubTableItem_Skill*> SkillsOf(const Table& tables, std::string_view evoSetId);

/// What a player's dragons fight with. His client works it out likewise, and could say anything.
class DragonStats {
public:
    explicit DragonStats(const Account& account);
    /// With every bonus that its player has. All 0 where the tables lack its line.
    Stat Of(const DragonInfo& dragon) const;

private:
    const Table* _tables;
    std::vector<std::pair<std::string_view, AbilityBonus>> _skills;  // with the line that has it, unless it is for all
    std::vector<AbilityBonus> _holdEffects;
    DragonBonuses _forAll;  // all else, but for each one's own treasure
};
