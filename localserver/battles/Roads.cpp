// The star road and the ancient road, and the haste that takes him there.

#include "localserver/battles/Roads.h"

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/goods/SubTable_AncientRoad.h"
#include "client/data/tables/goods/SubTable_StarRoad.h"
#include "client/net/commands/StageCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "localserver/realm/Answers.h"

namespace {

/// Pays for all steps that he has reached since the last time.
template <class Road> void WalkRoad(Account& account, int32_t points, int32_t& last, Gains& gains) {
    // Relies on the rows coming in ascending id: `last` moves up with each paid step, so a lower
    // id further down would be passed over for good. With `last` at 3 and 50 points, a step 4 at
    // 40 points is paid and `last` becomes 4, while a step 5 at 60 points waits.
    for (const SubTableItem_StarRoad& step : account.Tables().Get<Road>()) {
        if (step.point > points || step.id <= last) continue;
        for (const SubTableItem_StarRoadReward& reward : step.rewards) {
            if (reward.item) account.Grant(reward.id, reward.value, gains);
        }
        // `last` refers to the field in his gameInfo, so this is what keeps a second call from
        // paying the same step again.
        last = step.id;
    }
}

eStatus Collect(Account& account, const ReqGetStarRoadReward& request, ResStarRoadReward& answer) {
    Gains gains;
    if (request.type == 0) {
        WalkStarRoad(account, gains);
    } else {
        GameInfo& progress = account.user.gameInfo;
        WalkRoad<SubTable_AncientRoad>(account, progress.ancientRuinPoint, progress.ancientRuinGetRewardLastIdx, gains);
    }
    answer.rewards = std::move(gains.items);
    return eStatus::Success;
}
ANSWERS(GetStarRoadReward, Collect);

/// Tickets of one kind add up; the other kind waits until they have run out.
eStatus Hurry(Account& account, const ReqUsingTimeScaleTicket& request, ResUpdateBasic& answer) {
    GameInfo& progress = account.user.gameInfo;
    // An end that has passed counts as no haste, and the ticket kind still noted from it then
    // blocks nothing.
    const bool isRunning = progress.speedUpFinishedTime > account.Now();
    if (request.count < 1) return eStatus::BadRequest;
    if (isRunning && progress.activeSpeedUpTicketIdx != request.itemId) return eStatus::CannotUse;
    // The id in the request counts only if it belongs to one of these two tickets; any other falls
    // through to NotExistItem with nothing paid.
    for (const char* ticket : {AssetId::Asset_TimeAccelTicket, AssetId::Asset_TimeAccelTicket_2_5}) {
        const auto* row = account.Tables().Get_AssetSubTableItem(ticket);
        if (!row || row->itemId != request.itemId) continue;
        if (!account.Pay(ticket, request.count)) return Lacks(ticket, answer);
        const int64_t seconds =
            int64_t{account.Tables().Get_ConfigInt(ConfigId::TimeAccelTicketDuration)} * request.count;
        // The end is in milliseconds, the configured duration in seconds. With a duration of 600
        // and 3 tickets, 1,800,000 ms are added to the running end, or to now when no haste runs.
        progress.speedUpFinishedTime = (isRunning ? progress.speedUpFinishedTime : account.Now()) + seconds * 1000;
        progress.activeSpeedUpTicketIdx = request.itemId;
        return eStatus::Success;
    }
    return eStatus::NotExistItem;
}
ANSWERS(UseTimeScaleTicket, Hurry);

}  // namespace

void WalkStarRoad(Account& account, Gains& gains) {
    GameInfo& progress = account.user.gameInfo;
    WalkRoad<SubTable_StarRoad>(account, progress.starRoadPoint, progress.starRoadGetRewardLastIdx, gains);
}
