/*
 * Does the arithmetic on stats and derives attack speed, power, growth by level and cost from
 * them. A Stat is treated as an array of kCount doubles indexed by StatType: whole stats are
 * converted with std::bit_cast, single values copied with std::memcpy. The order of its fields,
 * the numbers of StatType and kCount therefore have to change together. The curves for growth and
 * cost are free functions, which the static methods feed with levels they have limited first.
 */
#include "client/data/tables/dragons/Stat.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/system/SubTable_Config.h"
#include "engine/values/Numbers.h"

namespace {

using StatArray = std::array<double, Stat::kCount>;

constexpr float kDefaultMaxAttackSpeed = 3;

// std::bit_cast compiles only while Stat is trivially copyable and exactly as large as the array,
// so a double added without raising kCount stops the build here.
StatArray ArrayOf(const Stat& stat) { return std::bit_cast<StatArray>(stat); }

Stat StatOf(const StatArray& values) { return std::bit_cast<Stat>(values); }

// A negative number would become a huge size_t, so one comparison rejects both ends.
constexpr bool HasField(StatType type) { return size_t(type) < Stat::kCount; }

constexpr size_t OffsetOf(StatType type) { return size_t(type) * sizeof(double); }

constexpr bool IsMergedAsShare(StatType type) {
    return type == StatType::Damage || type == StatType::Hp || type == StatType::StaggerHP;
}

float MaxAttackSpeed(const Table* table) {
    const auto* config = table ? table->Get_SubTable<SubTable_Config>() : nullptr;
    return config ? float(config->Get_LongFloat(ConfigId::DragonMaxAttackSpeed)) : kDefaultMaxAttackSpeed;
}

float AttackSpeedOf(const Stat& stat, const Table* table) {
    // A base of 0 counts as 1, so that an AttackSpeed of 0.5 still gives 1.5.
    const double base = stat.BaseAttackSpeed == 0 ? 1 : stat.BaseAttackSpeed;
    return std::min(MaxAttackSpeed(table), float(base * (1 + stat.AttackSpeed)));
}

// The curves are in single precision. That and the order of their operations show once a result is cut to an integer.

float GrowthFactor(float level) {
    constexpr float exponent = 0.4f, decreasebase = 1, decrease_1 = 0.02f, decrease_2 = 0.15f;
    constexpr float controlrange = 30, ratio = 10;  // hold the levels below 20 down
    // Level 1 gives 1.003 / 2.9, about 0.35. The lower limit of 1 also keeps the divisor from
    // reaching zero at level 30 and turning negative above it.
    return std::pow(level, exponent) * (decreasebase + level * decrease_1 * decrease_2) /
           std::max((controlrange - level) / ratio, 1.f);
}

float FullPrice(float level) {
    constexpr float levelRatio = 0.9f, decreaseRatio1 = 1.8f, decreaseRatio2 = 0.13f, baseValue = 500;
    return std::pow(level, levelRatio) * (level * decreaseRatio1 * decreaseRatio2 + baseValue);
}

/// The discount nears maxDiscountValue, and has reached levelRatio2 after levelOffset levels.
double ShareToPay(float levelsBelowBest) {
    constexpr float maxDiscountValue = 0.9999f, levelRatio2 = 0.95f, levelOffset = 50, kLogBase = 2.71828f;
    // k comes to about -3. At 0 levels decay is 1 and the full price is due; at 50 the share is
    // 0.05, and far beyond that it nears 0.0001.
    const auto k = float(std::log(double{1 - levelRatio2 / maxDiscountValue}) / std::log(double{kLogBase}));
    const float decay = std::exp(k / levelOffset * levelsBelowBest);
    return RoundHalfEven(1 - maxDiscountValue * (1 - decay), 4);
}

}  // namespace

Stat Stat::All(double value) {
    StatArray values;
    values.fill(value);
    return StatOf(values);
}

Stat Stat::FromList(std::span<const double> values, const Stat& basic) {
    StatArray all = ArrayOf(basic);
    // A short list leaves the remaining stats as they are in basic, and values beyond kCount are
    // ignored.
    std::copy_n(values.begin(), std::min(values.size(), kCount), all.begin());
    return StatOf(all);
}

std::vector<double> Stat::ToStat() const {
    const StatArray values = ArrayOf(*this);
    return {values.begin(), values.end()};
}

std::string Stat::ToLog(int32_t lineCount) const {
    std::string log;
    for (int32_t i = 0; const double value : ArrayOf(*this)) {
        log += Format("<color=green>{0}</color> : {1:F2}\t", {static_cast<StatType>(i), value});
        // A lineCount of 0 puts everything on one line, and testing it first keeps the modulo from
        // dividing by zero.
        if (lineCount != 0 && i > 0 && i % lineCount == 0) log += '\n';
        ++i;
    }
    return log;
}

