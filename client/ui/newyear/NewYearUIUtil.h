#pragma once

#include "client/data/player/events/SubPlayerData_NewYearInfo.h"
#include "client/ui/events/EventUIUtil.h"

/// What the screens of the lantern festival share.
namespace NewYearUIUtil {

const SubPlayerData_NewYearInfo& Store();

/// Steps from 1; all beyond the last pouch have its name.
std::string GetLuckyPouchName(int32_t step);

/// "64.0%", up to 999.
std::string GaugeText(float percent);
/// "RANK 7", or "RANK -" without one.
std::string RankText(int32_t rank);

/// While the results of its season are counted, a game can't be played.
bool IsSettling(int32_t code, int64_t seasonEndTimeMsUtc, int64_t settlementTimeMsUtc);
bool IsSettling(const auto* info) {
    return info && IsSettling(info->code, info->seasonEndTimeMsUtc, info->settlementTimeMsUtc);
}
void ShowSettlementMessage();

/// In Unix milliseconds; 0 for none.
int64_t SeasonEndOf(const auto* info) { return info ? EventUIUtil::NormalizeUnixMs(info->seasonEndTimeMsUtc) : 0; }

/// Until its season ends or is settled; empty without a season.
std::string SeasonRemainText(const auto* info) {
    if (!info || info->seasonEndTimeMsUtc < 1) return "";
    return EventUIUtil::FormatSeasonRemainTime(info->seasonEndTimeMsUtc, info->settlementTimeMsUtc);
}

}  // namespace NewYearUIUtil
