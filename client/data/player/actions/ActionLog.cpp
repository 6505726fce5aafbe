/*
 * Merges the records of what actions have changed. Compress walks them in order and has Overlap
 * add a later one to the last one kept; GetTitle separately builds a mail's title from the table's
 * texts.
 */
#include "client/data/player/actions/ActionLog.h"

#include "client/DOduradira/Util/FormatTranslation.h"
#include "client/data/tables/Table.h"

void AssetChanges::Record(std::string_view assetId, const AssetChangeData& change) {
    // Add refuses an id that is already there. With 100 before and 5 added, then 105 before and 3
    // added, the entry ends as 100 before and 8 added.
    if (!Add(assetId, change)) At(assetId).Add(change);
}

std::string ActionLog::Mail::GetTitle(const Table& table) const {
    if (titleStrId.empty()) return "";
    std::vector<std::string> texts;
    for (const std::string& id : titleStrFormatParamStrIdArray) texts.push_back(table.Get_String(id));
    const std::vector<FormatArgument> arguments(texts.begin(), texts.end());
    return FormatTranslation(titleStrId, table.Get_String(titleStrId), arguments);
}

void ActionLog::Overlap(const ActionLog& later) {
    for (const auto& [assetId, change] : later.assetChangeDataDic) assetChangeDataDic.Record(assetId, change);

    if (!later.guildChangeData) return;
    GuildChangeData& sum = guildChangeData ? *guildChangeData : guildChangeData.emplace();
    for (const auto value : {&GuildChangeData::prevContributionExp, &GuildChangeData::addedContributionExp,
                             &GuildChangeData::prevContributionLevel, &GuildChangeData::addedContributionLevel,
                             &GuildChangeData::prevActivityScore, &GuildChangeData::addedActivityScore}) {
        sum.*value += *later.guildChangeData.*value;
    }
}

ActionLogExtension::Logs ActionLogExtension::Compress(const Logs& logs) {
    Logs folded;
    for (const std::shared_ptr<ActionLog>& log : logs) {
        // Only neighbours are compared, so a record of another kind ends a run: A, A, B, A becomes
        // A, B, A.
        if (!folded.empty() && folded.back()->IsOverlapable(*log)) {
            folded.back()->Overlap(*log);
        } else {
            folded.push_back(log);
        }
    }
    return folded;
}
