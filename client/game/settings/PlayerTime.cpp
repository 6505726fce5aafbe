/*
 * Converts between UTC and the player's server time, and writes dates out by country. Both
 * conversions use the offset kept in the player's data, not the device's time zone.
 */
#include "client/game/settings/PlayerTime.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Util/PhysicalCountryInfo.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/data/player/PlayerData.h"
#include "client/platform/publisher/JMarketPlatform.h"

// The country is the one the market platform reports, not the one in the player's data.
std::string ToStringByCultureInfo(DateTime time) {
    return PhysicalCountryInfo::Get_FormattedDateTime_ByCountryCode(time, JMarketPlatform::CountryCode());
}

DateTime ToPlayerUtcTime(DateTime localTime) {
    const PlayerData* player = JPlayerDataManager::MyPlayerData();
    return player ? TimeUtil::ToUtcTime(localTime, player->CreatedServerUtcOffset()) : DateTime::kMin;
}

DateTime ToPlayerLocalTime(DateTime utcTime) {
    const PlayerData* player = JPlayerDataManager::MyPlayerData();
    return player ? TimeUtil::ToLocalTime(utcTime, player->CreatedServerUtcOffset()) : DateTime::kMin;
}
