#pragma once

#include <vector>

#include "client/data/tables/dragons/Stat.h"

struct Account;
struct DragonInfo;
struct SubTableItem_Ability;
struct SubTableItem_Character;

/// What a player's dragons fight with. His client works it out in the same way, and could say anything.
class DragonStats {
public:
    explicit DragonStats(const Account& account);
    /// With every bonus that its player has. All 0 where the tables lack its line.
    Stat Of(const DragonInfo& dragon) const;

private:
    /// For the dragons that meet the terms of its row.
    struct Bonus {
        Bonus(const SubTableItem_Ability& ability, int32_t level);
        const SubTableItem_Ability* row;
        StatType type;
        double value;
    };
    static Stat SumFor(const SubTableItem_Character& dragon, const std::vector<Bonus>& bonuses);
    std::vector<Bonus> SkillsOf(const DragonInfo& dragon, bool ofTeam) const;

    const Table* _tables;
    std::vector<Bonus> _teamSkills, _holdEffects;
    Stat _outfits, _mastery, _treasures, _runes;
};
