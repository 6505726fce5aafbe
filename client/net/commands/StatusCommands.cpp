/*
 * Spreads the answers about the player's status over the stores that hold each part: attendance,
 * clan skills, shop, events and options. Optional parts are mostly applied only when present, so
 * that a partial answer leaves the rest as it was. The day change and the polling finish by
 * raising an event of their own, after all stores are up to date.
 */
#include "client/net/commands/StatusCommands.h"

#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/account/SmallStores.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "engine/objects/PerWorld.h"

// The getters below give these out as const; the executors in here raise them.
static PerWorld<Event<>> onDailyChanged, onPollingStatus;

const Event<>& OnDailyChangedApplied() { return *onDailyChanged; }
const Event<>& OnPollingStatusApplied() { return *onPollingStatus; }

void RequestExecutor_DailyChanged(PlayerData& player, const ReqDailyReset&, const ResDailyChanged& answer) {
    if (answer.attendance) player.Get<SubPlayerData_Attendance>().SetAttendanceInfo(*answer.attendance);
    if (answer.clanSkillInfo) player.Get<SubPlayerData_ClanSkill>().Apply_ClanSkillInfo(*answer.clanSkillInfo);
    if (answer.pruchaseHistory) player.Get<SubPlayerData_Shop>().Apply(*answer.pruchaseHistory);
    // The package is stored before the event, so that listeners already find the new offers.
    if (answer.weeklyPackage) {
        player.weeklyPackage = answer.weeklyPackage;
        player.Get<SubPlayerData_Shop>().OnOffersChanged.Raise();
    }
    JNoti::Refresh();
    // Comes last: whoever listens may read any of the stores filled above.
    onDailyChanged->Raise();
}

void RequestExecutor_PollingStatus(PlayerData& player, const ReqPollingStatus&, const ResPollingStatus& answer) {
    // A missing flag is not the same as false: the option then keeps its value.
    if (const bool* isOn = answer.flagsStatus.Find("couponOnOff")) {
        player.Get<SubPlayerData_GameOption>().ShowCardPackLink = *isOn;
    }
    // Assigned without a check, unlike the weekly package above: an answer without this package
    // clears the one held before.
    player.summonFestivalPackage = answer.summonFestivalPackage;
    if (answer.summonFestivalPackage && !answer.summonFestivalPackage->empty()) {
        player.Get<SubPlayerData_Shop>().OnOffersChanged.Raise();
    }
    player.Get<SubPlayerData_Event>().Apply_HotTimeEventList(answer.hotTimeInfo);
    player.Get<SubPlayerData_Event>().Apply_EventList(answer.eventList);
    // With 0 the end time known so far stays in place.
    if (answer.symbolEndTime > 0) player.symbolEndTime = answer.symbolEndTime;
    onPollingStatus->Raise();
}

void RequestExecutor_Attendance(PlayerData& player, const ReqCommon&, const ResAttendanceReward& answer) {
    if (answer.attendance) player.Get<SubPlayerData_Attendance>().SetAttendanceInfo(*answer.attendance);
    JNoti::Refresh();
}

void RequestExecutor_Cheat(PlayerData& player, const ReqCheat&, const ResCheatData& answer) {
    SubPlayerData_Asset::OnRefresh().Raise("");
    if (answer.clanSkillInfo) player.Get<SubPlayerData_ClanSkill>().Apply_ClanSkillInfo(*answer.clanSkillInfo);
}
