#pragma once

#include <span>

#include "client/DOduradira/SharedWithServer/Define/StatType.h"
#include "engine/base/Fields.h"

class Table;

/// The combat values of a fighter, or a bonus on them: `Stat{.Attack = 0.1}`. Chances, ratios and rates are fractions.
/// The fields stand in the order of StatType, and there are no others.
struct Stat {
    static constexpr size_t kCount = size_t(StatType::Length);
    static const Stat Zero;

    double Attack = 0, Defense = 0, MaxHp = 0;
    double CriticalChance = 0, CriticalDamage = 0;
    double IgnoreArmor = 0, IgnoreDamage = 0, ReinforceAttribute = 0;
    double IgnoreArmorResistance = 0, IgnoreDamagePenetration = 0;
    double CriticalDodge = 0, Dodge = 0, HitRatio = 0;
    double AttackSpeed = 0;  // a share on top of BaseAttackSpeed
    double BonusCriticalChance = 0, BonusReinforceAttributeChance = 0, BonusBossDamage = 0;
    double RecoveryHP = 0, FinalDamageRate = 0, DamageReflection = 0;
    double DefenseRatio = 0, IgnoreArmorRatio = 0;
    double Stagger = 0, StaggerHP = 0, StaggerDefence = 0;
    double BaseAttackSpeed = 0;  // 0 counts as 1

    static Stat All(double value);
    static Stat One() { return All(1); }
    /// From the server's list; what that is too short for comes from `basic`.
    static Stat FromList(std::span<const double> values, const Stat& basic);
    /// That list.
    std::vector<double> ToStat() const;
    /// Breaks the line after so many values; 0 never does.
    std::string ToLog(int32_t lineCount) const;

    // A table says "no bonus" with StatType::Length: that reads as 0 and takes no value.
    double Get_Value(StatType type) const;
    void Set_Value(StatType type, double value);
    void Add_Value(StatType type, double value) { Set_Value(type, Get_Value(type) + value); }
    /// Never to below 0.
    void Subtract_Value(StatType type, double value);
    void Set_AllValue(double value) { *this = All(value); }

    Stat& Add(const Stat& other);
    friend Stat operator+(Stat a, const Stat& b) { return a.Add(b); }
    friend Stat operator+(const Stat& stat, double number) { return stat + All(number); }
    friend Stat operator+(double number, const Stat& stat) { return stat + number; }
    bool operator==(const Stat&) const = default;

    /// Applies a bonus: its Attack, MaxHp and StaggerHP are shares to add, all others amounts.
    Stat& Merge(const Stat& bonus);
    /// Multiplies those three, unless the factor is 0.
    Stat& Merge(float factor);

    double GetDefence() const { return Defense * (1 + DefenseRatio); }
    double GetIgnoreArmor() const { return IgnoreArmor * (1 + IgnoreArmorRatio); }
    /// Up to the cap of the client's config, which is 3 before that is loaded.
    float GetAttackSpeed() const;
    /// The combat power by which dragons and teams are compared.
    double Get_PowerAmount(const Table& table) const;

    static int32_t Get_StatLevel(int32_t level, int32_t addStatLevel, double addStatLevelRatio);
    static int32_t Get_CostLevel(int32_t level, int32_t addCostLevel) { return level + addCostLevel; }
    /// The base, grown to this level.
    static Stat Get_Stat(int32_t statLevel, Stat base);
    /// What a dragon's next level costs. It is the cheaper, the further it lies below the player's best level.
    static double Get_Cost(int32_t costLevel, int64_t bestDragonLevel);
    /// For the player who is logged in.
    static double Get_Cost(int32_t costLevel);

    FIELDS(Stat, Attack, Defense, MaxHp, CriticalChance, CriticalDamage, IgnoreArmor, IgnoreDamage, ReinforceAttribute,
           IgnoreArmorResistance, IgnoreDamagePenetration, CriticalDodge, Dodge, HitRatio, AttackSpeed,
           BonusCriticalChance, BonusReinforceAttributeChance, BonusBossDamage, RecoveryHP, FinalDamageRate,
           DamageReflection, DefenseRatio, IgnoreArmorRatio, Stagger, StaggerHP, StaggerDefence, BaseAttackSpeed);
};

inline constexpr Stat Stat::Zero;
