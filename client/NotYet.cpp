// Answers for the services that are not built yet, as if each were absent. Whoever builds one deletes its lines.

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JTimer.h"
#include "client/data/player/AssetCountable.h"
#include "client/data/player/SubPlayerData_Asset.h"
#include "client/data/player/SubPlayerData_ClanSkill.h"
#include "client/data/player/SubPlayerData_GameInfo.h"
#include "client/data/player/SubPlayerData_Noti.h"
#include "client/game/main/JAction.h"
#include "client/net/JGameServer.h"
#include "client/platform/publisher/JAnalytics.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "client/ui/social/FacebookService.h"

// The kernel

void JKernel::GameCrash(std::string_view) {}
void JKernel::AskToLeave(Callback<>) {}
DateTime JTimer::Get_UTCNow(bool) { return {}; }

// The player's data

template <class Store> const Store& PlayerData::Get() const {
    static const Store empty;
    return empty;
}

template const SubPlayerData_Asset& PlayerData::Get() const;
int64_t SubPlayerData_Asset::GetAssetValue(std::string_view) const { return 0; }
std::shared_ptr<AssetCountable> AssetCountable::Create_Asset(std::string_view, int64_t, const PlayerData&) {
    return {};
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

COMPONENT(JAnalytics);
COMPONENT(JLocalNotification);
COMPONENT(JMarketPlatform);
COMPONENT(JOrlixIAP);
std::string JMarketPlatform::CountryCode() { return "ETC"; }

// The commands

COMPONENT(JGameServer);
bool JGameServer::IsWait() const { return false; }

// The main scene

COMPONENT(JAction);

// The social network

Routine FacebookService::InitializeOnlyCoroutine(Callback<bool> onCompleted) {
    onCompleted(false);
    co_return;
}
