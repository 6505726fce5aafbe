/*
 * Keeps the player's dragon eggs in step with the server's records, together with the device's
 * reminders of their hatching. UpdateEggList turns each record into an addition or a removal and
 * holds back their single events, so that listeners hear once of the whole list. The remaining
 * time is the egg's end less the UTC time of JTimer.
 */
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"

#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_post.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/net/ServerTime.h"
#include "client/net/records/DragonInfo.h"
#include "client/platform/publisher/JLocalNotification.h"

STORE(SubPlayerData_DragonEgg);

// `data` points into the table, which must outlive the egg. cur_master_id and stealProfile keep
// their defaults here.
DataDragonEgg DataDragonEgg::Of(const DragonEggInfo& info, const Table& table) {
    return {.id = info.id,
            .startTime = FromServerTime(info.createTime),
            .protectedTime = FromServerTime(info.protectionTime),
            .endTime = FromServerTime(info.completeTime),
            .org_master_id = info.orgMasterId,
            .tableId = info.tableId,
            .count = info.count,
            .data = table.Get<SubTable_DragonEgg>().Get_Item(info.tableId)};
}

TimeSpan DataDragonEgg::GetRemindTime() const { return endTime - JTimer::Instance()->Get_UTCNow(); }

void SubPlayerData_DragonEgg::UpdateEggList(const std::vector<DragonEggInfo>& infos) {
    if (infos.empty()) return;
    for (const DragonEggInfo& info : infos) {
        if (info.count == 0) {
            RemoveEgg(info.id, false);
        } else {
            Apply_AddEgg(info, false);
        }
    }
    OnDragonEggChanged.Raise();
}

void SubPlayerData_DragonEgg::Apply_AddEgg(const DragonEggInfo& info, bool raise) {
    if (info.id.empty()) return;
    // The reference is to the egg in the map, so the reminder below is set from what was stored.
    const DataDragonEgg& egg = eggList[info.id] = DataDragonEgg::Of(info, *playerData->table);
    if (JLocalNotification::IsEggPushOn) {
        JLocalNotification::RemindAfter(egg.GetRemindTime(), JLocalNotification::IdOfEgg(egg.id),
                                        Text(StringId::Str_Push_Desc_EggOpen_0));
    }
    if (raise) OnDragonEggChanged.Raise();
}

void SubPlayerData_DragonEgg::RemoveEgg(std::string_view id, bool raise) {
    // An unknown id raises no event.
    if (!eggList.Contains(id)) return;
    JLocalNotification::RemoveLocalPush(JLocalNotification::IdOfEgg(id));
    eggList.Remove(id);  // last, since the id may be the egg's own
    if (raise) OnDragonEggChanged.Raise();
}

void SubPlayerData_DragonEgg::RemoveEggList(const std::vector<std::string>& ids, bool raise) {
    if (ids.empty()) return;
    for (const std::string& id : ids) eggList.Remove(id);
    // Raised for any list that is not empty, even if none of its ids was known.
    if (raise) OnDragonEggChanged.Raise();
}
