// Answers for the services that are not built yet, as if each were absent. Whoever builds one deletes its lines.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JSystemString.h"
#include "client/data/player/SubPlayerData_ClanSkill.h"
#include "client/data/player/SubPlayerData_GameInfo.h"
#include "client/data/player/SubPlayerData_Noti.h"
#include "client/platform/publisher/JMarketPlatform.h"

// The kernel

std::string JSystemString::Get_String(std::string_view) { return {}; }
const PlayerData* JPlayerDataManager::MyPlayerData() { return nullptr; }

// The player's data

template <class Store> const Store& PlayerData::Get() const {
    static const Store empty;
    return empty;
}

template const SubPlayerData_ClanSkill& PlayerData::Get() const;
std::optional<ClanSkillEffectValue> SubPlayerData_ClanSkill::GetActiveSkillEffect(ClanSkillEffectType) const {
    return {};
}

template const SubPlayerData_GameInfo& PlayerData::Get() const;
bool SubPlayerData_GameInfo::IsActiveGameSpeedUp() const { return false; }

template const SubPlayerData_Noti& PlayerData::Get() const;
const DataNoti* SubPlayerData_Noti::Get(std::string_view) const { return nullptr; }
bool DataNoti::IsRedDot() const { return false; }

// The publisher's platform

std::string JMarketPlatform::CountryCode() { return "ETC"; }