double Stat::Get_Value(StatType type) const {
    double value = 0;
    // A type without a field reads as 0, and Set_Value ignores it, so neither touches memory
    // outside the Stat.
    if (HasField(type)) std::memcpy(&value, reinterpret_cast<const std::byte*>(this) + OffsetOf(type), sizeof value);
    return value;
}

void Stat::Set_Value(StatType type, double value) {
    if (HasField(type)) std::memcpy(reinterpret_cast<std::byte*>(this) + OffsetOf(type), &value, sizeof value);
}

void Stat::Subtract_Value(StatType type, double value) {
    const double rest = Get_Value(type) - value;
    // The result stops at 0: taking 8 from 5 leaves 0, not -3.
    Set_Value(type, rest <= 0 ? 0 : rest);
}

Stat& Stat::Add(const Stat& other) {
    StatArray values = ArrayOf(*this);
    const StatArray more = ArrayOf(other);
    for (size_t i = 0; i < kCount; ++i) values[i] += more[i];
    return *this = StatOf(values);
}

Stat& Stat::Merge(const Stat& bonus) {
    StatArray values = ArrayOf(*this);
    const StatArray more = ArrayOf(bonus);
    for (size_t i = 0; i < kCount; ++i) {
        // As a share, a bonus of 0.1 raises 200 to 220. For the other stats it is added, so 0.05
        // becomes 0.15.
        values[i] = IsMergedAsShare(static_cast<StatType>(i)) ? values[i] * (1 + more[i]) : values[i] + more[i];
    }
    return *this = StatOf(values);
}

Stat& Stat::Merge(float factor) {
    // A factor of 0 leaves the stats unchanged instead of wiping them out, which Get_Stat has to
    // allow for.
    if (factor == 0) return *this;
    Attack *= factor;
    MaxHp *= factor;
    StaggerHP *= factor;
    return *this;
}

float Stat::GetAttackSpeed() const { return AttackSpeedOf(*this, JTableManager::RootTable().get()); }

double Stat::Get_PowerAmount(const Table& table) const {
    // Averages critical and normal hits by their chance. Attack 100 with chance 0.25 and critical
    // damage 2 gives 50 + 75 = 125 for each unit of attack speed.
    const double dps =
        AttackSpeedOf(*this, &table) * (Attack * CriticalChance * CriticalDamage + Attack * (1 - CriticalChance));
    // Each point of defence adds one percent of MaxHp: 1000 with a defence of 50 counts as 1500.
    const double effectiveHp = MaxHp * (GetDefence() + 100) / 100;
    const float toughness = std::pow(float(effectiveHp), float(table.Get_ConfigDouble(ConfigId::CPEHPRate)));
    const auto squared = float(table.Get_ConfigDouble(ConfigId::CPDPSRate) * dps * toughness);
    // For negative zero and negative infinity std::sqrt would return negative zero and NaN;
    // std::abs makes them 0 and infinity.
    return squared == 0 || std::isinf(squared) ? std::abs(squared) : std::sqrt(squared);
}

int32_t Stat::Get_StatLevel(int32_t level, int32_t addStatLevel, double addStatLevelRatio) {
    // The ratio applies to level alone: level 100 with 5 added and a ratio of 0.5 gives 155.
    return level + addStatLevel + Saturate<int32_t>(level * addStatLevelRatio);
}

// Level 0 would give a factor of 0, which Merge skips, and so return the full base; a negative
// level would give NaN. Both count as level 1.
Stat Stat::Get_Stat(int32_t statLevel, Stat base) { return base.Merge(GrowthFactor(float(std::max(statLevel, 1)))); }

double Stat::Get_Cost(int32_t costLevel, int64_t bestDragonLevel) {
    // A dragon at or above the best level gets no discount.
    const int64_t levelsBelowBest = std::max<int64_t>(bestDragonLevel - costLevel, 0);
    const double cost = ShareToPay(float(levelsBelowBest)) * FullPrice(float(costLevel));
    // Cost level 1 with a best level of 51 pays 0.05 of about 500.2, cut to 25. A negative
    // costLevel makes the price NaN, which fails this comparison and costs 0.
    return cost > 0 ? std::trunc(cost) : 0;
}

double Stat::Get_Cost(int32_t costLevel) {
    const PlayerData* player = JPlayerDataManager::MyPlayerData();
    // Without a player the best level is 0, so a costLevel from 0 up pays the full price.
    return Get_Cost(costLevel,
                    player ? player->Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_DragonMaxLevel) : 0);
}
