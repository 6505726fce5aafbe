/*
 * Raises and sets an ability's level, tells the listeners and formats its values. The table row
 * must be set first, since the maximum, the name and the values come from it. The buff variant
 * also keeps a bonus computed from row and level, and renews it after each change.
 */
#include "client/data/player/dragons/DataAbility.h"

#include <algorithm>

#include "client/DOduradira/Util/FormatTranslation.h"
#include "client/data/tables/dragons/SubTableItem_Ability.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"

int32_t DataAbility::MaxLevel() const { return subTableItem->maxLevel; }

std::string DataAbility::StrName() const { return subTableItem->StrName(); }

double DataAbility::Get_Value(int32_t atLevel) const { return subTableItem->Get_Value(atLevel); }

std::string DataAbility::TextOf(double value) const {
    // Without a unit format 0.25 is shown as it is. With one, the format receives 25.
    if (subTableItem->strId_Value1UnitFormat.empty()) return Format("{0:F2}", {value});
    const double percent = value * 100;
    const FormatArgument arguments[] = {percent};
    return FormatTranslation(subTableItem->strId_Value1UnitFormat, subTableItem->StrValue1UnitFormat(), arguments);
}

void DataAbility::Apply_LevelUp(int32_t added) {
    const bool wasLocked = IsLock();
    // Added in 64 bits so that the sum cannot overflow. Level 8 plus 5 with a maximum of 10 gives
    // 10.
    level = std::min(Saturate<int32_t>(int64_t{level} + added), MaxLevel());
    if (wasLocked && !IsLock()) OnApplied_Unlock.Raise();
    Invoke_LevelUp();
}

void DataAbility::Apply_Set_Level(int32_t newLevel) {
    if (newLevel == level) return;
    const int32_t before = std::exchange(level, std::max(0, std::min(newLevel, MaxLevel())));
    // Compared again after the limits: at level 10 of 10, a call with 15 changes nothing and
    // raises no event.
    if (level == before) return;
    if (before == 0) OnApplied_Unlock.Raise();
    Invoke_LevelUp();  // As designed: also when it has fallen
}

// The order is fixed: listeners of LevelChanged come first, then LevelUpEarly, then LevelUp.
void DataAbility::Invoke_LevelUp() const {
    OnApplied_LevelChanged.Raise();
    OnApplied_LevelUpEarly.Raise();
    OnApplied_LevelUp.Raise();
}

void DataAbility_BuffStat::Contract_SubTableItem(const SubTableItem_Ability& row) {
    subTableItem = &row;
    // Replaces only the AbilityBonus part, computed for the present level.
    static_cast<AbilityBonus&>(*this) = {row, level};
}

void DataAbility_BuffStat::Apply_LevelUp(int32_t added) {
    DataAbility::Apply_LevelUp(added);
    CashingBuffStat();  // As designed: listeners have still seen the old bonus
}

void DataAbility_BuffStat::Apply_Set_Level(int32_t newLevel) {
    DataAbility::Apply_Set_Level(newLevel);
    CashingBuffStat();
}

// Only the ability's own stat type is set, on top of a default Stat.
Stat DataAbility_BuffStat::BuffStat() const {
    Stat stat;
    stat.Set_Value(statType, buffValue);
    return stat;
}
