/*
 * Turns the weights of dragon lines into percentages, one per line in the order given. The three
 * entry points differ in how they group the lines, in the total a group shares and in where a
 * weight comes from, while Divide does the arithmetic.
 */
#include "client/data/tables/summons/DragonOdds.h"

#include "client/data/tables/summons/SubTable_DragonSummon.h"

namespace {

constexpr double kWhole = 100, kOfAnElement = 25;

/// Those of one key share this much.
std::vector<double> Divide(const DragonLines& lines, double whole, auto keyOf, auto weightOf) {
    OrderedMap<std::string_view, double> sums;
    // The sums must be complete before the first share is worked out, hence two passes.
    for (const auto* line : lines) sums[keyOf(*line)] += weightOf(*line);
    std::vector<double> shares;
    for (const auto* line : lines) {
        const double sum = sums.At(keyOf(*line));
        // Weights of 1 and 3 in one element become 6.25 and 18.75. A group whose weights are all 0
        // would divide by zero.
        shares.push_back(sum > 0 ? weightOf(*line) / sum * whole : 0);
    }
    return shares;
}

std::string_view ElementOf(const SubTableItem_EvolutionSet& line) { return line.attribute; }
double GachaRateOf(const SubTableItem_EvolutionSet& line) { return line.gachaRate; }

}  // namespace

std::vector<double> SharesOfMerge(const Table&, const DragonLines& lines) {
    return Divide(lines, kOfAnElement, ElementOf, GachaRateOf);
}

std::vector<double> SharesOfSummon(const Table& tables, const DragonLines& lines) {
    const auto& circle = tables.Get<SubTable_DragonSummon>();
    return Divide(lines, kOfAnElement, ElementOf, [&](const SubTableItem_EvolutionSet& line) -> double {
        // The set number matches itemId, not the row's id.
        const auto* row = circle.Get_ItemByItemId(int32_t(line.evolutionSetNum));
        return row ? row->appearRate : 0;
    });
}

std::vector<double> SharesOfEgg(const Table&, const DragonLines& lines) {
    // One constant key puts all lines into a single group.
    return Divide(lines, kWhole, [](const auto&) { return std::string_view(); }, GachaRateOf);
}
