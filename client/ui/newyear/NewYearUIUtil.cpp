/*
 * Gives the festival's screens their common texts, their settlement check and access to the
 * current player's event data.
 */
#include "client/ui/newyear/NewYearUIUtil.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/common.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/rows.h"
#include "client/net/eStatus.h"
#include "client/ui/framework/Screen.h"

const SubPlayerData_NewYearInfo& NewYearUIUtil::Store() { return MyPlayerData().Get<SubPlayerData_NewYearInfo>(); }

std::string NewYearUIUtil::GetLuckyPouchName(int32_t step) {
    constexpr int32_t kPouches = 6;
    // Name ids count from 0: step 1 gives suffix 0, while steps 6 and 9 both give 5. Below 1 there
    // is no pouch and no lookup.
    return step < 1 ? "" : Text("Str_LunarPouchName_" + FormatValue(std::min(step, kPouches) - 1));
}

std::string NewYearUIUtil::GaugeText(float percent) { return PercentText(std::clamp(percent, 0.f, 999.f), "0.0"); }

std::string NewYearUIUtil::RankText(int32_t rank) {
    return rank < 1 ? Text(StringId::Str_Table_NoRank) : Text(StringId::Str_Table_RankNumber, rank);
}

bool NewYearUIUtil::IsSettling(int32_t code, int64_t seasonEndTimeMsUtc, int64_t settlementTimeMsUtc) {
    // Either sign is enough: the server's code, or the season's times even if the stored code is
    // older.
    return code == int32_t(eStatus::EventSettlementing) ||
           EventUIUtil::IsSettlementPeriod(seasonEndTimeMsUtc, settlementTimeMsUtc);
}

void NewYearUIUtil::ShowSettlementMessage() {
    Toast(Text(StringId::Str_ErrorString_EVENT_SETTLEMENTING), ToastLook::Fail);
}
