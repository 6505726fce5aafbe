#pragma once

#include <string>

#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "client/data/tables/dragons/DragonBonuses.h"
#include "engine/base/Event.h"

struct SubTableItem_Ability;

/// A value that grows with a level, as its row says.
class DataAbility : public Tracked {
public:
    DataAbility(DataAbility&&) = default;
    virtual ~DataAbility() = default;

    bool IsLock() const { return level == 0; }
    bool IsMaxLevel() const { return level >= MaxLevel(); }
    int32_t MaxLevel() const;
    std::string StrName() const;

    double Get_Value() const { return Get_Value(level); }
    double Get_Value(int32_t atLevel) const;
    double Get_NextValue() const { return Get_Value(level + 1); }
    std::string GetValueText() const { return TextOf(Get_Value()); }
    std::string GetNextValueText() const { return TextOf(Get_NextValue()); }
    /// Any value of its kind, in its unit.
    std::string TextOf(double value) const;

    /// Tells its listeners even when the level stays.
    virtual void Apply_LevelUp(int32_t added);
    /// From 0 to the maximum. A fall raises the same events as a rise.
    virtual void Apply_Set_Level(int32_t newLevel);
    void Invoke_LevelUp() const;
    void Invoke_LevelDown() const { Invoke_LevelUp(); }

    int32_t level = 0;
    const SubTableItem_Ability* subTableItem = nullptr;
    Event<> OnApplied_Unlock, OnApplied_LevelChanged, OnApplied_LevelUpEarly, OnApplied_LevelUp;  // in this order
    Event<> OnApplied_LevelDown;                                                                  // never raised

protected:
    DataAbility() = default;
};

/// An ability whose value is a bonus on one stat, which follows the level once its listeners have heard of it.
class DataAbility_BuffStat final : public DataAbility, public AbilityBonus {
public:
    explicit DataAbility_BuffStat(const SubTableItem_Ability& row) { Contract_SubTableItem(row); }

    /// The level stays.
    void Contract_SubTableItem(const SubTableItem_Ability& row);
    void Apply_LevelUp(int32_t added) override;
    void Apply_Set_Level(int32_t newLevel) override;

    /// All 0, but for `buffValue` at `statType`.
    Stat BuffStat() const;

private:
    void CashingBuffStat() { buffValue = Get_Value(); }
};
