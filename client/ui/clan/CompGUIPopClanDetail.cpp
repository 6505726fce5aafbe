#include "client/ui/clan/CompGUIPopClanDetail.h"

#include <algorithm>

#include "client/data/tables/people/SubTable_ClanLevel.h"
#include "client/ui/framework/Parts.h"

COMPONENT(CompGUIPopClanDetail);
COMPONENT(ClanDetailLevelItem);

void CompGUIPopClanDetail::Open() {
    std::vector<const SubTableItem_ClanLevel*> rows, changes;
    for (const auto& row : Tables().Get<SubTable_ClanLevel>()) rows.push_back(&row);
    std::ranges::sort(rows, {}, &SubTableItem_ClanLevel::id);
    for (const SubTableItem_ClanLevel* before = nullptr; const auto* row : rows) {
        const bool isSame =
            before && before->levelEffectValue == row->levelEffectValue && before->levelEffectId == row->levelEffectId;
        if (!isSame) changes.push_back(row);
        before = row;
    }
    Fill(levelList, std::move(changes), &ClanDetailLevelItem::Set);
}

void ClanDetailLevelItem::Set(const SubTableItem_ClanLevel* level) {
    levelText->text = Format("LV.{0}", {level->id});
    memberCntText->text = FormatValue(level->levelEffectValue);
}
