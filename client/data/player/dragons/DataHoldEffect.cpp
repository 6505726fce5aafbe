/*
 * Ties a hold-effect row to an ability kept at level 1, and builds its text and star from them.
 */
#include "client/data/player/dragons/DataHoldEffect.h"

#include "client/DOduradira/Util/FormatTranslation.h"
#include "client/data/tables/dragons/SubTable_HoldEffect.h"

DataHoldEffect::DataHoldEffect(const SubTableItem_HoldEffect& row) : dataAbility(row) { Renew(row); }

void DataHoldEffect::Renew(const SubTableItem_HoldEffect& row) {
    holdEffectId = row.holdEffectId;
    subTableItem = &row;
    dataAbility.Contract_SubTableItem(row);
    dataAbility.Apply_Set_Level(1);
}

std::string DataHoldEffect::Get_StrDesc() const {
    const std::string value = dataAbility.GetValueText();
    const FormatArgument arguments[] = {value};
    return FormatTranslation(subTableItem->strId_Name, dataAbility.StrName(), arguments);
}

int32_t DataHoldEffect::Star() const {
    static constexpr std::array StepStar{1, 3, 5, 7};
    // Rows count from 1, so index 2 becomes step 1 and gives star 3. Index 0 wraps to a huge
    // size_t, which the single comparison below also rejects.
    const auto step = size_t(subTableItem->index) - 1;
    return step < StepStar.size() ? StepStar[step] : 0;
}
