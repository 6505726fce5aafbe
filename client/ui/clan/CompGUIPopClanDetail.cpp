/*
 * Lists the clan levels whose benefit differs from that of the level before, leaving out those
 * that repeat it.
 */
#include "client/ui/clan/CompGUIPopClanDetail.h"

#include <algorithm>

#include "client/DOduradira/Figures.h"
#include "client/data/tables/people/SubTable_ClanLevel.h"

COMPONENT(CompGUIPopClanDetail);
COMPONENT(ClanDetailLevelItem);

void CompGUIPopClanDetail::Open() {
    std::vector<const SubTableItem_ClanLevel*> changes;
    for (const SubTableItem_ClanLevel* before = nullptr;
         const auto* row : Tables().Get<SubTable_ClanLevel>().SortedBy(&SubTableItem_ClanLevel::id)) {
        // Sorting by id makes neighbours comparable; the first row has none before it and is
        // always kept. Values 20, 20, 25 with one effect id give rows one and three.
        const bool isSame =
            before && before->levelEffectValue == row->levelEffectValue && before->levelEffectId == row->levelEffectId;
        if (!isSame) changes.push_back(row);
        before = row;
    }
    Fill(levelList, std::move(changes), &ClanDetailLevelItem::Set);
}

void ClanDetailLevelItem::Set(const SubTableItem_ClanLevel* level) {
    levelText->text = LevelText(level->id);
    memberCntText->text = FormatValue(level->levelEffectValue);
}
