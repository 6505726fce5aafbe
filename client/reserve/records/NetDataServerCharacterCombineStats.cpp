/*
 * Turns raw merge counts into a report in two passes. AddCounts only accumulates, so it can run
 * once for each set of terms on the same report; FillChances must come last, as it divides by the
 * finished total.
 */
#include "client/reserve/records/NetDataServerCharacterCombineStats.h"

#include "client/data/tables/dragons/SubTable_Character.h"

static void AddCounts(ReportInfo& report, const StatsByTerms& terms, const Table& table) {
    for (const auto& [id, count] : terms.charCountDic) {
        report.charCountDic[id] += count;
        const auto* character = table.Get<SubTable_Character>().Get_Item(id);
        // Without a table row there is no rarity to file the count under, so only the count by id
        // keeps it.
        if (!character) continue;
        report.totalCount += count;
        report.rarityCountDic[character->rarityId] += count;
    }
}

static void FillChances(ReportInfo& report) {
    const auto percent = [total = report.totalCount](int64_t count) {
        // An empty report gives 0 instead of dividing by zero; 3 out of 12 gives 25.
        return total < 1 ? 0 : double(count) / double(total) * 100;
    };
    for (const auto& [rarity, count] : report.rarityCountDic) report.rarityChanceDic[rarity] = percent(count);
    for (const auto& [id, count] : report.charCountDic) report.charChanceDic[id] = percent(count);
}

ReportInfo StatsByTerms::GetReportInfo(const Table& table) const {
    ReportInfo report;
    AddCounts(report, *this, table);
    FillChances(report);
    return report;
}

ReportInfo NetDataServerCharacterCombineStats::GetReportInfo(const Table& table) const {
    ReportInfo report;
    for (const auto& [id, terms] : combineResultDic) AddCounts(report, terms, table);
    FillChances(report);
    return report;
}
